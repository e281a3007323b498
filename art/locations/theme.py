"""The colours and the light of a location.

Colours are sRGB hex and say what a sunlit surface shows on screen. A pair runs from dark to light, or from near to far.
"""
from dataclasses import dataclass


@dataclass(frozen=True)
class Theme:
    seed: int
    court: str
    lines: str
    lawn: tuple
    paving: tuple
    brick: str
    kerb: str
    wall: str
    wall_cap: str
    stand: str
    seat: str
    plaster: str
    roof: str
    trim: str
    accent: str
    wood: str
    pots: str
    leaf: tuple
    hedge: tuple
    flowers: tuple
    fields: tuple
    hills: tuple
    shirts: tuple
    sky: tuple  # from overhead to the horizon
    clouds: int
    haze: str
    sun: str
    sun_bearing: tuple  # x and y of the way towards the sun
    sun_height: float  # degrees
    sun_power: float
    sky_power: float


# Late afternoon after a long lunch: terracotta, ochre, pine shade.
CLAY_CLUB = Theme(
    seed=3,
    court="cf6f42", lines="f7f4ea", lawn=("949f52", "a8b060"), paving=("e3bd93", "ead9bb"), brick="c8754e",
    kerb="c98a62", wall="34614c", wall_cap="f0e4cd", stand="e2d0b2", seat="6f9c84",
    plaster="eebd78", roof="c8693f", trim="f8eeda", accent="3f705c", wood="a9764a", pots="c9744c",
    leaf=("3d6632", "93b054"), hedge=("3a6534", "7d9f48"), flowers=("e8567a", "f6c9d2"),
    fields=("86a04e", "9aab55", "7a9a4c", "c9b862", "a3b15c", "d6bf74"), hills=("7fa258", "6f9cbd"),
    shirts=("faf3e4", "e2644c", "4a86b0", "f0bf55", "7fa98a", "f0b2a0"),
    sky=("3f8fdc", "9ccbf0", "ffe9cc"), clouds=11, haze="f1e3d0",
    sun="ffe3b8", sun_bearing=(0.55, -0.83), sun_height=37, sun_power=0.78, sky_power=0.40)
