"""Solves the offsets that bend a volley towards a ball above or below the clip's own contact.

The game adds them as Euler degrees to six bones, scaled by the ball's height and by a curve over the swing. They are
found here with that very formula.
"""
import math

import numpy as np
from mathutils import Euler, Quaternion

from rig import PARENT, UP, rest_turn

from .geometry import least_squares
from .gltf import local_turn
from .track import CENTRE

#: The name in the file, the bone, and the greatest offset about each axis.
BONES = (("hand", "hand.R", 25), ("lowerArm", "forearm.R", 35), ("upperArm", "upperarm.R", 60),
         ("shoulder", "clavicle.R", 15), ("chest", "chest", 15), ("spine", "spine", 15))
LIMITS = np.repeat([float(limit) for _, _, limit in BONES], 3)


def _euler(turn):
    """Degrees about x, y and z of a turn in the game's axes, applied in the order z, x, y."""
    m = turn.to_matrix()
    return np.degrees([math.asin(max(-1, min(1, -m[1][2]))),
                       math.atan2(m[0][2], m[2][2]),
                       math.atan2(m[1][0], m[1][1])])


def bent(pose, offsets):
    """The pose with the offsets added as the game adds them. Its axes are a mirror image of the figure's."""
    turns = dict(pose.turns)
    for (_, bone, _), offset in zip(BONES, np.reshape(offsets, (-1, 3))):
        q = local_turn(bone, turns[bone])
        q = Euler(np.radians(_euler(Quaternion((q.w, q.x, -q.z, q.y))) + offset), "ZXY").to_quaternion()
        turns[bone] = rest_turn(PARENT[bone]) @ Quaternion((q.w, q.x, q.z, -q.y)) @ rest_turn(bone).inverted()
    return pose._replace(turns=turns)


def amount_curve(take):
    contact = take.contact / take.length
    return [(0, 0), (contact / 2, .4), (contact, 1), (contact + .05, 1), (1, 0)]


def solve(take, track, height):
    """Offsets that put the racket's centre at a height at contact, with its face still to the net."""
    pose = track.at(take.contact)
    plain = pose.grip()
    rise = UP * (height - plain.ahead(CENTRE).z)

    def errors(shares):
        offsets = np.tanh(shares) * LIMITS
        full, half = bent(pose, offsets).grip(), bent(pose, offsets / 2).grip()
        miss = full.ahead(CENTRE) - plain.ahead(CENTRE) - rise
        half_miss = half.ahead(CENTRE) - plain.ahead(CENTRE) - rise / 2
        return np.array([18 * miss.x, 18 * miss.y, 110 * miss.z, *(half_miss * 4), *((full.palm - plain.palm) * 2.5),
                         *(shares * .45)])

    _, shares = least_squares(errors, np.zeros(len(LIMITS)), np.add, len(LIMITS), 60)
    return np.round(np.tanh(shares) * LIMITS, 2)


def sets(bends, takes, tracks):
    """The rows of `shot_ik.json`. Recordings name a set by its position: append to `bends`, never reorder."""
    for bend in bends:
        take, track = takes[bend["swing"]], tracks[bend["swing"]]
        own = take.row["stroke"]["height"]
        for upper, far in ((True, bend["top"]), (False, bend["bottom"])):
            offsets = solve(take, track, far).reshape(-1, 3)
            yield {"swing": take.state, "upper": upper, "range": sorted((own, far)),
                   "contact": round(take.contact / take.length, 4),
                   "curve": [[round(t, 4), amount] for t, amount in amount_curve(take)],
                   **{name: offset.tolist() for (name, _, _), offset in zip(BONES, offsets)}}
