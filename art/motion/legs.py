"""Feet that stay where they are put, and the legs above them.

If a leg is too short, first the heel rises, then the hips sink in time for it. A foot that the hips have turned too
far from turns with them on its ball.
"""
import math
from dataclasses import dataclass, field
from typing import NamedTuple

import numpy as np
from mathutils import Matrix, Vector

from rig import FRONT, JOINT, SIDES, UP, sided

from . import capsules
from .geometry import RATE, Curve, clamp, ease, on_ground, padded, pitched, smoothed, swung, turned
from .script import Step

THIGH, SHIN = (JOINT["shin.L"] - JOINT["thigh.L"]).length, (JOINT["foot.L"] - JOINT["shin.L"]).length
REACH = (THIGH + SHIN) * .995               # a leg is never quite straight
HEEL = Vector((0, .185, -.028))             # from the ball of the foot
BALL_HEIGHT = JOINT["toe.L"].z
STEP_HEIGHT = Curve([(0, 0), (.36, 1), (.72, .50), (1, 0)])
OUTWARD = {".L": -1, ".R": 1}
TOE_OUT, MOST_TOE_IN, MOST_TOE_OUT = 9, 38, 62      # degrees against the hips
LOOSE_TOE = 16                              # the same, in or out, of a foot in the air
FARTHEST_BEHIND = .70                       # a foot leaves before the hips are further from it
FARTHEST_AHEAD = .30                        # and, left to itself, lands no further ahead of them
SHORTEST_STAND = .05
HALF_LANE, ROOM_BETWEEN_FEET = .14, .24
BOW_COST = .08                              # a metre of bow is as bad as so much of one leg in the other
BOWS = (.06, -.06, .12, -.12, .18, -.18, .25, -.25, .33, -.33)     # tried for a step that would brush the other leg


@dataclass
class Plant:
    """A step with everything settled."""
    step: Step
    place: np.ndarray                       # of the ball of the foot: right and forward of the clip's start
    yaw: float
    lift: float = math.inf
    bow: np.ndarray = field(default_factory=lambda: np.zeros(2))    # of the way here, around the other foot

    @property
    def land(self):
        return self.step.land


class FootState(NamedTuple):
    side: str
    ball: Vector
    yaw: float
    pitch: float                            # heel up
    down: bool

    def ankle(self, pitch=None):
        """Place of the ankle, turns of foot and toes."""
        pitch = self.pitch if pitch is None else pitch
        flat, ankle = turned(self.yaw), JOINT["foot" + self.side] - JOINT["toe" + self.side]
        foot = flat @ pitched(pitch)
        if pitch < 0:                       # the heel carries
            return self.ball + flat @ HEEL + foot @ (ankle - HEEL), foot, foot
        hanging = ease(0, .07, self.ball.z - BALL_HEIGHT)
        return self.ball + foot @ ankle, foot, flat @ pitched(pitch * .6 * hanging)

    def heel_for(self, hip):
        """By how much more the heel must rise for the leg to reach, or to come as near as it can."""
        pitch, span = self.pitch, (self.ankle()[0] - hip).length
        while self.down and 0 <= pitch < 72 and span > REACH:
            shorter = (self.ankle(pitch + .5)[0] - hip).length
            if shorter > span - .0002:
                break
            pitch, span = pitch + .5, shorter
        return pitch - self.pitch


class Foot:
    def __init__(self, side, take, script, trunk):
        self.side, self.take, self.script, self.trunk = side, take, script, trunk
        steps = [step for step in script.steps if step.side == side]
        self.plants = [self._plant(step, following) for step, following in zip(steps, steps[1:] + [None])]
        for plant, following in zip(self.plants, self.plants[1:]):
            plant.lift = self._lift(plant, following)

    def at(self, t):
        i = max([k for k, plant in enumerate(self.plants) if plant.land <= t], default=0)
        if t <= self.plants[i].lift:
            return self._planted(self.plants[i], t)
        return self._flying(*self.plants[i:i + 2], t)

    def leaving(self, t):
        """0 to 1 as the next step comes near."""
        return max([ease(p.lift - .24, p.lift - .08, t) for p in self.plants[:-1] if p.land <= t <= p.lift], default=0)

    def make_room_for(self, other):
        """Moves the plants that no script has placed outward until they are clear of the other foot."""
        for plant in self.plants:
            if plant.step.place is None:
                beside = [p.place for p in other.plants if p.land < plant.lift + .05 and plant.land < p.lift + .05]
                outward = swung((OUTWARD[self.side] * .01, 0), self.trunk.facing(plant.land))
                while any(np.linalg.norm(plant.place - place) < ROOM_BETWEEN_FEET for place in beside):
                    plant.place = plant.place + outward

    def _plant(self, step, following):
        if following:
            carrying = step.land + min(.3 * (following.land - step.land), .3)
        else:
            carrying = max(self.take.length, step.land)
        at = carrying if step.at is None else step.at
        facing, outward = self.trunk.facing(carrying), OUTWARD[self.side]
        if step.place is not None:
            place = self.take.root(at) + step.place
        else:
            place = self._under_hip(step, at, facing)
        return Plant(step, place, facing + outward * TOE_OUT if step.yaw is None else step.yaw)

    def _under_hip(self, step, at, facing):
        """Beside the way of the hips. On the move each foot keeps to a lane of its own, or the legs would meet."""
        start = self.trunk.seat(step.land)
        way, beside = self.trunk.seat(at) - start, swung((OUTWARD[self.side] * step.width, 0), facing)
        length = np.linalg.norm(way)
        if length > .08:
            across = swung(way / length, 90)
            aside = beside @ across
            beside += across * (math.copysign(max(abs(aside), HALF_LANE), step.lane or aside) - aside)
            way *= min(1, FARTHEST_AHEAD / length)
        return start + way + beside + swung((0, .07), facing) + swung((0, step.lead), self.take.heading)

    def _lift(self, plant, following):
        if following.step.air:
            return following.land - following.step.air
        pace, earliest = self.take.pace, max(plant.land + SHORTEST_STAND * self.take.pace, .01)
        way = np.linalg.norm(following.place - plant.place)
        at_ease, in_haste = (following.land - air * pace for air in (min(.17 + .12 * way, .36), .08 + .06 * way))
        # The foot pushes until the other one is down, if it can still be in time then.
        relieved = max(step.land for step in self.script.steps if step.side != self.side and step.land < following.land)
        lift = clamp(relieved, at_ease, in_haste)
        while lift > earliest and np.linalg.norm(plant.place - self.trunk.seat(lift)) > FARTHEST_BEHIND:
            lift -= .01
        return max(lift, earliest)

    def _planted(self, plant, t):
        step, yaw, heel = plant.step, plant.yaw, plant.step.heel
        if step.pivot is not None:
            turn = ease(-.10, .16, (t - self.take.contact) / self.take.pace)
            yaw, heel = yaw + (step.pivot - yaw) * turn, heel * turn
        pitch = heel + self.script.heels(t) + step.strike * (1 - ease(plant.land, plant.land + .09, t))
        if plant.lift < math.inf:
            roll = min(.16, (plant.lift - max(plant.land, -.06)) * .55) if plant.lift > 0 else .1
            pitch += max(step.off - pitch, 0) * ease(plant.lift - roll, plant.lift + roll * .15, t)
        yaw = self._within(yaw, t, MOST_TOE_IN, MOST_TOE_OUT)
        return FootState(self.side, on_ground(plant.place) + UP * BALL_HEIGHT, yaw, pitch, True)

    def _flying(self, plant, following, t):
        a, b = self._planted(plant, plant.lift), self._planted(following, following.land)
        u = (t - plant.lift) / (following.land - plant.lift)
        up = following.step.up if following.step.up is not None else min(.025 + .08 * (b.ball - a.ball).length, .15)
        kick = 12 + up * 150
        pitch = Curve([(0, a.pitch), (.30, max(kick, a.pitch)), (.78, max(min(8, kick * .2), b.pitch)), (1, b.pitch)])
        s = ease(following.step.trail, 1, u) * (1 - following.step.skim) + u * following.step.skim
        bow = on_ground(following.bow) * math.sin(math.pi * u) ** 2
        ball = a.ball.lerp(b.ball, s) + bow + UP * (up * STEP_HEIGHT(u ** (1 + 2 * following.step.trail))[0])
        yaw = a.yaw + (b.yaw - a.yaw) * s
        # A leg that is long in the air turns with the hips, or its knee would stand out to the side.
        free = ease(.04, .18, min(t - plant.lift, following.land - t) / self.take.pace)
        yaw += (self._within(yaw, t, LOOSE_TOE, LOOSE_TOE) - yaw) * free
        return FootState(self.side, ball, yaw, pitch(u ** (1 + 2 * following.step.trail))[0], False)

    def _within(self, yaw, t, toe_in, toe_out):
        """The nearest yaw that is turned no further against the hips."""
        outward, facing = OUTWARD[self.side], self.trunk.facing(t)
        return facing + outward * clamp((yaw - facing) * outward, -toe_in, toe_out)


class Legs:
    """Both legs of a clip. Making them lowers the trunk as far as they need."""

    def __init__(self, take, script, trunk):
        self.trunk = trunk
        self.feet = [Foot(side, take, script, trunk) for side in SIDES]
        pairs = list(zip(self.feet, reversed(self.feet)))
        for foot, other in pairs:
            foot.make_room_for(other)
        for foot, other in pairs * 2:       # twice, since each foot's bows are in the other's way
            for plant, following in zip(foot.plants, foot.plants[1:]):
                self._keep_clear(foot, other, plant, following)
        trunk.lowered = _in_time([self._sinking(t) for t in take.times], 3, take.loop)
        self.heels = [_in_time([foot.at(t).heel_for(trunk.hip(foot.side, t)) for t in take.times], 2, take.loop)
                      for foot in self.feet]

    def planted(self, t):
        return tuple(foot.at(t).down for foot in self.feet)

    def turns(self, n):
        """The turns of the legs' bones in a sample, against the court."""
        for foot, heel in zip(self.feet, self.heels):
            yield from self._leg(foot, n / RATE, heel[n])[1].items()

    def _leg(self, foot, t, heel=0):
        """Places and turns of a leg's four bones, with the heel so much higher."""
        side, state = foot.side, foot.at(t)
        hip, hips = self.trunk.hip(side, t), self.trunk.at(t)[1]["hips"]
        ankle, sole, toes = state.ankle(state.pitch + heel)
        way = (ankle - hip) * min(1, REACH / (ankle - hip).length)
        knee = turned(state.yaw) @ FRONT + hips @ (FRONT * .45 + sided(Vector((.16, 0, 0)), side))
        bones = [bone + side for bone in ("thigh", "shin", "foot", "toe")]
        turns = dict(zip(bones, (*_bent_leg(side, way, knee), sole, toes)))
        places = {bones[0]: hip}
        for parent, bone in zip(bones, bones[1:]):
            places[bone] = places[parent] + turns[parent] @ (JOINT[bone] - JOINT[parent])
        return places, turns

    def _keep_clear(self, foot, other, plant, following):
        """Bows a step just enough to get one leg past the other."""
        way = following.place - plant.place
        if np.linalg.norm(way) < .1:
            return
        moments = np.linspace(plant.lift, following.land, 11)[1:-1]
        others = [capsules.leg(other.side, self._leg(other, t)[0]).values() for t in moments]

        def brushing(bow):
            following.bow = swung(way / np.linalg.norm(way), 90) * bow
            depths = (max(a.depth_in(b) for a in capsules.leg(foot.side, self._leg(foot, t)[0]).values() for b in parts)
                      for t, parts in zip(moments, others))
            return sum(max(depth, 0) for depth in depths) + BOW_COST * abs(bow)

        best, least = 0, brushing(0)
        for bow in BOWS:
            if BOW_COST * abs(bow) < least and (cost := brushing(bow)) < least:
                best, least = bow, cost
        following.bow = swung(way / np.linalg.norm(way), 90) * best

    def _sinking(self, t):
        """How much the hips must sink for the planted legs to reach."""
        worst = 0
        for foot in self.feet:
            state = foot.at(t)
            if state.down:
                hip = self.trunk.hip(foot.side, t)
                before_hip = (state.ball - hip).dot(turned(state.yaw) @ FRONT)
                heel = max(42 * ease(.02, -.30, before_hip), 58 * foot.leaving(t))
                way = state.ankle(max(state.pitch, heel) if state.pitch >= 0 else None)[0] - hip
                worst = max(worst, -way.z - math.sqrt(max(REACH ** 2 - way.xy.length_squared, .05)))
        return worst


def _in_time(needs, margin, loop):
    """A smooth curve that is nowhere below what the samples need."""
    around = padded(np.array(needs), margin, loop)
    return smoothed(np.array([around[n:n + 2 * margin + 1].max() for n in range(len(needs))]), margin, loop)


def _bent_leg(side, way, knee):
    """Turns of thigh and shin that span `way` from the hip to the ankle, with the knee towards `knee`."""
    def basis(down, front):
        z = -down.normalized()
        y = -(front - z * front.dot(z)).normalized()
        return Matrix((y.cross(z), y, z)).transposed().to_quaternion()

    span, way = clamp(way.length, .22, (THIGH + SHIN) * .9995), way.normalized()
    # The hinge stays level with the knee's way: a heel kicked up behind must not turn the leg round.
    hinge = (-UP).cross(knee).normalized()
    hinge = (hinge - way * hinge.dot(way)).normalized().lerp(way.cross(knee).normalized(), ease(-.3, -.7, way.z))
    out = hinge.normalized().cross(way)
    cosine = (THIGH ** 2 + span * span - SHIN ** 2) / (2 * THIGH * span)
    thigh = way * cosine + out * math.sqrt(max(0, 1 - cosine * cosine))
    shin = way * span - thigh * THIGH
    at_rest = [JOINT[b + side] - JOINT[a + side] for a, b in (("thigh", "shin"), ("shin", "foot"))]
    return [basis(bone, hinge.cross(bone)) @ basis(rest, FRONT).inverted()
            for bone, rest in zip((thigh, shin), at_rest)]
