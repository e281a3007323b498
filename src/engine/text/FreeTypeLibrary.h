#pragma once

struct FT_LibraryRec_;

namespace engine {

/// The one FreeType instance of the process, made on first use. Main thread only.
FT_LibraryRec_* FreeTypeLibrary();

}  // namespace engine
