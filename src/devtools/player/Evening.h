#pragma once

#include <string>
#include <string_view>

#include "devtools/player/PlayerModel.h"

class ScriptedPlayer;

/// Plays one evening of a career through the windows, like somebody who plays every day: a quick match, a round of a
/// tournament, the league until the energy is gone, trainings; then the prizes of achievements, new skills and
/// something from the shops.
class Evening {
public:
    static constexpr int UsualMatches = 14;

    /// `model` says how well the matches are played.
    Evening(ScriptedPlayer& player, const PlayerModel& model) : _player(player), _model(model) {}

    /// Begins and ends on the main screen without a window. Plays fewer than `matches` only when the player cannot pay
    /// for more.
    void Spend(int matches);

    /// What the evening has brought, in one line.
    std::string ToString() const;

private:
    bool PlayMatch(int number);
    bool PlayQuickMatch();
    bool PlayTournamentRound();
    bool PlayLeagueMatch();
    bool Train();
    /// Plays the match whose button was just pressed. Returns false if the player could not pay for it.
    bool PlayToTheEnd();

    void CollectPrizes();
    void LearnSkills();
    void BuySomething();

    void Open(std::string_view menuEntry);
    /// Presses a visible node with that path. Returns false if none can be pressed.
    bool Press(std::string_view node);

    ScriptedPlayer& _player;
    const PlayerModel& _model;
    int _matches = 0, _won = 0;
};
