/*
 * Gives the rest of the game static functions to report what the player does, so that callers need
 * not know event names or parameters. The definitions are split by theme over several .cpp files,
 * named above each group. The class has no data members, and a purchase is not tracked from its
 * start to its end: the caller reports the attempt, then the failure or the success, each with its
 * own call that describes the goods again.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "core/types/ErrorCode.h"
#include "core/types/MatchTypes.h"
#include "data/items/Price.h"

// Declarations suffice for these structs because the functions take them by reference; a caller
// that builds or reads one includes its header itself.
struct AdvertisementOffer;
struct GoalEventArgs;
struct League;
struct MatchEndEventArgs;
struct MatchInfo;
struct MatchStartEventArgs;
struct PlayerData;
namespace Collections {
// An enum class declared without a type has int beneath it, so its definition must not name
// another underlying type.
enum class LikeAnswer;
}
namespace Data {
struct CoachInfo;
struct DiscountInfo;
struct EquipmentItemData;
struct LocationInfo;
struct PlayerStatistics;
struct ProductInfo;
struct RacketInfo;
struct TournamentScheduleRecord;
}  // namespace Data
namespace Networking::Messages {
struct LeagueEndedMessage;
struct TournamentEndedMessage;
}  // namespace Networking::Messages
namespace Session {
struct ProfileInfo;
}
namespace UI {
enum class LeaderboardLeagueMode;
enum class LeaderboardRegionMode;
}  // namespace UI
namespace engine {
enum class QualityLevel;
}

namespace Utilities {

using LikeAnswer = Collections::LikeAnswer;

enum class RateAnswer { Later, Rate, Never };
// The names repeat the enumerators above in the same order, so a new answer goes into both lines.
ENUM_NAMES(RateAnswer, Later, Rate, Never)

enum class OfferAnswer { Skip, Purchase, VisitShop };
ENUM_NAMES(OfferAnswer, Skip, Purchase, VisitShop)

enum class AdsRequestBy { User, Preload };
ENUM_NAMES(AdsRequestBy, User, Preload)

/// All events that the game reports about its player. A function sends an app event through FacebookUtility, a
/// telemetry record through BackendLog, or both. None of them reports a failure. Durations are seconds of real time.
/// Main thread only.
class AnalyticsHelper {
    using ErrorCode = Networking::ErrorCode;

public:
    // The tutorial (PlayEvents.cpp).
    static void TutorialStart();
    /// Sends nothing once the tutorial is complete.
    static void TutorialStep(std::string_view stepName);
    static void TutorialStep(std::string_view stepName, std::int32_t substep);
    static void TutorialComplete();

    // Matches, replays and the career (PlayEvents.cpp).
    static void StartMatch(const MatchStartEventArgs& args);
    /// Reports the end of a replay only if WatchHighlight was called at its beginning.
    static void EndMatch(const MatchEndEventArgs& args);
    static void GoalScored(const GoalEventArgs& args);
    static void SavePlayedMatch(const MatchEndEventArgs& args, const Data::PlayerStatistics& finalStatistics,
                                bool isFirstTimeChallenge);
    static void WatchHighlight(std::string_view location);
    static void InitiateWatchReplayFromHere();
    static void TurnAgent(bool on);
    static void TurnHints(bool on);
    static void LevelUp(std::int32_t level);
    static void ResetSkills();
    static void LeagueEnd(const Networking::Messages::LeagueEndedMessage& leagueEnd);
    static void ResetLeague(const League& oldLeague);
    static void TournamentStarted(const Data::TournamentScheduleRecord& tournament);
    static void TournamentEnded(const Networking::Messages::TournamentEndedMessage& result);

    // What the player gains (EconomyEvents.cpp). An amount of 0 is not reported.
    static void AcquireCredits(std::string_view reason, std::int32_t amount, Data::CurrencyType currency);
    static void AcquireSkillPoints(std::string_view reason, std::int32_t amount);
    static void SpentSkillPoints(std::string_view reason, std::int32_t amount);

    // What the player looks at (EconomyEvents.cpp).
    static std::string_view GetItemType(const Data::EquipmentItemData& item);
    static std::string_view GetItemType(const Data::ProductInfo& product);
    // The price is the one in the catalogue, even when the player has a discount.
    static void ViewItem(const Data::RacketInfo& racket);
    static void ViewItem(const Data::EquipmentItemData& item);
    static void ViewItem(const Data::LocationInfo& location);
    // The location is taken from UIAnalyticsTracker at the time of the call, so the caller does
    // not pass one as for ViewProduct.
    static void ViewItemDetails(const Data::RacketInfo& racket);
    static void ViewItemDetails(const Data::EquipmentItemData& item);
    static void ViewProduct(const Data::ProductInfo& product, std::string_view location);
    static void ViewProductDetails(const Data::ProductInfo& product);

    // What the player buys (EconomyEvents.cpp).
    static void StartPurchasing(const Data::LocationInfo& location);
    // The player is needed to find the actual price and the discount. Clubs and coaches are
    // reported with their catalogue price and need no player.
    static void StartPurchasing(const PlayerData& player, const Data::RacketInfo& racket);
    static void StartPurchasing(const PlayerData& player, const Data::EquipmentItemData& item);
    static void StartPurchasing(const Data::CoachInfo& coach);
    // Sends the same description as StartPurchasing plus the error. Attempts and failures are app
    // events without a telemetry record.
    static void PurchaseFailed(const Data::LocationInfo& location, ErrorCode error);
    static void PurchaseFailed(const PlayerData& player, const Data::RacketInfo& racket, ErrorCode error);
    static void PurchaseFailed(const PlayerData& player, const Data::EquipmentItemData& item, ErrorCode error);
    static void PurchaseFailed(const Data::CoachInfo& coach, ErrorCode error);
    // Completed purchases go to both services: a record through SpentCredits, and an app event
    // whose value is the price.
    static void Purchase(const Data::LocationInfo& location);
    static void PurchaseRacket(const PlayerData& player, const Data::RacketInfo& racket);
    static void PurchaseClothes(const PlayerData& player, const Data::EquipmentItemData& item);
    // Takes no price, because it comes from GameConfig::ColorizerPrice.
    static void PurchaseColorizer(const Data::EquipmentItemData& item);
    // Hands the payment to one of the private PayFor functions by the type of the match. A type
    // without a branch there, or a tutorial match that is not the first, is not reported.
    static void PayForMatch(const MatchInfo& match, Data::Price price);
    // Sends the app event and also calls SpentCredits, so calling both for one payment would
    // record it twice.
    static void SpendCredits(std::string_view category, std::string_view product, Data::Price price);
    /// Sends only the telemetry record.
    static void SpentCredits(std::string_view category, std::string_view productId, Data::Price price);

    // How the player answers offers (EconomyEvents.cpp).
    static void TryNewRacket(const Data::RacketInfo& racket, bool accept);
    // For this and the next two functions only OfferAnswer::Purchase gives the event the value 1;
    // a skipped offer and a visit to the shop give 0.
    static void SpecialOffer(std::string_view offerType, OfferAnswer answer);
    static void DiscountOffer(const Data::DiscountInfo& discount, OfferAnswer answer);
    // Takes the player from Grid::PLC and not from the caller, so the player's data must be
    // loaded.
    static void IAPDiscount(const Data::ProductInfo& product, OfferAnswer answer);

    // Advertisements (AdEvents.cpp).
    /// "True" or "False", or "null" as long as the player has not been asked.
    static std::string GdprAdsConsentString();
    static void WatchCinema(const AdvertisementOffer& offer, std::int32_t count);
    static void WatchAdsAfterMatch(MatchTypes matchType);
    static void WatchAdsForQuickMatch();
    static void WatchAds(const AdvertisementOffer& offer, std::string_view category);
    // The event has the value 1 only for ErrorCode::NoError; another status gives 0 but is still
    // sent. Both times are rounded to whole seconds.
    static void ShowAds(ErrorCode status, std::string_view source, float requestTime, float watchTime);
    static void ShowMediatedAds(ErrorCode status, float time);
    static void RequestAds(std::string_view source, ErrorCode status, AdsRequestBy requestBy);
    static void OpenOfferWall();
    // The transaction id goes to both services, which lets a completion be matched between them.
    static void CompleteOffer(std::string_view transactionId);

    // Menus and the account (MenuEvents.cpp).
    static void Like(LikeAnswer answer);
    static void Rate(RateAnswer answer);
    static void AdvancedRate(std::int32_t rating);
    static void Help(std::string_view menuItem);
    static void LinkFacebook(bool success);
    static void ClubHint(std::string_view name, bool isSkipped, bool dontDisplayAgain,
                         std::optional<std::int32_t> stage = {});
    static void OpenLeaderboard(UI::LeaderboardRegionMode region, UI::LeaderboardLeagueMode league,
                                std::string_view switchType);
    static void StartCompareUsers();
    static void EndCompareUsers();
    static void PlayerNameTaken(std::string_view name, std::int32_t attempt, std::string_view location);
    static void SetPlayerName(std::string_view name, std::int32_t attempt, std::string_view location);
    static void GraphicQualitySwitch(engine::QualityLevel oldLevel, engine::QualityLevel newLevel, bool automatic);
    static void CompleteRegistration(const Session::ProfileInfo& profile);
    static void LoginSuccessfull();
    /// Only UpdateRequired is reported.
    static void ServerError(ErrorCode code, std::string_view message);

private:
    static void PayForLeague(Data::Price price);
    static void PayForTraining(TrainingType type, Data::Price price);
    // Has no price parameter because the amount is GameConfig::FriendlyMatchPrice, whatever
    // PayForMatch was given.
    static void PayForFriendlyMatch();
    // Needs the match as well as the price, since match.ForAds replaces the amount and the
    // currency of the event.
    static void PayForQuickMatch(const MatchInfo& match, Data::Price price);
};

}  // namespace Utilities
