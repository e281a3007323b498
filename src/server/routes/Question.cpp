/*
 * Wraps an HTTP question for the routes and builds their answers. The constructor splits the
 * address once, while headers, arguments and the caller are looked up anew at each call. A Failure
 * carries status, code and text, and ToAnswer makes JSON of them.
 */
#include "server/routes/Question.h"

#include <charconv>

#include "engine/base/DateTime.h"
#include "engine/base/Strings.h"
#include "server/functions/Addresses.h"

namespace Server {

namespace {

const Failure DeadSession{400, Failure::InvalidSession, "Invalid session token"};

std::string Unescape(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // At the last character this view is empty, not out of range. An escape needs two hex
        // digits: "%41" becomes "A", "%4" and "%zz" stay as they are, and "%2541" gives "%41",
        // since decoded text is not read again.
        const std::string_view digits = text.substr(i + 1, 2);
        unsigned char byte = 0;
        const bool isEscape =
            text[i] == '%' && std::from_chars(digits.begin(), digits.end(), byte, 16).ptr - digits.begin() == 2;
        plain += isEscape ? static_cast<char>(byte) : text[i];
        if (isEscape) i += 2;
    }
    return plain;
}

}  // namespace

engine::HttpAnswer Failure::ToAnswer() const {
    engine::Json body;
    if (Code != None) body.Set("code", static_cast<int>(Code));
    body.Set(Code == InternalError ? "message" : "error", Text);
    return JsonAnswer(HttpStatus, body);
}

engine::HttpAnswer JsonAnswer(int httpStatus, const engine::Json& body) {
    return PlainAnswer(httpStatus, "application/json; charset=utf-8", engine::ToBytes(body.ToString()));
}

engine::HttpAnswer PlainAnswer(int httpStatus, std::string contentType, engine::Bytes body) {
    engine::HttpAnswer answer{httpStatus, std::move(body)};
    answer.Headers["CONTENT-TYPE"] = std::move(contentType);
    return answer;
}

std::string IsoTime(std::int64_t unixMilliseconds) {
    return engine::DateTime::FromUnixMilliseconds(unixMilliseconds).ToString("yyyy-MM-ddTHH:mm:ss.fffZ");
}

Question::Question(const engine::HttpQuestion& question, Entrance entrance) : _question(question), _entrance(entrance) {
    // The query is cut off first and escapes are decoded last, so an escaped question mark does
    // not start a query: "/a%3Fb?c=1" gives the path "/a?b".
    const std::string_view url = std::string_view(question.Url).substr(0, question.Url.find('?'));
    const std::string_view path = Addresses::PathOf(url);
    _origin = url.substr(0, url.size() - path.size());
    _path = Unescape(path);
}

std::string_view Question::Header(std::string_view name) const {
    for (const auto& [key, value] : _question.Headers) {
        if (engine::EqualsIgnoringCase(key, name)) return value;
    }
    return {};
}

engine::Json Question::Arguments() const {
    if (Body().empty()) return engine::Json::Object();

    std::optional<engine::Json> json = engine::Json::TryParse(engine::AsText(Body()));
    if (!json || !json->IsObject()) throw Failure{400, Failure::None, "The body is not a JSON object"};
    return std::move(*json);
}

std::optional<Account> Question::Caller(const Accounts& accounts) const {
    if (SessionToken().empty()) return std::nullopt;

    const std::optional<Account> account = accounts.FindBySession(SessionToken());
    // The token of an own worker that comes over the network gets the same answer as an unknown
    // token.
    if (!account || !MayUse(*account)) throw DeadSession;
    return account;
}

Account Question::RequireCaller(const Accounts& accounts) const {
    const std::optional<Account> account = Caller(accounts);
    if (!account) throw DeadSession;
    return *account;
}

}  // namespace Server
