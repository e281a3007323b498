/*
 * Takes in uploaded files, hands them out again, and registers one as an agent's log. An upload
 * first frees shared space if needed, then checks the caller and the name, adds the file, and
 * prunes the caller's files, telling Prune which names the player's records still mention. Both
 * writing routes commit their Store only after the checks that throw. Downloads just read, without
 * a Store.
 */
#include "server/routes/FileRoutes.h"

#include "engine/base/Utf8.h"
#include "server/functions/Views.h"
#include "server/store/Crypto.h"
#include "server/world/ComputerPlayers.h"

namespace Server::FileRoutes {

namespace {

constexpr std::size_t LongestFileName = 128;
constexpr int OwnersToTidy = 10;

// The name must begin with a letter, digit or underscore: "a-1.txt" passes, ".txt" and "a/b" do
// not. The test for an empty name comes first because front() needs a character.
bool IsValidFileName(std::string_view name) {
    constexpr std::string_view marks = "@. ~-";  // these are allowed, but not at the start
    const auto isAllowed = [&](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' ||
               marks.find(c) != marks.npos;
    };
    return !name.empty() && marks.find(name.front()) == marks.npos && std::ranges::all_of(name, isAllowed);
}

/// The files that are mentioned in the player's own records.
std::set<std::string> FilesInUse(Store& store, const Player& player) {
    const AgentFiles& agent = player.Agent;
    std::set<std::string> files{agent.Knowledge,    agent.SecondaryKnowledge,   agent.LearningLog,
                                agent.ReferenceLog, agent.SecondaryLearningLog, agent.SecondaryReferenceLog};
    const auto add = [&](const std::vector<LeagueFixtures>& fixtures) {
        for (const LeagueFixtures& fixture : fixtures) files.insert(fixture.GameFileID);
    };
    add(player.Profile.Statistics.LastMatches);
    add(player.Profile.Tournaments.Fixtures);
    // A player without a league gets a default League here. The temporary lives until add returns,
    // which is long enough because the set copies the ids.
    add(store.Leagues.Find(player.Id()).value_or(League()).Fixtures);
    return files;
}

/// When space runs out, some players give up what they no longer need, and whoever has most also their oldest files.
void MakeRoom(Database& db, std::size_t bytes) {
    // Even turns take the largest owner, odd turns whichever one AnyOwner gives. Each turn commits
    // a Store of its own before the loop asks again whether there is room.
    for (int turn = 0; turn < OwnersToTidy && !Uploads(db).HaveRoomFor(bytes); ++turn) {
        Store store(db);
        auto [owner, held] = store.Uploads.LargestOwner();
        Uploads::Share share{.UnusedFiles = 0, .UnusedBytes = 0, .Bytes = Uploads::LargestFile};
        if (turn % 2 == 1) {
            owner = store.Uploads.AnyOwner();
        } else if (store.Uploads.SizeOfAll() > Uploads::LeastForAll) {
            // The largest owner gives up a tenth, or the size that is needed if that is more: of
            // 200 MB held, with 1 MB to store, 180 MB may stay; of 5 MB, 4 MB.
            share.Bytes = held - std::max<std::int64_t>(held / 10, bytes);
        }
        if (const Player* player = store.Players.Find(owner))
            store.Uploads.Prune(owner, FilesInUse(store, *player), share);
        store.Commit();
    }
    if (!Uploads(db).HaveRoomFor(bytes)) throw Failure{400, Failure::FileNotSaved, "There is no room for more files."};
}

}  // namespace

engine::HttpAnswer Upload(Database& db, const Question& question, std::string_view name) {
    MakeRoom(db, question.Body().size());
    Store store(db);
    const Account caller = question.RequireCaller(store.Accounts);
    if (question.Body().empty()) throw Failure{400, Failure::FileNotSaved, "Invalid file upload."};
    if (name.size() > LongestFileName) throw Failure{400, Failure::BadFileName, "Filename too long."};
    if (!IsValidFileName(name)) throw Failure{400, Failure::BadFileName, "Filename contains invalid characters."};

    std::string fullName(name);
    // A name without a dot gets an ending: "log" becomes "log.txt" if the client sent no
    // Content-Type, otherwise "log.bin".
    if (name.find('.') == name.npos) fullName += question.Header("Content-Type").empty() ? ".txt" : ".bin";
    const std::set<std::string> inUse = FilesInUse(store, store.Players.Get(caller.Id));
    const std::string file = store.Uploads.Add(caller.Id, fullName, question.Body(), store.Now());
    // A worker uploads for all players.
    const Uploads::Share usual;
    store.Uploads.Prune(caller.Id, inUse, caller.IsWorker ? Uploads::Share{.Bytes = Uploads::LargestFile} : usual);
    store.Commit();
    return JsonAnswer(201,
                      engine::Json::Object{{"url", Views(store, question.Origin()).AddressOf(file)}, {"name", file}});
}

engine::HttpAnswer Download(Database& db, std::string_view file) {
    std::optional<engine::Bytes> bytes = Uploads(db).Read(file);
    // An uploaded file takes precedence over a computer player's file of the same name.
    if (!bytes) bytes = ComputerPlayers::ReadKnowledge(file);
    if (!bytes) return PlainAnswer(404, "text/plain", engine::ToBytes("File not found."));

    return PlainAnswer(200, "application/octet-stream", std::move(*bytes));
}

engine::HttpAnswer CreateAgentLog(Database& db, const Question& question) {
    const engine::Json object = question.Arguments();
    const std::string file = object["file"]["name"].ToText().value_or("");

    Store store(db);
    const std::optional<Account> caller = question.Caller(store.Accounts);
    // Caller has already thrown for an invalid token, so no caller means no token. That test must
    // stay first, since the other two read caller->Id.
    if (!caller || object["Player"]["objectId"] != caller->Id || !store.Uploads.IsOwnedBy(file, caller->Id)) {
        throw Failure{400, Failure::Forbidden, "Permission denied"};
    }

    const std::string type = object["Type"].ToText().value_or("");
    store.Uploads.AddAgentLog(caller->Id, file, engine::Utf8::Left(type, LongestFileName));
    store.Commit();
    // The id is made for the answer only and is not stored here.
    return JsonAnswer(201, engine::Json::Object{{"objectId", Crypto::NewId()}, {"createdAt", IsoTime(store.Now())}});
}

}  // namespace Server::FileRoutes
