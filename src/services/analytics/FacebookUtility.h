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

/// The gate through which every app event goes to the social network, with the parameters that describe the player.
/// It also has a few events of its own; most are in Utilities::AnalyticsHelper. Main thread only.
class FacebookUtility {
public:
    static constexpr std::string_view GroupParamKey = "Group";

    /// Keeps the accounts of automatic tests out of the figures. None until the player has a name.
    static inline std::optional<std::string> LogGroup;
    static void SetLogGroup(std::string_view playerName);

    static bool IsLoggedIn();

    /// Adds nothing until there is a player with a name.
    static void SetGeneralParameters(EventParameters& parameters);
    static EventParameters CreateParameters();

    /// The common parameters follow the event's own. An absent value is not the same as 0.
    static void SendEvent(std::string_view name, std::optional<float> value = {}, EventParameters parameters = {});

    // In these the common parameters come first.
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
    /// Both send nothing for 0.
    static void LogSpendSkillPoints(std::string_view reason, std::int32_t amount);
    static void LogAcquireSkillPoints(std::string_view reason, std::int32_t amount);

    /// The error in an answer of the network. It never throws: what cannot be read is an UnrecognizedError.
    static Networking::GraphApiData::ErrorData GetErrorData(const engine::Json& result);
    static Networking::ErrorCode GetCommonErrorCode(Facebook::FBErrorCode code);

private:
    static void LogOwnEvent(std::string_view name, std::optional<float> value = {},
                            std::initializer_list<EventParameters::Entry> own = {});
    static void LogCompleteMatch(std::string_view name, std::int32_t matchNumber, const MatchEndEventArgs& args);
};
