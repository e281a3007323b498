"""Late afternoon after a long lunch: terracotta, ochre, pine shade."""
import math

import numpy as np

from architecture import arcade, clock, hip_roof, windows
from club import Club
from theme import Theme

HALF_WIDTH, DEPTH, BAYS = 7.2, 7.2, 5
BAY = 2 * HALF_WIDTH / BAYS
UPPER_FLOOR, EAVES = 3.5, 6.7
BAY_CENTERS = [-HALF_WIDTH + (index + 0.5) * BAY for index in range(BAYS)]
VILLAGE = (-22, 215)


class Italy(Club):
    THEME = Theme(
        seed=3,
        court="cf6f42", lawn=("949f52", "a8b060"), paving=("e3bd93", "ead9bb"), brick="c8754e",
        kerb="c98a62", wall="34614c", wall_cap="f0e4cd", stand="e2d0b2", seat="6f9c84",
        plaster="eebd78", roof="c8693f", trim="f8eeda", accent="3f705c", pots="c9744c",
        leaf=("3d6632", "93b054"), flowers=("e8567a", "f6c9d2"),
        fields=("86a04e", "9aab55", "7a9a4c", "c9b862", "a3b15c", "d6bf74"), hills=("7fa258", "6f9cbd"),
        shirts=("faf3e4", "e2644c", "4a86b0", "f0bf55", "7fa98a", "f0b2a0"),
        sky=("3f8fdc", "9ccbf0", "ffe9cc"), clouds=11, haze="f1e3d0", sun="ffe3b8", sun_height=37)
    HOUSE_SIZE = (20, 8, 9)

    def house(self, shape):
        """A loggia of five arches under a storey with shutters, and a clock tower."""
        theme = self.theme
        self._loggia(shape)
        shape.box(-HALF_WIDTH, 0, UPPER_FLOOR, HALF_WIDTH, DEPTH, EAVES - 0.1, theme.plaster, "plaster")
        shape.box(-HALF_WIDTH - 0.12, -0.12, 3.42, HALF_WIDTH + 0.12, DEPTH + 0.1, 3.62, theme.trim)
        windows(shape, BAY_CENTERS, 0, 4.3, theme.trim, shutters=theme.accent)
        for x in BAY_CENTERS:
            shape.box(x - 0.5, -0.30, 3.95, x + 0.5, -0.02, 4.14, theme.pots)
        hip_roof(shape, theme, (-HALF_WIDTH, 0, HALF_WIDTH, DEPTH), EAVES, rise=1.75, overhang=0.55)
        with shape.at(-HALF_WIDTH - 1.7, 1.2):
            self._tower(shape)
        self._window_boxes_and_climbers()

    def pot_plant(self, radius):
        self.garden.lemon_tree(soil_height=radius * 1.3)

    def trees(self):
        self.garden.hedge(5.1, 27.4, 7.2, 28.3, 2.3, card_size=0.5, cards_per_square_metre=12)
        for index, (x, y) in enumerate(self.tree_spots(behind=np.arange(-28, 5, 4.7), spacing=5.5)):
            if index % 3 == 0:
                self.garden.pine(x, y)
            else:
                self.garden.cypress(x, y, size=1 if index % 3 == 1 else 0.8)

    def landscape(self, land):
        land.height_at = lambda x, y: land.rolling(x, y) + 6 * math.exp(-(math.dist((x, y), VILLAGE) / 34) ** 2)
        land.fields()
        land.ridges()
        land.village(land.spots(38, *VILLAGE, 15, 12), walls=("f0c98c", "e8b070", "f4e0bd", "e0a070"),
                     roofs=("c4663f", "b85c3a", "cf7a4c"))
        land.bell_tower(VILLAGE[0] + 6, VILLAGE[1], "f0d8b0", "c4663f")
        for x in np.arange(-95, 110, 5.2):
            y = 122 + 9 * math.sin(x / 17)
            land.pointed_tree((x, y, land.height_at(x, y)), self.random.uniform(6, 9), 0.12)

    def _loggia(self, shape):
        theme = self.theme
        arcade(shape, BAY_CENTERS, BAY, UPPER_FLOOR, theme.plaster, "plaster")
        for x in BAY_CENTERS:
            shape.box(x - 0.45, 2.22, 0, x + 0.45, 2.3, 2.3, theme.accent, "boards")
        shape.box(-HALF_WIDTH, 2.3, 0, HALF_WIDTH, DEPTH, UPPER_FLOOR, "f2cf9c", "plaster")
        for x in (-HALF_WIDTH, HALF_WIDTH):
            shape.box(x - 0.15, 0.3, 0, x + 0.15, 2.4, UPPER_FLOOR, theme.plaster, "plaster")
        shape.box(-HALF_WIDTH, -0.9, 0, HALF_WIDTH, 2.3, 0.16, theme.wall_cap)

    def _tower(self, shape):
        theme, half, depth, height = self.theme, 1.7, 4.0, 9.3
        shape.box(-half, 0, 0, half, depth, height - 0.1, theme.plaster, "plaster")
        shape.box(-half - 0.1, -0.1, 7.2, half + 0.1, depth + 0.1, 7.38, theme.trim)
        for z in (2.0, 5.4):
            windows(shape, [0], 0, z, theme.trim, shutters=theme.accent)
        with shape.at(z=8.2):
            clock(shape, rim=theme.trim)
        hip_roof(shape, theme, (-half, 0, half, depth), height, rise=1.35, overhang=0.45)

    def _window_boxes_and_climbers(self):
        garden, flowers = self.garden, self.theme.flowers
        for x in BAY_CENTERS:
            for index in range(5):
                garden.tuft((x - 0.4 + index * 0.2, -0.2, 4.18), 0.14, 6, 0.26, (flowers[0], flowers[index % 2]))
        garden.climber(-HALF_WIDTH + 0.1, -0.12, height=3.2)
        garden.climber(HALF_WIDTH - 0.1, -0.12, height=4, reach=-2.4)
