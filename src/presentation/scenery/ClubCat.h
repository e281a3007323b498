#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Mesh;
}

/// The cat that sleeps on the court while nobody plays. It breathes; now and then it raises its head, stretches and
/// sleeps on.
class ClubCat : public engine::Component {
public:
    static constexpr std::string_view NodeName = "ClubCat";

private:
    void OnStart() override;
    void OnFrame() override;

    std::shared_ptr<engine::Mesh> _body;
    std::vector<glm::vec3> _asleep;  // its vertices
    float _untilAwake = 0;           // below 0: for so long it has been awake
};
