#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "core/types/ErrorCode.h"
#include "services/analytics/EventParameters.h"
#include "services/facebook/GraphApiData.h"

struct MatchEndEventArgs;
namespace Data {
struct CoachInfo;
struct ProductInfo;
}  // namespace Data

/// Sends every app event to the social network, together with parameters that describe the player. It also has
/// functions for a few events; those for the others are in Utilities::AnalyticsHelper. Main thread only.
class FacebookUtility {
public:
    static constexpr std::string_view GroupParamKey = "Group";

    /// Marks the events of automatic tests, so that they can be left out of statistics. None until the player has a
    /// name.
    static inline std::optional<std::string> LogGroup;
    static void SetLogGroup(std::string_view playerName);

    static bool IsLoggedIn();

    /// Adds nothing until there is a player with a name.
    static void SetGeneralParameters(EventParameters& parameters);
    static EventParameters CreateParameters();

    /// The parameters that describe the player are added after those of the event. Without a value the event has none,
    /// which is not the same as 0.
    static void SendEvent(std::string_view name, std::optional<float> value = {}, EventParameters parameters = {});

    // In these events, the parameters that describe the player come first.
    static void LogTutorialNameChosen(std::string_view playerName);
    static void LogTutorialCompleteCustomization() { LogOwnEvent("TutorialCompleteCustomization"); }
    static void LogTutorialCompleteBasicMovements() { LogOwnEvent("TutorialCompleteMatch1"); }
    static void LogTutorialCompleteMatch() { LogOwnEvent("TutorialCompleteMatch2"); }
    static void LogCompleteLeagueMatch(std::int32_t matchNumber, const MatchEndEventArgs& args);
    static void LogCompleteTrainingMatch(std::int32_t matchNumber, const MatchEndEventArgs& args);
    static void LogHireCoach(const Data::CoachInfo& coach);
    static void LogPurchase(const Data::ProductInfo& product);
    static void LogCreateClan() { LogOwnEvent("CreateClan"); }
    static void LogJoinClan() { LogOwnEvent("JoinClan"); }
    static void LogLeaveClan() { LogOwnEvent("LeaveClan"); }
    static void LogDeleteClan() { LogOwnEvent("DeleteClan"); }
    static void LogRate(bool like);
    /// These do nothing for an amount of 0.
    static void LogSpendSkillPoints(std::string_view reason, std::int32_t amount);
    static void LogAcquireSkillPoints(std::string_view reason, std::int32_t amount);

    /// Reads the error in an answer of the social network. It never throws: an error that cannot be read becomes an
    /// UnrecognizedError.
    static Networking::GraphApiData::ErrorData GetErrorData(const engine::Json& result);
    static Networking::ErrorCode GetCommonErrorCode(Facebook::FBErrorCode code);

private:
    static void LogOwnEvent(std::string_view name, std::optional<float> value = {},
                            std::initializer_list<EventParameters::Entry> own = {});
    static void LogCompleteMatch(std::string_view name, std::int32_t matchNumber, const MatchEndEventArgs& args);
};
