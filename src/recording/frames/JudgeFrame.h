#pragma once

#include "core/types/MatchTypes.h"
#include "core/util/IRecordPartSerializable.h"
#include "match/referee/score/Score.h"
#include "match/referee/score/ScoringTypes.h"

/// What every picture of the referee begins with: 22 bytes.
struct BaseJudgeFrame : IRecordPartSerializable {
    MatchTypes MatchType = MatchTypes::League;
    std::int32_t TieBreakPhase = 0;
    std::int32_t BallGroundTouchCount = 0;
    PlayerCourtSides ServeSide = PlayerCourtSides::BottomPlayer;
    PlayerCourtSides LastHitSide = PlayerCourtSides::BottomPlayer;
    bool IsServing = false;
    bool IsSecondServeNow = false;

    void Serialize(RecordBinaryWriter& writer) const override = 0;
    void Deserialize(RecordBinaryReader& reader) override = 0;
};

/// The referee in one step: 30 bytes.
struct JudgeFrame : BaseJudgeFrame {
    ::Score Score;

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};

/// The referee just before a serve: all that a replay needs to begin there.
struct JudgeFrameFullScore : BaseJudgeFrame {
    ScoreFullSerializable Score;
    ScoreFullSerializable LastScore;
    LastBallStatusType LastBallStatus = LastBallStatusType::None;
    PlayerCourtSides LastBallPlayer = PlayerCourtSides::BottomPlayer;
    MatchPhaseType MatchPhase = MatchPhaseType::Game;

    /// Resets the fields of this class; those of the base stay as they are.
    void Reset();

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};

/// Both characters just before a serve: 10 bytes.
struct ServeCharactersState {
    float BottomCharacterStamina = 0;
    float TopCharacterStamina = 0;
    bool IsNeverMiss_BottomCharacter = false;
    bool IsNeverMiss_TopCharacter = false;

    void Reset() { *this = {}; }

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};
