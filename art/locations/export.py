"""The location as the game reads it: meshes whose materials name a shader, and the light for what moves."""
import math
from collections import defaultdict

import numpy as np
from mathutils.geometry import tessellate_polygon

from glb_file import GlbFile
from paint import to_screen

CLAMP, REPEAT = 33071, 10497

# Where the usual match camera stands. Up to the second line it sees the ground beside the court only where that is wide.
BEHIND_THE_CAMERA, BEFORE_THE_PICTURE, HALF_OF_THE_PICTURE = -34, -16, 9


def in_game_axes(x, y, z):
    return x, z, y


def in_file_axes(x, y, z):
    """The game mirrors x when it reads."""
    return -x, z, y


def rotation_in_file(turn, pitch):
    """The quaternion of something that is turned to the left by `turn` degrees and looks down by `pitch`."""
    turn, pitch = math.radians(turn) / 2, math.radians(pitch) / 2
    return (math.cos(turn) * math.sin(pitch), math.sin(turn) * math.cos(pitch), -math.sin(turn) * math.sin(pitch),
            math.cos(turn) * math.cos(pitch))


class LocationFile:
    def __init__(self):
        self._file, self._images = GlbFile(), {}
        self.triangle_count = 0

    def material(self, shader, picture=None, mip_levels=None, sun_mask=None, area=None, wrap=CLAMP):
        """`area` is the rectangle of the ground that `sun_mask` covers."""
        surface, extras = {"metallicFactor": 0}, {"shader": shader}
        if picture:
            sampler = self._file.add("samplers", wrapS=wrap, wrapT=wrap)
            surface["baseColorTexture"] = {"index": self._file.add("textures", source=self._image(picture), sampler=sampler)}
        if mip_levels is not None:
            extras["mipLevels"] = mip_levels
        if sun_mask:
            extras.update(sunMask=self._image(sun_mask), area=area)
        return self._file.add("materials", name=shader, pbrMetallicRoughness=surface, extras=extras)

    def add(self, name, shape, material, colored=False, from_afar=None, **extras):
        """`from_afar` is what the game draws in place of the shape where it is small."""
        entry = {"mesh": self._mesh(shape, shape.faces, material, colored)}
        if from_afar:
            entry["children"] = [self._node("FromAfar", {}, mesh=self._mesh(from_afar, from_afar.faces, material, colored))]
        self._file.roots.append(self._node(name, extras, **entry))

    def add_actor(self, actor, material_of):
        """`material_of(actor)` gives the material of one that has a shape."""
        self._file.roots.append(self._actor(actor, material_of))

    def add_in_sectors(self, name, shape, material, colored=False, sectors=8, **extras):
        """Cut like a cake round the court, so that the game can leave out what the camera does not see.

        What lies behind, below and beside the view of the match camera is kept apart: the box of a whole slice would reach
        into it."""
        def piece_of(face):
            x, y, _ = shape.points[face.corners[0]]
            if max(shape.points[corner].y for corner in face.corners) < BEHIND_THE_CAMERA:
                return "behind"
            if y < BEFORE_THE_PICTURE:
                return "below" if abs(x) < HALF_OF_THE_PICTURE else "near left" if x < 0 else "near right"
            return str(int(math.atan2(x, y) % math.tau / math.tau * sectors))

        pieces = defaultdict(list)
        for face in shape.faces:
            pieces[piece_of(face)].append(face)
        for sector, faces in sorted(pieces.items()):
            self._file.roots.append(self._node(f"{name} {sector}", extras, mesh=self._mesh(shape, faces, material, colored)))

    def write(self, path, daylight, bounce, haze):
        """Light is linear, the haze a display colour, the direction in the game's axes."""
        light = {"toSun": in_game_axes(*daylight.to_sun), "sun": daylight.sun, "sky": daylight.sky, "bounce": bounce,
                 "shade": daylight.shade(), "haze": to_screen(haze)}
        self._file.write(path, extras={name: np.round(value, 4).tolist() for name, value in light.items()})

    def _image(self, path):
        if path not in self._images:
            kind = "image/png" if path.suffix == ".png" else "image/jpeg"
            self._images[path] = self._file.add("images", name=path.stem, mimeType=kind,
                                                bufferView=self._file.view(path.read_bytes()))
        return self._images[path]

    def _node(self, name, extras, **entry):
        return self._file.add("nodes", name=name, **entry, **({"extras": extras} if extras else {}))

    def _actor(self, actor, material_of):
        entry = {"translation": in_file_axes(*actor.place), "rotation": rotation_in_file(actor.turn, actor.pitch)}
        if actor.shape:
            entry["mesh"] = self._mesh(actor.shape, actor.shape.faces, material_of(actor), colored=True)
        if actor.children:
            entry["children"] = [self._actor(child, material_of) for child in actor.children]
        return self._node(actor.name, actor.extras, **entry)

    def _mesh(self, shape, faces, material, colored):
        numbers, indices = {}, []
        for face in faces:
            points = shape.corner_points(face)
            colors = np.round(face.corner_colors(), 4) if colored else np.ones((len(points), 3))
            uvs = face.uvs or [(0, 0)] * len(points)
            vertices = [(*in_file_axes(*point), *color, 1, u, 1 - v) for point, color, (u, v) in zip(points, colors, uvs)]
            indices += [numbers.setdefault(vertices[corner], len(numbers))
                        for triangle in triangles(points, shape.face_normal(face)) for corner in triangle]

        table = np.array(list(numbers))
        attributes = {"POSITION": self._file.floats(table[:, :3], bounded=True)}
        if colored:
            attributes["COLOR_0"] = self._file.shares(table[:, 3:7])
        if faces[0].uvs:
            attributes["TEXCOORD_0"] = self._file.floats(table[:, 7:])
        index_type = np.uint16 if len(table) < 0xFFFF else np.uint32
        primitive = {"attributes": attributes, "material": material,
                     "indices": self._file.accessor(np.array(indices)[:, None], index_type)}
        self.triangle_count += len(indices) // 3
        return self._file.add("meshes", primitives=[primitive])


def triangles(points, normal):
    if len(points) <= 4:
        return [(0, corner - 1, corner) for corner in range(2, len(points))]
    return [(a, b, c) if (points[b] - points[a]).cross(points[c] - points[a]).dot(normal) > 0 else (a, c, b)
            for a, b, c in tessellate_polygon([points])]
