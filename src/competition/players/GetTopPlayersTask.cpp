#include "competition/players/GetTopPlayersTask.h"

#include "backend/messages/CompetitionMessages.h"
#include "core/util/TimeUtility.h"

engine::Routine GetTopPlayersTask::Perform() {
    using Networking::Messages::GetTopPlayers;
    const bool isRegional = !_global && _controller.Region.IsLocalLeaderboardSupported;
    const std::string board = isRegional ? Profile().RegionForLeaderboard : std::string(GetTopPlayers::GlobalBoard);
    if (const Rows* known = _controller.LeaderboardCache.TryGetValue(board, _level, TimeUtility::UnixTimeStampNow())) {
        SetCompleted(WithPlayer(*known, Profile()));
        co_return;
    }

    _request = Send(GetTopPlayers{board, _level}, Networking::RequestStrategy::AllowCancel);
    co_await _request;
    if (FailedWith(*_request)) co_return;

    _controller.LeaderboardCache.SetValue(board, _level, TimeUtility::UnixTimeStampNow(), _request->Data());
    SetCompleted(WithPlayer(std::move(_request->Data()), Profile()));
}

bool GetTopPlayersTask::Cancel() {
    if (IsCompleted() || _request->IsCompleted()) return false;

    _request->TryCancel();
    SetCanceled();
    return true;
}

GetTopPlayersTask::Rows GetTopPlayersTask::WithPlayer(Rows rows, const PlayerData& player) {
    using Row = Data::LeaderboardRecord;
    const Row own{.PlayerId = player.ID,
                  .FacebookId = player.FacebookId,
                  .EloRating = player.EloRating,
                  .Name = player.Name,
                  .Level = player.PlayerCharacterParams.Level};

    const auto listed = std::ranges::find(rows, player.ID, &Row::PlayerId);
    const auto weaker = std::ranges::find_if(rows, [&](const Row& row) { return row.EloRating < own.EloRating; });
    if (listed != rows.end()) {
        *listed = own;
    } else if (rows.size() < MaxRows) {
        rows.push_back(own);
    } else if (weaker != rows.end()) {
        rows.insert(weaker, own);
        rows.resize(MaxRows);
    }

    std::ranges::stable_sort(rows, std::greater{}, &Row::EloRating);
    std::int32_t position = 0;
    for (Row& row : rows) row.Position = ++position;
    return rows;
}
