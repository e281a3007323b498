"""Makes the game's sounds and music in assets/sound, and their list.

The same name always gives the same sound: its random numbers are seeded with it.
"""
import argparse
import json
import zlib
from pathlib import Path

import numpy as np

from catalogue import catalogue
from mastering import limited, looped, loudness, trimmed, write
from pieces import PIECES
from signals import RATE, swell

FOLDER = Path(__file__).resolve().parents[2] / "assets" / "sound"


def store(name, x, level, quality, loop, is_judged_whole):
    """Writes x at `level` LUFS, and gives what the game must know of the file without decoding it."""
    x = limited(x * 10 ** ((level - loudness(x, is_judged_whole)) / 20))
    heard = write(str(FOLDER / f"{name}.ogg"), x, quality)
    print(f"{name:32}{loudness(heard, is_judged_whole):6.1f} LUFS, peak {20 * np.log10(np.abs(heard).max()):5.1f} dB")
    return {"rate": RATE, "samples": len(x), **({"loop": loop} if loop else {})}


def make_sound(sound):
    x = sound.make(np.random.default_rng(zlib.crc32(sound.name.encode())))
    x, loop = looped(x) if sound.loop else (trimmed(x), None)
    kind = f"{sound.kind}-{sound.surface}" if sound.surface else sound.kind
    file = store(sound.name, x, sound.level, 8 if len(x) < RATE else 6, loop, sound.loop)
    return {"name": sound.name, "kind": kind, "volume": sound.volume, **file}


def make_piece(name):
    compose, level, volume = PIECES[name]
    x, loop = compose()
    if not loop:
        x *= swell(len(x), 0.001, 0.9)[:, None]
        x[-64:] = 0
    file = store(f"music/{name}", x, level, 6, loop, is_judged_whole=True)
    return {"name": f"music/{name}", "kind": name, "volume": volume, **file}


def enlist(rows, keeps_others):
    path = FOLDER / "sounds.json"
    known = {row["name"]: row for row in json.loads(path.read_text())} if keeps_others else {}
    known.update({row["name"]: row for row in rows})
    path.write_text("[\n" + ",\n".join("  " + json.dumps(row) for row in known.values()) + "\n]\n")


def main():
    options = argparse.ArgumentParser(description=__doc__.split("\n")[0])
    options.add_argument("--only", nargs="+", default=[], help="beginnings of names: effects/hit music")
    only = tuple(options.parse_args().only)

    def is_wanted(name):
        return not only or name.startswith(only)

    rows = [make_sound(sound) for sound in catalogue() if is_wanted(sound.name)]
    rows += [make_piece(name) for name in PIECES if is_wanted(f"music/{name}")]
    enlist(rows, keeps_others=bool(only))


if __name__ == "__main__":
    main()
