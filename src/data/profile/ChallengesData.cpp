#include "data/profile/ChallengesData.h"

#include "engine/base/ArgumentException.h"

namespace Data {

namespace {

auto MemberOf(TutorialType type) {
    switch (type) {
        case TutorialType::SwipeLob: return &ChallengesData::Lob;
        case TutorialType::Tap: return &ChallengesData::Tap;
        case TutorialType::SwipeSlice: return &ChallengesData::Slice;
        case TutorialType::Swipe: return &ChallengesData::Swipe;
        case TutorialType::SwipeTiming: return &ChallengesData::Timing;
        case TutorialType::TargetPractice: return &ChallengesData::TargetPractice;
        default: throw engine::ArgumentException("type", "Challenge type is not supported");
    }
}

}  // namespace

std::int64_t ChallengesData::operator[](TutorialType type) const {
    return (this->*MemberOf(type)).value_or(NotCompleted);
}

void ChallengesData::Set(TutorialType type, std::int64_t time) {
    this->*MemberOf(type) = time;
}

}  // namespace Data
