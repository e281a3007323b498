#pragma once

#include <cstdint>
#include <functional>

#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/Routine.h"

// Panels that change the profile of the player who is logged in. Coins that the server has not granted stay only until
// its next answer, which corrects the wallet and reports the difference.

/// Sets the wallet, the energy or a time to the number in the field.
class CoinDeveloperManager : public engine::OverlayPanel {
public:
    CoinDeveloperManager();

    engine::overlay::Field Amount{"Amount"};
    engine::overlay::Button Coins{"Set coins"}, PremiumCoins{"Set premium coins"};
    engine::overlay::Button FreeSkillPoints{"Set free skill points"}, Energy{"Set energy"};
    engine::overlay::Button QuickMatchEnergy{"Set quick-match energy"};
    engine::overlay::Button UnlimitedGameplay{"Play without energy for as many hours"};
    engine::overlay::Button DailyReward{"Daily reward in as many hours"}, LastDailyReward{"Set last daily reward"};

private:
    void WhenSet(engine::overlay::Button& button, std::string_view what, std::function<void(std::int32_t)> set);
};

/// How many matches were played, and when the elite pack is offered again.
class StatisticsPanel : public engine::OverlayPanel {
public:
    StatisticsPanel();

    engine::overlay::Field TrainingMatches{"Training matches"}, LeagueMatches{"League matches"};
    engine::overlay::Label TotalMatches{"All matches"};
    engine::overlay::Button Save{"Update"}, ResetElitePackTimer{"Reset the elite pack's timer"};

protected:
    void OnShown() override;

private:
    void OnUpdateClicked();
    static void OnResetElitePackTimerClicked();
};

/// The league in which the next season begins.
class LeagueLevelView : public engine::OverlayPanel {
public:
    LeagueLevelView();

    engine::overlay::Field LeagueLevel{"League level"};
    engine::overlay::Button Set{"Set league level"};

protected:
    void OnShown() override;

private:
    void OnSetLeagueLevelClicked();
};

/// The rating. The server accepts this change from a developer.
class ELORatingUI : public engine::OverlayPanel {
public:
    ELORatingUI();

    engine::overlay::Field Rating{"Rating"};
    engine::overlay::Button Send{"Set rating"};
    engine::overlay::Label Message;

private:
    engine::Routine SendRating(std::int32_t rating);

    engine::Handle _sending;
};

/// Removes what was bought or hired.
class InventoryPanel : public engine::OverlayPanel {
public:
    InventoryPanel();

    engine::overlay::Button Clear{"Take all rackets and clothes"}, DismissCoaches{"Dismiss the hired coaches"};
};

/// Lets the player enter a tournament again at once.
class TournamentsPanel : public engine::OverlayPanel {
public:
    TournamentsPanel();

    engine::overlay::Button ResetTimers{"Reset the tournaments' waits"};
};

/// Shows the player's achievements and their progress.
class AchievementsUI : public engine::OverlayPanel {
public:
    AchievementsUI();

    engine::overlay::Label Progress;

protected:
    void OnShown() override;
};
