#pragma once

#include <cstdint>

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "engine/base/Bytes.h"

/// The sign-in at the start. It asks nothing, and so fails until the player has once signed in by their own wish.
class PlayGamesAuthTask : public Networking::AbstractNetworkTask<> {
    void Start() override;
};

/// Notes in the platform's saved game who plays. Session::PlayGamesLoadTask reads it.
class PlayGamesSaveTask : public Networking::AbstractNetworkTask<> {
public:
    static constexpr std::int32_t FormatVersion = 70;

    explicit PlayGamesSaveTask(Session::ProfileInfo profile) : _profile(std::move(profile)) {}

    /// The version, IsLocalOnly, the server's id, the login, and an empty text where the password once stood. Throws
    /// for a login that is empty or too long for its 16-bit count.
    engine::Bytes WriteData() const;

private:
    void Start() override { Run(Save()); }
    engine::Routine Save();

    const Session::ProfileInfo _profile;
};
