#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/base/Exception.h"

namespace engine {

class FileError : public Exception {
public:
    using Exception::Exception;
};

/// The files that the game keeps for its user. All functions take whole paths; SavesPath makes one.
/// What is missing is no error; every other failure throws FileError.
class Files {
public:
    enum class Access { Usual, OwnerOnly };

    /// The data folder: what SetRoot gave, else $CHALKLINE_DATA, else "chalkline" in the user's data folder.
    static std::string Root();
    static void SetRoot(std::string folder);

    /// The root directly followed by `path`: callers bring the leading "/".
    static std::string SavesPath(std::string_view path) { return Root().append(path); }

    /// Makes a name from a person or from the network fit for a path: only letters, digits and "._-" stay, and the
    /// result is never empty and never names a parent folder.
    static std::string SafeName(std::string_view name);

    static bool Exists(const std::string& path);

    /// The file's bytes; empty for a missing file.
    static Bytes Read(const std::string& path);
    /// The file's text; none for a missing file.
    static std::optional<std::string> ReadText(const std::string& path);

    /// Replaces the file in one stroke: whenever the program dies, it holds the old content or the new. Makes folders.
    static void Write(const std::string& path, ByteView bytes, Access access = Access::Usual);
    static void WriteText(const std::string& path, std::string_view text) { Write(path, AsBytes(text)); }

    /// Writes a new file as Write does, but fails when it exists.
    static void CreateNew(const std::string& path, ByteView bytes);

    static void Delete(const std::string& path);

    /// Removes what programs that were killed while they wrote have left directly in the folder.
    static void RemoveAbandonedDrafts(const std::string& folder);

    /// The paths of the files directly in `folder` whose names have that ending, sorted.
    static std::vector<std::string> List(const std::string& folder, std::string_view ending = {});
};

}  // namespace engine
