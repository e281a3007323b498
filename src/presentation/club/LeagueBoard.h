#pragma once

#include "presentation/club/EnvironmentObject.h"

/// The notice board beside the court: Grid::ENV->LeagueBoard().
class LeagueBoard : public OnlyEnvironmentObject<LeagueBoard> {
public:
    /// The name of its node in a location's file.
    static constexpr std::string_view NodeName = "LeagueBoard";

    static inline engine::Event<> LeagueBoardClicked;

    /// Its surface: what the camera and a lesson's pointer aim at.
    engine::Transform& Board() const { return Transform(); }

protected:
    void OnClicked() override { LeagueBoardClicked.Raise(); }
};
