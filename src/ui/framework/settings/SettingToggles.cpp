/*
 * Each toggle here mirrors one bool of the game. Enabling the component copies the bool into the
 * toggle, and later switches write it back through the reference that Setting() returns, so a
 * subclass only has to say where its bool lives.
 */
#include "ui/framework/settings/SettingToggles.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/Judge.h"
#include "match/referee/modes/GameplayDifficultyTunningController.h"
#include "ui/screens/match/ScoreTextUIController.h"

const engine::LayoutClass<AnnouncementsDisplayUI> announcementsDisplayClass{"AnnouncementsDisplayUI"};
const engine::LayoutClass<WeekRecoveryUI> weekRecoveryClass{"WeekRecoveryUI"};

void SettingToggle::OnEnable() {
    engine::Toggle& toggle = *engine::Ref(Object().Get<engine::Toggle>());
    // Set without notifying, because the value comes from the setting itself.
    toggle.Set(Setting(), /*notify*/ false);
    WhileEnabled += toggle.ValueChanged_E.Connect(this, &SettingToggle::OnToggleSwitch);
}

bool& AnnouncementsDisplayUI::Setting() const {
    return ScoreTextUIController::IsShowAnnouncements;
}

bool& WeekRecoveryUI::Setting() const {
    return Grid::JDG->GameplayDifficultytunningController().IsConstantWeakRecovery;
}
