#pragma once

#include <optional>

#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/SceneObject.h"
#include "recording/replay/AnimatorStateRecorder.h"

/// The developers' switches for recording and replay. It also shows how far the running replay has drifted from its
/// recording.
class ReplayPanel : public engine::OverlayPanel {
public:
    ReplayPanel();

    engine::overlay::Toggle AnimationFormat{"Record in the Animation format"};
    engine::overlay::Toggle Correction{"Correct by key points"};
    engine::overlay::Toggle DisplayError{"Show the drift"};

    engine::overlay::Toggle ModifyLook{"Watch with the saved looks"};
    engine::overlay::Button SaveClub{"Save this club"};
    engine::overlay::Button SaveBottomLook{"Save my look for the bottom player"};
    engine::overlay::Button SaveTopLook{"Save my look for the top player"};

    engine::overlay::Toggle Paused{"Paused"};
    engine::overlay::Button PreviousServe{"Previous serve"}, NextServe{"Next serve"};
    engine::overlay::Button PlayOn{"Play on from here"};
    engine::overlay::Label Progress;

protected:
    void Refresh() override;
};

/// Keeps both characters' poses for a while, and can put the characters back into any of them.
class PosePanel : public engine::OverlayPanel {
public:
    PosePanel();

    engine::overlay::Toggle Record{"Keep the poses"};
    engine::overlay::Slider Moment{"Seconds", 0, 0, 0};
    engine::overlay::Button Release{"Go on playing"};

protected:
    void Refresh() override;

private:
    void OnRecord(bool isRecording);

    std::optional<AnimatorStateRecorder> _recorder;
    std::int64_t _firstStep = 0, _stepCount = 0;
};

/// Lets the game run as fast as the machine can, and logs how many steps two minutes of the game have taken.
class RacePanel : public engine::OverlayPanel {
public:
    RacePanel();
    ~RacePanel() override;

    engine::overlay::Toggle IsRacing{"As fast as it can"};

private:
    engine::Ref<engine::SceneObject> _racer;
};
