"""The colours and the light of a location.

Colours are sRGB hex and say what a sunlit surface shows on screen. A pair runs from dark to light, or from near to far.
"""
from dataclasses import dataclass


@dataclass(frozen=True, kw_only=True)
class Theme:
    seed: int
    court: str
    run_off: str = None  # a hard court's colour outside the lines
    lines: str = "f7f4ea"
    kerb: str = None
    lawn: tuple
    paving: tuple
    brick: str
    wall: str
    wall_cap: str
    stand: str
    seat: str
    plaster: str
    roof: str
    trim: str
    accent: str
    wood: str = "a9764a"
    pots: str
    leaf: tuple
    hedge: tuple = ("3a6534", "7d9f48")
    flowers: tuple
    fields: tuple = ()
    hills: tuple
    water: tuple = None
    shirts: tuple
    sky: tuple  # from overhead to the horizon
    glow: float = 8  # how many degrees up the colour of the horizon reaches
    clouds: int
    haze: str
    sun: str
    sun_bearing: tuple = (0.55, -0.83)  # x and y of the way towards the sun
    sun_height: float  # degrees
    sun_power: float = 0.78
    sky_power: float = 0.40
