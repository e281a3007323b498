/*
 * Sends a question to the code that answers it, by path and method. Answer checks the size of the
 * body first, then serves the configuration, which needs no keys, then lets CheckHead check keys
 * and session, and only then looks at the route. CheckHead uses nothing of the body, so it can
 * also run before the body is there. RouteOf cuts the path into two views that the other functions
 * share, so the Question must outlive them.
 */
#include "server/routes/Router.h"

#include "core/types/Global.h"
#include "data/catalogue/BuildSettings.h"
#include "engine/base/DateTime.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "server/functions/Addresses.h"
#include "server/functions/Dispatcher.h"
#include "server/routes/AccountRoutes.h"
#include "server/routes/FileRoutes.h"

namespace Server::Router {

namespace {

constexpr std::size_t UsualBodyLimit = 1 << 20;
constexpr std::size_t FileBodyLimit = 12 << 20;  // the longest recording of a developer; a player's has a third

const Failure NotAllowed{400, Failure::Forbidden, "Permission denied"};

engine::HttpAnswer NoSuchPage() {
    return PlainAnswer(404, "text/html; charset=utf-8", engine::ToBytes("<!DOCTYPE html><title>Not found</title>"));
}

// The version is filled into the path of each format, and the whole path must match one of them.
bool IsConfigurationPath(const std::string& path) {
    const auto isAt = [&](std::string_view format) {
        return path == engine::Format(Addresses::PathOf(format), Global::VERSION);
    };
    return isAt(Addresses::Settings().ConfigUrlFormat) || isAt(Addresses::Settings().SecondaryConfigUrlFormat);
}

engine::HttpAnswer Configuration(const Question& question) {
    const Data::AdsConfiguration advertisements{.Facebook = {.IsDisabled = true},
                                                .YouAppi = {.AdsLimit = 1, .Priority = 1},
                                                .Fyber = {.AdsLimit = 1, .Priority = 2}};
    // The API's address is built on the origin that the client has used, so the client stays on a
    // host and port that it can reach.
    return JsonAnswer(
        200, engine::ToJson(Data::ServerConfigFile{.ParseUrls = {question.Origin() + std::string(Addresses::ApiPath())},
                                                   .StatisticsUrls = {BuildSettings::Current().Statistics},
                                                   .Mediation = advertisements,
                                                   .RecordMode = Data::RecordMode::All}));
}

engine::HttpAnswer CallFunction(Database& db, const Question& question, std::string_view name) {
    const engine::Json arguments = question.Arguments();
    // The hash covers the name and the raw bytes of the body. The same call sent again gives the
    // same hash, while equal JSON with other spacing gives a different one.
    const std::string requestHash = Crypto::Digest(std::string(name).append(engine::AsText(question.Body())));

    Store store(db);
    const Account caller = question.RequireCaller(store.Accounts);
    store.Accounts.KeepSession(question.SessionToken());
    const FunctionTable::Function* function = FunctionTable::Find(name);
    if (!function) throw Failure{400, Failure::FunctionFailed, "Invalid function"};

    engine::Json body;
    // Only a Refusal becomes the general denial; a Failure passes through as it is. Either way
    // Commit is not reached, so the effect of KeepSession is not kept either.
    try {
        body.Set("result",
                 Dispatcher(store, caller, Views(store, question.Origin()), *function, arguments).Answer(requestHash));
    } catch (const Refusal&) {
        throw NotAllowed;
    }
    store.Commit();
    return JsonAnswer(200, body);
}

/// Answers messages on installations and events, which are not stored.
engine::HttpAnswer Acknowledge(Database& db, const Question& question, int httpStatus, const engine::Json& body) {
    // Both calls are made for what they throw: a body that is not a JSON object or an invalid
    // token is refused, while a missing token is accepted.
    question.Arguments();
    question.Caller(Accounts(db));
    return JsonAnswer(httpStatus, body);
}

/// The two parts after the API's path: "functions" and "Ping" for "/parse/functions/Ping". Both are empty for any other
/// path.
std::pair<std::string_view, std::string_view> RouteOf(const Question& question) {
    std::string_view rest = question.Path();
    if (!rest.starts_with(Addresses::ApiPath())) return {};

    rest.remove_prefix(Addresses::ApiPath().size());
    const std::string_view route = engine::TakeUntil(rest, '/');
    return {route, rest};
}

}  // namespace

void CheckHead(Database& db, const Question& question) {
    const std::string_view route = RouteOf(question).first;
    // An empty route needs no keys, since Answer has nothing for it but the configuration or a
    // 404.
    if (route.empty() || (route == "files" && question.Method() == "GET")) return;

    if (question.Header("X-Parse-Application-Id") != Addresses::Settings().ApplicationID ||
        question.Header("X-Parse-Windows-Key") != Addresses::Settings().DotNetKey) {
        throw Failure{403, Failure::None, "unauthorized"};
    }
    if (route == "functions") question.RequireCaller(Accounts(db));
    // An invalid token throws inside Caller, so this message is for a missing one.
    if (route == "files" && !question.Caller(Accounts(db)))
        throw Failure{400, Failure::FileNotSaved, "File upload by public is disabled."};
}

engine::HttpAnswer Answer(Database& db, const Question& question, Passwords& passwords) {
    const bool isGet = question.Method() == "GET";
    if (question.Body().size() > BodyLimit(question)) throw BodyTooLarge;
    if (isGet && IsConfigurationPath(question.Path())) return Configuration(question);

    CheckHead(db, question);
    if (const std::string_view file = FileAskedFor(question); !file.empty()) return FileRoutes::Download(db, file);

    const auto [route, rest] = RouteOf(question);
    const bool isPost = question.Method() == "POST";
    if (route == "classes") {
        if (!isPost || rest != "ACLogFiles") throw NotAllowed;
        return FileRoutes::CreateAgentLog(db, question);
    }
    // A POST to "users/abc" is an update too, so this must come before the sign-up below, which
    // does not look at rest.
    if (route == "users" && !rest.empty() && !isGet) return AccountRoutes::Update(db, question, rest);
    // Below this line the method is POST. A GET under "files" whose next part is not the
    // application's id ends here as well.
    if (!isPost) return NoSuchPage();

    if (route == "functions") return CallFunction(db, question, rest);
    if (route == "files") return FileRoutes::Upload(db, question, rest);
    if (route == "users") return AccountRoutes::SignUp(db, question, passwords);
    if (route == "login") return AccountRoutes::LogIn(db, question, passwords);
    if (route == "logout") return AccountRoutes::LogOut(db, question);
    if (route == "events") return Acknowledge(db, question, 200, engine::Json::Object());
    if (route == "installations") {
        const std::string now = IsoTime(engine::DateTime::UtcNow().UnixMilliseconds());
        return Acknowledge(db, question, 201, engine::Json::Object{{"objectId", Crypto::NewId()}, {"createdAt", now}});
    }
    return NoSuchPage();
}

bool IsFunctionCall(const Question& question) {
    return RouteOf(question).first == "functions";
}

std::string_view FileAskedFor(const Question& question) {
    auto [route, rest] = RouteOf(question);
    // The operands run in this order: TakeUntil cuts the application's id off rest only for a GET
    // under "files", and what is left is the file's name.
    const bool isDownload = question.Method() == "GET" && route == "files" &&
                            engine::TakeUntil(rest, '/') == Addresses::Settings().ApplicationID;
    return isDownload ? rest : "";
}

std::size_t BodyLimit(const Question& question) {
    return RouteOf(question).first == "files" ? FileBodyLimit : UsualBodyLimit;
}

}  // namespace Server::Router
