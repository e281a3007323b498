"""Folds of cloth as a height at any point: pulls from armpits and crotch, slack at hems, elbows, knees and ankles."""
import math

import numpy as np

from figure import ARM_AXIS, ARM_UP, UPPER_ARM
from maths import bell, mirrored, mix, smooth
from skeleton import JOINTS


def folds(depth):
    """A relief: from a point to its height and the way that is out there."""
    def relief(point):
        side = 1 if point[0] > 0 else -1
        from_shoulder = mirrored(point, side) - JOINTS["upperarm"]
        along = from_shoulder @ ARM_AXIS
        out = from_shoulder - ARM_AXIS * along
        if along > .07 and np.linalg.norm(out) < .095 and point[2] > .95:
            return depth * _sleeve(along, out, side), mirrored(out, side)
        x, y, z = point
        if z > .90:
            return depth * _trunk(x, y, z, side), np.array([x, y, 0])
        return depth * _leg(x, y, z, side), np.array([x - side * .10 * smooth(.90, .82, z), y, 0])
    return relief


def _sleeve(along, out, side):
    turn = math.atan2(out[1], out @ ARM_UP)
    crook = bell(along - UPPER_ARM, .085) * (.55 + .45 * math.cos(turn + 2.2))
    rings = math.sin(along * 88 + 1.6 * math.sin(turn) + side) * (.6 * crook + .6 * bell(along - .455, .040))
    return rings + .7 * math.sin(3 * turn + side) * smooth(.05, .12, along) * smooth(.26, .18, along)


def _trunk(x, y, z, side):
    turn = math.atan2(x, -y)
    inward, down = .178 - abs(x), 1.335 - z
    far = math.hypot(inward, down)
    pull = math.sin(math.atan2(down, inward) * 7.5 + .8 * side + (1.4 if y > 0 else 0))
    pull *= smooth(.02, .07, far) * bell(far, .17) * smooth(-.04, .02, down)
    slack = (math.sin(5 * turn + 9 * z + .6) * .8 + math.sin(3 * turn - 14 * z + 2) * .5) * smooth(1.22, .98, z)
    return (1.15 * pull + slack) * smooth(1.44, 1.36, z)


def _leg(x, y, z, side):
    turn, far = math.atan2(x, -y), math.hypot(x, z - .872)
    pull = math.sin(math.atan2(.90 - z, abs(x) + .01) * 7 + (1.5 if y > 0 else 0))
    pull *= bell(far, .12) * smooth(.02, .05, far)
    knee = bell(z - .50, .075) * mix(.45, 1, smooth(-.05, .06, y))
    rings = math.sin(z * 78 + 1.8 * math.sin(turn * 2) + side) * (knee + 1.1 * bell(z - .135, .050))
    return pull + rings + .55 * math.sin(4 * turn + 7 * z) * smooth(.80, .66, z) * smooth(.30, .60, z)
