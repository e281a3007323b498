#include "ui/menus/roadmap/UnlockableCard.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/effects/MaterialEffects.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/menus/roadmap/RoadmapListItem.h"
#include "ui/player/details/UnlockDetailsWindows.h"
#include "ui/player/equipment/GearDetails.h"

namespace UI::Roadmap {
namespace {

const engine::LayoutClass<UnlockableCard> unlockableCardClass{"UnlockableCard"};

struct FixedCard {
    std::string_view Sign, NameKey;
    void (*ToggleDetails)(Player::DetailsWindowMode);
};

FixedCard CardOf(FixedUnlock unlock) {
    switch (unlock) {
        case FixedUnlock::JoinClan: return {"clan", "roadmap.joinclan.name", Player::JoinClanDetailsWindow::Toggle};
        case FixedUnlock::CreateClan:
            return {"club", "roadmap.createclan.name", Player::CreateClanDetailsWindow::Toggle};
        case FixedUnlock::Agent: return {"mirror", "roadmap.agent.name", Player::AgentDetailsWindow::Toggle};
        default: return {"power", "roadmap.powershot.name", Player::PowerShotDetailsWindow::Toggle};
    }
}

bool IsMet(const Data::Requirements& requirements) {
    return requirements.Check(*Grid::PLC->PlayerData);
}

void ToggleDetails(const Unlockable& unlockable, Player::DetailsWindowMode mode) {
    if (const auto* fixed = std::get_if<FixedUnlock>(&unlockable)) {
        CardOf(*fixed).ToggleDetails(mode);
    } else if (const auto* skill = std::get_if<const Data::UserParametrInfo*>(&unlockable)) {
        Player::SkillDetailsWindow::Toggle(**skill, mode);
    } else if (const auto* action = std::get_if<const Data::GameplayActionInfo*>(&unlockable)) {
        Player::ActionDetailsWindow::Toggle(**action, mode);
    } else if (const auto* feature = std::get_if<const Data::GameFeatureInfo*>(&unlockable)) {
        Player::GameFeatureDetailsWindow::Toggle(**feature, mode);
    } else if (const auto* racket = std::get_if<const Data::RacketInfo*>(&unlockable)) {
        Player::RacketDetailsWindow::Toggle(**racket, mode);
    } else {
        Player::ShoesDetailWindow::Toggle(*std::get<const Data::EquipmentItemData*>(unlockable), mode);
    }
}

}  // namespace

void UnlockableCard::ShowUnlocked(const Unlockable& unlockable) {
    Show(unlockable, Player::DetailsWindowMode::FullScreen, /*isLevelAhead*/ false);
}

void UnlockableCard::ShowInRoadmap(const Unlockable& unlockable, bool isLevelAhead) {
    Show(unlockable, Player::DetailsWindowMode::Roadmap, isLevelAhead);
}

void UnlockableCard::Show(const Unlockable& unlockable, Player::DetailsWindowMode mode, bool isLevelAhead) {
    _data = unlockable;
    _mode = mode;
    _isLevelAhead = isLevelAhead;
    _requirementLabel->Object().SetActive(false);
    SetChosen(false);
    std::visit([this](auto thing) { Fill(thing); }, unlockable);
}

void UnlockableCard::Fill(FixedUnlock unlock) {
    const FixedCard card = CardOf(unlock);
    FillSign(engine::UiSprite::Named(card.Sign), LocalizationManager::Text(card.NameKey),
             _isLevelAhead ? "roadmap.control.locked" : "roadmap.control.unlocked");
}

void UnlockableCard::Fill(const ::Data::UserParametrInfo* skill) {
    const ::Data::Requirements& requirements = skill->UnlockRequirements;
    FillSign(engine::UiSprite::Named("trend-up"),
             IsInRoadmap() ? skill->LocalizedRoadmapName() : skill->LocalizedName(),
             IsMet(requirements) ? "roadmap.skill.unlocked" : "roadmap.skill.locked");

    // The roadmap's row already tells the level, so this text is only for what else is missing.
    if (!IsInRoadmap() || IsMet(requirements) || Grid::PLC->PlayerLevel() < requirements.PlayerLevel) return;
    _requirementLabel->Object().SetActive(true);
    _requirementLabel->Set(requirements.BuildRequirementsString(*Grid::PLC->PlayerData));
}

void UnlockableCard::Fill(const ::Data::GameplayActionInfo* action) {
    FillSign(UISpriteManager::GetActionIcon(action->IconPath), action->LocalizedName(),
             IsMet(action->UnlockRequirements) ? "roadmap.action.unlocked" : "roadmap.action.locked");
}

void UnlockableCard::Fill(const ::Data::GameFeatureInfo* feature) {
    FillSign(engine::UiSprite::Named(feature->RoadmapIcon), feature->LocalizedName(),
             IsMet(feature->Requirements) ? "roadmap.control.unlocked" : "roadmap.control.locked");
}

void UnlockableCard::Fill(const ::Data::RacketInfo* racket) {
    FillItem(*racket, UISpriteManager::GetRacketIcon(*racket), Grid::PLC->IsRacketPurchased(*racket), "roadmap.racket");
}

void UnlockableCard::Fill(const ::Data::EquipmentItemData* shoes) {
    FillItem(*shoes, UISpriteManager::OrErrorSprite(UISpriteManager::GetEquipmentIcon(*shoes)),
             Grid::PLC->IsClothesPurchased(*shoes), "roadmap.shoes");
}

void UnlockableCard::FillItem(const ::Data::Equipment& item, engine::UiSprite picture, bool isOwned,
                              std::string_view kindKey) {
    _backgroundImage->SetColor(UISpriteManager::GetEquipmentBackgroundColors(item.Level));
    _signImage->Object().SetActive(false);
    _itemImage->Object().SetActive(true);
    _itemImage->SetSprite(std::move(picture));
    _levelBackgroundImage->Object().SetActive(true);
    _levelBackgroundImage->SetSprite(UISpriteManager::GetRacketLevelBackground(item.Level));
    _levelLabel->Set(std::to_string(item.Level));

    const bool isNamed = !IsInRoadmap() || isOwned || IsMet(item.UnlockRequirements);
    _nameLabel->Set(isNamed ? item.LocalizedName() : LocalizationManager::Text("roadmap.equipment.locked"));
    _headerLabel->Set(LocalizationManager::Text(kindKey));
    Grayout(_isLevelAhead && !isOwned);
}

void UnlockableCard::FillSign(engine::UiSprite sign, std::string name, std::string_view headerKey) {
    _backgroundImage->SetColor(engine::StyleSheet::Colors("evening"));
    _itemImage->Object().SetActive(false);
    _levelBackgroundImage->Object().SetActive(false);
    _signImage->Object().SetActive(true);
    _signImage->SetSprite(std::move(sign));
    _nameLabel->Set(std::move(name));
    _headerLabel->Set(LocalizationManager::Text(headerKey));
    Grayout(_isLevelAhead);
}

void UnlockableCard::Grayout(bool isGrey) const {
    for (auto* effect : Object().GetAllInChildren<Effects::GrayscaleEffect>(/*includeInactive*/ true))
        effect->SetEnabled(isGrey);
    _lock->SetActive(isGrey);
}

void UnlockableCard::SetChosen(bool isChosen) const {
    _selection->SetActive(isChosen && engine::EventSystem::Current().IsLedByKeys());
}

void UnlockableCard::OnSelect() {
    Button::OnSelect();
    if (!IsInRoadmap() && Player::AreDetailsOpen() && engine::EventSystem::Current().IsLedByKeys())
        ToggleDetails(_data, _mode);
}

void UnlockableCard::OnClick() {
    Button::OnClick();
    auto* row = Object().GetInParents<RoadmapListItem>();
    if (row && !std::holds_alternative<const ::Data::GameFeatureInfo*>(_data)) row->OnUnlockableClicked(*this);
    ToggleDetails(_data, _mode);
}

}  // namespace UI::Roadmap
