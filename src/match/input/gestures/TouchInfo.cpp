#include "match/input/gestures/TouchInfo.h"

#include "engine/base/Format.h"
#include "engine/scene/Clock.h"
#include "match/input/gestures/SwipeState.h"

namespace {

std::string TimesLog(const TouchInfo& touch) {
    return engine::Format("\nDown Time: {0}\nUp Time: {1}\nDuration: {2}", touch.DownTime, touch.UpTime,
                          touch.UpTime - touch.DownTime);
}

std::string PointsLog(const TouchInfo& touch, float framesPerSecond) {
    const float end = touch.UpTime > 0 ? touch.UpTime : static_cast<float>(engine::Time().Game());
    return engine::Format("\nActual/expected swipe points: {0}/{1:0.00}", touch.SwipeState->SwipePositions.size() + 1,
                          framesPerSecond * (end - touch.DownTime));
}

}  // namespace

std::string TouchInfo::GetLog(float framesPerSecond) const {
    const std::string log =
        TimesLog(*this) + engine::Format(
                              "\nDown Screen Pos: {0}\nUp Screen Pos: {1}\nScreen Touch Magnitude: {2}"
                              "\nDown World Pos: {3}\nUp World Pos: {4}",
                              PointerDownScreenPosition, PointerUpScreenPosition, ScreenDistance(),
                              PointerDownWorldPosition, PointerUpWorldPosition);
    if (!SwipeState) return log;

    return log +
           engine::Format(
               "\nIs Swipe Used: {0}\nIs Double Swipe: {1}\nIs Swipe Started: {2}\nSwipe Start Pos: {3}"
               "\nSwipe End Pos: {4}\nFiltered Swipe End Pos: {5}",
               SwipeState->IsSwipedUsed, SwipeState->IsDoubleSwipe, SwipeState->IsSwipeStarted,
               SwipeState->SwipeStartPos, SwipeState->SwipeEndPos, SwipeState->FilteredSwipeEndPos()) +
           PointsLog(*this, framesPerSecond);
}

std::string TouchInfo::GetSwipeStateLog(float framesPerSecond) const {
    if (!SwipeState) return TimesLog(*this);

    std::string log = TimesLog(*this) + PointsLog(*this, framesPerSecond) + '\n';
    for (const float seconds : SwipeState->SwipePositionDeltaTimes) {
        log += engine::Format("{0:0.0000}/{1:0.00} ", seconds, 1 / seconds);
    }
    return log;
}
