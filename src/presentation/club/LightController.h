#pragma once

#include "engine/scene/Component.h"

/// The sun over a location: `Grid::ENV->Club()->LightController`. It stands where the location has it until somebody
/// moves it.
class LightController : public engine::Component {
public:
    /// Where it rises, in degrees from the top player's back; and the hour, from 6 to 18.
    float Longitude() const { return _longitude; }
    float Time() const { return _time; }
    void SetLongitude(float degrees);
    void SetTime(float hour);

private:
    void MoveSun() const;

    float _longitude = 0, _time = 12;
};
