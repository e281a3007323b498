#include "ui/menus/roadmap/LevelInfo.h"

#include <algorithm>
#include <map>

#include "data/catalogue/GameConfig.h"
#include "engine/base/Statics.h"

namespace UI::Roadmap {
namespace {

constexpr std::int32_t JoinClanLevel = 5, CreateClanLevel = 8, AgentLevel = 8;

std::map<Data::Gender, std::vector<LevelInfo>> roadmaps;  // these point into the catalogue, and must not outlive it
const engine::StaticReset forgetRoadmaps{[] { roadmaps.clear(); }};

constexpr auto UnlockLevelOf = [](const auto& record) { return std::max(record.UnlockRequirements.PlayerLevel, 1); };

std::int32_t HighestLevelOf(const auto& records) {
    return UnlockLevelOf(*std::ranges::max_element(records, {}, UnlockLevelOf));
}

std::vector<LevelInfo> GenerateRoadmapData(Data::Gender gender) {
    const auto skills = Data::UserParametrInfo::UserVisualParams();
    const std::int32_t lastLevel = std::max({CreateClanLevel, AgentLevel, HighestLevelOf(GameConfig::RacquetList()),
                                             HighestLevelOf(GameConfig::Shoes()),
                                             HighestLevelOf(GameConfig::GameplayActions()), HighestLevelOf(skills)});

    std::vector<LevelInfo> rows;
    for (std::int32_t level = 1; level <= lastLevel; ++level) rows.push_back({level});
    const auto rowOf = [&rows](const auto& record) -> LevelInfo& { return rows[UnlockLevelOf(record) - 1]; };

    for (const auto& racket : GameConfig::RacquetList()) rowOf(racket).UnlockedRackets.push_back(&racket);
    for (const auto& shoes : GameConfig::Shoes()) {
        if (shoes.Gender == gender) rowOf(shoes).UnlockedShoes.push_back(&shoes);
    }
    for (const auto& action : GameConfig::GameplayActions()) {
        if (!action.IsHidden && UnlockLevelOf(action) > 1) rowOf(action).UnlockedActions.push_back(&action);
    }
    for (const auto& skill : skills) {
        if (skill.IsUpgradable && UnlockLevelOf(skill) > 1) rowOf(skill).UnlockedSkills.push_back(&skill);
    }
    for (const auto& feature : Data::GameFeatures::AllFeatures()) {
        const std::int32_t level = std::max(feature.Requirements.PlayerLevel, 1);
        if (level <= lastLevel) rows[level - 1].UnlockedFeatures.push_back(&feature);
    }
    return rows;
}

}  // namespace

bool LevelInfo::Has(FixedUnlock unlock) const {
    switch (unlock) {
        case FixedUnlock::JoinClan: return Level == JoinClanLevel;
        case FixedUnlock::CreateClan: return Level == CreateClanLevel;
        case FixedUnlock::Agent: return Level == AgentLevel;
        case FixedUnlock::PowerShot: return Level == UnlockLevelOf(Data::GameplayActionInfo::PowerShot());
    }
    return false;
}

bool LevelInfo::IsEmpty() const {
    using enum FixedUnlock;
    return UnlockedRackets.empty() && UnlockedActions.empty() && UnlockedShoes.empty() && !Has(JoinClan) &&
           !Has(CreateClan) && !Has(Agent) && !Has(PowerShot);
}

std::vector<Unlockable> LevelInfo::Cards() const {
    using enum FixedUnlock;
    std::vector<Unlockable> cards;
    for (const FixedUnlock fixed : {JoinClan, CreateClan, Agent, PowerShot}) {
        if (Has(fixed)) cards.emplace_back(fixed);
    }
    const auto append = [&cards](const auto& records) { cards.insert(cards.end(), records.begin(), records.end()); };
    append(UnlockedSkills);
    append(UnlockedActions);
    append(UnlockedRackets);
    append(UnlockedShoes);
    append(UnlockedFeatures);
    return cards;
}

const std::vector<LevelInfo>& GetRoadmapData(Data::Gender gender) {
    std::vector<LevelInfo>& rows = roadmaps[gender];
    if (rows.empty()) rows = GenerateRoadmapData(gender);
    return rows;
}

}  // namespace UI::Roadmap
