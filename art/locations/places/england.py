"""A fresh afternoon in early summer, everything mown and painted."""
import numpy as np

import actors
import props
import surfaces
from architecture import clock, gable, hip_roof, railing, windows
from club import Club
from theme import Theme

HALF_WIDTH, DEPTH, EAVES = 8.2, 7.5, 4.3


class England(Club):
    THEME = Theme(
        seed=11,
        court="79ab47", lines="fdfdf6", lawn=("6fa044", "86b252"), paving=("cdbb9c", "dcd2be"), brick="b9674c",
        wall="1f4f3c", wall_cap="f3f0e6", stand="d9d4c4", seat="2f6a50",
        plaster="b9604a", roof="66717f", trim="fbf8ef", accent="5a4690", pots="e6dfcf",
        leaf=("3f6f2e", "a2c456"), flowers=("9a78d6", "f8f0fa"),
        fields=("7fab4e", "93b858", "6f9f4a", "d9cf62", "a3bd62", "86ad58"), hills=("79a255", "86aec6"),
        shirts=("f7f4ec", "6b58a0", "e4dcc4", "7fa3c4", "3f7058", "e79aa8"),
        sky=("4a98e2", "a6d2f2", "f3f2ea"), clouds=20, haze="e0ebee", sun="fff2dc", sun_height=44)
    HOUSE = (16.2, 29.5)
    HOUSE_SIZE = (18, 8, 9)
    FAR_STAND = (-4.4, 17, 5)
    WALKS = ((-17, -10.5, -10.5, 28), (-17, 21.5, 10.3, 27.5), (9.3, -9.5, 25.5, 31))

    def paint_court(self, sheet):
        return surfaces.grass(self.theme, sheet)

    def house(self, shape):
        """A brick pavilion behind a white veranda, with a timbered clock gable and a lantern on the ridge."""
        theme = self.theme
        shape.box(-HALF_WIDTH, 0, 0, HALF_WIDTH, DEPTH, EAVES, theme.plaster, "bricks")
        hip_roof(shape, theme, (-HALF_WIDTH, 0, HALF_WIDTH, DEPTH), EAVES + 0.1, rise=3.3, overhang=0.4)
        windows(shape, (-6.6, -4, 4, 6.6), 0, 1.2, theme.trim, half=0.65, height=1.5)
        windows(shape, (-0.7, 0.7), 0, 0.45, theme.trim, half=0.55, height=2.2)
        self._veranda(shape)
        self._clock_gable(shape)
        for x in (-5.2, 5.2):
            with shape.at(x, 0.7):
                shape.box(-0.75, 0, 4.8, 0.75, 2, 6.1, theme.trim, "boards")
                windows(shape, [0], 0, 5.3, theme.trim, height=0.7)
                gable(shape, theme, 0.75, 0, 2.4, 6.1, 0.65, theme.trim, "boards", overhang=0.2)
            shape.box(x * 1.15 - 0.45, 4, 5, x * 1.15 + 0.45, 4.9, 8.5, theme.plaster, "bricks")
            shape.box(x * 1.15 - 0.55, 3.9, 8.5, x * 1.15 + 0.55, 5, 8.68, theme.trim)
        with shape.at(0, DEPTH / 2, 7.4):
            shape.box(-0.6, -0.6, 0, 0.6, 0.6, 1.3, theme.trim)
            shape.panel(-0.35, 0.5, 0.35, 1.15, -0.61, theme.wall, "boards")
            shape.lathe([(1.05, 1.3), (0.5, 1.7), (0.08, 2.3), (0, 3.1)], "6fa898", sides=8)
        self.garden.climber(-HALF_WIDTH, -2.5, height=3, reach=2.4)
        self.garden.climber(HALF_WIDTH, -2.5, height=3, reach=-2.4)

    def border(self, y0, y1):
        self.garden.hedge(9.95, y0, 10.4, y1, 0.45, card_size=0.26, cards_per_square_metre=20)
        railing(self.buildings, [(9.6, y0, 0), (9.6, y1, 0)], self.theme.trim, height=0.6, spacing=0.24, radius=0.032)

    def ornaments(self):
        theme, posts = self.theme, [(19.7, y) for y in (-6, 3, 12, 20.6)] + [(10.9, 21.4)]
        for x, y in posts:
            with self.buildings.at(x, y) as shape:
                props.lamp_post(shape, theme.wall)
        for start, end in zip(posts, posts[1:]):
            props.bunting(self.buildings, (*start, 3.5), (*end, 3.5), (theme.accent, theme.trim, theme.seat))
        for index, y in enumerate(np.arange(-19.5, -10, 1.9)):
            for x in (-11.6, 11.4):
                self.garden.shrub(x, y, 0.7, ("7a62bc", "c9b4ee") if index % 2 else None)

    def trees(self):
        for index, (x, y) in enumerate(self.tree_spots(behind=(-29, -22, -15.5, -10, 0.5, 5), spacing=8)):
            if index % 4 == 3:
                self.garden.cypress(x, y, 1.15, colors=("4a7a34", "a9c860"))
            else:
                copper = ("5c3038", "a8625a") if index in (1, 13) else None
                self.garden.broadleaf(x, y, self.random.uniform(0.95, 1.25), copper)

    def landscape(self, land):
        land.fields(hedgerows=0.5)
        land.ridges()
        land.village(land.spots(14, -16, 135, 14, 7), walls=("e9e2d0", "c47a5c", "d9c9a4"), roofs=("66717a", "9a6a4a"))
        land.bell_tower(-13, 128, "d6ccb4", "7a848e", height=8, spire=8)
        for spot in land.spots(60, 10, 205, 70, 10):
            land.round_tree(spot, self.random.uniform(2.2, 3.6))
        self.actors.append(actors.shuttle("Balloon", actors.balloon(("e8564a", "fdf3dc")), (-40, 260, 44), (150, 280, 56), 0.8,
                                          looks_ahead=False))

    def _veranda(self, shape):
        theme, front = self.theme, -2.4
        shape.box(-HALF_WIDTH - 0.2, front - 0.1, 0, HALF_WIDTH + 0.2, 0, 0.36, theme.stand, "boards")
        shape.box(-1.6, front - 0.5, 0, 1.6, front - 0.1, 0.18, theme.stand)
        shape.cloth([(-HALF_WIDTH - 0.4, front - 0.3, 3.25), (HALF_WIDTH + 0.4, front - 0.3, 3.25),
                     (HALF_WIDTH + 0.4, 0, 4.05), (-HALF_WIDTH - 0.4, 0, 4.05)], theme.seat)
        shape.box(-HALF_WIDTH - 0.4, front - 0.32, 3.0, HALF_WIDTH + 0.4, front - 0.22, 3.26, theme.trim)
        for x in np.linspace(-HALF_WIDTH, HALF_WIDTH, 8):
            shape.box(x - 0.08, front, 0.36, x + 0.08, front + 0.16, 3.3, theme.trim)
            for side in (-1, 1):
                shape.rod((x, front, 2.5), (x + side * 0.5, front, 3.05), 0.04, theme.trim, sides=4, cap=False)
        for side in (-1, 1):
            railing(shape, [(side * 1.2, front, 0.36), (side * HALF_WIDTH, front, 0.36)], theme.trim, 0.85, radius=0.04)
            for x in (2.35, 4.7):
                self.garden.tuft((side * x, front - 0.1, 2.45), 0.3, 18, 0.28, theme.flowers)

    def _clock_gable(self, shape):
        theme, half, front = self.theme, 2.5, -0.5
        shape.box(-half, front, 3.8, half, 2, 5.7, theme.trim)
        gable(shape, theme, half, front, 3.4, 5.7, 2.3, theme.trim, "plaster")
        for x in (-2.4, -1.25, 1.25, 2.4):
            shape.panel(x - 0.08, 4, x + 0.08, 5.7 + 2.2 * (1 - abs(x) / half), front - 0.02, theme.wall)
        shape.panel(-half, 5.6, half, 5.78, front - 0.03, theme.wall)
        windows(shape, (-0.55, 0.55), front, 4.45, theme.trim, height=0.95)
        with shape.at(0, front, 6.6):
            clock(shape, 0.58, rim=theme.accent)
