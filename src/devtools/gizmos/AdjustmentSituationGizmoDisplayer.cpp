#include "devtools/gizmos/AdjustmentSituationGizmoDisplayer.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/Geometry.h"
#include "devtools/match/CourtGizmos.h"
#include "engine/math/Math.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Scene.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/indicators/GizmosController.h"
#include "ui/framework/views/SmallViews.h"

using engine::Color;

namespace {

constexpr float MarkerSize = 0.15f, StartCubeSize = 0.3f, BounceRadius = 0.1f;

// The lines between which a volley is possible, in metres.
constexpr float LineHeight = 0.01f, VolleyLineHalfLength = 10, VolleyLineDepth = 5;

const Color CharacterColor = Color::Hex(0xFD77FF), ReturnColor = Color::Hex(0x5BF8FF);
const Color SelectedCharacterColor = Color::Hex(0xAD04D2), SelectedReturnColor = Color::Hex(0x118CD5);

engine::SceneObject& CreateBall(std::string name, glm::vec3 position, Color color, engine::SceneObject* parent) {
    engine::SceneObject& ball =
        parent ? parent->CreateChild(std::move(name)) : engine::Scenes::Active().Create(std::move(name));
    ball.Transform().SetPosition(position);
    ball.Transform().SetLocalScale(glm::vec3(parent ? 1 : MarkerSize));
    engine::MeshRenderer::AddTo(ball, engine::Shapes::Sphere(), std::make_shared<engine::Material>("Effects/Gizmo"))
        .Properties.SetColor(engine::Material::MainColor, color);
    return ball;
}

}  // namespace

AdjustmentSituationGizmoDisplayer::AdjustmentSituationGizmoDisplayer() {
    _instance = this;
    _whileAlive += GizmosController::DisplayAdjustmentSituation_E.Connect([this](bool state) {
        EventSubscription(state);
        SetIsDisplayAdsutmentPoints(state);
    });
    _whileAlive += GizmosController::AdjustmentSituationOver_E.Connect([this] { Display(false); });
}

AdjustmentSituationGizmoDisplayer::~AdjustmentSituationGizmoDisplayer() {
    DestoryPoints();
    _instance = nullptr;
}

void AdjustmentSituationGizmoDisplayer::SetIsDisplayAdsutmentPoints(bool isDisplayed) {
    _isDisplayAdjustmentPoints = isDisplayed;
    if (_instance) _instance->Display(isDisplayed);
}

void AdjustmentSituationGizmoDisplayer::EventSubscription(bool state) {
    _subscriptions.Clear();
    if (!state) return;

    _subscriptions +=
        CharacterAutoAjustment::AutoAdjustment_E.Connect(this, &AdjustmentSituationGizmoDisplayer::OnAutoAdjustment);
    _subscriptions += Judge::NewServe_E.Connect([this] { Display(false); });
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect([this](const HitBallEventArgs& hit) {
        _lastHit = {hit.StartPos, hit.TargetPos};
    });
    _subscriptions += engine::Gizmos::Draw_E.Connect(this, &AdjustmentSituationGizmoDisplayer::DrawGizmos);
}

void AdjustmentSituationGizmoDisplayer::Display(bool state) const {
    for (const auto& marker : _adjustmentPoints) {
        if (marker) marker->SetActive(state);
    }
}

void AdjustmentSituationGizmoDisplayer::DestoryPoints() {
    for (const auto& marker : _adjustmentPoints) {
        if (marker) engine::Destroy(*marker);
    }
    _adjustmentPoints.clear();
}

void AdjustmentSituationGizmoDisplayer::OnAutoAdjustment(const AutoAdjustmentEventArgs& plan) {
    DestoryPoints();
    const AutoAdjustment::AdjustmentSituation& situation = plan.AdjustmentSituation;
    for (const auto& point : situation.AdjustmentPoints) {
        if (!point->IsNaNOrInfinity()) CreateMarker(*point, point == situation.SelectedAdjustmentPoint);
    }

    _characterStart =
        (IsBottom(plan.CourtSide) ? Grid::JDG->BottomPlayer : Grid::JDG->TopPlayer)->RootTransform().Position();
    if (const Ball* ball = Grid::BM->BallComponent()) {
        _firstBounce = ball->FistBouncePosition;
        _secondBounce = ball->SecondBouncePosition;
    }
    Display(_isDisplayAdjustmentPoints);
}

void AdjustmentSituationGizmoDisplayer::CreateMarker(const AutoAdjustment::AdjustmentPoint& point, bool isSelected) {
    engine::SceneObject& marker = CreateBall(engine::ToText(point.PointType), point.BallReturnPos,
                                             isSelected ? SelectedReturnColor : ReturnColor, /*parent*/ nullptr);
    marker.Add<LineUtil>().Init(point.BallReturnPos, engine::Flat(point.BallReturnPos));
    marker.Add<DescriptionText>().Text = point.ToString();
    CreateBall("move point", point.CharacterPos, isSelected ? SelectedCharacterColor : CharacterColor, &marker);
    _adjustmentPoints.emplace_back(&marker);
}

void AdjustmentSituationGizmoDisplayer::DrawGizmos(engine::Gizmos& gizmos) const {
    for (const float z : {-VolleyLineDepth, VolleyLineDepth}) {
        gizmos.Line({-VolleyLineHalfLength, LineHeight, z}, {VolleyLineHalfLength, LineHeight, z}, Color::Cyan);
    }

    if (_lastHit) DrawShotCorridor(gizmos, _lastHit->Start, _lastHit->Target);
    gizmos.Box(_characterStart, glm::vec3(StartCubeSize), Color::Cyan);
    if (_lastHit) {
        gizmos.Line(
            Geometry::getPerpendicular(engine::Flat(_lastHit->Start), engine::Flat(_lastHit->Target), _characterStart),
            _characterStart, Color::Cyan);
    }

    for (const glm::vec3& bounce : {_firstBounce, _secondBounce}) gizmos.Sphere(bounce, BounceRadius, Color::Red);
}
