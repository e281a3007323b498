"""Other weather and other horizons for any location, which developers switch to: assets/locations/skies and skylines.

    blender -b -t 1 --python art/locations/horizons.py
"""
import sys
from dataclasses import replace
from pathlib import Path

HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent)]
sys.dont_write_bytecode = True

import numpy as np

import surfaces
from paint import Sheet, mix, overlay, rgb, step
from places.italy import Italy
from studio import for_screen, save_picture

LOCATIONS = HERE.parent.parent / "assets" / "locations"

SKIES = {
    "Evening": dict(seed=3, sky=("4a5fa8", "e0a08c", "ffd29a"), glow=24, clouds=9, sun="ffb27a"),
    "Morning": dict(seed=4, sky=("6fa6dc", "cfe0ec", "fdeedd"), glow=14, clouds=6, sun="fff0da"),
    "Overcast": dict(seed=5, sky=("9aa6b4", "b9c2cc", "d8dce0"), glow=10, clouds=46, sun="dfe3e8"),
}


def ridge(sheet, base, height, size, seed):
    """How high a wooded or rocky crest stands above each column, in metres."""
    knots = Sheet((sheet.area[0], 0, sheet.area[2], 1), sheet.shape[1], 1)
    return base + height * (knots.noise(size, 5, seed)[0] - 0.5)


def blank(color):
    """A sheet without cover. Its colour shows at the edges of what is painted on it."""
    sheet = Sheet((-210, 0, 210, 52), 2048, 256)
    return sheet, np.zeros((*sheet.shape, 3)) + rgb(color), np.zeros(sheet.shape)


def mountains():
    sheet, color, cover = blank("f6f9fd")
    for base, height, size, near, seed in ((27, 44, 42, 0, 2), (13, 24, 34, 0.5, 3), (5, 8, 40, 1, 4)):
        crest = ridge(sheet, base, height, size, seed)
        rock = mix(rgb("8fa6c8"), rgb("557a5c"), near) * (0.9 + 0.2 * sheet.noise(6, 3, seed)[..., None])
        snow = step(0.55, 0.75, sheet.y / np.maximum(crest, 1) + 0.3 * (sheet.noise(9, 3, seed + 9) - 0.5)) * (near == 0)
        inside = step(0.1, -0.1, sheet.y - crest)
        color, cover = overlay(color, overlay(rock, rgb("f6f9fd"), snow), inside), np.maximum(cover, inside)
    return np.dstack([color, cover])


def city():
    (sheet, color, cover), random = blank("b7c6d8"), np.random.default_rng(8)
    for near in (0, 0.5, 1):
        for left in np.arange(-212, 212, 9 - 2 * near):
            width, height = random.uniform(5, 10), random.uniform(8, 17)
            height += (1 - near) * 30 * np.exp(-(left / 80) ** 2) * random.random()
            inside = sheet.window(left, 0, left + width, height)
            wall = mix(rgb("b7c6d8"), rgb(random.choice(("c9a58c", "d8cfc0", "a8b4c0"))), 0.2 + 0.5 * near)
            strips = (np.mod(sheet.y[inside], 2.4) > 1.1) & (np.mod(sheet.x[inside] - left, 2) > 0.5)
            color[inside] = overlay(np.broadcast_to(wall, color[inside].shape), wall * 0.72, strips * 0.8)
            cover[inside] = 1
    return np.dstack([color, cover])


def hills():
    sheet, color, cover = blank("9db8c4")
    for base, height, near, seed in ((17, 22, 0, 5), (10, 14, 0.5, 6), (5, 8, 1, 7)):
        crest = ridge(sheet, base, height, 110, seed) + 1.1 * (sheet.noise(3, 2, seed + 20)[0] - 0.5)
        wood = mix(rgb("9db8c4"), rgb("6f9a4e"), near) * (0.85 + 0.3 * sheet.noise(5, 3, seed)[..., None])
        inside = step(0.1, -0.1, sheet.y - crest)
        color, cover = overlay(color, wood, inside), np.maximum(cover, inside)
    return np.dstack([color, cover])


def main():
    for folder in ("skies", "skylines"):
        (LOCATIONS / folder).mkdir(exist_ok=True)
    for name, look in SKIES.items():
        save_picture(LOCATIONS / "skies" / f"{name}.jpg", for_screen(surfaces.sky(replace(Italy.THEME, **look))))
    for name, paint in {"City": city, "Hills": hills, "Mountains": mountains}.items():
        save_picture(LOCATIONS / "skylines" / f"{name}.png", for_screen(paint()))


main()
