"""The loops: a row of numbers each, the same foot phases in all eight directions."""
import math
from dataclasses import dataclass, replace
from typing import Callable

import numpy as np

from .geometry import swung
from .legs import OUTWARD
from .script import Key, Script, Step
from .stances import AT_THE_READY

RUN_ARMS = (Key(hand=(.23, -.22, .30), racket=(.10, .80, .58), palm=(-.98, .05, .1),
                off=(-.28, -.40, -.16), off_palm=(.9, 0, .2), off_elbow=(-.25, -.55, -.8), fingers=50),
            Key(hand=(.30, -.42, -.02), racket=(.02, .42, .90), palm=(-.95, 0, 0), elbow=(.3, -.65, -.7),
                off=(-.12, -.17, .30), off_palm=(.9, -.2, -.2), off_elbow=(-.2, -.85, .4), fingers=50))
JOG_ARMS = (Key(hand=(.21, -.29, .32), racket=(.04, .72, .68), palm=(-.98, 0, .05),
                off=(-.29, -.40, .04), off_palm=(.9, -.2, .1), off_elbow=(-.35, -.8, -.5), fingers=40),
            Key(hand=(.25, -.38, .17), racket=(.02, .60, .80), palm=(-.98, 0, 0),
                off=(-.17, -.26, .30), off_palm=(.9, -.2, -.1), off_elbow=(-.25, -.9, .2), fingers=40))
WALK_ARMS = (Key(hand=(.26, -.55, .18), racket=(-.06, -.42, .90), palm=(-.98, 0, -.1), off=(-.26, -.57, -.14),
                 off_palm=(.9, 0, -.1)),
             Key(hand=(.28, -.585, -.05), racket=(-.02, -.64, .77), palm=(-.98, 0, -.1), off=(-.22, -.51, .24),
                 off_palm=(.9, 0, -.2)))
CLOSE_WALK_ARMS = (WALK_ARMS[0](hand=(.25, -.55, .15), off=(-.28, -.57, -.12)),
                   WALK_ARMS[1](hand=(.29, -.58, -.03), off=(-.20, -.52, .20)))
CARRY_ARMS = (AT_THE_READY(hand=(.07, -.28, .32), racket=(-.52, .64, .56)), AT_THE_READY(hand=(.01, -.33, .29)))
#: Between two strokes: the arms pump, but the racket's head stays up and in front.
CHASE_ARMS = (Key(hand=(.17, -.22, .36), racket=(-.22, .80, .55), palm=(-.95, -.1, -.25),
                  off=(-.33, -.43, -.06), off_palm=(.9, -.2, .1), off_elbow=(-.4, -.65, -.6), fingers=40),
              Key(hand=(.31, -.42, .10), racket=(.08, .58, .80), palm=(-.98, 0, .05), elbow=(.4, -.75, -.5),
                  off=(-.15, -.21, .33), off_palm=(.9, -.2, -.1), off_elbow=(-.3, -.85, .35), fingers=40))
#: Side steps: the arms open and close with the legs, for balance.
BALANCE_ARMS = (Key(hand=(.19, -.24, .36), racket=(-.16, .78, .60), palm=(-.95, -.05, -.2),
                    off=(-.44, -.38, .08), off_palm=(.7, -.6, .1), off_elbow=(-.6, -.75, -.25), fingers=28),
                Key(hand=(.39, -.37, .19), racket=(.20, .62, .76), palm=(-.95, 0, .25), elbow=(.55, -.8, -.2),
                    off=(-.20, -.26, .32), off_palm=(.85, -.4, -.1), off_elbow=(-.4, -.85, .3), fingers=34))
BACKWARD_WIDTH = .18            # who runs backwards keeps the feet apart


def to_the_net(_):
    return 0


def along_the_way(heading):
    return heading


def over_the_shoulder(heading):
    """A sprinter glances at the ball, but cannot run with his head turned right round."""
    return heading * abs(heading) / 180


@dataclass(frozen=True)
class Gait:
    steps: int                  # in one loop
    left: float                 # when the left foot lands
    arms: tuple                 # with the left foot forward, with the right one
    face: tuple                 # where the hips look in the sectors 0 to 4; the left ones are their mirror
    chest_face: tuple
    duty: float                 # share of its time that a foot is down
    width: float                # of a foot from the middle
    lift: float                 # height of a step
    sit: float
    bob: float
    bob_at: float               # phase of the lowest point after a landing, in radians
    lean: float                 # into the way
    stoop: float = 0            # forward, whatever the way
    twist: float = 3            # of the hips with the stride
    counter: float = 1          # of the shoulders against it
    roll: float = 3
    spread: float = 0           # how much wider when it goes sideways
    skim: float = .25
    toe_out: float = 6
    strike: float = 0
    off: float = 35
    gaze: Callable = to_the_net     # heading -> where the eyes look

    def facing(self, heading, table=None):
        return math.copysign((table or self.face)[round(abs(heading) / 45)], heading)


SHUFFLE = Gait(4, .1, CARRY_ARMS, face=(0, 6, 10, 6, 0), chest_face=(0, 3, 5, 3, 0), duty=.50, width=.19, spread=.45,
               lift=.05, sit=.14, bob=.016, bob_at=1.6, lean=3, stoop=17, counter=3, toe_out=10)
CROSS_STEP = Gait(2, 0, CHASE_ARMS, face=(0, 36, 64, 88, 0), chest_face=(0, 22, 36, 50, 0), duty=.29, skim=.4,
                  width=.11, spread=.8, lift=.20, sit=.07, bob=.05, bob_at=1.8, lean=7, stoop=10, twist=9, counter=12,
                  off=46)
SPRINT = Gait(4, 0, RUN_ARMS, face=(0, 45, 90, 135, 180), chest_face=(0, 40, 80, 124, 180), duty=.32, width=.06,
              lift=.33, skim=.1, sit=.065, bob=.030, bob_at=2.0, lean=17, twist=9, counter=13, roll=4, off=44,
              toe_out=3, gaze=over_the_shoulder)
WALK = Gait(2, 0, WALK_ARMS, face=SPRINT.face, chest_face=SPRINT.face, duty=.54, width=.075, lift=.055, sit=.008,
            bob=.016, bob_at=.8, lean=3, twist=8, counter=6, strike=-20, off=55, skim=.1, toe_out=7, gaze=along_the_way)
GAITS = {
    "Shuffle": SHUFFLE,
    "ShuffleWide": replace(SHUFFLE, left=.5, arms=BALANCE_ARMS, duty=.29, width=.19, spread=.72, lift=.13, bob=.032,
                           bob_at=1.9, sit=.115, lean=6, stoop=15, twist=5, counter=7, skim=.45),
    "Adjust": replace(SHUFFLE, left=.25, duty=.54, width=.20, spread=.25, bob=.010, sit=.13),
    "CrossStep": CROSS_STEP,
    "CrossStep2": replace(CROSS_STEP, face=(0, 45, 84, 100, 0), chest_face=(0, 32, 54, 62, 0), duty=.29,
                          width=.09, lift=.22, lean=8, stoop=8),
    "Sprint": SPRINT,
    "Walk": WALK,
    "WalkFemale": replace(WALK, arms=CLOSE_WALK_ARMS, width=.052, roll=5.5, twist=11, counter=4, lean=2, toe_out=4),
}


def leaning(amount, way, facing):
    """Lean and tilt of a body that looks one way and leans another."""
    aside = math.radians(way - facing)
    return amount * math.cos(aside), amount * math.sin(aside)


def _steps(take, gait):
    stride, facing = 2 / gait.steps, gait.facing(take.heading)
    aside = math.radians(take.heading - facing)
    width, ahead = gait.width * (1 + gait.spread * abs(math.sin(aside))), max(math.cos(aside), 0)
    width = max(width, -BACKWARD_WIDTH * math.cos(aside))
    down = gait.duty * stride
    for side, phase in ((".L", 0), (".R", .5)):
        for n in range(-3, 2 + int(2 / stride)):
            land = gait.left + (n + phase) * stride
            yield Step(side, land, swung((OUTWARD[side] * width, .06), facing), facing + OUTWARD[side] * gait.toe_out,
                       at=land + down * .44, air=stride - down, up=gait.lift, skim=gait.skim,
                       strike=gait.strike * ahead, off=gait.off * (.4 + .6 * ahead))


def _sway(take, gait):
    hips, chest = gait.facing(take.heading), gait.facing(take.heading, gait.chest_face)
    hips_lean, hips_tilt = leaning(gait.lean, take.heading, hips)
    chest_lean, chest_tilt = leaning(gait.lean * 1.15, take.heading, chest)

    def sway(t):
        phase = math.pi * gait.steps * (t - gait.left)
        roll = gait.roll * math.cos(phase - 1)
        seat = swung((-.015 * math.cos(phase - .9), -.003 * gait.stoop), hips)
        return np.array([(hips + gait.twist * math.cos(phase), hips_lean + gait.stoop, hips_tilt + roll),
                         (*seat, gait.sit + gait.bob * math.cos(2 * phase - gait.bob_at)),
                         (chest - gait.counter * math.cos(phase - .25), chest_lean + gait.stoop * 1.3,
                          chest_tilt - roll / 2)])

    return sway


def looking_along(take, facing, height=1.0):
    """A look ahead. facing: time -> degrees to the right of the net."""
    return lambda t: np.insert(take.root(t) + swung((0, 8), facing(t)), 1, height)


def _loop(take):
    gait = GAITS[take.state]
    keys = sorted(((gait.left + .02 + n / gait.steps) % 1, n) for n in range(gait.steps))
    aside = gait.gaze(take.heading)
    return Script([(t, gait.arms[n % 2]) for t, n in keys], list(_steps(take, gait)),
                  looking_along(take, lambda _: aside), _sway(take, gait))


SCRIPTS = dict.fromkeys(GAITS, _loop)
