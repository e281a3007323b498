"""What people do around the club without a ball: wait, talk, read the board, sit, stretch.

These are watched from close by for minutes. So the loops are long, no pose is held dead, and hips, hands and eyes never
change at the same moment.
"""
import math

import numpy as np

from .gaits import RUN_ARMS
from .moves import settled
from .reactions import HAND_ON_HEAD, HAND_ON_HIP
from .script import Key, Script, Step, left, right, standing
from .stances import CRADLE, RELAXED, RELAXED_FEET, breathing, eyes

ON_RIGHT_LEG = dict(hips=(-2, 1, -4), sit=(.055, -.04, .010))
ON_LEFT_LEG = dict(hips=(5, 2, 4), sit=(-.065, -.02, .012))
HANGING = Key(hand=RELAXED.hand, racket=RELAXED.racket, palm=RELAXED.palm)
LEFT_HANGING = Key(off=RELAXED.off, off_palm=RELAXED.off_palm)
LEFT_ON_HIP = HAND_ON_HIP(hips=None, sit=None, chest=None, hand=None, racket=None, palm=None)
HOLDING = CRADLE(hips=None, sit=None, chest=None)
PARTNER = (0, 1.62, 2.2)        # his eyes


def alive(take, depth=1.3):
    """A sway: breath, and the small drift of somebody who balances. Its periods share no beat."""
    breath = breathing(take, depth)

    def sway(t):
        slow, quick = (math.sin(math.tau * max(1, round(take.length / seconds)) * t / take.length)
                       for seconds in (4.6, 2.9))
        return breath(t) + [(1.2 * slow, 0, .4 * quick), (.006 * slow, .005 * quick, 0), (1.8 * quick, 0, -.7 * slow)]

    return sway


def glances(take, first, *later):
    """A look that rests on one place after the other, each told as (time, right, up, forward), and ends on the first."""
    keys, last = [(0, *first)], first
    for t, *place in (*later, (take.length - .1, *first)):
        keys += [(max(t - .55, keys[-1][0] + .02), *last), (t, *place)]
        last = place
    return eyes(*keys)


def nodding(look, *moments):
    """Adds two nods at each of these times."""
    def nodded(t):
        dip = sum(math.sin(math.tau * (t - start)) ** 2 * (1.3 - t + start) for start in moments if 0 < t - start < 1)
        place = look(t)
        return place - (0, .17 * dip * math.hypot(place[0], place[2]), 0)

    return nodded


def _idle(take, keys, look, steps=()):
    return Script(keys, standing(*RELAXED_FEET) + list(steps), look, alive(take))


def _step_out_and_back(take, step, foot, out, place, back):
    return [step(out, place[:2], place[2], air=.42, up=.035, off=18),
            settled(step(back, air=.42, up=.035, off=18), take, foot)]


# -- Waiting -----------------------------------------------------------------------------------------------------------
def _wait(take):
    """From leg to leg, the racket up into the left hand for a look at the strings, a hand on the hip."""
    keys = [(0, RELAXED),
            (2.0, RELAXED(chest=(-5, 2, 3), hand=(.27, -.60, .11), **ON_RIGHT_LEG)),
            (3.3, Key(chest=(3, 4, -2), **ON_LEFT_LEG)),
            (4.0, RELAXED(hips=None, sit=None, chest=None, hand=(.26, -.59, .05))),
            (5.1, HOLDING),
            (6.2, HOLDING(chest=(0, 8, -2), hand=(.15, -.35, .28), racket=(-.58, .52, .62))),
            (7.2, HOLDING(hand=(.14, -.36, .28), racket=(-.66, .42, .62), palm=(-.35, -.75, -.3), **ON_LEFT_LEG)),
            (8.4, HOLDING(chest=(4, 3, 2), **ON_RIGHT_LEG)),
            (9.6, HOLDING(hand=(.12, -.42, .25))),
            (10.7, HANGING),
            (11.0, LEFT_ON_HIP(chest=(-8, 0, 4))),
            (12.4, HANGING(hand=(.28, -.59, .13), racket=(.02, -.45, .89), **ON_RIGHT_LEG)),
            (13.6, HANGING(chest=(6, 1, -1), hand=(.28, -.60, .02), **ON_LEFT_LEG)),
            (15.0, LEFT_ON_HIP),
            (15.5, Key(chest=(2, 4, -2), **ON_LEFT_LEG)),
            (16.1, LEFT_HANGING)]
    look = glances(take, (0, 1.6, 4), (2.2, -2, 1.7, 5), (3.8, .3, 1.6, 4), (5.7, -.1, 1.15, .6), (8.1, 0, 1.6, 4),
                   (11.4, -4, 2.2, 5), (13.3, 3, 1.5, 5), (15.2, .2, 1.6, 4))
    return _idle(take, keys, look, _step_out_and_back(take, left, RELAXED_FEET[0], 2.8, (-.23, .10, -20), 17.2))


def _wait_restless(take):
    """Taps the strings on the heel of the hand, rolls the shoulders, and looks for the opponent."""
    tapping = HOLDING(off=(-.20, -.36, .42), off_palm=(.2, .95, 0), palm=(-.3, -.9, -.1), fingers=14)
    taps = [(1.4 + .24 * n, tapping(hand=(.17, -.37, .22), racket=(-.76, (.48, .20)[n % 2], .50))) for n in range(9)]
    keys = [(0, RELAXED), *taps,
            (2.5, Key(chest=(0, 7, -2), **ON_LEFT_LEG)),
            (4.4, RELAXED(chest=(0, 4, 0), **ON_LEFT_LEG)),
            (5.3, RELAXED(chest=(14, 2, 5), hand=(.30, -.57, -.02), off=(-.24, -.57, .16), **ON_RIGHT_LEG)),
            (6.2, RELAXED(chest=(-14, 2, -4), hand=(.25, -.57, .18), off=(-.29, -.58, -.06), **ON_LEFT_LEG)),
            (7.1, RELAXED(chest=(9, 0, 4), **ON_RIGHT_LEG)),
            (8.5, RELAXED(chest=(-2, -3, 2)))]
    return _idle(take, keys, glances(take, (0, 1.6, 4), (1.3, -.1, 1.1, .7), (3.9, 0, 1.6, 5), (7.4, 4, 1.6, 4)))


# -- Talking: with or without a racket, so it is the left hand that speaks ----------------------------------------------
def _saying(aside, up, ahead, palm=(.45, .85, .1), fingers=12):
    return Key(off=(aside, up, ahead), off_palm=palm, fingers=fingers)


def _beats(start, count, aside=-.24):
    """The hand marks the stresses of a sentence."""
    return [(start + .31 * n + .05 * (n % 3), _saying(aside - .025 * n, (-.27, -.35)[n % 2], (.30, .35)[n % 2]))
            for n in range(count)]


def _tell(take):
    keys = [(0, RELAXED),
            *_beats(.9, 6),
            (1.5, Key(chest=(6, 7, -1), hips=(2, 3, -1), sit=(.01, -.01, .012))),
            (2.4, HANGING(hand=(.27, -.58, .13), racket=(.04, -.48, .87))),
            (3.5, _saying(-.50, -.18, .26, (.2, .6, .75))(chest=(-12, 1, -2), **ON_LEFT_LEG)),     # over there
            (4.3, _saying(-.55, -.12, .24, (.2, .6, .75))),
            (5.3, LEFT_HANGING(chest=(2, 4, -2))),
            (6.0, HANGING(**ON_LEFT_LEG)),
            (6.4, LEFT_HANGING),
            (7.2, RELAXED(chest=(0, -4, 2), hand=(.36, -.46, .20), racket=(.35, -.18, .92), palm=(-.75, .55, .35),
                          off=(-.38, -.37, .24), off_palm=(.2, 1, .1), fingers=8)),                 # what can one do
            (7.9, RELAXED(chest=(2, -2, 3), hand=(.37, -.48, .18), racket=(.35, -.24, .90), palm=(-.75, .55, .35),
                          off=(-.40, -.39, .22), off_palm=(.2, 1, .1), fingers=8)),
            (8.9, HANGING(chest=(7, 7, 2), **ON_RIGHT_LEG)),
            *_beats(8.8, 5, -.16),
            (11.2, LEFT_HANGING(chest=(-2, 2, 3)))]
    look = glances(take, PARTNER, (3.4, -5, 1.6, 3), (4.8, *PARTNER), (7.1, .5, 2.1, 2.2), (8.2, *PARTNER))
    return _idle(take, keys, nodding(look, 1.2, 9.2, 11.4))


def _listen(take):
    chin = Key(off=(-.03, .03, .21), off_palm=(.3, .2, -.9), off_elbow=(-.1, -.85, .5), fingers=58, touch=True)
    keys = [(0, HAND_ON_HIP(chest=(-3, 3, 3))),
            (2.0, HAND_ON_HIP(chest=(3, 5, 3), hand=(.27, -.60, .12), **ON_RIGHT_LEG)),
            (3.2, LEFT_ON_HIP),
            (3.6, Key(chest=(2, 5, -2), **ON_LEFT_LEG)),
            (3.9, Key(off=(-.22, -.30, .26))),
            (4.6, chin),
            (5.2, HANGING(hand=(.25, -.60, .04))),
            (6.8, chin(chest=(5, 7, -3), off=(-.02, .025, .21))),
            *_beats(7.6, 5),
            (8.0, HANGING(chest=(4, 3, 0), **ON_LEFT_LEG)),
            (9.8, LEFT_HANGING(chest=(-2, -5, 3), **ON_RIGHT_LEG)),
            (10.6, HANGING(chest=(0, 8, 2), hand=(.28, -.58, .14))),
            (11.4, LEFT_HANGING(chest=(0, 2, 3))),
            (12.5, LEFT_ON_HIP)]
    look = glances(take, PARTNER, (4.9, .5, .6, 2.2), (6.9, *PARTNER), (9.9, 0, 2.2, 2.2), (10.7, *PARTNER))
    return _idle(take, keys, nodding(look, .6, 2.4, 5.6, 12))


def _laugh(take):
    shakes = [(3.3 + .17 * n, Key(chest=(3, (9, 13)[n % 2] - n * .6, 1))) for n in range(8)]
    keys = [(0, RELAXED), *_beats(.8, 4),
            (2.7, RELAXED(chest=(-3, -8, 2), off=(-.10, -.30, .20), off_palm=(.3, 0, -.95), touch=True, **ON_LEFT_LEG)),
            *shakes,
            (4.6, Key(off=(-.10, -.32, .20), off_palm=(.3, 0, -.95), touch=True, **ON_LEFT_LEG)),
            (5.6, RELAXED(hand=(.27, -.59, .13), **ON_RIGHT_LEG))]
    look = glances(take, PARTNER, (2.7, 0, 2.8, 2.2), (3.5, .3, .6, 2.2), (5, *PARTNER))
    return _idle(take, keys, nodding(look, 6))


def _read_board(take):
    """Down the table line by line, a finger on his own name, and a scratch of the head."""
    hands_on_hips = HAND_ON_HIP(hand=(.215, -.41, .03), racket=(-.2, -.3, .9), palm=(-.8, -.5, .1),
                                elbow=(.85, -.5, -.35))
    pointing = Key(off=(-.16, .04, .54), off_palm=(.4, -.9, 0), fingers=30)
    keys = [(0, hands_on_hips(chest=(0, -2, 2))),
            (2.6, hands_on_hips(chest=(3, 5, -2), **ON_LEFT_LEG)),
            (3.9, hands_on_hips(chest=(4, 11, -1), hips=(3, 6, 2), sit=(-.04, -.03, .015))),
            (4.5, Key(off=(-.22, -.26, .30))),
            (5.1, pointing(chest=(12, 12, 0))),
            (5.4, HANGING),
            (6.6, pointing(off=(-.15, -.10, .54), chest=(10, 13, 0), hips=(4, 6, 0), sit=(0, 0, .015))),
            (7.5, Key(off=(-.24, -.05, .30))),
            *((8.2 + .22 * n, HAND_ON_HEAD(off=(-.10, .34, (0, -.03)[n % 2]), **ON_RIGHT_LEG)) for n in range(6)),
            (10.1, Key(off=(-.26, -.10, .28))),
            (10.9, RELAXED(**ON_RIGHT_LEG)),
            (12.6, hands_on_hips(chest=(-3, 0, 3)))]
    lines = [(1 + .75 * n, (.5, -.5)[n % 2], 2.2 - .13 * n, 2.5) for n in range(5)]
    look = glances(take, (-.5, 2.3, 2.5), *lines, (5.2, 0, 1.7, 2.5), (6.6, 0, 1.3, 2.5), (8.6, .3, 2.2, 2.5),
                   (11.2, 3, 1.5, 2.5))
    return _idle(take, keys, nodding(look, 10))


# -- The bench: its seat is 0.47 m high, and its middle 0.40 m behind the root -------------------------------------------
SEATED = Key(hips=(0, -8, 0), sit=(0, -.37, .355), chest=(0, 6, 0),
             hand_at=(.17, .69, -.13), racket=(-.62, .22, .75), palm=(-.1, -1, .1), elbow=(.35, -.9, -.2),
             off_at=(-.17, .67, -.13), off_palm=(.1, -1, 0), off_elbow=(-.35, -.9, -.2), fingers=20)
ELBOWS_ON_KNEES = SEATED(hips=(0, 16, 0), chest=(0, 44, 0), hand_at=(.06, .68, .16), racket=(-.3, .6, .75),
                         palm=(-.95, -.2, -.1), elbow=(.2, -.95, .1), off_at=(-.06, .68, .16), off_palm=(.95, -.2, 0),
                         off_elbow=(-.2, -.95, .1), fingers=34)
SEATED_FEET = (-.21, .15, -14), (.21, .13, 14)
RISING = SEATED(hips=(0, 34, 0), sit=(0, -.25, .30), chest=(0, 48, 0), hand_at=(.25, .64, .10), racket=(-.2, .15, .95),
                palm=(-.9, -.3, 0), off_at=(-.20, .62, .03))


def _rest(take):
    """Follows the play, leans on his knees, sits back and puts a leg out."""
    leaning_back = SEATED(hips=(0, -14, 0), chest=(-4, -3, 2), hand_at=(.17, .70, -.19), off_at=(-.17, .68, -.19))
    keys = [(0, SEATED),
            (2.2, SEATED(chest=(-7, 9, -1), off_at=(-.18, .66, -.08))),
            (3.4, SEATED(chest=(3, 8, 1))),
            (4.8, ELBOWS_ON_KNEES),
            (6.2, ELBOWS_ON_KNEES(chest=(5, 46, 2), hand_at=(.05, .70, .15), off_at=(-.07, .66, .17), fingers=20)),
            (7.6, ELBOWS_ON_KNEES(chest=(-4, 45, -1), hand_at=(.07, .66, .17), off_at=(-.05, .70, .15))),
            (9.0, ELBOWS_ON_KNEES),
            (10.4, SEATED),
            (11.6, leaning_back),
            (13.6, leaning_back(chest=(8, -2, -2), hand_at=(.18, .69, -.14))),
            (15.4, leaning_back(chest=(0, 0, 0), fingers=34))]
    steps = [right(11.5, (.25, .36), 22, air=.6, up=.04, off=8),
             settled(right(16.5, air=.6, up=.04, off=8), take, SEATED_FEET[1])]
    look = glances(take, (0, 1.2, 6), (1.6, -5, 1.2, 6), (3.1, 4, 1.2, 6), (5.2, 0, 0, 1.3), (7.3, -2, 1, 6),
                   (8.8, 3, 1, 6), (11.8, -1, 4.5, 6), (13.6, 6, 1.4, 5), (15.6, -3, 1.2, 6))
    breath = breathing(take, 1.5)
    return Script(keys, standing(*SEATED_FEET) + steps, look, breath)


def _get_up(take):
    """The nose goes over the toes before the hips leave the seat. Then a step away from the bench."""
    keys = [(0, SEATED), (.55, RISING),
            (1.15, RELAXED(hips=(0, 9, 0), sit=(0, -.02, .04), chest=(0, 12, 0), racket=(.04, -.40, .91))),
            (1.7, RELAXED(sit=(-.02, 0, .02), hand=(.26, -.58, .14))),
            (take.length, RELAXED)]
    steps = [settled(left(1.7, air=.42, strike=-12), take, RELAXED_FEET[0]),
             settled(right(2.25, air=.42), take, RELAXED_FEET[1])]
    return Script(keys, standing(*SEATED_FEET) + steps,
                  eyes((0, 0, 1.2, 6), (.5, 0, .3, 3), (1.2, 1, 1.5, 6), (take.length, 4, 1.6, 5)))


def _sit_down(take):
    keys = [(0, RELAXED), (.85, RISING), (1.3, SEATED(hips=(0, 6, 0), chest=(0, 22, 0))), (take.length, SEATED)]
    return Script(keys, standing(*SEATED_FEET), eyes((0, 0, 1.6, 4), (.7, 0, 0, 2), (take.length, 0, 1.2, 6)))


# -- Warming up --------------------------------------------------------------------------------------------------------
WIDE_FEET = (-.42, .03, -20), (.42, .03, 20)
AKIMBO = Key(hips=(0, 2, 0), sit=(0, -.04, .06), chest=(0, 2, 0), hand=(.215, -.41, .03), racket=(-.2, -.3, .9),
             palm=(-.8, -.5, .1), elbow=(.85, -.5, -.35), off=HAND_ON_HIP.off, off_palm=HAND_ON_HIP.off_palm,
             off_elbow=HAND_ON_HIP.off_elbow, touch=True)
ARMS_OUT = Key(hand=(.70, -.12, .10), racket=(.55, 0, .83), palm=(0, -1, 0), off=(-.70, -.12, .10),
               off_palm=(0, -1, 0), fingers=12)


def _side_stretch(take):
    """An arm over the head to each side, then a lunge to each side; each goes a little further while it is held."""
    def left_arm_over(tip):
        return AKIMBO(hips=(0, 0, tip * .25), sit=(-.07, -.04, .07), chest=(0, 0, tip), hand=(.07, -.42, .06),
                      off=(.16, .60, .04), off_palm=(.8, -.5, 0), off_elbow=(-.2, .95, .1), fingers=12)

    def right_arm_over(tip):
        return AKIMBO(hips=(0, 0, -tip * .25), sit=(.07, -.04, .07), chest=(0, 0, -tip), off=(-.07, -.42, .06),
                      hand=(-.16, .60, .04), racket=(-.5, .3, -.8), palm=(-.7, -.6, .2), elbow=(.2, .95, .1))

    def lunge(side, depth):
        return Key(hips=(side * 8, 26, 0), sit=(side * .22, -.14, depth), chest=(side * 12, 32, 0),
                   hand=(.12, -.42, .26), racket=(-.6, .2, .75), palm=(-.3, -.9, 0), off=(-.12, -.42, .26),
                   off_palm=(.3, -.9, 0))

    keys = [(0, AKIMBO), (.7, Key(off=(-.66, .05, .10), off_palm=(0, .3, .9))),
            (1.4, left_arm_over(22)), (2.5, left_arm_over(29)),
            (3.15, Key(off=(-.64, 0, .12), off_palm=(0, -.3, .9), hand=(.30, -.42, .08))),
            (3.7, AKIMBO(hand=(.66, .05, .10), racket=(.5, .8, -.2), palm=(0, .3, .9), elbow=None)),
            (4.4, right_arm_over(22)), (5.5, right_arm_over(29)),
            (6.15, Key(hand=(.64, 0, .12), racket=(.5, .7, .3), palm=(0, -.3, .9))),
            (6.8, AKIMBO), (7.7, lunge(1, .24)), (8.6, lunge(1, .30)), (9.25, lunge(0, .15)), (9.9, lunge(-1, .24)),
            (10.8, lunge(-1, .30))]
    return Script(keys, standing(*WIDE_FEET), glances(take, (0, 1.6, 5), (7.6, .5, .2, 3), (9.8, -.5, .2, 3)),
                  breathing(take, 1.2))


def _twist(take):
    """The shoulders swing round with the arms out, then the hands go down to the toes."""
    def turned(yaw):
        return ARMS_OUT(hips=(yaw * .4, 3, 0), sit=(yaw * .0006, -.04, .08), chest=(yaw, 3, 0))

    folded = Key(hips=(0, 62, 0), sit=(0, -.17, .10), chest=(0, 82, 0), hand=(.16, -.60, .05), racket=(-.5, -.6, .6),
                 palm=(-.3, 0, -.95), off=(-.16, -.60, .05), off_palm=(.3, 0, -.95), fingers=10)
    keys = [(0, AKIMBO), *((1 + .9 * n, turned(62 * (1, -1)[n % 2])) for n in range(4)), (4.6, turned(0)),
            (5.8, folded), (6.3, folded(chest=(0, 76, 0))), (6.9, folded(hips=(0, 66, 0), chest=(0, 86, 0)))]
    turns = [(1 + .9 * n, 5 * (1, -1)[n % 2], 1.6, 3) for n in range(4)]
    look = eyes((0, 0, 1.6, 5), *turns, (4.6, 0, 1.6, 5), (5.6, 0, 0, .9), (7, 0, 0, .9), (8.2, 0, 1.6, 5),
                (take.length, 0, 1.6, 5))
    return Script(keys, standing(*WIDE_FEET), look, breathing(take, 1.2))


def _balance(take):
    """On one leg and then on the other, with the arms out."""
    feet = (-.13, .05, -8), (.13, .05, 8)
    level = RELAXED(hips=(0, 2, 0), sit=(0, -.04, .012), chest=(0, 2, 0))
    keys, steps = [], standing(*feet)
    for start, side, foot, lifted in ((0, 1, ".L", feet[0]), (take.length / 2, -1, ".R", feet[1])):
        poised = ARMS_OUT(hips=(0, 0, -3 * side), sit=(.115 * side, -.03, .025), chest=(0, 2, 3 * side))
        keys += [(start, level), (start + 1.1, poised),
                 (start + 2.0, poised(chest=(3, 4, 7 * side), hand=(.70, -.12 - .10 * side, .10),
                                      off=(-.70, -.12 + .10 * side, .10))),
                 (start + 2.7, poised(chest=(-2, 2, 0))), (start + 3.5, poised)]
        steps.append(Step(foot, start + 3.8, lifted[:2], lifted[2], air=3, up=.40))
    return Script(keys, steps, sway=breathing(take, 1))


def _run_on_the_spot(take):
    beat = take.length / 8
    steps = [Step((".L", ".R")[n % 2], n * beat, ((-.11, .11)[n % 2], .05), air=beat * 1.3, up=.30)
             for n in range(-3, 12)]
    keys = [(n * beat, RUN_ARMS[1 - n % 2](hips=(0, 5, 0), chest=((-7, 7)[n % 2], 7, 0))) for n in range(8)]

    def bobbing(t):
        return np.array([(0, 0, 0), (0, -.02, .025 + .028 * math.cos(math.tau * t / beat - 2)), (0, 0, 0)])

    return Script(keys, steps, sway=bobbing, heels=lambda _: 14)


SCRIPTS = {
    "Wait": _wait, "WaitRestless": _wait_restless, "Tell": _tell, "Listen": _listen, "Laugh": _laugh,
    "ReadBoard": _read_board, "Rest": _rest, "GetUp": _get_up, "SitDown": _sit_down,
    "SideStretch": _side_stretch, "Twist": _twist, "Balance": _balance, "RunOnTheSpot": _run_on_the_spot,
}
