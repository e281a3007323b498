#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/base/Format.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundSource.h"
#include "support/TestRig.h"

namespace engine {
namespace {

/// The test's own PulseAudio, with two outputs that nobody hears.
class SoundServer {
public:
    SoundServer() {
        std::filesystem::create_directories(_folder);
        setenv("PULSE_RUNTIME_PATH", _folder.c_str(), /*overwrite*/ true);
        setenv("PULSE_SERVER", ("unix:" + _socket).c_str(), /*overwrite*/ true);
    }
    ~SoundServer() {
        Stop();
        std::filesystem::remove_all(_folder);
    }

    static bool IsInstalled() { return Runs("command -v pulseaudio pactl"); }

    bool Start() const {
        return Runs(
            Format("pulseaudio -n --daemonize --exit-idle-time=-1 --use-pid-file=no"
                   " -L 'module-native-protocol-unix socket={0} auth-anonymous=1'"
                   " -L 'module-null-sink sink_name=headset' -L 'module-null-sink sink_name=loudspeakers'",
                   _socket));
    }
    void Stop() const { Runs("pactl exit"); }

    void Unplug(std::string_view output) const {
        Runs(Format("pactl unload-module $(pactl list short modules | grep sink_name={0} | cut -f1)", output));
    }
    bool Plays(std::string_view output) const {
        return Runs(
            Format("pactl list short sink-inputs | cut -f2 | "
                   "grep -x $(pactl list short sinks | grep {0} | cut -f1)",
                   output));
    }

private:
    static bool Runs(const std::string& command) {
        return std::system(("(" + command + ") >/dev/null 2>&1").c_str()) == 0;
    }

    std::string _folder = std::filesystem::temp_directory_path() / Format("chalkline-sound-{0}", getpid());
    std::string _socket = _folder + "/native";
};

TEST(SoundServer, TheSoundMovesToTheNextOutputAndToANewServer) {
    if (!SoundServer::IsInstalled()) GTEST_SKIP() << "There is no PulseAudio.";
    const SoundServer server;
    ASSERT_TRUE(server.Start());
    TestRig rig;
    Mixer::Current().Install(SoundDevice::Open());
    // OpenAL looks for a server only once in a process.
    if (!server.Plays("headset")) GTEST_SKIP() << "Another test has opened OpenAL before the server was there.";
    SoundSource& music = rig.Create("Music").Add<SoundSource>();
    music.SetClip(SoundClip::Find("music/menu-theme"));
    music.Play();

    server.Unplug("headset");
    EXPECT_TRUE(rig.Until([&] { return server.Plays("loudspeakers"); }, 100));

    server.Stop();
    EXPECT_TRUE(rig.Until([] { return Mixer::Current().Device()->IsLost(); }));
    ASSERT_TRUE(server.Start());
    EXPECT_TRUE(rig.Until([] { return !Mixer::Current().Device()->IsLost(); }));
    EXPECT_TRUE(server.Plays("headset"));
    EXPECT_TRUE(music.IsPlaying());
}

}  // namespace
}  // namespace engine
