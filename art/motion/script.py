"""The words in which a clip is told: key poses, steps, and the script that holds them."""
from dataclasses import dataclass, replace
from typing import Callable, Optional

import numpy as np

THROAT, GRIP = "throat", "grip"


@dataclass(frozen=True)
class Key:
    """A body as a coach would correct it. What is None is not touched at that moment. Call it to change fields.

    Hands are told from the middle between the shoulders (right, up, forward), upright but turned with them, so a unit
    turn carries the racket along by itself.
    """
    hips: tuple = None          # turn to the right, lean forward, tip to the right: against the court
    chest: tuple = None         # likewise, so chest 98 over hips 52 is a coil
    sit: tuple = None           # the hips against the root: right, forward, how much lower than standing
    hand: tuple = None          # the right fist
    strike: tuple = None        # instead: the racket's centre from the place of contact; ways are then the court's
    hand_at: tuple = None       # instead: the right fist against the root
    racket: tuple = None        # way from the fist to the racket's head
    palm: tuple = None          # way the right palm looks
    elbow: tuple = None         # way from the shoulder to the elbow
    off: object = None          # the left fist, or THROAT or GRIP on the racket
    off_at: tuple = None        # instead: the left fist against the root, where the game expects it
    off_racket: tuple = None
    off_palm: tuple = None
    off_elbow: tuple = None
    touch: bool = False         # the left hand may lie on the body
    fingers: float = None       # of the left hand: 8 open, 78 a fist

    def __call__(self, **changes):
        return replace(self, **changes)


@dataclass(frozen=True)
class Step:
    """A foot comes down, on its ball. Left to itself it lands under its hip and points where the hips look."""
    side: str                   # ".L" or ".R"
    land: float
    place: tuple = None         # right and forward of the root at the time `at`
    yaw: float = None
    at: float = None            # None: while the foot carries the body
    width: float = .14          # without a place: how far beside the middle
    lane: int = 0               # without a place: keeps right (1) or left (-1) of the way, wherever the hips look
    lead: float = 0             # without a place: how much further along the way, to brake
    air: float = None           # seconds since it left the ground
    up: float = None            # height of the step
    skim: float = 0             # share of the way that is covered at an even speed, which narrows a fast stride
    trail: float = 0            # share of the step in which the foot stays behind
    strike: float = 0           # pitch when it lands: negative with the heel first
    off: float = 32             # pitch when it leaves again
    pivot: float = None         # turns on the ball to this yaw through the contact
    heel: float = 0             # heel lifted by so much, with the pivot if there is one

    def __call__(self, **changes):
        return replace(self, **changes)


def left(land, place=None, yaw=None, **more):
    return Step(".L", land, place, yaw, **more)


def right(land, place=None, yaw=None, **more):
    return Step(".R", land, place, yaw, **more)


STANDING = -9                   # `land` of a foot that is down when the clip starts


def standing(left_foot, right_foot):
    """The steps of feet that are down at the start, each given as (right, forward, yaw)."""
    return [Step(side, STANDING, foot[:2], foot[2], at=0) for side, foot in ((".L", left_foot), (".R", right_foot))]


def no_sway(_):
    return np.zeros((3, 3))


def flat_heels(_):
    return 0


@dataclass
class Script:
    """All that the compiler needs to know of a clip besides its row in `motion.json`. Times are clip seconds."""
    keys: list                              # (time, Key)
    steps: list                             # of both feet, each foot's in order
    look: Optional[Callable] = None         # time -> what the eyes follow: right, up, forward of the clip's start
    sway: Callable = no_sway                # time -> what is added to hips, sit and chest
    chain: float = .05                      # the hips lead the arms by this, the shoulders by half of it
    heels: Callable = flat_heels            # time -> degrees by which planted heels rise, to bounce
