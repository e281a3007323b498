#pragma once

#include "backend/messages/GetUserDataResponse.h"
#include "backend/requests/IRequestTask.h"
#include "backend/tasks/INetworkTask.h"
#include "competition/league/League.h"
#include "competition/league/LeagueSchedule.h"
#include "competition/results/MatchFiles.h"
#include "competition/results/MatchResults.h"
#include "data/competition/LeaderboardRecord.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

struct LeagueUpdateEventArgs {
    std::shared_ptr<::League> League;  // none after a failure
    std::string ErrorMessage;
};

/// Keeps the player's league up to date, and holds the fixture of whatever match is being played: Grid::LGU. From Init
/// on it hears the end of every match, has the result saved (MatchResults) and its files uploaded (MatchFiles).
class LeagueController : public engine::Component {
public:
    using UserDataTask = Networking::NetworkTaskPtr<std::shared_ptr<Networking::Messages::GetUserDataResponse>>;

    /// After every fetch, also one that was answered from memory or has failed.
    static inline engine::Event<const LeagueUpdateEventArgs&> LeagueUpdated;

    /// None before the first fetch, and after a reply that made no sense. A fetch that fails keeps the last one.
    std::shared_ptr<::League> League;
    /// Fetches wait for it. The tutorial holds them back until the player is ready for a league.
    bool IsLeagueUpdateEnabled = false;
    /// The fixture in play, which gets the score. Whoever starts a match of any type sets it first.
    std::shared_ptr<LeagueFixtures> _fixture;

    /// Once for a login. It asks for the first fetch.
    void Init();
    void ResetState();

    // Fetching. Times are Unix milliseconds of the server.
    /// In the next frame. Without `clearCache` a league that is less than a minute old will do.
    void RequestLeagueDataUpdate(bool clearCache);
    void RequestLeagueDataUpdate(std::int64_t time, bool clearCache);
    /// The fetch that is running, or a new one. Read `League` afterwards.
    Networking::NetworkTaskPtr<> GetleagueInfoAsync();
    std::int64_t LastDataUpdateTime() const { return _schedule.LastDataUpdateTime(); }

    /// Works out what the players' profiles do not carry.
    static JsonLeague& OnProcessLeagueInfo(JsonLeague& league);
    /// Throws, and leaves no league, when the player is not in it or it is not whole.
    void SetLeagueDataFromData(const JsonLeague& league);

    // The player's league. Without one these give none.
    std::shared_ptr<LeagueFixtures> NextFixture() const;
    /// Its index among the league's fixtures, or -1.
    std::int32_t NextFixturePosition() const;
    bool IsNextFixtureIsLastInLeague() const;
    std::shared_ptr<PlayerData> FindPlayerData(std::string_view id) const;
    std::shared_ptr<LeaguePlayer> GetLeguePlayer(std::string_view id) const { return GetLeguePlayer(League.get(), id); }
    static std::shared_ptr<LeaguePlayer> GetLeguePlayer(const ::League* league, std::string_view id);
    static std::shared_ptr<LeaguePlayer> GetLeaguePlayerMe(const ::League* league);
    /// By results, from 1; 0 for a player who is not in it.
    static std::int32_t GetLeagueMyPlace(const ::League* league);
    /// Whoever has just beaten the player, or else a neighbour in rating. It may draw from the gameplay generator.
    std::shared_ptr<LeaguePlayer> GetPlayerForAdvancedTraining() const;
    static Data::LeagueReward GetLeagueReward(std::int32_t leagueLevel, std::int32_t place, std::int32_t newLeagueLevel,
                                              bool isFreeToPlayApp);

    // Other players.
    /// `level` is that of a league, or -1 for all.
    Networking::NetworkTaskPtr<std::vector<Data::LeaderboardRecord>> GetTopPlayersAsync(bool global,
                                                                                        std::int32_t level);
    /// With the cache, the player's own id is answered with the live profile.
    UserDataTask GetUserDataAsync(std::string playerId, bool useCache,
                                  Networking::RequestStrategy strategy = Networking::RequestStrategy::Strict);
    /// The same without the last matches.
    UserDataTask GetBriefUserDataAsync(std::string playerId, bool useCache,
                                       Networking::RequestStrategy strategy = Networking::RequestStrategy::Strict);

    // Matches.
    void StartLeagueMatch(std::shared_ptr<LeagueFixtures> fixture);
    /// Also for free practice and the tutorial.
    void StartTrainingMatch(MatchTypes type);
    /// The save of the match that ended last; none if there was nothing to save.
    const MatchResults::SaveTask& LastSave() const { return _lastSave; }
    /// For the result window, once the rewards are shown: uploads the recording and what the agent has learned.
    void SaveGameFilesAsync(std::shared_ptr<Record> record, std::optional<std::int32_t> rating, bool isDevCompleted);
    /// In UTC, of the last upload of a recording. The other files of that match carry it too.
    engine::DateTime RecordingCreationTime() const { return _files.RecordingCreationTime(); }

private:
    friend class GetLeagueInfoTask;

    void OnFrame() override;
    void OnLeagueDataUpdated();
    void EndMatchListner(const MatchEndEventArgs& args);
    void RequireActive() const;

    bool _isInitialized = false;
    engine::Connections _whileInitialized;
    LeagueSchedule _schedule;
    Networking::NetworkTaskPtr<> _getLeagueInfoTask;
    MatchResults::SaveTask _lastSave;
    MatchFiles _files;
};
