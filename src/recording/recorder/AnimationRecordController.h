#pragma once

#include "core/types/PlayerCourtSides.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"

class Character;
struct AnimationTransition;
struct GameAnimatorState;
struct Record;

/// Writes into a recording what is seen and heard: both animators in every step, their crossfades, the sounds and the
/// winner's close-up. GameRecorder has one for as long as it records in the Animation format.
class AnimationRecordController {
public:
    /// It listens until it is destroyed; the recording must last as long.
    AnimationRecordController(::Record& record, Character& bottomCharacter, Character& topCharacter);

    /// Called in every step, before the recorder counts it.
    void Record();

    /// A transition that puts a character straight into a recorded state, for a recording that begins in a rally. It
    /// comes from the pool.
    static AnimationTransition* GetInitializingAnimationTransition(const GameAnimatorState& state,
                                                                   PlayerCourtSides side);

private:
    void AddTransition(const AnimationTransition& transition);
    void AddSounds(int soundFlags);

    ::Record& _currentRecord;
    engine::Ref<Character> _bottomCharacter, _topCharacter;
    engine::Connections _subscriptions;
};
