"""Draws the pictograms of the six gameplay actions into assets/ui/icons/actions.

A shape is a function that gives a point's distance from it, negative inside. The outline of all shapes of a picture
is traced into one even-odd path on the icons' grid of 24.
"""

from pathlib import Path

FOLDER = Path(__file__).resolve().parent.parent / "assets" / "ui" / "icons" / "actions"
SIZE = 24
CELL = 0.1
TOLERANCE = 0.015


def distance_to_segment(p, a, b):
    along = min(max(((p - a) / (b - a)).real, 0), 1) if a != b else 0
    return abs(p - a - (b - a) * along)


def stroke(width, *points):
    points = [complex(*point) for point in points]
    return lambda p: min(distance_to_segment(p, a, b) for a, b in zip(points, points[1:])) - width / 2


def disc(x, y, radius):
    return lambda p: abs(p - complex(x, y)) - radius


def racket(hand, head):
    """Held at `hand`, with the middle of its strings at `head`."""
    axis = complex(*head) - complex(*hand)
    axis /= abs(axis)
    throat = complex(*head) - axis * 2.6
    handle = stroke(1.3, hand, (throat.real, throat.imag))

    def frame(p):
        local = (p - complex(*head)) / axis
        return abs(distance_to_segment(local, -0.6, 0.6) - 1.95) - 0.55

    return lambda p: min(handle(p), frame(p))


def player(head, neck, hips, *limbs):
    return [disc(*head, 1.85), stroke(3.0, neck, hips)] + [stroke(1.9, *limb) for limb in limbs]


def ball(x, y):
    return disc(x, y, 1.35)


PICTURES = {
    "Runaround Forehand": [
        *player((9, 3.6), (9, 7.6), (9, 11), [(9, 7.3), (12, 9), (14, 8.5)], [(9, 7.3), (6, 8.2), (4.2, 7)],
                [(8.6, 11.4), (6.4, 13.2), (5.6, 16)], [(9.4, 11.4), (11.6, 13), (12, 16)]),
        racket((14, 8.5), (19.3, 5.6)),
        stroke(1.5, (20.5, 14.5), (20, 16.8), (18.4, 18.8), (15.6, 20.1), (12, 20.5), (4, 20.5)),
        stroke(1.5, (5.8, 18.7), (3.6, 20.5), (5.8, 22.3)), ball(16.4, 14.6)],
    "Half Volley": [
        *player((10, 4.2), (9, 8.2), (7.2, 12.6), [(9.4, 8.2), (11.6, 10.6), (13.2, 11.8)],
                [(8.8, 7.8), (5.4, 7.6), (3, 9)], [(7.4, 13), (11, 15), (10.6, 18.6)],
                [(7, 13), (6, 17.6), (2.8, 18.4)]),
        racket((13.2, 11.8), (16.8, 15.6)), ball(21, 18.8), stroke(1.3, (2.6, 21.6), (21.6, 21.6))],
    "Jumping Smash": [
        *player((7.2, 6.4), (8.4, 10.2), (9, 14), [(9, 10), (11.6, 8.8), (12.8, 7.4)],
                [(8.2, 10.2), (5.4, 11.6), (3.4, 10.4)], [(9.4, 14.4), (13, 15), (12.4, 18.2)],
                [(8.8, 14.4), (7.8, 17.6), (4.6, 18.4)]),
        racket((12.8, 7.4), (16.2, 4.2)), ball(20.8, 8), stroke(1.3, (5.5, 21.8), (13.5, 21.8))],
    "Fullstretch Volley": [
        *player((9.6, 6.6), (9.6, 10.8), (7.6, 14.2), [(10.2, 10.8), (14.6, 10)], [(9, 10.4), (5.4, 9.6), (2.8, 10.8)],
                [(8, 14.6), (12.4, 15.6), (13.4, 20)], [(7.2, 14.6), (5, 18), (2.4, 20)]),
        racket((14.6, 10), (19.6, 8.6)), ball(20.6, 3.4),
        stroke(1.2, (17, 15.6), (22, 15.6)), stroke(1.0, (17, 18.2), (22, 18.2)),
        stroke(1.0, (18.1, 15.6), (18.1, 20.5)), stroke(1.0, (20.9, 15.6), (20.9, 20.5))],
    "Quick Recovery": [
        *player((16.6, 4), (15, 8), (13, 13), [(15.4, 8.2), (17.8, 11), (21, 10)], [(14.6, 7.6), (11.2, 7.4), (9.6, 10)],
                [(13.4, 13.4), (17, 16), (16, 21)], [(12.8, 13.4), (11, 17.4), (7, 18.6)]),
        stroke(1.5, (3.6, 6), (7, 6)), stroke(1.5, (2.4, 10), (6, 10)), stroke(1.5, (3.6, 14), (8.4, 14))],
    "Slice": [
        *player((7.4, 4), (7.6, 8), (7.6, 13), [(8, 7.8), (11, 10), (13.4, 11)], [(7.2, 7.6), (4.6, 8.6), (2.4, 7.2)],
                [(8, 13.4), (11, 16.4), (11, 21)], [(7.2, 13.4), (5.6, 17.4), (3, 21)]),
        racket((13.4, 11), (18.8, 12.6)), ball(20.2, 7), stroke(1.4, (14.4, 16.6), (17, 19), (21.4, 19.6)),
        stroke(1.4, (19.8, 17.6), (21.8, 19.6), (19.6, 21.4))],
}


def trace(shapes):
    """The closed outlines, by marching squares."""
    count = round(SIZE / CELL)
    field = {(x, y): min(shape(complex(x, y) * CELL) for shape in shapes)
             for x in range(count + 1) for y in range(count + 1)}

    def crossing(edge):
        inner, outer = edge
        share = field[inner] / (field[inner] - field[outer])
        return (complex(*inner) * (1 - share) + complex(*outer) * share) * CELL

    following = {}
    for x in range(count):
        for y in range(count):
            corners = [(x, y), (x + 1, y), (x + 1, y + 1), (x, y + 1), (x, y)]
            sides = list(zip(corners, corners[1:]))
            leaving = [(a, b) for a, b in sides if field[a] < 0 <= field[b]]
            entering = [(b, a) for a, b in sides if field[b] < 0 <= field[a]]
            following.update(zip(leaving, entering))

    while following:
        edge, outline = next(iter(following)), []
        while edge in following:
            outline.append(crossing(edge))
            edge = following.pop(edge)
        yield outline


def simplify(points):
    if len(points) < 3:
        return points
    error, index = max((distance_to_segment(p, points[0], points[-1]), i) for i, p in enumerate(points))
    if error < TOLERANCE:
        return [points[0], points[-1]]
    return simplify(points[:index + 1])[:-1] + simplify(points[index:])


def main():
    for name, shapes in PICTURES.items():
        path = "".join("M" + "L".join(f"{p.real:.2f} {p.imag:.2f}" for p in simplify(outline)) + "Z"
                       for outline in trace(shapes))
        (FOLDER / f"{name}.svg").write_text(
            f'<svg xmlns="http://www.w3.org/2000/svg" width="{SIZE}" height="{SIZE}" viewBox="0 0 {SIZE} {SIZE}">'
            f'<path fill="#fff" fill-rule="evenodd" d="{path}"/></svg>\n')


if __name__ == "__main__":
    main()
