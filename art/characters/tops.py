"""Shirts, sweaters, jackets and the upper half of a dress: the figure's rings again, looser."""
import math
from dataclasses import dataclass

import numpy as np

from cage import Cage, blend
from figure import (ARM_AXIS, ARMPIT, EVEN, FLANKS, SEAT, STRIPED, TORSO_POINTS, WAIST, Section, add_trunk, section_at,
                    torso_ring, torso_weights)
from maths import RIGHT, SIDES, circle, mirrored, mix, smooth, unit
from skeleton import JOINTS

NECKLINES = {  # drop in front, sharpness
    "crew": (.014, 2), "collar": (.012, 2), "scoop": (.050, 1.6), "v": (.105, 12), "stand": (.004, 2),
}
NECK_BAND = [(.07, .007), (.17, .006), (.20, -.012)]    # share of the way to the neck's middle, rise
STAND_COLLAR = [(.04, .018), (.10, .036), (.15, .037), (.17, .020), (.19, -.010)]
TOP_OF_SLEEVE = (0, 9)


@dataclass(frozen=True)
class TopCut:
    neckline: str
    sleeve: float       # from the shoulder joint
    ease: float         # air between skin and cloth
    hang: float         # how far the waist is bridged; 0 follows the body
    folds: float        # their depth
    hem: float = None   # height; without one the top ends inside a skirt's waistband
    ribbed: bool = False

    @property
    def has_long_sleeves(self):
        return self.sleeve > .3


class Shirt:
    """The sections of a top's trunk."""

    def __init__(self, figure, cut):
        self.figure, self.cut = figure, cut
        if cut.hem is None:
            self.sections = [self._hung(section, .0055) for section in figure.torso[WAIST:]]
        else:
            self.sections = self._hemmed([self._hung(s, cut.ease * (1 if s.z < 1.42 else .55)) for s in figure.torso])
        self.armpit = [section.z for section in self.sections].index(figure.torso[ARMPIT].z)

    def ring(self, section, grow=0.0, neckline=None):
        """A section's points, lowered in front towards the neckline."""
        depth, sharpness = NECKLINES[neckline or self.cut.neckline]
        chest = [s for s in self.sections if s.z > 1.1]
        points = []
        for k, (front, _) in enumerate(circle(TORSO_POINTS)):
            drop = depth * max(0, front) ** sharpness * smooth(1.33, 1.478, section.z)
            points.append(torso_ring(section_at(chest, section.z - drop) if drop > 1e-5 else section, grow)[k])
        return points

    def _hung(self, section, ease):
        """Cloth hangs from the chest and the seat instead of following the waist."""
        seat, chest = self.figure.torso[SEAT], self.figure.torso[ARMPIT]
        hang = self.cut.hang * (.80 if self.figure.is_woman else .84)
        sizes = {}
        for name in ("width", "front", "back"):
            plumb = mix(getattr(seat, name) * .98, getattr(chest, name), smooth(.95, 1.30, section.z)) * hang
            own = getattr(section, name)
            sizes[name] = mix(max(own, plumb), own, smooth(1.22, 1.32, section.z)) + ease
        return section._replace(**sizes)

    def _hemmed(self, sections):
        """Every hem turns inward, so that the cloth has a thickness."""
        edge = section_at(sections, self.cut.hem)
        if self.cut.ribbed:
            plan = [(.020, -.006, -.002, -.006), (0, .002, .006, .004), (.048, -.002, .005, -.001),
                    (.062, .008, .012, .007)]
            rest = [section for section in sections if section.z > edge.z + .075]
        else:
            plan = [(.028, -.002, -.002, -.002), (0, .008, .012, .012), (.018, .007, .011, .010)]
            rest = sections[WAIST:]
        return [Section(edge.z + rise, edge.width + width, edge.front + front, edge.back + back)
                for rise, width, front, back in plan] + rest


def top(figure, cut):
    cage, shirt = Cage(), Shirt(figure, cut)

    def region(row, cell):
        words = {"rib": cut.ribbed and row < 2, "side": cell in FLANKS and row < shirt.armpit,
                 "band": row == shirt.armpit - 1, "yoke": row >= shirt.armpit + 2}
        return " ".join(word for word, applies in words.items() if applies)

    neck, armholes = add_trunk(cage, [shirt.ring(section) for section in shirt.sections], shirt.armpit, region)
    for side in SIDES:
        if cut.sleeve:
            _add_sleeve(cage, figure, cut, side, armholes[side])
        else:
            _bind_armhole(cage, side, armholes[side])
    _bind_neck(cage, shirt, neck)
    return cage


def _add_sleeve(cage, figure, cut, side, last):
    end, ease = cut.sleeve, cut.ease
    if cut.has_long_sleeves:
        sleeve = [(.045, ease - .005), (.100, ease - .001), (.175, ease), (.240, ease), (.285, ease + .001),
                  (.330, ease + .001), (.400, ease + .002), (end - .052, ease + .005), (end - .040, .0075)]
        cuff = [(end, .0065), (end - .004, .001)]
    else:
        sleeve = [(.045, ease - .003), (mix(.045, end, .43), ease + .002), (end - .017, ease + .0062)]
        cuff = [(end, ease + .007), (end - .002, ease + .001), (end - .030, ease - .005)]
    for n, (distance, grow) in enumerate(sleeve + cuff):
        ring = figure.add_arm_ring(cage, distance, side, grow, STRIPED if cut.has_long_sleeves else EVEN)
        cage.bridge(last, ring, _sleeve_region if n < len(sleeve) else "cuff")
        last = ring


def _sleeve_region(cell):
    return "stripe sleeve" if cell in TOP_OF_SLEEVE else "sleeve"


def _drawn_in(cage, ring, share, shift):
    points = [cage.points[i] for i in ring]
    middle = np.mean(points, axis=0)
    return cage.ring([mix(point, middle, share) + shift for point in points], [cage.weights[i] for i in ring])


def _bind_armhole(cage, side, hole):
    outward = mirrored(ARM_AXIS, side)
    cage.loft([hole, _drawn_in(cage, hole, .08, outward * .003), _drawn_in(cage, hole, .24, outward * -.004)], "cuff")


def _bind_neck(cage, shirt, neck):
    neckline = shirt.cut.neckline
    plan = {"stand": STAND_COLLAR, "v": NECK_BAND[:2]}.get(neckline, NECK_BAND)
    rings = [neck] + [_drawn_in(cage, neck, share, (0, 0, rise)) for share, rise in plan]
    cage.loft(rings, "yoke" if neckline == "collar" else "neck")
    if neckline == "v":     # a plain shirt shows in the opening
        rings = rings[-1:]
        for grow, rise in ((-.006, 0), (-.004, .007), (-.012, .006), (-.016, -.010)):
            points = [point + (0, 0, rise) for point in shirt.ring(shirt.sections[-1], grow, "collar")]
            rings.append(cage.ring(points, [cage.weights[i] for i in neck]))
        cage.loft(rings, "undershirt")


def middle_of_sleeve(point):
    side = 1 if point[0] > 0 else -1
    joint, axis = mirrored(JOINTS["upperarm"], side), mirrored(ARM_AXIS, side)
    return joint + axis * ((point - joint) @ axis)


def middle_of_neck(point):
    return np.array([0, .01, point[2]])


def trimmings(figure, cut, cloth):
    """What is sewn onto the finished top, given as a tree for rays; and the wristband of the racket hand."""
    def front_at(z):
        return cloth.ray_cast((0, -1, z), (0, 1, 0))[0].y

    cage = Cage()
    if cut.neckline == "stand":
        _add_placket(cage, front_at, .0065, np.linspace(1.512, cut.hem + .014, 22), "zip")
    if cut.neckline == "collar":
        _add_collar(cage, cloth, .87 if figure.is_woman else 1.0)
        _add_placket(cage, front_at, .0125, np.linspace(1.462, 1.345, 5), "placket")
        for z in (1.425, 1.375):
            button = [(c * .0042, front_at(z) - .0044, z + s * .0042) for c, s in circle(6)]
            cage.face(cage.ring(button, torso_weights), "button")
    if not cut.has_long_sleeves:
        plan = [(.455, -.002), (.458, .005), (.502, .005), (.505, -.002)]
        cage.loft([figure.add_arm_ring(cage, distance, RIGHT, grow) for distance, grow in plan], "wristband")
    return cage


def _add_placket(cage, front_at, half, heights, region):
    rows = []
    for z in heights:
        y = front_at(z)
        profile = [(-half - .0005, y + .006, z), (-half, y - .0032, z), (half, y - .0032, z),
                   (half + .0005, y + .006, z)]
        rows.append(cage.ring(profile, torso_weights((0, y, z))))
        cage.normals.update(zip(rows[-1], map(unit, ((-1, -1, 0), (-.2, -1, .2), (.2, -1, .2), (1, -1, 0)))))
    cage.loft(rows, region, closed=False)
    cage.face(rows[-1], region)


def _add_collar(cage, cloth, size):
    """Folded over, open at the front, with points."""
    columns = []
    for t in np.linspace(-1, 1, 29):
        turn = math.radians(180 + 165 * t)
        front, back = max(0, math.cos(turn)) ** 1.5, max(0, -math.cos(turn))
        tip, flank = smooth(.80, 1, abs(t)), math.sin(turn) ** 2
        base = np.array([0, .010 - .012 * front, 1.490 - .028 * front + .020 * back])
        edge = -.010 - .018 * tip + .010 * flank
        profile = [(-.004, -.012), (-.008, .020), (-.001, .028), (.017, .008 - .006 * tip), (.027 + .004 * tip, edge),
                   (.022 + .004 * tip, edge - .003)]
        points = [base + (math.sin(turn) * (.074 * size + out), -math.cos(turn) * (.058 * size + out), rise)
                  for out, rise in profile]
        stand, fall = points[:3], [_lying_on(cloth, point) for point in points[3:]]
        columns.append(cage.ring(stand, blend(("chest", .62), ("neck", .38))) + cage.ring(fall, torso_weights))
    cage.loft(columns, "collar")
    cage.face(columns[0], "collar")
    cage.face(columns[-1], "collar")


def _lying_on(cloth, point):
    surface = cloth.ray_cast((point[0], point[1], 2), (0, 0, -1))[0]
    return np.array([point[0], point[1], max(point[2], surface.z + .005)]) if surface else point
