"""Reads `motion.json`: which tracks the game asks for, and how it moves the root under each of them."""
import json
import math
from dataclasses import dataclass
from pathlib import Path

import numpy as np

from .geometry import RATE, clamp, ease, swung

FOLDER = Path(__file__).resolve().parents[2] / "assets" / "animation"

EASINGS = {
    "linear": lambda u: u,
    "smooth": lambda u: u * u * (3 - 2 * u),
    "brake": lambda u: 1 - (1 - u) ** 2,
    "push": lambda u: u ** 1.5,
}
#: The children of a steered state: the end of the track's name, and the way in degrees to the right of the net.
SECTORS = (("0", 0), ("1", 45), ("2", 90), ("3", 135), ("4", 180), ("4b", -180), ("5", -135), ("6", -90), ("7", -45))


@dataclass
class Take:
    """One track that the game asks for. Times are clip seconds."""
    state: str                  # key of its row
    child: str                  # what follows the @ in its name: a sector, a pose's number, a variant
    row: dict                   # with what its sector changes
    heading: float = 0          # of its sector

    @property
    def name(self):
        return f"{self.state}@{self.child}" if self.child else self.state

    @property
    def length(self):
        return self.row["length"]

    @property
    def loop(self):
        return self.row.get("loop", False)

    @property
    def pace(self):
        """Clip seconds in a real one."""
        return self.row.get("speed", 1)

    @property
    def times(self):
        return [n / RATE for n in range(math.ceil(self.length * RATE - 1e-6) + 1)]

    @property
    def contact(self):
        """When the racket meets the ball; None if it never does."""
        return self.row["stroke"]["contact"] * self.pace if "stroke" in self.row else None

    @property
    def strike_point(self):
        """Racket centre at contact against the root: right, up, forward."""
        stroke = self.row["stroke"]
        return np.insert(np.array(stroke["reach"], float), 1, stroke["height"])

    def event(self, name):
        return self.row["events"][name]

    def root(self, t):
        """Where the game has carried the root: right and forward of its start, by the way it faced then."""
        if "run" in self.row:
            return self._run_velocity() * t
        way = np.zeros(2)
        for start, end, right, forward, easing in self.row.get("root", ()):
            way += np.array((right, forward)) * EASINGS[easing](clamp((t - start) / (end - start), 0, 1))
        if "steer" in self.row and "sectors" not in self.row:
            way = swung(way, self.heading) * (self.row.get("sideways", 1) if 60 <= abs(self.heading) <= 120 else 1)
        return way + (self._extra_way(t), 0)

    def yaw(self, t):
        """How far the game has turned the root to the right."""
        return self.heading * ease(0, self.row["turn"], t) if "turn" in self.row else 0

    def _run_velocity(self):
        forward, side, back = self.row["run"]
        way = swung((0, 1), self.heading)
        return way / math.hypot(way[0] / side, way[1] / (forward if way[1] >= 0 else back))

    def _extra_way(self, t):
        """What the game adds to the widest lunges: a velocity to the side times a curve of the state."""
        velocity = self.row.get("stroke", {}).get("extraVelocity")
        if not velocity:
            return 0
        shares, amounts = np.array(self.row["curves"]["AdditionalRootmotion"]).T
        moments = np.append(shares[shares * self.length < t] * self.length, t)
        heights = np.interp(moments, shares * self.length, amounts)
        return velocity * np.sum(np.diff(moments) * (heights[1:] + heights[:-1]) / 2)


def load(name):
    return json.loads((FOLDER / name).read_text())


def takes(motion):
    """Every track of the base layer."""
    for state, row in motion["states"].items():
        if "same" in row or "select" in row or "track" in row:
            continue
        if "poses" in row:
            yield from (Take(state, str(n), row) for n in range(row["poses"]["count"]))
        elif "steer" in row:
            yield from _steered(state, row)
        else:
            yield Take(state, "", row)
        if "variant" in row:
            yield Take(state, row["variant"]["track"].partition("@")[2], row)


def neighbours(takes):
    """The pairs of directions that the game mixes."""
    steered = {(take.state, take.heading): take for take in takes
               if "steer" in take.row and not take.row.get("nearest")}
    for (state, heading), take in steered.items():
        if heading == 180 and take.row.get("split"):
            continue
        if following := steered.get((state, -135 if heading == 180 else heading + 45)):
            yield take, following


def _steered(state, row):
    sectors = [sector for sector in SECTORS if row.get("split") or sector[0] != "4b"]
    for (child, heading), own in zip(sectors, row.get("sectors", [{}] * len(sectors)), strict=True):
        if "track" not in own:
            yield Take(state, child, row | own, heading)
