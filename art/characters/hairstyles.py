"""The hairstyles.  A cap's pole decides how the hair is combed; a few free locks make the outline."""
import math
from dataclasses import dataclass
from typing import Callable

import numpy as np

from face import put_on_shoulders
from hair import Hair, towards
from maths import SIDES, TAU, direction, from_front, mix, smooth

ROUND_THE_EAR = [(86, 15), (98, 20), (107, 10), (114, -6), (128, -25), (155, -37), (180, -39)]     # (turn, height)
TEMPLES = [(0, 44), (16, 45), (30, 47), (42, 44), (52, 34), (60, 21), (67, 10), (74, 0), (81, -6)] + ROUND_THE_EAR
OVAL = [(0, 47), (20, 46), (36, 42), (50, 33), (60, 21), (68, 11), (76, 4), (82, 1)] + ROUND_THE_EAR
RECEDING = [(0, 50), (14, 51), (28, 58), (40, 57), (50, 42), (58, 26), (66, 11), (74, 0), (81, -8)] + ROUND_THE_EAR


def crop(hair):
    """Short at the sides and flat on top."""
    def lift(ray, t):
        up_to_the_top = .152 / max(ray[2], .1) - hair.radius(ray)
        return .005 + np.clip(up_to_the_top, .004, .030) * smooth(.50, .76, ray[2])

    hair.fuzz(hair.cap((178, 58), lift, groove=.0018, lines=52, rows=17, clump=(2, 3), ragged=.8, soft=.10,
                       feather=.003, layers=6))


def combed(hair):
    def lift(ray, t):
        return .0075 + .038 * towards(ray, 4, 58, 27) + .010 * towards(ray, 0, 92, 40)

    hair.fuzz(hair.cap((172, 30), lift, groove=.006, lines=56, rows=15, ragged=2.5, soft=.13, twist=.25, feather=.005))
    for turn, width, high in ((17, .0085, .042), (-4, .0075, .046), (-22, .0085, .038)):
        hair.strand([(turn * .9, 48, .012), (turn, 57, high), (turn * 1.2, 68, high + .007), (turn * 1.9, 82, .026),
                     (180 - turn * 2, 74, .010)], width, .006, segments=8, sides=5, tip=.2, root=.4)
    hair.strand([(-20, 50, .014), (-24, 44, .020), (-27, 36, .011), (-25, 31, .005)], .004)


def parting(hair):
    def lift(ray, t):
        return .006 + (.020 * smooth(.40, -.15, ray[0]) * towards(ray, -20, 60, 52) + .008) * smooth(1.0, .55, t)

    hair.fuzz(hair.cap((36, 66), lift, groove=.004, lines=56, rows=15, clump=(2, 4), ragged=2.5, soft=.20, twist=.3,
                       feather=.007, layers=4.3))
    for x, y, width in ((0, 0, .013), (7, 4, .012), (-8, -3, .011)):
        hair.strand([(30 + x * .4, 60 + y, .007), (12 + x, 57 + y, .028), (-16 + x, 49 + y, .030),
                     (-44 + x, 36 + y, .018), (-60 + x, 24 + y, .010)], width, .0085, segments=8, sides=5, tip=.12)
    hair.strand([(24, 56, .010), (12, 50, .026), (-6, 41, .018), (-20, 33, .008)], .0042)


def fringe(hair):
    hair.cap((170, 60), lambda ray, t: .007 + .016 * towards(ray, 0, 70, 48), groove=.005, lines=52, rows=14,
             clump=(3, 5), ragged=3, soft=.12, twist=.35, feather=.0065)
    for turn, end in ((-40, 30), (-26, 29), (-12, 27), (2, 29), (16, 31), (30, 33), (43, 31)):
        hair.strand([(turn * .8 + 14, 76, .016), (turn + 8, 59, .027), (turn + 1, 44, .019), (turn - 7, end, .005)],
                    .0155, .0065, segments=6, sides=5, tip=.12, root=.6)


def grey_short(hair):
    hair.fuzz(hair.cap((165, 56), lambda ray, t: .0055 + .013 * towards(ray, -8, 68, 36), groove=.003, lines=56,
                       rows=15, clump=(2, 5), ragged=2, twist=-.6, feather=.0042))


def braids(hair):
    hair.cap((180, 14), lambda ray, t: .004 + .003 * t, groove=.008, lines=56, rows=13, ragged=0, soft=.06, plait=.0016)
    knot = hair.at(180, 14, .012)
    for k, (x, z) in enumerate([(-.020, .004), (-.007, .012), (.007, .011), (.020, .003), (0, -.010)]):
        end = -.150 - .018 * (k % 3)
        marks = [(x * .3, -.008, z * .6), (x * .8, .022, z), (x * 1.7, .030, -.045), (x * 2, .022, end * .65),
                 (x * 1.8, .016, end)]
        hair.lock(knot + marks, 11, .0098, .0088, tip=.5, root=.7, up=(0, 1, .2), sides=5, plait=.16, swings=True)
    hair.tie(knot + (0, .012, 0), (0, 1, -.1), .021)


def ponytail(hair):
    hair.fuzz(hair.cap((180, 30), lambda ray, t: .0085 + .006 * towards(ray, 0, 80, 45), groove=.0048, lines=56,
                       rows=11))
    knot = hair.at(180, 30, .012)
    tail = np.array([(0, -.008, 0), (0, .022, .010), (.002, .050, -.004), (.006, .066, -.060), (.004, .064, -.125),
                     (-.004, .050, -.185)])
    hair.lock(knot + tail, 11, .032, .027, tip=.14, root=.55, up=(0, 1, .4), sides=10, swings=True)
    apart = np.minimum(np.arange(len(tail)) * .45, 1)[:, None]
    for shift, width, length in (((.017, 0, 0), .016, 1.02), ((-.018, 0, 0), .015, .94), ((.003, .018, 0), .017, 1.07)):
        hair.lock(knot + tail * (1, 1, length) + apart * shift, 9, width, width * .9, up=(0, 1, .4), swings=True)
    hair.tie(knot + (0, .008, .004), (0, 1, .25), .021)
    for s in SIDES:
        hair.strand([(s * 50, 36, .004), (s * 57, 24, .009), (s * 62, 8, .006), (s * 62, -8, .004),
                     (s * 64, -20, .003)], .0042)


def bun(hair):
    hair.cap((180, 50), lambda ray, t: .0085 + .005 * towards(ray, 0, 80, 45), groove=.0048, lines=52, rows=12)
    middle, out = hair.at(180, 52, .030), direction(180, 52)
    x = np.array([1.0, 0, 0])
    for start in np.arange(4) * TAU / 4:    # four strands wound into a knot
        marks = [middle + out * mix(-.012, .022, t ** .8) + mix(.032, .010, t ** 1.3) *
                 (x * math.cos(start + t * 3.6) + np.cross(out, x) * math.sin(start + t * 3.6))
                 for t in np.linspace(0, 1, 9)]
        hair.lock(marks, 8, .0175, .016, tip=.65, root=.8, up=out)
    for s in SIDES:
        hair.strand([(s * 60, 20, .004), (s * 63, 12, .007), (s * 65, 1, .006), (s * 64, -13, .003)], .0036)
    hair.headband()


def grey_long(hair):
    hair.cap((-18, 60), lambda ray, t: .006, groove=0, lines=28, rows=4, ragged=0, soft=.2)
    hair.curtain(63, -18, .155)


@dataclass(frozen=True)
class Hairstyle:
    dress: Callable
    hairline: list
    shaved: bool = False    # the roots darken the skin all round

    def edge(self, turn):
        """The height of the hairline."""
        return float(np.interp(from_front(turn), *zip(*self.hairline)))

    def cage(self, face):
        hair = Hair(face, self.edge)
        self.dress(hair)
        return put_on_shoulders(hair.cage)


HAIRSTYLES = {
    "crop": Hairstyle(crop, TEMPLES, shaved=True), "combed": Hairstyle(combed, TEMPLES),
    "parting": Hairstyle(parting, TEMPLES), "fringe": Hairstyle(fringe, TEMPLES),
    "grey_short": Hairstyle(grey_short, RECEDING), "braids": Hairstyle(braids, OVAL),
    "ponytail": Hairstyle(ponytail, OVAL), "bun": Hairstyle(bun, OVAL), "grey_long": Hairstyle(grey_long, OVAL),
}
