#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/Files.h"

/// The files that the game keeps on the device. Paths begin with "/"; a part of one that a person typed goes through
/// engine::Files::SafeName first.
namespace SaveUtils {

inline std::string SavesPath(std::string_view path) {
    return engine::Files::SavesPath(path);
}

inline std::string PathToRecords() {
    return SavesPath("/Records/");
}

inline void SaveBytes(std::string_view path, engine::ByteView bytes) {
    engine::Files::Write(SavesPath(path), bytes);
}

/// Empty for a missing file.
inline engine::Bytes GetBytes(const std::string& path, bool isUnderSaves) {
    return engine::Files::Read(isUnderSaves ? SavesPath(path) : path);
}

/// Whole paths; empty for a missing folder.
inline std::vector<std::string> GetFileNames(std::string_view path, std::string_view extension) {
    return engine::Files::List(SavesPath(path), extension);
}

}  // namespace SaveUtils
