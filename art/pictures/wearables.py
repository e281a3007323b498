"""People, and what they wear and hold."""
from dataclasses import replace

from PIL import Image

import catalogue
import models
from solids import placed, without

SQUARE, RACKET_CARD, FIGURE = (256, 256), (240, 320), (384, 512)
BODY_TURN = 16
PORTRAIT_CENTRE, PORTRAIT_HEIGHT = (0, 1.642, 0), .42      # which puts the camera 3.2 m away
SILHOUETTE = "3A5D9F"


def portraits(studio):
    pose = models.arms_lowered(34) | models.looking_aside(-BODY_TURN * .6)
    for i, person in enumerate(catalogue.people()):
        body = placed(models.person(person.model, person.top, person.bottom, pose), yaw=BODY_TURN)
        picture = studio.shoot(body, SQUARE, PORTRAIT_CENTRE, PORTRAIT_HEIGHT)
        yield f"ui/portraits/{person.portrait}", picture
        if person.is_coach:
            yield f"ui/coaches/{person.portrait}", studio.shoot(body, FIGURE, (0, 1.425, 0), .86)
        if i == 0:
            nobody = Image.new("RGB", SQUARE, f"#{SILHOUETTE}")
            nobody.putalpha(picture.getchannel("A"))
            yield "ui/portraits/null", nobody


def leaning_racket(skin):
    return placed(models.racket(skin), yaw=-18, roll=-24)


def rackets(studio):
    for skin in (name.removeprefix("Racket_") for name in models.TEMPLATES if name.startswith("Racket_")):
        yield f"ui/rackets/r{skin}", studio.shoot(leaning_racket(skin), RACKET_CARD, (.165, .325, 0), .72)


def _is_sock(points):
    return points[:, 1].max() > .16


def _is_wristband(points):
    return abs(points[:, 0]).min() > .28


def pair_of_shoes(row):
    """From the side, toes to the right, the far one a little ahead."""
    pair, = models.garment(row["PrefabName"], row["MainColor"], row["SecondColor"])
    pair = without(pair, _is_sock)
    points = pair.points.copy()
    points[pair.points[:, 0] > 0] += (-.03, 0, .02)
    return placed([replace(pair, points=points)], yaw=62, pitch=24)


def shoes(studio):
    for row in catalogue.DATA["Shoes"]:
        yield f"ui/shoes/{row['IconName']}", studio.fitted(pair_of_shoes(row), SQUARE)


def clothes(studio):
    for garment in catalogue.clothes().values():
        cloth, = models.garment(*garment.look, pose=models.arms_lowered(20))
        shown = placed([without(cloth, _is_wristband)], yaw=BODY_TURN, pitch=6)
        yield f"ui/clothes/{garment.icon}", studio.fitted(shown, SQUARE, .86)
