#include "engine/TestRig.h"

#include <chrono>
#include <thread>

#include "engine/Statics.h"

namespace engine {

TestRig::TestRig() {
    ResetStatics();
    _engine = std::make_unique<Engine>();
}

TestRig::~TestRig() {
    _engine.reset();
    ResetStatics();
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

}  // namespace engine
