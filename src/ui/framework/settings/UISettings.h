#pragma once

namespace UI {

enum class LeaderboardRegionMode { Global, Local };
enum class LeaderboardLeagueMode { AllLeagues, MyLeague };

/// The interface's own settings. Those with a setter are stored at once; the plain flags last until the game ends.
class UISettings {
public:
    static inline bool IsDevModeEnabled = false;
    static inline bool ShowFPSCounterOnProdServer = false;

    // For developers: each shows its hint or offer whatever its conditions say.
    static inline bool ForceQuickMatchUnlimitedGameplayHint = false, ForceLeagueUnlimitedGameplayHint = false,
                       ForceQuickMatchAdsHint = false, ForceAdsMultiplierHint = false, ForcePortraitHint = false,
                       ForceLeaderboardLeagueHint = false, ForceLeaderboardRegionHint = false,
                       ForceExpandClanHint = false;

    /// When the session is created: applies the stored frame rate, which is 60 at the first start.
    static void ReadValues();

    static bool IsLoadingTipEnabled();
    static void SetLoadingTipEnabled(bool isEnabled);

    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    /// Hides what the player does not own and has something better than.
    static bool HideOutpowerdEquipment();
    static void SetHideOutpowerdEquipment(bool hides);

    static UI::LeaderboardRegionMode LeaderboradRegionMode();
    static void SetLeaderboradRegionMode(UI::LeaderboardRegionMode mode);
    static UI::LeaderboardLeagueMode LeaderboardLeagueMode();
    static void SetLeaderboardLeagueMode(UI::LeaderboardLeagueMode mode);

    /// Kept in the profile, and saved to the server.
    static bool SwapAgentAndPowerShotButtons();
    static void SetSwapAgentAndPowerShotButtons(bool swaps);

    static bool ShowFpsCounter();
    /// For everybody on a test server, and for developers on the real one.
    static bool IsHiddenFeaturesEnabled();
};

}  // namespace UI
