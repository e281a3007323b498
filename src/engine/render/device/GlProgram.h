#pragma once

#include <span>
#include <vector>

#include "engine/render/device/GlObject.h"
#include "engine/render/device/Graphics.h"

namespace engine {

class Shader;

/// One variant of a shader, compiled, with the list of its uniforms.
class GlProgram {
public:
    /// Where values are looked for; the first that has one counts, and empty places are passed over.
    using Sources = std::span<const PropertyBlock* const>;

    /// Throws with the compiler's message.
    GlProgram(const Shader& shader, ShaderVariant variant, const std::shared_ptr<GlContextToken>& context);

    /// Makes it the current program and sets every uniform but the textures.
    void Use(Sources sources);

    /// Sets where the mesh stands. To be called after Use.
    void SetPlacement(const glm::mat4& model, std::span<const glm::mat4> bones) const;

    /// The samplers, by their texture unit.
    std::span<const PropertyId> Samplers() const { return _samplers; }

    template <class T> static const T* Find(Sources sources, PropertyId id) {
        for (const PropertyBlock* source : sources) {
            if (const T* value = source ? std::get_if<T>(source->Find(id)) : nullptr) return value;
        }
        return nullptr;
    }

private:
    template <class T> struct Uniform {
        PropertyId Id;
        int Location;
        unsigned Type;
        T Declared;
        T Present;

        /// Whether the program must be told.
        bool Follow(Sources sources);
    };

    void ListUniforms();

    GlObject _program;
    std::vector<Uniform<glm::vec4>> _vectors;
    std::vector<Uniform<glm::mat4>> _matrices;
    std::vector<PropertyId> _samplers;
    int _model = -1;
    int _bones = -1;
};

}  // namespace engine
