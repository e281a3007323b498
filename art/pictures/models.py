"""Reads the game's own people, clothes and rackets, posed and coloured as the game does it."""
import json
import struct
from functools import cache

import numpy as np
from mathutils import Matrix, Quaternion

from glb_file import COMPONENT_TYPES, ELEMENT_TYPES
from png import ASSETS
from solids import Solid, rgb, unit

WHITE = "FFFFFF"
TEMPLATES = {row["Name"]: row for rows in json.loads((ASSETS / "characters/templates.json").read_text()).values()
             for row in rows if "Name" in row}
SMILE = 1       # of the head's blend shape: people in pictures are content
BARE_ARMS = {"Hands": "Hands", "Arms": "Arms", "ArmsAndArmpits": "ArmsWithArmpits"}


class _File:
    def __init__(self, name):
        data = (ASSETS / f"{name}.glb").read_bytes()
        length, = struct.unpack_from("<I", data, 12)
        self.tables, self._data = json.loads(data[20:20 + length]), data[28 + length:]

    def array(self, number):
        accessor = self.tables["accessors"][number]
        kind = next(kind for kind, code in COMPONENT_TYPES.items() if code == accessor["componentType"])
        width = next(width for width, name in ELEMENT_TYPES.items() if name == accessor["type"])
        start = self.tables["bufferViews"][accessor["bufferView"]].get("byteOffset", 0) + accessor.get("byteOffset", 0)
        values = np.frombuffer(self._data, kind, accessor["count"] * width, start).reshape(-1, width)
        return values / np.iinfo(kind).max if accessor.get("normalized") else values

    def bone_matrices(self, pose):
        nodes, skin, world = self.tables["nodes"], self.tables["skins"][0], {}
        parents = {child: i for i, node in enumerate(nodes) for child in node.get("children", [])}
        for i in skin["joints"]:
            x, y, z, w = nodes[i]["rotation"]
            turn = Quaternion((w, x, y, z)) @ pose.get(nodes[i]["name"], Quaternion())
            world[i] = world.get(parents.get(i), np.eye(4)) @ np.array(Matrix.LocRotScale(nodes[i]["translation"], turn, None))
        return np.array(list(world.values())) @ self.array(skin["inverseBindMatrices"]).reshape(-1, 4, 4).transpose(0, 2, 1)


_open = cache(_File)


def _growth(places, body):
    """The factors of a head's beard and roots on its skin."""
    tone, hair, (beard, roots) = rgb(body["SkinTone"]), rgb(body["HairColor"]), (places.T[..., None] - .25) * 2
    beard, roots = beard * body["Beard"], 1 - roots
    return ((1 + (np.minimum(.32 + .45 * hair / tone, 1) - 1) * beard) *
            (1 + (np.minimum(.95 * hair / tone, 1) - 1) * roots))


def _load(name, pose=None, main=WHITE, second=WHITE, tone=WHITE, only=None, head=None):
    file, solids = _open(f"characters/{name}"), []
    for mesh in file.tables["meshes"]:
        if only and mesh["name"] not in only:
            continue
        primitive = mesh["primitives"][0]
        values = {key: file.array(number) for key, number in primitive["attributes"].items()}
        points, normals = values["POSITION"], values["NORMAL"]
        if "targets" in primitive:
            smile = primitive["targets"][mesh["extras"]["targetNames"].index("smile")]["POSITION"]
            points = points + SMILE * file.array(smile)
        if pose:
            blend = np.einsum("pk,pkij->pij", values["WEIGHTS_0"], file.bone_matrices(pose)[values["JOINTS_0"]])
            points = np.einsum("pij,pj->pi", blend[:, :3, :3], points) + blend[:, :3, 3]
            normals = unit(np.einsum("pij,pj->pi", blend[:, :3, :3], normals))
        shows_main, shows_second = values["TEXCOORD_1"][:, :1], 1 - values["TEXCOORD_1"][:, 1:]
        dye = (1 + (rgb(main) - 1) * shows_main) * (1 - shows_second) + rgb(second) * shows_second
        colours = values["COLOR_0"][:, :3] ** (1 / 2.2) * dye * rgb(tone)
        if head and mesh["name"] == "Head":
            colours = colours * _growth(values["TEXCOORD_0"], head)
        solids.append(Solid(points, normals, file.array(primitive["indices"]).reshape(-1, 3).astype(int), colours))
    return solids


def arms_lowered(degrees):
    """A pose: for each bone, its turn away from rest."""
    return {f"upperarm{side}": Quaternion((0, 0, sign), np.radians(degrees)) for side, sign in ((".L", -1), (".R", 1))}


def looking_aside(degrees):
    return {f"eye{side}": Quaternion((0, 1, 0), np.radians(degrees)) for side in (".L", ".R")}


def garment(template, main=WHITE, second=WHITE, pose=None):
    return _load(f"clothes/{TEMPLATES[template]['Model']}", pose, main, second)


def racket(skin):
    template = TEMPLATES[f"Racket_{skin}"]
    return _load(f"rackets/{template['Model']}", None, template["MainColor"], template["SecondColor"])


def person(name, top, bottom, pose):
    """Down to the ankles. A garment is (template, main colour, second colour); None is the body's own."""
    body = TEMPLATES[name]
    top, bottom = top or (body["Top"],), bottom or (body["Bottom"],)
    bare = [BARE_ARMS[TEMPLATES[top[0]]["Shows"]]] + ([] if TEMPLATES[bottom[0]].get("CoversLegs") else ["Legs"])
    return (_load(f"bodies/{name}", pose, body["HairColor"], body["SkinTone"], head=body) +
            _load(f"bodies/{body['BareParts']}", pose, tone=body["SkinTone"], only=bare) +
            garment(*top, pose=pose) + garment(*bottom, pose=pose))
