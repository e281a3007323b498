"""Writes the skeleton with its tracks as binary glTF.

Blender's exporter would take minutes for some hundred animations and could not pack their rotations into 16 bits.
"""
import numpy as np
from mathutils import Quaternion

from glb_file import GlbFile
from rig import JOINT, PARENT, PIVOTS, LEFT, rest_turn

from .geometry import RATE

Y_UP = Quaternion(LEFT, -np.pi / 2)     # from the figure's axes to the file's


def local_turn(bone, turn):
    """A pose's turn of a bone as its node has it: with the rest axes of both the bone and its parent."""
    return rest_turn(PARENT[bone]).inverted() @ turn @ rest_turn(bone)


def _place(vector):
    return list(Y_UP @ vector)


def _rotation(turn):
    return [turn.x, turn.z, -turn.y, turn.w]


def _node(name, parent, place, rotation):
    place = rest_turn(parent).inverted() @ (place - JOINT[parent or name])
    return {
        "name": name,
        "translation": [round(x, 6) for x in _place(place)],
        "rotation": [round(x, 7) for x in rotation],
    }


def _nodes():
    nodes = {bone: _node(bone, parent, JOINT[bone], _rotation(local_turn(bone, Quaternion())))
             for bone, parent in PARENT.items()}
    for name, (bone, matrix) in PIVOTS.items():
        w, *xyz = Y_UP @ matrix.to_quaternion()
        nodes[name] = _node(name, bone, matrix.translation, [*xyz, w])
    parents = PARENT | {name: bone for name, (bone, _) in PIVOTS.items()}
    for index, name in enumerate(nodes):
        if parents[name]:
            nodes[parents[name]].setdefault("children", []).append(index)
    return list(nodes.values())


def _packed_rotations(bone, track):
    rotations = np.array([_rotation(local_turn(bone, pose.turns[bone]).normalized()) for pose in track.poses])
    for n in range(1, len(rotations)):
        if rotations[n] @ rotations[n - 1] < 0:
            rotations[n] *= -1
    packed = np.round(rotations * 32767).astype(np.int16)
    return packed[:1] if np.all(packed == packed[0]) else packed


def _add_animation(file, track):
    channels, samplers, bones = [], [], list(PARENT)

    def add(bone, path, values, kind, **more):
        output = file.pooled(values, kind, **more)
        times = np.arange(len(values))[:, None] / RATE
        channels.append({"sampler": len(samplers), "target": {"node": bones.index(bone), "path": path}})
        samplers.append({"input": file.pooled(times, np.float32, min=[0], max=[times.max()]), "output": output})

    if "hips" in track.poses[0].turns:
        add("hips", "translation", np.array([_place(pose.hips) for pose in track.poses]), np.float32)
    for bone in filter(track.poses[0].turns.__contains__, bones):
        add(bone, "rotation", _packed_rotations(bone, track), np.int16, normalized=True)
    planted = "".join(str(left + 2 * right) for left, right in track.planted)
    file.add("animations", name=track.name, channels=channels, samplers=samplers, extras={"planted": planted})


def write(path, tracks):
    file = GlbFile()
    file.tables["nodes"], file.roots = _nodes(), [0]
    for track in tracks:
        _add_animation(file, track)
    file.write(path, generator="art/clips.py")
