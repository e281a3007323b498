#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/math/Color.h"

namespace engine {

class Texture;

/// The name of a shader's uniform as a small number. A name will do wherever one is asked for; code that runs in
/// every frame keeps the id.
class PropertyId {
public:
    PropertyId(std::string_view name);
    PropertyId(const char* name) : PropertyId(std::string_view(name)) {}

    const std::string& Name() const;

    bool operator==(const PropertyId&) const = default;

private:
    int _number;
};

/// Values for the uniforms of a shader. What was never set reads as zero or none.
class PropertyBlock {
public:
    /// A float, vec2 or vec3 uniform takes the first numbers of a vector.
    using Value = std::variant<glm::vec4, glm::mat4, std::shared_ptr<const Texture>>;

    void SetFloat(PropertyId id, float value) { Set(id, glm::vec4(value, 0, 0, 0)); }
    void SetVector(PropertyId id, glm::vec4 value) { Set(id, value); }
    void SetMatrix(PropertyId id, const glm::mat4& value) { Set(id, value); }
    void SetTexture(PropertyId id, std::shared_ptr<const Texture> texture) { Set(id, std::move(texture)); }

    /// A display colour; it reaches the shader as it is.
    void SetColor(PropertyId id, Color color) { Set(id, color.Rgba()); }

    /// Reaches the shader under the texture's name with "Offset" after it.
    void SetTextureOffset(PropertyId texture, glm::vec2 offset);

    float GetFloat(PropertyId id) const { return GetVector(id).x; }
    glm::vec4 GetVector(PropertyId id) const { return Get<glm::vec4>(id); }
    Color GetColor(PropertyId id) const;
    glm::mat4 GetMatrix(PropertyId id) const { return Get<glm::mat4>(id); }
    std::shared_ptr<const Texture> GetTexture(PropertyId id) const { return Get<std::shared_ptr<const Texture>>(id); }

    bool Has(PropertyId id) const { return Find(id) != nullptr; }
    const Value* Find(PropertyId id) const;
    void Clear() { _values.clear(); }

private:
    void Set(PropertyId id, Value value);

    template <class T> T Get(PropertyId id) const {
        const T* value = std::get_if<T>(Find(id));
        return value ? *value : T();
    }

    std::vector<std::pair<PropertyId, Value>> _values;
};

}  // namespace engine
