#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/formats/Json.h"
#include "engine/storage/Files.h"

namespace engine {

/// A JSON object that lives in a file of the data folder; it is read at its first use. Any thread may use it.
class StoredObject {
public:
    /// `name` begins with "/".
    StoredObject(std::string name, Files::Access access) : _name(std::move(name)), _access(access) {}

    Json Get(std::string_view key);
    std::vector<std::string> Keys();
    void Set(std::string_view key, Json value);
    void Remove(std::string_view key);
    void Clear();

    /// Waits for the disk, unless nothing has changed. False, with a line in the log, when the file cannot be written,
    /// or could not be read before.
    bool Save();

    /// The file's path when it is there but cannot be read; else empty. Nothing is written over it.
    std::string UnreadableFile();
    /// Where a file that was damaged has been put in this run; else empty.
    std::string DamagedCopy();

    /// Drops what is in memory, so that the next use reads the file again.
    void Forget();

private:
    Json& Content();
    void Read(const std::string& path);
    void PutAside(const std::string& path);

    const std::string _name;
    const Files::Access _access;
    std::recursive_mutex _mutex;  // a failure is logged, and a log hook may ask for a setting
    std::optional<Json> _content;
    std::string _saved;  // the text in the file, which need not be written again
    std::string _unreadableFile, _damagedCopy;
};

}  // namespace engine
