#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <thread>

#include "engine/base/Format.h"
#include "engine/net/Http.h"
#include "engine/net/Network.h"
#include "engine/net/Udp.h"
#include "engine/storage/Files.h"
#include "support/TestRig.h"

namespace engine {
namespace {

/// A real socket on this machine; nothing it does waits for more than ten seconds.
struct LocalSocket {
    int Descriptor;
    int Port = 0;

    explicit LocalSocket(int type) : Descriptor(socket(AF_INET, type, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        EXPECT_EQ(bind(Descriptor, reinterpret_cast<sockaddr*>(&address), size), 0);
        getsockname(Descriptor, reinterpret_cast<sockaddr*>(&address), &size);
        Port = ntohs(address.sin_port);

        const timeval patience{.tv_sec = 10};
        setsockopt(Descriptor, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        if (type == SOCK_STREAM) listen(Descriptor, 1);
    }
    ~LocalSocket() { close(Descriptor); }

    std::string Url() const { return Format("http://127.0.0.1:{0}/path", Port); }

    static std::string Receive(int from) {
        char buffer[4096];
        return {buffer, static_cast<std::size_t>(std::max<ssize_t>(recv(from, buffer, sizeof buffer, 0), 0))};
    }

    /// Reads one request up to `ending` into `request`, and replies.
    std::jthread Reply(std::string reply, std::string& request, std::string ending = "\r\n\r\n") const {
        return std::jthread([=, this, &request] {
            const int client = accept(Descriptor, nullptr, nullptr);
            for (std::string more; !request.ends_with(ending) && !(more = Receive(client)).empty();) request += more;
            send(client, reply.data(), reply.size(), MSG_NOSIGNAL);
            close(client);
        });
    }
};

HttpAnswer Await(TestRig& rig, const HttpRequest& request) {
    EXPECT_FALSE(request.Done());
    EXPECT_TRUE(rig.Until([&] { return request.Done(); }));
    return request.Answer();
}

TEST(Http, APostReachesARealServerAndItsRefusalIsNoConnectionError) {
    TestRig rig;
    const LocalSocket socket(SOCK_STREAM);
    std::string request;
    std::jthread server =
        socket.Reply("HTTP/1.1 403 Forbidden\r\nContent-Length: 2\r\nX-Why: late\r\n\r\nno", request, "ping");

    HttpAnswer answer = Await(rig, Http::Post(socket.Url(), ToBytes("ping"), {{"X-Key", "1"}}));
    server.join();

    EXPECT_TRUE(request.starts_with("POST /path") && request.find("X-Key: 1") != request.npos) << request;
    EXPECT_TRUE(answer.IsHttpError());
    EXPECT_FALSE(answer.IsConnectionError());
    EXPECT_EQ(answer.Text(), "no");
    EXPECT_EQ(answer.Headers["STATUS"], "HTTP/1.1 403 Forbidden");
    EXPECT_EQ(answer.Headers["X-WHY"], "late");
}

TEST(Http, HalfAnAnswerAndARedirectionToAFileAreConnectionErrors) {
    TestRig rig;
    Files::WriteText(Files::SavesPath("/private"), "secret");
    for (const std::string& reply :
         {std::string("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf"),
          Format("HTTP/1.1 302 Found\r\nLocation: file://{0}/private\r\n\r\n", Files::Root())}) {
        const LocalSocket socket(SOCK_STREAM);
        std::string request;
        const std::jthread server = socket.Reply(reply, request);
        EXPECT_TRUE(Await(rig, Http::Get(socket.Url())).IsConnectionError()) << reply;
    }
}

TEST(Http, ARedirectedPostArrivesWholeButOnlyOnTheHostItWasMeantFor) {
    TestRig rig;
    for (const char* host : {"127.0.0.1", "localhost"}) {
        const LocalSocket first(SOCK_STREAM), second(SOCK_STREAM);
        std::string asked, passedOn;
        const std::jthread redirecting =
            first.Reply(Format("HTTP/1.1 301 Moved\r\nContent-Length: 0\r\nLocation: http://{0}:{1}/new\r\n\r\n", host,
                               second.Port),
                        asked, "ping");
        std::jthread answering = second.Reply("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi", passedOn, "ping");

        const HttpAnswer answer = Await(rig, Http::Post(first.Url(), ToBytes("ping")));
        const bool isSameHost = first.Url().find(host) != std::string::npos;
        answering.join();
        EXPECT_EQ(answer.Text(), isSameHost ? "hi" : "");
        EXPECT_EQ(answer.Obstacle == HttpAnswer::Obstacles::HasMoved, !isSameHost);
        EXPECT_EQ(passedOn.substr(0, 9), isSameHost ? "POST /new" : "");
    }
}

TEST(Http, AnAnswerBeyondItsLimitFails) {
    TestRig rig;
    Files::WriteText(Files::SavesPath("/file"), "12345");
    EXPECT_EQ(Await(rig, Http::Get("file://" + Files::SavesPath("/file"), {}, /*answerLimit*/ 5)).Text(), "12345");
    const HttpAnswer tooLong = Await(rig, Http::Get("file://" + Files::SavesPath("/file"), {}, /*answerLimit*/ 4));
    EXPECT_TRUE(tooLong.IsHttpError());
    EXPECT_EQ(tooLong.Text(), "");

    const LocalSocket socket(SOCK_STREAM);
    std::string request;
    const std::jthread server = socket.Reply(
        "HTTP/1.1 200 OK\r\nContent-Length: 3000000\r\n\r\n" + std::string(3'000'000, '['), request, "ping");
    EXPECT_TRUE(Await(rig, Http::Post(socket.Url(), ToBytes("ping"))).IsHttpError()) << "A reply is no file.";
}

TEST(Http, FilesAnswerLikeAServer) {
    TestRig rig;
    Files::WriteText(Files::SavesPath("/config.json"), "{}");

    EXPECT_EQ(Await(rig, Http::Get("file://" + Files::SavesPath("/config.json"))).Text(), "{}");
    EXPECT_EQ(Await(rig, Http::Get("file://" + Files::SavesPath("/missing"))).StatusCode, 404);
}

TEST(Http, NothingLeavesThisMachine) {
    TestRig rig;
    for (const char* url : {"http://example.org/", "http://localhost@192.0.2.1/", "https://127.0.0.1.example.org/"})
        EXPECT_EQ(Await(rig, Http::Get(url)).Error, "The address is not on this machine") << url;
    for (const char* host : {"localhost", "127.0.0.2", "[::1]"}) EXPECT_TRUE(Network::MayReach(host)) << host;
}

TEST(Network, AllAddressesOfOneCustomerHaveTheSameName) {
    const std::pair<const char*, const char*> cases[] = {{"2001:db8::1", "2001:db8::"},
                                                         {"2001:DB8:0:0:ffff::2", "2001:db8::"},
                                                         {"2001:db8:0:1::1", "2001:db8:0:1::"},
                                                         {"::ffff:192.0.2.1", "192.0.2.1"},
                                                         {"192.0.2.1", "192.0.2.1"},
                                                         {"unknown", "unknown"}};
    for (const auto& [address, name] : cases) EXPECT_EQ(Network::NameOf(address), name);
}

TEST(Http, AServerInsideTheProgramAnswersInTheNextFrameUnlessTheRequestIsGone) {
    TestRig rig;
    int questions = 0;
    Http::Serve("box://", [&](const HttpQuestion& question) { return ++questions, HttpAnswer{.Body = question.Body}; });

    const Task<HttpAnswer> abandoned = Http::Get("box://a").Completion();
    const HttpRequest request = Http::Post("box://echo", ToBytes("hi"));
    EXPECT_EQ(questions, 0);
    rig.Frames(1);

    EXPECT_EQ(request.Answer().Text(), "hi");
    EXPECT_EQ(questions, 1);
    EXPECT_TRUE(abandoned.IsCanceled());
}

TEST(Http, ATestCanDelayDropRepeatAndReplaceAnswers) {
    TestRig rig;
    std::map<std::string, int> asked;
    Http::Serve("box:", [&](const HttpQuestion& question) { return ++asked[question.Url], HttpAnswer(); });
    Http::SetDisturbance([](const HttpQuestion& question) -> Http::Disturbance {
        if (question.Url == "box:slow") return {.DelaySeconds = 1};
        if (question.Url == "box:lost") return {.DropsAnswer = true};
        return {.Repeats = true, .Replacement = HttpAnswer{.StatusCode = 503}};
    });
    const HttpRequest slow = Http::Get("box:slow"), lost = Http::Get("box:lost"), twice = Http::Get("box:twice");

    rig.Frames(45);
    EXPECT_FALSE(slow.Done());
    rig.Frames(10);

    EXPECT_TRUE(slow.Done());
    EXPECT_FALSE(lost.Done());
    EXPECT_EQ(twice.Answer().StatusCode, 503);
    EXPECT_EQ(asked, (std::map<std::string, int>{{"box:slow", 1}, {"box:lost", 1}, {"box:twice", 2}}));
}

TEST(Udp, EachRecordIsOneDatagramAndOneTooLargeIsOnlyLogged) {
    TestRig rig;
    Udp::SetSink(nullptr);
    const LocalSocket server(SOCK_DGRAM);
    const Udp udp(Udp::Resolve("localhost", server.Port).Result(), "Test");

    udp.Send(AsBytes("one"));
    udp.Send(Bytes(70'000));
    udp.Send(AsBytes("two"));

    EXPECT_EQ(LocalSocket::Receive(server.Descriptor), "one");
    EXPECT_EQ(LocalSocket::Receive(server.Descriptor), "two");
    EXPECT_EQ(rig.CountLogged("Test: "), 1);
}

}  // namespace
}  // namespace engine
