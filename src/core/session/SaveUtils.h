#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/Files.h"

/// Files that the game stores on the device. Paths begin with "/". If a person has typed a part of a path, it must go
/// through engine::Files::SafeName first.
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

/// Empty if there is no such file.
inline engine::Bytes GetBytes(const std::string& path, bool isUnderSaves) {
    return engine::Files::Read(isUnderSaves ? SavesPath(path) : path);
}

/// Returns whole paths; none if there is no such folder.
inline std::vector<std::string> GetFileNames(std::string_view path, std::string_view extension) {
    return engine::Files::List(SavesPath(path), extension);
}

}  // namespace SaveUtils
