#pragma once

#include <memory>
#include <string>

#include "backend/requests/ServerCommunicationBehaviour.h"

class MyParseFile;
namespace Networking::Messages {
struct FileInfo;
struct GetUserDataResponse;
}  // namespace Networking::Messages

/// The game's backend, for the whole run: Grid::BE. Most callers need only its interface, Grid::Backend.
class Backend : public Networking::ServerCommunicationBehaviour {
public:
    using FileInfo = Networking::Messages::FileInfo;

    /// The player's profile has arrived, and its language is set.
    static inline engine::Event<> PlayerDataReceived_E;

    /// For developers: every request has to be sent twice.
    bool IgnoreFirstAttempt = false;
    std::string ConfigData;

    /// The recording that was uploaded last; may be none.
    std::shared_ptr<MyParseFile> parse_RecFile;

    /// Whose knowledge the next files are; the player's own when empty.
    std::string TargetPlayerID;

    /// The agent's knowledge has been saved since the player last came back to a club.
    bool IsKnowledgeBeenChecked = false;

    /// Points the Parse client at a server: BackendManager::SetServer.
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
