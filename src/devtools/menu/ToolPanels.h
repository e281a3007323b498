#pragma once

#include <optional>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/overlay/OverlayPanel.h"

class CharacterBody;

namespace UI::Developer_Menu {

/// Keeps memory allocated, to try the game on a machine with little of it.
class MemoryToolsView : public engine::OverlayPanel {
public:
    static constexpr std::int64_t DefaultSize = 1 << 20, LargestSize = 0x7FFFFFFF;

    MemoryToolsView();

    engine::overlay::Field Size{"Bytes"};
    engine::overlay::Button Allocate{"Allocate"}, Clear{"Clear"};
    engine::overlay::Label Held;

private:
    void OnAllocClicked();
    void ShowHeld();

    std::vector<engine::Bytes> _references;
};

/// A setting of the interface that testers change often.
class UISettingsDevMenu : public engine::OverlayPanel {
public:
    UISettingsDevMenu();

    engine::overlay::Toggle HideOutpoweredEquipment{"Hide weaker gear that is not owned"};
};

}  // namespace UI::Developer_Menu

namespace UI::Diagnostics {

/// Counts memory, scene objects and textures, again whenever a club has been loaded.
class MemoryView : public engine::OverlayPanel {
public:
    static constexpr double RefreshSeconds = 2;

    MemoryView();

    engine::overlay::Label HeapSize, Objects, Textures;
    engine::overlay::Button Count{"Count"};

protected:
    void OnShown() override;
    void Refresh() override;

private:
    void Sample();

    double _nextUpdate = 0;  // real time
};

}  // namespace UI::Diagnostics

/// What the game knows about the machine.
class SystemInfoUI : public engine::OverlayPanel {
public:
    SystemInfoUI();

    engine::overlay::Label Summary;

protected:
    void OnShown() override;
};

/// Lets the two characters of the club do any of their activities.
class ScenarioUI : public engine::OverlayPanel {
public:
    ScenarioUI();

    engine::overlay::Dropdown Scenario;
    engine::overlay::Field StepType{"Step type"};
    engine::overlay::Button Play{"Play"};

protected:
    void Refresh() override;

private:
    void PlayScenario();
};

/// Chooses how bodies are drawn, and adds a crowd of them or removes the players.
class CharactersPanel : public engine::OverlayPanel {
public:
    CharactersPanel();

    engine::overlay::Toggle CombineMeshes{"Combine meshes"}, CombineMaterials{"Combine materials"};
    engine::overlay::Toggle ClothSimulation{"Simulate cloth"};
    engine::overlay::Toggle PhysicalValues{"Skills in metres and seconds"};
    engine::overlay::Button CreateWomen{"5 more women"}, CreateMen{"5 more men"}, DestroyCrowd{"Remove them"};
    engine::overlay::Toggle UnloadsAssets{"Unload assets when they are removed", true};
    engine::overlay::Button DestroyPlayers{"Remove both players"};
};

/// Writes over each player of a match what they are doing.
class SpeedPanelsDisplayerUI : public engine::OverlayPanel {
public:
    SpeedPanelsDisplayerUI();

    engine::overlay::Toggle Panels{"What each does in a match"};
};
