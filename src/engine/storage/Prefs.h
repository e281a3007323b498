#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The user's settings: an int, a float or a text for each key. A key that is absent or of another type gives the
/// default. Changes live in memory until Save. Any thread may use it. Passwords and tokens belong in Secrets.
class Prefs {
public:
    static std::int32_t GetInt(std::string_view key, std::int32_t defaultValue = 0);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});

    static void SetInt(std::string_view key, std::int32_t value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);

    static bool Has(std::string_view key);
    static std::vector<std::string> Keys();
    static void Delete(std::string_view key);
    static void DeleteAll();

    /// False, with a line in the log, when the file cannot be written.
    static bool Save();

    /// The path of the file when it is there but cannot be read, else empty. It then keeps what it holds.
    static std::string UnreadableFile();
};

}  // namespace engine
