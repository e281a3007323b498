#include "tutorial/assistant/CoachCalls.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/ExtentionMethods.h"
#include "engine/storage/Prefs.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gestures/Court.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/DefeatAdvice.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/LessonText.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/assistant/AdaptiveTutorialController.h"
#include "tutorial/assistant/HintText.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/ScoreTextUIController.h"
#include "ui/screens/match/controls/PowerShotUI.h"
#include "ui/screens/match/controls/StaminaControllerUI.h"

namespace Tutorial {

namespace {

/// By then an announcement has begun.
constexpr double SecondsToAnnounce = 1;
constexpr double SecondsToRead = 1.5;
/// After a cut to the server the picture has opened again by then. The serve follows a second later.
constexpr double SecondsOfCamera = 0.6;
constexpr float FadeSeconds = 0.25f;

/// What HintsData::PowerShotCalls holds from then on.
constexpr std::int32_t KnowsPowerShot = 2;

// Canvas units: the finger comes from above, so that the charge can be read, and the words stand over the hand, higher
// than the racket of a player at the baseline.
constexpr glm::vec2 UpperPartOfButton{0, 24}, WordsOffset{0, 126}, WordsPivot{0.8f, 0};

// On the court, in metres: where the hand begins to swipe, beside the player, and where it aims.
constexpr float RacketReach = 1.2f;
constexpr std::string_view StaminaExplainedPref = "coach.stamina.explained";
constexpr glm::vec3 FarHalf{0, 0, 7}, BehindNet{2, 0, 3}, EmptyPart{3, 0, -8};

/// In how many matches the drop shot has been shown. Whoever has won a point with it needs no more.
constexpr std::string_view DropShotsShownPref = "coach.dropshots.shown";

void Say(std::string text, bool dontStopWhenHit = false) {
    ScoreTextUIController& hints = *ScoreTextUIController::Instance;
    hints.SetBottomHintText(std::move(text));
    hints.ShowBottomHint(dontStopWhenHit, /*isHideTextOnPlayerInput*/ false, FadeSeconds);
}

/// On the empty part of the player's own half, away from the opponent who is about to serve and from the ball's way.
void SetWordsBeforeServe(const std::string& text) {
    TutorialPointer& hand = *TutorialPointer::Instance;
    const float aside = Grid::JDG->BottomPlayer->RootTransform().Position().x > 0 ? -EmptyPart.x : EmptyPart.x;
    const glm::vec2 place = hand.WorldTo2D({aside, 0, EmptyPart.z}, /*isRestricted*/ false);
    hand.SetHintText(text, place - hand.HandPosition(), /*pivot*/ {0.5f, 0.5f}, /*displayPointer*/ false);
}

/// Waits until the place of the hints is free.
engine::Routine EndOfAnnouncement() {
    co_await engine::Seconds{SecondsToAnnounce};
    co_await engine::Until([] { return !ScoreTextUIController::Instance->IsAnnouncing(); });
}

bool IsWonByDropShot(const GoalEventArgs& goal) {
    const ServeStatisticsData* rally = goal.ServeStatistics;
    return IsBottom(goal.GoalOfPlayer) && rally && !rally->BallHitStatistics.empty() &&
           DefeatReview::IsDropShot(rally->BallHitStatistics.back());
}

void RememberDropShots(std::int32_t shown) {
    engine::Prefs::SetInt(DropShotsShownPref, shown);
    engine::Prefs::Save();
}

const engine::LayoutClass<CoachCalls> coachCallsClass{"CoachCalls"};

}  // namespace

bool CoachCalls::IsHeard() {
    const Character* player = Grid::JDG->BottomPlayer.Get();
    return AdaptiveTutorialController::IsAssistantActive() && player &&
           player->CommanderType() == CommanderTypes::Human && Screens::MatchScreen::Current();
}

bool CoachCalls::IsContest() {
    const MatchTypes type = Grid::JDG->CurrentAndLastMatchType();
    return ExtentionMethods::IsRatedMatchType(type) || type == MatchTypes::Friendly;
}

bool CoachCalls::MayTeach() {
    return IsHeard() && (IsContest() || Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Training);
}

void CoachCalls::OnCreate() {
    WhileAlive += Judge::MatchStart_E.Connect([this] {
        _hasLetBallPass = _hasLostCharge = _hasRemindedOfReturn = _isLobDue = _hasShownDropShot = false;
        _strokesInRow = _pointsWithoutStroke = _pointsLostAtNet = 0;
    });
    WhileAlive += Judge::NewServe_E.Connect(this, &CoachCalls::OnNewServe);
    WhileAlive += Judge::Goal_E.Connect([this](const GoalEventArgs& goal) {
        FallSilent();
        _isExplainingStamina = false;
        const bool isLetPass = IsTop(goal.GoalOfPlayer) && goal.GoalReason == GoalReasonTypes::MissingShootPoint;
        _pointsWithoutStroke = isLetPass && !_hasStruck ? _pointsWithoutStroke + 1 : 0;
        if (IsHeard() && IsWonByDropShot(goal)) RememberDropShots(DropShotsToShow);
        if (goal.IsMatchBall) return;
        if (isLetPass) {
            OnLetBallPass();
        } else if (goal.ServeStatistics && DefeatReview::IsLostAtNet(*goal.ServeStatistics)) {
            ++_pointsLostAtNet;
            _isLobDue |= _pointsLostAtNet == PointsToNameLob || _pointsLostAtNet == 2 * PointsToNameLob;
        }
    });
    WhileAlive += Judge::MatchEnd_E.Connect(this, &CoachCalls::FallSilent);
    WhileAlive += AdaptiveTutorialController::HintsSwitchedOff_E.Connect(this, &CoachCalls::FallSilent);
    WhileAlive += ServeGame::MiniGameUpdate_E.Connect(
        [this](const ServeGame::MiniGameUpdateEventArgs& update) { OnServeGame(update.Status); });
    WhileAlive += Court::TopSideTouch_E.Connect([this] { _aimsByTap = true; });
    WhileAlive += Court::CourtSwipeStart_E.Connect([this] { _aimsByTap = false; });
    WhileAlive += PowerShotController::PowerShotState_E.Connect([this](const auto& change) {
        if (IsBottom(change.CourtSide)) OnPowerShot(change.State);
    });
    WhileAlive += CharacterGameBehaviour::HitBall_E.Connect([this](const HitBallEventArgs& hit) {
        _lobCall.Stop();
        if (!IsBottom(hit.ShotFromSide)) {
            if (hit.IsServeHit) FallSilent();  // now the player must see the ball
            if (std::exchange(_isExplainingStamina, false)) {
                engine::Prefs::SetInt(StaminaExplainedPref, 1);
                engine::Prefs::Save();
            }
            return;
        }
        if (!hit.IsServeHit) {
            ++_strokesInRow;
            ExplainStamina();
        }
        _hasStruck = _hasStruck || !hit.IsServeHit || hit.ShotPoint->InputType != ShotInputType::Auto;
        FallSilent();  // there may be too little time to read before the stroke
    });
}

void CoachCalls::FallSilent() {
    _nextCall.Stop();
    if (std::exchange(_isCalling, false)) TutorialPointer::Instance->Hide();
}

// The serve

void CoachCalls::OnServeGame(ServeMiniGameStatus status) {
    FallSilent();
    if (status == ServeMiniGameStatus::Start) _hasTossed = true;
    if (status == ServeMiniGameStatus::End) _hasTossed = false;
    if (status != ServeMiniGameStatus::None) return;

    const bool hasCaughtBall = std::exchange(_hasTossed, false);  // without a stroke
    if (!IsHeard() || !IsContest()) return;

    if (std::exchange(_hasLostCharge, false)) PointToPowerShot();
    if (!_isCalling) _nextCall = After(hasCaughtBall ? 0 : PatienceForServe, [this] { ExplainServe(); });
}

void CoachCalls::ExplainServe() {
    _isCalling = true;
    TutorialPointer::Instance->ShowForDevice([] { AdaptiveTutorialController::PointOutToss(HintText::WholeServe()); });
}

// The return: told in words after the point, and shown by the hand while the opponent prepares the next serve

void CoachCalls::OnLetBallPass() {
    const bool isLearned = std::exchange(_strokesInRow, 0) >= StrokesToLearn;
    if (!MayTeach()) return;

    const std::int32_t timesShown = Grid::PLC->Hints().TutorialShotHintsCount;
    const bool isKnown = (isLearned && timesShown > 0) || timesShown >= ReturnsToShow;
    if (isKnown || !AdaptiveTutorialController::IsNewcomer()) {
        const bool isDue = _aimsByTap || _pointsWithoutStroke >= PointsToRemind;
        if (!isDue || std::exchange(_hasRemindedOfReturn, true)) return;
    }

    _hasLetBallPass = true;
    _nextCall = Start(TellReturn());
}

engine::Routine CoachCalls::TellReturn() {
    _hasReadOfReturn = false;
    co_await EndOfAnnouncement();
    Say(WordsOnReturn());
    co_await engine::Seconds{SecondsToRead};
    _hasReadOfReturn = true;
}

/// A tap needs no timing: it only has to come before the swing.
std::string CoachCalls::WordsOnReturn() const {
    return LessonText(_aimsByTap ? "tutorial.hint.return.tap" : "tutorial.hint.return",
                      _aimsByTap ? "tutorial.hint.return.tap.keyboard" : "tutorial.hint.return.keyboard",
                      "tutorial.hint.return.gamepad", GamepadControls::TimedShot);
}

void CoachCalls::OnNewServe(const NewServeEventArgs& serve) {
    FallSilent();
    _hasStruck = false;
    if (IsBottom(serve.ServeSide)) {
        _hasReadOfReturn = false;  // too long ago by the next one
        NameLobBeforeServe();
    } else if (std::exchange(_hasLetBallPass, false)) {
        _nextCall = After(SecondsOfCamera, [this] {
            if (IsHeard()) ShowReturn();
        });
    } else if (IsDropShotDue()) {
        ShowDropShot();
    }
}

void CoachCalls::ShowReturn() {
    ++Grid::PLC->Hints().TutorialShotHintsCount;
    Grid::PLC->SaveChangedHints();
    _isCalling = true;
    TutorialPointer::Instance->ShowForDevice([this] {
        const glm::vec3 feet = Grid::JDG->BottomPlayer->RootTransform().Position();
        const glm::vec3 racket = feet + glm::vec3(feet.x > 0 ? -RacketReach : RacketReach, 1, 0);
        TutorialPointer& hand = *TutorialPointer::Instance;
        if (_aimsByTap || JoystickInputController::IsStickInHand()) {
            hand.PointToWorldPosition(FarHalf, TutorialPointerAnimation::FastTap);
        } else {
            hand.SwipeToShot(racket, FarHalf, /*isOnePointer*/ true);
        }
        if (!_hasReadOfReturn) SetWordsBeforeServe(WordsOnReturn());
    });
}

// The lob

void CoachCalls::NameLobBeforeServe() {
    if (!_isLobDue || !MayTeach() || Grid::JDG->MatchStatistics()->BottomPlayer.LobShots > 0) return;

    _lobCall = Start(NameLob());
}

engine::Routine CoachCalls::NameLob() {
    co_await EndOfAnnouncement();
    _isLobDue = false;
    if (!IsHeard()) co_return;
    Say(LessonText("tutorial.hint.lob", "tutorial.hint.lob.keyboard", "tutorial.hint.lob.gamepad",
                   GamepadControls::Lob));
}

// The drop shot

bool CoachCalls::IsDropShotDue() const {
    return !_hasShownDropShot && !_isLobDue && IsHeard() &&
           ExtentionMethods::IsRatedMatchType(Grid::JDG->CurrentAndLastMatchType()) &&
           engine::Prefs::GetInt(DropShotsShownPref) < DropShotsToShow &&
           DefeatReview::IsDropShotMissing(*Grid::JDG->MatchStatistics());
}

void CoachCalls::ShowDropShot() {
    RememberDropShots(engine::Prefs::GetInt(DropShotsShownPref) + 1);
    _isCalling = _hasShownDropShot = true;
    TutorialPointer::Instance->ShowForDevice([] {
        TutorialPointer::Instance->PointToWorldPosition(BehindNet, TutorialPointerAnimation::FastTap);
        SetWordsBeforeServe(LessonText("tutorial.hint.drop", "tutorial.hint.drop.keyboard",
                                       "tutorial.hint.drop.gamepad", GamepadControls::Aim));
    });
}

// The stamina

/// There is time to read until the next stroke. In a training a lesson tells it after the point.
void CoachCalls::ExplainStamina() {
    if (!IsHeard() || !IsContest() || engine::Prefs::Has(StaminaExplainedPref)) return;

    const float share = Grid::JDG->BottomPlayer->GameBehaviour()->StaminaController().StaminaPercents();
    const bool isKnown =
        Grid::PLC->IsTutorialStepDisabled(static_cast<std::int32_t>(TutorialStepId::AdaptiveExplainStamina));
    if (share >= StaminaControllerUI::TiringStamina || isKnown) return;

    _isExplainingStamina = true;
    Say(LocalizationManager::Text("tutorial.hint.stamina"), /*dontStopWhenHit*/ true);
}

// The power shot

/// Whoever presses the button unasked needs no words.
void CoachCalls::OnPowerShot(PowerShotStates state) {
    const bool wasFull = std::exchange(_isChargeFull, state == PowerShotStates::ReadyToUse);
    if (state == PowerShotStates::Activated && IsHeard()) RememberPowerShot();
    _hasLostCharge |= wasFull && state == PowerShotStates::RechargingDelay;
}

/// Nobody hurries the player before their serve, who can read to the end. In a rally the button only beats.
void CoachCalls::PointToPowerShot() {
    if (!Grid::JDG->IsPowerShotEnabled() || Grid::PLC->Hints().PowerShotCalls >= KnowsPowerShot) return;

    RememberPowerShot();
    _isCalling = true;
    TutorialPointer::Instance->ShowForDevice([] {
        TutorialPointer& hand = *TutorialPointer::Instance;
        hand.PointTo(Screens::MatchScreen::Current()->PowerShotButton(), UpperPartOfButton,
                     TutorialPointer::Surroundings::Open);
        hand.SetHintText(LessonText("tutorial.hint.powershot", "tutorial.hint.powershot.keyboard",
                                    "tutorial.hint.powershot.gamepad", GamepadKey::ButtonB),
                         WordsOffset, WordsPivot, /*displayPointer*/ true);
    });
}

void CoachCalls::RememberPowerShot() {
    std::int32_t& calls = Grid::PLC->Hints().PowerShotCalls;
    if (calls >= KnowsPowerShot) return;

    calls = KnowsPowerShot;
    Grid::PLC->SaveChangedHints();
}

}  // namespace Tutorial
