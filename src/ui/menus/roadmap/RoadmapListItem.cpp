#include "ui/menus/roadmap/RoadmapListItem.h"

#include "core/session/Grid.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/lists/AbstractListView.h"
#include "ui/player/details/UnlockDetailsWindows.h"

namespace UI::Roadmap {
namespace {

constexpr float LevelSignWidth = 68, CardStride = 132, RoomAfterTheCards = 4;

const engine::LayoutClass<RoadmapListItem> roadmapListItemClass{"RoadmapListItem"};

float LeftEdgeOfCard(std::size_t index) {
    return LevelSignWidth + CardStride * static_cast<float>(index);
}

}  // namespace

float RoadmapListItem::CalculateWidth(const LevelInfo& row) {
    return LeftEdgeOfCard(row.Cards().size()) + RoomAfterTheCards;
}

void RoadmapListItem::OnSetData() {
    const bool isLevelAhead = Grid::PLC->PlayerLevel() < Data().Level;
    _leagueLevelLabel->Set(std::to_string(Data().Level));
    _reachedMark->SetActive(!isLevelAhead);

    const std::vector<Unlockable> unlockables = Data().Cards();
    while (_cards.size() < unlockables.size()) {
        auto& card = _cardTemplate.Instantiate<UnlockableCard>(&Object());
        card.Rectangle().SetLeft(LeftEdgeOfCard(_cards.size()));
        _cards.emplace_back(&card);
    }
    for (std::size_t index = 0; index < _cards.size(); ++index) {
        _cards[index]->Object().SetActive(index < unlockables.size());
        if (index < unlockables.size()) _cards[index]->ShowInRoadmap(unlockables[index], isLevelAhead);
    }
    _cardsCount = static_cast<int>(unlockables.size());
    _selectedItemIndex = -1;
}

UnlockableCard* RoadmapListItem::SelectedCard() const {
    return _selectedItemIndex < 0 ? nullptr : _cards[_selectedItemIndex].Get();
}

void RoadmapListItem::SelectCard(int index) {
    if (const UnlockableCard* card = SelectedCard()) card->SetChosen(false);
    _selectedItemIndex = index;
    if (const UnlockableCard* card = SelectedCard()) card->SetChosen(true);
}

bool RoadmapListItem::StepToCard(int index) {
    if (index < 0 || index >= _cardsCount) return false;

    SelectCard(index);
    if (Player::AreDetailsOpen()) ClickSelectedCard();
    return true;
}

void RoadmapListItem::ClickSelectedCard() const {
    if (const UnlockableCard* card = SelectedCard()) engine::EventSystem::Current().SimulateClick(card->Object());
}

void RoadmapListItem::OnSelected(bool isSelected) {
    ListItem::OnSelected(isSelected);
    if (!isSelected) {
        SelectCard(-1);
        return;
    }
    const int cameFrom = std::exchange(LastIndex, DataIndex);
    if (cameFrom != DataIndex) StepToCard(cameFrom < DataIndex ? 0 : _cardsCount - 1);
}

void RoadmapListItem::OnUnlockableClicked(const UnlockableCard& card) {
    LastIndex = DataIndex;
    if (!IsSelected()) List()->GoTo(*this);
    const auto clicked = std::ranges::find(_cards, &card, [](const auto& own) { return own.Get(); });
    SelectCard(static_cast<int>(clicked - _cards.begin()));
}

void RoadmapListItem::OnClick() {
    Player::CloseDetails();
    ListItem::OnClick();
}

}  // namespace UI::Roadmap
