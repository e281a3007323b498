#include "ui/competition/league/LeagueTimerControllerUI.h"

#include "core/diagnostics/Log.h"
#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<LeagueTimerControllerUI> leagueTimerControllerClass{"LeagueTimerControllerUI"};

void LeagueTimerControllerUI::OnEnable() {
    engine::Ref(Object().Get<engine::Toggle>())->Set(true, /*notify*/ false);
}

void LeagueTimerControllerUI::EnableTimer(bool) {
    Log::WriteWarning(LogCategory::UI, "Enable/Disable Timer not implemented");
}
