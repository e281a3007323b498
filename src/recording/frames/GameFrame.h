#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "core/types/ShotTypes.h"
#include "match/input/shot/PowerShotController.h"
#include "match/referee/strike/GameStates.h"
#include "recording/frames/JudgeFrame.h"

/// A place that a character was commanded to strike at or to go to, measured from the centre of the court.
struct PositionedAction : IRecordPartSerializable {
    glm::vec3 Positon;
    bool IsNew = false;  // it has changed since the frame before
    bool IsExist = false;

    /// A command that was given in this step, rather than one that was taken back.
    bool IsRealNew() const { return IsExist && IsNew; }

    void SetPosition(std::optional<glm::vec3> position);
    void CheckForNew(glm::vec3 previousPosition);

    void Serialize(RecordBinaryWriter& writer) const override = 0;
    void Deserialize(RecordBinaryReader& reader) override = 0;
};

struct ShotPositionedAction : PositionedAction {
    ShotTypes ShotType = ShotTypes::None;
    float Power = 0;
    float Precision = 0;
    TimingState ShotTiming = TimingState::None;

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};

struct MovePositionedAction : PositionedAction {
    bool IsFastMotion = false;

    using PositionedAction::CheckForNew;
    void CheckForNew(const MovePositionedAction& previous);

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};

struct ActionPointsFrame {
    ShotPositionedAction ExecutedActualHitPoint;   // where the last shot went
    ShotPositionedAction ExecutedPlannedHitPoint;  // where it was aimed
    ShotPositionedAction NextHitPoint;
    MovePositionedAction ExecutedMovePoint;
    MovePositionedAction NextMovePoint;

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};

struct PlayerFrame {
    glm::vec3 Position;
    float Orientation = 0;  // the yaw
    float Stamina = 0;      // from 0 to 1
    GameStates GameState = GameStates::NotInGame;
    PowerShotStates PowerShotState = PowerShotStates::Recharging;
    ActionPointsFrame ActionPoints;

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};

struct Ballframe {
    glm::vec3 Position;
    bool IsBallOutOfBounds = false;

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};

/// The match in one step, as a Full recording keeps it and as an agent sees it: always 351 bytes.
struct GameFrame {
    ::Score Score;
    float Time = 0;  // simulated seconds since the recording began
    PlayerFrame BottomPlayer;
    PlayerFrame TopPlayer;
    Ballframe Ball;
    JudgeFrame Judge;

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};
