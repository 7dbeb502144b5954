"""The images of all items in front of the backgrounds. Each image is stored in a file with the name of the
figure.
"""
from scenes import *

FIGURES = {}


def figure(name, width, height, *args, **options):
    """Registers an image. Its centre is the point (0, 0) of the drawing function."""

    def keep(draw):
        def paint():
            p = Picture(width, height, (-width / 2, -height / 2))
            draw(p, *args, **options)
            return p

        FIGURES[name] = paint
        return draw

    return keep


def each(width, height, draw, **variants):
    for name, options in variants.items():
        figure(name, width, height, **options)(draw)


def in_tiles(name, columns, rows, size, draw):
    """Cuts an image into the square tiles NAME0, NAME1 and so on. The first tile is at the lower left, and
    the tiles are numbered row by row.
    """

    def one(p, column, row):
        edge = size / 2
        tile = "M%g %gh%gq8 0 8 8v%gq0 8 -8 8h%gq-8 0 -8 -8v%gq0 -8 8 -8Z" % (
            9 - edge,
            1 - edge,
            size - 18,
            size - 18,
            18 - size,
            18 - size,
        )
        p.inside(tile)
        p.push("translate(%g %g)" % (((columns - 1) / 2 - column) * size, (row - (rows - 1) / 2) * size))
        draw(p)
        p.pop()
        p.pop()
        p.line(tile, CREAM, 2, 0.55)

    for i in range(columns * rows):
        figure("%s%d" % (name, i), size, size, column=i % columns, row=i // columns)(one)


each(
    320,
    370,
    lambda p, **o: moon(p, halo=False, **o),
    moon=dict(mood="open", mouth="smile"),
    moon_hic=dict(mood="squeezed", mouth="hic"),
    moon_puffed=dict(mood="wide", mouth="puffed"),
    moon_laugh=dict(mood="happy", mouth="laugh"),
    moon_sleep=dict(mood="closed", mouth="sleep"),
    moon_listen=dict(mood="open", mouth="oh", look=(-1, 0.6)),
    moon_sip=dict(mood="open", mouth="oh", look=(-0.3, 1)),
)

each(
    264,
    264,
    pip,
    pip=dict(),
    pip_wonder=dict(mood="open", look=(0.8, -1), mouth="small", arms=("down", "up")),
    pip_wonder_left=dict(mood="open", look=(-0.8, -1), mouth="small", arms=("up", "down")),
    pip_call=dict(mood="open", look=(0, -1), mouth="open", arms=("out", "out")),
    pip_breath=dict(mood="closed", mouth="hic", arms=("out", "out")),
    pip_boo=dict(mood="squeezed", mouth="small", arms=("up", "up")),
    pip_laugh=dict(mood="happy", mouth="open", arms=("up", "up")),
    pip_shy=dict(mood="closed", mouth="smile", arms=("mouth", "belly")),
)


@figure("halo", 300, 300)
def halo(p):
    p.glow(0, 0, 150, MOON, 1)


def in_bed(p, **face):
    """Draws Pip in bed. The blanket reaches up to the chin."""
    p.form(
        smooth([(-150, 96), (-150, 56), (-120, 46), (120, 46), (150, 56), (150, 96)]),
        mix(BARK, AMBER, 0.3),
        soft=6,
        lift=(-3, -5),
    )
    for s in (-1, 1):
        p.form(capsule(s * 146, 10, s * 146, 104, 11, 12), mix(BARK, AMBER, 0.25), soft=4, lift=(-3, -3))
        p.form(oval(s * 146, 0, 14), mix(BARK, AMBER, 0.4), soft=4, lift=(-3, -3))
    p.form(
        smooth([(-104, -8), (-84, -44), (0, -54), (84, -44), (104, -8), (90, 30), (0, 38), (-90, 30)]),
        "#f3ecff",
        dark=LILAC,
        soft=10,
        lift=(-5, -7),
    )
    p.push("translate(0 -14)")
    pip(p, arms=("belly", "belly"), **face)
    p.pop()
    quilt = smooth(
        [
            (-136, 34),
            (-80, 16),
            (0, 28),
            (80, 16),
            (136, 34),
            (146, 70),
            (138, 102),
            (0, 108),
            (-138, 102),
            (-146, 70),
        ]
    )
    p.form(quilt, FERN, light=MINT, soft=9, lift=(-5, -8))
    p.inside(quilt)
    patches = (CORAL, HONEY, "#8fb6ea", ROSE, CREAM)
    for row in range(3):
        for i in range(-4, 5):
            x, y = i * 38 + row * 19, 34 + row * 30
            if (i + row) % 2:
                p.fill("M%g %gh36v27h-36Z" % (x - 18, y), mix(patches[(i * 2 + row) % 5], FERN, 0.25), 0.85)
                p.line("M%g %gh28v19h-28Z" % (x - 14, y + 4), CREAM, 1.6, 0.45)
    p.pop()
    p.form(
        smooth(
            [
                (-138, 34),
                (-80, 14),
                (0, 26),
                (80, 14),
                (138, 34),
                (134, 50),
                (80, 32),
                (0, 44),
                (-80, 32),
                (-134, 50),
            ]
        ),
        CREAM,
        dark=ROSE,
        soft=4,
        lift=(-2, -4),
        strength=0.5,
    )


each(
    324,
    290,
    in_bed,
    bed_sleep=dict(mood="closed"),
    bed_awake=dict(mood="open", look=(0.8, -0.9), mouth="small"),
    bed_hic=dict(mood="wide", mouth="hic"),
)

for i, (mood, turn, tint) in enumerate(
    (
        ("closed", -12, HONEY),
        ("open", 8, "#ffd98a"),
        ("happy", 16, HONEY),
        ("closed", 4, "#ffdf9c"),
        ("open", -20, HONEY),
    ),
    1,
):
    figure("star%d" % i, 132, 132, r=36, mood=mood, tint=tint, turn=turn)(star)

each(130, 110, frog, frog=dict(), frog_cross=dict(mouth="cross"))
each(130, 110, bird, bird=dict(), bird_sleep=dict(mood="closed"))
each(130, 110, mouse, mouse=dict(), mouse_sleep=dict(mood="closed"))
each(136, 110, snail, snail=dict(), snail_sleep=dict(mood="closed"))
each(130, 130, bat, bat=dict(), bat_awake=dict(mood="open"))
each(60, 60, firefly, firefly=dict())

each(
    360,
    322,
    olga,
    olga=dict(wings="book"),
    olga_aha=dict(wings="up", beak="open"),
    olga_search=dict(glasses="head", mood="wide", look=(-1, 0.8), wings="down"),
    olga_search_up=dict(glasses="head", mood="wide", look=(1, -1), wings="up"),
    olga_happy=dict(mood="happy", wings="up", beak="open"),
)


def at_the_door(p):
    """Draws the mouse that looks out of the open door."""
    p.push("translate(0 26) scale(0.82)")
    mouse(p)
    p.pop()


# These images cover the door of Pip's tree, so they have the same size as the door.
each(
    110, 128, lambda p, **o: front_door(p, 0, 53, 250, **o), door=dict(), door_open=dict(visitor=at_the_door)
)


@figure("branch", 760, 220)
def branch(p):
    """Draws the top branch of the tallest tree."""
    path = smooth(
        [
            (-400, 50),
            (-210, 20),
            (-60, 14),
            (60, -4),
            (180, -10),
            (262, -34, 0.4),
            (196, 12),
            (80, 26),
            (-60, 44),
            (-200, 66),
            (-400, 100),
        ]
    )
    p.form(path, mix(BARK, NIGHT, 0.12), light=mix(BARK, CREAM, 0.4), soft=8, lift=(-3, -7))
    r = dice(3)
    for x, y, q in ((212, -34, 26), (250, -24, 22), (-150, 62, 30), (-110, 70, 24), (130, 22, 20)):
        crown(p, x, y, q, LEAF, r)


@figure("cloud", 420, 190)
def one_cloud(p):
    cloud_form(p, 96)


@figure("open_book", 250, 130)
def open_book(p):
    """Draws Olga's big book."""
    p.fill(oval(0, 40, 104, 12), INK, 0.5, blur=5)
    p.form(
        smooth(
            [
                (-118, -26),
                (-60, -44),
                (0, -28),
                (60, -44),
                (118, -26),
                (114, 36),
                (60, 22),
                (0, 40),
                (-60, 22),
                (-114, 36),
            ],
            tension=0.5,
        ),
        CORAL,
        soft=6,
        lift=(-3, -5),
    )
    for s in (-1, 1):
        page = smooth(
            [(0, -26), (s * 36, -44), (s * 104, -32), (s * 101, 26), (s * 40, 16), (0, 32)], tension=0.45
        )
        p.form(page, CREAM, dark="#c79a8b", soft=6, lift=(-3, -4), strength=0.5)
        for k in range(4):
            p.line(
                "M%g %gQ%g %g %g %g" % (s * 18, -16 + k * 11, s * 50, -30 + k * 11, s * 88, -20 + k * 11),
                mix(BARK, CREAM, 0.45),
                2.6,
                0.6,
            )
    p.line("M0 -28V36", "#c79a8b", 2)


TREE = (800, 1890)
HOLLOWS = ((-14, 640), (10, 1010), (-8, 1380))
LIMBS = (
    (-1, 470, 250),
    (1, 560, 290),
    (-1, 820, 310),
    (1, 930, 300),
    (1, 1230, 320),
    (-1, 1290, 300),
    (-1, 1620, 290),
)


def tall_tree():
    """Draws the tallest tree. The image is stored in several parts, because some devices cannot load such a
    large image.
    """
    p = Picture(*TREE, (-TREE[0] / 2, 0))
    wood, r = mix(BARK, NIGHT, 0.16), dice(17)
    for s, y, n in LIMBS:
        limb = smooth(
            [
                (s * 50, y - 26),
                (s * n * 0.6, y - 30),
                (s * n, y - 62, 0.4),
                (s * n * 0.62, y + 2),
                (s * 50, y + 44),
            ]
        )
        p.form(limb, wood, light=mix(BARK, CREAM, 0.4), soft=8, lift=(-3, -7))
        for dx, dy, q in ((0, -74, 48), (-42, -46, 38), (34, -50, 38)):
            crown(p, s * n + s * dx, y + dy, q, mix(LEAF, NIGHT, r.uniform(0, 0.12)), r)
    for dx, dy, q in ((-170, 250, 104), (172, 256, 100), (0, 210, 130), (-96, 150, 100), (100, 146, 96)):
        crown(p, dx, dy, q, mix(LEAF, NIGHT, 0.16), r)
    right = [(70, 240), (96, 480), (112, 900), (126, 1300), (150, 1640), (196, 1840), (260, 2000)]
    trunk = smooth(right + [(-x, y) for x, y in reversed(right)], tension=0.5)
    p.fill(trunk, wood)
    p.inside(trunk)
    p.fill(
        smooth([(-400, 0), (-46, 200), (-66, 900), (-90, 1500), (-190, 2100), (-600, 2100)]),
        mix(BARK, CREAM, 0.3),
        0.5,
        blur=24,
    )
    p.fill(
        smooth([(400, 0), (40, 200), (60, 900), (88, 1500), (180, 2100), (600, 2100)]), NIGHT, 0.42, blur=24
    )
    for _ in range(34):
        x, y, n = r.uniform(-130, 130), r.uniform(300, 1800), r.uniform(60, 190)
        p.line(
            "M%g %gq%g %g %g %g" % (x, y, r.uniform(-14, 14), n / 2, r.uniform(-8, 8), n),
            mix(BARK, NIGHT, 0.55),
            r.uniform(2.5, 5),
            0.5,
        )
    p.pop()
    for dx, dy, q in (
        (-120, 296, 92),
        (122, 300, 88),
        (0, 262, 104),
        (-60, 190, 86),
        (66, 186, 84),
        (0, 120, 90),
    ):
        crown(p, dx, dy, q, mix(LEAF, NIGHT, r.uniform(0, 0.1)), r)
    for x, y in HOLLOWS:
        p.form(oval(x, y, 68, 72), mix(BARK, CREAM, 0.22), soft=6, lift=(-4, -5))
        p.fill(
            oval(x, y + 2, 55, 59),
            p.round(("#ffdf94", 0), (AMBER, 0.75), (mix(AMBER, BARK, 0.5), 1), cy=0.7, r=0.7),
        )
    return p


FIGURES["water"] = pond_water


@figure("shade", 16 / 1.5, 16 / 1.5)
def dusk_shade(p):
    """Draws a small dark rectangle. The books enlarge this image to cover a whole page."""
    p.add('<rect x="-20" y="-20" width="40" height="40" fill="%s" opacity="0.62"/>' % NIGHT)
