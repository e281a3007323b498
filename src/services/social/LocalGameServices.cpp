#include "services/social/LocalGameServices.h"

#include "engine/base/Log.h"
#include "engine/formats/Json.h"
#include "engine/storage/Files.h"

namespace {
constexpr std::string_view AccountFile = "account.json";
}

std::string LocalGameServices::PathOf(std::string_view name) {
    return engine::Files::SavesPath("/GameServices/" + engine::Files::SafeName(name));
}

bool LocalGameServices::SignIn() {
    Account account = Load();
    account.IsSignedIn = true;
    return Store(account);
}

bool LocalGameServices::ReportScore(const std::string& leaderboardId, std::int64_t score) {
    Account account = Load();
    const auto [best, isFirst] = account.Scores.emplace(leaderboardId, score);
    if (!isFirst && best->second >= score) return true;

    best->second = score;
    return Store(account);
}

bool LocalGameServices::ReportProgress(const std::string& achievementId, double percentage) {
    Account account = Load();
    account.Achievements[achievementId] = percentage;
    return Store(account);
}

std::optional<std::int64_t> LocalGameServices::Score(const std::string& leaderboardId) {
    const Account account = Load();
    const auto found = account.Scores.find(leaderboardId);
    return found == account.Scores.end() ? std::nullopt : std::optional(found->second);
}

engine::Task<engine::Bytes> LocalGameServices::ReadSavedGame(std::string_view name) {
    return engine::RunOnWorker([path = PathOf(name)] { return engine::Files::Read(path); });
}

engine::Task<> LocalGameServices::CommitSavedGame(std::string_view name, engine::Bytes content,
                                                  std::string description) {
    return engine::RunOnWorker(
        [path = PathOf(name), content = std::move(content), description = std::move(description)] {
            engine::Files::Write(path, content, engine::Files::Access::OwnerOnly);
            engine::Files::WriteText(path + ".txt", description);
        });
}

LocalGameServices::Account LocalGameServices::Load() {
    try {
        const std::optional<std::string> text = engine::Files::ReadText(PathOf(AccountFile));
        return text ? engine::Json::Parse(*text).As<Account>() : Account();
    } catch (const engine::Exception& failure) {
        engine::Log::Once(engine::LogLevel::Warning, std::string("Game services: ") + failure.what());
        return {};
    }
}

bool LocalGameServices::Store(const Account& account) {
    try {
        engine::Files::WriteText(PathOf(AccountFile), engine::ToJson(account).ToString(2));
        return true;
    } catch (const engine::FileError& failure) {
        engine::Log::Warning(std::string("Game services: ") + failure.what());
        return false;
    }
}
