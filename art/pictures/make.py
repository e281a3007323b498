"""Makes the interface's pictures and the trophies: blender -b -t 2 --python art/pictures/make.py [-- GROUP ...]"""
import sys
from pathlib import Path

HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent)]    # Blender does not look beside the script
sys.dont_write_bytecode = True

import dust
import goods
import keys
import logos
import png
import trophies
import wearables
from studio import Studio

PICTURES = {"portraits": wearables.portraits, "rackets": wearables.rackets, "shoes": wearables.shoes,
            "clothes": wearables.clothes, "cups": trophies.league_cups, "products": goods.products,
            "logos": logos.logos, "dust": dust.frames}
FILES = {"keys": keys.write_icons, "trophies": trophies.write_models}


def main():
    studio = Studio()
    for group in sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else [*PICTURES, *FILES]:
        if group in FILES:
            FILES[group]()
        else:
            for name, picture in PICTURES[group](studio):
                png.save(picture, name)


main()
