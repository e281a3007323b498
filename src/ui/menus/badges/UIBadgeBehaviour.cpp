#include "ui/menus/badges/UIBadgeBehaviour.h"

#include "core/session/Grid.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "ui/menus/badges/BadgeController.h"

namespace UI::Badges {

const engine::LayoutClass<UIBadgeBehaviour> badgeBehaviourClass{"UIBadgeBehaviour"};

int UIBadgeBehaviour::GetBadgeNumber(BadgeKind kind) {
    const BadgeController& news = *Grid::BadgeController;
    switch (kind) {
        case BadgeKind::MainMenu: return news.GetShopMarkersCount() + news.GetPlayerMarkersCount();
        case BadgeKind::PlayerWindow: return news.GetPlayerMarkersCount();
        case BadgeKind::ShopWindow: return news.GetShopMarkersCount();
        case BadgeKind::EquipmentTab: return news.GetNewRacketsCount();
        case BadgeKind::ShoesTab:
        case BadgeKind::StyleTab: return news.GetNewShoesCount();
        case BadgeKind::Trophies:
            return news.GetNewTrophiesCount() + news.GetNewTournamentTrophiesCount() + news.GetNewLeagueTrophiesCount();
        case BadgeKind::Achievements: return BadgeController::CountReadyAchievements();
        case BadgeKind::LeagueTrophies: return news.GetNewLeagueTrophiesCount();
        case BadgeKind::TournamentTrophies: return news.GetNewTournamentTrophiesCount();
        case BadgeKind::LobbyTab: return news.GetLobbyMarkersCount();
        case BadgeKind::BankTab: return news.GetBankMarkersCount();
        case BadgeKind::TournamentsTab: return news.GetNewTournamentsCount();
    }
    return 0;
}

void UIBadgeBehaviour::OnEnable() {
    WhileEnabled += PlayerController::NewMarkRemoved.Connect(this, &UIBadgeBehaviour::UpdateNumber);
    UpdateNumber();
}

void UIBadgeBehaviour::UpdateNumber() const {
    if (!Grid::PLC || !Grid::PLC->PlayerData) return;

    const int number = TutorialManager::IsTutorialComplete ? GetBadgeNumber(_kind) : 0;
    _view->SetActive(number > 0);
    if (_numberLabel) _numberLabel->Set(std::to_string(number));
}

}  // namespace UI::Badges
