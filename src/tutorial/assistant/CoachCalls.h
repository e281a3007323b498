#pragma once

#include "engine/scene/Component.h"
#include "match/input/shot/PowerShotController.h"
#include "match/referee/strike/ServeGame.h"

struct NewServeEventArgs;

namespace Tutorial {

/// What the coach calls to a player during a match, without stopping it. Whoever does not serve, or lets the tossed
/// ball fall, is shown how it is done. So is a newcomer who lets a return pass, but only a few times in a career and
/// when nothing is struck any more. Whoever loses points to a net player and never lobs is told how, and so is whoever
/// never plays short while the opponent stays far back, until the first drop shot has won a point. Whoever is first
/// short of breath before a training has explained the stamina hears what that means. Whoever has let a full power shot
/// lapse is told once in a career, before a serve, what its button does. Nothing to players who have switched the hints
/// off. There is only one, below the TutorialManager.
class CoachCalls : public engine::Component {
public:
    /// The game seconds in which the serve can be begun unaided.
    static constexpr double PatienceForServe = 4;
    /// How many times in a career the hand shows a return.
    static constexpr std::int32_t ReturnsToShow = 5;
    /// Who has played so many strokes in a row knows how, and has only been late once.
    static constexpr int StrokesToLearn = 6;
    /// After so many points running without a stroke, anybody is reminded, once in a match. Whoever aims by tap may
    /// well have tapped too late, and is told after the first.
    static constexpr int PointsToRemind = 2;
    /// After so many points that were lost at the net the lob is named, and after twice as many again.
    static constexpr int PointsToNameLob = 2;
    /// In how many matches of a career the hand shows where a drop shot goes.
    static constexpr std::int32_t DropShotsToShow = 3;

    /// Whether the player is in a match in person, and wants hints.
    static bool IsHeard();
    /// Whether this is a match for the league, a cup, the rating or friends. In a training the assistant speaks.
    static bool IsContest();
    /// Whether the coach speaks of more than the serve: also in a training, where the assistant is silent then.
    static bool MayTeach();

protected:
    void OnCreate() override;

private:
    void OnNewServe(const NewServeEventArgs& serve);
    void OnServeGame(ServeMiniGameStatus status);
    void OnPowerShot(PowerShotStates state);

    void ExplainServe();
    void OnLetBallPass();
    engine::Routine TellReturn();
    std::string WordsOnReturn() const;
    /// Then there is time to read.
    void NameLobBeforeServe();
    engine::Routine NameLob();
    bool IsDropShotDue() const;
    void ShowDropShot();
    void ShowReturn();
    void ExplainStamina();
    void PointToPowerShot();
    static void RememberPowerShot();
    void FallSilent();

    engine::Handle _nextCall, _lobCall;
    bool _hasTossed = false;            // and has not struck yet
    bool _isCalling = false;            // the hand is shown for one of these calls
    bool _isChargeFull = false;         // that of the player's power shot
    bool _hasLostCharge = false;        // the point ended before the button was pressed
    bool _hasLetBallPass = false;       // and has not been shown yet how to return it
    bool _hasReadOfReturn = false;      // just now, so the hand needs no words
    bool _aimsByTap = false;            // not by swipe
    int _strokesInRow = 0;              // since the last ball that was let pass
    bool _hasStruck = false;            // in this point, by themselves
    int _pointsWithoutStroke = 0;       // in a row
    bool _hasRemindedOfReturn = false;  // in this match
    int _pointsLostAtNet = 0;           // in this match
    bool _isLobDue = false;             // and has not been named yet
    bool _hasShownDropShot = false;     // in this match
    bool _isExplainingStamina = false;  // counts as read when the opponent strikes again
};

}  // namespace Tutorial
