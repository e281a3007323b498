"""Plants: small solid cores under leaf cards, squares that a texture cuts into a cluster of leaves."""
import math
from dataclasses import dataclass

import numpy as np
from mathutils import Matrix, Vector
from mathutils.bvhtree import BVHTree

from paint import mix, rgb, shoulder
from shape import UP, Shape
from surfaces import GOLDEN_ANGLE

LEAF_TEXTURE_MEAN = 0.78
BARK = "8d6248"


@dataclass
class Card:
    center: Vector
    rounded_normal: Vector  # of the leaf mass that it belongs to: lit by its own, a crown looks like salad


class Garden:
    def __init__(self, theme, random):
        self.theme, self.random = theme, random
        self.solids, self.leaves, self._cards = Shape(), Shape(), []

    def at(self, *place, **more):
        return self.solids.at(*place, **more)

    def tuft(self, center, radius, cards, card_size, colors=None, core=True):
        """One rounded leaf mass; `radius` may be one for each axis."""
        dark, light = map(rgb, colors or self.theme.leaf)
        radii = Vector(np.broadcast_to(radius, 3))
        if core:
            self.solids.ball(center, radii * 0.68, mix(dark, light, 0.24), *((7, 4) if radii.x > 0.3 else (5, 3)))
        for _ in range(cards):
            outwards = (self._scatter(1) + UP * 0.2).normalized()
            tone = 0.46 + 0.34 * outwards.z + self.random.gauss(0, 0.13)
            self._card(Vector(center) + outwards * radii * self.random.uniform(0.8, 1), outwards,
                       self._scatter(0.38) + UP * 0.1, card_size, mix(dark, light, np.clip(tone, 0, 1)))

    def pine(self, x, y):
        lean = self.random.uniform(-0.5, 0.5)
        with self._tree_at(x, y, 1):
            self.solids.rod((0, 0, -0.1), (0.15 + lean * 0.4, 0, 3), 0.27, BARK, end_radius=0.23, cap=False)
            self.solids.rod((0.15 + lean * 0.4, 0, 2.95), (lean, 0.1, 6), 0.23, BARK, end_radius=0.19, cap=False)
            self.tuft((lean, 0, 7.55), (1.75, 1.75, 0.82), 56, 0.78)
            for bearing in np.linspace(0, math.tau, 6, endpoint=False):
                reach = self.random.uniform(1.7, 2.3)
                tip = (lean + reach * math.cos(bearing), reach * math.sin(bearing), self.random.uniform(6.9, 7.25))
                self.solids.rod((lean, 0.1, 5.6), tip, 0.12, BARK, sides=4, end_radius=0.08, cap=False)
                self.tuft(tip, (1.75, 1.75, 0.82), 50, 0.78)

    def cypress(self, x, y, size):
        colors = ("2b4c30", "5f8546")
        outline = [(0.3, 0.3), (0.56, 1.2), (0.68, 2.6), (0.62, 4.2), (0.46, 5.8), (0.26, 7.3), (0, 8.9)]
        with self._tree_at(x, y, size):
            self.solids.rod((0, 0, -0.1), (0, 0, 0.5), 0.16, BARK, sides=5, cap=False)
            self.solids.lathe(outline, mix(*map(rgb, colors), 0.3), sides=7)
            for radius, height in outline[1:-1]:
                self.tuft((0, 0, height), (radius + 0.18, radius + 0.18, 1.2), 40, 0.52, colors, core=False)

    def hedge(self, x0, y0, x1, y1, height, card_size, cards_per_square_metre):
        """A clipped hedge: a solid block under a coat of cards."""
        dark, light = map(rgb, self.theme.hedge)
        inset = card_size * 0.2
        corner = Vector((x0 + inset, y0 + inset, 0))
        x, y, z = Vector((x1 - x0 - 2 * inset, 0, 0)), Vector((0, y1 - y0 - 2 * inset, 0)), UP * (height - inset)
        for start, u, v in ((corner + z, x, y), (corner, x, z), (corner + x, y, z), (corner + x + y, -x, z),
                            (corner + y, -y, z)):
            outwards = u.cross(v).normalized()
            self._hedge_side(start, u, v, mix(dark, light, 0.2 + 0.35 * outwards.z))
            for _ in range(int(u.length * v.length * cards_per_square_metre)):
                place = start + u * self.random.random() + v * self.random.random() + outwards * card_size * 0.12
                tone = 0.35 + 0.4 * place.z / height * (0.7 + 0.3 * outwards.z) + self.random.gauss(0, 0.13)
                self._card(place, outwards, self._scatter(0.5), card_size, mix(dark, light, np.clip(tone, 0, 1)))

    def blossom(self, center, radius, index, cards=4):
        self.tuft(center, radius, cards, radius * 2.1, (self.theme.flowers[index % 2],) * 2, core=False)

    def flower_bed(self, x0, y0, x1, y1):
        for index in range(int((x1 - x0) * (y1 - y0) * 11)):
            place = Vector((self.random.uniform(x0, x1), self.random.uniform(y0, y1), self.random.uniform(0.1, 0.22)))
            self.tuft(place, (0.21, 0.21, 0.16), 3, 0.32, self.theme.hedge, core=False)
            self.blossom(place + UP * 0.09, 0.08, index)

    def lemon_tree(self, soil_height):
        crown = Vector((0, 0, 1.65))
        self.solids.rod(UP * soil_height, crown, 0.03, BARK, cap=False)
        self.tuft(crown, 0.46, 70, 0.27, ("3c6b2e", "86b04a"))
        for index in range(13):
            bearing, rise = index * GOLDEN_ANGLE, self.random.uniform(-0.5, 0.8)
            outwards = Vector((math.cos(bearing), math.sin(bearing), rise)).normalized()
            self.solids.ball(crown + outwards * 0.46, 0.036, "f8c840", sides=5, rings=3)

    def flowering_bush(self, radius):
        self.tuft((0, 0, radius * 1.9), (radius * 1.15, radius * 1.15, radius * 0.85), 34, 0.27, self.theme.hedge)
        for index in range(22):
            bearing, out = index * GOLDEN_ANGLE, math.sqrt(index / 22)
            height = 1.9 + 0.88 * math.sqrt(1 - 0.84 * out ** 2)
            self.blossom(Vector((1.1 * out * math.cos(bearing), 1.1 * out * math.sin(bearing), height)) * radius, 0.06,
                         index)

    def light(self, daylight, buildings):
        """Writes the light into the colours. Path tracing would blacken every point that is buried in a crown."""
        probe = LightProbe(daylight, self._obstacles(buildings), rgb(self.theme.lawn[1]) * 0.3 + 0.1, self.random)
        for card, face in zip(self._cards, self.leaves.faces):
            face.color = shoulder(face.color * probe.light(card.center, card.rounded_normal, 0.28) / LEAF_TEXTURE_MEAN)

        lights = [probe.light(point, normal, 0.12) for point, normal in zip(self.solids.points, self.solids.point_normals())]
        for face in self.solids.faces:
            face.color = shoulder(face.color * np.array([lights[corner] for corner in face.corners]))

    def _obstacles(self, buildings):
        points, faces = [], []
        # The leaves of a card cover about half of it.
        for shape, corners in ((buildings, None), (self.solids, None), (self.leaves, 3)):
            faces += [[len(points) + corner for corner in face.corners[:corners]] for face in shape.faces]
            points += shape.points
        return BVHTree.FromPolygons(points, faces)

    def _tree_at(self, x, y, size):
        return self.at(x, y, turn=self.random.uniform(0, 360), scale=size * self.random.uniform(0.92, 1.1))

    def _hedge_side(self, start, u, v, color):
        """In pieces, because light is found for corners only."""
        columns, rows = (max(int(side.length / 0.9), 1) for side in (u, v))
        points = [start + u * (i / columns) + v * (j / rows) for j in range(rows + 1) for i in range(columns + 1)]
        firsts = [j * (columns + 1) + i for j in range(rows) for i in range(columns)]
        self.solids.add(points, [(i, i + 1, i + columns + 2, i + columns + 1) for i in firsts], color)

    def _scatter(self, spread):
        return Vector([self.random.gauss(0, spread) for _ in range(3)])

    def _card(self, center, outwards, tilt, size, color):
        matrix = self.solids.matrix
        turn = matrix.to_quaternion()
        center, facing = matrix @ center, turn @ (outwards + tilt).normalized()
        u = Matrix.Rotation(self.random.uniform(0, math.tau), 3, facing) @ facing.orthogonal().normalized()
        u *= size * self.random.uniform(0.8, 1.25) * matrix.median_scale / 2
        v = facing.cross(u)
        self.leaves.polygon([center - u - v, center + u - v, center + u + v, center - u + v], color,
                            uvs=[(0, 0), (1, 0), (1, 1), (0, 1)])
        self._cards.append(Card(center, turn @ outwards))


class LightProbe:
    """The light at a free point, from a few rays: sun through the leaves, open sky, and light from the ground."""

    SUN_RAYS, SKY_RAYS = 3, 12

    def __init__(self, daylight, obstacles, bounce, random):
        self._daylight, self._obstacles, self._bounce, self._random = daylight, obstacles, bounce, random
        heights = np.sqrt((np.arange(self.SKY_RAYS) + 0.5) / self.SKY_RAYS)
        self._dome = [Vector((math.sqrt(1 - z * z) * math.cos(i * GOLDEN_ANGLE),
                              math.sqrt(1 - z * z) * math.sin(i * GOLDEN_ANGLE), z)) for i, z in enumerate(heights)]

    def light(self, point, normal, clearance):
        day, start = self._daylight, point + normal * clearance
        to_sun = [day.to_sun + Vector([self._random.gauss(0, 0.05) for _ in range(3)]) for _ in range(self.SUN_RAYS)]
        sunny = self._free_share(start + day.to_sun * clearance * 0.3, to_sun, 40)
        tilt = UP.rotation_difference(normal + UP * 0.9)
        open_sky = mix(0.2, 1, self._free_share(start, [tilt @ ray for ray in self._dome], 6))
        return day.sun_on(normal, 0.35) * sunny + (day.sky_on(normal) + self._bounce * (1 - normal.z) / 2) * open_sky

    def _free_share(self, start, directions, reach):
        return sum(self._obstacles.ray_cast(start, way, reach)[0] is None for way in directions) / len(directions)
