#pragma once

#include <span>
#include <string>
#include <vector>

#include "data/catalogue/Requirements.h"
#include "data/items/Price.h"

/// One bonus of an item: `Value` more levels of a skill, but not beyond level `MaxModificator`.
struct RacquetParamsInfo {
    SkillPointType Skill = SkillPointType::Speed;
    std::int32_t Value = 0;
    std::int32_t MaxModificator = 0;

    template <class V> static void Fields(V& v) {
        v("Skill", &RacquetParamsInfo::Skill);
        v("Value", &RacquetParamsInfo::Value);
        v("MaxModificator", &RacquetParamsInfo::MaxModificator);
    }
};

namespace Data {

/// What rackets, shoes and clothes have in common: a price, a lock and bonuses on skills.
struct Equipment {
    std::vector<RacquetParamsInfo> Params;
    Requirements UnlockRequirements;
    std::int32_t Level = 1;
    std::int32_t SkillCap = 0;  // a higher cap makes a better item, whatever its bonuses
    Data::Price Price;
    std::string NameKey;

    std::string LocalizedName() const;

    /// The bonus as printed on the item; 0 when it has none for the skill.
    std::int32_t GetParameterBonus(SkillPointType skill) const;
    /// The levels that it really adds to a skill that stands at `skillValue`.
    std::int32_t GetParameterBonusWithCap(SkillPointType skill, std::int32_t skillValue) const;

    /// Whether it has the higher cap, or any higher bonus. Two items can each be better than the other.
    bool CanBeBetterThan(const Equipment& other) const;

protected:
    template <class Item> bool CanBeBetterThanAll(std::span<const Item* const> owned) const {
        return std::ranges::all_of(owned, [this](const Item* item) { return !item || CanBeBetterThan(*item); });
    }

private:
    const RacquetParamsInfo* FindBonus(SkillPointType skill) const;
};

/// The order of items in the shop and the player window: what unlocks first comes first.
struct EquipmentComparer {
    /// Negative, 0 or positive.
    static int Compare(const Equipment& a, const Equipment& b);

    bool operator()(const Equipment* a, const Equipment* b) const { return Compare(*a, *b) < 0; }
};

/// What the small view of an item shows.
struct ShortItemInfo {
    std::int32_t level = 0;
    std::string iconSprite;
};

}  // namespace Data
