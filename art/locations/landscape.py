"""What lies beyond the grounds, lit by its facing alone, and the sky. The game adds the haze.

The match camera sees only four degrees above the horizon: this strip is what says where we are.
"""
import math
import random

import numpy as np
from mathutils import Vector, noise

from paint import mix, rgb, step
from shape import UP, Shape, bands, circle

VILLAGE = Vector((-50, 165))
HOUSE_WALLS = ("f0c98c", "e8b070", "f4e0bd", "e0a070")
HOUSE_ROOFS = ("c4663f", "b85c3a", "cf7a4c")


def height_at(x, y):
    """Level near the club, rolling further out, with a hill under the village."""
    rolling = step(70, 210, math.hypot(x, y)) * (2.5 + 7 * noise.noise(Vector((x / 90, y / 90, 0.3))))
    return float(rolling + 4 * math.exp(-((Vector((x, y)) - VILLAGE).length / 34) ** 2) - 0.15)


def build(theme, daylight):
    shape, chance = Shape(), random.Random(theme.seed)
    noise.seed_set(theme.seed)  # else noise_vector takes its seed from the time
    fields(shape, theme, chance)
    near, far = map(rgb, theme.hills)
    ridge(shape, radius=255, height=19, color=mix(near, far, 0.55), seed=2)
    ridge(shape, radius=350, height=33, color=far, seed=3)
    village(shape, chance)
    for x in np.arange(-95, 110, 5.2):
        with on_ground(shape, x + chance.uniform(-1, 1), 122 + 9 * math.sin(x / 17), scale=chance.uniform(0.7, 1.1)):
            shape.lathe([(0.6, -0.5), (1.0, 2.2), (0.7, 5.2), (0, 8.4)], "3f6440", sides=5)

    def lit(_, normal, color):
        return np.clip(color * (daylight.sun_on(normal, 0.1) * 0.85 + daylight.sky_on(normal) + 0.06), 0, 1)

    shape.shade(lit)
    return shape


def on_ground(shape, x, y, **more):
    return shape.at(x, y, height_at(x, y), **more)


def fields(shape, theme, chance, sectors=44):
    """A patchwork in rings, with a row of trees along some of the borders."""
    def corner(radius, way):
        x, y, _ = way * radius
        x, y, _ = Vector((x, y, 0)) + noise.noise_vector(Vector((x / 30, y / 30, 1))) * (radius - 32) * 0.07
        return Vector((x, y, height_at(x, y)))

    radii = [32, 48, 62, 76, 92, 110, 130, 152, 178, 210, 262]
    corners = [corner(radius, way) for radius in radii for way in circle(sectors)]
    rings = [range(start, start + sectors) for start in range(0, len(corners), sectors)]
    for face in bands(rings[::-1]):
        points = [corners[index] for index in face]
        is_near = points[0].length < 66
        shape.polygon(points, mix(*map(rgb, theme.lawn), 0.4) if is_near else chance.choice(theme.fields))
        if not is_near and points[0].length < 200 and points[0].y > -40 and chance.random() < 0.3:
            tree_row(shape, points[0], points[1], chance)


def tree_row(shape, start, end, chance):
    for share in np.linspace(0.1, 0.9, 4):
        size = chance.uniform(1.3, 2.3)
        color = mix(rgb("4d7440"), rgb("7f9a58"), chance.random())
        shape.ball(start.lerp(end, share) + UP * size * 0.4, (size * 1.2, size * 1.2, size), color, 6, 3, low=-35)


def ridge(shape, radius, height, color, seed, sides=120):
    def crest(way):
        place = way * 2.2 + UP * seed * 7.3
        return height * (0.62 + sum(share * noise.noise(place * scale) for scale, share in ((0.8, 0.55), (2.7, 0.28), (9, 0.08))))

    points = [way * radius * out + UP * (crest(way) * up - 2) for out, up in ((1.22, 1), (1.1, 0.75), (1, 0))
              for way in circle(sides)]
    shape.add(points, bands([range(start, start + sides) for start in range(0, len(points), sides)]), color, smooth=True)


def village(shape, chance):
    for _ in range(38):
        x, y = VILLAGE + Vector((chance.gauss(0, 15), chance.gauss(0, 10)))
        with on_ground(shape, x, y, turn=chance.uniform(-30, 30)):
            house(shape, chance)
    with on_ground(shape, *(VILLAGE + Vector((6, 0)))):
        shape.box(-1.5, -1.5, -2, 1.5, 1.5, 10, "f0d8b0")
        opening(shape, 0, -1.55, 7.2, 1.2, 2.1)
        shape.box(-1.8, -1.8, 10, 1.8, 1.8, 10.4, "f6ead2")
        shape.box(-1.7, -1.7, 10.4, 1.7, 1.7, 12.6, HOUSE_ROOFS[0], taper=1.69)


def house(shape, chance):
    half_width, half_depth, storeys = chance.uniform(2, 3.6), chance.uniform(2, 3), chance.choice((1, 2, 2))
    height = 0.8 + storeys * 2.1
    shape.box(-half_width, -half_depth, -3, half_width, half_depth, height, chance.choice(HOUSE_WALLS))
    shape.box(-half_width - 0.35, -half_depth - 0.35, height, half_width + 0.35, half_depth + 0.35, height + 1.2,
              chance.choice(HOUSE_ROOFS), taper=min(half_width, half_depth) + 0.3)
    for storey in range(storeys):
        for x in np.linspace(-half_width, half_width, int(half_width) + 2)[1:-1]:
            opening(shape, x, -half_depth - 0.05, 1.1 + storey * 2.1, 0.6, 0.95)


def opening(shape, x, y, z, width, height):
    left, right = x - width / 2, x + width / 2
    shape.polygon([(left, y, z), (right, y, z), (right, y, z + height), (left, y, z + height)], "6d5f58")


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
