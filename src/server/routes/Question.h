#pragma once

#include "engine/formats/Json.h"
#include "engine/net/HttpMessage.h"
#include "server/store/Accounts.h"

namespace Server {

/// How a question has reached the box.
enum class Entrance {
    Process,  // from a program that can open the file itself
    Network,
};

/// A failure of the protocol, as opposed to a refusal by the rules of the game. Thrown, it undoes the whole request.
struct Failure {
    /// The protocol's own numbers.
    enum Codes {
        None = 0,
        InternalError = 1,
        NotFound = 101,
        Forbidden = 119,
        BadFileName = 122,
        TimedOut = 124,  // the client may ask again
        FileNotSaved = 130,
        FunctionFailed = 141,
        LoginMissing = 200,
        PasswordMissing = 201,
        LoginTaken = 202,
        NotYours = 206,
        AlreadyLinked = 208,
        InvalidSession = 209,
        UnknownProvider = 252,
    };

    int HttpStatus;
    Codes Code;
    std::string Text;

    engine::HttpAnswer ToAnswer() const;
};

engine::HttpAnswer JsonAnswer(int httpStatus, const engine::Json& body);
engine::HttpAnswer PlainAnswer(int httpStatus, std::string contentType, engine::Bytes body);
/// As the protocol writes a moment.
std::string IsoTime(std::int64_t unixMilliseconds);

/// An HTTP question, taken apart. It looks at the question, which must outlive it.
class Question {
public:
    Question(const engine::HttpQuestion& question, Entrance entrance);

    const std::string& Method() const { return _question.Method; }
    const engine::Bytes& Body() const { return _question.Body; }
    /// "http://host:port", as the client calls us.
    const std::string& Origin() const { return _origin; }
    /// With its escapes undone, and without the query.
    const std::string& Path() const { return _path; }
    /// Whatever the case of its name; empty when it is not there.
    std::string_view Header(std::string_view name) const;

    /// The body, which must be a JSON object or empty.
    engine::Json Arguments() const;

    std::string_view SessionToken() const { return Header("X-Parse-Session-Token"); }
    /// None without a token. Throws for a token that opens nothing.
    std::optional<Account> Caller(const Accounts& accounts) const;
    /// Throws without a token too.
    Account RequireCaller(const Accounts& accounts) const;
    /// The account of our own workers has a quick password, and is closed to the network.
    bool MayUse(const Account& account) const { return _entrance == Entrance::Process || !account.IsOwnWorker(); }

private:
    const engine::HttpQuestion& _question;
    Entrance _entrance;
    std::string _origin;
    std::string _path;
};

}  // namespace Server
