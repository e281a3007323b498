"""Crisp autumn: flaming maples before dark firs, a lake and snow."""
import math

import numpy as np

import actors
import landscape
import surfaces
from architecture import gable, glass_wall, railing, windows
from club import Club
from paint import overlay, rgb, step
from shape import Shape
from theme import Theme

MAPLES = (("b8301f", "f27a3a"), ("cf6a1c", "fbb540"), ("c9921f", "f8dc5c"))
STONE = "a39c92"
SHORE, FAR_SHORE = 54, 140
PEAKS = ((-260, 420, 130, 30), (-130, 400, 115, 36), (-35, 420, 105, 33), (40, 440, 110, 38), (150, 410, 120, 31),
         (270, 400, 130, 35))


class Canada(Club):
    THEME = Theme(
        seed=7,
        court="357a86", run_off="5f9060", lawn=("7d9447", "9aa852"), paving=("bf9868", "d9b888"), brick="8a6848",
        wall="2f4a45", wall_cap="e9e0cf", stand="b98a5c", seat="a8483a",
        plaster="b87c46", roof="47705f", trim="f2e8d4", accent="bf4436", wood="8f6240", pots="8f6240",
        leaf=("27503c", "6a9a62"), hedge=("42602f", "93a04a"), flowers=("e2553f", "f6c85a"),
        hills=("4f7a5a", "7f98bc"), water=("2f8fa8", "52b2c0"),
        shirts=("d8503f", "f6f1e4", "4a7484", "e0a548", "7a5a48", "a3b38a"),
        sky=("3384d6", "92c4ee", "eeeee6"), clouds=9, haze="cfdeec", sun="ffe8c6", sun_height=36)
    HOUSE = (16, 29.5)
    HOUSE_SIZE = (18, 8, 9)
    FAR_STAND = (-5.4, 15, 4)

    def paint_terrace(self, sheet):
        return surfaces.planks(self.theme, sheet, width=0.2)

    def paint_leaves(self):
        return surfaces.foliage()

    def paint_grounds(self, sheet):
        fallen = step(0.62, 0.72, sheet.noise(0.2, 2, seed=81) * 0.7 + sheet.noise(5, 2, seed=82) * 0.45)
        leaves = overlay(rgb("d9582c"), rgb("f0b040"), step(0.3, 0.7, sheet.noise(0.5, 2, seed=83)))
        return overlay(super().paint_grounds(sheet), leaves, fallen * 0.85)

    def house(self, shape):
        """A lodge of round logs: a tall glazed gable between two wings, and a stone chimney."""
        theme = self.theme
        self._log_wall(shape, -8.5, 8.5, 1.2, 7.6, height=3.8)
        with shape.at(0, 4.4, turn=90):
            gable(shape, theme, 3.2, -8.5, 8.5, 3.8, 2.9, theme.plaster, "boards", overhang=0.7)
        windows(shape, (-7, -5, 5, 7), 1, 1.3, theme.trim, shutters=theme.accent)

        self._log_wall(shape, -3.7, 3.7, -0.8, 1.2, height=4.4)
        gable(shape, theme, 3.8, -0.8, 5, 4.4, 4.6, theme.plaster, "boards", overhang=0.9)
        glass_wall(shape, -2.7, 0.6, 2.7, 3.2, -1, theme.wood, panes=5, glass=("c98a3c", "ffdc94"))
        for side in (-1, 1):
            for x0, x1 in ((0.08, 1.35), (1.5, 2.8)):
                corners = [(x0, 4.1), (x1, 4.1), (x1, 8.2 - x1 * 1.21), (x0, 8.2 - x0 * 1.21)]
                shape.polygon([(side * x, -1.02, z) for x, z in corners[::side]], "7fb0c8")
            shape.rod((side * 3.7, -2.3, 0), (side * 3.7, -2.3, 3.5), 0.17, theme.plaster)
            shape.box(side * 3.7 - 0.35, -2.65, 0, side * 3.7 + 0.35, -1.95, 1, STONE, "stones")
        shape.box(-4, -2.5, 3.45, 4, -0.8, 3.7, theme.wood, "boards")
        railing(shape, [(-3.9, -0.9, 3.7), (-3.9, -2.4, 3.7), (3.9, -2.4, 3.7), (3.9, -0.9, 3.7)], theme.trim, radius=0.04)
        shape.box(-6.9, 2.2, 3, -5.3, 3.6, 8.4, STONE, "stones", taper=0.2)
        shape.box(-6.8, 2.3, 8.4, -5.4, 3.5, 8.6, "6f6a64")

    def pot_plant(self, radius):
        self.garden.solids.rod((0, 0, radius), (0, 0, 1.3), 0.03, self.theme.wood, cap=False)
        self.garden.tuft((0, 0, 1.45), (0.55, 0.55, 0.42), 60, 0.3, MAPLES[0])

    def border(self, y0, y1):
        railing(self.buildings, [(9.8, y0, 0), (9.8, y1, 0)], self.theme.plaster, 0.7, spacing=1.4, rails=2, radius=0.055)

    def ornaments(self):
        for x, y, radius in ((-12.5, -13, 0.9), (-13.6, -14.5, 0.6), (12.4, -12.5, 0.8)):
            self.buildings.ball((x, y, 0), (radius * 1.2, radius, radius * 0.8), STONE, 7, 3, low=0)
        self.garden.shrub(11.6, -11, 0.7, MAPLES[1])
        self.garden.shrub(-11.8, -11, 0.8, MAPLES[0])

    def trees(self):
        for index, (x, y) in enumerate(self.tree_spots(behind=(-29, -23.5, -12, 4.5), spacing=6)):
            if index % 3 == 1:
                self.garden.fir(x, y, self.random.uniform(1, 1.3))
            else:
                self.garden.broadleaf(x, y, self.random.uniform(0.85, 1.1), MAPLES[(0, 1, 0, 2)[index % 4]], bark="6f5444", fine=1.3)
        for x, y in ((-33, 44), (-26, 47), (-20, 43), (9, 44), (15, 48), (22, 45), (28, 42), (35, 47), (38, 38), (-38, 34)):
            self.garden.fir(x, y, self.random.uniform(1, 1.35))

    def landscape(self, land):
        land.height_at = lambda x, y: -0.2
        land.shore(SHORE)
        land.shore(FAR_SHORE, far=True, color="5f7f4a", z=-0.2)
        self.actors.append(landscape.water(-0.6, "Sky_anim", scrollSpeed=0.006))
        woods = land.spots(330, 10, FAR_SHORE + 14, 85, 6) + land.spots(120, 0, -70, 60, 10)
        for spot in woods + land.spots(50, -70, 10, 8, 20) + land.spots(50, 70, 10, 8, 20):
            if self.random.random() < 0.7:
                land.pointed_tree(spot, self.random.uniform(5, 8.5))
            else:
                land.round_tree(spot, self.random.uniform(2, 3), self.random.choice(MAPLES))
        tall = Shape()
        for x, y, radius, height in PEAKS:
            landscape.mountain(land.shape, x, y, radius, height)
            landscape.mountain(tall, x * 0.85, y * 0.85, radius, height * 2.3)
        self.actors.append(landscape.club_skyline(tall))
        self.actors.append(actors.rocking("Boat", actors.sailing_boat(self.theme.accent, 0.6), (-6, 100, -0.6), turn=70))

    def _log_wall(self, shape, x0, x1, y0, y1, height):
        shape.box(x0, y0, 0, x1, y1, height, self.theme.plaster, "boards")
        shape.box(x0 - 0.2, y0 - 0.2, 0, x1 + 0.2, y1, 0.55, STONE, "stones")
        for index, z in enumerate(np.arange(0.72, height, 0.34)):
            color = rgb(self.theme.plaster) * (1 + 0.14 * math.sin(index * 2.4))
            shape.rod((x0 - 0.4, y0, z), (x1 + 0.4, y0, z), 0.18, color)
            shape.rod((x0, y1, z - 0.17), (x0, y0 - 0.4, z - 0.17), 0.18, color)
