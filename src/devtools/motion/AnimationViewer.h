#pragma once

#include <string>
#include <vector>

#include "devtools/motion/StatePlayer.h"
#include "engine/base/Enum.h"
#include "engine/scene/Clock.h"

namespace engine {
class Gizmos;
class Text;
}  // namespace engine

/// Shows one movement state over and over on a body, and draws the ways of root and racket, the contact and the clip's
/// events (scene "animations"). It stands on the camera's object and moves the camera.
class AnimationViewer : public engine::Component {
public:
    enum class Views { Front, Side, Back, Match };
    friend ENUM_NAMES(Views, Front, Side, Back, Match);

    static constexpr std::string_view Keys =
        "left, right: state   up, down: body   A, D: direction   W, S: ball height   V: view   M: slow motion   "
        "space: pause   period: step   P: paths";

    // Settings

    MovementState State = MovementState::TopspinForehandShot;
    MovementState From = MovementState::None;  // a state to fade from
    StatePlayer::Settings Playing;
    float ReadyStance = 0;
    BodyTypes BodyType = BodyTypes::Player;
    Views View = Views::Front;
    float TimeScale = 1;
    bool ShowsPaths = true;
    bool ShowsKeys = true;

    const StatePlayer& Player() const { return *_player; }

    int Order() const override { return engine::order::Cameras; }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnStep() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    struct Mark {
        std::string Event;
        glm::vec3 Racket;
    };

    void ReadChoiceKeys();
    void ReadClockKeys();
    void MakeBody();
    void Trace();
    void Restart();
    void LeadCamera();
    std::string Caption() const;
    void DrawPaths(engine::Gizmos& gizmos) const;

    engine::Ref<StatePlayer> _player;
    engine::Ref<engine::Text> _caption;
    int _stepsPlayed = 0;

    // What was found by playing the state once before it is shown
    std::vector<glm::vec3> _rootPath, _racketPath;
    std::vector<Mark> _marks;
    std::optional<glm::vec3> _contact;
    bool _isTracing = false;

    engine::Clock::Factor _slowMotion;
    engine::Clock::Hold _pause;
    bool _pausesAfterStep = false;
};
