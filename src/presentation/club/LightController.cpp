#include "presentation/club/LightController.h"

#include "engine/math/Math.h"
#include "engine/render/Daylight.h"
#include "engine/scene/SceneObject.h"

void LightController::SetLongitude(float degrees) {
    _longitude = degrees;
    MoveSun();
}

void LightController::SetTime(float hour) {
    _time = hour;
    MoveSun();
}

/// It rises in the east of its longitude, and stands overhead at noon.
void LightController::MoveSun() const {
    constexpr float Sunrise = 6, DayHours = 12;
    auto* daylight = Object().GetInChildren<engine::Daylight>();
    if (!daylight) return;

    const float height = (_time - Sunrise) / DayHours * engine::Pi, side = glm::radians(_longitude);
    daylight->Light.ToSun = {std::cos(height) * std::sin(side), std::sin(height), std::cos(height) * std::cos(side)};
}
