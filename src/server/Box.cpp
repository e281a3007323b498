#include "server/Box.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "server/routes/Router.h"
#include "server/store/Schema.h"
#include "server/world/World.h"

namespace Server {

bool Box::IsNew() const {
    std::error_code isMissing;
    return std::filesystem::file_size(Path(), isMissing) == 0 || isMissing;
}

engine::HttpAnswer Box::Answer(const engine::HttpQuestion& question, Entrance entrance) {
    return AnswerFailures(entrance, [&] {
        const Question parts(question, entrance);
        Database& file = File();
        try {
            // On a busy machine a worker takes seconds for a question, so others should wait only while it writes.
            file.Locking = Database::Lock::AtFirstChange;
            return Router::Answer(file, parts, _passwords);
        } catch (const StoreBusy&) {
            file.Locking = Database::Lock::AtOnce;
            return Router::Answer(file, parts, _passwords);
        } catch (const StoreError& error) {
            if (!error.IsDamage() || !World::ReplaceDamagedComputers(File())) throw;
            return Router::Answer(file, parts, _passwords);
        }
    });
}

std::optional<engine::HttpAnswer> Box::RefuseByHead(const engine::HttpQuestion& question, Entrance entrance) {
    bool isWelcome = false;
    engine::HttpAnswer refusal = AnswerFailures(entrance, [&] {
        Router::CheckHead(File(), Question(question, entrance));
        isWelcome = true;
        return engine::HttpAnswer();
    });
    return isWelcome ? std::nullopt : std::optional(std::move(refusal));
}

engine::HttpAnswer Box::AnswerFailures(Entrance entrance, const std::function<engine::HttpAnswer()>& answer) {
    try {
        return answer();
    } catch (const Failure& failure) {
        return failure.ToAnswer();
    } catch (const StoreBusy& busy) {
        engine::Log::Warning(busy.what());
        return Failure{400, Failure::TimedOut, "The server is busy."}.ToAnswer();
    } catch (const StoreError& error) {
        if (error.IsLasting) {
            _lastingError = error;
        } else {
            _file.reset();  // a file that was read-only when it was opened stays so until it is opened again
        }
        engine::Log::Once(engine::LogLevel::Warning, error.what());
        // The advice contains a path on this machine, which others must not see.
        return Failure{500, Failure::InternalError,
                       entrance == Entrance::Process ? error.Advice : "Internal server error."}
            .ToAnswer();
    } catch (...) {
        engine::LogCurrentException();
        return Failure{400, Failure::FunctionFailed, "The server has failed, and changed nothing."}.ToAnswer();
    }
}

Database& Box::File() {
    if (_lastingError) throw *_lastingError;
    if (_file) {
        _file->Locking = Database::Lock::AtOnce;  // these changes are not repeated when the file is busy
        return *_file;
    }

    auto file = std::make_unique<Database>(Path());
    Schema::Connect(*file);
    if (!Schema::IsCurrent(*file)) {
        Store store(*file);
        if (store.IsNew()) World::Populate(store);
        store.Commit();
    }
    _file = std::move(file);
    return *_file;
}

}  // namespace Server
