#pragma once

#include <ostream>

#include "core/text/LocalizationManager.h"

/// How a test names the language that it runs in.
inline void PrintTo(const LanguageInfo& language, std::ostream* out) {
    *out << language.Code;
}

/// All but those of British players, who read the American tables.
inline std::vector<LanguageInfo> LanguagesWithTables() {
    const auto languages = LocalizationManager::Languages();
    std::vector<LanguageInfo> translated(languages.begin(), languages.end());
    std::erase_if(translated, [](const LanguageInfo& language) { return language.Language == Language::EnglishGB; });
    return translated;
}
