#include "match/character/animation/GameAnimatorState.h"

#include "core/util/RecordFields.h"

using namespace RecordFields;

void GameAnimatorState::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, Coarse{Speed}, Coarse{Direction}, Coarse{Ready}, AdjustmentShotSelector, ServeShotSelector,
          Coarse{DirectionDiscrete}, Coarse{DirectionDisapointment}, Coarse{AdditionalRootmotion}, Coarse{ShotSpeed},
          Coarse{LoopingDirection}, SliceShotSelector, MovementState, Coarse{StateNormalizedTime});
}

void GameAnimatorState::Deserialize(RecordBinaryReader& reader) {
    Read(reader, Coarse{Speed}, Coarse{Direction}, Coarse{Ready}, AdjustmentShotSelector, ServeShotSelector,
         Coarse{DirectionDiscrete}, Coarse{DirectionDisapointment}, Coarse{AdditionalRootmotion}, Coarse{ShotSpeed},
         Coarse{LoopingDirection}, SliceShotSelector, MovementState, Coarse{StateNormalizedTime});
}
