"""What every sound is built from. Times are seconds unless a name says ms; pitches are Hz."""
import numpy as np
from scipy import signal

RATE = 44100
NOTES = {name: semitone for semitone, names in enumerate("C C#,Db D D#,Eb E F F#,Gb G G#,Ab A A#,Bb B".split())
         for name in names.split(",")}


def at(seconds):
    return int(round(seconds * RATE))


def ms(n):
    return np.arange(n) * 1000 / RATE


def unit(x):
    """The same signal with an effective value of 1."""
    return x / max(1e-12, np.sqrt(np.mean(x ** 2)))


def band(x, low, high, order=2):
    """Keeps low to high; none on either side leaves that side open."""
    if low and high:
        return signal.sosfilt(signal.butter(order, (low, high), "band", fs=RATE, output="sos"), x, axis=0)
    return signal.sosfilt(signal.butter(order, low or high, "high" if low else "low", fs=RATE, output="sos"), x, axis=0)


def add(out, x, start, gain=1.0, around=False):
    """Mixes x into out from the sample `start`; past the end it is dropped or goes on at the beginning."""
    if around:
        np.add.at(out, (start + np.arange(len(x))) % len(out), gain * x)
        return
    x = x[:max(0, len(out) - start)]
    out[start:start + len(x)] += gain * x


def ring(n, modes, tight=0.0):
    """What a struck thing does by itself: modes of (pitch, strength, time constant in ms).  Struck hard it is
    `tight` at first: all pitches begin higher by that share and are down within 10 ms."""
    t = ms(n)
    turns = (t + tight * 4 * (1 - np.exp(-t / 4))) / 1000
    return sum(a * np.sin(2 * np.pi * f * turns) * np.exp(-t / tau) for f, a, tau in modes)


def pressed(x, soft, contact, release):
    """The ball arrives and, `contact` ms later, leaves again with a weaker kick; `soft` ms round off both."""
    kick = np.zeros(at(contact / 1000) + 1)
    kick[0], kick[-1] = 1, -release
    press = np.sin(np.pi * np.linspace(0, 1, at(soft / 1000) + 2))
    return np.convolve(np.convolve(x, kick), press / press.sum())[:len(x)]


def burst(rng, n, low, high, tau, rise=0.3):
    """Noise that comes within `rise` ms and dies away with the time constant `tau` ms."""
    t = ms(n)
    return unit(band(rng.standard_normal(n), low, high)) * np.exp(-t / tau) * np.minimum(1, t / rise)


def grains(rng, n, per_second, low, high, envelope):
    """Many small cracks, as of sand or dry leaves."""
    cracks = (rng.random(n) < per_second / RATE) * rng.exponential(1, n) * rng.choice((-1, 1), n)
    return unit(band(cracks, low, high)) * envelope


def swell(n, rise, fall, power=1.0):
    """Up within `rise` s, down within the last `fall` s, with round corners."""
    t = np.arange(n) / RATE
    up, down = np.clip(t / rise, 0, 1), np.clip((n / RATE - t) / fall, 0, 1)
    return (np.sin(np.pi / 2 * up) * np.sin(np.pi / 2 * down)) ** (2 * power)


def wander(rng, n, per_second, around=False):
    """A smooth random curve with about so many turns a second, mean 0, effective value 1."""
    knots = rng.standard_normal(max(4, int(n / RATE * per_second) + 3))
    if around:
        return unit(signal.resample(knots - knots.mean(), n))
    return np.interp(np.linspace(0, len(knots) - 1, n), np.arange(len(knots)), knots)


def echoes(rng, seconds, highs=4500.0, first=0.012, channels=1):
    """The answer of a place, without the direct sound, energy 1: sparse walls, then an even tail 60 dB down at the
    end."""
    n = at(seconds)
    t = np.arange(n) / RATE
    density = np.clip(0.03 + 2 * t / seconds, 0, 1)[:, None]
    ir = rng.standard_normal((n, channels)) * (rng.random((n, channels)) < density)
    ir *= (10 ** (-3 * t / seconds) * (t > first))[:, None]
    dull = band(ir, None, highs / 3, 1)
    ir = ir * np.exp(-4 * t / seconds)[:, None] + 0.6 * dull    # air and walls take the highs first
    ir = band(band(ir, None, highs, 1), 260, None)
    return ir / np.sqrt(np.sum(ir ** 2, axis=0))


def placed(x, room, wet, around=False):
    """x with its room; `wet` is the room's share in dB against x.  `around` keeps a loop a loop."""
    x2 = x if x.ndim == 2 else x[:, None]
    if around:
        folded = np.zeros((len(x2), room.shape[1]))
        for start in range(0, len(room), len(x2)):
            part = room[start:start + len(x2)]
            folded[:len(part)] += part
        tail = np.fft.irfft(np.fft.rfft(x2, axis=0) * np.fft.rfft(folded, axis=0), len(x2), axis=0)
        out = x2 + 10 ** (wet / 20) * tail
    else:
        tail = signal.fftconvolve(x2, room, axes=0)
        out = 10 ** (wet / 20) * tail
        out[:len(x2)] += x2
    return out[:, 0] if x.ndim == 1 and room.shape[1] == 1 else out


def pan(x, side):
    """side: -1 left to 1 right."""
    angle = (side + 1) * np.pi / 4
    return x[:, None] * np.array([np.cos(angle), np.sin(angle)])


def band_around(x, low, high):
    """As `band`, for a loop: filters a second turn, when the first has set the filter going."""
    return band(np.concatenate((x, x)), low, high)[len(x):]


def whole_blocks(seconds):
    """The nearest length in samples that holds only whole blocks of the codec, which then codes every turn of a loop
    alike."""
    return round(seconds * RATE / 2048) * 2048
