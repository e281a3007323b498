#pragma once

#include <gmock/gmock.h>

#include "backend/messages/AccountMessages.h"
#include "backend/messages/ClanMessages.h"
#include "backend/messages/CompetitionMessages.h"
#include "backend/messages/FileMessages.h"
#include "backend/messages/InboxMessages.h"
#include "backend/messages/MatchMessages.h"
#include "backend/messages/ProfileMessages.h"
#include "backend/messages/RequestMessage.h"
#include "backend/messages/RewardMessages.h"
#include "backend/messages/ShopMessages.h"
#include "core/types/ResponseStatus.h"
#include "server/store/Store.h"
#include "support/GameRig.h"
#include "support/TestServer.h"

namespace Server {

using namespace Networking::Messages;
using Networking::RequestMessage;
using Status = Networking::ResponseStatus;

/// A tiebreak as the referee hands it in, which asks for more reward than any match gives.
MatchOutcome Tiebreak(std::int32_t bottom, std::int32_t top);

/// One person who talks to a box directly: no queue, no frames.
class BoxClient {
public:
    /// Signs up.
    BoxClient(Box& box, const std::string& login);
    /// Has no account yet.
    explicit BoxClient(Box& box) : _box(box) {}

    std::string Id;
    std::string Token;
    Server::Entrance Entrance = Server::Entrance::Process;
    std::string Address;  // from which the questions come; empty inside the process

    static std::string PasswordOf(const std::string& login) { return "secret-of-" + login; }

    /// `route` follows "/parse/". A session that the answer brings is kept.
    engine::HttpAnswer Post(const std::string& route, std::string_view body);
    engine::HttpAnswer Get(const std::string& url) { return _box.Answer({"GET", url}, Entrance); }
    engine::HttpAnswer Link(const std::string& socialId, const std::string& token);
    Networking::FileReference Upload(std::string_view content);

    /// The whole envelope. A message that is stamped already is sent as it is.
    engine::Json Send(RequestMessage message);
    RequestMessage Stamped(RequestMessage message);
    Status StatusOf(const RequestMessage& message) { return Send(message)["Status"].As<Status>(Status::None); }
    /// Fails the test when it is refused.
    template <Networking::Message M> auto Do(const M& message) {
        const engine::Json reply = Send(message);
        EXPECT_EQ(reply["Status"].As<int>(-1), 0) << M::Type;
        if constexpr (!std::is_void_v<Networking::ReplyOf<M>>) return reply["Data"].As<Networking::ReplyOf<M>>();
    }

    /// Starts and saves, and returns the envelope of the save.
    engine::Json Play(const LeagueFixtures& fixture, const MatchOutcome& outcome);
    std::vector<engine::Json> Inbox() { return Send(GetMessagesRequest())["Messages"].Items(); }
    void ConfirmInbox();

    // Straight from and into the file.
    Player Stored() const;
    PlayerData Profile() const { return Stored().Profile; }
    void Edit(const std::function<void(PlayerData&)>& change);
    /// For a quick match, as if the search had found this opponent.
    void Offer(const std::string& opponentId);
    /// Level 40, and more coins than anything costs.
    void MakeRich();

private:
    Box& _box;
    std::int32_t _requests = 0;
};

/// A new world at a moment that stands still, with one new player.
class BoxTest : public testing::Test {
protected:
    static constexpr std::int64_t Start = 1'800'000'000'000;

    void Pass(std::int64_t milliseconds);
    /// Sets the machine's clock forward or back, while no time passes.
    void MoveClock(std::int64_t milliseconds) { now = Stopped(now + milliseconds); }

    GameRig rig;
    std::int64_t now = Stopped(Start);
    TestServer server;
    Box& box = server.Box();
    BoxClient ann{box, "ann"};

private:
    static std::int64_t Stopped(std::int64_t time);
};

}  // namespace Server
