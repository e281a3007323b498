"""Starts, stops and turns. The game mixes neighbouring directions, so they step with the same foot where they can."""
from dataclasses import replace

import numpy as np

from .gaits import JOG_ARMS, RUN_ARMS, SPRINT, WALK_ARMS, leaning, looking_along, over_the_shoulder
from .geometry import ease, swung
from .script import Key, Script, left, right, standing
from .stances import CRADLE, READY, READY_FEET, RELAXED, RELAXED_FEET, SERVE_FEET, SERVE_STANCE

BRAKING_ARMS = Key(hand=(.27, -.28, .30), racket=(-.05, .78, .62), palm=(-.95, 0, -.1), off=(-.36, -.26, .22),
                   off_palm=(.5, -.8, .1), off_elbow=(-.6, -.8, 0))


def body(arms, yaw, way, lean, sit, stoop=0, chest=None, hang=0):
    """A key of a body that looks to `yaw` and leans along `way`; the hips hang so far ahead of the root."""
    chest = yaw if chest is None else chest
    hips_lean, hips_tilt = leaning(lean, way, yaw)
    chest_lean, chest_tilt = leaning(lean * 1.15, way, chest)
    return arms(hips=(yaw, hips_lean + stoop, hips_tilt), chest=(chest, chest_lean + stoop * 1.3, chest_tilt),
                sit=(*(swung((0, hang), way) + swung((0, -.003 * stoop), yaw)), sit))


def facing(key, yaw, chest_ahead=0):
    """A standing key turned as a whole."""
    return key(hips=(key.hips[0] + yaw, *key.hips[1:]), chest=(key.chest[0] + yaw + chest_ahead, *key.chest[1:]),
               sit=(*swung(key.sit[:2], yaw), key.sit[2]))


def settled(step, take, foot, yaw=0):
    """The step that puts a foot where the clip's last stance has it."""
    return step(place=swung(foot[:2], yaw), yaw=foot[2] + yaw, at=take.length)


def _eased(start, first, end, last):
    return lambda t: first + (last - first) * ease(start, end, t)


def _first_steps(way, end):
    """The foot on the side of the way opens; the last of these steps is the right foot's."""
    driving = dict(width=.12, lead=-.08, off=44)
    if end > .6 and way > 0:
        drop_step = right(end * .16, (.22, -.20), 60, at=end * .16)
        return [drop_step, left(end * .46, width=.24, off=44), right(end * .73, **driving)]
    if end > .6:
        return [left(end * .30, width=.2), right(end * .64, **driving)]
    if way < 0:
        return [left(end * .2, (-.10, -.16), way * .6, at=end * .2), right(end * .62, **driving)]
    return [right(end * .42, **driving)]


def _sprint_off(take):
    """Drops the hips, throws the body into the way and arrives in the sprint's first sample."""
    way, end = take.heading, take.length
    early = .45 if abs(way) <= 90 else .72     # share of the turn in the first third
    running = dict(way=way, lean=SPRINT.lean, sit=SPRINT.sit)
    chest = SPRINT.facing(way, SPRINT.chest_face)
    keys = [(0, READY(sit=(0, -.05, .16))),
            (end * .32, body(JOG_ARMS[0], way * early, way, 19, .16, stoop=9, chest=way * (early + .07))),
            (end * .64, body(RUN_ARMS[1], way * (early / 2 + .62) - 6, way, 24, .11, stoop=2, chest=chest * .9 + 8)),
            (end, body(RUN_ARMS[0], way + SPRINT.twist, chest=chest - SPRINT.counter, **running))]
    steps = [*_first_steps(way, end), left(end, swung((-SPRINT.width, .38), way), way, at=end, up=.22),
             right(end + .25, swung((SPRINT.width, 1.58), way), way, at=end, air=.33, up=SPRINT.lift, trail=.15)]
    look = looking_along(take, lambda t: over_the_shoulder(way) * min(t / end * 2, 1))
    return Script(keys, [step(off=44) for step in standing(*READY_FEET)] + steps, look, chain=.02)


def _stop_from_sprint(take):
    """Leans back against the run, chops three short steps and comes round to the net."""
    way = take.heading
    keys = [(0, body(RUN_ARMS[0], way, way, 12, .09, chest=way * .9)),
            (.17, body(BRAKING_ARMS, way * .76, way, -12, .17, stoop=12, chest=way * .62, hang=-.07)),
            (.36, body(BRAKING_ARMS(hand=(.20, -.30, .32), off=(-.24, -.28, .32)), way * .42, way, -9, .24, stoop=17,
                       chest=way * .28, hang=-.09)),
            (take.length, READY)]
    aside, ahead = swung((0, 1), way)
    # Who comes round by the left from a run to the rear has the left foot nearer the net, or the legs would cross.
    chop = (-.14, .18) if way > 90 else (-.27 + .18 * min(aside, 0), .22 * ahead + .08 * aside)
    steps = [left(-.06, swung((-.07, .25), way), way, at=0),
             right(-.3, swung((.07, -.9), way), way, at=0),
             right(.10, width=.19, lead=.18 if way == 180 else .04, strike=-10, off=20, air=.30, up=.16, trail=.3),
             left(.22 - .05 * min(aside, 0), chop, at=take.length, up=.12, off=20),
             right(.37, (.29 + .14 * max(aside, 0), 0), at=take.length, up=.07),
             settled(left(.64, up=.035), take, READY_FEET[0])]
    return Script(keys, steps, looking_along(take, _eased(0, over_the_shoulder(way), .4, 0)), chain=.03)


def _stop(take):
    way = take.heading
    keys = [(0, body(READY, 0, way, 3, .12, stoop=16)),
            (.22, body(READY, 0, way, -4, .18, stoop=21, hang=-.02)),
            (take.length, READY)]
    steps = standing((-.20, .02, -10), (.20, .02, 10)) + [settled(right(.15, up=.045, air=.16), take, READY_FEET[1]),
                                                          settled(left(.30, up=.045, air=.16), take, READY_FEET[0])]
    return Script(keys, steps, chain=.03)


def _change_hard(take):
    """The outer leg stops the run and pushes back; the other one steps out, and the first crosses over."""
    way = np.sign(take.root(take.length)[0]) * 90
    outer, inner = (left, right) if way > 0 else (right, left)
    aside = np.sign(way)
    keys = [(0, body(READY, -way * .25, way, 2, .13, stoop=14)),
            (.20, body(BRAKING_ARMS, -way * .05, way, 17, .25, stoop=17, chest=way * .1, hang=.08)),
            (.44, body(JOG_ARMS[int(way > 0)], way * .5, way, 17, .18, stoop=10, chest=way * .4, hang=.06)),
            (take.length, body(JOG_ARMS[int(way < 0)], way * .7, way, 9, .11, stoop=10, chest=way * .45))]
    steps = [outer(-.3, (aside * .2, 0), -way * .3, at=0),
             inner(-.1, (aside * .08, .05), -way * .1, at=0),
             outer(.10, (-aside * .46, 0), -way * .3, at=.2, air=.22, off=45),
             inner(.33, (aside * .24, -.04), way * .6, at=.33, off=45),
             outer(.65, (aside * .34, .12), way * .6, at=take.length)]
    return Script(keys, steps, chain=.03)


def _turning(start, end, *shares):
    """Yaws at shares of the way from one facing to another."""
    return [start + (end - start) * share for share in shares]


def _leave_serve_stance(take):
    """Ends in step with the walk that the game fades in: it starts that later in its cycle after a turn to the left."""
    way, stance = take.heading, SERVE_STANCE.hips[0]
    a, b = _turning(stance, way, .42, 1)
    to_right = take.state.endswith("Right")
    early, late = (left, right) if to_right else (right, left)
    keys = [(0, SERVE_STANCE),
            (.28, body(CRADLE(hand=(.22, -.44, .24), racket=(-.25, .20, .95), palm=(-.95, 0, -.2),
                              off=(-.22, -.44, .22)),
                       a, way, 2, .03, stoop=3, chest=a + (way - stance) * .12)),
            (.58, body(WALK_ARMS[int(not to_right)], b, way, 4, .02, chest=way, hang=.06)),
            (take.length, body(WALK_ARMS[int(to_right)], way, way, 3, .025, hang=.08))]
    opening = left if way < stance - 60 else right if way > stance + 60 else late
    first = [late(.22, air=.18)] if opening is late else [early(.16, air=.14, width=.18), late(.33, air=.16, width=.18)]
    if way < -100:          # more than half a turn takes two more steps
        first = [left(.12, air=.11), right(.24, air=.12), left(.38, air=.14)] + [right(.50, air=.12)] * to_right
    steps = [*first,
             early(.62 if way < -100 else .52, width=.12, at=.66, air=.17),
             late(.82 if to_right else take.length, swung((.08 if to_right else -.08, .32), way), way, at=take.length,
                  strike=-15, air=.26)]
    return Script(keys, standing(*SERVE_FEET) + steps, looking_along(take, _eased(0, 0, .45, way)))


def _take_serve_stance(take):
    way, stance = take.heading, SERVE_STANCE.hips[0]
    a, b = _turning(way, stance, .25, .80)
    keys = [(0, body(WALK_ARMS[0], way, way, 3, .03)),
            (.42, body(WALK_ARMS[1], a, way, 0, .015, stoop=2)),
            (.85, body(CRADLE(off=(-.22, -.42, .28)), b, way, 0, .025, stoop=4)),
            (1.25, SERVE_STANCE),
            (take.length, SERVE_STANCE)]
    steps = standing((*swung((-.08, .24), way), way), (*swung((.08, -.22), way), way))
    steps += [right(.36, air=.30), left(.62, air=.22), settled(right(.90, air=.24), take, SERVE_FEET[1]),
              settled(left(1.18, air=.24), take, SERVE_FEET[0])]
    return Script(keys, steps, looking_along(take, _eased(.15, way, 1, 0)))


def _with_the_root(take, script):
    """Turns a script's hips and chest with the root. The shoulders are a little ahead, the eyes more."""
    def sway(t):
        return np.array([(take.yaw(t), 0, 0), (0, 0, 0), (take.yaw(t * 1.12), 0, 0)])

    return replace(script, sway=sway, look=looking_along(take, lambda t: take.yaw(t * 1.45)))


def _turn_and_walk(take):
    way, upright = take.heading, dict(yaw=0, way=0, lean=3)
    keys = [(0, RELAXED(sit=(0, -.02, .015))),
            (.42, body(WALK_ARMS[1](hand=(.28, -.58, .03), off=(-.24, -.55, .14)), sit=.02, **upright)),
            (.80, body(WALK_ARMS[0], sit=.015, **upright)),
            (take.length, body(WALK_ARMS[1], sit=.02, **upright))]
    steps = [left(.24, air=.20),
             right(.48, air=.22),
             left(.78, swung((-.08, .26), way), way - 7, at=.78, air=.27, strike=-12, off=45),
             right(take.length, swung((.08, .34), way), way + 7, at=take.length, air=.38, strike=-18)]
    return _with_the_root(take, Script(keys, standing(*RELAXED_FEET) + steps))


def _turn_on_the_spot(take):
    level = RELAXED(hips=(0, 3, 0), sit=(0, -.02, .02), chest=(0, 4, 0))
    keys = [(0, level),
            (.55, level(hand=(.29, -.56, .10), off=(-.28, -.56, .05))),
            (take.length, RELAXED(sit=(0, 0, .01)))]
    steps = [left(.30, air=.22), right(.54, air=.22), settled(left(.80, air=.23), take, RELAXED_FEET[0], take.heading),
             settled(right(1.05, air=.23), take, RELAXED_FEET[1], take.heading)]
    return _with_the_root(take, Script(keys, standing(*RELAXED_FEET) + steps))


def _walk_backwards(take):
    """Short steps, toes first, the eyes on the opponent; straight to the side they are side steps."""
    way = take.heading
    if abs(way) == 90:
        hips, width = 0, .29
    else:
        hips, width = way if abs(way) < 90 else way - np.sign(way) * 180, .11
    arms = WALK_ARMS[0](off=(-.26, -.58, -.04)), WALK_ARMS[1](hand=(.28, -.58, .04), off=(-.24, -.55, .15))
    velocity = take.root(take.length) / take.length
    keys, steps = [(0, RELAXED)], standing(*RELAXED_FEET)
    for n, t in enumerate(np.linspace(.28, take.length, 5), start=int(way == -90)):
        foot, side = ((right, 1), (left, -1))[n % 2]
        keys.append((t, body(arms[n % 2], hips + 5 * side, way, 1, .02, stoop=4, chest=hips / 2)))
        place = velocity * (t + .22) + swung((side * width, .05), hips)
        steps.append(foot(t, place, at=0, air=min(.32, t - .01), off=14, strike=14, up=.05))
    return Script(keys, steps)


def _split_step(take):
    keys = [(0, READY(sit=(0, -.06, .16))), (.13, READY(sit=(0, -.05, .01), hips=(0, 16, 0), chest=(0, 23, 0))),
            (.28, READY(sit=(0, -.07, .21), hand=(.10, -.33, .31))), (take.length, READY)]
    steps = [left(.20, (-.33, .01), -14, up=.07, air=.14), right(.21, (.33, .01), 14, up=.07, air=.14)]
    return Script(keys, standing(*READY_FEET) + steps, chain=0)


SCRIPTS = {
    "TurnSprint": _sprint_off,
    "StopFromSprint": _stop_from_sprint,
    "Stop": _stop,
    "ChangeHardToRight": _change_hard,
    "ChangeHardToLeft": _change_hard,
    "TurnFromServeStanceRight": _leave_serve_stance,
    "TurnFromServeStanceLeft": _leave_serve_stance,
    "TurnToServeStanceRight": _take_serve_stance,
    "FreeTurnInMotion": _turn_and_walk,
    "FreeRelaxedTurn": _turn_on_the_spot,
    "WalkBackwards": _walk_backwards,
    "SplitStep": _split_step,
}
