"""What there is to picture, and under which names: read from the game's own tables."""
import json
import re
from typing import NamedTuple

from png import ASSETS

DATA = json.loads((ASSETS / "GameData.json").read_text())
_SOURCES = ASSETS.parent / "src/data/catalogue"
_TABLES = (_SOURCES / "GameConfigTables.cpp").read_text()


class Garment(NamedTuple):
    icon: str
    look: tuple     # template, main colour, second colour


class Person(NamedTuple):
    portrait: str
    model: str
    top: tuple | None
    bottom: tuple | None
    is_coach: bool


def clothes():
    """By their numbers."""
    rows = re.findall(r'\{(\d+), +"(.+?)", +"(.+?)", +(?:Top|Bottom|Full), +\w+(?:, (\w+), (\w+))?', _TABLES)
    return {int(number): Garment(icon, (template, *(c[2:] if c.startswith("0x") else "FFFFFF" for c in colours)))
            for number, template, icon, *colours in rows}


def people():
    looks = {number: garment.look for number, garment in clothes().items()}
    coaches = re.findall(r'CoachId = "(\w+)"', (_SOURCES / "GameConfig.h").read_text())
    rows = re.findall(r'\{Body::\w+, +\w+, +\w+, +(\d+), +(\d+), +\d+, (?:"(\w+)"|Coaches\(\)\[(\d)\]\.Id), +"(\w+)"', _TABLES)
    return [Person(portrait or coaches[int(coach)], model, looks.get(int(top)), looks.get(int(bottom)), bool(coach))
            for top, bottom, portrait, coach, model in rows]
