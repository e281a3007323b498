/*
 * Writes the state of the referee and of the characters at a serve to a recording, and reads it
 * back. Each Write and its matching Read list the same fields in the same order, since that order
 * is the format: to move or add a field in one list alone shifts whatever is read after it. The
 * two derived frames let BaseJudgeFrame handle the shared fields first, then add their own.
 */
#include "recording/frames/JudgeFrame.h"

#include "core/util/RecordFields.h"

using namespace RecordFields;

void BaseJudgeFrame::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, MatchType, TieBreakPhase, BallGroundTouchCount, ServeSide, LastHitSide, IsServing, IsSecondServeNow);
}

void BaseJudgeFrame::Deserialize(RecordBinaryReader& reader) {
    Read(reader, MatchType, TieBreakPhase, BallGroundTouchCount, ServeSide, LastHitSide, IsServing, IsSecondServeNow);
}

void JudgeFrame::Serialize(RecordBinaryWriter& writer) const {
    // The base method is pure virtual but has a body in this file. Naming the class calls that
    // body directly; a plain Serialize(writer) would call this override again without end.
    BaseJudgeFrame::Serialize(writer);
    Write(writer, Score);
}

void JudgeFrame::Deserialize(RecordBinaryReader& reader) {
    BaseJudgeFrame::Deserialize(reader);
    Read(reader, Score);
}

void JudgeFrameFullScore::Reset() {
    Score.Reset();
    LastScore.Reset();
    LastBallStatus = LastBallStatusType::None;
    LastBallPlayer = PlayerCourtSides::BottomPlayer;
    MatchPhase = MatchPhaseType::Game;
}

void JudgeFrameFullScore::Serialize(RecordBinaryWriter& writer) const {
    BaseJudgeFrame::Serialize(writer);
    Write(writer, Score, LastScore, LastBallStatus, LastBallPlayer, MatchPhase);
}

void JudgeFrameFullScore::Deserialize(RecordBinaryReader& reader) {
    BaseJudgeFrame::Deserialize(reader);
    Read(reader, Score, LastScore, LastBallStatus, LastBallPlayer, MatchPhase);
}

void ServeCharactersState::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, BottomCharacterStamina, TopCharacterStamina, IsNeverMiss_BottomCharacter, IsNeverMiss_TopCharacter);
}

void ServeCharactersState::Deserialize(RecordBinaryReader& reader) {
    Read(reader, BottomCharacterStamina, TopCharacterStamina, IsNeverMiss_BottomCharacter, IsNeverMiss_TopCharacter);
}
