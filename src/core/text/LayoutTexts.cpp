// Lets the layouts use the game's texts: every key="..." in a layout is looked up here.

#include "core/text/LocalizationManager.h"
#include "engine/ui/files/Localizer.h"

namespace {

std::string TextOf(const std::string& key) {
    return LocalizationManager::Text(key);
}

const engine::Localizer::Source tables{TextOf, LocalizationManager::LanguageChanged};

}  // namespace
