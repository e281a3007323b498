#pragma once

#include <cstdint>

#include "core/util/IRecordPartSerializable.h"
#include "engine/base/Enum.h"

/// The numbers stand in recordings and in the agents' answers.
enum class ActionsType {
    SetMovePoint,
    SetHitPoint,
    SetServeHitPoint,  // only in recordings: a command aims a serve with SetHitPoint
    DoNothing,
    ActionNotFound,        // an agent had no answer
    ForceTransitionToEnd,  // reserved
    NewServe,
    None,  // reserved
    ActivatePowerShot,
    AssistantHint,
    Touch,
    ServeToss,
    CameraSwitch
};
ENUM_NAMES(ActionsType, SetMovePoint, SetHitPoint, SetServeHitPoint, DoNothing, ActionNotFound, ForceTransitionToEnd,
           NewServe, None, ActivatePowerShot, AssistantHint, Touch, ServeToss, CameraSwitch)

/// Something that happened in one physics step of a recording.
struct BaseGameplayAction : IRecordPartSerializable {
    ActionsType ActionType = ActionsType::SetMovePoint;
    std::int32_t FrameNumber = 0;  // steps since the recording began

    BaseGameplayAction() = default;
    BaseGameplayAction(std::int32_t frameNumber, ActionsType actionType)
        : ActionType(actionType), FrameNumber(frameNumber) {}

    /// Moves it that many steps earlier, when the start of a recording is cut off.
    virtual void ShiftFrameNumber(std::int32_t shift) { FrameNumber -= shift; }
    virtual void Reset() { *this = {}; }

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};
