#include "engine/net/HttpTransport.h"

#include <curl/curl.h>
#include <sys/socket.h>

#include <condition_variable>
#include <list>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/base/Exception.h"
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"
#include "engine/net/Network.h"

namespace engine {
namespace {

template <auto Free> struct FreeWith {
    void operator()(auto* resource) const { Free(resource); }
};

/// None for a file, and for what is no address at all.
std::optional<std::string> HostOf(const std::string& address) {
    const std::unique_ptr<CURLU, FreeWith<curl_url_cleanup>> url(curl_url());
    char* host = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), CURLU_GUESS_SCHEME) != CURLUE_OK) return std::nullopt;
    if (curl_url_get(url.get(), CURLUPART_HOST, &host, 0) != CURLUE_OK) return std::nullopt;
    return std::unique_ptr<char, FreeWith<curl_free>>(host).get();
}

/// What has no host fails later, with the library's own words.
bool MayOpen(const std::string& address) {
    const std::optional<std::string> host = HostOf(address);
    return !host || Network::MayReach(*host);
}

/// One transfer as the library runs it. Its callbacks are called from C, so nothing may be thrown out of them.
class Exchange {
public:
    Exchange(std::shared_ptr<HttpTransfer> transfer, std::function<void(HttpAnswer)> onAnswer)
        : _transfer(std::move(transfer)), _onAnswer(std::move(onAnswer)) {
        SetQuestion(_transfer->Question);
        SetLimits();
        Set(CURLOPT_WRITEFUNCTION, &Receive<&Exchange::OnBody>);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_HEADERFUNCTION, &Receive<&Exchange::OnHeader>);
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_XFERINFOFUNCTION, &OnProgress);
        Set(CURLOPT_XFERINFODATA, _transfer.get());
        Set(CURLOPT_NOPROGRESS, 0L);
    }

    CURL* Handle() const { return _handle.get(); }
    bool IsAborted() const { return _transfer->IsAborted; }

    void Finish(CURLcode result) {
        long status = 0;
        curl_easy_getinfo(Handle(), CURLINFO_RESPONSE_CODE, &status);
        if (result == CURLE_FILE_COULDNT_READ_FILE) return _onAnswer({.StatusCode = 404});
        if (_isTooLong) return _onAnswer({.StatusCode = BadGateway, .Error = "The answer is too long"});
        if (result != CURLE_OK) {
            HttpAnswer answer = HttpAnswer::Unreachable(curl_easy_strerror(result));
            if (result == CURLE_PEER_FAILED_VERIFICATION) answer.Obstacle = HttpAnswer::Obstacles::BadCertificate;
            if (_hasMoved) answer.Obstacle = HttpAnswer::Obstacles::HasMoved;
            return _onAnswer(std::move(answer));
        }

        if (status != 0) _answer.StatusCode = static_cast<int>(status);  // a file has none
        _onAnswer(std::move(_answer));
    }

private:
    static constexpr int BadGateway = 502;

    void Set(CURLoption option, auto value) { curl_easy_setopt(Handle(), option, value); }

    void SetQuestion(const HttpQuestion& question) {
        Set(CURLOPT_URL, question.Url.c_str());
        for (const auto& [name, value] : question.Headers)
            _headers.reset(curl_slist_append(_headers.release(), (name + ": " + value).c_str()));
        Set(CURLOPT_HTTPHEADER, _headers.get());

        if (question.Method != "POST") return;
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(question.Body.size()));
        Set(CURLOPT_POSTFIELDS, question.Body.empty() ? "" : AsText(question.Body).data());
    }

    void SetLimits() {
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_PROTOCOLS_STR, "http,https,file");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 8L);
        Set(CURLOPT_REDIR_PROTOCOLS_STR, _transfer->Question.Url.starts_with("https:") ? "https" : "http,https");
        Set(CURLOPT_POSTREDIR, CURL_REDIR_POST_ALL);
        Set(CURLOPT_PREREQFUNCTION, &OnConnected);
        Set(CURLOPT_PREREQDATA, this);
        Set(CURLOPT_OPENSOCKETFUNCTION, &OpenSocket);  // also sees where a redirection leads
        if (!Network::IsRemoteAllowed()) Set(CURLOPT_NOPROXY, "*");
    }

    static curl_socket_t OpenSocket(void*, curlsocktype, curl_sockaddr* address) noexcept {
        if (!Network::MayReach(address->addr)) return CURL_SOCKET_BAD;
        return socket(address->family, address->socktype | SOCK_CLOEXEC, address->protocol);
    }

    /// Before anything is sent: where a redirection has led.
    static int OnConnected(void* context, char*, char*, int, int) noexcept {
        auto& self = *static_cast<Exchange*>(context);
        const char* url = nullptr;
        curl_easy_getinfo(self.Handle(), CURLINFO_EFFECTIVE_URL, &url);
        const HttpQuestion& question = self._transfer->Question;
        self._hasMoved = question.Method == "POST" && url && HostOf(url) != HostOf(question.Url);
        return self._hasMoved ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
    }

    static int OnProgress(void* context, curl_off_t toGet, curl_off_t got, curl_off_t toSend,
                          curl_off_t sent) noexcept {
        auto& transfer = *static_cast<HttpTransfer*>(context);
        if (toGet > 0) transfer.DownloadProgress = static_cast<float>(got) / static_cast<float>(toGet);
        if (toSend > 0) transfer.UploadProgress = static_cast<float>(sent) / static_cast<float>(toSend);
        return 0;
    }

    template <auto Handler> static std::size_t Receive(char* data, std::size_t, std::size_t size, void* self) noexcept {
        auto& exchange = *static_cast<Exchange*>(self);
        return Guarded([&] { (exchange.*Handler)({data, size}); }) && !exchange._isTooLong ? size : 0;
    }

    void OnBody(std::string_view data) {
        _isTooLong = data.size() > _transfer->Question.AnswerLimit - _answer.Body.size();
        if (!_isTooLong) _answer.Body.insert(_answer.Body.end(), data.begin(), data.end());
    }

    void OnHeader(std::string_view line) {
        if (line.starts_with("HTTP/")) {
            _answer.Headers = {{"STATUS", std::string(Trim(line))}};  // drops those of a redirection
        } else if (const std::string name = Utf8::ToUpper(Trim(TakeUntil(line, ':')));
                   !name.empty() && name != "STATUS") {
            _answer.Headers[name] = Trim(line);
        }
    }

    std::shared_ptr<HttpTransfer> _transfer;
    std::function<void(HttpAnswer)> _onAnswer;
    HttpAnswer _answer;
    bool _isTooLong = false, _hasMoved = false;
    std::unique_ptr<curl_slist, FreeWith<curl_slist_free_all>> _headers;
    std::unique_ptr<CURL, FreeWith<curl_easy_cleanup>> _handle{curl_easy_init()};
};

class NetworkThread {
public:
    void Start(std::shared_ptr<HttpTransfer> transfer, std::function<void(HttpAnswer)> onAnswer) {
        const std::lock_guard lock(_mutex);
        _new.emplace_back(std::move(transfer), std::move(onAnswer));
        _hasNew.notify_one();
        curl_multi_wakeup(_multi.get());
    }

private:
    static constexpr int AbortCheckMilliseconds = 50;

    void Run(std::stop_token stop) {
        while (AdoptNew(stop)) Guarded([this] { Advance(); });
        End([](const Exchange&) { return true; });
    }

    /// Sleeps while there is nothing to do; false when the program ends.
    bool AdoptNew(std::stop_token stop) {
        std::unique_lock lock(_mutex);
        _hasNew.wait(lock, stop, [this] { return !_new.empty() || !_running.empty(); });
        for (const Exchange& exchange : _new) curl_multi_add_handle(_multi.get(), exchange.Handle());
        _running.splice(_running.end(), _new);
        return !stop.stop_requested();
    }

    void Advance() {
        End([](const Exchange& exchange) { return exchange.IsAborted(); });

        int count = 0;
        curl_multi_perform(_multi.get(), &count);
        while (const CURLMsg* message = curl_multi_info_read(_multi.get(), &count)) {
            End([done = *message](Exchange& exchange) {
                if (exchange.Handle() == done.easy_handle) exchange.Finish(done.data.result);
                return exchange.Handle() == done.easy_handle;
            });
        }
        if (!_running.empty()) curl_multi_poll(_multi.get(), nullptr, 0, AbortCheckMilliseconds, nullptr);
    }

    void End(auto isOver) {
        _running.remove_if([&](Exchange& exchange) {
            if (!isOver(exchange)) return false;
            curl_multi_remove_handle(_multi.get(), exchange.Handle());
            return true;
        });
    }

    static CURLM* OpenLibrary() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }

    std::unique_ptr<CURLM, FreeWith<curl_multi_cleanup>> _multi{OpenLibrary()};
    std::mutex _mutex;
    std::condition_variable_any _hasNew;
    std::list<Exchange> _new;      // a list, because the library holds their addresses
    std::list<Exchange> _running;  // the thread's own
    std::jthread _thread{[this](std::stop_token stop) { Run(stop); }};
};

}  // namespace

void HttpTransport::Start(std::shared_ptr<HttpTransfer> transfer, std::function<void(HttpAnswer)> onAnswer) {
    if (!MayOpen(transfer->Question.Url))
        return onAnswer(HttpAnswer::Unreachable("The address is not on this machine"));

    static NetworkThread thread;
    thread.Start(std::move(transfer), std::move(onAnswer));
}

}  // namespace engine
