#include "engine/storage/Secrets.h"

#include "engine/base/Log.h"
#include "engine/base/Statics.h"
#include "engine/storage/StoredObject.h"

namespace engine {
namespace {

StoredObject& SecretStore() {
    static StoredObject store("/secrets.json", Files::Access::OwnerOnly);
    return store;
}

const StaticReset forgetSecrets{[] { SecretStore().Forget(); }};

}  // namespace

std::optional<std::string> Secrets::Get(std::string_view key) {
    std::optional<std::string> secret = SecretStore().Get(key).ToText();
    if (secret) Log::Conceal(*secret);
    return secret;
}

bool Secrets::Set(std::string_view key, std::string_view secret) {
    Log::Conceal(secret);
    SecretStore().Set(key, secret);
    return SecretStore().Save();
}

bool Secrets::Delete(std::string_view key) {
    SecretStore().Remove(key);
    return SecretStore().Save();
}

std::string Secrets::UnreadableFile() {
    return SecretStore().UnreadableFile();
}

std::string Secrets::DamagedCopy() {
    return SecretStore().DamagedCopy();
}

}  // namespace engine
