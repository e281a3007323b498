"""The painted surfaces, before any light falls on them."""
import math

import numpy as np

import court
import plan
from paint import Sheet, mix, overlay, rgb, step

GOLDEN_ANGLE = 2.39996


def clay(theme, sheet):
    """Without lines: the game draws those, sharp at every distance."""
    x, color = sheet.x, rgb(theme.court)
    broad = sheet.noise(5, 4, seed=1) - 0.5
    grain = np.random.default_rng(2).random(sheet.shape) - 0.5

    # The drag mat leaves long, faint, slightly wavering bands.
    wavering = (x + sheet.noise(6, 2, seed=7) * 1.5) * math.tau
    comb = (np.sin(wavering / 0.55) + np.sin(wavering / 0.13)) / 2
    picture = color * (1 + 0.22 * broad + 0.03 * comb + 0.11 * grain)[..., None]

    damp = step(0.50, 0.66, sheet.noise(3.4, 5, seed=13))
    picture *= 1 - 0.09 * damp[..., None] * np.array([0.8, 1.1, 1.2])

    picture = overlay(picture, mix(color, rgb("f2b48c"), 0.55), wear(sheet) * 0.38)
    return picture * (1 + slide_marks(sheet, count=216))[..., None]


def grass(theme, sheet):
    """Mown in stripes that end on the side lines, and worn pale behind the baselines."""
    blades = np.random.default_rng(2).random(sheet.shape) - 0.5
    stripes = np.tanh(9 * np.sin(sheet.x * math.pi / (court.DOUBLES_LINE / 4)))
    tone = 1 + 0.115 * stripes + 0.16 * (sheet.noise(4, 4, seed=1) - 0.5) + 0.15 * (sheet.noise(0.1, 2, seed=3) - 0.5)
    picture = overlay(rgb(theme.court), rgb(theme.lawn[1]), step(0.45, 0.8, sheet.noise(2.5, 4, seed=5)) * 0.35)
    bare = np.clip(wear(sheet) * (0.4 + 1.2 * sheet.noise(0.16, 3, seed=6)), 0, 1)
    return overlay(picture * tone[..., None], rgb("bdb078"), bare * 0.5) * (1 + 0.2 * blades)[..., None]


def hard_court(theme, sheet):
    """Two coats of sanded paint, whose border lies under the outer lines, with the marks of shoes."""
    to_border = np.minimum(court.DOUBLES_LINE - 0.03 - np.abs(sheet.x), court.BASELINE - 0.05 - np.abs(sheet.y))
    picture = overlay(rgb(theme.run_off), rgb(theme.court), step(-0.012, 0.012, to_border))
    sand = np.random.default_rng(2).random(sheet.shape) - 0.5
    squeegee = np.sin((sheet.y + sheet.noise(5, 2, seed=7) * 1.2) * math.tau / 0.9)
    tone = 1 + 0.12 * (sheet.noise(6, 4, seed=1) - 0.5) + 0.012 * squeegee + 0.08 * sand + 0.1 * wear(sheet)
    return picture * (tone - 0.7 * np.abs(slide_marks(sheet, count=120)))[..., None]


def wear(sheet):
    """About 1 where the players stand most."""
    behind_the_baseline = np.exp(-((np.abs(sheet.y) - 12.3) / 1.3) ** 2 - (sheet.x / 3.2) ** 4)
    return behind_the_baseline * (0.55 + 0.9 * sheet.noise(0.9, 4, seed=4))


def slide_marks(sheet, count):
    """Pale scraped tracks that end in a small dark ridge. Stronger ones look like scratches in a film."""
    random, marks = np.random.default_rng(21), np.zeros(sheet.shape)
    for index in range(count):
        x, y = random.normal(0, 2.6), random.choice([-1, 1]) * random.normal(11.9, 1.5)
        angle, length, width = random.normal(0, 0.8), random.uniform(0.2, 0.95), random.uniform(0.035, 0.07)
        if index % 4 == 0:
            x, y, length = random.uniform(-5, 5), random.uniform(-9, 9), length / 2
        near = sheet.window(x - 1, y - 1, x + 1, y + 1)
        along, across = turned(sheet.x[near] - x, sheet.y[near] - y, angle)
        track = (step(width, width * 0.4, np.abs(across)) * step(-length / 2, -length / 4, along) *
                 step(length / 2, length / 2 - 0.05, along))
        ridge = np.exp(-((along - length / 2) / 0.04) ** 2 - (across / width) ** 2)
        marks[near] += random.uniform(0.03, 0.10) * track - 0.13 * ridge
    return np.clip(marks, -0.3, 0.25)


def turned(x, y, angle):
    return x * math.cos(angle) + y * math.sin(angle), y * math.cos(angle) - x * math.sin(angle)


def grounds(theme, sheet, walks):
    """Lawn, with paving inside the rectangles of `walks`."""
    x, y = sheet.x, sheet.y
    fine = sheet.noise(0.26, 2, seed=32)
    lawn = overlay(*map(rgb, theme.lawn), step(0.3, 0.7, sheet.noise(9, 4, seed=31))) * (0.86 + 0.28 * fine)[..., None]

    slab_width, slab_length = 0.93, 0.62
    v = y / slab_length
    u = x / slab_width + np.floor(v) % 2 / 2
    to_joint = np.minimum(np.abs(u - np.round(u)) * slab_width, np.abs(v - np.round(v)) * slab_length)
    slab_tone = np.sin(np.floor(u) * 12.99 + np.floor(v) * 78.2) * 43758.5 % 1
    brightness = (0.93 + 0.10 * slab_tone) * (0.95 + 0.1 * fine) * (1 - 0.22 * step(0.045, 0.015, to_joint))

    inside = np.maximum.reduce([np.minimum.reduce([x - x0, x1 - x, y - y0, y1 - y]) for x0, y0, x1, y1 in walks])
    return overlay(lawn, rgb(theme.paving[1]) * brightness[..., None], step(-0.05, 0.05, inside))


def slabs(theme, sheet):
    """Courses of stone slabs with soft edges, moss in the joints, and a border of bricks."""
    warm, pale = map(rgb, theme.paving)
    broad, fine = sheet.noise(1.1, 4, seed=52), sheet.noise(0.06, 3, seed=53) - 0.5
    to_edge, tone = lay_slabs(sheet)
    to_edge += fine * 0.012

    stone = overlay(pale, warm, step(0.4, 1.6, tone) * 0.6)
    stone *= ((1 + 0.045 * tone + 0.14 * (broad - 0.5) + 0.10 * fine) * (0.9 + 0.1 * step(0.012, 0.035, to_edge)))[..., None]
    joint = overlay(pale * 0.52, rgb(theme.lawn[0]) * 0.62, step(0.50, 0.68, broad) * 0.8)
    return with_brick_border(overlay(stone, joint, step(0.013, 0.005, to_edge)), theme, sheet, fine)


def planks(theme, sheet, width=0.16, length=4.2):
    """A deck that runs along y."""
    row = np.floor(sheet.x / width)
    along = sheet.y / length + np.sin(row * 12.99) * 43758.5 % 1
    tone = np.sin(row * 78.2 + np.floor(along) * 12.99) * 43758.5 % 1
    to_seam = np.minimum(np.abs(sheet.x / width - np.round(sheet.x / width)) * width, np.abs(along - np.round(along)) * length)
    texel = sheet.x[0, 1] - sheet.x[0, 0]
    brightness = (0.9 + 0.2 * sheet.noise(1.5, 4, seed=54)) * (1 - 0.4 * step(texel * 1.2, 0, to_seam))
    return overlay(*map(rgb, theme.paving), tone) * brightness[..., None]


def chequers(theme, sheet, size=0.7):
    """Tiles of two colours, laid on the slant."""
    u, v = (way / size for way in turned(sheet.x, sheet.y, math.pi / 4))
    fine = sheet.noise(0.06, 3, seed=53) - 0.5
    to_joint = np.minimum(np.abs(u - np.round(u)), np.abs(v - np.round(v))) * size
    brightness = (0.95 + 0.1 * sheet.noise(1.1, 4, seed=52) + 0.06 * fine) * (1 - 0.25 * step(0.014, 0.004, to_joint))
    tiles = overlay(*map(rgb, theme.paving), (np.floor(u) + np.floor(v)) % 2) * brightness[..., None]
    return with_brick_border(tiles, theme, sheet, fine)


def gravel(theme, sheet, raked=0):
    """`raked` is the depth of the furrows, which circle round the tables."""
    pebbles = sheet.noise(0.035, 2, seed=55) - 0.5
    to_table = np.minimum.reduce([np.hypot(sheet.x - x, sheet.y - y) for x, y, _ in plan.TABLES])
    furrows = np.sin(np.where(to_table < 2.4, to_table, sheet.x) * math.tau / 0.3)
    picture = overlay(*map(rgb, theme.paving), sheet.noise(2, 4, seed=56)) * (1 + 0.45 * pebbles + raked * furrows)[..., None]
    return with_brick_border(picture, theme, sheet, pebbles)


def water(theme, size=256):
    """Ripples that repeat in both directions: a sum of waves that each fit the picture a whole number of times."""
    sheet, random = Sheet((0, 0, math.tau, math.tau), size, size), np.random.default_rng(71)
    waves = sum(np.sin(random.integers(-7, 8) * sheet.x + random.integers(3, 17) * sheet.y + random.uniform(0, math.tau))
                for _ in range(40)) / math.sqrt(20)
    return overlay(overlay(*map(rgb, theme.water), step(-1.6, 1.8, waves)), rgb("f2fbfb"), step(1.9, 2.7, waves) * 0.6)


def lay_slabs(sheet, course=0.52):
    """For each pixel: how far it is from the edge of its slab, and the slab's tone."""
    x0, y0, x1, y1 = sheet.area
    random, to_edge, tone = np.random.default_rng(51), np.ones(sheet.shape), np.zeros(sheet.shape)
    for bottom in np.arange(y0, y1, course):
        left = x0 - random.uniform(0, 0.8)
        while left < x1:
            right = left + random.choice([0.44, 0.62, 0.80, 0.98])
            slab = sheet.window(left, bottom, right, bottom + course)
            x, y = sheet.x[slab], sheet.y[slab]
            to_edge[slab] = np.minimum.reduce([x - left, right - x, y - bottom, bottom + course - y])
            tone[slab] = random.normal()
            left = right
    return to_edge, tone


def with_brick_border(picture, theme, sheet, grain, width=0.24, brick_size=0.115):
    x0, y0, x1, y1 = sheet.area
    to_side, to_end = np.minimum(sheet.x - x0, x1 - sheet.x), np.minimum(sheet.y - y0, y1 - sheet.y)
    to_rim = np.minimum(to_side, to_end)
    along = np.where(to_side < to_end, sheet.y, sheet.x) / brick_size
    to_gap = np.minimum(np.abs(along - np.round(along)) * brick_size, np.abs(to_rim - width))
    brightness = (1 + 0.16 * np.sin(np.floor(along) * 78.2) + 0.2 * grain) * mix(0.55, 1, step(0.003, 0.010, to_gap))
    return overlay(picture, rgb(theme.brick) * brightness[..., None], step(width + 0.005, width, to_rim))


def leaf_cluster(size=256, leaves=46):
    """A round cluster of pointed leaves: brightness in the colour, shape in alpha."""
    sheet, random = Sheet((-1, -1, 1, 1), size, size), np.random.default_rng(61)
    brightness, alpha = np.full(sheet.shape, 0.7), np.zeros(sheet.shape)
    for index in range(leaves):
        distance, bearing = 0.66 * (1 - index / leaves), index * GOLDEN_ANGLE + random.uniform(-0.3, 0.3)
        along, across = turned(sheet.x - distance * math.cos(bearing), sheet.y - distance * math.sin(bearing),
                               bearing + random.uniform(-0.7, 0.7))
        along, across = along / random.uniform(0.24, 0.33), across / random.uniform(0.095, 0.135)
        cover = step(-0.02, 0.10, 1 - np.abs(across) - along ** 2)
        tone = random.uniform(0.66, 0.92) * (1 + 0.10 * np.tanh(across * 9)) * (0.90 + 0.14 * along)
        brightness, alpha = mix(brightness, np.clip(tone, 0, 1), cover), np.maximum(alpha, cover)
    return np.dstack([brightness] * 3 + [alpha])


def foliage(size=512, leaves=95):
    """Small leaves that point all ways, loose towards the rim: for crowns that are also seen from near."""
    sheet, random = Sheet((-1, -1, 1, 1), size, size), np.random.default_rng(62)
    brightness, alpha = np.full(sheet.shape, 0.6), np.zeros(sheet.shape)
    for index in range(leaves):
        distance, bearing = 0.86 * (1 - index / leaves) ** 0.8, index * GOLDEN_ANGLE
        along, across = turned(sheet.x - distance * math.cos(bearing), sheet.y - distance * math.sin(bearing),
                               random.uniform(0, math.tau))
        along, across = along / random.uniform(0.13, 0.20), across / random.uniform(0.06, 0.10)
        cover = step(-0.02, 0.10, 1 - np.abs(across) - along ** 2)
        brightness = mix(brightness, random.uniform(0.5, 1) * (1 + 0.08 * np.tanh(across * 9)), cover)
        alpha = np.maximum(alpha, cover)
    return np.dstack([np.clip(brightness, 0, 1)] * 3 + [alpha])


def sky(theme, width=2048, height=512):
    """The upper half of the sky: x is the compass, y the height angle, both in degrees."""
    sheet, random = Sheet((0, 0, 360, 90), width, height), np.random.default_rng(theme.seed + 40)
    overhead, middle, horizon = map(rgb, theme.sky)
    picture = overlay(overlay(horizon, middle, step(-2, theme.glow, sheet.y)), overhead, step(6, 55, sheet.y))

    lit, dim = mix(np.ones(3), rgb(theme.sun), 0.35), mix(middle, rgb("c9c3d6"), 0.55)
    ragged = (sheet.noise(2.2, 3, seed=41) - 0.5) * 0.45
    for index in range(theme.clouds):
        bearing = (index + random.uniform(0.1, 0.9)) * 360 / theme.clouds
        base, size = random.uniform(5, 17), random.uniform(2.6, 6)
        asides = random.uniform(-1, 1, 34)
        puffs = [(aside * size * 1.9, random.uniform(0, size * 0.62) * (1 - aside * aside) ** 2,
                  random.uniform(0.24, 0.46) * size) for aside in asides]
        for aside, above, radius in sorted(puffs, key=lambda puff: -puff[1]):
            radius *= 1 - min(abs(aside) / (size * 3.2), 0.6)
            x, y = ((sheet.x[0] - bearing - aside + 180) % 360 - 180) / radius, (sheet.y[:, 0] - base - above) / radius
            near = np.ix_(np.abs(y) < 1.3, np.abs(x) < 1.4)
            x, y = x[near[1]], y[near[0]]
            cover = step(1, 0.82, np.hypot(x * 0.94, y) + ragged[near]) * step(base - 0.5, base + 0.9, sheet.y[near])
            height_in_cloud = (sheet.y[near] - base) / size
            puff = overlay(dim, lit, step(-0.35, 0.75, 0.38 * y + 0.15 * x + 1.1 * height_in_cloud + ragged[near]))
            picture[near] = overlay(picture[near], puff, cover * 0.93)
    return overlay(picture, horizon, step(5, 0, sheet.y) * 0.45)
