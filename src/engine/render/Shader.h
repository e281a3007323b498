#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/render/device/DeviceCopy.h"

namespace engine {

/// In the order of drawing. Markers lie flat on the ground and go from low to high, transparent things from far to
/// near.
enum class RenderQueue { Opaque, Sky, Marker, Transparent };

/// Alpha: the shader gives colour and coverage apart. Both forms of blending leave premultiplied colours behind.
enum class BlendMode { Off, Alpha, Premultiplied, Add, Multiply };
enum class DepthMode { Write, Test, Off };
enum class CullMode { Back, Off };

struct RenderState {
    RenderQueue Queue = RenderQueue::Opaque;
    BlendMode Blend = BlendMode::Off;
    DepthMode Depth = DepthMode::Write;
    CullMode Cull = CullMode::Back;

    bool operator==(const RenderState&) const = default;
};

/// One file assets/shaders/NAME.glsl, in GLSL 3.30 without the version line. It is compiled once with VERTEX and once
/// with FRAGMENT defined, may `#include "Name"` other files of that folder, and states how it is drawn:
///
///     //! queue transparent       opaque, sky, marker, transparent
///     //! blend alpha             off, alpha, premultiplied, add, multiply
///     //! depth test              write, test, off
///     //! cull off                back, off
///
/// A uniform takes the value of its name from the renderer's block, the material or the device's globals, in this
/// order, and otherwise keeps the value that its declaration gives it.
class Shader {
public:
    /// Shared by all who ask. A missing or faulty file is logged once and gives the magenta shader.
    static std::shared_ptr<const Shader> Find(std::string_view name);

    /// What is drawn in place of a shader that is missing or does not compile.
    static std::shared_ptr<const Shader> Magenta();

    /// Throws when an include is missing or a state is unknown.
    Shader(std::string name, std::string_view source);

    const std::string& Name() const { return _name; }
    const RenderState& State() const { return _state; }

    /// Whether it has a variant with the shadows of moving things.
    bool ReadsShadows() const { return _readsShadows; }

    /// The source, with the included files in their places.
    const std::string& Source() const { return _source; }

private:
    friend class GlGraphics;

    std::string _name;
    std::string _source;
    RenderState _state;
    bool _readsShadows = false;
    mutable DeviceCopy _deviceCopy;
};

}  // namespace engine
