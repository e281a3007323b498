#include "ai/learning/TennisActionExt.h"

#include "core/util/RecordFields.h"

TennisActionExt TennisActionExt::NotFound() {
    TennisActionExt record;
    record.Action.ActionType = ActionsType::ActionNotFound;
    return record;
}

void TennisActionExt::Serialize(RecordBinaryWriter& writer) const {
    RecordFields::Write(writer, Action, ServePosition, std::int32_t{IsPowered}, std::int32_t{IsPowerShotReady},
                        std::int32_t{IsSecondServe}, QuickRecoveryStamina, HpOppDistance, RecoveryDistance,
                        RecoveryDelay, OppDirection);
}

void TennisActionExt::Deserialize(RecordBinaryReader& reader) {
    RecordFields::Read(reader, Action, ServePosition);
    for (bool* flag : {&IsPowered, &IsPowerShotReady, &IsSecondServe}) *flag = reader.Read<std::int32_t>() != 0;
    RecordFields::Read(reader, QuickRecoveryStamina, HpOppDistance, RecoveryDistance, RecoveryDelay, OppDirection);
}
