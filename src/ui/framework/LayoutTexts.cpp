// Gives the toolkit the game's tables, for every key="..." of a layout.

#include "engine/ui/files/Localizer.h"
#include "ui/framework/LocalizationManager.h"

namespace {

std::string TextOf(const std::string& key) {
    return LocalizationManager::Text(key);
}

const engine::Localizer::Source tables{TextOf, LocalizationManager::LanguageChanged};

}  // namespace
