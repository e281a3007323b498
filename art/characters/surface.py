"""Finishing: a cage becomes a smooth surface, gets its folds and its creases darkened, and is painted."""
from collections import namedtuple
from dataclasses import dataclass

import bmesh
import bpy
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from maths import mix
from skeleton import BONES

#: `mask` is the share of the wearer's main and second colour, which the game multiplies in.
Paint = namedtuple("Paint", "colour mask", defaults=((0, 0),))

OCCLUSION_RAYS, OCCLUSION_REACH = 48, .11
BONES_PER_VERTEX = 4
LEAST_CORNER = np.cos(np.radians(8))


@dataclass
class Surface:
    """Triangles that know their region.  Everything else is an array over the points."""
    points: np.ndarray
    normals: np.ndarray
    weights: np.ndarray     # a column for each bone
    tints: np.ndarray
    shapes: dict
    triangles: list
    regions: list
    covers: np.ndarray = 0      # 1 where the game draws it over what comes through from below
    places: np.ndarray = .5     # in the texture; only that of a head is more than one plain colour

    @staticmethod
    def of(cage, subdivide=False):
        regions = sorted(set(cage.regions))
        model = _model(cage, regions)
        if subdivide:
            model.modifiers.new("smooth", "SUBSURF").levels = 1
        mesh = model.evaluated_get(bpy.context.evaluated_depsgraph_get()).data
        mesh.calc_loop_triangles()
        count = len(mesh.vertices)
        surface = Surface(
            np.array([v.co for v in mesh.vertices]), np.array([v.normal for v in mesh.vertices]),
            np.zeros((count, len(BONES))), np.ones((count, 3)), {name: np.zeros((count, 3)) for name in cage.shapes},
            [list(t.vertices) for t in mesh.loop_triangles], [regions[t.material_index] for t in mesh.loop_triangles])
        for vertex in mesh.vertices:
            for group in vertex.groups:
                surface.weights[vertex.index, group.group] = group.weight
        bpy.data.objects.remove(model)
        for known, values in [(cage.normals, surface.normals), (cage.shades, surface.tints),
                              *zip(cage.shapes.values(), surface.shapes.values())]:
            for point, value in known.items():
                values[point] = value
        for triangle, facing in zip(surface.triangles, surface._facings()):
            if facing @ surface.normals[triangle].sum(axis=0) < 0:      # the back of a face is lit as its inside
                triangle.reverse()
        return surface

    def _facings(self):
        corners = self.points[np.array(self.triangles)]
        return np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])

    def emboss(self, relief, stiff=()):
        """Pushes in folds and paints their valleys darker, but softly: where few points meet, more looks like stains.
        What belongs to a `stiff` region has none."""
        smooth = {i for triangle, region in zip(self.triangles, self.regions) if region in stiff for i in triangle}
        for i, (point, normal) in enumerate(zip(self.points, self.normals)):
            height, out = relief(point)
            height *= i not in smooth
            # The inside of a hem moves with its outside, or it would poke through; its edge, which faces neither way, stays.
            self.points[i] = point + normal * (height + .0008) * np.clip(normal @ out / np.linalg.norm(out) * 3, -1, 1)
            self.tints[i] *= np.clip(1 + height * 14, .91, 1)
        normals = np.zeros_like(self.normals)
        np.add.at(normals, np.array(self.triangles), self._facings()[:, None])
        self.normals = normals / np.maximum(np.linalg.norm(normals, axis=1), 1e-12)[:, None]
        return self

    def round_off(self, middles):
        """Halves what runs round an opening. `middles` has a function by region: the middle of the opening at a point."""
        halves = {}

        def half_of(a, b, middle):
            """The number of the point between two, on the curve; None where there is no corner, or only inside."""
            middles_of_ends = [middle(self.points[i]) for i in (a, b)]
            arms = [self.points[i] - m for i, m in zip((a, b), middles_of_ends)]
            lengths = [np.linalg.norm(arm) for arm in arms]
            across = np.hypot(np.linalg.norm(middles_of_ends[0] - middles_of_ends[1]), lengths[0] - lengths[1])
            is_inside = max(self.normals[i] @ arm / length for i, arm, length in zip((a, b), arms, lengths)) < -.2
            if (is_inside or arms[0] @ arms[1] > LEAST_CORNER * lengths[0] * lengths[1] or
                    across > .3 * np.linalg.norm(self.points[a] - self.points[b])):
                return None
            chord = (self.points[a] + self.points[b]) / 2
            arm = chord - middle(chord)
            added.append((a, b, middle(chord) + arm / np.linalg.norm(arm) * np.mean(lengths)))
            return len(self.points) + len(added) - 1

        added, triangles, regions = [], [], []
        for triangle, region in zip(self.triangles, self.regions):
            if region in middles:
                for edge in zip(triangle, triangle[1:] + triangle[:1]):
                    if tuple(sorted(edge)) not in halves:
                        halves[tuple(sorted(edge))] = half_of(*edge, middles[region])
        for triangle, region in zip(self.triangles, self.regions):
            outline = [i for edge in zip(triangle, triangle[1:] + triangle[:1])
                       for i in (edge[0], halves.get(tuple(sorted(edge)))) if i is not None]
            first = next((k for k, i in enumerate(outline) if i >= len(self.points)), 0)
            outline = outline[first:] + outline[:first]     # a fan from a new point has no flat triangle
            triangles += [[outline[0], a, b] for a, b in zip(outline[1:], outline[2:])]
            regions += [region] * (len(outline) - 2)

        if added:
            ends = np.array([(a, b) for a, b, _ in added])
            normals = self.normals[ends].sum(axis=1)
            self.points = np.vstack([self.points, [point for *_, point in added]])
            self.normals = np.vstack([self.normals, normals / np.linalg.norm(normals, axis=1)[:, None]])
            self.weights = np.vstack([self.weights, self.weights[ends].mean(axis=1)])
            self.tints = np.vstack([self.tints, self.tints[ends].mean(axis=1)])
            self.triangles, self.regions = triangles, regions
        return self

    def occlude(self, neighbours, shadow, strength):
        """Darkens creases towards the colour `shadow`.  `strength` may be a function of the point."""
        tree = tree_of([self, *neighbours])
        spread = [Vector(ray).normalized() for ray in np.random.default_rng(4).normal(size=(OCCLUSION_RAYS // 2, 3))]
        spread += [-ray for ray in spread]
        for i, (point, normal) in enumerate(zip(self.points, self.normals)):
            start, up = Vector(point + normal * .0035), Vector(normal * 1.02)
            hits = (tree.ray_cast(start, (ray + up).normalized(), OCCLUSION_REACH)[3] for ray in spread)
            hidden = sum(1 - far / OCCLUSION_REACH for far in hits if far is not None) / OCCLUSION_RAYS
            hidden *= strength(point) if callable(strength) else strength
            self.tints[i] *= mix(1, np.array(shadow), min(1, hidden))
        return self

    def covered_by(self, cover):
        """For each point: whether it and all its neighbours lie under that surface."""
        tree = tree_of([cover])
        under = np.array([tree.ray_cast(Vector(point), Vector(normal), .045)[0] is not None
                          for point, normal in zip(self.points, self.normals)])
        deep = under.copy()
        for triangle in self.triangles:
            deep[triangle] &= under[triangle].all()
        return deep

    def remove(self, hidden):
        """Drops the triangles whose corners are all `hidden`."""
        kept = [k for k, triangle in enumerate(self.triangles) if not hidden[triangle].all()]
        self.triangles, self.regions = [self.triangles[k] for k in kept], [self.regions[k] for k in kept]
        return self


@dataclass
class Part:
    """What the game draws in one call."""
    points: np.ndarray
    normals: np.ndarray
    colours: np.ndarray
    covers: np.ndarray
    masks: np.ndarray
    places: np.ndarray
    bones: np.ndarray
    weights: np.ndarray
    shapes: dict
    triangles: np.ndarray

    @staticmethod
    def painted(surfaces, design):
        """`design` gives paints to the words of regions: a face takes that of its first word there, else that of ""."""
        numbers, triangles = {}, []
        for s, surface in enumerate(surfaces):
            for triangle, region in zip(surface.triangles, surface.regions):
                paint = next(design[word] for word in region.split() + [""] if word in design)
                triangles.append([numbers.setdefault((s, point, paint), len(numbers)) for point in triangle])

        def gather(values_of):
            values = [values_of(surface) for surface in surfaces]
            return np.array([values[s][point] for s, point, _ in numbers])

        weights = gather(lambda surface: surface.weights)
        bones = np.argsort(-weights, axis=1, kind="stable")[:, :BONES_PER_VERTEX]
        weights = np.take_along_axis(weights, bones, axis=1)
        shapes = {name: gather(lambda surface: surface.shapes.get(name, np.zeros_like(surface.points)))
                  for name in surfaces[0].shapes}
        return Part(gather(lambda surface: surface.points), gather(lambda surface: surface.normals),
                    gather(lambda surface: surface.tints) * [paint.colour for *_, paint in numbers],
                    gather(lambda surface: np.broadcast_to(surface.covers, len(surface.points))),
                    np.array([paint.mask for *_, paint in numbers], float),
                    gather(lambda surface: np.broadcast_to(surface.places, (len(surface.points), 2))), np.where(weights > 0, bones, 0),
                    weights / np.maximum(weights.sum(axis=1), 1e-9)[:, None], shapes, np.array(triangles))


def tree_of(surfaces):
    points, triangles = [], []
    for surface in surfaces:
        triangles += [[len(points) + corner for corner in triangle] for triangle in surface.triangles]
        points += surface.points.tolist()
    return BVHTree.FromPolygons(points, triangles)


def _model(cage, regions):
    """The cage as an object of the scene, its faces turned outward."""
    mesh = bpy.data.meshes.new("cage")
    mesh.from_pydata([tuple(point) for point in cage.points], [], cage.faces)
    for _ in regions:
        mesh.materials.append(None)
    mesh.polygons.foreach_set("material_index", [regions.index(region) for region in cage.regions])
    editable = bmesh.new()
    editable.from_mesh(mesh)
    bmesh.ops.recalc_face_normals(editable, faces=editable.faces)
    editable.to_mesh(mesh)
    editable.free()

    model = bpy.data.objects.new("cage", mesh)
    bpy.context.collection.objects.link(model)
    groups = {bone: model.vertex_groups.new(name=bone) for bone in BONES}
    for point, weights in enumerate(cage.weights):
        for bone, weight in weights.items():
            groups[bone].add([point], weight, "REPLACE")
    return model
