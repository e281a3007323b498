#include "engine/overlay/InputPanel.h"

#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/events/EventSystem.h"

namespace engine {
namespace {

std::string Lines(const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += text.empty() ? line : '\n' + line;
    return text;
}

std::string PathOf(const SceneObject& object) {
    return object.Parent() ? PathOf(*object.Parent()) + '/' + object.Name : object.Name;
}

std::string DescribeClock() {
    std::vector<std::string> lines = Time().Reasons();
    lines.insert(lines.begin(), Time().Scale() == 0 ? "stands" : Format("runs at {0:0.00}", Time().Scale()));
    return Lines(lines);
}

std::string DescribePointer(EventSystem& events) {
    const std::vector<PointerHit>& hits = events.RaycastAll(Input::MousePosition());
    const glm::ivec2 pixel = Input::MousePosition();
    return Format("{0}, {1} over {2}", pixel.x, pixel.y, hits.empty() ? "nothing" : PathOf(*hits.front().Object));
}

std::string DescribeSelection(const EventSystem& events) {
    const SceneObject* selected = events.Selected();
    if (!selected) return "none";

    const bool passes = !events.SelectionFilter || events.SelectionFilter(*selected);
    return PathOf(*selected) + (passes ? "" : "\nheld back by the filter");
}

std::string DescribeFilters(const EventSystem& events) {
    if (events.PointerFilter && events.SelectionFilter) return "on pointer and selection";
    return events.PointerFilter ? "on the pointer" : events.SelectionFilter ? "on the selection" : "none";
}

std::string DescribeKeyboard(const EventSystem& events) {
    if (Input::IsKeyboardCaptured()) return "belongs to a text field";
    return events.KeyboardNavigates ? "navigates" : "belongs to the game";
}

std::string DescribeGamepads() {
    std::vector<std::string> lines;
    for (const Gamepad& gamepad : Input::Gamepads()) {
        const bool leads = Input::IsGamepadActive() && &gamepad == &Input::ActiveGamepad();
        if (gamepad.Class == DeviceClass::Controller) lines.push_back(gamepad.Name + (leads ? ", leads" : ""));
    }
    return lines.empty() ? "none" : Lines(lines);
}

}  // namespace

InputPanel::InputPanel()
    : OverlayPanel("Engine", "Why is input dead?",
                   {&Clock, &Pointer, &Selection, &Filters, &Keyboard, &Gamepad, &Game}) {}

void InputPanel::Refresh() {
    EventSystem& events = EventSystem::Current();
    Clock.Text = DescribeClock();
    Pointer.Text = DescribePointer(events);
    Selection.Text = DescribeSelection(events);
    Filters.Text = DescribeFilters(events);
    Keyboard.Text = DescribeKeyboard(events);
    Gamepad.Text = DescribeGamepads();

    std::vector<std::string> lines;
    Explaining_E.Raise(lines);
    Game.Text = Lines(lines);
}

}  // namespace engine
