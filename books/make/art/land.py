"""The parts of the landscapes: sky, hills, trees and lamps. The drawings are as wide as the widest screen."""
import math

from brush import *

WIDE, HIGH = 1364, 768
LEFT = -170  # the x coordinate of the left edge; the 1024 points from x = 0 are visible on all screens

# The width of a border that is drawn and then cut off, because blurred shapes become transparent at the edge
# of an image.
EDGE = 90


def scene():
    return Picture(WIDE + 2 * EDGE, HIGH + 2 * EDGE, (LEFT - EDGE, -EDGE))


def sky(p, top=NIGHT, middle=DUSK, low=LILAC, horizon=PEACH, at=0.78, stars=90, seed=1, height=HIGH):
    p.add(
        '<rect x="%g" y="%g" width="%g" height="%g" fill="%s"/>'
        % (LEFT - EDGE, -EDGE, WIDE + 2 * EDGE, EDGE + 1, top)
    )
    p.add(
        '<rect x="%g" y="0" width="%g" height="%g" fill="%s"/>'
        % (
            LEFT - EDGE,
            WIDE + 2 * EDGE,
            height + EDGE,
            p.down(
                (top, 0), (middle, at * 0.5), (low, at * 0.86), (mix(low, horizon, 0.75), at), (horizon, 1)
            ),
        )
    )
    r = dice(seed)
    for _ in range(stars):
        x, y = r.uniform(LEFT, LEFT + WIDE), r.uniform(0, height * at * 0.8) * r.uniform(0.4, 1)
        size = r.choice((1, 1, 1.4, 1.4, 2, 2.6))
        p.fill(oval(x, y, size), CREAM, r.uniform(0.35, 0.95))
        if size > 2.5 and r.random() < 0.6:
            sparkle(p, x, y, r.uniform(6, 10), 0.8)


def sparkle(p, x, y, r, opacity=1, colour=CREAM):
    k = r * 0.16
    p.fill(
        "M%g %gQ%g %g %g %gQ%g %g %g %gQ%g %g %g %gQ%g %g %g %gZ"
        % (
            x,
            y - r,
            x + k,
            y - k,
            x + r,
            y,
            x + k,
            y + k,
            x,
            y + r,
            x - k,
            y + k,
            x - r,
            y,
            x - k,
            y - k,
            x,
            y - r,
        ),
        colour,
        opacity,
    )


def cloud(p, x, y, size, colour=CREAM, opacity=0.2, blur=0):
    """Draws a cloud that consists of several ellipses."""
    for dx, dy, q in (
        (-1.5, 0, 0.5),
        (-0.8, -0.28, 0.75),
        (0.1, -0.45, 0.95),
        (1.0, -0.15, 0.7),
        (1.65, 0.05, 0.45),
    ):
        p.fill(oval(x + dx * size, y + dy * size, q * size * 1.1, q * size * 0.62), colour, opacity, blur)


def cloud_form(p, size, colour="#cfc6ee"):
    """Draws a three-dimensional cloud. Its centre is at (0, 0)."""
    s = size
    path = smooth(
        [
            (-1.9 * s, 0.28 * s),
            (-2.05 * s, -0.1 * s),
            (-1.5 * s, -0.4 * s),
            (-1.1 * s, -0.42 * s),
            (-0.75 * s, -0.85 * s),
            (-0.1 * s, -0.95 * s),
            (0.45 * s, -0.6 * s),
            (0.8 * s, -0.72 * s),
            (1.35 * s, -0.5 * s),
            (1.5 * s, -0.12 * s),
            (2.0 * s, 0.0 * s),
            (2.0 * s, 0.32 * s),
            (1.3 * s, 0.42 * s),
            (0, 0.44 * s),
            (-1.3 * s, 0.42 * s),
        ],
        tension=0.6,
    )
    p.form(
        path,
        colour,
        light="#fbf6ff",
        dark=mix(colour, DUSK, 0.6),
        soft=s * 0.2,
        lift=(-s * 0.1, -s * 0.16),
        strength=0.8,
    )


def hill(p, points, colour, light=None, soft=26, lift=(-4, -16), strength=0.55, bottom=HIGH + 400):
    """Draws a hill whose upper edge runs through the points, from left to right. The edge is lit by the
    Moon.
    """
    pts = [(LEFT - 600, points[0][1])] + list(points) + [(LEFT + WIDE + 600, points[-1][1])]
    path = smooth(pts, closed=False, tension=0.75) + "L%g %gL%g %gZ" % (
        LEFT + WIDE + 600,
        bottom,
        LEFT - 600,
        bottom,
    )
    p.form(
        path,
        colour,
        light=light or mix(colour, MINT, 0.55),
        dark=mix(colour, NIGHT, 0.5),
        soft=soft,
        lift=(-lift[0], -lift[1]),
        strength=strength,
    )
    return path


def ground(points, x):
    """Returns the height of a hill at the position x. It is used to place items on the hill."""
    for (x1, y1), (x2, y2) in zip(points, points[1:]):
        if x1 <= x <= x2:
            t = (x - x1) / (x2 - x1)
            t = t * t * (3 - 2 * t)
            return y1 + (y2 - y1) * t
    return points[0][1] if x < points[0][0] else points[-1][1]


def tuft(p, x, y, size, colour, seed=0):
    r = dice(seed)
    blades = [p.down((mix(colour, MINT, 0.12 * k), 0), (colour, 0.5), (colour, 1, 0)) for k in range(3)]
    for i in range(5):
        a = (i - 2) * 0.26 + r.uniform(-0.08, 0.08)
        n = size * r.uniform(0.7, 1.1)
        w = size * 0.1
        tx, ty = x + math.sin(a) * n + (i - 2) * size * 0.08, y - math.cos(a) * n
        bx = x + (i - 2) * size * 0.13
        p.fill(
            "M%.1f %.1fQ%.1f %.1f %.1f %.1fQ%.1f %.1f %.1f %.1fZ"
            % (
                bx - w,
                y + 3,
                bx - w * 0.6 + math.sin(a) * n * 0.3,
                y - n * 0.5,
                tx,
                ty,
                bx + w * 1.2 + math.sin(a) * n * 0.3,
                y - n * 0.5,
                bx + w,
                y + 3,
            ),
            blades[i % 3],
        )


def meadow(p, points, colour, seed, count=46, size=(14, 30), lift=4):
    r = dice(seed)
    for i in range(count):
        x = r.uniform(LEFT, LEFT + WIDE)
        tuft(p, x, ground(points, x) + lift + r.uniform(0, 4), r.uniform(*size), colour, seed * 100 + i)


def flower(p, x, y, size, colour=ROSE):
    p.line("M%g %gQ%g %g %g %g" % (x, y, x - 2, y - size, x, y - size * 1.8), FERN, size * 0.16)
    for i in range(5):
        a = math.radians(i * 72 - 90)
        p.fill(
            oval(x + math.cos(a) * size * 0.32, y - size * 1.8 + math.sin(a) * size * 0.32, size * 0.26),
            colour,
        )
    p.fill(oval(x, y - size * 1.8, size * 0.19), HONEY)


def mushroom(p, x, y, size, cap=CORAL):
    s = size
    p.form(
        smooth(
            [
                (x - s * 0.2, y - s * 0.55),
                (x + s * 0.2, y - s * 0.55),
                (x + s * 0.26, y),
                (x, y + s * 0.06),
                (x - s * 0.26, y),
            ]
        ),
        CREAM,
        dark="#b98a92",
        soft=s * 0.08,
        lift=(-s * 0.05, -s * 0.05),
    )
    path = smooth(
        [
            (x - s * 0.62, y - s * 0.46),
            (x - s * 0.46, y - s * 0.86),
            (x, y - s * 1.06),
            (x + s * 0.46, y - s * 0.86),
            (x + s * 0.62, y - s * 0.46),
            (x, y - s * 0.36),
        ]
    )
    p.form(path, cap, soft=s * 0.1, lift=(-s * 0.06, -s * 0.08))
    for dx, dy, q in ((-0.28, -0.66, 0.09), (0.06, -0.84, 0.11), (0.3, -0.6, 0.08), (0.0, -0.54, 0.05)):
        p.fill(oval(x + dx * s, y + dy * s, q * s, q * s * 0.85), CREAM, 0.9)


def pine(p, x, y, size, colour):
    p.form(capsule_up(x, y, size * 0.09, size * 0.25), mix(BARK, NIGHT, 0.4), soft=2, lift=(-2, -1))
    for i in range(3):
        top, w, b = y - size * (1.3 - i * 0.3), size * (0.26 + i * 0.1), y - size * (0.78 - i * 0.3)
        p.form(
            smooth(
                [
                    (x, top - size * 0.05, 0.25),
                    (x + w * 0.55, (top + b) / 2),
                    (x + w, b),
                    (x, b + size * 0.07),
                    (x - w, b),
                    (x - w * 0.55, (top + b) / 2),
                ]
            ),
            mix(colour, NIGHT, 0.12 * (i == 0)),
            light=mix(colour, MINT, 0.5),
            soft=size * 0.05,
            lift=(-size * 0.03, -size * 0.03),
            strength=0.6,
        )


def capsule_up(x, y, r, height):
    return "M%g %gL%g %gL%g %gL%g %gZ" % (
        x - r,
        y,
        x - r * 0.8,
        y - height,
        x + r * 0.8,
        y - height,
        x + r,
        y,
    )


def leafy(p, x, y, size, colour, seed=1, trunk=BARK):
    """Draws a tree with a round crown and a short trunk."""
    p.form(
        smooth(
            [
                (x - size * 0.1, y - size * 0.6),
                (x + size * 0.1, y - size * 0.6),
                (x + size * 0.11, y - size * 0.15),
                (x + size * 0.2, y + 4),
                (x - size * 0.2, y + 4),
                (x - size * 0.11, y - size * 0.15),
            ],
            tension=0.4,
        ),
        mix(trunk, NIGHT, 0.35),
        soft=size * 0.03,
        lift=(-size * 0.02, 0),
    )
    r = dice(seed)
    for dx, dy, q in (
        (-0.32, -0.68, 0.3),
        (0.34, -0.7, 0.29),
        (0, -0.62, 0.32),
        (-0.16, -0.98, 0.31),
        (0.2, -1.0, 0.28),
    ):
        crown(p, x + dx * size, y + dy * size, q * size, mix(colour, NIGHT, r.uniform(0, 0.12)), r)


def crown(p, x, y, r, colour, rnd):
    pts = []
    for i in range(9):
        a = i * math.tau / 9
        q = r * (1 + rnd.uniform(-0.07, 0.07))
        pts.append((x + q * math.cos(a), y + q * 0.92 * math.sin(a)))
    p.form(
        smooth(pts),
        colour,
        light=mix(colour, MINT, 0.6),
        dark=mix(colour, NIGHT, 0.55),
        soft=r * 0.2,
        lift=(-r * 0.1, -r * 0.14),
        strength=0.7,
    )


def lamp(p, x, y, size, hang=0):
    """Draws a small lantern with a warm light."""
    p.glow(x, y, size * 5, HONEY, 0.75)
    if hang:
        p.line("M%g %gL%g %g" % (x, y - size * 0.9 - hang, x, y - size * 0.9), COCOA, size * 0.1)
    p.line(
        "M%g %gA%g %g 0 0 1 %g %g"
        % (x - size * 0.35, y - size * 0.62, size * 0.36, size * 0.36, x + size * 0.35, y - size * 0.62),
        COCOA,
        size * 0.1,
    )
    body = smooth(
        [
            (x - size * 0.36, y - size * 0.5),
            (x + size * 0.36, y - size * 0.5),
            (x + size * 0.44, y + size * 0.1),
            (x + size * 0.34, y + size * 0.55),
            (x - size * 0.34, y + size * 0.55),
            (x - size * 0.44, y + size * 0.1),
        ],
        tension=0.35,
    )
    p.fill(body, p.round(("#fffbe0", 0), (HONEY, 0.6), (AMBER, 1), cy=0.6, r=0.6))
    p.fill(oval(x, y + size * 0.1, size * 0.1, size * 0.2), "#ffffff")
    for dy in (-0.52, 0.56):
        p.form(
            "M%g %gh%gv%gh%gZ"
            % (x - size * 0.44, y + size * dy - size * 0.07, size * 0.88, size * 0.15, -size * 0.88),
            COCOA,
            soft=2,
            lift=(0, -2),
        )


def firefly(p, x=0, y=0, r=5):
    p.glow(x, y, r * 5, "#f6ff9e", 0.9)
    p.fill(oval(x, y, r, r), "#fdffd6")


def reading_ground(p, seed=1, colour=DEEP, top=592):
    """Draws the dark meadow at the lower edge of all pages. The texts appear on it."""
    pts = [
        (LEFT, top + 22),
        (60, top + 4),
        (330, top - 6),
        (620, top + 4),
        (900, top - 8),
        (LEFT + WIDE, top + 16),
    ]
    meadow(p, pts, mix(colour, FERN, 0.35), seed, 60, (12, 26), 6)
    hill(p, pts, colour, light=mix(colour, MINT, 0.42), soft=22, lift=(0, -14), strength=0.6)
    r = dice(seed + 9)
    for _ in range(26):
        x = r.choice((r.uniform(LEFT, 90), r.uniform(934, LEFT + WIDE)))
        y = r.uniform(top + 40, HIGH + 10)
        tuft(p, x, y, r.uniform(14, 26), mix(colour, FERN, 0.35), r.randint(0, 999))
    return pts
