#include "support/UiRig.h"

#include "engine/platform/Screen.h"
#include "engine/ui/files/Template.h"

using namespace engine;

UiRig::UiRig() {
    Screen::SetSize({800, 450});
    Input::Inject::Attach(GamepadId);
}

SceneObject& UiRig::Show(std::string_view xml) {
    SceneObject& root = Template::FromText(xml).Instantiate();
    Frames(1);
    return root;
}

SceneObject& UiRig::Object(std::string_view name) const {
    for (SceneObject& root : Scenes::Active().Objects()) {
        if (SceneObject* found = root.Name == name ? &root : root.FindBelow(name)) return *found;
    }
    throw Exception("No layout has an object " + std::string(name) + ".");
}

void UiRig::MoveMouse(glm::vec2 screen) {
    Input::Inject::MouseMove(screen);
    Frames(1);
}

void UiRig::Press(glm::vec2 screen) {
    Input::Inject::MouseMove(screen);
    Input::Inject::Mouse(MouseButton::Left, true);
    Frames(1);
}

void UiRig::Release() {
    Input::Inject::Mouse(MouseButton::Left, false);
    Frames(1);
}

void UiRig::Tap(glm::vec2 screen) {
    Press(screen);
    Release();
}

void UiRig::Hit(Key key) {
    Input::Inject::Key(key, true);
    Input::Inject::Key(key, false);
    Frames(2);
}

void UiRig::Hit(PadButton button) {
    Input::Inject::Button(GamepadId, button, true);
    Input::Inject::Button(GamepadId, button, false);
    Frames(2);
}

void UiRig::Type(std::string text) {
    Input::Inject::Text(std::move(text));
    Frames(1);
}
