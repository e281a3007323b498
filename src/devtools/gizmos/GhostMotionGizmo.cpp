#include "devtools/gizmos/GhostMotionGizmo.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/math/Math.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/referee/Judge.h"
#include "ui/framework/views/UIController.h"

namespace {

constexpr engine::Color GhostColor{0.8f, 0.9f, 1, 0.5f};
constexpr glm::vec3 GhostSize{0.3f, 1.8f, 0.3f};

}  // namespace

GhostMotionGizmo::GhostMotionGizmo(Character& character)
    : _character(&character), _gizmo(&engine::Scenes::Active().Create("Ghost")) {
    engine::SceneObject& body = _gizmo->CreateChild("Body");
    body.Transform().SetLocal({.Position = {0, GhostSize.y / 2, 0}, .Scale = GhostSize});
    engine::MeshRenderer::AddTo(body, engine::Shapes::Sphere(), std::make_shared<engine::Material>("Effects/Gizmo"))
        .Properties.SetColor(engine::Material::MainColor, GhostColor);
    SetPosition(CharacterPosition());
}

GhostMotionGizmo::~GhostMotionGizmo() {
    if (_gizmo) engine::Destroy(*_gizmo);
}

void GhostMotionGizmo::SetPosition(glm::vec3 position) {
    if (!_gizmo) return;

    _state = State::Idle;
    _gizmo->Transform().SetPosition(position);
}

glm::vec3 GhostMotionGizmo::CharacterPosition() const {
    return _character ? _character->RootTransform().Position() : Position();
}

glm::vec3 GhostMotionGizmo::Position() const {
    return _gizmo ? _gizmo->Transform().Position() : glm::vec3(0);
}

void GhostMotionGizmo::Move(const MoveParams& order, float maxSpeed) {
    SetPosition(CharacterPosition());
    const glm::vec3 way = order.TargetPos - Position();
    _distanceToTarget = glm::length(way);
    const float speed = order.MoveTime > 0 ? engine::Min(_distanceToTarget / order.MoveTime, maxSpeed) : maxSpeed;
    _velocity = engine::Normalize(way) * speed;
    _state = _distanceToTarget > 0 && speed > 0 ? State::Move : State::Idle;
}

void GhostMotionGizmo::Update() {
    if (!_gizmo) return;

    _gizmo->SetActive(!Grid::UI->IsUIHided());
    if (_state == State::Follow) _gizmo->Transform().SetPosition(CharacterPosition());
    if (_state != State::Move) return;

    const glm::vec3 step = _velocity * engine::Clock::Step;
    _gizmo->Transform().SetPosition(Position() + step);
    _distanceToTarget -= glm::length(step);
    if (_distanceToTarget <= 0) _state = State::Idle;
}

void GhostMotions::OnEnable() {
    WhileEnabled +=
        CharacterMotion::CharacterMoveTo_E.Connect([this](const CharacterMotion::CharacterMoveToEventArgs& move) {
            GhostMotionGizmo* ghost = GhostOf(move.PlayerCourtSide);
            if (ghost) ghost->Move(move.MoveParams, Grid::JDG->GetCharacter(move.PlayerCourtSide)->RunningSpeed());
        });
    WhileEnabled += Judge::MatchEnd_E.Connect([this] { OnDisable(); });
}

void GhostMotions::OnDisable() {
    _bottom.reset();
    _top.reset();
}

void GhostMotions::OnStep() {
    for (const auto& ghost : {_bottom.get(), _top.get()}) {
        if (ghost) ghost->Update();
    }
}

GhostMotionGizmo* GhostMotions::GhostOf(PlayerCourtSides side) {
    std::unique_ptr<GhostMotionGizmo>& ghost = IsBottom(side) ? _bottom : _top;
    Character* character = Grid::JDG->GetCharacter(side).Get();
    if (!ghost && character) ghost = std::make_unique<GhostMotionGizmo>(*character);
    return ghost.get();
}
