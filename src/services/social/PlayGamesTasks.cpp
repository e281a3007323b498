#include "services/social/PlayGamesTasks.h"

#include <limits>

#include "core/diagnostics/Log.h"
#include "core/session/startup/PlayGamesLoadTask.h"
#include "core/util/RecordBinaryWriter.h"
#include "engine/base/DateTime.h"
#include "services/social/LocalGameServices.h"

void PlayGamesAuthTask::Start() {
    Log::Write("Play Games: Start authentication");
    if (LocalGameServices::IsSignedIn()) {
        SetCompleted();
        return;
    }
    SetStatus(Networking::ErrorCode::LoginError, "The player has not signed in");
    Log::WriteFormat("Play Games: Authentication completed: {0}. {1}", "Failure", ErrorMessage());
}

engine::Bytes PlayGamesSaveTask::WriteData() const {
    if (_profile.Login.empty() || _profile.Login.size() > std::numeric_limits<std::uint16_t>::max())
        throw engine::Exception("This login does not fit into the saved game");

    engine::Bytes bytes;
    RecordBinaryWriter writer(bytes);
    writer.Write(FormatVersion);
    writer.Write(_profile.IsLocalOnly);
    writer.Write(_profile.ServerId);
    writer.Write(std::string_view(_profile.Login));
    writer.Write(std::string_view());
    return bytes;
}

engine::Routine PlayGamesSaveTask::Save() {
    Log::Write("Play Games: Try Save profile to cloud");
    if (!LocalGameServices::IsSignedIn()) {
        Log::Write("Play Games: Not authenticated");
        SetStatus(Networking::ErrorCode::LoginError, "Not authenticated");
        co_return;
    }

    const engine::Task<> commit = LocalGameServices::CommitSavedGame(
        Session::PlayGamesLoadTask::SavedGameName, WriteData(), "Saved at " + engine::DateTime::UtcNow().ToString());
    co_await commit;

    Log::WriteFormat("Play Games: Write file completed: {0}", commit.HasSucceeded() ? "Success" : "InternalError");
    if (commit.HasSucceeded()) {
        SetCompleted();
    } else {
        SetStatus(Networking::ErrorCode::ConnectionError, "Failed to save file");
    }
}
