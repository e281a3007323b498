#include "app/scenes/GalleryLeague.h"

#include "app/CommandLine.h"
#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "data/competition/LeagueResult.h"
#include "data/items/Equipment.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/animations/ValueAnimations.h"
#include "ui/framework/effects/BlinkEffect.h"
#include "ui/framework/effects/TextWithDustEffect.h"
#include "ui/framework/effects/UIWipeEffect.h"
#include "ui/framework/lists/CardListItem.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/lists/VirtualListView.h"
#include "ui/framework/masks/Blackouts.h"
#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/widgets/ComparisonBar.h"
#include "ui/framework/widgets/ItemViews.h"
#include "ui/framework/widgets/PortraitView.h"
#include "ui/framework/widgets/PriceView.h"
#include "ui/framework/widgets/RewardView.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/start/SelectServerBtn.h"

namespace {

struct Standing {
    std::string Name, Portrait;
    int Wins = 0;
};

std::vector<Standing> SampleTable(int count) {
    const Standing people[] = {{"Vera Lindqvist", "brunette_f"}, {"Daniel Okafor", "african_m"},
                               {"Maya Castell", "asian_f"},      {"Finn Halloran", "blonde_m"},
                               {"Zola Adeyemi", "african_f"},    {"Bruno Moreno", "brunette_m"},
                               {"Alan Whitby", "asian_m"}};
    std::vector<Standing> table;
    for (int place = 0; place < count; ++place) {
        table.push_back(people[place % std::size(people)]);
        table.back().Wins = count - place;
    }
    return table;
}

class SampleStandingItem : public UI::ListItem<Standing> {
public:
    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_place", &SampleStandingItem::_place);
        v("_portrait", &SampleStandingItem::_portrait);
        v("_name", &SampleStandingItem::_name);
        v("_wins", &SampleStandingItem::_wins);
    }

private:
    void OnSetData() override {
        _place->Set(std::to_string(DataIndex + 1));
        _portrait->SetPerson(Data().Portrait);
        _name->Set(engine::Text::Foreign(Data().Name));
        _wins->Set(std::to_string(Data().Wins));
    }

    engine::Ref<engine::Text> _place, _name, _wins;
    engine::Ref<UI::Controls::PortraitView> _portrait;
};

class SampleRacketCard : public UI::CardListItem<Data::ShortItemInfo> {
public:
    template <class V> static void Fields(V& v) {
        CardItem::Fields(v);
        v("_picture", &SampleRacketCard::_picture);
    }

private:
    void OnSetData() override { _picture->SetData(Data()); }

    engine::Ref<UI::Controls::ShortItemView> _picture;
};

class SampleWidgetsPage : public UI::TabPage {
public:
    template <class V> static void Fields(V& v) {
        v("_counter", &SampleWidgetsPage::_counter);
        v("_bar", &SampleWidgetsPage::_bar);
        v("_level", &SampleWidgetsPage::_level);
        v("_score", &SampleWidgetsPage::_score);
        v("_wipe", &SampleWidgetsPage::_wipe);
        v("_charge", &SampleWidgetsPage::_charge);
        v("_blink", &SampleWidgetsPage::_blink);
        v("_veil", &SampleWidgetsPage::_veil);
        v("_price", &SampleWidgetsPage::_price);
        v("_rewards", &SampleWidgetsPage::_rewards);
        v("_server", &SampleWidgetsPage::_server);
        v("Step", &SampleWidgetsPage::Step);
        v("PlayAll", &SampleWidgetsPage::PlayAll);
    }

private:
    void OnShow() override {
        _veil->UpdateRect(20, 90, 12, 44);
        _veil->UpdateCircle1(140, 28, 20);
        _price->SetPrice({50, Data::CurrencyType::Coins});
        _rewards->SetData({.Coins = 300, .SkillPoints = 2, .PremiumCoins = 5});
        _server->Init("Prod", /*serverID*/ 0, [this](std::int32_t) { Step(); });
    }

    void Step() {
        _counter->SetTargetValue(++_number, /*immediately*/ true);
        FillWallet();
    }

    /// With 50 coins or more, the sample's price can be paid.
    void FillWallet() const {
        Grid::PLC->PlayerData->Currency.GoldCoins = _number;
        Grid::PLC->OnGoldCoinsCountChanged();
    }

    void PlayAll() {
        _number += 15;
        FillWallet();
        _counter->SetTargetValue(_number, /*immediately*/ false);
        _bar->SetTargetValue(static_cast<float>(_number % 100) / 100, /*immediately*/ false);
        _level->SetTargetValue(std::to_string(_number), /*immediately*/ false);
        _score->SetText(std::to_string(_number), /*immediately*/ false);
        _wipe->StartAnimation(0, 1, /*time*/ 1);
        _blink->Blink(/*duration*/ 2, engine::Color::White);
        UI::Effects::TwoColorAnimation::Begin(*_charge, 0, 1, /*duration*/ 1);
    }

    engine::Ref<UI::Effects::TextCounterAnimation> _counter;
    engine::Ref<UI::Effects::SliderAnimation> _bar;
    engine::Ref<UI::Effects::ReplaceTextAnimation> _level;
    engine::Ref<TextWithDustEffect> _score;
    engine::Ref<UIWipeEffect> _wipe;
    engine::Ref<UI::Effects::TwoColorEffect> _charge;
    engine::Ref<UI::Effects::BlinkEffect> _blink;
    engine::Ref<BlackoutMixed> _veil;
    engine::Ref<PriceView> _price;
    engine::Ref<UI::Controls::RewardView> _rewards;
    engine::Ref<SelectServerBtn> _server;
    int _number = 0;
};

class SampleLeagueWindow : public UIWindow {
public:
    static SampleLeagueWindow& Show() {
        auto& window = UIManager::Open<SampleLeagueWindow>("League", /*closeOthers*/ true);
        window._table->SetData(SampleTable(12));
        window._table->SetSelectedIndex(1);
        window._ranking->SetData(SampleTable(10'000));

        std::vector<Data::ShortItemInfo> rackets;
        for (int level = 1; level <= 12; ++level) rackets.push_back({level, engine::Format("ui/rackets/r{0}", level)});
        window._rackets->SetData(std::move(rackets));
        window._rackets->SetSelectedIndex(5);
        window._rackets->ScrollToSelection(/*immediate*/ true);
        return window;
    }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_table", &SampleLeagueWindow::_table);
        v("_ranking", &SampleLeagueWindow::_ranking);
        v("_rackets", &SampleLeagueWindow::_rackets);
        v("_opponent", &SampleLeagueWindow::_opponent);
        v("_wonMatches", &SampleLeagueWindow::_wonMatches);
        v("OnPlayerSelected", &SampleLeagueWindow::OnPlayerSelected);
    }

private:
    void OnPlayerSelected(const UI::ListItemEventArgs& row) {
        constexpr float ownWins = 7;
        if (!row.Item) return;

        _opponent->SetPerson(row.Data<Standing>().Portrait);
        _opponent->SetCup(row.Item->DataIndex + 1);
        _wonMatches->Set(ownWins, static_cast<float>(row.Data<Standing>().Wins));
    }

    engine::Ref<UI::ListView> _table;
    engine::Ref<UI::VirtualListView> _ranking, _rackets;
    engine::Ref<UI::Controls::PortraitView> _opponent;
    engine::Ref<UI::Controls::ComparisonBar> _wonMatches;
};

const engine::LayoutClass<SampleStandingItem> sampleStandingItemClass{"SampleStandingItem"};
const engine::LayoutClass<SampleRacketCard> sampleRacketCardClass{"SampleRacketCard"};
const engine::LayoutClass<SampleWidgetsPage> sampleWidgetsPageClass{"SampleWidgetsPage"};
const engine::LayoutClass<SampleLeagueWindow> sampleLeagueWindowClass{"SampleLeagueWindow"};

}  // namespace

void OpenGalleryLeague(const std::string& page) {
    LoadStartScene();
    Grid::PLC->PlayerData = std::make_shared<PlayerData>();
    Grid::PLC->PlayerData->Currency.Energy = Grid::PLC->PlayerData->Currency.MaxEnergy = 5;

    UI::WindowIndex index = UI::WindowIndex::Load();
    index.Windows.push_back({.Name = "League", .Layout = "Samples/League"});
    UIManager::LoadSceneNow(std::move(index));

    const auto tabs = SampleLeagueWindow::Show().Object().GetAllInChildren<UI::TabToggle>();
    const auto tab =
        std::ranges::find(tabs, page, [](const UI::TabToggle* tab) { return tab->TabContent()->Object().Name; });
    if (tab == tabs.end()) throw UsageError("The league has no page " + page + ".");
    (*tab)->Set(true);
}
