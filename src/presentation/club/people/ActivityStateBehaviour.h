#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/base/Ref.h"

class ClubAnimationEventSystem;

/// On every state of the club's animator: tells the body's ClubAnimationEventSystem that it is the one that plays.
class ActivityStateBehaviour : public engine::StateBehaviour {
public:
    explicit ActivityStateBehaviour(bool isBenchSitting) : _isBenchSitting(isBenchSitting) {}
    ~ActivityStateBehaviour() override { Resign(); }  // a change of controller ends a state without an exit

    bool IsBenchSitting() const { return _isBenchSitting; }

    void OnStateEnter(engine::Animator& animator, const engine::StateInfo&, int) override;
    void OnStateExit(engine::Animator&, const engine::StateInfo&, int) override { Resign(); }

private:
    void Resign();

    bool _isBenchSitting;
    engine::Ref<ClubAnimationEventSystem> _eventSystem;
};
