"""The main characters of the books. Each drawing is centred at (0, 0), and the character looks at the
reader.
"""
import math

from brush import *

PAW = "#e3b08c"


def eye(p, x, y, r, look=(0, 0), mood="open", iris=INK):
    """`mood` is open, wide, closed (asleep), happy (an arch) or squeezed."""
    if mood in ("open", "wide"):
        k = 1.18 if mood == "wide" else 1
        if mood == "wide":
            p.fill(oval(x, y, r * 1.35, r * 1.45), "#ffffff")
            r *= 0.85
        p.fill(oval(x + look[0] * r * 0.3, y + look[1] * r * 0.3, r * k * 0.92, r * k), iris)
        p.fill(oval(x + look[0] * r * 0.3 - r * 0.32, y + look[1] * r * 0.3 - r * 0.38, r * 0.34), "#ffffff")
        p.fill(
            oval(x + look[0] * r * 0.3 + r * 0.34, y + look[1] * r * 0.3 + r * 0.36, r * 0.16), "#ffffff", 0.8
        )
    elif mood == "closed":
        p.line(
            "M%g %gQ%g %g %g %g" % (x - r * 1.1, y - r * 0.1, x, y + r * 1.0, x + r * 1.1, y - r * 0.1),
            iris,
            r * 0.42,
        )
    elif mood == "happy":
        p.line(
            "M%g %gQ%g %g %g %g" % (x - r * 1.1, y + r * 0.5, x, y - r * 1.2, x + r * 1.1, y + r * 0.5),
            iris,
            r * 0.42,
        )
    elif mood == "squeezed":
        s = 1 if look[0] >= 0 else -1
        p.line(
            "M%g %gL%g %gL%g %g" % (x - s * r, y - r * 0.8, x + s * r * 0.7, y, x - s * r, y + r * 0.8),
            iris,
            r * 0.42,
        )


def quills(p, cx, cy, rx, ry, count, length, colour, seed, start=-200, end=20, width=1.0):
    """Draws a row of rounded spikes around an ellipse."""
    r = dice(seed)
    for i in range(count):
        a = math.radians(start + (end - start) * (i + 0.5) / count + r.uniform(-2, 2))
        bx, by = cx + rx * math.cos(a), cy + ry * math.sin(a)
        n = length * r.uniform(0.88, 1.12)
        tx, ty = bx + n * math.cos(a), by + n * math.sin(a)
        w = width * (end - start) / count * math.pi / 180 * (rx + ry) / 2 * 0.78
        px, py = -math.sin(a) * w, math.cos(a) * w
        ix, iy = bx - math.cos(a) * length * 0.6, by - math.sin(a) * length * 0.6
        path = "M%.1f %.1fQ%.1f %.1f %.1f %.1fQ%.1f %.1f %.1f %.1fZ" % (
            ix + px,
            iy + py,
            bx + px * 0.9,
            by + py * 0.9,
            tx,
            ty,
            bx - px * 0.9,
            by - py * 0.9,
            ix - px,
            iy - py,
        )
        p.fill(
            path,
            mix(colour, CREAM if math.cos(a + 2.3) > 0 else NIGHT, 0.16 * abs(math.cos(a + 2.3))),
            extra='stroke="%s" stroke-width="3" stroke-linejoin="round"' % mix(colour, NIGHT, 0.12),
        )


def pip(p, mood="open", look=(0, 0), mouth="smile", arms=("down", "down")):
    """Draws Pip, a hedgehog with a coral scarf. The drawing is about 220 points wide and 240 points high."""
    coat = "#8a5440"
    quills(p, 0, -8, 84, 86, 21, 30, mix(coat, NIGHT, 0.38), 3, -212, 32)
    quills(p, 0, -6, 70, 74, 18, 34, mix(coat, NIGHT, 0.14), 5, -210, 30)
    p.form(
        smooth([(0, -92), (58, -70), (84, -10), (74, 52), (0, 78), (-74, 52), (-84, -10), (-58, -70)]),
        coat,
        soft=14,
        lift=(-12, -14),
    )
    quills(p, 0, 0, 52, 56, 13, 30, mix(coat, HONEY, 0.12), 8, -196, 16)
    # feet
    for s in (-1, 1):
        p.form(oval(s * 30, 96, 24, 13, s * 8), PAW, dark="#a8695a", soft=4, lift=(-2, -4))
    # The belly and the face have the same colour.
    skin = "#f7dcba"
    p.form(
        smooth([(0, 4), (46, 22), (58, 62), (36, 94), (0, 100), (-36, 94), (-58, 62), (-46, 22)]),
        skin,
        dark="#c98f7c",
        soft=10,
        lift=(-6, -8),
        strength=0.6,
    )
    for s in (-1, 1):
        p.form(oval(s * 58, -48, 19, 18), mix(coat, CREAM, 0.2), soft=4, lift=(-3, -4))
        p.fill(oval(s * 57, -45, 10, 10), ROSE, 0.8)
    p.form(
        smooth(
            [
                (0, -44),
                (26, -54),
                (56, -34),
                (64, 2),
                (40, 30),
                (0, 38),
                (-40, 30),
                (-64, 2),
                (-56, -34),
                (-26, -54),
            ]
        ),
        skin,
        light="#fff4e0",
        dark="#d79c85",
        soft=9,
        lift=(-5, -7),
        strength=0.6,
    )
    for s in (-1, 1):
        p.fill(oval(s * 44, 10, 13, 9), CORAL, 0.42, blur=4)
        eye(p, s * 27, -11, 10.5, look, mood)
    # snout
    p.form(
        smooth([(0, -6), (17, 4), (14, 19), (0, 24), (-14, 19), (-17, 4)]),
        "#fdeccf",
        dark="#d79c85",
        soft=4,
        lift=(-2, -4),
        strength=0.45,
    )
    p.form(
        smooth([(0, -8), (10, -4), (7, 5), (0, 8), (-7, 5), (-10, -4)]),
        COCOA,
        light="#b98a92",
        soft=2,
        lift=(-2, -3),
    )
    if mouth == "smile":
        p.line("M-9 15Q-4 21 0 15Q4 21 9 15", COCOA, 2.8)
    elif mouth == "open":
        p.fill(smooth([(-9, 15), (0, 13), (9, 15), (7, 25), (0, 29), (-7, 25)]), "#7c2f3d")
        p.fill(oval(0, 25, 5, 3), CORAL)
    elif mouth == "small":
        p.fill(oval(0, 19, 4.4, 5), "#7c2f3d")
    elif mouth == "hic":
        p.fill(oval(0, 21, 8, 10), "#7c2f3d")
        p.fill(oval(0, 27, 5, 4), CORAL)
    # scarf
    p.form(smooth([(-52, 26), (0, 42), (52, 26), (58, 42), (0, 62), (-58, 42)]), CORAL, soft=5, lift=(-3, -5))
    p.form(smooth([(30, 46), (48, 42), (56, 84), (50, 98), (32, 96)]), CORAL, soft=4, lift=(-3, -3))
    p.line("M33 86L54 82", CREAM, 4, 0.85)
    for s, pose in zip((-1, 1), arms):
        arm(p, s, pose)


def capsule(x1, y1, x2, y2, r1, r2):
    """Returns the path of an arm or a leg: a line with round ends, with the radius r1 at the first end and r2
    at the second end.
    """
    a = math.atan2(y2 - y1, x2 - x1)
    nx, ny = -math.sin(a), math.cos(a)
    return "M%.1f %.1fA%g %g 0 0 1 %.1f %.1fL%.1f %.1fA%g %g 0 0 1 %.1f %.1fZ" % (
        x1 + nx * r1,
        y1 + ny * r1,
        r1,
        r1,
        x1 - nx * r1,
        y1 - ny * r1,
        x2 - nx * r2,
        y2 - ny * r2,
        r2,
        r2,
        x2 + nx * r2,
        y2 + ny * r2,
    )


def arm(p, s, pose):
    x, y = {"down": (64, 76), "up": (88, 2), "mouth": (27, 38), "out": (98, 46), "belly": (26, 70)}[pose]
    p.form(capsule(s * 55, 54, s * x, y, 12, 14), PAW, dark="#a8695a", soft=4, lift=(-3, -4))


def moon(p, mood="open", mouth="smile", look=(0, 0), tint=MOON, cap=True, r=120, halo=True):
    """Draws the Moon with a face and a nightcap. `mouth` is smile, hic, puffed, laugh, sleep or oh."""
    if halo:
        p.glow(0, 0, r * 2.1, MOON, 0.5)
    p.form(
        oval(0, 0, r),
        tint,
        light="#fffbe9",
        dark=mix(tint, AMBER, 0.75),
        soft=r * 0.2,
        lift=(-r * 0.13, -r * 0.13),
        strength=0.8,
    )
    for x, y, q in (
        (-0.62, 0.46, 0.13),
        (0.5, 0.62, 0.1),
        (0.72, -0.22, 0.12),
        (-0.3, 0.76, 0.07),
        (-0.74, -0.02, 0.06),
    ):
        p.fill(oval(x * r, y * r, q * r, q * r * 0.86), mix(tint, AMBER, 0.4), 0.5)
        p.fill(
            oval(x * r + r * 0.012, y * r + r * 0.02, q * r * 0.88, q * r * 0.74), mix(tint, AMBER, 0.22), 0.7
        )
    puffed = mouth == "puffed"
    for s in (-1, 1):
        cx, cy = s * r * (0.55 if puffed else 0.53), r * 0.2
        if puffed:
            p.form(
                oval(cx, cy, r * 0.3, r * 0.26),
                mix(tint, ROSE, 0.4),
                dark=mix(AMBER, ROSE, 0.5),
                soft=r * 0.1,
                lift=(-r * 0.04, -r * 0.05),
                strength=0.6,
            )
        p.fill(oval(cx, cy, r * 0.19, r * 0.13), CORAL, 0.5, blur=r * 0.05)
        eye(
            p,
            s * r * 0.34,
            -r * 0.08,
            r * 0.105,
            (look[0] if mood != "squeezed" else -s, look[1]),
            mood,
            COCOA,
        )
        p.line(
            "M%g %gQ%g %g %g %g"
            % (s * r * 0.24, -r * 0.33, s * r * 0.34, -r * 0.39, s * r * 0.45, -r * 0.33),
            mix(AMBER, BARK, 0.4),
            r * 0.03,
            0.7,
        )
    w = r * 0.05
    if mouth == "smile":
        p.line("M%g %gQ0 %g %g %g" % (-r * 0.17, r * 0.2, r * 0.4, r * 0.17, r * 0.2), COCOA, w)
    elif mouth in ("hic", "oh"):
        k = 1.0 if mouth == "hic" else 0.6
        p.fill(oval(0, r * 0.3, r * 0.12 * k, r * 0.16 * k), "#7c2f3d")
        p.fill(oval(0, r * 0.3 + r * 0.09 * k, r * 0.075 * k, r * 0.055 * k), CORAL)
    elif mouth == "puffed":
        p.line("M%g %gQ0 %g %g %g" % (-r * 0.07, r * 0.26, r * 0.21, r * 0.07, r * 0.26), COCOA, w)
    elif mouth == "laugh":
        path = smooth(
            [
                (-r * 0.27, r * 0.16),
                (0, r * 0.2),
                (r * 0.27, r * 0.16),
                (r * 0.2, r * 0.4),
                (0, r * 0.5),
                (-r * 0.2, r * 0.4),
            ]
        )
        p.fill(path, "#7c2f3d")
        p.inside(path)
        p.fill(oval(0, r * 0.47, r * 0.15, r * 0.11), CORAL)
        p.pop()
    elif mouth == "sleep":
        p.line("M%g %gQ0 %g %g %g" % (-r * 0.1, r * 0.26, r * 0.35, r * 0.1, r * 0.26), COCOA, w)
    if cap:
        nightcap(p, r)


def nightcap(p, r):
    """Draws a nightcap that is slightly rotated. Its tip hangs down on the right side."""
    p.push("rotate(12)")
    cone = smooth(
        [
            (-r * 0.72, -r * 0.62),
            (-r * 0.45, -r * 1.05),
            (r * 0.12, -r * 1.36),
            (r * 0.72, -r * 1.22),
            (r * 1.08, -r * 0.78),
            (r * 1.12, -r * 0.42),
            (r * 0.98, -r * 0.44),
            (r * 0.88, -r * 0.78),
            (r * 0.66, -r * 0.8),
            (r * 0.72, -r * 0.6),
            (0, -r * 0.84),
        ]
    )
    p.form(cone, CORAL, soft=r * 0.09, lift=(-r * 0.05, -r * 0.07))
    p.inside(cone)
    for x in (-0.28, 0.16, 0.6):
        p.line(
            "M%g %gQ%g %g %g %g" % (r * x, -r * 1.5, r * (x + 0.2), -r, r * (x + 0.05), -r * 0.5),
            CREAM,
            r * 0.07,
            0.5,
        )
    p.pop()
    p.form(
        smooth(
            [
                (-r * 0.8, -r * 0.6),
                (-r * 0.4, -r * 0.86),
                (0, -r * 0.94),
                (r * 0.4, -r * 0.86),
                (r * 0.8, -r * 0.6),
                (r * 0.76, -r * 0.46),
                (r * 0.4, -r * 0.68),
                (0, -r * 0.76),
                (-r * 0.4, -r * 0.68),
                (-r * 0.76, -r * 0.46),
            ]
        ),
        CREAM,
        dark="#d8a58f",
        soft=r * 0.05,
        lift=(-r * 0.02, -r * 0.04),
    )
    p.form(
        oval(r * 1.06, -r * 0.34, r * 0.15), CREAM, dark="#d8a58f", soft=r * 0.05, lift=(-r * 0.03, -r * 0.04)
    )
    p.pop()


def star(p, r=34, mood="closed", mouth=True, tint=HONEY, glow=True, turn=0):
    """Draws a little star with a face and rounded corners."""
    if glow:
        p.glow(0, 0, r * 2, HONEY, 0.55)
    p.push("rotate(%g)" % turn)
    pts = []
    for i in range(10):
        a = math.radians(-90 + i * 36)
        q = r if i % 2 == 0 else r * 0.66
        pts.append((q * math.cos(a), q * math.sin(a)))
    path = smooth(pts, tension=0.62)
    p.fill(path, tint, extra='stroke="%s" stroke-width="%g" stroke-linejoin="round"' % (tint, r * 0.16))
    p.form(path, tint, light="#fffbe0", dark=AMBER, soft=r * 0.16, lift=(-r * 0.1, -r * 0.12), strength=0.8)
    for s in (-1, 1):
        p.fill(oval(s * r * 0.38, r * 0.16, r * 0.12, r * 0.08), CORAL, 0.55)
        eye(p, s * r * 0.24, -r * 0.02, r * 0.09, (0, 0), mood, COCOA)
    if mouth:
        p.line("M%g %gQ0 %g %g %g" % (-r * 0.08, r * 0.17, r * 0.26, r * 0.08, r * 0.17), COCOA, r * 0.05)
    p.pop()


def olga(p, mood="open", look=(0, 0), glasses="on", wings="down", beak="closed"):
    """Draws Olga, an owl with round green glasses. The drawing is about 230 points wide and 290 points
    high.
    """
    coat = "#c98350"
    for s in (-1, 1):
        p.form(
            smooth([(s * 34, -104), (s * 62, -142), (s * 84, -150), (s * 82, -118), (s * 74, -78)]),
            mix(coat, NIGHT, 0.12),
            soft=5,
            lift=(-4, -5),
        )
        for k in (-12, 0, 12):
            p.form(oval(s * 32 + k, 134, 8, 11), AMBER, soft=3, lift=(-2, -2))
    body = smooth(
        [
            (0, -118),
            (66, -104),
            (94, -50),
            (96, 30),
            (74, 104),
            (0, 132),
            (-74, 104),
            (-96, 30),
            (-94, -50),
            (-66, -104),
        ]
    )
    p.form(body, coat, soft=16, lift=(-12, -14))
    belly = smooth([(0, 4), (50, 22), (60, 70), (38, 112), (0, 122), (-38, 112), (-60, 70), (-50, 22)])
    p.form(belly, "#f6d3a2", dark="#c98350", soft=9, lift=(-5, -6), strength=0.5)
    p.inside(belly)
    for row in range(5):
        for i in range(-3, 4):
            x, y = i * 22 + (11 if row % 2 else 0), 34 + row * 19
            p.line("M%g %gQ%g %g %g %g" % (x - 9, y, x, y + 11, x + 9, y), coat, 3.4, 0.55)
    p.pop()
    for s in (-1, 1):
        wing = {
            "down": [(84, -34), (106, 10), (98, 70), (72, 98), (66, 50), (70, 0)],
            "up": [(78, -10), (120, -48), (160, -98), (164, -40), (128, 22), (84, 44)],
            "book": [(84, -24), (104, 20), (84, 62), (44, 66), (50, 44), (68, 26)],
        }[wings]
        path = smooth([(s * x, y) for x, y in wing])
        p.form(path, mix(coat, NIGHT, 0.16), soft=6, lift=(-4, -5))
    face = smooth(
        [
            (0, -66),
            (30, -98),
            (72, -82),
            (84, -40),
            (62, -4),
            (0, 16),
            (-62, -4),
            (-84, -40),
            (-72, -82),
            (-30, -98),
        ]
    )
    p.form(face, "#fbe3bd", dark="#cf9066", soft=8, lift=(-5, -7), strength=0.55)
    for s in (-1, 1):
        p.fill(oval(s * 60, -12, 14, 8), CORAL, 0.42, blur=4)
        if mood in ("open", "wide"):
            p.fill(oval(s * 36, -44, 24, 25), "#fff9ea")
            eye(p, s * 36 + look[0] * 5, -44 + look[1] * 5, 14.5 if mood == "open" else 10, look, "open")
        else:
            eye(p, s * 36, -44, 15, look, mood)
    if beak == "open":
        p.form(
            smooth([(-9, -18), (0, -22), (9, -18), (5, 8), (0, 12), (-5, 8)]), AMBER, soft=3, lift=(-2, -3)
        )
        p.fill(oval(0, -4, 4, 6), "#7c2f3d")
    else:
        p.form(smooth([(-10, -22), (0, -28), (10, -22), (0, 4, 0.3)]), AMBER, soft=3, lift=(-2, -3))
    spectacles(p, 0, -44 if glasses == "on" else -112, 0 if glasses == "on" else -4)


def spectacles(p, x, y, turn=0, r=30):
    p.push("translate(%g %g) rotate(%g)" % (x, y, turn))
    for s in (-1, 1):
        p.fill(oval(s * 36, 0, r), "#ffffff", 0.14)
        p.line(oval(s * 36, 0, r), mix(FERN, NIGHT, 0.2), 7.5)
        p.line(oval(s * 36, 0, r), MINT, 4.6)
        p.line(
            "M%g %gQ%g %g %g %g" % (s * 36 - 16, -6, s * 36 - 12, -16, s * 36 - 2, -19), "#ffffff", 3.5, 0.7
        )
    p.line("M-7 -4Q0 -10 7 -4", MINT, 5)
    p.pop()
