#include <gmock/gmock.h>

#include <numeric>

#include "engine/ui/events/EventSystem.h"
#include "support/AllocationCounter.h"
#include "support/UiRig.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/fitting/ScrollHelpers.h"
#include "ui/framework/lists/CardListItem.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/lists/VirtualListLayouts.h"
#include "ui/framework/lists/VirtualListView.h"

namespace {

using engine::Axis;
using engine::PadButton;

std::vector<int> Numbers(int count) {
    std::vector<int> numbers(count);
    std::iota(numbers.begin(), numbers.end(), 0);
    return numbers;
}

template <class List> List& ShowList(UiRig& ui, const std::string& xml, int count) {
    ui.Show("<Screen>" + xml + R"(<Button name="Below" width="300" bottom="0"/></Screen>)");
    List& list = ui.Get<List>("List");
    list.SetData(Numbers(count));
    list.Select();
    ui.Frames(1);
    return list;
}

void PushStick(UiRig& ui, engine::PadAxis axis, float value) {
    for (const float position : {value, 0.0f}) {
        engine::Input::Inject::Axis(UiRig::GamepadId, axis, position);
        ui.Frames(1);
    }
}

TEST(ListView, AStepAlongARowBringsTheItemAndHalfAGapIntoView) {
    UiRig ui;
    auto& list = ShowList<UI::ListView>(ui, R"(<List name="List" style="sideways" size="300 50">
        <Row gap="20" padding="0 100 0 40"><RowItem name="_itemTemplate" template="true" width="100"/></Row></List>)",
                                        9);
    ASSERT_FLOAT_EQ(list.Content().Size().x, 1200);
    list.SetSelectedIndex(7);

    PushStick(ui, engine::PadAxis::LeftX, 1);
    EXPECT_EQ(*list.SelectedValue<int>(), 8);
    EXPECT_NEAR(list.ScrollRect()->Position(Axis::X), (1100 + 10 - 300) / 900.0f, 1e-3);
}

TEST(ListView, TheStickGoesRoundAColumnAndThePadLeavesAtItsEnd) {
    UiRig ui;
    auto& list = ShowList<UI::ListView>(ui, R"(<List name="List" size="300 100">
        <Column><RowItem name="_itemTemplate" template="true"/></Column></List>)",
                                        4);
    ui.Tap(list.Items()[0]->Rectangle().ScreenRect().Center());
    PushStick(ui, engine::PadAxis::LeftY, 1);
    EXPECT_EQ(list.SelectedIndex(), 3);
    EXPECT_EQ(list.ScrollRect()->Position(Axis::Y), 0);

    ui.Hit(PadButton::DPadUp);
    EXPECT_EQ(list.SelectedIndex(), 2);
    int clicked = -1;
    const auto listener =
        list.ItemClicked.Connect([&](const UI::ListItemEventArgs& row) { clicked = row.Data<int>(); });
    ui.Hit(PadButton::Action1);
    EXPECT_EQ(clicked, 2);

    ui.Hit(PadButton::DPadDown);
    ui.Hit(PadButton::DPadDown);
    EXPECT_EQ(engine::EventSystem::Current().Selected(), &ui.Object("Below"));

    list.SetSelectedIndex(9);
    EXPECT_EQ(list.SelectedIndex(), -1);
}

TEST(ListView, LeadsToTheControlThatItIsGivenWhileThatCanBeUsed) {
    UiRig ui;
    auto& list = ShowList<UI::ListView>(ui, R"(<Button name="Given" size="50" left="0" top="0"/>
        <List name="List" size="300 100"><Column><RowItem name="_itemTemplate" template="true"/></Column></List>)",
                                        2);
    auto& given = ui.Get<engine::Selectable>("Given");
    list.NeighbourDown = &given;
    EXPECT_EQ(list.FindNeighbour(engine::MoveDirection::Down), &given);
    given.SetInteractable(false);
    EXPECT_EQ(list.FindNeighbour(engine::MoveDirection::Down), &ui.Get<engine::Selectable>("Below"));
}

TEST(ScrollRectHandler, KnowsThatItsViewWasDragged) {
    UiRig ui;
    ui.Show(R"(<Screen><ScrollView name="View" class="ScrollRectHandler" style="sideways" size="300 50">
        <Panel size="900 50"/></ScrollView></Screen>)");
    auto& handler = ui.Get<ScrollRectHandler>("View");
    auto& view = ui.Get<engine::ScrollView>("View");
    EXPECT_TRUE(handler.GetDragEx());
    EXPECT_FALSE(handler.GetDragEx());

    view.Start(UI::ListView::ForceSetHorizontalNormalizedPosition(engine::Ref(&view), 0.5f));
    EXPECT_EQ(view.Position(Axis::X), 0);
    ui.Frames(1);
    EXPECT_FLOAT_EQ(view.Position(Axis::X), 0.5f);
    EXPECT_FALSE(handler.IsDragging());

    ui.Press({400, 225});
    ui.MoveMouse({440, 225});
    EXPECT_TRUE(handler.IsDragging());
    EXPECT_LT(view.Position(Axis::X), 0.5f);
}

TEST(ListView, ASingleSelectionKeepsTheFirstOfSeveral) {
    UiRig ui;
    auto& list = ShowList<UI::ListView>(ui, R"(<List name="List" size="300 100" selection-mode="Multiple">
        <Column><RowItem name="_itemTemplate" template="true"/></Column></List>)",
                                        4);
    for (const int row : {2, 0, 3}) list.Selection().Add(*list.Items()[row]);
    EXPECT_EQ(list.Selection().Count(), 3);

    list.SetSelectionMode(UI::ListSelectionMode::Single);
    EXPECT_EQ(list.Selection().Count(), 1);
    EXPECT_EQ(list.SelectedItem(), list.Items()[2]);
    EXPECT_FALSE(list.Items()[0]->IsSelected());
}

TEST(ListViewSelection, EveryChangeTellsTheItemsAndTheList) {
    UiRig ui;
    auto& list = ShowList<UI::ListView>(ui, R"(<List name="List" size="300 100" selection-mode="Multiple">
        <Column><RowItem name="_itemTemplate" template="true"/></Column></List>)",
                                        4);
    std::vector<int> told;
    const auto listener = list.SelectionChanged.Connect(
        [&](const UI::ListItemEventArgs& args) { told.push_back(args.Item ? args.Item->DataIndex : -1); });
    UI::ListViewSelection& selection = list.Selection();
    const auto& items = list.Items();

    selection.Add(*items[2]);
    selection.Insert(0, *items[1]);
    EXPECT_EQ(list.SelectedIndex(), 1);
    selection.Replace(0, *items[3]);
    EXPECT_FALSE(items[1]->IsSelected());
    EXPECT_EQ(selection.IndexOf(*items[2]), 1);
    EXPECT_FALSE(selection.Remove(*items[0]));
    EXPECT_TRUE(selection.Remove(*items[3]));
    selection.Clear();
    EXPECT_FALSE(items[2]->IsSelected());
    EXPECT_THAT(told, testing::ElementsAre(2, 1, 3, -1, -1));
}

constexpr const char* LongColumn =
    R"(<VirtualColumn name="List" size="300 300" item-size="64" spacing="6" pool-size="7">
    <RowItem name="_itemTemplate" template="true"/></VirtualColumn>)";

TEST(VirtualListView, AColumnJumpsOnceToShowAnItemWhole) {
    UiRig ui;
    auto& list = ShowList<UI::VirtualListView>(ui, LongColumn, 20);
    list.SetSelectedIndex(10);
    for (int request = 0; request < 2; ++request) {
        list.ScrollToSelection(/*immediate*/ true);
        ui.Frames(1);
        EXPECT_NEAR(list.ScrollRect()->Position(Axis::Y), 0.5755f, 1e-3);
    }
    EXPECT_TRUE(list.FindItemWithDataIndex(10)->IsSelected());

    list.SetSelectedIndex(0);
    list.ScrollToSelection(/*immediate*/ false);
    ui.Frames(100);
    EXPECT_EQ(list.ScrollRect()->Position(Axis::Y), 1);
    EXPECT_FALSE(ui.Get<UI::AbstractVirtualListLayout>("List").TargetItemIndex());

    const engine::Rect view = ui.Area("List");
    ui.Tap(glm::vec2(view.Center().x, view.Y + 10));  // the last row, of which only the top is seen
    ui.Frames(100);
    EXPECT_LT(list.ScrollRect()->Position(Axis::Y), 1);
}

TEST(VirtualListView, TenThousandRowsScrollWithoutGapsOrAllocations) {
    UiRig ui;
    auto& list = ShowList<UI::VirtualListView>(ui, LongColumn, 10'000);
    list.ScrollRect()->Jump({0, 7000});
    ui.Frames(2);

    const AllocationCounter allocations;
    int gaps = 0;
    for (int offset = 7033; offset < 14000; offset += 33) {
        list.ScrollRect()->Jump({0, 33});
        for (int row = offset / 70 + 1; row <= (offset + 300) / 70; ++row)
            gaps += list.FindItemWithDataIndex(row) == nullptr;
    }
    EXPECT_EQ(allocations.Count(), 0);
    EXPECT_EQ(gaps, 0);
}

TEST(VirtualListView, APickerGoesRoundItsEndAndACardTurnsBackWhenItGetsOtherData) {
    UiRig ui;
    auto& list = ShowList<UI::VirtualListView>(ui, R"(<VirtualPicker name="List" size="300 100">
        <FlipCard name="_itemTemplate" template="true"><CardSide name="Front"/><CardSide name="Back"/></FlipCard>
        </VirtualPicker>)",
                                               8);
    list.SetSelectedIndex(0);
    list.ScrollToSelection(/*immediate*/ true);
    ui.Frames(1);
    PushStick(ui, engine::PadAxis::LeftX, -1);
    ui.Frames(70);
    auto& card = dynamic_cast<UI::CardItem&>(*engine::Ref(list.FindItemWithDataIndex(7)));
    EXPECT_TRUE(card.IsSelected());
    EXPECT_EQ(card.DisplayIndex, -1);
    EXPECT_NEAR(card.Rectangle().ScreenRect().Center().x, 400, 0.1);

    ui.Hit(PadButton::Action4);
    EXPECT_TRUE(card.IsFlipped() && !list.ScrollRect()->IsEnabled() && UI::FullScreenBlocker::IsActive());
    ui.Frames(30);  // it has turned
    ui.Hit(engine::Key::Escape);
    EXPECT_FALSE(card.IsFlipped());

    ui.Frames(30);
    ui.Hit(PadButton::Action4);
    list.SetData(Numbers(8));
    EXPECT_TRUE(!card.IsFlipped() && list.ScrollRect()->IsEnabled());
}

TEST(CardItem, TurnsOverWithoutChangingAListThatIsAsLargeAsItsCards) {
    UiRig ui;
    auto& list = ShowList<UI::ListView>(ui, R"(<List name="List" style="sideways" x="0" y="0" height="100"><Row gap="0">
        <FlipCard name="_itemTemplate" template="true" width="150"><CardSide name="Front"/><CardSide name="Back"/></FlipCard>
        </Row></List>)",
                                        2);
    dynamic_cast<UI::CardItem&>(*list.Items()[0]).OnInfoButtonClicked();
    ui.Frames(60);
    EXPECT_FALSE(list.ScrollRect()->IsEnabled());
    EXPECT_EQ(list.Rectangle().Size().x, 300);
}

}  // namespace
