"""What both players do behind the result of a match. Each holds one pose for seconds, which is told apart from all
others even in a small picture."""
from .pastimes import AKIMBO, alive
from .reactions import FIST_LOW, HAND_ON_HEAD, HAND_ON_HIP, SHRUG, SLUMP
from .script import Key, Script, left, right, standing
from .stances import CRADLE, RELAXED, RELAXED_FEET, eyes

PEOPLE = (0, 1.5, 8)


def _held(take, keys, look, steps=()):
    return Script(sorted([(0, RELAXED), *keys, (take.length, RELAXED)], key=lambda key: key[0]),
                  standing(*RELAXED_FEET) + list(steps), look, alive(take))


def _moving(start, end, every, one, other):
    """Changes between two keys, so that a held pose lives."""
    count = int((end - start) / every) + 1
    return [(start + every * n, (one, other)[n % 2]) for n in range(count)]


def _racket_over_head(take):
    """Held up in both hands, like a cup."""
    held = RELAXED(hips=(0, -2, 0), sit=(0, .01, .01), chest=(0, -8, 0), hand=(.27, .55, .12), racket=(-1, .13, .04),
                   palm=(0, .1, 1), elbow=(.9, .2, .2), off=(-.33, .60, .14), off_palm=(.3, .5, .8),
                   off_elbow=(-.9, .2, .2), fingers=46)
    low = held(chest=(7, -5, 2), sit=(.03, 0, .03), hand=(.27, .49, .15), off=(-.33, .54, .17))
    return _held(take, [(.4, RELAXED(hand=(.26, -.18, .36), racket=(-.75, .5, .45), palm=(-.3, -.2, .95),
                                     off=(-.28, -.12, .38))),
                        *_moving(.9, 6.2, .66, held, low),
                        (6.9, RELAXED(hand=(.26, -.22, .36), racket=(-.55, .5, .65), palm=(-.5, -.2, .8),
                                      off=(-.30, -.20, .34)))],
                 eyes((0, *PEOPLE), (1, 0, 3, 8), (3, -4, 2.4, 8), (5, 4, 2.4, 8), (take.length, *PEOPLE)))


def _arms_wide(take):
    """Lets the cheers of all the stands come."""
    wide = RELAXED(hips=(0, -4, 0), sit=(0, .02, .01), chest=(0, -12, 0), hand=(.66, .22, .08), racket=(.72, .68, .05),
                   palm=(0, .1, 1), off=(-.68, .24, .08), off_palm=(0, .5, .85), fingers=8)
    return _held(take, [(.4, RELAXED(hand=(.44, -.30, .24), racket=(.50, .30, .80), palm=(-.6, .1, .8),
                                     off=(-.44, -.30, .24))),
                        *_moving(.95, 6.3, .9, wide, wide(chest=(10, -8, 3), sit=(.04, .01, .02), hand=(.66, .13, .12),
                                                          off=(-.68, .15, .12)))],
                 eyes((0, *PEOPLE), (1.2, 0, 5, 6), (2.6, -5, 3, 6), (4.6, 5, 3, 6), (take.length, *PEOPLE)))


def _fist_to_the_sky(take):
    """A jump into it, and another one when the joy comes back."""
    up = RELAXED(hips=(-4, -2, 0), sit=(-.02, 0, .01), chest=(-10, -7, 5), off=(-.27, .60, .10), off_palm=(.85, 0, -.5),
                 off_elbow=(-.5, .6, .5), fingers=78)
    bent = FIST_LOW(hips=(0, 20, 0), sit=(0, -.07, .24), chest=(0, 30, 0), hand=(.34, -.50, .02))
    keys, steps = [], []
    for start in (0, 3.3):
        keys += [(start + .35, bent), (start + .66, up(sit=(0, .02, -.22))), (start + .98, up(sit=(0, 0, .13))),
                 *_moving(start + 1.3, start + 2.9, .38, up, up(off=(-.29, .42, .17), chest=(-12, -2, 3)))]
        steps += [left(start + .88, RELAXED_FEET[0][:2], RELAXED_FEET[0][2], air=.36, up=.30),
                  right(start + .89, RELAXED_FEET[1][:2], RELAXED_FEET[1][2], air=.37, up=.30)]
    return _held(take, [*keys, (6.8, RELAXED(off=(-.30, -.10, .34), fingers=70))],
                 eyes((0, *PEOPLE), (.7, 0, 5, 6), (2, -3, 3, 7), (3.9, 0, 5, 6), (5.4, 3, 3, 7),
                      (take.length, *PEOPLE)),
                 steps)


def _catch_breath(take):
    """Hands on the knees, and long breaths: it is won after all."""
    doubled = RELAXED(hips=(0, 36, 0), sit=(0, -.16, .13), chest=(0, 52, 0), hand=(.25, -.55, .04),
                      racket=(-.45, -.20, .87), palm=(-.75, -.5, -.3), elbow=(.7, -.6, -.2), off=(-.22, -.55, -.06),
                      off_palm=(.2, -.7, -.6), off_elbow=(-.75, -.6, -.2), touch=True)
    return _held(take, [*_moving(.9, 6.3, .62, doubled, doubled(chest=(2, 46, 0), sit=(0, -.15, .11))),
                        (7.2, RELAXED(chest=(0, -6, 2)))],
                 eyes((0, *PEOPLE), (.8, 0, .2, 2), (1.6, 0, 1.2, 6), (6.3, 0, 1.3, 6), (7.2, 0, 4, 6),
                      (take.length, *PEOPLE)))


def _bow(take):
    """To those on the left, then to those on the right: a hand on the belly and the racket far out."""
    def bow(yaw, depth):
        return RELAXED(hips=(yaw * .4, depth * .6, 0), sit=(0, -.03 - depth * .002, .05), chest=(yaw, depth, 0),
                       hand=(.62, -.12, -.02), racket=(.86, .25, .45), palm=(.1, .5, .8),
                       off=(.02, -.30, .20), off_palm=(.2, 0, -1), off_elbow=(-.85, -.5, 0), touch=True, fingers=16)

    keys = []
    for start, yaw in ((.6, -16), (3.9, 16)):
        keys += [(start, bow(yaw, 2)), (start + .6, bow(yaw, 44)), (start + 2.2, bow(yaw, 49)),
                 (start + 2.9, bow(yaw, 2))]
    return _held(take, [*keys, (7.2, RELAXED(chest=(0, -3, 2)))],
                 eyes((0, *PEOPLE), (.6, -3, 1.5, 6), (1.2, -2, .6, 4), (2.8, -2, .8, 4), (3.6, -3, 1.6, 6),
                      (4, 3, 1.5, 6),
                      (4.6, 2, .6, 4), (6.1, 2, .8, 4), (take.length, *PEOPLE)))


def _racket_on_shoulder(take):
    """At ease, as if it had been nothing."""
    carried = HAND_ON_HIP(hips=(-4, 0, 5), sit=(-.06, -.02, .012), chest=(-8, -4, -3), hand=(.29, -.07, .25),
                          racket=(-.42, .52, -.74), palm=(-.8, .1, .5), elbow=(.5, -.8, .1))
    return _held(take, [(.45, RELAXED(hand=(.33, -.22, .34), racket=(.05, .95, .25), palm=(-.95, 0, .1))),
                        *_moving(1, 6.6, 1.1, carried, carried(hips=(3, 0, -4), sit=(.05, -.03, .012), chest=(6, -1, 3),
                                                               racket=(-.42, .58, -.70))),
                        (7.2, RELAXED(hand=(.33, -.22, .34), racket=(.05, .90, .35), palm=(-.95, 0, .1)))],
                 eyes((0, *PEOPLE), (1.4, -4, 2, 7), (3.4, 3, 1.6, 7), (5, 0, 2.4, 7), (take.length, *PEOPLE)))


def _hands_on_head(take):
    """Cannot believe it."""
    held = HAND_ON_HEAD(chest=(0, -8, 2), hand=(.21, .27, .02), racket=(-.15, .85, -.50), palm=(-.9, -.3, .2),
                        elbow=(.85, .40, .20))
    return _held(take, [(.45, RELAXED(hand=(.36, -.14, .28), racket=(.10, .95, .25), palm=(-.95, 0, .2),
                                      off=(-.36, -.12, .28))),
                        *_moving(1, 6.3, .85, held, held(chest=(8, -2, -3), sit=(-.04, -.03, .02))),
                        (6.9, RELAXED(hand=(.36, -.18, .28), racket=(.10, .92, .35), palm=(-.95, 0, .2),
                                      off=(-.36, -.16, .28)))],
                 eyes((0, *PEOPLE), (1.2, 0, 5, 6), (2.8, -4, 1.5, 7), (4.6, 4, 2, 7), (take.length, *PEOPLE)))


def _hand_to_ear(take):
    """Nobody had called his name before: louder, please."""
    ear = RELAXED(hips=(10, 4, -3), sit=(.04, -.02, .03), chest=(26, 8, -9), hand=(.44, -.34, .20),
                  racket=(.72, -.30, .62),
                  palm=(-.55, .2, .8), off=(-.20, .19, .07), off_palm=(.5, 0, .85), off_elbow=(-.9, .1, .1), fingers=14)
    return _held(take, [(.5, RELAXED(off=(-.36, -.12, .24), off_palm=(.4, 0, .9))),
                        *_moving(1, 6.3, .8, ear, ear(chest=(30, 12, -12), sit=(.06, -.02, .05))),
                        (6.9, RELAXED(off=(-.36, -.14, .26), off_palm=(.4, 0, .9)))],
                 eyes((0, *PEOPLE), (1, -2, 2, 7), (3.5, -3, 3, 7), (take.length, *PEOPLE)))


def _hand_over_eyes(take):
    """Does not want to see the score."""
    hidden = SLUMP(hips=(0, 5, -3), chest=(0, 17, 2), off=(.02, .17, .20), off_palm=(.1, -.1, -1),
                   off_elbow=(-.45, -.8, .4),
                   fingers=14)
    return _held(take, [(.55, RELAXED(chest=(0, 8, 0), off=(-.20, -.16, .32), off_palm=(.7, 0, -.7))),
                        *_moving(1.05, 6.2, .95, hidden, hidden(chest=(-3, 21, 3), sit=(.03, -.06, .03))),
                        (6.9, SLUMP(off=(-.22, -.18, .30), off_palm=(.7, 0, -.7)))],
                 eyes((0, 0, 1, 5), (1, 0, .2, 2), (6.3, 0, .2, 2), (take.length, 0, 1, 5)))


def _hand_on_neck(take):
    """Rubs his neck: how could that happen?"""
    rubbing = RELAXED(hips=(-4, 3, -3), sit=(.04, -.04, .015), chest=(-6, 12, 4), off=(-.07, .13, -.11),
                      off_palm=(.2, 0, 1), off_elbow=(-.75, .45, .5), touch=True, fingers=24)
    return _held(take, [(.5, RELAXED(off=(-.40, .10, .12), off_palm=(.5, 0, .85), off_elbow=(-.8, 0, .6))),
                        *_moving(1.05, 6.2, .7, rubbing, rubbing(off=(-.10, .10, -.11), chest=(-4, 15, 5))),
                        (6.9, RELAXED(off=(-.40, .08, .14), off_palm=(.5, 0, .85), off_elbow=(-.8, 0, .6)))],
                 eyes((0, 0, 1, 5), (1, .6, .3, 3), (3.4, -.5, .3, 3), (5, .4, .5, 3), (take.length, 0, 1, 5)))


def _applaud_winner(take):
    """A palm on the strings, and a nod: the other one was better."""
    held = CRADLE(chest=(0, 4, 0), hand=(.18, -.42, .24), racket=(-.80, .45, .30), palm=(-.25, .1, -.95), off=None)
    claps = [held(off=(-.26, -.16, ahead), off_palm=(.3, -.2, -.95), off_elbow=(-.8, -.5, .3), fingers=10)
             for ahead in (.54, .45)]
    return _held(take, [(.5, held(off=(-.30, -.20, .50))),
                        *_moving(.9, 6.4, .26, *claps),
                        (3, Key(chest=(6, 10, 2), sit=(.04, -.03, .02))),
                        (5, Key(chest=(-4, 4, -2), sit=(-.03, -.03, .02))),
                        (7, held(off=(-.28, -.30, .32), off_palm=(.5, -.6, 0)))],
                 eyes((0, 0, 1, 6), (1, 0, 1.4, 7), (2.2, 0, .5, 7), (3, 1, 1.4, 7), (4.4, 0, .6, 7),
                      (take.length, 0, 1, 6)))


def _look_up(take):
    """Both hands on the hips, and a question to the sky."""
    asking = AKIMBO(sit=(0, -.02, .01), chest=(0, -8, 0))
    return _held(take, [*_moving(.8, 6.9, 1.2, asking, asking(hips=(3, 1, -4), sit=(.05, -.03, .012),
                                                              chest=(5, -3, 3)))],
                 eyes((0, 0, 1, 6), (1, 0, 5.5, 6), (3, 1, 5.5, 6), (3.7, .4, .3, 3), (4.6, -.4, .3, 3),
                      (5.3, 0, 4.5, 6),
                      (take.length, 0, 1, 6)))


def _lean_on_racket(take):
    """On it like on a stick, with both hands."""
    leaning = RELAXED(hips=(0, 16, 0), sit=(0, -.09, .05), chest=(0, 30, 0), hand=None, hand_at=(.06, .71, .40),
                      racket=(0, -1, .10), palm=(-.6, 0, -.8), elbow=(.8, -.5, -.1), off=None, off_at=(-.03, .79, .39),
                      off_palm=(.1, -1, 0), off_elbow=(-.8, -.5, -.1), fingers=40)
    return _held(take, [(.5, RELAXED(hips=(0, 8, 0), chest=(0, 14, 0), hand=(.18, -.45, .30), racket=(0, -.75, .65),
                                     off=(-.16, -.42, .30))),
                        *_moving(1.05, 6.2, 1.1, leaning, leaning(chest=(4, 33, 2), sit=(.03, -.09, .06))),
                        (6.9, RELAXED(hips=(0, 8, 0), chest=(0, 14, 0), hand=(.22, -.50, .26), racket=(0, -.70, .70)))],
                 eyes((0, 0, 1, 6), (1, 0, 0, 2.5), (3.4, -.5, .2, 3), (4, .5, .2, 3), (take.length, 0, 1, 6)))


def _racket_behind_neck(take):
    """Across the shoulders, and both arms hang over it. It gets there past the ear: whoever lifts it over his head with
    both arms looks like the winner."""
    carried = RELAXED(hips=(0, 0, 4), sit=(-.05, -.03, .015), chest=(0, 6, 2), hand=(.37, .10, -.10),
                      racket=(-1, .04, -.05),
                      palm=(0, .1, 1), elbow=(.85, -.5, -.1), off=(-.26, .17, -.11), off_palm=(.2, 0, 1),
                      off_elbow=(-.85, -.5, -.1), fingers=46)
    upright = RELAXED(chest=(0, 8, 0), hand=(.36, -.16, .26), racket=(.05, .95, .15), palm=(-.95, 0, .1))
    past_ear = carried(hand=(.40, .05, .02), racket=(-.35, .75, -.55), palm=(-.65, .1, .75), off=(-.42, -.06, .12),
                       off_palm=(.5, 0, .85), off_elbow=(-.8, -.3, .5))
    return _held(take, [(.45, upright), (.85, past_ear), (6.85, past_ear), (7.25, upright),
                        *_moving(1.3, 6.4, 1.27, carried, carried(hips=(0, 1, -3), sit=(.04, -.04, .015),
                                                                  chest=(6, 10, 3)))],
                 eyes((0, 0, 1, 6), (1, 0, .8, 5), (3, 2, .6, 5), (4.6, -1, .8, 5), (take.length, 0, 1, 6)))


def _shrug(take):
    """Both arms open: what could one do?"""
    open_arms = SHRUG(hips=(0, 0, 0), hand=(.46, -.30, .26), racket=(.62, .20, .76), off=(-.48, -.26, .26))
    return _held(take, [(.5, RELAXED(hand=(.34, -.46, .26), racket=(.30, -.20, .93), off=(-.34, -.44, .24))),
                        *_moving(.95, 6.2, 1.0, open_arms, open_arms(chest=(8, -2, 4), hand=(.45, -.38, .24),
                                                                     off=(-.47, -.35, .25))),
                        (6.9, RELAXED(hand=(.34, -.50, .24), racket=(.26, -.30, .92), off=(-.33, -.48, .22)))],
                 eyes((0, 0, 1, 6), (1, 0, 1.6, 7), (2.6, 3, 1.4, 7), (4, -3, 1.4, 7), (5.2, 0, 2, 7),
                      (take.length, 0, 1, 6)))


def _behind_strings(take):
    """Would rather not be seen, and looks out between the strings."""
    hidden = CRADLE(hips=(0, 4, 0), sit=(0, -.04, .02), chest=(0, 10, 0), hand=(.06, -.32, .42),
                    racket=(-.06, .98, .14),
                    palm=(-.3, 0, -.95), off=(-.10, -.10, .46), off_palm=(.5, 0, -.8), off_elbow=(-.6, -.8, 0),
                    fingers=40)
    aside = hidden(chest=(3, 8, 3), hand=(.24, -.34, .40), racket=(.14, .98, .10), off=(-.04, -.26, .42))
    return _held(take, [(.5, CRADLE(off=(-.16, -.30, .32))), (1.0, hidden), (2.2, hidden(chest=(-3, 13, 2))),
                        (3.2, hidden),
                        (3.7, aside), (4.5, aside(chest=(-2, 8, 1))), (5.0, hidden), (6.2, hidden(chest=(2, 13, -1))),
                        (7, CRADLE(off=(-.16, -.30, .32)))],
                 eyes((0, 0, 1, 6), (1, 0, 1.2, 6), (take.length, 0, 1, 6)))


SCRIPTS = {
    "RacketOverHead": _racket_over_head, "ArmsWide": _arms_wide, "FistToTheSky": _fist_to_the_sky,
    "CatchBreath": _catch_breath, "Bow": _bow, "RacketOnShoulder": _racket_on_shoulder, "HandsOnHead": _hands_on_head,
    "HandToEar": _hand_to_ear,
    "HandOverEyes": _hand_over_eyes, "ApplaudWinner": _applaud_winner, "LookUp": _look_up,
    "LeanOnRacket": _lean_on_racket, "HandOnNeck": _hand_on_neck, "Shrug": _shrug,
    "RacketBehindNeck": _racket_behind_neck, "BehindStrings": _behind_strings,
}
