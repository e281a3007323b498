#pragma once

#include <memory>

namespace engine {

/// Stands for the OpenGL context while that lives. Meshes and textures may outlive it, and meet the next one.
struct GlContextToken {};

/// Owns one name of OpenGL. Once its context is gone there is nothing left to delete.
class GlObject {
public:
    enum class Kind { Buffer, VertexArray, Texture, Renderbuffer, Framebuffer, Program };

    GlObject(Kind kind, const std::shared_ptr<GlContextToken>& context);
    ~GlObject();
    GlObject(const GlObject&) = delete;
    GlObject& operator=(const GlObject&) = delete;

    operator unsigned() const { return _name; }
    bool IsLost() const { return _context.expired(); }

private:
    Kind _kind;
    unsigned _name = 0;
    std::weak_ptr<GlContextToken> _context;
};

}  // namespace engine
