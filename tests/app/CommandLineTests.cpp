#include <gtest/gtest.h>

#include "app/CommandLine.h"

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
