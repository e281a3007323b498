#pragma once

namespace UI {

enum class LeaderboardRegionMode { Global, Local };
enum class LeaderboardLeagueMode { AllLeagues, MyLeague };

/// The interface's own settings. Those with a setter are stored at once; the plain flags are forgotten when the game
/// ends.
class UISettings {
public:
    static inline bool IsDevModeEnabled = false;
    static inline bool ShowFPSCounterOnProdServer = false;

    // For developers: each shows its hint or offer even where the conditions for it are not met.
    static inline bool ForceQuickMatchUnlimitedGameplayHint = false, ForceLeagueUnlimitedGameplayHint = false,
                       ForceQuickMatchAdsHint = false, ForceAdsMultiplierHint = false, ForcePortraitHint = false,
                       ForceLeaderboardLeagueHint = false, ForceLeaderboardRegionHint = false,
                       ForceExpandClanHint = false;

    /// Called when the session is created: applies the stored frame rate, which is 60 at the first start.
    static void ReadValues();

    static bool IsLoadingTipEnabled();
    static void SetLoadingTipEnabled(bool isEnabled);

    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    /// Whether equipment that the player does not own is hidden when they have something better.
    static bool HideOutpowerdEquipment();
    static void SetHideOutpowerdEquipment(bool hides);

    static UI::LeaderboardRegionMode LeaderboradRegionMode();
    static void SetLeaderboradRegionMode(UI::LeaderboardRegionMode mode);
    static UI::LeaderboardLeagueMode LeaderboardLeagueMode();
    static void SetLeaderboardLeagueMode(UI::LeaderboardLeagueMode mode);

    /// These are kept in the profile, and saved to the server.
    static bool SwapAgentAndPowerShotButtons();
    static void SetSwapAgentAndPowerShotButtons(bool swaps);

    static bool ShowFpsCounter();
    /// True for everybody on a test server, and for developers on the real one.
    static bool IsHiddenFeaturesEnabled();
};

}  // namespace UI
