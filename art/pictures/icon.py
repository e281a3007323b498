"""The icon of the game's window: a ball on a chalk line. Drawn on a grid of 100, y downward."""
from PIL import Image

from logos import WHITE, Stencil

SIZE = 128
INK, COURT, BALL = "#13244C", "#2F7DE1", "#E3F53B"


def icon(_studio=None):
    corners = [(22, 22), (78, 22), (78, 78), (22, 78), (22, 22)]
    layers = [(COURT, Stencil().shape(corners).line(corners, 40)), (WHITE, Stencil().box(2, 69, 98, 80)),
              (INK, Stencil().disc((50, 46), 33)), (WHITE, Stencil().disc((50, 46), 29)),
              (BALL, Stencil().ball((50, 46), 29))]
    picture = Image.new("RGBA", layers[0][1].image.size)
    for colour, stencil in layers:
        picture.paste(colour, mask=stencil.image)
    yield "Icon", picture.resize((SIZE, SIZE), Image.LANCZOS)
