#include "ui/player/equipment/GearDetails.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/EquipmentChoice.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/texts/Figures.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/details/UnlockDetailsWindows.h"

namespace UI::Player {
namespace {

constexpr std::int32_t LittleGain = 5;  // percent

constexpr SkillPointType RacketSkills[] = {SkillPointType::Power,       SkillPointType::Precision,
                                           SkillPointType::ServePower,  SkillPointType::ServePrecision,
                                           SkillPointType::VolleySkill, SkillPointType::Stamina};
constexpr SkillPointType ShoesSkills[] = {SkillPointType::Precision, SkillPointType::Speed, SkillPointType::Stamina};

const engine::LayoutClass<RacketParameterListItem> racketParameterListItemClass{"RacketParameterListItem"};
const engine::LayoutClass<GainInWords> gainInWordsClass{"GainInWords"};
const engine::LayoutClass<GearDetailsView> gearDetailsViewClass{"GearDetailsView"};
const engine::LayoutClass<RacketDetailsWindow> racketDetailsWindowClass{"RacketDetailsWindow"};
const engine::LayoutClass<ShoesDetailWindow> shoesDetailWindowClass{"ShoesDetailWindow"};

std::int32_t TotalBonus(const Data::RacketInfo* racket, const Data::EquipmentItemData* shoes) {
    return PlayerDataUtility::GetTotalBonus(*Grid::PLC->PlayerData, racket, shoes);
}

}  // namespace

void RacketParameterListItem::OnSetData() {
    const std::int32_t change = Data().ShowDelta ? Data().Delta : 0;
    _skillName->Set(Data().Skill->LocalizedName());
    _skillValue->Set(Figures::Percent(Data().EquipmentBonus, change));
    const char* color = change > 0 ? "gain" : change < 0 ? "loss" : Data().EquipmentBonus == 0 ? "pale" : "white";
    for (const auto& text : {_skillName, _skillValue}) text->SetColor(engine::StyleSheet::Colors(color));
    _greenArrow->SetActive(Data().Delta > 0);
    _redArrow->SetActive(Data().Delta < 0);
}

void GainInWords::SetData(const Data::RacketInfo& racket) const {
    const Data::RacketInfo* held = Grid::PLC->EquippedRacket();
    const Data::EquipmentItemData* worn = &Grid::PLC->CharacterShoes();
    Say(racket, held, TotalBonus(&racket, worn) - TotalBonus(held, worn));
}

void GainInWords::SetData(const Data::EquipmentItemData& shoes) const {
    const Data::RacketInfo* held = Grid::PLC->EquippedRacket();
    const Data::EquipmentItemData* worn = &Grid::PLC->CharacterShoes();
    Say(shoes, worn, TotalBonus(held, &shoes) - TotalBonus(held, worn));
}

template <class Item> void GainInWords::Say(const Item& item, const Item* equipped, std::int32_t change) const {
    const auto changeOf = [&](const Data::UserParametrInfo& skill) {
        EquipmentBonusComparisonData comparison{.Skill = &skill};
        comparison.SetData(*Grid::PLC->PlayerData, equipped ? *equipped : Item{}, item);
        return comparison.EquipmentFinalBonus - comparison.CurrentFinalBonus;
    };
    std::string words;
    if (&item == equipped) {
        words = LocalizationManager::Text("player.equipment.gain.own");
    } else if (change == 0) {
        words = LocalizationManager::Text("player.equipment.gain.none");
    } else {
        const auto& skills = Data::UserParametrInfo::UserVisualParams();
        const auto most = std::ranges::max_element(
            skills, {}, [&](const auto& skill) { return change > 0 ? changeOf(skill) : -changeOf(skill); });
        const std::string_view key = change < 0            ? "player.equipment.gain.worse"
                                     : change < LittleGain ? "player.equipment.gain.little"
                                                           : "player.equipment.gain.better";
        words = LocalizationManager::Format(
            key, engine::Format("{0}\u00A0{1:+#;-#}", most->LocalizedName(), changeOf(*most)));
    }
    auto& label = *engine::Ref(Object().Get<engine::Text>());
    label.Set(std::move(words));
    label.SetColor(engine::StyleSheet::Colors(change > 0 ? "gain" : change < 0 ? "loss" : "white"));
}

void GearDetailsView::SetData(const Data::RacketInfo& racket) {
    _racket = &racket;
    _shoes = nullptr;
    Refresh();
}

void GearDetailsView::SetData(const Data::EquipmentItemData& shoes) {
    _racket = nullptr;
    _shoes = &shoes;
    Refresh();
}

void GearDetailsView::OnEnable() {
    WhileEnabled += PlayerController::RacketEquipped.Connect(this, &GearDetailsView::Refresh);
    WhileEnabled += PlayerController::ShoesEquipped.Connect(this, &GearDetailsView::Refresh);
}

void GearDetailsView::Refresh() const {
    const Data::RacketInfo* racket = Grid::PLC->EquippedRacket();
    if (_racket) Show(*_racket, racket ? *racket : *_racket, RacketSkills);
    if (_shoes) Show(*_shoes, Grid::PLC->CharacterShoes(), ShoesSkills);
}

template <class Item>
void GearDetailsView::Show(const Item& item, const Item& equipped, std::span<const SkillPointType> skills) const {
    _nameLabel->Set(item.LocalizedName());
    if (_gain) _gain->SetData(item);
    if (_bracketsNote) _bracketsNote->Object().SetActive(&item != &equipped);
    _levelLabel->Set(std::to_string(item.Level));

    const std::int32_t capGain = item.SkillCap - equipped.SkillCap;
    _skillCapLabel->Set(Figures::Percent(item.SkillCap, capGain));
    _skillCapGreenArrow->SetActive(capGain > 0);
    _skillCapRedArrow->SetActive(capGain < 0);

    std::vector<EquipmentBonusComparisonData> rows;
    for (const SkillPointType skill : skills) {
        rows.push_back({.Skill = &Data::UserParametrInfo::Of(skill)});
        rows.back().SetData(*Grid::PLC->PlayerData, equipped, item);
    }
    _parametersList->SetData(std::move(rows));
}

template <class Item>
void GearDetailsWindow::ToggleItem(std::string_view windowId, const Item& item, DetailsWindowMode mode) {
    const auto* opened = dynamic_cast<GearDetailsWindow*>(UIManager::GetOpenedWindow(windowId));
    const bool wasShown = opened && opened->_details->Shows(item);
    CloseDetails();
    if (wasShown) return;

    auto& window = UIManager::Open<GearDetailsWindow>(windowId, /*closeOthers*/ false);
    Utilities::AnalyticsHelper::ViewItemDetails(item);
    window.InitMode(mode);
    window._details->SetData(item);
}

void RacketDetailsWindow::Toggle(const Data::RacketInfo& racket, DetailsWindowMode mode) {
    ToggleItem("RacketDetailsWindow", racket, mode);
}

void ShoesDetailWindow::Toggle(const Data::EquipmentItemData& shoes, DetailsWindowMode mode) {
    ToggleItem("ShoesDetailsWindow", shoes, mode);
}

}  // namespace UI::Player
