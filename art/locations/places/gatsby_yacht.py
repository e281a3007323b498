"""Holiday nonsense in the last hours of the sun: a court on the top deck of a ship."""
import numpy as np

import actors
import landscape
import plan
import props
import surfaces
from architecture import pool, railing, rounded
from club import Club
from theme import Theme

PORT, STARBOARD, STERN, SHOULDER, BOW, SEA = -17, 22, -36, 34, 80, -7
BRASS = "e2b456"
MIDDLE, HALF_BEAM = (PORT + STARBOARD) / 2, (STARBOARD - PORT) / 2
FOREDECK = [(MIDDLE + HALF_BEAM * side, SHOULDER + (BOW - SHOULDER) * (1 - abs(side) ** 1.35) ** 0.85)
            for side in np.cos(np.linspace(0, np.pi, 17))]
DECK = [(PORT, STERN), (STARBOARD, STERN), *FOREDECK]


class GatsbyYacht(Club):
    THEME = Theme(
        seed=31,
        court="28609c", run_off="4a8cc0", lines="fffdf8", lawn=("c2945f", "d0a574"), paving=("c8996a", "dcb484"), brick="c8996a",
        wall="1f3f68", wall_cap="fdfbf6", stand="f6f3ec", seat="2f5f8c",
        plaster="fbfaf6", roof=BRASS, trim="fffdf8", accent="24588c", wood="a86a3c", pots="fbf9f4",
        leaf=("357a3f", "a0c866"), flowers=("f06a6a", "fdf6f0"),
        hills=("6f9c6a", "8cb6dc"), water=("14649f", "2f92c4"),
        shirts=("fffdf6", "24588c", "e8564a", "f2d27a", "9ac6e0", "f6e6d0"),
        sky=("2a72cc", "9cc2ec", "ffd6b0"), glow=13, clouds=16, haze="c2d2e6", sun="ffdfb4", sun_height=33)
    HOUSE = (13, 28)
    HOUSE_SIZE = (16, 14, 9)
    GROUNDS = (PORT, STERN, STARBOARD, BOW)
    FAR_STAND = (-6.9, 12, 3)
    LEFT_STAND = (1.5, 21, 4)
    DAPPLED_SPOTS = ()

    def lay_grounds(self, floor):
        floor.cover((PORT, STERN, STARBOARD, SHOULDER), hole=plan.COURT)
        floor.add(FOREDECK)

    def paint_terrace(self, sheet):
        return surfaces.planks(self.theme, sheet)

    def paint_grounds(self, sheet):
        return surfaces.planks(self.theme, sheet, width=0.24)

    def house(self, shape):
        """Three decks in steps, under two funnels."""
        theme = self.theme
        for half, front, back, z in ((7.8, 0, 15, 0), (6.4, 2, 14, 2.7), (4.6, 4, 12, 5.2)):
            shape.prism(rounded(-half, front, half, back, 2.6), z, z + 2.5, theme.plaster)
            shape.prism(rounded(-half - 0.03, front - 0.03, half + 0.03, back - 1, 2.6), z + 1.1, z + 1.95, "35597f")
            shape.prism(rounded(-half - 0.03, front - 0.03, half + 0.03, back - 1, 2.6), z + 0.55, z + 0.68, BRASS)
            posts = rounded(-half - 0.04, front - 0.04, half + 0.04, back - 1, 2.6)
            for x, y in posts + [(x, front - 0.04) for x in np.linspace(2.6 - half, half - 2.6, int(half * 1.2))]:
                shape.rod((x, y, z + 1.1), (x, y, z + 1.95), 0.09, theme.plaster, sides=4, cap=False)
            roof = rounded(-half - 0.6, front - 0.8, half + 0.6, back, 3)
            shape.prism(roof, z + 2.5, z + 2.68, theme.trim)
            if z < 5:
                railing(shape, [(x, y, z + 2.68) for x, y in roof[-1:] + roof[:-1]], theme.trim, 0.85, spacing=1.1, rails=3)
                for x in (-3, 3):
                    self._life_ring(shape, x, front - 0.88, z + 3.1)
        shape.box(-0.7, -0.1, 0, 0.7, 0, 2.2, theme.wood, "boards")
        for x in (-1.9, 1.9):
            with shape.at(x, 7.5, 7.8, tilt=9):
                for z0, z1, color in ((0, 1.5, BRASS), (1.5, 1.8, theme.trim), (1.8, 2.4, theme.wall)):
                    shape.lathe([(1, z0), (1, z1)] + [(0, z1)] * (z1 > 2), color, squash=(1, 1.4, 1))

    def pot_plant(self, radius):
        self.garden.palm(0, 0, 0.3)

    def border(self, y0, y1):
        railing(self.buildings, [(9.7, y0, 0), (9.7, y1, 0)], BRASS, 0.7, spacing=1.1, rails=2)

    def enclosure(self):
        shape, theme = self.buildings, self.theme
        railing(shape, [(x, y, 0) for x, y in DECK + DECK[:1]], theme.trim, 1.1, spacing=1.6, rails=3, radius=0.04)
        for (x0, y0), (x1, y1) in zip(DECK, DECK[1:] + DECK[:1]):
            self.land.shape.polygon([(x0, y0, SEA), (x1, y1, SEA), (x1, y1, 0), (x0, y0, 0)], theme.plaster)

    def trees(self):
        for x, y in ((-15, -13), (-15, -19), (13, -14), (20, -14), (20.6, 23), (-15.3, 27), (2.5, 25)):
            with self.buildings.at(x, y) as shape:
                props.pot(shape, self.theme, 0.6)
            self.garden.palm(x, y, 0.6)

    def ornaments(self):
        shape, theme = self.buildings, self.theme
        pool(shape, (15.4, 1.4, 18.2, 8.4), theme.trim)
        pool(shape, (-8, 36, 1, 48), theme.trim)
        for x, y, turn in [(20.9, y, -90) for y in np.arange(-7, 20, 2.6)] + [(-11.5, y, 90) for y in (37, 39.5, 42, 44.5)]:
            with shape.at(x, y, turn=turn):
                props.deck_chair(shape, theme, self.random.choice(theme.shirts[:3]))
        mast = (MIDDLE - 3, 54, 12.5)
        shape.rod((*mast[:2], 0), mast, 0.2, theme.trim, end_radius=0.08)
        shape.rod((mast[0] - 2.2, 54, 9), (mast[0] + 2.2, 54, 9), 0.07, theme.trim)
        for end in ((PORT, 30, 1.1), (MIDDLE, BOW, 1.1), (11, 36, 9.6)):
            props.bunting(shape, mast, end, theme.shirts[:5], sag=1, spacing=1)
        for index, (place, delay, color) in enumerate((((-22, 120, 13), 40, (1, 0.72, 0.16)), ((12, 140, 24), 41, (0.98, 0.25, 0.42)))):
            self.actors.append(actors.Actor(f"Fireworks {index}", place,
                                            extras={"script": "GatsbyFireWorks", "Delay": delay, "color": color}))

    def landscape(self, land):
        self.actors.append(landscape.water(SEA, "TextureOffsetAnimator", speed=(0, 0.06)))
        for x, y, radii, height in ((-130, 380, (90, 30), 28), (-40, 440, (50, 25), 16), (260, 360, (110, 40), 32)):
            land.hill(x, y, radii, height, self.theme.hills[0], z=SEA - 0.5)
        self.actors += [actors.cruising("Yacht", actors.sailing_boat("e8564a", 1.3), (-50, 215, SEA)),
                        actors.rocking("Boat", actors.sailing_boat(scale=1.2), (-66, 130, SEA), turn=-50)]

    def _life_ring(self, shape, x, y, z):
        with shape.at(x, y, z, tilt=90):
            shape.lathe([(0.38, 0), (0.3, 0.1), (0.2, 0)], self.theme.shirts[2], sides=10)
