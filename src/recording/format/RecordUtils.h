#pragma once

#include <algorithm>
#include <optional>
#include <ranges>
#include <span>
#include <utility>
#include <vector>

#include "core/util/IRecordPartSerializable.h"
#include "recording/format/RecordRange.h"

/// Searches and cuts for the lists of a Record, which are in the order of their frame numbers. A list holds parts, or
/// pointers to pooled parts; a pooled part that leaves its list goes back to its pool.
namespace RecordUtils {

/// How many whole steps fit into that time.
std::int32_t TimeToFrameCount(float seconds);

/// How many steps before `frame` are dropped when only those ranges are kept; none when it is dropped itself.
std::optional<std::int32_t> ShiftOfFrame(std::int32_t frame, std::span<const RecordRange> rangesToKeep);

inline constexpr auto FrameOf = [](const auto& action) { return PartOf(action).FrameNumber; };

/// The actions of one step, in the order in which they were recorded.
template <class Action> std::span<const Action> ActionsOfFrame(const std::vector<Action>& actions, std::int32_t frame) {
    return std::ranges::equal_range(actions, frame, {}, FrameOf);
}

/// The actions after that step.
template <class Action> std::span<const Action> ActionsAfter(const std::vector<Action>& actions, std::int32_t frame) {
    return {std::ranges::upper_bound(actions, frame, {}, FrameOf), actions.end()};
}

/// The last action up to that step, or else the first of all. There must be one.
template <class Action> const Action& GetNearestGameplayAction(const std::vector<Action>& actions, std::int32_t frame) {
    const std::size_t earlier = actions.size() - ActionsAfter(actions, frame).size();
    return actions.at(earlier == 0 ? 0 : earlier - 1);
}

/// Inserts an action before the first one of its step or a later step. Returns false and does nothing when there is
/// none.
template <class Action> bool InsertGameplayAction(std::vector<Action>& actions, Action action) {
    const auto place = std::ranges::lower_bound(actions, FrameOf(action), {}, FrameOf);
    if (place == actions.end()) return false;

    actions.insert(place, std::move(action));
    return true;
}

/// Asks `isKept` about each element once, from the first to the last.
template <class Element> void KeepOnly(std::vector<Element>& list, auto isKept) {
    std::size_t keptCount = 0;
    for (Element& element : list) {
        if (isKept(element)) std::swap(list[keptCount++], element);
    }
    if constexpr (std::is_pointer_v<Element>) {
        std::remove_pointer_t<Element>::Pool->Release(std::span(list).subspan(keptCount));
    }
    list.resize(keptCount);
}

template <class Action> void CutActionRange(std::vector<Action>& actions, std::span<const RecordRange> rangesToKeep) {
    KeepOnly(actions, [&](Action& action) {
        const std::optional<std::int32_t> shift = ShiftOfFrame(FrameOf(action), rangesToKeep);
        if (shift) PartOf(action).ShiftFrameNumber(*shift);
        return shift.has_value();
    });
}

template <class Frame> void CutFramesRange(std::vector<Frame>& frames, std::span<const RecordRange> rangesToKeep) {
    std::int32_t index = 0;
    KeepOnly(frames, [&](const Frame&) { return ShiftOfFrame(index++, rangesToKeep).has_value(); });
}

/// Keeps only the first action of each step.
template <class Action> void RemoveGameplayActionsWithithSimilarFrameNumber(std::vector<Action>& actions) {
    std::int32_t previous = -1;
    KeepOnly(actions,
             [&](const Action& action) { return std::exchange(previous, FrameOf(action)) != FrameOf(action); });
}

}  // namespace RecordUtils
