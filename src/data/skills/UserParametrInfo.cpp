/*
 * Holds the table that defines the skills and converts between their points, levels and physical
 * quantities. The rows become objects once, on the first call of UserVisualParams, and the lookups
 * by type point into that same list. Each object adds up its prices as it is built, in one table
 * from level to points and in its inverse, so the conversions within the table are plain lookups.
 * The physical side needs no table, because it grows in a straight line from level 1 to MaxValue.
 */
#include "data/skills/UserParametrInfo.h"

#include <cmath>

#include "core/text/LocalizationManager.h"
#include "core/types/ServeSpeeds.h"
#include "engine/base/ArgumentException.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"

namespace Data {

namespace {

// An empty range counts as complete, which also avoids a division by zero: TurnSpeed has 1080 as
// both default and maximum. The result is not clamped, so a value outside the range falls outside
// 0 to 1.
float Normalize(float value, float from, float to) {
    return to - from == 0 ? 1 : (value - from) / (to - from);
}

}  // namespace

// The table fills these fields by position, so their order must match its columns. A row may leave
// out the last two.
struct UserParametrInfo::Row {
    SkillPointType Type;
    const char* FieldName;
    double PriceFactor, PriceExponent;
    std::int32_t MaxValue;
    float Min, Default, Max;
    ClubViewAnimations Animation;
    bool WithRacket;
    Requirements Unlock{};
    bool IsUpgradable = true;
};

std::span<const UserParametrInfo> UserParametrInfo::UserVisualParams() {
    // Built once and not changed afterwards, so the span and the pointers into it stay valid.
    static const std::vector<UserParametrInfo> skills = [] {
        using enum SkillPointType;
        using View = ClubViewAnimations;
        constexpr float slowest = ServeSpeeds::Slowest;
        constexpr float fastest = ServeSpeeds::Fastest;
        const Requirements level6{.PlayerLevel = 6};
        const Requirements level9{.PlayerLevel = 9, .Skills = {{Power, 10}}};
        const Requirements level11{.PlayerLevel = 11, .Skills = {{Power, 20}}};
        // clang-format off
        const Row rows[] = {
            //                       price         top  physical
            // skill         key     a        c    level min default max  shown with                    racket
            {Power,          "PWR",  0.00045, 2.5, 120, 0,  0.7f, 1,    View::outWarmUpWithShots,      true},
            {Precision,      "PRC",  0.0005,  2.3, 120, 0,  2,    10,   View::outWarmUpWithShots,      true},
            {Speed,          "SPD",  0.00045, 2.5, 120, 0,  4,    7.6f, View::Stretch_1,               false},
            {Stamina,        "STM",  0.0004,  2.5, 120, 0,  20,   78,   View::BalanceStretch,          false},
            {TurnSpeed,      "TSPD", 0.00045, 2.5, 100, 0,  1080, 1080, View::BalanceStretch,          false, {}, false},
            {ServePower,     "SPWR", 0.00045, 2.3, 120, slowest, 30, fastest, View::TrainingServeShort,      true},
            {ServePrecision, "SPRC", 0.0003,  2.5, 120, 1,  1,    100,  View::TrainingServeShort,      true},
            {LobShotSkill,   "LOB",  0.001,   2,   100, 0,  0,    100,  View::LobShotSkill,            true},
            {SmashShotSkill, "SMS",  0.001,   2,   100, 0,  1,    100,  View::SmashAnimationSkill,     true, level6},
            {Spin,           "TSPN", 0.001,   2,   100, 0,  0.4f, 1,    View::forhead_1,               true, level9, false},
            {BackhandPower,  "BPWR", 0.001,   2,   100, 80, 80,   95,   View::BackHandSkillAnimation,  true, level11},
            {VolleySkill,    "VOL",  0.001,   2,   120, 0,  0.2f, 1,    View::volleySliceBackhandClub, true, level9},
        };
        // clang-format on
        std::vector<UserParametrInfo> all;
        // The constructor is private, so the object is made here, inside a member function, and
        // then handed over. With emplace_back the library would have to call the constructor,
        // which does not compile.
        for (const Row& row : rows) all.push_back(UserParametrInfo(row));
        return all;
    }();
    return skills;
}

const UserParametrInfo* UserParametrInfo::GetUserParamInfo(SkillPointType type) {
    // Skills without a row keep a null slot. The table ends just before None, so None fails the
    // range check below.
    static const auto byType = [] {
        std::array<const UserParametrInfo*, static_cast<std::size_t>(SkillPointType::None)> table{};
        for (const UserParametrInfo& skill : UserVisualParams()) table[static_cast<std::size_t>(skill.Type)] = &skill;
        return table;
    }();
    const auto index = static_cast<std::size_t>(type);
    return index < byType.size() ? byType[index] : nullptr;
}

const UserParametrInfo& UserParametrInfo::Of(SkillPointType type) {
    const UserParametrInfo* skill = GetUserParamInfo(type);
    if (!skill) throw engine::ArgumentException("type", engine::Format("Skill {0} has no definition", type));
    return *skill;
}

UserParametrInfo::UserParametrInfo(const Row& row)
    : Type(row.Type),
      FieldName(row.FieldName),
      MaxValue(row.MaxValue),
      MinPhysicalValue(row.Min),
      DefaultPhysicalValue(row.Default),
      MaxPhysicalValue(row.Max),
      IsUpgradable(row.IsUpgradable),
      UnlockRequirements(row.Unlock),
      SkillViewAnimation(row.Animation),
      IsSkillViewUseRacket(row.WithRacket),
      NameKey(engine::Format("parameter.{0}.title", row.Type)),
      RoadmapKey(engine::Format("parameter.{0}.roadmap", row.Type)),
      DescriptionKey(engine::Format("parameter.{0}.description", row.Type)),
      _priceFactor(row.PriceFactor),
      _priceExponent(row.PriceExponent),
      _progressTable{0, 1} {
    // Levels 0 and 1 stand at 0 and 1 points, so the sums go on from level 2. For LobShotSkill,
    // level 31 costs floor(0.961 + 1) = 1 and level 32 costs floor(1.024 + 1) = 2, which puts
    // these levels at 31 and 33 points.
    for (std::int32_t value = 2; value <= MaxValue; ++value)
        _progressTable.push_back(_progressTable.back() + PriceOfLevel(value));
    MaxPoints = _progressTable.back();

    // Each resize fills the new slots with the level below, which lasts until the next one is paid
    // for in full. With levels 31 and 32 at 31 and 33 points, slots 31 and 32 both hold 31. A
    // level costs at least 1 point, so the table grows at each step.
    for (std::int32_t value = 1; value <= MaxValue; ++value) _levelTable.resize(_progressTable[value], value - 1);
    _levelTable.push_back(MaxValue);
}

std::int32_t UserParametrInfo::DeltaFunction(std::int32_t k, double a, double b, double c) {
    // In doubles and in this order: at level 100 most skills sit on the very edge of a whole number.
    return static_cast<std::int32_t>(std::floor(std::pow(static_cast<double>(k), c) * a + b));
}

// Zero and negative points come back unchanged, and more than MaxPoints gives MaxValue.
std::int32_t UserParametrInfo::PointsToValue(std::int32_t points) const {
    return points < 1 ? points : _levelTable[std::min(points, MaxPoints)];
}

std::int32_t UserParametrInfo::ValueToPoints(std::int32_t value) const {
    if (value < 1) return value;
    if (value <= MaxValue) return _progressTable[value];

    // Beyond the table the same price formula goes on level by level. PointsToValue does not
    // reverse this part, as it stops at MaxValue.
    std::int32_t points = MaxPoints;
    for (std::int32_t level = MaxValue + 1; level <= value; ++level) points += PriceOfLevel(level);
    return points;
}

// Only the target is clamped. LobShotSkill costs 33 - 30 = 3 points from level 30 to 32, and a
// target below the initial level gives a negative number.
std::int32_t UserParametrInfo::GetUpgradePrice(std::int32_t initialValue, std::int32_t targetValue) const {
    return ValueToPoints(std::clamp(targetValue, 1, MaxValue)) - ValueToPoints(initialValue);
}

// Level 1 already has the default quantity, so MaxValue - 1 steps lead to the maximum.
float UserParametrInfo::PhysicalStep() const {
    return (MaxPhysicalValue - DefaultPhysicalValue) / static_cast<float>(MaxValue - 1);
}

float UserParametrInfo::ConvertToPhysical(std::int32_t value) const {
    return DefaultPhysicalValue + PhysicalStep() * static_cast<float>(value - 1);
}

std::int32_t UserParametrInfo::ConvertToValue(float physical) const {
    const float step = PhysicalStep();
    // Without a slope, as for TurnSpeed, the division below would have no usable result, so the
    // lowest level is the answer.
    if (std::abs(step) < 1e-8) return 1;
    // Inverts ConvertToPhysical and rounds up. Precision has a step of 8 / 119, so a quantity of 6
    // gives 59.5 + 1 = 60.5 and thus level 61.
    return std::clamp(engine::ToInt(std::ceil((physical - DefaultPhysicalValue) / step + 1)), 1, MaxValue);
}

float UserParametrInfo::GetNormalValueFromDefault(float physical) const {
    return Normalize(physical, DefaultPhysicalValue, MaxPhysicalValue);
}

float UserParametrInfo::GetNormalValueFromMinValue(float physical) const {
    return Normalize(physical, MinPhysicalValue, MaxPhysicalValue);
}

std::string UserParametrInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}

std::string UserParametrInfo::LocalizedRoadmapName() const {
    return LocalizationManager::Text(RoadmapKey);
}

std::string UserParametrInfo::LocalizedDescription() const {
    return LocalizationManager::Text(DescriptionKey);
}

}  // namespace Data
