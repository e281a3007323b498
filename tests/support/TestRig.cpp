#include "support/TestRig.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <thread>

#include "engine/animation/Animator.h"
#include "engine/base/RunningHash.h"
#include "engine/base/Statics.h"
#include "engine/math/Random.h"
#include "engine/net/Udp.h"
#include "engine/platform/App.h"
#include "engine/storage/Files.h"
#include "engine/tasks/MainQueue.h"
#include "engine/tasks/Workers.h"

namespace engine {
namespace {

void AddPlace(RunningHash& hash, const Transform& transform) {
    const auto [position, rotation, scale] = transform.World();
    hash.Add(position.x, position.y, position.z, rotation.x, rotation.y, rotation.z, rotation.w);
}

void AddStates(RunningHash& hash, const Animator& animator) {
    for (const StateInfo& state : {animator.Current(), animator.Next()}) hash.Add(state.Name, state.NormalizedTime);
    hash.Add(animator.Fade());
}

/// Every counted draw seeds the stream anew, and every other request moves it on: where it stands tells of both.
void AddDraws(RunningHash& hash, Random copy) {
    hash.Add(copy.Seed(), copy.Value());
}

}  // namespace

/// What stands in for the user's machine and the world outside.
struct TestRig::Surroundings {
    std::string DataFolder = std::filesystem::temp_directory_path() / "chalkline-test-XXXXXX";
    std::vector<LogEntry> LogEntries;
    std::vector<std::string> Links;
    std::vector<std::string> Datagrams;
    std::mutex DatagramsMutex;
    Connection LogHook;

    Surroundings() {
        if (!mkdtemp(DataFolder.data())) throw Exception("The test gets no data folder.");
        setenv("LC_ALL", "C", /*overwrite*/ 1);  // the game speaks English on every machine
        Connect();
    }

    void Connect() {
        Files::SetRoot(DataFolder);

        Log::SetStackTrace(LogLevel::Information, false);
        LogHook = Log::AddHook([this](std::string_view text, std::string_view stack, LogLevel level) {
            LogEntries.push_back({level, std::string(text), std::string(stack)});
        });
        App::SetLinkSink([this](std::string_view url) { Links.emplace_back(url); });
        Udp::SetSink([this](ByteView datagram) {
            const std::lock_guard lock(DatagramsMutex);
            Datagrams.emplace_back(AsText(datagram));
        });
    }

    ~Surroundings() {
        Files::SetRoot("");
        std::error_code ignored;
        std::filesystem::remove_all(DataFolder, ignored);
    }
};

TestRig::TestRig() {
    ResetStatics();
    Random::Cosmetic.Init(0);
    _surroundings = std::make_unique<Surroundings>();
    _engine = std::make_unique<Engine>();
}

TestRig::~TestRig() {
    _engine.reset();
    ResetStatics();
}

void TestRig::RestartEngine() {
    _engine.reset();
    ResetStatics();
    _surroundings->Connect();
    _engine = std::make_unique<Engine>();
}

SceneObject& TestRig::Create(std::string name, SceneObject* parent) {
    return Scenes::Active().Create(std::move(name), parent);
}

void TestRig::Frames(int count, double realSeconds) {
    while (count-- > 0) Tick(realSeconds);
}

void TestRig::Steps(int count) {
    for (const std::int64_t last = Time().Steps() + count; Time().Steps() < last;) {
        if (Time().Scale() == 0) throw Exception("No step can come: the clock stands.");
        Tick(0.02 / Time().Scale());
    }
}

bool TestRig::Until(const std::function<bool()>& condition, int maxFrames) {
    for (; !condition(); --maxFrames) {
        if (maxFrames == 0) return false;
        Tick(0.02);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}

void TestRig::Settle() {
    Workers::WaitUntilIdle();
    MainQueue::Drain();
}

std::uint64_t TestRig::StateHash() const {
    RunningHash hash;
    hash.Add(static_cast<std::int32_t>(Time().Steps()));
    for (const Component* component : Scenes::FindAll<Component>()) AddPlace(hash, component->Transform());
    for (const Animator* animator : Scenes::FindAll<Animator>()) AddStates(hash, *animator);
    AddDraws(hash, Random::Shared);
    return hash.Value();
}

const std::vector<TestRig::LogEntry>& TestRig::LogEntries() const {
    return _surroundings->LogEntries;
}

int TestRig::CountLogged(std::string_view text) const {
    const auto holdsText = [text](const LogEntry& entry) { return entry.Text.find(text) != std::string::npos; };
    return static_cast<int>(std::ranges::count_if(LogEntries(), holdsText));
}

std::vector<std::string> TestRig::Datagrams() const {
    const std::lock_guard lock(_surroundings->DatagramsMutex);
    return _surroundings->Datagrams;
}

const std::vector<std::string>& TestRig::OpenedLinks() const {
    return _surroundings->Links;
}

}  // namespace engine
