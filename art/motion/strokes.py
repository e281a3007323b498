"""Fits a style to each swing of the game: to its times, its contact, and the way its root runs to the ball."""
import math

import numpy as np

from . import styles
from .geometry import clamp, ease
from .script import Script, Step, standing
from .stances import READY, READY_FEET

STYLES = {
    styles.FOREHAND: ("TopspinForehandShot", "FlatForehandShot", "BackpedalingAdjustmentForehand", "AdjustmenntTopspinForehand"),
    styles.BACKHAND: ("TopspinBackhandShot", "FlatBackhandShot", "AdjustmentTopspinBackhand"),
    styles.LOW_FOREHAND: ("LowTopspinForehandShot",),
    styles.LOW_BACKHAND: ("LowTopspinBackhandShot",),
    styles.WIDE_FOREHAND: ("TopspinForehandWide", "ShotWithSprintForehand"),
    styles.REVERSE_FOREHAND: ("ReverseForehand",),
    styles.SLICE_FOREHAND: ("SliceForehandShot",),
    styles.SLICE_BACKHAND: ("SliceBackhandShot", "ShotWithSprintBackhand"),
    styles.FOREHAND_LOB: ("LobForehand",),
    styles.BACKHAND_LOB: ("LobBackhand",),
    styles.FOREHAND_VOLLEY: ("VolleyForehandShot", "VolleyForehand_Updated", "AdjustmentVolleyForehand", "ForwardVolleyForehand"),
    styles.BACKHAND_VOLLEY: ("VolleyBackhandShot", "VolleyBackhand_Updated", "ForwardVolleyBackhand"),
    styles.CLOSE_FOREHAND_VOLLEY: ("CloseVolleyForehand",),
    styles.CLOSE_BACKHAND_VOLLEY: ("CloseVolleyBackhand", "CloseVolleyForwardsBackhand"),
    styles.FOREHAND_LUNGE: ("QuickVolleyForehand", "StretchVolleyForehand", "DifficultStretchVolleyForehand", "ServeReturnDifficultForehand"),
    styles.BACKHAND_LUNGE: ("QuickVolleyBackhand", "StretchVolleyBackhand", "DifficultStretchVolleyBackhand", "ServeReturnDifficultBackhand"),
    styles.LOW_FOREHAND_VOLLEY: ("LowVolleyForehand", "HalfVolleyForehand"),
    styles.LOW_BACKHAND_VOLLEY: ("LowVolleyBackhand", "HalfVolleyBackhand"),
    styles.FOREHAND_HALF_VOLLEY: ("HalfVolleyForwardsForehand",),
    styles.BACKHAND_HALF_VOLLEY: ("HalfVolleyForwardsBackhand",),
    styles.SMASH: ("Smash", "AdjustmentSmash"),
    styles.OVERHEAD: ("OverheadForehand", "AdjustmentOverheadForehand"),
    styles.BACKHAND_OVERHEAD: ("OverheadBackhand", "AdjustmentOverheadBackhand"),
}
#: What a topspin turns into when the player asks for a slice in mid-swing; the feet stay the topspin's.
SLICES = {styles.FOREHAND: styles.SLICE_FOREHAND, styles.BACKHAND: styles.SLICE_BACKHAND}

NEAR_BALL = .075            # real seconds around the contact in which no key is hurried
QUICKEST_STEP = .13         # real seconds from one foot's landing to the other's
LONGEST_STEP = 1.15         # of one foot, from plant to plant
NEAR_BODY = .58             # a foot lands no further ahead of the root


class Stroke:
    """Times in here are real seconds until `script` turns them into the clip's."""

    def __init__(self, take, style):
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
        if self.length - finish > .55:
            finish += .12
            keys.append((finish, last))
        if self.length - finish > .2:
            if style.unwind:
                keys.append(((finish + self.length) / 2, style.unwind))
            keys.append((self.length, READY))
        return keys

    def _hurried(self, t, first):
        """A key's time in a swing that may have less time for its backswing than the style takes."""
        room = self.contact * .56
        if t < -NEAR_BALL and -first > room:
            t = -NEAR_BALL + (t + NEAR_BALL) * (room - NEAR_BALL) / (-first - NEAR_BALL)
        return self.contact + t

    def _root(self, t):
        return self.take.root(t * self.take.pace)

    def _steps(self):
        first, last = (self._in_reach(step) for step in self.style.stance)
        last = last(land=max(last.land, min(first.land + QUICKEST_STEP, self.contact)))
        landing = [step(land=self.contact + step.land, at=self.take.contact) for step in self.style.landing]
        stance = [first, last] if first.land > QUICKEST_STEP * .8 else [last]
        return self._approach(stance) + stance + (landing or self._recovery(first, last))

    def _in_reach(self, step):
        """A step of the stance: further out with a wider contact, and not down before the body is near."""
        wider = self.take.strike_point[0] - self.style.reach[0]
        place = np.add(step.place, (wider * .4, 0))
        land = self.contact + step.land
        if not self.style.landing:
            land = max(land, QUICKEST_STEP)
        while land < self.contact - .02 and np.linalg.norm(self._root(self.contact) + place - self._root(land)) > NEAR_BODY:
            land += .01
        return step(land=land, place=place, at=self.take.contact)

    def _approach(self, stance):
        """Running steps before the stance: as many as the way needs and the time allows."""
        start = dict(zip((".L", ".R"), READY_FEET))
        farthest = max(np.linalg.norm(self._root(self.contact) + step.place - start[step.side][:2]) for step in stance)
        until = stance[0].land
        needed = max(math.ceil((farthest - LONGEST_STEP) / (LONGEST_STEP / 2)), int(until / .26) - (farthest < .6))
        count = clamp(needed, 0, max(int(until / QUICKEST_STEP) - 1, 0))
        sides = (".R", ".L") if stance[0].side == ".L" else (".L", ".R")
        return [Step(sides[(count - 1 - n) % 2], until * (n + 1) / (count + 1)) for n in range(count)]

    def _recovery(self, first, last):
        """Back to the ready stance, the rear foot first, if the clip lasts long enough."""
        left_over = self.length - self.contact
        if left_over < .45:
            return []
        ready = dict(zip((".L", ".R"), READY_FEET))
        lands = (self.contact + max(left_over * .60, left_over - .32), self.length - .03)
        return [Step(step.side, land, ready[step.side][:2], ready[step.side][2], at=self.take.length, air=min(.26, left_over * .36))
                for step, land in zip((first, last), lands)]

    def _sway(self, t):
        """Lower and wider than the style around the contact, as the ball asks; and leaning into the run to it."""
        wide, high, deep = self.take.strike_point - self.upper_body.reach
        low = clamp(-high * .5, -.08, .30)
        fit = np.array([(0, low * 45, wide * 18), (wide * .38, deep * .30, low), (0, low * 85, wide * 30)])
        t /= self.take.pace
        return fit * ease(0, self.contact * .75, t) * ease(max(self.length, self.contact + .5), self.contact + .12, t)

    def _look(self, t):
        """The eyes are at the place of contact before the ball, and stay until it has left."""
        hit = self.take.strike_point + np.insert(self._root(self.contact), 1, 0)
        early = self.contact - t / self.take.pace - .13
        if early > 0:
            return hit + ((0, early * 5, early * 6) if self.style.eyes_up else (-math.copysign(early, hit[0]), early * .6, early * 14))
        return hit + np.array((-hit[0], 1.2 - hit[1], 11)) * ease(-.30, -.70, early) ** 2


SCRIPTS = {state: lambda take, style=style: Stroke(take, style).script() for style, states in STYLES.items() for state in states}
