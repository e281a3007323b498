#include "engine/Secrets.h"

#include "engine/Log.h"
#include "engine/Statics.h"
#include "engine/StoredObject.h"

namespace engine {
namespace {

StoredObject& Store() {
    static StoredObject store("/secrets.json", Files::Access::OwnerOnly);
    return store;
}

const StaticReset forgetSecrets{[] { Store().Forget(); }};

}  // namespace

std::optional<std::string> Secrets::Get(std::string_view key) {
    std::optional<std::string> secret = Store().Get(key).ToText();
    if (secret) Log::Conceal(*secret);
    return secret;
}

bool Secrets::Set(std::string_view key, std::string_view secret) {
    Log::Conceal(secret);
    Store().Set(key, secret);
    return Store().Save();
}

bool Secrets::Delete(std::string_view key) {
    Store().Remove(key);
    return Store().Save();
}

}  // namespace engine
