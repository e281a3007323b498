#pragma once

#include "engine/render/PropertyBlock.h"
#include "engine/render/Shader.h"

namespace engine {

/// A shader with values for its uniforms. Renderers share one through a shared_ptr until they write to it.
class Material : public PropertyBlock {
public:
    static inline const PropertyId MainColor = "_Color";
    static inline const PropertyId MainTexture = "_MainTex";

    explicit Material(std::string_view shaderName) : _shaderName(shaderName) {}

    const std::string& ShaderName() const { return _shaderName; }

    /// Read from the assets when it is first needed.
    const engine::Shader& Shader() const {
        if (!_shader) _shader = Shader::Find(_shaderName);
        return *_shader;
    }

private:
    std::string _shaderName;
    mutable std::shared_ptr<const engine::Shader> _shader;
};

}  // namespace engine
