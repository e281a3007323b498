#include "ui/screens/match/controls/CharacterInfoUI.h"

#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"

namespace {

constexpr int FramesBetweenInfoTexts = 15;

const engine::LayoutClass<CharacterInfoUI> characterInfoUIClass{"CharacterInfoUI"};

}  // namespace

void CharacterInfoUI::SetText(std::string text) {
    if (engine::Time().Frames() % FramesBetweenInfoTexts == 0) _text->Set(std::move(text));
}

void CharacterInfoUI::ShowAt(const engine::Transform* target, std::string text) {
    const engine::Camera* camera = engine::Camera::Main();
    const glm::vec3 place = camera && target ? camera->WorldToScreen(target->ShownPosition()) : glm::vec3(0);
    Object().SetActive(place.z > 0);
    if (place.z <= 0) return;

    SetPosition(place);
    SetText(std::move(text));
}

void CharacterInfoUI::SetPosition(glm::vec2 screen) {
    Rectangle().SetScreenPosition(screen);
}
