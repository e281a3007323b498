"""The club. Everything runs in a circle, echo included, so the loop has no beginning."""
import numpy as np

from court import bounce, racket
from people import talk
from signals import RATE, add, at, band_around, echoes, pan, placed, swell, unit, wander, whole_blocks


def circle_noise(rng, n, shape, channels=2):
    """Noise that meets its own beginning; shape gives the strength for a pitch."""
    f = np.fft.rfftfreq(n, 1 / RATE)
    wave = (rng.standard_normal((len(f), channels)) + 1j * rng.standard_normal((len(f), channels))) * shape(f)[:, None]
    return unit(np.fft.irfft(wave, n, axis=0))


def whistle(pitches, loud):
    """A bird's note from curves for pitch and strength."""
    phase = 2 * np.pi * np.cumsum(pitches) / RATE
    return (np.sin(phase) + 0.07 * np.sin(2 * phase)) * loud


def sparrow(rng):
    out = np.zeros(at(rng.uniform(0.9, 2.2)))
    t = 0.0
    while t < len(out) / RATE - 0.15:
        n = at(rng.uniform(0.05, 0.085))
        u = np.linspace(0, 1, n)
        top = rng.uniform(4300, 5200)
        add(out, whistle(top * (0.72 + 0.28 * np.sin(np.pi * u ** 0.6)), np.hanning(n)), at(t), rng.uniform(0.6, 1))
        t += rng.uniform(0.22, 0.5)
    return out


def tit(rng):
    """Two notes to and fro, like a small pump."""
    high, low, beat = rng.uniform(4300, 4800), rng.uniform(3200, 3500), rng.uniform(0.15, 0.18)
    count = int(rng.integers(3, 6))
    out = np.zeros(at(beat * 2 * count + 0.1))
    for k in range(2 * count):
        n = at(beat * (0.62 if k % 2 else 0.5))
        add(out, whistle(np.full(n, low if k % 2 else high) * (1 + 0.02 * np.linspace(1, -1, n)),
                         swell(n, 0.012, 0.04)), at(k * beat))
    return out


def blackbird(rng):
    """A slow fluted phrase that ends in a thin twitter."""
    out = np.zeros(at(2.6))
    t = 0.0
    for _ in range(int(rng.integers(4, 7))):
        n = at(rng.uniform(0.12, 0.3))
        u = np.linspace(0, 1, n)
        f = rng.uniform(1750, 2700) * (1 + rng.uniform(-0.13, 0.13) * u + 0.012 * np.sin(2 * np.pi * 24 * u * n / RATE))
        add(out, whistle(f, swell(n, 0.025, 0.06)), at(t), rng.uniform(0.6, 1))
        t += n / RATE + rng.uniform(0.0, 0.07)
    for _ in range(int(rng.integers(4, 8))):
        n = at(0.045)
        add(out, whistle(np.linspace(*rng.uniform(3800, 6200, 2), n), np.hanning(n)), at(t), 0.22)
        t += rng.uniform(0.05, 0.08)
    return out


def dove(rng):
    """Coo-cooo-coo, the afternoon itself."""
    out = np.zeros(at(2.4))
    base = rng.uniform(530, 570)
    for start, length, tone, loud in ((0, 0.3, 0.95, 0.7), (0.42, 0.62, 1.06, 1), (1.2, 0.34, 0.95, 0.75)):
        n = at(length)
        u = np.linspace(0, 1, n)
        add(out, whistle(base * tone * (1 + 0.035 * np.sin(np.pi * u)), swell(n, 0.07, 0.12)), at(start), loud)
    return np.tile(out, 2) if rng.random() < 0.6 else out


def club_afternoon(rng):
    """Birds in the pines, two courts away somebody plays, a terrace behind, a light wind."""
    n = whole_blocks(28)
    seconds = n / RATE
    gust = np.clip(1 + 0.2 * wander(rng, n, 0.3, around=True), 0.5, None)
    wind = circle_noise(rng, n, lambda f: 1 / (1 + (f / 260) ** 1.3) * (f > 45)) * gust[:, None]
    leaves = circle_noise(rng, n, lambda f: np.exp(-(np.log2(np.maximum(f, 1) / 3600)) ** 2 / 1.1))
    leaves *= (gust ** 2.5)[:, None]
    near, far = np.zeros((n, 2)), np.zeros((n, 2))
    for bird, count, loud in ((sparrow, 7, 0.30), (tit, 3, 0.24), (blackbird, 4, 0.34), (dove, 2, 0.30)):
        side = rng.uniform(-0.9, 0.9)
        for k in range(count):
            song = bird(rng)
            start = at((k + rng.uniform(0.1, 0.75)) * seconds / count)
            add(near, pan(song, np.clip(side + rng.uniform(-0.25, 0.25), -1, 1)), start, loud * rng.uniform(0.45, 1),
                around=True)
    t = 0.6
    while t < seconds - 3:                                      # rallies, and time to fetch the balls
        for k in range(int(rng.integers(4, 9))):
            if t > seconds - 1.5:
                break
            add(far, pan(racket(rng, rng.uniform(0.4, 0.75)), -0.55 if k % 2 else -0.2), at(t), 1.0, around=True)
            add(far, pan(bounce(rng, "clay"), -0.2 if k % 2 else -0.55), at(t + rng.uniform(0.72, 0.9)), 0.4,
                around=True)
            t += rng.uniform(1.25, 1.5)
        t += rng.uniform(2.5, 4)
    chat = np.zeros((n, 2))
    for side in (0.45, 0.55, 0.7, 0.8):
        add(chat, pan(talk(rng, seconds), side), int(rng.integers(n)), around=True)
    place = echoes(rng, 0.9, 4000, 0.03, 2)
    far = placed(band_around(far, 150, 2600), place, -2, around=True)
    chat = placed(band_around(chat, 200, 1900), place, 0, around=True)
    near = placed(near, echoes(rng, 0.7, 6000, 0.02, 2), -8, around=True)
    return 0.016 * wind + 0.0065 * leaves + 0.26 * near + 0.30 * far + 0.0085 * unit(chat)
