#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/net/HttpMessage.h"
#include "engine/tasks/Task.h"

namespace engine {

struct HttpTransfer;

/// A request under way; destroying it aborts the transfer. It completes on the main thread, never inside the call that
/// sent it, and has no time limit of its own. A routine can wait for it.
class [[nodiscard]] HttpRequest {
public:
    HttpRequest(HttpRequest&&) noexcept = default;
    ~HttpRequest();

    bool Done() const { return Completion().IsCompleted(); }
    bool IsCompleted() const { return Done(); }

    /// The share that has been sent, 0..1.
    float UploadProgress() const;
    float DownloadProgress() const;

    /// The server's answer. Throws until the request is done.
    const HttpAnswer& Answer() const { return _completion.Result(); }

    /// Succeeds with any answer, a failed connection too; cancelled when the request is destroyed before.
    const Task<HttpAnswer>& Completion() const { return _completion; }

private:
    friend class Http;
    explicit HttpRequest(HttpQuestion question);

    std::shared_ptr<HttpTransfer> _transfer;
    TaskSource<HttpAnswer> _source;
    Task<HttpAnswer> _completion = _source.GetTask();
};

/// One way to http, https, file: and servers inside this program. What Network forbids fails as "no connection".
class Http {
public:
    using Server = std::function<HttpAnswer(const HttpQuestion&)>;

    /// What a test's bad network does to one request.
    struct Disturbance {
        double DelaySeconds = 0;  // real time of the engine's clock
        bool DropsAnswer = false;
        bool Repeats = false;                   // the server is asked twice; the first answer counts
        std::optional<HttpAnswer> Replacement;  // the server is asked, but this comes back
    };

    /// Any thread may send.
    static HttpRequest Get(std::string url, HttpHeaders headers = {},
                           std::size_t answerLimit = HttpQuestion::UsualAnswerLimit);
    /// Follows a redirection only on the same host, because what is sent is meant for that one.
    static HttpRequest Post(std::string url, Bytes body, HttpHeaders headers = {});

    /// Addresses that begin with `prefix` go to this server, on the main thread; an empty one takes it away again.
    /// What it throws is logged and answered with 500.
    static void Serve(const std::string& prefix, Server server);

    static void SetDisturbance(std::function<Disturbance(const HttpQuestion&)> choose);
};

}  // namespace engine
