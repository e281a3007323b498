"""Coloured triangles, and the few ways to make them. The axes are glTF's: y up, z towards the viewer."""
from dataclasses import dataclass, replace

import numpy as np
from mathutils import Matrix, Vector
from mathutils.geometry import tessellate_polygon


def rgb(text):
    """A display colour from RRGGBB."""
    return np.array(list(bytes.fromhex(text.lstrip("#")))) / 255


@dataclass(frozen=True)
class Solid:
    points: np.ndarray
    normals: np.ndarray
    triangles: np.ndarray
    colours: np.ndarray     # display colours, one for each point
    is_metal: bool = False


def placed(solids, at=(0, 0, 0), size=1, yaw=0, pitch=0, roll=0):
    """Turned by degrees about y, then x, then z; then scaled and moved."""
    turn = np.eye(3)
    for angle, axis in ((yaw, "Y"), (pitch, "X"), (roll, "Z")):
        turn = np.array(Matrix.Rotation(np.radians(angle), 3, axis)) @ turn
    return [replace(s, points=s.points @ turn.T * size + at, normals=s.normals @ turn.T) for s in solids]


def metal(solids):
    return [replace(solid, is_metal=True) for solid in solids]


def bounds(solids):
    points = np.concatenate([solid.points for solid in solids])
    return points.min(axis=0), points.max(axis=0)


def standing(solids, height):
    """Scaled to that height, with the middle of the underside at the origin."""
    low, high = bounds(solids)
    size = height / (high[1] - low[1])
    return placed(solids, -np.array([(low[0] + high[0]) / 2, low[1], (low[2] + high[2]) / 2]) * size, size)


def without(solid, is_unwanted):
    """Leaves out the loose pieces of whose points `is_unwanted` says so."""
    corner = np.unique(solid.points.round(5), axis=0, return_inverse=True)[1].ravel()
    triangles, piece = corner[solid.triangles], np.arange(corner.max() + 1)
    while np.ptp(piece[triangles], axis=1).any():
        np.minimum.at(piece, triangles, piece[triangles].min(axis=1, keepdims=True))
    piece = piece[corner]
    kept = np.isin(piece, [number for number in np.unique(piece) if not is_unwanted(solid.points[piece == number])])
    triangles = (np.cumsum(kept) - 1)[solid.triangles[kept[solid.triangles[:, 0]]]]
    return Solid(solid.points[kept], solid.normals[kept], triangles, solid.colours[kept], solid.is_metal)


def unit(vectors):
    return vectors / np.maximum(np.linalg.norm(vectors, axis=-1, keepdims=True), 1e-12)


def _solid(points, triangles, colour):
    points, triangles = np.array(points, float), np.array(triangles)
    a, b, c = points[triangles.T]
    normals = np.zeros_like(points)
    np.add.at(normals, triangles, np.cross(b - a, c - a)[:, None])
    return [Solid(points, unit(normals), triangles, np.tile(rgb(colour), (len(points), 1)))]


def sheet(rows, colour, is_closed=True):
    """A smooth skin over rows of points. Seen from outside, a row runs to the right and the next lies above it."""
    count, width = len(rows), len(rows[0])
    triangles = []
    for row in range(count - 1):
        for column in range(width if is_closed else width - 1):
            a, b = row * width + column, row * width + (column + 1) % width
            triangles += [(a, b, b + width), (a, b + width, a + width)]
    return _solid(np.reshape(rows, (-1, 3)), triangles, colour)


def lathe(profile, colour, sides=40, flutes=0):
    """(radius, height) from the bottom up, turned about y. A point given twice is a sharp edge."""
    turns = np.linspace(0, 2 * np.pi, sides, endpoint=False)
    swell = 1 + (.035 * np.cos(turns * flutes) if flutes else 0)
    return sheet([np.column_stack([radius * swell * np.sin(turns), np.full(sides, height), radius * swell * np.cos(turns)])
                  for radius, height in profile], colour)


def rounded(points, times=2):
    """A line with its corners cut again and again; the ends stay."""
    points = np.array(points, float)
    for _ in range(times):
        cuts = np.stack([.75 * points[:-1] + .25 * points[1:], .25 * points[:-1] + .75 * points[1:]], axis=1)
        points = np.vstack([points[:1], cuts.reshape(-1, points.shape[1]), points[-1:]])
    return points


def tube(path, radius, colour, sides=10):
    """Along a line that never runs straight along z."""
    path = np.array([(*point, 0)[:3] for point in path], float)
    along = unit(np.gradient(path, axis=0))
    right = unit(np.cross(along, (0, 0, 1)))
    front = np.cross(right, along)
    turns = np.linspace(0, 2 * np.pi, sides, endpoint=False)[:, None]
    return sheet([p + radius * (np.sin(turns) * r + np.cos(turns) * f) for p, r, f in zip(path, right, front)], colour)


def ball(radius, colour):
    return lathe([(radius * np.sin(a), -radius * np.cos(a)) for a in np.linspace(0, np.pi, 13)], colour, 24)


def slab(outline, depth, bevel, colour):
    """An anticlockwise outline, as thick as `depth` to both sides, with a bevelled front."""
    outline = np.array(outline, float)
    edges = unit(np.roll(outline, -1, axis=0) - outline)
    inward = edges[:, ::-1] * (-1, 1)
    before = np.roll(inward, 1, axis=0)
    face = outline + bevel * (inward + before) / (1 + (inward * before).sum(axis=1, keepdims=True))
    rings = [np.column_stack([ring, np.full(len(ring), z)])
             for ring, z in ((outline, -depth), (outline, depth - bevel), (face, depth))]
    corners = []
    for lower, upper in zip(rings, rings[1:]):
        for i in range(len(outline)):
            corners += [lower[i - 1], lower[i], upper[i], lower[i - 1], upper[i], upper[i - 1]]
    for triangle in tessellate_polygon([[Vector(point) for point in rings[2]]]):
        a, b, c = rings[2][list(triangle)]
        corners += [a, b, c] if np.cross(b - a, c - a)[2] > 0 else [a, c, b]
    return _solid(corners, np.arange(len(corners)).reshape(-1, 3), colour)


def polygon(corners, *radii):
    """Anticlockwise from the top. With two radii it is a star."""
    turns = np.linspace(0, 2 * np.pi, corners * len(radii), endpoint=False)
    return np.column_stack([-np.sin(turns), np.cos(turns)]) * np.tile(radii, corners)[:, None]


def arc(centre, radius, start, end, steps=16):
    turns = np.radians(np.linspace(start, end, steps + 1))
    return np.column_stack([np.cos(turns), np.sin(turns)]) * radius + centre
