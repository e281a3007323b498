#pragma once

#include "engine/overlay/OverlayPanel.h"

/// The developers' switches for recording and replay, and how far the running replay has drifted.
class ReplayPanel : public engine::OverlayPanel {
public:
    ReplayPanel();

    engine::overlay::Toggle AnimationFormat{"Record in the Animation format"};
    engine::overlay::Toggle Correction{"Correct by key points"};
    engine::overlay::Toggle DisplayError{"Show the drift"};
    engine::overlay::Toggle Touches{"Show touches"};

    engine::overlay::Toggle ModifyLook{"Watch with the saved looks"};
    engine::overlay::Button SaveClub{"Save this club"};
    engine::overlay::Button SaveBottomLook{"Save my look for the bottom player"};
    engine::overlay::Button SaveTopLook{"Save my look for the top player"};

    engine::overlay::Toggle Paused{"Paused"};
    engine::overlay::Button PreviousServe{"Previous serve"}, NextServe{"Next serve"};
    engine::overlay::Label Progress;

    void Refresh() override;
};
