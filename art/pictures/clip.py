"""Makes the clip that the lessons show, assets/ui/clip, from a recorded match. It needs a built game."""
import subprocess
import tempfile
from pathlib import Path

from PIL import Image

ROOT = Path(__file__).resolve().parents[2]
WIDTH, HEIGHT, COLUMNS, FRAMES = 960, 540, 8, 40


def main():
    with tempfile.TemporaryDirectory() as folder:
        match, strip = f"{folder}/match", f"{folder}/strip.png"
        game = ROOT / "build/release/chalkline"
        subprocess.run([game, "--record", match, "--seed", "7"], cwd=ROOT, check=True)
        subprocess.run([game, "--picture", "replay", "--file", match, "--size", f"{WIDTH}x{HEIGHT}", "--seconds", "9",
                        "--frames", str(FRAMES), "--interval", "0.1", "--columns", str(COLUMNS), "--out", strip, "--plain"],
                       cwd=ROOT, check=True)
        picture = Image.open(strip).convert("RGB")

    folder = ROOT / "assets/ui/clip"
    folder.mkdir(exist_ok=True)
    for frame in range(FRAMES):
        left, top = frame % COLUMNS * WIDTH, frame // COLUMNS * HEIGHT
        picture.crop((left, top, left + WIDTH, top + HEIGHT)).save(folder / f"{frame}.jpg", quality=80, optimize=True)


if __name__ == "__main__":
    main()
