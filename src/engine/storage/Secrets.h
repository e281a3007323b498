#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The account's password and tokens, in a file that only the user can read. Whatever passes through here is blotted
/// out of the log from then on. Any thread may use it.
class Secrets {
public:
    static std::optional<std::string> Get(std::string_view key);

    /// Both write the file at once; false, with a line in the log, when they cannot.
    static bool Set(std::string_view key, std::string_view secret);
    static bool Delete(std::string_view key);

    /// The path of the file when it is there but cannot be read, else empty. It then keeps what it holds.
    static std::string UnreadableFile();
    /// Where the file has been put when it turned out damaged in this run, else empty.
    static std::string DamagedCopy();
};

}  // namespace engine
