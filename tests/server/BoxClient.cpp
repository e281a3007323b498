#include "server/BoxClient.h"

#include "backend/account/BackendManager.h"
#include "data/rules/Levels.h"
#include "engine/base/DateTime.h"

namespace Server {

MatchOutcome Tiebreak(std::int32_t bottom, std::int32_t top) {
    return {.TopPlayer = {.Points = top}, .BottomPlayer = {.Points = bottom}, .Reward = {999, 999, 999}};
}

BoxClient::BoxClient(Box& box, const std::string& login) : _box(box) {
    const engine::Json user = engine::Json::Object{{"username", login}, {"password", PasswordOf(login)}};
    EXPECT_EQ(Post("users", user.ToString()).StatusCode, 201);
}

engine::HttpAnswer BoxClient::Post(const std::string& route, std::string_view body) {
    const ServerInfo& server = *BackendManager::GetServerInfo(BackendManager::ProdServerId);
    engine::HttpQuestion question{"POST", server.ServerURL + route, {}, engine::ToBytes(body)};
    question.Headers["X-Parse-Application-Id"] = server.ApplicationID;
    question.Headers["X-Parse-Windows-Key"] = server.DotNetKey;
    question.Headers["x-parse-session-token"] = Token;
    question.Sender = Address;

    const engine::HttpAnswer answer = _box.Answer(question, Entrance);
    if (answer.Text().find("\"sessionToken\"") != std::string_view::npos && !route.starts_with("functions")) {
        const engine::Json user = engine::Json::Parse(answer.Text());
        Id = user["objectId"].As<std::string>();
        Token = user["sessionToken"].As<std::string>();
    }
    return answer;
}

engine::HttpAnswer BoxClient::Link(const std::string& socialId, const std::string& token) {
    return Post("users/" + Id, R"({"_method":"PUT","authData":{"facebook":{"id":")" + socialId +
                                   R"(","access_token":")" + token + R"("}}})");
}

Networking::FileReference BoxClient::Upload(std::string_view content) {
    const engine::Json file = engine::Json::Parse(Post("files/my%20file", content).Text());
    return {file["name"].As<std::string>(), file["url"].As<std::string>()};
}

RequestMessage BoxClient::Stamped(RequestMessage message) {
    if (message.Timestamp == 0) message.Stamp(_requests++, engine::DateTime::UtcNow().UnixMilliseconds(), Id);
    return message;
}

engine::Json BoxClient::Send(RequestMessage message) {
    const std::string route = "functions/" + std::string(message.Type());
    return engine::Json::Parse(Post(route, Stamped(message).SerializeToDictionary().ToString()).Text())["result"];
}

engine::Json BoxClient::Play(const LeagueFixtures& fixture, const MatchOutcome& outcome) {
    if (fixture.MType == MatchTypes::Tournament) {
        Do(StartTournamentMatchRequest{fixture.id});
        return Send(SavePlayedTournamentRequest(fixture, outcome));
    }
    Do(StartFixtureRequest{fixture.id});
    return Send(SavePlayedFixtureRequest(fixture, outcome));
}

void BoxClient::ConfirmInbox() {
    for (const engine::Json& message : Inbox()) Do(ConfirmReadNotificationsRequest{{message["ID"].As<std::int32_t>()}});
}

Player BoxClient::Stored() const {
    return Store(_box.File()).Players.Get(Id);
}

void BoxClient::Edit(const std::function<void(PlayerData&)>& change) {
    Store store(_box.File());
    change(store.Players.Edit(Id).Profile);
    store.Commit();
}

void BoxClient::Offer(const std::string& opponentId) {
    Store store(_box.File());
    store.Players.Edit(Id).OfferedOpponents.push_back(opponentId);
    store.Commit();
}

void BoxClient::MakeRich() {
    Edit([](PlayerData& profile) {
        profile.Currency.GoldCoins = profile.Currency.PremiumCoins = 10'000;
        profile.Currency.SkillPoints = PlayerDataUtility::TotalAvailableXp;
    });
}

std::int64_t BoxTest::Stopped(std::int64_t time) {
    engine::DateTime::SetUtcNow(engine::DateTime::FromUnixMilliseconds(time));
    engine::SetMonotonicMilliseconds(engine::MonotonicMilliseconds());
    return time;
}

void BoxTest::Pass(std::int64_t milliseconds) {
    engine::SetMonotonicMilliseconds(engine::MonotonicMilliseconds() + milliseconds);
    MoveClock(milliseconds);
}

}  // namespace Server
