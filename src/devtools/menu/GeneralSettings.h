#pragma once

#include "core/util/IUIControlable.h"
#include "devtools/menu/ProfileAccess.h"
#include "engine/overlay/OverlayPanel.h"

namespace Data {
struct LocationInfo;
}

/// Switches of a match that have no panel of their own. Two of them are kept in the player's profile.
class GeneralSettings : public engine::OverlayPanel {
public:
    GeneralSettings();

    engine::overlay::Toggle DynamicSliceBlend{"Mix a late slice into the swing"};
    engine::overlay::Toggle FPSCounter{"Frame rate on the players' server"};
    engine::overlay::Toggle Announcements{"Call the score"};
    engine::overlay::Toggle AnnouncementsInReplay{"Banner in replays"};
    engine::overlay::Toggle ForceSaveFullRecordings{"Save full recordings (profile)"};
    engine::overlay::Toggle AgentLearningPositions{"Mark what the agent learns"};
    engine::overlay::Toggle JoystickMovePositionPrediction{"Mark where the stick leads"};
    engine::overlay::Toggle JoystickMovePoint{"Mark the stick's runs"};
    engine::overlay::Toggle ArcadeModeTester{"Arcade mode tester (profile)"};
    engine::overlay::Toggle WeakRecovery{"The opponent always recovers weakly"};
    engine::overlay::Toggle SwipeFiltering{"Mark the filtered swipe"};
    engine::overlay::Toggle ForceRecoveryDelay{"One delay for every agent's recovery"};
    engine::overlay::Field CustomRecoveryDelay{"Delay (s)"};
};

/// How the ball looks and spins.
class DeveloperGraphicOption : public engine::OverlayPanel {
public:
    DeveloperGraphicOption();

    engine::overlay::Toggle Trail{"Trail"}, Ball{"Ball"};
    engine::overlay::Toggle Spin{"Spin in every shot"};
    engine::overlay::Field Scale{"Size factor"};
};

/// Moves the sun over the loaded location. The next location has its own sun again.
class LightControllerUI : public engine::OverlayPanel, public IUIControlable {
public:
    struct LightControllerUIState : IModelState {
        float Longitude = 0, Time = 12;
    };

    LightControllerUI();

    void UpdateModel(const IModelState& state) override;
    void UpdateView(const IModelState& state) override;
    std::unique_ptr<IModelState> GetModelState() const override;

    engine::overlay::Slider Longitude{"Longitude", -180, 180, 0};
    engine::overlay::Slider Time{"Time", 6, 18, 12};

protected:
    void Refresh() override { ControlableExtentions::UpdateViewFromModel(*this); }
};

/// Moves the player's club to any location, whether they own it or not.
class ClubSwitcherUI : public engine::OverlayPanel {
public:
    ClubSwitcherUI();

    static void SwitchClub(const Data::LocationInfo* location);

    engine::overlay::Dropdown Location{"Location", {}, -1};
    engine::overlay::Button Switch{"Move there"};

protected:
    void OnShown() override;
    void Refresh() override { Switch.IsInteractable = CanTravel(); }
};
