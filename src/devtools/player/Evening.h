#pragma once

#include <string>
#include <string_view>

#include "devtools/player/PlayerModel.h"

class ScriptedPlayer;

/// One evening of a career, through the windows, as somebody spends it who plays every day: a quick match, a round of a
/// tournament, the league until the energy is gone, trainings; then new skills and something from the shops.
class Evening {
public:
    static constexpr int UsualMatches = 14;

    /// The player's hand uses what `model` can.
    Evening(ScriptedPlayer& player, const PlayerModel& model) : _player(player), _model(model) {}

    /// It begins and ends on the bare main screen. Less than `matches` are played only when nothing can be paid.
    void Spend(int matches);

    /// One line: what the evening has brought.
    std::string ToString() const;

private:
    bool PlayMatch(int number);
    bool PlayQuickMatch();
    bool PlayTournamentRound();
    bool PlayLeagueMatch();
    bool Train();
    /// Once its button is pressed. False when there was not enough to pay it.
    bool PlayToTheEnd();

    void LearnSkills();
    void BuySomething();

    void Open(std::string_view menuEntry);
    /// Presses one of the shown nodes of that path, if any can be pressed.
    bool Press(std::string_view node);

    ScriptedPlayer& _player;
    const PlayerModel& _model;
    int _matches = 0, _won = 0;
};
