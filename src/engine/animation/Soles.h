#pragma once

#include <array>
#include <optional>

#include "engine/animation/Skeleton.h"

namespace engine {

/// Keeps feet on the ground while poses are mixed. Two clips never agree where a foot stands, so a foot that carries
/// weight stays where it is. It comes back to its place in the pose when the clip lifts it; if the clip does not, it
/// takes a small step once the body has settled, one foot after the other. No foot sinks into the ground, and one
/// that the mixture carries along the ground is lifted off it.
class Soles {
public:
    /// Corrects the pose; to be called once in every physics step. `root` is the skeleton's root in the world.
    void Hold(Pose& pose, const Skeleton& skeleton, const Placement& root, bool isSettled);

private:
    struct Foot {
        Bone Ankle;
        Bone Toes;
        glm::vec3 Gap{};                // from where the pose has it to where it is shown, in the world
        std::optional<glm::vec3> Spot;  // where it stands
        int StepsLeft = 0;              // of a small step
        glm::vec3 GapBeforeStep{};
        std::optional<glm::vec3> LastShown;
        float Clearance = 0;

        void Stand(glm::vec3 ball);
        void Swing();
        void GoOnStepping();
        void KeepClear(glm::vec3 shownBall);
    };

    std::array<Foot, 2> _feet{Foot{Bone::LeftFoot, Bone::LeftToes}, Foot{Bone::RightFoot, Bone::RightToes}};
};

}  // namespace engine
