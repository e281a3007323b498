/*
 * Makes and deletes an OpenGL name with the calls that fit its kind, which is remembered for the
 * destructor.
 */
#include "engine/render/device/GlObject.h"

#include <epoxy/gl.h>

namespace engine {

GlObject::GlObject(Kind kind, const std::shared_ptr<GlContextToken>& context) : _kind(kind), _context(context) {
    switch (kind) {
        case Kind::Buffer: glGenBuffers(1, &_name); break;
        case Kind::VertexArray: glGenVertexArrays(1, &_name); break;
        case Kind::Texture: glGenTextures(1, &_name); break;
        case Kind::Renderbuffer: glGenRenderbuffers(1, &_name); break;
        case Kind::Framebuffer: glGenFramebuffers(1, &_name); break;
        case Kind::Program: _name = glCreateProgram(); break;
    }
}

GlObject::~GlObject() {
    // With the context gone, the same number may belong to an object of a newer context, and
    // deleting it would destroy that one. It also spares a call when no context is left.
    if (IsLost()) return;

    switch (_kind) {
        case Kind::Buffer: glDeleteBuffers(1, &_name); break;
        case Kind::VertexArray: glDeleteVertexArrays(1, &_name); break;
        case Kind::Texture: glDeleteTextures(1, &_name); break;
        case Kind::Renderbuffer: glDeleteRenderbuffers(1, &_name); break;
        case Kind::Framebuffer: glDeleteFramebuffers(1, &_name); break;
        case Kind::Program: glDeleteProgram(_name); break;
    }
}

}  // namespace engine
