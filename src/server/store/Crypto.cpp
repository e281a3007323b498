#include "server/store/Crypto.h"

#include <sodium.h>

#include "engine/base/Exception.h"
#include "engine/base/Hash.h"

namespace Server::Crypto {

namespace {

constexpr unsigned PasswordPasses = 2;
constexpr std::size_t PasswordMemory = 19 << 20;

void StartLibrary() {
    static const bool isStarted = sodium_init() >= 0;
    if (!isStarted) throw engine::Exception("The system gives no random numbers.");
}

}  // namespace

std::string NewId() {
    StartLibrary();
    std::string id(IdLength, ' ');
    for (char& character : id) character = IdLetters[randombytes_uniform(IdLetters.size())];
    return id;
}

std::string NewSecret() {
    StartLibrary();
    std::array<std::uint8_t, 16> bytes;
    randombytes_buf(bytes.data(), bytes.size());
    return engine::Hash::Hex(bytes);
}

std::string Digest(std::string_view text) {
    StartLibrary();
    std::array<std::uint8_t, crypto_generichash_BYTES> digest;
    crypto_generichash(digest.data(), digest.size(), engine::AsBytes(text).data(), text.size(), nullptr, 0);
    return engine::Hash::Hex(digest);
}

std::string HashPassword(std::string_view password, PasswordCost cost) {
    StartLibrary();
    const bool isUsual = cost == PasswordCost::Usual;
    char hash[crypto_pwhash_STRBYTES];
    if (crypto_pwhash_str(hash, password.data(), password.size(), isUsual ? PasswordPasses : crypto_pwhash_OPSLIMIT_MIN,
                          isUsual ? PasswordMemory : crypto_pwhash_MEMLIMIT_MIN) != 0) {
        throw engine::Exception("There is no memory to hash a password.");
    }
    return hash;
}

bool FitsPassword(const std::string& hash, std::string_view password) {
    StartLibrary();
    return crypto_pwhash_str_verify(hash.c_str(), password.data(), password.size()) == 0;
}

}  // namespace Server::Crypto
