#pragma once

#include "engine/render/Shader.h"
#include "engine/render/device/GlObject.h"
#include "engine/render/device/Graphics.h"

struct __GLsync;

namespace engine {

class GlProgram;
struct Sampling;
struct SubMesh;
class Texture;

/// The device for OpenGL 3.3 core. Its context must be current for as long as it lives.
class GlGraphics final : public Graphics {
public:
    GlGraphics();
    ~GlGraphics() override;

    bool IsNull() const override { return false; }
    int MaxSamples() const override { return _maxSamples; }
    bool IsSoftware() const override { return _isSoftware; }

    void BeginPicture() override;
    void SetTarget(RenderTarget* target) override;
    void SetViewport(PixelRect area) override;
    void SetScissor(std::optional<PixelRect> area) override;
    void Clear(std::optional<Color> color) override;
    void Draw(const MeshDraw& draw) override;
    void Draw(const Material& material, const VertexStream& vertices, std::span<const std::uint32_t> indices,
              const PropertyBlock* overrides) override;
    bool Rehearse(std::size_t& done, const std::function<void()>& drawing) override;
    bool Upload(const Texture& texture) override;
    void Copy(RenderTarget& source, RenderTarget* destination) override;
    Bitmap ReadPixels() override;

private:
    /// How far a rehearsal is; see Graphics::Rehearse.
    struct Rehearsal {
        std::size_t First = 0;  // the first draw that no earlier call has made
        std::size_t Next = 0;
        std::size_t Made = 0;
        bool IsEnough = false;

        bool IsOver() const { return First + Made >= Next; }
    };

    /// Whether this draw is left out, because the rehearsal makes only a few draws in each call. Ask this before the
    /// target is made ready: that is needed only for a draw that is made.
    bool IsLeftOut();

    /// The software rasteriser works out the vertices on our thread, and its own threads fill no pixel before a flush.
    /// Handed a picture in parts, both work at once: half as many frames again.
    void KeepRasteriserBusy(std::size_t newTriangles);

    /// The indices to draw of a mesh that is bound.
    SubMesh RunOf(const MeshDraw& draw) const;

    /// Whether this place is so far away that an object there looks the same with its coarse triangles.
    bool HidesDetail(glm::vec3 place) const;

    /// Sets program, uniforms, textures and state.
    GlProgram& Use(const Material& material, const PropertyBlock* overrides, ShaderVariant variant);
    GlProgram& ProgramOf(const Shader& shader, ShaderVariant variant);
    void Apply(const RenderState& state);

    /// Tells how the bound texture is read.
    void SetSampling(const Sampling& sampling, TextureDetail detail) const;

    /// These make the device's copy where it is missing, and bring it up to date.
    unsigned Bind(const Texture& texture);
    void Bind(const Mesh& mesh);
    unsigned FramebufferOf(const RenderTarget* target);

    std::shared_ptr<GlContextToken> _context = std::make_shared<GlContextToken>();
    GlObject _streamLayout{GlObject::Kind::VertexArray, _context};
    GlObject _streamVertices{GlObject::Kind::Buffer, _context};
    GlObject _streamIndices{GlObject::Kind::Buffer, _context};
    std::size_t _streamAttributes = 0;

    std::unique_ptr<Texture> _missingTexture;
    std::optional<RenderState> _state;
    __GLsync* _lastPicture = nullptr;  // passed when it is finished
    std::size_t _unflushedTriangles = 0;
    std::optional<Rehearsal> _rehearsal;
    int _maxSamples = 1;
    float _maxAnisotropy = 1;
    bool _isSoftware = false;
};

}  // namespace engine
