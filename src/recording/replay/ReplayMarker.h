#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "engine/base/Ref.h"
#include "engine/math/Color.h"

namespace engine {
class MeshRenderer;
}

/// A coloured sphere that shows a recorded place. It is made when it is first shown, and ends with this object.
class ReplayMarker {
public:
    ReplayMarker(std::string name, glm::vec3 size) : _name(std::move(name)), _size(size) {}
    ReplayMarker(const ReplayMarker&) = delete;
    ~ReplayMarker() { Clear(); }

    void ShowAt(glm::vec3 position, engine::Color color);
    /// Shows or hides the sphere, if it has been made.
    void Show(bool isShown) const;
    void Clear();

private:
    std::string _name;
    glm::vec3 _size;
    engine::Ref<engine::MeshRenderer> _sphere;
};
