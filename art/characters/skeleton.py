"""The rig's joints as arrays."""
import numpy as np

import rig

JOINTS = {name: np.array(place, float) for name, place in rig.LEFT_JOINTS.items()}
BONES = list(rig.PARENT)    # every mesh numbers its bones in this order
