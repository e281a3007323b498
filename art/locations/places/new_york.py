"""Low gold light after work: brick and steel, across the river from a wall of towers."""
import math

import numpy as np

import actors
import landscape
import props
from architecture import arched_panel, awning, clock, railing, windows
from club import Club
from theme import Theme

IRON, SHORE, FAR_SHORE = "2f3840", 54, 185
WALLS = ("d9c2a0", "b87a5c", "a9b4bf", "e6d8c0", "8aa2ba", "c99a78", "7f8c9c")


class NewYork(Club):
    THEME = Theme(
        seed=19,
        court="3a62a2", run_off="5a8f62", lawn=("6f9048", "84a356"), paving=("b5a89a", "cfc6ba"), brick="a85c44",
        wall="22385a", wall_cap="e6e2d8", stand="bcbab4", seat="3a5f8c",
        plaster="ad5a42", roof="4f5a64", trim="efe9dc", accent="eeb634", wood="8f6644", pots="5d656d",
        leaf=("466c2c", "aebb4c"), flowers=("eeb634", "e2654a"),
        hills=("8a9a84", "9db2c8"), water=("3f6f94", "6f9cb8"),
        shirts=("f4f0e6", "2f4f7a", "d8503f", "e8b33c", "6f7a84", "8fb0a0"),
        sky=("3f80d0", "8fbcec", "ffdcae"), glow=17, clouds=14, haze="ecdccc", sun="ffd9a2", sun_height=30)
    HOUSE = (16.4, 29.5)
    HOUSE_SIZE = (17, 8, 9)
    LEFT_STAND = (1.5, 21, 6)
    FAR_STAND = (-4.4, 17, 5)
    WALKS = ((-18, -22.4, 10.3, 28), (9, -9.5, 25, 31), (-45, 46, 45, 55), (-3, 27, 1, 47))

    def house(self, shape):
        """An old warehouse with tall arched windows, a fire escape and a water tank on the roof."""
        theme, half, top = self.theme, 8.2, 7
        shape.box(-half, 0, 0, half, 8, top, theme.plaster, "bricks")
        shape.box(-half - 0.3, -0.3, top - 0.15, half + 0.3, 8.2, top + 0.2, theme.trim)
        shape.box(-half + 0.1, 0.1, top + 0.2, half - 0.1, 7.9, top + 0.22, theme.roof)
        shape.box(-half - 0.08, -0.12, 3.3, half + 0.08, 8, 3.5, theme.trim)
        bays = np.linspace(-6.7, 6.7, 6)
        for index, x in enumerate(bays):
            with shape.at(x, 0, 4):
                self._arched_window(shape, is_lit=index % 3 != 1)
            awning(shape, x - 1.1, x + 1.1, 0, 3.2, 1.2, (theme.accent, theme.wall), stripe=0.32)
        windows(shape, bays, 0, 0.5, IRON, half=0.85, height=1.9, glass="f6cf86")
        for x in np.linspace(-8.04, 8.04, 7):
            shape.box(x - 0.22, -0.18, 0, x + 0.22, 0, top - 0.15, "984c38", "bricks")
        shape.slab([(-2.4, top), (2.4, top), (2.4, 7.9), (1.2, 7.9), (1.2, 8.8), (-1.2, 8.8), (-1.2, 7.9), (-2.4, 7.9)],
                   -0.1, 0.4, theme.plaster, "bricks")
        shape.box(-1.35, -0.2, 8.8, 1.35, 0.5, 8.98, theme.trim)
        with shape.at(0, -0.1, 8):
            clock(shape, 0.55)
        with shape.at(-5.6, 3.5, top):
            self._water_tank(shape)
        shape.box(2.8, -1, 3.75, 7.9, -0.2, 3.83, IRON)
        railing(shape, [(2.8, -1, 3.8), (7.9, -1, 3.8)], IRON, spacing=0.36)
        railing(shape, [(3.6, -0.6, 3.8), (6.6, -0.6, top)], IRON, 0.7, spacing=0.4, rails=2)
        self.garden.climber(-half, -0.3, height=5.4)

    def pot_plant(self, radius):
        self.garden.topiary(soil_height=radius * 1.3)

    def border(self, y0, y1):
        self.buildings.box(9.65, y0, 0, 10.3, y1, 0.32, self.theme.brick, "bricks")
        self.garden.flower_bed(9.75, y0 + 0.1, 10.2, y1 - 0.1, z=0.25)

    def ornaments(self):
        posts = [(19.7, -6), (19.7, 5), (19.7, 20.5)] + [(x, 52) for x in np.arange(-30, 12, 8)]
        for x, y in posts:
            with self.buildings.at(x, y) as shape:
                props.lamp_post(shape, IRON)
        railing(self.buildings, [(-45, 53.7, 0), (45, 53.7, 0)], IRON, 1.1, spacing=2, rails=3, radius=0.04)
        for x, y, turn in ((-17.5, 27, 35), (6.5, 27, -20), (-17.5, -12, 120), (22.5, -11, -120)):
            with self.buildings.at(x, y, turn=turn) as shape:
                props.floodlight(shape, self.theme.roof, height=9)
        with self.buildings.at(17, 3.8, turn=-35, detail=1.5) as shape:
            self._food_cart(shape)

    def trees(self):
        for index, (x, y) in enumerate(self.tree_spots(behind=(-31, -24), spacing=7.5)):
            self.garden.broadleaf(x, y, self.random.uniform(0.85, 1.05), ("9a8424", "ecc850") if index % 4 == 1 else None)

    def landscape(self, land):
        land.shore(SHORE)
        land.shore(FAR_SHORE, far=True, color="8a8c88", z=0)
        self.actors.append(landscape.water(-1.2, "Sky_anim", scrollSpeed=0.012))
        for y, gap, lowest, highest in ((200, 13, 7, 17), (228, 15, 15, 36), (265, 18, 28, 62)):
            for x in np.arange(-200, 240, gap):
                height = self.random.uniform(lowest, highest) * (0.65 + 0.5 * math.exp(-((x - 10) / 90) ** 2))
                land.tower(x, y + self.random.uniform(-6, 6), gap * self.random.uniform(0.7, 0.92), height,
                           self.random.choice(WALLS), self.random.choice(("4f6682", "5f7f9f", "66707f")),
                           steps=1 + int(height > 24) * self.random.randint(0, 2), spire=12 if height > 58 else 0)
        land.tower(2, 246, 17, 62, "ecdcc0", "66707f", steps=3, spire=15)
        for x in np.arange(-120, 130, 17):
            with land.shape.at(turn=180):
                land.tower(x, 105, 15, self.random.uniform(10, 26), self.random.choice(WALLS), "4f6682")
        with land.shape.at(-52, 122, turn=76):
            suspension_bridge(land.shape)
        self.actors.append(actors.shuttle("Ferry", actors.ferry("e8892f", "f2a64a"), (-14, 135, -1.2), (190, 150, -1.2), 2.4))

    def _arched_window(self, shape, is_lit):
        arched_panel(shape, 0.9, 2.55, -0.02, self.theme.trim)
        arched_panel(shape, 0.76, 2.42, -0.04, "f6cf86" if is_lit else "6f94ac")
        for x in (-0.26, 0.26):
            shape.panel(x - 0.035, 0, x + 0.035, 2.36, -0.06, IRON)
        for z in (0.55, 1.1, 1.65):
            shape.panel(-0.76, z, 0.76, z + 0.06, -0.065, IRON)

    def _water_tank(self, shape):
        for x in (-0.8, 0.8):
            for y in (-0.8, 0.8):
                shape.rod((x, y, 0), (x, y, 1.1), 0.06, IRON, sides=4, cap=False)
        shape.lathe([(0, 1.1), (1.2, 1.1), (1.2, 1.15), (1.12, 2.8)], "b08454")
        shape.lathe([(1.3, 2.8), (0, 3.5)], self.theme.roof)
        for z in (1.45, 2.3):
            shape.lathe([(1.21, z), (1.21, z + 0.07)], IRON)

    def _food_cart(self, shape):
        shape.box(-0.9, -0.45, 0.3, 0.9, 0.45, 1.1, "d6dadc")
        shape.panel(-0.8, 0.55, 0.8, 0.95, -0.46, "d8503f")
        for x in (-0.55, 0.55):
            shape.rod((x, -0.45, 0.28), (x, -0.54, 0.28), 0.28, IRON, sides=10)
        with shape.at(z=1.1):
            props.canopy(shape, self.theme, height=1.45, radius=1.2)


def suspension_bridge(shape, half=34, deck=6, top=19, stone="b89c7c", steel="6f6a68"):
    shape.box(-half - 45, -2.5, deck - 0.5, half + 45, 2.5, deck + 0.5, steel)
    for x in (-half, half):
        for y in (-3, 0, 3):
            shape.box(x - 1.3, y - 0.7, -2, x + 1.3, y + 0.7, top - 3, stone)
        shape.box(x - 1.5, -3.9, top - 3, x + 1.5, 3.9, top, stone)
    for y in (-2.5, 2.5):
        cable = [(x, y, deck + 1 + (top - deck - 1) * (1 - abs(abs(x) / half - 1)) ** 2) for x in np.linspace(-2, 2, 33) * half]
        for start, end in zip(cable, cable[1:]):
            shape.rod(start, end, 0.2, steel, sides=3, cap=False)
            shape.rod(start, (start[0], y, deck), 0.08, steel, sides=3, cap=False)
