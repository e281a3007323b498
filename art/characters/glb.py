"""Writes parts as binary glTF."""
import numpy as np
from mathutils import Matrix

import rig
from glb_file import GlbFile
from skeleton import BONES, SPRINGS

Y_UP = Matrix(((1, 0, 0, 0), (0, 0, 1, 0), (0, -1, 0, 0), (0, 0, 0, 1)))    # from Blender's axes into the file's


def write_skinned(path, parts):
    """Named parts on the rig, with its pivots."""
    file = _File()
    file.add_skeleton()
    for name, part in parts.items():
        file.add_mesh(name, part, skinned=True)
    file.write(path)


def write_rigid(path, parts):
    """Named parts that are already in the file's axes."""
    file = _File()
    for name, part in parts.items():
        file.add_mesh(name, part, skinned=False)
    file.write(path)


class _File(GlbFile):
    def add_skeleton(self):
        def resting(name, place):
            return Y_UP @ Matrix.Translation(place) @ rig.rest_turn(name).to_matrix().to_4x4() @ Y_UP.inverted()

        rest = {bone: resting(bone, SPRINGS[bone].joint if bone in SPRINGS else rig.JOINT[bone]) for bone in BONES}
        nodes = [(bone, SPRINGS[bone].parent if bone in SPRINGS else rig.PARENT[bone], rest[bone]) for bone in BONES]
        nodes += [(bone + "_tip", bone, resting(bone, spring.tip)) for bone, spring in SPRINGS.items()]
        nodes += [(pivot, bone, Y_UP @ matrix) for pivot, (bone, matrix) in rig.PIVOTS.items()]
        for name, parent, matrix in nodes:
            place, turn, _ = (rest[parent].inverted() @ matrix if parent else matrix).decompose()
            siblings = self.tables["nodes"][BONES.index(parent)].setdefault("children", []) if parent else self.roots
            siblings.append(self.add("nodes", name=name, translation=list(place), rotation=[*turn[1:], turn.w]))
        bind_poses = np.array([rest[bone].inverted().transposed() for bone in BONES]).reshape(-1, 16)
        self.add("skins", joints=list(range(len(BONES))), inverseBindMatrices=self.floats(bind_poses))

    def add_mesh(self, name, part, skinned):
        axes = np.array(Y_UP.to_3x3()).T if skinned else np.eye(3)
        attributes = {
            "POSITION": self.floats(part.points @ axes, bounded=True),
            "NORMAL": self.floats(part.normals @ axes),
            "COLOR_0": self.shares(np.column_stack([part.colours, 1 - part.covers])),
            "TEXCOORD_0": self.shares(part.places * (1, -1) + (0, 1)),     # v runs downward in glTF
            "TEXCOORD_1": self.shares(part.masks * (1, -1) + (0, 1)),
        }
        if skinned:
            attributes["JOINTS_0"] = self.accessor(part.bones, np.uint8)
            attributes["WEIGHTS_0"] = self.weights(part.weights)
        primitive = {"attributes": attributes, "indices": self.accessor(part.triangles.reshape(-1, 1), np.uint16)}
        mesh = {"name": name, "primitives": [primitive]}
        if part.shapes:
            primitive["targets"] = [{"POSITION": self.floats(offsets @ axes, bounded=True)}
                                    for offsets in part.shapes.values()]
            mesh["extras"] = {"targetNames": list(part.shapes)}
        node = {"name": name, "mesh": self.add("meshes", **mesh), **({"skin": 0} if skinned else {})}
        self.roots.append(self.add("nodes", **node))
