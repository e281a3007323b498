#include "core/session/StartScene.h"

#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/runtime/StreamingTextAssetsStorage.h"
#include "core/session/Grid.h"
#include "engine/Scene.h"

namespace {

/// Listeners of one event are called in the order in which they subscribed, so this order is part of the game.
void Build(engine::Scene& scene) {
    scene.Create("FixedUpdateCoroutinesHandler").Add<FixedUpdateCoroutinesHandler>();
    scene.Create("StreamingTextAssetsStorage").Add<StreamingTextAssetsStorage>();
}

}  // namespace

void LoadStartScene() {
    engine::Scenes::Register("Start", Build, /*isPermanent*/ true);
    engine::Scenes::LoadNow("Start");
    Grid::Init();
}
