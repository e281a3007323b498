#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <span>

#include "engine/render/PropertyBlock.h"
#include "engine/render/files/Bitmap.h"

namespace engine {

class Material;
class Mesh;
class RenderTarget;
class Texture;

/// One input of a vertex shader. Its place in the layout is its `layout(location = N)`.
struct VertexAttribute {
    enum class Kind { Float, UnitByte };  // a UnitByte of 255 arrives as 1.0

    Kind Type;
    int Count;
    std::size_t Offset;
};

/// Vertices of the caller's own layout, made anew for every draw.
struct VertexStream {
    template <class Vertex>
    VertexStream(std::span<const VertexAttribute> layout, std::span<const Vertex> vertices)
        : Layout(layout), Stride(sizeof(Vertex)), Bytes(std::as_bytes(vertices)) {}

    std::span<const VertexAttribute> Layout;
    std::size_t Stride;
    std::span<const std::byte> Bytes;
};

/// Each is a macro in the shader, and each mixture a program of its own: a software rasteriser pays for a branch even
/// where it is not taken.
struct ShaderVariant {
    bool Skinned : 1 = false;      // SKINNED
    bool Shadows : 1 = false;      // SHADOWS
    bool SoftShadows : 1 = false;  // SOFT_SHADOWS
    bool Textured : 1 = false;     // TEXTURED, set by the device: the material has a main texture

    bool operator==(const ShaderVariant&) const = default;
};

struct MeshDraw {
    const engine::Mesh& Mesh;
    const engine::Material& Material;
    std::size_t SubMesh = 0;
    glm::mat4 Model;
    const PropertyBlock* Overrides = nullptr;
    std::span<const glm::mat4> Bones;  // from the mesh's space into the world, in place of Model
    ShaderVariant Variant;
    glm::vec3 Center{0};                                          // of the box around it in the world
    float OneSidedFrom = std::numeric_limits<float>::infinity();  // see Renderer
};

/// How the textures of scenery are read.
enum class TextureDetail { Half, Full, Sharp };

struct DrawCounts {
    int DrawCalls = 0;
    std::size_t Triangles = 0;
};

/// The graphics device: all that is ever drawn goes through here. Without a window it is the null device, which takes
/// every call, counts, and reads back the colour that a target was cleared to.
class Graphics {
public:
    static constexpr std::size_t MaxBones = 48;

    static Graphics& Current();

    /// Makes `device` the current one; none brings the null device back.
    static void Install(std::unique_ptr<Graphics> device);

    virtual ~Graphics() = default;

    virtual bool IsNull() const = 0;
    virtual int MaxSamples() const = 0;

    /// True on a machine without a graphics card, where the processors do its work.
    virtual bool IsSoftware() const = 0;

    /// Called before all that a frame draws.
    virtual void BeginPicture() { Counts = {}; }

    /// Where the following calls draw; none is the screen. The whole of it is the viewport, and the scissor is off.
    virtual void SetTarget(RenderTarget* target) = 0;
    RenderTarget* Target() const { return _target; }
    glm::ivec2 TargetSize() const;

    virtual void SetViewport(PixelRect area) = 0;
    virtual void SetScissor(std::optional<PixelRect> area) = 0;

    /// Clears the depth, and the colour too if one is given.
    virtual void Clear(std::optional<Color> color) = 0;

    virtual void Draw(const MeshDraw& draw) = 0;

    /// Triangles by their indices; without indices, every three vertices are one.
    virtual void Draw(const Material& material, const VertexStream& vertices,
                      std::span<const std::uint32_t> indices = {}, const PropertyBlock* overrides = nullptr) = 0;

    /// Draws a picture that nobody sees, so that its shaders are compiled before they are needed. Each call runs
    /// `drawing`, but makes only the next few draws of it; `done` counts them. Returns true when all have been made.
    virtual bool Rehearse(std::size_t& done, const std::function<void()>& drawing) = 0;

    /// Copies the next part of a texture that will soon be needed. Returns whether the device has the whole texture.
    virtual bool Upload(const Texture& texture) = 0;

    /// Copies the colours to a target of the same size, or to the screen, and merges the samples on the way.
    virtual void Copy(RenderTarget& source, RenderTarget* destination) = 0;

    /// Waits for the device and gives what the target holds. The screen is opaque.
    virtual Bitmap ReadPixels() = 0;

    /// Uniforms for every shader: the camera's matrices, the light, the time.
    PropertyBlock Globals;

    TextureDetail SceneryDetail = TextureDetail::Full;

    /// Since the picture of this frame was begun.
    DrawCounts Counts;

protected:
    RenderTarget* _target = nullptr;
};

}  // namespace engine
