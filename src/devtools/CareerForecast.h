#pragma once

#include <string>
#include <vector>

#include "data/items/Price.h"

/// How long a career takes a typical player, worked out from the catalogue and the rules: for balancing.
///
/// That player wins two matches of three. An evening is the daily reward and fourteen matches with their prizes: a
/// quick match, the three daily cups once they are unlocked, the league, and the free trainings. The month's tournament
/// and achievements come on top, so real players are somewhat faster.
struct CareerForecast {
    /// The average of an evening.
    struct Evening {
        double Matches = 0;
        double SkillPoints = 0;
        double Coins = 0;
        double PremiumCoins = 0;
    };

    struct Purchase {
        std::string Name;
        Data::Price Price;
        double EveningsToSave = 0;  // beginning with an empty wallet
    };

    struct Level {
        int Number = 0;
        int SkillPoints = 0;  // this and the next two count from the start of the career
        double Matches = 0;
        double Evenings = 0;
        std::vector<std::string> Unlocks;
        std::vector<Purchase> Purchases;
    };

    Evening UsualEvening;
    std::vector<Level> Levels;
    std::vector<Purchase> AtAnyLevel;

    static CareerForecast Make();

    std::string ToTable() const;
};
