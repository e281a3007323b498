#pragma once

#include <string>

/// Ids, tokens and the hashes under which secrets are stored.
namespace Server::Crypto {

enum class PasswordCost { Usual, Least };

/// Ten letters and digits.
std::string NewId();
/// 32 hexadecimal digits.
std::string NewSecret();

/// Quick, and so only for what is too random to be guessed, or is no secret.
std::string Digest(std::string_view text);

/// Slow on purpose (70 ms): call neither inside a transaction.
std::string HashPassword(std::string_view password, PasswordCost cost);
bool FitsPassword(const std::string& hash, std::string_view password);

}  // namespace Server::Crypto
