"""The rig's joints as arrays, and the bones that only cloth and hair hang on."""
from typing import NamedTuple

import numpy as np

import rig

JOINTS = {name: np.array(place, float) for name, place in rig.LEFT_JOINTS.items()}


class Spring(NamedTuple):
    """A bone that no clip turns: the game lets its tip swing. At rest it moves as its parent does."""
    parent: str
    joint: tuple
    tip: tuple


def _skirt_panels():
    for side, x in ((".L", 1), (".R", -1)):
        yield "skirt_front" + side, Spring("thigh" + side, (x * .07, -.09, .95), (x * .09, -.135, .69))
        yield "skirt_side" + side, Spring("thigh" + side, (x * .17, 0, .95), (x * .235, 0, .69))
        yield "skirt_back" + side, Spring("thigh" + side, (x * .07, .11, .95), (x * .09, .17, .69))


SPRINGS = {**dict(_skirt_panels()), "hair": Spring("head", (0, .135, 1.71), (0, .165, 1.52))}
BONES = [*rig.PARENT, *SPRINGS]     # every mesh numbers its bones in this order
