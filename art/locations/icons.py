"""Has the game take the small and the wide icon of every location in the catalogue that has its scenery."""

import json
import subprocess
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
ASSETS = ROOT / "assets"
SIZES = {"Icon": "256x256", "WideIcon": "768x320"}

for club in json.loads((ASSETS / "GameData.json").read_text())["Clubs"]:
    scene = club.get("SceneName")
    if not (ASSETS / "locations" / f"{scene}.glb").exists():
        print(f"{club['Type']} has no scenery.")
        continue
    for icon, size in SIZES.items():
        output = ASSETS / "ui" / "locations" / f"{club[icon]}.png"
        subprocess.run([ROOT / "play", "--picture", "location", "--name", scene, "--size", size, "--out", output],
                       check=True)
