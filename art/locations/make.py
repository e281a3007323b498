"""Builds the clay club, bakes its light and writes assets/locations/Italy.glb.

    blender -b --python art/locations/make.py [-- --draft | --keep-light]
"""
import argparse
import sys
from pathlib import Path

HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent)]  # Blender does not look beside the script
sys.dont_write_bytecode = True

import bpy

import atlas
import court
import landscape
import materials
import surfaces
from club import COURT, GROUNDS, TERRACE, WALKS, Club, flat_ground
from export import LocationFile
from paint import Sheet, rgb
from studio import Studio, for_screen, new_image, save_picture
from theme import CLAY_CLUB

REPOSITORY = HERE.parent.parent
PICTURES = REPOSITORY / "build" / "locations"
TARGET = REPOSITORY / "assets" / "locations" / "Italy.glb"
ATLAS_SIZE = 2048
NET_COVER = 0.3

FLOORS = {"court": flat_ground(COURT), "terrace": flat_ground(TERRACE, z=0.012), "grounds": flat_ground(GROUNDS, hole=COURT)}


def bake(club, sample_share):
    theme, studio = club.theme, Studio(club.daylight, sample_share)
    paints = {"court": surfaces.clay(theme, Sheet(COURT, 1024, 2048)),
              "terrace": surfaces.terrace(theme, Sheet(TERRACE, 1024, 2048)),
              "grounds": surfaces.grounds(theme, Sheet(GROUNDS, 1024, 1024), WALKS)}
    floors = {name: studio.add(FLOORS[name], materials.painted(new_image(name, for_screen(paint))))
              for name, paint in paints.items()}
    buildings = studio.add(club.buildings)

    leafy = materials.leafy(new_image("leaves", surfaces.leaf_cluster()))
    studio.add(club.garden.solids)
    studio.add(club.garden.leaves, leafy)
    studio.add(club.canopy.leaves, leafy).visible_diffuse = False
    studio.add(court.net_band())
    studio.add(court.net_cords(), materials.veil(NET_COVER))

    for name, blur in (("court", 9), ("terrace", 7), ("grounds", 2)):
        picture, sun_mask = studio.lit_ground(floors[name], paints[name], blur)
        save_picture(PICTURES / f"{name}.jpg", for_screen(picture))
        save_picture(PICTURES / f"{name} sun.jpg", sun_mask.repeat(3, axis=2))
    save_picture(PICTURES / "buildings.jpg", for_screen(studio.lit_atlas(buildings, ATLAS_SIZE)))


def export(club):
    theme, file = club.theme, LocationFile()
    club.garden.light(club.daylight, club.buildings)
    save_picture(PICTURES / "leaves.png", for_screen(surfaces.leaf_cluster()))
    save_picture(PICTURES / "sky.png", for_screen(surfaces.sky(theme)))

    # The game draws them in this order: what hides most comes first.
    for name, area in (("court", COURT), ("terrace", TERRACE)):
        file.add(name, FLOORS[name], file.material("Scenery/Floor", PICTURES / f"{name}.jpg",
                                                   sun_mask=PICTURES / f"{name} sun.jpg", area=area))
    file.add_in_sectors("crowd", club.crowd.shape, file.material("Scenery/Crowd"), colored=True)
    file.add_in_sectors("buildings", club.buildings,
                        file.material("Scenery/Baked", PICTURES / "buildings.jpg", mip_levels=2))
    colored = file.material("Scenery/Baked")
    file.add_in_sectors("plants", club.garden.solids, colored, colored=True)
    file.add_in_sectors("leaves", club.garden.leaves,
                        file.material("Scenery/Leaves", PICTURES / "leaves.png", mip_levels=4), colored=True)
    file.add("grounds", FLOORS["grounds"], file.material("Scenery/Baked", PICTURES / "grounds.jpg"))
    file.add_in_sectors("landscape", landscape.build(theme, club.daylight), colored, colored=True, sectors=4)
    file.add("sky", landscape.sky_dome(), file.material("Scenery/Sky", PICTURES / "sky.png", mip_levels=0))
    file.add("lines", court.lines(theme.lines),
             file.material("Scenery/Lines", sun_mask=PICTURES / "court sun.jpg", area=COURT), colored=True)
    file.add("net", court.net(), file.material("Scenery/Net"))
    file.write(TARGET, club.daylight, bounce=rgb(theme.court) * 0.25, haze=rgb(theme.haze))


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("--draft", action="store_true", help="an eighth of the samples")
    parser.add_argument("--keep-light", action="store_true",
                        help="use the last bake again; good while floors and buildings stay as they are")
    options = parser.parse_args(sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else [])

    bpy.ops.wm.read_factory_settings(use_empty=True)
    PICTURES.mkdir(parents=True, exist_ok=True)
    club = Club(CLAY_CLUB)
    atlas.unwrap(club.buildings, ATLAS_SIZE)
    if not options.keep_light:
        bake(club, sample_share=1 / 8 if options.draft else 1)
    export(club)


main()
