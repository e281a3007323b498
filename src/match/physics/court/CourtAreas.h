#pragma once

#include <optional>

#include "core/types/PlayerCourtSides.h"
#include "engine/scene/Component.h"
#include "match/physics/court/Area.h"
#include "match/physics/court/CourtEnviromentAreasAndPoints.h"
#include "match/physics/court/HitPoint.h"
#include "match/physics/court/OnCourtAreasAndPoints.h"

enum class CourtLocation { Outdoor, Indoor };
ENUM_NAMES(CourtLocation, Outdoor, Indoor)

/// The words in which the match speaks of places: every named point, area and line of one court.
/// BuildCourt makes it; that of the loaded club is `Grid::ENV->CourtAreas()`.
class CourtAreas : public engine::Component, public OnCourtAreasAndPoints, public CourtEnviromentAreasAndPoints {
public:
    CourtLocation Location = CourtLocation::Outdoor;

    /// The net line belongs to the bottom side.
    PlayerCourtSides GetPointCourtSide(glm::vec3 point) const;
    /// Returns the half of that side, and the bottom half for `None`.
    Area& GetAreaByCourtSide(PlayerCourtSides side) const;
    /// Whether the position is still inside the game area, at any height. The edge belongs to it.
    bool IsPositionInGameArea(glm::vec3 position) const;

    /// Relative to the centre of the court, as recordings store it.
    glm::vec3 NormalizePosition(glm::vec3 position) const { return position - CourtCenter; }
    std::optional<glm::vec3> NormalizePosition(std::optional<glm::vec3> position) const;
    glm::vec3 WorldToCourtPosition(glm::vec3 position) const { return Transform().InverseTransformPoint(position); }
    /// The point mirrored in the net.
    glm::vec3 ProjectPointToOtherCourtSide(glm::vec3 point) const;

    /// One of the markers on the half opposite to `side`. Draws from the engine's shared generator.
    glm::vec3 GetRandomHitPosition(PlayerCourtSides side, HitPoint::HitPoints pointType) const;
};
