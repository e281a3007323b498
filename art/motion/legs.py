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

from .geometry import Curve, clamp, ease, on_ground, padded, pitched, smoothed, swung, turned
from .script import Step

THIGH, SHIN = (JOINT["shin.L"] - JOINT["thigh.L"]).length, (JOINT["foot.L"] - JOINT["shin.L"]).length
REACH = (THIGH + SHIN) * .988               # a leg is never quite straight
HEEL = Vector((0, .185, -.028))             # from the ball of the foot
BALL_HEIGHT = JOINT["toe.L"].z
STEP_HEIGHT = Curve([(0, 0), (.36, 1), (.72, .50), (1, 0)])
OUTWARD = {".L": -1, ".R": 1}
TOE_OUT, MOST_TOE_IN, MOST_TOE_OUT = 9, 38, 62      # degrees against the hips
FARTHEST_BEHIND = .70                       # a foot leaves before the hips are further from it
SHORTEST_STAND = .05
ROOM_BETWEEN_FEET = .17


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
        """The pitch with the least lift of the heel that lets the leg reach."""
        def too_far(pitch):
            return (self.ankle(pitch)[0] - hip).length > REACH

        if self.pitch < 0 or not too_far(self.pitch):
            return self.pitch
        low, high = self.pitch, 75
        for _ in range(12):
            middle = (low + high) / 2
            low, high = (middle, high) if too_far(middle) else (low, middle)
        return high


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

    def flight(self, t):
        """When a foot in the air left the ground, and when it lands."""
        return max(p.lift for p in self.plants if p.lift <= t), min(p.land for p in self.plants if p.land > t)

    def leaving(self, t):
        """0 to 1 as the next step comes near."""
        return max([ease(p.lift - .24, p.lift - .08, t) for p in self.plants[:-1] if p.land <= t <= p.lift], default=0)

    def keep_clear_of(self, other):
        """Bows every step that would brush the other foot: to its own side, or across in front."""
        for plant, following in zip(self.plants, self.plants[1:]):
            way = following.place - plant.place
            if np.linalg.norm(way) < .2:
                continue
            across = swung(way / np.linalg.norm(way), 90)
            facing = self.trunk.facing((plant.lift + following.land) / 2)
            if across @ swung((OUTWARD[self.side], .8), facing) < 0:
                across = -across
            needed = 0
            for u in np.linspace(.25, .75, 11):
                t = plant.lift + (following.land - plant.lift) * u
                gap = -np.array((self.at(t).ball - other.at(t).ball).xy)
                if np.linalg.norm(gap) < ROOM_BETWEEN_FEET * 1.4 and gap @ across > -ROOM_BETWEEN_FEET * .7:
                    needed = max(needed, ROOM_BETWEEN_FEET - gap @ across)
            following.bow = across * min(needed, .22)

    def _plant(self, step, following):
        carrying = step.land + min(.3 * (following.land - step.land), .3) if following else max(self.take.length, step.land)
        at = carrying if step.at is None else step.at
        facing, outward = self.trunk.facing(carrying), OUTWARD[self.side]
        if step.place is not None:
            place = self.take.root(at) + step.place
        else:
            place = self.trunk.seat(at) + swung((outward * step.width, .07), facing) + swung((0, step.lead), self.take.heading)
        return Plant(step, place, facing + outward * TOE_OUT if step.yaw is None else step.yaw)

    def _lift(self, plant, following):
        if following.step.air:
            return following.land - following.step.air
        pace, earliest = self.take.pace, max(plant.land + SHORTEST_STAND * self.take.pace, .01)
        lift = following.land - min(.17 + .12 * np.linalg.norm(following.place - plant.place), .36) * pace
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
        outward, facing = OUTWARD[self.side], self.trunk.facing(t)
        yaw = facing + outward * clamp((yaw - facing) * outward, -MOST_TOE_IN, MOST_TOE_OUT)
        return FootState(self.side, on_ground(plant.place) + UP * BALL_HEIGHT, yaw, pitch, True)

    def _flying(self, plant, following, t):
        a, b = self._planted(plant, plant.lift), self._planted(following, following.land)
        u = (t - plant.lift) / (following.land - plant.lift)
        up = following.step.up if following.step.up is not None else min(.025 + .08 * (b.ball - a.ball).length, .15)
        kick = 12 + up * 150
        pitch = Curve([(0, a.pitch), (.30, max(kick, a.pitch)), (.78, max(min(8, kick * .2), b.pitch)), (1, b.pitch)])
        s = ease(0, 1, u)
        bow = on_ground(following.bow) * math.sin(math.pi * u) ** 2
        ball = a.ball.lerp(b.ball, s) + bow + UP * (up * STEP_HEIGHT(u)[0])
        return FootState(self.side, ball, a.yaw + (b.yaw - a.yaw) * s, pitch(u)[0], False)


class Legs:
    """Both legs of a clip. Making them lowers the trunk as far as they need."""

    def __init__(self, take, script, trunk):
        self.trunk = trunk
        self.feet = [Foot(side, take, script, trunk) for side in SIDES]
        for foot, other in zip(self.feet, reversed(self.feet)):
            foot.keep_clear_of(other)
        margin = 3
        needs = padded(np.array([self._sinking(t) for t in take.times]), margin, take.loop)
        in_time = np.array([needs[n:n + 2 * margin + 1].max() for n in range(len(take.times))])
        trunk.lowered = smoothed(in_time, margin, take.loop)

    def planted(self, t):
        return tuple(foot.at(t).down for foot in self.feet)

    def turns(self, t, hips):
        """The turns of the legs' bones against the court. hips: their turn."""
        for foot in self.feet:
            side, hip, state = foot.side, self.trunk.hip(foot.side, t), self._reaching(foot, t)
            ankle, sole, toes = state.ankle()
            if (ankle - hip).length > REACH:
                ankle = hip + (ankle - hip).normalized() * REACH
            knee = turned(state.yaw) @ FRONT + hips @ (FRONT * .45 + sided(Vector((.16, 0, 0)), side))
            yield from zip(("thigh" + side, "shin" + side), _bent_leg(side, ankle - hip, knee))
            yield from (("foot" + side, sole), ("toe" + side, toes))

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

    def _reaching(self, foot, t):
        """The foot with its heel as high as the leg needs it; the heel does not jump when the foot leaves or lands."""
        state = foot.at(t)
        if state.down:
            return state._replace(pitch=state.heel_for(self.trunk.hip(foot.side, t)))
        for moment in foot.flight(t):
            if share := ease(.10, 0, abs(t - moment)):
                then = foot.at(moment)
                more = then.heel_for(self.trunk.hip(foot.side, moment)) - then.pitch
                state = state._replace(pitch=state.pitch + more * share)
        return state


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
    return [basis(bone, hinge.cross(bone)) @ basis(rest, FRONT).inverted() for bone, rest in zip((thigh, shin), at_rest)]
