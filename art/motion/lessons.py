"""Training in the club: the coach shows a stroke slowly, the pupil swings on the spot and serves."""
from dataclasses import replace

from . import serves, styles
from .geometry import swung
from .moves import settled
from .pastimes import PARTNER, alive, glances, nodding
from .reactions import HAND_ON_HIP
from .script import Key, Script, left, right, standing
from .stances import CRADLE, RELAXED, RELAXED_FEET, SERVE_FEET, SERVE_STANCE, breathing, eyes
from .strokes import Stroke

SHADOW_STROKES = {
    "Forehand": styles.FOREHAND, "Backhand": styles.BACKHAND, "Slice": styles.SLICE_BACKHAND,
    "Lob": styles.FOREHAND_LOB, "Overhead": styles.OVERHEAD, "ForehandVolley": styles.FOREHAND_VOLLEY,
    "BackhandVolley": styles.BACKHAND_VOLLEY,
}
COACH_FEET = (-.24, .08, -34), (.22, 0, 2)
SHOWN_ASIDE = -62       # the coach faces his pupil, and so shows a stroke that goes to his left


def _shown(key):
    """A key of a stroke as the coach marks it: turned aside, and only half as deep in the knees."""
    def turned(angles):
        return angles and (angles[0] + SHOWN_ASIDE, *angles[1:])

    sit = key.sit and (*swung(key.sit[:2], SHOWN_ASIDE) / 2, max(key.sit[2] / 2, .02))
    return key(hips=turned(key.hips), chest=turned(key.chest), sit=sit)


def _lesson(take, keys, look):
    """After the stroke a word about it, and a look whether it has been understood."""
    level = RELAXED(hips=(-8, 2, -2), sit=(.02, -.03, .02))
    words = [(7.2 + .33 * n, Key(off=(-.22 - .02 * n, (-.26, -.34)[n % 2], .33), off_palm=(.5, .8, .1), fingers=12))
             for n in range(5)]
    keys = [(0, level), (.9, CRADLE(hips=(-8, 3, 0), sit=(0, -.03, .025))), *keys,
            (6.9, level(off=None)), *words,
            (9.3, HAND_ON_HIP(hips=(-6, 2, 3), sit=(-.05, -.02, .025), chest=(0, 4, -2))),
            (10.1, HAND_ON_HIP(hips=(-6, 2, 2), sit=(-.04, -.02, .025), chest=(2, 2, -1)))]
    return Script(keys, standing(*COACH_FEET), nodding(look, 7.4, 9.4), alive(take, 1))


def _show_serve(take):
    reaching = Key(hips=(30, 0, -3), sit=(0, .06, 0), chest=(26, 2, -16), hand=(.16, .64, .16), racket=(.05, .97, .2),
                   palm=(-.3, -.1, .95), elbow=(.45, .88, .15), off=(-.14, -.28, .26), fingers=45)
    keys = [(1.6, Key(hips=(64, 3, 1), sit=(0, 0, .06), chest=(72, 4, 2), hand=(.36, -.48, .16), racket=(.5, -.4, .75),
                      palm=(-.8, -.2, .5), off=(-.26, -.16, .48), off_palm=(0, 1, 0), fingers=30)),
            (2.1, Key(hand=(.56, -.10, .04), racket=(.60, .75, .10), palm=(-.4, -.2, .9))),
            (2.6, styles.TROPHY),
            (3.7, styles.TROPHY(chest=(82, -8, 20), sit=(0, .06, .24))),
            (4.2, styles.RACKET_FALL),
            (4.8, reaching),
            (5.4, reaching(chest=(18, 4, -18))),
            (6.1, Key(hips=(26, 6, 0), sit=(0, .04, .06), chest=(16, 12, -3), hand=(.16, -.22, .48),
                      racket=(-.1, .15, .98), palm=(-.6, -.75, 0), off=(-.26, -.40, .16)))]
    look = glances(take, PARTNER, (2.4, -.6, 3.2, .5), (3.3, *PARTNER), (4.6, -.6, 3.2, .5), (6, *PARTNER))
    return _lesson(take, [(t, _shown(key)) for t, key in keys], look)


def _show_forehand(take):
    meeting = styles.FOREHAND_CONTACT(hips=(22, 8, 0), chest=(24, 9, 4), strike=None, hand=(.36, -.42, .30),
                                      racket=(.90, .05, .42), palm=(-.42, -.1, .9))
    finish = styles.FOREHAND_FINISH(hips=(4, 6, 0), chest=(-18, 7, -2))
    keys = [(1.6, styles.FOREHAND_TURN), (2.3, styles.FOREHAND_BACK), (2.9, styles.FOREHAND_DROP), (3.5, meeting),
            (4.4, meeting(hand=(.34, -.38, .33))), (4.9, styles.FOREHAND_WRAP(chest=(-6, 8, 0))), (5.3, finish),
            (5.8, finish(chest=(-14, 6, -1))), (6.35, styles.FOREHAND_UNWIND(hips=(30, 5, 0), chest=(28, 6, 0)))]
    look = glances(take, PARTNER, (2.2, -4, 1.3, 2.5), (3.3, 0, .9, .9), (4.2, *PARTNER))
    return _lesson(take, [(t, _shown(key)) for t, key in keys], look)


def _take_ball(take):
    """A ball out of the pocket, and up to the line."""
    pocket = Key(off=(-.22, -.56, .0), off_palm=(.95, 0, 0), touch=True, fingers=45)
    keys = [(0, RELAXED), (.7, pocket(hips=(14, 3, 0), sit=(-.04, 0, .02), chest=(8, 6, -4))), (1.0, pocket),
            (1.1, Key(hand=RELAXED.hand, racket=RELAXED.racket, palm=RELAXED.palm)),
            (1.9, SERVE_STANCE), (take.length, SERVE_STANCE)]
    steps = [settled(right(1.1, air=.4), take, SERVE_FEET[1]), settled(left(1.65, air=.4), take, SERVE_FEET[0])]
    return Script(keys, standing(*RELAXED_FEET) + steps,
                  eyes((0, 0, 1.4, 8), (.7, -.2, 0, 1.6), (1.3, 0, 0, 1.6), (take.length, 0, 1, 6)), breathing(take, 1))


def _serve(take):
    """The match's serve, a look after the ball, and two steps back behind the line."""
    landed = take.row["root"][0][1]
    script = serves.SCRIPTS["ServeShot"](replace(take, row=take.row | {"length": landed}))
    keys = [(landed + .7, CRADLE(sit=(0, -.04, .05))), (take.length - .15, RELAXED), (take.length, RELAXED)]
    steps = [settled(right(3.4, air=.4, off=14), take, RELAXED_FEET[1]),
             settled(left(3.95, air=.4, off=14), take, RELAXED_FEET[0])]
    return replace(script, keys=script.keys + keys, steps=script.steps + steps)


SCRIPTS = {"ShowServe": _show_serve, "ShowForehand": _show_forehand, "TakeBall": _take_ball, "Serve": _serve}
SCRIPTS |= dict.fromkeys(SHADOW_STROKES, lambda take: Stroke(take, SHADOW_STROKES[take.state]).script())
