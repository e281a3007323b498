#include "presentation/effects/VFXController.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/scene/SceneObject.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMotion.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

const engine::ParticleSettings VFXController::PowerShotSparks{.Burst = 48,
                                                              .Radius = 0.08f,
                                                              .Speed = {4, 11},
                                                              .Seconds = {0.25f, 0.55f},
                                                              .Gravity = 5,
                                                              .Drag = 6,
                                                              .StartSize = 0.14f,
                                                              .EndSize = 0.05f,
                                                              .StartColor = engine::Color::Hex(0xFFFDE0),
                                                              .EndColor = engine::Color::Hex(0xFFD83A, 0.4f),
                                                              .Streak = 0.06f};

const engine::ParticleSettings VFXController::SprintDust{.Rate = 45,
                                                         .Origin = {0, 0.16f, 0},
                                                         .Radius = 0.16f,
                                                         .Spread = 70,
                                                         .Speed = {0.3f, 0.9f},
                                                         .Seconds = {0.35f, 0.65f},
                                                         .Drag = 2.5f,
                                                         .StartSize = 0.2f,
                                                         .EndSize = 0.6f,
                                                         .StartColor = engine::Color::Hex(0xFFF1DE, 0.5f),
                                                         .EndColor = engine::Color::Hex(0xFFF1DE, 0)};

void VFXController::OnEnable() {
    WhileEnabled += Judge::NewServe_E.Connect(this, &VFXController::DisableAllEffects);
    // A match that is left in the middle of a sprint never tells of that motion's end.
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &VFXController::DisableAllEffects);
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect([this](const HitBallEventArgs& hit) {
        if (hit.HitInfo.IsPowerShot) DisplayEffectAtPosition(_powerShotParticalEffect, PowerShotSparks, hit.StartPos);
    });
    WhileEnabled += CharacterMotion::CharacterMoveTo_E.Connect([this](const auto& move) {
        OnCharacterMoveTo(move.PlayerCourtSide, move.Motion && move.Motion->Categories().IsFastMotion);
    });
    WhileEnabled +=
        CharacterMotion::MotionEnd_E.Connect([this](const auto& end) { DisableEffect(SprintEffect(end.CourtSide)); });
}

void VFXController::OnDisable() {
    for (const Effect& sprint : {_bottomCharacterSprintEffect, _topCharacterSprintEffect}) {
        if (sprint) sprint->Stop();
    }
}

void VFXController::OnCharacterMoveTo(PlayerCourtSides side, bool isFastMotion) {
    DisableEffect(SprintEffect(side));
    if (isFastMotion)
        DisplayEffectAtTransform(SprintEffect(side), SprintDust, Grid::JDG->GetCharacter(side)->RootTransform());
}

VFXController::Effect& VFXController::SprintEffect(PlayerCourtSides side) {
    return IsBottom(side) ? _bottomCharacterSprintEffect : _topCharacterSprintEffect;
}

void VFXController::DisplayEffectAtPosition(Effect& effect, const engine::ParticleSettings& settings,
                                            glm::vec3 position) {
    if (!effect) effect = &Object().CreateChild("Effect").Add<engine::ParticleSystem>();

    effect->Settings = settings;
    effect->Transform().SetPosition(position);
    effect->Transform().Snap();
    effect->Play();
}

void VFXController::DisplayEffectAtTransform(Effect& effect, const engine::ParticleSettings& settings,
                                             engine::Transform& target) {
    DisplayEffectAtPosition(effect, settings, target.Position());
    effect->Object().SetParent(&target.Object());
}

void VFXController::DisableEffect(const Effect& effect) {
    if (!effect) return;

    effect->Stop();
    effect->Object().SetParent(&Object());
}

void VFXController::DisableAllEffects() {
    DisableEffect(_powerShotParticalEffect);
    DisableEffect(_bottomCharacterSprintEffect);
    DisableEffect(_topCharacterSprintEffect);
}
