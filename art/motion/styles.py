"""The strokes as a coach would show them. `strokes.py` fits one of them to each swing of the game.

Times are real seconds from the contact. The racket may not travel faster than 6 m/s towards the net around the ball,
so the keys next to the contact lie about 0.3 m before and behind it, and the speed goes into the height.
"""
from dataclasses import dataclass, replace

from .script import GRIP, THROAT, Key, left, right
from .stances import READY

CONTACT = (0, 0, 0)


@dataclass(frozen=True)
class Style:
    reach: tuple                # the contact that the keys were made for: right, up, forward of the root
    turn: Key                   # the unit turn
    swing: tuple                # (time, key), from the end of the backswing to the finish
    stance: tuple               # the last steps before the ball, placed against the root at contact
    unwind: Key = None          # on the way from the finish back to ready
    landing: tuple = ()         # steps after the ball, in place of those back to the ready stance
    eyes_up: bool = False       # the ball comes from above

    def __call__(self, **changes):
        return replace(self, **changes)


# -- Forehands ---------------------------------------------------------------------------------------------------------
_POINTING = dict(off_palm=(0, -.8, .4), off_elbow=(-.1, -.55, .85), fingers=14)
_TUCKED = dict(off_palm=(.7, -.3, .3), off_elbow=(-.45, -.88, .1))

FOREHAND_TURN = Key(hips=(48, 12, 2), sit=(.05, -.02, .16), chest=(82, 14, 2),
                    hand=(.20, -.14, .33), racket=(.05, .95, .25), palm=(-.8, 0, .5), off=THROAT)
FOREHAND_BACK = Key(hips=(52, 12, 4), sit=(.06, -.05, .20), chest=(98, 14, 4), hand=(.48, -.06, .16),
                    racket=(.55, .80, .10), palm=(-.3, -.1, .9), off=(-.20, -.12, .55), **_POINTING)
FOREHAND_DROP = Key(hips=(36, 12, 4), sit=(.05, 0, .22), chest=(78, 14, 6), hand=(.52, -.48, .04),
                    racket=(.90, -.30, -.10), palm=(-.1, -.6, .8), off=(-.27, -.14, .53), **_POINTING)
FOREHAND_LAG = Key(hips=(14, 10, 2), chest=(36, 12, 6), strike=(-.08, -.37, -.30), racket=(.76, -.58, -.24),
                   palm=(.2, -.2, .95), elbow=(.45, -.85, -.05))
FOREHAND_CONTACT = Key(hips=(2, 9, 0), sit=(.02, .06, .15), chest=(10, 11, 4), strike=CONTACT, racket=(.93, .05, .10),
                       palm=(-.12, -.12, 1), elbow=(.42, -.85, .30), off=(-.27, -.20, .28), **_TUCKED)
FOREHAND_THROUGH = Key(chest=(-18, 9, 2), strike=(-.26, .50, .30), racket=(.45, .72, .48), palm=(-.7, -.1, .7),
                       elbow=(.35, -.55, .75))
FOREHAND_WRAP = Key(chest=(-42, 8, 0), hand=(.02, -.02, .46), racket=(-.25, .92, .15), palm=(-.75, -.4, .4),
                    elbow=(.25, -.25, .9))
FOREHAND_FINISH = Key(hips=(-32, 7, 0), sit=(-.02, .08, .11), chest=(-60, 8, -2), hand=(-.24, .04, .25),
                      racket=(-.55, .20, -.80), palm=(-.5, -.8, .2), elbow=(.1, -.05, 1), off=(-.22, -.20, .19),
                      **_TUCKED)
FOREHAND_UNWIND = Key(hips=(-14, 14, 0), chest=(-24, 17, 0), hand=(-.04, -.20, .34), racket=(-.45, .87, .15),
                      palm=(-.8, -.3, -.3))

FOREHAND = Style(
    (.85, .95, .45), FOREHAND_TURN,
    ((-.29, FOREHAND_BACK), (-.15, FOREHAND_DROP), (-.06, FOREHAND_LAG), (0, FOREHAND_CONTACT),
     (.06, FOREHAND_THROUGH), (.14, FOREHAND_WRAP), (.24, FOREHAND_FINISH)),
    (right(-.40, (.28, -.16), 62, pivot=12, heel=38), left(-.15, (-.22, .28), 20, strike=-12)), FOREHAND_UNWIND)

#: After a run round the backhand: the left foot stops the side steps, and the stance stays open.
INSIDE_OUT_FOREHAND = FOREHAND(
    stance=(left(-.26, (-.34, .24), 24), right(-.10, (.30, -.16), 58, pivot=14, heel=38)))

LOW_FOREHAND = FOREHAND(
    reach=(.85, .40, .45),
    swing=((-.27, FOREHAND_BACK(hips=(52, 18, 4), sit=(.04, -.06, .26), chest=(94, 22, 5), hand=(.48, -.16, .16))),
           (-.14, FOREHAND_DROP(hips=(38, 22, 5), sit=(.02, -.03, .35), chest=(72, 28, 10), hand=(.48, -.48, .04),
                                racket=(.88, -.36, -.15))),
           (-.06, FOREHAND_LAG(hips=(22, 22, 5), chest=(42, 28, 14), strike=(-.04, -.14, -.31),
                               racket=(.80, -.50, -.25))),
           (0, FOREHAND_CONTACT(hips=(14, 22, 4), sit=(.02, .04, .35), chest=(20, 28, 14), racket=(.84, -.52, .08),
                                palm=(-.05, 0, 1))),
           (.06, FOREHAND_THROUGH(chest=(2, 24, 10), strike=(0, .42, .31), racket=(.88, .10, .42), palm=(-.4, 0, .9),
                                  elbow=(.4, -.75, .5))),
           (.17, FOREHAND_WRAP(chest=(-30, 15, 3))),
           (.34, FOREHAND_FINISH(sit=(0, .08, .19), chest=(-52, 12, 0)))),
    stance=(right(-.36, (.24, -.28), 62, pivot=25, heel=45), left(-.13, (-.16, .42), 22, strike=-12)))

WIDE_FOREHAND = Style(
    (1.10, .90, .20),
    FOREHAND_TURN,
    ((-.30, FOREHAND_BACK),
     (-.15, FOREHAND_DROP(sit=(0, -.08, .25), chest=(76, 16, 12))),
     (-.06, FOREHAND_LAG(hips=(34, 13, 8), chest=(50, 16, 17), racket=(.92, -.34, -.16), elbow=(.75, -.65, 0))),
     (0, FOREHAND_CONTACT(hips=(24, 13, 9), sit=(-.02, -.14, .26), chest=(26, 16, 19), racket=(.98, -.06, .08),
                          elbow=(.75, -.62, .2), off=(-.42, -.12, .22))),
     (.06, FOREHAND_THROUGH(chest=(8, 13, 15), strike=(-.16, .44, .27), racket=(.78, .57, .25), palm=(-.35, -.1, .92),
                            elbow=(.7, -.6, .35))),
     (.17, FOREHAND_WRAP(chest=(-18, 10, 7))),
     (.33, FOREHAND_FINISH(hips=(-10, 9, 3), sit=(.04, -.05, .20), chest=(-40, 9, 3)))),
    (left(-.38, (-.42, .02), 40, pivot=10, heel=35), right(-.15, (.46, -.12), 62, pivot=34, strike=-10)),
    FOREHAND_UNWIND)

#: Steps round the ball and whips the racket up over the same shoulder.
REVERSE_FOREHAND = FOREHAND(
    swing=(*FOREHAND.swing[:4],
           (.06, FOREHAND_THROUGH(chest=(-6, 5, 0), strike=(-.14, .50, .20), racket=(.55, .76, .30),
                                  palm=(-.5, -.1, .8))),
           (.16, Key(chest=(-16, 0, -5), hand=(.22, .32, .34), racket=(-.20, .85, -.45), palm=(-.8, .1, .5),
                     elbow=(.35, .1, .9))),
           (.30, Key(hips=(-14, 3, 0), sit=(-.03, .02, .09), chest=(-20, -2, -7), hand=(.24, .44, .08),
                     racket=(-.35, .10, -.93), palm=(-.85, .3, .35), elbow=(.6, .6, .5), off=(-.27, -.24, .22),
                     **_TUCKED))),
    unwind=Key(hips=(-6, 12, 0), chest=(-8, 14, -2), hand=(.22, -.02, .34), racket=(-.2, .97, .05),
               palm=(-.95, -.2, 0)))

FOREHAND_LOB = FOREHAND(
    reach=(.85, .90, .45),
    swing=((-.24, FOREHAND_BACK(chest=(84, 12, 4), hand=(.48, -.24, .16), racket=(.75, .55, .10))),
           (-.125, FOREHAND_DROP(chest=(66, 12, 7), palm=(0, -.1, 1))),
           (-.06, FOREHAND_LAG(hips=(24, 8, 2), chest=(42, 9, 8), strike=(0, -.24, -.22), palm=(.2, .3, .9))),
           (0, FOREHAND_CONTACT(hips=(16, 6, 0), sit=(.02, .02, .16), chest=(24, 6, 7), racket=(.96, -.12, .10),
                                palm=(-.05, .5, .85))),
           (.07, FOREHAND_THROUGH(chest=(8, 3, 4), strike=(-.06, .40, .22), racket=(.85, .35, .35),
                                  palm=(-.5, .5, .7))),
           (.28, Key(hips=(0, 2, 0), sit=(0, .04, .07), chest=(-12, -3, -3), hand=(.20, .22, .46),
                     racket=(.15, .97, -.10), palm=(-.9, .1, .3), off=(-.32, -.28, .20), **_TUCKED))),
    unwind=None)

SLICE_FOREHAND = Style(
    (.85, .90, .45),
    FOREHAND_TURN(chest=(70, 14, 2)),
    ((-.22, FOREHAND_BACK(chest=(82, 13, 3), hand=(.44, -.06, .20), racket=(.45, .88, -.05), palm=(-.4, .2, .85))),
     (-.07, Key(chest=(52, 14, 6), strike=(.02, .28, -.36), racket=(.75, .52, -.38), palm=(.15, .4, .9),
                elbow=(.5, -.85, -.1))),
     (0, FOREHAND_CONTACT(hips=(28, 13, 3), sit=(.03, .08, .20), chest=(32, 16, 7), racket=(.92, .28, .02),
                          palm=(-.12, .35, .93), off=(-.36, -.18, .32))),
     (.09, Key(chest=(16, 17, 6), strike=(-.20, -.12, .46), racket=(.72, .22, .62), palm=(-.55, .55, .6))),
     (.27, Key(hips=(14, 13, 1), sit=(.01, .12, .17), chest=(0, 15, 2), hand=(.10, -.28, .50), racket=(.12, .45, .88),
               palm=(-.8, .55, -.15), off=(-.36, -.22, .22)))),
    (right(-.34, (.20, -.24), 62, pivot=36, heel=32), left(-.11, (-.08, .38), 30, strike=-12)))

# -- Backhands: two hands for topspin, one for slice and lob -----------------------------------------------------------
BACKHAND_TURN = Key(hips=(-48, 12, -2), sit=(-.05, -.02, .16), chest=(-84, 15, -2),
                    hand=(-.12, -.22, .33), racket=(-.35, .85, .30), palm=(-.8, 0, -.5), off=GRIP)
BACKHAND_BACK = Key(hips=(-56, 12, -4), sit=(-.06, -.04, .20), chest=(-108, 15, -4),
                    hand=(-.26, -.26, .28), racket=(-.75, .62, .05), palm=(-.2, -.1, -.95), off=GRIP)
BACKHAND_DROP = Key(hips=(-40, 12, -4), sit=(-.05, 0, .22), chest=(-88, 15, -6),
                    hand=(-.22, -.46, .24), racket=(-.90, -.36, .05), palm=(0, .5, -.85), off=GRIP)
BACKHAND_LAG = Key(hips=(-22, 10, -3), chest=(-56, 14, -6), strike=(.06, -.35, -.31), racket=(-.84, -.45, -.18),
                   palm=(.2, .15, -.95), elbow=(-.3, -.85, .4), off=GRIP)
BACKHAND_CONTACT = Key(hips=(-12, 9, -2), sit=(-.08, .08, .16), chest=(-36, 12, -4), strike=CONTACT,
                       racket=(-.95, -.08, .10), palm=(.1, .1, -1), elbow=(-.3, -.8, .5), off=GRIP)
BACKHAND_THROUGH = Key(chest=(-4, 9, 0), strike=(.24, .48, .31), racket=(-.42, .72, .52), palm=(-.6, .2, -.75),
                       off=GRIP)
BACKHAND_WRAP = Key(chest=(30, 7, 1), hand=(.10, -.08, .42), racket=(.22, .93, .15), palm=(-.9, .1, -.3), off=GRIP)
BACKHAND_FINISH = Key(hips=(24, 6, 0), sit=(.02, .10, .10), chest=(56, 7, 2),
                      hand=(.23, -.09, .27), racket=(.45, .50, -.74), palm=(-.5, .8, .1), off=GRIP)

BACKHAND = Style(
    (-.80, .95, .50),
    BACKHAND_TURN,
    ((-.29, BACKHAND_BACK),
     (-.15, BACKHAND_DROP),
     (-.06, BACKHAND_LAG),
     (0, BACKHAND_CONTACT),
     (.06, BACKHAND_THROUGH),
     (.145, BACKHAND_WRAP),
     (.25, BACKHAND_FINISH)),
    (left(-.40, (-.34, -.24), -62, pivot=-18, heel=38), right(-.14, (.06, .36), -28, strike=-12)),
    Key(hips=(10, 14, 0), chest=(22, 17, 0), hand=(.15, -.22, .33), racket=(.05, .95, .28), palm=(-.95, .1, -.2),
        off=GRIP))

LOW_BACKHAND = BACKHAND(
    reach=(-1.10, .40, .20),
    swing=((-.28, BACKHAND_BACK(hips=(-60, 18, -4), sit=(-.10, -.08, .26), chest=(-106, 22, -4))),
           (-.14, BACKHAND_DROP(hips=(-58, 26, -5), sit=(-.16, -.14, .35), chest=(-94, 33, -7),
                                hand=(-.18, -.44, .24))),
           (-.06, BACKHAND_LAG(hips=(-50, 28, -6), chest=(-72, 37, -10), strike=(.02, -.10, -.25),
                               racket=(-.84, -.46, -.24))),
           (0, BACKHAND_CONTACT(hips=(-44, 28, -6), sit=(-.20, -.14, .37), chest=(-56, 37, -12),
                                racket=(-.90, -.42, .08))),
           (.065, BACKHAND_THROUGH(chest=(-34, 30, -10), strike=(.06, .34, .28), racket=(-.86, .16, .46),
                                   palm=(-.4, .1, -.9))),
           (.20, BACKHAND_WRAP(chest=(6, 17, -3))),
           (.38, BACKHAND_FINISH(hips=(-4, 12, -2), sit=(-.10, -.04, .20), chest=(36, 12, 0)))),
    stance=(right(-.34, (.34, -.10), -30, pivot=-16, heel=40), left(-.14, (-.62, -.12), -66, pivot=-46, strike=-12)))

_BALANCING = dict(off_palm=(.3, -.9, .1), fingers=14)
SLICE_TURN = Key(hips=(-55, 10, -2), sit=(-.04, -.02, .14), chest=(-92, 12, -2),
                 hand=(-.14, -.08, .31), racket=(-.32, .92, .08), palm=(-.9, -.3, -.2), off=THROAT)
SLICE_BACK = Key(hips=(-62, 9, -3), sit=(-.05, -.02, .18), chest=(-108, 12, -3),
                 hand=(-.24, -.02, .27), racket=(-.66, .72, -.12), palm=(-.6, -.5, -.6), off=THROAT)
SLICE_FORWARD = Key(chest=(-84, 13, -5), strike=(.10, .34, -.39), racket=(-.75, .42, -.50), palm=(.5, -.45, -.75),
                    off=(-.33, -.06, .20))
SLICE_CONTACT = Key(hips=(-48, 11, -4), sit=(-.06, .10, .19), chest=(-66, 15, -6), strike=CONTACT,
                    racket=(-.95, .12, .18), palm=(-.1, -.3, -.95), off=(-.56, -.36, .04), **_BALANCING)
SLICE_THROUGH = Key(chest=(-58, 15, -5), strike=(.26, -.14, .52), racket=(-.50, .05, .86), palm=(-.75, -.40, -.50),
                    off=(-.66, -.36, -.14), **_BALANCING)
SLICE_FINISH = Key(hips=(-38, 9, -2), sit=(-.04, .14, .15), chest=(-46, 10, -2), hand=(.52, -.06, .40),
                   racket=(.32, .66, .66), palm=(-.75, -.30, -.40), off=(-.66, -.33, -.22), **_BALANCING)

SLICE_BACKHAND = Style(
    (-.80, .90, .50), SLICE_TURN,
    ((-.20, SLICE_BACK), (-.075, SLICE_FORWARD), (0, SLICE_CONTACT), (.10, SLICE_THROUGH), (.29, SLICE_FINISH)),
    (left(-.34, (-.18, -.24), -66, pivot=-40, heel=30), right(-.12, (.04, .38), -46, strike=-12)))

BACKHAND_LOB = SLICE_BACKHAND(
    swing=((-.22, SLICE_BACK(hand=(-.22, -.26, .26), racket=(-.85, .50, 0))),
           (-.07, SLICE_FORWARD(strike=(.04, -.14, -.28), racket=(-.90, -.12, -.36), palm=(.35, -.5, -.8),
                                off=(-.34, -.32, .14))),
           (0, SLICE_CONTACT(hips=(-48, 7, -3), sit=(-.06, .05, .18), chest=(-64, 8, -7), racket=(-.96, -.04, .16),
                             palm=(-.1, -.6, -.8))),
           (.08, SLICE_THROUGH(chest=(-56, 5, -6), strike=(.10, .34, .28), racket=(-.75, .30, .55),
                               palm=(-.6, -.55, -.55))),
           (.28, SLICE_FINISH(sit=(-.04, .08, .08), chest=(-44, -1, -5), hand=(.40, .26, .42), racket=(0, .95, .25),
                              palm=(-.6, -.1, -.7)))))

# -- Volleys -----------------------------------------------------------------------------------------------------------
#: The foot is still on its way, and high, just before the ball: step and punch are one blow.
_STAMP = dict(strike=-16, up=.15, skim=.75)
VOLLEY_TURN = Key(hips=(26, 16, 0), sit=(.04, 0, .15), chest=(46, 18, 0),
                  hand=(.22, -.16, .36), racket=(.05, .97, .15), palm=(-.6, .1, .75), off=THROAT)
VOLLEY_SET = Key(hips=(32, 13, 0), sit=(.04, .02, .17), chest=(52, 15, 0), hand=(.38, -.10, .32),
                 racket=(.30, .92, -.10), palm=(-.5, .1, .8), off=(-.20, -.18, .42), off_elbow=(-.3, -.75, .55))
VOLLEY_BEFORE = Key(strike=(.03, .08, -.22), racket=(.50, .85, -.10), palm=(-.1, .15, 1))
VOLLEY_CONTACT = Key(hips=(22, 12, 2), sit=(.0, .04, .18), chest=(30, 16, 4), strike=CONTACT, racket=(.56, .80, .06),
                     palm=(-.1, .15, 1), off=(-.32, -.20, .32), **_TUCKED)
VOLLEY_THROUGH = Key(chest=(18, 16, 4), strike=(-.05, -.10, .24), racket=(.50, .76, .35), palm=(-.3, .25, .92))
VOLLEY_HOLD = Key(hips=(14, 15, 1), sit=(0, .07, .18), chest=(12, 19, 2), hand=(.26, -.27, .42), racket=(.18, .78, .58),
                  palm=(-.8, .3, .4), off=(-.24, -.25, .32))

FOREHAND_VOLLEY = Style(
    (.75, 1.25, .50), VOLLEY_TURN,
    ((-.14, VOLLEY_SET), (-.058, VOLLEY_BEFORE), (0, VOLLEY_CONTACT), (.06, VOLLEY_THROUGH), (.19, VOLLEY_HOLD)),
    (right(-.24, (.10, -.28), 48, pivot=32, heel=30), left(0, (-.06, .38), 22, **_STAMP)))

#: For the swing that the game slows to half after the ball, and ends before there is time to hold the finish: the
#: racket comes straight back, and the rear foot follows the body.
FOREHAND_PUNCH = FOREHAND_VOLLEY(
    swing=((-.13, VOLLEY_SET(sit=(.02, -.07, .12), chest=(58, 11, 0), hand=(.40, -.08, .27))),
           (-.055, VOLLEY_BEFORE(strike=(.04, .10, -.24))),
           (0, VOLLEY_CONTACT(sit=(0, .06, .19))),
           (.05, VOLLEY_THROUGH(sit=(0, .13, .22), chest=(12, 19, 4), strike=(-.08, -.12, .23))),
           (.115, VOLLEY_HOLD(hips=(10, 17, 1), sit=(0, .10, .18), chest=(4, 20, 1), hand=(.20, -.27, .42))),
           (.19, READY(sit=(0, .03, .14)))),
    landing=(right(.17, (.40, .08), 14, air=.11),))

#: The body gets out of the ball's way.
CLOSE_FOREHAND_VOLLEY = Style(
    (.28, 1.20, .60),
    VOLLEY_TURN(hips=(18, 14, -2), sit=(-.08, -.04, .16), chest=(30, 14, -4), hand=(.16, -.22, .34)),
    ((-.14, VOLLEY_SET(hips=(26, 10, -4), sit=(-.20, -.04, .19), chest=(40, 9, -7), hand=(.22, -.22, .30),
                       racket=(.30, .95, 0))),
     (-.058, VOLLEY_BEFORE(strike=(.02, .05, -.18), racket=(.48, .87, -.02))),
     (0, VOLLEY_CONTACT(hips=(22, 9, -4), sit=(-.26, -.02, .22), chest=(26, 8, -8), racket=(.52, .84, .10))),
     (.07, VOLLEY_THROUGH(chest=(18, 10, -6), strike=(-.03, -.06, .20))),
     (.22, VOLLEY_HOLD(sit=(-.18, 0, .19), chest=(10, 14, -3)))),
    (right(-.22, (.14, -.10), 36), left(-.05, (-.50, .14), 2)))

_COUNTERWEIGHT = dict(off_palm=(0, -.9, .2), fingers=12)
FOREHAND_LUNGE = Style(
    (1.10, 1.10, .20),
    VOLLEY_TURN(hips=(44, 18, 4), sit=(.03, -.06, .20), chest=(56, 20, 5)),
    ((-.15, VOLLEY_SET(hips=(58, 20, 4), sit=(.02, -.10, .22), chest=(62, 21, 8), hand=(.42, -.14, .32),
                       racket=(.45, .88, -.05))),
     (-.058, VOLLEY_BEFORE(strike=(-.10, .08, -.20), racket=(.66, .72, -.14))),
     (0, VOLLEY_CONTACT(hips=(58, 20, 5), sit=(.02, -.12, .27), chest=(46, 22, 13), racket=(.80, .58, .04),
                        off=(-.68, -.26, .10), off_elbow=(-.8, -.6, 0), off_palm=(0, -.9, .2))),
     (.07, VOLLEY_THROUGH(chest=(36, 23, 14), strike=(0, -.09, .22), racket=(.78, .52, .30))),
     (.22, VOLLEY_HOLD(hips=(50, 22, 4), sit=(.06, -.08, .28), chest=(30, 24, 9), hand=(.40, -.26, .40),
                       racket=(.35, .62, .68), off=(-.60, -.34, .12), **_COUNTERWEIGHT))),
    (right(-.24, (-.36, -.26), 76, pivot=70, heel=40), left(-.02, (.48, .10), 62, strike=-14)))

LOW_FOREHAND_VOLLEY = Style(
    (1.10, .40, .20),
    VOLLEY_TURN(sit=(.06, -.04, .23)),
    ((-.16, VOLLEY_SET(hips=(40, 26, 8), sit=(.08, -.08, .35), chest=(52, 34, 10), hand=(.46, -.38, .22),
                       racket=(.90, .10, -.30), palm=(.1, 0, .9))),
     (-.07, VOLLEY_BEFORE(strike=(0, .04, -.24), racket=(.92, -.18, -.28), palm=(.25, .15, .95))),
     (0, VOLLEY_CONTACT(hips=(30, 28, 10), sit=(.12, -.10, .40), chest=(34, 38, 15), racket=(.95, -.26, .05),
                        palm=(0, .2, 1), off=(-.64, -.20, .18), off_elbow=(-.8, -.6, 0))),
     (.10, VOLLEY_THROUGH(chest=(24, 35, 13), strike=(-.06, .10, .34), racket=(.82, .06, .52), palm=(-.5, .3, .8))),
     (.32, VOLLEY_HOLD(hips=(18, 24, 6), sit=(.10, -.06, .30), chest=(10, 27, 6), hand=(.30, -.30, .42),
                       racket=(.25, .55, .78)))),
    (left(-.26, (-.44, -.20), 16, pivot=22, heel=42), right(-.10, (.52, .04), 50, strike=-12)))

BLOCK_TURN = SLICE_TURN(hips=(-40, 13, -2), chest=(-72, 15, -2), hand=(-.08, -.14, .33), racket=(-.28, .95, .10))
BLOCK_SET = Key(hips=(-52, 11, -2), sit=(-.04, .02, .16), chest=(-84, 13, -3),
                hand=(-.18, -.10, .30), racket=(-.48, .87, 0), palm=(-.6, -.3, -.7), off=THROAT)
BLOCK_BEFORE = Key(chest=(-70, 14, -4), strike=(-.02, .10, -.22), racket=(-.62, .75, -.15), palm=(.1, -.2, -.95),
                   off=(-.34, -.14, .20))
BLOCK_CONTACT = Key(hips=(-40, 11, -3), sit=(-.04, .04, .17), chest=(-56, 14, -5), strike=CONTACT,
                    racket=(-.70, .70, .10), palm=(0, -.15, -1), off=(-.56, -.36, .04), **_BALANCING)
BLOCK_THROUGH = Key(chest=(-48, 14, -5), strike=(.06, -.10, .24), racket=(-.58, .70, .40), palm=(-.3, -.2, -.9),
                    off=(-.62, -.38, -.10), **_BALANCING)
BLOCK_HOLD = Key(hips=(-32, 13, -2), sit=(-.03, .08, .17), chest=(-38, 16, -3), hand=(.16, -.24, .50),
                 racket=(-.12, .72, .68), palm=(-.85, -.3, -.2), off=(-.58, -.42, -.08), **_BALANCING)

BACKHAND_VOLLEY = Style(
    (-.70, 1.25, .50), BLOCK_TURN,
    ((-.15, BLOCK_SET), (-.058, BLOCK_BEFORE), (0, BLOCK_CONTACT), (.06, BLOCK_THROUGH), (.19, BLOCK_HOLD)),
    (left(-.26, (-.14, -.28), -60, pivot=-40, heel=28), right(0, (.04, .38), -32, **_STAMP)))

#: Straight at the body: the elbow goes out and the racket makes a shield.
CLOSE_BACKHAND_VOLLEY = Style(
    (-.20, 1.20, .60),
    BLOCK_TURN(hips=(-14, 15, 0), sit=(.03, -.05, .16), chest=(-30, 16, 0), hand=(.04, -.22, .32),
               racket=(-.55, .78, .25)),
    ((-.15, BLOCK_SET(hips=(-20, 11, 1), sit=(.10, -.05, .18), chest=(-40, 10, 2), hand=(.04, -.22, .31),
                      racket=(-.72, .66, .15), palm=(-.3, -.1, -.9))),
     (-.058, BLOCK_BEFORE(chest=(-32, 10, 3), strike=(-.02, .05, -.18), racket=(-.80, .58, -.02), elbow=(.7, -.6, .4),
                          off=(-.28, -.22, .24))),
     (0, BLOCK_CONTACT(hips=(-16, 10, 2), sit=(.14, -.02, .19), chest=(-24, 9, 4), racket=(-.82, .55, .10),
                       elbow=(.6, -.5, .6), off=(-.40, -.28, .14))),
     (.07, BLOCK_THROUGH(chest=(-18, 11, 3), strike=(.05, -.06, .20), racket=(-.72, .58, .36), off=(-.44, -.32, .08))),
     (.22, BLOCK_HOLD(hips=(-10, 14, 1), sit=(.10, 0, .17), chest=(-12, 16, 1), hand=(.18, -.26, .44),
                      racket=(-.40, .66, .62), off=(-.36, -.32, .16)))),
    (left(-.22, (-.22, -.10), -30), right(-.05, (.38, .14), 0)))

BACKHAND_LUNGE = Style(
    (-1.10, 1.10, .20),
    BLOCK_TURN(hips=(-52, 17, -3), sit=(-.04, -.06, .20), chest=(-78, 18, -3)),
    ((-.16, BLOCK_SET(hips=(-70, 19, -3), sit=(-.06, -.12, .22), chest=(-94, 20, -3), hand=(-.16, -.14, .34),
                      racket=(-.45, .85, .25))),
     (-.058, BLOCK_BEFORE(chest=(-90, 22, -4), strike=(.10, .08, -.20), racket=(-.72, .66, -.18))),
     (0, BLOCK_CONTACT(hips=(-70, 21, -3), sit=(-.08, -.14, .27), chest=(-82, 24, -5), racket=(-.84, .52, .04),
                       off=(-.52, -.36, -.24))),
     (.07, BLOCK_THROUGH(chest=(-74, 25, -5), strike=(.02, -.09, .23), racket=(-.80, .48, .32),
                         off=(-.56, -.30, -.36))),
     (.22, BLOCK_HOLD(hips=(-60, 22, -3), sit=(-.10, -.10, .28), chest=(-60, 24, -4), hand=(.16, -.26, .52),
                      racket=(0, .60, .80), off=(-.54, -.36, -.30)))),
    (left(-.24, (.34, -.28), -80, pivot=-74, heel=40), right(-.02, (-.54, .06), -68, strike=-14)))

LOW_BACKHAND_VOLLEY = Style(
    (-1.10, .40, .20),
    BLOCK_TURN(sit=(-.05, -.04, .22)),
    ((-.18, BLOCK_SET(hips=(-64, 26, -4), sit=(-.08, -.12, .34), chest=(-94, 32, -4), hand=(-.18, -.36, .30),
                      racket=(-.80, .35, .40), palm=(-.4, -.2, -.85))),
     (-.07, BLOCK_BEFORE(chest=(-88, 38, -6), strike=(.03, .05, -.25), racket=(-.93, -.14, -.30), palm=(.3, -.2, -.9),
                         off=(-.36, -.28, .10))),
     (0, BLOCK_CONTACT(hips=(-64, 30, -4), sit=(-.12, -.14, .40), chest=(-78, 40, -7), racket=(-.96, -.24, .05),
                       off=(-.56, -.26, -.28))),
     (.10, BLOCK_THROUGH(chest=(-68, 38, -6), strike=(.08, .10, .35), racket=(-.82, .04, .55), palm=(-.55, -.3, -.8),
                         off=(-.58, -.20, -.40))),
     (.32, BLOCK_HOLD(hips=(-50, 24, -3), sit=(-.10, -.08, .30), chest=(-50, 26, -3), hand=(.22, -.28, .50),
                      racket=(0, .52, .85), off=(-.54, -.36, -.28)))),
    (left(-.30, (.30, -.32), -74, pivot=-66, heel=48), right(-.09, (-.54, .06), -62, strike=-14)))

# -- Half volleys ------------------------------------------------------------------------------------------------------
# They are played at the baseline, off a deep ball: a drive with a short backswing. The knees and the dropped head of
# the racket get down to the ball, the back stays up, and the legs rise with a full finish.
FOREHAND_PICK_UP = LOW_FOREHAND(
    reach=(.85, .35, .45),
    swing=((-.22, FOREHAND_BACK(hips=(44, 16, 3), sit=(.04, -.04, .24), chest=(80, 19, 5), hand=(.46, -.24, .18),
                                racket=(.72, .66, .15))),
           (-.125, FOREHAND_DROP(hips=(36, 19, 5), sit=(.05, -.01, .32), chest=(64, 24, 11), hand=(.47, -.50, .08),
                                 racket=(.86, -.42, -.12))),
           (-.06, FOREHAND_LAG(hips=(22, 19, 6), chest=(42, 25, 17), strike=(-.02, -.09, -.30),
                               racket=(.74, -.60, -.24))),
           (0, FOREHAND_CONTACT(hips=(14, 19, 6), sit=(.07, .10, .34), chest=(20, 25, 17), racket=(.76, -.64, .10),
                                palm=(-.05, 0, 1))),
           *LOW_FOREHAND.swing[4:]))

WIDE_FOREHAND_PICK_UP = WIDE_FOREHAND(
    reach=(1.10, .35, .20),
    swing=((-.22, FOREHAND_BACK(hips=(46, 15, 4), sit=(.10, -.10, .22), chest=(80, 18, 7), hand=(.46, -.24, .18),
                                racket=(.72, .66, .15))),
           (-.125, FOREHAND_DROP(hips=(40, 17, 7), sit=(.17, -.12, .30), chest=(66, 21, 15), hand=(.47, -.50, .08),
                                 racket=(.86, -.42, -.12))),
           (-.06, FOREHAND_LAG(hips=(30, 17, 9), chest=(48, 22, 21), strike=(-.03, -.08, -.29),
                               racket=(.76, -.58, -.24), elbow=(.6, -.8, 0))),
           (0, FOREHAND_CONTACT(hips=(22, 17, 9), sit=(.21, -.12, .33), chest=(26, 22, 22), racket=(.78, -.62, .08),
                                palm=(-.05, 0, 1), elbow=(.55, -.8, .2), off=(-.40, -.14, .26))),
           (.06, FOREHAND_THROUGH(chest=(6, 18, 17), strike=(.02, .42, .29), racket=(.90, .05, .40), palm=(-.4, 0, .9),
                                  elbow=(.55, -.7, .45))),
           (.17, FOREHAND_WRAP(chest=(-24, 12, 7))),
           (.33, FOREHAND_FINISH(hips=(-16, 9, 2), sit=(.12, -.04, .16), chest=(-48, 9, 2)))),
    stance=(left(-.32, (-.24, .02), 30, pivot=8, heel=35), right(-.14, (.50, -.14), 56, pivot=30, strike=-10)))

BACKHAND_PICK_UP = BACKHAND(
    reach=(-.80, .35, .50),
    swing=((-.23, BACKHAND_BACK(hips=(-52, 16, -4), sit=(-.06, -.02, .24), chest=(-96, 19, -4),
                                hand=(-.24, -.32, .27), racket=(-.85, .48, .10))),
           (-.13, BACKHAND_DROP(hips=(-44, 21, -5), sit=(-.08, .04, .33), chest=(-84, 27, -8), hand=(-.18, -.46, .24),
                                racket=(-.84, -.48, .05))),
           (-.06, BACKHAND_LAG(hips=(-34, 23, -6), chest=(-62, 31, -11), strike=(.02, -.07, -.26),
                               racket=(-.76, -.58, -.22))),
           (0, BACKHAND_CONTACT(hips=(-26, 23, -6), sit=(-.12, .14, .36), chest=(-44, 31, -13),
                                racket=(-.78, -.60, .10))),
           LOW_BACKHAND.swing[4],
           (.19, BACKHAND_WRAP(chest=(14, 14, -2))),
           (.35, BACKHAND_FINISH(hips=(12, 9, -1), sit=(-.02, .14, .17), chest=(46, 10, 0)))),
    stance=(left(-.34, (-.34, -.22), -62, pivot=-24, heel=45), right(-.12, (.02, .46), -28, strike=-12)))

WIDE_BACKHAND_PICK_UP = LOW_BACKHAND(
    reach=(-1.10, .35, .20),
    swing=((-.23, BACKHAND_BACK(hips=(-54, 16, -4), sit=(-.16, -.10, .23), chest=(-96, 19, -5),
                                hand=(-.24, -.32, .27), racket=(-.85, .48, .10))),
           (-.13, BACKHAND_DROP(hips=(-52, 21, -6), sit=(-.26, -.13, .32), chest=(-88, 27, -9),
                                hand=(-.18, -.46, .24), racket=(-.84, -.48, .05))),
           (-.06, BACKHAND_LAG(hips=(-44, 23, -7), chest=(-68, 31, -13), strike=(.02, -.07, -.25),
                               racket=(-.76, -.58, -.22))),
           (0, BACKHAND_CONTACT(hips=(-38, 23, -7), sit=(-.34, -.13, .35), chest=(-52, 31, -15),
                                racket=(-.80, -.58, .08))),
           LOW_BACKHAND.swing[4],
           (.19, BACKHAND_WRAP(chest=(8, 14, -3))),
           (.35, BACKHAND_FINISH(hips=(2, 10, -2), sit=(-.18, -.04, .17), chest=(40, 10, 0)))),
    stance=(right(-.32, (.14, -.04), -30, pivot=-12, heel=40), left(-.14, (-.64, -.14), -62, pivot=-40, strike=-12)))

# -- Overheads ---------------------------------------------------------------------------------------------------------
_SIGHTING = dict(off_palm=(.2, .3, .9), fingers=12)
OVERHEAD_TURN = Key(hips=(62, 4, 2), sit=(0, -.02, .12), chest=(80, 2, 4), hand=(.32, -.02, .26),
                    racket=(-.05, .97, .10), palm=(-.8, 0, .5), off=(-.24, .20, .48), **_SIGHTING)
TROPHY = Key(hips=(66, -4, 8), sit=(0, .02, .16), chest=(86, -6, 18), hand=(.44, .16, .04), racket=(-.18, .95, .10),
             palm=(-.5, 0, .8), elbow=(.95, -.15, -.15), off=(-.30, .68, .20), **_SIGHTING)
RACKET_FALL = Key(chest=(70, -8, 12), hand=(.40, .19, -.10), racket=(.22, .10, -.97), elbow=(.95, .10, .15))
RACKET_DROP = Key(hips=(30, -2, 2), chest=(48, -8, 2), hand=(.30, .16, -.20), racket=(.02, -.95, -.28),
                  palm=(-.82, .2, -.5), elbow=(.85, .35, .45), off=(-.24, .02, .36), off_elbow=(-.3, -.6, .7))
OVERHEAD_LAG = Key(chest=(24, -2, -16), strike=(.22, -.30, -.235), racket=(.48, .66, -.56), palm=(0, .25, .95),
                   elbow=(.60, .75, .30))
OVERHEAD_CONTACT = Key(hips=(8, 2, -6), sit=(0, .06, -.16), chest=(6, 6, -26), strike=CONTACT, racket=(.10, .98, .08),
                       palm=(-.1, -.12, 1), elbow=(.45, .88, .15), off=(-.10, -.30, .24), off_elbow=(-.2, -.95, .1),
                       fingers=45)
OVERHEAD_THROUGH = Key(chest=(-8, 14, -20), strike=(-.12, -.16, .29), racket=(.05, .85, .52), palm=(-.2, -.5, .85),
                       elbow=(.35, .8, .5))
OVERHEAD_DOWN = Key(chest=(-26, 26, -6), hand=(.10, -.24, .53), racket=(-.10, -.45, .88), palm=(.1, -.8, -.5))
OVERHEAD_FINISH = Key(hips=(-22, 16, 0), sit=(0, .04, .13), chest=(-40, 28, 0), hand=(-.14, -.42, .30),
                      racket=(-.82, -.55, .10), palm=(.1, -.3, -.9), off=(-.32, -.30, .02), off_elbow=(-.4, -.7, -.6))
OVERHEAD_UNWIND = Key(hips=(-10, 19, 0), chest=(-16, 27, 0), hand=(0, -.36, .32), racket=(-.75, .15, .62),
                      palm=(-.55, -.2, -.8))

#: A scissor kick: off the right foot, onto the left.
SMASH = Style(
    (.15, 2.60, .40), OVERHEAD_TURN,
    ((-.26, TROPHY), (-.175, RACKET_FALL), (-.115, RACKET_DROP), (-.062, OVERHEAD_LAG), (0, OVERHEAD_CONTACT),
     (.06, OVERHEAD_THROUGH), (.17, OVERHEAD_DOWN), (.35, OVERHEAD_FINISH)),
    (right(-.28, (.14, .16), 84, off=50),), OVERHEAD_UNWIND,
    landing=(left(.14, (-.16, -.20), 14, air=.44, up=.22), right(.29, (.26, .14), 14, air=.41, up=.30)), eyes_up=True)

OVERHEAD = SMASH(
    reach=(.10, 2.20, .45),
    swing=((-.30, TROPHY), (-.19, RACKET_FALL), (-.125, RACKET_DROP), (-.062, OVERHEAD_LAG(chest=(24, 0, -8))),
           (0, OVERHEAD_CONTACT(sit=(-.06, .04, .09), chest=(6, 6, -15))), (.06, OVERHEAD_THROUGH(chest=(-8, 14, -10))),
           (.18, OVERHEAD_DOWN), (.36, OVERHEAD_FINISH)),
    stance=(right(-.42, (.10, -.30), 80, pivot=34, heel=42), left(-.18, (-.14, .24), 24)), landing=())

#: With the back to the net: the elbow points at the ball, then the forearm snaps up.
BACKHAND_OVERHEAD = Style(
    (-.55, 2.10, .45),
    SLICE_TURN(hand=(-.10, -.04, .30)),
    ((-.28, SLICE_BACK(hips=(-76, 4, -3), sit=(-.06, 0, .16), chest=(-112, 2, -6), hand=(-.18, .02, .26),
                       racket=(-.75, .55, -.35))),
     (-.14, Key(hips=(-76, 0, -5), sit=(-.06, .04, .06), chest=(-112, -4, -14), hand=(-.08, .22, .26),
                racket=(-.95, -.05, -.20), palm=(.1, -.3, -.9), elbow=(.35, .35, .85), off=(-.32, -.20, .18))),
     (-.06, Key(chest=(-102, -3, -16), strike=(.02, -.12, -.27), racket=(-.52, .66, -.54), palm=(.3, -.45, -.85))),
     (0, Key(hips=(-70, 2, -6), sit=(-.06, .10, -.15), chest=(-94, 0, -14), strike=CONTACT, racket=(-.46, .88, .04),
             palm=(0, .1, -1), off=(-.42, -.42, 0), **_BALANCING)),
     (.06, Key(chest=(-88, 3, -13), strike=(0, -.10, .27), racket=(-.42, .74, .52), palm=(-.2, .5, -.85))),
     (.28, Key(hips=(-56, 9, -2), sit=(-.10, .10, .12), chest=(-66, 11, -4), hand=(.54, -.10, .38),
               racket=(.30, .25, .92), palm=(-.85, .3, .2), off=(-.48, -.40, -.08), **_BALANCING))),
    (left(-.44, (-.10, -.24), -84, off=50), right(-.26, (-.08, .24), -62, off=50)),
    landing=(right(.13, (-.02, .34), -40, air=.25, up=.16), left(.22, (-.30, -.12), -30, air=.38, up=.20)),
    eyes_up=True)
