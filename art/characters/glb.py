"""Writes parts as binary glTF.  The same parts always give the same bytes."""
import json
import struct

import numpy as np
from mathutils import Matrix

import rig
from skeleton import BONES

Y_UP = Matrix(((1, 0, 0, 0), (0, 0, 1, 0), (0, -1, 0, 0), (0, 0, 0, 1)))    # from Blender's axes into the file's
COMPONENT_TYPES = {np.uint8: 5121, np.uint16: 5123, np.float32: 5126}
ELEMENT_TYPES = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}


def write_skinned(path, parts):
    """Named parts on the rig, with its pivots."""
    file = _File()
    file.add_skeleton()
    for name, part in parts.items():
        file.add_mesh(name, part, skinned=True)
    file.write(path)


def write_rigid(path, name, part):
    """A part that is already in the file's axes."""
    file = _File()
    file.add_mesh(name, part, skinned=False)
    file.write(path)


class _File:
    def __init__(self):
        self.data = bytearray()
        self.tables = {"nodes": [], "meshes": [], "accessors": [], "bufferViews": []}
        self.roots = []

    def add_skeleton(self):
        rest = {bone: Y_UP @ Matrix.Translation(rig.JOINT[bone]) @ rig.rest_turn(bone).to_matrix().to_4x4() @
                Y_UP.inverted() for bone in BONES}
        nodes = [(bone, rig.PARENT[bone], rest[bone]) for bone in BONES]
        nodes += [(pivot, bone, Y_UP @ matrix) for pivot, (bone, matrix) in rig.PIVOTS.items()]
        for name, parent, matrix in nodes:
            place, turn, _ = (rest[parent].inverted() @ matrix if parent else matrix).decompose()
            siblings = self.tables["nodes"][BONES.index(parent)].setdefault("children", []) if parent else self.roots
            siblings.append(self._add("nodes", name=name, translation=list(place), rotation=[*turn[1:], turn.w]))
        bind_poses = np.array([rest[bone].inverted().transposed() for bone in BONES]).reshape(-1, 16)
        self.tables["skins"] = [{"joints": list(range(len(BONES))), "inverseBindMatrices": self._floats(bind_poses)}]

    def add_mesh(self, name, part, skinned):
        axes = np.array(Y_UP.to_3x3()).T if skinned else np.eye(3)
        attributes = {
            "POSITION": self._floats(part.points @ axes, bounded=True),
            "NORMAL": self._floats(part.normals @ axes),
            "COLOR_0": self._shares(np.column_stack([part.colours, np.ones(len(part.colours))])),
            "TEXCOORD_0": self._shares(np.full_like(part.masks, .5)),       # every texture is one plain colour
            "TEXCOORD_1": self._shares(part.masks * (1, -1) + (0, 1)),      # v runs downward in glTF
        }
        if skinned:
            attributes["JOINTS_0"] = self._accessor(part.bones, np.uint8)
            attributes["WEIGHTS_0"] = self._shares(part.weights)
        primitive = {"attributes": attributes, "indices": self._accessor(part.triangles.reshape(-1, 1), np.uint16)}
        mesh = {"name": name, "primitives": [primitive]}
        if part.shapes:
            primitive["targets"] = [{"POSITION": self._floats(offsets @ axes, bounded=True)}
                                    for offsets in part.shapes.values()]
            mesh["extras"] = {"targetNames": list(part.shapes)}
        node = {"name": name, "mesh": self._add("meshes", **mesh), **({"skin": 0} if skinned else {})}
        self.roots.append(self._add("nodes", **node))

    def write(self, path):
        description = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": self.roots}], **self.tables,
                       "buffers": [{"byteLength": len(self.data)}]}
        text = json.dumps(description, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        chunks = struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(self.data), b"BIN") + self.data
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(struct.pack("<4sII", b"glTF", 2, 12 + len(chunks)) + chunks)

    def _add(self, table, **entry):
        self.tables[table].append(entry)
        return len(self.tables[table]) - 1

    def _floats(self, values, bounded=False):
        values = values.astype(np.float32)
        bounds = {"min": values.min(axis=0).tolist(), "max": values.max(axis=0).tolist()} if bounded else {}
        return self._accessor(values, np.float32, **bounds)

    def _shares(self, values):
        return self._accessor(np.round(np.clip(values, 0, 1) * 0xFFFF), np.uint16, normalized=True)

    def _accessor(self, values, kind, **more):
        data = np.ascontiguousarray(values, kind).tobytes()
        view = self._add("bufferViews", buffer=0, byteOffset=len(self.data), byteLength=len(data))
        self.data += data + bytes(-len(data) % 4)
        return self._add("accessors", bufferView=view, componentType=COMPONENT_TYPES[kind], count=len(values),
                         type=ELEMENT_TYPES[values.shape[1]], **more)
