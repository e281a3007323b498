#include "ui/menus/MenuRig.h"
#include "ui/menus/roadmap/RoadmapList.h"
#include "ui/menus/roadmap/RoadmapListItem.h"
#include "ui/menus/roadmap/RoadmapWindow.h"
#include "ui/player/details/UnlockDetailsWindows.h"

namespace UI::Roadmap {
namespace {

struct RoadmapInUse : MenuRig {
    void SetUp() override {
        LogIn();
        RoadmapWindow::Show();
        Rig.Frames(2);
    }
    static RoadmapList& List() { return Part<RoadmapList>(RoadmapWindow::WindowName, "_roadmapList"); }
    static RoadmapListItem* Row() {
        return dynamic_cast<RoadmapListItem*>(List().FindItemWithDataIndex(List().SelectedIndex()));
    }

    /// The cards that are selected on the way, to the end of the strip.
    std::vector<Unlockable> Walk(engine::MoveDirection direction) {
        std::vector<Unlockable> seen;
        for (int move = 0; move < 300 && Row(); ++move) {
            const UnlockableCard* card = Row()->SelectedCard();
            if (card && (seen.empty() || seen.back() != card->Data())) seen.push_back(card->Data());
            List().OnMove(direction);
            Rig.Frames(1);
        }
        return seen;
    }
};

TEST_F(RoadmapInUse, MovesVisitEveryCardFromEndToEndAndBack) {
    std::vector<Unlockable> all;
    for (const LevelInfo& row : GetRoadmapData(Player().Gender()))
        std::ranges::copy(row.Cards(), std::back_inserter(all));
    ASSERT_GT(all.size(), GameConfig::RacquetList().size());

    EXPECT_EQ(Walk(engine::MoveDirection::Right), all);
    std::ranges::reverse(all);
    EXPECT_EQ(Walk(engine::MoveDirection::Left), all);
}

TEST_F(RoadmapInUse, EachTimeItOpensAtThePlayersLevel) {
    Player().PlayerData->PlayerCharacterParams.Level = 20;
    for (int opening = 1; opening <= 3; ++opening) {
        SCOPED_TRACE(opening);
        UIManager::CloseWindow(RoadmapWindow::WindowName);
        Rig.Frames(60);
        RoadmapWindow::Show();
        Rig.Frames(3);
        const engine::RectTransform& view = List().ScrollRect()->Viewport();
        ASSERT_TRUE(Row());
        const engine::Rect row = Row()->Rectangle().BoundsIn(view);
        EXPECT_TRUE(row.Max().x > view.LocalRect().Min().x && row.Min().x < view.LocalRect().Max().x);
    }
}

TEST_F(RoadmapInUse, DetailsFollowTheSelectionAndTakeTheBackButtonFirst) {
    List().SetSelectedIndex(7);
    List().ScrollToSelection(/*immediate*/ true);
    Rig.Frames(2);
    EXPECT_TRUE(Row()->SelectedCard()->IsGrey());

    List().OnSubmit();
    EXPECT_TRUE(UIManager::IsWindowOpened("CreateClanDetailsWindow"));
    List().OnMove(engine::MoveDirection::Right);
    EXPECT_TRUE(UIManager::IsWindowOpened("AgentDetailsWindow"));
    EXPECT_FALSE(UIManager::IsWindowOpened("CreateClanDetailsWindow"));

    UIManager::Instance->HandleBackButton();
    EXPECT_FALSE(UI::Player::AreDetailsOpen());
    EXPECT_TRUE(UIManager::IsWindowOpened(RoadmapWindow::WindowName));
    UIManager::Instance->HandleBackButton();
    EXPECT_FALSE(UIManager::IsAnyWindowOpened());
}

}  // namespace
}  // namespace UI::Roadmap
