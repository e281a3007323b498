/*
 * Writes and reads touches, hints, court markers and advice, each after the fields of
 * BaseGameplayAction. The Read lists mirror the Write lists, and both must change together.
 */
#include "recording/frames/ScreenActions.h"

#include "core/util/RecordFields.h"

using namespace RecordFields;

void TouchAction::Serialize(RecordBinaryWriter& writer) const {
    BaseGameplayAction::Serialize(writer);
    Write(writer, ViewportPosition, PointerId, IsSwipeAffectedGame);
}

void TouchAction::Deserialize(RecordBinaryReader& reader) {
    BaseGameplayAction::Deserialize(reader);
    Read(reader, ViewportPosition, PointerId, IsSwipeAffectedGame);
}

void AssistantHintAction::Serialize(RecordBinaryWriter& writer) const {
    BaseGameplayAction::Serialize(writer);
    // The suggestion is written whole, with an action type and frame number of its own: 8 bytes of
    // the base, 42 of the suggestion and two enums of 4 make 58.
    Write(writer, Suggestion, HintState, SuggestionType);
}

void AssistantHintAction::Deserialize(RecordBinaryReader& reader) {
    BaseGameplayAction::Deserialize(reader);
    Read(reader, Suggestion, HintState, SuggestionType);
}

void IndicatorAction::Reset() {
    // A partial reset: side, shot type, timing, IsExsisted and IsFastMotion keep their values, so
    // whoever reuses the object has to set them.
    BaseGameplayAction::Reset();
    IndicatorType = IndicatorTypes::None;
    Position = {};
    Value = 0;
}

void IndicatorAction::Serialize(RecordBinaryWriter& writer) const {
    BaseGameplayAction::Serialize(writer);
    Write(writer, CourtSide, IndicatorType, ShotType, TimingState, IsExsisted, Position, Value);
}

void IndicatorAction::Deserialize(RecordBinaryReader& reader) {
    BaseGameplayAction::Deserialize(reader);
    Read(reader, CourtSide, IndicatorType, ShotType, TimingState, IsExsisted, Position, Value);
}

void MatchReviewAction::Serialize(RecordBinaryWriter& writer) const {
    BaseGameplayAction::Serialize(writer);
    Write(writer, MatchAdvice);
}

void MatchReviewAction::Deserialize(RecordBinaryReader& reader) {
    BaseGameplayAction::Deserialize(reader);
    Read(reader, MatchAdvice);
}
