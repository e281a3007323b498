#pragma once

#include <string>
#include <string_view>

/// Creates ids and tokens, and the hashes in whose form secrets are stored.
namespace Server::Crypto {

enum class PasswordCost { Usual, Least };

inline constexpr std::string_view IdLetters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
inline constexpr std::size_t IdLength = 10;

/// An id by chance.
std::string NewId();
/// 32 hexadecimal digits.
std::string NewSecret();

/// A fast hash. Use it only for texts that are too random to be guessed, or that are no secret.
std::string Digest(std::string_view text);

/// These are slow on purpose (70 ms), so call neither during a transaction.
std::string HashPassword(std::string_view password, PasswordCost cost);
bool FitsPassword(const std::string& hash, std::string_view password);

}  // namespace Server::Crypto
