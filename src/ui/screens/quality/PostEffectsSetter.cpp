#include "ui/screens/quality/PostEffectsSetter.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/club/EnviromentController.h"

namespace {

const engine::LayoutClass<PostEffectsSetter> postEffectsSetterClass{"PostEffectsSetter"};

}  // namespace

void PostEffectsSetter::SetPostEffectState(bool state) {
    Grid::ENV->CameraController->SetPostEffect(_postEffectType, state);
}

void PostEffectsSetter::OnEnable() {
    _toggle->Set(std::ranges::count(CameraController::ActivePostEffects(), _postEffectType) > 0, /*notify*/ false);
}
