#pragma once

#include <memory>
#include <vector>

#include "profile/offers/IHintRule.h"

class PlayerController;

namespace Hints {

/// Decides which prompt the player gets. It takes the first rule in its list that has something to say, and moves that
/// rule to the end of the list. The order is stored in the profile. A part of PlayerController.
class HintDriver {
public:
    explicit HintDriver(PlayerController& player) : _player(player) {}

    void CreateOfferRules();
    /// `args` is the match that has just ended, or none.
    void CheckHintsAndOffers(const MatchEndEventArgs* args);

private:
    bool MustKeepQuiet() const;
    void ExecuteRuleAndUpdatePriorities(std::shared_ptr<IHintRule> rule);
    void StorePriorities();

    PlayerController& _player;
    std::vector<std::shared_ptr<IHintRule>> _rules;
};

}  // namespace Hints
