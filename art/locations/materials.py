"""Blender's materials for the bake: all plain diffuse, with the finish as a factor on the colour."""
import bpy

# Length and height of a piece, width of the joint, brightness of the joint.
PATTERNS = {"boards": (3.0, 0.17, 0.012, 0.66), "tiles": (0.30, 0.34, 0.03, 0.58),
            "bricks": (0.42, 0.16, 0.014, 1.35), "stones": (0.85, 0.40, 0.018, 0.72)}
FINISHES = ("plain", "plaster", *PATTERNS)


class Nodes:
    def __init__(self, owner):
        owner.use_nodes = True
        self.owner, self._tree = owner, owner.node_tree
        self._tree.nodes.clear()

    def add(self, kind, inputs=None, **settings):
        """An input is a value or the output of another node."""
        node = self._tree.nodes.new("ShaderNode" + kind)
        for name, value in settings.items():
            setattr(node, name, value)
        for name, value in (inputs or {}).items():
            if isinstance(value, bpy.types.NodeSocket):
                self._tree.links.new(value, node.inputs[name])
            else:
                node.inputs[name].default_value = value
        return node

    def out(self, kind, inputs=None, **settings):
        return self.add(kind, inputs, **settings).outputs[0]

    def diffuse(self, color, alpha=None):
        surface = self.out("BsdfDiffuse", {0: color})
        if alpha is not None:
            surface = self.out("MixShader", {0: alpha, 1: self.out("BsdfTransparent"), 2: surface})
        self.add("OutputMaterial", {0: surface})
        return self.owner


def new_nodes(name):
    return Nodes(bpy.data.materials.new(name))


def painted(image):
    nodes = new_nodes(image.name)
    return nodes.diffuse(nodes.out("TexImage", image=image))


def plain():
    nodes = new_nodes("plain")
    return nodes.diffuse(nodes.out("VertexColor"))


def leafy(image):
    nodes = new_nodes("leaves")
    return nodes.diffuse(nodes.out("VertexColor"), alpha=nodes.add("TexImage", image=image).outputs["Alpha"])


def veil(cover):
    return new_nodes("veil").diffuse((0.02, 0.03, 0.03, 1), alpha=cover)


def finished(finish):
    nodes = new_nodes(finish)
    position = nodes.add("NewGeometry").outputs["Position"]

    def blotches(scale, strength, detail):
        noise = nodes.out("TexNoise", {"Vector": position, "Scale": scale, "Detail": detail})
        return nodes.out("MapRange", {0: noise, 3: 1 - strength, 4: 1 + strength})

    factors = [blotches(1.3, 0.10, 3)]
    if finish == "plaster":
        factors.append(blotches(0.35, 0.16, 5))
    if finish in PATTERNS:
        factors.append(pattern(nodes, position, *PATTERNS[finish]))

    color = nodes.out("VertexColor")
    for factor in factors:
        color = nodes.out("VectorMath", {0: color, "Scale": factor}, operation="SCALE")
    return nodes.diffuse(color)


def pattern(nodes, position, length, height, joint, joint_brightness):
    x, y, z = nodes.add("SeparateXYZ", {0: position}).outputs
    along_the_wall = nodes.out("CombineXYZ", {0: nodes.out("Math", {0: x, 1: y}), 1: z})
    return nodes.out("TexBrick", {"Vector": along_the_wall, "Scale": 1, "Brick Width": length, "Row Height": height,
                                  "Mortar Size": joint, "Color1": (0.8, 0.8, 0.8, 1), "Color2": (1.16, 1.16, 1.16, 1),
                                  "Mortar": (*[joint_brightness] * 3, 1)})


def sky(daylight):
    nodes = Nodes(bpy.data.worlds.new("sky"))
    height = nodes.add("SeparateXYZ", {0: nodes.add("TexCoord").outputs["Generated"]}).outputs[2]
    ramp = nodes.add("ValToRGB", {0: height})
    ramp.color_ramp.elements.new(0.3)
    for stop in ramp.color_ramp.elements:
        stop.color = (*daylight.sky_from(stop.position), 1)
    nodes.add("OutputWorld", {0: nodes.out("Background", {0: ramp.outputs[0], 1: 1})})
    return nodes.owner
