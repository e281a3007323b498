"""Cups and plates: one metre high, standing on the origin, facing +z."""
from dataclasses import dataclass

import numpy as np

from glb_file import GlbFile
from png import ASSETS
from solids import arc, ball, lathe, metal, placed, polygon, rounded, sheet, slab, tube

GOLD, SILVER, BRONZE = "FFCB3D", "DCE5F2", "E39659"
PLINTH_RADIUS, PLINTH_HEIGHT = .21, .19
PLATE_RADIUS, PLATE_FIELD, PLATE_BACK, PLATE_LEAN = .39, .27, -.02, 8
CANVAS_GAP = .002


@dataclass(frozen=True)
class Design:
    bowl: tuple         # (radius, height) from the stem to the lip
    handle: tuple       # the right one
    logo: tuple         # the heights between which the logo stands
    plinth: str
    has_lid: bool = False
    flutes: int = 0     # of the plate's rim
    beads: int = 0


DESIGNS = {
    "Quick": Design(((.04, .42), (.17, .48), (.235, .64), (.25, .86), (.27, .96)),
                    ((.24, .87), (.36, .93), (.42, .82), (.35, .66), (.19, .57)), (.62, .88), "2A4680"),
    "City": Design(((.04, .37), (.11, .42), (.185, .58), (.19, .80), (.17, .90), (.235, .985)),
                   ((.18, .86), (.30, .99), (.37, .88), (.27, .66), (.26, .52), (.13, .48)), (.58, .82), "5A3524",
                   flutes=16),
    "Grand": Design(((.04, .37), (.19, .42), (.255, .55), (.24, .70), (.25, .79)),
                    ((.235, .72), (.30, .84), (.41, .82), (.41, .66), (.30, .56), (.33, .47), (.20, .47)), (.515, .755),
                    "17543A", has_lid=True, beads=36),
}


def _ring(radius, height, thickness, colour):
    return lathe(arc((radius, height), thickness, -180, 180, 8), colour)


def _plinth(design, colour):
    r, h = PLINTH_RADIUS, PLINTH_HEIGHT
    block = lathe([(0, 0), *[(r + .025, 0)] * 2, *[(r + .025, .02)] * 2, *[(r, .03)] * 2, *[(r, h)] * 2, (0, h)], design.plinth)
    return block + metal(_ring(r - .004, h, .011, colour) + _ring(r + .004, .028, .008, colour))


def cup(design, colour):
    bowl = rounded(design.bowl)
    (stem_radius, stem_top), (lip_radius, lip) = bowl[0], bowl[-1]
    knot = (PLINTH_HEIGHT + 2 * stem_top) / 3
    parts = lathe(rounded([(.16, PLINTH_HEIGHT), (.16, .225), (.05, .245), (.032, knot), (stem_radius, stem_top + .01)]), colour)
    parts += _ring(.045, knot, .02, colour) + lathe(bowl, colour) + _ring(lip_radius, lip, .014, colour)
    if design.has_lid:
        parts += lathe(rounded([(lip_radius, lip), (.19, lip + .06), (.04, lip + .085), (.018, lip + .13)]), colour)
        parts += placed(ball(.048, colour), (0, .952, 0))
    else:
        parts += lathe([(radius - .008, height) for radius, height in bowl[:3:-1]] + [(0, bowl[4][1])], colour)
    handle = tube(rounded(design.handle), .019, colour)
    return metal(parts + handle + placed(handle, yaw=180)) + _plinth(design, colour)


def _on_stand(solids):
    """From lying flat round the origin to leaning on the plinth."""
    return placed(solids, (0, 1 - PLATE_RADIUS - .015, 0), pitch=90 - PLATE_LEAN)


def plate(design, colour):
    r, field = PLATE_RADIUS, PLATE_FIELD
    dish = lathe([(0, PLATE_BACK), (field, PLATE_BACK), (r, .025)], colour)
    dish += lathe([(r, .035), (r - .04, .043), (field + .04, .034)], colour, 96, design.flutes)
    dish += lathe([(field + .055, .034), (field + .02, .026), *[(field, 0)] * 2, (0, 0)], colour)
    dish += _ring(field + .04, .036, .009, colour)
    dish += _plate_rim(design, colour) + _plate_back(colour)
    for x, z in polygon(design.beads, r - .042) if design.beads else []:
        dish += placed(lathe([(.015, 0), (.011, .01), (0, .015)], colour, 8), (x, .04, z))
    claw = tube(rounded([(-.10, PLINTH_HEIGHT), (-.08, .42), (-.04, .42), (-.01, .21), (.12, .21), (.12, .28)], 1), .012, colour)
    claws = [solid for x in (-.09, .09) for solid in placed(claw, (x, 0, 0), yaw=-90)]
    return metal(_on_stand(dish) + claws) + _plinth(design, colour)


def _plate_back(colour):
    """Seen while the plate turns: a star with its rays, inside the ring on which the plate would stand."""
    ray = slab([(-.004, .14), (.004, .14), (.009, .2), (-.009, .2)], .01, .004, colour)
    rays = [solid for turn in range(0, 360, 15) for solid in placed(ray, roll=turn)]
    star = slab(polygon(5, .12, .055), .022, .026, colour)
    relief = placed(placed(rays + star, roll=180), (0, PLATE_BACK - .006, 0), pitch=90)
    return relief + _ring(PLATE_FIELD, PLATE_BACK, .016, colour) + _ring(.225, PLATE_BACK, .006, colour)


def _plate_rim(design, colour):
    return lathe(arc((PLATE_RADIUS, .03), .014, -180, 180, 8), colour, 96, design.flutes)


def _wrapped(radius_at, low, high, width, steps=12):
    """Rows of points that lie on a turned shape, `width` metres round its front."""
    rows = []
    for height in np.linspace(low, high, steps + 1):
        radius = radius_at(height) + CANVAS_GAP
        turns = np.linspace(-.5, .5, steps + 1) * width / radius
        rows.append(np.column_stack([radius * np.sin(turns), np.full(steps + 1, height), radius * np.cos(turns)]))
    return rows


def _cup_canvas(design):
    radii, heights = rounded(design.bowl).T
    low, high = design.logo
    return sheet(_wrapped(lambda height: np.interp(height, heights, radii), low, high, high - low), "FFFFFF", False)


def _plate_canvas():
    half = PLATE_FIELD * .72
    return _on_stand(sheet([[(x, CANVAS_GAP, z) for x in (-half, half)] for z in (half, -half)], "FFFFFF", False))


def _base_canvas():
    return sheet(_wrapped(lambda _: PLINTH_RADIUS, .045, .17, .375), "FFFFFF", False)


def _write(name, solids, logo_canvas):
    file = GlbFile()
    parts = {"Metal": [s for s in solids if s.is_metal], "Plinth": [s for s in solids if not s.is_metal],
             "LogoCanvas": logo_canvas, "BaseCanvas": _base_canvas()}
    for part, members in parts.items():
        starts = np.cumsum([0] + [len(solid.points) for solid in members])
        triangles = np.concatenate([solid.triangles + start for solid, start in zip(members, starts)])
        points, normals, colours = (np.concatenate([getattr(solid, field) for solid in members])
                                    for field in ("points", "normals", "colours"))
        normals[np.linalg.norm(normals, axis=1) < .5] = (0, 1, 0)
        attributes = {"POSITION": file.floats(points, bounded=True), "NORMAL": file.floats(normals),
                      "COLOR_0": file.shares(np.column_stack([colours ** 2.2, np.ones(len(colours))]))}
        if part.endswith("Canvas"):
            shares = np.linspace(0, 1, round(len(points) ** .5))
            attributes["TEXCOORD_0"] = file.floats(np.array([(u, 1 - v) for v in shares for u in shares]))
        primitive = {"attributes": attributes, "indices": file.accessor(triangles.reshape(-1, 1), np.uint16),
                     "material": file.add("materials", name=part)}
        file.roots.append(file.add("nodes", name=part, mesh=file.add("meshes", name=part, primitives=[primitive])))
    file.write(ASSETS / "Trophies" / f"{name}.glb")


def write_models():
    for name, design in DESIGNS.items():
        _write(f"Cup_{name}", cup(design, GOLD), _cup_canvas(design))
        _write(f"Plate_{name}", plate(design, SILVER), _plate_canvas())


def league_cups(studio):
    for name, colour in (("gold", GOLD), ("silver", SILVER), ("bronze", BRONZE)):
        star = placed(metal(slab(polygon(5, .12, .055), .035, .028, colour)), (0, .74, .235), pitch=6)
        yield f"Sprites/League Cups/cup_{name}", studio.fitted(placed(cup(DESIGNS["Quick"], colour) + star, pitch=10), (256, 256), .96)
