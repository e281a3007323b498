#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/coach/CoachWindow.h"
#include "ui/competition/league/LeagueSamples.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI::Coach::Samples {
namespace {

/// `coaches` are the ids of those who are hired.
CoachWindow& Show(TrainingType type, std::vector<std::string> coaches = {}) {
    const JsonLeague season = League::Samples::Season();
    League::Samples::LogIn(season);
    Grid::LGU->SetLeagueDataFromData(season);
    Grid::PLC->PlayerData->Currency.TrainingPoints = 2;
    Grid::PLC->PlayerData->Inventory.HiredCoaches = std::move(coaches);
    return CoachWindow::Show(*GameConfig::GetTrainingMode(type));
}

const WindowSample samples[] = {
    {"CoachWindow", [] { Show(TrainingType::Basic); }},
    {"CoachWindow/advanced", [] { Show(TrainingType::Advanced); }},
    {"CoachWindow/mirror-locked", [] { Show(TrainingType::Mirror); }},
    {"CoachWindow/mirror", [] { Show(TrainingType::Mirror, {std::string(GameConfig::MirrorCoachId)}); }},
    {"CoachWindow/coaches", [] { Show(TrainingType::Basic).CoachesTabHeader().Set(true); }},
    {"CoachWindow/challenges", [] { Show(TrainingType::Basic).ChallengesTabHeader().Set(true); }},
};

}  // namespace
}  // namespace UI::Coach::Samples
