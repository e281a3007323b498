"""Axes, turns and curves.

Poses and steps speak in the character's own directions: right, up, forward (to the net), or right and forward on the
ground; metres and degrees. The skeleton lives in Blender's axes, where the figure faces -y and has its left at +x.
`figure` and `court` convert.
"""
import math

import numpy as np
from mathutils import Quaternion, Vector

from rig import FRONT, LEFT, UP

RATE = 50       # samples per clip second


def figure(v):
    return Vector((-v[0], -v[2], v[1]))


def court(v):
    return np.array((-v[0], v[2], -v[1]))


def on_ground(place):
    """A place on the ground (right, forward) in the figure's axes."""
    return Vector((-place[0], -place[1], 0))


def swung(place, yaw):
    """A place on the ground, turned to the right about the origin."""
    s, c = math.sin(math.radians(yaw)), math.cos(math.radians(yaw))
    return np.array((place[0] * c + place[1] * s, place[1] * c - place[0] * s))


def turned(yaw):
    return Quaternion(UP, -math.radians(yaw))


def pitched(angle):
    return Quaternion(LEFT, math.radians(angle))


def attitude(turn, lean, tilt):
    """Turned to the right, leaning forward, tipped to the right."""
    return turned(turn) @ pitched(lean) @ Quaternion(FRONT, math.radians(tilt))


def yaw_of(turn):
    front = turn @ FRONT
    return math.degrees(math.atan2(-front.x, -front.y))


def degrees_between(a, b):
    return math.degrees(2 * math.acos(min(abs(a.dot(b)), 1)))


def nlerp(a, b, share):
    return (a * (1 - share) + (b if a.dot(b) >= 0 else -b) * share).normalized()


def clamp(x, low, high):
    return min(max(x, low), high)


def ease(a, b, x):
    """0 at a, 1 at b, with soft ends; a may lie above b."""
    t = clamp((x - a) / (b - a), 0, 1)
    return t * t * (3 - 2 * t)


def smoothed(values, radius, loop):
    """A weighted mean over the neighbouring samples. In a loop the last sample repeats the first."""
    kernel = np.hanning(2 * radius + 3)[1:-1]
    return np.convolve(padded(values, radius, loop), kernel / kernel.sum(), "valid")


def padded(values, margin, loop):
    if loop:
        return np.concatenate([values[-margin - 1:-1], values, values[1:margin + 1]])
    return np.pad(values, margin, "edge")


def least_squares(errors, state, moved, size, rounds):
    """Damped descent on the squared `errors(state)`; `moved(state, change)` applies a change of `size` numbers.
    Returns what is left of the error, and the state."""
    nudge, damping = 1e-4, 1e-2
    now = errors(state)
    for _ in range(rounds):
        slopes = np.stack([(errors(moved(state, change)) - now) / nudge for change in np.eye(size) * nudge], 1)
        normal, gradient = slopes.T @ slopes, slopes.T @ now
        for _ in range(6):
            tried = moved(state, -np.linalg.solve(normal + damping * np.diag(np.diag(normal) + 1e-3), gradient))
            then = errors(tried)
            if then @ then < now @ now:
                break
            damping *= 5
        else:
            break
        gain = now @ now - then @ then
        state, now, damping = tried, then, damping * .3
        if gain < 1e-7:
            break
    return now @ now, state


class Curve:
    """Smooth through its keys and never beyond them. With a period it closes on itself; with open ends it neither
    starts nor stops at rest."""

    def __init__(self, keys, period=None, open_ends=False):
        keys = sorted(keys, key=lambda key: key[0])
        if period:
            keys = [(t + n * period, value) for n in (-2, -1, 0, 1, 2) for t, value in keys]
        self.times = np.array([t for t, _ in keys], float)
        self.values = np.array([np.atleast_1d(value) for _, value in keys], float)
        self.slopes = np.zeros_like(self.values)
        spans = np.diff(self.times)[:, None]
        if np.any(spans <= 0):
            raise ValueError(f"two keys at one time: {self.times}")
        if len(keys) > 2:
            rises = np.diff(self.values, axis=0) / spans
            before, after = rises[:-1], rises[1:]
            mean = (spans[:-1] * after + spans[1:] * before) / (spans[:-1] + spans[1:])
            cap = 3 * np.minimum(abs(before), abs(after))
            self.slopes[1:-1] = np.where(before * after > 0, np.clip(mean, -cap, cap), 0)
            if open_ends:
                self.slopes[0], self.slopes[-1] = rises[0], rises[-1]

    def __call__(self, t):
        if len(self.times) == 1:
            return self.values[0]
        t = clamp(t, self.times[0], self.times[-1])
        i = min(int(np.searchsorted(self.times, t, "right")) - 1, len(self.times) - 2)
        span = self.times[i + 1] - self.times[i]
        u = (t - self.times[i]) / span
        s = u * u * (3 - 2 * u)
        bulge = span * u * (1 - u) * ((1 - u) * self.slopes[i] - u * self.slopes[i + 1])
        return self.values[i] * (1 - s) + self.values[i + 1] * s + bulge
