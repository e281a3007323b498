/*
 * Builds app events and passes them to the Facebook service in Grid, together with parameters that
 * describe the current player. SendEvent appends the player's parameters to those it is given,
 * while LogOwnEvent starts from CreateParameters and adds the event's own. EventParameters throws
 * on a repeated key, so an event must not use a key that SetGeneralParameters adds, such as Name
 * or Region. LogGroup is shared state that is worked out once and then reused. At the end,
 * GetErrorData and GetCommonErrorCode turn an answer of the network into the game's own error
 * codes.
 */
#include "services/analytics/FacebookUtility.h"

#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/util/SystemUtility.h"
#include "data/catalogue/CoachInfo.h"
#include "data/catalogue/ProductInfo.h"
#include "data/rules/Discounts.h"
#include "data/rules/ProfileQueries.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/referee/JudgeEventArgs.h"
#include "profile/controller/PlayerController.h"
#include "services/facebook/IFacebookService.h"

namespace {
// SetGeneralParameters fills LogGroup only while it is empty, so a group left over from an earlier
// player would otherwise stick.
const engine::StaticReset forgetLogGroup{[] { FacebookUtility::LogGroup.reset(); }};
}

void FacebookUtility::SetLogGroup(std::string_view playerName) {
    if (playerName.empty()) {
        LogGroup.reset();
        return;
    }
    // Uses the name that is passed in, because during a login the controller has no profile yet, or the last player's.
    LogGroup = PlayerDataUtility::IsAutotestName(playerName) ? "Autotest" : "Default";
}

bool FacebookUtility::IsLoggedIn() {
    return Grid::Facebook().IsLoggedIn();
}

void FacebookUtility::SetGeneralParameters(EventParameters& parameters) {
    // Without a named player an event is still sent, only without these parameters.
    if (!Grid::PLC || !Grid::PLC->PlayerData || Grid::PLC->PlayerData->Name.empty()) return;

    const PlayerData& player = *Grid::PLC->PlayerData;
    // The group is kept from here on. If the player gets another name, SetLogGroup has to be
    // called again, as LogTutorialNameChosen does.
    if (!LogGroup) SetLogGroup(player.Name);
    const bool isTester = PlayerDataUtility::IsGameplayModeTester(player);
    // These keys can be added only once. Passing the result of CreateParameters to SendEvent would
    // therefore throw as soon as there is a named player.
    parameters.Add({{GroupParamKey, LogGroup.value_or("")},
                    {"Name", player.Name},
                    {"Region", Grid::PLC->Region.Name},
                    {"ArcadeModeTest", isTester ? engine::ToText(player.Hints.GameplayMode) : "None"},
                    {"Platform", Utilities::SystemUtility::PlatformType},
                    {"Touch", Utilities::SystemUtility::IsTouchInputSupported},
                    {"Gamepad", JoystickInputController::IsGamepadActive()}});
}

EventParameters FacebookUtility::CreateParameters() {
    EventParameters parameters;
    SetGeneralParameters(parameters);
    return parameters;
}

void FacebookUtility::SendEvent(std::string_view name, std::optional<float> value, EventParameters parameters) {
    SetGeneralParameters(parameters);
    Grid::Facebook().LogAppEvent(name, value, parameters);
}

void FacebookUtility::LogOwnEvent(std::string_view name, std::optional<float> value,
                                  std::initializer_list<EventParameters::Entry> own) {
    // Add returns a reference to the temporary from CreateParameters, which lives until the end of
    // this statement and so outlasts the call.
    Grid::Facebook().LogAppEvent(name, value, CreateParameters().Add(own));
}

void FacebookUtility::LogTutorialNameChosen(std::string_view playerName) {
    // The group has to be set first, because the event sent next already carries it.
    SetLogGroup(playerName);
    LogOwnEvent("TutorialNameChosen");
}

void FacebookUtility::LogCompleteLeagueMatch(std::int32_t matchNumber, const MatchEndEventArgs& args) {
    LogCompleteMatch("CompletedLeagueMatch", matchNumber, args);
}

void FacebookUtility::LogCompleteTrainingMatch(std::int32_t matchNumber, const MatchEndEventArgs& args) {
    LogCompleteMatch("CompletedTraining", matchNumber, args);
}

void FacebookUtility::LogCompleteMatch(std::string_view name, std::int32_t matchNumber, const MatchEndEventArgs& args) {
    // The value is 1 if the bottom player won and 0 otherwise, so its average over many matches is
    // the share of wins.
    LogOwnEvent(name, args.WinnerSide == PlayerCourtSides::BottomPlayer ? 1 : 0,
                {{"leave", args.IsForceStop}, {"Count", matchNumber}});
}

void FacebookUtility::LogHireCoach(const Data::CoachInfo& coach) {
    LogOwnEvent(
        "fb_mobile_spent_credits", coach.HireCost.Value,
        {{"Category", "Coaches"}, {"CoachId", coach.Id}, {"Currency", coach.HireCost.IsFree() ? "Free" : "Coins"}});
}

void FacebookUtility::LogPurchase(const Data::ProductInfo& product) {
    // Unlike SetGeneralParameters, this does not check for a player, so a profile must be loaded
    // before a purchase is logged.
    const PlayerData& player = *Grid::PLC->PlayerData;
    std::string record = engine::Format("<ID>{0}</ID><Category>{1}</Category>", product.Id, product.Category);
    // This has to be a copy: a reference would dangle, because Add returns one to a temporary.
    EventParameters parameters = CreateParameters().Add("Product", product.Id);

    // A discount or price that does not apply is left out of both the backend record and the
    // event, rather than sent as an empty value.
    if (const Data::IAPDiscountInfo* discount = PlayerDataUtility::GetDiscount(player, product)) {
        record += engine::Format("<Discount>{0}</Discount>", discount->DiscountId);
        parameters.Add("Discount", discount->DiscountId);
    }
    if (const Data::IAPPriceInfo* price = PlayerDataUtility::GetProductPrice(player, product)) {
        record += engine::Format("<Price>{0}</Price>", price->PriceId);
        parameters.Add("Price", price->PriceId);
    }
    BackendLog::Send(LogEvent::purchase, "Purchase", record);
    Grid::Facebook().LogPurchase(product.PriceValue, product.PriceCurrency, parameters);
}

void FacebookUtility::LogRate(bool like) {
    BackendLog::Send(LogEvent::rate, "", like ? "1" : "0");
    // The value is 1 for either answer; only the Like parameter tells them apart. The backend
    // record holds the answer itself.
    LogOwnEvent("Rate", 1, {{"Like", like}});
}

void FacebookUtility::LogSpendSkillPoints(std::string_view reason, std::int32_t amount) {
    if (amount != 0) LogOwnEvent("SpendSkillPoints", amount, {{"Reason", reason}});
}

void FacebookUtility::LogAcquireSkillPoints(std::string_view reason, std::int32_t amount) {
    if (amount != 0) LogOwnEvent("AcquireSkillPoints", amount, {{"Reason", reason}});
}

Networking::GraphApiData::ErrorData FacebookUtility::GetErrorData(const engine::Json& result) {
    const auto unrecognized = [](std::string message) {
        return Networking::GraphApiData::ErrorData{.Message = std::move(message),
                                                   .Code = Facebook::FBErrorCode::UnrecognizedError};
    };
    // Success is not recognised here: an answer without an error entry also becomes an
    // UnrecognizedError, so call this only for a request that is known to have failed.
    if (result.IsNull()) return unrecognized("Facebook result dictionary is null");
    if (!result.Has("error")) return unrecognized("ErrorData is not available");

    const engine::Json& error = result["error"];
    // Without this check, an error without a numeric code would count as no error.
    if (!error.IsObject() || !error["code"].IsNumber())
        return unrecognized("Cannot parse ErrorData: " + error.ToText().value_or(error.ToString()));
    return error.As<Networking::GraphApiData::ErrorData>();
}

Networking::ErrorCode FacebookUtility::GetCommonErrorCode(Facebook::FBErrorCode code) {
    switch (code) {
        case Facebook::FBErrorCode::NoError: return Networking::ErrorCode::NoError;
        case Facebook::FBErrorCode::InvalidSessionKey: return Networking::ErrorCode::FBInvalidSessionToken;
        case Facebook::FBErrorCode::InvalidOAuthToken: return Networking::ErrorCode::FBInvalidOAuthToken;
        // Codes without a counterpart, including the UnrecognizedError from GetErrorData, end up
        // here.
        default: return Networking::ErrorCode::UnknownError;
    }
}
