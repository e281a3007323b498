#pragma once

#include <glm/vec3.hpp>

#include "core/types/PlayerCourtSides.h"
#include "engine/base/Enum.h"

class Area;
class CourtAreas;
namespace engine {
class Transform;
}

/// Lets a lesson fix the half from which everybody serves.
enum class ServeSideRules { NormalGame, RightSide, LeftSide };
ENUM_NAMES(ServeSideRules, NormalGame, RightSide, LeftSide)

/// The places of one serve. "From the right" is the server's own right; the receiver stands diagonally across.
/// Wherever a side is asked for, None counts as the top side.
class ServePositions {
public:
    ServePositions(const CourtAreas& court, PlayerCourtSides serveSide, bool isFromRight)
        : _court(court), _serveSide(serveSide), _isFromRight(isFromRight) {}

    const CourtAreas& Court() const { return _court; }
    PlayerCourtSides ServeSide() const { return _serveSide; }

    /// Where that side stands, as the server or as the receiver.
    const engine::Transform& StartPoint(PlayerCourtSides side) const;
    /// The box in which a serve from that side must land, and where in it the serve goes unless it is aimed.
    Area& ServeTargetArea(PlayerCourtSides side) const;
    glm::vec3 ServeShotPosition(PlayerCourtSides side) const;

    /// The nearest allowed place to `target`: for the server on his stretch of the baseline, for the receiver in his
    /// area.
    glm::vec3 ClampToServeLine(glm::vec3 target, PlayerCourtSides side) const;
    glm::vec3 ClampToServeMoveArea(glm::vec3 target, PlayerCourtSides side) const;

private:
    const CourtAreas& _court;
    PlayerCourtSides _serveSide;
    bool _isFromRight;
};
