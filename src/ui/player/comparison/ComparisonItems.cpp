#include "ui/player/comparison/ComparisonItems.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "profile/controller/PlayerController.h"

const engine::LayoutClass<StatisticsRecordItem> statisticsRecordItemClass{"StatisticsRecordItem"};
const engine::LayoutClass<StatisticsMatchResultItem> statisticsMatchResultItemClass{"StatisticsMatchResultItem"};

void StatisticsRecordItem::OnSetData() {
    const StatisticsRecord& line = Data();
    std::string own = line.LeftText();
    if (const std::string delta = line.DeltaText(); !delta.empty())
        own += " <style=label-strong>(" + delta + ")</style>";
    if (line.Differs()) own = engine::Format("<color={0}>{1}</color>", line.IsLeftBetter() ? "gain" : "loss", own);

    const auto length = [](StatisticsRecord::Value value, StatisticsRecord::Value second) -> std::optional<float> {
        return second ? second : value;
    };
    _bar->Caption().Set(LocalizationManager::Text(line.NameKey));
    _bar->SetLessBetter(line.IsInverted);
    _bar->Set(length(line.LeftValue, line.LeftValueSecond), length(line.RightValue, line.RightValueSecond), own,
              line.RightText());
}

void StatisticsMatchResultItem::OnSetData() {
    const LeagueFixtures& match = Data();
    _label->Set(LocalizationManager::Text(match.IsVictory() ? "league.column.wins" : "league.column.losses"));
    _background->SetColor(engine::StyleSheet::Colors(match.IsVictory() ? "go" : "stop"));
    _availabilityMarker->SetActive(match.IsRecordingAvailable());
    SetInteractable(match.IsRecordingAvailable());

    const bool isWorthAHint = match.IsRecordingAvailable() && match.playerID_0 != Grid::PLC->PlayerData->ID &&
                              !Grid::PLC->Hints().IsStatisticsReplayHintClosed;
    if (isWorthAHint && !(_currentReplayHint && _currentReplayHint->IsActiveInHierarchy())) {
        _currentReplayHint = _replayHint;
        _replayHint->SetActive(true);
    }
}

void StatisticsMatchResultItem::ForceHideReplay() {
    SetInteractable(false);
    _availabilityMarker->SetActive(false);
    _replayHint->SetActive(false);
}
