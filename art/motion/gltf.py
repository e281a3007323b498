"""Writes the skeleton with its tracks as binary glTF.

Blender's exporter would take minutes for some hundred animations and could not pack their rotations into 16 bits.
"""
import json
import struct

import numpy as np
from mathutils import Quaternion

from rig import JOINT, PARENT, PIVOTS, LEFT, rest_turn

from .geometry import RATE

SHORT, FLOAT = 5122, 5126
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


class _Buffer:
    """All numbers in one view; equal arrays are stored once."""

    def __init__(self):
        self.data, self.accessors, self.known = bytearray(), [], {}

    def times(self, count):
        return self._add((np.arange(count) / RATE).astype("<f4"), FLOAT, "SCALAR", min=[0], max=[(count - 1) / RATE])

    def places(self, places):
        return self._add(np.array(places, "<f4"), FLOAT, "VEC3")

    def rotations(self, packed):
        return self._add(packed, SHORT, "VEC4", normalized=True)

    def _add(self, array, component, kind, **more):
        key = (kind, array.tobytes())
        if key not in self.known:
            self.known[key] = len(self.accessors)
            self.accessors.append({"bufferView": 0, "byteOffset": len(self.data), "componentType": component,
                                   "count": len(array), "type": kind, **more})
            self.data += array.tobytes()
        return self.known[key]


def _packed_rotations(bone, track):
    rotations = np.array([_rotation(local_turn(bone, pose.turns[bone]).normalized()) for pose in track.poses])
    for n in range(1, len(rotations)):
        if rotations[n] @ rotations[n - 1] < 0:
            rotations[n] *= -1
    packed = np.round(rotations * 32767).astype("<i2")
    return packed[:1] if np.all(packed == packed[0]) else packed


def _animation(track, buffer):
    channels, samplers, bones = [], [], list(PARENT)

    def add(bone, path, count, output):
        channels.append({"sampler": len(samplers), "target": {"node": bones.index(bone), "path": path}})
        samplers.append({"input": buffer.times(count), "output": output})

    if "hips" in track.poses[0].turns:
        add("hips", "translation", len(track.poses), buffer.places([_place(pose.hips) for pose in track.poses]))
    for bone in filter(track.poses[0].turns.__contains__, bones):
        packed = _packed_rotations(bone, track)
        add(bone, "rotation", len(packed), buffer.rotations(packed))
    planted = "".join(str(left + 2 * right) for left, right in track.planted)
    return {"name": track.name, "channels": channels, "samplers": samplers, "extras": {"planted": planted}}


def write(path, tracks):
    buffer = _Buffer()
    animations = [_animation(track, buffer) for track in tracks]
    text = json.dumps({
        "asset": {"version": "2.0", "generator": "art/clips.py"},
        "scene": 0, "scenes": [{"nodes": [0]}], "nodes": _nodes(), "animations": animations,
        "accessors": buffer.accessors, "bufferViews": [{"buffer": 0, "byteLength": len(buffer.data)}],
        "buffers": [{"byteLength": len(buffer.data)}],
    }, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    chunks = b"".join(struct.pack("<I4s", len(data), kind) + data
                      for kind, data in ((b"JSON", text), (b"BIN", buffer.data)))
    path.write_bytes(struct.pack("<4sII", b"glTF", 2, 12 + len(chunks)) + chunks)
