#include "devtools/menu/ServerPanels.h"

#include <algorithm>
#include <array>

#include "backend/messages/AccountMessages.h"
#include "backend/recordings/RecordingLookups.h"
#include "backend/requests/Backend.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "core/session/match/MatchStarter.h"
#include "core/session/match/Replays.h"
#include "core/util/TimeUtility.h"
#include "devtools/menu/ProfileAccess.h"
#include "engine/base/Format.h"
#include "engine/platform/Device.h"
#include "services/ads/CustomMediationAdsService.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/screens/main/MainScreen.h"

using engine::Color;
using engine::Format;
using Networking::ErrorCode;
using Utilities::CoroutineRunner;

namespace DevUI {
namespace {

class FindPlayersTask : public Networking::AbstractNetworkTask<std::vector<std::string>> {
public:
    explicit FindPlayersTask(std::string name) : _name(std::move(name)) {}

private:
    void Start() override { Run(Find()); }

    engine::Routine Find() {
        const auto request = Grid::Backend->SendRequest(Networking::Messages::FindPlayersByName{.Name = _name});
        co_await request;
        if (FailedWith(*request)) co_return;
        SetCompleted(request->Response().Data.value_or(std::vector<std::string>()));
    }

    const std::string _name;
};

using Highlight = Data::HighlightRecordInfo;

struct HighligthsSortingInfo {
    const char* DisplayName;
    std::int64_t (*Value)(const Highlight&);
    bool IsDescending;
};

std::int64_t TimeOf(const Highlight& it) {
    return it.Timestamp;
}
std::int64_t RatingOf(const Highlight& it) {
    return it.Rating;
}
std::int64_t EloSumOf(const Highlight& it) {
    return std::int64_t{it.BottomElo} + it.TopElo;
}

constexpr HighligthsSortingInfo Sortings[] = {
    {"By date (Desc)", TimeOf, true},     {"By date (Asc)", TimeOf, false},      {"By rating (Desc)", RatingOf, true},
    {"By rating (Asc)", RatingOf, false}, {"By ELO sum (Desc)", EloSumOf, true}, {"By ELO sum (Asc)", EloSumOf, false}};

std::vector<std::string> SortingNames() {
    std::vector<std::string> names;
    for (const HighligthsSortingInfo& sorting : Sortings) names.emplace_back(sorting.DisplayName);
    return names;
}

struct Outcome {
    const char* Name;
    ErrorCode Code;
};
constexpr std::array Outcomes{Outcome{"Success", ErrorCode::NoError}, Outcome{"No Fill", ErrorCode::AdsNotAvailable},
                              Outcome{"Request error", ErrorCode::AdsRequestError},
                              Outcome{"Cancelled", ErrorCode::Canceled}};

Advertisements::CustomMediationAdsService* Mediation() {
    return dynamic_cast<Advertisements::CustomMediationAdsService*>(&Grid::Ads());
}

}  // namespace

// The backend

BackendSettingsMenu::BackendSettingsMenu()
    : OverlayPanel("Server", "Backend",
                   {&IgnoreFirstAttempt, &FailRequest, &LinkUnlink, &Delete, &Name, &PlayWith, &Notice, &SteamLink}) {
    Bind(IgnoreFirstAttempt, Grid::BE->IgnoreFirstAttempt);
    WhenClicked(FailRequest, [] {
        if (auto* request = Grid::BE->ActiveRequest()) request->OnManualFailed();
    });
    WhenClicked(LinkUnlink, [this] { OnLinkUnlinkClicked(); });
    WhenClicked(PlayWith, [this] {
        if (!_search.IsRunning()) _search = CoroutineRunner::StartCoroutine(PlayWithNamed(Name.Value()));
    });
}

void BackendSettingsMenu::Refresh() {
    FailRequest.IsInteractable = Grid::BE->ActiveRequest();
    PlayWith.IsInteractable = CanTravel();
    LinkUnlink.Caption = IsLocalOnly() ? "Link Google" : "Unlink Google";
}

bool BackendSettingsMenu::IsLocalOnly() const {
    const auto& profile = Grid::SEC->CurrentProfile();
    return profile && _isLocalOnly.value_or(profile->IsLocalOnly);
}

void BackendSettingsMenu::OnLinkUnlinkClicked() {
    if (!Grid::SEC->CurrentProfile()) return;

    Session::ProfileInfo profile = *Grid::SEC->CurrentProfile();
    profile.IsLocalOnly = !IsLocalOnly();
    _isLocalOnly = profile.IsLocalOnly;
    SessionController::SaveCloudProfileAsync(profile);
    Session::StoredProfile::SaveLocalProfile(profile);
}

Networking::NetworkTaskPtr<std::vector<std::string>> BackendSettingsMenu::FindPlayersByName(std::string name) {
    return Networking::StartTask<FindPlayersTask>(std::move(name));
}

engine::Routine BackendSettingsMenu::PlayWithNamed(std::string name) {
    Notice.Text.clear();
    const auto search = FindPlayersByName(std::move(name));
    co_await search;

    if (!search->HasSucceeded() || search->Result().empty()) {
        Notice.Text = search->HasSucceeded() ? "Nobody has this name" : search->ErrorMessage();
        co_return;
    }
    Screens::MainScreen::Show();
    Grid::SEC->Matches().StartDeveloperMatch(search->Result().front());
}

// Highlights

HighlightsPanel::HighlightsPanel()
    : OverlayPanel("Server", "Highlights", {&Sorting, &Get, &Watch, &Status, &Highlights}),
      Sorting("Order", SortingNames()) {
    _instance = this;
    StaysOverGame = true;
    WhileAlive += Sorting.Changed_E.Connect([this] { ShowSorted(); });
    WhenClicked(Get, [this] { OnGetHighlightsClicked(); });
    WhenClicked(Watch, [this] { OnWatchClicked(); });
}

HighlightsPanel::~HighlightsPanel() {
    StopCurrentTask();
    _instance = nullptr;
}

void HighlightsPanel::Show() {
    if (_instance) _instance->SetShown(true);
}

void HighlightsPanel::Close() {
    if (_instance) _instance->SetShown(false);
}

std::string HighlightsPanel::Describe(const Highlight& highlight) {
    const Data::RecordData& match = highlight.Data;
    return Format("{0:hh:mm dd MMM yyyy}  {1}({2}) - {3}({4})  {5}-{6}  {7}  http://...{8}",
                  TimeUtility::UnixTimestampToUtc(highlight.Timestamp), match.BottomName, highlight.BottomElo,
                  match.TopName, highlight.TopElo, match.BottomScore, match.TopScore, highlight.Rating,
                  highlight.RecordUrl.substr(highlight.RecordUrl.rfind('/') + 1));
}

void HighlightsPanel::OnGetHighlightsClicked() {
    StopCurrentTask();
    _loading = CoroutineRunner::StartCoroutine(GetHighlightsRoutine());
}

void HighlightsPanel::OnWatchClicked() {
    const int index = Highlights.Value();
    if (index < 0) return;

    const std::string url = _data.at(index).RecordUrl;
    StopCurrentTask();
    Grid::SEC->Replays().WatchReplay(url);
}

engine::Routine HighlightsPanel::GetHighlightsRoutine() {
    _data.clear();
    Highlights.Fill({});
    Status.Text = "...";
    _currentTask = Networking::StartTask<Networking::Tasks::GetHighlights>();
    const auto task = _currentTask;
    co_await task;

    Status.Text.clear();
    if (!task->HasSucceeded()) co_return;
    _data = task->Result();
    ShowSorted();
}

void HighlightsPanel::StopCurrentTask() {
    _loading.Stop();
    if (_currentTask) _currentTask->Cancel();
    _currentTask = nullptr;
    Status.Text.clear();
}

void HighlightsPanel::ShowSorted() {
    const HighligthsSortingInfo& sorting = Sortings[std::max(Sorting.Value(), 0)];
    std::ranges::stable_sort(_data, [&](const Highlight& a, const Highlight& b) {
        return sorting.IsDescending ? sorting.Value(b) < sorting.Value(a) : sorting.Value(a) < sorting.Value(b);
    });
    std::vector<std::string> rows;
    for (const Highlight& highlight : _data) rows.push_back(Describe(highlight));
    Highlights.Fill(std::move(rows));
}

// Advertisements

FyberSettingsMenu::Source::Source(const std::string& name)
    : Status{name}, Fake("Force the outcome"), Outcome("Outcome", {}) {
    for (const DevUI::Outcome& outcome : Outcomes) Outcome.Options.emplace_back(outcome.Name);
}

FyberSettingsMenu::FyberSettingsMenu()
    : OverlayPanel("Server", "Videos",
                   {&YouAppi.Status, &YouAppi.Cooldown, &YouAppi.Fake, &YouAppi.Outcome, &Fyber.Status, &Fyber.Cooldown,
                    &Fyber.Fake, &Fyber.Outcome, &Microsoft.Status, &Microsoft.Fake, &Microsoft.Outcome, &ShowTestSuite,
                    &TestResult, &ResetConsent}) {
    if (auto* mediation = Mediation()) {
        Connect(YouAppi, mediation->YouAppi);
        Connect(Fyber, mediation->Fyber);
    }
    WhenClicked(ShowTestSuite, [this] {
        if (!_test.IsRunning()) _test = CoroutineRunner::StartCoroutine(OnShowTestSuite());
    });
    WhenClicked(ResetConsent, [] {
        if (!DeveloperProfile()) return;
        Grid::PLC->Hints().GdprAdsConsent.reset();
        Grid::PLC->SaveChangedHints();
    });
}

void FyberSettingsMenu::Connect(Source& row, Advertisements::MediationSource& source) {
    Advertisements::NetworkAdsService& service = *source.Service;
    Bind(row.Fake, service.UseFakeStatus);
    Bind(
        row.Outcome,
        [&service] {
            return static_cast<int>(std::ranges::find(Outcomes, service.FakeStatus, &Outcome::Code) - Outcomes.begin());
        },
        [&service](int index) { service.FakeStatus = Outcomes.at(index).Code; });
}

/// Goes directly to the network, past the mediation and its counters, so this video is not rewarded.
engine::Routine FyberSettingsMenu::OnShowTestSuite() {
    if (!Mediation()) co_return;

    Advertisements::IAdNetwork& network = *Mediation()->Fyber.Service->Network;
    const auto loading = network.LoadVideo();
    co_await loading;
    const bool isLoaded = loading.Result().Outcome == Advertisements::IAdNetwork::LoadStatus::Ready;
    TestResult.Text = isLoaded ? "Showing it" : "No video";
    if (!isLoaded) co_return;

    const auto showing = network.ShowVideo();
    co_await showing;
    const bool isFinished = showing.Result().Outcome == Advertisements::IAdNetwork::ShowStatus::Finished;
    TestResult.Text = isFinished ? "Watched to its end" : "Not watched to its end";
}

void FyberSettingsMenu::Refresh() {
    const auto show = [](Source& row, const Advertisements::MediationSource* source) {
        row.Outcome.IsInteractable = row.Fake.Value();
        if (!source) {
            row.Status.Text = "NA";
            row.Status.Color = Color::Red;
            row.Fake.IsInteractable = false;
            return;
        }
        const bool isAvailable = source->Service->IsRewardedVideoAvailable();
        const bool isForRegion = source->IsEnabledInRegion(Grid::PLC->Region.Name);
        row.Status.Color = !isAvailable ? Color::Red : isForRegion ? Color::Green : Color::Yellow;
        row.Status.Text = Format("{0}/{1}", source->ShowCount(), source->Settings.AdsLimit);

        const std::int64_t wait = source->Service->NextRequestTime() - TimeUtility::UnixTimeStampNow();
        row.Cooldown.Text = wait > 0 ? TimeUtility::MillisecondsToString(wait) : "";
    };
    auto* mediation = Mediation();
    show(YouAppi, mediation ? &mediation->YouAppi : nullptr);
    show(Fyber, mediation ? &mediation->Fyber : nullptr);
    show(Microsoft, nullptr);
}

// The device and the interface

PreciseLocalePanel::PreciseLocalePanel() : OverlayPanel("Server", "Locale", {&Status}) {}

void PreciseLocalePanel::Refresh() {
    const engine::Device& device = engine::Device::Current();
    Status.Text = Format("Region: {0} Language {1} ID: {2} Currency: {3}({4})", device.Region, device.Language,
                         device.Language + "_" + device.Region, device.Currency, device.Currency);
}

UISettingsPanel::UISettingsPanel()
    : OverlayPanel("Profile", "Forced hints",
                   {&QuickMatchUnlimited, &LeagueUnlimited, &LeaderboardRegion, &LeaderboardLeague, &QuickMatchAds,
                    &AdsMultiplier, &Portrait, &ExpandClan}) {
    using UI::UISettings;
    Bind(QuickMatchUnlimited, UISettings::ForceQuickMatchUnlimitedGameplayHint);
    Bind(LeagueUnlimited, UISettings::ForceLeagueUnlimitedGameplayHint);
    Bind(LeaderboardRegion, UISettings::ForceLeaderboardRegionHint);
    Bind(LeaderboardLeague, UISettings::ForceLeaderboardLeagueHint);
    Bind(QuickMatchAds, UISettings::ForceQuickMatchAdsHint);
    Bind(AdsMultiplier, UISettings::ForceAdsMultiplierHint);
    Bind(Portrait, UISettings::ForcePortraitHint);
    Bind(ExpandClan, UISettings::ForceExpandClanHint);
}

}  // namespace DevUI
