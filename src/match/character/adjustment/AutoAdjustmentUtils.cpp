#include "match/character/adjustment/AutoAdjustmentUtils.h"

#include "engine/Exception.h"
#include "engine/Format.h"

namespace AutoAdjustmentUtils {

MovementState GetShotMovementState(AdjustmentShotTypes shotType, ShotHandTypes handType) {
    using enum MovementState;
    const bool isForehand = handType == ShotHandTypes::Forehand;
    switch (shotType) {
        case AdjustmentShotTypes::Topspin: return isForehand ? TopspinForehandShot : TopspinBackhandShot;
        case AdjustmentShotTypes::Slice: return isForehand ? SliceForehandShot : SliceBackhandShot;
        case AdjustmentShotTypes::Flat: return isForehand ? FlatForehandShot : FlatBackhandShot;
        case AdjustmentShotTypes::Volley:
        case AdjustmentShotTypes::Difficult_Swing: return isForehand ? VolleyForehandShot : VolleyBackhandShot;
        case AdjustmentShotTypes::Smash: return Smash;
        case AdjustmentShotTypes::Lob: return isForehand ? LobForehand : LobBackhand;
        case AdjustmentShotTypes::Difficult_No_Swing:
        case AdjustmentShotTypes::Difficult_NoRootMotion:
            return isForehand ? VolleyForehand_Updated : VolleyBackhand_Updated;
        case AdjustmentShotTypes::Overhead: return isForehand ? OverheadForehand : OverheadBackhand;
        case AdjustmentShotTypes::AdjustmentVolley: return isForehand ? AdjustmentVolleyForehand : VolleyBackhandShot;
        case AdjustmentShotTypes::LowTopspin: return isForehand ? LowTopspinForehandShot : LowTopspinBackhandShot;
        case AdjustmentShotTypes::AdjustmentTopspin:
            return isForehand ? AdjustmenntTopspinForehand : AdjustmentTopspinBackhand;
        case AdjustmentShotTypes::ReverseForehand: return ReverseForehand;
        case AdjustmentShotTypes::BackpedalingAdjustmentForehand: return BackpedalingAdjustmentForehand;
        case AdjustmentShotTypes::TopspinForehandWide: return TopspinForehandWide;
        case AdjustmentShotTypes::QuickVolley: return isForehand ? QuickVolleyForehand : QuickVolleyBackhand;
        case AdjustmentShotTypes::LowVolley: return isForehand ? LowVolleyForehand : LowVolleyBackhand;
        case AdjustmentShotTypes::StretchVolley:
        case AdjustmentShotTypes::DifficultStretch: return isForehand ? StretchVolleyForehand : StretchVolleyBackhand;
        case AdjustmentShotTypes::ForwardVolley: return isForehand ? ForwardVolleyForehand : ForwardVolleyBackhand;
        case AdjustmentShotTypes::DifficultServe:
            return isForehand ? ServeReturnDifficultForehand : ServeReturnDifficultBackhand;
        case AdjustmentShotTypes::DifficultStretchVolley:
            return isForehand ? DifficultStretchVolleyForehand : DifficultStretchVolleyBackhand;
        case AdjustmentShotTypes::CloseVolley: return isForehand ? CloseVolleyForehand : CloseVolleyBackhand;
        case AdjustmentShotTypes::HalfVolley: return isForehand ? HalfVolleyForehand : HalfVolleyBackhand;
        case AdjustmentShotTypes::HalfVolleyForwards:
            return isForehand ? HalfVolleyForwardsForehand : HalfVolleyForwardsBackhand;
        case AdjustmentShotTypes::AdjustmentOverhead:
            return isForehand ? AdjustmentOverheadForehand : AdjustmentOverheadBackhand;
        case AdjustmentShotTypes::AdjustmentSmash: return AdjustmentSmash;
        case AdjustmentShotTypes::ShotWithSprint: return isForehand ? ShotWithSprintForehand : ShotWithSprintBackhand;
        case AdjustmentShotTypes::None: break;
    }
    throw engine::Exception(engine::Format("Shot Type Is Not Supported: {0}", shotType));
}

}  // namespace AutoAdjustmentUtils
