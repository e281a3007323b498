"""From samples to a file: loudness, the ends of a sound, the seam of a loop."""
import os
import subprocess

import numpy as np
from scipy import signal

from signals import RATE, at


def ear(x):
    """The weighting of ITU-R BS.1770: highs a little up, rumble away."""
    for kind, f, q, gain in (("shelf", 1681.9745, 0.7071752, 3.9998439), ("high", 38.1354709, 0.5003270, 0)):
        k, a = np.tan(np.pi * f / RATE), 10 ** (gain / 20)
        below = [1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k]
        mid = a ** 0.4996668
        above = [a + mid * k / q + k * k, 2 * (k * k - a), a - mid * k / q + k * k] if kind == "shelf" else [1, -2, 1]
        x = signal.lfilter(np.array(above) / below[0], np.array(below) / below[0], x, axis=0)
    return x


def loudness(x, whole=False):
    """LUFS of the loudest 0.4 s, or of the whole with the quiet blocks left out.  One channel counts as played in the
    middle."""
    x = x if x.ndim == 2 else np.stack((x, x), axis=1) * np.sqrt(0.5)
    size, hop = at(0.4), at(0.1)
    power = np.sum(ear(np.concatenate((x, np.zeros((at(0.4), x.shape[1]))))) ** 2, axis=1)
    total = np.concatenate(([0], np.cumsum(power)))
    starts = np.arange(0, max(1, len(power) - size), hop)
    blocks = (total[np.minimum(starts + size, len(power))] - total[starts]) / size + 1e-15
    if not whole:
        return -0.691 + 10 * np.log10(blocks.max())
    loud = blocks[blocks > 10 ** ((-70 + 0.691) / 10)]
    return -0.691 + 10 * np.log10(loud[loud > loud.mean() / 10].mean())


def limited(x, ceiling=0.84):
    """Rounds off what would rise above the ceiling and leaves the rest alone."""
    knee = 0.7 * ceiling
    over = np.abs(x) > knee
    out = x.copy()
    out[over] = np.sign(x[over]) * (knee + (ceiling - knee) * np.tanh((np.abs(x[over]) - knee) / (ceiling - knee)))
    return out


LOOP_LEAD = 0.5     # a loop fades in over this first part, and jumps back to its end


def looped(x):
    """x runs in a circle.  The file holds a lead-in, the circle, and a little more, so that both sides of the seam
    are coded alike."""
    lead, rest = at(LOOP_LEAD), 4096
    out = np.concatenate((x, x[:lead + rest]))
    out[:lead] *= (np.sin(np.pi / 2 * np.linspace(0, 1, lead)) ** 2)[:, None]
    return out, [lead, lead + len(x)]


def trimmed(x):
    """Two ms of silence ahead, the end where nothing is heard any more, and true zeros on both sides."""
    heard = np.flatnonzero(np.abs(x) > np.abs(x).max() * 10 ** (-62 / 20))
    x = x[:heard[-1] + 1].copy()
    fade = min(len(x) // 4, at(0.02))
    x[-fade:] *= np.cos(np.pi / 2 * np.linspace(0, 1, fade)) ** 2
    return np.concatenate((np.zeros(at(0.002)), x, np.zeros(64)))


def write(path, x, quality):
    """Ogg Vorbis.  Gives back what a player will hear."""
    os.makedirs(os.path.dirname(path), exist_ok=True)
    raw = ["-t", "f32", "-r", str(RATE), "-c", str(1 if x.ndim == 1 else x.shape[1])]
    subprocess.run(["sox", "-R", "-D", *raw, "-", "-C", str(quality), path], input=x.astype("<f4").tobytes(),
                   check=True)
    heard = subprocess.run(["sox", path, "-t", "f32", "-"], check=True, capture_output=True).stdout
    return np.frombuffer(heard, "<f4").astype(float).reshape(x.shape)
