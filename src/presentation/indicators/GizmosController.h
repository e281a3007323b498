#pragma once

#include <memory>
#include <string>

#include "core/types/PlayerCourtSides.h"
#include "engine/math/Color.h"
#include "engine/scene/SceneObject.h"

class AdvancedGizmoController;
class SwipeTraceController;

/// The home of all that is drawn onto the court to explain a match, and of the developers' pointers. It says whose
/// markers are shown, and stops them between two points. There is one: GizmosController::Instance.
class GizmosController : public engine::Component {
public:
    /// None in a scene without the game's controllers.
    static inline GizmosController* Instance = nullptr;

    /// These events are for a display that shows developers how a return is planned. The first one switches it on or
    /// off, the second one clears it.
    static inline engine::Event<bool> DisplayAdjustmentSituation_E;
    static inline engine::Event<> AdjustmentSituationOver_E;

    /// While the developers' interface is shown, every flight gets pointers at its start and its target.
    bool IsDisplayFlightPoints = false;

    GizmosController();
    ~GizmosController() override;

    ::AdvancedGizmoController& AdvancedGizmoController() const { return *_advancedGizmoController; }
    ::SwipeTraceController& SwipeTraceController() const { return *_swipeTraceController; }

    /// Whether that side has hit and move markers, and a shot circle. At first only the bottom side has.
    void DisplayActionPoints(bool state, PlayerCourtSides side);
    bool DisplayBottomCharacterPoints() const { return _displayBottomCharacterPoints; }
    bool DisplayTopCharacterPoints() const { return _displayTopCharacterPoints; }
    /// Whether that side's markers are shown; `None` stands for the top side.
    bool IsGeezmosDisplayedForPlayer(PlayerCourtSides side) const;

    /// False between two points and in the club: events then neither show nor hide a marker.
    bool IsCanUpdate() const { return _isCanUpdate; }

    void SetDisplayState(bool state, bool isDisableBounceIndicator) const;
    void DisplayAdjustmentSituation(bool state) const { DisplayAdjustmentSituation_E.Raise(state); }

    // Debug pointers: spheres with a name.

    static engine::SceneObject& CreateDebugPointer(engine::Color color, glm::vec3 position, const std::string& name,
                                                   float scale);
    /// Shows a debug pointer for one second.
    static void SetDebugPoint(engine::Color color, glm::vec3 position, const std::string& name, float scale);
    /// Moves the one debug pointer that stays. It keeps the colour and the scale of the first call.
    void UpdateDebugPointer(glm::vec3 position, engine::Color color, float scale);

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnFrame() override;
    void OnGoal();
    void OnSwitchToClub();
    void HideAll() const;

    std::unique_ptr<::AdvancedGizmoController> _advancedGizmoController;
    engine::Ref<::SwipeTraceController> _swipeTraceController;
    engine::Ref<engine::SceneObject> _presistentDebugPointer;
    bool _displayBottomCharacterPoints = true, _displayTopCharacterPoints = false;
    bool _isCanUpdate = true;
};
