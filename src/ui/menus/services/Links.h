#pragma once

#include <string_view>

#include "engine/base/Event.h"

namespace UI::Links {

/// The player has closed the sheet that stood for a page. From a real page the application's focus returns instead.
inline engine::Event<> Returned_E;

/// Opens an https address in the browser, and tells whether the page counts as visited. A host under ".example" does
/// not exist: a sheet says so, and that counts.
bool Open(std::string_view url);

}  // namespace UI::Links
