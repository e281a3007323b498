"""The gamepads' keys, as icons in the style of the others: one white path on a grid of 24."""
import re

import bpy
import numpy as np

from png import ASSETS

FONT = "/usr/share/fonts/opentype/cantarell/Cantarell-ExtraBold.otf"
ICONS = ASSETS / "ui/icons"
SHOULDER = "M4 6L20 6C22 6 23 7 23 9L23 15C23 17 22 18 20 18L4 18C2 18 1 17 1 15L1 9C1 7 2 6 4 6Z"
TRIGGER = "M10 3L14 3C19 3 22 6 22 11L22 18C22 20 21 21 19 21L5 21C3 21 2 20 2 18L2 11C2 6 5 3 10 3Z"
PRESS = "M7.5 0.8L16.5 0.8L12 5Z"
ARROWS = {"left": "M15 7.5L15 16.5L7 12Z", "right": "M9 7.5L9 16.5L17 12Z"}
MINUS = "M7 10.7L17 10.7L17 13.3L7 13.3Z"
PLUS = "M7 10.7L10.7 10.7L10.7 7L13.3 7L13.3 10.7L17 10.7L17 13.3L13.3 13.3L13.3 17L10.7 17L10.7 13.3L7 13.3Z"
PANES = "M6.5 7.5L14.5 7.5L14.5 9.3L8.3 9.3L8.3 14L6.5 14ZM9.7 10.7L17.5 10.7L17.5 16.8L9.7 16.8Z"


def _icon(name):
    return re.search(r' d="(.+?)"', (ICONS / f"{name}.svg").read_text())[1]


def _pairs(points):
    return " ".join(f"{x:.2f} {y:.2f}" for x, y in points)


def _disc(radius=10, y=12):
    quarter = np.array([(1, .5523), (.5523, 1), (0, 1)])
    path = f"M{12 + radius} {y}"
    for _ in range(4):
        path += "C" + _pairs(quarter * radius + (12, y))
        quarter = quarter[:, ::-1] * (-1, 1)
    return path + "Z"


def _letters(text, height, y=12):
    """Outlines that cut a hole into whatever they lie on."""
    curve = bpy.data.curves.new("letters", "FONT")
    curve.body, curve.font = text, bpy.data.fonts.load(FONT, check_existing=True)
    thing = bpy.data.objects.new("letters", curve)
    splines = [np.array([(p.handle_left[:2], p.co[:2], p.handle_right[:2]) for p in spline.bezier_points])
               for spline in thing.to_curve(bpy.context.evaluated_depsgraph_get()).splines]
    corners = np.concatenate(splines)[:, 1]
    low, high = corners.min(axis=0), corners.max(axis=0)
    path = ""
    for spline in splines:
        knots = (spline - (low + high) / 2) * height / (high[1] - low[1]) * (1, -1) + (12, y)
        path += "M" + _pairs([knots[0, 1]])
        path += "".join("C" + _pairs([a[2], b[0], b[1]]) for a, b in zip(knots, np.roll(knots, -1, axis=0))) + "Z"
    return path


def _family(faces, shoulders, clicks, start, back):
    keys = dict(zip(("ButtonA", "ButtonB", "ButtonX", "ButtonY"), (_icon(f"pad-{face}") for face in faces.split())))
    keys |= {name: _icon(f"pad-{icon}") for name, icon in
             (("DUp", "up"), ("DDown", "down"), ("DLeft", "left"), ("DRight", "right"), ("DPad", "cross"))}
    shoulders, clicks = shoulders.split(), clicks.split()
    for i, side in enumerate("LR"):
        keys[f"{side}1"] = SHOULDER + _letters(shoulders[i], 7.5)
        keys[f"{side}2"] = TRIGGER + _letters(shoulders[2 + i], 8, 12.8)
        keys[f"{side}3"] = PRESS + _disc(8.5, 14.5) + _letters(clicks[i], 8.5 if len(clicks[i]) == 1 else 6.8, 14.5)
        keys[f"{side}S"] = _disc(11) + _disc(9.5) + _disc(8) + _letters(side, 8.5)
    return keys | {"Start": start, "Back": back}


def write_icons():
    menu, panes, forward, backward = _icon("pad-menu"), _disc() + PANES, _disc() + ARROWS["right"], _disc() + ARROWS["left"]
    families = {
        "XBox": _family("a b x y", "LB RB LT RT", "L R", menu, panes),
        "XBox360": _family("a b x y", "LB RB LT RT", "L R", forward, backward),
        "PS4": _family("south east west north", "L1 R1 L2 R2", "L3 R3", menu, panes),
        "Steam": _family("a b x y", "L1 R1 L2 R2", "L3 R3", forward, backward),
        "Switch": _family("a b x y", "L R ZL ZR", "L R", _disc() + PLUS, _disc() + MINUS),
    }
    for family, keys in families.items():
        folder = ICONS / "pads" / family
        folder.mkdir(parents=True, exist_ok=True)
        for name, path in keys.items():
            (folder / f"{name}.svg").write_text('<svg xmlns="http://www.w3.org/2000/svg" width="24" height="24" '
                                                f'viewBox="0 0 24 24"><path fill="#fff" fill-rule="evenodd" d="{path}"/></svg>\n')
