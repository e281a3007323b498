"""How a player stands: the poses that clips start and end in, and the six loops of `Ready`."""
import math
from functools import partial

import numpy as np

from .geometry import Curve
from .script import THROAT, Key, Script, standing

#: The match is seen from behind: the racket's head leans out past the left shoulder, or the body would hide it.
AT_THE_READY = Key(hand=(.03, -.31, .30), racket=(-.58, .56, .60), palm=(-.72, 0, -.68), elbow=(.42, -.86, .28),
                   off=THROAT, off_elbow=(-.48, -.78, .40))

READY = AT_THE_READY(hips=(0, 22, 0), sit=(0, -.07, .13), chest=(0, 29, 0))
RECEIVE = READY(hips=(0, 34, 0), sit=(0, -.13, .21), chest=(0, 44, 0), hand=(.03, -.33, .26), racket=(-.55, .42, .72))
RELAXED = Key(hips=(0, 2, -3), sit=(.04, -.04, .008), chest=(0, 3, 2),
              hand=(.26, -.605, .08), racket=(.04, -.62, .78), palm=(-.98, 0, .05),
              off=(-.25, -.61, .05), off_palm=(.9, 0, -.1))
CRADLE = RELAXED(hips=(0, 3, 0), sit=(0, -.04, .01), chest=(0, 5, 0),
                 hand=(.13, -.40, .26), racket=(-.72, .42, .55), palm=(-.5, -.3, -.8), off=THROAT, off_palm=None)
SERVE_STANCE = Key(hips=(62, 6, 0), sit=(-.03, .02, .035), chest=(66, 11, -2),
                   hand=(.04, -.36, .32), racket=(-.80, .30, .48), palm=(-.4, -.6, -.6),
                   off=(-.24, -.33, .38), off_palm=(.2, .9, -.1), fingers=40)

READY_FEET = (-.29, 0, -12), (.29, 0, 12)
RECEIVE_FEET = (-.38, 0, -16), (.38, 0, 16)
RELAXED_FEET = (-.17, .07, -14), (.15, .02, 12)
SERVE_FEET = (.03, .20, 42), (-.02, -.22, 86)


def breathing(take, depth):
    """A sway: the chest rises and sinks about every two seconds."""
    breaths = max(1, round(take.length / 2))
    return lambda t: np.array([(0, 0, 0), (0, 0, 0), (0, -depth * math.sin(math.tau * breaths * t / take.length), 0)])


def eyes(*keys):
    """A look from keys (time, right, up, forward)."""
    return Curve([(t, place) for t, *place in keys])


def _rocking(take, key, feet, reach, bounce, bounces):
    """On the balls of the feet: the weight goes from side to side once, and the knees give several times."""
    def sway(t):
        side, dip = math.sin(math.tau * t / take.length), math.cos(math.tau * bounces * t / take.length)
        return np.array([(-40 * reach * side, 0, -30 * reach * side), (reach * side, 0, bounce * dip),
                         (-25 * reach * side, 60 * bounce * dip, 12 * reach * side)])

    def heels(t):
        return 9 - 300 * bounce * math.cos(math.tau * bounces * t / take.length)

    def nudged(dx, dy):
        return key(hand=tuple(np.add(key.hand, (dx, dy, 0))), racket=tuple(np.add(key.racket, (3 * dx, 2 * dy, 0))))

    keys = [(0, key), (.55, nudged(-.015, .015)), (1.1, nudged(0, -.01)), (1.55, nudged(.015, .01))]
    return Script(keys, standing(*feet), sway=sway, heels=heels)


def _resting(take, key, feet, **shifted):
    return Script([(0, key), (take.length / 2, key(**shifted))], standing(*feet), sway=breathing(take, 1.2))


#: By the value of the parameter "ready".
READY_POSES = (
    partial(_rocking, key=READY, feet=READY_FEET, reach=.045, bounce=.010, bounces=2),
    partial(_rocking, key=RECEIVE, feet=RECEIVE_FEET, reach=.075, bounce=.008, bounces=2),
    partial(_resting, key=SERVE_STANCE, feet=SERVE_FEET, sit=(-.03, -.01, .04)),
    partial(_resting, key=CRADLE, feet=RELAXED_FEET, sit=(-.015, -.04, .01), hand=(.13, -.41, .26)),
    partial(_resting, key=RELAXED, feet=RELAXED_FEET, sit=(.05, -.04, .01), hand=(.25, -.59, .10)),
    partial(_rocking, key=READY, feet=READY_FEET, reach=.02, bounce=.020, bounces=4),
)

SCRIPTS = {
    "Ready": lambda take: READY_POSES[int(take.child)](take),
    "Empty": lambda take: Script([(0, READY)], standing(*READY_FEET)),
}
