#include "devtools/player/Script.h"

#include <map>

#include "devtools/player/ScriptFailure.h"
#include "engine/base/Strings.h"
#include "engine/storage/Files.h"

namespace {

constexpr int DeepestInclude = 16;

std::map<std::string, const ScriptVerb*>& Verbs() {
    static std::map<std::string, const ScriptVerb*> verbs;
    return verbs;
}

std::string ReadScript(const std::filesystem::path& file) {
    if (const auto text = engine::Files::ReadText(file)) return *text;
    throw ScriptFailure("There is no script {0}.", file.string());
}

void RunLines(ScriptedPlayer& player, std::string_view text, const std::filesystem::path& file, int depth);

void RunLine(ScriptedPlayer& player, ScriptLine line, const std::filesystem::path& file, int depth) {
    if (line.IsAtEnd()) return;

    if (line.Take("include")) {
        if (depth == DeepestInclude) throw ScriptFailure("The scripts include each other without end.");
        const std::filesystem::path included = file.parent_path() / line.Word("a file");
        const std::string text = ReadScript(included);
        for (float times = line.NumberIfAny().value_or(1); times > 0; --times) {
            RunLines(player, text, included, depth + 1);
        }
    } else {
        const std::string name = line.Word("a verb");
        if (!Verbs().contains(name)) throw ScriptFailure("There is no verb '{0}'.", name);
        Verbs()[name]->Run(player, line);
    }
    line.RequireEnd();
}

void RunLines(ScriptedPlayer& player, std::string_view text, const std::filesystem::path& file, int depth) {
    int number = 0;
    for (const std::string_view line : engine::Split(text, '\n')) {
        ++number;
        try {
            RunLine(player, ScriptLine(line), file, depth);
        } catch (const ScriptFailure& failure) {
            throw ScriptFailure("{0}:{1}: {2}", file.string(), number, failure.what());
        }
    }
}

}  // namespace

ScriptVerb::ScriptVerb(std::string name, Action run) : Run(std::move(run)) {
    Verbs().emplace(std::move(name), this);
}

void Script::RunFile(ScriptedPlayer& player, const std::filesystem::path& file) {
    RunText(player, ReadScript(file), file);
}

void Script::RunText(ScriptedPlayer& player, std::string_view text, const std::filesystem::path& file) {
    RunLines(player, text, file, 0);
}
