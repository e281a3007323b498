#include "profile/controller/ProfileEvents.h"

#include "core/diagnostics/Log.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"

namespace {

template <class Event, class... Args>
void RaiseOrReport(const Event& event, std::string_view subject, const Args&... args) {
    try {
        event.RaiseStrict(args...);
    } catch (const std::exception& exception) {
        Grid::BugReporter->SendExceptionAutoReport(subject, exception, {});
    }
}

}  // namespace

void ProfileEvents::RaiseCoinsCountChanged(std::int32_t coins) {
    RaiseOrReport(CoinsCountChanged, "CoinsCountChanged", coins);
}

void ProfileEvents::RaisePremiumCoinsCountChanged(std::int32_t coins) {
    RaiseOrReport(PremiumCoinsCountChanged, "PremiumCoinsCountChanged", coins);
}

void ProfileEvents::OnNewMarkRemoved() {
    RaiseOrReport(NewMarkRemoved, "NewMarkRemoved");
}

void ProfileEvents::OnPlayerNameChanged(const std::string& name) {
    RaiseOrReport(PlayerNameChanged, "OnPLayerNameChanged", PlayerNameChangedEventArgs{name});
}

void ProfileEvents::OnCharacterSkinChanged(const CharacterSkinChangedEventArgs& args) {
    RaiseOrReport(CharacterSkinChanged, "OnCharacterSkinChanged", args);
}

void ProfileEvents::OnClothesPurchased(const Data::EquipmentItemData& item) {
    RaiseOrReport(ClothesPurchased, "OnClothesPurchased", ClothesPurchasedEventArgs{&item});
}

void ProfileEvents::OnRacketPurchased(const Data::RacketInfo& racket) {
    RaiseOrReport(RacketPurchased, "OnRacketPurchased", RacketPurchasedEventArgs{&racket});
}

void ProfileEvents::OnLocationPurchased(const Data::LocationInfo& location) {
    RaiseOrReport(ClubPurchased, "OnLocationPurchased", ClubPurchasedEventArgs{&location});
}

void ProfileEvents::OnSkillsUpgraded() {
    try {
        SkillsUpgraded.RaiseStrict();
    } catch (const std::exception& exception) {
        Grid::BugReporter->SendAutoReport(
            "OnSkillsUpgraded failed with exception",
            engine::Format("{0}\nStack trace:\n{1}", exception.what(), DebugUtility::ExtractStackTrace()));
    }
}

void ProfileEvents::OnClothesChanged(const ClothesChangedEventArgs& args) {
    try {
        ClothesChanged.RaiseStrict(args);
    } catch (const std::exception& exception) {
        Grid::BugReporter->SendExceptionAutoReport("OnClothesChanged", exception, {});
        throw;
    }
}
