#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "data/catalogue/GameData.h"

/// What a designer can get wrong in the catalogue and the texts without the game noticing at once.
namespace CatalogueCheck {

/// One line for each error.
std::vector<std::string> FindErrors(const Data::GameData& catalogue);

/// The text keys that the catalogue, the built-in tables and the enumerations name.
std::set<std::string> KeysOf(const Data::GameData& catalogue);

/// The text keys written out in a source file or a layout.
std::set<std::string> KeysInSource(const std::string& source);

/// Those that the English tables lack.
std::vector<std::string> FindMissingTexts(const std::set<std::string>& keys);

}  // namespace CatalogueCheck
