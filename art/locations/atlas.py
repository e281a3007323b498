"""Gives every face its own rectangle in one picture, so that no colour can leak across an edge."""
import math

import numpy as np
from mathutils import Vector

GAP = 2  # texels around each face; the game stops at the second mip level
MOST_SEEN = Vector((6, -4))  # faces further than 16 m from here get fewer texels


def unwrap(shape, size):
    """Writes the texture coordinates of the faces, as finely as they fit.

    Returns, at half the size, the number of the face that owns each texel."""
    outlines = [flattened(shape, face) for face in shape.faces]
    extents = np.array([outline.max(0) for outline in outlines])
    wanted = extents * np.array([importance(shape, face) for face in shape.faces])[:, None]

    def rectangles(texels_per_metre):
        # Even, because light is baked at half the size.
        return np.clip(np.ceil(wanted * texels_per_metre / 2), 1, size // 4).astype(int) * 2 + 2 * GAP

    fits, too_fine = 1.0, 400.0
    for _ in range(14):
        density = math.sqrt(fits * too_fine)
        if on_shelves(rectangles(density), size) is None:
            too_fine = density
        else:
            fits = density

    sizes = rectangles(fits)
    owners = np.full((size // 2, size // 2), -1)
    for index, (face, place, room) in enumerate(zip(shape.faces, on_shelves(sizes, size), sizes)):
        face.uvs = ((place + GAP + outlines[index] / np.maximum(extents[index], 1e-6) * (room - 2 * GAP)) / size).tolist()
        (left, bottom), (right, top) = (place + GAP) // 2, (place + room - GAP) // 2
        owners[bottom:top, left:right] = index
    return owners


def flattened(shape, face):
    """The corners in the face's own plane, with its longest edge along x."""
    points = shape.corner_points(face)
    along = max((b - a for a, b in zip(points, points[1:] + points[:1])), key=lambda edge: edge.length).normalized()
    across = shape.face_normal(face).cross(along)
    outline = np.array([(point.dot(along), point.dot(across)) for point in points])
    return outline - outline.min(0)


def importance(shape, face):
    center = sum(shape.corner_points(face), Vector()) / len(face.corners)
    return face.detail * np.clip(16 / max((center.xy - MOST_SEEN).length, 1), 0.4, 1)


def on_shelves(rectangles, size):
    """The lower left corner of each, the tallest first; None when they do not fit."""
    places = np.zeros_like(rectangles)
    x = y = shelf_height = 0
    for index in np.argsort(-rectangles[:, 1], kind="stable"):
        width, height = rectangles[index]
        if x + width > size:
            x, y, shelf_height = 0, y + shelf_height, 0
        places[index] = x, y
        x, shelf_height = x + width, max(shelf_height, height)
    return places if y + shelf_height <= size else None
