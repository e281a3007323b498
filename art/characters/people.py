"""The nine people.  Colours are linear RGB."""
from dataclasses import dataclass, replace

MALE, FEMALE = "man", "woman"

FAIR, LIGHT, SAND, GOLDEN = (.80, .50, .36), (.78, .50, .32), (.68, .38, .24), (.66, .39, .215)
TAN, BROWN, DEEP = (.50, .25, .135), (.27, .118, .058), (.150, .064, .034)

BLACK, DARK, CHESTNUT = (.022, .019, .022), (.055, .027, .014), (.095, .038, .016)
BLOND, GREY, SILVER = (.56, .34, .12), (.30, .30, .31), (.50, .49, .48)


@dataclass(frozen=True)
class Features:
    """How a face differs from the solids it is made of.  Two or three millimetres are already another person."""
    # millimetres
    jaw: float = 2
    chin: float = 1
    chin_out: float = 0
    long: float = 0
    wide: float = 0
    cheekbone: float = 0
    cheek: float = 0
    brow: float = 1.5
    brow_high: float = 0
    nose_long: float = 0
    nose_wide: float = 1
    nose_out: float = 1
    bridge: float = 0
    mouth: float = 1
    gap: float = 0
    # factors
    lips: float = 1
    eye_wide: float = 1
    eye_open: float = 1
    eye_tilt: float = 1
    brow_thick: float = 1.15
    brow_arch: float = 1
    ear: float = 1
    # 0 to 1
    age: float = 0
    stubble: float = 0


def man(**features):
    return Features(**features)


def woman(**features):
    plain = Features(jaw=-3, chin=-2, chin_out=-1, long=-2, wide=-1, cheekbone=1, cheek=1.5, brow=-1.5, brow_high=1.5,
                     nose_long=-1.5, nose_wide=-1.5, nose_out=-1.5, bridge=-.5, mouth=-.5, lips=1.25, eye_wide=1.05,
                     eye_open=1.12, eye_tilt=1.6, brow_thick=.8, brow_arch=1.25, ear=.9)
    return replace(plain, **features)


@dataclass(frozen=True)
class Person:
    sex: str
    skin: tuple
    hair: tuple
    hairstyle: str
    eyes: tuple
    features: Features
    top: str                # the clothes of the body template
    bottom: str
    ribbon: tuple = (.84, .84, .83)     # hair tie and headband


PEOPLE = {  # by the name of the body template
    "CaucasianDarkHaired": Person(
        MALE, SAND, DARK, "combed", (.10, .045, .015),
        man(jaw=3, chin=2, cheekbone=1, brow_thick=1.25),
        "Shirt_2_Man_White", "Shorts_Man_White"),
    "AfroAmerican": Person(
        MALE, DEEP, BLACK, "crop", (.045, .020, .010),
        man(jaw=-1, chin=-1, long=2, cheekbone=3, cheek=-2, nose_wide=3.2, nose_out=-1, bridge=-2, lips=1.55, mouth=2,
            ear=.88, brow_arch=1.2),
        "Shirt_2_Man_White", "Shorts_Man_White"),
    "CaucasianBlonde": Person(
        MALE, FAIR, BLOND, "parting", (.05, .17, .36),
        man(jaw=-1, chin=0, long=4, wide=-2, nose_long=2, nose_wide=-.8, nose_out=2, bridge=1, lips=.85,
            brow_thick=.95, brow_arch=.7, ear=1.1),
        "Shirt_Man_White", "Shorts_Man_White"),
    "Asian": Person(
        MALE, GOLDEN, BLACK, "fringe", (.040, .020, .010),
        man(jaw=1, chin=0, long=-1, wide=1.5, cheekbone=2.5, cheek=.5, brow=0, nose_long=-.5, nose_out=-1, bridge=-2,
            lips=1.1, gap=.6, eye_wide=1.03, eye_open=.84, eye_tilt=1.9, brow_thick=1.3, brow_arch=.65),
        "Shirt_Man_White", "Shorts_Man_White"),
    "WomanAfroAmerican": Person(
        FEMALE, BROWN, BLACK, "braids", (.05, .024, .010),
        woman(jaw=-1, cheekbone=3, cheek=0, long=0, nose_wide=.8, bridge=-1.5, lips=1.65, mouth=1.5, eye_tilt=3.2,
              eye_open=1.05, brow_arch=1.1),
        "Women_Polo", "Women_Skirt_White_2", ribbon=(.86, .42, .03)),
    "WomenCaucasian": Person(
        FEMALE, SAND, CHESTNUT, "ponytail", (.06, .11, .045),
        woman(jaw=-4, cheekbone=2, lips=1.35, eye_open=1.16, eye_wide=1.1, brow_thick=1.0),
        "Women_Shirt_Colored", "Women_Skirt_White_1"),
    "WomanAsina": Person(
        FEMALE, LIGHT, BLACK, "bun", (.045, .022, .010),
        woman(jaw=-3.5, chin=-3, long=-3, wide=.5, cheekbone=2, cheek=2.5, brow=-2.5, nose_long=-2, nose_wide=-1,
              nose_out=-2.5, bridge=-2, lips=1.3, mouth=-1.5, gap=.6, eye_wide=1.08, eye_open=.96, eye_tilt=2.4,
              brow_thick=.85, brow_arch=.9),
        "Women_Polo", "Women_Skirt_White_2"),
    "CoachMan": Person(
        MALE, FAIR, GREY, "grey_short", (.07, .16, .24),
        man(jaw=4, chin=2, nose_long=2.5, nose_wide=1.5, nose_out=2, bridge=1.5, brow=3, brow_thick=1.4, brow_arch=.6,
            eye_open=.88, lips=.8, age=1, stubble=.8, ear=1.15),
        "Jacket_Coach_Man", "Pants_Coach_Man"),
    "CoachWoman": Person(
        FEMALE, SAND, SILVER, "grey_long", (.08, .05, .02),
        woman(jaw=-1, long=0, cheekbone=2.5, cheek=-1, nose_long=.8, nose_out=.8, bridge=.5, eye_open=.98, lips=.95,
              age=.35, brow_thick=.85),
        "Jacket_Coach_Woman", "Pants_Coach_Woman"),
}
