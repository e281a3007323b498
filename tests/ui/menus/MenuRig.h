#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "profile/ScriptedCareer.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/windows/UIManager.h"

/// A scripted career, with hands for its windows. Nodes are looked for below the open window of that name.
struct MenuRig : ScriptedCareer {
    MenuRig() { Stored.Statistics.TrainingMatchesPlayed = 1; }

    /// Without the introduction or a hint in the way of the windows.
    void LogIn() {
        ScriptedCareer::LogIn();
        TutorialManager::Instance->SkipAllOpenSteps();
        TutorialManager::HintStepToOpen.reset();
        TutorialManager::Instance->SetEnabled(false);
        Rig.Frames(3);
    }

    template <class T> static T& Part(std::string_view window, std::string_view node) {
        const engine::Ref<UIWindow> opened = UIManager::GetOpenedWindow(window);
        const engine::Ref<engine::SceneObject> object = opened->Object().FindBelow(node);
        return *engine::Ref<T>(object->Get<T>());
    }

    bool Opens(std::string_view window) {
        return Rig.Until([&] { return UIManager::IsWindowOpened(window); }, 500);
    }

    /// Waits until it is offered.
    void Confirm(std::string_view window) {
        ASSERT_TRUE(Opens(window)) << window;
        auto& button = Part<engine::Button>(window, "_okButton");
        ASSERT_TRUE(Rig.Until([&] { return button.IsActiveAndEnabled(); }));
        button.OnSubmit();
        EXPECT_FALSE(UIManager::IsWindowOpened(window));
    }

    static void Deliver(std::string_view messages) {
        NotificationManager::ReadNotifications(Messages(messages), /*onStart*/ false);
    }
};
