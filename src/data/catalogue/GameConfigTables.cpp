// The built-in tables of GameConfig.

#include "data/catalogue/GameConfig.h"

using namespace Data;

namespace {

// The id is used three times: as it stands in two fields, and with a prefix in the second one, so
// "henrik" gives "coaches.henrik" there.
CoachInfo Coach(std::string_view id, Price hireCost, BodyTypes body) {
    const std::string name(id);
    return {name, "coaches." + name, hireCost, name, body};
}

// The description's key is derived from the name's, so "action.slice" also gives
// "action.slice.desc". The level is the only requirement set here, and the fields left out keep
// their defaults: no keyboard wording and not hidden.
GameplayActionInfo Action(GameplayActionId id, const std::string& key, std::int32_t playerLevel, std::string icon) {
    return {id, {.PlayerLevel = playerLevel}, std::move(icon), key, key + ".desc"};
}

// Changes its own copy and returns it, so it can wrap an Action right inside the table. The row
// keeps its place there, and only the flag differs.
GameplayActionInfo Hidden(GameplayActionInfo action) {
    action.IsHidden = true;
    return action;
}

// Needs an action whose DescriptionKey is already set, because it appends to that key:
// "action.quickrecovery.desc" gives "action.quickrecovery.desc.keyboard". LocalizedDescription
// picks the result on a device without touch.
GameplayActionInfo WithKeyboardWording(GameplayActionInfo action) {
    action.DescriptionKeyKeyboard = action.DescriptionKey + ".keyboard";
    return action;
}

constexpr std::uint32_t White = 0xFFFFFF;

// One line of the clothes table, kept to plain values and C strings so that the rows can be
// constexpr; the full item is built from it at run time. Rows are filled by position, so the order
// of the members is the order of the columns, and a new one belongs at the end with a default.
struct ClothesRow {
    std::int32_t Id;
    const char* PrefabName;
    const char* IconName;
    EquipmentSlot Slot;
    Data::Gender Gender;
    // Colours left out of a row are white. A row that needs only the second must still name the
    // first, as id 6 does with White and 0xFF421E.
    std::uint32_t MainColor = White;
    std::uint32_t SecondColor = White;
    // Only id 31 names a price, 50 premium coins, and it has to spell out both colours to reach
    // this column.
    Data::Price Price{};

    operator EquipmentItemData() const {
        EquipmentItemData item;
        item.Id = Id;
        item.PrefabName = PrefabName;
        item.IconName = IconName;
        // Two types cover three slots: Bottom gives Pants, while Top and Full both give Shirt. The
        // dress with id 18 is therefore a Shirt, and only its Slot tells it from a top.
        item.Type = Slot == EquipmentSlot::Bottom ? EquipmentType::Pants : EquipmentType::Shirt;
        item.Slot = Slot;
        item.Gender = Gender;
        item.DefaultMainColor = engine::Color::Hex(MainColor);
        item.DefaultSecondColor = engine::Color::Hex(SecondColor);
        item.Price = Price;
        return item;
    }
};

}  // namespace

std::span<const CoachInfo> GameConfig::Coaches() {
    // Built on the first call and kept until the program ends, so the returned span stays valid.
    // CharSkins takes its coach portraits from rows 0 and 1, so a new coach must not go before
    // these.
    static const CoachInfo coaches[] = {
        Coach(TrainingCoachId, Price::Zero, BodyTypes::Coach),
        Coach(MirrorCoachId, {50, Currency::Coins}, BodyTypes::Coach_Woman),
    };
    return coaches;
}

std::span<const TrainingMode> GameConfig::TrainingModes() {
    // The coach ids come from the same constants as the rows of Coaches, so the two tables cannot
    // drift apart. The training coach has two modes, so a coach's id alone does not identify a
    // mode.
    static const TrainingMode modes[] = {
        {TrainingType::Basic, std::string(TrainingCoachId), {1, Currency::Coins}, "coach.training.basic"},
        {TrainingType::Mirror, std::string(MirrorCoachId), {6, Currency::Coins}, "coach.training.mirror"},
        {TrainingType::Advanced, std::string(TrainingCoachId), {2, Currency::Coins}, "coach.training.advanced"},
    };
    return modes;
}

std::span<const TrainingChallengeInfo> GameConfig::Challenges() {
    constexpr RewardData reward{.PremiumCoins = 3};
    // The last row copies its requirements from the Slice action, so building this table first
    // builds GameplayActions. With Slice at level 12 there, the slice challenge also asks for
    // level 12, and a change to the action carries over.
    static const TrainingChallengeInfo challenges[] = {
        {.Type = TutorialType::SwipeTiming,
         .NameKey = "challenges.swipetiming.name",
         .KeyboardNameKey = "challenges.swipetiming.name.keyboard",
         .GamepadNameKey = "challenges.swipetiming.name.gamepad",
         .Reward = reward},
        {.Type = TutorialType::Tap,
         .NameKey = "challenges.tap.name",
         .KeyboardNameKey = "challenges.tap.name.keyboard",
         .GamepadNameKey = "challenges.tap.name.gamepad",
         .RequiredControlMode = TutorialMatchMode::Swipe,
         .Reward = reward},
        {.Type = TutorialType::Swipe,
         .NameKey = "challenges.swipe.name",
         .KeyboardNameKey = "challenges.swipe.name.keyboard",
         .GamepadNameKey = "challenges.tap.name.gamepad",
         .RequiredControlMode = TutorialMatchMode::Tap,
         .Reward = reward},
        {.Type = TutorialType::SwipeLob, .NameKey = "challenges.swipelob.name", .Reward = reward},
        {.Type = TutorialType::TargetPractice, .NameKey = "challenges.targetprectice.name", .Reward = reward},
        {.Type = TutorialType::SwipeSlice,
         .NameKey = "challenges.swipeslice.name",
         .Requirements = GameplayActionInfo::Slice().UnlockRequirements,
         .Reward = reward},
    };
    return challenges;
}

std::span<const GameplayActionInfo> GameConfig::GameplayActions() {
    using enum GameplayActionId;
    // The Slice and PowerShot rows must stay, even where hidden, because GameplayActionInfo::Slice
    // and PowerShot return references to what the look-up by id finds.
    static const GameplayActionInfo actions[] = {
        Action(RunaroundForehand, "action.runaroundforehand", 3, "Runaround Forehand"),
        Action(HalfVolley, "action.halfvolley", 0, "Half Volley"),
        Action(JumpingSmash, "action.jumpingsmash", 6, "Jumping Smash"),
        Hidden(Action(FullstretchVolley, "action.fullstretchvolley", 12, "Fullstretch Volley")),
        WithKeyboardWording(Action(QuickRecovery, "action.quickrecovery", 7, "Quick Recovery")),
        Action(Slice, "action.slice", 12, "Slice"),
        Hidden(Action(PowerShot, "action.powershot", 4, "")),
    };
    return actions;
}

std::span<const AdvertisementOffer> GameConfig::AdvertisementOffers() {
    static const AdvertisementOffer offers[] = {
        {.Id = "Ad1", .AdsCount = 1, .CoinsReward = 10},
        {.Id = "Ad2", .AdsCount = 2, .CoinsReward = 30},
    };
    return offers;
}

// The clothes are given by id: Body::Player wears top 9 and bottom 17 from Clothes, with shoes
// 100. The coaches have 0 for top and bottom, an id that no row of Clothes uses. GameDataStorage
// takes row 0 as the default male skin and row 4 as the default female one, so rows cannot be
// reordered freely.
std::span<const CharacterSkinInfo> GameConfig::CharSkins() {
    using enum Gender;
    using Body = BodyTypes;
    // clang-format off
    static const CharacterSkinInfo skins[] = {
        // body              playable         top bottom shoes portrait model
        {Body::Player,          true,  Male,   9,  17, 100, "brunette_m",    "CaucasianDarkHaired"},
        {Body::AfricanAmerican, true,  Male,   6,  15, 100, "african_m",     "AfroAmerican"},
        {Body::Blond,           true,  Male,   2,  14, 100, "blonde_m",      "CaucasianBlonde"},
        {Body::WomenAfro,       true,  Female, 19, 22, 112, "african_f",     "WomanAfroAmerican"},
        {Body::WomenBrunette,   true,  Female, 20, 21, 112, "brunette_f",    "WomenCaucasian"},
        {Body::Asian,           true,  Male,   7,  12, 100, "asian_m",       "Asian"},
        {Body::WomanAsian,      true,  Female, 26, 27, 112, "asian_f",       "WomanAsina"},
        {Body::Coach,           false, Male,   0,  0,  100, Coaches()[0].Id, "CoachMan"},
        {Body::Coach_Woman,     false, Female, 0,  0,  112, Coaches()[1].Id, "CoachWoman"},
    };
    // clang-format on
    return skins;
}

// Counts the playable rows and takes that many from the front: 7 of the 9, rows 0 to 6. This is
// right only while they all stand before the others; a playable row added after the coaches would
// raise the count to 8 and let in a coach instead.
std::span<const CharacterSkinInfo> GameConfig::PlayableSkins() {
    // The coaches stand last.
    return CharSkins().first(std::ranges::count(CharSkins(), true, &CharacterSkinInfo::IsPlayable));
}

// An id is not a position: 3 and 4 are unused, so the item with id 5 stands at index 2. Items have
// to be found by their id.
std::span<const EquipmentItemData> GameConfig::Clothes() {
    using enum Gender;
    using enum EquipmentSlot;
    // clang-format off
    static constexpr ClothesRow rows[] = {
        {1,  "Shirt_Man_Blue",          "16",                     Top,    Male, 0x66B8E8, White},
        {2,  "Shirt_Man_White",         "17",                     Top,    Male},
        {5,  "Shirt_2_Man_White",       "8",                      Top,    Male},
        {6,  "Shirt_2_Man_WhiteOrange", "7",                      Top,    Male, White, 0xFF421E},
        {7,  "Shirt_3_Man_White",       "6",                      Top,    Male},
        {8,  "Sweater_Man_Dark-Green",  "14",                     Top,    Male, 0x2C5E47, 0x323117},
        {9,  "Sweater_Man_Grey",        "19",                     Top,    Male, 0xFFB814, 0xDBDBDB},
        {10, "Sweater_Man_White",       "12",                     Top,    Male, 0xFFE9DB, 0x653621},
        {11, "Sweater_Man_Yellow",      "13",                     Top,    Male, 0xFFD54E, 0x253458},
        {12, "Pants_Man_Brown",         "4",                      Bottom, Male, 0x8A8A8A, 0xC39653},
        {13, "Pants_Man_Dark-Grey",     "5",                      Bottom, Male, 0x2B2B2B, 0x45444E},
        {14, "Pants_Man_White",         "3",                      Bottom, Male, 0x5C5C5C, 0xFFF0D2},
        {15, "Pants_Man_White-Lined",   "11",                     Bottom, Male, 0xFFFFD8, 0xFFFFD8},
        {16, "Shorts_Man_Gray",         "18",                     Bottom, Male, 0x3C4552, White},
        {17, "Shorts_Man_White",        "15",                     Bottom, Male},
        {18, "Women_Full_dress_brown",  "women_full_dress_brown", Full,   Female},
        {19, "Women_Polo",              "1",                      Top,    Female},
        {20, "Women_Shirt_Colored",     "2",                      Top,    Female},
        {21, "Women_Skirt_White_1",     "10",                     Bottom, Female},
        {22, "Women_Skirt_White_2",     "9",                      Bottom, Female},
        {23, "Women_Full_dress_gray",   "women_full_dress_gray",  Full,   Female},
        {24, "Women_Full_dress_blue",   "women_full_dress_blue",  Full,   Female},
        {25, "Women_Full_dress_white",  "women_full_dress_white", Full,   Female},
        {26, "Woman Sweater",           "women_sweater",          Top,    Female, 0x12132E, 0x871212},
        {27, "Woman Skirt Yellow",      "women_skirt_yellow",     Bottom, Female, 0xFFB534, White},
        {28, "Woman_Shirt_White_1",     "woman_shirt_white_1",    Top,    Female},
        {29, "Woman_Skirt_White_3",     "woman_skirt_white_3",    Bottom, Female, 0x8A7056, White},
        {30, "Women_Full_Dress_2",      "woman_full_dress_2",     Full,   Female},
        {31, "Sweater_Coach",           "Sweater_Coach",          Top,    Male, White, White, {50, Currency::PremiumCoins}},
    };
    // clang-format on
    static const std::vector<EquipmentItemData> clothes(std::begin(rows), std::end(rows));
    // The vector is filled once from the rows and never resized, so pointers to its items, such as
    // those from GetTopClothesForPlayer, stay valid.
    return clothes;
}
