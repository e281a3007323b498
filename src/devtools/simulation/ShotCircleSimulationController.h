#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/types/ShotTypes.h"
#include "data/skills/PlayerSkills.h"
#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/Component.h"
#include "match/input/gestures/SwipeState.h"

/// For free practice: simulates the player's tap or swipe over and over between two markers that can be dragged, and so
/// shows the shot circle that it would give. It can also tabulate how likely such a shot is to miss.
class ShotCircleSimulationController : public engine::Component {
public:
    enum class SimulationParameterType {
        None,
        Stamina,
        Precision,
        Power,
        Lob,
        Volley,
        ServePrecision,
        ServePower,
        MinigameResult
    };

    struct MissProbabilitySimulationData {
        float StaminaNormalizedValue = 1;
        std::int32_t PrecisionValue = 1, PowerSkillValue = 1, LobSkillValue = 1, VolleySkillValue = 1;
        std::int32_t ServePrecision = 1, ServePower = 1;
        float MiniGameResult = 0;
        ShotTypes ShotType = ShotTypes::None, FinalShotType = ShotTypes::None;
        TimingState Timing = TimingState::Good;

        // The results
        float MissProbability = 0, Radius = 0, RadiusNormalized = 0;

        float MissProbabilityPercents() const { return MissProbability * 100; }
        double Area() const;
        /// A copy of the inputs, in which those for the serve have their start values.
        MissProbabilitySimulationData Clone() const;
        /// Sets the parameter of that type to a value from 0 to 100. Throws for `None`.
        void EvaluateParameterType(float value, SimulationParameterType type);
        std::string GetLog() const;
    };

    static constexpr int GridSize = 100;
    using Grid100 = std::vector<std::array<MissProbabilitySimulationData, GridSize>>;  // [x][y]

    // How the simulated input is made
    TimingState ShotTiming = TimingState::Good;
    ShotTypes ShotType = ShotTypes::None, FinalShotType = ShotTypes::None;
    bool UseTapPreview = false;
    bool IsSetPreviewColor = false;
    float ServeTossTimeNormalized = 0;  // only for a serve

    bool IsSimulationActive() const { return _isSimulationActive; }
    /// Starts or ends the simulation. At the end the player gets back the skills and the stamina from before.
    void SetSimulationState(bool state);
    /// Makes the circle shrink as it would until the ball comes. For a simulated tap, moving the marker ends that.
    void ShrinkShotCircle();

    /// The chance that the next shot misses; `radius` becomes that of its circle. Both are 0 if no shot is planned.
    float MissProbability(float& radius) const;
    /// Runs 10,000 simulations in one call, which takes a while.
    Grid100 CalcMissProbabilityWithVariableParametrs(const MissProbabilitySimulationData& source,
                                                     SimulationParameterType xAxis, SimulationParameterType yAxis);
    void CalculateMissProbability(MissProbabilitySimulationData& data);

protected:
    void OnDisable() override { SetSimulationState(false); }

private:
    struct Before {
        Data::PlayerSkills Skills;
        float Stamina;
    };

    void OnFrame() override;
    void Simulate();
    void SimulateTap();
    void SimulateSwipe();

    engine::Ref<engine::SceneObject> _swipeStartIndicator, _swipeEndIndicator;
    SwipeState _swipe;
    std::optional<Before> _before;
    bool _isSimulationActive = false, _isSimulateShrinking = false;
    glm::vec3 _previousTapPosition{0};
};
ENUM_NAMES(ShotCircleSimulationController::SimulationParameterType, None, Stamina, Precision, Power, Lob, Volley,
           ServePrecision, ServePower, MinigameResult)

/// The panel of this simulation. It works only in free practice.
class ShotCircleSimulationPanel : public engine::OverlayPanel {
public:
    ShotCircleSimulationPanel();
    ~ShotCircleSimulationPanel() override;

    engine::overlay::Toggle IsActive{"Simulate"}, Tap{"A tap instead of a swipe"}, PreviewColor{"In the start colours"};
    engine::overlay::Dropdown Shot, FinalShot, Timing;
    engine::overlay::Slider TossTime{"Serve's toss", 0, 1, 0};
    engine::overlay::Button Shrink{"Shrink the circle"};
    engine::overlay::Label Result{"Miss"};
    engine::overlay::Dropdown AxisX, AxisY;
    engine::overlay::Button Tabulate{"Table of 100 x 100"};
    engine::overlay::Label TableStatus;

protected:
    void Refresh() override;

private:
    void OnTabulate();

    engine::Ref<ShotCircleSimulationController> _controller;
};
