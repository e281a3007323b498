#include <gmock/gmock.h>

#include <filesystem>

#include "core/text/LocalizationTable.h"
#include "data/catalogue/CatalogueCheck.h"
#include "data/catalogue/GameConfig.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "engine/ui/draw/UiSprite.h"
#include "support/GameRig.h"

using namespace Data;
using namespace testing;

namespace {

/// The errors of the shipped catalogue after a slip of the pen, and what the reader complained of.
std::vector<std::string> ErrorsWith(std::string_view right = "", std::string_view wrong = "") {
    const auto read = [&](std::string_view name) {
        std::string text = *engine::Resources::Load<engine::Resources::Text>(name);
        if (const std::size_t at = text.find(right); at != std::string::npos) text.replace(at, right.size(), wrong);
        return engine::Json::Parse(text);
    };

    std::vector<std::string> errors;
    engine::Connections listening;
    listening += engine::Log::AddHook([&](std::string_view text, auto, auto) { errors.emplace_back(text); });
    const GameData catalogue = GameData::Read(read("GameData"), read("TournamentSchedule"));
    std::ranges::copy(CatalogueCheck::FindErrors(catalogue), std::back_inserter(errors));
    std::ranges::copy(CatalogueCheck::FindMissingTexts(CatalogueCheck::KeysOf(catalogue)), std::back_inserter(errors));
    return errors;
}

}  // namespace

TEST(CatalogueCheck, TheCatalogueAndItsTextsHaveNoErrors) {
    GameRig rig;
    EXPECT_THAT(ErrorsWith(), IsEmpty());
}

TEST(CatalogueCheck, FindsWhatADesignerGetsWrong) {
    engine::TestRig rig;
    const struct {
        const char *right, *wrong, *error;
    } slips[] = {
        {R"("Id": 0,)", R"("Id": 99,)", "The default racket is missing"},
        {R"("Id": 112,)", R"("Id": 200,)", "The shoes of WomenAfro are missing"},
        {R"("Id": 5,)", R"("Id": 4,)", "Racket 4 is there twice"},
        {R"("Id": 101,)", R"("Id": 31,)", "Pair 31 has an id of the clothes"},
        {R"("PlayerLevel": 39)", R"("PlayerLevel": 41)", "Racket 37 can never be unlocked"},
        {R"("PlayerLevel": 39)", R"("Skills": [{"Skill": "Spin", "Value": 2}])", "Racket 37 can never be unlocked"},
        {R"("PremiumCoins"})", R"("None"})", "Racket 2 has a price in no currency"},
        {R"("PremiumCoins"})", R"("Gems"})", "does not fit"},
        {R"("Type": "Japan")", R"("Type": "Miami")", "Club Japan is missing"},
        {R"("Id": "unlimitedmonth")", R"("Id": "month")", "Product unlimitedmonth is missing"},
        {R"("Rackets": [8])", R"("Rackets": [80])", "unknown racket 80"},
        {R"("Id": "paris201810")", R"("Id": "paris")", "Run paris201810 is missing"},
        {R"("Id": "rome")", R"("Id": "roma")", "Run rome202605 has an unknown tournament"},
        {"racket.comet", "racket.comit", "racket.comit"},
    };
    for (const auto& slip : slips) {
        SCOPED_TRACE(slip.wrong);
        EXPECT_THAT(ErrorsWith(slip.right, slip.wrong), Contains(HasSubstr(slip.error)));
    }
}

TEST(CatalogueCheck, EveryTextThatCodeOrLayoutsAskForExists) {
    GameRig rig;
    const std::filesystem::path assets = engine::Resources::Root();
    std::set<std::string> keys;
    for (const auto& folder : {assets / ".." / "src", assets}) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            const auto type = file.path().extension();
            if (type != ".cpp" && type != ".h" && type != ".xml") continue;
            keys.merge(CatalogueCheck::KeysInSource(engine::Files::ReadText(file.path()).value()));
        }
    }

    EXPECT_THAT(keys, Contains("requirements.and"));  // the search did find the sources
    EXPECT_THAT(CatalogueCheck::FindMissingTexts(keys), IsEmpty());
}

TEST(CatalogueCheck, FindsTextsThatAreAskedForAndMissing) {
    GameRig rig;
    const std::string source = R"(
        LocalizationManager::Text("requirements.and") + LocalizationManager::Format("lost.format", 3);
        LocalizationManager::Text("ordsfx.1st", "lost.keyboard", "");
        LocalizationManager::Count("lost.count", 2) + LocalizationManager::Count("currency.coins", 2);
        LocalizationManager::Text("league.level." + level);
        <Text key="lost.label"/>)";

    EXPECT_THAT(CatalogueCheck::FindMissingTexts(CatalogueCheck::KeysInSource(source)),
                ElementsAre("lost.count.pl", "lost.count.sg", "lost.format", "lost.keyboard", "lost.label"));
}

TEST(CatalogueCheck, EveryActionHasItsPictogram) {
    engine::TestRig rig;
    for (const GameplayActionInfo& action : GameConfig::GameplayActions()) {
        if (action.IconPath.empty()) continue;
        EXPECT_TRUE(engine::UiSprite::Named("icons/actions/" + action.IconPath).Icon) << action.IconPath;
    }
}

TEST(CatalogueCheck, NoTwoAssetsAreOneFileWhereCaseDoesNotCount) {
    engine::TestRig rig;
    std::set<std::string> paths;
    for (const auto& file : std::filesystem::recursive_directory_iterator(engine::Resources::Root())) {
        std::string path = file.path().string();
        for (char& c : path) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
        EXPECT_TRUE(paths.insert(path).second) << file.path();
    }
}
