#pragma once

#include "core/types/ShotTypes.h"
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

struct SwipeState;
namespace engine {
class LineRenderer;
}

/// Draws the player's swipe as a line on the court, with the shot circle that it would give. After the release the
/// line's tip glides to the target, and its tail follows. GizmosController::SwipeTraceController.
class SwipeTraceController : public engine::Component {
public:
    enum class SwipeTraceStateType { None, Follow, MoveStart, MoveEnd };

    static void Template(engine::SceneObject& object);

    /// Follows the swipe from now on. Throws for the timing None.
    void DisplayTrace(const SwipeState& swipe, TimingState timing);
    void ReleaseTrace(glm::vec3 start, glm::vec3 end);
    void ClearSwipeTrace();

    /// A swipe whose line misses the far half is not precise, and pale.
    static engine::Color GetTraceColor(TimingState timing, bool isPrecise);

    const engine::LineRenderer& Line() const { return *_lineRenderer; }

private:
    void OnFrame() override;
    void FollowSwipe();
    /// True when that point of the line has arrived at the end.
    bool Glide(std::size_t point, glm::vec3 from);

    engine::LineRenderer* _lineRenderer = nullptr;  // on the same object
    const SwipeState* _swipeState = nullptr;
    TimingState _timing = TimingState::None;
    SwipeTraceStateType _traceState = SwipeTraceStateType::None;
    glm::vec3 _swipeDisplayStart, _swipeDisplayEnd, _swipeReleaseStart;
    float _releaseTimer = 0;  // real seconds
};
