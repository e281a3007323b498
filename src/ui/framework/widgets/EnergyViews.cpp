#include "ui/framework/widgets/EnergyViews.h"

#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "data/rules/Payment.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"

namespace UI::Controls {
namespace {

const engine::LayoutClass<PlayerEnergyView> playerEnergyViewClass{"PlayerEnergyView"};
const engine::LayoutClass<QuickMatchEnergyView> quickMatchEnergyViewClass{"QuickMatchEnergyView"};

void ShowTimePart(const engine::Ref<engine::SceneObject>& part, std::int64_t count) {
    if (!part) return;

    part->SetActive(count > 0);
    if (auto* label = part->GetInChildren<engine::Text>()) label->Set(std::to_string(count));
}

}  // namespace

void EnergyView::Refresh() const {
    if (!Grid::PLC || !Grid::PLC->PlayerData || !Grid::Backend) return;

    const std::int64_t now = Grid::Backend->ServerTimestamp();
    const State state = StateAt(now);
    if (_valueLabel) {
        _valueLabel->Set(
            engine::Format("{0}<style=label><color=muted>/{1}</color></style>", state.Energy, state.Maximum));
        _valueLabel->Object().SetActive(state.Energy > 0);
    }
    if (_timerPanel) _timerPanel->SetActive(state.Energy <= 0);
    if (state.Energy > 0) return;

    const std::int64_t secondsLeft = (state.NextRestoration - now) / 1000;
    ShowTimePart(_minutes, secondsLeft / 60 % 60);
    ShowTimePart(_seconds, secondsLeft % 60);
}

EnergyView::State PlayerEnergyView::StateAt(std::int64_t) const {
    return {Grid::PLC->Energy(), Grid::PLC->PlayerData->Currency.MaxEnergy, Grid::PLC->NextEnergyRestorationTime()};
}

EnergyView::State QuickMatchEnergyView::StateAt(std::int64_t serverTime) const {
    const PlayerData& player = *Grid::PLC->PlayerData;
    return {.Energy = PlayerDataUtility::GetRestoredQuickMatchEnergy(player, serverTime),
            .Maximum = 1,
            .NextRestoration = PlayerDataUtility::GetNextQuickMatchEnergyRestorationTime(player, serverTime)};
}

}  // namespace UI::Controls
