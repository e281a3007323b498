#pragma once

#include <string_view>

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "engine/base/Bytes.h"

namespace Session {

/// Takes the profile from the platform's saved game. A failure is never fatal: the device's own profile serves then.
///
/// The record is a version, the flag IsLocalOnly, the server's id, the login and a password, which is not believed.
class PlayGamesLoadTask : public Networking::AbstractNetworkTask<ProfileInfo> {
public:
    static constexpr std::string_view SavedGameName = "mainsave";

    /// Completes the task from the saved game of that player of the platform.
    void Read(engine::ByteView savedGame, std::string_view platformPlayerId);

private:
    void Start() override { Run(Load()); }
    engine::Routine Load();
    void Parse(engine::ByteView savedGame, std::string_view platformPlayerId);
};

}  // namespace Session
