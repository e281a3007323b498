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
#include "match/physics/court/CourtAreas.h"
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
    _recoveryInServeCount = 0;
}

void WallAI::OnBallHit(const HitBallEventArgs& hit) {
    if (hit.ShotFromSide == _character->CourtSide()) {
        MoveToRecoveryPoint();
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
    AimAt(_isChooseDetermenisticActions ? GetNextShotPoint() : GetRandomShotPointFromMiddleAndSidePoints());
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

glm::vec3 WallAI::GetSideShotPoint() const {
    if (ChooseRight())
        return (IsBottom() ? MatchCourt().TopRightShotPoint : MatchCourt().BottomRightShotPoint)->Position();
    return (IsBottom() ? MatchCourt().TopLeftShotPoint : MatchCourt().BottomLeftShotPoint)->Position();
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
    return ChooseNet() ? GetNearNetCenterPoint() : GetBaselineCenterPoint();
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
