#include <gmock/gmock.h>

#include "engine/base/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/controls/Button.h"
#include "support/UiRig.h"

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> heard;

struct Reporter : UiStateBehaviour {
    void OnEnter(UiAnimator&) override { heard.push_back("enter"); }
    void OnUpdate(UiAnimator&, float time) override { heard.push_back(Format("{0:0.0}", time)); }
    void OnExit(UiAnimator&) override { heard.push_back("exit"); }
};

const UiBehaviourClass<Reporter> reporterClass{"Reporter"};

UiAnimator& Animate(UiRig& ui, const std::string& states) {
    heard.clear();
    UiAnimator& animator = ui.Show(R"(<Screen name="root"><Panel name="p"/></Screen>)").Add<UiAnimator>();
    animator.SetMotion(
        std::make_shared<UiMotion>(UiMotion::From(LayoutNode::Parse("<Animator>" + states + "</Animator>", "test"))));
    return animator;
}

TEST(UiAnimator, AWindowOpensWhileTheGameIsPaused) {
    UiRig ui;
    const auto pause = Time().Pause("test");
    const SceneObject& window = ui.Show("<Window/>");
    EXPECT_EQ(window.Get<CanvasGroup>()->Opacity, 0);
    EXPECT_EQ(window.Get<RectTransform>()->Scale.x, 0.92f);

    ui.Frames(15);
    EXPECT_EQ(window.Get<UiAnimator>()->StateName(), "Shown");
    EXPECT_EQ(window.Get<CanvasGroup>()->Opacity, 1);
    EXPECT_EQ(window.Get<RectTransform>()->Scale.x, 1);
}

TEST(UiAnimator, ABehaviourSeesTheStartAndTheEndHoweverLongTheFrames) {
    for (const auto& [length, end] : {std::pair("0.5", "4.0"), std::pair("0", "3.0")}) {
        UiRig ui;
        const UiAnimator& animator = Animate(
            ui, Format(R"(<State name="A" length="{0}" next="B" behaviour="Reporter"/><State name="B"/>)", length));
        ui.Frames(3, 2);
        EXPECT_THAT(heard, ElementsAre("enter", "0.0", end, "exit"));
        EXPECT_EQ(animator.StateName(), "B");
    }
}

TEST(UiAnimator, TheExitComesAlsoWhenTheObjectGoes) {
    UiRig ui;
    SceneObject& object = Animate(ui, R"(<State name="A" length="9" behaviour="Reporter"/>)").Object();
    object.SetActive(false);
    object.SetActive(true);
    Destroy(object);
    ui.Frames(1);
    EXPECT_THAT(heard, ElementsAre("enter", "exit", "enter", "exit"));
}

TEST(UiAnimator, ATriggerWaitsForItsActivationAndItsCondition) {
    UiRig ui;
    UiAnimator& animator = Animate(ui, R"(<State name="Idle"/>
        <State name="Moving"><Track target="p" property="position" keys="0: 0 0; 0.1: 50 10"/></State>
        <Transition from="Idle" to="Moving" trigger="Show" parameter="Type" equals="2"/>
        <Transition from="Moving" to="Idle" at-end="true"/>)");
    animator.Object().SetActive(false);
    animator.SetTrigger("Show");
    ui.Frames(2);
    animator.Object().SetActive(true);
    ui.Frames(2);
    EXPECT_EQ(animator.StateName(), "Idle");

    animator.SetInt("Type", 2);
    ui.Frames(3);
    EXPECT_NEAR(ui.Get<RectTransform>("p").AnchoredPosition().x, 20, 0.01f);
    ui.Frames(10);
    EXPECT_EQ(ui.Get<RectTransform>("p").AnchoredPosition(), glm::vec2(50, 10));
    EXPECT_EQ(animator.StateName(), "Idle");
}

TEST(UiAnimator, FollowsTheStateOfAControl) {
    UiRig ui;
    UiAnimator& animator = Animate(ui, R"(<State name="Idle"/><State name="Off"/>
        <Transition to="Idle" trigger="Normal"/><Transition to="Off" trigger="Disabled"/>)");
    Button& button = animator.Object().Add<Button>([](Button& b) { b.Transition = ControlTransition::Animator; });
    button.SetInteractable(false);
    ui.Frames(3);
    EXPECT_EQ(animator.StateName(), "Off");
    button.SetInteractable(true);
    ui.Frames(1);
    EXPECT_EQ(animator.StateName(), "Idle");
}

TEST(UiAnimator, AMisspeltDefinitionIsAFault) {
    for (const char* states : {R"(<State name="A" behavior="Reporter"/>)", R"(<State name="A"/><Transtion to="A"/>)",
                               R"(<State name="A"/><Transition to="A" triger="Show"/>)",
                               R"(<State name="A"><Track proprety="scale" keys="0: 1"/></State>)"}) {
        UiRig ui;
        EXPECT_THROW(Animate(ui, states), LayoutError) << states;
    }
}

}  // namespace
}  // namespace engine
