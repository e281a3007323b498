#include "presentation/scenery/SceneryControls.h"

#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/scenery/SkyboxSwitcher.h"
#include "presentation/scenery/SkylineController.h"

namespace {

void StepSkyline(bool previous) {
    if (auto* skyline = engine::Scenes::Find<SkylineController>()) skyline->SetSkyline(previous);
}

const engine::LayoutClass<SceneryControls> sceneryControlsClass{"SceneryControls"};

}  // namespace

void SceneryControls::OnPreviousSkyline() {
    StepSkyline(/*previous*/ true);
}

void SceneryControls::OnNextSkyline() {
    StepSkyline(/*previous*/ false);
}

void SceneryControls::OnNextSky() {
    if (auto* sky = engine::Scenes::Find<SkyboxSwitcher>()) sky->NextSkybox();
}
