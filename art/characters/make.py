"""Makes everything under assets/characters: blender -b -t 1 --python art/characters/make.py"""
import json
import shutil
import sys
from dataclasses import asdict
from pathlib import Path

HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent)]    # Blender does not look beside the script
sys.dont_write_bytecode = True

import glb
import parts
import wardrobe
from bottoms import TrousersCut
from people import PEOPLE
from rackets import FRAMES
from tops import TopCut

TARGET = HERE.parent.parent / "assets" / "characters"


def display_colour(linear):
    """As RRGGBB."""
    channels = (12.92 * c if c <= .0031308 else 1.055 * c ** (1 / 2.4) - .055 for c in linear)
    return "".join(f"{round(c * 255):02X}" for c in channels)


def build(person):
    return {name.capitalize(): value for name, value in asdict(person.build).items()}


def write(model, named_parts):
    glb.write_skinned(TARGET / f"{model}.glb", named_parts)
    print(f"{model:32}", ", ".join(f"{name} {len(part.triangles)}" for name, part in named_parts.items()))


def make_bodies():
    for sex in wardrobe.BARE:
        write(f"bodies/{sex}", parts.bare_parts(sex))
    for name, person in PEOPLE.items():
        write(f"bodies/{name}", parts.head_and_hair(person))
        yield {"Name": name, "BareParts": person.sex, "SkinTone": display_colour(person.skin),
               "HairColor": display_colour(person.hair), "Beard": person.features.stubble, "Build": build(person), "Top": person.top,
               "Bottom": person.bottom, "Shoes": wardrobe.TEMPLATE_SHOES[person.sex]}


def make_clothes():
    for item in wardrobe.GARMENTS:
        write(f"clothes/{item.model}", {item.model: parts.garment(item)})
        cut, template = item.cuts[0], {"Model": item.model}
        template["UsedColors"] = 2 if wardrobe.SECOND in item.design.values() else 1
        if isinstance(cut, TopCut):
            template["Shows"] = "Hands" if cut.has_long_sleeves else "Arms" if cut.sleeve else "ArmsAndArmpits"
        if isinstance(cut, TrousersCut):
            template["CoversLegs"] = cut.is_long
        yield from ({"Name": name, **template} for name in item.templates)


def make_rackets():
    for name, frame in FRAMES.items():
        glb.write_rigid(TARGET / "rackets" / f"{name}.glb", parts.racket(frame))
    for skin, (frame, colour, accent) in wardrobe.RACKETS.items():
        yield {"Name": f"Racket_{skin}", "Model": frame, "MainColor": colour, "SecondColor": accent}


def main():
    shutil.rmtree(TARGET, ignore_errors=True)
    tables = {"Bodies": make_bodies(), "Clothes": make_clothes(), "Rackets": make_rackets()}
    lists = [f'  "{name}": [\n' + ",\n".join(f"    {json.dumps(row)}" for row in rows) + "\n  ]"
             for name, rows in tables.items()]
    (TARGET / "templates.json").write_text("{\n" + ",\n".join(lists) + "\n}\n")


main()
