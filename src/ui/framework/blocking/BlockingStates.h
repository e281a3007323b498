#pragma once

#include <optional>
#include <string>

#include "engine/ui/animation/UiStateBehaviour.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

// States of an animator during which the interface takes no input: <State behaviour="WindowOpening">.

namespace UI {

/// Holds a blocker from the start of its state until that has played or is left.
class BlockingState : public engine::UiStateBehaviour {
public:
    void OnEnter(engine::UiAnimator& animator) override;
    void OnUpdate(engine::UiAnimator& animator, float normalizedTime) override;
    void OnExit(engine::UiAnimator&) override { _blocker.reset(); }

protected:
    virtual std::string Reason(const std::string& objectName) const = 0;
    /// Called when the state has played to its end, after the blocker is released; not for a state that is left early.
    virtual void OnPlayed(engine::UiAnimator&) {}

private:
    std::optional<FullScreenBlocker> _blocker;
};

/// The opening of a window. At its end the AnimatedWindow beside the animator counts as shown.
class WindowOpening : public BlockingState {
protected:
    std::string Reason(const std::string& objectName) const override { return "Window opening:" + objectName; }
    void OnPlayed(engine::UiAnimator& animator) override;
};

class FlipCard : public WindowOpening {
protected:
    std::string Reason(const std::string& objectName) const override { return "Flip back:" + objectName; }
};

class WindowClosing : public BlockingState {
protected:
    std::string Reason(const std::string& objectName) const override { return "Window closing: " + objectName; }
};

class BlockScreen : public BlockingState {
protected:
    std::string Reason(const std::string&) const override { return "Show tutorial message (BlockScreen state)"; }
};

}  // namespace UI
