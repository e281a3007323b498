#pragma once

#include "engine/base/Strings.h"
#include "engine/storage/Prefs.h"

/// Settings of types that engine::Prefs does not know. They too are written to the disk only by engine::Prefs::Save.
namespace PlayerPrefsExt {

inline bool GetBool(std::string_view name, bool defaultValue = false) {
    return engine::Prefs::GetInt(name, defaultValue) != 0;
}

inline void SetBool(std::string_view name, bool value) {
    engine::Prefs::SetInt(name, value);
}

inline std::int64_t GetLong(std::string_view name, std::int64_t defaultValue = 0) {
    return engine::ParseNumber<std::int64_t>(engine::Prefs::GetString(name)).value_or(defaultValue);
}

inline void SetLong(std::string_view name, std::int64_t value) {
    engine::Prefs::SetString(name, std::to_string(value));
}

}  // namespace PlayerPrefsExt
