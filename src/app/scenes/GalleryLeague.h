#pragma once

#include <string>

/// The second half of the gallery: a window made with the game's framework, with tabs, every kind of list and the
/// widgets.
void OpenGalleryLeague(const std::string& page);
