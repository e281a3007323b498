"""Shoes, whose rings turn from the outline of the sole into the opening at the ankle, and their socks."""
import math
from dataclasses import dataclass

import numpy as np

from cage import Cage, blend, sided
from maths import SIDES, TAU, mirrored, mix, smooth, squared_off
from skeleton import JOINTS

POINTS = 18
FLAT_SOLE = .0255
HALF_WIDTH = ([0, .08, .25, .45, .68, .85, 1], [.026, .034, .035, .036, .0475, .043, .026])     # from heel to toe
BULGE = ([0, .25, .55, .85, 1], [.075, .072, .078, .062, .056])


@dataclass(frozen=True)
class ShoeCut:
    heel: float         # thickness of the sole
    ball: float
    laces: int
    panels: tuple = ()  # stretches from heel (0) to toe (1) in the second colour


def shoes(figure, cut):
    cage = Cage()
    for side in SIDES:
        Shoe(cage, figure, cut, side).build()
        top = .185 if figure.is_woman else .205
        sock = [(top, -.006), (top, .0025), (.150, .003), (.118, 0), (.080, -.014)]
        cage.loft([figure.add_leg_ring(cage, z, side, grow) for z, grow in sock], "sock")
    return cage


class Shoe:
    def __init__(self, cage, figure, cut, side):
        self.cage, self.cut, self.side = cage, cut, side
        self.size = .93 if figure.is_woman else 1.0
        self.turns = [k * TAU / POINTS for k in range(POINTS)]     # from the toe
        self.toeward = [(.5 + .5 * math.cos(turn)) ** .92 for turn in self.turns]
        self.ankle = JOINTS["foot"] * (1, 1, 0)

    def build(self):
        sole = [self._ring([self._outline(k, rise, swell) for k in range(POINTS)])
                for rise, swell in ((.02, .94), (.65, 1.03), (1.04, .965))]
        self.cage.face(sole[0], "sole")
        self.cage.loft(sole, "sole")
        last = sole[-1]
        for height, region in ((.16, "foxing"), (.38, None), (.62, None), (.85, None), (1.0, "lining")):
            ring = self._ring([self._upper(k, height) for k in range(POINTS)])
            self.cage.bridge(last, ring, region or self._panel)
            last = ring
        inside = [mix(self._opening(k), self.ankle + (0, 0, .07), .34) for k in range(POINTS)]
        self.cage.bridge(last, self._ring(inside), "lining")
        for height in np.linspace(.40, .78, self.cut.laces):
            self._lace(height)

    def _panel(self, k):
        place = (self.toeward[k] + self.toeward[(k + 1) % POINTS]) / 2
        return "panel" if any(start <= place <= end for start, end in self.cut.panels) else ""

    def _lace(self, height):
        proud = np.array([0, -.0032, .0032])
        profiles = [self._ring([self._upper(k, height - .04), self._upper(k, height) + proud,
                                self._upper(k, height + .04)]) for k in (-1, 0, 1)]
        self.cage.loft(profiles, "laces", closed=False)

    def _ring(self, points):
        def weights(point):
            toe, shin = smooth(-.075, -.125, point[1]), smooth(.080, .125, point[2])
            return blend((sided("toe", self.side), toe), (sided("foot", self.side), (1 - toe) * (1 - shin)),
                         (sided("shin", self.side), (1 - toe) * shin))
        return self.cage.ring([mirrored(point, self.side) for point in points], weights)

    def _thickness(self, t):
        return mix(self.cut.heel, self.cut.ball, smooth(.10, .65, t))

    def _outline(self, k, rise, swell):
        """A point of the sole's edge, at a share of its thickness."""
        t = self.toeward[k]
        half = np.interp(t, *HALF_WIDTH) * self.size * swell
        x = self.ankle[0] + .001 + .006 * t + squared_off(math.sin(self.turns[k]), .62) * half
        y = mix(.083, -.198, .5 + (t - .5) * (1 + (swell - 1) * .5)) * self.size
        spring = .013 * smooth(.72, 1.05, t) + .004 * smooth(.12, 0, t)
        return np.array([x, y, self._thickness(t) * rise + spring])

    def _opening(self, k):
        across, forward = math.sin(self.turns[k]), math.cos(self.turns[k])
        z = .100 + (self.cut.heel - FLAT_SOLE) * .35 + .010 * forward ** 2 + .004 * forward
        return self.ankle + (across * .0445 * self.size, .004 - forward * .053 * self.size, z)

    def _upper(self, k, height):
        """A point on the curve from the sole (0) to the opening (1)."""
        t, low, high = self.toeward[k], self._outline(k, 1.04, .965), self._opening(k)
        bulge = mix(low, high, .10 + .10 * t)
        bulge[2] = np.interp(t, *BULGE) + (self._thickness(t) - FLAT_SOLE) * .7
        return mix(mix(low, bulge, height), mix(bulge, high, height), height)
