/*
 * Reports what happens with advertisements, to the telemetry through BackendLog and to the app
 * events through FacebookUtility. The Watch functions send both, with the offer as the content.
 * The Show and Request functions send an app event alone, whose value 1 or 0 tells success from
 * failure. Events that go through SendTargeted also carry the player's consent, read from
 * Grid::PLC at each call, so the player controller must exist by then.
 */
#include "services/analytics/AnalyticsHelper.h"

#include <cmath>

#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/items/AdvertisementOffer.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/FacebookUtility.h"

namespace Utilities {
namespace {

/// Rounds; a half is rounded to the even number.
float WholeSeconds(float seconds) {
    // nearbyint follows the current rounding mode; with the default one 2.5 becomes 2 and 3.5
    // becomes 4.
    return std::nearbyint(seconds);
}

void SendTargeted(std::string_view name, bool isSuccess, EventParameters parameters) {
    FacebookUtility::SendEvent(name, isSuccess ? 1 : 0,
                               parameters.Add("IsTargeted", AnalyticsHelper::GdprAdsConsentString()));
}

void RecordWatching(std::string_view category, std::string_view offerId, std::int32_t count) {
    BackendLog::Send(LogEvent::ads, category, engine::Format("<ID>{0}</ID><Count>{1}</Count>", offerId, count));
}

EventParameters ContentOf(std::string_view offerId, std::string_view category) {
    return {{"fb_content_id", offerId}, {"fb_content_type", category}};
}

constexpr std::string_view ContentView = "fb_mobile_content_view";

}  // namespace

std::string AnalyticsHelper::GdprAdsConsentString() {
    const std::optional<bool> consent = Grid::PLC->Hints().GdprAdsConsent;
    // The test is for a stored answer, not for its value: a refusal is a false inside the optional
    // and must not end up as "null".
    return consent ? engine::ToText(*consent) : "null";
}

// Sends the count as the value of the event, where the other Watch functions send 1, and attaches
// no consent.
void AnalyticsHelper::WatchCinema(const AdvertisementOffer& offer, std::int32_t count) {
    RecordWatching("Cinema", offer.Id, count);
    FacebookUtility::SendEvent(ContentView, count, ContentOf(offer.Id, "Cinema"));
}

void AnalyticsHelper::WatchAdsAfterMatch(MatchTypes matchType) {
    RecordWatching("AfterMatch", "Ad1", 1);
    // front() needs at least one offer in the catalogue. The record above does not use it and has
    // the fixed id "Ad1".
    SendTargeted(ContentView, true,
                 ContentOf(GameConfig::AdvertisementOffers().front().Id, "AfterMatch").Add("MatchType", matchType));
}

void AnalyticsHelper::WatchAdsForQuickMatch() {
    // Only the Id is filled in, which is enough because WatchAds reads nothing else from the
    // offer.
    WatchAds({.Id = "QuickMatchAds"}, "QuickMatch");
}

void AnalyticsHelper::WatchAds(const AdvertisementOffer& offer, std::string_view category) {
    RecordWatching(category, offer.Id, 1);
    SendTargeted(ContentView, true, ContentOf(offer.Id, category));
}

void AnalyticsHelper::ShowAds(ErrorCode status, std::string_view source, float requestTime, float watchTime) {
    SendTargeted("WatchAds", status == ErrorCode::NoError,
                 {{"Source", source},
                  {"Status", status},
                  {"WatchTime", WholeSeconds(watchTime)},
                  {"RequestTime", WholeSeconds(requestTime)}});
}

void AnalyticsHelper::ShowMediatedAds(ErrorCode status, float time) {
    SendTargeted("MediatedAds", status == ErrorCode::NoError, {{"Status", status}, {"Time", WholeSeconds(time)}});
}

void AnalyticsHelper::RequestAds(std::string_view source, ErrorCode status, AdsRequestBy requestBy) {
    SendTargeted("RequestAds", status == ErrorCode::NoError,
                 {{"Source", source}, {"Status", status}, {"RequestBy", requestBy}});
}

void AnalyticsHelper::OpenOfferWall() {
    BackendLog::Send(LogEvent::offerWall, "Open");
    FacebookUtility::SendEvent("OpenOfferWall");
}

void AnalyticsHelper::CompleteOffer(std::string_view transactionId) {
    BackendLog::Send(LogEvent::offerWall, "Complete", transactionId);
    FacebookUtility::SendEvent("OfferWallComplete", {}, {{"Transaction", transactionId}});
}

}  // namespace Utilities
