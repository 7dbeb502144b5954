"""The images of "The Moon's Birthday": hats, a cake, stars for winners, and the map with the games."""
from furniture import *

# The positions of the games on the map, along the path from Pip's door to the Moon. `party.py` places a
# button at each position.
STOPS = [
    (96, 200),
    (206, 232),
    (316, 208),
    (426, 236),
    (536, 206),
    (646, 234),
    (756, 206),
    (866, 238),
    (946, 318),
    (846, 366),
    (736, 340),
    (626, 370),
    (516, 342),
    (406, 372),
    (296, 344),
    (186, 374),
    (92, 450),
    (196, 506),
    (306, 480),
    (416, 512),
    (526, 484),
    (636, 516),
    (746, 488),
    (856, 520),
    (962, 470),
    (972, 560),
]


def party_hat(p, x, y, size, turn=0, colour=CORAL, dots=CREAM):
    p.push("translate(%g %g) rotate(%g) scale(%g)" % (x, y, turn, size))
    cone = smooth([(0, -62, 0.2), (34, 10, 0.3), (0, 20), (-34, 10, 0.3)], tension=0.5)
    p.form(cone, colour, soft=6, lift=(-4, -3))
    p.inside(cone)
    for i, (dx, dy) in enumerate(((-14, 0), (10, 6), (2, -20), (-4, -42), (20, -12))):
        p.fill(oval(dx, dy, 5), (dots, HONEY)[i % 2], 0.95)
    p.pop()
    p.form(oval(0, -64, 10), HONEY, soft=3, lift=(-2, -2))
    p.pop()


@figure("pip_party", 270, 300)
def pip_party(p):
    p.push("translate(0 22)")
    pip(p, mood="happy", mouth="open", arms=("up", "up"))
    p.pop()
    party_hat(p, 6, -66, 0.95, 6, FERN)


def cake(p, lit=3):
    """Draws a cake with three candles, cream and berries. `lit` is the number of burning candles."""
    p.fill(oval(0, 64, 104, 16), NIGHT, 0.35, blur=5)
    p.form(oval(0, 56, 112, 20), mix(LILAC, CREAM, 0.5), soft=4, lift=(-2, -4))
    for y, w, h, c in ((20, 92, 66, ROSE), (-30, 64, 46, mix(ROSE, CREAM, 0.45))):
        body = "M%g %gV%gQ0 %g %g %gV%gZ" % (
            -w,
            y - h / 2,
            y + h / 2,
            y + h / 2 + 20,
            w,
            y + h / 2,
            y - h / 2,
        )
        p.form(body, c, soft=8, lift=(-5, -3))
        drip = (
            [(-w, y - h / 2 - 4)]
            + [(-w + 2 * w * i / 8, y - h / 2 + (22 if i % 2 else 8)) for i in range(9)]
            + [(w, y - h / 2 - 4)]
        )
        p.form(smooth(drip + [(0, y - h / 2 - 14)]), CREAM, dark="#d9a98c", soft=4, lift=(-1, -3))
    for i in (-1, 0, 1):
        p.form(capsule(i * 30, -88, i * 30, -58, 5, 5), (MINT, HONEY, LILAC)[i + 1], soft=2, lift=(-2, 0))
        if i + 2 <= lit:
            p.glow(i * 30, -102, 26, HONEY, 0.8)
            p.fill(
                smooth([(i * 30, -114, 0.2), (i * 30 + 6, -100), (i * 30, -93), (i * 30 - 6, -100)]),
                "#fff1b0",
            )
    for i in range(7):
        p.form(oval(-72 + i * 24, -6, 7), CORAL, soft=2, lift=(-1, -2))


figure("cake", 250, 220)(cake)


@figure("moon_cake", 330, 400)
def moon_party(p):
    p.push("translate(0 28)")
    moon(p, mood="happy", mouth="laugh", cap=False, halo=False)
    p.pop()
    party_hat(p, 34, -76, 1.35, 14)


def winner(p, r, mood="happy"):
    """Draws the star that appears when the reader has won a game."""
    for i in range(12):
        a = math.tau * i / 12
        p.line(
            "M%g %gL%g %g"
            % (
                math.cos(a) * r * 1.3,
                math.sin(a) * r * 1.3,
                math.cos(a) * r * (1.75 if i % 2 else 1.55),
                math.sin(a) * r * (1.75 if i % 2 else 1.55),
            ),
            MOON,
            r * 0.08,
            0.8,
        )
    star(p, r, mood=mood, glow=True)


figure("won", 360, 360, 92)(winner)


@figure("medal", 46, 46)
def medal(p):
    p.fill(oval(0, 2, 20), NIGHT, 0.4, blur=2)
    star(p, 17, mood="happy", mouth=False, glow=False)


for pressed in (False, True):

    @figure("ui_map" + ("_down" if pressed else ""), 72, 76, pressed)
    def map_button(p, pressed):
        pebble(p, 28, FERN, pressed)
        p.fill("M-15 -9L-5 -13L5 -9L15 -13V9L5 13L-5 9L-15 13Z", CREAM)
        p.line("M-9 5L-2 -3L4 4L10 -5", CORAL, 3)
        p.pop()


def stop_on_map(game, pressed):
    """Returns a function that draws the round button of a game on the map."""

    def paint(p):
        pebble(p, 36, mix(DUSK, LILAC, 0.6), pressed)
        game.icon(p)
        p.pop()

    return paint


def party_hill():
    """Draws the place of the birthday party, with garlands between the trees."""
    p = cover_hill()
    for x1, y1, x2, y2, sag in (
        (-170, 250, 330, 264, 70),
        (330, 264, 760, 150, 70),
        (760, 150, 1200, 270, 100),
    ):
        mx, my = (x1 + x2) / 2, (y1 + y2) / 2 + sag
        p.line("M%g %gQ%g %g %g %g" % (x1, y1, mx, my + sag * 0.4, x2, y2), mix(BARK, CREAM, 0.3), 3, 0.9)
        for i in range(1, 9):
            t = i / 9
            x = (1 - t) ** 2 * x1 + 2 * t * (1 - t) * mx + t * t * x2
            y = (1 - t) ** 2 * y1 + 2 * t * (1 - t) * (my + sag * 0.4) + t * t * y2
            p.form(
                "M%g %gh26l-13 30Z" % (x - 13, y),
                (CORAL, HONEY, MINT, ROSE, LILAC)[i % 5],
                soft=3,
                lift=(-2, -2),
            )
    for x, y in ((330, 264), (760, 150)):
        p.glow(x, y, 44, MOON, 0.7)
        sparkle(p, x, y, 27, colour=MOON)
    return p


def map_of_the_wood():
    """Draws the map: three terraces, and a path that leads over all of them."""
    p = scene()
    sky(p, seed=71, at=0.3, stars=60)
    cloud(p, 120, 120, 70, PEACH, 0.2, 8)
    p.glow(905, 130, 260, MOON, 0.75)
    distance(
        p, [(LEFT, 190), (90, 170), (330, 196), (560, 168), (800, 188), (1000, 172), (1194, 190)], 74, 14
    )
    levels = ((196, 0.2, 0.62), (346, 0.42, 0.5), (478, 0.62, 0.36))
    for n, (top, deep, _) in enumerate(levels):
        pts = [(x, top + 16 * math.sin(x / 130 + n * 2)) for x in range(LEFT, 1195, 90)]
        colour = mix(mix(FERN, MINT, 0.16), DEEP, deep)
        meadow(p, pts, mix(colour, MINT, 0.2), 76 + n, 40, (10, 22), 5)
        hill(p, pts, colour, light=mix(colour, MINT, 0.5))
        for x, size, seed in ((-120, 130, 3), (1130, 140, 4)):
            leafy(p, x + 20 * n, top + 50, size + 14 * n, mix(FERN, PINE, 0.3 + 0.15 * n), seed + n)
    way = smooth([(x, 768 - y) for x, y in [(30, 176)] + STOPS + [(905, 600)]], closed=False, tension=0.6)
    p.line(way, mix(BARK, NIGHT, 0.45), 44, 0.45, blur=3)
    p.line(way, mix(BARK, PEACH, 0.5), 32, 0.95)
    p.line(way, mix(PEACH, CREAM, 0.5), 20, 0.55)
    r = dice(77)
    for _ in range(40):
        x, y = r.uniform(LEFT, 1194), r.uniform(250, 620)
        if min(math.hypot(x - sx, y - 768 + sy) for sx, sy in STOPS) > 62:
            (flower if r.random() < 0.75 else lambda p, x, y, s, c: mushroom(p, x, y, s * 2.2))(
                p, x, y, r.uniform(8, 12), r.choice((ROSE, CREAM, HONEY))
            )
    reading_ground(p, 78, top=630)
    return p


BACKGROUNDS.update(party=party_hill, map=map_of_the_wood)

each(
    690,
    270,
    lettering,
    party_en=dict(lines=(("The Moon&#8217;s", -70, -38, 84, MOON), ("Birthday", 10, 66, 116, CREAM))),
    party_es=dict(lines=(("El cumplea&#241;os", -10, -38, 80, MOON), ("de la luna", 30, 62, 104, CREAM))),
)


def party_inside(p):
    r = dice(12)
    for _ in range(30):
        p.fill(
            oval(r.uniform(-120, 120), r.uniform(-160, 40), r.choice((2, 3, 4))),
            r.choice((CORAL, HONEY, MINT, ROSE)),
            0.85,
        )
    p.push("translate(20 -50) scale(0.41)")
    moon_party(p)
    p.pop()
    p.form(
        smooth([(-180, 80), (-60, 62), (60, 74), (180, 60), (200, 260), (-200, 260)]),
        DEEP,
        light=mix(DEEP, MINT, 0.5),
        soft=8,
        lift=(0, -8),
    )
    p.push("translate(52 52) scale(0.41)")
    cake(p)
    p.pop()
    p.push("translate(-54 32) scale(0.42)")
    pip_party(p)
    p.pop()


figure(
    "cover_party",
    290,
    360,
    (PINE, FERN, MINT),
    ("The Moon’s/Birthday", "El cumpleaños/de la luna"),
    party_inside,
)(bound)
