#include <gmock/gmock.h>

#include "core/session/StartScene.h"
#include "core/text/LocalizationManager.h"
#include "engine/platform/Screen.h"
#include "engine/storage/Prefs.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/events/EventSystem.h"
#include "support/GameRig.h"
#include "support/Languages.h"
#include "support/UiRig.h"
#include "support/WindowCheck.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/lists/CardListItem.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/screens/start/LoadingScreen.h"
#include "ui/screens/start/LoadingTips.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;

const engine::SceneObject* FindShown(std::string_view name) {
    if (const UIWindow* window = UIManager::GetOpenedWindow(name)) return &window->Object();
    return UI::UIScreen::CurrentScreenId() == name ? &UI::UIScreen::CurrentScreen()->Object() : nullptr;
}

/// A special offer has two more cards on its back.
bool TurnCardsOver(const engine::SceneObject& window) {
    const std::vector<UI::CardItem*> cards = window.GetAllInChildren<UI::CardItem>();
    for (UI::CardItem* card : cards) {
        card->OnInfoButtonClicked();
        for (const engine::Button* side : card->Object().GetAllInChildren<engine::Button>()) {
            if (side->Object().Name == "Front") engine::EventSystem::Current().SimulateClick(side->Object());
        }
    }
    return !cards.empty();
}

/// A missing key is a bug report, which fails the test too.
void CheckSample(const std::string& name, const UI::WindowSample::Shower& show, Language language) {
    GameRig rig;
    LocalizationManager::SetCurrentLanguage(language);
    engine::Screen::SetSize(WindowCheck::ScreenSizes[0]);
    LoadStartScene();
    UIManager::LoadSceneNow();
    show();
    rig.Frames(10, 0.3);  // until the results of matches have shown everything
    EXPECT_TRUE(rig.Until([] { return !UI::FullScreenBlocker::IsActive(); }, 500)) << "It never takes input.";

    const engine::SceneObject* window = FindShown(UI::WindowSample::WindowOf(name));
    ASSERT_TRUE(window) << "The sample does not show the window of its name.";
    for (const glm::ivec2& size : WindowCheck::ScreenSizes) {
        engine::Screen::SetSize(size);
        rig.Frames(2);
        EXPECT_THAT(WindowCheck::FaultsOf(*window), IsEmpty()) << size.x << " x " << size.y;
    }
    WindowCheck::ShowLongestTexts(*window);
    rig.Frames(2);
    EXPECT_THAT(WindowCheck::FaultsOf(*window), IsEmpty()) << "with the longest names";
    if (TurnCardsOver(*window)) {
        rig.Frames(10, 0.1);
        WindowCheck::ShowLongestTexts(*window);
        rig.Frames(2);
        EXPECT_THAT(WindowCheck::FaultsOf(*window), IsEmpty()) << "on the backs of the cards";
    }

    UIManager::ClosePUI(/*closeScreen*/ true);
    rig.Until([] { return !UI::FullScreenBlocker::IsActive(); }, 100);
    EXPECT_THAT(UI::FullScreenBlocker::GetActiveBlockers(), IsEmpty()) << "after closing";
}

/// Texts differ in length, so every language is tried that has tables of its own.
class EveryWindow : public testing::TestWithParam<LanguageInfo> {};

TEST_P(EveryWindow, FitsEveryScreenAndCanBeWorked) {
    for (const auto& [name, show] : UI::WindowSample::All()) {
        SCOPED_TRACE("./play --picture window --name " + name);
        EXPECT_NO_THROW(CheckSample(name, show, GetParam().Language));
    }
}

TEST_P(EveryWindow, HasRoomForEveryTipWhileItLoads) {
    GameRig rig;
    LocalizationManager::SetCurrentLanguage(GetParam().Language);
    engine::Prefs::SetInt("settings.ui.loadingtip", 1);
    engine::Screen::SetSize({800, 600});
    for (std::size_t i = 0; i < LoadingTips::AllTips().size(); ++i) {
        LoadingScreen::Show(/*showTip*/ true);
        rig.Frames(2);
        EXPECT_THAT(WindowCheck::FaultsOf(LoadingScreen::Instance->Object()), IsEmpty());
        LoadingScreen::Hide();
    }
}

INSTANTIATE_TEST_SUITE_P(Languages, EveryWindow, testing::ValuesIn(LanguagesWithTables()),
                         [](const auto& tested) { return std::string(tested.param.Code); });

TEST(EveryLayoutOfTheIndex, HasKeysInsteadOfWordsUnlessItIsForDevelopers) {
    const UI::WindowIndex index = UI::WindowIndex::Load();
    for (const auto* entries : {&index.Windows, &index.Screens, &index.Fixtures}) {
        for (const UI::WindowIndex::Entry& entry : *entries) {
            if (entry.Layout.starts_with("Developer/")) continue;
            EXPECT_THAT(WindowCheck::WordsIn(entry.Layout), IsEmpty());
        }
    }
    EXPECT_THAT(WindowCheck::WordsIn("Samples/GalleryDialog"), testing::Contains(HasSubstr("Reset your skills?")));
}

TEST(WindowCheck, FindsEachKindOfFault) {
    const struct {
        const char *content, *fault;
    } cases[] = {
        {R"(<Text size="30 20" text="Far too long a text"/>)", "is cut"},
        {R"(<Row size="100 10"><Text height="22" text="Tall"/></Row>)", "leaves its box"},
        {R"(<Icon sprite="error"/>)", "lacks its picture"},
        {R"(<Button width="50" right="-20"/>)", "outside the screen"},
        {R"(<Button width="50"/><Panel hit="true"/>)", "lies under"},
        {R"(<Button width="50" left="0"/><Button width="50" left="40"/>)", "lies on"},
        {R"(<Button width="50" navigation="explicit"/><Button width="50" left="0"/>)", "gamepad's reach"},
    };
    for (const auto& c : cases) {
        UiRig ui;
        const engine::SceneObject& screen = ui.Show(std::string("<Screen>") + c.content + "</Screen>");
        EXPECT_THAT(WindowCheck::FaultsOf(screen), testing::ElementsAre(HasSubstr(c.fault))) << c.content;
    }
}

}  // namespace
