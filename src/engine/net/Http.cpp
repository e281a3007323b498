#include "engine/net/Http.h"

#include "engine/base/Format.h"
#include "engine/base/Statics.h"
#include "engine/net/HttpTransport.h"
#include "engine/scene/Routine.h"

namespace engine {
namespace {

/// In bytes. What is posted is answered with a text, and the records made of one can take two hundred times its size.
constexpr std::size_t LongestReply = 1 << 20;

// Requests are routed on the main thread, so these need no lock.
OrderedMap<std::string, Http::Server> servers;
std::function<Http::Disturbance(const HttpQuestion&)> chooseDisturbance;

const StaticReset forgetServers{[] {
    servers.clear();
    chooseDisturbance = nullptr;
}};

/// Gives every answer a status line and an error text, wherever it came from.
HttpAnswer Completed(HttpAnswer answer) {
    if (answer.IsConnectionError()) {
        if (answer.Error.empty()) answer.Error = "No connection";
        return answer;
    }
    std::string& statusLine = answer.Headers["STATUS"];
    if (statusLine.empty())
        statusLine = Format("HTTP/1.1 {0}{1}", answer.StatusCode, answer.StatusCode == 200 ? " OK" : "");
    if (answer.IsHttpError() && answer.Error.empty()) answer.Error = statusLine;
    return answer;
}

Routine DeliverLater(TaskSource<HttpAnswer> source, HttpAnswer answer, double seconds) {
    co_await RealSeconds{seconds};
    source.SetResult(std::move(answer));
}

void Deliver(const TaskSource<HttpAnswer>& source, HttpAnswer answer, const Http::Disturbance& disturbance) {
    if (disturbance.DropsAnswer) return;

    answer = Completed(disturbance.Replacement ? *disturbance.Replacement : std::move(answer));
    if (disturbance.DelaySeconds > 0)
        Runner::Start(DeliverLater(source, std::move(answer), disturbance.DelaySeconds));
    else
        source.SetResult(std::move(answer));
}

Http::Server ServerOf(const std::string& url) {
    for (const auto& [prefix, server] : servers)
        if (server && url.starts_with(prefix)) return server;
    return nullptr;
}

void Ask(const std::shared_ptr<HttpTransfer>& transfer, const TaskSource<HttpAnswer>& source,
         const Http::Disturbance& disturbance) {
    if (const Http::Server server = ServerOf(transfer->Question.Url)) {
        HttpAnswer answer{.StatusCode = 500};
        Guarded([&] { answer = server(transfer->Question); });
        return Deliver(source, std::move(answer), disturbance);
    }

    HttpTransport::Start(transfer, [source, disturbance](HttpAnswer answer) {
        MainQueue::Post([source, disturbance, answer = std::move(answer)]() mutable {
            Deliver(source, std::move(answer), disturbance);
        });
    });
}

}  // namespace

HttpRequest::HttpRequest(HttpQuestion question) : _transfer(std::make_shared<HttpTransfer>()) {
    _transfer->Question = std::move(question);

    MainQueue::Post([transfer = _transfer, source = _source] {
        if (transfer->IsAborted) return;

        const Http::Disturbance disturbance =
            chooseDisturbance ? chooseDisturbance(transfer->Question) : Http::Disturbance();
        Ask(transfer, source, disturbance);
        if (disturbance.Repeats) Ask(transfer, source, disturbance);
    });
}

HttpRequest::~HttpRequest() {
    if (!_transfer) return;
    _transfer->IsAborted = true;
    _source.SetCanceled();
}

float HttpRequest::UploadProgress() const {
    return Done() ? 1 : _transfer->UploadProgress.load();
}

float HttpRequest::DownloadProgress() const {
    return Done() ? 1 : _transfer->DownloadProgress.load();
}

HttpRequest Http::Get(std::string url, HttpHeaders headers, std::size_t answerLimit) {
    return HttpRequest({"GET", std::move(url), std::move(headers), {}, answerLimit});
}

HttpRequest Http::Post(std::string url, Bytes body, HttpHeaders headers) {
    return HttpRequest({"POST", std::move(url), std::move(headers), std::move(body), LongestReply});
}

void Http::Serve(const std::string& prefix, Server server) {
    servers[prefix] = std::move(server);
}

void Http::SetDisturbance(std::function<Disturbance(const HttpQuestion&)> choose) {
    chooseDisturbance = std::move(choose);
}

}  // namespace engine
