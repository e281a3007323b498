"""One growing mesh, and the solids that everything is made of.

Axes in these scripts: x right, y away from the match camera, z up, in metres from the centre of the court.
Corners run anticlockwise when seen from outside.
"""
import math
from contextlib import contextmanager
from dataclasses import dataclass

import numpy as np
from mathutils import Matrix, Vector
from mathutils.geometry import normal as polygon_normal

from paint import rgb

UP = Vector((0, 0, 1))


@dataclass
class Face:
    corners: list  # numbers of points
    color: np.ndarray  # one for the face, or one for each corner
    finish: str  # one of materials.FINISHES
    smooth: bool
    detail: float  # its share of the light atlas, against other faces of its size
    uvs: list = None

    def corner_colors(self):
        return np.broadcast_to(self.color, (len(self.corners), 3))


def polygon_area(points):
    return sum(((b - points[0]).cross(c - points[0]) for b, c in zip(points[1:], points[2:])), Vector()).length / 2


def circle(sides):
    return [Vector((math.cos(i * math.tau / sides), math.sin(i * math.tau / sides), 0)) for i in range(sides)]


def bands(rings):
    """The faces between neighbouring rings of point numbers; triangles where a ring is one point repeated."""
    return [tuple(dict.fromkeys((below[i - 1], below[i], above[i], above[i - 1])))
            for below, above in zip(rings, rings[1:]) for i in range(len(below))]


class Shape:
    def __init__(self):
        self.points, self.faces = [], []
        self.matrix, self.detail = Matrix(), 1.0

    @contextmanager
    def at(self, x=0, y=0, z=0, turn=0, tilt=0, scale=1, detail=1):
        """Places what is added inside the block; blocks nest. `turn` is in degrees about z, `tilt` about x."""
        before = self.matrix, self.detail
        self.matrix = (self.matrix @ Matrix.Translation((x, y, z)) @ Matrix.Rotation(math.radians(turn), 4, "Z") @
                       Matrix.Rotation(math.radians(tilt), 4, "X") @ Matrix.Scale(scale, 4))
        self.detail *= detail
        yield self
        self.matrix, self.detail = before

    def add(self, points, faces, color="ffffff", finish="plain", smooth=False, uvs=None):
        first = len(self.points)
        self.points += [self.matrix @ Vector(point) for point in points]
        self.faces += [Face([first + i for i in face], rgb(color), finish, smooth, self.detail,
                            uvs and [uvs[i] for i in face]) for face in faces]

    def polygon(self, points, color="ffffff", finish="plain", uvs=None):
        self.add(points, [range(len(points))], color, finish, uvs=uvs)

    def cloth(self, points, color, thickness=0.012):
        """A polygon with a back."""
        behind = -polygon_normal(points) * thickness
        self.polygon(points, color)
        self.polygon([Vector(point) + behind for point in reversed(points)], color)

    def box(self, x0, y0, z0, x1, y1, z1, color, finish="plain", taper=0):
        """A box that stands on the ground gets no bottom."""
        def outline(inset, z):
            return [(x0 + inset, y0 + inset, z), (x1 - inset, y0 + inset, z), (x1 - inset, y1 - inset, z),
                    (x0 + inset, y1 - inset, z)]

        bottom = [(3, 2, 1, 0)] if z0 > 0 else []
        faces = bands([range(4), range(4, 8)]) + [(4, 5, 6, 7)] + bottom
        self.add(outline(0, z0) + outline(taper, z1), faces, color, finish)

    def rod(self, start, end, radius, color, sides=6, end_radius=None, cap=True):
        start, end = Vector(start), Vector(end)
        rim = [(end - start).to_track_quat("Z", "Y") @ point for point in circle(sides)]
        top = [end + point * (end_radius or radius) for point in rim]
        self.add([start + point * radius for point in rim] + top, bands([range(sides), range(sides, 2 * sides)]), color,
                 smooth=True)
        if cap:
            self.polygon(top, color)

    def lathe(self, profile, color, sides=12, center=(0, 0, 0), squash=(1, 1, 1)):
        """Turns a list of (radius, height) about the vertical; a radius of 0 is one point."""
        points, rings = [], []
        for radius, height in profile:
            ring = circle(sides if radius > 1e-6 else 1)
            rings.append([len(points) + i % len(ring) for i in range(sides)])
            points += [Vector(center) + (point * radius + UP * height) * Vector(squash) for point in ring]
        self.add(points, bands(rings), color, smooth=True)

    def ball(self, center, radius, color, sides=8, rings=5, low=-90):
        """From the latitude `low` upwards; `radius` may be one for each axis."""
        latitudes = np.radians(np.linspace(low, 90, rings + 1))
        self.lathe(zip(np.cos(latitudes).tolist(), np.sin(latitudes).tolist()), color, sides, center,
                   np.broadcast_to(radius, 3))

    def prism(self, outline, z0, z1, color, finish="plain"):
        """Raises an outline of (x, y), anticlockwise when seen from above."""
        count = len(outline)
        below, above = range(count), range(count, 2 * count)
        faces = bands([below, above]) + [above] + ([below[::-1]] if z0 > 0 else [])
        self.add([(x, y, z) for z in (z0, z1) for x, y in outline], faces, color, finish)

    def panel(self, x0, z0, x1, z1, y, color, finish="plain"):
        """An upright rectangle that faces -y."""
        self.polygon([(x0, y, z0), (x1, y, z0), (x1, y, z1), (x0, y, z1)], color, finish)

    def slab(self, outline, y0, y1, color, finish="plain"):
        """Draws an outline of (x, z), anticlockwise when seen from the front, from y0 back to y1."""
        count = len(outline)
        front, back = range(count), range(count, 2 * count)
        self.add([(x, y, z) for y in (y0, y1) for x, z in outline], [front, back[::-1]] + bands([back, front]), color,
                 finish)

    def corner_points(self, face):
        return [self.points[corner] for corner in face.corners]

    def face_normal(self, face):
        return polygon_normal(self.corner_points(face))

    def point_normals(self):
        sums = [Vector() for _ in self.points]
        for face in self.faces:
            normal = self.face_normal(face)
            for corner in face.corners:
                sums[corner] += normal
        return [normal.normalized() for normal in sums]

    def shade(self, light_at):
        """Recolours every corner: `light_at(point, normal, color)` gives what it shows."""
        normals = self.point_normals()
        for face in self.faces:
            flat = self.face_normal(face)
            face.color = np.array([light_at(self.points[corner], normals[corner] if face.smooth else flat, color)
                                   for corner, color in zip(face.corners, face.corner_colors())])
