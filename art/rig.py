"""The one skeleton that carries every body and every clip.

Places are in Blender's axes: x to the figure's left, -y forward, z up; metres. The figure rests with its arms
42 degrees below level. All bodies share these bone lengths, so that no contact point depends on the skin.

Every bone rests parallel to the root (exported: y up, z forward), which makes an Euler offset mean the same on each:
x bends, y twists, z leans. Only the hips look backwards, and their children turn back: the game reads the way a
runner faces as the yaw of the hips plus 180 degrees.
"""
import math

from mathutils import Matrix, Quaternion, Vector

FRONT, UP, LEFT = Vector((0, -1, 0)), Vector((0, 0, 1)), Vector((1, 0, 0))
SIDES = (".L", ".R")

ARM_DROP = math.radians(42)
HAND_SCALE = 1.06
RACKET_CENTRE = .50             # from the handle's end to the middle of the strings
HANDLE_END = .065               # from the middle of the fist back to the handle's end
PANEL_HEIGHT = 2.1

TRUNK = {"root": None, "hips": "root", "spine": "hips", "chest": "spine", "neck": "chest", "head": "neck"}
PAIRED = {"eye": "head", "clavicle": "chest", "upperarm": "clavicle", "forearm": "upperarm", "hand": "forearm",
          "finger_a": "hand", "finger_b": "finger_a", "thumb": "hand",
          "thigh": "hips", "shin": "thigh", "foot": "shin", "toe": "foot"}
FINGERS = ("finger_a", "finger_b", "thumb")


def _left_joints():
    drop = Vector((math.cos(ARM_DROP), 0, -math.sin(ARM_DROP)))
    shoulder = Vector((.178, .012, 1.425))
    elbow = shoulder + drop * .285 + Vector((0, .006, 0))
    wrist = elbow + drop * .255 + Vector((0, -.022, 0))
    along = (wrist - shoulder).normalized()
    back = FRONT.cross(along).normalized()

    def in_hand(to_fingers, to_thumb, to_back):
        return wrist + (along * to_fingers + FRONT * to_thumb + back * to_back) * HAND_SCALE

    places = {
        "root": (0, 0, 0),
        "hips": (0, .005, .955),
        "spine": (0, 0, 1.075),
        "chest": (0, .005, 1.215),
        "neck": (0, .022, 1.475),
        "head": (0, .012, 1.565),
        "eye": (.03663, -.070152, 1.66344),
        "clavicle": (.028, -.010, 1.425),
        "upperarm": shoulder,
        "forearm": elbow,
        "hand": wrist,
        "finger_a": in_hand(.094, 0, 0),
        "finger_b": in_hand(.128, 0, -.005),
        "thumb": in_hand(.044, .050, -.011),
        "thigh": (.092, .005, .905),
        "shin": (.100, -.004, .495),
        "foot": (.106, .022, .085),
        "toe": (.112, -.105, .028),
        "finger_end": in_hand(.170, 0, -.022),
        "thumb_end": in_hand(.110, .081, -.027),
        "toe_end": (.114, -.185, .026),
        "head_end": (0, .012, 1.80),
    }
    return {name: Vector(place) for name, place in places.items()}


#: Joints of the trunk and of the left side by their plain names, and the far ends of fingers, thumb, toes and head.
LEFT_JOINTS = _left_joints()

#: Every bone with its parent, parents first.
PARENT = {**TRUNK, **{bone + side: parent if parent in TRUNK else parent + side
                      for side in SIDES for bone, parent in PAIRED.items()}}


def sided(vector, side):
    """A place or a direction of the left side, mirrored if the right one is asked for."""
    return Vector((-vector.x, vector.y, vector.z)) if side == ".R" else vector.copy()


#: Where every bone begins.
JOINT = {bone: sided(LEFT_JOINTS[bone.split(".")[0]], bone[-2:]) for bone in PARENT}

_UPRIGHT = Quaternion(LEFT, math.pi / 2)    # Blender's bones point along their y


def rest_turn(bone):
    """How a bone rests against the root's axes."""
    return Quaternion(UP, math.pi) if bone == "hips" else Quaternion()


class Hand:
    """The directions of a resting hand, and how a handle lies in it."""

    def __init__(self, side):
        self.side = side
        self.along = (JOINT["hand" + side] - JOINT["upperarm" + side]).normalized()     # to the fingers
        self.back = sided(FRONT.cross(sided(self.along, side)).normalized(), side)      # out of the back of the hand
        self.fist = self.along * .082 - self.back * .0335                               # from the wrist to its middle
        across = (FRONT * .82 + self.along * .57).normalized()
        self.handle = (across - self.back * across.dot(self.back)).normalized()         # to the racket's head

    def pivot(self, behind_fist):
        """Rest matrix of a point on the handle's line: z along the handle, y out of the back of the hand."""
        matrix = Matrix((self.back.cross(self.handle), self.back, self.handle)).transposed().to_4x4()
        matrix.translation = JOINT["hand" + self.side] + self.fist - self.handle * behind_fist
        return matrix

    def curled(self, *degrees):
        """Turns of the three bones of FINGERS against their parents, each closed by so many degrees."""
        joints = {name: sided(place, self.side) for name, place in LEFT_JOINTS.items()}
        tips = ("finger_b", "finger_end", "thumb_end")
        return {bone + self.side: Quaternion((joints[tip] - joints[bone]).cross(self.back), -math.radians(angle))
                for bone, tip, angle in zip(FINGERS, tips, degrees)}


HANDS = {side: Hand(side) for side in SIDES}
RACKET_GRIP = (62, 78, 25)      # for Hand.curled
FIST = (80, 98, 32)

#: Nodes that things hang on: name -> (bone, rest matrix). The matrix's axes are those the node has in the game.
PIVOTS = {
    "HandPivot": ("hand.R", HANDS[".R"].pivot(HANDLE_END)),
    "HandPivotLeft": ("hand.L", HANDS[".L"].pivot(0)),
    "PanelPivot": ("root", Matrix.Translation(UP * PANEL_HEIGHT) @ _UPRIGHT.to_matrix().to_4x4()),
}
