#pragma once

#include <string>

/// The gallery's second half: a window on the game's framework, with tabs, every kind of list and the widgets.
void OpenGalleryLeague(const std::string& page);
