#include "core/util/ExtentionMethods.h"

#include "core/types/CameraTypes.h"
#include "core/types/CourtAreaTypes.h"
#include "core/types/MatchTypes.h"
#include "core/types/PlayerCourtSides.h"
#include "engine/animation/StateInfo.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/math/Bounds.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/events/EventSystem.h"

namespace ExtentionMethods {

void FillWithRange(std::vector<std::int32_t>& list, std::int32_t from, std::int32_t to) {
    if (to < from) engine::Log::Error("Wrong Range!");
    for (std::int64_t number = from; number <= to; ++number) list.push_back(static_cast<std::int32_t>(number));
}

bool ContainsInArea(const engine::Bounds& bounds, glm::vec3 point, Axis axis) {
    const auto isWithin = [&](int i) { return bounds.Min[i] <= point[i] && point[i] <= bounds.Max[i]; };
    switch (axis) {
        case Axis::X: return isWithin(1) && isWithin(2);
        case Axis::Y: return isWithin(0) && isWithin(2);
        case Axis::Z: return isWithin(0) && isWithin(1);
    }
    return false;
}

bool IsRatedMatchType(MatchTypes type) {
    return type == MatchTypes::League || type == MatchTypes::Quick || type == MatchTypes::Tournament;
}

bool IsCourtCameraPoint(CameraTypes type) {
    using enum CameraTypes;
    return type == DefaultCourtUpCamera || type == LongCourtUpCamera || type == TopDownCamera ||
           type == ShortCourtCamera || type == BroadcastCamera;
}

PlayerCourtSides ZoneToPlayerCourtSide(CourtAreaTypes zone) {
    using enum CourtAreaTypes;
    if (zone >= Bottom && zone <= BottomLeft) return PlayerCourtSides::BottomPlayer;
    return zone >= Top && zone <= TopLeft ? PlayerCourtSides::TopPlayer : PlayerCourtSides::None;
}

bool IsState(const engine::StateInfo& state, std::string_view stateName, std::string& name) {
    if (state.Name != engine::NameIdOf(stateName)) return false;
    name = stateName;
    return true;
}

std::int32_t LinesCount(std::string_view text) {
    return static_cast<std::int32_t>(std::ranges::count(text, '\n')) + 1;
}

std::string GetSubstringWithMaxIndex(std::string_view text, std::size_t max) {
    return std::string(engine::Utf8::Left(text, max));
}

bool IsInputTextActive(const engine::EventSystem& eventSystem) {
    const engine::SceneObject* selected = eventSystem.Selected();
    return selected && selected->Get<engine::InputField>();
}

void SetActiveNullCheck(engine::SceneObject* object, bool state) {
    if (object) object->SetActive(state);
}

void StopRoutine(engine::Handle& handle) {
    std::exchange(handle, {}).Stop();
}

bool StopRoutineNullCheck(const engine::Handle& handle) {
    const bool wasRunning = handle.IsRunning();
    handle.Stop();
    return wasRunning;
}

}  // namespace ExtentionMethods
