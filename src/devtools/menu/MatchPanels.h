#pragma once

#include "core/util/IUIControlable.h"
#include "devtools/files/PanelMenu.h"
#include "devtools/menu/ProfileAccess.h"

/// Raises both characters' skills for the matches to come.
class GlobalCharacterParametrsModifierUI : public engine::OverlayPanel {
public:
    GlobalCharacterParametrsModifierUI();

    engine::overlay::Toggle IsModifying{"Change the skills"}, UseCap{"Up to each skill's cap"};
    engine::overlay::Field BottomAmount{"Bottom"}, TopAmount{"Top"};
    engine::overlay::Label Amounts;

protected:
    void Refresh() override;

private:
    void UpdateValues();
};

/// Lets the developer's matches run fast, as the server's worker plays them. The choice is kept for the next start.
class MatchSimulationUI : public engine::OverlayPanel, public IUIControlable {
public:
    struct MatchSimulationUIState : IModelState {
        bool IsMatchSimulation = false, IsUSeCameraInSimulation = true;
        float SimulationTimeScale = 3;
    };

    MatchSimulationUI();

    void UpdateModel(const IModelState& state) override;
    void UpdateView(const IModelState& state) override;
    std::unique_ptr<IModelState> GetModelState() const override;

    engine::overlay::Toggle IsSimulating{"Simulate matches"}, UseCamera{"With a picture"};
    engine::overlay::Slider TimeScale{"Speed", 1, 20, 3};
    engine::overlay::Button FastTestMatch{"Play the next league match"};

protected:
    void Refresh() override;

private:
    void OnChanged();
};

/// Types and sends a bug report. The game is paused meanwhile, and stays so.
class BugReportUI : public engine::OverlayPanel {
public:
    BugReportUI();

    /// None before the developers' tools are open.
    static BugReportUI* Instance() { return _instance; }
    void OpenWindow() { SetShown(true); }

    engine::overlay::Field Text{"Report"};
    engine::overlay::Button BallData{"Add the ball's data"}, Send{"Send"};
    engine::overlay::Label Status;

    ~BugReportUI() override { _instance = nullptr; }

protected:
    void OnShown() override;
    void OnHidden() override;

private:
    static inline BugReportUI* _instance = nullptr;
};

/// A summary of the match for a bug report or a colleague; of a replay, what was recorded with it.
class MatchInfoMenuUI : public PanelMenu {
public:
    MatchInfoMenuUI();

    /// For a recording that is about to be played.
    void SetData(std::string_view text, std::string_view link);
    static std::string GetData();

    engine::overlay::Label Summary;
    engine::overlay::Button Copy{"Copy"}, SessionLog{"Log of this session"}, OldSessionLog{"Log of the last session"};

protected:
    void OnShown() override;

private:
    std::string _replayInfo;
};

/// Holds the game still while it is open.
class DeveloperMenuUI : public PanelMenu {
public:
    /// No rule reads it.
    static inline bool IsFreeSkillPoints = false;

    DeveloperMenuUI();

    engine::overlay::Toggle FreeSkillPoints{"Free skill points"};
    engine::overlay::Button SessionLog{"Log of this session"}, TestError{"Report a test error"};
};
