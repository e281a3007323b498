"""Numbers that tell a bad clip without a picture. What is beyond its limit fails the command."""
import math
from dataclasses import dataclass

import numpy as np

from rig import SIDES

from . import bends, capsules, serves
from .geometry import RATE, court, degrees_between, on_ground, turned
from .track import CENTRE

KNEE = .06              # from its joint to its cap
IMPACT_WARNING = .04    # real seconds; the strike test sees the impact event late, and fast balls would pass


@dataclass
class Measure:
    name: str
    value: float
    limit: float
    where: str = ""

    @property
    def failed(self):
        return self.value > self.limit

    def __str__(self):
        where = f" ({self.where})" if self.where else ""
        return f"{self.name} {self.value:.3g}{where}{' TOO MUCH' if self.failed else ''}"


def measure(take, track):
    joints = [pose.joints() for pose in track.poses]
    measures = [_foot_slide(take, track, joints),
                sharpest_turn(track.poses, take.pace),
                _overlap(joints, take.row.get("racket", True)),
                _jolt(take, track),
                _root_step(take)]
    if not take.loop and take.state != "TurnSprint":
        measures.append(Measure("feet in the air at the end", 2 - sum(track.planted[-1]), 0))
    if "OnShotAnimationImpact" in take.row.get("events", ()):
        measures += _stroke(take, track)
    if "BallGoesUpServe" in take.row.get("events", ()):
        hand = court(track.at(take.event("BallGoesUpServe") + serves.IN_HAND).grip(".L").fist)
        measures.append(Measure("toss off, mm", 1000 * np.linalg.norm(hand - serves.RELEASE), 15))
    return measures


def _on_court(take, t, place):
    return turned(take.yaw(t)) @ place + on_ground(take.root(t))


def _foot_slide(take, track, joints):
    slides = [(0, "")]
    for n in range(1, len(joints)):
        for i, side in enumerate(SIDES):
            if track.planted[n][i] and track.planted[n - 1][i]:
                a, b = (_on_court(take, k / RATE, joints[k][0]["toe" + side]) for k in (n - 1, n))
                slides.append((1000 * (a - b).xy.length, f"{side} at {n / RATE:.2f}"))
    worst, where = max(slides)
    return Measure("foot slides, mm", worst, 12, where)


def sharpest_turn(poses, pace=1):
    """The greatest change of a bone's turning from one step to the next: below 30 degrees nothing is seen, up to 60
    is right for a whip, more is a flip."""
    changes = [(0, "")]
    for n in range(1, len(poses) - 1):
        for bone in poses[n].turns:
            a, b, c = (pose.turns[bone] for pose in poses[n - 1:n + 2])
            changes.append((degrees_between(a.inverted() @ b, b.inverted() @ c) * pace, f"{bone} at {n / RATE:.2f}"))
    worst, where = max(changes)
    return Measure("sharpest turn", worst, 60, where)


def _jolt(take, track):
    """Hips that must suddenly sink betray a foot that is down too far from them."""
    rises = np.abs(np.diff([pose.hips.z for pose in track.poses], 2)) * (RATE * take.pace) ** 2
    return Measure("hips jolt, m/s2", rises.max(), 90, f"at {(rises.argmax() + 1) / RATE:.2f}")


def _root_step(take):
    times = np.arange(0, take.length, take.pace / RATE)
    return Measure("root step", max(np.linalg.norm(take.root(t + take.pace / RATE) - take.root(t)) for t in times), .17)


LEGS = ("thigh.L", "thigh.R", "shin.L", "shin.R", "foot.L", "foot.R")
LEG_PAIRS = [(a, b) for a in LEGS[::2] for b in LEGS[1::2]]
APART = [*((a, b) for a in ("racket", "forearm.L", "forearm.R") for b in ("trunk", "head")),
         *(("racket", leg) for leg in LEGS), ("forearm.L", "forearm.R"),
         *LEG_PAIRS]


def _overlap(joints, has_racket=True):
    depths = [(0, "")]
    for n, (at, turn) in enumerate(joints):
        parts = capsules.body(at, turn)
        depths.append((.04 - parts["racket"].end.z, f"racket in the ground at {n / RATE:.2f}"))
        depths += [(KNEE - at["shin" + side].z, f"knee in the ground at {n / RATE:.2f}") for side in SIDES]
        for a, b in APART:
            depths.append((parts[a].depth_in(parts[b]), f"{a} in {b} at {n / RATE:.2f}"))
    worst, where = max(depth for depth in depths if has_racket or "racket" not in depth[1])
    return Measure("overlap, mm", 1000 * worst, 40, where)


def measure_mixture(first, second):
    """Two neighbouring directions, each a take with its track, as the game mixes them on the way between."""
    depths = [(0, "")]
    for share in (.25, .5, .75):
        for phase in np.linspace(0, 1, len(first[1].poses)):
            one, other = (track.at(phase * take.length) for take, track in (first, second))
            parts = capsules.body(*one.mixed(other, share).joints())
            depths += [(parts[a].depth_in(parts[b]), f"{a} in {b} at {phase * first[0].length:.2f}")
                       for a, b in LEG_PAIRS]
    worst, where = max(depths)
    return [Measure("overlap, mm", 1000 * worst, 40, where)]


def _stroke(take, track):
    def centre(t):
        return court(_on_court(take, t, track.at(t).grip().ahead(CENTRE)))

    stroke = take.row["stroke"]
    right, forward = take.row.get("shift") or stroke["shift"]
    miss = np.linalg.norm(centre(take.contact) - (right, stroke["height"], forward))
    depths = [centre(take.contact + n * .01 * take.pace)[2] for n in range(-5, 6)]
    face = abs(court(track.at(take.contact).grip().palm)[2])
    warning = (take.contact - take.event("OnShotAnimationImpact")) / take.pace
    return [Measure("contact off, mm", 1000 * miss, 15),
            Measure("racket to the net, m/s", np.diff(depths).max() / .01, 6),
            Measure("face off the net", math.degrees(math.acos(face)), 45),
            Measure("impact event off, ms", 1000 * abs(warning - IMPACT_WARNING), 1)]


def measure_bend(take, track, bend):
    """One set of `shot_ik.json` at its full amount."""
    offsets = np.array([bend[name] for name, _, _ in bends.BONES])
    shares, amounts = np.array(bend["curve"]).T
    poses = [bends.bent(pose, offsets * np.interp(t / take.length, shares, amounts))
             for t, pose in zip(take.times, track.poses)]
    wanted = take.strike_point
    wanted[1] = bend["range"][int(bend["upper"])]
    miss = court(bends.bent(track.at(take.contact), offsets).grip().ahead(CENTRE)) - wanted
    return [Measure("height off, mm", 1000 * abs(miss[1]), 20),
            Measure("aside, mm", 1000 * math.hypot(miss[0], miss[2]), 100),
            sharpest_turn(poses, take.pace),
            _overlap([pose.joints() for pose in poses])]
