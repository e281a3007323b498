#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "backend/tasks/INetworkTask.h"
#include "data/competition/HighlightRecordInfo.h"
#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/Routine.h"

namespace Advertisements {
class MediationSource;
}
namespace Networking::Tasks {
class GetHighlights;
}

namespace DevUI {

/// Tries what the backend does when requests fail, links and unlinks the account, and starts a match against any
/// player.
class BackendSettingsMenu : public engine::OverlayPanel {
public:
    BackendSettingsMenu();

    /// The ids of the players with that name.
    static Networking::NetworkTaskPtr<std::vector<std::string>> FindPlayersByName(std::string name);

    engine::overlay::Toggle IgnoreFirstAttempt{"Every request fails once"};
    engine::overlay::Button FailRequest{"The running request fails"};
    engine::overlay::Button LinkUnlink{"Link Google"};
    engine::overlay::Button Delete{"Delete", /*isInteractable*/ false};
    engine::overlay::Field Name{"Player"};
    engine::overlay::Button PlayWith{"Play against them"};
    engine::overlay::Label Notice;
    engine::overlay::Button SteamLink{"Steam NA", /*isInteractable*/ false};

protected:
    void Refresh() override;

private:
    bool IsLocalOnly() const;
    void OnLinkUnlinkClicked();
    engine::Routine PlayWithNamed(std::string name);

    std::optional<bool> _isLocalOnly;  // as stored on this machine; this session keeps its first choice
    engine::Handle _search;
};

/// The best matches of all players, which can be watched.
class HighlightsPanel : public engine::OverlayPanel {
public:
    HighlightsPanel();
    ~HighlightsPanel() override;

    /// None until the developers' tools are open; Show and Close do nothing then.
    static HighlightsPanel* Instance() { return _instance; }
    static void Show();
    static void Close();

    static std::string Describe(const Data::HighlightRecordInfo& highlight);

    engine::overlay::Dropdown Sorting;
    engine::overlay::Button Get{"Get highlights"}, Watch{"Watch"};
    engine::overlay::Label Status;
    engine::overlay::List Highlights;

protected:
    void OnShown() override { StopCurrentTask(); }
    void OnHidden() override { StopCurrentTask(); }

private:
    void OnGetHighlightsClicked();
    void OnWatchClicked();
    engine::Routine GetHighlightsRoutine();
    void StopCurrentTask();
    void ShowSorted();

    static inline HighlightsPanel* _instance = nullptr;

    std::vector<Data::HighlightRecordInfo> _data;
    std::shared_ptr<Networking::Tasks::GetHighlights> _currentTask;
    engine::Handle _loading;
};

/// Tells whether a rewarded video is available and why not, and decides how the next one ends.
class FyberSettingsMenu : public engine::OverlayPanel {
public:
    FyberSettingsMenu();

    struct Source {
        engine::overlay::Label Status, Cooldown{"Cool-down"};
        engine::overlay::Toggle Fake;
        engine::overlay::Dropdown Outcome;

        explicit Source(const std::string& name);
    };
    Source YouAppi{"YouAppi"}, Fyber{"Fyber"}, Microsoft{"Microsoft"};
    engine::overlay::Button ShowTestSuite{"Try Fyber's network"};
    engine::overlay::Label TestResult;
    engine::overlay::Button ResetConsent{"Ask for the consent again"};

protected:
    void Refresh() override;

private:
    void Connect(Source& row, Advertisements::MediationSource& source);
    engine::Routine OnShowTestSuite();

    engine::Handle _test;
};

/// What the device tells about its user's language and country.
class PreciseLocalePanel : public engine::OverlayPanel {
public:
    PreciseLocalePanel();

    engine::overlay::Label Status;

protected:
    void Refresh() override;
};

/// Shows the hints and offers of the menus even where their conditions are not met.
class UISettingsPanel : public engine::OverlayPanel {
public:
    UISettingsPanel();

    engine::overlay::Toggle QuickMatchUnlimited{"Quick match: unlimited play"};
    engine::overlay::Toggle LeagueUnlimited{"League match: unlimited play"};
    engine::overlay::Toggle LeaderboardRegion{"Leaderboard: region"}, LeaderboardLeague{"Leaderboard: league"};
    engine::overlay::Toggle QuickMatchAds{"Quick match: watch a video"}, AdsMultiplier{"Result: multiply by video"};
    engine::overlay::Toggle Portrait{"Portrait: details"}, ExpandClan{"Club: more places"};
};

}  // namespace DevUI
