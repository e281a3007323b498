"""Cool elegance: pale stone, slate blue, lavender."""
import numpy as np

import actors
import props
import surfaces
from architecture import GLASS, arched_panel, awning, clock, railing, windows
from club import Club
from theme import Theme

HALF_WIDTH, DEPTH, EAVES = 6.6, 7, 6.2
LAVENDER = ("6a58a8", "b7a2e6")
IRON = "37424c"


class France(Club):
    THEME = Theme(
        seed=5,
        court="c9703f", kerb="dcc7a8", lawn=("7c9f52", "93b262"), paving=("dccdb0", "ebe2cf"), brick="c9c0ae",
        wall="2f4f5c", wall_cap="f1ede2", stand="dcd8cd", seat="5f8296",
        plaster="f0e2c4", roof="667a96", trim="fbf7ec", accent="6d93b3", wood="b89a72", pots="e2dccb",
        leaf=("47722f", "a6c25f"), hedge=("36602f", "7fa248"), flowers=("e888a8", "fbeaf0"),
        fields=("8f78c4", "9aab55", "a08ad0", "dcc65a", "86a04e", "8870bc"), hills=("94ad62", "93a9cf"),
        shirts=("f8f4ea", "3f5f8a", "d8594f", "e8cf9a", "8fb0c4", "f0b8c0"),
        sky=("4f97e0", "b0d3f2", "f9eee0"), clouds=13, haze="ebe8ea", sun="ffeccf", sun_height=40)
    HOUSE = (15.4, 29.5)
    HOUSE_SIZE = (20, 8, 9.5)
    FAR_STAND = (-4.9, 16, 4)

    def paint_terrace(self, sheet):
        return surfaces.gravel(self.theme, sheet)

    def house(self, shape):
        """A small château: a mansard roof with dormers between two round towers."""
        theme = self.theme
        shape.box(-HALF_WIDTH, 0, 0, HALF_WIDTH, DEPTH, EAVES, theme.plaster, "stones")
        for z in (3.2, EAVES):
            shape.box(-HALF_WIDTH - 0.15, -0.15, z, HALF_WIDTH + 0.15, DEPTH + 0.15, z + 0.2, theme.trim)
        shape.box(-HALF_WIDTH, 0, EAVES + 0.2, HALF_WIDTH, DEPTH, 8.7, theme.roof, "tiles", taper=0.95)
        shape.box(-HALF_WIDTH + 0.85, 0.85, 8.7, HALF_WIDTH - 0.85, DEPTH - 0.85, 9.3, "93a2b6", taper=2.4)
        bays = (-5.1, -2.9, 2.9, 5.1)
        windows(shape, bays, 0, 3.9, theme.trim, height=1.7, shutters=theme.accent)
        windows(shape, bays, 0, 0.4, theme.trim, half=0.55, height=2)
        for x in bays:
            awning(shape, x - 0.9, x + 0.9, 0, 3.1, 1.1, (theme.accent, theme.trim), stripe=0.26)
            self._dormer(shape, x)
        self._portal(shape)
        for side in (-1, 1):
            with shape.at(side * (HALF_WIDTH + 1.2), 1):
                self._tower(shape)
            shape.box(side * 3.9 - 0.4, 3, 8.6, side * 3.9 + 0.4, 3.8, 10, theme.plaster, "stones")
            self.garden.climber(side * HALF_WIDTH, -0.5, height=4.6)

    def parasol(self, shape):
        props.square_parasol(shape, self.theme)

    def pot_plant(self, radius):
        self.garden.topiary(soil_height=radius * 1.3)

    def border(self, y0, y1):
        for y in np.arange(y0 + 0.3, y1, 0.55):
            self.garden.tuft((9.95, y, 0.2), (0.34, 0.36, 0.36), 26, 0.22, LAVENDER)

    def ornaments(self):
        with self.buildings.at(16.6, 3.6, detail=1.5) as shape:
            stone, water = self.theme.pots, "7cc4d6"
            shape.lathe([(1.45, 0), (1.5, 0.45), (1.3, 0.45), (1.28, 0.3)], stone, sides=18)
            shape.lathe([(1.3, 0.34), (0, 0.34)], water, sides=18)
            shape.lathe([(0.3, 0.3), (0.12, 0.9), (0.7, 1.25), (0.62, 1.25)], stone)
            shape.lathe([(0.63, 1.24), (0, 1.24)], water)
            shape.lathe([(0.12, 1.2), (0.07, 1.6), (0.17, 1.75), (0, 2)], stone, sides=8)
        for y in (-7, 10, 20.5):
            with self.buildings.at(19.6, y) as shape:
                props.lamp_post(shape, IRON)
        for x in (-11.8, 11.6, 13):
            for y in np.arange(-19.5, -10.2, 0.9):
                self.garden.tuft((x, y, 0.25), (0.5, 0.55, 0.45), 20, 0.36, LAVENDER)

    def trees(self):
        for index, (x, y) in enumerate(self.tree_spots(behind=(-30, -26, -22, -18, -14.5, -11, 3.5), spacing=5)):
            if y > 28 or index % 2:
                self.garden.cypress(x, y, 1.2, colors=("4f7c36", "b2cc68"))
            else:
                self.garden.broadleaf(x, y, 0.9, bark="c9bda0")

    def landscape(self, land):
        land.fields(hedgerows=0.15)
        land.ridges()
        for x in np.arange(-42, 8, 2.3):
            land.shape.rod((x, 40, -0.15), (x + 2, 88, -0.1), 0.75, "9078cc", sides=6)
        land.village(land.spots(26, -10, 205, 16, 9), walls=("efe4cc", "e6d6b6"), roofs=("76869a", "c98a62"))
        land.bell_tower(-6, 200, "efe4cc", "76869a", height=11, spire=5)
        for index, (x, y, z) in enumerate(((-20, 240, 46), (70, 290, 60))):
            colors = (("4f7fc4", "fdf3dc"), ("f2b84a", "e8564a"))[index]
            self.actors.append(actors.shuttle(f"Balloon {index}", actors.balloon(colors), (x, y, z), (x + 110, y + 15, z - 8),
                                              0.6, looks_ahead=False))

    def _portal(self, shape):
        theme, half, front = self.theme, 1.6, -0.45
        shape.box(-half, front, 0, half, 1, 7.3, theme.trim, "stones")
        shape.slab([(-half - 0.25, 7.3), (half + 0.25, 7.3), (0, 8.6)], front - 0.15, 1.5, theme.trim)
        with shape.at(0, front - 0.15, 7.72):
            clock(shape, 0.36)
        arched_panel(shape, 0.85, 2.9, front - 0.02, theme.wall)
        with shape.at(z=3.5):
            arched_panel(shape, 0.7, 2.6, front - 0.02, GLASS)
            shape.panel(-0.04, 0, 0.04, 2.6, front - 0.04, theme.trim)
        shape.box(-half, front - 0.8, 3.25, half, front, 3.42, theme.trim)
        railing(shape, [(-half, front - 0.75, 3.42), (half, front - 0.75, 3.42)], IRON, 0.85, spacing=0.22)

    def _dormer(self, shape, x):
        with shape.at(x, 0.1, 6.5):
            shape.box(-0.55, 0, 0, 0.55, 0.8, 1.35, self.theme.trim)
            shape.slab([(-0.7, 1.35), (0.7, 1.35), (0, 1.8)], -0.08, 0.9, self.theme.trim)
            arched_panel(shape, 0.34, 1.2, -0.02, GLASS)

    def _tower(self, shape):
        theme = self.theme
        shape.lathe([(1.75, 0), (1.7, 6.8)], theme.plaster, sides=14)
        for z in (3.2, 6.6):
            shape.lathe([(1.7, z - 0.1), (1.88, z), (1.88, z + 0.2), (1.7, z + 0.25)], theme.trim, sides=14)
            windows(shape, [0], -1.73, z - 2.1, theme.trim, half=0.3, height=1.3)
        shape.lathe([(2.1, 6.8), (1.35, 7.8), (0.06, 10.3), (0, 11)], theme.roof, sides=14)
