#pragma once

#include "engine/ui/graphics/Image.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/tabs/TabPage.h"
#include "ui/framework/widgets/ItemViews.h"
#include "ui/player/portrait/Portrait.h"

/// A page that compares the player, on the left, with another player. It can be filled while it is hidden.
class ComparePage : public UI::TabPage {
public:
    UI::ListView& StatisticsList() const { return *_statistics; }

    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_playerPortrait", &ComparePage::_playerPortrait);
        v("_targetPortrait", &ComparePage::_targetPortrait);
        v("_statistics", &ComparePage::_statistics);
    }

protected:
    void Fill(const PlayerData& playerData, const PlayerData& targetData, UI::ListData lines) const;

private:
    engine::Ref<Portrait> _playerPortrait, _targetPortrait;
    engine::Ref<UI::ListView> _statistics;
};

/// One player's half of the summary: home, racket, shoes, club and last matches.
class CompareBelongings : public engine::Component {
public:
    void Show(const PlayerData& player, bool showCameras) const;

    template <class V> static void Fields(V& v) {
        v("_club", &CompareBelongings::_club);
        v("_racket", &CompareBelongings::_racket);
        v("_shoes", &CompareBelongings::_shoes);
        v("_clanBadge", &CompareBelongings::_clanBadge);
        v("_clanName", &CompareBelongings::_clanName);
        v("_matchStatistics", &CompareBelongings::_matchStatistics);
        v("OnMatchHistoryItemClicked", &CompareBelongings::OnMatchHistoryItemClicked);
    }

private:
    void OnMatchHistoryItemClicked(const UI::ListItemEventArgs& clicked);

    engine::Ref<engine::Image> _club;
    engine::Ref<UI::Controls::RacketView> _racket;
    engine::Ref<UI::Controls::ShoesView> _shoes;
    engine::Ref<engine::SceneObject> _clanBadge;
    engine::Ref<engine::Text> _clanName;
    engine::Ref<UI::ListView> _matchStatistics;
};

/// The page that compares home, gear and last matches. The window of the quick match shows it too.
class CompareSummaryWindow : public ComparePage {
public:
    /// With `showCameras` the player can watch the matches that have a recording.
    void OpenWindow(const PlayerData& playerData, const PlayerData& targetData, bool showCameras) const;

    template <class V> static void Fields(V& v) {
        ComparePage::Fields(v);
        v("_player", &CompareSummaryWindow::_player);
        v("_target", &CompareSummaryWindow::_target);
    }

private:
    engine::Ref<CompareBelongings> _player, _target;
};

/// How many cups a player has for one place, with the league level that the cup shows.
class CupCount : public engine::Component {
public:
    void Show(const PlayerData& player, std::int32_t place) const;

    template <class V> static void Fields(V& v) {
        v("_cup", &CupCount::_cup);
        v("_levelLabel", &CupCount::_levelLabel);
        v("_countLabel", &CupCount::_countLabel);
    }

private:
    engine::Ref<engine::Image> _cup;
    engine::Ref<engine::Text> _levelLabel, _countLabel;
};

class CompareStatisticsWindow : public ComparePage {
public:
    void OpenWindow(const PlayerData& playerData, const PlayerData& targetData) const;

    template <class V> static void Fields(V& v) {
        ComparePage::Fields(v);
        v("_playerCups", &CompareStatisticsWindow::_playerCups);
        v("_targetCups", &CompareStatisticsWindow::_targetCups);
    }

private:
    std::vector<engine::Ref<CupCount>> _playerCups, _targetCups;  // gold, silver, bronze
};

/// The page that compares the skills, with what racket and shoes add to them.
class CompareParamsWindow : public ComparePage {
public:
    void OpenWindow(const PlayerData& playerData, const PlayerData& targetData) const;
};
