#include "tutorial/assistant/HintText.h"

#include "core/session/Grid.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/GamepadTexts.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/LessonText.h"

namespace Tutorial {

namespace {

std::string ForDevice(const std::string& key, const std::string& gamepadKey, GamepadAction control) {
    return LessonText(key, key + ".keyboard", gamepadKey, control);
}

}  // namespace

HintText HintText::ForTap(AssistantHintState hint, bool isLob) {
    using enum AssistantHintState;
    struct Wording {
        std::string Key;
        GamepadAction Control;
        std::int32_t Followed;
    };

    const Data::HintsData& hints = Grid::PLC->Hints();
    const auto wording = [&]() -> Wording {
        switch (hint) {
            case ShotPoint:
                return isLob ? Wording{"tutorial.hint.doubletap", GamepadControls::Lob, 0}
                             : Wording{"tutorial.hint.shot", GamepadControls::Aim, hints.TrainingShotHintsCount};
            case Recovery:
                return {"tutorial.hint.recovery", GamepadControls::Recovery, hints.TrainingRecoveryHintsCount};
            case Serve: return {"tutorial.hint.serve", GamepadControls::Aim, hints.TrainingServeHintsCount};
            default:
                return {
                    "tutorial.hint.serve.optimal", {.Key = GamepadKey::RightTrigger}, hints.TrainingServeHintsCount};
        }
    }();

    const bool isLearned = wording.Followed >= HintsToLearn;
    if (JoystickInputController::IsStickInHand()) {
        return {GamepadTexts::Format(wording.Key + (isLearned ? ".gamepad.short" : ".gamepad"), {&wording.Control, 1}),
                /*HasPointerMark*/ hint == ShotPoint || hint == Recovery};
    }
    return {isLearned ? "" : LocalizationManager::TextTouchKeyboard(wording.Key, wording.Key + ".keyboard")};
}

std::string HintText::ShootNow(bool isLob) {
    return isLob ? ForDevice("tutorial.hint.doubletap.now", "tutorial.hint.doubletap.gamepad", GamepadControls::Lob)
                 : ForDevice("tutorial.hint.shot.now", "tutorial.hint.shot.gamepad", GamepadControls::Aim);
}

std::string HintText::RecoverNow() {
    return ForDevice("tutorial.hint.recovery.now", "tutorial.hint.recovery.gamepad", GamepadControls::Recovery);
}

std::string HintText::LobByUser() {
    return ForDevice("tutorial.trigger.step.4.byuser", "tutorial.trigger.step.4.byuser.gamepad", GamepadControls::Lob);
}

}  // namespace Tutorial
