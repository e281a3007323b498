"""Hips, spine, chest and head of a clip."""
import math

import numpy as np

from rig import FRONT, JOINT, UP

from .geometry import Curve, attitude, clamp, ease, figure, nlerp, on_ground, smoothed, yaw_of


class Trunk:
    """Smooth curves through the keys. They run ahead of the arms', so that a swing starts from the ground.
    Places are in the figure's axes, from where the clip starts."""

    def __init__(self, take, script):
        self.take, self.script = take, script
        self.curves = [self._curve(field, lead) for field, lead in (("hips", 1), ("sit", 1), ("chest", .5))]
        self.lowered = np.zeros(len(take.times))        # what the legs ask for besides, per sample

    def facing(self, t):
        """Yaw of the hips; it may pass 180."""
        return self._values(t)[0][0]

    def seat(self, t):
        """Where the hips are over the ground: right and forward."""
        return self.take.root(t) + self._values(t)[1][:2]

    def at(self, t):
        """Place of the hips; turns of hips, spine and chest."""
        hips, sit, chest = self._values(t)
        lowered = np.interp(t, self.take.times, self.lowered)
        place = on_ground(self.take.root(t) + sit[:2]) + UP * (JOINT["hips"].z - sit[2] - lowered)
        low, high = attitude(*hips), attitude(*chest)
        return place, {"hips": low, "spine": nlerp(low, high, .45), "chest": high}

    def hip(self, side, t):
        place, turns = self.at(t)
        return place + turns["hips"] @ (JOINT["thigh" + side] - JOINT["hips"])

    def chest(self, t):
        """Its place and turn."""
        place, turns = self.at(t)
        place += turns["hips"] @ (JOINT["spine"] - JOINT["hips"]) + turns["spine"] @ (JOINT["chest"] - JOINT["spine"])
        return place, turns["chest"]

    def _values(self, t):
        return self.script.sway(t) + [curve(t) for curve in self.curves]

    def _curve(self, field, lead):
        ahead = 0 if self.take.loop else self.script.chain * lead
        keys = [(max(t - ahead, t / 2), getattr(key, field)) for t, key in self.script.keys if getattr(key, field)]
        return Curve(keys or [(0, (0, 0, 0))], self.take.length if self.take.loop else None)


class Head:
    """Follows the eyes, with some weight."""
    FARTHEST_ASIDE = 82

    def __init__(self, take, script, trunk):
        self.take, self.trunk = take, trunk
        self.look = script.look or self._over_the_net
        yaws, pitches = np.array([self._gaze(t) for t in take.times]).T
        self.yaws = smoothed(np.degrees(np.unwrap(np.radians(yaws))), 4, take.loop)
        self.pitches = smoothed(pitches, 4, take.loop)

    def turns(self, n, chest):
        stoop = math.degrees(math.asin(-(chest @ FRONT).z))
        look = attitude(self.yaws[n], clamp(self.pitches[n], -60, max(42, stoop * 1.5)) * .85, 0)
        return {"neck": nlerp(chest, look, .45), "head": nlerp(chest, look, .94)}

    def _over_the_net(self, t):
        right, forward = self.take.root(t)
        return right, 1.2, forward + 11

    def _gaze(self, t):
        at, turn = self.trunk.chest(t)
        way = figure(self.look(t)) - at - turn @ (JOINT["head"] - JOINT["chest"]) - UP * .10
        shoulders = yaw_of(turn)
        aside = (math.degrees(math.atan2(-way.x, -way.y)) - shoulders + 180) % 360 - 180
        aside *= 1 - ease(120, 165, abs(aside))         # nobody looks straight behind himself
        pitch = math.degrees(math.atan2(-way.z, way.xy.length))
        return shoulders + clamp(aside, -self.FARTHEST_ASIDE, self.FARTHEST_ASIDE), pitch
