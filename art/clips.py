"""Makes `poses.glb` and `shot_ik.json` in `assets/animation` from `motion.json` and the scripts in `art/motion`.

    blender -b --python-exit-code 1 --python art/clips.py                     # the match's clips
    blender -b --python-exit-code 1 --python art/clips.py -- --club           # `club_poses.glb` from `club.json`
    blender -b --python-exit-code 1 --python art/clips.py -- --only Smash     # measures some states, writes nothing

The match's poses reach the strike test: a change of them changes how stored matches re-simulate.
"""
import argparse
import json
import multiprocessing
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parent))

from motion import bends, checks, compiler, gltf, states  # noqa: E402

# multiprocessing gives this script's module a second name; Blender frees the module, then crashes on that name.
sys.modules.pop("__mp_main__", None)


def compile_and_measure(take):
    track = compiler.compile_track(take)
    return track, checks.measure(take, track)


def report(measured, everything):
    """Prints the measures that failed, or all. Returns whether all are within their limits."""
    for name, measures in measured.items():
        if shown := [str(measure) for measure in measures if everything or measure.failed]:
            print(f"{name:34}", "; ".join(shown))
    return not any(measure.failed for measures in measured.values() for measure in measures)


def main():
    parser = argparse.ArgumentParser()
    parser.add_argument("--only", nargs="+", metavar="STATE", help="keys of the rows")
    parser.add_argument("--club", action="store_true")
    parser.add_argument("--jobs", type=int, default=3)
    arguments = parser.parse_args(sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else [])

    motion = states.load("club.json" if arguments.club else "motion.json")
    takes = {take.name: take for take in states.takes(motion) if not arguments.only or take.state in arguments.only}
    with ProcessPoolExecutor(arguments.jobs, multiprocessing.get_context("fork")) as pool:
        results = list(pool.map(compile_and_measure, takes.values()))
    tracks = {track.name: track for track, _ in results}
    measured = {track.name: measures for track, measures in results}

    for pair in states.neighbours(takes.values()):
        measured[f"{pair[0].name} with {pair[1].child}"] = checks.measure_mixture(
            *((take, tracks[take.name]) for take in pair))

    sets = list(bends.sets([bend for bend in motion.get("bends", ()) if bend["swing"] in takes], takes, tracks))
    for bend in sets:
        swing = bend["swing"]
        measured[f"{swing} bent {'up' if bend['upper'] else 'down'}"] = checks.measure_bend(
            takes[swing], tracks[swing], bend)

    sound = report(measured, everything=bool(arguments.only))
    if arguments.club and not arguments.only:
        gltf.write(states.FOLDER / "club_poses.glb", tracks.values())
    elif not arguments.only:
        layers = [compiler.layer_track(layer["track"]) for layer in motion["layers"]]
        gltf.write(states.FOLDER / "poses.glb", [*tracks.values(), *layers])
        (states.FOLDER / "shot_ik.json").write_text("[\n" + ",\n".join(map(json.dumps, sets)) + "\n]\n")
    if not sound:
        sys.exit("Some measures are beyond their limits.")


if __name__ == "__main__":
    main()
