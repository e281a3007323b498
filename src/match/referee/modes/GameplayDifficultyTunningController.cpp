/*
 * Listens to the match's events and alters movement orders while they are being prepared. Goals
 * feed the count of points lost in a row, which can turn on short recoveries for the top
 * character. Orders then pass through OnPrepareMove, which may shorten them or, for a plugin
 * agent, replace a badly chosen place. SubscribeAndInit settles for each match which of this may
 * happen; it has to run before the match start is raised, because Reset waits for that event.
 */
#include "match/referee/modes/GameplayDifficultyTunningController.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "engine/math/Math.h"
#include "engine/math/Random.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/input/CharacterCommander.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

namespace {

// A newcomer has played no more than these.
constexpr std::int32_t NewcomerLeagueMatches = 8, NewcomerTrainingMatches = 4;
constexpr std::int32_t LostPointsForWeakRecovery = 2;
constexpr float ShareOfFullRecoveries = 0.3f;
constexpr float WeakRecoveryDistance = 1;
/// In the very first match the player cannot miss until so many points ahead.
constexpr std::int32_t SafeLead = 2;

// Metres from the court's axis.
constexpr float WidestRecovery = 2.5f, CorrectedRecovery = 0.35f;
constexpr float NarrowestReceivingPlace = 2;

// The league count rules over both kinds of match. After 8 league matches a further one still
// qualifies, and so does a training match if at most 4 were played; after 9 league matches neither
// does.
bool IsNewcomersMatch(const Data::PlayerStatistics& played, MatchTypes type) {
    if (played.LeagueMatchesPlayed > NewcomerLeagueMatches) return false;
    return type == MatchTypes::League ||
           (type == MatchTypes::Training && played.TrainingMatchesPlayed <= NewcomerTrainingMatches);
}

GameStates GameStateOf(PlayerCourtSides side) {
    return Grid::JDG->GetCharacter(side)->GameBehaviour()->GameState();
}

}  // namespace

void GameplayDifficultyTunningController::SubscribeAndInit(const PlayerData& bottomPlayerData, MatchTypes matchType) {
    if (matchType == MatchTypes::Tutorial) return;

    // For the drawn recoveries the switch is read once, here; OnPrepareMove reads it again for
    // each order, so turning it on in mid-match still works there.
    _canHaveWeakRecovery = IsNewcomersMatch(bottomPlayerData.Statistics, matchType) || IsConstantWeakRecovery;
    _canFixFaultRecovery = matchType != MatchTypes::Free;
    _isBottomFaultRecovery = _isTopFaultRecovery = false;
    Subscribe(true);
}

void GameplayDifficultyTunningController::Subscribe(bool state) {
    // Clearing first keeps a second call from connecting the handlers twice, which would count one
    // lost point as two.
    _subscriptions.Clear();
    if (!state) return;

    using Self = GameplayDifficultyTunningController;
    _subscriptions += Judge::MatchStart_E.Connect(this, &Self::Reset);
    _subscriptions += Judge::NewServe_E.Connect(this, &Self::OnNewServe);
    _subscriptions += Judge::Goal_E.Connect(this, &Self::OnGoal);
    _subscriptions += CharacterCommander::PrepareSetMovePointCommand_E.Connect(this, &Self::OnPrepareMove);
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &Self::OnHitBall);
}

void GameplayDifficultyTunningController::Reset() {
    // Nothing else lowers this flag: once OnGoal has raised it, it holds until the next match
    // start, even if the player begins to win.
    _isWeakOpponentRecovery = false;
    _lostPointsInRow = 0;
}

void GameplayDifficultyTunningController::OnNewServe() {
    _isBottomFaultRecovery = _isTopFaultRecovery = false;
}

void GameplayDifficultyTunningController::OnHitBall(const HitBallEventArgs& hit) {
    // A strike ends the mark of the striker's own side only. The other side keeps its mark until
    // it strikes too or a new serve begins.
    IsFaultRecovery(hit.ShotFromSide) = false;
}

void GameplayDifficultyTunningController::OnGoal(const GoalEventArgs& goal) {
    // A point for the bottom player breaks the row: lost, lost, won gives 1, 2, 0, and the flag
    // goes up at 2.
    _lostPointsInRow = IsTop(goal.GoalOfPlayer) ? _lostPointsInRow + 1 : 0;
    if (_lostPointsInRow >= LostPointsForWeakRecovery) _isWeakOpponentRecovery = true;

    // Written at each goal, so it works both ways: a player whose lead melts away again is kept
    // from missing once more. Outside that first match each goal writes false.
    Grid::JDG->BottomPlayer->GameBehaviour()->IsNeverMiss =
        goal.MatchInfo->IsFirstTutorialMatch &&
        !goal.Score->IsCharacterLeadingWithPoints(PlayerCourtSides::BottomPlayer, SafeLead);
}

void GameplayDifficultyTunningController::OnPrepareMove(SetMovePointCommandEventArgs& order) {
    const glm::vec3 standpoint = Grid::JDG->GetCharacter(order.CourtSide)->RootTransform().Position();

    // The draw comes first, so that the switches do not shift the draws after it.
    if (DrawWeakRecovery(order) || IsConstantWeakRecovery || order.IsForseWeakRecovery) {
        // The distance is fixed, not a limit. From x = 0, an order to x = 4 becomes x = 1, and an
        // order to x = 0.5 becomes x = 1 as well.
        order.Position =
            engine::Flat(standpoint + engine::Normalize(order.Position - standpoint) * WeakRecoveryDistance);
    } else if (_canFixFaultRecovery && order.CommandSource == CommanderTypes::PluginAI) {
        FixFaultRecovery(order, standpoint);
    }
}

bool GameplayDifficultyTunningController::DrawWeakRecovery(const SetMovePointCommandEventArgs& order) const {
    const bool isByComputer =
        order.CommandSource == CommanderTypes::WallAI || order.CommandSource == CommanderTypes::PluginAI;
    // The draw stands last in the chain, so a number is taken from the shared generator only when
    // all the other conditions hold; moving it forward would shift the sequence for whoever draws
    // next. A draw of 0.29 leaves the order whole, and one of 0.3 shortens it.
    return IsWeakRecoveryUsedInMatch() && IsTop(order.CourtSide) && isByComputer &&
           Grid::JDG->TopPlayer->PlayerData()->FacebookId.empty() &&
           GameStateOf(order.CourtSide) != GameStates::ServePreparation &&
           engine::Random::Shared.Value() >= ShareOfFullRecoveries;
}

// The state of the ordered side picks the rule: a receiver waiting for the serve must not be drawn
// towards the axis, and a runner in a rally must not go too wide. An order given during the
// preparation of a serve passes unchanged.
void GameplayDifficultyTunningController::FixFaultRecovery(SetMovePointCommandEventArgs& order, glm::vec3 standpoint) {
    using namespace AutoAdjustmentUtils;
    const float width = CalcDistanceToCourtCenterAxis(order.Position);
    const GameStates state = GameStateOf(order.CourtSide);

    if (state == GameStates::PrepareReceiveServe) {
        // An order to 2 metres from the axis or nearer is answered by staying put; one to 2.1
        // metres goes through. This does not count as a fault recovery, so no mark is set.
        if (width <= NarrowestReceivingPlace) order.Position = engine::Flat(standpoint);
    } else if (state != GameStates::ServePreparation && width > WidestRecovery) {
        IsFaultRecovery(order.CourtSide) = true;
        // The half is that of the present standpoint, not of the ordered place. In the right half,
        // an order 3 metres out becomes 0.35 beside the centre at the present depth; one of
        // exactly 2.5 is left alone.
        const float aside = IsPositionInRightCourtHalf(standpoint) ? CorrectedRecovery : -CorrectedRecovery;
        order.Position = {CourtCenter().x + aside, 0, standpoint.z};
    }
}

bool& GameplayDifficultyTunningController::IsFaultRecovery(PlayerCourtSides side) {
    return IsBottom(side) ? _isBottomFaultRecovery : _isTopFaultRecovery;
}

std::string GameplayDifficultyTunningController::GetLog() const {
    return engine::Format(
        "Is Constant Week Recovery: {0}\nIs Week Recovery: {1}\nLoose Points In Row: {2}\n"
        "Is Bottom Fault Recovery: {3}\nIs Top Fault Recovery: {4}",
        IsConstantWeakRecovery, _isWeakOpponentRecovery, _lostPointsInRow, _isBottomFaultRecovery, _isTopFaultRecovery);
}
