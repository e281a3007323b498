"""The one camera and the one light of all pictures."""
import tempfile
from pathlib import Path

import bpy
import numpy as np
from mathutils import Vector
from PIL import Image

from solids import bounds

VIEW_ANGLE = np.radians(7.5)
TO_SUN = (-.45, .62, .68)
SAMPLES = 20
SKY_LIGHT = ((0, (.42, .37, .35)), (.5, (.52, .51, .54)), (1, (.54, .57, .64)))
MIRRORED = ((0, .55), (.2, .12), (.38, .30), (.52, .72), (.68, .55), (.84, 1), (1, .9))    # from lower right to upper left


class Studio:
    def __init__(self):
        bpy.ops.wm.read_factory_settings(use_empty=True)
        self._scene = scene = bpy.context.scene
        scene.render.engine, scene.render.film_transparent = "CYCLES", True
        scene.cycles.samples, scene.cycles.max_bounces, scene.cycles.filter_width = SAMPLES, 0, 1.3
        scene.cycles.use_denoising = scene.cycles.use_adaptive_sampling = False
        scene.view_settings.view_transform, scene.render.dither_intensity = "Standard", 0

        scene.camera = self._add(bpy.data.cameras.new("camera"))
        scene.camera.data.sensor_fit = "VERTICAL"
        scene.camera.data.angle_y = VIEW_ANGLE
        sun = self._add(bpy.data.lights.new("sun", "SUN"))
        sun.data.energy, sun.data.color, sun.data.angle = 1.95, (1, .95, .86), np.radians(14)
        sun.rotation_euler = Vector(TO_SUN).to_track_quat("Z", "Y").to_euler()
        self._materials = {is_metal: _material(is_metal) for is_metal in (False, True)}

    def fitted(self, solids, size, fill=.9):
        """A picture of the whole, in the middle."""
        low, high = bounds(solids)
        height = max(high[1] - low[1], (high[0] - low[0]) * size[1] / size[0]) / fill
        return self.shoot(solids, size, (low + high) / 2, height)

    def shoot(self, solids, size, centre, height):
        """A picture that shows `height` metres around `centre`."""
        render = self._scene.render
        self._scene.camera.location = np.add(centre, (0, 0, height / 2 / np.tan(VIEW_ANGLE / 2)))
        self._scene.camera.data.clip_end = height * 20
        render.resolution_x, render.resolution_y = size
        meshes = [self._mesh([solid for solid in solids if solid.is_metal == kind], kind)
                  for kind in {solid.is_metal for solid in solids}]
        with tempfile.TemporaryDirectory() as folder:
            render.filepath = str(Path(folder) / "picture.png")
            bpy.ops.render.render(write_still=True)
            picture = Image.open(render.filepath).convert("RGBA")
        for mesh in meshes:
            bpy.data.meshes.remove(mesh)
        return picture

    def _add(self, data):
        thing = bpy.data.objects.new(data.name, data)
        self._scene.collection.objects.link(thing)
        return thing

    def _mesh(self, solids, is_metal):
        starts = np.cumsum([0] + [len(solid.points) for solid in solids])
        triangles = np.concatenate([solid.triangles + start for solid, start in zip(solids, starts)])
        points, normals, colours = (np.concatenate([getattr(solid, name) for solid in solids])
                                    for name in ("points", "normals", "colours"))
        mesh = bpy.data.meshes.new("solids")
        mesh.from_pydata(points.tolist(), [], triangles.tolist())
        mesh.polygons.foreach_set("use_smooth", [True] * len(triangles))
        mesh.use_auto_smooth = True
        mesh.normals_split_custom_set_from_vertices(normals.tolist())
        linear = np.column_stack([colours.clip(0) ** 2.2, np.ones(len(colours))])
        mesh.color_attributes.new("colour", "FLOAT_COLOR", "POINT").data.foreach_set("color", linear.ravel())
        mesh.materials.append(self._materials[is_metal])
        self._add(mesh)
        return mesh


def _material(is_metal):
    """Only the sun is traced. The sky's light follows from the facing, as in the game, so few samples are enough."""
    material = bpy.data.materials.new("metal" if is_metal else "matt")
    material.use_nodes, material.cycles.sample_as_light = True, False
    tree = material.node_tree

    def feed(node, inputs):
        for key, value in inputs.items():
            if isinstance(value, bpy.types.NodeSocket):
                tree.links.new(value, node.inputs[key])
            else:
                node.inputs[key].default_value = value
        return node

    def add(kind, *inputs, **settings):
        node = tree.nodes.new(f"ShaderNode{kind}")
        for name, value in settings.items():
            setattr(node, name, value)
        return feed(node, dict(enumerate(inputs)))

    def times(a, b):
        return add("VectorMath", a, b, operation="MULTIPLY").outputs[0]

    def ramp(direction, axis, stops):
        along = add("VectorMath", direction, axis, operation="DOT_PRODUCT").outputs["Value"]
        node = add("ValToRGB", add("Math", along, .5, .5, operation="MULTIPLY_ADD").outputs[0])
        for i, (place, light) in enumerate(stops):
            elements = node.color_ramp.elements
            element = elements[0] if i == 0 else elements[-1] if place == 1 else elements.new(place)
            element.color = (*np.broadcast_to(light, 3), 1)
        return node.outputs[0]

    colour = add("VertexColor", layer_name="colour").outputs[0]
    if is_metal:
        mirrored = ramp(add("TexCoord").outputs["Reflection"], (-.75, .6, .25), MIRRORED)
        deep = times(times(colour, colour), (.26, .26, .26))
        ambient = add("MixRGB", mirrored, deep, times(colour, (.9, .9, .9))).outputs[0]
        sunlit = times(colour, (.55, .55, .55))
    else:
        ambient, sunlit = times(colour, ramp(add("NewGeometry").outputs["Normal"], (0, 1, 0), SKY_LIGHT)), colour
    feed(tree.nodes["Principled BSDF"], {
        "Base Color": sunlit, "Roughness": .3 if is_metal else .5, "Specular": 1 if is_metal else .15,
        "Emission": ambient, "Emission Strength": add("LightPath").outputs["Is Camera Ray"]})
    return material
