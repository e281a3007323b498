/*
 * Draws meshes, streamed vertices and copies between targets through OpenGL, and keeps the
 * device's copies of meshes, textures, shaders and targets up to date. A draw passes through Use,
 * which picks the program and sets uniforms, textures and render state, then binds its vertices
 * and issues the call. Copies hang on their owners and are made at first use, or again once the
 * context they came from is gone. The render state last set is remembered in _state until
 * SetTarget forgets it. In a rehearsal the same drawing code runs, but IsLeftOut lets only a few
 * draws through in each call.
 */
#include "engine/render/device/GlGraphics.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <glm/gtc/matrix_access.hpp>
#include <utility>

#include "engine/base/Exception.h"
#include "engine/base/Log.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/device/CoarseTriangles.h"
#include "engine/render/device/GlProgram.h"
#include "engine/render/files/PictureFile.h"

namespace engine {
namespace {

using Context = std::shared_ptr<GlContextToken>;
using Kind = GlObject::Kind;

/// As in assets/shaders/Include/Mesh.glsl.
enum MeshInput : GLuint { PositionInput, NormalInput, UvInput, Uv2Input, ColorInput, BonesInput, WeightsInput };

constexpr float SharpAnisotropy = 8;
// KeepRasteriserBusy flushes once this many have gathered: draws of 12,000 and 9,000 triangles
// flush after the second, and the count starts again at 0.
constexpr std::size_t TrianglesPerFlush = 20'000;
constexpr std::size_t DrawsInARehearsal = 3;
// Upload sends whole rows, so one row of the widest level must fit in here. With 4 bytes a pixel,
// a picture 2048 wide has rows of 8192 bytes, and a part holds 512 of them.
constexpr std::size_t BytesInAPart = 4 << 20;    // of a texture
constexpr float CoarseShadowsFrom = 7;           // metres; of something nearer the shadow would show the corners
constexpr GLuint64 LongestWait = 1'000'000'000;  // for a picture, in nanoseconds

// The owner is held weakly, so that a mesh or texture that outlives the device does not keep the
// token alive. An expired owner tells CopyIn that the names in this copy mean nothing any more.
struct GlResource : DeviceCopy::Resource {
    explicit GlResource(Context context) : Owner(context) {}

    std::weak_ptr<GlContextToken> Owner;
};

struct GlMesh : GlResource {
    using GlResource::GlResource;

    // The base is constructed before these members, so Owner is already set when their
    // initialisers lock it.
    GlObject Layout{Kind::VertexArray, Owner.lock()};
    GlObject Vertices{Kind::Buffer, Owner.lock()};
    GlObject Indices{Kind::Buffer, Owner.lock()};

    std::vector<std::uint32_t> Triangles;  // as uploaded; of skinned meshes on a software rasteriser only
    std::vector<SubMesh> Coarse;           // behind them in the buffer
};

// Bind fills it at once, or Upload part by part. Until IsWhole is true again, Bind finishes the
// missing parts before the texture is used.
struct GlTexture : GlResource {
    using GlResource::GlResource;

    GlObject Name{Kind::Texture, Owner.lock()};
    // Empty when the sampling has yet to be set for a detail; Bind then sets it.
    std::optional<TextureDetail> Detail;

    // While the texture comes in parts: the levels, and up to where they are here.
    bool IsWhole = true;
    // Level 0 is the texture's own picture, so level n is found here at n - 1.
    std::vector<Bitmap> Mips;
    std::size_t Level = 0;
    int Row = 0;
};

// The three names are always made, but Samples gets storage only for multisampled colour, and
// Depth only where there is depth without a texture for it. Other attachments are the target's own
// textures.
struct GlTarget : GlResource {
    using GlResource::GlResource;

    GlObject Framebuffer{Kind::Framebuffer, Owner.lock()};
    GlObject Samples{Kind::Renderbuffer, Owner.lock()};
    GlObject Depth{Kind::Renderbuffer, Owner.lock()};
};

struct GlShader : GlResource {
    using GlResource::GlResource;

    // Held by pointer, so that a program handed out by reference stays where it is when the list
    // grows.
    std::vector<std::pair<ShaderVariant, std::unique_ptr<GlProgram>>> Programs;
};

/// The copy that this context holds, and whether it had to be made.
template <class T> std::pair<T&, bool> CopyIn(DeviceCopy& copy, const Context& context) {
    // The cast gives null both for an empty copy and for one of another type. A copy from a lost
    // context is replaced as well, and its GlObjects then delete nothing.
    if (auto* held = dynamic_cast<T*>(copy.Held.get()); held && !held->Owner.expired()) return {*held, false};

    copy.Held = std::make_unique<T>(context);
    return {static_cast<T&>(*copy.Held), true};
}

// While a buffer is bound, OpenGL takes an offset into it in the shape of a pointer.
const void* BufferOffset(std::size_t bytes) {
    return reinterpret_cast<const void*>(bytes);
}

void Switch(GLenum feature, bool isOn) {
    isOn ? glEnable(feature) : glDisable(feature);
}

/// Puts the lists of vertex values one after the other into the bound buffer, and tells the bound layout.
void UploadVertices(const MeshData& data) {
    std::vector<std::byte> bytes;
    const auto add = [&]<class T>(const std::vector<T>& values, MeshInput input, GLint count, GLenum type,
                                  std::size_t member = 0) {
        // A list counts only if it has one value for each position. Otherwise its input is
        // switched off, and the shader reads the same constant for all vertices.
        if (values.size() != data.Positions.size()) return glDisableVertexAttribArray(input);

        // Colours are scaled, so 255 arrives as 1.0; bone numbers are not, so 7 arrives as 7.0.
        const bool isShare = input == ColorInput;
        glEnableVertexAttribArray(input);
        // The offset is taken before the list is added. After 100 positions of 12 bytes the
        // normals start at byte 1200.
        glVertexAttribPointer(input, count, type, isShare, sizeof(T), BufferOffset(bytes.size() + member));
        const auto added = std::as_bytes(std::span(values));
        bytes.insert(bytes.end(), added.begin(), added.end());
    };
    add(data.Positions, PositionInput, 3, GL_FLOAT);
    add(data.Normals, NormalInput, 3, GL_FLOAT);
    add(data.Uvs, UvInput, 2, GL_FLOAT);
    add(data.Uvs2, Uv2Input, 2, GL_FLOAT);
    add(data.Colors, ColorInput, 4, GL_UNSIGNED_BYTE);
    // Both inputs step by a whole BoneWeight and differ in the member they start at.
    add(data.BoneWeights, BonesInput, 4, GL_UNSIGNED_BYTE, offsetof(BoneWeight, Bones));
    add(data.BoneWeights, WeightsInput, 4, GL_FLOAT, offsetof(BoneWeight, Weights));
    // The layout has noted the buffer, not its storage, so the bytes may come after the pointers
    // into them.
    glBufferData(GL_ARRAY_BUFFER, std::ssize(bytes), bytes.data(), GL_STATIC_DRAW);
}

GLenum ChannelsOf(const Bitmap& pixels) {
    return pixels.Format == PixelFormat::R8 ? GL_RED : GL_RGBA;
}

// Without bytes it only makes room for the level, which Upload relies on before it sends the first
// part.
void UploadLevel(int level, const Bitmap& pixels) {
    glTexImage2D(GL_TEXTURE_2D, level, pixels.Format == PixelFormat::R8 ? GL_R8 : GL_RGBA8, pixels.Width, pixels.Height,
                 0, ChannelsOf(pixels), GL_UNSIGNED_BYTE, pixels.Bytes.empty() ? nullptr : pixels.Bytes.data());
}

/// From those that came with the picture, or by the device.
void MakeMips(const Sampling& sampling, std::span<const Bitmap> ready) {
    // Without this limit OpenGL expects levels down to a single pixel, and takes a texture with
    // fewer as incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, sampling.MipLevels);
    if (sampling.MipLevels > 0 && ready.empty()) return glGenerateMipmap(GL_TEXTURE_2D);
    for (int level = 1; const Bitmap& pixels : ready) {
        // Spare levels are dropped: with MipLevels 3 and five ready ones, levels 1 to 3 are
        // uploaded.
        if (level > sampling.MipLevels) break;
        UploadLevel(level++, pixels);
    }
}

void AttachRenderbuffer(GLuint buffer, GLenum attachment, GLenum storage, const RenderTargetFormat& format) {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    // A sample count of 0 asks for plain storage, so a format with one sample gets no
    // multisampling.
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, format.Samples > 1 ? format.Samples : 0, storage, format.Size.x,
                                     format.Size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
}

/// Turns the bound texture into the depth of the bound framebuffer.
void AttachDepthTexture(GLuint texture, GLint storage, glm::ivec2 size) {
    // This replaces the storage that Bind gave level 0, so the texture has to be bound before and
    // not uploaded again afterwards.
    glTexImage2D(GL_TEXTURE_2D, 0, storage, size.x, size.y, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, nullptr);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
}

void AttachShadowMap(GLuint texture, GLint storage, glm::ivec2 size) {
    AttachDepthTexture(texture, storage, size);
    // Lets a shadow sampler compare a depth with the map and return the result instead of the
    // stored depth.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    // There is no colour attachment; a framebuffer that still named one for drawing or reading
    // would be incomplete.
    glDrawBuffer(GL_NONE);
    glReadBuffer(GL_NONE);
}

float DistanceFromEye(glm::vec3 place, const PropertyBlock& globals) {
    static const PropertyId eyeId = "_Eye";
    return glm::distance(place, glm::vec3(globals.GetVector(eyeId)));
}

}  // namespace

// The magenta pixel stands in wherever a shader asks for a texture that nobody has set.
GlGraphics::GlGraphics() : _missingTexture(std::make_unique<Texture>(Bitmap::Filled(1, 1, {255, 0, 255}))) {
    const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    _isSoftware = name.starts_with("llvmpipe") || name.starts_with("softpipe");
    glGetIntegerv(GL_MAX_SAMPLES, &_maxSamples);
    // The software rasteriser has it too, but takes many seconds to compile the shaders for it.
    if (!_isSoftware && epoxy_has_gl_extension("GL_EXT_texture_filter_anisotropic")) {
        // A device that offers 16 is held to 8. Where this is skipped the value stays 1, and
        // SetSampling then leaves anisotropy alone.
        glGetFloatv(GL_MAX_TEXTURE_MAX_ANISOTROPY_EXT, &_maxAnisotropy);
        _maxAnisotropy = std::min(_maxAnisotropy, SharpAnisotropy);
    }
    // Clockwise triangles face the viewer here, the reverse of OpenGL's default; CullMode::Back
    // depends on it.
    glFrontFace(GL_CW);
    glDepthFunc(GL_LEQUAL);
    // Pulls triangles towards the viewer, but only while Apply has the offset switched on for the
    // Marker queue.
    glPolygonOffset(-1, -2);
    glDisable(GL_DITHER);
    // Bitmap rows follow each other without padding. With the default of 4, a one-channel row of 3
    // pixels would be read as 4 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
}

// It stands here because the header only declares Texture, and unique_ptr needs the whole type to
// delete it. The token is the first member and so goes last, while the stream objects and the
// missing texture still need it to delete their names.
GlGraphics::~GlGraphics() = default;

void GlGraphics::BeginPicture() {
    Graphics::BeginPicture();
    if (!_isSoftware) return;

    // Without a display to wait for, the processors' queue would grow to hundreds of megabytes of pictures.
    const GLsync pictureBefore = std::exchange(_lastPicture, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
    // The first picture has none before it to wait for.
    if (!pictureBefore) return;
    // The fence was set when the previous picture began, so that picture itself may still be in
    // the works, but nothing older. The flush bit makes sure the fence gets to the rasteriser.
    // After a second we go on regardless.
    glClientWaitSync(pictureBefore, GL_SYNC_FLUSH_COMMANDS_BIT, LongestWait);
    glDeleteSync(pictureBefore);
}

void GlGraphics::SetTarget(RenderTarget* target) {
    _target = target;
    _unflushedTriangles = 0;
    _state.reset();          // the developer overlay draws past us
    if (_rehearsal) return;  // see IsLeftOut
    glBindFramebuffer(GL_FRAMEBUFFER, FramebufferOf(target));
    // Viewport and scissor outlive a change of framebuffer, so each target starts with its full
    // area and no scissor.
    SetViewport({0, 0, TargetSize().x, TargetSize().y});
    SetScissor(std::nullopt);
}

void GlGraphics::SetViewport(PixelRect area) {
    glViewport(area.X, area.Y, area.Width, area.Height);
}

void GlGraphics::SetScissor(std::optional<PixelRect> area) {
    Switch(GL_SCISSOR_TEST, area.has_value());
    // OpenGL refuses a negative size and would keep the old rectangle; 0 lets nothing through.
    if (area) glScissor(area->X, area->Y, std::max(area->Width, 0), std::max(area->Height, 0));
}

void GlGraphics::Clear(std::optional<Color> color) {
    if (_rehearsal) return;

    // glClear obeys the depth mask, which an earlier draw may have switched off.
    Apply({});
    if (color) glClearColor(color->r, color->g, color->b, color->a);
    glClear(GL_DEPTH_BUFFER_BIT | (color ? GL_COLOR_BUFFER_BIT : 0));
}

void GlGraphics::Draw(const MeshDraw& draw) {
    // The empty run is tested first, so that it does not count as a draw in a rehearsal.
    if (draw.Mesh.SubMeshAt(draw.SubMesh).IndexCount == 0 || IsLeftOut()) return;

    Use(draw.Material, draw.Overrides, draw.Variant).SetPlacement(draw.Model, draw.Bones);
    // This must follow Use, which applies the shader's own state and would undo the culling. The
    // next draw's Use puts that state back.
    if (_isSoftware && DistanceFromEye(draw.Center, Globals) > draw.OneSidedFrom) {
        RenderState oneSided = draw.Material.Shader().State();
        oneSided.Cull = CullMode::Back;
        Apply(oneSided);
    }
    Bind(draw.Mesh);
    // RunOf reads the copy that Bind has just made or updated, so it cannot come earlier.
    const SubMesh run = RunOf(draw);
    glDrawRangeElements(GL_TRIANGLES, 0, draw.Mesh.VertexCount() - 1, run.IndexCount, GL_UNSIGNED_INT,
                        BufferOffset(run.FirstIndex * sizeof(std::uint32_t)));
    ++Counts.DrawCalls;
    Counts.Triangles += run.IndexCount / 3;
    if (_isSoftware) KeepRasteriserBusy(run.IndexCount / 3);
}

void GlGraphics::Draw(const Material& material, const VertexStream& vertices, std::span<const std::uint32_t> indices,
                      const PropertyBlock* overrides) {
    if (IsLeftOut()) return;

    Use(material, overrides, {}).SetPlacement(glm::mat4(1), {});
    glBindVertexArray(_streamLayout);
    glBindBuffer(GL_ARRAY_BUFFER, _streamVertices);
    glBufferData(GL_ARRAY_BUFFER, std::ssize(vertices.Bytes), vertices.Bytes.data(), GL_STREAM_DRAW);

    while (_streamAttributes > 0) glDisableVertexAttribArray(--_streamAttributes);
    // The inputs of the previous stream were switched off above, since this one may have fewer.
    // Each attribute's place in the layout is its location in the shader.
    for (const VertexAttribute& attribute : vertices.Layout) {
        // Attributes that are not floats are sent as bytes and scaled, so 255 becomes 1.0.
        const bool isFloat = attribute.Type == VertexAttribute::Kind::Float;
        glVertexAttribPointer(_streamAttributes, attribute.Count, isFloat ? GL_FLOAT : GL_UNSIGNED_BYTE, !isFloat,
                              vertices.Stride, BufferOffset(attribute.Offset));
        glEnableVertexAttribArray(_streamAttributes++);
    }

    // Without indices each three vertices in a row make a triangle: 192 bytes with a stride of 32
    // are 6 corners, 2 triangles.
    const std::size_t corners = indices.empty() ? vertices.Bytes.size() / vertices.Stride : indices.size();
    if (indices.empty()) {
        glDrawArrays(GL_TRIANGLES, 0, corners);
    } else {
        // The vertex array keeps the index buffer binding, so _streamLayout must be bound by now,
        // or another layout would lose its indices.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _streamIndices);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size_bytes(), indices.data(), GL_STREAM_DRAW);
        glDrawElements(GL_TRIANGLES, corners, GL_UNSIGNED_INT, nullptr);
    }
    ++Counts.DrawCalls;
    Counts.Triangles += corners / 3;
}

// The drawing must issue the same draws in the same order each time, for done only counts them.
// With 7 plain draws the calls make 3, 3 and 1; the third finds 6 + 1 >= 7 and returns true. The
// counters are put back, so a rehearsal does not show in them.
bool GlGraphics::Rehearse(std::size_t& done, const std::function<void()>& drawing) {
    const DrawCounts counts = Counts;
    _rehearsal = {.First = done};
    Guarded(drawing);
    const Rehearsal rehearsal = *std::exchange(_rehearsal, std::nullopt);
    Counts = counts;
    done += rehearsal.Made;
    return rehearsal.IsOver();
}

bool GlGraphics::IsLeftOut() {
    if (!_rehearsal) return false;

    // Next grows on each draw, also once there is enough, so that at the end it holds the number
    // of all draws for IsOver.
    if (_rehearsal->Next++ < _rehearsal->First || _rehearsal->IsEnough) return true;

    // Asked before FramebufferOf, which makes the missing copy. Making a target is work enough for
    // one call.
    const bool isNewTarget = _target && !_target->_deviceCopy.Held;
    glBindFramebuffer(GL_FRAMEBUFFER, FramebufferOf(_target));
    _rehearsal->IsEnough = ++_rehearsal->Made == DrawsInARehearsal || isNewTarget;
    return false;
}

// Returns true once the whole texture is on the device, and otherwise wants to be called again.
// Each call sends at most BytesInAPart.
bool GlGraphics::Upload(const Texture& texture) {
    // Our own share of the file, taken before Pixels() is called, keeps it at hand for
    // TakeMipLevels whatever becomes of _awaited.
    const std::shared_ptr<PictureFile> file = texture._awaited;
    const Bitmap& pixels = texture.Pixels();
    const auto [copy, isNew] = CopyIn<GlTexture>(texture._deviceCopy, _context);
    if (!isNew && copy.IsWhole) return true;
    if (isNew && !file) {
        // The empty copy made just above has to go, or Bind would take it for a finished one and
        // send no pixels.
        texture._deviceCopy.Held.reset();
        Bind(texture);
        return true;
    }

    glBindTexture(GL_TEXTURE_2D, copy.Name);
    if (isNew) {
        copy.IsWhole = false;
        copy.Mips = file->TakeMipLevels();
        copy.Mips.resize(std::min<std::size_t>(copy.Mips.size(), texture.Sampling().MipLevels));
        SetSampling(texture.Sampling(), TextureDetail::Full);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, static_cast<GLint>(copy.Mips.size()));
        // Bitmaps without bytes make room for all levels first; the loop below then fills them.
        UploadLevel(0, {pixels.Width, pixels.Height, pixels.Format});
        for (int level = 1; const Bitmap& mip : copy.Mips) UploadLevel(level++, {mip.Width, mip.Height, mip.Format});
    }

    // Level and Row live in the copy, so the next call goes on where this one stopped. At 4 bytes
    // a pixel, a 2048 x 2048 picture needs four calls for level 0 and a fifth for level 1; the
    // smaller levels fit together in a sixth.
    for (std::size_t left = BytesInAPart; copy.Level <= copy.Mips.size(); ++copy.Level, copy.Row = 0) {
        const Bitmap& level = copy.Level == 0 ? pixels : copy.Mips[copy.Level - 1];
        const std::size_t rowSize = level.Width * level.PixelSize();
        const int rows = std::min<int>(level.Height - copy.Row, left / rowSize);
        glTexSubImage2D(GL_TEXTURE_2D, copy.Level, 0, copy.Row, level.Width, rows, ChannelsOf(level), GL_UNSIGNED_BYTE,
                        &level.Bytes[copy.Row * rowSize]);
        left -= rows * rowSize;
        copy.Row += rows;
        if (copy.Row < level.Height) return false;
    }
    copy.IsWhole = true;
    copy.Mips.clear();
    // Assigning a new vector gives the memory back, which clear() would not.
    if (texture.Sampling().IsScenery) texture._pixels.Bytes = std::vector<std::uint8_t>();
    return true;
}

void GlGraphics::Copy(RenderTarget& source, RenderTarget* destination) {
    // Even when the copy is left out the target changes, so that later draws are rehearsed on the
    // right one.
    if (IsLeftOut()) return SetTarget(destination);

    // Fetched before SetTarget, because making a framebuffer binds it and would displace the
    // destination.
    const GLuint from = FramebufferOf(&source);
    SetTarget(destination);
    // SetTarget bound the destination for reading and drawing; only the reading side moves to the
    // source.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    const glm::ivec2 size = source.Size();
    // OpenGL copies depth only between equal formats, and the window gets none.
    const bool withDepth =
        destination && destination->DepthTexture() && destination->Format().DepthBits == source.Format().DepthBits;
    if (withDepth) Apply({});  // some drivers copy no depth while its writing is off
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y,
                      GL_COLOR_BUFFER_BIT | (withDepth ? GL_DEPTH_BUFFER_BIT : 0), GL_NEAREST);
    // Binds the destination for reading too, so that ReadPixels sees it, and forgets the state set
    // for the copy.
    SetTarget(destination);
}

Bitmap GlGraphics::ReadPixels() {
    Bitmap pixels = Bitmap::Blank(TargetSize().x, TargetSize().y);
    glReadPixels(0, 0, pixels.Width, pixels.Height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.Bytes.data());
    // The window's alpha means nothing for a picture, so it is made opaque; a render target keeps
    // its own.
    if (!_target) {
        for (std::size_t alpha = 3; alpha < pixels.Bytes.size(); alpha += 4) pixels.Bytes[alpha] = 255;
    }
    return pixels;
}

SubMesh GlGraphics::RunOf(const MeshDraw& draw) const {
    // The cast holds only after Bind(draw.Mesh), which guarantees a GlMesh here.
    const auto& copy = static_cast<const GlMesh&>(*draw.Mesh._deviceCopy.Held);
    const bool isCoarse = !copy.Coarse.empty() && HidesDetail(draw.Center);
    return isCoarse ? copy.Coarse.at(draw.SubMesh) : draw.Mesh.SubMeshAt(draw.SubMesh);
}

bool GlGraphics::HidesDetail(glm::vec3 place) const {
    // A target without colour takes only depth, so it is a shadow map.
    const bool isShadowMap = _target && !_target->Format().Color;
    if (isShadowMap) return DistanceFromEye(place, Globals) > CoarseShadowsFrom;

    static const PropertyId viewProjectionId = "_ViewProjection";
    // The length of row 1 is the cotangent of half the vertical view angle. At 60 degrees and 1080
    // rows a pixel covers 2 / (1.732 * 1080) = 0.00107 metres at a distance of one metre, so a
    // cell of 0.025 gets smaller than a pixel from about 23 metres on.
    const glm::mat4 viewProjection = Globals.GetMatrix(viewProjectionId);
    const float pixelAtOneMetre =
        2 / (glm::length(glm::vec3(glm::row(viewProjection, 1))) * static_cast<float>(TargetSize().y));
    // Row 3 yields the depth along the view. It is negative behind the eye, where the fine
    // triangles are kept.
    const float distance = glm::dot(glm::row(viewProjection, 3), glm::vec4(place, 1));
    return distance * pixelAtOneMetre > CoarseTriangles::CellSize;
}

void GlGraphics::KeepRasteriserBusy(std::size_t newTriangles) {
    _unflushedTriangles += newTriangles;
    if (_unflushedTriangles < TrianglesPerFlush) return;

    _unflushedTriangles = 0;
    glFlush();
}

GlProgram& GlGraphics::Use(const Material& material, const PropertyBlock* overrides, ShaderVariant variant) {
    const std::array<const PropertyBlock*, 3> sources{overrides, &material, &Globals};
    const auto textureOf = [&](PropertyId id) {
        const auto* texture = GlProgram::Find<std::shared_ptr<const Texture>>(sources, id);
        return texture ? texture->get() : nullptr;
    };

    // Decided here whatever the caller passed, so that the variant fits the textures that are
    // really set.
    variant.Textured = textureOf(Material::MainTexture) != nullptr;
    GlProgram& program = ProgramOf(material.Shader(), variant);
    program.Use(sources);
    // ListUniforms gave the samplers the units 0, 1, 2 and so on in this same order; both have to
    // count alike.
    for (GLenum unit = GL_TEXTURE0; const PropertyId id : program.Samplers()) {
        const Texture* texture = textureOf(id);
        if (!texture) Log::Once(LogLevel::Error, "Shader " + material.ShaderName() + " lacks the texture " + id.Name());
        glActiveTexture(unit++);
        Bind(texture ? *texture : *_missingTexture);
    }
    Apply(material.Shader().State());
    return program;
}

GlProgram& GlGraphics::ProgramOf(const Shader& shader, ShaderVariant variant) {
    if (!shader.ReadsShadows()) variant.Shadows = variant.SoftShadows = false;  // else it is compiled twice to the same

    auto& programs = CopyIn<GlShader>(shader._deviceCopy, _context).first.Programs;
    for (const auto& [known, program] : programs) {
        if (known == variant) return *program;
    }

    if (_rehearsal) _rehearsal->IsEnough = true;  // compiling one takes long enough for a frame
    std::unique_ptr<GlProgram> program;
    // A shader that fails to build draws in magenta. The replacement is stored under the same
    // variant, so the failing compilation is not tried again at each draw.
    if (!Guarded([&] { program = std::make_unique<GlProgram>(shader, variant, _context); })) {
        program = std::make_unique<GlProgram>(*Shader::Magenta(), variant, _context);
    }
    return *programs.emplace_back(variant, std::move(program)).second;
}

void GlGraphics::Apply(const RenderState& state) {
    // After SetTarget _state is empty and equals nothing, so the first state is set in full.
    if (state == _state) return;
    _state = state;

    Switch(GL_CULL_FACE, state.Cull == CullMode::Back);
    Switch(GL_DEPTH_TEST, state.Depth != DepthMode::Off);
    // Other modes than Write and Off test against the depth but leave it as it is.
    glDepthMask(state.Depth == DepthMode::Write);
    Switch(GL_POLYGON_OFFSET_FILL, state.Queue == RenderQueue::Marker);
    Switch(GL_BLEND, state.Blend != BlendMode::Off);
    switch (state.Blend) {
        case BlendMode::Off: break;
        case BlendMode::Alpha:
            // Alpha gets factors of its own so that coverage adds up: 0.5 over 0.5 gives 0.5 + 0.5
            // * 0.5 = 0.75, where the colour factors would give 0.5.
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
            break;
        case BlendMode::Premultiplied: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
        // Add and Multiply change the colour and leave the target's alpha alone.
        case BlendMode::Add: glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE); break;
        case BlendMode::Multiply: glBlendFuncSeparate(GL_DST_COLOR, GL_ZERO, GL_ZERO, GL_ONE); break;
    }
}

void GlGraphics::SetSampling(const Sampling& sampling, TextureDetail detail) const {
    const GLint filter = sampling.Filter == TextureFilter::Linear ? GL_LINEAR : GL_NEAREST;
    // Nobody sees in scenery whether two mip levels are blended, but the processors need 8 % longer for a picture.
    const bool blendsMips = detail != TextureDetail::Half && !(_isSoftware && sampling.IsScenery);
    const GLint mipFilter = blendsMips ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR_MIPMAP_NEAREST;
    const GLint wrap = sampling.Wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    const bool hasMips = sampling.MipLevels > 0;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    // A filter that reads mip levels is chosen only where the texture has some.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasMips ? mipFilter : filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    // More than 1 also means that the extension is there. Writing 1 switches anisotropy off again
    // when the detail is no longer Sharp.
    if (hasMips && _maxAnisotropy > 1) {
        glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_MAX_ANISOTROPY_EXT,
                        detail == TextureDetail::Sharp ? _maxAnisotropy : 1);
    }
}

unsigned GlGraphics::Bind(const Texture& texture) {
    const auto [copy, isNew] = CopyIn<GlTexture>(texture._deviceCopy, _context);
    while (!copy.IsWhole) Upload(texture);

    const std::shared_ptr<PictureFile> file = texture._awaited;
    const Bitmap& pixels = texture.Pixels();
    glBindTexture(GL_TEXTURE_2D, copy.Name);

    const int firstRow = texture._firstChangedRow;
    // Setting the end to 0 marks the rows as sent. First row 10 and end 14 make 4 rows; with
    // nothing changed the result is 0 or less.
    const int changedRows = std::exchange(texture._endOfChangedRows, 0) - firstRow;
    if (isNew) {
        // Told before the pixels come, the driver makes room for the mip levels at once instead of moving them later.
        SetSampling(texture.Sampling(), TextureDetail::Full);
        UploadLevel(0, pixels);
    } else if (changedRows > 0) {
        const std::size_t start = static_cast<std::size_t>(firstRow) * pixels.Width * pixels.PixelSize();
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, firstRow, pixels.Width, changedRows, ChannelsOf(pixels), GL_UNSIGNED_BYTE,
                        &pixels.Bytes[start]);
    }
    // Mip levels are made from level 0, so they have to follow each change of it.
    if (isNew || changedRows > 0) {
        MakeMips(texture.Sampling(), file ? file->TakeMipLevels() : std::vector<Bitmap>());
        // Forces the sampling to be set below, for scenery perhaps with another detail than the
        // Full used above.
        copy.Detail.reset();
        if (texture.Sampling().IsScenery) texture._pixels.Bytes = std::vector<std::uint8_t>();
    }

    const TextureDetail detail = texture.Sampling().IsScenery ? SceneryDetail : TextureDetail::Full;
    // The parameters stay with the texture, so they are sent only when the detail differs from the
    // last one.
    if (std::exchange(copy.Detail, detail) != detail) SetSampling(texture.Sampling(), detail);
    return copy.Name;
}

void GlGraphics::Bind(const Mesh& mesh) {
    const auto [copy, isNew] = CopyIn<GlMesh>(mesh._deviceCopy, _context);
    const MeshData& data = mesh.Data();
    glBindVertexArray(copy.Layout);
    // This white belongs to the context and not to the layout, so it is set at each bind.
    if (data.Colors.empty()) glVertexAttrib4f(ColorInput, 1, 1, 1, 1);
    // The mesh may have been uploaded in an earlier context, so its flag alone is not enough.
    if (mesh._isUploaded && !isNew) return;

    glBindBuffer(GL_ARRAY_BUFFER, copy.Vertices);
    UploadVertices(data);
    mesh._isUploaded = true;
    const bool hasCoarse = _isSoftware && !data.BoneWeights.empty();
    if (hasCoarse && !isNew && copy.Triangles == data.Indices) return;  // a face that moves keeps its triangles

    std::vector<std::uint32_t> indices = data.Indices;
    if (hasCoarse) {
        CoarseTriangles coarse = CoarseTriangles::Of(mesh);
        // The coarse indices go behind the fine ones: after 3000 of those, a run that starts at 0
        // starts at 3000. This has to happen before the insertion, while size() still counts only
        // the fine ones.
        for (SubMesh& run : coarse.SubMeshes) run.FirstIndex += indices.size();
        indices.insert(indices.end(), coarse.Indices.begin(), coarse.Indices.end());
        copy.Triangles = data.Indices;
        copy.Coarse = std::move(coarse.SubMeshes);
    }
    // The binding is stored in the layout bound above.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, copy.Indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(indices).size_bytes(), indices.data(), GL_STATIC_DRAW);
}

unsigned GlGraphics::FramebufferOf(const RenderTarget* target) {
    // Name 0 is the window's own framebuffer.
    if (!target) return 0;

    const auto [copy, isNew] = CopyIn<GlTarget>(target->_deviceCopy, _context);
    // It is returned unbound, while a new one has been bound on the way, so callers bind the
    // result themselves.
    if (!isNew) return copy.Framebuffer;

    const RenderTargetFormat& format = target->Format();
    const GLenum depthStorage = format.DepthBits == 16 ? GL_DEPTH_COMPONENT16 : GL_DEPTH_COMPONENT24;
    glBindFramebuffer(GL_FRAMEBUFFER, copy.Framebuffer);
    if (!format.Color) {
        // Bind runs as an argument, so the texture is bound when AttachShadowMap changes its
        // storage and parameters.
        AttachShadowMap(Bind(*target->Texture()), depthStorage, format.Size);
    } else if (format.Samples > 1) {
        AttachRenderbuffer(copy.Samples, GL_COLOR_ATTACHMENT0, GL_RGBA8, format);
    } else {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, Bind(*target->Texture()), 0);
    }
    // Depth that shaders are to read goes into a texture, other depth into a renderbuffer. A
    // target without colour has its depth already.
    if (target->DepthTexture()) {
        AttachDepthTexture(Bind(*target->DepthTexture()), depthStorage, format.Size);
    } else if (format.Color && format.DepthBits > 0) {
        AttachRenderbuffer(copy.Depth, GL_DEPTH_ATTACHMENT, depthStorage, format);
    }

    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        Log::Once(LogLevel::Error, "The graphics device cannot make a render target of this format");
    }
    return copy.Framebuffer;
}

}  // namespace engine
