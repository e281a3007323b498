"""The club house: a loggia of five arches under a storey with shutters, and a clock tower. Its front is at y = 0."""
import math

import numpy as np

HALF_WIDTH, DEPTH, BAYS = 7.2, 7.2, 5
BAY = 2 * HALF_WIDTH / BAYS
UPPER_FLOOR, EAVES = 3.5, 6.7
BAY_CENTERS = [-HALF_WIDTH + (index + 0.5) * BAY for index in range(BAYS)]


def build(shape, theme):
    loggia(shape, theme)
    shape.box(-HALF_WIDTH, 0, UPPER_FLOOR, HALF_WIDTH, DEPTH, EAVES - 0.1, theme.plaster, "plaster")
    shape.box(-HALF_WIDTH - 0.12, -0.12, 3.42, HALF_WIDTH + 0.12, DEPTH + 0.1, 3.62, theme.trim)
    for x in BAY_CENTERS:
        with shape.at(x, 0, 4.3):
            window(shape, theme)
        shape.box(x - 0.5, -0.30, 3.95, x + 0.5, -0.02, 4.14, theme.pots)
    hip_roof(shape, theme, (-HALF_WIDTH, 0, HALF_WIDTH, DEPTH), EAVES, rise=1.75, overhang=0.55)
    with shape.at(-HALF_WIDTH - 1.7, 1.2):
        tower(shape, theme)


def plant(garden):
    """Window boxes, and a climber on both corners."""
    theme = garden.theme
    for x in BAY_CENTERS:
        for index in range(5):
            garden.tuft((x - 0.4 + index * 0.2, -0.2, 4.18), 0.14, 6, 0.26, (theme.flowers[0], theme.flowers[index % 2]))
    for corner, tufts in ((-HALF_WIDTH + 0.1, 5), (HALF_WIDTH - 0.1, 9)):
        for index in range(tufts):
            x = corner - max(index - 5, 0) * 0.8 + garden.random.uniform(-0.15, 0.15)
            z = 0.5 + min(index, 6) * 0.58
            garden.tuft((x, -0.12, z), (0.50, 0.30, 0.48), 20, 0.36, theme.hedge, core=index < 3)
            garden.tuft((x, -0.26, z + 0.1), (0.46, 0.26, 0.42), 20, 0.26, (theme.flowers[0], "f08ab0"), core=False)


def loggia(shape, theme):
    radius = BAY / 2 - 0.30
    spring = UPPER_FLOOR - 0.45 - radius
    arch = [(radius * math.cos(angle), spring + radius * math.sin(angle)) for angle in np.linspace(math.pi, 0, 11)]
    outline = ([(-BAY / 2, 0), (-radius, 0)] + arch +
               [(radius, 0), (BAY / 2, 0), (BAY / 2, UPPER_FLOOR), (-BAY / 2, UPPER_FLOOR)])
    for x in BAY_CENTERS:
        with shape.at(x):
            shape.slab(outline, 0, 0.35, theme.plaster, "plaster")
            shape.box(-0.45, 2.22, 0, 0.45, 2.3, 2.3, theme.accent, "boards")
    shape.box(-HALF_WIDTH, 2.3, 0, HALF_WIDTH, DEPTH, UPPER_FLOOR, "f2cf9c", "plaster")
    for x in (-HALF_WIDTH, HALF_WIDTH):
        shape.box(x - 0.15, 0.3, 0, x + 0.15, 2.4, UPPER_FLOOR, theme.plaster, "plaster")
    shape.box(-HALF_WIDTH, -0.9, 0, HALF_WIDTH, 2.3, 0.16, theme.wall_cap)


def tower(shape, theme):
    half, depth, height = 1.7, 4.0, 9.3
    shape.box(-half, 0, 0, half, depth, height - 0.1, theme.plaster, "plaster")
    shape.box(-half - 0.1, -0.1, 7.2, half + 0.1, depth + 0.1, 7.38, theme.trim)
    for z in (2.0, 5.4):
        with shape.at(z=z):
            window(shape, theme)
    with shape.at(z=8.2):
        shape.rod((0, 0.02, 0), (0, -0.08, 0), 0.55, "fdf9ee", sides=20)
        for hand in ((0, -0.11, 0.42), (0.27, -0.11, -0.1)):
            shape.rod((0, -0.11, 0), hand, 0.04, "4a4038", sides=4, end_radius=0.025)
    hip_roof(shape, theme, (-half, 0, half, depth), height, rise=1.35, overhang=0.45)


def window(shape, theme, half=0.43, height=1.45):
    shape.box(-half - 0.08, -0.05, -0.08, half + 0.08, 0, height + 0.08, theme.trim)
    shape.box(-half, -0.065, 0, half, -0.05, height, "587786")
    shape.box(-0.025, -0.08, 0, 0.025, -0.06, height, theme.trim)
    shape.box(-half, -0.079, height * 0.55, half, -0.06, height * 0.55 + 0.05, theme.trim)
    shape.box(-half - 0.14, -0.16, -0.16, half + 0.14, 0, -0.08, theme.trim)
    for x in (-half * 1.54, half * 1.54):
        shape.box(x - half * 0.48, -0.09, -0.03, x + half * 0.48, -0.03, height + 0.03, theme.accent, "boards")


def hip_roof(shape, theme, walls, z, rise, overhang):
    x0, y0, x1, y1 = np.array(walls) + np.array([-1, -1, 1, 1]) * overhang
    hip, middle = min(x1 - x0 - 0.01, y1 - y0) / 2, (y0 + y1) / 2
    points = [(x0, y0, z), (x1, y0, z), (x1, y1, z), (x0, y1, z), (x0 + hip, middle, z + rise), (x1 - hip, middle, z + rise)]
    shape.add(points, [(0, 1, 5, 4), (2, 3, 4, 5), (1, 2, 5), (3, 0, 4)], theme.roof, "tiles")
    shape.box(x0, y0, z - 0.14, x1, y1, z, theme.trim)
