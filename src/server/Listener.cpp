#include "server/Listener.h"

#include <microhttpd.h>
#include <netdb.h>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "server/Box.h"
#include "server/routes/Router.h"

namespace Server {

namespace {

constexpr unsigned MostConnections = 128;
constexpr unsigned SecondsOfSilence = 30;

MHD_Result Send(MHD_Connection* connection, engine::HttpAnswer answer) {
    MHD_Response* response =
        MHD_create_response_from_buffer(answer.Body.size(), answer.Body.data(), MHD_RESPMEM_MUST_COPY);
    if (!response) return MHD_NO;

    for (const auto& [name, value] : answer.Headers) MHD_add_response_header(response, name.c_str(), value.c_str());
    const MHD_Result result = MHD_queue_response(connection, answer.StatusCode, response);
    MHD_destroy_response(response);
    return result;
}

MHD_Result AddHeader(void* headers, MHD_ValueKind, const char* name, const char* value) {
    (*static_cast<engine::HttpHeaders*>(headers))[name] = value ? value : "";
    return MHD_YES;
}

engine::HttpQuestion ReadHead(MHD_Connection* connection, const char* path, const char* method) {
    engine::HttpQuestion question{.Method = method};
    MHD_get_connection_values(connection, MHD_HEADER_KIND, AddHeader, &question.Headers);
    const std::string_view host = Question(question, Entrance::Network).Header("Host");
    const auto isOfHost = [](unsigned char c) {
        return std::isalnum(c) || std::string_view(".-_:[]").find(c) != std::string_view::npos;
    };
    question.Url = engine::Format("http://{0}{1}", std::ranges::all_of(host, isOfHost) ? host : "", path);
    return question;
}

/// Called once with the head of a request, then with each piece of its body, and last with none.
MHD_Result Receive(Box& box, MHD_Connection* connection, const char* path, const char* method, engine::ByteView piece,
                   void*& state) {
    const bool isHead = !state;
    if (isHead) state = new engine::HttpQuestion(ReadHead(connection, path, method));
    auto& question = *static_cast<engine::HttpQuestion*>(state);
    const Question parts(question, Entrance::Network);

    if (isHead) {
        const std::uint64_t announced = engine::ParseNumber<std::uint64_t>(parts.Header("Content-Length")).value_or(0);
        return announced > Router::BodyLimit(parts) ? Send(connection, Router::BodyTooLarge.ToAnswer()) : MHD_YES;
    }
    if (piece.empty()) return Send(connection, box.Answer(question, Entrance::Network));

    // In the middle of a body there is no answering, only hanging up.
    if (question.Body.size() + piece.size() > Router::BodyLimit(parts)) return MHD_NO;
    question.Body.insert(question.Body.end(), piece.begin(), piece.end());
    return MHD_YES;
}

MHD_Result OnRequest(void* box, MHD_Connection* connection, const char* path, const char* method,
                     const char* /*version*/, const char* data, std::size_t* size, void** state) {
    const engine::ByteView piece = engine::AsBytes({data, std::exchange(*size, 0)});
    MHD_Result result = MHD_NO;
    engine::Guarded([&] { result = Receive(*static_cast<Box*>(box), connection, path, method, piece, *state); });
    return result;
}

void OnRequestEnded(void*, MHD_Connection*, void** state, MHD_RequestTerminationCode) {
    delete static_cast<engine::HttpQuestion*>(std::exchange(*state, nullptr));
}

/// The box undoes escapes itself, and they must be undone only once.
std::size_t KeepEscapes(void*, MHD_Connection*, char* text) {
    return std::string_view(text).size();
}

}  // namespace

Listener::Listener(Box& box, const std::string& address, int port) {
    const addrinfo wanted{.ai_flags = AI_NUMERICHOST | AI_NUMERICSERV, .ai_socktype = SOCK_STREAM};
    addrinfo* place = nullptr;
    if (getaddrinfo(address.c_str(), std::to_string(port).c_str(), &wanted, &place) == 0) {
        const unsigned flags = MHD_USE_EPOLL | (place->ai_family == AF_INET6 ? MHD_USE_IPv6 : MHD_NO_FLAG);
        _daemon = MHD_start_daemon(flags, static_cast<std::uint16_t>(port), nullptr, nullptr, OnRequest, &box,  //
                                   MHD_OPTION_SOCK_ADDR, place->ai_addr,                                        //
                                   MHD_OPTION_CONNECTION_LIMIT, MostConnections,                                //
                                   MHD_OPTION_CONNECTION_TIMEOUT, SecondsOfSilence,                             //
                                   MHD_OPTION_NOTIFY_COMPLETED, OnRequestEnded, nullptr,                        //
                                   MHD_OPTION_UNESCAPE_CALLBACK, KeepEscapes, nullptr, MHD_OPTION_END);
        freeaddrinfo(place);
    }
    if (!_daemon)
        throw engine::Exception(engine::Format("Cannot listen on {0}, port {1}. Is it in use?", address, port));
}

Listener::~Listener() {
    MHD_stop_daemon(_daemon);
}

int Listener::Port() const {
    return MHD_get_daemon_info(_daemon, MHD_DAEMON_INFO_BIND_PORT)->port;
}

void Listener::Pump(int milliseconds) {
    MHD_run_wait(_daemon, milliseconds);
}

}  // namespace Server
