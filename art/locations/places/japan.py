"""A quiet spring morning under blossom, facing one great mountain."""
import math

import numpy as np
from mathutils import Vector

import actors
import landscape
import surfaces
from architecture import railing
from club import Club
from paint import overlay, rgb, step
from shape import UP, Shape, bands, circle
from theme import Theme

BLOSSOM, PALE_BLOSSOM = ("e688ac", "ffd9e6"), ("eeb0c6", "fff2f5")
STONE, TIMBER, GOLD = "b5b2aa", "5f4032", "e2b84f"


class Japan(Club):
    THEME = Theme(
        seed=29,
        court="3f8068", run_off="78a884", lawn=("7fa258", "9ab86a"), paving=("d2cdc2", "e4e0d6"), brick="8f8c88",
        wall="453a3f", wall_cap="efe8da", stand="b8916a", seat="e6d6b8",
        plaster="f8f2e4", roof="5c6a7c", trim="f4ecdc", accent="d2473a", wood="8a5c40", pots="5a6672",
        leaf=("2f5a40", "7fa363"), hedge=("3a6638", "8cb058"), flowers=("f08cb0", "fdeaf0"),
        fields=("8fb45f", "a6c46c", "7fa858", "b9d6cf", "9cbc62", "e6b8cc"), hills=("7fa478", "8fa9cf"),
        shirts=("fbf8f2", "c8473f", "3f5f84", "f0bccb", "8aa58c", "e0c48a"),
        sky=("5aa4e6", "b0d8f6", "fdecee"), clouds=8, haze="e2e4f2", sun="fff0e0", sun_bearing=(0.4, -0.92), sun_height=34)
    HOUSE = (16.6, 29.5)
    HOUSE_SIZE = (17, 8, 9)
    FAR_STAND = (-5.9, 14, 4)

    def paint_terrace(self, sheet):
        return surfaces.gravel(self.theme, sheet, raked=0.09)

    def paint_grounds(self, sheet):
        petals = step(0.62, 0.72, sheet.noise(0.2, 2, seed=81) * 0.7 + sheet.noise(5, 2, seed=82) * 0.42)
        return overlay(super().paint_grounds(sheet), rgb("fbd3e0"), petals * 0.8)

    def house(self, shape):
        """Two storeys of paper screens and red posts, each under a roof that turns up at its corners."""
        theme = self.theme
        shape.box(-8, -1.5, 0, 8, 8.5, 0.5, STONE, "stones")
        shape.box(-1.6, -2, 0, 1.6, -1.5, 0.25, STONE)
        self._storey(shape, 6.8, 0.2, 7.5, 0.5, 3.7, bays=7)
        for x in np.linspace(-7.4, 7.4, 6):
            shape.rod((x, -1.1, 0.5), (x, -1.1, 3.7), 0.14, theme.accent, cap=False)
        for side in (-1, 1):
            railing(shape, [(side * 1.5, -1.1, 0.5), (side * 7.4, -1.1, 0.5)], theme.accent, 0.7, spacing=1, rails=2, radius=0.04)
            for x in (3, 5.9):
                shape.ball((side * x, -1.4, 2.85), (0.28, 0.28, 0.38), "f26a4a", 8, 4)
        with shape.at(0, 3.6, 3.55):
            curved_roof(shape, theme.roof, (9, 6), (4.4, 2.3), 1.6)
        self._storey(shape, 4.4, 1.3, 5.9, 5, 7.1, bays=5)
        with shape.at(0, 3.6, 6.95):
            curved_roof(shape, theme.roof, (6.3, 4.1), (3, 0.05), 2.3)
            shape.box(-3.3, -0.15, 2.2, 3.3, 0.15, 2.55, theme.wall_cap)
            for x in (-3.2, 3.2):
                shape.rod((x, 0, 2.5), (x * 1.05, 0, 3.1), 0.17, GOLD, end_radius=0.03)

    def parasol(self, shape):
        """Of oiled paper."""
        shape.rod((0, 0, 0), (0, 0, 2.75), 0.028, self.theme.wood, sides=6)
        shape.lathe([(0, 2.6), (1.5, 2.24), (1.5, 2.26), (1.05, 2.41)], self.theme.accent, sides=20)
        shape.lathe([(1.05, 2.41), (0.8, 2.48)], self.theme.trim, sides=20)
        shape.lathe([(0.8, 2.48), (0, 2.68)], self.theme.accent, sides=20)

    def pot_plant(self, radius):
        """A pine, clipped into clouds."""
        for x, y, z, size in ((0.3, 0, 0.95, 0.3), (-0.28, 0.1, 1.25, 0.32), (0.05, -0.05, 1.62, 0.36)):
            self.garden.solids.rod((0, 0, radius), (x, y, z), 0.03, TIMBER, sides=4, cap=False)
            self.garden.tuft((x, y, z), (size, size, size * 0.45), 24, 0.2)

    def border(self, y0, y1):
        railing(self.buildings, [(9.6, y0, 0), (9.6, y1, 0)], "c9b478", 0.6, spacing=0.5, rails=2)
        for index, y in enumerate(np.arange(y0 + 0.5, y1, 1.3)):
            self.garden.shrub(10.15, y, 0.38, ("d9508c", "f8a6c8") if index % 3 == 1 else None)

    def ornaments(self):
        shape = self.buildings
        for x, y in ((16.8, 3.8), (11.4, -11), (-11.4, -11), (15.1, 22.6)):
            with shape.at(x, y):
                shape.lathe([(0.34, 0), (0.3, 0.15), (0.14, 0.2), (0.13, 0.85), (0.36, 1), (0, 1)], STONE, sides=6)
                shape.lathe([(0.22, 1), (0.22, 1.32)], "ffe6b0", sides=6)
                shape.lathe([(0, 1.32), (0.55, 1.32), (0.14, 1.6), (0.1, 1.75), (0, 1.85)], STONE, sides=6)
        with shape.at(4.6, 28.5):
            self._gate(shape)
        with shape.at(-17.5, 68):
            self._pagoda(shape)

    def trees(self):
        for index, (x, y) in enumerate(self.tree_spots(behind=(-28, -21, -14), spacing=6) + [(8, 42), (22.8, 19)]):
            if index % 5 == 4:
                self.garden.pine(x, y)
            else:
                self.garden.broadleaf(x, y, self.random.uniform(0.8, 1), (BLOSSOM, PALE_BLOSSOM)[index % 2], TIMBER, spread=1.3)

    def landscape(self, land):
        land.height_at = lambda x, y: land.rolling(x, y) * 0.4 - 0.1
        land.fields(hedgerows=0.1)
        land.ridges(nearest=270, height=0.5)
        for spot in land.spots(60, 0, 90, 55, 12) + land.spots(60, 0, 200, 80, 14):
            land.round_tree(spot, self.random.uniform(1.4, 2.4), self.random.choice((BLOSSOM, PALE_BLOSSOM, self.theme.leaf)))
        tall = Shape()
        volcano(land.shape, -14, 400, 130, 35)
        volcano(tall, -12, 350, 190, 80)
        land.shape.box(-260, 148.5, 3, 260, 151.5, 3.6, "d9d6ce")
        for x in np.arange(-255, 260, 12):
            land.shape.box(x - 0.5, 149, -1, x + 0.5, 151, 3, "c3c0b8")
        train = actors.shuttle("Train", actors.train("2f5fa8"), (-330, 150, 3.6), (900, 150, 3.6), 26, turns_back=False)
        self.actors += [landscape.club_skyline(tall), train]

    def _storey(self, shape, half, front, back, foot, top, bays):
        shape.box(-half, front, foot, half, back, top, self.theme.plaster, "plaster")
        edges = np.linspace(-half, half, bays + 1)
        for x in edges:
            shape.box(x - 0.1, front - 0.1, foot, x + 0.1, front, top, self.theme.accent)
        for x in np.linspace(-half, half, bays * 3 + 1):
            shape.panel(x - 0.025, foot, x + 0.025, top - 0.7, front - 0.02, self.theme.wood)
        for z in np.arange(top - 0.7, foot, -0.5):
            shape.panel(-half, z, half, z + 0.04, front - 0.03, self.theme.wood)

    def _gate(self, shape):
        for x in (-1.6, 1.6):
            shape.rod((x * 1.08, 0, 0), (x, 0, 4.2), 0.2, self.theme.accent, sides=8)
        shape.box(-2.2, -0.1, 3.2, 2.2, 0.1, 3.5, self.theme.accent)
        shape.box(-0.15, -0.08, 3.5, 0.15, 0.08, 4.1, GOLD)
        for z, color in ((4.1, self.theme.accent), (4.38, self.theme.wall)):
            lower = [(x, z + 0.045 * x * x) for x in np.linspace(-2.7, 2.7, 7)]
            shape.slab(lower + [(x * 1.04, z + 0.28) for x, z in reversed(lower)], -0.22, 0.22, color)

    def _pagoda(self, shape):
        for storey in range(4):
            half = 2.1 - storey * 0.27
            with shape.at(z=storey * 2.3):
                shape.box(-half, -half, 0, half, half, 1.9, self.theme.accent)
                shape.panel(-half * 0.6, 0.5, half * 0.6, 1.5, -half - 0.03, self.theme.plaster)
                with shape.at(z=1.7):
                    curved_roof(shape, self.theme.roof, (half + 1.5,) * 2, (0.05 if storey == 3 else half - 0.3,) * 2, 0.95)
        shape.rod(UP * 9.4, UP * 12, 0.14, GOLD, end_radius=0.03)


def volcano(shape, x, y, radius, height, sides=72):
    """Hollow flanks, down whose gullies the snow reaches in tongues."""
    def ring(outs, gullies=0):
        return [Vector((x, y, -2)) + way * radius * out * (1 + gullies * (index % 2)) + UP * height * (1 - out) ** 1.7 / 0.87
                for index, (way, out) in enumerate(zip(circle(sides), np.broadcast_to(outs, sides).tolist()))]

    snow_line = ring([0.27 + index % 2 * (0.05 + 0.04 * math.sin(index * 1.9)) for index in range(sides)])
    for rings, color in (([ring(1), ring(0.75), ring(0.52), snow_line], "3f62a8"),
                         ([snow_line, ring(0.17, -0.05), ring(0.08)], "ffffff")):
        shape.add(sum(rings, []), bands([range(start, start + sides) for start in range(0, sides * len(rings), sides)]), color)


def curved_roof(shape, color, eaves, top, rise, pieces=6):
    """`eaves` and `top` are half a width and half a depth. The slopes are hollow, and the corners turn up."""
    corners = [(-1, -1), (1, -1), (1, 1), (-1, 1)]
    outline = [(x0 + (x1 - x0) * share, y0 + (y1 - y0) * share) for (x0, y0), (x1, y1) in zip(corners, corners[1:] + corners[:1])
               for share in np.linspace(0, 1, pieces, endpoint=False)]

    def ring(up, drop=0):
        width, depth = (low + (high - low) * up for low, high in zip(eaves, top))
        return [(x * width, y * depth, rise * up ** 1.6 + 0.55 * (x * y) ** 4 * (1 - up) ** 2 - drop) for x, y in outline]

    def skin(rings, color, finish="plain"):
        count = len(outline)
        shape.add(sum(rings, []), bands([range(start, start + count) for start in range(0, count * len(rings), count)]), color,
                  finish)

    skin([ring(up) for up in (0, 0.3, 0.65, 1)], color, "tiles")
    skin([ring(0, 0.16), ring(0)], "efe8da")
    skin([[(x * top[0], y * top[1], 0) for x, y in outline], ring(0, 0.16)], TIMBER)
