#include "ui/screens/results/PreMatchScreen.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/PreMatch.h"
#include "core/text/LocalizationManager.h"
#include "data/profile/PlayerData.h"
#include "engine/input/Input.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/referee/MatchInfo.h"
#include "ui/framework/widgets/PortraitView.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/match/MatchPortraits.h"

namespace Screens {

const engine::LayoutClass<PreMatchScreen> preMatchScreenClass{"PreMatchScreen"};

PreMatchScreen& PreMatchScreen::Show(const MatchInfo& matchInfo) {
    auto* screen = dynamic_cast<PreMatchScreen*>(UIManager::ShowScreen("PreMatchScreen"));
    AutobugAssertation::IsNotNull(screen, "Cannot show PreMatchScreen");

    screen->Init(matchInfo);
    return *screen;
}

bool PreMatchScreen::ShouldDisplayRating(const MatchInfo& matchInfo) {
    using enum MatchTypes;
    const MatchTypes type = matchInfo.Type;
    const bool areRated = matchInfo.PlayerData->EloRating != 0 && matchInfo.OpponentData->EloRating != 0;
    return areRated && (type == League || type == Friendly || type == Quick || type == Tournament);
}

bool PreMatchScreen::ShouldDisplayLevel(const MatchInfo& matchInfo) {
    return matchInfo.Type != MatchTypes::Training && matchInfo.Type != MatchTypes::Tutorial;
}

void PreMatchScreen::Init(const MatchInfo& matchInfo) {
    const PlayerData& player = *matchInfo.PlayerData;
    const PlayerData& opponent = *matchInfo.OpponentData;
    UI::Match::ShowPortraits(matchInfo, *_playerHead, *_opponentHead);

    std::string opponentName = engine::Text::Foreign(matchInfo.OpponentName());
    if (matchInfo.TrainingType == TrainingType::Mirror || matchInfo.TrainingType == TrainingType::Advanced) {
        opponentName += LocalizationManager::Format("match.opponentstyle.format", engine::Text::Foreign(opponent.Name));
    }
    _playerNameText->Set(engine::Text::Foreign(player.Name));
    _opponentNameText->Set(opponentName);

    _ratingPanel->SetActive(ShouldDisplayRating(matchInfo));
    _playerRatingText->Set(std::to_string(player.EloRating));
    _opponentRatingText->Set(std::to_string(opponent.EloRating));

    const CharacterParams &own = player.PlayerCharacterParams, &other = opponent.PlayerCharacterParams;
    _levelPanel->SetActive(ShouldDisplayLevel(matchInfo));
    _playerLevelText->Set(engine::Format("{0}({1})", own.Level, own.FinalMasteryLevel));
    _opponentLevelText->Set(engine::Format("{0}({1})", other.MasteryLevel, other.FinalMasteryLevel));

    _isBreak = false;
    UIManager::CloseAllWindows();
}

void PreMatchScreen::OnOpened() {
    UIManager::AddInputProcessor(*this, InputLayer::Screens);
}

bool PreMatchScreen::ProcessInput() {
    constexpr GamepadKey FaceButtons[] = {GamepadKey::ButtonA, GamepadKey::ButtonB, GamepadKey::ButtonX,
                                          GamepadKey::ButtonY};
    const bool isPressed =
        std::ranges::any_of(FaceButtons, [](GamepadKey key) { return JoystickInputController::IsKeyDown(key); }) ||
        engine::Input::KeyDown(engine::Key::Return) || engine::Input::KeyDown(engine::Key::Escape);
    if (isPressed) TryBreakPreMatchAnimation();
    return isPressed;
}

void PreMatchScreen::TryBreakPreMatchAnimation() {
    if (!std::exchange(_isBreak, true)) Grid::SEC->PreMatch().BreakPreMatchAnim();
}

}  // namespace Screens
