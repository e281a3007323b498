"""What the compiler makes: poses, sample by sample."""
from dataclasses import dataclass
from typing import NamedTuple

from mathutils import Quaternion, Vector

from rig import HANDS, HANDLE_END, JOINT, PARENT, RACKET_CENTRE

from .geometry import RATE, clamp, nlerp, turned

CENTRE = RACKET_CENTRE - HANDLE_END     # from the middle of the fist to the middle of the strings


class Grip(NamedTuple):
    fist: Vector
    way: Vector                         # of the handle, to the racket's head
    palm: Vector                        # where the palm looks; so does the face that strikes forehands

    @staticmethod
    def of(side, wrist, turn):
        hand = HANDS[side]
        return Grip(wrist + turn @ hand.fist, turn @ hand.handle, -(turn @ hand.back))

    def ahead(self, distance):
        return self.fist + self.way * distance


class Pose(NamedTuple):
    """One moment, against the root. Each turn is a bone's difference from rest against its parent, in the figure's
    axes; a bone that is missing rests."""
    hips: Vector
    turns: dict

    def joints(self):
        """Places and turns of all bones against the root."""
        at, turn = {"root": JOINT["root"]}, {"root": Quaternion()}
        for bone, parent in PARENT.items():
            if parent:
                turn[bone] = turn[parent] @ self.turns[bone] if bone in self.turns else turn[parent]
                at[bone] = self.hips if bone == "hips" else at[parent] + turn[parent] @ (JOINT[bone] - JOINT[parent])
        return at, turn

    def grip(self, side=".R"):
        at, turn = self.joints()
        return Grip.of(side, at["hand" + side], turn["hand" + side])

    def mixed(self, other, share):
        """As the game mixes."""
        turns = {bone: nlerp(turn, other.turns[bone], share) for bone, turn in self.turns.items()}
        return Pose(self.hips.lerp(other.hips, share), turns)

    def turned(self, yaw):
        """The whole body turned to the right about the root."""
        return Pose(turned(yaw) @ self.hips, self.turns | {"hips": turned(yaw) @ self.turns["hips"]})


@dataclass
class Track:
    name: str
    poses: list
    planted: list                       # per sample: whether the left and the right foot carry weight

    def at(self, t):
        """The pose at any time, mixed between two samples."""
        position = clamp(t * RATE, 0, len(self.poses) - 1)
        i = min(int(position), len(self.poses) - 2)
        return self.poses[i].mixed(self.poses[i + 1], position - i)

    # Tracks come back from worker processes, and Blender's vectors cannot be pickled.
    def __getstate__(self):
        poses = [(tuple(pose.hips), {bone: tuple(turn) for bone, turn in pose.turns.items()}) for pose in self.poses]
        return self.name, poses, self.planted

    def __setstate__(self, state):
        self.name, poses, self.planted = state
        self.poses = [Pose(Vector(hips), {bone: Quaternion(q) for bone, q in turns.items()}) for hips, turns in poses]
