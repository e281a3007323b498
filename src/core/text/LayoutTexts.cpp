// Gives the toolkit the game's tables, for every key="..." of a layout.

#include "core/text/LocalizationManager.h"
#include "engine/ui/files/Localizer.h"

namespace {

std::string TextOf(const std::string& key) {
    return LocalizationManager::Text(key);
}

const engine::Localizer::Source tables{TextOf, LocalizationManager::LanguageChanged};

}  // namespace
