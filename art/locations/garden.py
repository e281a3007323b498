"""Plants: small solid cores under leaf cards, squares that a texture cuts into a cluster of leaves."""
import math
from dataclasses import dataclass

import numpy as np
from mathutils import Matrix, Vector
from mathutils.bvhtree import BVHTree

from paint import mix, rgb, shoulder
from shape import UP, Shape, circle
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

    def tuft(self, center, radius, cards, card_size, colors=None, core=True, fine=1):
        """One rounded leaf mass; `radius` may be one for each axis. A `fine` one has cards so many times smaller, spread
        evenly over the side that is seen from the court."""
        dark, light = map(rgb, colors or self.theme.leaf)
        radii = Vector(np.broadcast_to(radius, 3))
        if core:
            size, color = (0.68, mix(dark, light, 0.24)) if fine == 1 else (0.78, dark * 0.6)
            self.solids.ball(center, radii * size, color, *((7, 4) if radii.x > 0.3 else (5, 3)))
        for index in range(round(cards * fine ** 2)):
            outwards = (self._scatter(1) + UP * 0.2).normalized()
            if fine > 1:
                outwards = self._evenly(index, cards * fine ** 2)
                if self._faces_away(center, outwards):
                    continue
            tone = 0.46 + 0.34 * outwards.z + self.random.gauss(0, 0.13)
            self._card(Vector(center) + outwards * radii * self.random.uniform(0.8, 1), outwards,
                       self._scatter(0.38) + UP * 0.1, card_size / fine, mix(dark, light, np.clip(tone, 0, 1)))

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

    def broadleaf(self, x, y, size=1, colors=None, bark=BARK, spread=1, trunk=2.4, fine=1):
        """An oak as it stands; a maple, a cherry or an olive by its colours, its size and the `spread` of its crown."""
        with self._tree_at(x, y, size):
            self.solids.rod((0, 0, -0.1), (0.1, 0, trunk), 0.34, bark, end_radius=0.25, cap=False)
            self.tuft((0, 0, trunk + 3.1 / spread), (1.9 * spread, 1.9 * spread, 1.7 / spread), 62, 0.95, colors, fine=fine)
            for bearing in np.linspace(0, math.tau, 5, endpoint=False):
                reach = self.random.uniform(1.5, 2.1) * spread
                tip = (reach * math.cos(bearing), reach * math.sin(bearing), trunk + self.random.uniform(1.1, 2.1) / spread)
                self.solids.rod((0.1, 0, trunk - 0.3), tip, 0.17, bark, sides=4, end_radius=0.08, cap=False)
                self.tuft(tip, (1.5, 1.5, 1.3 / spread), 42, 0.9, colors, fine=fine)

    def gum_tree(self, x, y, size=1):
        """Pale, forked and airy."""
        bark = "e2d6c2"
        with self._tree_at(x, y, size):
            self.solids.rod((0, 0, -0.1), (0.2, 0, 2.6), 0.28, bark, end_radius=0.2, cap=False)
            for index in range(7):
                reach, bearing = 2.9 - index * 0.36, index * GOLDEN_ANGLE
                tip = Vector((reach * math.cos(bearing), reach * math.sin(bearing), 4.9 + index * 0.55))
                self.solids.rod((0.2, 0, 2.4), tip, 0.13, bark, sides=4, end_radius=0.05, cap=False)
                self.tuft(tip, (1.25, 1.25, 0.8), 34, 0.75)

    def fir(self, x, y, size=1):
        dark, light = map(rgb, self.theme.leaf)
        with self._tree_at(x, y, size):
            self.solids.rod((0, 0, -0.1), (0, 0, 1.6), 0.22, BARK, sides=5, cap=False)
            for tier in range(7):
                z, radius = 1.1 + tier * 1.15, 2.3 - tier * 0.3
                rim = [point * radius * (0.68 if index % 2 else self.random.uniform(0.9, 1.1)) + UP * (z + index % 2 * 0.3)
                       for index, point in enumerate(circle(16))]
                self.solids.add(rim + [UP * (z + 2.3)], [(index - 1 if index else 15, index, 16) for index in range(16)],
                                mix(dark, light, 0.3 + tier * 0.05 + self.random.uniform(-0.1, 0.1)))

    def palm(self, x, y, size=1):
        dark, light = map(rgb, self.theme.leaf)
        lean = self.random.uniform(0.4, 1.5)
        spine = [Vector((lean * share ** 2, 0, 7 * share - 0.1)) for share in np.linspace(0, 1, 7)]
        with self._tree_at(x, y, size):
            for index, (start, end) in enumerate(zip(spine, spine[1:])):
                self.solids.rod(start, end, 0.23 - index * 0.018, ("b79a78", "a88a68")[index % 2],
                                end_radius=0.19 - index * 0.012, cap=False)
            self.solids.ball(spine[-1], (0.3, 0.3, 0.4), "7f8a40", 6, 3)
            for index in range(18):
                with self.at(*spine[-1], turn=math.degrees(index * GOLDEN_ANGLE)):
                    self._frond(rise=1.25 - index * 0.085, color=mix(light, dark, index / 24))

    def shrub(self, x, y, radius, colors=None):
        self.tuft((x, y, radius * 0.55), (radius, radius, radius * 0.8), 44, 0.16 + radius * 0.36, colors or self.theme.hedge)

    def climber(self, x, y, height, reach=0):
        """In flower: up a wall that faces -y, and then `reach` metres along it."""
        path = [(x, z) for z in np.arange(0.5, height, 0.58)]
        path += [(x + math.copysign(along, reach), height) for along in np.arange(0, abs(reach), 0.7)]
        blossom = rgb(self.theme.flowers[0])
        for index, (x, z) in enumerate(path):
            x += self.random.uniform(-0.15, 0.15)
            self.tuft((x, y, z), (0.50, 0.30, 0.48), 16, 0.38, self.theme.hedge, core=index < 3)
            self.tuft((x, y - 0.14, z + 0.1), (0.46, 0.26, 0.42), 18, 0.28, (blossom, mix(blossom, 1, 0.25)), core=False)

    def topiary(self, soil_height):
        """A cone of box."""
        self.solids.lathe([(0.36, soil_height + 0.1), (0, soil_height + 1.55)], self.theme.hedge[0], sides=7)
        for level in range(6):
            radius = 0.38 - level * 0.06
            self.tuft((0, 0, soil_height + 0.25 + level * 0.23), (radius, radius, 0.16), 22 - level * 3, 0.22,
                      self.theme.hedge, core=False)

    def cypress(self, x, y, size, colors=("2b4c30", "5f8546")):
        outline = [(0.3, 0.3), (0.56, 1.2), (0.68, 2.6), (0.62, 4.2), (0.46, 5.8), (0.26, 7.3), (0, 8.9)]
        with self._tree_at(x, y, size):
            self.solids.rod((0, 0, -0.1), (0, 0, 0.5), 0.16, BARK, sides=5, cap=False)
            self.solids.lathe(outline, mix(*map(rgb, colors), 0.3), sides=7)
            for radius, height in outline[1:-1]:
                self.tuft((0, 0, height), (radius + 0.18, radius + 0.18, 1.2), 40, 0.52, colors, core=False)

    def hedge(self, x0, y0, x1, y1, height, card_size, cards_per_square_metre, colors=None):
        """A clipped hedge: a solid block under a coat of cards."""
        dark, light = map(rgb, colors or self.theme.hedge)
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

    def flower_bed(self, x0, y0, x1, y1, z=0):
        for index in range(int((x1 - x0) * (y1 - y0) * 11)):
            place = Vector((self.random.uniform(x0, x1), self.random.uniform(y0, y1), z + self.random.uniform(0.1, 0.22)))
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

    def _frond(self, rise, color, length=3.1, pieces=10):
        """Pairs of leaflets along a rib that starts `rise` radians above the level and droops."""
        point = Vector()
        for piece in range(pieces):
            angle, share = rise - 1.5 * (piece / pieces) ** 1.4, (piece + 0.5) / pieces
            ahead = Vector((0, math.cos(angle), math.sin(angle))) * length / pieces
            width = 0.62 * math.sin(math.pi * (0.12 + 0.8 * share))
            for side in (-1, 1):
                corners = [point, point + ahead * 1.15, point + ahead * 1.5 + Vector((side * width, 0, -width * 0.55))]
                # The middle of the picture of leaves is solid.
                corners = [self.solids.matrix @ corner for corner in corners]
                self.leaves.polygon(corners, color, uvs=[(0.5, 0.5)] * 3)
                outwards = self.solids.matrix.to_quaternion() @ Vector((side * 0.45, 0.3, 0.85))
                self._cards.append(Card(corners[1], outwards.normalized()))
            point = point + ahead

    def _hedge_side(self, start, u, v, color):
        """In pieces, because light is found for corners only."""
        columns, rows = (max(int(side.length / 0.9), 1) for side in (u, v))
        points = [start + u * (i / columns) + v * (j / rows) for j in range(rows + 1) for i in range(columns + 1)]
        firsts = [j * (columns + 1) + i for j in range(rows) for i in range(columns)]
        self.solids.add(points, [(i, i + 1, i + columns + 2, i + columns + 1) for i in firsts], color)

    def _evenly(self, index, count):
        z = 1 - 2 * (index + self.random.uniform(0, 1)) / count
        bearing, level = index * GOLDEN_ANGLE, math.sqrt(max(1 - z * z, 0))
        return Vector((level * math.cos(bearing), level * math.sin(bearing), z))

    def _faces_away(self, center, outwards):
        """From the court, and so from all cameras."""
        away = self.solids.matrix @ Vector(center)
        return (self.solids.matrix.to_quaternion() @ outwards).dot(away.normalized()) > 0.4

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

    SUN_RAYS, SKY_RAYS = 3, 8

    def __init__(self, daylight, obstacles, bounce, random):
        self._daylight, self._obstacles, self._bounce, self._random = daylight, obstacles, bounce, random
        heights = np.sqrt((np.arange(self.SKY_RAYS) + 0.5) / self.SKY_RAYS)
        self._dome = [Vector((math.sqrt(1 - z * z) * math.cos(i * GOLDEN_ANGLE),
                              math.sqrt(1 - z * z) * math.sin(i * GOLDEN_ANGLE), z)) for i, z in enumerate(heights)]

    def light(self, point, normal, clearance):
        day, start = self._daylight, point + normal * clearance
        to_sun = [day.to_sun + Vector([self._random.gauss(0, 0.05) for _ in range(3)]) for _ in range(self.SUN_RAYS)]
        sunny = mix(0.12, 1, self._free_share(start + day.to_sun * clearance * 0.3, to_sun, 40))
        tilt = UP.rotation_difference(normal + UP * 0.9)
        open_sky = mix(0.35, 1, self._free_share(start, [tilt @ ray for ray in self._dome], 6))
        return day.sun_on(normal, 0.35) * sunny + (day.sky_on(normal) + self._bounce * (1 - normal.z) / 2) * open_sky

    def _free_share(self, start, directions, reach):
        return sum(self._obstacles.ray_cast(start, way, reach)[0] is None for way in directions) / len(directions)
