#pragma once

#include "engine/ui/controls/Toggle.h"
#include "presentation/camera/CameraController.h"

/// A toggle for one of the camera's image effects.
class PostEffectsSetter : public engine::Component {
public:
    void SetPostEffectState(bool state);

    template <class V> static void Fields(V& v) {
        v("_toggle", &PostEffectsSetter::_toggle);
        v("_postEffectType", &PostEffectsSetter::_postEffectType);
        v("SetPostEffectState", &PostEffectsSetter::SetPostEffectState);
    }

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::Toggle> _toggle;
    CameraController::PostEffects _postEffectType{};
};

inline const engine::EnumTable& NamesOf(CameraController::PostEffects) {
    using enum CameraController::PostEffects;
    static const engine::EnumTable names{"ScreenSpaceAambientOcclusion, Bloom, Antialiasing, ContrastEnchance",
                                         {ScreenSpaceAambientOcclusion, Bloom, Antialiasing, ContrastEnchance}};
    return names;
}
