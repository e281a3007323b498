/*
 * Draws debug points on the court for what an agent learns and for the targets it weighed. Both
 * kinds go through Show, which adds the court's centre, because agents' positions are relative to
 * it. Potential actions are read from the agents' library on each call.
 */
#include "ai/learning/AgentMarkers.h"

#include <map>

#include "ai/learning/AgentLibrary.h"
#include "ai/learning/PluginAI.h"
#include "core/session/Grid.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/GizmosController.h"

namespace AgentMarkers {
namespace {

/// Several marks at the same place, to the centimetre, are stacked with this distance.
constexpr float StackStep = 0.3f;

void Show(engine::Color color, glm::vec3 position, const std::string& name) {
    const glm::vec3 centre = Grid::ENV->CourtAreas().CourtCenterPoint->Position();
    GizmosController::SetDebugPoint(color, centre + position, name, /*scale*/ 1);
}

// With two negative weights the share is positive: -3 of -6 gives 0.5. An extreme of zero gives 0
// instead of a division by zero.
float PartOf(std::int32_t weight, std::int32_t extreme) {
    return extreme == 0 ? 0 : static_cast<float>(weight) / static_cast<float>(extreme);
}

}  // namespace

void ShowLearned(glm::vec3 position) {
    if (PluginAI::IsDisplayLearnedActions) Show(engine::Color::Cyan, position, "agent learn position");
}

void ShowPotentialActions(ACAgent::Id agent) {
    std::array<float, ACAgent::MaxCandidates> x, z;
    std::array<std::int32_t, ACAgent::MaxCandidates> weights;
    const std::uint32_t count = AgentLibrary::Get().GetLastPoitentialActions(agent, x.data(), z.data(), weights.data());
    if (count == 0) return;

    const auto [smallest, largest] = std::ranges::minmax(weights);
    std::map<std::pair<int, int>, float> heights;
    for (std::uint32_t i = 0; i < count; ++i) {
        // A new key starts at height 0, and the reference lets the step below raise it for the
        // next mark there: 0, 0.3, 0.6.
        float& height = heights[{static_cast<int>(x[i] * 100), static_cast<int>(z[i] * 100)}];
        // Zero and negative weights are measured against the smallest weight in red, positive ones
        // against the largest in green.
        const engine::Color color = weights[i] < 1 ? engine::Color{.r = PartOf(weights[i], smallest)}
                                                   : engine::Color{.g = PartOf(weights[i], largest)};
        Show(color, {x[i], height, z[i]}, "");
        height += StackStep;
    }
}

}  // namespace AgentMarkers
