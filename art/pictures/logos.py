"""The tournaments' logos: a shield with an emblem. Drawn on a grid of 100, y downward."""
import numpy as np
from PIL import Image, ImageChops, ImageDraw

import catalogue
from solids import arc, polygon, rounded

SIZE, SCALE = 256, 10
WHITE, YELLOW = "#FFFFFF", "#FFE05A"
SHIELD = np.vstack([rounded([(50, 2), (68, 9), (88, 9), (89, 10), (89, 30), (89, 76), (50, 98)], 3),
                    rounded([(50, 98), (11, 76), (11, 30), (11, 10), (12, 9), (32, 9), (50, 2)], 3)])
CENTRE = np.array((50, 36))     # of the emblems as they are drawn


class Stencil:
    """A shape that grows by strokes; a stroke with `cut` takes away."""

    def __init__(self):
        self.image = Image.new("L", (100 * SCALE,) * 2)
        self._draw = ImageDraw.Draw(self.image)

    def shape(self, points, cut=False):
        self._draw.polygon([tuple(point) for point in np.multiply(points, SCALE)], 0 if cut else 255)
        return self

    def disc(self, centre, radius, cut=False):
        return self.shape(arc(centre, radius, 0, 360, 48), cut)

    def box(self, left, top, right, bottom, cut=False):
        return self.shape([(left, top), (right, top), (right, bottom), (left, bottom)], cut)

    def line(self, points, width, cut=False):
        self._draw.line([tuple(point) for point in np.multiply(points, SCALE)], 0 if cut else 255, round(width * SCALE))
        for point in points:
            self.disc(point, width / 2, cut)
        return self

    def leaf(self, start, end, width):
        start, along, shares = np.array(start), np.subtract(end, start), np.linspace(0, 1, 14)[:, None]
        bulge = np.sin(shares * np.pi) * along[::-1] * (-1, 1) / np.hypot(*along) * width / 2
        return self.shape(np.vstack([start + shares * along + bulge, (start + shares * along - bulge)[::-1]]))

    def ball(self, centre, radius):
        self.disc(centre, radius)
        for side, turn in ((-1, 0), (1, 180)):
            self.line(arc(np.add(centre, (side * radius * 1.2, 0)), radius * .85, turn - 54, turn + 54), radius * .15, cut=True)
        return self

    def rays(self, centre, inner, outer, turns):
        for turn in turns:
            self.line([arc(centre, radius, turn, turn, 1)[0] for radius in (inner, outer)], 2.6)
        return self

    def wave(self, y):
        return self.line([(x, y + 1.5 * np.sin(x * .52)) for x in np.linspace(27, 73, 40)], 2.6)

    def enlarged(self, size=1.2, centre=(50, 46)):
        """As the emblem lies on the shield."""
        x, y = (CENTRE - np.divide(centre, size)) * SCALE
        self.image = self.image.transform(self.image.size, Image.Transform.AFFINE, (1 / size, 0, x, 0, 1 / size, y),
                                          Image.Resampling.BILINEAR)
        self._draw = ImageDraw.Draw(self.image)
        return self


def _sunrise(main, accent):
    accent.ball((50, 44), 14).box(0, 48, 100, 60, cut=True).rays((50, 44), 19, 25, range(180, 361, 30))
    main.line([(25, 52), (75, 52)], 3)


def _noon(main, accent):
    accent.ball(CENTRE, 12)
    main.rays(CENTRE, 16, 20.5, range(0, 360, 30))


def _floodlight(main, accent):
    main.box(32, 18, 68, 42).box(47.5, 42, 52.5, 57)
    for centre in ((x, y) for x in (39, 50, 61) for y in (24.6, 35.4)):
        main.disc(centre, 4.8, cut=True)
        accent.disc(centre, 3.5)
    accent.rays((50, 30), 23, 28, (-25, 0, 25, 155, 180, 205))


def _sun(main, accent):
    accent.shape(polygon(12, 22, 15) + CENTRE).disc(CENTRE, 12.5, cut=True)
    main.ball(CENTRE, 10.5)


def _snowflake(main, accent):
    main.rays(CENTRE, 7, 20, range(30, 390, 60))
    for turn in range(30, 390, 60):
        main.rays(arc(CENTRE, 12.5, turn, turn, 1)[0], 0, 6, (turn - 50, turn + 50))
    accent.disc(CENTRE, 4.2)


def _palm(main, accent):
    main.line(rounded([(42, 50), (41, 37), (45, 26)]), 3).wave(54)
    for tip in ((27, 31), (29, 18), (46, 12), (61, 17), (60, 31)):
        main.leaf((45, 25), tip, 5.5)
    accent.ball((64, 42), 7.5)


def _blossom(main, accent):
    for petal in polygon(5, 1) * (1, -1):
        main.disc(CENTRE + 1 + petal * 12.5, 8.6).disc(CENTRE + 1 + petal * 22, 2.6, cut=True)
    main.disc(CENTRE + 1, 8, cut=True)
    accent.ball(CENTRE + 1, 6.4)


def _pine(main, accent):
    for x, y, radius in ((33, 30, 7.5), (43, 25, 9), (56, 25, 9.5), (67, 30, 7.5)):
        main.disc((x, y), radius)
    main.box(0, 33, 100, 60, cut=True).line([(49, 55), (50, 43), (42, 33)], 3).line([(50, 43), (58, 33)], 3)
    main.line([(30, 55), (70, 55)], 2.6)
    accent.ball((66, 45), 6)


def _tower(main, accent):
    side = rounded([(51, 13), (53, 38), (66, 57)])
    main.shape(np.vstack([side, (side * (-1, 1) + (100, 0))[::-1]])).disc((50, 57), 8.5, cut=True)
    main.box(30, 43, 70, 44.6, cut=True).box(30, 32, 70, 33.6, cut=True)
    accent.ball((68, 26), 7)


def _lawn(main, accent):
    accent.ball((50, 28), 12.5)
    for x in range(-3, 4):
        main.leaf((50 + x * 5, 57), (50 + x * 8.5, 43 - abs(x) * 2.6), 4)


def _skyline(main, accent):
    for left, top in ((26, 40), (36, 29), (46, 23), (56, 36), (66, 43)):
        main.box(left, top, left + 8.4, 56)
        for y in range(top + 3, 52, 5):
            main.box(left + 2.6, y, left + 5.8, y + 2.2, cut=True)
    main.shape([(47.5, 23), (50.2, 11), (53, 23)])
    accent.ball((67, 25), 7)


def _bamboo(main, accent):
    for x, top in ((42, 17), (52, 23)):
        for y in range(top, 54, 11):
            main.box(x - 3, y, x + 3, min(y + 9.4, 57))
    for start, end in (((56, 33), (73, 21)), ((56, 35), (75, 38)), ((38, 29), (25, 19)), ((38, 38), (24, 43))):
        accent.leaf(start, end, 5.5)


def _junk(main, accent):
    accent.shape([(46, 14), *rounded([(46, 14), (66, 22), (68, 41)]), (46, 41)]).shape([(43, 21), (43, 41), (30, 41)])
    for y in (24, 32):
        accent.line([(45, y), (70, y + 1)], 1.3, cut=True)
    main.shape([(27, 43), (73, 43), (66, 50), (34, 50)]).wave(55)


def _autumn_leaf(main, accent):
    accent.leaf((36, 50), (66, 16), 25).line([(36, 50), (58, 25)], 1.6, cut=True)
    for vein in ((43, 42), (50, 34)):
        accent.line([np.add(vein, (-1, -8)), vein, np.add(vein, (8, 0))], 1.4, cut=True)
    accent.line([(32, 55), (37, 49)], 2.2)
    main.leaf((60, 55), (75, 44), 8).leaf((33, 32), (26, 18), 7)


def _northern_lights(main, accent):
    for x in np.linspace(28, 72, 10):
        y = 26 + 4 * np.sin(x * .15)
        accent.line([(x, y - 6), (x, y + 5)], 2.8)
    main.shape([(25, 56), (41, 38), (51, 49), (60, 42), (75, 56)])


EMBLEMS = {     # the emblem, the shield's colours from top to bottom, the accent
    "qteasy": (_sunrise, "#5CB4F0", "#2F7FD0", YELLOW),
    "qtnormal": (_noon, "#F59A3C", "#DE5F22", YELLOW),
    "qthard": (_floodlight, "#5B4FC0", "#2C2A78", YELLOW),
    "melbourne": (_sun, "#22A9D6", "#136FB0", YELLOW),
    "stpetersburg": (_snowflake, "#6C9EE6", "#3A5CB8", "#BEF0FF"),
    "miami": (_palm, "#22C2B4", "#0E8592", "#FFB0C4"),
    "tokyo": (_blossom, "#F582AC", "#D0407A", YELLOW),
    "rome": (_pine, "#B8453F", "#7E2230", YELLOW),
    "paris": (_tower, "#E47C48", "#B44A26", YELLOW),
    "london": (_lawn, "#3FAA52", "#1A6E3C", YELLOW),
    "usa": (_skyline, "#3C6FD8", "#213F98", YELLOW),
    "chengdu": (_bamboo, "#2E9A78", "#14604E", "#C8E63C"),
    "shanghai": (_junk, "#E84738", "#AA2420", YELLOW),
    "vienna": (_autumn_leaf, "#93508E", "#5A2A62", "#FFB43C"),
    "stockholm": (_northern_lights, "#2B5C94", "#16305E", "#7DF5B8"),
}


def _shield(size):
    return Stencil().shape((SHIELD - 50) * size + 50).image


def _picture(layers):
    picture = Image.new("RGBA", layers[0][1].size)
    for paint, mask in layers:
        picture.paste(paint, mask=mask)
    return picture.resize((SIZE, SIZE), Image.Resampling.BOX)


def logos(_):
    """In colour, and in white for pressing into a cup."""
    for tournament in catalogue.DATA["Tournaments"]:
        emblem, top, bottom, accent_colour = EMBLEMS[tournament["Id"]]
        main, accent = Stencil(), Stencil()
        emblem(main, accent)
        main.enlarged().shape(polygon(4, 3.6, 1.5) + (50, 85))
        accent.enlarged()
        field = Image.composite(*(Image.new("RGBA", main.image.size, colour) for colour in (bottom, top)),
                                Image.linear_gradient("L").resize(main.image.size))
        yield f"ui/tournaments/{tournament['Logo']}", _picture([
            (WHITE, _shield(1)), (field, _shield(.93)), (accent_colour, accent.image), (WHITE, main.image)])
        rim = ImageChops.subtract(_shield(1), _shield(.93))
        yield f"ui/tournaments/{tournament['CupLogo']}", _picture([
            (WHITE, mask) for mask in (rim, accent.image, main.image)])
