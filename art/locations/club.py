"""Where everything stands."""
import math
import random

import numpy as np
from mathutils import Vector

import court
import props
import villa
from crowd import Crowd
from daylight import Daylight
from garden import Garden
from shape import Shape
from surfaces import GOLDEN_ANGLE

# The ball is in play up to 21 m from the net line: nothing stands nearer than that.
HALF_WIDTH, HALF_LENGTH = 9.144, 21.1
END_WALL = 21.5

# Rectangles are (x0, y0, x1, y1).
COURT = (-HALF_WIDTH, -HALF_LENGTH, HALF_WIDTH, HALF_LENGTH)
TERRACE = (9.30, -9.5, 20.0, 21.1)
GROUNDS = (-45, -36, 45, 54)
WALKS = ((-18, -22.4, 10.3, 28), (9, -9.5, 25, 31))

STORY_TABLE = (14.1, -0.9)
VILLA = (17.4, 29.5)

# (x, y, radius) of the dappled shade of trees outside the picture. It stays outside the lines.
DAPPLED_SPOTS = ((-10.0, -13.0, 2.8), (10.2, -13.8, 2.7), (15.6, -4.6, 1.5), (19.3, 0.4, 1.6), (12.3, 8.6, 1.8),
                 (-9.2, 15.6, 1.8))


class Club:
    """`buildings` get their light from the path tracer; `canopy` is never seen and only throws shade."""

    def __init__(self, theme):
        self.theme, self.daylight = theme, Daylight(theme)
        self._random = random.Random(theme.seed)
        self.buildings = Shape()
        self.garden = Garden(theme, random.Random(theme.seed + 1))
        self.canopy = Garden(theme, random.Random(theme.seed + 2))
        self.crowd = Crowd(theme, self.daylight, random.Random(theme.seed + 3))

        self._court_side()
        self._stands()
        self._terrace()
        self._pots()
        self._club_house()
        self._hedges()
        self._trees()
        self._near_end()
        self._dappled_shade()

    def _court_side(self):
        shape, theme = self.buildings, self.theme
        court.net_posts(shape, theme)
        for side in (-1, 1):
            x, y = side * HALF_WIDTH, side * HALF_LENGTH
            shape.box(x - 0.07, -HALF_LENGTH, 0, x + 0.07, HALF_LENGTH, 0.05, theme.kerb)
            shape.box(-HALF_WIDTH, y - 0.07, 0, HALF_WIDTH, y + 0.07, 0.049, theme.kerb)
            with shape.at(-6.6, side * 2.35, turn=90):
                props.bench(shape, theme)
        with shape.at(-7.35, 0, turn=90):
            self.crowd.seat(props.umpire_chair(shape, theme), 90, close=True)
        with shape.at(-15.8, 22.5, turn=14):
            props.scoreboard(shape, theme)

    def _stands(self):
        for x, y, turn, length, rows, more_wall in ((-10.6, 1.5, 90, 21, 5, 0.2), (-3.9, END_WALL, 0, 18, 6, 5.3)):
            with self.buildings.at(x, y, turn=turn) as shape:
                props.wall(shape, self.theme, -length / 2 - 0.2, length / 2 + more_wall)
                seats = props.stand(shape, self.theme, length, rows)
            for seat in seats:
                if self._random.random() < 0.8:
                    self.crowd.seat(seat, turn + self._random.uniform(-14, 14))

    def _terrace(self):
        self._table(*STORY_TABLE, bearings=(60, 265), detail=3, guests=False)
        for x, y, bearings, detail in ((12.1, 4.9, (100, 250), 1.4), (16.6, 11.3, (20, 160, 270), 1.2),
                                       (12.6, 15.2, (20, 160), 1)):
            self._table(x, y, bearings, detail, guests=True)
            with self.buildings.at(x, y - 0.7) as shape:
                props.parasol(shape, self.theme)
        with self.buildings.at(15.7, 3.9, turn=-8, detail=2) as shape:
            props.league_board(shape, self.theme)

    def _table(self, x, y, bearings, detail, guests):
        with self.buildings.at(x, y, detail=detail) as shape:
            props.table(shape, self.theme)
            for bearing in bearings:
                with shape.at(turn=bearing), shape.at(0, -0.85, turn=180):
                    seat = props.chair(shape, self.theme)
                if guests:
                    self.crowd.seat(seat, bearing + 180, close=True)

    def _pots(self):
        lemons = [(10, y, 0.30) for y in (-4.9, 2.9, 10.7)]
        lemons += [(x, y, 0.38) for x, y in ((11.4, -4.3), (19.2, 2.2), (17.6, 4.6), (19.3, 8), (10.9, 20.3), (19, -1.5))]
        bushes = [(10, y, 0.30) for y in (-3.7, 4.1, 11.9)]
        for x, y, radius in lemons + bushes:
            with self.buildings.at(x, y), self.garden.at(x, y):
                props.pot(self.buildings, self.theme, radius)
                if (x, y, radius) in lemons:
                    self.garden.lemon_tree(soil_height=radius * 1.3)
                else:
                    self.garden.flowering_bush(radius)

    def _club_house(self):
        with self.buildings.at(*VILLA), self.garden.at(*VILLA):
            villa.build(self.buildings, self.theme)
            villa.plant(self.garden)
        for x0, x1 in ((10.9, 14.5), (15.8, 19.8)):
            self.garden.flower_bed(x0, 22.2, x1, 23.1)

    def _hedges(self):
        for y0, y1, cover in ((-9.3, -5.2, 62), (-3.4, 2.6, 70), (4.4, 10.4, 50), (12.2, 21.0, 32)):
            self.garden.hedge(9.75, y0, 10.25, y1, 0.42, card_size=0.2, cards_per_square_metre=cover)
        self.garden.hedge(20.2, -9, 20.9, 26, 1.5, card_size=0.42, cards_per_square_metre=11)
        self.garden.hedge(5.1, 27.4, 7.2, 28.3, 2.3, card_size=0.5, cards_per_square_metre=12)

    def _trees(self):
        def about(value, spread):
            return value + self._random.uniform(-spread, spread)

        spots = [(about(x, 1.2), about(33.5, 2)) for x in np.arange(-28, 5, 4.7)]
        spots += [(about(-20.5, 1.2), y) for y in np.arange(-12, 29, 5.5)]
        spots += [(about(27, 1.7), y) for y in np.arange(-10, 26, 7)]
        spots += [(29.5, 36), (34, 29), (-31, 22), (-33, 8)]
        for index, (x, y) in enumerate(spots):
            if index % 3 == 0:
                self.garden.pine(x, y)
            else:
                self.garden.cypress(x, y, size=1 if index % 3 == 1 else 0.8)
        self.garden.pine(17.5, -15.5)
        self.garden.pine(24.5, -14.0)

    def _near_end(self):
        """The match cameras hang above it, so nothing is tall in the middle, and no shade reaches the play."""
        with self.buildings.at(0, -END_WALL, turn=180) as shape:
            props.wall(shape, self.theme, -10.3, 12.9)
        for x0, x1 in ((-13, -1.2), (1.2, 10.4)):
            self.garden.hedge(x0, -24.1, x1, -23.3, 1.9, card_size=0.5, cards_per_square_metre=8)
        for x, y in ((-11, -32.5), (13.5, -33.5)):
            self.garden.pine(x, y)
        for x, y, size in ((-22, -27, 1), (-17, -31, 0.8), (-5.5, -33, 0.8), (6, -33, 0.8), (20, -29, 1)):
            self.garden.cypress(x, y, size)

    def _dappled_shade(self):
        for x, y, radius in DAPPLED_SPOTS:
            for index in range(12):
                bearing, out = index * GOLDEN_ANGLE, radius * math.sqrt(index / 12)
                spot = Vector((x + out * math.cos(bearing), y + out * math.sin(bearing), 0))
                self.canopy.tuft(spot + self.daylight.to_sun * self._random.uniform(4, 6), radius * 0.38, 9,
                                 radius * 0.27, core=False)


def flat_ground(area, z=0, hole=None):
    """With one picture stretched over it."""
    x0, y0, x1, y1 = area
    xs, ys = ([x0, hole[0], hole[2], x1], [y0, hole[1], hole[3], y1]) if hole else ([x0, x1], [y0, y1])
    shape = Shape()
    for left, right in zip(xs, xs[1:]):
        for near, far in zip(ys, ys[1:]):
            if (left, near, right, far) != hole:
                corners = [(left, near), (right, near), (right, far), (left, far)]
                shape.polygon([(x, y, z) for x, y in corners],
                              uvs=[((x - x0) / (x1 - x0), (y - y0) / (y1 - y0)) for x, y in corners])
    return shape
