"""What lies beyond the grounds, lit by its facing alone, and the sky. The game adds the haze.

The match camera sees only four degrees above the horizon: this strip is what says where we are. The plane crosses
it at y = 170, from 11 m up: what is tall stands further away.
"""
import math

import numpy as np
from mathutils import Vector, noise

from actors import Actor, only_in_the_club
from paint import mix, rgb, shoulder, step
from shape import UP, Shape, bands, circle

WATER_TILE = 44  # metres


def in_daylight(shape, daylight, turns=False):
    """Something that `turns` is lit as if the sun stood on each of its sides."""
    def lit(_, normal, color):
        if turns:
            normal = Vector((0, -normal.xy.length, normal.z))
        return shoulder(color * (daylight.sun_on(normal, 0.1) * 0.85 + daylight.sky_on(normal) + 0.06))

    shape.shade(lit)
    return shape


def water(level, script, **fields):
    """Out to the horizon, in rings, because the haze is worked out for corners only."""
    shape, radii, sides = Shape(), (0, 50, 80, 120, 180, 270, 400, 600, 850), 24
    points = [way * radius for radius in radii for way in circle(sides)]
    rings = [[0] * sides] + [range(start, start + sides) for start in range(sides, len(points), sides)]
    shape.add(points, bands(rings[::-1]), uvs=[(point.x / WATER_TILE, point.y / WATER_TILE) for point in points])
    return Actor("Water", (0, 0, level), shape, {"script": script, **fields}, picture="water")


class Landscape:
    """`height_at(x, y)` is the lie of the land: a place sets its own before it puts anything on it."""

    def __init__(self, theme, random):
        self.theme, self.random, self.shape = theme, random, Shape()
        self.height_at = self.rolling
        noise.seed_set(theme.seed)  # else noise_vector takes its seed from the time

    @staticmethod
    def rolling(x, y):
        """Level near the club, with low hills further out."""
        return float(step(70, 210, math.hypot(x, y)) * (2.5 + 7 * noise.noise(Vector((x / 90, y / 90, 0.3)))) - 0.15)

    def on_ground(self, x, y, **more):
        return self.shape.at(x, y, self.height_at(x, y), **more)

    def fields(self, hedgerows=0.3, sectors=44):
        """A patchwork in rings, with a row of trees along this share of the borders."""
        def corner(radius, way):
            x, y, _ = way * radius
            x, y, _ = Vector((x, y, 0)) + noise.noise_vector(Vector((x / 30, y / 30, 1))) * (radius - 32) * 0.07
            return Vector((x, y, self.height_at(x, y)))

        radii = [32, 48, 62, 76, 92, 110, 130, 152, 178, 210, 262]
        corners = [corner(radius, way) for radius in radii for way in circle(sectors)]
        rings = [range(start, start + sectors) for start in range(0, len(corners), sectors)]
        for face in bands(rings[::-1]):
            points = [corners[index] for index in face]
            is_near = points[0].length < 66
            self.shape.polygon(points, mix(*map(rgb, self.theme.lawn), 0.4) if is_near else self.random.choice(self.theme.fields))
            if not is_near and points[0].length < 200 and not -80 < points[0].y < -40 and self.random.random() < hedgerows:
                for share in np.linspace(0.1, 0.9, 4):
                    self.round_tree(points[0].lerp(points[1], share), self.random.uniform(1.1, 2.1))

    def shore(self, y, far=False, color=None, z=-0.15):
        """Level land from the line y on: towards the cameras, or, when `far`, away from them."""
        ys = np.linspace(y, y + 400, 4) if far else (-400, -150, -60, -36, y)
        xs = (-700, -300, -120, -45, 45, 120, 300, 700)
        for near, away in zip(ys, ys[1:]):
            for left, right in zip(xs, xs[1:]):
                if (left, near) != (-45, -36):  # the grounds lie there
                    self.shape.polygon([(left, near, z), (right, near, z), (right, away, z), (left, away, z)],
                                       color or mix(*map(rgb, self.theme.lawn), 0.4))
        if far:
            for left, right in zip(xs, xs[1:]):
                self.shape.panel(left, z - 4, right, z, y, "9c968a")

    def round_tree(self, foot, size, colors=None):
        color = mix(*map(rgb, colors or self.theme.leaf), self.random.uniform(0.1, 0.6))
        self.shape.ball(Vector(foot) + UP * size * 0.5, (size * 1.15, size * 1.15, size), color, 6, 3, low=-35)

    def pointed_tree(self, foot, height, width=0.24, colors=None):
        color = mix(*map(rgb, colors or self.theme.leaf), self.random.uniform(0, 0.4))
        self.shape.lathe([(height * width, -0.3), (height * width * 0.6, height * 0.5), (0, height)], color, 5, foot)

    def spots(self, count, x, y, spread_x, spread_y):
        """Points on the ground, thickest round (x, y)."""
        places = [(self.random.gauss(x, spread_x), y + self.random.triangular(-2, 2) * spread_y) for _ in range(count)]
        return [Vector((x, y, self.height_at(x, y))) for x, y in places]

    def ridges(self, nearest=255, height=1):
        near, far = map(rgb, self.theme.hills)
        self._ridge(radius=nearest, height=19 * height, color=mix(near, far, 0.55), seed=2)
        self._ridge(radius=nearest + 95, height=31 * height, color=far, seed=3)

    def hill(self, x, y, radii, height, color, z=-1):
        """An island or a headland. Returns its height above any point."""
        def height_at(px, py):
            out = math.hypot((px - x) / radii[0], (py - y) / radii[1])
            return z + height * float(step(1, 0, out)) ** 0.7 * (1 + 0.5 * noise.noise(Vector((px / 28, py / 28, 2))))

        sides, outs = 26, (1, 0.93, 0.78, 0.6, 0.4, 0.2, 0.01)
        places = [(x + way.x * radii[0] * out, y + way.y * radii[1] * out) for out in outs for way in circle(sides)]
        points = [(px, py, height_at(px, py)) for px, py in places]
        faces = bands([range(start, start + sides) for start in range(0, len(points), sides)])
        self.shape.add(points, faces[:sides], "e6dcc4")
        self.shape.add(points, faces[sides:], color, smooth=True)
        return height_at

    def village(self, spots, walls, roofs):
        for spot in spots:
            with self.shape.at(*spot, turn=self.random.uniform(-30, 30)):
                self._house(self.random.choice(walls), self.random.choice(roofs))

    def bell_tower(self, x, y, wall, roof, height=10, spire=2.2):
        with self.on_ground(x, y) as shape:
            shape.box(-1.5, -1.5, -2, 1.5, 1.5, height, wall)
            shape.panel(-0.6, height - 2.8, 0.6, height - 0.7, -1.55, "6d5f58")
            shape.box(-1.8, -1.8, height, 1.8, 1.8, height + 0.4, "f6ead2")
            shape.box(-1.7, -1.7, height + 0.4, 1.7, 1.7, height + 0.4 + spire, roof, taper=1.69)

    def tower(self, x, y, width, height, wall, glass, steps=1, spire=0):
        """A city block that narrows in `steps`, with strips of windows on the two sides that the court can see."""
        upright, half, foot = self.random.random() < 0.5, width / 2, -2
        with self.shape.at(x, y, turn=self.random.uniform(-14, 14)) as shape:
            for top in height * np.linspace(1, 0.6, steps)[::-1]:
                shape.box(-half, -half, foot, half, half, top, wall)
                with shape.at(turn=-90 if x > 0 else 90):
                    self._window_strips(half, max(foot, 0), top, upright, glass)
                self._window_strips(half, max(foot, 0), top, upright, glass)
                half, foot = half * 0.7, top
            shape.box(-half * 0.7, -half * 0.7, foot, half * 0.7, half * 0.7, foot + (spire or 1.5), wall,
                      taper=half * 0.68 if spire else 0)

    def _window_strips(self, half, foot, top, upright, glass):
        y = -half - 0.3
        if upright:
            edges = np.linspace(-half, half, 2 * max(int(half / 1.2), 2) + 2)[1:-1]
            for left, right in zip(edges[::2], edges[1::2]):
                self.shape.panel(left, foot + 1, right, top - 1.2, y, glass)
        else:
            for z in np.arange(foot + 1.2, top - 2, 2.8):
                self.shape.panel(-half + 0.6, z, half - 0.6, z + 1.4, y, glass)

    def _ridge(self, radius, height, color, seed, sides=120):
        def crest(way):
            place = way * 2.2 + UP * seed * 7.3
            octaves = ((0.8, 0.55), (2.7, 0.28), (9, 0.08))
            return height * (0.62 + sum(share * noise.noise(place * scale) for scale, share in octaves))

        points = [way * radius * out + UP * (crest(way) * up - 2) for out, up in ((1.22, 1), (1.1, 0.75), (1, 0))
                  for way in circle(sides)]
        self.shape.add(points, bands([range(start, start + sides) for start in range(0, len(points), sides)]), color,
                       smooth=True)

    def _house(self, wall, roof):
        half_width, half_depth = self.random.uniform(2, 3.6), self.random.uniform(2, 3)
        storeys = self.random.choice((1, 2, 2))
        height = 0.8 + storeys * 2.1
        self.shape.box(-half_width, -half_depth, -3, half_width, half_depth, height, wall)
        self.shape.box(-half_width - 0.35, -half_depth - 0.35, height, half_width + 0.35, half_depth + 0.35, height + 1.4, roof,
                       taper=min(half_width, half_depth) + 0.3)
        for z in 1.1 + 2.1 * np.arange(storeys):
            for x in np.linspace(-half_width, half_width, int(half_width) + 2)[1:-1]:
                self.shape.panel(x - 0.3, z, x + 0.3, z + 0.95, -half_depth - 0.08, "6d5f58")


def mountain(shape, x, y, radius, height, rock="3f5880", snow_line=0.52, rugged=0.3):
    """A craggy cone with hollow flanks. `snow_line` is a share of its height."""
    sides, outs = 32, (1, 0.75, 0.58, 0.46, 0.37, 0.29, 0.22, 0.15, 0.08, 0.001)

    def point(out, way):
        crag = noise.noise(way * 2.6 + Vector((x, y, out * 2.5)))
        rise = min((1 - out) ** 1.45 / 0.9, 1 + rugged * 0.3)
        place = Vector((x, y, -2)) + way * radius * out * (1 + rugged * crag * 1.5)
        return place + UP * height * rise * (1 + rugged * min(0.4 + 3 * out, 1.1) * noise.noise(place / 17))

    points = [point(out, way) for out in outs for way in circle(sides)]
    for quad in bands([range(start, start + sides) for start in range(0, len(points), sides)]):
        for face in (quad[:3], (quad[0], *quad[2:])):
            corners = [points[index] for index in face]
            middle = sum(corners, Vector()) / 3
            is_snow = middle.z / height + (0.16 + rugged) * noise.noise(Vector((middle.x / 7, middle.y / 40, 0))) > snow_line
            shape.polygon(corners, "ffffff" if is_snow else rock)


def club_skyline(shape):
    """A taller copy of something far away, in front of it: the club camera stands low and looks up, over the trees."""
    return only_in_the_club("ClubSkyline", shape)


def sky_dome(radius=480, sides=32, rings=10):
    """It reaches below the horizon, so that no gap opens when the camera climbs."""
    shape = Shape()
    latitudes = [-20, *np.linspace(0, 90, rings + 1)]
    points, uvs = [], []
    for latitude in np.radians(latitudes):
        for bearing in np.linspace(0, math.tau, sides + 1):
            points.append(Vector((math.cos(latitude) * math.sin(bearing), math.cos(latitude) * math.cos(bearing),
                                  math.sin(latitude))) * radius)
            uvs.append((bearing / math.tau, max(latitude / (math.pi / 2), 0)))
    firsts = [row * (sides + 1) + column for row in range(len(latitudes) - 1) for column in range(sides)]
    shape.add(points, [(i, i + 1, i + sides + 2, i + sides + 1) for i in firsts], uvs=uvs)
    return shape
