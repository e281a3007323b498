#pragma once

#include <string_view>

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "engine/base/Bytes.h"

namespace Session {

/// Reads the profile from the platform's saved game. If that fails, the profile on this device is used.
///
/// The file contains a version, the flag IsLocalOnly, the server's id, the login and a password, which is ignored.
class PlayGamesLoadTask : public Networking::AbstractNetworkTask<ProfileInfo> {
public:
    static constexpr std::string_view SavedGameName = "mainsave";

    /// Completes the task with the saved game of this player of the platform.
    void Read(engine::ByteView savedGame, std::string_view platformPlayerId);

private:
    void Start() override { Run(Load()); }
    engine::Routine Load();
    void Parse(engine::ByteView savedGame, std::string_view platformPlayerId);
};

}  // namespace Session
