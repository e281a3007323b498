#pragma once

#include "data/competition/LeagueFixtures.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/lists/ListItem.h"
#include "ui/framework/widgets/ComparisonBar.h"
#include "ui/player/comparison/StatisticsRecord.h"

/// A line of a comparison. The player's value is green when it is the better one, and red when it is the worse.
class StatisticsRecordItem : public UI::ListItem<StatisticsRecord> {
public:
    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_bar", &StatisticsRecordItem::_bar);
    }

private:
    void OnSetData() override;

    engine::Ref<UI::Controls::ComparisonBar> _bar;
};

/// One of a player's last matches, won or lost. It can be pressed when there is a recording to watch.
class StatisticsMatchResultItem : public UI::ListItem<LeagueFixtures> {
public:
    void ForceHideReplay();

    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_label", &StatisticsMatchResultItem::_label);
        v("_background", &StatisticsMatchResultItem::_background);
        v("_availabilityMarker", &StatisticsMatchResultItem::_availabilityMarker);
        v("_replayHint", &StatisticsMatchResultItem::_replayHint);
    }

private:
    void OnSetData() override;

    /// The hint that is shown now. Only one item at a time shows its hint.
    static inline engine::Ref<engine::SceneObject> _currentReplayHint;

    engine::Ref<engine::Text> _label;
    engine::Ref<engine::Graphic> _background;
    engine::Ref<engine::SceneObject> _availabilityMarker, _replayHint;
};
