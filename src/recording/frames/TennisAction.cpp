/*
 * Builds, prints and stores the commands of the players. The type of the eighth constructor
 * argument, a modifier or a flag, decides which of the two optional fields is set; the other keeps
 * its default. Serialize and Deserialize do without the methods of the base, because the layout
 * here differs.
 */
#include "recording/frames/TennisAction.h"

#include "core/util/RecordFields.h"
#include "engine/base/Format.h"

TennisAction::TennisAction(std::int32_t frameNumber, ActionsType actionType, bool isBottomPlayer, glm::vec3 position,
                           ShotTypes shotType, float power, float precision, ShotCircleModifierType modifier,
                           TimingState timing)
    : BaseGameplayAction(frameNumber, actionType),
      Position(position),
      IsBottomPlayer(isBottomPlayer),
      ShotType(shotType),
      Power(power),
      Precision(precision),
      ShotCircleModifier(modifier),
      ShotTiming(timing) {}

TennisAction::TennisAction(std::int32_t frameNumber, ActionsType actionType, bool isBottomPlayer, glm::vec3 position,
                           ShotTypes shotType, float power, float precision, bool isFastMotion, TimingState timing)
    : TennisAction(frameNumber, actionType, isBottomPlayer, position, shotType, power, precision,
                   ShotCircleModifierType::None, timing) {
    // Set in the body, since a constructor that delegates to another cannot initialize members
    // itself.
    IsFastMotion = isFastMotion;
}

std::string TennisAction::ToString() const {
    return engine::Format("Tennis Action: {0} to: {1} frame: {2} IsBottomPlayer: {3}", ActionType,
                          Vector3Serializeble(Position).ToString(), FrameNumber, IsBottomPlayer);
}

// Unlike every other action, it has its position between the two fields of the base.

void TennisAction::Serialize(RecordBinaryWriter& writer) const {
    // The action type takes bytes 0 to 3 and the position 4 to 15, so the frame number starts at
    // byte 16. Calling the base here would put it at 4 and make the data unreadable for
    // Deserialize.
    RecordFields::Write(writer, ActionType, Position, FrameNumber, IsBottomPlayer, ShotType, Power, Precision,
                        IsFastMotion, ShotCircleModifier, ShotTiming);
}

void TennisAction::Deserialize(RecordBinaryReader& reader) {
    RecordFields::Read(reader, ActionType, Position, FrameNumber, IsBottomPlayer, ShotType, Power, Precision,
                       IsFastMotion, ShotCircleModifier, ShotTiming);
}
