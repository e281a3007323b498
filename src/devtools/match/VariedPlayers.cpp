/*
 * Plays both sides of a match by random choice. The constructor draws skills and subscribes to the
 * judge and to strikes; each event starts a routine for a side: Serve, Answer after the other
 * side's strike, or Recover after its own. The routines wait, draw their choices and queue
 * commands, which run when MiddleFixedUpdate is next raised. TakeOver has to run before the first
 * serve, because it sets the characters that the routines use.
 */
#include "devtools/match/VariedPlayers.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "data/skills/UserParametrInfo.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/input/CharacterCommander.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/MatchInfo.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/replay/ActionReplayExecutionController.h"

namespace {

constexpr float ChanceToChangeMind = 0.3f, ChanceToComeIn = 0.25f, ChanceToHurry = 0.3f;
constexpr float LatestCommand = 0.1f;  // seconds before the planned hit

struct VariedShot {
    ShotTypes Type;
    TimingState Timing;
    float Power;
};
// An entry is picked by index, so repeating one raises its chance: the plain shot stands here
// twice and comes up in 2 of 10 draws.
constexpr VariedShot VariedShots[] = {
    {ShotTypes::None, TimingState::None, 1},        {ShotTypes::None, TimingState::None, 1},
    {ShotTypes::None, TimingState::Perfect, 1.2f},  {ShotTypes::None, TimingState::Good, 1},
    {ShotTypes::None, TimingState::Late, 0.7f},     {ShotTypes::None, TimingState::Early, 0.7f},
    {ShotTypes::Slice, TimingState::Perfect, 0.9f}, {ShotTypes::Slice, TimingState::Late, 0.56f},
    {ShotTypes::Lob, TimingState::None, 1},         {ShotTypes::Lob, TimingState::Perfect, 1},
};

/// A place on the character's own half, or, with a negative distance, on the other.
glm::vec3 FromNet(const Character& character, float x, float distance) {
    // The bottom side lies at negative z. For the bottom player a distance of 3 gives z = -3 on
    // the own half, and -3 gives z = 3 across the net; for the top player the signs are reversed.
    return {x, 0, IsBottom(character.CourtSide()) ? -distance : distance};
}

}  // namespace

// The seed follows from the match's seed but is never equal to it, so a match can be repeated with
// the same choices. Any added, removed or reordered draw changes all the choices after it.
VariedPlayers::VariedPlayers(MatchInfo& match) : _chance(~match.RngSeed) {
    for (PlayerData* player : {match.PlayerData.get(), match.OpponentData.get()}) {
        for (const auto& skill : Data::UserParametrInfo::UserVisualParams()) {
            player->Skills.SetSkillValue(skill.Type, _chance.Range(0, skill.MaxValue + 1));
        }
        player->RecalculateSkills(/*clampOriginalSkills*/ false, /*useEquipment*/ false);
    }

    _subscriptions += Judge::MatchStart_E.Connect([this](const MatchStartEventArgs& start) { TakeOver(start); });
    _subscriptions += Judge::NewServe_E.Connect([this](const NewServeEventArgs& serve) {
        // Only the server gets something to do; the receiver starts with the first strike.
        Side& server = _sides[IsBottom(serve.ServeSide) ? 0 : 1];
        server.Doing.Restart(Serve(*server.Character));
    });
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect([this](const HitBallEventArgs& hit) {
        for (Side& side : _sides) {
            const bool hasStruck = side.Character->CourtSide() == hit.ShotFromSide;
            // One strike sets both sides to work: the striker finds a new place while the opponent
            // prepares the return.
            side.Doing.Restart(hasStruck ? Recover(*side.Character) : Answer(*side.Character));
        }
    });
    _subscriptions += Judge::ServeEnd_E.Connect([this] {
        // This stops the routines only. A command that is already queued stays in the list.
        for (Side& side : _sides) side.Doing.Stop();
    });
    _subscriptions += ActionReplayExecutionController::MiddleFixedUpdate.Connect([this] {
        // The list is emptied before the commands run, so one that is added meanwhile waits for
        // the next round and cannot disturb this loop.
        for (const auto& command : std::exchange(_commands, {})) command();
    });
}

void VariedPlayers::TakeOver(const MatchStartEventArgs& start) {
    _sides[0].Character = start.BottomCharacter;
    _sides[1].Character = start.TopCharacter;
    for (Side& side : _sides) side.Character->SetCommander(CommanderTypes::None);
}

engine::FixedRoutine VariedPlayers::Serve(Character& character) {
    co_await FixedWaitForSeconds(_chance.Range(0.1f, 1.5f));

    const float aside = _chance.Range(-1.5f, 1.5f), deeper = _chance.Range(-1.5f, 1.0f);
    // The minus makes a positive value go away from the net on the other half: for the bottom
    // side, deeper = 1 adds 1 to z, and -1.5 brings the target nearer to the net.
    const glm::vec3 target =
        Grid::JDG->GetServeShotPosition(character.CourtSide()) + FromNet(character, aside, -deeper);
    const float quality = _chance.Range(0.3f, 1.0f);
    // The drawn values are copied, since the routine may have finished when the command runs. The
    // character is held by reference and must still exist then.
    _commands.push_back([=, &character] {
        character.GameBehaviour()->ServeHit(quality, quality, target, TimingState::None, ShotInputType::Auto);
    });
}

engine::FixedRoutine VariedPlayers::Answer(Character& character) {
    // A side that is not planning a return may always aim. Once a return is planned, 0.3 seconds
    // before the hit is still in time and 0.08 is too late. Without a ball there is nothing to aim
    // for.
    const auto isInTime = [] {
        const Ball* ball = Grid::BM->BallComponent();
        return ball && (!ball->IsCharacterReturnThisBall || !ball->AdjustmentParameters ||
                        ball->TimeToReturnHit > LatestCommand);
    };
    // Aims once if there is time, then again with a chance of 0.3 after each aim. Time is checked
    // after the wait, because the hit may have come close during it.
    do {
        co_await FixedWaitForSeconds(_chance.Range(0.0f, 0.6f));
        if (!isInTime()) co_return;

        Aim(character);
    } while (_chance.Value() < ChanceToChangeMind);
}

void VariedPlayers::Aim(Character& character) {
    // The index must stay below the size, so this relies on Range leaving out its upper bound for
    // whole numbers.
    const VariedShot& kind = VariedShots[_chance.Range(0, static_cast<int>(std::size(VariedShots)))];
    // Declared one after the other, the draws have a fixed order. As arguments of a single call
    // they would not, and the same seed could give other shots with another compiler.
    const float x = _chance.Range(-4.0f, 4.0f), depth = _chance.Range(2.0f, 11.8f);
    auto shot = std::make_shared<ShotPoint>(FromNet(character, x, -depth), kind.Type, kind.Power);
    shot->ShotPointTiming = kind.Timing;
    _commands.push_back([=, &character] { character.GameBehaviour()->SetNextHitPoint(shot); });
}

engine::FixedRoutine VariedPlayers::Recover(Character& character) {
    co_await FixedWaitForSeconds(_chance.Range(0.0f, 0.5f));

    const float x = _chance.Range(-2.0f, 2.0f);
    // The chance is drawn first, then just one of the two ranges: about a quarter of the runs end
    // 2 to 7 from the net, the others 10 to 14.
    const float distance = _chance.Value() < ChanceToComeIn ? _chance.Range(2.0f, 7.0f) : _chance.Range(10.0f, 14.0f);
    const glm::vec3 target = FromNet(character, x, distance);
    const bool isFast = _chance.Value() < ChanceToHurry;
    _commands.push_back([=, &character] {
        // Listeners of the event and the character's motion are told separately, so both must get
        // the same target and pace.
        CharacterCommander::SetMovePointCommand_E.Raise({target, character.CourtSide(), CommanderTypes::None, isFast});
        character.Motion()->SetMovePoint({.Target = target, .IsFastMotion = isFast});
    });
}
