#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

#include "app/CommandLine.h"

#include "app/Commands.h"
#include "engine/storage/Resources.h"

TEST(CommandLine, ReadsValuesAndFallsBack) {
    const CommandLine line({"--match", "-7", "--size", "640x360", "--headless"});
    EXPECT_EQ(line.Integer("--match", 0), -7);
    EXPECT_EQ(line.Size("--size", {1, 1}), glm::ivec2(640, 360));
    EXPECT_EQ(line.Number("--seconds", 2.5), 2.5);
}

TEST(CommandLine, RefusesWhatIsMissingOrNoNumber) {
    EXPECT_THROW(CommandLine({"--out"}).Text("--out"), UsageError);
    EXPECT_THROW(CommandLine({"--match", "--headless"}).Integer("--match", 0), UsageError);
    EXPECT_THROW(CommandLine({"--match", "7b"}).Integer("--match", 0), UsageError);
    for (const char* size : {"640", "0x360", "640x360x2"}) {
        EXPECT_THROW(CommandLine({"--size", size}).Size("--size", {}), UsageError) << size;
    }
}

TEST(CommandLine, WhatTheHelpDoesNotNameIsRefused) {
    const std::string help = Command::ProgramHelp();
    const std::vector<std::string> wrong[] = {
        {"--bogus"}, {"-h"}, {"--version"}, {"--match=3"}, {"--match", "1", "--headles"}, {"match"}};
    for (const auto& arguments : wrong)
        EXPECT_THROW(CommandLine(arguments).RefuseWhatIsNotIn(help), UsageError) << arguments.back();

    EXPECT_NO_THROW(CommandLine({"--match", "-3", "--headless"}).RefuseWhatIsNotIn(help));
}

TEST(CommandLine, TheHelpNamesEveryOptionThatIsRead) {
    const std::string help = Command::ProgramHelp();
    const std::regex quotedOption(R"x("(--[a-z][a-z-]*)")x");
    const auto sources = std::filesystem::path(engine::Resources::Root()).parent_path() / "src/app";
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sources)) {
        if (!entry.is_regular_file()) continue;

        std::ifstream file(entry.path());
        const std::string text(std::istreambuf_iterator<char>(file), {});
        for (std::sregex_iterator found(text.begin(), text.end(), quotedOption), end; found != end; ++found) {
            EXPECT_NO_THROW(CommandLine({found->str(1)}).RefuseWhatIsNotIn(help))
                << "Name it in the help of " << entry.path();
        }
    }
}
