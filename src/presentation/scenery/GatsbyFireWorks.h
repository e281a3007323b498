#pragma once

#include "engine/render/renderers/ParticleSystem.h"

/// Plays the particles beside it again and again.
class GatsbyFireWorks : public engine::Component {
public:
    /// Stars that burst high over the sea.
    static const engine::ParticleSettings Stars;

    float Delay = 40;  // seconds

    template <class V> static void Fields(V& v) { v("Delay", &GatsbyFireWorks::Delay); }

protected:
    void OnStart() override;

private:
    void OnFrame() override;

    engine::Ref<engine::ParticleSystem> _particles;
    float _timeLeft = 0;
};
