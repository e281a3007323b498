#include "backend/account/LegacyTutorial.h"

#include "backend/messages/InboxMessages.h"
#include "core/session/Grid.h"
#include "core/session/PlayerPrefsExt.h"
#include "core/text/LocalizationManager.h"
#include "core/types/Global.h"
#include "data/profile/PlayerData.h"
#include "data/profile/TutorialData.h"

namespace LegacyTutorial {
namespace {

std::int32_t PreviousVersion(const PlayerData& player) {
    for (const engine::Json& message : player.RawMessages) {
        if (message["Type"] == engine::Json(NotificationType::Update)) {
            return message.As<Networking::Messages::UpdateMessage>().OldVersion;
        }
    }
    return Global::VERSION;
}

void CopyProgress(const TutorialData& old, Data::HintsData& hints) {
    for (const TutorialStepId step : old.DisabledSteps) hints.DisabledSteps.insert(static_cast<std::int32_t>(step));

    hints.IsClickPortraitHintClosed = old.IsPortraitClicked;
    hints.MatchesCountToOfferCustomMatchDuration = old.MatchesToOfferCustomMatchDuration;
    hints.MatchesCountToOfferPremiumMembership = old.MatchesToOfferPremiumMembership;
    hints.MatchesCountToOfferUnlimitedGameplay = old.MatchesToOfferUnlimitedGameplay;
    hints.WatchQuickMatchAdsCount = old.WatchQuickMatchAdsCount;
    hints.MatchesCountToRate = old.MatchesCountToRate;
    hints.TutorialServeHintsCount = old.TutorialServeHintsCount;
    hints.TutorialShotHintsCount = old.TutorialShotHintsCount;
    hints.TutorialRecoveryHintsCount = old.TutorialRecoveryHintsCount;
    hints.TrainingServeHintsCount = old.TrainingServeHintsCount;
    hints.TrainingShotHintsCount = old.TrainingShotHintsCount;
    hints.TrainingRecoveryHintsCount = old.TrainingRecoveryHintsCount;
    hints.HasFreeMirrorTraining = old.ReceivedFreeMirrorTraining;
}

void CopySettings(Data::PlayerSettings& settings) {
    if (engine::Prefs::Has(LocalizationManager::LanguagePrefsKey)) {
        settings.Language = engine::Prefs::GetString(LocalizationManager::LanguagePrefsKey);
    }
    settings.IsAssistantEnabled = PlayerPrefsExt::GetBool("settings.assistantactive", true);
    settings.SwapAgentAndPowerShot = PlayerPrefsExt::GetBool("settings.ui.swapagentandpowershot");
}

}  // namespace

void MergeInto(PlayerData& player) {
    const std::string key = "tutorial." + player.ID;
    if (PreviousVersion(player) > LastVersionWithLocalState || !engine::Prefs::Has(key)) return;

    const std::optional<engine::Json> stored = engine::Json::TryParse(engine::Prefs::GetString(key));
    if (!stored || !stored->IsObject()) {
        Grid::BugReporter->SendAutoReport("The stored tutorial state is damaged", engine::Prefs::GetString(key));
        return;
    }
    CopyProgress(stored->As<TutorialData>(), player.Hints);
    CopySettings(player.Hints.Settings);
    player.Hints.IsDirty = true;
}

}  // namespace LegacyTutorial
