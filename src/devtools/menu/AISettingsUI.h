#pragma once

#include "core/util/IUIControlable.h"
#include "devtools/files/FileMenus.h"

class Character;

/// Chooses who commands each of the two characters, how its agent learns and decides, and what knowledge it has.
class AISettingsUI : public engine::OverlayPanel, public IUIControlable {
public:
    static constexpr std::string_view KnowledgeFolder = "/ACKnowledge/";

    AISettingsUI();

    /// `state` is an AISettingsState, with the settings of both characters. The controls show the character that is
    /// chosen here.
    void UpdateModel(const IModelState& state) override;
    void UpdateView(const IModelState& state) override;
    std::unique_ptr<IModelState> GetModelState() const override;

    engine::overlay::Button SwitchTarget{"Apply To Bottom Player"};
    engine::overlay::Dropdown Commander{"Commander", {"Human", "Agent", "Wall"}};
    engine::overlay::Toggle LearnAC{"The agent learns from the human"};
    engine::overlay::Dropdown Graph{"Graph", {"None", "Age", "RL"}};
    engine::overlay::Toggle ActionPoints{"Shot circle and action points"};
    engine::overlay::Toggle AdjustmentPoints{"Points of the return planner"};
    engine::overlay::Label KnowledgeFileStatus{"Knowledge"};
    engine::overlay::Button Load{"Load knowledge"}, Save{"Save knowledge"};

protected:
    void OnShown() override;
    void Refresh() override;

private:
    /// The chosen character; none until the club is loaded.
    Character* Target() const;
    void OnCommanderChosen(int index);
    void SetACLearn(bool isLearning);
    void ShowFileSelector();
    void ShowFileSave();
    void OnFileSelectForSave(const std::string& name, bool isLocal);
    void OnFileSelectForLoad(const FileSelectorMenu::Choice& choice);

    bool _isBottomTargetCharacter = true;
    std::string _notice;  // about the file that was loaded or saved last
};

/// Settings for the agents of both characters.
class CommonAISettingsUI : public engine::OverlayPanel {
public:
    CommonAISettingsUI();

    engine::overlay::Toggle Logging{"Log decisions"}, CoordGeneralizer{"Generalize places"};
};

/// Chooses whether the two characters' shots scatter in a circle. Recordings keep the choice.
class ShotCircleController : public engine::OverlayPanel, public IUIControlable {
public:
    ShotCircleController();

    // `state` is a ShotCircleControllerState.
    void UpdateModel(const IModelState& state) override;
    void UpdateView(const IModelState& state) override;
    std::unique_ptr<IModelState> GetModelState() const override;

    engine::overlay::Toggle Bottom{"Bottom player"}, Top{"Top player"};

protected:
    void Refresh() override { ControlableExtentions::UpdateViewFromModel(*this); }
};
