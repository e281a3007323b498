"""Blender's path tracer: a scene of shapes under the daylight, and the light that arrives on them."""
import math

import bpy
import numpy as np

import materials
from paint import resize, shoulder, soften, soften_within, to_screen

SHADE_LIFT = 1.3  # walls in the shade get this much more light than is true: in a small picture they look sooty
SUN_SIZE = math.radians(2.2)


def new_image(name, pixels):
    """Takes the numbers as they are."""
    height, width, channels = pixels.shape
    image = bpy.data.images.new(name, width, height, alpha=channels == 4)
    image.alpha_mode = "CHANNEL_PACKED"
    filled = np.dstack([np.broadcast_to(pixels[..., :3], (height, width, 3)),
                        pixels[..., 3] if channels == 4 else np.ones((height, width))])
    image.pixels.foreach_set(np.clip(filled, 0, 1).astype(np.float32).ravel())
    return image


def for_screen(pixels):
    return np.dstack([to_screen(pixels[..., :3]), pixels[..., 3:]])


def save_picture(path, pixels):
    """As PNG or JPEG, by the ending; the numbers as they are."""
    scene, image = bpy.context.scene, new_image(path.stem, pixels)
    scene.view_settings.view_transform = "Standard"
    scene.render.dither_intensity = 0
    settings = scene.render.image_settings
    settings.file_format, settings.color_mode = ("PNG", "RGBA") if path.suffix == ".png" else ("JPEG", "RGB")
    settings.quality = 90
    image.save_render(str(path))
    bpy.data.images.remove(image)


class Studio:
    def __init__(self, daylight, sample_share):
        """`sample_share` is 1 for the real thing, and less for a draft."""
        self._daylight, self._sample_share = daylight, sample_share
        self._scene = bpy.context.scene
        self._scene.render.engine = "CYCLES"
        cycles = self._scene.cycles
        cycles.use_denoising, cycles.max_bounces, cycles.diffuse_bounces = False, 3, 2
        self._scene.world = materials.sky(daylight)
        self._scene.world.cycles.sampling_method = "NONE"  # the sky is even: aiming at its bright parts gains nothing
        self._finishes = [materials.finished(finish) for finish in materials.FINISHES]

        lamp = bpy.data.lights.new("sun", "SUN")
        lamp.energy, lamp.color, lamp.angle = math.pi * daylight.sun.max(), daylight.sun / daylight.sun.max(), SUN_SIZE
        self._sun = self._place(lamp)
        self._sun.rotation_euler = daylight.to_sun.to_track_quat("Z", "Y").to_euler()

    def add(self, shape, material=None):
        """Without a material, each face has the one of its finish."""
        mesh = bpy.data.meshes.new("shape")
        mesh.from_pydata(shape.points, [], [face.corners for face in shape.faces])
        mesh.polygons.foreach_set("use_smooth", [face.smooth for face in shape.faces])
        colors = np.concatenate([face.corner_colors() for face in shape.faces])
        mesh.color_attributes.new("Col", "FLOAT_COLOR", "CORNER").data.foreach_set(
            "color", np.hstack([colors, np.ones((len(colors), 1))]).ravel())
        mesh.color_attributes.render_color_index = 0
        if shape.faces[0].uvs:
            mesh.uv_layers.new().data.foreach_set("uv", np.concatenate([face.uvs for face in shape.faces]).ravel())
        for slot in [material] if material else self._finishes:
            mesh.materials.append(slot)
        if not material:
            mesh.polygons.foreach_set("material_index", [materials.FINISHES.index(face.finish) for face in shape.faces])
        return self._place(mesh)

    def paint_of(self, buildings, size):
        """The colours with their finishes. Afterwards the faces are plain, which the light takes much less time for."""
        color = self._bake(buildings, (size, size), 2, {"COLOR"})
        buildings.data.materials.clear()
        buildings.data.materials.append(materials.plain())
        return color

    def lit_ground(self, ground, paint, blur):
        """The paint in its light, and at half the size a mask that is 1 where the sun reaches it."""
        height, width = paint.shape[:2]
        sun = soften(self._sunlight(ground, (width // 2, height // 2), 8))
        soft = soften(self._soft_light(ground, (width // 4, height // 4), 16), blur)

        full_sun = self._daylight.sun.mean() * self._daylight.to_sun.z
        light = resize(sun, height, width) + resize(soft, height, width)
        return shoulder(paint * light), sun.mean(2, keepdims=True) / full_sun

    def lit_atlas(self, buildings, paint, owners):
        """Light at the size of `owners`, half that of the paint: a quarter of the work, and no visible loss."""
        sun = self._sunlight(buildings, owners.shape, 8)
        soft = soften_within(self._soft_light(buildings, owners.shape, 16), owners, 3)
        return shoulder(paint * resize(sun + soft * SHADE_LIFT, *paint.shape[:2]))

    def _sunlight(self, thing, size, samples):
        """Baked apart, so that its shadows stay crisp while the noise of all other light is blurred away."""
        sky, self._scene.world = self._scene.world, None
        light = self._bake(thing, size, samples, {"DIRECT"})
        self._scene.world = sky
        return light

    def _soft_light(self, thing, size, samples):
        self._sun.hide_render = True
        from_the_sky = self._bake(thing, size, samples, {"DIRECT"})
        self._sun.hide_render = False
        return from_the_sky + self._bake(thing, size, samples // 2, {"INDIRECT"})

    def _place(self, data):
        thing = bpy.data.objects.new(data.name, data)
        self._scene.collection.objects.link(thing)
        return thing

    def _bake(self, thing, size, samples, passes):
        image = bpy.data.images.new("bake", *size, float_buffer=True, is_data=True)
        for material in thing.data.materials:
            nodes = material.node_tree.nodes
            nodes.active = nodes.new("ShaderNodeTexImage")
            nodes.active.image = image
        bpy.ops.object.select_all(action="DESELECT")
        thing.select_set(True)
        bpy.context.view_layer.objects.active = thing
        self._scene.cycles.samples = math.ceil(samples * self._sample_share)
        bpy.ops.object.bake(type="DIFFUSE", pass_filter=passes, margin=3, margin_type="EXTEND", use_clear=True)

        pixels = np.empty(size[0] * size[1] * 4, np.float32)
        image.pixels.foreach_get(pixels)
        bpy.data.images.remove(image)
        return pixels.reshape(size[1], size[0], 4)[..., :3].astype(float)
