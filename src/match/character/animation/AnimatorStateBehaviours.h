#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/animation/StateBehaviour.h"
#include "engine/math/Random.h"

// Small behaviours that a row of assets/animation hangs on its state, by name and with settings. Each acts only on the
// animator that runs the state.

/// Lets a state whose speed is multiplied by "LoopingDirection" play to and fro between its start and its end.
class StateLooping : public engine::StateBehaviour {
public:
    void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state, int layer) override;
    void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state, int layer) override;
};

/// Holds the animator's speed while its state plays, whoever else sets it, and gives the old one back afterwards.
/// Not for states that fade into each other: the second would take the first one's speed for the old one.
class SpeedController : public engine::StateBehaviour {
public:
    float StateDefaultSpeed = 1;

    template <class V> static void Fields(V& v) { v("StateDefaultSpeed", &SpeedController::StateDefaultSpeed); }

    void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state, int layer) override;
    void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state, int layer) override;
    void OnStateExit(engine::Animator& animator, const engine::StateInfo& state, int layer) override;

private:
    float _originalAnimatorSpeed = 1;
};

/// Sets a boolean parameter when its state is entered and again when it is left.
class StateMachineParameterSwitch : public engine::StateBehaviour {
public:
    std::string parameterName;
    bool bOnEnter = false;
    bool bOnExit = false;

    template <class V> static void Fields(V& v) {
        v("parameterName", &StateMachineParameterSwitch::parameterName);
        v("bOnEnter", &StateMachineParameterSwitch::bOnEnter);
        v("bOnExit", &StateMachineParameterSwitch::bOnExit);
    }

    void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state, int layer) override;
    void OnStateExit(engine::Animator& animator, const engine::StateInfo& state, int layer) override;
};

/// Picks one of a state's variants by chance whenever the state is entered. Nothing else may depend on which, so the
/// chance is its own.
class RandomAnimationSelect : public engine::StateBehaviour {
public:
    std::string IntParamName;
    std::int32_t MaxId = 0;  // included

    template <class V> static void Fields(V& v) {
        v("IntParamName", &RandomAnimationSelect::IntParamName);
        v("MaxId", &RandomAnimationSelect::MaxId);
    }

    void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state, int layer) override;

private:
    engine::Random _chance;
};

/// Shows a state's variants in turn, from a random one on. All animators of a controller share the turns, so that none
/// comes twice running, whoever plays it. Nothing else may depend on which it is. Recordings show the same one if they
/// keep the parameter; the gestures after a point use "serve_shot_selector", which no serve needs.
class AnimationsInTurn : public engine::StateBehaviour {
public:
    std::string IntParamName;
    std::int32_t Count = 1;

    template <class V> static void Fields(V& v) {
        v("IntParamName", &AnimationsInTurn::IntParamName);
        v("Count", &AnimationsInTurn::Count);
    }

    void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state, int layer) override;

private:
    std::shared_ptr<std::optional<std::int32_t>> _turn = std::make_shared<std::optional<std::int32_t>>();
};
