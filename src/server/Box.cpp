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
    try {
        return Router::Answer(File(), Question(question, entrance), _passwordCost);
    } catch (const Failure& failure) {
        return failure.ToAnswer();
    } catch (const StoreError& error) {
        if (error.IsLasting) {
            _lastingError = error;
        } else {
            _file.reset();  // a file that was read-only at its opening stays so until it is opened again
        }
        engine::Log::Once(engine::LogLevel::Warning, error.what());
        // The message names a path on this machine, which is no business of others.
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
    if (_file) return *_file;

    auto file = std::make_unique<Database>(Path());
    Schema::Connect(*file);
    if (Schema::IsEmpty(*file)) {
        Store store(*file);
        if (store.IsNew()) World::Populate(store);  // unless another process was quicker
        store.Commit();
    }
    _file = std::move(file);
    return *_file;
}

}  // namespace Server
