#include "recording/frames/GameFrame.h"

#include "core/util/RecordFields.h"

using namespace RecordFields;

void PositionedAction::SetPosition(std::optional<glm::vec3> position) {
    IsExist = position.has_value();
    Positon = position.value_or(glm::vec3(0));
}

void PositionedAction::CheckForNew(glm::vec3 previousPosition) {
    constexpr float SmallestSquaredChange = 1e-10f;
    const glm::vec3 change = Positon - previousPosition;
    IsNew = glm::dot(change, change) >= SmallestSquaredChange;
}

void MovePositionedAction::CheckForNew(const MovePositionedAction& previous) {
    CheckForNew(previous.Positon);
    IsNew = IsNew || IsFastMotion != previous.IsFastMotion;
}

void PositionedAction::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, Positon, IsNew, IsExist);
}

void PositionedAction::Deserialize(RecordBinaryReader& reader) {
    Read(reader, Positon, IsNew, IsExist);
}

void ShotPositionedAction::Serialize(RecordBinaryWriter& writer) const {
    PositionedAction::Serialize(writer);
    Write(writer, ShotType, Power, Precision, ShotTiming);
}

void ShotPositionedAction::Deserialize(RecordBinaryReader& reader) {
    PositionedAction::Deserialize(reader);
    Read(reader, ShotType, Power, Precision, ShotTiming);
}

void MovePositionedAction::Serialize(RecordBinaryWriter& writer) const {
    PositionedAction::Serialize(writer);
    Write(writer, IsFastMotion);
}

void MovePositionedAction::Deserialize(RecordBinaryReader& reader) {
    PositionedAction::Deserialize(reader);
    Read(reader, IsFastMotion);
}

void ActionPointsFrame::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, ExecutedActualHitPoint, ExecutedPlannedHitPoint, NextHitPoint, ExecutedMovePoint, NextMovePoint);
}

void ActionPointsFrame::Deserialize(RecordBinaryReader& reader) {
    Read(reader, ExecutedActualHitPoint, ExecutedPlannedHitPoint, NextHitPoint, ExecutedMovePoint, NextMovePoint);
}

void PlayerFrame::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, Position, Orientation, Stamina, GameState, PowerShotState, ActionPoints);
}

void PlayerFrame::Deserialize(RecordBinaryReader& reader) {
    Read(reader, Position, Orientation, Stamina, GameState, PowerShotState, ActionPoints);
}

void Ballframe::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, Position, IsBallOutOfBounds);
}

void Ballframe::Deserialize(RecordBinaryReader& reader) {
    Read(reader, Position, IsBallOutOfBounds);
}

void GameFrame::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, Score, Time, BottomPlayer, TopPlayer, Ball, Judge);
}

void GameFrame::Deserialize(RecordBinaryReader& reader) {
    Read(reader, Score, Time, BottomPlayer, TopPlayer, Ball, Judge);
}
