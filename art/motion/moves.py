"""Starts, stops and turns. The game mixes neighbouring directions, so all of one state step with the same foot first."""
from dataclasses import replace

import numpy as np

from .gaits import JOG_ARMS, RUN_ARMS, SPRINT, WALK_ARMS, leaning, looking_along
from .geometry import ease, swung
from .script import Key, Script, left, right, standing
from .stances import CRADLE, READY, READY_FEET, RELAXED, RELAXED_FEET, SERVE_FEET, SERVE_STANCE

BRAKING_ARMS = Key(hand=(.27, -.28, .30), racket=(-.05, .78, .62), palm=(-.95, 0, -.1), off=(-.36, -.26, .22),
                   off_palm=(.5, -.8, .1), off_elbow=(-.6, -.8, 0))


def body(arms, facing, way, lean, sit, stoop=0, chest=None, hang=0):
    """A key of a body that looks to `facing` and leans along `way`; the hips hang so far ahead of the root."""
    chest = facing if chest is None else chest
    hips_lean, hips_tilt = leaning(lean, way, facing)
    chest_lean, chest_tilt = leaning(lean * 1.15, way, chest)
    return arms(hips=(facing, hips_lean + stoop, hips_tilt), chest=(chest, chest_lean + stoop * 1.3, chest_tilt),
                sit=(*(swung((0, hang), way) + swung((0, -.003 * stoop), facing)), sit))


def facing(key, yaw, chest_ahead=0):
    """A standing key turned as a whole."""
    return key(hips=(key.hips[0] + yaw, *key.hips[1:]), chest=(key.chest[0] + yaw + chest_ahead, *key.chest[1:]),
               sit=(*swung(key.sit[:2], yaw), key.sit[2]))


def settled(step, take, foot, yaw=0):
    """The step that puts a foot where the clip's last stance has it."""
    return step(place=swung(foot[:2], yaw), yaw=foot[2] + yaw, at=take.length)


def _eased(start, first, end, last):
    return lambda t: first + (last - first) * ease(start, end, t)


def _sprint_off(take):
    """Drops the hips, throws the body into the way and arrives in the sprint's first sample."""
    way, end = take.heading, take.length
    running = dict(way=way, lean=SPRINT.lean, sit=SPRINT.sit)
    chest = SPRINT.facing(way, SPRINT.chest_face)
    keys = [(0, READY(sit=(0, -.05, .16))),
            (end * .32, body(JOG_ARMS[0], way * .45, way, 19, .19, stoop=9, chest=way * .52)),
            (end * .64, body(RUN_ARMS[1], way * .85 - 6, way, 24, .15, stoop=2, chest=chest * .9 + 8)),
            (end, body(RUN_ARMS[0], way + SPRINT.twist, chest=chest - SPRINT.counter, **running))]
    steps = [left(end * .30, width=.16)] if end > .6 else []
    steps += [right(end * (.64 if steps else .46), width=.11, off=44),
              left(end, swung((-SPRINT.width, .38), way), way, at=end, up=.20),
              right(end + .25, swung((SPRINT.width, 1.58), way), way, at=end, up=SPRINT.lift)]
    look = looking_along(take, lambda t: way * abs(way) / 180 * min(t / end * 2, 1))
    return Script(keys, [step(off=44) for step in standing(*READY_FEET)] + steps, look, chain=.02)


def _stop_from_sprint(take):
    """Leans back against the run, chops three short steps and comes round to the net."""
    way = take.heading
    keys = [(0, body(RUN_ARMS[0], way, way, 12, .09, chest=way * .9)),
            (.17, body(BRAKING_ARMS, way * .82, way, -13, .18, stoop=7, chest=way * .68, hang=-.16)),
            (.36, body(BRAKING_ARMS(hand=(.20, -.30, .32), off=(-.24, -.28, .32)), way * .42, way, -9, .24, stoop=17, chest=way * .28, hang=-.09)),
            (take.length, READY)]
    steps = [left(-.06, swung((-.07, .20), way), way, at=0), right(-.3, swung((.07, -.9), way), way, at=0),
             right(.11, lead=.22, strike=-10, off=20, air=.30, up=.16), left(.23, lead=.16, width=.22, up=.12, off=20),
             settled(right(.42, up=.07), take, READY_FEET[1]), settled(left(.64, up=.04), take, READY_FEET[0])]
    return Script(keys, steps, looking_along(take, _eased(0, way * abs(way) / 180, .4, 0)), chain=.03)


def _stop(take):
    way = take.heading
    keys = [(0, body(READY, 0, way, 3, .12, stoop=16)), (.22, body(READY, 0, way, -4, .18, stoop=21, hang=-.02)), (take.length, READY)]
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
    steps = [outer(-.3, (aside * .2, 0), -way * .3, at=0), inner(-.1, (aside * .08, .05), -way * .1, at=0),
             outer(.10, (-aside * .46, 0), -way * .3, at=.2, air=.22, off=45), inner(.33, (aside * .24, -.04), way * .6, at=.33, off=45),
             outer(.65, (aside * .34, .12), way * .6, at=take.length)]
    return Script(keys, steps, chain=.03)


def _turning(start, end, *shares):
    """Yaws at shares of the way from one facing to another."""
    return [start + (end - start) * share for share in shares]


def _leave_serve_stance(take):
    """Ends in step with the walk that the game fades in: it starts that later in its cycle after a turn to the left."""
    way, stance = take.heading, SERVE_STANCE.hips[0]
    a, b = _turning(stance, way, .35, .9)
    to_right = take.state.endswith("Right")
    early, late = (left, right) if to_right else (right, left)
    keys = [(0, SERVE_STANCE), (.28, body(CRADLE(off=(-.22, -.44, .22)), a, way, 2, .05, stoop=3, chest=a + (way - stance) * .12)),
            (.58, body(WALK_ARMS[int(not to_right)], b, way, 3, .04, chest=way)), (take.length, body(WALK_ARMS[int(to_right)], way, way, 3, .04))]
    steps = [late(.22, air=.18), early(.48, width=.11, lead=.10, air=.22),
             late(.82 if to_right else .94, swung((.08 if to_right else -.08, .36), way), way, at=take.length, strike=-15, air=.30)]
    return Script(keys, standing(*SERVE_FEET) + steps, looking_along(take, _eased(0, 0, .45, way)))


def _take_serve_stance(take):
    way, stance = take.heading, SERVE_STANCE.hips[0]
    a, b = _turning(way, stance, .25, .80)
    keys = [(0, body(WALK_ARMS[0], way, way, 3, .03)), (.42, body(WALK_ARMS[1], a, way, 0, .035, stoop=2)),
            (.85, body(CRADLE(off=(-.22, -.42, .28)), b, way, 0, .045, stoop=4)), (1.25, SERVE_STANCE), (take.length, SERVE_STANCE)]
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
    way, upright = take.heading, dict(facing=0, way=0, lean=3)
    keys = [(0, RELAXED(sit=(0, 0, .04))), (.42, body(WALK_ARMS[1](hand=(.28, -.58, .03), off=(-.24, -.55, .14)), sit=.04, **upright)),
            (.80, body(WALK_ARMS[0], sit=.035, **upright)), (take.length, body(WALK_ARMS[1], sit=.04, **upright))]
    steps = [left(.24, air=.20), right(.48, air=.22), left(.78, swung((-.08, .24), way), way - 7, at=.78, air=.27, strike=-12, off=45),
             right(1.22, swung((.08, .42), way), way + 7, at=take.length, air=.38, strike=-18)]
    return _with_the_root(take, Script(keys, standing(*RELAXED_FEET) + steps))


def _turn_on_the_spot(take):
    level = RELAXED(hips=(0, 3, 0), sit=(0, 0, .035), chest=(0, 4, 0))
    keys = [(0, level), (.55, level(hand=(.29, -.56, .10), off=(-.28, -.56, .05))), (take.length, RELAXED(sit=(0, 0, .025)))]
    steps = [left(.30, air=.22), right(.54, air=.22), settled(left(.80, air=.23), take, RELAXED_FEET[0], take.heading),
             settled(right(1.05, air=.23), take, RELAXED_FEET[1], take.heading)]
    return _with_the_root(take, Script(keys, standing(*RELAXED_FEET) + steps))


def _walk_backwards(take):
    """Short steps, toes first, the eyes on the opponent."""
    lands = np.arange(.28, take.length + .5, .38)
    hips = take.heading * (180 - abs(take.heading)) / 240
    arms = (WALK_ARMS[0](off=(-.26, -.58, -.04)), WALK_ARMS[1](hand=(.28, -.58, .04), off=(-.24, -.55, .15)))
    keys = [(0, RELAXED)] + [(t, body(arms[n % 2], hips + (5, -5)[n % 2], take.heading, 1, .035, stoop=4, chest=hips / 2))
                             for n, t in enumerate(lands)]
    pace = take.root(take.length) / take.length
    steps = [(right, left)[n % 2](t, pace * (t + .22) + swung(((.11, -.11)[n % 2], .05), hips), at=0, air=.27 if n == 0 else .32, off=14, strike=14, up=.05)
             for n, t in enumerate(lands)]
    return Script(keys, standing(*RELAXED_FEET) + steps)


def _split_step(take):
    keys = [(0, READY(sit=(0, -.06, .16))), (.13, READY(sit=(0, -.05, .01), hips=(0, 16, 0), chest=(0, 23, 0))),
            (.28, READY(sit=(0, -.07, .21), hand=(.10, -.33, .31))), (take.length, READY)]
    steps = [left(.20, (-.33, .01), -14, up=.07, air=.14), right(.21, (.33, .01), 14, up=.07, air=.14)]
    return Script(keys, standing(*READY_FEET) + steps, chain=0)


SCRIPTS = {
    "TurnSprint": _sprint_off, "StopFromSprint": _stop_from_sprint, "Stop": _stop,
    "ChangeHardToRight": _change_hard, "ChangeHardToLeft": _change_hard,
    "TurnFromServeStanceRight": _leave_serve_stance, "TurnFromServeStanceLeft": _leave_serve_stance,
    "TurnToServeStanceRight": _take_serve_stance, "FreeTurnInMotion": _turn_and_walk, "FreeRelaxedTurn": _turn_on_the_spot,
    "WalkBackwards": _walk_backwards, "SplitStep": _split_step,
}
