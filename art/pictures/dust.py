"""The puffs in which a thing vanishes and appears."""
import random

import numpy as np
from PIL import Image

# A power of two, like the portraits: for any other size a software driver compiles anew, in the middle of a match.
SIZE, FRAMES, PUFFS = 128, 12, 16
LIT, SHADED = np.array((255, 250, 238)), np.array((222, 200, 166))


def _frame(time, reach, seed):
    """`time` runs from 0 to 1; `reach` is how far the puffs have flown."""
    y, x = np.mgrid[-1:1:SIZE * 1j, -1:1:SIZE * 1j]
    chance, picture = random.Random(seed), Image.new("RGBA", (SIZE, SIZE))
    for i in range(PUFFS):
        turn, way = i * 2.4, (.2 + .5 * (1 - i / PUFFS) ** .5) * reach
        life = min(time / chance.uniform(.8, 1), 1)
        radius = chance.uniform(.2, .3) * np.sin(np.pi * life ** .55) + 1e-6
        dx, dy = x - way * np.cos(turn), y - way * np.sin(turn) + .06 * time
        cover = ((radius - np.hypot(dx, dy)) * SIZE / 4).clip(0, 1) * min((1 - life) * 3, 1)
        shade = ((np.hypot(dx + radius * .3, dy + radius * .4) / radius - .6) * 1.3).clip(0, 1)[..., None]
        picture.alpha_composite(Image.fromarray(np.dstack([LIT + (SHADED - LIT) * shade, cover * 255]).astype(np.uint8)))
    return picture


def frames(_):
    """The last of each row is blank."""
    for i in range(FRAMES):
        time = (i + 1) / FRAMES
        yield f"ui/dust/show_{i}", _frame(time, 1 - (1 - time) ** 2.5, 1)
        yield f"ui/dust/hide_{i}", _frame(time, 1 - .85 * time ** .8, 2)
