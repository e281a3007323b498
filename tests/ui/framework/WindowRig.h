#pragma once

#include "engine/ui/files/Template.h"
#include "support/UiRig.h"
#include "ui/framework/windows/UIManager.h"

/// A UiRig with the scene "PUI", which has three more windows: "A", "B" and "C" are plain message boxes.
class WindowRig : public UiRig {
public:
    WindowRig() {
        UI::WindowIndex index = UI::WindowIndex::Load();
        for (const char* name : {"A", "B", "C"})
            index.Windows.push_back({.Name = name, .Layout = "Dialogs/MessageBox"});
        UIManager::LoadSceneNow(std::move(index));
    }

    /// A control of a window of the index.
    static glm::vec2 CenterOf(std::string_view window, std::string_view control) {
        return UIManager::GetWindow(window)
            ->Object()
            .FindBelow(control)
            ->Get<engine::RectTransform>()
            ->ScreenRect()
            .Center();
    }
};
