#include "ui/player/style/StyleTabPage.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/lists/ListSelection.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"
#include "ui/player/details/UnlockDetailsWindows.h"
#include "ui/player/equipment/GearRules.h"
#include "ui/player/window/CharacterPreview.h"
#include "ui/player/window/ConfirmChangesWindow.h"
#include "ui/player/window/PlayerWindow.h"

namespace UI::Player {
namespace {

using Data::EquipmentItemData;

/// Metres, added to the camera's place, so that legs and shoes fill the picture beside the window.
constexpr glm::vec3 TowardsTheFeet{-0.43f, -0.5f, 0.9f};

const engine::LayoutClass<ClothesListItem> clothesListItemClass{"ClothesListItem"};
const engine::LayoutClass<StyleTabPage> styleTabPageClass{"StyleTabPage"};

const EquipmentItemData* SelectedClothes(const engine::Ref<VirtualListView>& list) {
    return SelectedIn<const EquipmentItemData*>(*list);
}

bool IsDress(const EquipmentItemData* top) {
    return top && top->Covers(EquipmentSlot::Bottom);
}

std::vector<const EquipmentItemData*> BottomsFor(Data::Gender gender) {
    std::vector<const EquipmentItemData*> bottoms;
    for (const EquipmentItemData& item : GameConfig::Clothes())
        if (item.Gender == gender && item.Type == EquipmentType::Pants) bottoms.push_back(&item);
    return bottoms;
}

}  // namespace

void ClothesListItem::OnEnable() {
    ListItem::OnEnable();
    WhileEnabled += PlayerController::ClothesChanged.Connect(this, &ClothesListItem::OnSetData);
}

void ClothesListItem::OnSetData() {
    if (!Datum()) return;

    _icon->SetSprite(UISpriteManager::OrErrorSprite(UISpriteManager::GetEquipmentIcon(*Data())));
    _equippedHighlighting->SetActive(IsEquipped(*Data()));
    _ownedMark->SetActive(IsOwned(*Data()) && !IsEquipped(*Data()));
    _priceView->Object().SetActive(!IsOwned(*Data()));
    _priceView->SetPrice(Data()->Price);
}

// Showing and leaving the page

void StyleTabPage::OnCreate() {
    for (const auto& header : {_topsTabHeader, _bottomsTabHeader, _shoesTabHeader})
        WhileAlive += header->TabContent()->Shown.Connect([this, &header = *header] { OnTabShown(header); });
    WhileAlive += _shoesTabHeader->TabContent()->Closed.Connect([this] {
        PlayerWindow::OfferedShoes = nullptr;
        if (IsAlive()) DropSuggestion();
    });
}

void StyleTabPage::OnEnable() {
    TabPage::OnEnable();
    ForceResetToDefaultTab();
    WhileEnabled += PlayerController::CoinsCountChanged.Connect(this, &StyleTabPage::UpdateButtons);
    WhileEnabled += PlayerController::PremiumCoinsCountChanged.Connect(this, &StyleTabPage::UpdateButtons);
    WhileEnabled += PlayerController::ClothesPurchased.Connect(this, &StyleTabPage::UpdateButtons);
    WhileEnabled += PlayerController::ClothesChanged.Connect(this, &StyleTabPage::UpdateButtons);
}

void StyleTabPage::OnDisable() {
    TabPage::OnDisable();
    if (IsAlive()) ForceResetToDefaultTab();
}

void StyleTabPage::OnShow() {
    if (!Grid::PLC->PlayerData) return;

    _topsList->SetData(Data::GameData::GetTopClothesForPlayer(*Grid::PLC->PlayerData));
    _bottomsList->SetData(BottomsFor(Grid::PLC->Gender()));
    _shoesList->SetData(SelectShoesToShow(Grid::PLC->Gender()));
    Select(Outfit::Worn());
}

/// Whoever leaves by the tabs or closes the window has been asked; this is for all other ways out.
void StyleTabPage::OnHide() {
    PlayerWindow::OfferedShoes = nullptr;
    if (!IsAlive()) return;

    _colorizeWindow->OnMisclick();
    if (IsStyleChanged()) CharacterPreview::DressAsOwned();
}

void StyleTabPage::OnTabShown(const TabToggle& header) {
    CharacterPreview::AimCamera(&header == _topsTabHeader.Get() ? glm::vec3{} : TowardsTheFeet);

    if (&header == _shoesTabHeader.Get()) {
        const auto shoes = SelectShoesToShow(Grid::PLC->Gender());
        const int first = GetFirstSelectionIndex(shoes, PlayerWindow::OfferedShoes);
        Suggest(first < 0 ? nullptr : shoes[first]);
    }
    StopScrolling();
    UpdateButtons();
}

void StyleTabPage::Suggest(const EquipmentItemData* shoes) {
    SelectAndShow(*_shoesList, shoes);
    _suggestedShoes = shoes;
}

void StyleTabPage::DropSuggestion() {
    if (!std::exchange(_suggestedShoes, nullptr)) return;

    _bShowing = true;
    SelectAndShow(*_shoesList, Outfit::Worn().Shoes);
    _bShowing = false;
    CharacterPreview::PutOn(*Outfit::Worn().Shoes);
}

/// Changes that the player cannot pay for, or not wear yet, are dropped without a question.
void StyleTabPage::OnClosing(TabClosingEventArgs& args) {
    DropSuggestion();
    if (!IsColorChanged() && !IsStyleChanged()) {
        _colorizeWindow->OnMisclick();
        return;
    }

    TotalPrice price = SelectedOutfit().Cost();
    price.Add(_colorizeWindow->GetCurrentPrice());
    if (price.FindUnaffordable() || IsLocked(*SelectedOutfit().Shoes)) {
        ResetStyle();
        return;
    }

    args.Cancel = true;
    StopScrolling();
    ConfirmChangesWindow::Show([this, goOn = args.Continuation] { Start(Apply(goOn)); },
                               [this, goOn = args.Continuation] {
                                   ResetStyle();
                                   goOn();
                               },
                               price);
}

// Choosing

Outfit StyleTabPage::SelectedOutfit() const {
    const Outfit worn = Outfit::Worn();
    const auto orWorn = [](const EquipmentItemData* selected, const EquipmentItemData* other) {
        return selected ? selected : other;
    };
    Outfit outfit{orWorn(SelectedClothes(_topsList), worn.Top), nullptr,
                  orWorn(SelectedClothes(_shoesList), worn.Shoes)};
    if (!IsDress(outfit.Top)) outfit.Bottom = orWorn(SelectedClothes(_bottomsList), worn.Bottom);
    return outfit;
}

bool StyleTabPage::IsStyleChanged() const {
    return SelectedOutfit() != Outfit::Worn();
}

void StyleTabPage::Select(const Outfit& outfit) {
    _bShowing = true;
    SelectAndShow(*_topsList, outfit.Top);
    SelectAndShow(*_bottomsList, outfit.Bottom);
    SelectAndShow(*_shoesList, outfit.Shoes);
    _bShowing = false;
    UpdateButtons();
}

void StyleTabPage::ResetStyle() {
    _colorizeWindow->OnMisclick();
    CharacterPreview::DressAsOwned();
    Select(Outfit::Worn());
}

void StyleTabPage::OnTopSelected() {
    const EquipmentItemData* top = SelectedClothes(_topsList);
    if (_bShowing || !top) return;

    if (IsDress(top)) {
        _bottomsList->SetSelectedIndex(-1);
    } else if (!SelectedClothes(_bottomsList)) {
        SelectAndShow(*_bottomsList, GameConfig::GetClothes(Grid::PLC->CharacterSkin().DefaultBottom));
    }
    TryOn(*top);
}

void StyleTabPage::OnBottomSelected() {
    const EquipmentItemData* bottom = SelectedClothes(_bottomsList);
    if (_bShowing || !bottom) return;

    if (IsDress(SelectedClothes(_topsList)))
        SelectAndShow(*_topsList, GameConfig::GetClothes(Grid::PLC->CharacterSkin().DefaultTop));
    TryOn(*bottom);
}

void StyleTabPage::OnShoesSelected() {
    if (_bShowing) return;

    _suggestedShoes = nullptr;
    TryOn(*SelectedOutfit().Shoes);
}

void StyleTabPage::OnClothesClicked(const ListItemEventArgs& clicked) {
    _suggestedShoes = nullptr;
    ClothesClicked.Raise(clicked);
}

void StyleTabPage::TryOn(const EquipmentItemData& item) {
    Utilities::AnalyticsHelper::ViewItem(item);
    CharacterPreview::PutOn(item);
    UpdateButtons();
}

const EquipmentItemData* StyleTabPage::ItemToColor() const {
    if (_shoesTabHeader->IsOn()) return SelectedClothes(_shoesList);
    return SelectedClothes(_bottomsTabHeader->IsOn() ? _bottomsList : _topsList);
}

void StyleTabPage::UpdateButtons() const {
    // In its lesson the player may also put on what they are wearing, but not leave to get more coins.
    const Outfit outfit = SelectedOutfit();
    const bool canApply =
        TutorialManager::IsCustomizationTutorialActive ? !outfit.Cost().FindUnaffordable() : IsStyleChanged();
    _applyButton->SetInteractable(canApply && !IsLocked(*outfit.Shoes));
    _price->SetPrice(outfit.Cost());

    const EquipmentItemData* item = ItemToColor();
    _colorButton->SetInteractable(item && IsOwned(*item) && CharacterPreview::CountColors(*item) > 0);
}

void StyleTabPage::OnColorClicked() {
    CloseDetails();
    _colorizeWindow->Show(*ItemToColor());
}

// Buying and wearing

void StyleTabPage::OnApplyClicked() {
    Start(Apply({}));
    ApplyClicked.Raise();
}

void StyleTabPage::StopScrolling() const {
    for (const auto& list : {_topsList, _bottomsList, _shoesList}) list->StopScrolling();
}

engine::Routine StyleTabPage::Apply(std::function<void()> continuation) {
    StopScrolling();
    const Outfit outfit = SelectedOutfit();
    TotalPrice price = outfit.Cost();
    price.Add(_colorizeWindow->GetCurrentPrice());
    if (const auto missing = price.FindUnaffordable()) {
        NotEnoughCoinsWindow::Show(*missing);
        co_return;
    }
    if (IsColorChanged()) co_await _colorizeWindow->ApplyRoutine();

    GuardedAction guard("Apply clothes", _indicatorPanel);
    for (const EquipmentItemData* item : outfit.ItemsToBuy()) {
        const auto purchase = Grid::PLC->PurchaseClothes(*item);
        co_await guard.Await(purchase);
        if (!purchase->HasSucceeded()) {
            ResetStyle();
            co_return;
        }
    }
    const auto change = Grid::PLC->SetClothesAsync(*outfit.Top, outfit.Bottom, outfit.Shoes);
    co_await guard.Await(change);
    if (!change->HasSucceeded()) {
        ResetStyle();
        co_return;
    }

    UpdateButtons();
    guard.Release();
    if (continuation) continuation();
}

}  // namespace UI::Player
