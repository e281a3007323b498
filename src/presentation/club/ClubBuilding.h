#pragma once

#include "presentation/club/EnvironmentObject.h"

/// The club house: Grid::ENV->ClubBuilding().
class ClubBuilding : public EnvironmentObject {
public:
    /// The names of its node in a location's file, and of that node's child on its front.
    static constexpr std::string_view NodeName = "ClubBuilding", HudHostName = "ClubBuildingHud";

    static inline engine::Event<> ClubClicked;

    /// The enabled one, or none.
    static ClubBuilding* Instance() { return _instance; }

    /// Where what the interface says about the house belongs.
    engine::Transform& HudHost() const;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnClicked() override { ClubClicked.Raise(); }

private:
    static inline ClubBuilding* _instance = nullptr;
};
