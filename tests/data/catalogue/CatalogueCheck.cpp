/*
 * Inspects a game catalogue for mistakes that would otherwise show up only in play, and gathers
 * the text keys that the game needs. Building an Inspection runs the checks and collects their
 * messages, so one pass reports many faults instead of stopping at the first. On the text side,
 * keys come from the catalogue, from built-in tables and from source text, and FindMissingTexts
 * holds them against the English table.
 */
#include "data/catalogue/CatalogueCheck.h"

#include <regex>

#include "core/text/LocalizationTable.h"
#include "core/types/ErrorCode.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Levels.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/base/Format.h"

using namespace Data;
using engine::Format;

namespace {

// Bounds the league that a requirement may ask for and the league names that need a text, 0 to 23
// inclusive.
constexpr int HighestLeague = 23;

// What the code asks for by name.
constexpr const char* NamedProducts[] = {"100coins",          "premiumcoins25",       "bronzepremium",
                                         "unlimitedweek",     "unlimitedmonth",       "specialelitepack1",
                                         "specialelitepack2", "specialunlimitedpack", "custommatchduration"};
constexpr std::int32_t RacketOfSampleDiscount = 37;
constexpr const char* NamedRuns[] = {
    "qteasy",      "qtnormal",           "qthard",         "paris201810",     "chengdu201809",
    "tokyo201810", "stpetersburg201809", "shanghai201810", "stockholm201810", "usa201808",
    "vienna201810"};

// Searches row by row through a projection, so the id may be of another type than the field, such
// as a string_view against a string.
template <class Rows, class Id, class Member> bool Has(const Rows& rows, const Id& id, Member member) {
    return std::ranges::find(rows, id, member) != std::ranges::end(rows);
}

// The work is done in the constructor, so Errors is complete once the object exists. The catalogue
// is kept by reference and must outlive it.
class Inspection {
public:
    explicit Inspection(const GameData& catalogue) : _catalogue(catalogue) {
        CheckClubs();
        CheckRackets();
        CheckShoes();
        CheckProducts();
        CheckTournaments();
        CheckAchievements();
        CheckReachable("Joining tournaments", catalogue.JoinTournament.Requirements);
    }

    std::vector<std::string> Errors;

private:
    // The message is formatted only on failure, but callers evaluate the values either way, so
    // they must be valid even when the check holds.
    template <class... Values> void Require(bool holds, std::string_view error, const Values&... values) {
        if (!holds) Errors.push_back(Format(error, values...));
    }

    template <class Rows, class Member> void CheckUnique(std::string_view kind, const Rows& rows, Member id) {
        for (const auto& row : rows) {
            // The search stops at the first row with this id, so any later row that shares it has
            // another address. For ids 1, 2, 1 the third row is reported and the first is not.
            // This needs rows that live in the container, not temporaries.
            Require(&*std::ranges::find(rows, row.*id, id) == &row, "{0} {1} is there twice", kind, row.*id);
        }
    }

    /// Purchases know no time, so they cannot cost energy.
    void CheckPrice(const std::string& name, Price price) {
        Require(price.Currency == CurrencyType::Coins || price.Currency == CurrencyType::PremiumCoins,
                "{0} has a price in no currency", name);
        // Zero passes here, as some things are meant to be free, but even a free price must name
        // one of the two currencies.
        Require(price.Value >= 0, "{0} has a negative price", name);
    }

    void CheckReachable(const std::string& name, const Requirements& requirements) {
        const auto canBeTrained = [](const SkillPointsDictionary::Entry& entry) {
            const UserParametrInfo* skill = UserParametrInfo::GetUserParamInfo(entry.Key);
            // An unknown skill gives null and fails before it is read. A skill that cannot be
            // upgraded has a single level, so a demand for 2 could never be met.
            return skill && entry.Value <= (skill->IsUpgradable ? skill->MaxUpgradeValue : 1);
        };
        // Empty requirements pass, since all_of holds for an empty list.
        Require(requirements.PlayerLevel <= PlayerDataUtility::MaxPlayerLevel &&
                    requirements.LeagueLevel <= HighestLeague && std::ranges::all_of(requirements.Skills, canBeTrained),
                "{0} can never be unlocked", name);
    }

    /// What is free is everybody's from the start: only what the characters begin with may be, and that must be.
    void CheckEquipment(const std::string& name, const Equipment& item, bool isStarter) {
        CheckPrice(name, item.Price);
        CheckReachable(name, item.UnlockRequirements);
        // The equality catches both faults, a starter that costs something and another item that
        // is free; the message follows from which of the two it is.
        Require(item.Price.IsFree() == isStarter, isStarter ? "{0} must be free" : "{0} has no price", name);
        Require(isStarter || !item.Params.empty(), "{0} has no bonus", name);
        for (const RacquetParamsInfo& bonus : item.Params) {
            const UserParametrInfo* skill = UserParametrInfo::GetUserParamInfo(bonus.Skill);
            // A MaxModificator of exactly 1 is refused as well as anything below it.
            Require(skill && skill->IsUpgradable && bonus.Value > 0 && bonus.MaxModificator > 1,
                    "{0} has a useless bonus on {1}", name, bonus.Skill);
        }
    }

    void CheckClubs() {
        const auto& clubs = _catalogue.Clubs;
        CheckUnique("Club", clubs, &LocationInfo::Type);
        for (const ClubTypes type : engine::EnumValues<ClubTypes>()) {
            // None alone may lack a row. Empty needs one too, though the loop below skips its
            // price and scene.
            Require(type == ClubTypes::None || Has(clubs, type, &LocationInfo::Type), "Club {0} is missing", type);
        }

        int free = 0;
        for (const LocationInfo& club : clubs) {
            if (club.Type == ClubTypes::Empty) continue;
            CheckPrice(Format("Club {0}", club.Type), club.Price);
            Require(!club.SceneName.empty(), "Club {0} has no scene", club.Type);
            // Adds 1 for a free club and 0 for any other.
            free += club.Price.IsFree();
        }
        Require(free >= 2, "A club with members needs two free locations to choose from");
    }

    void CheckRackets() {
        const auto& rackets = _catalogue.Rackets;
        CheckUnique("Racket", rackets, &RacketInfo::ID);
        // Asked for by name because the loop below reports nothing when the list is empty.
        Require(Has(rackets, GameConfig::DefaultRacketId, &RacketInfo::ID), "The default racket is missing");
        Require(Has(rackets, RacketOfSampleDiscount, &RacketInfo::ID), "Racket {0} is missing", RacketOfSampleDiscount);
        for (const RacketInfo& racket : rackets) {
            CheckEquipment(Format("Racket {0}", racket.ID), racket, racket.ID == GameConfig::DefaultRacketId);
        }
    }

    void CheckShoes() {
        CheckUnique("Pair", _catalogue.Shoes, &EquipmentItemData::Id);
        for (const CharacterSkinInfo& skin : GameConfig::CharSkins()) {
            const auto shoes = std::ranges::find(_catalogue.Shoes, skin.DefaultShoes, &EquipmentItemData::Id);
            // The end test has to come first, since a pair that was not found must not be read.
            Require(shoes != _catalogue.Shoes.end() && shoes->Gender == skin.Gender, "The shoes of {0} are missing",
                    skin.Type);
        }
        for (const EquipmentItemData& shoes : _catalogue.Shoes) {
            // Products list shoes and clothes by id in one field, so the two ranges must not
            // overlap. Comparing with the last garment relies on the clothes being non-empty and
            // sorted by id: if it has 200, a pair needs at least 201.
            Require(shoes.Id > GameConfig::Clothes().back().Id, "Pair {0} has an id of the clothes", shoes.Id);
            // A pair is a starter, and therefore free, as soon as one character skin wears it by
            // default.
            CheckEquipment(Format("Pair {0}", shoes.Id), shoes,
                           Has(GameConfig::CharSkins(), shoes.Id, &CharacterSkinInfo::DefaultShoes));
        }
    }

    void CheckProducts() {
        const auto& products = _catalogue.Products;
        CheckUnique("Product", products, &ProductInfo::Id);
        for (const char* id : NamedProducts) Require(_catalogue.FindProduct(id), "Product {0} is missing", id);
        for (const ProductCategory category : engine::EnumValues<ProductCategory>()) {
            Require(Has(products, category, &ProductInfo::Category), "No product is in the category {0}", category);
        }

        for (const ProductInfo& product : products) {
            // A product without a base is fine; an id that was given but led to no product is not.
            Require(product.BaseProductId.empty() || product.BaseProduct, "Product {0} has an unknown base",
                    product.Id);
            for (const std::int32_t id : product.Rackets) {
                Require(Has(_catalogue.Rackets, id, &RacketInfo::ID), "Product {0} holds the unknown racket {1}",
                        product.Id, id);
            }
            for (const std::int32_t id : product.Clothes) {
                // The ids here may mean shoes from the catalogue or clothes built into the game,
                // so either list will do.
                Require(Has(_catalogue.Shoes, id, &EquipmentItemData::Id) ||
                            Has(GameConfig::Clothes(), id, &EquipmentItemData::Id),
                        "Product {0} holds the unknown clothes {1}", product.Id, id);
            }
        }
    }

    void CheckTournaments() {
        // Binds by position, so the order of the two members matters: tournaments first, then
        // their runs.
        const auto& [tournaments, schedule] = _catalogue.Tournaments;
        CheckUnique("Tournament", tournaments, &TournamentInfo::Id);
        for (const TournamentInfo& tournament : tournaments) {
            const std::string name = "Tournament " + tournament.Id;
            CheckPrice(name, tournament.Price);
            Require(tournament.Rewards.size() >= 2, "{0} needs rewards for both finalists", name);
            Require(tournament.Rounds > 0 && tournament.Duration > 0, "{0} cannot be played", name);
            // Checks the link from tournament to run; the reverse, a run whose tournament is
            // unknown, is checked below.
            Require(Has(schedule, tournament.Id, &TournamentScheduleRecord::TournamentId), "{0} never runs", name);
        }

        CheckUnique("Run", schedule, &TournamentScheduleRecord::Id);
        for (const std::string_view id : NamedRuns)
            Require(Has(schedule, id, &TournamentScheduleRecord::Id), "Run {0} is missing", id);
        for (const TournamentScheduleRecord& run : schedule) {
            Require(run.Tournament, "Run {0} has an unknown tournament", run.Id);
            // Asks just after the start, so a run that becomes visible exactly at its start time
            // does not hang on how the boundary is treated.
            Require(run.IsVisible(run.StartTime + 1), "Run {0} is not shown when it starts", run.Id);
        }
    }

    void CheckAchievements() {
        const auto& achievements = _catalogue.Achievements.Achievements;
        CheckUnique("Achievement", achievements, &Achievements::Achievement::Id);
        for (const Achievements::Achievement& goal : achievements) {
            // Only for these goals is the target a player level that can be out of reach. Any
            // other target counts something else, so 0 is passed and the check holds.
            const bool countsLevels = goal.Settings["_targetParametrCategory"] == "Level";
            CheckReachable("Achievement " + goal.Id, {.PlayerLevel = countsLevels ? goal.TargetProgress : 0});
            Require(!goal.Reward.IsEmpty(), "Achievement {0} pays nothing", goal.Id);
        }
    }

    const GameData& _catalogue;
};

// Collects the keys of tables that are part of the code and so do not depend on the catalogue.
void AddBuiltInKeys(std::set<std::string>& keys) {
    for (const CoachInfo& coach : GameConfig::Coaches()) keys.insert(coach.NameKey);
    for (const TrainingMode& mode : GameConfig::TrainingModes()) keys.insert(mode.NameKey);
    for (const auto& row : GameConfig::Challenges())
        keys.insert({row.NameKey, row.KeyboardNameKey, row.GamepadNameKey});
    for (const auto& row : GameConfig::GameplayActions())
        keys.insert({row.NameKey, row.DescriptionKey, row.DescriptionKeyKeyboard});
    for (const auto& row : UserParametrInfo::UserVisualParams())
        keys.insert({row.NameKey, row.RoadmapKey, row.DescriptionKey});
    for (const auto code : engine::EnumValues<Networking::ErrorCode>()) keys.insert(Format("ErrorCode.{0}", code));
    for (int level = 0; level <= HighestLeague; ++level) keys.insert(Format("league.level.{0}", level));
    // One erase is enough, as a set holds the empty key at most once. KeysOf adds the catalogue's
    // keys after this, so an empty one among those stays in.
    keys.erase("");  // a wording that a row does without
}

}  // namespace

std::vector<std::string> CatalogueCheck::FindErrors(const GameData& catalogue) {
    // The errors are moved out of the temporary before it is destroyed.
    return Inspection(catalogue).Errors;
}

std::set<std::string> CatalogueCheck::KeysOf(const GameData& catalogue) {
    std::set<std::string> keys;
    AddBuiltInKeys(keys);
    keys.insert({catalogue.JoinTournament.NameKey, catalogue.JoinTournament.DescriptionKey});
    for (const auto& row : catalogue.Clubs) keys.insert({row.NameKey, row.DescriptionKey});
    for (const auto& row : catalogue.Rackets) keys.insert(row.NameKey);
    for (const auto& row : catalogue.Shoes) keys.insert(row.NameKey);
    for (const auto& row : catalogue.Products) keys.insert({row.NameKey, row.DescriptionKey});
    for (const auto& row : catalogue.Achievements.Achievements) keys.insert({row.LocalizationKey, row.DescriptionKey});
    for (const auto& row : catalogue.Tournaments.Tournaments) {
        // The key is built from the difficulty, so a new difficulty in the catalogue calls for a
        // new text.
        keys.insert({row.NameKey, Format("tournament.difficulty.{0}", row.Difficulty)});
    }
    return keys;
}

// The first pattern finds a call or attribute with the run of literals behind it, the second picks
// the keys out of that run. A literal followed by a plus sign is only part of a key and is left
// out: from "a.b", "c." + x only a.b is taken. A literal with a space or other foreign character
// ends the run, so ordinary wording is not mistaken for a key.
std::set<std::string> CatalogueCheck::KeysInSource(const std::string& source) {
    // A call that takes one or more keys as its first arguments, or the attribute of a layout.
    static const std::regex use(
        R"re((?:\bLocalizationManager::(Text\w*|Format\w*|Count)\(|(?:\s|hint-)key=|(?:touch|keyboard|gamepad|swipe)-text=)((?:\s*"[\w.]*",?)+)(?!\s*\+))re");
    // Requires a word character first, which drops empty literals.
    static const std::regex key(R"re("(\w[\w.]*)")re");

    std::set<std::string> keys;
    // A default-constructed iterator marks the end of any search, so the same one serves the inner
    // loop.
    for (std::sregex_iterator call(source.begin(), source.end(), use), end; call != end; ++call) {
        // The group's bounds point into the source itself, so nothing is copied and the source
        // must stay unchanged meanwhile.
        for (std::sregex_iterator literal((*call)[2].first, (*call)[2].second, key); literal != end; ++literal) {
            const std::string name = literal->str(1);
            // Counted texts have a singular and a plural: "coin" needs coin.sg and coin.pl. For a
            // layout attribute the first group is unmatched and reads as empty, so its keys are
            // taken as they are.
            if (call->str(1) == "Count") {
                keys.insert({name + ".sg", name + ".pl"});
            } else {
                keys.insert(name);
            }
        }
    }
    return keys;
}

std::vector<std::string> CatalogueCheck::FindMissingTexts(const std::set<std::string>& keys) {
    const LocalizationTable english = LocalizationTable::Load("EN");
    std::vector<std::string> missing;
    // The set is walked in order, so the missing keys come out sorted and without repeats.
    std::ranges::copy_if(keys, std::back_inserter(missing), [&](const std::string& key) { return !english.Find(key); });
    return missing;
}
