#pragma once

#include <cstdint>

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "engine/base/Bytes.h"

/// Signs in at the start of the game. It does not ask the player, so it fails until they have signed in once.
class PlayGamesAuthTask : public Networking::AbstractNetworkTask<> {
    void Start() override;
};

/// Writes into the platform's saved game who is playing. Session::PlayGamesLoadTask reads it.
class PlayGamesSaveTask : public Networking::AbstractNetworkTask<> {
public:
    static constexpr std::int32_t FormatVersion = 70;

    explicit PlayGamesSaveTask(Session::ProfileInfo profile) : _profile(std::move(profile)) {}

    /// The file contains the version, IsLocalOnly, the server's id, the login, and an empty text where the password
    /// used to be. Throws if the login is empty, or too long for its 16-bit length.
    engine::Bytes WriteData() const;

private:
    void Start() override { Run(Save()); }
    engine::Routine Save();

    const Session::ProfileInfo _profile;
};
