"""Bounce, toss and serve. The game's ball follows fixed rules, so the left hand must be where they expect it."""
import numpy as np

from . import styles
from .geometry import ease
from .script import Key, Script, left, right, standing
from .stances import READY, READY_FEET, SERVE_FEET, SERVE_STANCE, eyes

IN_HAND = .30                       # seconds from the toss's event until the ball leaves the hand
RELEASE = (.15, 1.90, .45)          # where it does
BOUNCE_HAND = (.36, .97, .50)       # the bouncing ball turns back at the height of the hand

TROPHY = styles.TROPHY(hips=(72, -6, 9), sit=(.03, .12, .23), chest=(94, -10, 23), off=(-.22, .76, .14))


def _toss_keys(release, trophy):
    """Both arms part together: the left one lifts the ball, the racket swings down and round to the trophy."""
    def between(share):
        return release + (trophy - release) * share

    return [(0, SERVE_STANCE),
            (release * .42, Key(hips=(66, 4, 1), sit=(-.03, -.02, .07), chest=(76, 6, 1), off_at=(.28, 1.24, .46),
                                off_palm=(0, 1, .1), fingers=40)),
            (release * .80, Key(hand=(.24, -.56, .20), racket=(-.05, -.62, .78), palm=(-.95, 0, 0))),
            (release, Key(hips=(70, 1, 3), sit=(-.02, -.02, .09), chest=(84, -2, 8), off_at=RELEASE,
                          off_palm=(.3, .9, 0), fingers=10)),
            (between(.28), Key(hand=(.52, -.44, .04), racket=(.85, -.42, .20), palm=(-.3, -.5, .8))),
            (between(.62),
             Key(hips=(74, -3, 6), sit=(.01, .08, .17), chest=(91, -6, 16), hand=(.58, -.08, 0), racket=(.60, .75, .05),
                 palm=(-.4, -.2, .9), off=(-.24, .73, .17), off_palm=(.1, .4, .9), fingers=12)),
            (trophy, TROPHY)]


def _hit_keys(take):
    """From the trophy: the legs drive, the racket drops, and the server lands on the left foot inside the court."""
    keys = [(-.32, TROPHY(sit=(.03, .15, .24))),
            (-.225, styles.RACKET_FALL),
            (-.15, styles.RACKET_DROP(sit=(.01, .18, .02))),
            (-.066, styles.OVERHEAD_LAG(strike=(.26, -.35, -.245), racket=(.52, .58, -.62))),
            (0, styles.OVERHEAD_CONTACT(sit=(0, .20, -.22), chest=(6, 6, -30))),
            (.066, styles.OVERHEAD_THROUGH(strike=(-.16, -.22, .33))),
            (.18, styles.OVERHEAD_DOWN(hips=(-12, 20, -2), sit=(-.02, .30, .04), chest=(-26, 32, -6))),
            (.33, styles.OVERHEAD_FINISH(hips=(-18, 26, 0), sit=(-.03, .27, .17), chest=(-38, 38, 0))),
            (.51, styles.OVERHEAD_UNWIND)]
    return [(take.contact + t, key) for t, key in keys] + [(take.length, READY)]


def _jump(take):
    c, end = take.contact, take.length
    return [step(off=55) for step in standing(*SERVE_FEET)] + [
        left(c + .18, (-.12, .47), 8, at=0, air=.28, up=.16),
        right(c + .56, READY_FEET[1][:2], READY_FEET[1][2], at=end, air=.69, up=.46, trail=.42),
        left(end - .01, READY_FEET[0][:2], READY_FEET[0][2], at=end, air=.12)]


def _watching(take, release):
    """From the opponent to the ball, up with it, and after it over the net."""
    def look(t):
        over_net = np.array((0, 1, 11))
        ball = np.array((RELEASE[0],
                         1.3 + .6 * ease(release - .3, release, t) + .82 * ease(release - .1, release + .6, t),
                         RELEASE[2] + .15))
        away = max(ease(release - .05, release - .35, t), ease(-.04, .26, t - take.contact) if take.contact else 0)
        return ball + (over_net - ball) * away ** 3

    return look


def _serve(take):
    release = take.event("BallGoesUpServe") + IN_HAND
    return Script(_toss_keys(release, take.contact - .44) + _hit_keys(take), _jump(take), _watching(take, release),
                  chain=.045)


def _toss(take):
    release = take.event("BallGoesUpServe") + IN_HAND
    held = [(1.4, TROPHY(sit=(.03, .14, .25))), (take.length, TROPHY)]
    return Script(_toss_keys(release, .72) + held, standing(*SERVE_FEET), _watching(take, release), chain=.045)


def _hit(take):
    return Script([(0, TROPHY)] + _hit_keys(take), _jump(take), _watching(take, -1), chain=.045)


def _bounce(take):
    """Two bounces: the hand pushes the ball down, and is back at its height when the ball is."""
    throw, catch = take.event("ThrowBallForBounceAnimation_E"), take.event("ReturnBounceBallInHandAnimation_E")
    again = (throw + catch) / 2
    bent = Key(hips=(54, 16, -2), sit=(-.08, -.01, .07), chest=(52, 24, -3), hand=(.27, -.50, .14),
               racket=(.05, -.12, .99), palm=(-.98, -.1, 0))
    pushing = bent(hips=(54, 21, -2), sit=(-.09, -.01, .11), chest=(52, 33, -4))
    waiting = Key(hips=(54, 14, -2), sit=(-.07, -.01, .055), chest=(52, 21, -3))

    def hand(key, rise, fingers):
        return key(off_at=tuple(np.add(BOUNCE_HAND, (0, rise, 0))), off_palm=(.1, -1, 0), fingers=fingers)

    keys = [(0, SERVE_STANCE)]
    for push in (throw, again):
        keys += [(push, hand(bent, 0, 30)),
                 (push + .13, hand(pushing, -.05, 8)),
                 (push + .42, hand(waiting, .02, 12))]
    keys += [(catch, hand(bent, 0, 40)), (take.row["next"][1], SERVE_STANCE), (take.length, SERVE_STANCE)]
    ground = (BOUNCE_HAND[0], .3, BOUNCE_HAND[2] + .3)
    return Script(keys, standing(*SERVE_FEET),
                  eyes((0, 0, 1, 3), (throw, *ground), (catch, *ground), (catch + .4, 0, 1.3, 3),
                       (take.length, 0, 1, 11)))


SCRIPTS = {
    "ServeShot": _serve,
    "ServeShotAlternative": _serve,
    "Toss": _toss,
    "ServeHit": _hit,
    "ServeBallBounce": _bounce,
}
