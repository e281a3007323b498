"""Builds locations, bakes their light and writes them into assets/locations.

    blender -b -t 2 --python art/locations/make.py -- [NAME ...] [--draft | --keep-light]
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
import places
import surfaces
from export import REPEAT, LocationFile
from paint import Sheet, rgb
from studio import Studio, for_screen, new_image, save_picture

REPOSITORY = HERE.parent.parent
NET_COVER = 0.3
WIND = {"script": "VertexAnimation", "_colorCheck": False, "_speed": 1.3, "_dirr": (1, 0.25, 0.5), "_lenght": 0.07}


def bake(site, owners, pictures, sample_share):
    studio, texels = Studio(site.daylight, sample_share), site.TEXELS
    buildings = studio.add(site.buildings)
    buildings_paint = studio.paint_of(buildings, texels)

    paints = {name: floor.paint(Sheet(floor.area, texels // 2, texels // 2 if name == "grounds" else texels))
              for name, floor in site.floors.items()}
    floors = {name: studio.add(site.floors[name].shape, materials.painted(new_image(name, for_screen(paint[::4, ::4]))))
              for name, paint in paints.items()}
    if site.garden.leaves.faces:
        leafy = materials.leafy(new_image("leaves", site.paint_leaves()))
        studio.add(site.garden.solids, materials.plain())
        studio.add(site.garden.leaves, leafy)
        if site.canopy.leaves.faces:
            studio.add(site.canopy.leaves, leafy).visible_diffuse = False
    studio.add(court.net_band(), materials.plain())
    studio.add(court.net_cords(), materials.veil(NET_COVER))

    for name, floor in floors.items():
        if "terrace" in floors:  # the dark below it would seep into the grounds beside it
            floors["terrace"].hide_render = name == "grounds"
        picture, sun_mask = studio.lit_ground(floor, paints[name], blur=3 if name == "grounds" else 9)
        save_picture(pictures / f"{name}.jpg", for_screen(picture))
        save_picture(pictures / f"{name} sun.jpg", sun_mask.repeat(3, axis=2))
    save_picture(pictures / "buildings.jpg", for_screen(studio.lit_atlas(buildings, buildings_paint, owners)))


def export(site, pictures, target):
    theme, file = site.theme, LocationFile()
    site.garden.light(site.daylight, site.buildings)
    colored = file.material("Scenery/Baked")

    def picture(name, pixels):
        save_picture(pictures / name, for_screen(pixels))
        return pictures / name

    def material_of(actor):
        if actor.picture == "water":
            return file.material("Scenery/Baked", picture("water.jpg", surfaces.water(theme)), wrap=REPEAT)
        if actor.picture == "banner":
            return file.material("Scenery/Baked")
        stands = actor.extras.get("script") == "SkylinePointController"
        landscape.in_daylight(actor.shape, site.daylight, turns=not stands)
        return colored

    # The game draws them in this order: what hides most comes first.
    for name, floor in site.floors.items():
        if name != "grounds":
            file.add(name, floor.shape, file.material("Scenery/Floor", pictures / f"{name}.jpg",
                                                      sun_mask=pictures / f"{name} sun.jpg", area=floor.area))
    spectators = file.material("Scenery/Crowd")
    file.add_in_sectors("crowd", site.crowd.shape, spectators, colored=True)
    if site.crowd.far_stand.faces:
        file.add("far stand", site.crowd.far_stand, spectators, colored=True, from_afar=site.crowd.far_stand_from_afar)
    file.add_in_sectors("buildings", site.buildings, file.material("Scenery/Baked", pictures / "buildings.jpg", mip_levels=2))
    file.add_in_sectors("plants", site.garden.solids, colored, colored=True)
    leaves = file.material("Scenery/Leaves", picture("leaves.png", site.paint_leaves()), mip_levels=4)
    file.add_in_sectors("leaves", site.garden.leaves, leaves, colored=True, **WIND)
    file.add("grounds", site.floors["grounds"].shape, file.material("Scenery/Baked", pictures / "grounds.jpg"))
    file.add_in_sectors("landscape", landscape.in_daylight(site.land.shape, site.daylight), colored, colored=True, sectors=4)
    for actor in site.actors:
        file.add_actor(actor, material_of)
    sky = file.material("Scenery/Sky", picture("sky.png", surfaces.sky(theme)), mip_levels=0)
    file.add("sky", landscape.sky_dome(), sky, script="CloudsRotator")
    lines = file.material("Scenery/Lines", sun_mask=pictures / "court sun.jpg", area=site.floors["court"].area)
    file.add("lines", court.lines(theme.lines), lines, colored=True)
    file.add("net", court.net(), file.material("Scenery/Net"))
    file.write(target, site.daylight, bounce=rgb(theme.court) * 0.25, haze=rgb(theme.haze))
    print(f"{target.name}: {file.triangle_count} triangles, {target.stat().st_size / 1e6:.1f} MB")


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("names", nargs="*", default=places.NAMES, help="all of them when none is given")
    parser.add_argument("--draft", action="store_true", help="an eighth of the samples")
    parser.add_argument("--keep-light", action="store_true",
                        help="use the last bake again; good while floors and buildings stay as they are")
    options = parser.parse_args(sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else [])

    for name in options.names:
        bpy.ops.wm.read_factory_settings(use_empty=True)
        pictures = REPOSITORY / "build" / "locations" / name
        pictures.mkdir(parents=True, exist_ok=True)
        site = places.build(name)
        owners = atlas.unwrap(site.buildings, site.TEXELS)
        if not options.keep_light:
            bake(site, owners, pictures, sample_share=1 / 8 if options.draft else 1)
        export(site, pictures, REPOSITORY / "assets" / "locations" / f"{name}.glb")


main()
