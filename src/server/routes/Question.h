#pragma once

#include "engine/formats/Json.h"
#include "engine/net/HttpMessage.h"
#include "server/store/Accounts.h"

namespace Server {

/// How a question has reached the box.
enum class Entrance {
    Process,  // from a program on this machine that can open the file itself
    Network,
};

/// A request that is wrong by the protocol; see Refusal for one that the rules of the game do not allow. Throwing it
/// undoes the whole request.
struct Failure {
    /// The numbers are fixed by the protocol.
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
/// The time in the protocol's format.
std::string IsoTime(std::int64_t unixMilliseconds);

/// The parts of an HTTP question. It refers to the question, which must live longer.
class Question {
public:
    Question(const engine::HttpQuestion& question, Entrance entrance);

    const std::string& Method() const { return _question.Method; }
    const engine::Bytes& Body() const { return _question.Body; }
    const std::string& Sender() const { return _question.Sender; }
    /// The server's address as the client has used it: "http://host:port".
    const std::string& Origin() const { return _origin; }
    /// The path without the query, and with its escapes decoded.
    const std::string& Path() const { return _path; }
    /// The value of a header, whose name may be in any case; empty if there is none.
    std::string_view Header(std::string_view name) const;

    /// The body as JSON. It must be an object, or empty.
    engine::Json Arguments() const;

    std::string_view SessionToken() const { return Header("X-Parse-Session-Token"); }
    /// The account of the session token; none without a token. Throws if the token is not valid.
    std::optional<Account> Caller(const Accounts& accounts) const;
    /// The same, but throws without a token too.
    Account RequireCaller(const Accounts& accounts) const;
    /// Whether the account may be used from where the question comes. The password of our own workers' account is
    /// stored with a fast hash, so it may not be used over the network.
    bool MayUse(const Account& account) const { return _entrance == Entrance::Process || !account.IsOwnWorker(); }

private:
    const engine::HttpQuestion& _question;
    Entrance _entrance;
    std::string _origin;
    std::string _path;
};

}  // namespace Server
