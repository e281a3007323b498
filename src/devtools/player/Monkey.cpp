#include "devtools/player/Monkey.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "devtools/player/Nodes.h"
#include "devtools/player/ScriptedPlayer.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

namespace {

constexpr float ShortestPause = 0.05f, LongestPause = 0.5f;
constexpr int PressesPerLongOne = 5, MostInputsWhileHeld = 4;

/// Without F1 and F11, which belong to the developers' overlay and the window.
constexpr std::string_view MonkeyKeys[] = {"Escape", "Return", "Space", "Tab", "Backspace", "Left",     "Right",
                                           "Up",     "Down",   "W",     "A",   "S",         "D",        "Q",
                                           "E",      "F",      "P",     "C",   "G",         "LeftShift"};

constexpr glm::ivec2 MonkeyWindowSizes[] = {{1280, 720},  {1920, 1080}, {1024, 768},
                                            {2560, 1080}, {800, 900},   {640, 360}};

const std::string OddTexts[] = {"", std::string(500, 'W'), "<b><color=#f00>{0}</b><sprite name=x>", "مرحبا שלום"};

bool IsMatchRunning() {
    return Grid::JDG && Grid::JDG->IsMatchPlaying();
}

}  // namespace

void Monkey::Run(float minutes) {
    Listen();
    for (const double end = _player.Seconds() + minutes * 60; _player.Seconds() < end;) {
        ReleaseDue(/*isAll*/ false);
        DoSomething();
        _player.Wait(_player.Chance().Range(ShortestPause, LongestPause));
        if (engine::Engine::IsQuitting()) {
            _held.clear();
            _player.Restart();
            Listen();
        }
        RequireNotStuck();
    }
    ReleaseDue(/*isAll*/ true);
    RequireWayHome();
}

void Monkey::Listen() {
    const auto noteProgress = [this] { _lastProgress = _player.Seconds(); };
    _subscriptions.Clear();
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(noteProgress);
    _subscriptions += Judge::Goal_E.Connect(noteProgress);
    _lastReachable = _lastProgress = _player.Seconds();
    _blockedSince.clear();
}

// Inputs

void Monkey::DoSomething() {
    Hands& hands = _player.Hands();
    const int percent = Pick(100);
    if (percent < 45) {
        ClickNode();
    } else if (percent < 60) {
        hands.MoveMouse(AnyPixel());
        Press([&hands](bool isDown) { hands.Mouse(engine::MouseButton::Left, isDown); });
    } else if (percent < 75) {
        const glm::vec2 from = AnyPixel(), to = AnyPixel();
        const auto button = static_cast<engine::MouseButton>(Pick(3));
        _player.DragFromTo(from, to, _player.Chance().Range(0.0f, LongestPause), button);
    } else if (percent < 85) {
        const engine::Key key = Hands::KeyNamed(MonkeyKeys[Pick(std::size(MonkeyKeys))]);
        Press([&hands, key](bool isDown) { hands.Key(key, isDown); });
    } else if (percent < 95) {
        const auto button = static_cast<engine::PadButton>(Pick(static_cast<int>(engine::PadButton::Count)));
        Press([&hands, button](bool isDown) {
            if (isDown || hands.IsPadAttached()) hands.Pad(button, isDown);
        });
    } else {
        DoSomethingOdd();
    }
}

/// Clicks one of the nodes that it has clicked least often.
void Monkey::ClickNode() {
    std::vector<engine::SceneObject*> nodes = Nodes::AllReachable();
    if (nodes.empty()) return;

    _lastReachable = _player.Seconds();
    const auto clicksOn = [this](const engine::SceneObject* node) { return _clicks[Nodes::PathOf(*node)]; };
    const int fewest = clicksOn(std::ranges::min(nodes, {}, clicksOn));
    std::erase_if(nodes, [&](const engine::SceneObject* node) { return clicksOn(node) > fewest; });

    engine::SceneObject& node = *nodes[Pick(static_cast<int>(nodes.size()))];
    ++_clicks[Nodes::PathOf(node)];
    Hands& hands = _player.Hands();
    hands.Note("aims at " + Nodes::PathOf(node));
    hands.MoveMouse(*Nodes::ReachOf(node).Point);
    Press([&hands](bool isDown) { hands.Mouse(engine::MouseButton::Left, isDown); });
}

void Monkey::DoSomethingOdd() {
    Hands& hands = _player.Hands();
    switch (Pick(5)) {
        case 0: hands.Wheel(_player.Chance().Range(-5.0f, 5.0f)); break;
        case 1: hands.Type(OddTexts[Pick(std::size(OddTexts))]); break;
        case 2:
            engine::Screen::SetSize(MonkeyWindowSizes[Pick(std::size(MonkeyWindowSizes))]);
            hands.Note(engine::Format("window of {0} x {1}", engine::Screen::Size().x, engine::Screen::Size().y));
            break;
        case 3:
            Press([&hands](bool isLost) {
                hands.Note(isLost ? "focus lost" : "focus back");
                engine::Engine::SetFocus(!isLost);
            });
            break;
        default: hands.SetPadAttached(!hands.IsPadAttached());
    }
}

void Monkey::Press(const std::function<void(bool)>& set) {
    set(true);
    if (Pick(PressesPerLongOne) == 0) {
        _held.push_back({1 + Pick(MostInputsWhileHeld), [set] { set(false); }});
    } else {
        _player.Wait(ScriptedPlayer::ClickSeconds);
        set(false);
    }
}

void Monkey::ReleaseDue(bool isAll) {
    for (Held& held : _held) {
        held.InputsLeft = isAll ? -1 : held.InputsLeft - 1;
        if (held.InputsLeft < 0) held.Release();
    }
    std::erase_if(_held, [](const Held& held) { return held.InputsLeft < 0; });
}

int Monkey::Pick(int count) {
    return _player.Chance().Range(0, count);
}

glm::vec2 Monkey::AnyPixel() {
    return glm::vec2{_player.Chance().Value(), _player.Chance().Value()} * glm::vec2(engine::Screen::Size() - 1);
}

// Being stuck

void Monkey::RequireNotStuck() {
    const double now = _player.Seconds();
    const std::vector<std::string> blockers = UI::FullScreenBlocker::GetActiveBlockers();
    std::erase_if(_blockedSince, [&](const auto& known) { return std::ranges::count(blockers, known.first) == 0; });
    for (const std::string& reason : blockers) {
        if (now - _blockedSince.emplace(reason, now).first->second >= StuckSeconds) {
            throw ScriptFailure("Stuck: the blocker '{0}' has lived for {1} s.", reason, StuckSeconds);
        }
    }

    if (IsMatchRunning()) _lastReachable = now;
    if (now - _lastReachable >= StuckSeconds)
        throw ScriptFailure("Stuck: nothing could be clicked for {0} s.", StuckSeconds);

    const bool mustGoOn = IsMatchRunning() && engine::Time().Scale() > 0 && !ScriptedPlayer::IsLessonOpen() &&
                          Grid::JDG->OngoingMatchType() != MatchTypes::Free;
    if (!mustGoOn) _lastProgress = now;
    if (now - _lastProgress >= StuckSeconds)
        throw ScriptFailure("Stuck: the match has had no strike and no decision for {0} s.", StuckSeconds);
}

/// A developer scene has no main screen to return to.
void Monkey::RequireWayHome() {
    if (ScriptedPlayer::IsLessonOpen()) _player.Follow(PlayerHand::Swipe, "lesson = none");
    if (ScriptFact::Named("screen").Read() != "none" && Grid::SEC && Grid::SEC->CurrentProfile()) _player.Home();
}
