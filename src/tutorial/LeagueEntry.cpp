#include "tutorial/LeagueEntry.h"

#include "core/text/LocalizationManager.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "tutorial/TutorialPointer.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/screens/main/MainMenuToggle.h"
#include "ui/screens/main/MainScreen.h"

namespace Tutorial {

namespace {
constexpr glm::vec2 AboveTheEntry{20, 34};
}

bool PointToLeagueEntry() {
    auto* screen = Screens::MainScreen::Current();
    const MainMenuToggle* league = screen ? screen->FindMenuToggle(WindowType::league) : nullptr;
    if (!league) return false;

    screen->ShowMenu(/*permanent*/ true);
    TutorialPointer::Instance->PointTo(*league, /*offset*/ {}, TutorialPointer::Surroundings::Open);
    if (JoystickInputController::IsGamepadActive()) {
        TutorialPointer::Instance->SetHintText(
            LocalizationManager::Format("tutorial.adaptive.playleague.gamepadhint",
                                        UISpriteManager::GetGamepadSpriteText(GamepadControls::LeagueWindow)),
            AboveTheEntry, /*pivot*/ {0, 0}, /*displayPointer*/ false);
    }
    return true;
}

}  // namespace Tutorial
