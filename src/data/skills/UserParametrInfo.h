#pragma once

#include <span>
#include <string>
#include <vector>

#include "core/types/ClubViewAnimations.h"
#include "data/catalogue/Requirements.h"
#include "data/skills/SkillPointType.h"

namespace Data {

/// The definition of one skill. A skill is spoken of in three units: the *points* put into it so far, the *value*
/// (its level) that those points buy, and the *physical* quantity that this level gives on the court.
class UserParametrInfo {
public:
    /// The twelve skills in the order in which they are shown.
    static std::span<const UserParametrInfo> UserVisualParams();
    /// The definition of a skill; none for `ServeHeight` and `None`.
    static const UserParametrInfo* GetUserParamInfo(SkillPointType type);
    /// For a skill that must have a definition: throws when it has none.
    static const UserParametrInfo& Of(SkillPointType type);

    SkillPointType Type;
    std::string FieldName;               // its key in the profile
    std::int32_t MaxValue;               // the highest level at all, reached with equipment
    std::int32_t MaxUpgradeValue = 100;  // the highest level that skill points buy
    std::int32_t MaxPoints;
    float MinPhysicalValue;
    float DefaultPhysicalValue;  // at level 1
    float MaxPhysicalValue;      // at level `MaxValue`
    bool IsUpgradable;
    Requirements UnlockRequirements;
    ClubViewAnimations SkillViewAnimation;
    bool IsSkillViewUseRacket;
    std::string NameKey;
    std::string RoadmapKey;
    std::string DescriptionKey;

    std::int32_t PointsToValue(std::int32_t points) const;
    /// The points that buy this level. Levels above `MaxValue` are allowed.
    std::int32_t ValueToPoints(std::int32_t value) const;
    std::int32_t GetUpgradePrice(std::int32_t initialValue, std::int32_t targetValue) const;

    float ConvertToPhysical(std::int32_t value) const;
    /// The lowest level that reaches the quantity.
    std::int32_t ConvertToValue(float physical) const;
    /// 0 at level 1 and 1 at the highest level.
    float GetNormalValueFromDefault(float physical) const;
    float GetNormalValueFromMinValue(float physical) const;

    std::string LocalizedName() const;
    std::string LocalizedRoadmapName() const;
    std::string LocalizedDescription() const;

    /// The points from level k - 1 to level k: floor(k^c * a + b).
    static std::int32_t DeltaFunction(std::int32_t k, double a, double b, double c);

private:
    struct Row;
    explicit UserParametrInfo(const Row& row);

    std::int32_t PriceOfLevel(std::int32_t value) const {
        return DeltaFunction(value, _priceFactor, 1, _priceExponent);
    }
    float PhysicalStep() const;

    double _priceFactor;
    double _priceExponent;
    std::vector<std::int32_t> _progressTable;  // points by level
    std::vector<std::int32_t> _levelTable;     // levels by points
};

}  // namespace Data
