#pragma once

#include "match/input/gamepad/GamepadKey.h"
#include "tutorial/TutorialBasicStep.h"
#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/windows/UIManager.h"

class BaseCharacter;

namespace Tutorial {

/// The base of the steps that lead the player through the menus to something new. Each points at what leads on, and
/// closes when the player has used it. Whatever else he does skips it, and the next one does not follow. Nothing is
/// locked meanwhile.
///
/// The step after it stands in the table of steps, or is opened with OpenNext.
class HintStep : public TutorialBasicStep {
protected:
    struct Message {
        std::string Text;
        MessageLayout Layout;
        MessageButtons Buttons = MessageButtons::All;
        std::string_view Fault = "";  // reported when another step has taken the window meanwhile
    };

    /// How the outcome is told to the analytics: every skip, and whether the last step was followed.
    struct Report {
        std::string_view Hint;
        std::optional<std::int32_t> Stage;
        bool IsLast = false;
    };

    explicit HintStep(Report report) : _report(report) {}

    /// What the coach says first, if anything.
    virtual std::optional<Message> GetMessage() { return {}; }
    /// Points the hand, and says with the calls below what ends the step.
    virtual void Guide() = 0;

    virtual bool IsReportedAsSkipped(bool isSkipped) const { return isSkipped; }

    void End(bool isDone) { isDone ? CloseStepRequest() : SkipStep(); }
    template <class... Args> void CompleteOn(engine::Event<Args...>& event) {
        WhileOpen += event.Connect([this] { CloseStepRequest(); });
    }
    template <class... Args> void SkipOn(engine::Event<Args...>& event) {
        WhileOpen += event.Connect([this] { SkipStep(); });
    }
    /// Any other window skips it.
    void CompleteWithWindow(std::string_view windowId);
    /// Also with one that contains it, which opens first. Any other page skips it.
    void CompleteWithPage(const UI::TabPage& page);
    /// The same for a page that is chosen by its tab; but a gamepad walks there through the tabs between.
    void CompleteWithTab(const UI::TabToggle& header);

    /// None unless it is open.
    template <class T> static T* Opened(std::string_view windowId) {
        return dynamic_cast<T*>(UIManager::GetOpenedWindow(windowId));
    }

    /// With a gamepad, the bubble names the key that goes there.
    static void PointToTab(const UI::TabToggle& header, glm::vec2 handOffset = {},
                           std::string_view gamepadText = "tutorial.hint.tabnavigation.0",
                           GamepadKey key = GamepadKey::RightButton);
    /// Nothing without a gamepad.
    static void ShowGamepadHint(std::string_view textKey, GamepadAction control, glm::vec2 offset = {},
                                glm::vec2 pivot = {}, bool displayPointer = false);
    /// The gamepad's shortcuts to windows work although the message is open.
    void AllowHotkeys();

    // For messages.

    /// The key's own text, or with a gamepad that of "<key>.gamepad", which may name the control.
    static std::string TextForDevice(std::string_view key, GamepadAction control);
    /// A beginner in the league cannot put the hint away for good.
    static MessageButtons ButtonsForBeginner();

    engine::Routine Waiting() override;
    void DoCloseStep(bool isSkipped) override;

private:
    const Report _report;
    bool _areHotkeysAllowed = false;
};

/// One that begins with somebody in the club, who is clicked or called with a key.
class CharacterHintStep : public HintStep {
protected:
    struct Target {
        BaseCharacter* (*Find)();
        std::string_view GamepadText;
        GamepadAction Control;
        std::string_view Fault;  // reported when another screen has come up meanwhile
    };

    CharacterHintStep(Report report, Target target) : HintStep(report), _target(target) {}

    static BaseCharacter* Player();
    static BaseCharacter* Coach();

    void Guide() override;
    /// Somebody else may have taken the hand or the character's place.
    void OnUpdate() override;

private:
    void ShowPointer();

    const Target _target;
};

}  // namespace Tutorial
