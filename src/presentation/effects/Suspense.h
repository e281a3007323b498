#pragma once

#include "engine/scene/Component.h"

struct NewServeEventArgs;

/// How much hangs on the point that is being played. While it may decide the match, a heart beats: the view is closer,
/// the scoreboard throbs, and the crowd is the louder afterwards. A set point and a game point have less of the same.
/// It lives as long as the club; all it says is 0 without one, in lessons and in trainings, which nobody watches.
class Suspense : public engine::Component {
public:
    /// Raised with every beat of a match point, on game time.
    static inline engine::Event<> Heartbeat_E;

    static constexpr double SecondsOfBeat = 0.9;
    static constexpr float OfSetPoint = 0.6f, OfGamePoint = 0.3f;

    /// 1 for a match point, whoever has it. It holds until the next serve.
    static float OfPoint() { return _instance ? _instance->_ofPoint : 0; }
    /// The same at the moment of a beat, then soon 0. Always 0 once the point is seen to be over.
    static float Beat();

protected:
    void OnCreate() override { _instance = this; }
    void OnEnable() override;

private:
    void OnNewServe(const NewServeEventArgs& serve);

    static inline engine::Ref<Suspense> _instance;

    float _ofPoint = 0;
    double _lastBeat = 0;
    engine::Handle _heart;
};
