#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/storage/Resources.h"

namespace {

bool IsIn(std::string_view file, std::initializer_list<std::string_view> folders) {
    return std::ranges::any_of(folders, [&](std::string_view folder) { return file.starts_with(folder); });
}

bool IsInBase(std::string_view file) {
    return IsIn(file, {"core/types/", "core/text/", "core/util/", "core/runtime/", "data/", "backend/messages/"});
}

/// What to do about this include; empty when the layers allow it. Both paths begin below `src`.
std::string_view Objection(std::string_view file, std::string_view included) {
    if (IsIn(file, {"app/"})) return {};
    if (IsIn(file, {"engine/", "agent/"})) {
        const bool isOwn = included.starts_with(file.substr(0, file.find('/') + 1));
        return isOwn ? "" : "The engine and the agents' library include only their own files: pass the value in.";
    }
    if (IsInBase(file) || IsIn(file, {"server/"})) {
        const bool isOwn = IsIn(file, {"server/"}) && IsIn(included, {"server/"});
        if (isOwn || IsInBase(included) || IsIn(included, {"engine/"})) return {};
        return "The base and the server include only the base and the engine: move the type down, or pass values.";
    }
    if (IsIn(included, {"server/", "app/"})) return "Only app includes server and app: let app hand the thing down.";
    if (!IsIn(included, {"ui/", "tutorial/", "devtools/"}) || IsIn(file, {"ui/", "tutorial/", "devtools/"})) return {};
    if (IsIn(file, {"match/"})) return "The match knows no screen, lesson or tool: raise an event that they hear.";
    if (file.ends_with(".h") && !IsIn(included, {"ui/framework/"})) {
        return "Of ui, tutorial and devtools such a header includes only ui/framework: include it in the source file.";
    }
    return {};
}

TEST(Layers, TheRulesTellABreachFromWhatIsAllowed) {
    const struct {
        const char *file, *included;
        bool isAllowed;
    } cases[] = {
        {"engine/ui/A.h", "engine/base/B.h", true},
        {"engine/ui/A.h", "core/types/B.h", false},
        {"agent/A.cpp", "engine/base/B.h", false},
        {"data/rules/A.cpp", "backend/messages/B.h", true},
        {"data/rules/A.cpp", "core/session/Grid.h", false},
        {"server/A.cpp", "server/store/B.h", true},
        {"server/A.cpp", "match/referee/Judge.h", false},
        {"match/input/A.cpp", "ui/framework/B.h", false},
        {"profile/A.cpp", "ui/menus/B.h", true},
        {"profile/A.h", "ui/menus/B.h", false},
        {"profile/A.h", "ui/framework/B.h", true},
        {"ui/menus/A.cpp", "server/B.h", false},
        {"app/A.h", "server/B.h", true},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Objection(c.file, c.included).empty(), c.isAllowed) << c.file << " includes " << c.included;
    }
}

TEST(Layers, NoIncludeGoesAgainstThem) {
    const std::filesystem::path sources = std::filesystem::path(engine::Resources::Root()).parent_path() / "src";
    constexpr std::string_view directive = "#include \"";
    int includes = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sources)) {
        if (!entry.is_regular_file()) continue;

        const std::string file = entry.path().lexically_relative(sources);
        std::ifstream text(entry.path());
        for (std::string line; std::getline(text, line);) {
            if (!line.starts_with(directive)) continue;

            const std::string included =
                line.substr(directive.size(), line.find('"', directive.size()) - directive.size());
            if (included == "BuildId.h") continue;  // the build writes it
            ++includes;
            const std::string_view objection = Objection(file, included);
            if (!objection.empty()) ADD_FAILURE() << "src/" << file << " includes " << included << ". " << objection;
        }
    }
    EXPECT_GT(includes, 0) << "No sources under " << sources;
}

}  // namespace
