"""Shorts, trousers and skirts."""
from dataclasses import dataclass

from cage import Cage, blend
from figure import EVEN, FLANKS, HIP, SEAT, STRIPED, WAIST, Section, section_at, torso_ring, torso_weights
from maths import SIDES, mix, smooth, unit

CROTCH = (0, .012, .838)
OUTSIDE_OF_LEG = (3, 4)
SKIRT_POINTS = 48


@dataclass(frozen=True)
class TrousersCut:
    hem: float
    ease: float
    folds: float

    @property
    def is_long(self):
        return self.hem < .3


@dataclass(frozen=True)
class SkirtCut:
    waist: float
    hem: float
    flare: float
    pleat: float


def trousers(figure, cut):
    hem, ease = cut.hem, cut.ease
    # A man's top always hangs over the waistband; a woman's may end at the waist.
    waist = [(1.045, .006), (.985, -.003)] if figure.is_woman else [(.985, -.014)]
    if cut.is_long:
        leg = [(.800, 0), (.725, .002), (.640, .003), (.550, .005), (.495, .006), (.440, .007), (.340, .004),
               (.240, .010), (.160, .015), (hem + .030, .019), (hem, .019), (hem + .020, .010)]
    else:
        leg = [(.800, 0), (.745, .005), (hem + .019, .0125), (hem, .013), (hem + .012, .002)]

    def region(row, cell):
        if cut.is_long:
            return "stripe" if cell in OUTSIDE_OF_LEG else ""
        return "hem" if row >= len(leg) - 2 else ""

    return _breeches(figure, waist + [(.935, -.002), (.900, .003)], [(z, ease + more) for z, more in leg], region,
                     STRIPED if cut.is_long else EVEN)


def undershorts(figure):
    seat = [(figure.torso[row].z, grow) for row, grow in ((WAIST, -.003), (HIP, -.003), (SEAT, -.002))]
    return _breeches(figure, seat, [(.800, -.002), (.760, -.001), (.722, .001), (.723, -.006)], lambda *_: "", EVEN)


def _breeches(figure, seat, leg, region, spacing):
    """`seat` and `leg` are rows of (height, distance from the skin)."""
    cage = Cage()
    rings = [cage.ring(torso_ring(section_at(figure.torso, z), grow), torso_weights) for z, grow in seat]
    cage.loft(rings, lambda cell: region(0, OUTSIDE_OF_LEG[0]) if cell in FLANKS else "")
    crotch = cage.add(CROTCH, {"hips": 1.0})
    for side in SIDES:
        last = [rings[-1][k * side] for k in range(9)] + [crotch]
        for row, (z, grow) in enumerate(leg):
            ring = figure.add_leg_ring(cage, z, side, grow, spacing, forward=.006 * (z < .2))   # falls over the shoe
            cage.bridge(last, ring, lambda cell: region(row, cell))
            last = ring
    return cage


def skirt(figure, cut):
    """Flared and pleated; it goes with the thighs, and swings on them in six panels."""
    #       height, distance from the skin, share of the pleats, region above it
    plan = [(cut.waist - .004, -.002, 0, None), (cut.waist, .0085, 0, "waistband"),
            (cut.waist - .030, .0105, 0, "waistband"), (.955, .012, .12, "")]
    plan += [(mix(.955, cut.hem, u), mix(.012, cut.flare, u ** .85), u, "") for u in (.22, .46, .70, .90)]
    plan += [(cut.hem, cut.flare + .002, 1, "hem")]     # without a lip: from afar only that would be seen of the inside
    cage, last = Cage(), None
    for z, grow, pleats, region in plan:
        body = section_at(figure.torso, z)
        ring = []
        for k, point in enumerate(torso_ring(Section(z, body.width, body.front, body.back), grow, SKIRT_POINTS)):
            crest = k % 3 == 0
            point = point + unit((point[0], point[1], 0)) * cut.pleat * pleats * (1 if crest else -.5)
            point[1] += cut.flare * pleats * .4 * smooth(0, -.16, point[1])     # closer in front, where a knee lifts it
            ring.append(cage.add(point, _skirt_weights(point)))
            cage.shades[ring[-1]] = 1 if crest else 1 - 14 * cut.pleat * pleats
        if last:
            cage.bridge(last, ring, region)
        last = ring
    return cage


def _skirt_weights(point):
    x, y, z = point
    if z >= 1.0:
        return torso_weights(point)
    legs = smooth(.99, .80, z) * mix(.97, .72, smooth(-.03, .09, y))    # the front is lifted, the back only pushed
    left = smooth(-.08, .08, x)
    aside, panel = smooth(.08, .20, abs(x)), "skirt_back" if y > 0 else "skirt_front"
    aside = max(aside, smooth(.07, 0, abs(y)))
    shares = [(name + side, legs * of_side * share) for side, of_side in ((".L", left), (".R", 1 - left))
              for name, share in ((panel, 1 - aside), ("skirt_side", aside))]
    return blend(("hips", 1 - legs), *shares)
