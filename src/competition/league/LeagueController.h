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
    std::shared_ptr<::League> League;  // none if the fetch has failed
    std::string ErrorMessage;
};

/// Keeps the player's league up to date, and has the fixture of the match that is being played: Grid::LGU. After Init,
/// at the end of every match it has the result saved (MatchResults) and the files uploaded (MatchFiles).
class LeagueController : public engine::Component {
public:
    using UserDataTask = Networking::NetworkTaskPtr<std::shared_ptr<Networking::Messages::GetUserDataResponse>>;

    /// Raised after every fetch, also after one that was answered from memory or has failed.
    static inline engine::Event<const LeagueUpdateEventArgs&> LeagueUpdated;

    /// None before the first fetch, and after a reply that was invalid. If a fetch fails, the last league stays.
    std::shared_ptr<::League> League;
    /// Nothing is fetched while this is false. The tutorial delays the league until the player is ready for it.
    bool IsLeagueUpdateEnabled = false;
    /// The fixture of the running match, into which the score is written. Whoever starts a match, of any type, sets it
    /// first.
    std::shared_ptr<LeagueFixtures> _fixture;

    /// Called once after a login. It asks for the first fetch.
    void Init();
    void ResetState();

    // Fetching. Times are Unix milliseconds of the server.
    /// Fetches the league in the next frame. Without `clearCache`, a league that is less than a minute old is not
    /// fetched again.
    void RequestLeagueDataUpdate(bool clearCache);
    void RequestLeagueDataUpdate(std::int64_t time, bool clearCache);
    /// The next request fetches the league, however new it is.
    void ExpireLeague() { _schedule.Expire(); }
    /// Returns the fetch that is running, or starts one. When it has completed, read `League`.
    Networking::NetworkTaskPtr<> GetleagueInfoAsync();
    std::int64_t LastDataUpdateTime() const { return _schedule.LastDataUpdateTime(); }

    /// Computes values that the players' profiles do not contain.
    static JsonLeague& OnProcessLeagueInfo(JsonLeague& league);
    /// Throws if the player is not in the league, or if it is incomplete. There is no league then.
    void SetLeagueDataFromData(const JsonLeague& league);

    // The player's league. These return none if there is no league.
    std::shared_ptr<LeagueFixtures> NextFixture() const;
    /// Its place among the league's fixtures, or -1.
    std::int32_t NextFixturePosition() const;
    bool IsNextFixtureIsLastInLeague() const;
    std::shared_ptr<PlayerData> FindPlayerData(std::string_view id) const;
    std::shared_ptr<LeaguePlayer> GetLeguePlayer(std::string_view id) const { return GetLeguePlayer(League.get(), id); }
    static std::shared_ptr<LeaguePlayer> GetLeguePlayer(const ::League* league, std::string_view id);
    static std::shared_ptr<LeaguePlayer> GetLeaguePlayerMe(const ::League* league);
    /// The place by results, from 1; 0 if the player is not in the league.
    static std::int32_t GetLeagueMyPlace(const ::League* league);
    /// The player who has just beaten this one, or else one with nearly the same rating. It may draw a number from the
    /// gameplay generator.
    std::shared_ptr<LeaguePlayer> GetPlayerForAdvancedTraining() const;
    static Data::LeagueReward GetLeagueReward(std::int32_t leagueLevel, std::int32_t place, std::int32_t newLeagueLevel,
                                              bool isFreeToPlayApp);

    // Other players.
    /// `level` is a league level, or -1 for all.
    Networking::NetworkTaskPtr<std::vector<Data::LeaderboardRecord>> GetTopPlayersAsync(bool global,
                                                                                        std::int32_t level);
    /// With `useCache`, the player's own profile is returned without asking the server.
    UserDataTask GetUserDataAsync(std::string playerId, bool useCache,
                                  Networking::RequestStrategy strategy = Networking::RequestStrategy::Strict);
    /// The same without the last matches.
    UserDataTask GetBriefUserDataAsync(std::string playerId, bool useCache,
                                       Networking::RequestStrategy strategy = Networking::RequestStrategy::Strict);

    // Matches.
    void StartLeagueMatch(std::shared_ptr<LeagueFixtures> fixture);
    /// Also used for free practice and the tutorial.
    void StartTrainingMatch(MatchTypes type);
    /// The task that saves the match that ended last; none if there was nothing to save.
    const MatchResults::SaveTask& LastSave() const { return _lastSave; }
    /// Called by the result window when it has shown the rewards: uploads the recording and what the agent has learned.
    void SaveGameFilesAsync(std::shared_ptr<Record> record, std::optional<std::int32_t> rating, bool isDevCompleted);
    /// Until then the player of that match must stay.
    bool IsSavingGameFiles() const { return _savingGameFiles.IsRunning(); }
    /// When the last recording was uploaded, in UTC. The other files of that match are stored with the same time.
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
    engine::Handle _savingGameFiles;
};
