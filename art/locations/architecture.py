"""Pieces that several club houses share. Each faces -y; rectangles are (x0, y0, x1, y1)."""
import math

import numpy as np
from mathutils import Vector

from paint import mix, rgb
from shape import UP

GLASS = "587786"


def window(shape, frame, half=0.43, height=1.45, shutters=None, glass=GLASS):
    shape.box(-half - 0.08, -0.05, -0.08, half + 0.08, 0, height + 0.08, frame)
    shape.panel(-half, 0, half, height, -0.06, glass)
    shape.panel(-0.03, 0, 0.03, height, -0.07, frame)
    shape.panel(-half, height * 0.6, half, height * 0.6 + 0.06, -0.075, frame)
    shape.box(-half - 0.14, -0.16, -0.16, half + 0.14, 0, -0.08, frame)
    for x in (-half * 1.54, half * 1.54) if shutters else ():
        shape.box(x - half * 0.48, -0.09, -0.03, x + half * 0.48, -0.03, height + 0.03, shutters, "boards")


def windows(shape, xs, y, z, frame, **more):
    for x in xs:
        with shape.at(x, y, z):
            window(shape, frame, **more)


def glass_wall(shape, x0, z0, x1, z1, y, frame, panes, rows=1, glass=("4f7f9c", "9cc6d8")):
    """The panes differ a little, as if each mirrored its own piece of sky."""
    shape.box(x0 - 0.06, y - 0.04, z0 - 0.06, x1 + 0.06, y, z1 + 0.06, frame)
    xs, zs = np.linspace(x0, x1, panes + 1), np.linspace(z0, z1, rows + 1)
    for column, (left, right) in enumerate(zip(xs, xs[1:])):
        for row, (bottom, top) in enumerate(zip(zs, zs[1:])):
            sheen = 0.35 + 0.3 * math.sin(column * 0.9 + row * 1.3 + x0)
            shape.panel(left + 0.04, bottom + 0.04, right - 0.04, top - 0.04, y - 0.05, mix(*map(rgb, glass), sheen))


def arch(half, height, points=9):
    """The outline of a round-headed opening, from its left foot to its right."""
    bow = [(half * math.cos(angle), height - half + half * math.sin(angle)) for angle in np.linspace(math.pi, 0, points)]
    return [(-half, 0), *bow, (half, 0)]


def arched_panel(shape, half, height, y, color):
    shape.polygon([(x, y, z) for x, z in reversed(arch(half, height))], color)


def arcade(shape, centers, bay, height, color, finish):
    outline = [(-bay / 2, 0), *arch(bay / 2 - 0.3, height - 0.45, 11), (bay / 2, 0), (bay / 2, height), (-bay / 2, height)]
    for x in centers:
        with shape.at(x):
            shape.slab(outline, 0, 0.35, color, finish)


def clock(shape, radius=0.55, rim="4a4038"):
    shape.rod((0, 0.02, 0), (0, -0.06, 0), radius * 1.14, rim, sides=16)
    shape.rod((0, 0, 0), (0, -0.08, 0), radius, "fdf9ee", sides=16)
    for x, z in ((0, 0.76), (0.5, -0.18)):
        shape.rod((0, -0.11, 0), (x * radius, -0.11, z * radius), 0.04, "4a4038", sides=4, end_radius=0.025)


def hip_roof(shape, theme, walls, z, rise, overhang):
    x0, y0, x1, y1 = np.array(walls) + np.array([-1, -1, 1, 1]) * overhang
    hip, middle = min(x1 - x0 - 0.01, y1 - y0) / 2, (y0 + y1) / 2
    points = [(x0, y0, z), (x1, y0, z), (x1, y1, z), (x0, y1, z), (x0 + hip, middle, z + rise), (x1 - hip, middle, z + rise)]
    shape.add(points, [(0, 1, 5, 4), (2, 3, 4, 5), (1, 2, 5), (3, 0, 4)], theme.roof, "tiles")
    shape.box(x0, y0, z - 0.14, x1, y1, z, theme.trim)


def gable(shape, theme, half, y0, y1, z, rise, wall, finish, overhang=0.45):
    """A roof whose ridge runs from y0 back to y1, with the triangle of wall under it."""
    shape.slab([(-half, z), (half, z), (0, z + rise)], y0, y1, wall, finish)
    eaves, drop = half + overhang, overhang * rise / half
    for foot, top in (((-eaves, z - drop), (0, z + rise)), ((0, z + rise), (eaves, z - drop))):
        def board(below, above):
            return [(foot[0], foot[1] + below), (top[0], top[1] + below), (top[0], top[1] + above), (foot[0], foot[1] + above)]

        shape.slab(board(0, 0.2), y0 - overhang, y1 + overhang, theme.roof, "tiles")
        shape.slab(board(-0.16, 0.16), y0 - overhang - 0.06, y0 - overhang, theme.trim)


def railing(shape, corners, color, height=0.95, spacing=0.3, rails=1, radius=0.03):
    """Along a line of (x, y, z)."""
    corners = [Vector(corner) for corner in corners]
    for start, end in zip(corners, corners[1:]):
        for rail in range(rails):
            up = UP * height * (rails - rail) / rails
            shape.rod(start + up, end + up, radius * (0.7 if rail else 1.5), color, sides=4, cap=False)
        for share in np.linspace(0, 1, max(int((end - start).length / spacing), 1) + 1):
            foot = start.lerp(end, share)
            shape.rod(foot, foot + UP * height, radius, color, sides=3, cap=False)


def awning(shape, x0, x1, y, z, depth, colors, stripe=0.4):
    edges = np.linspace(x0, x1, round((x1 - x0) / stripe) + 1)
    front, low = y - depth, z - depth * 0.42
    for index, (left, right) in enumerate(zip(edges, edges[1:])):
        shape.cloth([(left, front, low), (right, front, low), (right, y, z), (left, y, z)], colors[index % 2])
        shape.panel(left, low - 0.22, right, low, front, colors[index % 2])


def rounded(x0, y0, x1, y1, radius, pieces=5):
    """The outline of a rectangle whose two front corners are round."""
    turn = np.linspace(0, math.pi / 2, pieces + 1)
    return ([(x0 + radius * (1 - math.cos(angle)), y0 + radius * (1 - math.sin(angle))) for angle in turn] +
            [(x1 - radius * (1 - math.sin(angle)), y0 + radius * (1 - math.cos(angle))) for angle in turn] +
            [(x1, y1), (x0, y1)])


def pool(shape, area, rim, z=0):
    x0, y0, x1, y1 = area
    shape.box(x0 - 0.4, y0 - 0.4, z, x1 + 0.4, y1 + 0.4, z + 0.1, rim)
    for inset, color in ((0, "2fa9c4"), (0.25, "55cfdc")):
        top = z + 0.11 + inset * 0.04
        shape.polygon([(x0 + inset, y0, top), (x1, y0, top), (x1, y1 - inset, top), (x0 + inset, y1 - inset, top)], color,
                      "plaster")
