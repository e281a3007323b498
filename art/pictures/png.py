"""Stores pictures as small PNG files with a palette."""
from pathlib import Path

import numpy as np
from PIL import Image, ImageFilter

ASSETS = Path(__file__).resolve().parents[2] / "assets"
SEEN_COLOURS, HIDDEN_COLOURS = 240, 16


def save(picture, name):
    """`name` is the sprite's: a path below assets, without its ending."""
    seen = picture.quantize(SEEN_COLOURS, Image.Quantize.LIBIMAGEQUANT)
    hidden = _spread(picture).quantize(HIDDEN_COLOURS, dither=Image.Dither.NONE)
    palette = np.zeros((256, 4), np.uint8)
    colours = np.reshape(seen.getpalette("RGBA"), (-1, 4))[:SEEN_COLOURS]
    palette[:len(colours)] = colours
    colours = np.reshape(hidden.getpalette(), (-1, 3))[:HIDDEN_COLOURS]
    palette[SEEN_COLOURS:SEEN_COLOURS + len(colours), :3] = colours

    seen = _nearest(np.asarray(picture), palette[:SEEN_COLOURS])
    result = Image.fromarray(np.where(palette[seen, 3] > 0, seen, np.asarray(hidden) + SEEN_COLOURS).astype(np.uint8))
    result.putpalette(palette.tobytes(), "RGBA")
    path = ASSETS / f"{name}.png"
    path.parent.mkdir(parents=True, exist_ok=True)
    result.save(path, optimize=True)


def _nearest(pixels, palette):
    """The quantizer's own choice is dithered, which costs bytes and punches holes into dark cloth."""
    def as_seen(colours):
        cover = colours[:, 3:].astype(np.float32)
        return np.hstack([colours[:, :3] * cover / 255, cover * 2])

    wanted, offered = as_seen(pixels.reshape(-1, 4)), as_seen(palette)
    return ((offered ** 2).sum(axis=1) - 2 * wanted @ offered.T).argmin(axis=1).reshape(pixels.shape[:2])


def _spread(picture):
    """The colours carried out past the outline. Filtering mixes them in, and black would draw a rim."""
    blurred = np.asarray(Image.merge("RGBA", [band.filter(ImageFilter.BoxBlur(4))
                                              for band in picture.convert("RGBa").split()]), float)
    colours, cover = blurred[..., :3], blurred[..., 3:]
    mean = colours.sum((0, 1)) / cover.sum() if cover.any() else np.ones(3)
    spread = np.where(cover > 8, colours / np.maximum(cover, 1), mean)
    return Image.fromarray((spread.clip(0, 1) * 255).astype(np.uint8))
