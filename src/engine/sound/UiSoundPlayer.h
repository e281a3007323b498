#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Plays the sounds that the controls' styles name, on the SoundSource of its own object.
class UiSoundPlayer : public Component {
protected:
    void OnEnable() override;
};

}  // namespace engine
