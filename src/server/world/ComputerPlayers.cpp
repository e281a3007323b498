#include "server/world/ComputerPlayers.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/PlayerDataUtility.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/storage/Resources.h"
#include "server/world/Chance.h"
#include "server/world/Knowledge.h"
#include "server/world/Names.h"
#include "server/world/Season.h"

namespace Server::ComputerPlayers {

namespace {

constexpr std::int32_t LowestBaseRating = 200;
constexpr std::int32_t RatingPerNumber = 2;

/// The ratings of players who play just as a grade does. Whoever is rated between two of them plays now like the
/// one and now like the other, so that a higher rating always means a stronger player. Grades rise quickly at first:
/// a match is closer against somebody who plays well with few skills than the other way round.
constexpr struct {
    double Rating, Grade;
} Ladder[] = {{380, 0},     {475, 1},  {540, 2},  {640, 3},  {800, 3.6},
              {1000, 3.85}, {1400, 4}, {1985, 5}, {2015, 5}, {2150, 6}};
constexpr std::int32_t LowestLevel = 2;  // without any power, points would hardly ever end
constexpr std::size_t BestItemsToChooseFrom = 3;
constexpr int TriesWithUsualNames = 100;
constexpr std::uint32_t KitColors[] = {0xF4F4F0, 0x23252E, 0x1F4E9C, 0x3FA7E0, 0x1E7A4C, 0xB5D334,
                                       0xF2C230, 0xF2762B, 0xC9302C, 0xE8709F, 0x6A3FA0, 0x18A39B};
/// On these courts, clothes in these colors can hardly be seen from afar.
constexpr struct {
    SurfaceType Court;
    std::uint32_t Color;
} LostColors[] = {{SurfaceType::Acrilic, 0x1F4E9C}, {SurfaceType::Acrilic, 0x3FA7E0}, {SurfaceType::Acrilic, 0x18A39B},
                  {SurfaceType::Acrilic, 0x1E7A4C}, {SurfaceType::Grass, 0x1E7A4C},   {SurfaceType::Grass, 0xB5D334},
                  {SurfaceType::Clay, 0xF2762B},    {SurfaceType::Clay, 0xC9302C}};

constexpr SkillPointType TrainedSkills[] = {SkillPointType::Power,         SkillPointType::Precision,
                                            SkillPointType::Speed,         SkillPointType::Stamina,
                                            SkillPointType::ServePower,    SkillPointType::ServePrecision,
                                            SkillPointType::LobShotSkill,  SkillPointType::SmashShotSkill,
                                            SkillPointType::BackhandPower, SkillPointType::VolleySkill};

/// How a style, which its teacher has, divides the skill points among the TrainedSkills, in percent. Power ends
/// rallies, and speed makes them longer.
struct Style {
    std::string_view Name;
    std::array<double, std::size(TrainedSkills)> Training;
};

// clang-format off
constexpr Style Styles[] = {
    //            power prec speed stam serve prec  lob smash backh volley
    {"Allround",  {55,   5,   8,    5,   15,   4,    2,  2,    2,    2}},
    {"Baseliner", {46,   5,   18,   14,  6,    4,    2,  1,    2,    2}},
    {"Rusher",    {38,   4,   16,   5,   20,   4,    2,  2,    2,    7}},
    {"Slicer",    {57,   5,   9,    6,   8,    4,    5,  2,    2,    2}},
    {"Hitter",    {69,   3,   7,    4,   8,    2,    2,  2,    2,    1}},
};
// clang-format on

/// What is determined by a player's number alone. It is never stored, so players in old files change when these rules
/// do.
struct Kind {
    const Names::Country& Country;
    const Style& OwnStyle;
};

/// Its fraction is the share of the next grade.
double GradeAt(std::int32_t rating) {
    const auto* next = std::ranges::upper_bound(Ladder, rating, {}, [](const auto& step) { return step.Rating; });
    if (next == std::begin(Ladder)) return next->Grade;
    const auto* last = next - 1;
    if (next == std::end(Ladder)) return last->Grade;
    return std::lerp(last->Grade, next->Grade, (rating - last->Rating) / (next->Rating - last->Rating));
}

std::int32_t RatingOf(int number) {
    return LowestBaseRating + RatingPerNumber * number;
}

Kind KindOf(int number) {
    const std::vector<Names::Country>& countries = Names::All().Countries;
    const int turn =
        number + number / std::ssize(countries);  // shifted in each round, or each country would have one style
    return {countries[number % countries.size()], Styles[turn % std::size(Styles)]};
}

/// `tries` tells how many names were taken already. A country has about 1,600 names; when they are used up, a long
/// number is added.
std::string DrawName(const Names::Country& country, Data::Gender gender, int tries, engine::Random& dice) {
    const std::string given = OneOf(gender == Data::Gender::Female ? country.Women : country.Men, dice);
    if (tries >= TriesWithUsualNames) return engine::Format("{0} {1}", given, dice.Range(100, 1'000'000));

    const std::string nickname = OneOf(country.Nicknames, dice);
    switch (dice.Range(0, 6)) {
        case 0: return given;
        case 1: return given + " " + nickname;
        case 2: return engine::Format("{0}{1}", given, dice.Range(2, 100));
        case 3: return engine::Format("{0} {1}", nickname, dice.Range(2, 100));
        default: return given + " " + OneOf(std::string_view("ABCDEFGHKLMNPRSTVW"), dice) + ".";
    }
}

/// Buys one level after the other, each time for the skill that is farthest behind its share, until no level can be
/// paid for.
void Train(PlayerData& profile, const Style& style) {
    while (true) {
        const Data::UserParametrInfo* next = nullptr;
        std::int32_t nextPrice = 0;
        double nextShare = std::numeric_limits<double>::infinity();
        for (std::size_t i = 0; i < std::size(TrainedSkills); ++i) {
            const Data::UserParametrInfo& skill = Data::UserParametrInfo::Of(TrainedSkills[i]);
            const std::int32_t value = profile.Skills.GetSkillValue(skill.Type);
            if (value >= skill.MaxUpgradeValue || !skill.UnlockRequirements.Check(profile)) continue;

            const std::int32_t price = skill.GetUpgradePrice(value, value + 1);
            const double share = (profile.Skills.GetSkillPoints(skill.Type) + price) / style.Training[i];
            if (price > profile.Currency.SkillPoints || share >= nextShare) continue;

            next = &skill;
            nextPrice = price;
            nextShare = share;
        }
        if (!next) return;

        PlayerDataUtility::SpendSkillPoints(profile, next->Type, nextPrice);
    }
}

std::int32_t LevelAt(std::int32_t rating) {
    return std::clamp(1 + (rating - 450) / 40, LowestLevel, PlayerDataUtility::MaxPlayerLevel);
}

void RaiseToLevel(PlayerData& profile, std::int32_t level, const Style& style) {
    const std::int32_t missing = PlayerDataUtility::ExpPointsForLevel(level) - profile.Currency.Stats.SkillPointsEarned;
    PlayerDataUtility::AcceptEarnedReward(profile, {.SkillPoints = std::max(missing, 0)});
    profile.RecalculateLevel();
    Train(profile, style);
}

template <class Item> std::vector<const Item*> Unlocked(std::span<const Item> items, const PlayerData& profile) {
    std::vector<const Item*> unlocked;
    for (const Item& item : items) {
        if (item.UnlockRequirements.Check(profile)) unlocked.push_back(&item);
    }
    return unlocked;
}

template <class Item>
const Item& OneOfTheBest(std::vector<const Item*> items, std::int32_t (*estimate)(const Item&), engine::Random& dice) {
    std::ranges::stable_sort(items, std::greater{}, [estimate](const Item* item) { return estimate(*item); });
    items.resize(std::min(items.size(), BestItemsToChooseFrom));
    return *OneOf(items, dice);
}

std::vector<const Data::EquipmentItemData*> Wardrobe(const PlayerData& profile, EquipmentType type) {
    auto items = Unlocked(type == EquipmentType::Shoes ? GameConfig::Shoes() : GameConfig::Clothes(), profile);
    const Data::Gender gender = PlayerDataUtility::GetSkin(profile).Gender;
    std::erase_if(items,
                  [&](const Data::EquipmentItemData* item) { return item->Gender != gender || item->Type != type; });
    return items;
}

std::vector<std::uint32_t> ColorsSeenOn(SurfaceType court) {
    std::vector<std::uint32_t> colors(std::begin(KitColors), std::end(KitColors));
    for (const auto& [surface, lost] : LostColors) {
        if (surface == court) std::erase(colors, lost);
    }
    return colors;
}

void Equip(PlayerData& profile, engine::Random& dice) {
    const auto colors = ColorsSeenOn(GameConfig::GetClub(profile.PlayerClubParams.ClubType)->Surface_Type);
    const auto dyed = [&](const Data::EquipmentItemData& item) {
        for (int color = 0; color < Data::PlayerInventory::ColorsPerCloth; ++color) {
            profile.Inventory.SetColor(item.Id, color, engine::Color::Hex(OneOf(colors, dice)));
        }
        return item.Id;
    };

    CharacterParams& character = profile.PlayerCharacterParams;
    const Data::EquipmentItemData& top = *OneOf(Wardrobe(profile, EquipmentType::Shirt), dice);
    character.ClothesTop = dyed(top);
    if (!top.Covers(EquipmentSlot::Bottom))
        character.ClothesBottom = dyed(*OneOf(Wardrobe(profile, EquipmentType::Pants), dice));
    character.Shoes =
        OneOfTheBest(Wardrobe(profile, EquipmentType::Shoes), PlayerDataUtility::EstimateClothes, dice).Id;
    character.Racquet =
        OneOfTheBest(Unlocked(GameConfig::RacquetList(), profile), PlayerDataUtility::EstimateRacket, dice).ID;

    profile.Inventory.Rackets = {character.Racquet};
    profile.Inventory.Clothes = {character.ClothesTop, character.Shoes};
    if (character.ClothesBottom != 0) profile.Inventory.Clothes.push_back(character.ClothesBottom);
}

void InventSeason(PlayerData& profile, std::int32_t level, std::int32_t place, std::int64_t start) {
    const std::int32_t wins = League::Rounds + 1 - place;
    Season::TakeResult(profile, {.FirstDayUS = start / Second,
                                 .Games = League::Rounds,
                                 .Loses = League::Rounds - wins,
                                 .Wins = wins,
                                 .Place = place,
                                 .Level = level});
    profile.Statistics.LeagueMatchesPlayed += League::Rounds;
    profile.Statistics.LeagueMatchesWon += wins;
}

std::int32_t PlaceWithCup(engine::Random& dice) {
    return dice.Range(1, Season::PromotedPlaces + 1);
}

/// Invents the seasons and other matches with which the player has come to this level and into this league.
void InventPast(PlayerData& profile, std::int32_t leagueLevel, std::int64_t now, engine::Random& dice) {
    constexpr std::int32_t skillPointsPerMatch = 4;
    const std::int32_t promotions = leagueLevel - 1, leastMatches = promotions * League::Rounds * 3 / 2;
    const std::int32_t matches =
        std::max(profile.Currency.Stats.SkillPointsEarned / skillPointsPerMatch, leastMatches) + dice.Range(3, 9);
    const std::int32_t seasons = matches * 2 / 3 / League::Rounds;

    profile.LeagueLevel = leagueLevel;
    profile.LastLeagues.clear();
    profile.Statistics = {};
    for (std::int32_t season = 0; season < seasons; ++season) {
        const std::int32_t level = 1 + promotions * season / seasons;
        const bool isPromoted = 1 + promotions * (season + 1) / seasons > level;
        const std::int32_t place =
            isPromoted ? PlaceWithCup(dice) : dice.Range(Season::PromotedPlaces + 1, League::Rounds + 2);
        InventSeason(profile, level, place, now - (seasons - season) * TimeUtility::DayLength);
    }
    Data::PlayerStatistics& past = profile.Statistics;
    past.QuickMatchesPlayed = dice.Range(0, matches / 9 + 1);
    past.QuickMatchesWon = past.QuickMatchesPlayed / 2;
    past.TrainingMatchesPlayed = matches - past.RatedMatchesPlayed();
}

}  // namespace

Player Make(Store& store, int number, std::string id, engine::Random& dice) {
    const Kind kind = KindOf(number);
    Player player{.BaseRating = RatingOf(number)};
    PlayerData& profile = player.Profile;
    profile.ID = std::move(id);
    profile.RegionForLeaderboard = kind.Country.Code;
    profile.EloRating = player.BaseRating;
    RaiseToLevel(profile, LevelAt(player.BaseRating), kind.OwnStyle);

    const CharacterSkinInfo skin = OneOf(GameConfig::PlayableSkins(), dice);
    profile.PlayerCharacterParams.CharacterID = skin.Id();
    profile.PlayerCharacterParams.Gender = static_cast<std::int32_t>(skin.Gender);
    profile.PlayerClubParams.ClubType = OneOf(GameConfig::Locations(), dice)->Type;
    profile.Inventory.AddClub(profile.PlayerClubParams.ClubType);
    Equip(profile, dice);
    InventPast(profile, std::clamp(1 + (player.BaseRating - 380) / 70, 1, Season::HighestLevel), store.Now(), dice);

    for (int tries = 0; profile.Name.empty() || store.Players.IdOfName(profile.Name); ++tries) {
        profile.Name = DrawName(kind.Country, skin.Gender, tries, dice);
    }
    return player;
}

const Player& Opponent(Store& store, const std::string& id) {
    const Player& player = store.Players.Get(id);
    if (player.FormerRating == 0 || !player.Profile.Name.empty()) return player;
    if (const Player* standIn = store.Players.FindStandIn(id)) return *standIn;

    std::int32_t seed = player.FormerRating;  // always the same, so that it is always the same stand-in
    for (const char letter : id) seed = 31 * seed % 1'000'003 + letter;
    engine::Random dice(seed);
    return store.Players.PutStandIn(Make(store, NumberNear(player.FormerRating), id, dice));
}

void EnterLeague(Store& store, const std::string& id, std::int32_t level) {
    Player& player = store.Players.Edit(id);
    if (!player.IsComputer()) return;

    PlayerData& profile = player.Profile;
    if (profile.LeagueLevel > level) InventPast(profile, level, store.Now(), store.Dice());
    for (; profile.LeagueLevel < level; ++profile.LeagueLevel) {
        InventSeason(profile, profile.LeagueLevel, PlaceWithCup(store.Dice()),
                     store.Now() - (level - profile.LeagueLevel) * TimeUtility::DayLength);
    }
}

void CountMatch(Store& store, const LeagueFixtures& match) {
    const bool hasFirstWon = match.score_0 > match.score_1;
    for (const auto& [id, hasWon] : {std::pair(match.playerID_0, hasFirstWon), {match.playerID_1, !hasFirstWon}}) {
        if (!store.Players.Get(id).IsComputer()) continue;
        Data::PlayerStatistics& past = store.Players.Edit(id).Profile.Statistics;
        const bool isLeague = match.MType == MatchTypes::League;
        (isLeague ? past.LeagueMatchesPlayed : past.QuickMatchesPlayed) += 1;
        (isLeague ? past.LeagueMatchesWon : past.QuickMatchesWon) += hasWon;
    }
}

int NumberNear(std::int32_t rating) {
    return std::clamp((rating - LowestBaseRating) / RatingPerNumber, 0, Count - 1);
}

std::string_view StyleOf(const Player& player) {
    return player.IsComputer() ? KindOf(NumberNear(player.BaseRating)).OwnStyle.Name : "";
}

Data::PlayerSkills SkillsAt(std::int32_t rating, std::string_view style) {
    PlayerData profile;
    RaiseToLevel(profile, LevelAt(rating), *std::ranges::find(Styles, style, &Style::Name));
    return profile.Skills;
}

std::string KnowledgeOf(const Player& player, std::int32_t form) {
    return engine::Format("{0}-{1}", StyleOf(player), player.Profile.EloRating + form);
}

std::optional<engine::Bytes> ReadKnowledge(std::string_view file) {
    std::string_view number = file;
    const std::string_view style = engine::TakeUntil(number, '-');
    const auto rating = engine::ParseNumber<std::int32_t>(number);
    if (!rating || std::ranges::count(Styles, style, &Style::Name) == 0) return std::nullopt;

    const double grade = GradeAt(*rating);
    const auto taughtBy = [&](double teacher) {
        return engine::Resources::Load<engine::Bytes>(
            engine::Format("agents/styles/{0}{1}", style, static_cast<int>(teacher)));
    };
    const auto lower = taughtBy(std::floor(grade)), higher = taughtBy(std::ceil(grade));
    if (!lower || !higher) return std::nullopt;
    return Knowledge::Mix(*lower, *higher, grade - std::floor(grade), *rating);
}

}  // namespace Server::ComputerPlayers
