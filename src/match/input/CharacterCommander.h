#pragma once

#include <glm/glm.hpp>

#include "core/runtime/StepOrder.h"
#include "core/types/PlayerCourtSides.h"
#include "match/character/model/CharacterComponent.h"
#include "match/input/CommanderTypes.h"

struct SetMovePointCommandEventArgs {
    glm::vec3 Position;  // on the ground
    PlayerCourtSides CourtSide;
    CommanderTypes CommandSource;
    bool IsFastMotion = false;
    bool IsForseWeakRecovery = false;
    bool IsContinuesMotion = false;  // a stick will steer it
};

/// The base of everything that commands a match character. Character::Commander is the one in charge.
class CharacterCommander : public CharacterComponent {
public:
    using CommanderTypes = ::CommanderTypes;
    using SetMovePointCommandEventArgs = ::SetMovePointCommandEventArgs;

    /// Just before a move is ordered. Listeners may change where it goes.
    static inline engine::Event<SetMovePointCommandEventArgs&> PrepareSetMovePointCommand_E;

    /// A move is being ordered.
    static inline engine::Event<const SetMovePointCommandEventArgs&> SetMovePointCommand_E;

    /// What the commander may order. The serve game, the referee and the close-ups switch them.
    bool MovePointCommandsSend = true;
    bool HitPointCommandSend = true;

    /// Stops the frame routines that the commander runs.
    virtual void SetCommanderActivity() = 0;

    int Order() const override { return StepOrder::Commanders; }
};
