#include "ai/wall/WallAI.h"

#include <cmath>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/catalogue/GameConfig.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/math/Random.h"
#include "engine/render/Material.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Scene.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/flight/PhysicConsts.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"

using AutoAdjustmentUtils::CalcDistanceToNet;

namespace {

constexpr float RecoveryDelayAfterServe = 1.5f;
constexpr float MiddlePointOffset = 1;
constexpr float MarkerSize = 0.3f;

// Distances from the net. Against an opponent who runs from the back of the court to the front, it plays the ball
// behind them.
constexpr float BackCourt = 10, FrontCourt = 7;
constexpr float BehindOpponent = 6, LineMargin = 0.2f;

// With `Mixed` recovery it comes to the net once the player has this many points.
constexpr int PlayerPointsForNetPlay = 4;
constexpr float ChanceToStayBack = 0.7f;

constexpr int PointsWithWeakRecovery = 2;
constexpr int RecoveriesBeforeTiring = 4;

// A friendly match. Tuned so that a beginner wins three of five, in about three minutes.
constexpr float FriendlyWidth = 3.9f;
constexpr int ClearLead = 2;
constexpr float ShareOfDepthWhenAhead = 0.75f;
constexpr int StrokesBeforeGap = 2;
constexpr float GapPlace = 4.5f;  // metres from the middle, just beside the court
constexpr int SafeStrokes = 4;
constexpr float MistakesPerStroke = 0.14f, MistakesPerPointAhead = 0.05f;
constexpr int PointsBeforeTheEnd = 12;
constexpr float MissDistance = 0.6f;

const CourtAreas& MatchCourt() {
    return Grid::ENV->CourtAreas();
}

bool IsChanceAbove(float threshold) {
    return engine::Random::Shared.Value() > threshold;
}

engine::SceneObject* CreateMarker(std::string name, glm::vec3 position, engine::Color color) {
    const auto sphere = [&](engine::SceneObject& object) {
        auto material = std::make_shared<engine::Material>("Toon/Basic");
        material->SetColor(engine::Material::MainColor, color);
        object.Name = name;
        engine::MeshRenderer::AddTo(object, engine::Shapes::Sphere(), std::move(material));
    };
    const engine::Placement placement{.Position = position, .Scale = glm::vec3(MarkerSize)};
    return &engine::Instantiate<engine::MeshRenderer>(sphere, nullptr, placement).Object();
}

}  // namespace

void WallAI::OnEnable() {
    WhileEnabled += Judge::NewServe_E.Connect(this, &WallAI::OnNewServe);
    WhileEnabled += Judge::MatchStart_E.Connect(this, &WallAI::OnMatchStart);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &WallAI::OnMatchEnd);
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect(this, &WallAI::OnBallHit);
    WhileEnabled += CharacterMotion::SetMovePoint_E.Connect(this, &WallAI::OnSetMovePoint);
    _character->GameBehaviour()->FreeHits = false;
}

void WallAI::SetCommanderActivity() {
    engine::Runner::StopAll(*this);
}

void WallAI::SetChooseDetermenisticActions(bool isFixedOrder) {
    _isChooseDetermenisticActions = isFixedOrder;
    _shotCount = 0;
}

void WallAI::OnMatchStart(const MatchStartEventArgs& start) {
    if (start.Matchtype != MatchTypes::Free) return;

    SetChooseDetermenisticActions(true);
    TargetShotPointType = TargetShotPointsType::CustomPoint;
    RecoveryPointType = RecoveryPointsType::Custom;
    CustomShotPointTransform = CreateMarker("TopShotPoint", GetMiddleShotPoint(), engine::Color::Yellow);
    CustomRecoveryPointTransform = CreateMarker("topRecoveryPoint", GetBaselineCenterPoint(), engine::Color::Red);
}

void WallAI::OnMatchEnd() {
    StopServing();
    for (engine::SceneObject* marker : {CustomShotPointTransform.Get(), CustomRecoveryPointTransform.Get()}) {
        if (marker) engine::Destroy(*marker);
    }
}

void WallAI::OnNewServe(const NewServeEventArgs& serve) {
    if (IsAutoServeEnabled && serve.ServeSide == _character->CourtSide()) Serve();
    _recoveryInServeCount = _strokesInRally = 0;
}

void WallAI::OnBallHit(const HitBallEventArgs& hit) {
    if (hit.ShotFromSide == _character->CourtSide()) {
        ++_strokesInRally;
        MoveToRecoveryPoint();
    } else if (IsFriendly && hit.ShotPoint && hit.ShotPoint->IsBestMoment) {
        AnswerLate();
    } else if (IsFriendly && IsMistimed(hit.HitInfo.ShotTiming) && !hit.IsServeHit && Lead() <= 0 && !IsAtTheEnd()) {
        AimAt(GetSideShotPoint());
    } else {
        SelectAndSetBallReturnPoint();
    }
}

void WallAI::OnSetMovePoint(const CharacterMotion::SetMovePointEventArgs& move) {
    if (!move.IsExecuted || !move.Position || move.IsAutoadjustment || move.CourtSide == _character->CourtSide())
        return;

    const MatchTypes type = Grid::JDG->CurrentAndLastMatchType();
    const engine::Ref<Character>& opponent = Grid::JDG->GetCharacter(move.CourtSide);
    if (!opponent || type == MatchTypes::Free || type == MatchTypes::Tutorial) return;

    if (CalcDistanceToNet(*move.Position) < FrontCourt &&
        CalcDistanceToNet(opponent->RootTransform().Position()) > BackCourt) {
        AimAt(CalcOpponentRecoveryShotPos(*move.Position));
    }
}

// The serve

void WallAI::Serve() {
    _serveCoroutine.Restart(ServeAndRecover(), this);
}

void WallAI::StopServing() {
    _serveCoroutine.Stop();
}

engine::FixedRoutine WallAI::ServeAndRecover() {
    // Waits until everybody has reacted to the new serve, and has forgotten the shots of the last point.
    co_await FixedWaitForSeconds(0);

    const bool isPractice = Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Free;
    const glm::vec3 target = isPractice ? GetNextShotPoint() : Grid::JDG->GetServeShotPosition(_character->CourtSide());
    if (NoServeMode) {
        AimAt(target);
    } else {
        _character->GameBehaviour()->ServeHit(DEFAULT_SERVE_PRECISION, DEFAULT_SERVE_POWER, target, TimingState::None,
                                              ShotInputType::Auto);
    }

    co_await FixedWaitForSeconds(RecoveryDelayAfterServe);
    if (Grid::JDG->IsServeWaitAfterScore()) co_await FixedWaitForSeconds(GameConfig::TimeToStartPos);

    // After a point, a new move would replace the walk back, and except in the practice the referee waits for the end
    // of that walk.
    if (isPractice || !Grid::JDG->IsServeWaitAfterScore()) MoveToRecoveryPoint();
}

// Where to return

void WallAI::SelectAndSetBallReturnPoint() {
    const glm::vec3 target = IsFriendly && Lead() >= ClearLead ? GetEasyShotPoint()
                             : _isChooseDetermenisticActions   ? GetNextShotPoint()
                                                               : GetRandomShotPointFromMiddleAndSidePoints();
    AimAt(IsFriendly && DrawMistake() ? Miss(target) : target);
}

void WallAI::AnswerLate() {
    constexpr TimingState late = TimingState::Late;
    auto shot = std::make_shared<ShotPoint>(GetEasyShotPoint(), ShotTypes::None,
                                            PlayerInputCharacterCommander::CalcSwipePowerModifier(late));
    shot->ShotPointTiming = late;
    _character->GameBehaviour()->SetNextHitPoint(std::move(shot));
}

bool WallAI::IsAtTheEnd() const {
    return Grid::JDG->Score().TotalScore() >= PointsBeforeTheEnd;
}

bool WallAI::DrawMistake() const {
    const float chance =
        MistakesPerStroke * engine::Max(_strokesInRally - SafeStrokes, 0) + MistakesPerPointAhead * Lead();
    return !IsChanceAbove(chance);
}

glm::vec3 WallAI::Miss(glm::vec3 target) const {
    using flight::PhysicConsts;
    if (IsChanceAbove(0.5f)) {
        target.x = engine::Sign(target.x) * (PhysicConsts::courtWidth / 2 + MissDistance);
    } else {
        target.z = engine::Sign(target.z) * (PhysicConsts::courtLength + MissDistance);
    }
    return target;
}

void WallAI::AimAt(glm::vec3 target) {
    _character->GameBehaviour()->SetNextHitPoint(std::make_shared<ShotPoint>(target, ShotTypes::None));
}

glm::vec3 WallAI::GetNextShotPoint() {
    ++_shotCount;
    switch (TargetShotPointType) {
        case TargetShotPointsType::SidePoints: return GetSideShotPoint();
        case TargetShotPointsType::FarSidePoints: return GetFarSideShotPoint();
        case TargetShotPointsType::CustomPoint: return GetCustomShotPoint();
        default: return GetMiddleShotPoint();
    }
}

glm::vec3 WallAI::GetRandomShotPointFromMiddleAndSidePoints() const {
    return IsChanceAbove(0.5f) ? GetSideShotPoint() : GetMiddleShotPoint();
}

glm::vec3 WallAI::GetMiddleShotPoint() const {
    const glm::vec3 center =
        (IsBottom() ? MatchCourt().TopCenterShotPoint : MatchCourt().BottomCenterShotPoint)->Position();
    return center + (ChooseRight() ? engine::Direction::Right : engine::Direction::Left) * MiddlePointOffset;
}

glm::vec3 WallAI::GetEasyShotPoint() const {
    return GetMiddleShotPoint() * glm::vec3(1, 1, ShareOfDepthWhenAhead);
}

glm::vec3 WallAI::GetSideShotPoint() const {
    const bool isRight = ChooseRight();
    const CourtAreas& court = MatchCourt();
    glm::vec3 target = (isRight      ? IsBottom() ? court.TopRightShotPoint : court.BottomRightShotPoint
                        : IsBottom() ? court.TopLeftShotPoint
                                     : court.BottomLeftShotPoint)
                           ->Position();
    if (IsFriendly) target.x = engine::Sign(target.x) * FriendlyWidth;
    return target;
}

glm::vec3 WallAI::GetFarSideShotPoint() const {
    if (ChooseRight())
        return (IsBottom() ? MatchCourt().TopFarRightShotPoint : MatchCourt().BottomFarRightShotPoint)->Position();
    return (IsBottom() ? MatchCourt().TopFarLeftShotPoint : MatchCourt().BottomFarLeftShotPoint)->Position();
}

glm::vec3 WallAI::GetCustomShotPoint() const {
    return CustomShotPointTransform ? CustomShotPointTransform->Transform().Position() : CustomShotPoint;
}

bool WallAI::ChooseRight() const {
    return _isChooseDetermenisticActions ? _shotCount % 2 == 0 : IsChanceAbove(0.5f);
}

glm::vec3 WallAI::CalcOpponentRecoveryShotPos(glm::vec3 opponentTarget) const {
    const glm::vec3 deeper = IsBottom() ? engine::Direction::Forward : engine::Direction::Back;
    return MatchCourt().FullCourtArea->ClampPoint(opponentTarget + deeper * BehindOpponent, LineMargin);
}

// Where to wait

void WallAI::MoveToRecoveryPoint() {
    ++_recoveryInServeCount;

    SetMovePointCommandEventArgs command{ChooseRecoveryPoint(), _character->CourtSide(), CommanderTypes::WallAI};
    command.IsFastMotion = IsUseFastRecovery;
    command.IsForseWeakRecovery = IsWeakRecovery();
    PrepareSetMovePointCommand_E.Raise(command);
    SetMovePointCommand_E.Raise(command);
    _character->Motion()->SetMovePoint({.Target = command.Position, .IsFastMotion = IsUseFastRecovery});
}

void WallAI::FasMoveToRecoveryPoint() {
    const glm::vec3 target = CustomRecoveryPointTransform->Transform().Position();
    SetMovePointCommand_E.Raise({target, _character->CourtSide(), CommanderTypes::WallAI, /*IsFastMotion*/ true});
    _character->Motion()->SetMovePoint({.Target = target, .IsFastMotion = true});
}

glm::vec3 WallAI::ChooseRecoveryPoint() const {
    if (RecoveryPointType == RecoveryPointsType::Custom && CustomRecoveryPointTransform) {
        return CustomRecoveryPointTransform->Transform().Position();
    }
    if (IsFriendly && Lead() >= 0 && _strokesInRally >= StrokesBeforeGap) return GetPlaceBesideGap();
    return ChooseNet() ? GetNearNetCenterPoint() : GetBaselineCenterPoint();
}

glm::vec3 WallAI::GetPlaceBesideGap() const {
    glm::vec3 place = GetBaselineCenterPoint();
    place.x = engine::Sign(_character->RootTransform().Position().x) * GapPlace;
    return place;
}

bool WallAI::ChooseNet() const {
    if (RecoveryPointType != RecoveryPointsType::Mixed) return RecoveryPointType == RecoveryPointsType::NetCenter;

    const bool mayComeIn = Grid::JDG->Score().BottomPlayerScore() >= PlayerPointsForNetPlay;
    if (mayComeIn && CalcDistanceToNet(_character->RootTransform().Position()) < BackCourt) return true;
    return IsChanceAbove(ChanceToStayBack) && mayComeIn;
}

bool WallAI::IsWeakRecovery() const {
    return IsGameplayPhase && (IsConstantWeakRecovery || Grid::JDG->Score().TotalScore() < PointsWithWeakRecovery ||
                               _recoveryInServeCount > RecoveriesBeforeTiring);
}

glm::vec3 WallAI::GetBaselineCenterPoint() const {
    return engine::Flat(
        (IsBottom() ? MatchCourt().BottomSideCenterPoint : MatchCourt().TopSideCenterPoint)->Position());
}

glm::vec3 WallAI::GetNearNetCenterPoint() const {
    return engine::Flat((IsBottom() ? MatchCourt().BottomNetMovePoint : MatchCourt().TopNetMovePoint)->Position());
}

bool WallAI::IsBottom() const {
    return ::IsBottom(_character->CourtSide());
}
