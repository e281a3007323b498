"""The body, roughly, to tell when one part is inside another."""
from typing import NamedTuple

from mathutils import Vector
from mathutils.geometry import intersect_point_line

from rig import SIDES, UP

from .geometry import clamp
from .track import CENTRE, Grip


class Capsule(NamedTuple):
    start: Vector
    end: Vector
    radius: float

    def nearest(self, point):
        return self.start.lerp(self.end, clamp(intersect_point_line(point, self.start, self.end)[1], 0, 1))

    def depth_in(self, other):
        """Negative if they are apart."""
        mine = self.start.lerp(self.end, .5)
        for _ in range(3):
            theirs = other.nearest(mine)
            mine = self.nearest(theirs)
        return self.radius + other.radius - (mine - theirs).length


def leg(side, at):
    """at: places of the bones. The thighs' upper halves touch in any stance and are left out."""
    hip, knee, ankle, ball = (at[bone + side] for bone in ("thigh", "shin", "foot", "toe"))
    return {"thigh" + side: Capsule(hip.lerp(knee, .45), knee, .06), "shin" + side: Capsule(knee, ankle, .045),
            "foot" + side: Capsule(ankle, ankle.lerp(ball, 1.3), .045)}


def body(at, turn):
    grip, up = Grip.of(".R", at["hand.R"], turn["hand.R"]), turn["head"] @ UP
    parts = {"trunk": Capsule(at["hips"], at["chest"].lerp(at["neck"], .55), .115),
             "head": Capsule(at["head"] + up * .07, at["head"] + up * .13, .095),
             "racket": Capsule(grip.fist, grip.ahead(CENTRE + .14), .03)}
    for side in SIDES:
        parts |= leg(side, at) | {"forearm" + side: Capsule(at["forearm" + side], at["hand" + side], .035)}
    return parts
