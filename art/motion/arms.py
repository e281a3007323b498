"""Arms by their anatomy: solved in the key poses, joined by curves of the joints, so that hands move in arcs."""
import math
from dataclasses import dataclass
from typing import NamedTuple, Optional

import numpy as np
from mathutils import Quaternion, Vector

from rig import ARM_DROP, FRONT, HANDS, JOINT, UP, sided

from .geometry import RATE, Curve, ease, figure, least_squares, on_ground, turned, yaw_of
from .script import GRIP, THROAT
from .track import CENTRE, Grip

SHOULDERS = Vector((0, .012, 1.425))        # the middle between them
SECOND_HAND = {THROAT: .20, GRIP: .10}      # where the left hand holds the racket, before the right fist
LOWEST_CENTRE = .20                         # of the racket, so that its frame clears the ground
HANGING = -.52                              # an arm hangs when its fist is lower than this against the shoulders


@dataclass
class Goal:
    """Where a hand shall be. Only the point is firm; the rest are wishes, and the limits of the joints win."""
    point: Vector
    ahead: float = 0                        # the point lies so far along the handle
    firm: float = 45
    way: Optional[Vector] = None
    palm: Optional[Vector] = None
    elbow: Optional[Vector] = None
    way_weight: float = 2.2
    palm_weight: float = 1.2
    touch: bool = False


class ArmState(NamedTuple):
    upper: Quaternion                       # the upper arm against the chest
    angles: np.ndarray                      # as in Arm.LOW

    def moved(self, change):
        spin = Quaternion(Vector(change[:3]), np.linalg.norm(change[:3])) if np.any(change[:3]) else Quaternion()
        return ArmState(spin @ self.upper, self.angles + np.clip(change[3:], -.6, .6))

    def packed(self):
        return np.concatenate([self.upper, self.angles])

    @staticmethod
    def unpacked(numbers):
        return ArmState(Quaternion(numbers[:4]).normalized(), numbers[4:])


class Arm:
    # Elbow bend, forearm roll (0 palm down, 90 thumb up), wrist to the palm, wrist to the thumb, shoulder up, forward.
    LOW = np.radians([4, 0, -62, -32, -8, -14])
    HIGH = np.radians([145, 172, 58, 26, 34, 24])
    TWIST = np.radians([-85, 125])          # of the upper arm about its own length; outward is positive

    def __init__(self, side):
        self.side = side
        self.bones = [bone + side for bone in ("clavicle", "upperarm", "forearm", "hand")]
        joints = [JOINT[bone] for bone in ("chest", *self.bones)]
        self.offsets = [b - a for a, b in zip(joints, joints[1:])]
        self.along = HANDS[side].along

        def axis(of_right_arm):
            return of_right_arm if side == ".R" else -sided(of_right_arm, ".R")

        self.elbow_axis = self.thumb_axis = axis(Vector((-math.sin(ARM_DROP), 0, math.cos(ARM_DROP))))
        self.palm_axis, self.lift_axis, self.fore_axis = axis(FRONT), axis(-FRONT), axis(UP)
        self.roll_axis = axis((JOINT["hand.R"] - JOINT["forearm.R"]).normalized())
        hanging = self.along.rotation_difference(sided(Vector((.30, -.25, -.92)), side))
        self.relaxed = ArmState(hanging, np.radians([70, 85, -5, 0, 0, 0]))

    def place(self, chest, state):
        """Joints and turns of the four bones. chest: its place and turn."""
        (at, turn), (upper, (bend, roll, to_palm, to_thumb, lift, fore)) = chest, state
        clavicle = turn @ Quaternion(self.fore_axis, fore) @ Quaternion(self.lift_axis, lift)
        half_roll = Quaternion(self.roll_axis, roll / 2)    # forearm and hand share it, or the wrist would pinch
        upper = turn @ upper
        forearm = upper @ Quaternion(self.elbow_axis, bend) @ half_roll
        hand = forearm @ half_roll @ Quaternion(self.palm_axis, to_palm) @ Quaternion(self.thumb_axis, to_thumb)
        joints = []
        for parent, offset in zip((turn, clavicle, upper, forearm), self.offsets):
            at = at + parent @ offset
            joints.append(at)
        return joints, (clavicle, upper, forearm, hand)

    def grip(self, chest, state):
        joints, turns = self.place(chest, state)
        return Grip.of(self.side, joints[3], turns[3])

    def solve(self, chest, goal, before=None):
        """Tries from the last state and from a relaxed arm; the better one wins."""
        starts = [before, self.relaxed] if before else [self.relaxed]
        return min((self._descend(chest, goal, start, before, 40) for start in starts), key=lambda result: result[0])[1]

    def correct(self, chest, goal, state):
        """Brings a state that is nearly right to its goal."""
        return self._descend(chest, goal, state, state, 12, stay=.5)[1]

    def _descend(self, chest, goal, start, before, rounds, stay=.1):
        def errors(state):
            joints, turns = self.place(chest, state)
            grip = Grip.of(self.side, joints[3], turns[3])
            wrong = self._misses(goal, joints, grip) + self._discomfort(state)
            if not goal.touch:
                wrong += self._inside_trunk(chest, joints, grip)
            if before:
                change = state.upper.rotation_difference(before.upper)
                wrong += [*(stay * (state.angles - before.angles)), *(2.4 * stay * x for x in change[1:])]
            return np.array(wrong)

        return least_squares(errors, start, ArmState.moved, 9, rounds)

    @staticmethod
    def _misses(goal, joints, grip):
        misses = [*((grip.ahead(goal.ahead) - goal.point) * goal.firm)]
        if goal.way:
            misses.extend((grip.way - goal.way) * goal.way_weight)
        if goal.palm:
            misses.extend((grip.palm - goal.palm) * goal.palm_weight)
        if goal.elbow:
            misses.extend(((joints[2] - joints[1]).normalized() - goal.elbow) * 1.3)
        else:                               # left alone, an elbow hangs
            misses.append(.55 * ((joints[2] - joints[1]).normalized().z + 1))
        return misses

    def _discomfort(self, state):
        _, roll, to_palm, to_thumb, lift, fore = state.angles
        twist, way = self._twist(state.upper), state.upper @ self.along
        beyond = np.maximum(state.angles - self.HIGH, 0) - np.maximum(self.LOW - state.angles, 0)
        overtwist = max(twist - self.TWIST[1], 0) - max(self.TWIST[0] - twist, 0)
        return [*(9 * beyond), 9 * overtwist + .12 * twist, .10 * (roll - 1.5), .30 * (to_palm + .12), .35 * to_thumb,
                2.5 * (lift - max(0, way.z + .35) * .46), 2.5 * (fore + .22 * way.y)]   # the shoulder follows the arm

    def _twist(self, upper):
        rest = self.along.rotation_difference(upper @ self.along).inverted() @ upper
        angle = 2 * math.atan2(Vector(rest[1:]).dot(self.roll_axis), rest.w)
        return (angle + math.pi) % (2 * math.pi) - math.pi

    @staticmethod
    def _inside_trunk(chest, joints, grip):
        depths, into_chest = [], chest[1].inverted()
        for point, room in ((joints[2], .20), (joints[3], .17), (grip.fist, .17)):
            d = into_chest @ (point - chest[0])
            inside = max(0, 1 - math.hypot(d.x / room, (d.y + .01) / (room - .02)))
            depths.append(14 * inside if -.40 < d.z < .22 else 0)
        return depths


RIGHT_ARM, LEFT_ARM = Arm(".R"), Arm(".L")


def trail(states, free, beat, keeping_up=0, damping=.62):
    """Where an arm is free it follows its curve like a weight on a spring: late, a little too far, then at rest.
    keeping_up: the share of the curve's speed that it has without being pulled."""
    spring, parts = 2 * math.pi * beat, 8
    goals = np.array([state.packed() for state in states])
    speeds = np.gradient(goals, axis=0) * RATE
    for n in range(1, len(states)):
        if not free[n]:
            continue
        if n == 1 or not free[n - 1]:
            x, v = goals[n - 1], speeds[n - 1]
        for _ in range(parts):
            pull = (goals[n] - x) * spring * spring + 2 * damping * spring * (keeping_up * speeds[n] - v)
            v = v + pull / RATE / parts
            x = x + v / RATE / parts
        until_needed = next((k - n for k in range(n, len(free)) if not free[k]), math.inf)
        states[n] = ArmState.unpacked(goals[n] + (x - goals[n]) * ease(0, 7, until_needed))


class Arms:
    """Both arms of a clip, sample by sample."""

    def __init__(self, take, keys, trunk):
        self.take, self.keys, self.trunk = take, keys, trunk
        self.period = take.length if take.loop else None
        self.chests = [trunk.chest(t) for t in take.times]
        self.racket_curve = self._curve(RIGHT_ARM, self._racket_goal)
        self.right = self._racket_arm()
        self.left = self._free_arm()
        self.fingers = Curve([(t, self._fingers(key)) for t, key in keys if key.off or key.off_at], self.period)

    def turns(self, n):
        """The turns of the arms' bones in a sample, against the court."""
        for arm, states in ((RIGHT_ARM, self.right), (LEFT_ARM, self.left)):
            yield from zip(arm.bones, arm.place(self.chests[n], states[n])[1])

    def holding(self, t):
        """Where the left hand holds the racket just now, if it does."""
        offs = [(time, key.off) for time, key in self.keys if key.off or key.off_at]
        if self.period:
            offs = [(offs[-1][0] - self.period, offs[-1][1]), *offs, (offs[0][0] + self.period, offs[0][1])]
        before = [off for time, off in offs if time <= t][-1:]
        after = [off for time, off in offs if time >= t][:1]
        around = set(before + after)
        return around.pop() if around in ({THROAT}, {GRIP}) else None

    def _racket_arm(self):
        times = self.take.times
        states = [self.racket_curve(t) for t in times]
        hits = [(t, self._near_ball(key)) for t, key in self.keys if key.strike]
        if not self.period:
            led_until = max([t for t, key in self.keys if key.strike or key.hand_at], default=0)
            trail(states, [t > led_until for t in times], 8 / self.take.pace, keeping_up=.6)
        if hits:
            self._keep_to_path(states, hits)
        return states

    def _keep_to_path(self, states, hits):
        """Through the ball the racket's centre keeps to the path of the keys, whatever the joints' curves do."""
        path = Curve(hits, open_ends=True)
        for n, t in enumerate(self.take.times):
            if hits[0][0] < t < hits[-1][0]:
                grip = RIGHT_ARM.grip(self.chests[n], states[n])
                goal = self._centre_at(path(t))
                # Towards its ends the path gives way to the curves, so that neither takes over with a jolt.
                share = ease(0, .018 * self.take.pace, min(t - hits[0][0], hits[-1][0] - t))
                goal.point, goal.way, goal.palm = grip.ahead(CENTRE).lerp(goal.point, share), grip.way, grip.palm
                states[n] = RIGHT_ARM.correct(self.chests[n], goal, states[n])

    def _free_arm(self):
        times = self.take.times
        curve = self._curve(LEFT_ARM, self._left_goal)
        states = [curve(t) for t in times]
        if not self.period:
            led_until = max([t for t, key in self.keys if key.off_at], default=0)
            trail(states, [t > led_until and not self.holding(t) for t in times], 5 / self.take.pace)
        for n, t in enumerate(times):
            if where := self.holding(t):
                grip = RIGHT_ARM.grip(self.chests[n], self.right[n])
                goal = self._on_racket(where, grip)
                _, shoulder, elbow, _ = LEFT_ARM.place(self.chests[n], states[n])[0]
                goal.elbow = (elbow - shoulder).normalized()
                states[n] = LEFT_ARM.correct(self.chests[n], goal, states[n])
        return states

    def _curve(self, arm, goal_of):
        solved, state = [], None
        for t, key in self.keys:
            chest = self.trunk.chest(t)
            if goal := goal_of(key, t, chest):
                before, state = state, arm.solve(chest, goal, state)
                if before and before.upper.dot(state.upper) < 0:
                    state = ArmState(-state.upper, state.angles)
                solved.append((t, state.packed()))
        curve = Curve(solved, self.period)
        return lambda t: ArmState.unpacked(curve(t))

    def _racket_goal(self, key, t, chest):
        frame = _HandFrame(chest)
        if key.strike:
            goal, way = self._centre_at(self._near_ball(key)), _court_way
        elif key.hand_at:
            goal, way = self._against_root(key.hand_at, t), _court_way
        elif key.hand:
            goal, way = Goal(frame.place(key.hand)), frame.way
        else:
            return None
        elbow = key.elbow or key.hand and _hanging_elbow(key.hand)
        goal.way, goal.palm, goal.elbow = way(key.racket), way(key.palm), way(elbow)
        return goal

    def _left_goal(self, key, t, chest):
        frame = _HandFrame(chest)
        if key.off_at:
            goal = self._against_root(key.off_at, t)
        elif key.off in SECOND_HAND:
            goal = self._on_racket(key.off, RIGHT_ARM.grip(chest, self.racket_curve(t)))
            goal.elbow = frame.way(key.off_elbow)
            return goal
        elif key.off:
            goal = Goal(frame.place(key.off), touch=key.touch)
        else:
            return None
        elbow = key.off_elbow or key.off and _hanging_elbow(key.off)
        goal.way, goal.palm, goal.elbow = frame.way(key.off_racket), frame.way(key.off_palm), frame.way(elbow)
        goal.palm_weight = .5
        return goal

    def _near_ball(self, key):
        centre = self.take.strike_point + key.strike
        centre[1] = max(centre[1], LOWEST_CENTRE)
        return centre

    def _centre_at(self, centre):
        return Goal(figure(centre) + on_ground(self.take.root(self.take.contact)), CENTRE, firm=90)

    def _against_root(self, place, t):
        return Goal(figure(place) + on_ground(self.take.root(t)), firm=90)

    @staticmethod
    def _on_racket(where, grip):
        point = grip.ahead(SECOND_HAND[where])
        if where == THROAT:
            point -= grip.way.cross(grip.palm) * .012
            return Goal(point, way=grip.way, way_weight=.30, palm=-grip.palm, palm_weight=.25)
        return Goal(point, way=grip.way, way_weight=1.2, palm=-grip.palm, palm_weight=.7)

    @staticmethod
    def _fingers(key):
        return key.fingers if key.fingers is not None else {THROAT: 34, GRIP: 62}.get(key.off, 26)


class _HandFrame:
    """The frame in which keys tell about hands: between the shoulders, upright, turned with them."""

    def __init__(self, chest):
        at, turn = chest
        self.middle, self.facing = at + turn @ (SHOULDERS - JOINT["chest"]), turned(yaw_of(turn))

    def place(self, v):
        return self.middle + self.facing @ figure(v)

    def way(self, v):
        return v and (self.facing @ figure(v)).normalized()


def _hanging_elbow(fist):
    """The elbow of an arm that hangs points backwards. Left to the solver it stands out, like a gunslinger's."""
    right, up, forward = fist
    return (right * .3, up, forward - .22) if up < HANGING else None


def _court_way(v):
    return v and figure(v).normalized()
