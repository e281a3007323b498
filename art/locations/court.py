"""Lines and net. Both are thinner than a pixel from the match camera, so they are wide strips on which the game's
shaders work out how much of each pixel is covered."""
import numpy as np

from shape import Shape

BASELINE, SERVICE_LINE, SINGLES_LINE, DOUBLES_LINE = 11.89, 6.40, 4.115, 5.485
NET_POST = 6.40
NET_BAND = 0.065


def line_rectangles(width=0.06, baseline_width=0.10):
    """(x0, y0, x1, y1) of every line; its outer edge is the true measure."""
    lines = [(-width / 2, -SERVICE_LINE, width / 2, SERVICE_LINE)]
    for side in (-1, 1):
        lines += [(side * (x - width), -BASELINE, side * x, BASELINE) for x in (SINGLES_LINE, DOUBLES_LINE)]
        lines += [(-DOUBLES_LINE, side * (BASELINE - baseline_width), DOUBLES_LINE, side * BASELINE),
                  (-SINGLES_LINE, side * (SERVICE_LINE - width), SINGLES_LINE, side * SERVICE_LINE),
                  (-width / 2, side * (BASELINE - 0.25), width / 2, side * BASELINE)]
    return [(min(x0, x1), min(y0, y1), max(x0, x1), max(y0, y1)) for x0, y0, x1, y1 in lines]


def lines(color, margin=0.4):
    """The texture coordinates are -1 and 1 at the edges of the paint."""
    shape = Shape()
    for x0, y0, x1, y1 in line_rectangles():
        corners = [(x0 - margin, y0 - margin), (x1 + margin, y0 - margin), (x1 + margin, y1 + margin),
                   (x0 - margin, y1 + margin)]
        shape.polygon([(x, y, 0.002) for x, y in corners], color,
                      uvs=[((2 * x - x0 - x1) / (x1 - x0), (2 * y - y0 - y1) / (y1 - y0)) for x, y in corners])
    return shape


def net_height(x):
    return 0.914 + 0.156 * (abs(x) / NET_POST) ** 1.25


def net_strip(top, bottom=None):
    """Between two distances below the net's top edge, or down to the ground. The texture coordinates are metres: along
    the net, and down from that edge."""
    shape, xs = Shape(), np.linspace(-NET_POST, NET_POST, 25)
    for left, right in zip(xs, xs[1:]):
        uvs = [(left, bottom or net_height(left)), (right, bottom or net_height(right)), (right, top), (left, top)]
        shape.polygon([(x, 0, net_height(x) - down) for x, down in uvs], uvs=uvs)
    return shape


def net():
    return net_strip(top=-0.08)


def net_band():
    return net_strip(top=0, bottom=NET_BAND)


def net_cords():
    return net_strip(top=NET_BAND)


def net_posts(shape, theme):
    for x in (-NET_POST, NET_POST):
        shape.rod((x, 0, 0), (x, 0, 1.09), 0.045, theme.wall, sides=10, cap=False)
        shape.ball((x, 0, 1.09), 0.05, theme.trim, 10, 3, low=0)
