#pragma once

#include <mutex>
#include <optional>
#include <string>

#include "engine/formats/Json.h"
#include "engine/storage/Files.h"

namespace engine {

/// A JSON object that lives in a file of the data folder; it is read at its first use. Any thread may use it.
class StoredObject {
public:
    /// `name` begins with "/".
    StoredObject(std::string name, Files::Access access) : _name(std::move(name)), _access(access) {}

    Json Get(std::string_view key);
    void Set(std::string_view key, Json value);
    void Remove(std::string_view key);
    void Clear();

    /// False, with a line in the log, when the file cannot be written.
    bool Save();

    /// Drops what is in memory, so that the next use reads the file again.
    void Forget();

private:
    Json& Content();

    const std::string _name;
    const Files::Access _access;
    std::recursive_mutex _mutex;  // a failure is logged, and a log hook may ask for a setting
    std::optional<Json> _content;
};

}  // namespace engine
