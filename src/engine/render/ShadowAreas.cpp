/*
 * Finds the pixel rectangles that boxes cover in a picture. AreasAround has each box projected by
 * AreaAround, drops empty results and merges the others as they come, until none touch.
 */
#include "engine/render/ShadowAreas.h"

#include <algorithm>
#include <limits>

namespace engine {
namespace {

// The least w a corner may have: this keeps the division away from zero and from mirrored points
// behind the camera.
constexpr float InFrontOfTheCamera = 0.01f;

/// In pixels, the upper end excluded.
struct Area {
    glm::ivec2 Min;
    glm::ivec2 Max;

    bool IsEmpty() const { return glm::any(glm::greaterThanEqual(Min, Max)); }
    // Areas that merely share an edge count as touching and are merged too.
    bool Touches(const Area& other) const {
        return glm::all(glm::lessThanEqual(Min, other.Max)) && glm::all(glm::lessThanEqual(other.Min, Max));
    }
};

Area AreaAround(const Bounds& box, const glm::mat4& viewProjection, glm::ivec2 size) {
    glm::vec2 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
    int cornersBehind = 0;
    for (int corner = 0; corner < 8; ++corner) {
        // Each bit picks the low or high end of one axis: corner 5 is binary 101, so high x, low
        // y, high z.
        const glm::bvec3 side((corner & 1) != 0, (corner & 2) != 0, (corner & 4) != 0);
        const glm::vec4 projected = viewProjection * glm::vec4(glm::mix(box.Min, box.Max, side), 1);
        if (projected.w < InFrontOfTheCamera) {
            ++cornersBehind;
            continue;
        }
        const glm::vec2 place = (glm::vec2(projected) / projected.w + 1.0f) / 2.0f;
        low = glm::min(low, place);
        high = glm::max(high, place);
    }
    if (cornersBehind == 8) return {};
    if (cornersBehind > 0) return {{0, 0}, size};

    const glm::vec2 pixels = size;
    // Rounds outwards to keep pixels that are partly covered: in 10 pixels, 0.24 to 0.51 becomes 2
    // to 6. A box wholly beside the picture is clamped to equal ends and so counts as empty.
    return {glm::clamp(glm::floor(low * pixels), glm::vec2(0), pixels),
            glm::clamp(glm::ceil(high * pixels), glm::vec2(0), pixels)};
}

}  // namespace

std::vector<PixelRect> AreasAround(std::span<const Bounds> boxes, const glm::mat4& viewProjection, glm::ivec2 size) {
    std::vector<Area> areas;
    for (const Bounds& box : boxes) {
        Area area = AreaAround(box, viewProjection, size);
        if (area.IsEmpty()) continue;

        const auto touches = [&](const Area& other) { return area.Touches(other); };
        // A grown area may reach others that it did not touch before, so the search starts afresh
        // after each merge.
        for (auto met = std::ranges::find_if(areas, touches); met != areas.end();
             met = std::ranges::find_if(areas, touches)) {
            area = {glm::min(area.Min, met->Min), glm::max(area.Max, met->Max)};
            areas.erase(met);
        }
        areas.push_back(area);
    }

    std::vector<PixelRect> result;
    for (const Area& area : areas) {
        result.push_back({area.Min.x, area.Min.y, area.Max.x - area.Min.x, area.Max.y - area.Min.y});
    }
    return result;
}

}  // namespace engine
