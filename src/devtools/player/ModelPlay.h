#pragma once

#include <glm/glm.hpp>
#include <optional>

#include "devtools/player/PlayFigures.h"
#include "devtools/player/PlayerModel.h"
#include "engine/base/Event.h"
#include "engine/input/Input.h"

class ScriptedPlayer;

/// Plays the bottom character as a person would: it watches the match, and does one thing at a time. It serves, returns
/// the ball, runs back, and goes on after a point.
class ModelPlay {
public:
    ModelPlay(ScriptedPlayer& player, PlayerModel model, PlayerHand hand);

    /// Makes the gesture that is due, or lets one frame pass.
    void Act();

    /// Whether it strikes now, for a ball that a lesson slows down. True once for each ball.
    bool TakesSlowedBall();

    /// Releases all that is held.
    void Stop() { Steer({}); }

    const PlayFigures& Figures() const { return _figures; }

private:
    /// When and how it is going to return the ball that is coming.
    struct Answer {
        double NotBefore;
        float Lead;
    };

    void OnHitBall(const HitBallEventArgs& hit);
    void OnRallyOver();

    // Each returns true if it has let frames pass.
    bool PlayOn();
    bool Toss();
    bool StrikeServe();
    bool AnswerBall();
    bool RunBack();
    bool PressPowerShot();

    /// Moves the cursor to a target of that size. Nothing is pressed until a person would have got there.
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
    glm::vec3 ClickTarget(float side) const;
    float DrawReaction();
    float DrawNormal(float mean, float deviation);
    glm::vec2 Scattered(glm::vec3 point);

    ScriptedPlayer& _player;
    PlayerModel _model;
    PlayerHand _hand;
    PlayFigures _figures;
    engine::Connections _subscriptions;

    // Moments are counted as ScriptedPlayer::Seconds does.
    std::optional<Answer> _answer;
    std::optional<double> _runBackAt, _tossAt, _playOnAt, _pressPowerShotAt;
    std::optional<float> _serveMoment;  // seconds into the toss
    glm::vec3 _serveTarget;

    double _cursorArrival = 0;
    bool _isSwipePrepared = false;
    glm::vec2 _steering{0};
};
