"""Fits a style to each swing of the game: to its times, its contact, and the way its root runs to the ball."""
import math
from functools import partial

import numpy as np

from rig import SIDES

from . import styles
from .geometry import clamp, ease, swung
from .legs import OUTWARD
from .script import Key, Script, Step, standing
from .stances import READY, READY_FEET

STYLES = {
    styles.FOREHAND: ("TopspinForehandShot", "FlatForehandShot", "BackpedalingAdjustmentForehand",
                      "AdjustmenntTopspinForehand"),
    styles.BACKHAND: ("TopspinBackhandShot", "FlatBackhandShot", "AdjustmentTopspinBackhand"),
    styles.LOW_FOREHAND: ("LowTopspinForehandShot",),
    styles.LOW_BACKHAND: ("LowTopspinBackhandShot",),
    styles.WIDE_FOREHAND: ("TopspinForehandWide", "ShotWithSprintForehand"),
    styles.REVERSE_FOREHAND: ("ReverseForehand",),
    styles.SLICE_FOREHAND: ("SliceForehandShot",),
    styles.SLICE_BACKHAND: ("SliceBackhandShot", "ShotWithSprintBackhand"),
    styles.FOREHAND_LOB: ("LobForehand",),
    styles.BACKHAND_LOB: ("LobBackhand",),
    styles.FOREHAND_VOLLEY: ("VolleyForehand_Updated", "AdjustmentVolleyForehand", "ForwardVolleyForehand"),
    styles.FOREHAND_PUNCH: ("VolleyForehandShot",),
    styles.BACKHAND_VOLLEY: ("VolleyBackhandShot", "VolleyBackhand_Updated", "ForwardVolleyBackhand"),
    styles.CLOSE_FOREHAND_VOLLEY: ("CloseVolleyForehand",),
    styles.CLOSE_BACKHAND_VOLLEY: ("CloseVolleyBackhand", "CloseVolleyForwardsBackhand"),
    styles.FOREHAND_LUNGE: ("QuickVolleyForehand", "StretchVolleyForehand", "DifficultStretchVolleyForehand",
                            "ServeReturnDifficultForehand"),
    styles.BACKHAND_LUNGE: ("QuickVolleyBackhand", "StretchVolleyBackhand", "DifficultStretchVolleyBackhand",
                            "ServeReturnDifficultBackhand"),
    styles.LOW_FOREHAND_VOLLEY: ("LowVolleyForehand",),
    styles.LOW_BACKHAND_VOLLEY: ("LowVolleyBackhand",),
    styles.WIDE_FOREHAND_PICK_UP: ("HalfVolleyForehand",),
    styles.WIDE_BACKHAND_PICK_UP: ("HalfVolleyBackhand",),
    styles.FOREHAND_PICK_UP: ("HalfVolleyForwardsForehand",),
    styles.BACKHAND_PICK_UP: ("HalfVolleyForwardsBackhand",),
    styles.SMASH: ("Smash", "AdjustmentSmash"),
    styles.OVERHEAD: ("OverheadForehand", "AdjustmentOverheadForehand"),
    styles.BACKHAND_OVERHEAD: ("OverheadBackhand", "AdjustmentOverheadBackhand"),
}
#: What a topspin turns into when the player asks for a slice in mid-swing; the feet stay the topspin's.
SLICES = {styles.FOREHAND: styles.SLICE_FOREHAND, styles.BACKHAND: styles.SLICE_BACKHAND}

NEAR_BALL = .075            # real seconds around the contact in which no key is hurried
READY_PLACES = {side: foot[:2] for side, foot in zip(SIDES, READY_FEET)}
QUICKEST_STEP = .12         # real seconds from one foot's landing to the other's
LONGEST_STEP = 1.15         # of one foot, from plant to plant
NEAR_BODY = .58             # a foot lands no further ahead of the root


class Stroke:
    """Times in here are real seconds until `script` turns them into the clip's."""

    def __init__(self, take, style):
        if style is styles.FOREHAND and take.root(take.contact)[0] < -1:
            style = styles.INSIDE_OUT_FOREHAND
        self.take, self.style = take, style
        self.contact, self.length = take.contact / take.pace, take.length / take.pace
        self.upper_body = SLICES[style] if take.child == "slice" else style

    def script(self):
        pace = self.take.pace
        steps = [step(land=step.land * pace, air=step.air and step.air * pace) for step in self._steps()]
        return Script([(t * pace, key) for t, key in self._keys()], standing(*READY_FEET) + steps,
                      self._look, self._sway, chain=.045 * pace)

    def _keys(self):
        style = self.upper_body
        swing = [(self._hurried(t, style.swing[0][0]), key) for t, key in style.swing]
        back, (finish, last) = swing[0][0], swing[-1]
        keys = [(0, READY), (max(back * .58, back - .32), style.turn), *swing]
        if self.length - finish > .2:
            keys += self._unwinding(finish, last)
        return keys

    def _unwinding(self, finish, last):
        """Holds the finish if there is time, then back to ready. The hips wait for the rear foot."""
        hold = [(finish + .12, last)] if self.length - finish > .55 else []
        yaw = last.hips[0]
        if self._crossed:
            halfway = Key(hips=(yaw * .85, 20, 0), sit=(yaw * .003, -.05, .17))
        else:
            halfway = Key(hips=(yaw * .4, 17, 0), sit=(0, -.03, .16))
        unwind = self.upper_body.unwind or halfway
        return [*hold, (max(self._first_recovery, finish + .15), unwind), (self.length, READY)]

    @property
    def _crossed(self):
        """The stance has the left foot to the right of the right one."""
        places = {step.side: step.place[0] for step in self.style.stance}
        return len(places) == 2 and places[".L"] > places[".R"]

    @property
    def _first_recovery(self):
        left_over = self.length - self.contact
        return self.contact + max(left_over * .60, left_over - .32)

    def _hurried(self, t, first):
        """A key's time in a swing that may have less time for its backswing than the style takes."""
        room = self.contact * .56
        if t < -NEAR_BALL and -first > room:
            t = -NEAR_BALL + (t + NEAR_BALL) * (room - NEAR_BALL) / (-first - NEAR_BALL)
        return self.contact + t

    def _root(self, t):
        return self.take.root(t * self.take.pace)

    def _steps(self):
        stance = [self._in_reach(step) for step in self.style.stance]
        if len(stance) == 2:
            stance[1] = stance[1](land=max(stance[1].land, min(stance[0].land + QUICKEST_STEP, self.contact)))
        landing = [step(land=self.contact + step.land, at=self.take.contact) for step in self.style.landing]
        return self._approach(stance) + stance + (landing or self._recovery(*stance))

    def _in_reach(self, step):
        """A step of the stance: further out with a wider contact, and not down before the body is near
        and has come to the right side of it."""
        wider = self.take.strike_point[0] - self.style.reach[0]
        place = np.add(step.place, (wider * .4, 0))
        land = max(self.contact + step.land, QUICKEST_STEP)
        outward = swung((OUTWARD[step.side], 0), self.style.turn.hips[0])

        def too_early(t):
            ahead = self._root(self.contact) + place - self._root(t)
            return np.linalg.norm(ahead) > NEAR_BODY or ahead @ outward < min(place @ outward, 0) - .10

        while land < self.contact - .02 and too_early(land):
            land += .01
        return step(land=land, place=place, at=self.take.contact)

    def _approach(self, stance):
        """Running steps before the stance: as many as the way needs and the time allows."""
        until, way = stance[0].land, self._root(self.contact)
        farthest = max(np.linalg.norm(way + step.place - READY_PLACES[step.side]) for step in stance)
        needed = max(math.ceil((farthest - LONGEST_STEP) / (LONGEST_STEP / 2)), round(until / .26) - 1)
        most = max(int(until / QUICKEST_STEP) - 1, 0)
        count = clamp(needed, 0, most)

        def side(steps_before_stance):
            return SIDES[(SIDES.index(stance[0].side) + steps_before_stance) % 2]

        # A run to the side starts with the foot on that side, or the other one would find it in its way.
        aside = swung(way, -self.style.turn.hips[0] * .3)[0]
        if abs(aside) > .3 and side(count) != SIDES[int(aside > 0)]:
            count += 1 if count < most or count == 0 else -1
        steps = [Step(side(count - n), until * (n + 1) / (count + 1), width=.20) for n in range(count)]
        if self.style is styles.INSIDE_OUT_FOREHAND:    # the hips turn from the way, but the feet must not swap lanes
            return [step(lane=OUTWARD[step.side]) for step in steps]
        return steps

    def _recovery(self, first, last):
        """Back to the ready stance, the rear foot first, if the clip lasts long enough."""
        left_over = self.length - self.contact
        if left_over < .45:
            return []
        air, end = min(.26, left_over * .36), self.take.length
        behind = (0, -.28 if self._crossed else 0)
        return [Step(first.side, self._first_recovery, np.add(READY_PLACES[first.side], behind), at=end, air=air),
                Step(last.side, self.length - .03, READY_PLACES[last.side], at=end, air=air)]

    def _sway(self, t):
        """Lower and wider than the style around the contact, as the ball asks."""
        wide, high, deep = self.take.strike_point - self.upper_body.reach
        low = clamp(-high * .5, -.08, .30)
        fit = np.array([(0, low * 45, wide * 18), (wide * .38, deep * .30, low), (0, low * 85, wide * 30)])
        t /= self.take.pace
        share = ease(0, self.contact * .75, t) * ease(max(self.length, self.contact + .5), self.contact + .12, t)
        return fit * share + self._running(t)

    def _running(self, t):
        """On a long way ahead or aside the hips stay more with the run than the shoulders, until the last steps."""
        way = self._root(self.contact)
        heading = math.degrees(math.atan2(*way))
        if self.contact < .85 or np.linalg.norm(way) < 1.3 or abs(heading) > 110:
            return 0
        share = ease(0, .3, t) * ease(-.12, -.40, t - self.contact)
        yaw = clamp((heading - self.style.turn.hips[0]) * .5, -42, 42) * share
        return np.array([(yaw, 0, 0), (0, 0, -abs(yaw) * .001), (yaw * .55, 0, 0)])

    def _look(self, t):
        """The eyes are at the place of contact before the ball, and stay until it has left."""
        hit = self.take.strike_point + np.insert(self._root(self.contact), 1, 0)
        early = self.contact - t / self.take.pace - .13
        if early > 0:
            coming_from = (0, 5, 6) if self.style.eyes_up else (-math.copysign(1, hit[0]), .6, 14)
            return hit + np.multiply(coming_from, early)
        lingering = .12 if self.style.eyes_up else .30      # a trunk that folds forward takes the head along
        return hit + np.array((-hit[0], 1.2 - hit[1], 11)) * ease(-lingering, -lingering - .40, early) ** 2


def _script(style, take):
    return Stroke(take, style).script()


SCRIPTS = {state: partial(_script, style) for style, states in STYLES.items() for state in states}
