#pragma once

#include <string_view>

namespace UI::Links {

/// Opens an https address in the browser, and tells whether the page counts as visited. A host under ".example" does
/// not exist: a sheet says so, and that counts.
bool Open(std::string_view url);

}  // namespace UI::Links
