#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "server/routes/Question.h"
#include "server/store/Crypto.h"

namespace Server {

/// The whole game server: a question in, an answer out. All that it knows is in one SQLite file, which several
/// processes may have open. Main thread only, as the rules of the profile are.
///
/// A question goes through Router, a function call on through Dispatcher to its function, and `world/` has the rules
/// that those share. One request is one Store, which is one transaction.
class Box {
public:
    /// Nothing is opened or made before the first question.
    explicit Box(std::string folder, Crypto::PasswordCost passwordCost = Crypto::PasswordCost::Usual)
        : _folder(std::move(folder)), _passwordCost(passwordCost) {}

    const std::string& Folder() const { return _folder; }
    std::string Path() const { return _folder + "/box.sqlite"; }
    /// Whether its file is missing or empty, so that nobody has a career in it. Makes none.
    bool IsNew() const;

    /// Never throws. When the file cannot be used, the answer has code 1 and a message for the player.
    engine::HttpAnswer Answer(const engine::HttpQuestion& question, Entrance entrance = Entrance::Process);
    /// The answer to a question that its head alone condemns; none when the body is worth waiting for.
    std::optional<engine::HttpAnswer> RefuseByHead(const engine::HttpQuestion& question, Entrance entrance);

    /// For what has no route. A new file gets its world first. Throws StoreError.
    Database& File();

private:
    engine::HttpAnswer AnswerFailures(Entrance entrance, const std::function<engine::HttpAnswer()>& answer);

    std::string _folder;
    Crypto::PasswordCost _passwordCost;
    std::unique_ptr<Database> _file;
    std::optional<StoreError> _lastingError;
};

}  // namespace Server
