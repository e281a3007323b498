"""Everything a character can wear or hold: the cuts, the designs on them, and the templates that the game asks for."""
from dataclasses import dataclass

from bottoms import SkirtCut, TrousersCut
from people import FEMALE, MALE
from shoes import ShoeCut
from surface import Paint
from tops import TopCut

WHITE = (.86, .86, .86)     # light can still shape this one
MAIN, SECOND = Paint(WHITE, (1, 0)), Paint(WHITE, (0, 1))   # the wearer chooses these two
CHALK, SAND, STONE = Paint((.84, .84, .82)), Paint((.70, .60, .40)), Paint((.60, .55, .46))
SLATE, COCOA, RUBBER = Paint((.16, .18, .22)), Paint((.20, .085, .04)), Paint((.025, .025, .03))
SKY, NAVY, MIDNIGHT = Paint((.05, .30, .66)), Paint((.015, .05, .20)), Paint((.03, .055, .13))
CORAL, ROSE, CRIMSON = Paint((.85, .16, .09)), Paint((.70, .05, .16)), Paint((.55, .02, .03))
WINE, PLUM, TEAL = Paint((.24, .03, .08)), Paint((.16, .03, .26)), Paint((.01, .30, .28))

T_SHIRT = TopCut("crew", sleeve=.180, ease=.0100, hang=1.0, folds=.0078, hem=.912)
POLO = TopCut("collar", sleeve=.172, ease=.0095, hang=1.0, folds=.0070, hem=.915)
SLEEVELESS = TopCut("crew", sleeve=0, ease=.0085, hang=.95, folds=.0074, hem=.915)
SWEATER = TopCut("v", sleeve=.512, ease=.0150, hang=1.0, folds=.0080, hem=.905, ribbed=True)
JACKET = TopCut("stand", sleeve=.515, ease=.0170, hang=1.0, folds=.0084, hem=.900, ribbed=True)
SHORT_SWEATER = TopCut("v", sleeve=.512, ease=.0130, hang=1.0, folds=.0066, hem=.978, ribbed=True)
FITTED_POLO = TopCut("collar", sleeve=.125, ease=.0070, hang=.86, folds=.0050)
FITTED_TOP = TopCut("crew", sleeve=.112, ease=.0060, hang=.84, folds=.0046)
BODICE = TopCut("scoop", sleeve=0, ease=.0055, hang=.84, folds=.0044)

SHORTS, TROUSERS = TrousersCut(hem=.625, ease=.0095, folds=.0074), TrousersCut(hem=.068, ease=.0110, folds=.0080)
SKIRT, DRESS_SKIRT = SkirtCut(1.045, .676, flare=.072, pleat=.013), SkirtCut(1.065, .676, flare=.074, pleat=.011)

COURT_SHOE = ShoeCut(heel=.0255, ball=.0255, laces=4)
RUNNER = ShoeCut(heel=.0370, ball=.0270, laces=4, panels=((0, .22), (.50, .66)))

#: Where the bare parts begin, under the shortest and the longest sleeve and under shorts; the top without sleeves.
BARE = {
    MALE: dict(arms=.115, hands=.470, legs=.675, sleeveless=SLEEVELESS),
    FEMALE: dict(arms=.070, hands=.470, legs=.745, sleeveless=BODICE),
}


@dataclass(frozen=True)
class Garment:
    """One mesh, which several templates may share; they differ by the colours that the catalogue gives them."""
    model: str
    sex: str
    cuts: tuple
    design: dict
    templates: tuple


def garment(model, sex, cuts, *templates, **design):
    """Regions that `design` does not name take `body`, or else the main colour."""
    return Garment(model, sex, cuts, {"": design.pop("body", MAIN), **design}, templates)


def trimmed(paint, **more):
    """The edges of a top in one paint."""
    return {**dict.fromkeys(("neck", "collar", "button", "zip", "cuff", "rib", "wristband"), paint), **more}


def dress(model, template, accent):
    design = trimmed(SECOND, side=accent, waistband=accent, hem=accent)
    return garment(model, FEMALE, (BODICE, DRESS_SKIRT), template, **design)


SHOE = dict(sole=CHALK, sock=CHALK, lining=SECOND, panel=SECOND)

# Many items are white on white until their wearer picks colours, so those carry one fixed accent to be known by.
GARMENTS = [
    garment("t_shirt", MALE, (T_SHIRT,), "Shirt_Man_Blue", **trimmed(CHALK, side=CHALK)),
    garment("t_shirt_piped", MALE, (T_SHIRT,), "Shirt_Man_White", **trimmed(TEAL, side=TEAL)),
    garment("polo_banded", MALE, (POLO,), "Shirt_2_Man_White", **trimmed(SECOND, band=NAVY, cuff=NAVY, button=NAVY)),
    garment("polo", MALE, (POLO,), "Shirt_2_Man_WhiteOrange", **trimmed(SECOND, band=SECOND)),
    garment("sleeveless", MALE, (SLEEVELESS,), "Shirt_3_Man_White",
            **trimmed(SECOND, side=CRIMSON, neck=CRIMSON, cuff=CRIMSON)),
    garment("sweater", MALE, (SWEATER,), "Sweater_Man_Dark-Green", "Sweater_Man_Grey", "Sweater_Man_White",
            "Sweater_Man_Yellow", **trimmed(SECOND, undershirt=CHALK)),
    garment("sweater_striped", MALE, (SWEATER,), "Sweater_Coach",
            **trimmed(SECOND, undershirt=CHALK, neck=NAVY, stripe=NAVY)),
    garment("trousers", MALE, (TROUSERS,), "Pants_Man_Brown", "Pants_Man_Dark-Grey", "Pants_Man_White",
            "Pants_Man_White-Lined", stripe=SECOND),
    garment("shorts", MALE, (SHORTS,), "Shorts_Man_Gray", "Shorts_Man_White", hem=SECOND),

    garment("fitted_polo", FEMALE, (FITTED_POLO,), "Women_Polo",
            **trimmed(PLUM, side=SECOND, placket=SECOND, wristband=SECOND)),
    garment("fitted_top_yoked", FEMALE, (FITTED_TOP,), "Women_Shirt_Colored",
            **trimmed(SECOND, yoke=SKY, sleeve=SKY, side=SKY)),
    garment("fitted_top", FEMALE, (FITTED_TOP,), "Woman_Shirt_White_1", **trimmed(SECOND, side=SECOND, neck=CORAL)),
    garment("short_sweater", FEMALE, (SHORT_SWEATER,), "Woman Sweater", **trimmed(SECOND, undershirt=CHALK)),
    garment("skirt_sky", FEMALE, (SKIRT,), "Women_Skirt_White_1", waistband=SECOND, hem=SKY),
    garment("skirt_plum", FEMALE, (SKIRT,), "Women_Skirt_White_2", waistband=SECOND, hem=PLUM),
    garment("skirt", FEMALE, (SKIRT,), "Woman Skirt Yellow", "Woman_Skirt_White_3", waistband=SECOND, hem=SECOND),
    dress("dress_cocoa", "Women_Full_dress_brown", COCOA),
    dress("dress_slate", "Women_Full_dress_gray", SLATE),
    dress("dress_sky", "Women_Full_dress_blue", SKY),
    dress("dress_rose", "Women_Full_Dress_2", ROSE),
    dress("dress", "Women_Full_dress_white", SECOND),

    garment("coach_jacket_man", MALE, (JACKET,), "Jacket_Coach_Man", **trimmed(SAND, body=MIDNIGHT, stripe=SAND)),
    garment("coach_trousers_man", MALE, (TROUSERS,), "Pants_Coach_Man", body=MIDNIGHT, stripe=SAND),
    garment("coach_jacket_woman", FEMALE, (JACKET,), "Jacket_Coach_Woman", **trimmed(SAND, body=WINE, stripe=SAND)),
    garment("coach_trousers_woman", FEMALE, (TROUSERS,), "Pants_Coach_Woman", body=STONE),

    garment("court_shoes_man", MALE, (COURT_SHOE,), "Shoes_Man_Court", **SHOE, foxing=SECOND, laces=CHALK),
    garment("runners_man", MALE, (RUNNER,), "Shoes_Man_Runner", **SHOE, laces=SECOND),
    garment("court_shoes_woman", FEMALE, (COURT_SHOE,), "Shoes_Woman_Court", **SHOE, foxing=SECOND, laces=CHALK),
    garment("runners_woman", FEMALE, (RUNNER,), "Shoes_Woman_Runner", **SHOE, laces=SECOND),
]

TEMPLATE_SHOES = {MALE: "Shoes_Man_Court", FEMALE: "Shoes_Woman_Court"}

RACKET_DESIGN = {"": MAIN, "accent": SECOND, "grip": RUBBER, "strings": Paint((.85, .85, .70))}

RACKETS = {  # by skin, from plain to splendid: frame, its colour, accents
    0: ("allround", "2F6FD0", "F4F4EE"), 1: ("classic", "1C9C94", "F4F4EE"), 2: ("power", "D8302F", "23252E"),
    3: ("control", "6A3FB5", "F4F4EE"), 4: ("light", "F2B230", "26324F"), 5: ("wide", "3C9A45", "F4F4EE"),
    6: ("allround", "F2762B", "23252E"), 7: ("control", "F4F4EE", "D8302F"), 8: ("power", "26324F", "5CC8F0"),
    9: ("light", "EE5C94", "F4F4EE"), 10: ("classic", "8A4B24", "F0DDB0"), 11: ("wide", "23252E", "C8E63C"),
    12: ("control", "5CC8F0", "26324F"), 13: ("power", "C8E63C", "23252E"), 14: ("allround", "8C1C3A", "F0DDB0"),
    15: ("light", "7FE0BC", "26324F"), 16: ("wide", "4B2A86", "F2B230"), 17: ("classic", "17543A", "E8C460"),
    18: ("control", "B9C0CA", "2F6FD0"), 19: ("power", "23252E", "F2762B"), 20: ("light", "F4F4EE", "E8C460"),
    21: ("allround", "C27A4A", "23252E"), 22: ("wide", "23252E", "E8C460"), 23: ("power", "E8C460", "F4F4EE"),
    24: ("power", "4A5A6E", "7FE0BC"), 25: ("control", "C04FB0", "F4F4EE"), 26: ("light", "12324A", "5CF0B0"),
    27: ("classic", "F4F4EE", "8C1C3A"), 37: ("allround", "23252E", "D8302F"),
}
