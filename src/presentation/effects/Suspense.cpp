#include "presentation/effects/Suspense.h"

#include <cmath>

#include "core/session/Grid.h"
#include "engine/scene/Clock.h"
#include "match/referee/Judge.h"

namespace {

constexpr float FadeOfBeat = 0.18f;  // seconds until a third is left

float SuspenseOf(PreServeAnnouncementType announcement) {
    using enum PreServeAnnouncementType;
    switch (announcement) {
        case MatchPoint: return 1;
        case SetPoint: return Suspense::OfSetPoint;
        case GamePoint: return Suspense::OfGamePoint;
        default: return 0;
    }
}

}  // namespace

float Suspense::Beat() {
    if (!_instance || !_instance->_heart.IsRunning()) return 0;

    const auto seconds = static_cast<float>(engine::Time().Game() - _instance->_lastBeat);
    return _instance->_ofPoint * std::exp(-seconds / FadeOfBeat);
}

void Suspense::OnEnable() {
    WhileEnabled += Judge::NewServe_E.Connect(this, &Suspense::OnNewServe);
    WhileEnabled += Judge::GoalSeen_E.Connect([this](const GoalEventArgs& goal) {
        if (goal.GoalOfPlayer != PlayerCourtSides::None) _heart.Stop();
    });
    WhileEnabled += Judge::MatchEnd_E.Connect([this] {
        _heart.Stop();
        _ofPoint = 0;
    });
}

void Suspense::OnNewServe(const NewServeEventArgs& serve) {
    const bool isWatched = Grid::JDG->CanScoreEndMatch() && !Grid::JDG->IsMatchOfType(MatchTypes::Training);
    _ofPoint = isWatched ? SuspenseOf(serve.PreServeAnnouncement) : 0;
    _heart.Stop();
    if (_ofPoint <= 0) return;

    _heart = Every(/*first*/ 0, SecondsOfBeat, [this] {
        _lastBeat = engine::Time().Game();
        if (_ofPoint == 1) Heartbeat_E.Raise();
    });
}
