#include <gmock/gmock.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/Template.h"
#include "profile/controller/PlayerController.h"
#include "support/GameRig.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/windows/UIManager.h"

namespace {

using enum TutorialStepId;
using testing::ElementsAre;
using testing::IsEmpty;

/// Writes down what is asked of it, and does what the test has put in.
class ProbeStep : public TutorialBasicStep {
public:
    static inline std::vector<std::string> Calls;

    bool FailsWhileOpening = false, HasTarget = true, IsVetoed = false;
    engine::Event<> Trigger_E;

protected:
    void RegisterListener() override {
        WhileListening += Trigger_E.Connect([this] { Note("triggered"); });
    }
    bool FindStepTarget() override { return HasTarget; }
    bool StopStep() override { return IsVetoed; }
    engine::Routine Waiting() override {
        co_await engine::NextFrame();
        if (FailsWhileOpening) throw engine::Exception("No window");
    }
    void DoOpenStep() override { Note("open"); }
    void DoCloseStep(bool isSkipped) override { Note(isSkipped ? "skipped" : "closed"); }
    void OnAfterStepClose(bool) override { Note(Object().IsActive() ? "after, active" : "after"); }

private:
    void Note(std::string_view call) { Calls.push_back(StepName() + " " + std::string(call)); }
};
const engine::LayoutClass<ProbeStep> probeStepClass{"ProbeStep"};
const engine::StaticReset forgetCalls{[] { ProbeStep::Calls.clear(); }};

/// A manager with a few steps, and a player who is logged in.
class StepRig : public GameRig {
public:
    static constexpr const char* Offer = "ContinueTutorialMessageWindow";

    StepRig() {
        LoadStartScene();
        UIManager::LoadSceneNow({.Windows = {{.Name = Offer, .Layout = "Tutorial/ContinueTutorialMessageWindow"}}});
        Grid::PLC->PlayerData = std::make_shared<PlayerData>();
        engine::Template::FromText(R"(
            <Box class="TutorialManager">
              <Step name="Intro" class="ProbeStep" next="#ChooseName"/>
              <Step name="ChooseName" class="ProbeStep"/>
              <Step name="AdaptiveTryLob" class="ProbeStep" pause="true" tag="TriggerStepEvent"/>
              <Step name="AdaptiveSkillPoints" class="StepWithPauseWait" pause="true" pause-after="0.5"
                    tag="TriggerStepEvent"/>
            </Box>)")
            .Instantiate();
        Step(Intro);
    }

    static TutorialManager& Manager() { return *TutorialManager::Instance; }
    static ProbeStep& Step(TutorialStepId id) { return dynamic_cast<ProbeStep&>(*Manager().GetStepWithId(id)); }
    std::vector<std::string> CallsAfter(int frames) {
        Frames(frames);
        return std::exchange(ProbeStep::Calls, {});
    }
};

TEST(TutorialStep, TheNextOneOpensAfterItOnlyWhenItWasNotSkipped) {
    StepRig rig;
    ASSERT_TRUE(rig.Step(Intro).OpenStepRequest());
    EXPECT_FALSE(rig.Step(Intro).OpenStepRequest()) << "It was asked for already.";
    EXPECT_THAT(rig.CallsAfter(3), ElementsAre("Intro open"));

    rig.Step(Intro).CloseStepRequest();
    EXPECT_THAT(rig.CallsAfter(6), ElementsAre("Intro closed", "Intro after", "ChooseName open"));
    EXPECT_FALSE(rig.Step(Intro).OpenStepRequest()) << "It is inactive now.";
    rig.Step(ChooseName).SkipStep();

    rig.Step(Intro).ActivateStep();
    rig.Step(Intro).Open();
    rig.CallsAfter(20);
    rig.Step(Intro).SkipStep();
    EXPECT_THAT(rig.CallsAfter(20), ElementsAre("Intro skipped", "Intro after"));
    EXPECT_THAT(UI::FullScreenBlocker::GetActiveBlockers(), IsEmpty());
}

TEST(TutorialStep, WaitsForTheOpenOneInPollsOfAThirdOfASecond) {
    StepRig rig;
    rig.Step(AdaptiveTryLob).Open();
    rig.Frames(3);
    rig.Step(ChooseName).Open();  // time 0
    rig.Frames(7, 0.05);
    rig.Step(AdaptiveTryLob).CloseStepRequest();
    rig.Frames(4, 0.05);
    EXPECT_FALSE(rig.Step(ChooseName).IsStepOpened()) << "at 0.55 s";
    rig.Frames(3, 0.05);
    EXPECT_TRUE(rig.Step(ChooseName).IsStepOpened()) << "at 0.7 s";
}

TEST(TutorialStep, HoldsTheGameOnlyWhileItIsOpen) {
    StepRig rig;
    rig.Step(AdaptiveTryLob).Open();
    rig.Frames(3);
    EXPECT_EQ(engine::Time().Scale(), 0);
    engine::Clock::Hold pauseWindow = engine::Time().Pause("A window over the lesson");
    rig.Step(AdaptiveTryLob).CloseStepRequest();
    EXPECT_EQ(engine::Time().Scale(), 0);
    EXPECT_TRUE(rig.Step(AdaptiveTryLob).Object().IsActive());
    pauseWindow.Release();
    EXPECT_EQ(engine::Time().Scale(), 1);
}

TEST(TutorialStep, MayLetTheGameRunForAWhileBeforeItHoldsIt) {
    StepRig rig;
    TutorialBasicStep& step = *rig.Manager().GetStepWithId(AdaptiveSkillPoints);
    for (const bool isClosedEarly : {false, true}) {
        step.Open();
        rig.Frames(4, 0.05);
        ASSERT_TRUE(step.IsStepOpened());
        EXPECT_EQ(engine::Time().Scale(), 1);
        if (isClosedEarly) step.CloseStepRequest();
        rig.Frames(12, 0.05);
        EXPECT_EQ(engine::Time().Scale(), isClosedEarly ? 1 : 0);
        if (!isClosedEarly) step.CloseStepRequest();
        EXPECT_EQ(engine::Time().Scale(), 1);
    }
}

TEST(TutorialStep, WhateverEndsItsOpeningGivesThePlaceToOthers) {
    const struct {
        const char* ending;
        void (*prepare)(ProbeStep&);
        void (*end)(ProbeStep&);
    } cases[] = {
        {"an error", [](ProbeStep& step) { step.FailsWhileOpening = true; }, nullptr},
        {"no target", [](ProbeStep& step) { step.HasTarget = false; }, nullptr},
        {"disarmed", nullptr, [](ProbeStep& step) { step.DeactivateStep(); }},
        {"put away", nullptr, [](ProbeStep& step) { step.DisableStep(false); }},
        {"skipped by itself", nullptr, [](ProbeStep& step) { step.SkipStep(); }},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.ending);
        StepRig rig;
        ProbeStep& step = rig.Step(ChooseName);
        if (c.prepare) c.prepare(step);
        step.Open();
        if (c.end) c.end(step);
        rig.Frames(5);
        rig.TakeBugReports();
        EXPECT_FALSE(step.IsStepOpened());
        EXPECT_FALSE(TutorialManager::isOpenedStepsExist());
        EXPECT_THAT(UI::FullScreenBlocker::GetActiveBlockers(), IsEmpty());

        step.HasTarget = true;
        step.FailsWhileOpening = false;
        step.Open();
        rig.Frames(5);
        EXPECT_TRUE(step.IsStepOpened()) << "at the second try";
    }
}

TEST(TutorialStep, AVetoedOneKeepsThePlaceUntilItIsSkipped) {
    StepRig rig;
    rig.Step(AdaptiveTryLob).IsVetoed = true;
    rig.Step(AdaptiveTryLob).Open();
    rig.Frames(5);
    EXPECT_FALSE(rig.Step(AdaptiveTryLob).IsStepOpened());
    EXPECT_EQ(engine::Time().Scale(), 1);
    EXPECT_TRUE(TutorialManager::isOpenedStepsExist());
    rig.Manager().SkipAllOpenSteps();
    EXPECT_FALSE(TutorialManager::isOpenedStepsExist());
    EXPECT_THAT(rig.CallsAfter(5), ElementsAre("AdaptiveTryLob skipped"));
}

TEST(TutorialStep, HearsItsEventOnceHoweverOftenItIsEnabled) {
    StepRig rig;
    rig.Manager().ActivateTutorialSteps(Intro, ChooseName);
    rig.Manager().ActivateTutorialSteps(Intro, ChooseName);
    rig.Step(ChooseName).Trigger_E.Raise();
    EXPECT_THAT(rig.CallsAfter(0), ElementsAre("ChooseName triggered"));
}

TEST(TutorialStep, OnceItIsPutAwayTheProfileKeepsItSoUntilItIsArmedAgain) {
    StepRig rig;
    const int id = static_cast<int>(AdaptiveTryLob);
    rig.Step(AdaptiveTryLob).Open();
    rig.Frames(3);
    rig.Step(AdaptiveTryLob).DisableStepRequest();
    rig.Step(AdaptiveTryLob).CloseStepRequest();
    rig.Frames(5);
    EXPECT_TRUE(Grid::PLC->IsTutorialStepDisabled(id));
    EXPECT_FALSE(rig.Step(AdaptiveTryLob).OpenStepRequest());

    rig.Step(AdaptiveTryLob).ActivateStep();
    EXPECT_FALSE(Grid::PLC->IsTutorialStepDisabled(id));
    EXPECT_TRUE(rig.Step(AdaptiveTryLob).OpenStepRequest());
}

TEST(TutorialManager, ALoginOffersWhatIsLeftOfTheFirstRun) {
    const struct {
        const char* name;
        bool isCustomized, isSkilled;
        int matches, trainingPoints, skillPoints;
        bool isOffered;
    } cases[] = {
        {"named, and gone", false, false, 0, 0, 0, true},
        {"customized", true, false, 0, 1, 0, true},
        {"customized, and no training can be paid", true, false, 0, 0, 0, false},
        {"played", true, false, 1, 0, 1, true},
        {"played, and no point to spend", true, false, 1, 0, 0, false},
        {"all done", true, true, 1, 1, 1, false},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        StepRig rig;
        PlayerData& player = *Grid::PLC->PlayerData;
        player.Name = "Vera";
        player.Statistics.TrainingMatchesPlayed = c.matches;
        player.Currency.TrainingPoints = c.trainingPoints;
        player.Currency.SkillPoints = c.skillPoints;
        Grid::PLC->Hints().IsTutorialCustomizationComplete = c.isCustomized;
        Grid::PLC->Hints().IsTutorialSkillsComplete = c.isSkilled;
        rig.Manager().StartTutorial();
        EXPECT_EQ(UIManager::IsWindowOpened(rig.Offer), c.isOffered);
        EXPECT_EQ(TutorialManager::IsTutorialComplete, !c.isOffered);
        EXPECT_EQ(Grid::PLC->Hints().IsTutorialMatchComplete, c.matches > 0);
    }
}

}  // namespace
