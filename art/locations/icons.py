"""Has the game take the small and the wide icon of every location in the catalogue that names them."""

import json
import subprocess
from pathlib import Path

from PIL import Image

ROOT = Path(__file__).resolve().parents[2]
ASSETS = ROOT / "assets"
SIZES = {"Icon": "256x256", "WideIcon": "2560x1080"}
SHOTS = {"Icon": ["location"], "WideIcon": ["court", "--view", "loading", "--seconds", "0.42"]}

for club in json.loads((ASSETS / "GameData.json").read_text())["Clubs"]:
    if "Icon" not in club:
        continue
    for icon, size in SIZES.items():
        output = ASSETS / "ui" / "locations" / f"{club[icon]}.png"
        subprocess.run([ROOT / "play", "--picture", *SHOTS[icon], "--name", club["SceneName"], "--size", size,
                        "--out", output], check=True)
        picture = Image.open(output).convert("RGB")
        if icon == "Icon":
            # The club's window opens ten of them at once, and a palette unpacks in a sixth of the time.
            picture.quantize(256).save(output, optimize=True)
        else:
            picture.save(output.with_suffix(".jpg"), quality=80, optimize=True)
            output.unlink()
