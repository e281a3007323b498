/*
 * Tells how far and for how long swings, turns into a sprint and stops carry a character.
 * Root-motion rows come from two XML tables that TryInitAnimationCustomTables loads once, and
 * until then lookups in them find nothing. The swings, turns and stops are constants in the code
 * and need no loading. Directions are fractions of a turn, divided into eight sectors with 0
 * forwards and 4 to the rear, and values between two sectors are mixed linearly.
 */
#include "match/character/animation/AnimationCustomTables.h"

#include <algorithm>
#include <cmath>

#include "core/diagnostics/NotImplementedException.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/StreamingTextAssetsStorage.h"
#include "core/util/GameSerializer.h"
#include "engine/base/Format.h"
#include "engine/base/Statics.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/animation/AnimationUtils.h"

namespace AnimationCustomTables {
namespace {

// The lookups hand out pointers into these two tables, so such a pointer must not be kept across a
// reset.
std::vector<StateInfo_DistanceAndTime> _rootMotion_Distance;
std::vector<StateInfo_DirectionalSpeed> _rootMotion_Speed;
bool _isRootmotionTablesInited = false;

const engine::StaticReset forgetTables{[] {
    _rootMotion_Distance.clear();
    _rootMotion_Speed.clear();
    // Has to be cleared together with the tables; otherwise the next initialisation would return
    // early and leave them empty.
    _isRootmotionTablesInited = false;
}};

template <class Row> std::vector<Row> ReadTable(std::string_view text) {
    return GameSerializer::DeserializeFromXMLString<std::vector<Row>>(text).value();
}

// Rows are matched by the hash of the state's name. A state without a row gives null, which
// callers have to expect.
template <class Row> const Row* FindRow(const std::vector<Row>& table, MovementState state) {
    const auto found = std::ranges::find(table, AnimationUtils::MovementStateToStateHash(state), &Row::NameHash);
    return found == table.end() ? nullptr : &*found;
}

/// What the planner knows of a swing. The `stroke` of its state in motion.json says the same, and a test compares them.
struct Swing {
    MovementState State = MovementState::None;
    glm::vec3 Shift{};       // from the root at the start to the racket's centre at the contact
    float ContactTime = 0;   // seconds from the start
    float HitEndTime = 0;    // seconds from the start until the character is free again
    float Speed = 1;         // the factor by which the clip is played
    float FullDuration = 0;  // clip seconds, for the swings whose speed is controlled
};

const Swing& SwingOf(MovementState state) {
    using enum MovementState;
    // Stands in for a state without a row: no shift, no times and a neutral speed of 1, so the
    // getters need no null check. Like the table it is static, so the returned reference stays
    // valid.
    static const Swing noSwing;
    // clang-format off
    static const Swing swings[] = {
    //   state                            shift                contact, free, speed, clip
        {ServeShot,                      {},                  0, 1.67f, 1},
        {TopspinForehandShot,            {1.22f, 0, 0.99f},   TOPSPIN_SHOT_ANIMATION_DURATION, 0.726f, 1.5f, 1.3f},
        {TopspinBackhandShot,            {-1.32f, 0, 1.36f},  TOPSPIN_SHOT_ANIMATION_DURATION, 0.76f, 1.5f, 1.36f},
        {SliceForehandShot,              {1.53f, 0, 0.66f},   SLICE_BASELINE_SHOT_ANIMATION_DURATION, 0.82f, 1.5f},
        {SliceBackhandShot,              {-1.44f, 0, 0.68f},  SLICE_BASELINE_SHOT_ANIMATION_DURATION, 0.94f, 1.4f},
        {FlatForehandShot,               {1.15f, 0, 0.94f},   FLAT_BASELINE_SHOT_ANIMATION_DURATION, 0.8f, 1.5f},
        {FlatBackhandShot,               {-1, 0, 1.23f},      FLAT_BASELINE_SHOT_ANIMATION_DURATION, 0.8f, 1.5f},
        {VolleyForehandShot,             {1.64f, 0, 1.06f},   VOLLEY_FORHAND_SHOT_ANIMATION_DURATION, 0.71f, 2, 1.18f},
        {VolleyBackhandShot,             {-1.12f, 0, 0.88f},  VOLLEY_BACKHAND_SHOT_ANIMATION_DURATION, 0.71f, 2, 1.9f},
        {VolleyForehand_Updated,         {0.97f, 0, 0.49f},   DIFFICULT_VOLLEY_SHOT_ANIMATION_DURATION, 0.72f, 1},
        {VolleyBackhand_Updated,         {-1.13f, 0, 0.55f},  DIFFICULT_VOLLEY_SHOT_ANIMATION_DURATION, 0.7f, 1},
        {LobForehand,                    {1.12f, 0, 0.49f},   PERFECT_LOB_SHOT_ANIMATION_DURATION, 0.655f, 2},
        {LobBackhand,                    {-1.44f, 0, 0.68f},  PERFECT_LOB_SHOT_ANIMATION_DURATION, 0.64f, 2},
        {Smash,                          {0.31f, 0, -1.05f},  SMASH_SHOT_ANIMATION_DURATION, 0.85f, 1.5f},
        {OverheadForehand,               {0.03f, 0, 0.78f},   OVERHEAD_FOREHAND_SHOT_ANIMATION_DURATION, 1.088f, 1.7f},
        {OverheadBackhand,               {-1.11f, 0, 1.09f},  OVERHEAD_BACKHAND_SHOT_ANIMATION_DURATION, 1.01f, 1.3f},
        {AdjustmentVolleyForehand,       {0.81f, 0, 1.87f},   ADJUSTMENT_VOLLEY_SHOT_ANIMATION_DURATION, 0.67f, 1.5f},
        {LowTopspinForehandShot,         {1.46f, 0, 0.81f},   LOW_TOPSPIN_FOREHAND_DURATION, 1.38f, 1.5f},
        {LowTopspinBackhandShot,         {-2.05f, 0, 0.5f},   LOW_TOPSPIN_BACKHAND_DURATION, 1.22f, 1},
        {AdjustmenntTopspinForehand,     {},                  ADJUSTMENT_SHOT_ANIMATION_DURATION, 1.2f, 1.5f},
        {AdjustmentTopspinBackhand,      {},                  ADJUSTMENT_SHOT_ANIMATION_DURATION, 1.2f, 1.5f},
        {ReverseForehand,                {0.07f, 0, 0.48f},   REVERSE_SHOT_ANIMATION_DURATION, 1.133f, 1.5f},
        {BackpedalingAdjustmentForehand, {1, 0, -0.73f},      BACKPEDALING_ADJUSTMENT_SHOT_DURATION, 1.14f, 1.5f},
        {TopspinForehandWide,            {2.26f, 0, -0.07f},  TOPSPIN_FOREHAND_WIDE_SHOT_DURATION, 1.21f, 1.5f},
        {QuickVolleyForehand,            {2.1f, 0, 0.03f},    QUICK_VOLLEY_FOREHAND_DURATION, 0.97f, 1.3f},
        {QuickVolleyBackhand,            {-2, 0, -0.05f},     QUICK_VOLLEY_BACKHAND_DURATION, 1.14f, 1.3f},
        {LowVolleyForehand,              {2.22f, 0, 0.06f},   LOW_VOLLEY_FOREHAND_DURATION, 1.15f, 1},
        {LowVolleyBackhand,              {-2.15f, 0, -0.05f}, LOW_VOLLEY_BACKHAND_DURATION, 1.4f, 1},
        {StretchVolleyForehand,          {1.51f, 0, 0.56f},   STRETCH_VOLLEY_FOREHAND_DURATION, 0.6f, 1.1f},
        {StretchVolleyBackhand,          {-1.75f, 0, 0.11f},  STRETCH_VOLLEY_BACKHAND_DURATION, 1, 1.1f},
        {ForwardVolleyForehand,          {0.84f, 0, 1.47f},   FORWARD_VOLLEY_FOREHAND_DURATION, 0.66f, 1.3f},
        {ForwardVolleyBackhand,          {-0.71f, 0, 1.96f},  FORWARD_VOLLEY_BACKHAND_DURATION, 0.74f, 1.3f},
        {ServeReturnDifficultForehand,   {1.42f, 0, 0.15f},   SERVE_RETURN_DIFFICULT_FOREHAND, 0.65f, 1.3f},
        {ServeReturnDifficultBackhand,   {-1.91f, 0, -0.29f}, SERVE_RETURN_DIFFICULT_BACKHAND, 1, 1.3f},
        {DifficultStretchVolleyForehand, {2.74f, 0, 0.3f},    DIFFICULT_STRETCH_VOLLEY_FOREHAND_DURATION, 0.8f, 1.3f},
        {DifficultStretchVolleyBackhand, {-2.94f, 0, 0.32f},  DIFFICULT_STRETCH_VOLLEY_BACKHAND_DURATION, 1.18f, 1.2f},
        {CloseVolleyForehand,            {0.28f, 0, 0.71f},   CLOSE_VOLLEY_FOREHAND_DURATION, 0.85f, 1.3f},
        {CloseVolleyBackhand,            {-0.49f, 0, 1.02f},  CLOSE_VOLLEY_BACKHAND_DURATION, 1.02f, 1.3f},
        {CloseVolleyForwardsBackhand,    {-0.01f, 0, 0.93f},  CLOSE_VOLLEY_FORWARS_BACKHAND_DURATION, 0.81f, 1.3f},
        {HalfVolleyForehand,             {1.83f, 0, 0.2f},    HALF_VOLLEY_FOREHAND_DURATION, 0.91f, 1},
        {HalfVolleyBackhand,             {-1.64f, 0, 0.19f},  HALF_VOLLEY_BACKHAND_DURATION, 0.97f, 1},
        {HalfVolleyForwardsForehand,     {0.83f, 0, 1.49f},   HALF_VOLLEY_FORWARDS_FOREHAND_DURATION, 1.24f, 1},
        {HalfVolleyForwardsBackhand,     {-0.8f, 0, 2.02f},   HALF_VOLLEY_FORWARDS_BACKHAND_DURATION, 1.2f, 1},
        {AdjustmentSmash,                {-0.09f, 0, -2.03f}, ADJUSTMENT_SMASH_ANIMATION_DURATION, 1.44f, 1},
        {AdjustmentOverheadForehand,     {-0.85f, 0, -1.01f}, ADJUSTMENT_OVERHEAD_FOREHAND_ANIMATION_DURATION, 1.4f, 1},
        {AdjustmentOverheadBackhand,     {0.04f, 0, -0.91f},  ADJUSTMENT_OVERHEAD_BACKHAND_ANIMATION_DURATION, 1.23f, 1},
        {ServeShotAlternative,           {},                  0, 1.9f, 1},
        {ShotWithSprintForehand,         {2.07f, 0, 0.25f},   SHOT_WITH_SPRINT_FOREHAND, 1.33f, 1},
        {ShotWithSprintBackhand,         {-0.95f, 0, 0.32f},  SHOT_WITH_SPRINT_BACKHAND, 0.89f, 1},
    };
    // clang-format on
    const Swing* found = std::ranges::find(swings, state, &Swing::State);
    // A linear search by state; if a state had two rows, the first would win.
    return found == std::end(swings) ? noSwing : *found;
}

constexpr int SectorCount = 8;
constexpr int RearSector = 4;

bool IsSector(int sector) {
    return 0 <= sector && sector < SectorCount;
}

/// Mixes the values of the two eighths of a turn between which a direction lies.
template <class ValueInSector> auto InterpolateSectors(float direction, ValueInSector valueInSector) {
    // Splits the direction into a sector and a remainder. For 0.3 the remainder is 0.05 and the
    // sector 2, so the result lies 0.05 * 8 = 0.4 of the way from sector 2 to sector 3.
    const float rest = std::fmod(direction, 1.0f / SectorCount);
    int sector = engine::ToInt((direction - rest) * SectorCount);
    // A direction exactly on a sector needs no mixing. A full turn of 1 leaves here as sector 8,
    // not as 0, so the callback must cope with a number outside the eight.
    if (!(rest > 0)) return valueInSector(sector);

    // Just past a full turn, as at 1.05, the sector is 8 and starts again at 0.
    if (sector >= SectorCount) sector = 0;
    // The remainder operation joins the last sector to the first: 0.95 mixes sectors 7 and 0 with
    // the weights 0.4 and 0.6.
    return engine::Lerp(valueInSector(sector), valueInSector((sector + 1) % SectorCount), rest * SectorCount);
}

// The overhead and smash adjustments have values for the rear sector alone. Through the
// interpolation that means a direction of exactly 0.5, because a direction between sectors also
// asks for a neighbour, which throws here.
void RequireRearSector(int sector) {
    if (sector != RearSector) throw NotImplementedException();
}

// Both ends belong to the range.
bool IsWithin(float direction, float from, float to) {
    return from <= direction && direction <= to;
}

}  // namespace

void TryInitAnimationCustomTables() {
    // Makes repeated calls cheap, so callers may ask for the tables whenever they need them.
    if (_isRootmotionTablesInited) return;

    // The text storage has to exist by now, which is why this cannot run at program start.
    const StreamingTextAssetsStorage* texts = Grid::StreamingTextAssetsStorage;
    AutobugAssertation::IsNotNull(texts, "The root-motion tables need the scene Start");
    _rootMotion_Distance = ReadTable<StateInfo_DistanceAndTime>(texts->RootMotion_DistanceTable());
    _rootMotion_Speed = ReadTable<StateInfo_DirectionalSpeed>(texts->RootMotion_SpeedTabe());
    // Set last, so that an exception while reading leaves the tables marked as not loaded and a
    // later call tries again.
    _isRootmotionTablesInited = true;
}

// One-shot states are looked up by distance and time, lasting ones by speed. Both kinds of row are
// returned through their common base, and null means that the table has no such state.
const StateRootMotionInfo* GetStateInfoForMovementState(MovementState movementState, bool isOneShot) {
    if (isOneShot) return FindRow(_rootMotion_Distance, movementState);
    return GetStateInfoSpeedForMovementState(movementState);
}

const StateInfo_DirectionalSpeed* GetStateInfoSpeedForMovementState(MovementState movementState) {
    return FindRow(_rootMotion_Speed, movementState);
}

float GetShotAnimationDuration(AdjustmentShotTypes shotType, ShotHandTypes handType) {
    // No swing takes no time. This has to be answered before the lookup of a movement state.
    if (shotType == AdjustmentShotTypes::None) return 0;
    // A value without a name is not a member of the enumeration; it is stopped here instead of
    // being mapped to some state.
    if (engine::EnumName(shotType).empty())
        throw engine::Exception(engine::Format("Type of shot is not supported in auto adjustment: {0}", shotType));
    return GetShotAnimationDuration(AutoAdjustmentUtils::GetShotMovementState(shotType, handType));
}

// The time up to the contact, not the length of the whole clip. It is zero for the serves and for
// states that are not in the table.
float GetShotAnimationDuration(MovementState movementState) {
    return SwingOf(movementState).ContactTime;
}

// Forehand and backhand reach to opposite sides in most rows, so the sign of x matters. The two
// adjustment topspins have no shift here, because theirs depends on the direction and comes from
// the sector tables below.
glm::vec3 GetShotAnimationShift(MovementState movementState) {
    return SwingOf(movementState).Shift;
}

glm::vec3 GetShotAnimationShift(AdjustmentShotTypes adjustmentShotType, ShotHandTypes handType) {
    return GetShotAnimationShift(AutoAdjustmentUtils::GetShotMovementState(adjustmentShotType, handType));
}

// The average speed from the start of the swing to the contact: a topspin forehand covers the
// length of (1.22, 0, 0.99), about 1.57, in its contact time. The swing must have a contact time
// above zero.
float GetShotAnimationSpeed(AdjustmentShotTypes shotType, ShotHandTypes handType) {
    return glm::length(GetShotAnimationShift(shotType, handType)) / GetShotAnimationDuration(shotType, handType);
}

// Counts from the start of the swing, not from the contact. For the two serves it is the one time
// that the table holds.
float GetShotAnimationHitEndEventTime(MovementState movementState) {
    return SwingOf(movementState).HitEndTime;
}

// A state without a row gives 1, so its clip is played at its own pace.
float ShotMovementStateSpeed(MovementState movementState) {
    return SwingOf(movementState).Speed;
}

// Filled in for the plain topspin and volley swings and zero for the rest, so a caller must not
// divide by it unchecked.
float GetFullShotAnimationDuration(MovementState shotMovement) {
    return SwingOf(shotMovement).FullDuration;
}

// The two difficult stretch volleys carry the character 3 further to the side of the hand. Other
// states give zero, so the result can be added without a test.
glm::vec3 GetAdditionalRootmotionForShotMovement(MovementState shotMovement) {
    if (shotMovement == MovementState::DifficultStretchVolleyForehand) return {3, 0, 0};
    if (shotMovement == MovementState::DifficultStretchVolleyBackhand) return {-3, 0, 0};
    return {};
}

glm::vec3 GetAsjutmentShotAnimationShiftInDirectionInterpolated(float direction, ShotHandTypes handType,
                                                                AdjustmentShotTypes adjustmentShotType) {
    // These three swings have a shift that depends on the direction of the run, so each brings its
    // own sector table. Another type throws, since a zero shift would pass for a real answer.
    switch (adjustmentShotType) {
        case AdjustmentShotTypes::AdjustmentTopspin:
            return AdjustmentShotInterpolation(direction, handType,
                                               GetAdjustmentTopspinShotAnimationShiftInSectorWithHandType);
        case AdjustmentShotTypes::AdjustmentOverhead:
            return AdjustmentShotInterpolation(direction, handType, GetAdjustmentOverheadShotAnimationShiftInSector);
        case AdjustmentShotTypes::AdjustmentSmash:
            return AdjustmentShotInterpolation(direction, handType, GetAdjustmentSmashShotAnimationShiftInSector);
        default:
            throw NotImplementedException(
                engine::Format("Unsupported Two State Shot Animation: {0}", adjustmentShotType));
    }
}

// Sectors outside the eight are read as 0. A direction of exactly 1 therefore gives the same shift
// as 0, straight ahead.
glm::vec3 AdjustmentShotInterpolation(float direction, ShotHandTypes handType, SectorShift blendValuesCallback) {
    return InterpolateSectors(direction,
                              [&](int sector) { return blendValuesCallback(IsSector(sector) ? sector : 0, handType); });
}

glm::vec3 GetAdjustmentTopspinShotAnimationShiftInSectorWithHandType(int sector, ShotHandTypes handType) {
    // Whatever is not a backhand gets the forehand value. The overhead table below does the
    // reverse and treats whatever is not a forehand as a backhand.
    const auto byHand = [handType](glm::vec3 forehand, glm::vec3 backhand) {
        return handType == ShotHandTypes::Backhand ? backhand : forehand;
    };
    switch (sector) {
        case 0: return byHand({0.89f, 0, 2.68f}, {-0.98f, 0, 2.64f});
        case 1: return byHand({2.32f, 0, 1.82f}, {0.22f, 0, 1.9f});
        case 2: return byHand({2.45f, 0, 0.95f}, {0.33f, 0, 1.26f});
        case 6: return byHand({-2.46f, 0, 1.43f}, {-2.3f, 0, 1.07f});
        case 7: return byHand({-2.36f, 0, 2.6f}, {-2.28f, 0, 2.14f});
        case 8: return byHand({-1.07f, 0, 3.35f}, {});
        // The zero also takes part in the mixing, so the shift shrinks towards the rear: at 0.3 a
        // forehand keeps 0.6 of sector 2, which is (1.47, 0, 0.57).
        default: return {};  // nobody runs backwards into a topspin
    }
}

glm::vec3 GetAdjustmentOverheadShotAnimationShiftInSector(int sector, ShotHandTypes handType) {
    // Checked before the hand is looked at, so a wrong sector throws for both hands.
    RequireRearSector(sector);
    return handType == ShotHandTypes::Forehand ? glm::vec3(0.04f, 0, -1.12f) : glm::vec3(-0.94f, 0, -0.76f);
}

// Both hands share one shift, so the hand is accepted just to fit the callback type.
glm::vec3 GetAdjustmentSmashShotAnimationShiftInSector(int sector, ShotHandTypes) {
    RequireRearSector(sector);
    return {-0.08f, 0, -2.25f};
}

glm::vec3 GetTurnToSprintBlendTreeDistanceInDirectionInterpolated(float direction) {
    // The unrounded direction goes along with the sector, because the rear sector needs it to
    // choose a side.
    return InterpolateSectors(direction,
                              [=](int sector) { return GetTurnSprintBlendTreeDitanceInSector(sector, direction); });
}

glm::vec3 GetTurnSprintBlendTreeDitanceInSector(int sector, float direction) {
    switch (sector) {
        case 0: return {-0.25f, 0, 1.0f};
        case 1: return {1.21f, 0, 0.44f};
        case 2: return {1.26f, 0, -0.03f};
        case 3: return {0.83f, 0, -1.66f};
        // A turn to the rear can go either way round, and the two ways drift to opposite sides. At
        // 0.45 the mix with sector 3 gives x = 0.4 * 0.83 + 0.6 * 0.48 = 0.62. With a single value
        // for both halves, one of them would be pulled across to the wrong side.
        case 4: return direction < 0.5f ? glm::vec3(0.48f, 0, -1.91f) : glm::vec3(-0.53f, 0, -2.26f);
        case 5: return {-0.97f, 0, -1.47f};
        case 6: return {-1.61f, 0, 0.22f};
        case 7: return {-1.12f, 0, 0.7f};
        default: return {};
    }
}

float GetTurnSprintBlendTreeDurationInDirectionInterpolated(float direction) {
    // Mixed like the distance, so both describe the same turn: 0.95 gives 0.4 * 0.44 + 0.6 * 0.32
    // = 0.368 seconds.
    return InterpolateSectors(direction,
                              [=](int sector) { return GetTurnSprintBlendTreeDurationInSector(sector, direction); });
}

float GetTurnSprintBlendTreeDurationInSector(int sector, float) {
    // Indexed by sector, so the order matters. Turns to the rear take about twice as long as those
    // to the front.
    constexpr float durations[SectorCount] = {0.32f, 0.4f, 0.32f, 0.7f, 0.75f, 0.75f, 0.42f, 0.44f};
    // The range test guards the array; a sector outside it gets half a second.
    return IsSector(sector) ? durations[sector] : 0.5f;
}

// Scales a direction of length one by the stopping distance. The court side is needed because a
// tennis direction is relative to the player's side, while the result is a vector on the court.
glm::vec3 GetStopFromSprintRootmotionInDirection(float direction, PlayerCourtSides courtSide) {
    return AnimationUtils::TennisDirectionToNormalizedVector(direction, courtSide) *
           GetStopFromSprintTriggerDistance(direction);
}

float GetStopFromSprintTriggerDistance(float direction) {
    // The ranges run from 60 to 120 degrees on either side. At 0.25, straight to the side, the
    // stop needs 1.5; at 0.1 it needs 1.
    const bool isSideways = IsWithin(direction, 0.1666667f, 0.3333332f) || IsWithin(direction, 0.6666667f, 0.8333333f);
    return isSideways ? 1.5f : 1.0f;
}

float GetStopFromSprintTransitionDuration(float direction) {
    // Covers the third of the circle around the rear, from 120 to 240 degrees, where the blend
    // into the stop takes twice as long.
    const bool isAwayFromNet = IsWithin(direction, 0.3333333f, 0.6666666f);
    return isAwayFromNet ? 0.2f : 0.1f;
}

}  // namespace AnimationCustomTables
