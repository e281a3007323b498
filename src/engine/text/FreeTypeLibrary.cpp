#include "engine/text/FreeTypeLibrary.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include "engine/base/Exception.h"

namespace engine {

FT_Library FreeTypeLibrary() {
    // Never closed: fonts in other static objects may still use it while the program ends.
    static const FT_Library library = [] {
        FT_Library opened = nullptr;
        if (FT_Init_FreeType(&opened)) throw Exception("FreeType could not be started.");
        return opened;
    }();
    return library;
}

}  // namespace engine
