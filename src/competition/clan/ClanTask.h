#pragma once

#include "backend/messages/ShopMessages.h"
#include "core/runtime/AutobugAssertation.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Payment.h"
#include "profile/tasks/ProfileTask.h"
#include "services/analytics/AnalyticsHelper.h"

/// The base of the tasks that change a club or the player's home.
template <class T = void> class ClanTask : public ProfileTask<T> {
public:
    using ProfileTask<T>::ProfileTask;

protected:
    using Purchase = Networking::IRequestTask<Networking::Messages::PurchaseResponse>;

    /// The profile has its own copy of the player's club. This updates it after a task has changed the copy that the
    /// screen shows.
    void ShareWithProfile(const Data::ClanInfo& clan) const {
        if (clan.Id == this->Profile().Clan.ClanId) this->_controller.UpdateClanInfo(clan);
    }

    void PunishBadWords(const Networking::IRequestTask<>& request) const {
        const auto outcome = request.Outcome();
        if (outcome == Networking::ErrorCode::BadClanName || outcome == Networking::ErrorCode::BadClanDescription)
            this->_controller.ApplyBadNamePenalty();
    }

    /// Throws for a location that is not in the catalogue.
    static const Data::LocationInfo& LocationOf(const Data::ClanInfo& clan) {
        const Data::LocationInfo* location = GameConfig::GetClub(clan.Location);
        AutobugAssertation::IsNotNull(location, "location != null");
        return *location;
    }

    /// Pays for the location and adds it to the profile, after the server has agreed to the purchase. Throws if the
    /// player cannot pay.
    void TakeLocation(const Data::LocationInfo& location, const Purchase& purchase) const {
        PlayerDataUtility::Pay(this->Profile(), location.Price, purchase.Response().ServerTime);
        this->Profile().Inventory.AddClub(location.Type);
        Utilities::AnalyticsHelper::Purchase(location);
        this->_controller.OnCoinsChanged(location.Price.Currency);
    }

    /// Called when the task has failed.
    void ReportFailedPurchase(const Data::LocationInfo& location, const Purchase& purchase) const {
        Utilities::AnalyticsHelper::PurchaseFailed(location, this->ErrorCode());
        Grid::BugReporter->SendAutoReport(
            engine::Format("Purchase club {0} failed with {1}", location.Type, this->ErrorCode()),
            purchase.DumpBugInfo());
    }
};
