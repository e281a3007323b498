/*
 * Runs the enrolled animators from two engine phases: one advances them by a fixed step, the other
 * shows their poses. Enrolling only appends to the list. The next step drops dead entries and
 * restores the order before it runs anything, so a showing in between can still meet an animator
 * that is gone and has to check for it.
 */
#include "engine/animation/AnimatorDriver.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/ShownPose.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace engine {

AnimatorDriver::AnimatorDriver() {
    _phases += Engine::At(Phase::Animators).Connect(this, &AnimatorDriver::Step);
    _phases += Engine::At(Phase::FrameAnimators).Connect(this, &AnimatorDriver::Show);
}

void AnimatorDriver::Enrol(Animator& animator) {
    AnimatorDriver& driver = Engine::Service<AnimatorDriver>();
    driver._entries.push_back({&animator, driver._enrolled++});
}

/// By index, because a clip event may create and destroy bodies.
template <class Visit> void AnimatorDriver::ForEachEnabled(Visit visit) {
    // The size is read anew each time round, so an animator enrolled by a visit is still reached
    // in the same walk, at the end whatever its UpdateOrder.
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        Animator* animator = _entries[i].Member.Get();
        if (animator && animator->IsActiveAndEnabled()) Guarded([&] { visit(*animator); });
    }
}

void AnimatorDriver::Step() {
    SortByUpdateOrder();
    ForEachEnabled([](Animator& animator) { animator.Run(Clock::Step); });
    if (ShownPose::IsNeeded()) ForEachEnabled([](Animator& animator) { animator.Shown().FollowStep(); });
}

void AnimatorDriver::Show() {
    if (!ShownPose::IsNeeded()) return;
    for (const Entry& entry : _entries) {
        if (entry.Member) entry.Member->Shown().Show();
    }
}

void AnimatorDriver::SortByUpdateOrder() {
    // Dead entries go first, because the sort key below reads through Member.
    std::erase_if(_entries, [](const Entry& entry) { return !entry.Member; });
    // The enrolment number breaks ties, so the unstable sort has only one possible result.
    const auto place = [](const Entry& entry) { return std::pair(entry.Member->UpdateOrder, entry.Number); };
    if (!std::ranges::is_sorted(_entries, {}, place)) std::ranges::sort(_entries, {}, place);
}

}  // namespace engine
