#pragma once

#include "presentation/club/EnvironmentObject.h"

/// The club house: Grid::ENV->ClubBuilding().
class ClubBuilding : public OnlyEnvironmentObject<ClubBuilding> {
public:
    /// The names of its node in a location's file, and of that node's child on its front.
    static constexpr std::string_view NodeName = "ClubBuilding", HudHostName = "ClubBuildingHud";

    static inline engine::Event<> ClubClicked;

    /// Where what the interface says about the house belongs.
    engine::Transform& HudHost() const;

protected:
    void OnClicked() override { ClubClicked.Raise(); }
};
