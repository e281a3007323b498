#include "core/session/Grid.h"

#include "core/diagnostics/BugReporter.h"
#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/runtime/StreamingTextAssetsStorage.h"
#include "core/session/SessionController.h"
#include "core/util/RandomGenerator.h"
#include "data/catalogue/GameDataStorage.h"
#include "engine/Scene.h"
#include "match/physics/BallMotion.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/EnviromentController.h"
#include "presentation/SoundController.h"
#include "recording/ActionReplayExecutionController.h"
#include "recording/GameRecorder.h"

namespace {

template <class T> void Find(T*& entry) {
    entry = engine::Scenes::Find<T>();
}

}  // namespace

const engine::StaticReset Grid::_reset{Clear};

engine::Connection Grid::WhenInitialized(std::function<void()> setUp) {
    if (!_isInitialized) return GridInitialize_E.Connect(std::move(setUp));
    setUp();
    return {};
}

void Grid::FindMainControllersInScene() {
    Find(ENV);
    Find(CHM);
    Find(BM);
    Find(JDG);
    Find(StreamingTextAssetsStorage);
}

Data::GameData& Grid::Data() {
    return GameDataStorage::GameData();
}

void Grid::Init() {
    Find(SEC);
    FindMainControllersInScene();
    Find(GMR);
    Find(SND);
    Find(FixedUpdateCoroutinesHandler);
    Find(ActionReplayExecutionController);
    if (!BugReporter) BugReporter = std::make_shared<::BugReporter>();
    GameplayRandomGenerator = std::make_shared<RandomGenerator>();

    _isInitialized = true;
    GridInitialize_E.Raise();
}

void Grid::Reset() {
    JDG->ResetState();
    GMR->ResetState();
}

void Grid::Clear() {
    SEC = nullptr;
    JDG = nullptr;
    CHM = nullptr;
    BM = nullptr;
    GMR = nullptr;
    ENV = nullptr;
    SND = nullptr;
    FixedUpdateCoroutinesHandler = nullptr;
    StreamingTextAssetsStorage = nullptr;
    ActionReplayExecutionController = nullptr;
    GameplayRandomGenerator = nullptr;
    BugReporter = nullptr;
    _isInitialized = false;
}
