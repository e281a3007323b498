#pragma once

#include <functional>

#include "engine/ui/graphics/Text.h"

class Trophy;
namespace Data {
struct TournamentScheduleRecord;
}

/// The cup that the player has won with the last match: its winner lifts it on the court.
class WonCup : public engine::Component {
public:
    /// The tournament whose final the player has just won, from the match ball until the next match; otherwise none.
    static const Data::TournamentScheduleRecord* Tournament();
    /// The same for a league: the place that the player has reached by winning the last match of the season, if there
    /// is a cup for it; otherwise 0.
    static std::int32_t LeaguePlace();
    static bool IsWon() { return Tournament() || LeaguePlace() > 0; }

    /// Puts the cup into the player's left hand, until they go home, and lets confetti rain. Does nothing after any
    /// other match.
    static void Lift();
    /// The same with the cup of a league, whatever match was the last one.
    static void LiftLeagueCup(std::int32_t leagueLevel, std::int32_t place);
    static void PutDown();
    static void EndConfetti();

    int Order() const override { return engine::order::Cameras + 1; }

    /// Whether the player holds one up.
    static bool IsLifted() { return static_cast<bool>(_lifted); }

private:
    void OnEnable() override;
    void OnLateFrame() override;
    void LetConfettiRain();
    /// Creates the cup, which `prepare` makes the right one.
    static void TakeInHand(std::string_view model, const std::function<void(Trophy&)>& prepare);

    static inline engine::Ref<WonCup> _lifted;
    engine::Ref<engine::SceneObject> _confetti;
    float _raised = 0;  // the arm that holds it: from 0 to 1
};

/// Names the cup beside the result of the final that has won it.
class WonCupView : public engine::Component {
public:
    void Show(const Data::TournamentScheduleRecord& tournament) const;

    template <class V> static void Fields(V& v) {
        v("_body", &WonCupView::_body);
        v("_cupLabel", &WonCupView::_cupLabel);
        v("_placeLabel", &WonCupView::_placeLabel);
    }

private:
    void OnEnable() override;

    engine::Ref<engine::SceneObject> _body;
    engine::Ref<engine::Text> _cupLabel, _placeLabel;
};
