#pragma once

#include "engine/scene/SceneObject.h"
#include "match/referee/strike/ServeGame.h"

/// What the player works during a match without a window: Grid::UIControls. It stands beside the serve game.
class UIControls : public engine::Component {
public:
    ::ServeGame& ServeGame() const { return *engine::Ref(Object().Get<::ServeGame>()); }
};
