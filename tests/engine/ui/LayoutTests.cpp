#include <gmock/gmock.h>

#include "engine/base/Format.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/LayoutPass.h"
#include "support/UiRig.h"

namespace engine {
namespace {

MATCHER_P4(Is, x, y, width, height, "") {
    *result_listener << Format("which is {0}, {1}, {2} x {3}", arg.X, arg.Y, arg.Width, arg.Height);
    return glm::distance(glm::vec4(arg.Min(), arg.Size()), glm::vec4(x, y, width, height)) < 0.01f;
}

TEST(Canvas, IsAlways450HighAndItsCornersAreScreenPixels) {
    UiRig ui;
    ui.Show(R"(<Screen name="root"><Box name="a" left="10" bottom="10" size="100 50"/></Screen>)");

    Screen::SetSize({1920, 1080});
    EXPECT_THAT(ui.Get<RectTransform>("root").LocalRect(), Is(-400, -225, 800, 450));
    const glm::vec3 corners[] = {{24, 24, 0}, {24, 144, 0}, {264, 144, 0}, {264, 24, 0}};
    for (int i = 0; i < 4; ++i)
        EXPECT_LT(glm::distance(ui.Get<RectTransform>("a").WorldCorners()[i], corners[i]), 0.01f);

    Screen::SetSize({2560, 1080});
    EXPECT_NEAR(ui.Get<RectTransform>("root").Size().x, 1066.7f, 0.05f);
    Screen::SetSize({1000, 1000});
    EXPECT_THAT(ui.Get<RectTransform>("root").LocalRect(), Is(-400, -400, 800, 800));
}

TEST(RectTransform, AnchorsOffsetsAndPositionsAreViewsOfOneRectangle) {
    UiRig ui;
    ui.Show(R"(<Screen><Box left="100" bottom="100" size="400 200"><Box name="a"/></Box></Screen>)");
    RectTransform& rect = ui.Get<RectTransform>("a");
    rect.SetAnchors({0.25f, 0}, {0.75f, 0.5f});
    rect.SetPivot({0, 1});
    rect.SetSizeDelta({20, -10});
    rect.SetAnchoredPosition({5, 7});

    EXPECT_THAT(rect.ScreenRect(), Is(205, 117, 220, 90));
    EXPECT_EQ(rect.OffsetMin(), glm::vec2(5, 17));
    EXPECT_EQ(rect.OffsetMax(), glm::vec2(25, 7));
    EXPECT_EQ(rect.LocalPosition(), glm::vec2(105, 107));

    rect.SetSize(Axis::X, 50);
    EXPECT_EQ(rect.SizeDelta().x, -150);
    rect.SetScreenPosition({300, 300});
    EXPECT_THAT(rect.ScreenRect(), Is(300, 210, 50, 90));
}

TEST(RectTransform, ANewParentKeepsTheLayoutOrThePlaceOrIsFilled) {
    using enum RectTransform::Reparent;
    const std::pair<RectTransform::Reparent, Rect> cases[] = {
        {KeepLayout, {220, 220, 60, 40}}, {KeepPlace, {10, 10, 30, 20}}, {Fill, {200, 200, 200, 200}}};
    for (const auto& [how, area] : cases) {
        UiRig ui;
        ui.Show(R"(<Screen><Box name="a" left="10" bottom="10" size="30 20"/>
                           <Box name="b" left="200" bottom="200" size="100" scale="2"/></Screen>)");
        ui.Get<RectTransform>("a").SetParent(ui.Get<RectTransform>("b"), how);
        EXPECT_THAT(ui.Area("a"), Is(area.X, area.Y, area.Width, area.Height));
    }
}

TEST(RectTransform, APivotOfTheLayoutMovesNothingAndOutlastsANewSize) {
    for (const char* place : {R"(inset="10 20")", R"(right="10" y="5" size="40")", R"(left="10" top="10")"}) {
        SCOPED_TRACE(place);
        UiRig ui;
        ui.Show(
            Format(R"(<Screen><Text name="a" text="Ace" {0}/><Text name="b" text="Ace" pivot="0.25 0" {0}/></Screen>)",
                   place));
        for (const char* name : {"a", "b"}) ui.Get<RectTransform>(name).SetHeight(30);
        const Rect plain = ui.Area("a");
        EXPECT_THAT(ui.Area("b"), Is(plain.X, plain.Y, plain.Width, plain.Height));
        EXPECT_EQ(ui.Get<RectTransform>("b").Pivot(), glm::vec2(0.25f, 0));
    }
}

TEST(LayoutGroup, PlacesItsMembers) {
    const struct {
        const char *group, *members;
        Rect a;
    } cases[] = {
        {"Row", R"(<Box size="30"/><Box name="a" size="20"/>)", {38, 40, 20, 20}},
        {R"(Row justify="End" align="Start" padding="5")", R"(<Box name="a" size="20"/>)", {175, 75, 20, 20}},
        {R"(Row justify="Stretch")", R"(<Box size="20"/><Box name="a" size="20"/><Box size="20"/>)", {90, 40, 20, 20}},
        {R"(Row gap="0")", R"(<Box size="20"/><Space/><Box name="a" grow="2" self="Stretch"/>)", {80, 0, 120, 100}},
        {"Row", R"(<Box size="30" active="false"/><Box size="30" top="0"/><Box name="a" size="20"/>)", {0, 40, 20, 20}},
        {"Column", R"(<Box size="30"/><Row name="a" padding="2"><Box size="10"/></Row>)", {0, 48, 200, 14}},
        {R"(Grid columns="3" gap="10")", R"(<Box size="30"/><Box/><Box/><Box/><Box name="a"/>)", {70, 30, 60, 30}},
        {R"(Box layout="picker" gap="10")", R"(<Box size="40"/><Box name="a" size="20"/>)", {430, 40, 20, 20}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.members);
        UiRig ui;
        ui.Show(Format(R"(<Screen><{0} left="0" bottom="0" size="200 100">{1}</{2}></Screen>)", c.group, c.members,
                       Split(c.group, ' ')[0]));
        EXPECT_THAT(ui.Area("a"), Is(c.a.X, c.a.Y, c.a.Width, c.a.Height));
    }
}

TEST(LayoutGroup, AListThatIsClearedAndRefilledIsRightInTheSameCall) {
    UiRig ui;
    ui.Show(R"(<Screen><Column name="list" top="0" gap="0"><Box height="30"/><Box height="30"/></Column></Screen>)");
    EventLog resized(ui.Get<RectTransform>("list").SizeChanged_E);

    for (SceneObject& row : ui.Object("list").Children()) Destroy(row);
    Template::FromText(R"(<Box name="new" height="20"/>)").Instantiate(&ui.Object("list"));
    EXPECT_THAT(ui.Area("new"), Is(0, 430, 800, 20));
    EXPECT_THAT(ui.Area("list"), Is(0, 430, 800, 20));
    ui.Frames(2);
    EXPECT_EQ(resized.Count(), 1);
}

TEST(LayoutPass, ADialogGrowsWithItsSentenceAlsoIfThatChangedWhileHidden) {
    UiRig ui;
    SceneObject& root = ui.Show(
        R"(<Screen><Panel name="dialog" style="dialog"><Text name="t" style="sentence" text="Short."/></Panel></Screen>)");
    EXPECT_EQ(ui.Area("dialog").Height, 40 + 22);

    root.SetActive(false);
    ui.Get<Text>("t").Set("All 214 points come back to you. Every skill starts again at 1.");
    root.SetActive(true);
    EXPECT_EQ(ui.Area("dialog").Height, 40 + 2 * 22);

    ui.Get<RectTransform>("dialog").SetWidth(700);
    EXPECT_EQ(ui.Area("dialog").Height, 40 + 22);
}

TEST(LayoutPass, NothingIsLaidOutThatDidNotChange) {
    UiRig ui;
    SceneObject& window = Template::Load("Samples/PlayerGear").Instantiate();
    ui.Frames(30);
    const int settled = LayoutPass::Current().ArrangeCount();
    ui.Frames(10);
    EXPECT_EQ(LayoutPass::Current().ArrangeCount(), settled);

    ui.Tap("Button");
    window.GetInChildren<Text>()->SetColor(Color::Red);
    EXPECT_LE(LayoutPass::Current().ArrangeCount(), settled + 2) << "only the ring that has appeared";
}

TEST(LayoutPass, GivesUpOnALayoutThatNeverRests) {
    struct Restless : UiComponent {
        int Calls = 0;
        void Arrange(Axis axis) override {
            if (axis == Axis::X) return;
            ++Calls;
            Rectangle().SetLayoutDirty();
        }
    };
    UiRig ui;
    const Restless& restless = ui.Show("<Screen/>").Add<Restless>();
    LayoutPass::Current().Run();
    EXPECT_EQ(restless.Calls, 8);
}

TEST(Text, ShrinksThenWrapsThenIsCut) {
    UiRig ui;
    ui.Show(R"(<Screen><Text name="t" font="button" text="Start the next match" x="0" y="0"/></Screen>)");
    Text& text = ui.Get<Text>("t");
    const float width = text.Rectangle().Size().x;

    const struct {
        float room, height, scale;
        std::size_t lines;
        bool isCut;
    } cases[] = {
        {1, 40, 1, 1, false}, {0.91f, 40, 0.9f, 1, false}, {0.7f, 40, 0.85f, 2, false}, {0.7f, 20, 0.85f, 1, true}};
    for (const auto& c : cases) {
        text.Rectangle().SetSizeDelta({width * c.room, c.height});
        const Text::Fit fit = text.Fitted();
        EXPECT_EQ(std::tuple(fit.Scale, fit.Lines.size(), fit.Lines.back().IsCut),
                  std::tuple(c.scale, c.lines, c.isCut));
    }
}

TEST(Text, ShrinksFurtherBeforeItBreaksAWord) {
    UiRig ui;
    ui.Show(R"(<Screen><Text name="t" font="button" x="0" y="0"/></Screen>)");
    Text& text = ui.Get<Text>("t");
    const auto fitInto = [&text](const char* words, float shareOfWidth) {
        text.Set(words);
        text.Rectangle().SetSizeDelta({text.Shaped().Width() * shareOfWidth, 60});
        const Text::Fit fit = text.Fitted();
        return std::pair(fit.Scale, fit.Lines.size());
    };
    EXPECT_EQ(fitInto("Aufschlaggenauigkeit", 0.76f), std::pair(0.75f, std::size_t{1}));
    EXPECT_EQ(fitInto("Aufschlag-Genauigkeit", 0.6f), std::pair(0.85f, std::size_t{2}));
    EXPECT_EQ(fitInto("Aufschlaggenauigkeit", 0.3f).first, 0.7f);
}

TEST(Text, LeavesNoWordAloneInTheLastLineUnlessItIsBeingTyped) {
    const struct {
        const char* attributes;
        bool isEven;
    } cases[] = {{R"(text-align="center")", true}, {R"(text-align="left")", true}, {R"(markup="false")", false}};
    for (const auto& c : cases) {
        UiRig ui;
        ui.Show(std::string(
                    R"(<Screen><Text name="t" wrap="true" text="Log in to see which friends play too" x="0" y="0" )") +
                c.attributes + "/></Screen>");
        Text& text = ui.Get<Text>("t");
        text.Rectangle().SetSizeDelta({text.Shaped().Width() * 0.95f, 60});
        const std::vector<ShapedText::Line> lines = text.Fitted().Lines;
        ASSERT_EQ(lines.size(), 2u);
        EXPECT_EQ(lines[1].Width > lines[0].Width * 0.6f, c.isEven) << c.attributes;
    }
}

}  // namespace
}  // namespace engine
