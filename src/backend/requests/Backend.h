#pragma once

#include <memory>
#include <string>

#include "backend/requests/ServerCommunicationBehaviour.h"

class MyParseFile;
namespace Networking::Messages {
struct FileInfo;
struct GetUserDataResponse;
}  // namespace Networking::Messages

/// The game's connection to the server, which exists for the whole run: Grid::BE. Most callers need only its interface,
/// Grid::Backend.
class Backend : public Networking::ServerCommunicationBehaviour {
public:
    using FileInfo = Networking::Messages::FileInfo;

    /// Raised when the player's profile has arrived, and the game uses its language.
    static inline engine::Event<> PlayerDataReceived_E;

    /// For developers: the first attempt of every request fails.
    bool IgnoreFirstAttempt = false;
    std::string ConfigData;

    /// The recording that was uploaded last, or none.
    std::shared_ptr<MyParseFile> parse_RecFile;

    /// The player to whom the next files with knowledge belong; empty for the player who is logged in.
    std::string TargetPlayerID;

    /// Whether the agent's knowledge has been saved since the player last returned to a club.
    bool IsKnowledgeBeenChecked = false;

    /// Tells the Parse client which server to use. Called by BackendManager::SetServer.
    static void SetServer(std::string applicationId, std::string dotnetKey, std::string serverUrl);

    void OnGetUserData(const Networking::Messages::GetUserDataResponse& response);

    std::string GetParseRecFileName() const;
    void ResetLocalUserDataFiles() { parse_RecFile = nullptr; }
    void ResetKnowledgeCheck() { IsKnowledgeBeenChecked = false; }

    Networking::RequestTaskPtr<> DeleteCurrentPlayer();

protected:
    void OnCreate() override;
    void OnServerError(Networking::ErrorCode code, const std::string& message) override;
};
