#include "ui/competition/coach/CoachesTabPage.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"

namespace UI::Coach {

const engine::LayoutClass<CoachListItem> coachListItemClass{"CoachListItem"};
const engine::LayoutClass<CoachesTabPage> coachesTabPageClass{"CoachesTabPage"};

void CoachListItem::Initialize(const Data::CoachInfo& coach) {
    _coach = &coach;
    _portrait->SetSprite(UISpriteManager::GetCoachPicture(coach));
    _nameLabel->Set(coach.LocalizedName());
    _cost->SetPrice(coach.HireCost);
    UpdateStatus();
}

void CoachListItem::OnEnable() {
    WhileEnabled += PlayerController::CoachHired.Connect([this](const CoachHiredEventArgs& hired) {
        if (hired.Coach == _coach) UpdateStatus();
    });
}

void CoachListItem::UpdateStatus() const {
    const bool isHired = Grid::PLC->IsCoachHired(*_coach);
    _hiredMark->SetActive(isHired);
    _cost->Object().SetActive(!isHired);
}

void CoachListItem::OnHireClicked() {
    if (!Grid::PLC->CanPay(_coach->HireCost)) {
        NotEnoughCoinsWindow::Show(_coach->HireCost);
        return;
    }

    GuardedAction::Run("Hire Coach", _operationIndicator, Grid::PLC->HireCoach(*_coach), /*onSuccess*/ {},
                       GuardedAction::Errors::LeaveToCaller);
}

void CoachesTabPage::Initialize() {
    for (const auto& card : std::exchange(_coachCards, {})) engine::Destroy(card->Object());
    for (const Data::CoachInfo& coach : GameConfig::Coaches()) {
        auto& card = _coachCardTemplate.Instantiate<CoachListItem>(_coachCardsHost.Get());
        card.Initialize(coach);
        _coachCards.push_back(&card);
    }
}

}  // namespace UI::Coach
