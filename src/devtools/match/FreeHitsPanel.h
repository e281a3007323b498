#pragma once

#include <string>

#include "engine/overlay/OverlayPanel.h"

/// The controls of the free practice: plays the last shot again exactly, saves and loads shots, and chooses how a rally
/// begins and where the player runs after a shot.
class FreeHitsPanel : public engine::OverlayPanel {
public:
    /// A folder below the save folder.
    static constexpr std::string_view ShotsFolder = "/Shots/";

    FreeHitsPanel();

    engine::overlay::Button Repeat{"Play the last shot again"};
    engine::overlay::Toggle IsPlayerPutBack{"Put the player back too", true};
    engine::overlay::Button Save{"Save the shot"}, Load{"Load a shot"};
    engine::overlay::Label Status;
    engine::overlay::Dropdown Surface;

    engine::overlay::Toggle IsServed{"Open each rally with a serve"}, IsServedFromRight{"From the right"};
    engine::overlay::Dropdown Server{"Server", {"Player", "Opponent"}};
    engine::overlay::Toggle RunsToMarker{"Run to the marker after a shot"}, RunsFast{"Run fast"};
    engine::overlay::Button RunFreely{"Run without a ball"}, EqualOpponent{"Give the opponent the player's skills"};

    engine::overlay::Toggle HasShotCircles{"Both scatter their shots"};
    engine::overlay::Dropdown PreviewShot;
    engine::overlay::Button Preview{"Show the opponent's shot circle"};
    engine::overlay::Label LastStrike;

protected:
    void Refresh() override;

private:
    void ShowFileSave();
    void ShowFileSelector();
    void Keep(const std::string& name, bool isLocal);
};
