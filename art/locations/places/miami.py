"""Candy colours and sea air."""
import numpy as np

import actors
import landscape
import props
import surfaces
from architecture import clock, glass_wall, pool, railing, rounded
from club import Club
from paint import overlay, rgb, step
from theme import Theme

SAND, SHORE = "f6e6c2", 66
PASTELS = ("f9c9bd", "bfe6dc", "fbe6a8", "fdf6ec", "cfd2f2")


class Miami(Club):
    THEME = Theme(
        seed=17,
        court="229a9c", run_off="e8968a", lines="fffdf8", lawn=("74ad56", "8fc266"), paving=("f2c4b8", "f8eee2"), brick="7fcac2",
        wall="1f7a80", wall_cap="fff6ec", stand="f6ece0", seat="f29c94",
        plaster="f9bdb4", roof="f29c94", trim="fffaf2", accent="30b0ac", wood="d9b48a", pots="fdf3e6",
        leaf=("357a3f", "a2d062"), hedge=("35743f", "86bc58"), flowers=("f2508f", "ffd166"),
        hills=("43b7c4", "a6dbe8"), water=("1fb0c4", "4fd6d2"),
        shirts=("fffaf0", "f27a9a", "3fb5b0", "ffd166", "f79a5c", "9ad0f0"),
        sky=("2596e8", "8ad4f8", "fdeee2"), clouds=15, haze="c9ebf4", sun="fff0d6", sun_bearing=(0.35, -0.94), sun_height=46)
    HOUSE = (16.6, 29.5)
    HOUSE_SIZE = (17, 8, 9)
    GROUNDS = (-45, -36, 45, SHORE)
    FAR_STAND = (-6.4, 13, 3)

    def paint_terrace(self, sheet):
        return surfaces.chequers(self.theme, sheet)

    def paint_grounds(self, sheet):
        dunes = sheet.y + 5 * sheet.noise(7, 3, seed=84)
        sand = rgb(SAND) * (0.92 + 0.14 * sheet.noise(0.8, 3, seed=85) - 0.2 * step(SHORE - 2, SHORE + 1, dunes))[..., None]
        beach = overlay(super().paint_grounds(sheet), sand, step(35.5, 36.5, dunes))
        return overlay(beach, rgb("f4fdfb"), step(SHORE + 0.6, SHORE + 1.4, dunes))

    def house(self, shape):
        """Round corners, a white eyebrow over every row of windows, and a stepped blade with the clock."""
        theme = self.theme
        for half, z0, z1 in ((8.4, 0, 3.2), (8.4, 3.2, 6.2)):
            shape.prism(rounded(-half, 0, half, 8, 2.2), z0, z1, theme.plaster, "plaster")
            shape.prism(rounded(-half - 0.04, -0.04, half + 0.04, 6, 2.2), z0 + 1, z0 + 2.3, "7cc8dc")
            shape.prism(rounded(-half - 0.3, -0.3, half + 0.3, 6.5, 2.5), z0 + 2.35, z0 + 2.52, theme.trim)
            for x, y in rounded(-half - 0.06, -0.06, half + 0.06, 6, 2.2) + [(x, -0.06) for x in np.arange(-5.2, 6, 1.04)]:
                shape.rod((x, y, z0 + 1), (x, y, z0 + 2.3), 0.06, theme.trim, sides=4, cap=False)
            for z in (0.4, 0.68):
                shape.prism(rounded(-half - 0.05, -0.05, half + 0.05, 6, 2.2), z0 + z, z0 + z + 0.12, theme.accent)
        shape.prism(rounded(-8.5, -0.1, 8.5, 8.1, 2.2), 6.2, 6.4, theme.trim)
        railing(shape, [(x, y, 6.4) for x, y in rounded(-8.3, 0.1, 8.3, 7.9, 2.2)], theme.trim, 0.8, spacing=1.2, rails=2)
        for half, front, top, color in ((2.4, -0.75, 7.4, theme.trim), (1.6, -0.9, 8.5, "fbe09a"),
                                        (0.9, -1.05, 9.5, theme.accent)):
            shape.box(-half, front, 0, half, 2, top, color, "plaster")
        for x in (-0.45, 0, 0.45):
            shape.box(x - 0.07, -1.25, 3.4, x + 0.07, -1.05, 7.2 - abs(x), theme.trim)
        shape.rod((0, 0, 9.5), (0, 0, 10.8), 0.12, theme.trim, end_radius=0.02)
        with shape.at(0, -1.05, 8.25):
            clock(shape, 0.6, rim=theme.flowers[0])
        glass_wall(shape, -0.8, 0.1, 0.8, 2.5, -1.05, theme.trim, panes=2)
        shape.prism(rounded(-2.6, -2.6, 2.6, -0.7, 1.6), 2.75, 3.05, theme.flowers[0])

    def pot_plant(self, radius):
        self.garden.palm(0, 0, 0.3)

    def ornaments(self):
        shape, theme = self.buildings, self.theme
        pool(shape, (15.6, 1.4, 18.2, 8.4), theme.trim)
        with shape.at(16.8, 3.6, 0.12):
            shape.lathe([(0.5, 0), (0.46, 0.16), (0.3, 0.16), (0.26, 0)], theme.flowers[0], sides=10)
        for index, x in enumerate(np.arange(-26, 8, 5.5)):
            with shape.at(x, 47 + index % 2 * 6):
                props.canopy(shape, theme, height=2.4, radius=1.5)
                with shape.at(0.9, turn=180):
                    props.deck_chair(shape, theme, theme.shirts[index % 6])
        with shape.at(4, 57):
            self._lifeguard_hut(shape)
        for index, y in enumerate(np.arange(-19, -10, 2)):
            for x in (-11.8, 11.6):
                self.garden.shrub(x, y, 0.7, ("c92f78", "fa86b8") if index % 2 else None)

    def trees(self):
        for x, y in self.tree_spots(behind=(-30, -25, -20, -9, 1.5, 5.5), spacing=5) + [(22, 12), (22, 3)]:
            if not (x > 20 and 18 < y < 28):  # its shade would fall on the house
                self.garden.palm(x, y, self.random.uniform(0.85, 1.2))

    def landscape(self, land):
        land.height_at = lambda x, y: -0.2
        land.shore(SHORE, color=SAND)
        self.actors.append(landscape.water(-0.3, "FX_TextureScroll", speed=(0.002, 0.012)))
        land.hill(150, 300, (150, 45), 3.5, "7db058")
        land.hill(-190, 330, (110, 30), 4, "7db058")
        for x in [*np.arange(50, 250, 15), *np.arange(-240, -130, 17)]:
            land.tower(x, self.random.uniform(290, 320), self.random.uniform(10, 13), self.random.uniform(16, 44),
                       self.random.choice(PASTELS), "6fbcd0", steps=2)
        for x in np.arange(-110, 120, 19):
            with land.shape.at(turn=180):
                land.tower(x, 105, 15, self.random.uniform(9, 22), self.random.choice(PASTELS), "6fbcd0", steps=2)
        self.actors += [actors.cruising("Yacht", actors.sailing_boat(self.theme.flowers[0]), (-25, 200, -0.3)),
                        actors.rocking("Boat", actors.sailing_boat("ffd166", 0.8), (2, 130, -0.3), turn=65),
                        actors.shuttle("Liner", actors.ferry("fdfbf5", "fdfbf5"), (-60, 255, -0.3), (200, 240, -0.3), 1.6)]

    def _lifeguard_hut(self, shape):
        for x in (-1, 1):
            for y in (-1, 1):
                shape.rod((x * 1.3, y * 1.3, 0), (x, y, 1.6), 0.08, self.theme.trim, sides=4, cap=False)
        shape.box(-1.6, -1.6, 1.6, 1.6, 1.6, 1.8, self.theme.trim)
        shape.box(-1.1, -1.1, 1.8, 1.1, 1.1, 3.7, "ffd166", "boards")
        shape.panel(-0.7, 2.6, 0.7, 3.3, -1.12, self.theme.wall)
        shape.box(-1.6, -1.6, 3.7, 1.6, 1.6, 4.4, self.theme.flowers[0], taper=1.4)
