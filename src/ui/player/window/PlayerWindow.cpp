#include "ui/player/window/PlayerWindow.h"

#include "core/session/Grid.h"
#include "data/rules/Discounts.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/lists/ListSelection.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/equipment/EquipmentTabPage.h"
#include "ui/player/person/CharacterTabPage.h"
#include "ui/player/skills/SkillsTabPage.h"
#include "ui/player/style/StyleTabPage.h"
#include "ui/player/window/CharacterPreview.h"
#include "ui/screens/main/MainScreen.h"

namespace UI::Player {

const engine::LayoutClass<PlayerWindow> playerWindowClass{"PlayerWindow"};
const engine::StaticReset offeredItems{[] {
    PlayerWindow::OfferedRacket = nullptr;
    PlayerWindow::OfferedShoes = nullptr;
}};

PlayerWindow& PlayerWindow::Show() {
    return OpenBesideCharacter(/*focus*/ true);
}

PlayerWindow& PlayerWindow::ShowNoFocus() {
    return OpenBesideCharacter(/*focus*/ false);
}

PlayerWindow& PlayerWindow::Show(const Data::RacketInfo& racket) {
    PlayerWindow& window = Show();
    window._equipmentTabHeader->Set(true);
    SelectAndShow(window.EquipmentTab().RacketsList(), &racket);
    return window;
}

PlayerWindow& PlayerWindow::Show(const Data::EquipmentItemData& shoes) {
    PlayerWindow& window = Show();
    window._styleTabHeader->Set(true);
    window.StyleTab().ShoesTabHeader().Set(true);
    window.StyleTab().Suggest(&shoes);
    return window;
}

PlayerWindow& PlayerWindow::OpenBesideCharacter(bool focus) {
    CharacterPreview::Begin();
    auto& window = UIManager::Open<PlayerWindow>("PlayerWindow", /*closeOthers*/ focus);
    if (focus) CharacterPreview::CloseUp();  // only now: the windows that have just closed sent the camera home
    window._budgetHost->SetActive(focus);
    if (const auto* screen = Screens::MainScreen::Current(); screen && !focus) screen->HideMenuTutorial();
    return window;
}

TabToggle* PlayerWindow::ActiveTabToggle() const {
    return dynamic_cast<TabToggle*>(_skillsTabHeader->Group()->Chosen());
}

SkillsTabPage& PlayerWindow::SkillsTab() const {
    return dynamic_cast<SkillsTabPage&>(*_skillsTabHeader->TabContent());
}

CharacterTabPage& PlayerWindow::CharacterTab() const {
    return dynamic_cast<CharacterTabPage&>(*_characterTabHeader->TabContent());
}

EquipmentTabPage& PlayerWindow::EquipmentTab() const {
    return dynamic_cast<EquipmentTabPage&>(*_equipmentTabHeader->TabContent());
}

StyleTabPage& PlayerWindow::StyleTab() const {
    return dynamic_cast<StyleTabPage&>(*_styleTabHeader->TabContent());
}

/// Some pages move the camera. When one closes, the camera goes back, so that the next page shows the whole character
/// again.
void PlayerWindow::OnCreate() {
    for (const auto& header :
         {_skillsTabHeader, _characterTabHeader, _equipmentTabHeader, _styleTabHeader, _trophiesTabHeader}) {
        WhileAlive += header->TabContent()->Closed.Connect([this] {
            if (IsAlive() && IsOpened()) CharacterPreview::AimCamera();
        });
    }
}

void PlayerWindow::OnOpened() {
    _skillsTabHeader->Set(true);
    PlayerDataUtility::RemoveIrrelevantDiscounts(*Grid::PLC->PlayerData, PlayerController::ServerTime());
    Grid::PLC->SaveHintsData();
}

void PlayerWindow::OnClosing(WindowClosingEventArgs& args) {
    const TabToggle* open = ActiveTabToggle();
    if (!open) return;

    const auto closeAgain = [window = engine::Ref(this), continuation = args.Continuation] {
        if (window) window->Close(continuation);
    };
    if (!open->TabContent()->InternalOnClosing(closeAgain)) args.Cancel = true;
}

void PlayerWindow::OnClosed() {
    OfferedRacket = nullptr;
    OfferedShoes = nullptr;
    _skillsTabHeader->Set(true);  // first, so that the open page takes back what it previews before the camera leaves
    CharacterPreview::End();
}

void PlayerWindow::OnClicked() {
    UIManager::CloseWindow("RacketDetailsWindow");
    UIManager::CloseWindow("ShoesDetailsWindow");
}

}  // namespace UI::Player
