#pragma once

#include "engine/overlay/OverlayPanel.h"

/// Shows one of the match's internal logs, chosen in the panel: Grid::DynamicLog. Once it is switched on it appears
/// while the match is paused and after every point, or stays for the whole match.
class DynamicGameLog : public engine::OverlayPanel {
public:
    enum class DynamicLogType { None, HighlightScore, WeakRecovery, BallAndShotPoint, PluginAI, SwipeInput, Recovery };

    static constexpr double RefreshSeconds = 0.25;

    DynamicGameLog();
    ~DynamicGameLog() override;

    bool IsActive() const { return _isActive; }
    void SetActive(bool isActive);

    /// Shows or hides the panel. Does not show it while the log is off, and does not hide it if it is to stay.
    void DisplayLogPanel(bool state);
    std::string GetCurrentLogTypeText();

    engine::overlay::Dropdown LogType{
        "Log",
        {"None", "Highlight score", "Weak recovery", "Ball and shot point", "Agents", "Swipe", "Recovery"},
        static_cast<int>(DynamicLogType::WeakRecovery)};
    engine::overlay::Toggle AlwaysDisplay{"For the whole match"};
    engine::overlay::Label Text;

protected:
    void OnShown() override { _nextUpdate = 0; }
    void Refresh() override;

private:
    void FollowPoints(bool state);

    bool _isActive = false;
    std::string _lastTouchLog;
    double _nextUpdate = 0;  // real time
    engine::Connections _points;
};

/// The switch for the DynamicGameLog.
class DynamicLogUI : public engine::OverlayPanel {
public:
    DynamicLogUI();

    engine::overlay::Toggle IsActive{"Show a log of the match"};
};

/// What both characters' agents, the ball, or the characters' ways back report right now. The developers' match screen
/// turns it on, and the players' turns it off.
class HotLogUI : public engine::OverlayPanel {
public:
    HotLogUI();
    ~HotLogUI() override;

    static bool IsEnabled() { return _isEnabled; }
    static void SetEnabled(bool isEnabled);

    engine::overlay::Dropdown Output{"Output", {"Agent Output", "Ball Physics Output", "Animated Motion Output"}};
    engine::overlay::Label Text;

protected:
    void Refresh() override;

private:
    void OnStep();

    static inline HotLogUI* _instance = nullptr;
    static inline bool _isEnabled = false;

    std::string _bottomAgent, _topAgent;  // as of the last step; kept when the character is gone
};
