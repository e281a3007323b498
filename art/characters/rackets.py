"""Rackets, in the game's axes: the handle's end at the origin, the head along +y, the strings facing z."""
import math
from dataclasses import dataclass

import numpy as np

from cage import Cage
from maths import SIDES, TAU, circle, mirrored, mix, squared_off, unit

CENTRE = .50    # of the strings; every swing is measured to this point
GRIP = .185
HOOP_POINTS = 26


@dataclass(frozen=True)
class Frame:
    half_width: float
    half_height: float
    egg: float          # broader at the top
    beam: float
    fork: float         # where the shaft parts
    spread: float       # where its arms meet the hoop
    mains: int
    crosses: int
    roundness: float = 1.0

    def hoop(self, turn):
        up, across = -math.cos(turn), math.sin(turn)
        x = squared_off(across, self.roundness) * self.half_width * (1 + self.egg * up * .55)
        return np.array([x, CENTRE + squared_off(up, self.roundness) * self.half_height, 0])


FRAMES = {
    "allround": Frame(.128, .170, .04, .0105, .215, .088, 13, 17),
    "power": Frame(.137, .178, .12, .0130, .205, .100, 12, 15),
    "control": Frame(.120, .163, .00, .0085, .230, .074, 15, 19),
    "classic": Frame(.112, .140, -.04, .0100, .295, .040, 14, 17),
    "light": Frame(.126, .180, .22, .0110, .195, .070, 12, 17),
    "wide": Frame(.134, .164, .02, .0115, .220, .106, 13, 15, roundness=.80),
}


def racket(frame):
    cage = Cage()
    handle = [(-.010, .0165), (.002, .0175), (.012, .0150), (GRIP, .0145), (GRIP + .006, .0125),
              (frame.fork + .012, .0120)]
    rings = [cage.ring([(c * radius, y, s * radius) for c, s in circle(8)], {}) for y, radius in handle]
    cage.face(rings[0], "accent")
    for a, b, region in zip(rings, rings[1:], ("grip", "grip", "grip", "accent", "")):
        cage.bridge(a, b, region)
    cage.face(rings[-1], "")

    joint = min((frame.hoop(turn) for turn in np.linspace(0, 1.5, 60)), key=lambda p: abs(p[0] - frame.spread))
    arm = [(mix(.004, joint[0], x), mix(frame.fork, joint[1], y), 0)
           for x, y in ((0, 0), (.3, .45), (.72, .82), (1, 1))]
    for side in SIDES:
        cage.loft(_beam(cage, [mirrored(point, side) for point in arm], frame.beam * .95, closed=False), "")

    hoop = _beam(cage, [frame.hoop(k * TAU / HOOP_POINTS) for k in range(HOOP_POINTS)], frame.beam, closed=True)
    for k in range(HOOP_POINTS):
        from_throat = min(k, HOOP_POINTS - 1 - k)
        cage.bridge(hoop[k], hoop[(k + 1) % HOOP_POINTS], "accent" if 4 <= from_throat <= 7 else "")
    return cage


def _beam(cage, path, depth, closed):
    """Rings round a path in the plane of the strings, deeper than they are wide."""
    padded = [path[-1], *path, path[0]] if closed else [path[0], *path, path[-1]]
    rings = []
    for before, point, after in zip(padded, padded[1:], padded[2:]):
        out = np.cross(unit(after - before), (0, 0, 1))
        rings.append(cage.ring([point + (out * c * .66 + (0, 0, s)) * depth for c, s in circle(6)], {}))
    return rings


def strings(frame):
    cage = Cage()
    edge = np.array([frame.hoop(turn) for turn in np.linspace(0, TAU, 720)])
    for across, count, half, middle in ((0, frame.mains, frame.half_width, 0),
                                        (1, frame.crosses, frame.half_height, CENTRE)):
        along, width = 1 - across, np.eye(3)[across] * .001
        for k in range(count):
            place = middle + mix(-half, half, (k + .5) / count) * .93
            ends = edge[np.abs(edge[:, across] - place) < .003][:, along]
            start, end = (np.eye(3)[across] * place + np.eye(3)[along] * at for at in (ends.min(), ends.max()))
            cage.face(cage.ring([start - width, start + width, end + width, end - width], {}), "strings")
    return cage
