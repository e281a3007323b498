"""What clothes leave bare: hands, arms, shoulders and legs."""
import math

import numpy as np

from cage import Cage, blend, sided
from figure import ARM_AXIS, ARM_FRONT, ARM_UP, NECK, add_trunk, torso_ring
from maths import SIDES, bell, mirrored, smooth, unit
from skeleton import JOINTS
from tops import Shirt

HAND_SIZE = 1.06
FINGERS = [  # place across the knuckles, length, half width, spread, set back
    (-.0315, .074, .0098, -.07, .004), (-.0105, .083, .0100, -.02, .000),
    (.0105, .077, .0096, .04, .001), (.0310, .061, .0086, .11, .006),
]
PHALANGES = [(.01, 1.00, .10), (.35, 1.02, .10), (.52, 1.00, .35), (1.0, .74, .52)]  # share of length, width, bend
THUMB = [  # middle, half width, weight of its bone
    ((.040, -.052, -.010), .0182, .3), ((.062, -.067, -.018), .0165, .75), ((.088, -.077, -.024), .0146, 1),
    ((.110, -.081, -.027), .0098, 1),
]
PALM_RING = [(0, 1), (.5, 1), (1, 1), (1, -1), (.5, -1), (0, -1), (-.5, -1), (-1, -1), (-1, 1), (-.5, 1)]
THUMB_CELL = 7
BUST_GAP = .0095    # between the shoulders and a sleeveless top


class Hand:
    """Palm, four fingers and a thumb of square section.  Its own axes: to the fingertips, to the little finger, up."""

    def __init__(self, cage, figure, side):
        self.cage, self.side = cage, side
        self.girth = .86 if figure.is_woman else 1.0

    def grow_from(self, wrist):
        heel, middle = self._palm(.016, .033, .017, .019), self._palm(.046, .043, .016, .021)
        knuckles = self._palm(.088, .045, .0145, .016, arch=.006)
        self.cage.bridge(wrist, heel, "skin")
        self.cage.bridge(heel, middle, lambda cell: None if cell == THUMB_CELL else "skin")
        self.cage.bridge(middle, knuckles, "skin")
        for n, finger in enumerate(FINGERS):
            self._finger([knuckles[n - 2], knuckles[n - 1], knuckles[6 - n], knuckles[7 - n]], *finger)
        self._thumb([heel[THUMB_CELL], heel[THUMB_CELL + 1], middle[THUMB_CELL + 1], middle[THUMB_CELL]])

    def _ring(self, points, *shares):
        placed = [JOINTS["hand"] + (ARM_AXIS * along + (ARM_UP * up - ARM_FRONT * across) * self.girth) * HAND_SIZE
                  for along, across, up in points]
        weights = blend(*((sided(bone, self.side), share) for bone, share in shares))
        return self.cage.ring([mirrored(point, self.side) for point in placed], weights)

    def _palm(self, along, half, top, under, arch=0.0):
        points = [(along + arch * (1 - x * x) - .010 * max(x, 0), x * half,
                   (top if up > 0 else -under) * (1 - .28 * x * x) + .004 * (1 - x * x)) for x, up in PALM_RING]
        return self._ring(points, ("hand", 1))

    def _finger(self, base, across, length, half, spread, set_back):
        rings, middle, reached = [base], np.array([.094 - set_back, across, .002]), 0.0
        for share, width, bend in PHALANGES:
            middle = middle + np.array([math.cos(bend), spread, -math.sin(bend)]) * (share - reached) * length
            size = half * width * 1.32
            up, out = np.array([math.sin(bend), 0, math.cos(bend)]) * size * .95, np.array([0, size, 0])
            tip = smooth(.30, .55, share)
            shares = [("finger_a", 1 - tip), ("finger_b", tip)] if reached else [("hand", .5), ("finger_a", .5)]
            rings.append(self._ring([middle + up - out, middle + up + out, middle - up + out, middle - up - out],
                                    *shares))
            reached = share
        self.cage.loft(rings, "skin")
        self.cage.face(rings[-1], "skin")

    def _thumb(self, base):
        rings, far, high = [base], unit((.50, .86, .10)), unit((-.10, -.10, 1.0))
        for middle, half, share in THUMB:
            corners = [middle + (far * a + high * b) * half for a, b in ((-1, -1), (-1, 1), (1, 1), (1, -1))]
            rings.append(self._ring(corners, ("hand", 1 - share), ("thumb", share)))
        self.cage.loft(rings, "skin")
        self.cage.face(rings[-1], "skin")


def add_arm(cage, figure, side, first_ring, beyond):
    rings = [first_ring] + [figure.add_arm_ring(cage, row[0], side) for row in figure.arm if row[0] > beyond]
    cage.loft(rings, "skin")
    Hand(cage, figure, side).grow_from(rings[-1])


def arms(figure, start):
    """Both arms with their hands, from a distance below the shoulder that lies inside the sleeve."""
    cage = Cage()
    for side in SIDES:
        add_arm(cage, figure, side, figure.add_arm_ring(cage, start, side, -.003), start + .015)
    return cage


def arms_with_armpits(figure, cut):
    """Made from the sleeveless top's own rings, so that skin and cloth run side by side in every pose."""
    cage, shirt = Cage(), Shirt(figure, cut)
    rows = [shirt.ring(section, -BUST_GAP) for section in shirt.sections[shirt.armpit - 1:]]
    if cut.neckline == "scoop":
        rows.append(torso_ring(figure.torso[NECK], -.004))
    _, armholes = add_trunk(cage, rows, 1, lambda row, cell: "skin")
    for side in SIDES:
        add_arm(cage, figure, side, armholes[side], 0)
    return cage


def legs(figure, top):
    """From inside the shorts to inside the socks."""
    cage = Cage()
    for side in SIDES:
        rings = [figure.add_leg_ring(cage, top, side, -.004)]
        rings += [figure.add_leg_ring(cage, row[0], side) for row in figure.leg if .12 < row[0] < top - .025]
        cage.loft(rings, "skin")
    return cage


def knees(point):
    """Relief of a leg, and which way is out: the kneecap between hollows, the bend of the knee, the parted calf."""
    x, y, z = abs(point[0]) - JOINTS["shin"][0] - .004, point[1], point[2]
    out = mirrored((x, y, 0), np.sign(point[0]))

    def spot(at_x, at_z, width, height):
        return bell(x - at_x, width) * bell(z - at_z, height)

    if y > 0:
        return -.0045 * spot(0, .497, .040, .014) - .0035 * spot(.002, .330, .007, .060), out
    hollows = spot(.036, .500, .014, .030) + spot(-.036, .500, .014, .030) + .8 * spot(0, .462, .030, .012)
    return .0050 * spot(0, .508, .024, .026) + .0020 * spot(0, .440, .014, .016) - .0038 * hollows, out
