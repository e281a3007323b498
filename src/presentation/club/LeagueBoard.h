#pragma once

#include "presentation/club/EnvironmentObject.h"

/// The notice board beside the court: Grid::ENV->LeagueBoard().
class LeagueBoard : public EnvironmentObject {
public:
    /// The name of its node in a location's file.
    static constexpr std::string_view NodeName = "LeagueBoard";

    static inline engine::Event<> LeagueBoardClicked;

    /// The enabled one, or none.
    static LeagueBoard* Instance() { return _instance; }

    /// Its surface: what the camera and a lesson's pointer aim at.
    engine::Transform& Board() const { return Transform(); }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnClicked() override { LeagueBoardClicked.Raise(); }

private:
    static inline LeagueBoard* _instance = nullptr;
};
