#include "ui/player/skills/SkillListItem.h"

#include "core/session/Grid.h"
#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "engine/ui/layout/GridGroup.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/navigation/GamepadHints.h"

namespace UI::Player {
namespace {

const engine::LayoutClass<SkillListItem> skillListItemClass{"SkillListItem"};
const engine::LayoutClass<SkillsListView> skillsListViewClass{"SkillsListView"};

const char* SignOf(SkillPointType skill) {
    switch (skill) {
        case SkillPointType::Precision: return "accuracy";
        case SkillPointType::Speed: return "speed";
        case SkillPointType::Stamina: return "stamina";
        case SkillPointType::ServePower: return "serve";
        case SkillPointType::ServePrecision: return "court";
        case SkillPointType::LobShotSkill: return "lob";
        case SkillPointType::SmashShotSkill: return "flame";
        case SkillPointType::BackhandPower: return "backhand";
        case SkillPointType::VolleySkill: return "volley";
        default: return "power";
    }
}

}  // namespace

void SkillListItem::SetDelta(std::int32_t delta) {
    _delta = std::max(delta, 0);
    UpdateValue();
}

std::int32_t SkillListItem::Level() const {
    return Grid::PLC->GetSkillValue(Skill().Type) + _delta;
}

std::int32_t SkillListItem::Bonus() const {
    const std::int32_t byShoes = Grid::PLC->CharacterShoes().GetParameterBonusWithCap(Skill().Type, Level());
    const ::Data::RacketInfo* racket = Grid::PLC->EquippedRacket();
    return byShoes + (racket ? racket->GetParameterBonusWithCap(Skill().Type, Level() + byShoes) : 0);
}

float SkillListItem::ShareOfBar(std::int32_t level) const {
    return std::sqrt(engine::Clamp01(static_cast<float>(level) / static_cast<float>(Skill().MaxUpgradeValue)));
}

bool SkillListItem::IsUnlocked() const {
    return Skill().UnlockRequirements.Check(*Grid::PLC->PlayerData);
}

bool SkillListItem::IsBonusCapped() const {
    const ::Data::Equipment* const gear[] = {&Grid::PLC->CharacterShoes(), Grid::PLC->EquippedRacket()};
    std::int32_t level = Level();
    for (const ::Data::Equipment* item : gear) {
        const std::int32_t bonus = item ? item->GetParameterBonus(Skill().Type) : 0;
        level += bonus;
        if (bonus != 0 && item->SkillCap > 0 && item->SkillCap < level) return true;
    }
    return false;
}

void SkillListItem::OnSetData() {
    _sign->SetSprite(engine::UiSprite::Named(SignOf(Skill().Type)));
    UpdateValue();
    OnSelected(false);
}

void SkillListItem::OnSelected(bool isSelected) {
    ListItem::OnSelected(isSelected);
    if (isSelected) {
        ShowGamepadKey(_plusGamepadHotkey.Get(), GamepadKey::DPadRight);
        ShowGamepadKey(_minusGamepadHotkey.Get(), GamepadKey::DPadLeft);
    } else {
        _plusGamepadHotkey->Object().SetActive(false);
        _minusGamepadHotkey->Object().SetActive(false);
    }
}

/// The keys stand beside the buttons while the keyboard leads.
void SkillListItem::OnStateTransition(engine::ControlState state, bool atOnce) {
    ListItem::OnStateTransition(state, atOnce);
    const bool isByKeyboard = IsSelected() && List()->ShowsFocus() && !JoystickInputController::IsGamepadActive();
    _plusKey->SetActive(isByKeyboard);
    _minusKey->SetActive(isByKeyboard);
}

void SkillListItem::UpdateValue() const {
    const std::int32_t level = Level(), bonus = Bonus();
    const bool isUnlocked = IsUnlocked();
    _nameLabel->Set(Skill().LocalizedName());

    _valueLabel->Object().SetActive(isUnlocked);
    _valueLabel->Set(ShowPhysicalValue ? engine::Format("{0} ({1})", level, Skill().ConvertToPhysical(level))
                                       : std::to_string(level));
    _valueLabel->SetColor(engine::StyleSheet::Colors(_delta > 0 ? "gain" : "white"));

    _deltaLabel->Object().SetActive(bonus != 0);
    _deltaLabel->Set(engine::ToText(bonus, "+#;-#"));
    _deltaLabel->SetColor(engine::StyleSheet::Colors(IsBonusCapped() ? "loss" : "yellow"));

    const float learned = ShareOfBar(level - _delta), chosen = ShareOfBar(level), whole = ShareOfBar(level + bonus);
    _bar->Object().SetActive(isUnlocked);
    _bar->Set(learned, chosen - learned, whole - chosen);

    _priceLabel->Object().Parent()->SetActive(isUnlocked && level < Skill().MaxUpgradeValue);
    _priceLabel->Set(std::to_string(PriceOfNextLevel()));
}

void SkillListItem::UpdateButtons(std::int32_t freeSkillPoints) const {
    const bool isUnlocked = IsUnlocked();
    _lockedMarker->SetActive(!isUnlocked);
    _requirementsLabel->Object().SetActive(!isUnlocked);
    if (!isUnlocked)
        _requirementsLabel->Set(Skill().UnlockRequirements.BuildRequirementsString(*Grid::PLC->PlayerData));

    _plusButton->Object().SetActive(isUnlocked);
    _plusButton->SetInteractable(freeSkillPoints >= PriceOfNextLevel() && Level() < Skill().MaxUpgradeValue);
    _minusButton->Object().SetActive(_delta > 0);
}

std::vector<SkillListItem*> SkillsListView::SkillItems() const {
    std::vector<SkillListItem*> items;
    for (IListItem* item : Items()) items.push_back(static_cast<SkillListItem*>(item));
    return items;
}

SkillListItem* SkillsListView::FindItem(const ::Data::UserParametrInfo& skill) const {
    for (SkillListItem* item : SkillItems())
        if (&item->Skill() == &skill) return item;
    return nullptr;
}

int SkillsListView::StepFor(engine::MoveDirection direction) const {
    const int step = direction == engine::MoveDirection::Up ? -1 : direction == engine::MoveDirection::Down ? 1 : 0;
    const int index = SelectedIndex(), count = _data.Count();
    if (step == 0 || index < 0) return step;

    const int columns = Content().Object().Get<engine::GridGroup>()->Columns(), rows = (count + columns - 1) / columns;
    const int next = index % columns * rows + index / columns + step;  // counted down the columns
    return next < 0 || next >= count ? step * count : next % rows * columns + next / rows - index;
}

}  // namespace UI::Player
