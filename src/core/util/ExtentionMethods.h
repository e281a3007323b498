#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/util/Axis.h"
#include "core/util/CollectionExt.h"
#include "core/util/RandomGenerator.h"
#include "core/util/Utils.h"
#include "engine/base/Format.h"

enum class CameraTypes;
enum class CourtAreaTypes;
enum class MatchTypes;
enum class PlayerCourtSides;

namespace engine {
class EventSystem;
class Handle;
class SceneObject;
struct Bounds;
struct StateInfo;
}  // namespace engine

namespace ExtentionMethods {

/// If the choice affects a match, `random` must be engine::Random::Shared, otherwise engine::Random::Cosmetic.
auto& GetRandom(auto& list, engine::Random& random) {
    return CollectionExt::GetRandomElement(list, random);
}

/// Takes exactly one number from the generator.
auto& GetRandom(auto& list, RandomGenerator& generator) {
    const std::int32_t index = generator.Range(0, static_cast<std::int32_t>(std::size(list)));
    CollectionExt::detail::RequireElements(list);
    return list[index];
}

template <class T> T GetRandomAndRemove(std::vector<T>& list, engine::Random& random) {
    const auto picked = list.begin() + (&GetRandom(list, random) - list.data());
    T element = std::move(*picked);
    list.erase(picked);
    return element;
}

/// Appends the numbers from `from` to `to`, including both.
void FillWithRange(std::vector<std::int32_t>& list, std::int32_t from, std::int32_t to);

/// Moves a value from one interval to the same place in another. A value outside stays outside.
constexpr float Remap(float value, float from1, float to1, float from2, float to2) {
    return Utils::Map(value, from1, to1, from2, to2);
}

constexpr float GetAsPerscent(float part, float whole) {
    return part / whole * 100;
}

/// Whether the point is inside the box, seen along `axis`. False if `axis` is a combination.
bool ContainsInArea(const engine::Bounds& bounds, glm::vec3 point, Axis axis);

constexpr bool HasAxis(Axis axes, Axis axis) {
    return HasFlag(axes, axis);
}

inline glm::vec3 GetVector3(std::optional<glm::vec3> vector) {
    return vector.value_or(glm::vec3(0));
}

/// Whether the result of such a match changes the player's rating.
bool IsRatedMatchType(MatchTypes type);

/// Whether this view looks along the court from above.
bool IsCourtCameraPoint(CameraTypes type);

/// The half of the court in which a zone lies. None for Out.
PlayerCourtSides ZoneToPlayerCourtSide(CourtAreaTypes zone);

/// Whether the animator is in the state with that name. If so, `name` is set to it.
bool IsState(const engine::StateInfo& state, std::string_view stateName, std::string& name);

/// The texts of all elements, with a line break before each one.
std::string ArrayToString(const auto& list) {
    std::string text;
    for (const auto& element : list) text.append("\n").append(engine::ToText(element));
    return text;
}

/// The texts of all elements, with a line break after each one.
void Print(const auto& list, std::string& builder) {
    for (const auto& element : list) builder.append(engine::ToText(element)).append("\n");
}

std::string Print(const auto& list) {
    std::string text;
    Print(list, text);
    return text;
}

/// The number of line breaks plus one.
std::int32_t LinesCount(std::string_view text);

/// The first `max` characters.
std::string GetSubstringWithMaxIndex(std::string_view text, std::size_t max);

/// Whether a text field is selected. Then keys must not work as shortcuts.
bool IsInputTextActive(const engine::EventSystem& eventSystem);

void SetActiveNullCheck(engine::SceneObject* object, bool state);

/// Stops the routine and clears the handle.
void StopRoutine(engine::Handle& handle);

/// Returns whether there was a routine to stop.
bool StopRoutineNullCheck(const engine::Handle& handle);

}  // namespace ExtentionMethods
