#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "devtools/player/ScriptLine.h"

class ScriptedPlayer;

/// The first word of a line of a script. Each enters itself from a file of this folder:
///
///     const ScriptVerb homeVerb{"home", [](ScriptedPlayer& player, ScriptLine&) { player.Home(); }};
class ScriptVerb {
public:
    /// Takes its words from the line; any that it leaves are a failure.
    using Action = std::function<void(ScriptedPlayer&, ScriptLine&)>;

    ScriptVerb(std::string name, Action run);

    const Action Run;
};

/// One verb a line; docs/scripts.md tells them. The ScriptFailure of a line begins with its file and its number.
namespace Script {

void RunFile(ScriptedPlayer& player, const std::filesystem::path& file);

/// `file` names it in failures, and `include` looks beside it.
void RunText(ScriptedPlayer& player, std::string_view text, const std::filesystem::path& file = "script");

}  // namespace Script
