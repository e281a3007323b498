/*
 * Builds a program from one shader source and sets its uniforms. The constructor compiles both
 * stages, links them and lists the active uniforms with the values they start with. Use then looks
 * each one up in the property blocks and sends only what has changed; SetPlacement sets the model
 * and bone matrices, and has to come after Use, as it writes to the current program.
 */
#include "engine/render/device/GlProgram.h"

#include <epoxy/gl.h>

#include <array>
#include <glm/gtc/type_ptr.hpp>

#include "engine/base/Exception.h"
#include "engine/render/Shader.h"

namespace engine {
namespace {

using Message = std::array<char, 2048>;

// The version has to be the first line, so the shader's source must not bring its own. Both stages
// share that source and find their part by VERTEX or FRAGMENT.
std::string Preamble(GLenum stage, ShaderVariant variant) {
    std::string text = "#version 330 core\n#define MAX_BONES " + std::to_string(Graphics::MaxBones) + '\n';
    text += stage == GL_VERTEX_SHADER ? "#define VERTEX\n" : "#define FRAGMENT\n";
    if (variant.Skinned) text += "#define SKINNED\n";
    if (variant.Shadows) text += "#define SHADOWS\n";
    if (variant.SoftShadows) text += "#define SOFT_SHADOWS\n";
    if (variant.Textured) text += "#define TEXTURED\n";
    return text;
}

void AttachStage(GLuint program, GLenum stage, const Shader& shader, ShaderVariant variant) {
    const std::string source = Preamble(stage, variant) + shader.Source();
    const char* text = source.c_str();
    const GLuint compiled = glCreateShader(stage);
    glShaderSource(compiled, 1, &text, nullptr);
    glCompileShader(compiled);
    glAttachShader(program, compiled);
    glDeleteShader(compiled);  // it lives as long as the program holds it

    GLint isGood = GL_FALSE;
    glGetShaderiv(compiled, GL_COMPILE_STATUS, &isGood);
    if (isGood) return;

    Message message{};
    glGetShaderInfoLog(compiled, message.size(), nullptr, message.data());
    // When this leaves the constructor, _program is already complete and deletes the program, and
    // the attached shader with it.
    throw Exception("Shader " + shader.Name() + " does not compile: " + message.data());
}

// Reads what the linked program holds before anyone sets it, which is the initial value written in
// the shader.
template <class T> T DeclaredValue(GLuint program, GLint location) {
    T value;
    glGetUniformfv(program, location, glm::value_ptr(value));
    return value;
}

}  // namespace

// Present mirrors what the program holds, and true means that it must be sent. Where no source has
// the property the declared value returns, so that nothing stays behind from the material before.
template <class T> bool GlProgram::Uniform<T>::Follow(Sources sources) {
    const T* found = Find<T>(sources, Id);
    const T& wanted = found ? *found : Declared;
    if (wanted == Present) return false;

    Present = wanted;
    return true;
}

GlProgram::GlProgram(const Shader& shader, ShaderVariant variant, const std::shared_ptr<GlContextToken>& context)
    : _program(GlObject::Kind::Program, context) {
    AttachStage(_program, GL_VERTEX_SHADER, shader, variant);
    AttachStage(_program, GL_FRAGMENT_SHADER, shader, variant);
    glLinkProgram(_program);

    GLint isGood = GL_FALSE;
    glGetProgramiv(_program, GL_LINK_STATUS, &isGood);
    if (!isGood) {
        Message message{};
        glGetProgramInfoLog(_program, message.size(), nullptr, message.data());
        throw Exception("Shader " + shader.Name() + " does not link: " + message.data());
    }
    ListUniforms();
}

void GlProgram::ListUniforms() {
    // glUniform1i below acts on the current program.
    glUseProgram(_program);
    _model = glGetUniformLocation(_program, "_Model");
    _bones = glGetUniformLocation(_program, "_Bones");

    GLint count = 0;
    glGetProgramiv(_program, GL_ACTIVE_UNIFORMS, &count);
    for (GLint index = 0; index < count; ++index) {
        std::array<char, 128> name{};
        GLint length = 0;
        GLenum type = 0;
        glGetActiveUniform(_program, index, name.size(), nullptr, &length, &type, name.data());
        const GLint location = glGetUniformLocation(_program, name.data());
        // An array is listed as _Bones[0], which has the same location as _Bones; comparing names
        // would miss it.
        if (location == _model || location == _bones) continue;

        if (type == GL_SAMPLER_2D || type == GL_SAMPLER_2D_SHADOW) {
            // The size before the addition is the unit: the first sampler reads unit 0, the second
            // unit 1.
            glUniform1i(location, static_cast<GLint>(_samplers.size()));
            _samplers.emplace_back(name.data());
        } else if (type == GL_FLOAT_MAT4) {
            const auto value = DeclaredValue<glm::mat4>(_program, location);
            // The value goes in twice, as the declared and as the present one, since the program
            // holds it already.
            _matrices.push_back({name.data(), location, type, value, value});
        } else if (type == GL_FLOAT || type == GL_FLOAT_VEC2 || type == GL_FLOAT_VEC3 || type == GL_FLOAT_VEC4) {
            const auto value = DeclaredValue<glm::vec4>(_program, location);
            _vectors.push_back({name.data(), location, type, value, value});
        } else {
            throw Exception(std::string("No material can set a uniform like ") + name.data());
        }
    }
}

void GlProgram::Use(Sources sources) {
    // A program keeps its uniforms while others are in use, so comparing with Present is enough.
    glUseProgram(_program);
    for (auto& uniform : _matrices) {
        if (uniform.Follow(sources)) glUniformMatrix4fv(uniform.Location, 1, GL_FALSE, glm::value_ptr(uniform.Present));
    }
    for (auto& uniform : _vectors) {
        if (!uniform.Follow(sources)) continue;

        const float* numbers = glm::value_ptr(uniform.Present);
        switch (uniform.Type) {
            case GL_FLOAT: glUniform1fv(uniform.Location, 1, numbers); break;
            case GL_FLOAT_VEC2: glUniform2fv(uniform.Location, 1, numbers); break;
            case GL_FLOAT_VEC3: glUniform3fv(uniform.Location, 1, numbers); break;
            default: glUniform4fv(uniform.Location, 1, numbers); break;
        }
    }
}

void GlProgram::SetPlacement(const glm::mat4& model, std::span<const glm::mat4> bones) const {
    // The location is -1 where the shader does not use the uniform. Without bones the earlier
    // matrices stay, and front() is not called on an empty span.
    if (_model >= 0) glUniformMatrix4fv(_model, 1, GL_FALSE, glm::value_ptr(model));
    if (_bones >= 0 && !bones.empty()) {
        glUniformMatrix4fv(_bones, static_cast<GLsizei>(bones.size()), GL_FALSE, glm::value_ptr(bones.front()));
    }
}

}  // namespace engine
