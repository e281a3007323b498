#pragma once

#include <string_view>

#include "engine/base/Event.h"

namespace UI::Links {

/// Raised when the player has closed the sheet that is shown in place of a page. After a page in the browser the
/// application gets the focus back instead.
inline engine::Event<> Returned_E;

/// Opens an https address in the browser, and returns whether the page counts as visited. A host under ".example" does
/// not exist: a sheet says so, and that also counts as a visit.
bool Open(std::string_view url);

}  // namespace UI::Links
