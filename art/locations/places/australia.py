"""Hard noon light, dry grass and a very blue court, across the harbour from the city."""
import math

import numpy as np

import actors
import landscape
import props
from architecture import glass_wall, railing
from club import Club
from theme import Theme

JACARANDA = ("6f5cb8", "c0aaf0")
SHORE, FAR_SHORE = 54, 215


class Australia(Club):
    THEME = Theme(
        seed=13,
        court="2f74bc", run_off="559fd6", lawn=("a3a458", "bcb96a"), paving=("dcae82", "ead6b8"), brick="c98a56",
        wall="21466e", wall_cap="f6f0e2", stand="e6e0d2", seat="3d7fb5",
        plaster="e2b982", roof="f4f6f4", trim="fdfaf2", accent="ea8a36", wood="b07844", pots="c9744c",
        leaf=("557650", "b6c48c"), hedge=("4f7044", "a3b46a"), flowers=("f0b53c", "e8543f"),
        hills=("8fa062", "93b6d2"), water=("2378b8", "3f9fd0"),
        shirts=("fbf6ea", "f0b13f", "3f8a6a", "e2654a", "4a90cc", "f2d6b0"),
        sky=("2478dc", "7cbcf2", "e6f0f0"), clouds=6, haze="d6e8f4", sun="fff4de", sun_bearing=(0.3, -0.95), sun_height=52)
    HOUSE = (16, 29.5)
    HOUSE_SIZE = (18, 8, 8.5)
    FAR_STAND = (-5.4, 15, 4)
    LEFT_STAND = (1.5, 21, 6)

    def house(self, shape):
        """Sandstone and glass under three white shells, each larger than the one before."""
        theme = self.theme
        shape.box(-8.5, 0, 0, 8.5, 8, 3.2, theme.plaster, "stones")
        glass_wall(shape, -7.6, 0.3, 3.6, 2.7, 0, theme.trim, panes=9, glass=("5f9cc0", "b4dcea"))
        shape.box(4.6, -0.1, 0, 7.4, 0, 2.7, theme.accent, "boards")
        shape.box(-9, -0.5, 3.2, 9, 8, 3.45, theme.trim)
        railing(shape, [(-8.9, 3, 3.45), (-8.9, -0.4, 3.45), (8.9, -0.4, 3.45)], theme.trim, spacing=1.2, rails=3)
        for x, half, rise in ((-4.4, 2.5, 3.5), (-0.2, 3, 4.8), (4.8, 3.4, 6.2)):
            with shape.at(x, 2.6, 3.45, turn=-62):
                self._shell(shape, half, rise)

    def parasol(self, shape):
        props.square_parasol(shape, self.theme)

    def ornaments(self):
        for x, y, turn in ((-17.5, 27, 35), (-17.5, -12, 120), (22.5, -11, -120)):
            with self.buildings.at(x, y, turn=turn) as shape:
                props.floodlight(shape, "c9ced2")
        for y in (1.8, 3.2, 4.6):
            with self.buildings.at(17, y, turn=-90) as shape:
                props.deck_chair(shape, self.theme, self.theme.seat)
        for index, y in enumerate(np.arange(-19, -10, 2.2)):
            for x in (-11.8, 11.6):
                self.garden.shrub(x, y, 0.65, ("b8962c", "f8dc58") if index % 2 else None)

    def trees(self):
        for index, (x, y) in enumerate(self.tree_spots(behind=(-31, -24, 5), spacing=7)):
            if index % 4 == 1:
                self.garden.broadleaf(x, y, 0.9, JACARANDA, spread=1.25)
            elif index % 4 == 2:
                self.garden.palm(x, y, 1.1)
            else:
                self.garden.gum_tree(x, y, self.random.uniform(1, 1.25))

    def landscape(self, land):
        land.height_at = lambda x, y: -0.2
        land.shore(SHORE)
        land.shore(FAR_SHORE, far=True, color="8fa062", z=-0.2)
        land.ridges(nearest=330)
        self.actors.append(landscape.water(-1, "FX_TextureScroll", speed=(0.004, 0.008)))
        for x in np.arange(-150, 190, 9.5):
            height = self.random.uniform(9, 17) + 34 * math.exp(-((x - 30) / 55) ** 2) * self.random.uniform(0.35, 1)
            wall = self.random.choice(("e6e2d6", "a9c4d6", "d9c4a2", "8fb2cc"))
            land.tower(x, self.random.uniform(250, 320), self.random.uniform(9, 14), height, wall, "5f88ac")
        land.shape.lathe([(1.3, 0), (0.9, 52), (4.5, 55), (4.5, 60), (1, 62), (0, 76)], "e6d2a2", 10, (12, 290, 0))
        for spot in land.spots(110, 10, FAR_SHORE + 10, 100, 4) + land.spots(70, 0, -80, 70, 10):
            land.round_tree(spot, self.random.uniform(2, 3.4))
        with land.shape.at(-38, 196, turn=8):
            arch_bridge(land.shape)
        self.actors += [actors.shuttle("Ferry", actors.ferry("2f6f4f", "f2dc9a"), (-30, 140, -1), (170, 150, -1), 2.2),
                        actors.cruising("Yacht", actors.sailing_boat(self.theme.accent, 0.8), (-12, 112, -1))]

    def _shell(self, shape, half, rise, pieces=5, depth=5):
        """A pointed vault that leans out over its glass front."""
        left = [(-half * math.cos(angle) ** 1.25, rise * (0.75 * math.sin(angle) + 0.25 * angle / (math.pi / 2)))
                for angle in np.linspace(0, math.pi / 2 - 1e-6, pieces + 1)]
        outline = left + [(-x, z) for x, z in left[-2::-1]]

        def rib(x, z, back):
            return x * (1 - 0.3 * back), (depth + z * 0.38) * back - z * 0.38, z * (1 - 0.95 * back ** 2)

        for (x0, z0), (x1, z1) in zip(outline, outline[1:]):
            for near, far in zip(np.linspace(0, 1, 5), np.linspace(0, 1, 5)[1:]):
                shape.cloth([rib(x0, z0, near), rib(x1, z1, near), rib(x1, z1, far), rib(x0, z0, far)], self.theme.roof, 0.1)
            shape.rod((x0, -z0 * 0.38, z0), (x1, -z1 * 0.38, z1), 0.16, self.theme.roof, sides=4, cap=False)
        shape.polygon([(x * 0.96, 0.2, z * 0.94) for x, z in reversed(outline)], "6fb0d2")
        for x, z in outline[1:-1]:
            shape.rod((x * 0.3, 0.15, 0), (x * 0.95, 0.15, z * 0.92), 0.05, self.theme.trim, sides=3, cap=False)


def arch_bridge(shape, half=36, deck=6.5, steel="566572"):
    shape.box(-half - 90, -3, deck - 0.5, half + 22, 3, deck + 0.5, steel)
    xs = np.linspace(-half, half, 15)
    for y in (-3, 3):
        lower = [np.array((x, y, 1 + 15.5 * (1 - (x / half) ** 2))) for x in xs]
        upper = [np.array((x, y, 9.5 + 10 * (1 - (x / half) ** 2))) for x in xs]
        chords = [*zip(lower, lower[1:]), *zip(upper, upper[1:])]
        struts = [*zip(upper, lower[1:]), *((top, np.array((top[0], y, deck))) for top in upper)]
        for radius, beams in ((0.5, chords), (0.2, struts)):
            for start, end in beams:
                shape.rod(start, end, radius, steel, sides=3, cap=False)
    for x in (-half - 2.5, half + 2.5):
        shape.box(x - 2.4, -4, -2, x + 2.4, 4, 13, "d6c4a2", taper=0.5)
