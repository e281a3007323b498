/*
 * Runs free practice against a wall character and remembers the human's last shot, so that it can
 * be repeated, saved or loaded. Subscribe ties the controller to the match: its start switches the
 * practice settings on and creates the recovery marker, its end takes both back and unsubscribes.
 * Each aim of the human fills _lastShot with the positions, the shot point and the state of the
 * random generator. RepeatLastShot and SaveLastShotData read that record, and LoadShotData
 * replaces it.
 */
#include "match/referee/modes/FreeHitsMatchModeController.h"

#include "ai/wall/WallAI.h"
#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/GameSerializer.h"
#include "core/util/RandomGenerator.h"
#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"
#include "engine/render/Material.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/events/ClickBody.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/input/gestures/DragController.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/modes/FreeHitsShotData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/GizmosController.h"

using AutoAdjustmentUtils::CourtCenter;

namespace {

constexpr float MarkerSize = 0.3f;

// Practice has the human at the bottom and the wall at the top. Both helpers dereference the
// judge's players, so they may be called only while a match has them.
Character& Human() {
    return *Grid::JDG->BottomPlayer;
}

Character& Wall() {
    return *Grid::JDG->TopPlayer;
}

engine::SceneObject& CreateRecoveryMarker() {
    engine::SceneObject& marker = engine::Scenes::Active().Create("BottomRecoveryPoint");
    marker.Transform().SetPosition(Grid::ENV->CourtAreas().BottomNetMovePoint->Position());
    marker.Transform().SetLocalScale(glm::vec3(MarkerSize));

    const auto material = std::make_shared<engine::Material>("Toon/Basic");
    material->SetColor("_Color", engine::Color::Cyan);
    engine::MeshRenderer::AddTo(marker, engine::Shapes::Sphere(), material);
    marker.Add<engine::ClickBody>();
    // The player drags the marker to choose where his character recovers. RecoverTo reads its
    // position only when it runs, so a move counts from the next shot on.
    marker.Add<DragController>().IsUpdatePosition = true;
    return marker;
}

/// A frame later: the shot that was just commanded goes first.
engine::Routine RecoverTo(engine::Ref<engine::SceneObject> marker, bool isFast) {
    co_await engine::NextFrame{};
    // The match may have ended during the frame of waiting and taken the marker with it.
    if (!marker) co_return;

    Human().Motion()->SetMovePoint(
        {.Target = marker->Transform().Position(), .CycleState = CycleStates::Recover, .IsFastMotion = isFast});
}

/// The saved skills have their racket and shoes in them already.
void SetFinalSkills(Character& character, const Data::PlayerSkills& skills) {
    character.PlayerData()->Skills = skills;
    character.PlayerData()->RecalculateSkills(/*clampOriginalSkills*/ false, /*useEquipment*/ false);
}

// Hands the condition back, so that a caller can report a failure and return in one expression.
bool Require(bool condition, std::string_view complaint) {
    if (!condition) Grid::BugReporter->SendAutoReport(complaint);
    return condition;
}

}  // namespace

void FreeHitsMatchModeController::Subscribe(bool state) {
    // Clearing first keeps a repeated Subscribe(true) from handling each event twice.
    _subscriptions.Clear();
    if (!state) return;

    _subscriptions += Judge::MatchStart_E.Connect(this, &FreeHitsMatchModeController::OnMatchStart);
    _subscriptions += Judge::MatchEnd_E.Connect(this, &FreeHitsMatchModeController::OnMatchEnd);
    _subscriptions += CharacterGameBehaviour::SetHitPoint_E.Connect(this, &FreeHitsMatchModeController::OnSetHitPoint);
}

void FreeHitsMatchModeController::OnMatchStart(const MatchStartEventArgs& start) {
    _isShotDataSaved = false;
    ApplyFreeHitsMode(true, *start.BottomCharacter, *start.TopCharacter);
    start.TopCharacter->SetCommander(CommanderTypes::WallAI);

    // A club without a catalogue entry leaves SurfaceType as it was. Either way the club's court
    // then gets that value.
    if (const auto* location = GameConfig::GetClub(Grid::ENV->CurrentClubType())) SurfaceType = location->Surface_Type;
    Grid::ENV->Club()->CourtSurfaceType = SurfaceType;
}

void FreeHitsMatchModeController::OnMatchEnd(const MatchEndEventArgs& end) {
    _isShotDataSaved = false;
    ApplyFreeHitsMode(false, *end.BottomCharacter, *end.TopCharacter);
    SurfaceType = Grid::ENV->CurrentSurfaceType();
    // The next practice hears of its match only after another Subscribe(true).
    Subscribe(false);
}

// With `state` true the practice settings apply, with false those of a normal match. The human
// keeps his shot circle in both; the wall's side has one only outside practice. Game events cost
// stamina only outside practice too.
void FreeHitsMatchModeController::ApplyFreeHitsMode(bool state, Character& bottomCharacter, Character& topCharacter) {
    _useShotCircleAndServeMiniGame = !state;
    bottomCharacter.GameBehaviour()->IsUseShotCircle = true;
    topCharacter.GameBehaviour()->IsUseShotCircle = !state;
    for (const Character* character : {&bottomCharacter, &topCharacter}) {
        character->GameBehaviour()->StaminaController().IsModifyStaminaWithGameEvents = !state;
    }
    if (GizmosController* gizmos = GizmosController::Instance) {
        gizmos->DisplayAdjustmentSituation(state);
        gizmos->DisplayActionPoints(true, PlayerCourtSides::BottomPlayer);  // the player needs his own in every match
        gizmos->DisplayActionPoints(state, PlayerCourtSides::TopPlayer);
    }

    // The old marker goes before a new one is made, so two starts in a row do not leave two in the
    // scene.
    if (_recoveryMarker) engine::Destroy(*_recoveryMarker);
    if (state) _recoveryMarker = &CreateRecoveryMarker();
}

void FreeHitsMatchModeController::OnSetHitPoint(const SetHitPointEventArgs& aim) {
    // Only an aim of the bottom side that has a shot point and is not yet executed is recorded.
    // The positions and the generator's state are thus those from before the strike, which a
    // repeat has to start from.
    if (!IsBottom(aim.ShotSourceCourtSide) || aim.IsExecuted || !aim.ShotPoint) return;

    // The shot point is copied, because the strike changes it.
    const RandomGenerator& generator = *Grid::GameplayRandomGenerator;
    // Positions are kept relative to the court's centre, so that a shot fits a court that lies
    // elsewhere. A player at x = 12 on a court centred at x = 10 is stored as 2, and on a court
    // centred at x = 30 he is put back at 32.
    _lastShot =
        LastShot{Human().RootTransform().Position() - CourtCenter(), Wall().RootTransform().Position() - CourtCenter(),
                 *aim.ShotPoint, generator.Seed(), generator.Iteration()};
    _isShotDataSaved = true;

    if (UseRecoveryForBottomCharacter) {
        Grid::FixedUpdateCoroutinesHandler->Start(RecoverTo(_recoveryMarker, IsAllwaysUseFastRecovery));
    }
}

MatchLogicType FreeHitsMatchModeController::GetMatchLogicType() const {
    // ServingSide and IsServeFromRight count only in serve mode. Otherwise the bottom player
    // serves from the right, whatever they hold.
    if (IsUseServeMode) return {/*tiebreakOnly*/ true, ServingSide, IsServeFromRight};
    return {/*tiebreakOnly*/ true, PlayerCourtSides::BottomPlayer, /*serveFromRight*/ true};
}

void FreeHitsMatchModeController::SetCharactersToBeforeShotPositions(bool isApplyToBottomCharacter) const {
    if (!_lastShot) return;

    // The wall always goes back, but the human only on request, so that a shot can also be
    // repeated from where he stands now.
    Wall().Motion()->StopAndSetPosition(CourtCenter() + _lastShot->TopPosition, /*isUpdateAnimation*/ true);
    if (isApplyToBottomCharacter) {
        Human().Motion()->StopAndSetPosition(CourtCenter() + _lastShot->BottomPosition, /*isUpdateAnimation*/ true);
    }
}

bool FreeHitsMatchModeController::CancelCharacterServeAnimation(const CharacterGameBehaviour& behaviour) {
    if (IsShotSimulationActive) return true;

    // In free hits the animation is also cancelled once the ball's last strike came from this same
    // character. Ball and hit data may both be absent, hence the checks before the side is
    // compared.
    const Ball* ball = Grid::BM->BallComponent();
    return behaviour.FreeHits && ball && ball->HitInfo &&
           ball->HitInfo->ShotFromCourtSide == behaviour.CharacterCourtSide;
}

bool FreeHitsMatchModeController::RepeatLastShot(bool isApplyToBottomCharacter) {
    if (!RequireLastShot()) return false;

    // A new generator with the recorded seed and iteration takes up the random sequence where it
    // stood at the aim. This must come before the hit point is set, or the repeated shot could
    // draw other numbers.
    Grid::GameplayRandomGenerator = std::make_shared<RandomGenerator>(_lastShot->Seed, _lastShot->Iteration);
    // Loading a shot changes only the SurfaceType field; the court itself gets the loaded surface
    // here.
    Grid::ENV->Club()->CourtSurfaceType = SurfaceType;
    SetCharactersToBeforeShotPositions(isApplyToBottomCharacter);
    // The character receives a fresh copy, because the strike changes the point. The recorded one
    // stays as it was and can be repeated again.
    Human().GameBehaviour()->SetNextHitPoint(std::make_shared<ShotPoint>(_lastShot->ShotPoint));
    return true;
}

bool FreeHitsMatchModeController::SaveLastShotData(const std::string& path) const {
    if (!RequireLastShot()) return false;

    try {
        // False can also come from the serializer itself. Of the exceptions, only file errors are
        // turned into a report here.
        return GameSerializer::SerializeToJSONAndSave(path, DescribeLastShot());
    } catch (const engine::FileError& error) {
        Grid::BugReporter->SendAutoReport("The shot cannot be saved", error.what());
        return false;
    }
}

bool FreeHitsMatchModeController::LoadShotData(const std::string& path) {
    // A shot played earlier is not required, because the file supplies one.
    if (!RequirePractice()) return false;

    FreeHitsShotData shot;
    try {
        // The file is read into a local object first, so a failed load leaves the running practice
        // and its last shot unchanged.
        shot = FreeHitsShotData::Load(path);
    } catch (const engine::Exception& error) {
        Grid::BugReporter->SendAutoReport("The shot cannot be loaded", error.what());
        return false;
    }
    Apply(shot);
    return true;
}

bool FreeHitsMatchModeController::RequirePractice() const {
    // The marker exists from the start of a practice match to its end, so it serves as the sign
    // that one is running.
    return Require(RecoveryMarker() != nullptr, "No free practice is running");
}

bool FreeHitsMatchModeController::RequireLastShot() const {
    // The second check is skipped when the first fails, so only one complaint is sent.
    return RequirePractice() && Require(_lastShot.has_value(), "No shot has been played yet");
}

// Call this only after RequireLastShot has succeeded: the last shot and the marker are
// dereferenced without a check. The shot comes from the record, while skills, marker, wall target
// and surface are those in force at the time of saving.
FreeHitsShotData FreeHitsMatchModeController::DescribeLastShot() const {
    FreeHitsShotData shot{.BottomCharacterPosBeforeShot = Vector3Serializeble(_lastShot->BottomPosition),
                          .TopCharacterPosBeforeShot = Vector3Serializeble(_lastShot->TopPosition),
                          .BottomCharacterShotPoint = {_lastShot->ShotPoint, CourtCenter()},
                          .TopCharacterShotMarkerPos = Vector3Serializeble(Wall().WallAI->GetCustomShotPoint()),
                          .UseRecoveryForBottomCharacter = UseRecoveryForBottomCharacter,
                          .BottomCharacterRecoveryPos = Vector3Serializeble(_recoveryMarker->Transform().Position()),
                          .IsAlwaysUSeFastRecovery = IsAllwaysUseFastRecovery,
                          .BottomCharacterSkills = Human().PlayerData()->FinalSkills,
                          .TopCharacterSkills = Wall().PlayerData()->FinalSkills,
                          .RandomGeneratorSeed = _lastShot->Seed,
                          .RandomGeneratorItteration = _lastShot->Iteration,
                          .SurfaceType = SurfaceType};
    shot.GameplayParams.InitGameplayParamsData();
    return shot;
}

void FreeHitsMatchModeController::Apply(const FreeHitsShotData& shot) {
    // The shot point is stored relative to the court's centre and is turned back into a place on
    // the present court here.
    _lastShot = LastShot{shot.BottomCharacterPosBeforeShot.GetVector(), shot.TopCharacterPosBeforeShot.GetVector(),
                         shot.BottomCharacterShotPoint.GetShotPoint(CourtCenter()), shot.RandomGeneratorSeed,
                         shot.RandomGeneratorItteration};

    WallAI& wall = *Wall().WallAI;
    wall.CustomShotPoint = shot.TopCharacterShotMarkerPos.GetVector();
    // The target may also have an object in the scene. It is moved along, so that what is seen
    // agrees with the value.
    if (wall.CustomShotPointTransform) wall.CustomShotPointTransform->Transform().SetPosition(wall.CustomShotPoint);

    UseRecoveryForBottomCharacter = shot.UseRecoveryForBottomCharacter;
    IsAllwaysUseFastRecovery = shot.IsAlwaysUSeFastRecovery;
    _recoveryMarker->Transform().SetPosition(shot.BottomCharacterRecoveryPos.GetVector());

    SetFinalSkills(Human(), shot.BottomCharacterSkills);
    SetFinalSkills(Wall(), shot.TopCharacterSkills);
    shot.GameplayParams.ApplyGmeplayParams();
    SurfaceType = shot.SurfaceType;
    // This reads _lastShot and so needs the assignment at the top. The characters are only placed;
    // the shot is not played until RepeatLastShot is called.
    SetCharactersToBeforeShotPositions(/*isApplyToBottomCharacter*/ true);
}

// Gives both characters the same setting, unlike the start of practice, which leaves only the
// human with a circle. It holds until the next match start or end sets the values again.
void FreeHitsMatchModeController::SetShotCircleAndServeMinigame(bool state) {
    _useShotCircleAndServeMiniGame = state;
    Human().GameBehaviour()->IsUseShotCircle = Wall().GameBehaviour()->IsUseShotCircle = state;
}

// Shows the circle at the wall's present target without a strike. The wall character must have its
// WallAI.
void FreeHitsMatchModeController::PreviewShotCircleForTopPlayer() const {
    Wall().GameBehaviour()->ShotCircle().Activate({Wall().WallAI->GetCustomShotPoint(), ShotCirclePreviewShotType});
}

// Lets the human move as in recovery without a shot before it.
void FreeHitsMatchModeController::StartFreeMotion() const {
    Human().GameBehaviour()->ForceGameState(GameStates::RecoveryMovement);
}
