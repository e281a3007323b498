#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "server/routes/Passwords.h"
#include "server/routes/Question.h"

namespace Server {

/// The whole game server: it takes a question and returns an answer. All its data is in one SQLite file, which several
/// processes may have open. Use it on the main thread only, because the profile's rules need that.
///
/// Router handles a question; for a function call, Dispatcher then finds the function. The rules that functions share
/// are in `world/`. Each request has one Store, which is one transaction.
class Box {
public:
    /// Opens and creates nothing before the first question.
    explicit Box(std::string folder, Crypto::PasswordCost passwordCost = Crypto::PasswordCost::Usual)
        : _folder(std::move(folder)), _passwords(passwordCost) {}

    const std::string& Folder() const { return _folder; }
    std::string Path() const { return _folder + "/box.sqlite"; }
    /// Whether the file is missing or empty, so that there is no career in it. Does not create the file.
    bool IsNew() const;

    /// Never throws. If the file cannot be used, the answer has code 1 and a message for the player.
    engine::HttpAnswer Answer(const engine::HttpQuestion& question, Entrance entrance = Entrance::Process);
    /// Refuses a question whose head already shows that it must be refused. Returns none if the body is needed.
    std::optional<engine::HttpAnswer> RefuseByHead(const engine::HttpQuestion& question, Entrance entrance);

    /// The opened file, for changes that have no route. A new file is first filled with its world. Throws StoreError.
    Database& File();

private:
    engine::HttpAnswer AnswerFailures(Entrance entrance, const std::function<engine::HttpAnswer()>& answer);

    std::string _folder;
    Passwords _passwords;
    std::unique_ptr<Database> _file;
    std::optional<StoreError> _lastingError;
};

}  // namespace Server
