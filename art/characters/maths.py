"""Small helpers of geometry.  Axes are Blender's: x to the figure's left, -y forward, z up; metres."""
import math

import numpy as np

TAU = 2 * math.pi
LEFT, RIGHT = 1, -1     # a side is the sign of x
SIDES = (LEFT, RIGHT)


def smooth(low, high, x):
    """0 at `low` and before, 1 at `high` and beyond, eased between."""
    t = np.clip((x - low) / (high - low), 0.0, 1.0)
    return t * t * (3 - 2 * t)


def mix(a, b, t):
    return a + (b - a) * t


def bell(x, reach):
    """1 at zero, falling off over `reach`."""
    return np.exp(-(x / reach) ** 2)


def unit(v):
    v = np.asarray(v, float)
    return v / np.linalg.norm(v)


def mirrored(point, side):
    """Everything is described on the left side."""
    return np.asarray(point, float) * (side, 1, 1)


def cos_sin(degrees):
    return math.cos(math.radians(degrees)), math.sin(math.radians(degrees))


def circle(count):
    """Cosine and sine of `count` equal parts of a turn."""
    return [cos_sin(k * 360 / count) for k in range(count)]


def squared_off(x, power):
    """Pushes a coordinate of a circle towards a square for powers below 1."""
    return math.copysign(abs(x) ** power, x)


def row_at(table, key):
    """A table's row interpolated at any value of its first column."""
    rows = sorted(table)
    keys = [row[0] for row in rows]
    return tuple(float(np.interp(key, keys, column)) for column in zip(*rows))


def spline(points, segments):
    """Catmull-Rom curve through the points."""
    p = [np.asarray(q, float) for q in points]
    p = [2 * p[0] - p[1]] + p + [2 * p[-1] - p[-2]]
    curve = []
    for u in np.linspace(0, len(p) - 3, segments + 1):
        i = min(int(u), len(p) - 4)
        t = u - i
        a, b, c, d = p[i:i + 4]
        curve.append(b + .5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))))
    return curve


def direction(turn, height):
    """Unit vector by degrees: turned from straight ahead to the left, and raised."""
    turn, height = math.radians(turn), math.radians(height)
    return np.array([math.sin(turn) * math.cos(height), -math.cos(turn) * math.cos(height), math.sin(height)])


def angles(vector):
    """The inverse of `direction`."""
    x, y, z = unit(vector)
    return math.degrees(math.atan2(x, -y)), math.degrees(math.asin(np.clip(z, -1, 1)))


def from_front(turn):
    """How far a turn in degrees is from straight ahead, 0 to 180."""
    return abs((turn + 180) % 360 - 180)
