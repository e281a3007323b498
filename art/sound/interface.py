"""The interface has one instrument: a small wooden bar struck with felt. Up is open and yes, down is close."""
import numpy as np

from signals import NOTES, RATE, add, at, burst, echoes, ms, placed, ring, swell


def pitch(name):
    """G4 -> 392 Hz.  The interface keeps to G A B D E, so that it never quarrels with the menu's theme."""
    return 440 * 2 ** ((NOTES[name[:-1]] + 12 * int(name[-1]) - 57) / 12)


def bar(name, length=0.25, bright=0.5):
    """One wooden bar over its tube; overtones as a marimba has them."""
    f = pitch(name)
    n = at(min(1.6, 5 * length))
    tau = 1000 * length * (440 / f) ** 0.35
    modes = [(f, 1, tau), (f * 1.0025, 0.35, tau * 1.2), (f * 2, 0.10, tau * 0.5),
             (f * 3.98, 0.34 * bright, tau * 0.17), (f * 9.6, 0.12 * bright, tau * 0.05)]
    x = ring(n, [m for m in modes if m[0] < 12000])
    felt = burst(np.random.default_rng(int(f)), n, 250, 1100, 3.5, 0.8)
    return (x + 0.16 * felt) * np.minimum(1, ms(n) / 1.2) * swell(n, 0.0005, 0.25 * n / RATE)


def phrase(*notes, room=-17.0):
    """Bars one after the other: (start, note, strength, length, brightness)."""
    out = np.zeros(max(at(s) + at(min(1.6, 5 * length)) for s, _, _, length, _ in notes))
    for start, name, loud, length, bright in notes:
        add(out, bar(name, length, bright), at(start), loud)
    return placed(out, echoes(np.random.default_rng(7), 0.35, 5000, 0.006), room)


def shine(names, seconds, loud):
    """A soft chord of sines that opens behind the bars."""
    t = np.arange(at(seconds)) / RATE
    chord = sum(np.sin(2 * np.pi * pitch(p) * t) / (k + 1) ** 0.5 for k, p in enumerate(names))
    return chord * swell(len(t), 0.3 * seconds, 0.6 * seconds) * loud


def clink(rng):
    """Two small coins touch."""
    n = at(0.22)
    f = rng.uniform(3300, 3700)
    x = ring(n, [(f, 1, 34), (f * 1.47, 0.6, 26), (f * 2.09, 0.35, 15)]) * np.minimum(1, ms(n) / 0.6)
    again = np.zeros(n)
    add(again, x * 0.6, at(0.047))
    return (x + again) * 0.2 * swell(n, 0.0005, 0.08)


def both(*parts):
    """(start, samples) together."""
    out = np.zeros(max(at(s) + len(x) for s, x in parts))
    for start, x in parts:
        add(out, x, at(start))
    return out


INTERFACE = {
    "press": lambda r: phrase((0, "D5", 1, 0.035, 0.5)),
    "release": lambda r: phrase((0, "G5", 0.8, 0.03, 0.35)),
    "tab": lambda r: phrase((0, "B4", 0.7, 0.04, 0.4), (0.045, "D5", 1, 0.05, 0.4)),
    "open": lambda r: phrase((0, "D5", 0.7, 0.07, 0.4), (0.06, "G5", 1, 0.10, 0.4)),
    "close": lambda r: phrase((0, "G5", 0.8, 0.06, 0.3), (0.06, "D5", 1, 0.08, 0.3)),
    "coin": lambda r: both((0, clink(r)), (0.012, phrase((0, "D6", 0.7, 0.10, 0.3)))),
    "reward": lambda r: phrase(*[(0.085 * k, p, 0.5 + 0.1 * k, 0.12 + 0.04 * k, 0.45)
                                 for k, p in enumerate("D4 G4 B4 D5 E5 G5".split())]),
    "level-up": lambda r: both(
        (0, phrase((0, "G4", 0.8, 0.15, 0.4), (0.12, "B4", 0.8, 0.15, 0.4), (0.24, "E5", 0.9, 0.15, 0.4),
                   (0.42, "D5", 0.8, 0.4, 0.5),
                   (0.435, "G5", 1, 0.45, 0.5), (0.45, "B5", 0.6, 0.4, 0.4), (0.42, "G3", 0.55, 0.3, 0.2))),
        (0.36, shine(["G4", "B4", "D5", "A5"], 1.5, 0.10))),
    "tick": lambda r: phrase((0, "B5", 1, 0.012, 0.25), room=-24),
    "notification": lambda r: phrase((0, "E5", 0.8, 0.2, 0.35), (0.15, "B5", 0.9, 0.3, 0.3)),
}
