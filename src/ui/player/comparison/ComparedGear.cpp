#include "ui/player/comparison/ComparedGear.h"

#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/widgets/ItemViews.h"
#include "ui/player/details/UnlockDetailsWindows.h"
#include "ui/player/equipment/GearDetails.h"

const engine::LayoutClass<ComparedGear> comparedGearClass{"ComparedGear"};
const engine::LayoutClass<ComparedMatches> comparedMatchesClass{"ComparedMatches"};

void ComparedGear::OnClick() {
    Button::OnClick();
    ToggleDetails();
}

void ComparedGear::OnSelect() {
    Button::OnSelect();
    if (engine::EventSystem::Current().IsLedByKeys() && UI::Player::AreDetailsOpen()) ToggleDetails();
}

/// Does nothing for an empty picture, which has no details.
void ComparedGear::ToggleDetails() const {
    using namespace UI::Controls;
    constexpr auto mode = UI::Player::DetailsWindowMode::FullScreen;

    const auto* racket = Object().Get<RacketView>();
    const auto* shoes = Object().Get<ShoesView>();
    if (racket && racket->Data()) UI::Player::RacketDetailsWindow::Toggle(*racket->Data(), mode);
    if (shoes && shoes->Data()) UI::Player::ShoesDetailWindow::Toggle(*shoes->Data(), mode);
}

void ComparedMatches::OnSelect() {
    ListView::OnSelect();
    UI::Player::CloseDetails();
}
