/*
 * Fetches lists of recordings and highlights from the server. The lookups by player name and by
 * login share one List() and differ in the message that their constructors hand to the base, while
 * highlights come from a direct ParseClient call.
 */
#include "backend/recordings/RecordingLookups.h"

#include "backend/parse/ParseClient.h"
#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "engine/base/ArgumentException.h"
#include "engine/base/Strings.h"

namespace Networking::Tasks {

engine::Routine GetGameFiles::List() {
    const auto request = Grid::Backend->SendRequest<std::vector<Messages::FileInfo>>(_message);
    co_await request;
    if (FailedWith(*request)) co_return;

    // A URL may not contain a raw space: "a b" becomes "a%20b". Other characters stay as they are.
    for (Messages::FileInfo& file : request->Data()) file.Url = engine::ReplaceAll(file.Url, " ", "%20");
    SetCompleted(std::move(request->Data()));
}

GetGameFilesByName::GetGameFilesByName(std::string playerName, std::int32_t limit)
    : GetGameFiles(Messages::GetGameFilesByNameRequest{std::move(playerName), limit}) {}

GetGameFilesByUserId::GetGameFilesByUserId(std::string login, std::int32_t limit)
    : GetGameFiles(Messages::GetGameFilesByLoginRequest{login, limit}) {
    // The base got a copy of the login, not a move, so the parameter can still be tested here.
    if (login.empty()) throw engine::ArgumentException("login", "A login is needed.");
}

bool GetHighlights::Cancel() {
    const bool wasRunning = !IsCompleted();
    SetCanceled();
    return wasRunning;
}

engine::Routine GetHighlights::List() {
    const engine::Task<engine::Json> call = ParseClient::CallFunction("GetHighlights", engine::Json::Object());
    co_await call;

    if (call.HasSucceeded()) {
        SetCompleted(call.Result().As<std::vector<Data::HighlightRecordInfo>>());
    } else {
        SetStatusFromTask(call);
    }
}

}  // namespace Networking::Tasks
