"""Colours and pictures as numpy arrays: height x width x channels, the bottom row first, in linear light."""
import numpy as np


def to_linear(color):
    color = np.asarray(color, float)
    return np.where(color <= 0.04045, color / 12.92, ((color + 0.055) / 1.055) ** 2.4)


def to_screen(color):
    color = np.clip(color, 0, 1)
    return np.where(color <= 0.0031308, color * 12.92, 1.055 * color ** (1 / 2.4) - 0.055)


def rgb(color):
    """Linear light from sRGB hex; what is linear already passes."""
    if not isinstance(color, str):
        return np.asarray(color, float)
    return to_linear([int(color[i:i + 2], 16) / 255 for i in (0, 2, 4)])


def mix(a, b, share):
    return np.asarray(a) * (1 - share) + np.asarray(b) * share


def overlay(picture, color, cover):
    """`cover` has one number for each pixel."""
    return mix(picture, color, cover[..., None])


def step(start, end, x):
    """Rises smoothly from 0 at `start` to 1 at `end`, whichever is the larger."""
    t = np.clip((x - start) / (end - start), 0, 1)
    return t * t * (3 - 2 * t)


def shoulder(color, knee=0.72):
    """Unchanged up to the knee, then a roll-off that never reaches white. The game's shaders use the same curve."""
    return np.where(color < knee, color, knee + (1 - knee) * (1 - np.exp(-(color - knee) / (1 - knee))))


class Sheet:
    """The pixels that cover a rectangle of the ground: `x` and `y` hold the place of each, in metres."""

    def __init__(self, area, width, height):
        x0, y0, x1, y1 = self.area = area
        self.shape = (height, width)
        self.x, self.y = np.meshgrid(mix(x0, x1, (np.arange(width) + 0.5) / width),
                                     mix(y0, y1, (np.arange(height) + 0.5) / height))

    def noise(self, size, octaves, seed):
        """Smooth noise from 0 to 1 around 0.5, whose largest features measure `size` metres."""
        random = np.random.default_rng(seed)
        total, weight = np.zeros(self.shape), 0.0
        for octave in range(octaves):
            cell, strength = size / 2 ** octave, 0.5 ** octave
            u, v = (self.x[0] - self.area[0]) / cell, (self.y[:, 0] - self.area[1]) / cell
            knots = random.random((int(v[-1]) + 2, int(u[-1]) + 2))
            column, row = u.astype(int), v.astype(int)
            rows = mix(knots[row], knots[row + 1], step(0, 1, v - row)[:, None])
            total += strength * mix(rows[:, column], rows[:, column + 1], step(0, 1, u - column))
            weight += strength
        return total / weight

    def window(self, x0, y0, x1, y1):
        """The index of the pixels inside a smaller rectangle."""
        return slice(*np.searchsorted(self.y[:, 0], (y0, y1))), slice(*np.searchsorted(self.x[0], (x0, x1)))


def resize(picture, height, width):
    def taps(old, new):
        place = np.clip((np.arange(new) + 0.5) * old / new - 0.5, 0, old - 1)
        below = place.astype(int)
        return below, np.minimum(below + 1, old - 1), place - below

    (y0, y1, fy), (x0, x1, fx) = taps(picture.shape[0], height), taps(picture.shape[1], width)
    rows = mix(picture[y0], picture[y1], fy[:, None, None])
    return mix(rows[:, x0], rows[:, x1], fx[None, :, None])


def soften(picture, times=1):
    for _ in range(times):
        padded = np.pad(picture, ((1, 1), (1, 1), (0, 0)), mode="edge")
        picture = (padded[:-2, 1:-1] + padded[2:, 1:-1] + padded[1:-1, :-2] + padded[1:-1, 2:] + 4 * picture) / 8
    return picture


def soften_within(picture, owners, times):
    """Mixes only pixels of the same owner; those of nobody (-1) take the colour of the owners beside them."""
    picture, owners = picture.astype(np.float32), owners[..., None]
    shifts = [(y, x) for y in (-1, 0, 1) for x in (-1, 0, 1)]
    neighbours = [np.roll(owners, shift, (0, 1)) for shift in shifts]
    counts = [(other >= 0) & ((other == owners) | (owners < 0)) for other in neighbours]
    total = np.maximum(sum(counts), 1).astype(np.float32)
    for _ in range(times):
        picture = sum(np.roll(picture, shift, (0, 1)) * count for shift, count in zip(shifts, counts)) / total
    return picture
