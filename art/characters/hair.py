"""The hairdresser's tools: caps whose grid lines run the way the hair is combed, curtains, free locks and bands.

Places on the scalp are (turn, height) in degrees, seen from the middle of the head.
"""
import math

import numpy as np

from cage import Cage, blend
from head import ON_HEAD
from maths import TAU, angles, bell, circle, direction, from_front, mix, smooth, spline, unit

SCALP_STEP, SCALP_BOTTOM = 5, -60


def towards(ray, turn, height, reach):
    """1 for a ray to that place, falling off over `reach` degrees."""
    return bell(math.degrees(math.acos(np.clip(ray @ direction(turn, height), -1, 1))), reach)


def hanging(point):
    """Long hair follows neck and chest towards its tips, so that it does not cut into the shoulders."""
    neck, chest = smooth(-.105, -.155, point[2]) * .8, smooth(-.150, -.215, point[2]) * .6
    free = smooth(-.02, -.15, point[2]) * smooth(-.02, .09, point[1]) * .35
    held = 1 - free
    return blend(("head", held * (1 - neck)), ("neck", held * neck * (1 - chest)), ("chest", held * neck * chest),
                 ("hair", free))


class Hair:
    def __init__(self, face, edge):
        self.cage, self.edge = Cage(), edge
        self._random = np.random.default_rng(7)
        heights, turns = range(SCALP_BOTTOM, 91, SCALP_STEP), range(0, 361, SCALP_STEP)
        rays = np.array([direction(turn, height) for height in heights for turn in turns])
        scalp = face.cast(np.zeros_like(rays), rays, sockets=False)
        self._scalp = np.linalg.norm(scalp, axis=1).reshape(len(heights), len(turns))

    def radius(self, ray):
        turn, height = angles(ray)
        row = np.clip((height - SCALP_BOTTOM) / SCALP_STEP, 0, self._scalp.shape[0] - 1.001)
        column = min(turn % 360 / SCALP_STEP, self._scalp.shape[1] - 1.001)
        corners = self._scalp[int(row):int(row) + 2, int(column):int(column) + 2]
        return mix(*mix(*corners, row % 1), column % 1)

    def at(self, turn, height, lift):
        ray = direction(turn, height)
        return ray * (self.radius(ray) + lift)

    def cap(self, pole, lift, groove, lines, rows, clump=(3, 6), ragged=1.5, soft=.16, twist=0.0, plait=0.0,
            feather=0.0, layers=3.2):
        """Lines from the hairline to the pole; `lift(ray, t)` is the thickness, t = 0 at the hairline.

        `feather` cuts the clumps into layers of short tufts: without it a crown looks like a pumpkin from behind.
        Returns the two rings at the hairline.
        """
        axis = direction(*pole)
        first = unit(np.cross(axis, (0, 0, 1)))

        def ray_at(around, away):
            out = first * math.cos(around) + np.cross(axis, first) * math.sin(around)
            return axis * math.cos(math.radians(away)) + out * math.sin(math.radians(away))

        crest, owner = self._plaits(lines) if plait else self._clumps(lines, *clump)
        jag, phase = self._random.uniform(-1, 1, owner[-1] + 1), self._random.uniform(0, 1, owner[-1] + 1)
        streak = self._random.uniform(.84, 1.0, lines)
        reach = np.array([self._reach(lambda away: ray_at(k * TAU / lines, away)) for k in range(lines)])
        reach = (np.roll(reach, 1) + 2 * reach + np.roll(reach, -1)) / 4 + jag[owner] * ragged * crest

        rings = []
        for row in range(rows + 1):
            t = max(row - 1, 0) / (rows - 1)
            rings.append([])
            for k in range(lines):
                ray = ray_at(k * TAU / lines + twist * smooth(0, 1, t), mix(reach[k], 3.5, t ** .92))
                tuft = 1 - (t * layers + phase[owner[k]] + .12 * crest[k]) % 1
                ridge = ((crest[k] - .6) * groove * smooth(0, .18, t) * smooth(1.02, .80, t) +
                         plait * crest[k] * (1 if row % 2 else -.5) * smooth(0, .1, t) +
                         (tuft - .5) * feather * smooth(0, .12, t) * smooth(1.0, .85, t))
                height = (-.004, .0012)[row] if row < 2 else lift(ray, t) * smooth(-.02, soft, t) + ridge
                valley = mix(.76 if feather else .58, 1, min(crest[k], 1)) if groove else 1
                shade = mix(1, valley, smooth(1.02, .7, t)) * (mix(.72, 1, tuft) if feather else 1)
                rings[-1].append(self._add(ray * (self.radius(ray) + height), shade * streak[k] * (.85, 1)[row > 1]))
        self.cage.loft(rings, lambda k: "scalp" if plait and k % 4 == 0 else "hair")
        self.cage.face(rings[-1], "hair")
        return rings[1], rings[2]

    def fuzz(self, hairline):
        """Short single hairs that break the front edge of a cap."""
        edge, above = ([self.cage.points[i] for i in ring] for ring in hairline)
        for a, b, inward in zip(edge, edge[1:] + edge[:1], above):
            turn, height = angles(a)
            if abs(turn) > 66 or height < 12:
                continue
            out, along = unit(a - inward), unit(b - a)
            for share in (.25, .72):
                root = mix(a, b, share + self._random.uniform(-.12, .12)) + unit(a) * .0012
                length, lean = .0075 * self._random.uniform(.15, 1), self._random.uniform(-.003, .003)
                tip = unit(root + out * length + along * lean)
                corners = [root - along * .003 - out * .003, root + along * .003 - out * .003,
                           tip * (self.radius(tip) + .0008)]
                ids = [self._add(corner, .6) for corner in corners]
                self.cage.normals.update(dict.fromkeys(ids, tip))
                self.cage.face(ids, "hair")

    def lock(self, marks, segments, width, thickness, tip=.1, root=.5, up=None, sides=6, plait=0.0, swings=False):
        """A tapering lock through points; `width` and `thickness` are half sizes in its middle."""
        path, rings = spline(marks, segments), []
        for k, point in enumerate(path):
            axis = unit(path[min(k + 1, segments)] - path[max(k - 1, 0)])
            across = unit(np.cross(axis, point if up is None else up))
            t = k / segments
            size = mix(root, 1, smooth(0, .35, t)) * mix(1, tip, smooth(.45, 1, t) ** 1.2)
            size *= 1 + plait * (1 if k % 2 else -1)
            middle = point + across * width * size * plait * .9 * (0, 1, 0, -1)[k % 4]
            knot = .62 if plait and k % 2 == 0 else 1
            free = smooth(.15, .75, t) if swings else 0
            rings.append([self._add(middle + (across * width * c + np.cross(across, axis) * thickness * s) * size,
                                    (.80 + .20 * s) * knot, blend(("head", 1 - free), ("hair", free)))
                          for c, s in circle(sides)])
        self.cage.loft(rings, "hair")
        self.cage.face(rings[0], "hair")
        self.cage.face(rings[-1], "hair")

    def strand(self, marks, width, thickness=None, segments=6, sides=4, **shape):
        """A lock that lies on the head, through (turn, height, lift) marks."""
        self.lock([self.at(*mark) for mark in marks], segments, width, thickness or width * .6, sides=sides, **shape)

    def curtain(self, front, parting, length, lines=46, over=7, down=8):
        """One sheet of long hair from the parting down, open between the turns -front and +front."""
        crest, owner = self._clumps(lines, 3, 7)
        jag, streak = self._random.uniform(-1, 1, owner[-1] + 1), self._random.uniform(.84, 1.0, lines)
        forehead, crown = direction(parting, self.edge(parting) + 4), direction(180, 72)
        columns = []
        for k, turn in enumerate(np.linspace(front, 360 - front, lines)):
            behind, from_edge = from_front(turn), min(k, lines - 1 - k)
            body, ridge = smooth(0, 3, from_edge), ((crest[k] if from_edge else .3) - .6) * .0052
            start, line = unit(mix(forehead, crown, smooth(front - 5, 165, behind))), []
            for t in np.linspace(0, 1, over + 1):
                ray = unit(mix(start, direction(turn, 4), t))
                full = .020 * smooth(-.18, .40, t) * (1 + .30 * math.sin(t * 2.1)) * mix(.55, 1, body)
                line.append(ray * (self.radius(ray) + full + ridge * smooth(0, .3, t)))
            fall = length * (1 + .06 * jag[owner[k]] + .07 * (crest[k] - .5)) * mix(1, .90, smooth(110, 180, behind))
            tuck = np.interp(behind, [front, 100, 180], (.03, .12, .30))
            line += self._fall(line[-1], fall, tuck, jag[owner[k]], body, down)
            if not from_edge:   # the front edges close against the face, or one looks into a hole
                line = [self._against_the_skin(point) for point in line]
            shade = mix(.66, 1, min(crest[k], 1)) * streak[k]
            columns.append([self._add(point, shade, hanging(point)) for point in line])
        self.cage.loft(columns, "hair", closed=False)

    def tie(self, middle, axis, radius):
        axis = unit(axis)
        x = unit(np.cross(axis, (1, .1, .3)))
        rings = [self.cage.ring([middle + axis * along + (x * c + np.cross(axis, x) * s) * radius * swell
                                 for c, s in circle(8)], ON_HEAD)
                 for along, swell in ((-.007, .85), (-.0035, 1.15), (.0035, 1.15), (.007, .85))]
        self.cage.loft(rings, "ribbon")

    def headband(self):
        rings = []
        for rise, lift in ((-6, .001), (-5, .0125), (5, .0145), (6, .003)):
            turns = np.linspace(0, 360, 28, endpoint=False)
            rings.append(self.cage.ring(
                [self.at(turn, 39 - 24 * smooth(15, 180, from_front(turn)) + rise,
                         lift * mix(1, .45, smooth(62, 40, from_front(turn)))) for turn in turns], ON_HEAD))
        self.cage.loft(rings, "ribbon")

    def _add(self, point, shade, weights=ON_HEAD):
        index = self.cage.add(point, weights)
        self.cage.shades[index] = shade
        return index

    def _reach(self, ray_at):
        """Degrees from a cap's pole to the hairline."""
        for away in np.arange(6, 168, .5):
            turn, height = angles(ray_at(away))
            if height < self.edge(turn):
                break
        return away

    def _clumps(self, lines, narrow, broad):
        """Height (0 valley, 1 crest) and number of the clump for every line."""
        crest, owner = [], []
        while len(crest) < lines:
            width = int(self._random.integers(narrow, broad + 1))
            if lines - len(crest) - width < narrow:
                width = lines - len(crest)
            top = self._random.uniform(.75, 1.15)
            crest += [top * (1 - (2 * (i / width) ** .85 - 1) ** 2) ** .7 for i in range(width)]
            owner += [owner[-1] + 1 if owner else 0] * width
        return np.array(crest), owner

    @staticmethod
    def _plaits(lines):
        return np.array([k % 4 // 2 for k in range(lines)]), [k // 4 for k in range(lines)]

    @staticmethod
    def _fall(start, length, tuck, phase, body, segments):
        """Locks lean to and fro instead of hanging like pipes, and their tips turn in."""
        line, turn = [], math.atan2(start[0], -start[1])
        for t in np.linspace(0, 1, segments + 1)[1:]:
            wave = .035 * math.sin(t * 8 + phase * .9) * (.3 + .7 * t)
            swell = 1 + .035 * math.sin(min(t * 1.6, 1) * math.pi) - tuck * t ** 1.8 + wave
            lean = .10 * t * math.sin(turn * 5 + 1 + 2.2 * t) * body
            out = direction(math.degrees(turn + lean), 0) * math.hypot(*start[:2]) * swell
            line.append(out + (0, 0, start[2] - length * t))
        return line + [line[-1] * (.90, .90, 1) + (0, 0, .025)]

    def _against_the_skin(self, point):
        ray, far = unit(point), np.linalg.norm(point)
        return ray * min(far * .95, mix(self.radius(ray) - .002, far * .93, smooth(-.50, -.75, ray[2])))
