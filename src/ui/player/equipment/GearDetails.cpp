#include "ui/player/equipment/GearDetails.h"

#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/details/UnlockDetailsWindows.h"

namespace UI::Player {
namespace {

constexpr SkillPointType RacketSkills[] = {SkillPointType::Power,       SkillPointType::Precision,
                                           SkillPointType::ServePower,  SkillPointType::ServePrecision,
                                           SkillPointType::VolleySkill, SkillPointType::Stamina};
constexpr SkillPointType ShoesSkills[] = {SkillPointType::Precision, SkillPointType::Speed, SkillPointType::Stamina};

const engine::LayoutClass<RacketParameterListItem> racketParameterListItemClass{"RacketParameterListItem"};
const engine::LayoutClass<GearDetailsView> gearDetailsViewClass{"GearDetailsView"};
const engine::LayoutClass<RacketDetailsWindow> racketDetailsWindowClass{"RacketDetailsWindow"};
const engine::LayoutClass<ShoesDetailWindow> shoesDetailWindowClass{"ShoesDetailWindow"};

/// "45(+5)%", or "45%".
std::string PercentText(std::int32_t value, std::int32_t difference, bool showsDifference) {
    return engine::Format(showsDifference ? "{0}({1:+#;-#;0})%" : "{0}%", value, difference);
}

}  // namespace

void RacketParameterListItem::OnSetData() {
    const std::int32_t change = Data().ShowDelta ? Data().Delta : 0;
    _skillName->Set(Data().Skill->LocalizedName());
    _skillValue->Set(PercentText(Data().EquipmentBonus, Data().Delta, Data().ShowDelta));
    const char* color = change > 0 ? "gain" : change < 0 ? "loss" : Data().EquipmentBonus == 0 ? "pale" : "white";
    for (const auto& text : {_skillName, _skillValue}) text->SetColor(engine::StyleSheet::Colors(color));
    _greenArrow->SetActive(Data().Delta > 0);
    _redArrow->SetActive(Data().Delta < 0);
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
    _levelLabel->Set(std::to_string(item.Level));

    const std::int32_t capGain = item.SkillCap - equipped.SkillCap;
    _skillCapLabel->Set(PercentText(item.SkillCap, capGain, capGain != 0));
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
