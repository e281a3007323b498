#pragma once

#include <span>
#include <vector>

#include "engine/render/renderers/Renderer.h"
#include "engine/render/renderers/Ribbon.h"

namespace engine {

/// What a ParticleSystem sends out. Each particle draws its own value from a pair of least and most.
struct ParticleSettings {
    int Burst = 0;   // at every Play
    float Rate = 0;  // a second, from Play until Stop

    /// So many more bursts follow the first, each from another place within half of this box.
    int Repeats = 0;
    float RepeatSeconds = 1;
    glm::vec3 RepeatScatter{0};

    std::size_t MaxParticles = 256;

    glm::vec3 Origin{0};  // from the object, along the world's axes
    float Radius = 0;     // of the ball round it in which they are born
    /// They set out within so many degrees of straight up; 180 is everywhere.
    float Spread = 180;
    glm::vec2 Speed{1, 1};
    glm::vec2 Seconds{1, 1};

    float Gravity = 0;
    float Drag = 0;  // the speed falls to 1/e in 1/Drag seconds

    // The size of a particle at its birth and at its end, in metres.
    float StartSize = 0.1f, EndSize = 0.1f;
    Color StartColor = Color::White, EndColor = Color::White.WithAlpha(0);
    /// A particle is drawn as long as its way in so many seconds; 0 keeps it round.
    float Streak = 0;
};

/// Sparks and dust: soft dots that face the eye. They run on game time and cosmetic chance. Once born they belong to
/// the world, so the system may move or change its parent while they live.
class ParticleSystem : public Renderer {
public:
    struct Particle {
        glm::vec3 Position, Velocity;
        float Age, Lifetime;
    };

    ParticleSystem();

    ParticleSettings Settings;

    /// Starts anew. The particles that live are removed.
    void Play();
    /// No more are born; those that live run their course.
    void Stop() {
        _isEmitting = false;
        _burstsLeft = 0;
    }
    std::span<const Particle> Particles() const { return _particles; }

    std::optional<Bounds> Prepare() override;
    void Draw(const RenderPass& pass) override;

protected:
    void OnDisable() override;

private:
    void OnLateFrame() override;
    void Emit(int count, glm::vec3 place);

    std::vector<Particle> _particles;
    bool _isEmitting = false;
    float _owed = 0;  // the part of a particle that the last frame has left over
    int _burstsLeft = 0;
    float _untilBurst = 0;
    Ribbon _ribbon;
};

}  // namespace engine
