#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "devtools/player/ScriptLine.h"

class ScriptedPlayer;

/// The first word of a script's line, and what it does. A verb registers itself from a file of this folder:
///
/// const ScriptVerb homeVerb{"home", [](ScriptedPlayer& player, ScriptLine&) { player.Home(); }};
class ScriptVerb {
public:
    /// Reads what it needs from the line. Words that are left over are a failure.
    using Action = std::function<void(ScriptedPlayer&, ScriptLine&)>;

    ScriptVerb(std::string name, Action run);

    const Action Run;
};

/// Runs a script, with one verb on each line: see docs/scripts.md. A ScriptFailure begins with the file and the number
/// of the line.
namespace Script {

void RunFile(ScriptedPlayer& player, const std::filesystem::path& file);

/// `file` is the name that failures tell, and `include` looks for other scripts beside it.
void RunText(ScriptedPlayer& player, std::string_view text, const std::filesystem::path& file = "script");

}  // namespace Script
