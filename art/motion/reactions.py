"""What players do between points: joy, annoyance, small habits, and the handshake."""
from dataclasses import replace

import numpy as np

from . import styles
from .gaits import JOG_ARMS
from .geometry import ease, swung
from .moves import BRAKING_ARMS, body, facing, settled
from .script import Key, Script, Step, left, right, standing
from .stances import CRADLE, READY, READY_FEET, RELAXED, RELAXED_FEET, breathing, eyes

SLUMP = RELAXED(hips=(4, 8, -4), sit=(.05, -.07, .025), chest=(6, 22, 3), hand=(.25, -.58, .12),
                racket=(-.05, -.78, .62), off=(-.23, -.59, .10))
HAND_ON_HIP = RELAXED(chest=(-4, 10, 3), off=(-.205, -.41, .02), off_palm=(.8, -.5, .1), off_elbow=(-.85, -.5, -.35),
                      touch=True)
SHRUG = RELAXED(chest=(-4, -6, 0), hand=(.40, -.42, .22), racket=(.45, -.05, .88), palm=(-.6, .75, .3),
                off=(-.42, -.36, .24), off_palm=(.1, 1, .1), fingers=8)
HAND_ON_HEAD = RELAXED(chest=(-6, -5, 2), off=(-.08, .36, .0), off_palm=(.6, -.8, 0), off_elbow=(-.8, .45, .35),
                       touch=True, fingers=16)
FIST_LOW = Key(hips=(-8, 16, 0), sit=(0, -.04, .17), chest=(-16, 26, -4), hand=(.33, -.54, .12),
               racket=(.25, -.40, .88), palm=(-.95, 0, .25), off=(-.30, -.36, .23), off_palm=(.9, .3, -.1),
               off_elbow=(-.3, -.85, -.3), fingers=78)
#: Beside the head, where it is seen from behind too.
FIST_UP = FIST_LOW(hips=(-14, 8, 0), sit=(0, 0, .08), chest=(-24, 9, 3), off=(-.31, .14, .27), off_palm=(.9, 0, -.3),
                   off_elbow=(-.5, -.6, .6))
#: The elbow of a fist that sinks.
SUNK = (-.45, -.85, .2)
ARMS_UP = Key(hips=(0, -3, 0), sit=(0, .02, .01), chest=(0, -11, 0), hand=(.44, .65, .08), racket=(.15, .92, -.35),
              palm=(-.6, .2, .75), off=(-.44, .67, .08), off_palm=(.4, 0, .9), fingers=78)


def _from_ready(take, keys, look, right_in=.75, left_in=1.15):
    """Stands up out of the ready stance and draws the feet in."""
    steps = [settled(right(right_in, air=.30), take, RELAXED_FEET[1]),
             settled(left(left_in, air=.30), take, RELAXED_FEET[0])]
    return Script([(0, READY), *keys], standing(*READY_FEET) + steps, look, breathing(take, 1.5))


def _head_shake(start, ahead=1.2):
    """Keys of a look at the ground that says no."""
    return [(start + .24 * n, aside * ahead / 1.2, 0, ahead) for n, aside in enumerate((.1, -.45, .5, -.4, .2))]


def _look_to_the_sky(take):
    """A look to the sky, then the head drops."""
    keys = [(.45, RELAXED(sit=(0, -.04, .07), chest=(-8, 10, 0))),
            (.90, SHRUG),
            (1.25, SHRUG(chest=(-6, -9, 1))),
            (1.80, SLUMP(chest=(6, 27, 3))),
            (2.45, SLUMP),
            (3.05, HAND_ON_HIP),
            (take.length, HAND_ON_HIP(chest=(2, 6, 2)))]
    return _from_ready(take, keys,
                       eyes((0, 0, 1, 10), (.45, 1, .6, 10), (.85, .5, 5, 4), (1.25, 0, 5, 4), *_head_shake(1.7),
                            (3.1, .1, 0, 1.8), (3.6, .3, 1.3, 6), (take.length, 0, 1.2, 9)))


def _hand_to_the_head(take):
    """A look after the ball, a hand to the head, and the strings get the blame."""
    strings = CRADLE(chest=(0, 10, 0), hand=(.14, -.34, .26), racket=(-.55, .50, .66))
    keys = [(.50, RELAXED(hips=(-10, 4, 0), sit=(0, -.04, .06), chest=(-24, 7, 0))),
            (.80, Key(off=(-.24, -.05, .30))),
            (1.20, HAND_ON_HEAD),
            (1.85, HAND_ON_HEAD(chest=(0, 6, 2))),
            (2.20, Key(off=(-.22, -.08, .30))),
            (2.65, strings),
            (3.4, strings(chest=(3, 12, 0))),
            (take.length, CRADLE)]
    return _from_ready(take, keys,
                       eyes((0, 0, 1, 10), (.5, -6, .4, 6), (1, -4, 1.5, 6), (1.4, -1, 3.5, 6), (2, 0, .5, 3),
                            (2.6, -.1, 1.15, .6), (3.4, -.1, 1.15, .6), (take.length, 0, 1.2, 9)))


def _shadow_stroke(take):
    """Plays the stroke once more, slowly, as it should have been."""
    keys = [(.50, RELAXED(sit=(0, -.04, .05), chest=(-6, 8, 0))),
            (.95, RELAXED(hips=(18, 5, 0), chest=(42, 7, 0), hand=(.40, -.24, .22), racket=(.45, .75, .45),
                          palm=(-.5, -.1, .85), off=(-.28, -.26, .36))),
            (1.35, RELAXED(hips=(24, 7, 2), chest=(62, 9, 3), hand=(.50, -.34, .06), racket=(.92, .10, -.15),
                           palm=(-.1, -.5, .85), off=(-.26, -.18, .46))),
            (1.80, RELAXED(hips=(6, 7, 0), chest=(14, 9, 3), hand=(.44, -.28, .40), racket=(.85, .10, .50),
                           palm=(-.5, -.1, .85), off=(-.32, -.28, .24))),
            (2.15, RELAXED(hips=(-8, 5, 0), chest=(-22, 7, 0), hand=(.10, -.04, .46), racket=(-.15, .92, .25),
                           palm=(-.8, -.3, .4), off=(-.30, -.34, .20))),
            (2.60, RELAXED(hips=(-8, 5, 0), chest=(-20, 7, 0), hand=(.06, -.10, .42), racket=(-.30, .90, .25),
                           palm=(-.8, -.3, -.1), off=(-.30, -.40, .18))),
            (3.15, CRADLE),
            (take.length, CRADLE)]
    return _from_ready(take, keys,
                       eyes((0, 0, 1, 10), (.5, 0, .5, 10), (1.0, 1.5, .9, 2), (1.4, 2, .8, 1), (1.85, .8, 1, 2),
                            (2.2, 0, 1.6, 8), (3.1, -.1, 1.15, .6), (take.length, 0, 1.2, 9)))


def _swipe_at_the_ground(take):
    """The racket cuts the air in anger, and stops above the ground."""
    keys = [(.45, RELAXED(sit=(0, -.04, .07), chest=(-8, 8, 0))),
            (.85, RELAXED(hips=(8, -1, 0), chest=(20, -6, 3), hand=(.40, .10, .06), racket=(.25, .88, -.40),
                          palm=(-.9, .1, .3), off=(-.34, -.34, .22), fingers=50)),
            (1.14, RELAXED(hips=(-4, 14, 0), sit=(0, -.05, .10), chest=(-8, 28, 0), hand=(.32, -.36, .42),
                           racket=(.10, .05, .98), off=(-.34, -.46, .02), fingers=60)),
            (1.34, RELAXED(hips=(-8, 16, 0), sit=(0, -.05, .11), chest=(-20, 30, 0), hand=(.16, -.56, .26),
                           racket=(-.42, -.52, .74), palm=(-.85, .1, -.5), off=(-.36, -.50, -.04), fingers=60)),
            (1.90, SLUMP(chest=(-4, 18, 2))),
            (2.60, HAND_ON_HIP),
            (take.length, HAND_ON_HIP(chest=(2, 6, 2)))]
    return _from_ready(take, keys,
                       eyes((0, 0, 1, 10), (.45, 0, .4, 10), (1.1, 0, 0, 3), (1.9, 0, 0, 1.8), *_head_shake(2.2),
                            (take.length, 0, 1.2, 9)))


def _running_on(take, reaching, afterwards, gaze):
    """Runs on for a ball that it won't reach, and shows what it thinks of that. The hips look straight ahead at first:
    the game turns the root by them.

    reaching: (time, arms, lean, sit, stoop, turn of the shoulders); afterwards: (time, key); gaze: as for `eyes`. All
    are told against the hips.
    """
    way = take.heading
    yaw = way if abs(way) == 90 else 0
    keys = [(0, body(JOG_ARMS[0], yaw, yaw, 12, .09)),
            (.30, body(JOG_ARMS[1], yaw, yaw, 12, .11)),
            *((t, body(arms, yaw, yaw, lean, sit, stoop, chest=yaw + turn))
              for t, arms, lean, sit, stoop, turn in reaching),
            *((t, facing(key, yaw * ease(3.3, 2.3, t))) for t, key in afterwards)]
    steps = standing((*swung((-.09, .22), way), yaw), (*swung((.09, -.45), way), yaw))
    steps += [right(.24, air=.30, at=.34), left(.54, air=.28, at=.64), right(.86, lead=.20, air=.28, at=.90, strike=-12),
              settled(left(1.30, air=.30), take, RELAXED_FEET[0], yaw),
              settled(right(1.62, air=.26), take, RELAXED_FEET[1], yaw)]
    if yaw:
        steps += [settled(left(2.85, air=.3), take, RELAXED_FEET[0]),
                  settled(right(3.25, air=.3), take, RELAXED_FEET[1])]
    places = eyes(*gaze)

    def look(t):
        aside, up, ahead = places(t)
        return np.insert(take.root(t) + swung((aside, ahead), yaw * ease(3.1, 2.4, t)), 1, up)

    return Script(keys, steps, look, breathing(take, 1.5))


def _side_of_ball(take):
    """Where a ball passes that comes from the net: 1 for the right. With it, a place for the eyes to follow it to. Who
    runs straight ahead may have it on either side, so there the game turns the head."""
    side = np.sign(take.heading) if abs(take.heading) < 180 else 0
    if not side:
        return 0, (0, .8, 7)
    return side, (side * 4, .2, 1.5 if abs(take.heading) == 90 else -3)


def _reach_in_vain(take):
    """Comes too late with the racket stretched out, and the head drops."""
    aside, ahead = swung((0, 1), 0 if abs(take.heading) == 90 else take.heading)
    stretched = BRAKING_ARMS(hand=(.28 + .10 * aside, -.16, .56 * ahead), racket=(aside, .12, ahead),
                             off=(-.44, -.20, -.16), off_elbow=(-.8, -.5, -.3))
    lower = stretched(hand=(.28 + .10 * aside, -.28, .58 * ahead), racket=(aside, -.15, ahead))
    return _running_on(take,
                       [(.70, stretched, 16, .17, 5, 0), (1.02, lower, 17, .24, 9, 0)],
                       [(1.45, RELAXED(chest=(0, 4, 0))),
                        (2.05, SLUMP(chest=(6, 27, 3))),
                        (2.55, SLUMP),
                        (3.15, HAND_ON_HIP),
                        (take.length, HAND_ON_HIP(chest=(2, 6, 2)))],
                       [(0, 0, 1, 8), (.7, 0, .8, 5), (1.2, 0, .6, 1.5), (1.5, 0, 4.5, 4), *_head_shake(1.95),
                        (3.1, 0, 0, 2), (take.length, 0, 1.2, 9)])


def _swing_in_vain(take):
    """Swings when the ball has gone by, looks round after it, and can't believe it."""
    side, behind = _side_of_ball(take)
    if side >= 0:
        swing = [(.54, BRAKING_ARMS(hand=(.50, -.30, .06), racket=(.86, .30, -.20), palm=(-.1, -.4, .9),
                                    off=(-.30, -.14, .44)), 14, .15, 5, 38),
                 (.84, BRAKING_ARMS(hand=(.42, -.30, .44), racket=(.80, -.10, .55), palm=(-.5, -.1, .85),
                                    off=(-.40, -.20, .10)), 17, .24, 10, 8),
                 (1.06, BRAKING_ARMS(hand=(.08, -.04, .48), racket=(-.20, .90, .30), palm=(-.8, -.3, .4),
                                    off=(-.36, -.26, .10)), 13, .23, 8, -26)]
    else:
        swing = [(.54, BRAKING_ARMS(hand=(-.14, -.16, .34), racket=(-.55, .80, .10), palm=(-.7, -.4, -.5),
                                    off=(-.34, -.20, .16)), 14, .15, 5, -42),
                 (.84, BRAKING_ARMS(hand=(.14, -.28, .54), racket=(-.55, .05, .80), palm=(-.6, -.3, -.7),
                                    off=(-.46, -.24, -.02)), 17, .24, 10, -12),
                 (1.06, BRAKING_ARMS(hand=(.50, -.06, .36), racket=(.40, .66, .60), palm=(-.75, -.3, -.3),
                                    off=(-.48, -.28, -.14)), 13, .23, 8, 14)]
    return _running_on(take, swing,
                       [(1.38, RELAXED(hips=(0, 8, 0), chest=(side * 18, 12, 0), hand=(.26, -.38, .34),
                                       racket=(-.05, .35, .93), off=(-.32, -.48, .10))),
                        (1.70, RELAXED(hips=(side * 12, 3, 0), chest=(side * 44, 5, 0))),
                        (1.92, RELAXED(hips=(side * 10, 2, 0), chest=(side * 40, 1, 1), off=(-.32, -.08, .30))),
                        (2.24, HAND_ON_HEAD(chest=(side * 30, -2, 2))),
                        (2.70, HAND_ON_HEAD(chest=(0, 8, 2))),
                        (3.25, RELAXED(chest=(0, 14, 2))),
                        (take.length, RELAXED)],
                       [(0, 0, 1, 8), (.7, side, .8, 4), (1.05, side * 3, .5, 2), (1.45, *behind), (2.0, *behind),
                        (2.5, 0, .3, 3), (3.1, 0, 0, 2), (take.length, 0, 1.2, 9)])


def _look_after_it(take):
    """Pulls up, turns round to where the ball has landed, and opens both arms."""
    side, behind = _side_of_ball(take)
    return _running_on(take,
                       [(.66, BRAKING_ARMS(hand=(.34, -.22, .36), racket=(.25, .60, .75)), 4, .17, 6, side * 12),
                        (.92, BRAKING_ARMS(hand=(.42, -.28, .24), off=(-.42, -.28, .12)), -3, .20, 8, side * 30)],
                       [(1.45, RELAXED(hips=(side * 14, 2, 0), chest=(side * 48, 4, 0))),
                        (1.75, RELAXED(hips=(side * 14, 2, 0), chest=(side * 46, 2, 0))),
                        (2.15, SHRUG(chest=(side * 10, -5, 0))),
                        (2.70, SHRUG(chest=(-side * 6, -3, 1), hand=(.40, -.46, .20), off=(-.42, -.40, .22))),
                        (3.25, RELAXED(chest=(0, 9, 0))),
                        (take.length, RELAXED)],
                       [(0, 0, 1, 8), (.6, side * 2, .8, 4), (1.0, *behind), (1.85, *behind), (2.25, 0, 2.6, 7),
                        (2.8, 0, 1.8, 7), (3.3, 0, 0, 2.5), (take.length, 0, 1.2, 9)])


def _let_it_go(take):
    """Takes the racket out of the ball's way, sees it land, and wags a finger: out."""
    side, behind = _side_of_ball(take)
    away = BRAKING_ARMS(hand=(.38, -.06, .20), racket=(.25, .95, .05), palm=(-.9, .1, .3), off=(-.34, -.34, .18))
    wagging = RELAXED(hips=(side * 6, 1, 0), chest=(side * 14, -2, 2), off=(-.42, .22, .18), off_palm=(.3, 0, .9),
                      off_elbow=(-.75, -.3, .4), fingers=24)
    return _running_on(take,
                       [(.62, away, 2, .15, 3, side * 10), (.92, away(hand=(.39, -.02, .16)), -4, .13, 2, side * 28)],
                       [(1.35, RELAXED(hips=(side * 12, 2, 0), chest=(side * 44, 3, 0), hand=(.34, -.34, .30),
                                       racket=(.12, .66, .74))),
                        (1.70, RELAXED(hips=(side * 10, 2, 0), chest=(side * 34, 3, 0), off=(-.32, -.20, .28),
                                       fingers=40)),
                        (2.02, wagging),
                        (2.24, wagging(off=(-.31, .22, .19), chest=(side * 12, 1, 1))),
                        (2.46, wagging(chest=(side * 10, -1, 2))),
                        (2.68, wagging(off=(-.32, .19, .20), chest=(side * 8, 2, 1))),
                        (3.10, RELAXED),
                        (take.length, RELAXED)],
                       [(0, 0, 1, 8), (.5, side * 2, 1.2, 4), (.9, *behind), (1.75, *behind), (2.15, 0, 1.4, 8), (2.5, 0, .8, 8),
                        (take.length, 0, 1.2, 9)])


def _missed_serve(take):
    """A guess at the wrong side, a lunge that comes too late, and a look after the ball.

    The clip starts with the serve, which takes about 0.85 s: a racket that were out by then would be in its way.
    """
    side = np.sign(take.root(take.length)[0])
    style = styles.FOREHAND_LUNGE if side > 0 else styles.BACKHAND_LUNGE
    late = next(key for t, key in style.swing if t == 0)
    stretched = late(strike=None, hand_at=(side * .80, .92, .12), racket=(side * .92, .36, 0))
    keys = [(0, READY),
            (.34, READY(sit=(-side * .09, -.05, .19))),
            (.74, style.turn),
            (1.06, stretched),
            (1.22, stretched(hand_at=(side * .80, .74, .05), racket=(side * .98, .02, .05))),
            (1.62, facing(SLUMP(sit=(0, -.04, .10)), side * 48)),
            (take.length, RELAXED)]
    rear, front = (step(at=1.06, pivot=None, heel=0) for step in style.stance)
    relaxed = dict(zip((".L", ".R"), RELAXED_FEET))
    steps = [rear(land=.78), front(land=1.04), Step(rear.side, 1.54, (side * .12, -.24), at=take.length, air=.30),
             settled(Step(front.side, 1.88, air=.30), take, relaxed[front.side])]
    return Script(keys, standing(*READY_FEET) + steps,
                  eyes((0, 0, 1, 10), (.45, 0, 1, 10), (.8, side * 3, 1, 2), (1.25, side * 5, .6, -2),
                       (1.72, side * 1.6, 0, 1.6), (take.length, side, 1, 8)))


def _win_forehand(take):
    """Pumps of the fist, each smaller than the last, until it sinks."""
    keys = [(0, READY),
            (.28, FIST_LOW(off=(-.32, -.44, .08))),
            (.48, FIST_UP(chest=(-20, 4, 5))),
            (.66, FIST_LOW(off=(-.31, -.26, .26), chest=(-28, 24, -4))),
            (.86, FIST_UP),
            (1.04, FIST_LOW(off=(-.31, -.16, .29), sit=(0, -.01, .12), chest=(-26, 18, 0))),
            (1.24, FIST_UP(sit=(0, 0, .06))),
            (1.44, FIST_UP(off=(-.30, -.03, .31), off_elbow=SUNK, sit=(0, 0, .08), chest=(-22, 13, 1))),
            (1.66, FIST_UP(off=(-.31, .13, .27), sit=(.01, 0, .05), chest=(-18, 3, 3))),
            (1.88, FIST_UP(off=(-.30, -.05, .33), off_elbow=SUNK, sit=(.02, 0, .05), chest=(-14, 9, 2))),
            (2.12, FIST_UP(off=(-.30, -.14, .36), off_elbow=SUNK, sit=(.03, -.02, .03), chest=(-8, 1, 3))),
            (2.7, RELAXED(fingers=60)),
            (take.length, RELAXED)]
    steps = [left(.40, (-.24, .22), -8),
             settled(right(2.3, air=.3), take, RELAXED_FEET[1]),
             settled(left(2.75, air=.3), take, RELAXED_FEET[0])]
    look = eyes((0, 0, 1.2, 10), (.4, -1, 1, 8), (.66, -2, .2, 8), (.86, -3, 1.8, 8), (1.04, -3, .4, 8),
                (1.24, -3, 2, 8), (1.44, -3, 1.2, 8), (1.7, -4, 2.4, 7), (2.2, 2, 2, 7), (2.7, 0, .4, 3),
                (take.length, 0, 1.2, 9))
    return Script(keys, standing(*READY_FEET) + steps, look, breathing(take, 2))


def _held_fist(take):
    """One fist, held up to the player's box."""
    raised = FIST_UP(hips=(-18, 3, 0), sit=(-.03, 0, .04), chest=(-26, -2, 4), off=(-.31, .28, .25),
                     off_palm=(.7, 0, -.6), off_elbow=(-.55, -.15, .8))
    keys = [(.35, FIST_LOW(chest=(-24, 22, -4))),
            (.70, raised),
            (.95, raised(off=(-.29, .02, .28), off_elbow=SUNK, chest=(-28, 4, 2))),
            (1.15, raised),
            (1.38, raised(off=(-.29, .02, .28), off_elbow=SUNK, chest=(-27, 5, 2))),
            (1.60, raised(off=(-.31, .25, .26), sit=(-.02, 0, .03), chest=(-22, -4, 4))),
            (1.86, raised(off=(-.29, -.01, .31), off_elbow=SUNK, sit=(0, -.01, .03), chest=(-18, 3, 3))),
            (2.14, raised(off=(-.30, -.10, .35), off_elbow=SUNK, sit=(.02, -.02, .02), chest=(-12, -1, 2))),
            (2.75, RELAXED(fingers=60)),
            (take.length, RELAXED)]
    return _from_ready(take, keys,
                       eyes((0, 0, 1.2, 10), (.6, -7, 3, 5), (1.38, -7, 2, 5), (1.65, -7, 3.4, 5), (2.15, -3, 2, 6),
                            (2.8, 0, .4, 3), (take.length, 0, 1.2, 9)),
                       2.3, 2.75)


def _racket_to_stands(take):
    """The racket greets those on the right, with a nod."""
    raised = RELAXED(hips=(6, 0, 0), chest=(10, -5, -3), hand=(.40, .10, .30), racket=(.30, .93, .20),
                     palm=(-.85, .2, .5), off=(-.26, -.59, .06))
    keys = [(.40, RELAXED(chest=(6, 4, 0), hand=(.33, -.28, .34), racket=(.1, .75, .6), palm=(-.95, 0, .1))),
            (.85, raised),
            (1.15, raised(sit=(.05, -.03, .03), chest=(12, 5, -2), hand=(.42, -.01, .33))),
            (1.45, raised),
            (1.75, raised(sit=(.06, -.04, .02), chest=(9, 4, -2), hand=(.41, .00, .33))),
            (2.05, raised(chest=(6, -4, -2), hand=(.40, .06, .31))),
            (2.60, RELAXED(chest=(6, 4, 0), hand=(.32, -.30, .34), racket=(.1, .70, .65), palm=(-.95, 0, .1))),
            (take.length, RELAXED)]
    return _from_ready(take, keys,
                       eyes((0, 0, 1.2, 10), (.7, 6, 3, 6), (1.15, 6, 1.6, 6), (1.5, 6, 3.4, 6), (2.1, 3, 2, 7),
                            (2.8, 0, .6, 4), (take.length, 0, 1.2, 9)),
                       .75, 1.05)


def _both_fists(take):
    """Down into the knees: both arms are pulled in, and shaken twice."""
    pulled = Key(hips=(0, 20, 0), sit=(0, -.05, .20), chest=(0, 27, 0), hand=(.33, -.26, .25), racket=(.12, .90, .35),
                 palm=(-.95, 0, .2), off=(-.31, -.26, .25), off_palm=(.8, .4, -.3), off_elbow=(-.6, -.75, -.2),
                 fingers=78)
    wide = pulled(hips=(0, 6, 0), sit=(0, -.01, .07), chest=(0, -3, 0), hand=(.42, -.05, .34), off=(-.42, -.05, .34))
    shaken = pulled(chest=(0, 31, 0), hand=(.32, -.34, .23), off=(-.30, -.34, .23))
    keys = [(.35, wide),
            (.65, pulled),
            (.90, pulled(hand=(.34, -.19, .28), off=(-.32, -.19, .28), chest=(0, 22, 0))),
            (1.10, shaken),
            (1.35, pulled(hand=(.34, -.20, .28), off=(-.32, -.20, .28), chest=(0, 20, 0))),
            (1.55, shaken),
            (2.00, pulled(sit=(0, -.02, .10), chest=(0, 14, 0))),
            (2.70, RELAXED(fingers=60)),
            (take.length, RELAXED)]
    return _from_ready(take, keys,
                       eyes((0, 0, 1.2, 10), (.6, -2, 1.2, 7), (1.9, -3, 1.6, 7), (2.7, 0, .5, 4),
                            (take.length, 0, 1.2, 9)),
                       2.45, 2.85)


def _thumb_up(take):
    """A thumb for those on the left, who called it."""
    raised = RELAXED(hips=(-8, 1, 0), chest=(-15, -3, 2), off=(-.29, -.03, .41), off_palm=(1, 0, .1),
                     off_elbow=(-.55, -.8, .1), fingers=78)
    keys = [(.45, RELAXED(off=(-.28, -.36, .26), off_palm=(.9, .1, 0), fingers=78)),
            (.85, raised),
            (1.15, raised(off=(-.29, -.08, .40), chest=(-15, 4, 2))),
            (1.45, raised),
            (1.72, raised(off=(-.29, -.09, .39), sit=(.02, -.03, .01), chest=(-13, 3, 1))),
            (1.98, raised(off=(-.30, -.02, .39), sit=(.01, -.03, .01), chest=(-10, -2, 3))),
            (2.60, RELAXED(fingers=60)),
            (take.length, RELAXED)]
    return _from_ready(take, keys,
                       eyes((0, 0, 1.2, 10), (.6, -5, 2.4, 6), (1.15, -5, 1.2, 6), (1.5, -5, 2.8, 6), (2.1, -4, 1.8, 6),
                            (2.8, 0, .6, 4),
                            (take.length, 0, 1.2, 9)),
                       .75, 1.05)


def _pat_strings(take):
    """The racket has earned it: three pats, and a look up."""
    held = CRADLE(chest=(-4, 9, 0), hand=(.17, -.36, .22), racket=(-.66, .36, .66), palm=(-.35, -.85, .1), off=None)
    pats = [(.70 + .20 * n, held(off=(-.13, (-.03, -.13)[n % 2], .46), off_palm=(.2, -.95, 0),
                                 off_elbow=(-.45, -.75, .4), fingers=12)) for n in range(6)]
    keys = [*pats,
            (2.15, held(off=(-.28, -.30, .32), off_palm=(.5, -.6, 0), chest=(-8, 2, 0))),
            (2.80, CRADLE),
            (take.length, RELAXED)]
    return _from_ready(take, keys,
                       eyes((0, 0, 1.2, 10), (.6, -.1, 1.15, .6), (1.7, -.1, 1.15, .6), (2.2, -4, 2.4, 6),
                            (take.length, 0, 1.2, 9)),
                       .75, 1.05)


def _win_match(take):
    """Down into the knees, a jump, and both arms stay up."""
    keys = [(0, READY),
            (.32, FIST_LOW(hips=(0, 24, 0), sit=(0, -.08, .27), chest=(0, 34, 0))),
            (.50, Key(hand=(.34, .05, .34), racket=(.1, .95, .2), palm=(-.9, 0, .3), off=(-.30, .05, .32), fingers=78)),
            (.68, ARMS_UP(sit=(0, .02, -.22))),
            (.98, ARMS_UP(sit=(0, 0, .14), chest=(0, -2, 0), hand=(.44, .42, .14), off=(-.44, .44, .14))),
            (1.30, ARMS_UP),
            (1.60, ARMS_UP(sit=(.01, .01, .04), chest=(9, -7, 2), hand=(.44, .56, .10), off=(-.44, .58, .10))),
            (1.90, ARMS_UP(sit=(.02, .02, .01), chest=(16, -12, 2))),
            (2.20, ARMS_UP(sit=(-.01, .01, .04), chest=(0, -6, 0), hand=(.44, .57, .10), off=(-.44, .59, .10))),
            (2.50, ARMS_UP(sit=(-.02, .02, .01), chest=(-14, -10, -2))),
            (3.05, Key(hand=(.38, -.12, .32), racket=(.1, .85, .5), palm=(-.95, 0, .2), off=(-.34, -.14, .30))),
            (take.length, RELAXED)]
    steps = [left(.86, RELAXED_FEET[0][:2], -14, air=.36, up=.30), right(.87, (.22, .02), 12, air=.37, up=.30)]
    look = eyes((0, 0, 1.2, 10), (.3, 0, 0, 3), (.7, 0, 6, 5), (1.3, 0, 7, 4), (1.9, 5, 4, 5), (2.5, -5, 4, 5),
                (take.length, 0, 1.2, 9))
    return Script(keys, [step(off=50) for step in standing(*READY_FEET)] + steps, look, chain=0)


def _wave(take):
    """To the stands on the left, then to those on the right."""
    def waving(n):
        yaw = -34 + 62 * ease(3, 6, n)
        return facing(RELAXED(hips=(0, 0, 0), sit=(0, -.02, .008), chest=(0, -4, 5),
                              off=((-.50, -.26)[n % 2], (.48, .58)[n % 2], .20), off_palm=(0, .1, 1),
                              off_elbow=(-.75, .5, .4), fingers=6),
                      yaw * .5, yaw * .5)

    keys = [(.45, RELAXED(off=(-.28, -.10, .32), off_palm=(.6, 0, .7))),
            *((.85 + .30 * n, waving(n)) for n in range(9)),
            (3.70, Key(off=(-.30, -.16, .30), off_palm=(.6, 0, .7))),
            (take.length, RELAXED)]
    return _from_ready(take, keys,
                       eyes((0, 0, 1.2, 10), (.8, -7, 4, 6), (1.7, -6, 4, 7), (2.6, 6, 4, 7), (3.3, 7, 4, 6),
                            (take.length, 0, 1.2, 9)),
                       .5, .9)


def _lose_match(take):
    """Bent double with a hand on the knee, then up with the head still down."""
    doubled = Key(hips=(0, 40, 0), sit=(0, -.17, .12), chest=(0, 62, 0), hand=(.27, -.58, .02), racket=(.10, -.50, .86),
                  palm=(-.98, 0, .1), off=(-.21, -.56, -.12), off_palm=(.2, -.7, -.6), touch=True)
    keys = [(.55, SLUMP),
            (1.25, doubled),
            (2.2, doubled(chest=(3, 66, 0))),
            (3.1, SLUMP),
            (take.length, HAND_ON_HIP(chest=(0, 17, 2)))]
    return _from_ready(take, keys, eyes((0, 0, 1.2, 10), (.6, 0, 0, 1.6), *_head_shake(1.4, ahead=.6),
                                        (take.length, 0, 0, 1.4)), 3.0, 3.5)


def _habit(take, keys, look, **more):
    return Script([(0, RELAXED), *keys, (take.length, RELAXED)], standing(*RELAXED_FEET), look, breathing(take, 1.2),
                  **more)


def _straighten_strings(take):
    held = CRADLE(chest=(0, 10, 0), hand=(.17, -.36, .22), racket=(-.66, .36, .66), palm=(-.35, -.85, .1), off=None)
    plucks = [(.75 + .26 * n, held(off=(-.12 + (.02, -.02)[n % 2], -.14 - .025 * (n % 2), .46 + .01 * n),
                                   off_palm=(.6, -.8, 0), off_elbow=(-.2, -.85, .5), fingers=(22, 52)[n % 2]))
              for n in range(6)]
    return _habit(take, plucks,
                  eyes((0, 0, 1.2, 6), (.6, -.1, 1.15, .55), (2.1, -.1, 1.15, .55), (take.length, 0, 1.2, 8)))


def _shake_arm(take):
    def shaken(n):
        return RELAXED(chest=(-4, 7, -4), off=(-.33 - .03 * (n % 2), -.55, (.02, .14)[n % 2]),
                       off_palm=(.8, 0, (-.7, .6)[n % 2]), fingers=12)

    keys = [(.55 + .15 * n, shaken(n)) for n in range(8)] + [
        (2.2, RELAXED(hips=(0, 2, 3), sit=(-.03, -.04, .008), chest=(5, 2, -1)))]
    return _habit(take, keys, eyes((0, 0, 1.2, 8), (.7, -.6, 0, 2.5), (1.7, .2, 0, 3), (take.length, 0, 1.2, 8)))


def _bounce_on_toes(take):
    def lift(t):
        return ease(.3, .7, t) * ease(2.6, 2.2, t) * -np.cos(np.pi * 2 * 2.4 * (t - .3))

    loose = CRADLE(sit=(0, -.02, .045))
    script = _habit(take, [(.55, loose), (2.4, loose)], None, heels=lambda t: 26 * max(lift(t), 0))
    return replace(script, sway=lambda t: np.array([(0, 0, 0), (0, 0, -.05 * lift(t)), (0, -1.5 * lift(t), 0)]))


def _wipe_brow(take):
    brow = RELAXED(chest=(4, 9, 0), off_palm=(.1, -.2, -1), off_elbow=(-.35, .1, .9), fingers=18)
    keys = [(.45, Key(off=(-.18, -.18, .32), off_palm=(.8, 0, -.5))),
            (.85, brow(off=(.04, .25, .22))),
            (1.05, brow(off=(.03, .26, .215))),
            (1.55, brow(off=(-.15, .27, .17), off_elbow=(-.75, 0, .65), chest=(-3, 6, 0))),
            (2.05, Key(off=(-.32, -.20, .26), off_palm=(.6, -.7, 0)))]
    return _habit(take, keys, eyes((0, 0, 1.2, 8), (.8, 0, 0, 3), (1.5, .6, .3, 4), (take.length, 0, 1.2, 8)))


HANDSHAKE = (0, 1.05, .60)


def _handshake(take, nod):
    """The game has put the racket into the left hand. Both players keep the same times, so that their hands meet."""
    carrying = RELAXED(hand=(.26, -.58, .06), off=(-.31, -.59, .06), off_racket=(-.08, -.55, .83),
                       off_palm=(.98, 0, .1), fingers=70)

    def shaking(rise):
        return carrying(hips=(-8, 7, 0), sit=(0, .03, .015), chest=(-17, 11 + nod, 0), hand=None,
                        hand_at=tuple(np.add(HANDSHAKE, (0, rise, 0))), racket=(-.1, .80, .58), palm=(-1, 0, -.15),
                        elbow=(.1, -.8, .6))

    shakes = [(1.1 + .22 * n, shaking(rise)) for n, rise in enumerate((0, .035, -.035, .03, -.03, .015, 0))]
    keys = [(0, carrying),
            (.35, carrying),
            *shakes,
            (3.6, shaking(0)),
            (4.5, carrying),
            (take.length, carrying(sit=(-.02, -.04, .008)))]
    steps = [right(.85, (.13, .22), 8, air=.35), settled(right(4.6, air=.35), take, RELAXED_FEET[1])]
    look = eyes((0, 0, 1.65, 1.2), (.8, 0, 1.35, 1.2), (1.3, 0, 1.65, 1.2), (1.8, 0, 1.55 - nod * .05, 1.2),
                (2.3, 0, 1.65, 1.2), (4, 0, 1.65, 1.2), (5, nod - 2, 1.9 - nod * .25, 4), (take.length, 0, 1.5, 5))
    return Script(keys, standing(*RELAXED_FEET) + steps, look, breathing(take, 1))


SCRIPTS = {
    "ReachInVain": _reach_in_vain, "SwingInVain": _swing_in_vain, "LookAfterIt": _look_after_it, "LetItGo": _let_it_go,
    "LookToTheSky": _look_to_the_sky, "HandToTheHead": _hand_to_the_head, "ShadowStroke": _shadow_stroke,
    "SwipeAtTheGround": _swipe_at_the_ground,
    "MissServeForehand": _missed_serve, "MissServeBackhand": _missed_serve,
    "WinShotForehand": _win_forehand, "HeldFist": _held_fist, "RacketToStands": _racket_to_stands,
    "BothFists": _both_fists, "ThumbUp": _thumb_up, "PatStrings": _pat_strings,
    "WinMatch": _win_match, "WinMatchHandWaving": _wave, "LoseMatch": _lose_match,
    "Relaxed_1": _straighten_strings, "Relaxed_2": _shake_arm, "Relaxed_3": _bounce_on_toes, "Relaxed_4": _wipe_brow,
    "Congratulations_1": lambda take: _handshake(take, 0), "Congratulation_2": lambda take: _handshake(take, 5),
}
