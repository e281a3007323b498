"""Turns a script into a track."""
import math
from dataclasses import replace

from mathutils import Quaternion

from rig import FIST, HANDS, JOINT, PARENT, RACKET_GRIP

from . import gaits, lessons, moves, pastimes, reactions, serves, stances, strokes
from .arms import Arms
from .geometry import on_ground, pitched
from .legs import Legs
from .track import Pose, Track
from .trunk import Head, Trunk

#: Key of a row of `motion.json` or `club.json` -> function from a take to its script.
SCRIPTS = (gaits.SCRIPTS | moves.SCRIPTS | reactions.SCRIPTS | serves.SCRIPTS | stances.SCRIPTS | strokes.SCRIPTS |
           lessons.SCRIPTS | pastimes.SCRIPTS)
TO_PARTNER_ON_LEFT = -108       # a talker's second pose: the same talk, turned to the coach beside him

LAYER_POSES = {
    "RightGrip": HANDS[".R"].curled(*RACKET_GRIP),
    "LeftFist": HANDS[".L"].curled(*FIST),
    "RelaxedHead": {"neck": pitched(5), "head": pitched(3)},
}


def compile_track(take):
    if take.row.get("nearest") and abs(take.heading) > 90:
        return _turned_round(take)
    if take.child == "1" and take.row.get("poses", {}).get("by") == "PartnerOnLeft":
        ahead = compile_track(replace(take, child="0"))
        return Track(take.name, [pose.turned(TO_PARTNER_ON_LEFT) for pose in ahead.poses], ahead.planted)
    script = SCRIPTS[take.state](take)
    trunk = Trunk(take, script)
    legs = Legs(take, script, trunk)
    arms, head = Arms(take, script.keys, trunk), Head(take, script, trunk)

    poses = []
    for n, t in enumerate(take.times):
        hips, world = trunk.at(t)
        world |= head.turns(n, world["chest"]) | dict(arms.turns(n)) | dict(legs.turns(n))
        turns = {bone: world.get(PARENT[bone], Quaternion()).inverted() @ turn for bone, turn in world.items()}
        curl = arms.fingers(t)[0]
        turns |= HANDS[".L"].curled(curl, curl * 1.25, curl * .4)
        poses.append(Pose(hips - on_ground(take.root(t)), turns).turned(-take.yaw(t)))
    planted = [legs.planted(t) for t in take.times]
    if take.loop:
        poses[-1], planted[-1] = poses[0], planted[0]
    return Track(take.name, poses, planted)


def _turned_round(take):
    """The game turns the root of a player who gives up with his back to the net, and goes on with the opposite
    direction's track. Nothing jumps only if the two are the same picture."""
    opposite = compile_track(replace(take, heading=take.heading - math.copysign(180, take.heading)))
    return Track(take.name, [pose.turned(180) for pose in opposite.poses], opposite.planted)


def layer_track(name):
    return Track(name, [Pose(JOINT["hips"], LAYER_POSES[name])], [(True, True)])
