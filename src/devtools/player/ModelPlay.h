#pragma once

#include <glm/glm.hpp>
#include <optional>

#include "devtools/player/PlayFigures.h"
#include "devtools/player/PlayerModel.h"
#include "engine/base/Event.h"
#include "engine/input/Input.h"

class ScriptedPlayer;

/// A model of a person at the controls of the bottom character. It watches the match as that person would, and does one
/// thing at a time: it serves, answers the ball, runs back, and plays on after a point.
class ModelPlay {
public:
    ModelPlay(ScriptedPlayer& player, PlayerModel model, PlayerHand hand);

    /// Lets one frame pass, or as many as the gesture takes that is due.
    void Act();

    /// Lets go of what it holds.
    void Stop() { Steer({}); }

    const PlayFigures& Figures() const { return _figures; }

private:
    /// What it means to do about the ball that is coming.
    struct Answer {
        double NotBefore;
        float Lead;
    };

    void OnHitBall(const HitBallEventArgs& hit);
    void OnRallyOver();

    // Each is true when it has let frames pass.
    bool PlayOn();
    bool Toss();
    bool StrikeServe();
    bool AnswerBall();
    bool RunBack();

    /// Sends the cursor to a target of that size; nothing is pressed before it has had the time to get there.
    void WaitAt(glm::vec2 screen, float targetPixels);
    void Click(glm::vec2 screen);
    void SwipeAt(glm::vec3 target);
    void PrepareSwipe();
    void PushAim(glm::vec2 direction, float seconds);
    void Steer(glm::vec2 direction);
    void SetStick(bool isRight, glm::vec2 from, glm::vec2 to);
    void HoldButton(engine::Key key, engine::PadButton button, bool isDown);

    bool UsesMouse() const { return _hand == PlayerHand::Swipe || _hand == PlayerHand::Click; }
    float ChooseSide();
    float DrawReaction();
    float DrawNormal(float mean, float deviation);
    glm::vec2 Scattered(glm::vec3 point);

    ScriptedPlayer& _player;
    PlayerModel _model;
    PlayerHand _hand;
    PlayFigures _figures;
    engine::Connections _subscriptions;

    // Moments are ScriptedPlayer::Seconds.
    std::optional<Answer> _answer;
    std::optional<double> _runBackAt, _tossAt, _playOnAt;
    std::optional<float> _serveMoment;  // seconds into the toss
    glm::vec3 _serveTarget;

    double _cursorArrival = 0;
    bool _isSwipePrepared = false;
    glm::vec2 _steering{0};
};
