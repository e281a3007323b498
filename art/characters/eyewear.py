"""Glasses."""
import numpy as np

from cage import Cage
from face import MM, put_on_shoulders
from head import ON_HEAD
from maths import SIDES, circle, mirrored, squared_off

HALF = np.array([.0225, .0165])     # of a lens
RIM, BEHIND = .0018, .0030          # half the frame's width, its thickness
HINGE = .0075                       # height


def glasses(face, are_dark):
    cage, f = Cage(), face.features
    front = -.0955 - max(f.bridge * .65 + f.nose_out * .35, f.brow * .7 - 2, 0) * MM

    def place(x, z, back=0):
        """On a plane that bends round the face."""
        return np.array([x, front + 3.4 * x * x + back, z])

    def box(path, side):
        """A bar of four edges through (middle, half width across, half height)."""
        rings = [cage.ring([mirrored(middle + np.multiply(across, a) + (0, 0, high * b), side)
                            for a, b in ((-1, -1), (-1, 1), (1, 1), (1, -1))], ON_HEAD) for middle, across, high in path]
        cage.loft(rings, "frame")
        cage.face(rings[0], "frame")
        cage.face(rings[-1], "frame")

    x, z = face.eye[0] + .0010, face.eye[2] - .0020
    for side in SIDES:
        rims = []
        for grown, back in ((-RIM, 0), (RIM, 0), (RIM, BEHIND), (-RIM, BEHIND)):
            corners = [(x + (HALF[0] + grown) * squared_off(c, .72), z + (HALF[1] + grown) * squared_off(s, .72))
                       for c, s in circle(16)]
            rims.append(cage.ring([mirrored(place(*corner, back), side) for corner in corners], ON_HEAD))
        cage.loft(rims + rims[:1], "frame")
        if are_dark:
            cage.cap(cage.ring([cage.points[i] + (0, .001, 0) for i in rims[0]], ON_HEAD), "lens")

        reach = np.array([-.055, -.030, 0, .012])
        at_the_side = face.cast([(0, y, HINGE) for y in reach], np.tile((1.0, 0, 0), (len(reach), 1)))
        hinge = place(x + HALF[0] + RIM, HINGE, BEHIND / 2)
        arm = [hinge, *(at_the_side + (.0030, 0, 0))]
        for k in range(1, len(arm)):    # it never bends inwards before the temple
            arm[k][0] = max(arm[k][0], arm[k - 1][0])
        box([(middle, (.0011, 0, 0), .0022) for middle in arm], side)
    inner = x - HALF[0] - RIM * .5
    box([(place(across, z + .006 + .002 * (across == 0), BEHIND / 2), (0, .0013, 0), .0014)
         for across in (-inner, 0, inner)], 1)
    return put_on_shoulders(cage)
