/*
 * Picks the points and areas of one serve from the serving side, the side asked about and the half
 * served from. The two players face each other, so the server's right is the world's right at the
 * bottom and the world's left at the top. The court's names follow the world, which is why a serve
 * from the right pairs BottomRight with TopLeft. The clamp methods keep a wanted position inside
 * what the chosen half allows.
 */
#include "match/referee/ServePositions.h"

#include "core/types/GameplayExtentions.h"
#include "engine/math/Math.h"
#include "match/physics/court/CourtAreas.h"

namespace {

/// How far along the baseline the server may leave his start point.
constexpr float RoomTowardsSideline = 2.5f;
constexpr float RoomTowardsCentre = 0.5f;

}  // namespace

const engine::Transform& ServePositions::StartPoint(PlayerCourtSides side) const {
    const bool isServer = IsBottom(side) == IsBottom(_serveSide);
    if (IsBottom(side)) {
        if (isServer) return _isFromRight ? *_court.BottomRightServeStartPoint : *_court.BottomLeftServeStartPoint;
        return _isFromRight ? *_court.BottomSideStartPointRight : *_court.BottomSideStartPointLeft;
    }
    if (isServer) return _isFromRight ? *_court.TopLeftServeStartPoint : *_court.TopRightServeStartPoint;
    return _isFromRight ? *_court.TopSideStartPointLeft : *_court.TopSideStartPointRight;
}

Area& ServePositions::ServeTargetArea(PlayerCourtSides side) const {
    if (IsBottom(side)) return _isFromRight ? *_court.TopLeftArea : *_court.TopRightArea;
    return _isFromRight ? *_court.BottomRightArea : *_court.BottomLeftArea;
}

glm::vec3 ServePositions::ServeShotPosition(PlayerCourtSides side) const {
    if (IsBottom(side)) return (_isFromRight ? _court.TopLEftServePoint : _court.TopRightServePoint)->Position();
    return (_isFromRight ? _court.BottomRightServePoint : _court.BottomLeftServePoint)->Position();
}

glm::vec3 ServePositions::ClampToServeLine(glm::vec3 target, PlayerCourtSides side) const {
    const glm::vec3 start = StartPoint(side).Position();
    // A bottom player in a serve from the right gives true != true, so he stands on the world's
    // right and has the wide room on that side. With his start at x = 1 he may move between 0.5
    // and 3.5.
    const bool isOnWorldsLeft = IsBottom(side) != _isFromRight;
    const float left = start.x - (isOnWorldsLeft ? RoomTowardsSideline : RoomTowardsCentre);
    const float right = start.x + (isOnWorldsLeft ? RoomTowardsCentre : RoomTowardsSideline);
    // Only x is limited. The depth always comes from the start point, so no target can pull the
    // server off his line.
    return {engine::Clamp(target.x, left, right), target.y, start.z};
}

glm::vec3 ServePositions::ClampToServeMoveArea(glm::vec3 target, PlayerCourtSides side) const {
    const Area* bottom = _isFromRight ? _court.BottomRightServeMoveArea : _court.BottomLeftServeMoveArea;
    const Area* top = _isFromRight ? _court.TopLeftServeMoveArea : _court.TopRightServeMoveArea;
    return (IsBottom(side) ? bottom : top)->ClampPositionToAreaBox(target);
}
