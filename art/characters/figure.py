"""The two figures as tables of cross-sections, and the bone weights of any place on them.

Skin and clothes are rings from the same tables, and weights depend on position alone, so the two agree in every pose.
"""
import math
from collections import namedtuple

import numpy as np

from cage import blend, sided
from maths import SIDES, TAU, bell, cos_sin, mirrored, mix, row_at, smooth, squared_off, unit
from people import FEMALE, MALE
from skeleton import JOINTS

Section = namedtuple("Section", "z width front back bust side_lift back_lift", defaults=(0, 0, 0))

TORSO = {
    MALE: [
        Section(0.900, .172, .100, .118, 0, .015), Section(0.960, .168, .100, .110),
        Section(1.030, .152, .098, .092), Section(1.100, .144, .099, .082), Section(1.180, .152, .104, .086),
        Section(1.250, .166, .108, .096, .008), Section(1.305, .178, .110, .104, .020),
        Section(1.355, .186, .106, .108, .017), Section(1.405, .186, .096, .106, .005, .004, .010),
        Section(1.448, .158, .066, .088, 0, .012, .025), Section(1.478, .082, .048, .066, 0, .012, .025),
    ],
    FEMALE: [
        Section(0.900, .176, .098, .122, 0, .015), Section(0.960, .168, .096, .112),
        Section(1.030, .143, .090, .088), Section(1.100, .126, .086, .074), Section(1.180, .132, .090, .076, .004),
        Section(1.250, .144, .098, .084, .032), Section(1.305, .153, .101, .090, .034),
        Section(1.355, .163, .096, .094, .014), Section(1.405, .168, .084, .092, 0, .004, .010),
        Section(1.448, .140, .058, .078, 0, .012, .025), Section(1.478, .070, .042, .058, 0, .012, .025),
    ],
}
SEAT, HIP, WAIST, ARMPIT, SHOULDER, NECK = 0, 1, 2, 6, 9, 10    # rows of TORSO

ARM = {  # distance from the shoulder joint; half thickness up, down, front, back
    MALE: [
        (.045, .057, .060, .060, .060), (.095, .055, .054, .058, .058), (.175, .047, .051, .051, .050),
        (.250, .043, .044, .045, .046), (.285, .044, .042, .046, .048), (.320, .043, .042, .048, .045),
        (.370, .042, .044, .050, .045), (.490, .026, .027, .033, .031), (.530, .022, .022, .030, .029),
    ],
    FEMALE: [
        (.045, .048, .050, .049, .049), (.095, .045, .046, .046, .047), (.175, .038, .042, .041, .041),
        (.250, .036, .037, .038, .039), (.285, .037, .035, .039, .041), (.320, .036, .035, .040, .037),
        (.370, .035, .036, .041, .037), (.490, .022, .023, .028, .027), (.530, .019, .019, .026, .025),
    ],
}
UPPER_ARM, FOREARM, LEG_BONE = .285, .255, .41

LEG = {  # height; half thickness outer, inner, front, back
    MALE: [
        (.830, .096, .084, .096, .100), (.750, .090, .080, .094, .090), (.665, .080, .071, .085, .077),
        (.535, .056, .055, .064, .054), (.495, .054, .054, .065, .048), (.455, .052, .051, .056, .052),
        (.395, .061, .056, .047, .072), (.330, .057, .051, .044, .071), (.250, .043, .039, .040, .051),
        (.165, .032, .031, .034, .038), (.100, .033, .032, .039, .042),
    ],
    FEMALE: [
        (.830, .098, .084, .092, .102), (.750, .090, .080, .090, .088), (.665, .077, .069, .080, .073),
        (.535, .054, .052, .060, .051), (.495, .052, .051, .059, .045), (.455, .049, .048, .052, .049),
        (.395, .055, .050, .043, .066), (.330, .047, .044, .041, .062), (.250, .037, .034, .037, .045),
        (.165, .030, .028, .032, .036), (.100, .031, .030, .036, .039),
    ],
}

TORSO_POINTS, LIMB_POINTS = 16, 10
TORSO_SWELL, LIMB_SWELL = 1 / .975, 1 / .936    # subdivision shrinks a ring by as much
FLANKS = (3, 4, 11, 12)                         # the cells of a torso ring under the arms
INNER_THIGH = (0, 8, 9)                         # points of a leg ring
ARMHOLE_ROWS = 3
ARMHOLE = [(4, 3), (5, 3), (5, 2), (5, 1), (5, 0), (4, 0), (3, 0), (3, 1), (3, 2), (3, 3)]    # (point, row), left
ARMHOLE_PULL = {0: .20, 1: .32, 2: .38, 3: .38}     # by row: the share of the upper arm in an armhole's ring

EVEN = range(0, 360, 360 // LIMB_POINTS)                # degrees round a limb, from its top or its outside
STRIPED = (0, 15, 56, 99, 140, 180, 220, 261, 304, 345)     # two narrow cells, for a stripe

ARM_AXIS = unit(JOINTS["hand"] - JOINTS["upperarm"])
ARM_FRONT = np.array([0, -1.0, 0])
ARM_UP = unit(np.cross(ARM_FRONT, ARM_AXIS))


def torso_weights(point, arm_pull=0.0):
    x, y, z = point
    spine, chest, neck = smooth(.96, 1.10, z), smooth(1.10, 1.27, z), smooth(1.455, 1.535, z)
    clavicle = smooth(.04, .15, abs(x)) * smooth(1.27, 1.42, z) * .75
    thighs = smooth(.965, .85, z) * mix(.55, .30, smooth(-.05, .10, y))     # the seat keeps more of its shape
    left = smooth(-.09, .09, x)
    upper = chest * (1 - neck)
    return blend(("hips", (1 - spine) * (1 - thighs)), ("thigh.L", (1 - spine) * thighs * left),
                 ("thigh.R", (1 - spine) * thighs * (1 - left)),
                 ("spine", spine * (1 - chest)), ("chest", upper * (1 - clavicle) * (1 - arm_pull)),
                 (sided("clavicle", x), upper * clavicle * (1 - arm_pull)), (sided("upperarm", x), upper * arm_pull),
                 ("neck", neck))


def arm_weights(distance, side):
    arm = smooth(-.03, .085, distance) * .75 + .25
    elbow, wrist = smooth(.240, .330, distance), smooth(.505, .545, distance)
    return blend((sided("clavicle", side), 1 - arm), (sided("upperarm", side), arm * (1 - elbow)),
                 (sided("forearm", side), elbow * (1 - wrist)), (sided("hand", side), wrist))


def leg_weights(z, side, inner=False):
    thigh = smooth(.88, .66, z) if inner else smooth(.93, .76, z)   # the inner thigh lets go of the hips later
    knee, ankle = smooth(.555, .435, z), smooth(.115, .065, z)
    return blend(("hips", 1 - thigh), (sided("thigh", side), thigh * (1 - knee)),
                 (sided("shin", side), knee * (1 - ankle)), (sided("foot", side), ankle))


def section_at(sections, z):
    return Section(*row_at(sections, z))


def torso_ring(section, grow=0.0, count=TORSO_POINTS):
    """Points round a section, from the front over the left side."""
    points = []
    for k in range(count):
        across, behind = math.sin(k * TAU / count), -math.cos(k * TAU / count)
        x = squared_off(across, .85) * (section.width + grow) * TORSO_SWELL
        y = squared_off(behind, .85) * ((section.back if behind > 0 else section.front) + grow) * TORSO_SWELL
        y -= section.bust * bell(abs(math.degrees(math.atan2(across, -behind))) - 38, 20)
        z = section.z + section.side_lift * across ** 2 + section.back_lift * max(behind, 0)
        points.append(np.array([x, y + .005, z]))
    return points


def add_trunk(cage, rows, armpit, region):
    """A tube through rings of points, open for the arms from row `armpit` on; `region(row, cell)` names its faces.

    Returns the top ring and the two armholes by side.
    """
    rings, rim = [], {k for point, _ in ARMHOLE for k in (point, TORSO_POINTS - point)}
    for r, points in enumerate(rows):
        weights = [torso_weights(p, ARMHOLE_PULL.get(r - armpit, 0) if k in rim else 0) for k, p in enumerate(points)]
        rings.append(cage.ring(points, weights))
    for r in range(len(rings) - 1):
        hole = FLANKS if armpit <= r < armpit + ARMHOLE_ROWS else ()
        cage.bridge(rings[r], rings[r + 1], lambda cell: None if cell in hole else region(r, cell))
    return rings[-1], {side: [rings[armpit + r][k * side] for k, r in ARMHOLE] for side in SIDES}


class Figure:
    def __init__(self, sex):
        self.sex = sex
        self.is_woman = sex == FEMALE
        self.torso, self.arm, self.leg = TORSO[sex], ARM[sex], LEG[sex]

    def add_arm_ring(self, cage, distance, side, grow=0.0, spacing=EVEN):
        """Runs from the top over the back, the underside and the front."""
        _, up, down, front, back = row_at(self.arm, distance)
        if distance < UPPER_ARM:
            middle = mix(JOINTS["upperarm"], JOINTS["forearm"], distance / UPPER_ARM)
            if self.is_woman:   # narrower shoulders on the same joints
                middle = middle - np.array([.017, 0, .004]) * smooth(.25, .02, distance)
        else:
            middle = mix(JOINTS["forearm"], JOINTS["hand"], (distance - UPPER_ARM) / FOREARM)
        points = []
        for c, s in map(cos_sin, spacing):
            out = ARM_UP * c * ((up if c > 0 else down) + grow) - ARM_FRONT * s * ((back if s > 0 else front) + grow)
            points.append(mirrored(middle + out * LIMB_SWELL, side))
        return cage.ring(points, arm_weights(distance, side))

    def add_leg_ring(self, cage, z, side, grow=0.0, spacing=EVEN, forward=0.0):
        """Runs from the inner front over the outside to the inner back."""
        _, outer, inner, front, back = row_at(self.leg, z)
        upper, lower = ("thigh", "shin") if z > JOINTS["shin"][2] else ("shin", "foot")
        middle = mix(JOINTS[upper], JOINTS[lower], (JOINTS[upper][2] - z) / LEG_BONE)
        ring = []
        for k in range(LIMB_POINTS):
            c, s = cos_sin(spacing[k - 4])
            x = middle[0] + c * ((outer if c > 0 else inner) + grow) * LIMB_SWELL
            y = middle[1] + s * ((back if s > 0 else front) + grow) * LIMB_SWELL - forward
            ring.append(cage.add((max(x, .004) * side, y, z), leg_weights(z, side, k in INNER_THIGH)))
        return ring
