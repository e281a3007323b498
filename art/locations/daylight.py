"""Sun and sky of a theme, in linear light."""
import math

import numpy as np
from mathutils import Vector

from paint import mix, rgb

# Under the sun's full colour clay turns blood red, so this share of the cast is balanced out.
WHITE_BALANCE = 0.62


class Daylight:
    """Scaled so that open level ground shows its own colour: nothing needs an exposure later."""

    def __init__(self, theme):
        self._theme = theme
        height = math.radians(theme.sun_height)
        self.to_sun = Vector((*(Vector(theme.sun_bearing).normalized() * math.cos(height)), math.sin(height)))

        sky_on_ground = np.mean([self._sky_hue(z) * 2 * z for z in (np.arange(32) + 0.5) / 32], axis=0)
        sky_scale = theme.sky_power / sky_on_ground.mean()
        sun = rgb(theme.sun) / rgb(theme.sun).mean() * theme.sun_power
        total = sun * self.to_sun.z + sky_on_ground * sky_scale
        gain = 0.96 / mix(total.mean(), total, WHITE_BALANCE)

        self._sky_gain = sky_scale * gain
        self.sun = sun * gain
        self.sky = sky_on_ground * self._sky_gain

    def sky_from(self, z):
        """What the sky sends from the height z: 0 is the horizon, 1 overhead."""
        return self._sky_hue(z) * self._sky_gain

    def shade(self):
        """What is left of the light on level ground where the sun is hidden."""
        return self.sky / (self.sky + self.sun * self.to_sun.z)

    def sun_on(self, normal, wrap):
        """`wrap` lets the light reach a little round the side, as it does on soft things."""
        return self.sun * max((normal.dot(self.to_sun) + wrap) / (1 + wrap), 0)

    def sky_on(self, normal):
        return self.sky * (0.6 + 0.4 * normal.z)

    def _sky_hue(self, z):
        """Paler than the painted sky."""
        overhead, middle, horizon = (mix(rgb(color), 1, pale) for color, pale in zip(self._theme.sky, (0.45, 0.35, 0.2)))
        return mix(horizon, middle, z / 0.3) if z < 0.3 else mix(middle, overhead, (z - 0.3) / 0.7)
