"""White stone, a turquoise sea far below, resin in the air."""
import numpy as np

import actors
import landscape
from architecture import arcade, arched_panel, gable, hip_roof, railing, windows
from club import Club
from theme import Theme

OLIVE = ("5a7652", "b9c8a0")
CLIFF, SEA = 36, -7


class Adriatic(Club):
    THEME = Theme(
        seed=23,
        court="d07a50", kerb="e2b898", lawn=("97a662", "b5b878"), paving=("e6d6ba", "f6efe0"), brick="dfc9a6",
        wall="246a80", wall_cap="fdf8ec", stand="f3ecde", seat="5fb0be",
        plaster="f8f0de", roof="de7846", trim="fffaf0", accent="2f8cb0", pots="d98456",
        leaf=("3a6c3c", "9ab85c"), flowers=("e2408f", "f9c6e0"),
        hills=("7f9c5c", "8fb4d2"), water=("128fba", "30c0d0"),
        shirts=("fffaf0", "3f93b5", "e8705a", "f3cf6a", "a6d0d6", "e8a3a8"),
        sky=("2688e0", "88c8f6", "f6f0e4"), clouds=11, haze="bfe2f2", sun="fff0d4", sun_height=46)
    HOUSE = (17.6, 27.5)
    HOUSE_SIZE = (17, 8, 9)
    GROUNDS = (-45, -36, 45, CLIFF)
    WALKS = ((-18, -22.4, 10.3, 28), (9, -9.5, 25, 31), (-45, 27, 45, 40))
    FAR_STAND = (-7.9, 10, 3)

    def house(self, shape):
        """Three houses of white stone grown into one: a low one with a roof terrace, a gabled one and a belfry."""
        theme = self.theme
        with shape.at(-4.6):
            arcade(shape, (-2.5, 0, 2.5), 2.5, 3.3, theme.plaster, "stones")
            shape.box(-3.75, 1.8, 0, 3.75, 7, 3.3, theme.plaster, "stones")
            shape.box(-3.85, -0.1, 3.3, 3.75, 7, 3.5, theme.trim)
            windows(shape, (-2.5, 0, 2.5), 1.8, 0.3, theme.accent, height=2)
            railing(shape, [(-3.7, 6, 3.5), (-3.7, 0.05, 3.5), (3.7, 0.05, 3.5)], theme.trim, 0.8, spacing=0.4, radius=0.06)
            with shape.at(0.6, 2.4, 3.5), self.garden.at(-4, 2.4, 3.5):
                self._pergola(shape, 2.8, 1.9)
        with shape.at(2.3, -0.4):
            shape.box(-3.15, 0, 0, 3.15, 8, 6.4, theme.plaster, "stones")
            gable(shape, theme, 3.15, 0, 8, 6.4, 1.7, theme.plaster, "stones", overhang=0.35)
            windows(shape, (-1.9, 0, 1.9), 0, 4, theme.trim, shutters=theme.accent)
            windows(shape, (-2, 2), 0, 1.1, theme.trim, shutters=theme.accent)
            arched_panel(shape, 0.7, 2.7, -0.03, theme.accent)
            shape.rod((0, 0, 6.95), (0, -0.04, 6.95), 0.36, theme.wall, sides=12)
        with shape.at(6.9, 0.6):
            shape.box(-1.45, 0, 0, 1.45, 2.9, 8.6, theme.plaster, "stones")
            shape.box(-1.58, -0.13, 6.4, 1.58, 3, 6.6, theme.trim)
            for x in (-0.58, 0.58):
                with shape.at(x, 0, 6.85):
                    arched_panel(shape, 0.38, 1.45, -0.02, "4a5560")
            hip_roof(shape, theme, (-1.45, 0, 1.45, 2.9), 8.7, rise=1.9, overhang=0.2)
        self.garden.climber(-0.9, -0.55, height=3.4, reach=2.8)
        self.garden.climber(5.6, -0.5, height=5.2)

    def pot_plant(self, radius):
        self.garden.broadleaf(0, 0, 0.27, OLIVE, trunk=3.6)

    def border(self, y0, y1):
        self.buildings.box(9.7, y0, 0, 10.2, y1, 0.42, self.theme.plaster, "stones")
        for y in np.arange(y0 + 0.8, y1 - 0.4, 1.9):
            self.garden.tuft((9.95, y, 0.5), (0.3, 0.5, 0.2), 26, 0.24, self.theme.flowers)

    def ornaments(self):
        shape, theme = self.buildings, self.theme
        railing(shape, [(-45, CLIFF - 0.3, 0), (9, CLIFF - 0.3, 0)], theme.trim, 0.9, spacing=0.55, radius=0.085)
        with shape.at(17, 3.4), self.garden.at(17, 3.4):
            self._pergola(shape, 1.7, 2.6)
            shape.box(0.7, -1.6, 0, 1.4, 1.6, 0.4, theme.plaster, "stones")
            shape.box(0.72, -1.5, 0.4, 1.38, 1.5, 0.52, theme.accent)
        for index, y in enumerate(np.arange(-19, -10, 2)):
            for x in (-11.8, 11.6):
                self.garden.shrub(x, y, 0.65, theme.flowers if index % 2 else OLIVE)

    def trees(self):
        for index, (x, y) in enumerate(self.tree_spots(behind=(), spacing=5.5) + [(-22, 32), (-28, 31), (7.2, 30)]):
            if x > 20 and 12 < y < 28:  # its shade would fall on the house
                continue
            if index % 3 == 0:
                self.garden.broadleaf(x, y, 0.72, OLIVE, bark="8a7a68", spread=1.25, trunk=1.9)
            elif index % 3 == 1:
                self.garden.pine(x, y)
            else:
                self.garden.cypress(x, y, 0.9)

    def landscape(self, land):
        land.shore(CLIFF)
        self.actors.append(landscape.water(SEA, "FX_TextureScroll", speed=(0.003, 0.008)))
        for x, y, radii, height in ((-190, 330, (120, 40), 30), (200, 380, (170, 50), 38), (30, 450, (90, 30), 17),
                                    (0, -150, (260, 90), 30)):
            land.hill(x, y, radii, height, self.theme.hills[0], z=SEA - 0.5)
        land.height_at = land.hill(-14, 212, (52, 26), 11, "9aac66", z=SEA - 0.5)
        land.village(land.spots(44, -14, 208, 14, 7), walls=("f8efdc", "f4e0bd", "fdf8ec"), roofs=("d9784a", "e28c56", "c9683f"))
        land.bell_tower(-10, 213, "f8efdc", "d9784a", height=12, spire=4)
        for spot in land.spots(26, -14, 216, 20, 5):
            land.pointed_tree(spot, self.random.uniform(5, 8), 0.16)
        land.height_at = land.hill(-78, 150, (16, 10), 4, "c9c0a6", z=SEA - 0.5)
        with land.on_ground(-78, 150) as shape:
            shape.lathe([(1.5, -1), (1, 8), (1.5, 8.2), (0.8, 8.5), (0.8, 9.8)], "fdf8ec", sides=8)
            shape.lathe([(1.2, 9.8), (0, 11)], "d8503f", sides=8)
        self.actors += [actors.cruising("Yacht", actors.sailing_boat(), (22, 160, SEA)),
                        actors.rocking("Boat 0", actors.sailing_boat("e8705a"), (10, 135, SEA), turn=60),
                        actors.rocking("Boat 1", actors.sailing_boat("f3cf6a", 0.8), (-34, 150, SEA), turn=-75)]

    def _pergola(self, shape, half_width, half_depth, height=2.5):
        for x in (-half_width, half_width):
            for y in (-half_depth, half_depth):
                shape.box(x - 0.12, y - 0.12, 0, x + 0.12, y + 0.12, height, self.theme.trim)
            shape.box(x - 0.06, -half_depth - 0.4, height, x + 0.06, half_depth + 0.4, height + 0.12, self.theme.wood)
        for y in np.linspace(-half_depth, half_depth, 6):
            shape.box(-half_width - 0.4, y - 0.04, height + 0.12, half_width + 0.4, y + 0.04, height + 0.2, self.theme.wood)
            for x in np.linspace(-half_width, half_width, 4):
                colors = (self.theme.flowers[0], "f078b4") if self.random.random() < 0.6 else self.theme.hedge
                self.garden.tuft((x, y, height + 0.25), (0.6, 0.45, 0.22), 13, 0.45, colors, core=False)
