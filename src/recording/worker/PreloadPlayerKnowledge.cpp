/*
 * Fetches the knowledge of one league player's agent as a network task. Preload chooses between
 * the default knowledge and a download of one or two parts, and Download either fills a part or
 * completes the task with an error. Preload therefore tests IsCompleted after a download to learn
 * whether it failed.
 */
#include "recording/worker/PreloadPlayerKnowledge.h"

#include "ai/knowledge/ACManager.h"
#include "backend/files/ParseSdkUtility.h"
#include "competition/league/League.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "recording/worker/ServerReplayController.h"

engine::Routine PreloadPlayerKnowledge::Preload() {
    ServerReplayController::ServerLog("Start preloading knowledge for player '{0}'", _player->ID);
    const Data::PlayerAgent agent = _player->PlayerData->Agent.value_or(Data::PlayerAgent());
    if (agent.PrimaryAcDataUrl.empty()) {
        _player->PreloadedKnowledge = Grid::ACM().DefaultPlayerKnowledge();
        SetCompleted();
        ServerReplayController::ServerLog("Use default data");
        co_return;
    }

    // The parts gather in a local, so the player gets either the whole knowledge or nothing of it.
    // Download writes through a pointer into this local, which stays valid because Preload waits
    // for each download.
    AI::KnowledgeData knowledge{.PrimaryCrc = agent.PrimaryAcDataCrc};
    co_await Download("primary", agent.PrimaryAcDataUrl, &knowledge.Primary);
    if (!IsCompleted() && !agent.SecondaryAcDataUrl.empty()) {
        knowledge.SecondaryCrc = agent.SecondaryAcDataCrc;
        co_await Download("secondary", agent.SecondaryAcDataUrl, &knowledge.Secondary);
    }
    if (IsCompleted()) co_return;

    _player->PreloadedKnowledge = std::move(knowledge);
    SetCompleted();
    ServerReplayController::ServerLog("Complete");
}

engine::Routine PreloadPlayerKnowledge::Download(std::string partName, std::string url, engine::Bytes* part) {
    ServerReplayController::ServerLog("Load {0} knowledge from {1}", partName, url);
    const auto download = ParseSdkUtility::DownloadDataAsync(url);
    co_await download;
    if (download->HasSucceeded()) {
        *part = download->Result();
        co_return;
    }

    SetStatus(Networking::ErrorCode::UnknownError, download->ErrorMessage());
    ServerReplayController::ServerLog("Loading {0} knowledge failed: {1}", partName, ErrorMessage());
}
