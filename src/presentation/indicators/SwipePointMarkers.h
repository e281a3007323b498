#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

struct SwipeState;

/// For developers: a small sphere on every point that the running swipe has sampled. They stay a second longer.
class SwipePointMarkers {
public:
    explicit SwipePointMarkers(engine::Component& owner) : _owner(owner) {}

    /// One swipe at a time is drawn.
    void OnSwipeStart(const SwipeState& swipe);
    void OnSwipeEnd(const SwipeState& swipe);
    void Update();

private:
    void Place(std::size_t index, glm::vec3 position);

    engine::Component& _owner;
    const SwipeState* _swipeState = nullptr;
    std::vector<engine::Ref<engine::SceneObject>> _swipePositions;
    float _timer = 0;
};
