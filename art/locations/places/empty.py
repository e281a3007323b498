"""A bare court in a meadow, for matches that nobody watches."""
from dataclasses import replace

from club import Site
from places.italy import Italy


class Empty(Site):
    THEME = replace(Italy.THEME, seed=10, clouds=6)
    WALKS = ((-10.3, -22.4, 10.3, 22.4),)
    TEXELS = 512

    def __init__(self):
        super().__init__()
        self.land.fields(hedgerows=0)
        self.land.ridges()
