#include "engine/platform/Screen.h"

#include "engine/base/Statics.h"

namespace engine {
namespace {

constexpr float LowestPlausibleDensity = 60, HighestPlausibleDensity = 600;

struct {
    glm::ivec2 Size{1280, 720};
    float Density = 0;
    std::optional<Screen::Area> SafeArea;
} screen;

const StaticReset resetScreen{[] { screen = {}; }};

}  // namespace

glm::ivec2 Screen::Size() {
    return screen.Size;
}

void Screen::SetSize(glm::ivec2 size) {
    size = glm::max(size, 1);
    if (std::exchange(screen.Size, size) != size) Changed_E.Raise();
}

float Screen::Density() {
    return screen.Density;
}

void Screen::SetDensity(float dotsPerInch) {
    const bool isPlausible = dotsPerInch >= LowestPlausibleDensity && dotsPerInch <= HighestPlausibleDensity;
    screen.Density = isPlausible ? dotsPerInch : 0;
}

Screen::Area Screen::SafeArea() {
    return screen.SafeArea.value_or(Area{{0, 0}, screen.Size});
}

void Screen::SetSafeArea(std::optional<Area> area) {
    screen.SafeArea = area;
    Changed_E.Raise();
}

}  // namespace engine
