#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Format.h"
#include "engine/storage/Files.h"
#include "support/TestRig.h"

namespace engine {
namespace {

bool FileHolds(const std::string& path, std::string_view text) {
    return Files::ReadText(path).value_or("").find(text) != std::string::npos;
}

TEST(Log, WhatAHookLogsReachesTheFileButNoHook) {
    TestRig rig;
    Log::OpenFile(Files::SavesPath("/log"));
    const Connection hook = Log::AddHook([](auto&&...) { Log::Info("echo"); });

    Log::Info("call");

    EXPECT_EQ(rig.LogEntries().size(), 1u);
    EXPECT_TRUE(FileHolds(Files::SavesPath("/log"), "echo"));
}

TEST(Log, AnotherThreadReachesTheFileAtOnceAndTheHooksInTheNextFrame) {
    TestRig rig;
    Log::OpenFile(Files::SavesPath("/log"));
    std::thread([] { Log::Info("from afar"); }).join();

    EXPECT_TRUE(FileHolds(Files::SavesPath("/log"), "from afar"));
    EXPECT_EQ(rig.CountLogged("from afar"), 0);
    rig.Frames(1);
    EXPECT_EQ(rig.CountLogged("from afar"), 1);
}

TEST(Log, TheFileIsBoundedAndKeepsTheNewestLines) {
    TestRig rig;
    const std::string path = Files::SavesPath("/Logs/log");
    Log::OpenFile(path, 1000);
    for (int i = 0; i < 200; ++i) Log::Info(Format("line {0}", i));

    EXPECT_LE(Files::Read(path).size(), 1000u);
    EXPECT_LE(Files::Read(path + ".old").size(), 1000u);
    EXPECT_TRUE(FileHolds(path, "line 199"));
    EXPECT_EQ(Files::List(Files::SavesPath("/Logs")).size(), 2u);
}

TEST(Log, StackTracesAreSwitchedByLevel) {
    TestRig rig;
    Log::SetStackTrace(LogLevel::Warning, false);
    Log::Warning("bare");
    Log::Error("traced");

    EXPECT_TRUE(rig.LogEntries().at(0).Stack.empty());
    EXPECT_FALSE(rig.LogEntries().at(1).Stack.empty());
}

TEST(Log, AMissingValueIsLoggedOnce) {
    TestRig rig;
    for (int frame = 0; frame < 3; ++frame) Format("{0} of {1}", frame);
    EXPECT_EQ(rig.CountLogged("{1}"), 1);
}

}  // namespace
}  // namespace engine
