#include "presentation/indicators/GizmosController.h"

#include "core/types/GameplayExtentions.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Text.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/AdvancedGizmoController.h"
#include "presentation/indicators/SwipeTraceController.h"

namespace {

constexpr float DebugPointSeconds = 1;
constexpr float DebugPointerSize = 0.5f;
constexpr engine::Placement DebugLabelPlace{.Position = {0, 1.6f, 0}, .Scale = glm::vec3(0.1f)};

/// The characters' last orders may still arrive after the club is entered.
constexpr float SecondHidingDelay = 0.1f;

}  // namespace

GizmosController::GizmosController() : _advancedGizmoController(std::make_unique<::AdvancedGizmoController>(*this)) {}

GizmosController::~GizmosController() = default;

void GizmosController::OnCreate() {
    Instance = this;
    _swipeTraceController = &engine::Instantiate<::SwipeTraceController>(SwipeTraceController::Template, &Object());
}

void GizmosController::OnDestroy() {
    if (Instance == this) Instance = nullptr;
}

void GizmosController::OnEnable() {
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &GizmosController::HideAll);
    WhileEnabled += Judge::Goal_E.Connect(this, &GizmosController::OnGoal);
    WhileEnabled += Judge::NewServe_E.Connect([this] { _isCanUpdate = true; });
    WhileEnabled += EnviromentController::SwitchToClub_E.Connect(this, &GizmosController::OnSwitchToClub);
    _advancedGizmoController->EventSubscription(true);
    WhileEnabled += EnviromentController::SwitchToCourt_E.Connect([this] { _isCanUpdate = true; });
}

void GizmosController::OnDisable() {
    _advancedGizmoController->EventSubscription(false);
}

void GizmosController::OnFrame() {
    _advancedGizmoController->Update();
}

void GizmosController::DisplayActionPoints(bool state, PlayerCourtSides side) {
    if (IsBottom(side)) _displayBottomCharacterPoints = state;
    if (IsTop(side)) _displayTopCharacterPoints = state;
}

bool GizmosController::IsGeezmosDisplayedForPlayer(PlayerCourtSides side) const {
    return IsBottom(side) ? _displayBottomCharacterPoints : _displayTopCharacterPoints;
}

void GizmosController::SetDisplayState(bool state, bool isDisableBounceIndicator) const {
    _advancedGizmoController->SetDisplayState(state, isDisableBounceIndicator);
    if (_presistentDebugPointer) _presistentDebugPointer->SetActive(false);
}

/// The footprint stays: it shows why the point went as it did.
void GizmosController::OnGoal() {
    SetDisplayState(false, /*isDisableBounceIndicator*/ false);
    AdjustmentSituationOver_E.Raise();
    _isCanUpdate = false;
}

void GizmosController::OnSwitchToClub() {
    _isCanUpdate = false;
    HideAll();
    if (IsActiveAndEnabled()) After(SecondHidingDelay, [this] { HideAll(); });
}

void GizmosController::HideAll() const {
    SetDisplayState(false, /*isDisableBounceIndicator*/ true);
    AdjustmentSituationOver_E.Raise();
}

engine::SceneObject& GizmosController::CreateDebugPointer(engine::Color color, glm::vec3 position,
                                                          const std::string& name, float scale) {
    engine::SceneObject& pointer = engine::Scenes::Active().Create(name);
    pointer.Transform().SetLocal({.Position = position, .Scale = glm::vec3(DebugPointerSize * scale)});
    pointer.Transform().Snap();
    engine::MeshRenderer::AddTo(pointer, engine::Shapes::Sphere(), std::make_shared<engine::Material>("Effects/Gizmo"))
        .Properties.SetColor(engine::Material::MainColor, color);

    engine::SceneObject& label = engine::Template::Load("Developer/DebugPointerLabel").Instantiate(&pointer);
    label.Transform().SetLocal(DebugLabelPlace);
    label.GetInChildren<engine::Text>()->Set(name);
    return pointer;
}

void GizmosController::SetDebugPoint(engine::Color color, glm::vec3 position, const std::string& name, float scale) {
    engine::Destroy(CreateDebugPointer(color, position, name, scale), DebugPointSeconds);
}

void GizmosController::UpdateDebugPointer(glm::vec3 position, engine::Color color, float scale) {
    if (!_presistentDebugPointer)
        _presistentDebugPointer = &CreateDebugPointer(color, position, "debug_pointer", scale);
    _presistentDebugPointer->SetActive(true);
    _presistentDebugPointer->Transform().SetPosition(position);
}
