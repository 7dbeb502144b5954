"""The backgrounds of the books. Each background is as wide as the widest screen."""
from brush import *
from cast import *
from critters import *
from land import *

LEAF = mix(FERN, PINE, 0.35)
FAR = mix(LILAC, FERN, 0.45)


def distance(p, points, seed, trees=12):
    """Draws the hills at the horizon, with small trees on them."""
    hill(p, points, FAR, light=mix(PEACH, LILAC, 0.3))
    r = dice(seed)
    for _ in range(trees):
        x = r.uniform(LEFT, LEFT + WIDE)
        pine(p, x, ground(points, x) + 10, r.uniform(44, 88), mix(PINE, LILAC, 0.34))


def haze(p, y=430, height=120, colour=PEACH, opacity=0.3):
    p.fill(oval(512, y, 900, height), colour, opacity, blur=40)


def window(p, x, y, r):
    p.form(oval(x, y, r * 1.25), mix(BARK, CREAM, 0.18), soft=3, lift=(-2, -3))
    p.fill(oval(x, y, r), p.round(("#fff6cf", 0), (HONEY, 0.7), (AMBER, 1)))
    p.line("M%g %gV%gM%g %gH%g" % (x, y - r, y + r, x - r, y, x + r), mix(BARK, CREAM, 0.1), r * 0.16)
    p.glow(x, y, r * 3.4, HONEY, 0.45)


def home_tree(p, x, y, size):
    """Draws the old tree with Pip's house."""
    s = size
    trunk = smooth(
        [
            (x - s * 0.24, y - s * 1.5),
            (x + s * 0.24, y - s * 1.5),
            (x + s * 0.22, y - s * 0.8),
            (x + s * 0.34, y - s * 0.24),
            (x + s * 0.66, y + s * 0.04),
            (x + s * 0.3, y + s * 0.05),
            (x, y + s * 0.02),
            (x - s * 0.3, y + s * 0.05),
            (x - s * 0.66, y + s * 0.04),
            (x - s * 0.34, y - s * 0.24),
            (x - s * 0.22, y - s * 0.8),
        ],
        tension=0.6,
    )
    p.form(
        trunk, mix(BARK, NIGHT, 0.2), light=mix(BARK, CREAM, 0.35), soft=s * 0.06, lift=(-s * 0.05, -s * 0.02)
    )
    p.inside(trunk)
    for dx, h in ((-0.12, 0.9), (0.02, 1.2), (0.13, 0.7)):
        p.line(
            "M%g %gq%g %g %g %g" % (x + dx * s, y - s * 1.4, s * 0.05, s * h * 0.4, -s * 0.02, s * h),
            mix(BARK, NIGHT, 0.5),
            s * 0.018,
            0.6,
        )
    p.pop()
    r = dice(5)
    for dx, dy, q in (
        (-0.62, -1.5, 0.4),
        (0.64, -1.52, 0.4),
        (-0.3, -1.36, 0.36),
        (0.34, -1.36, 0.34),
        (0, -1.62, 0.46),
        (-0.36, -1.92, 0.4),
        (0.36, -1.94, 0.38),
        (0, -2.08, 0.36),
    ):
        crown(p, x + dx * s, y + dy * s, q * s, mix(LEAF, NIGHT, r.uniform(0, 0.14)), r)
    front_door(p, x, y, s)
    window(p, x, y - s * 0.62, s * 0.085)


def front_door(p, x, y, s, visitor=None):
    """Draws the door of Pip's house. If `visitor` is given, the door is open, and `visitor` draws the animal
    behind it.
    """
    arch = "M%g %gV%gA%g %g 0 0 1 %g %gV%gZ" % (
        x - s * 0.17,
        y + s * 0.02,
        y - s * 0.24,
        s * 0.17,
        s * 0.2,
        x + s * 0.17,
        y - s * 0.24,
        y + s * 0.02,
    )
    p.line(arch, mix(BARK, CREAM, 0.3), s * 0.05)
    if visitor:
        p.fill(arch, p.down(AMBER, mix(HONEY, CREAM, 0.3)))
        p.inside(arch)
        visitor(p)
        p.pop()
        return
    p.fill(arch, p.down(mix(CORAL, NIGHT, 0.1), mix(CORAL, NIGHT, 0.3)))
    for dx in (-0.06, 0.06):
        p.line("M%g %gV%g" % (x + dx * s, y - s * 0.36, y), mix(CORAL, NIGHT, 0.45), 2, 0.6)
    p.fill(oval(x + s * 0.1, y - s * 0.16, s * 0.022), HONEY)


def bed_side():
    """Draws the clearing with Pip's tree on the left. There is space for the Moon on the right."""
    p = scene()
    sky(p, seed=3)
    haze(p)
    cloud(p, 760, 420, 70, PEACH, 0.16, 8)
    cloud(p, 1060, 350, 50, PEACH, 0.14, 7)
    far = [(LEFT, 480), (90, 440), (330, 486), (560, 438), (800, 478), (1000, 440), (1194, 480)]
    distance(p, far, 4)
    mid = [(LEFT, 536), (150, 516), (420, 548), (700, 520), (960, 544), (1194, 506)]
    hill(p, mid, mix(FERN, PINE, 0.5))
    leafy(p, 1060, 540, 170, mix(FERN, PINE, 0.45), 3)
    leafy(p, -110, 552, 210, mix(FERN, PINE, 0.5), 6)
    pts = reading_ground(p, 2)
    home_tree(p, 160, 604, 250)
    lamp(p, 330, 352, 30, 46)
    mushroom(p, 28, 622, 54)
    mushroom(p, -10, 628, 36, ROSE)
    for x, c in ((930, ROSE), (962, CREAM), (1010, ROSE), (-80, CREAM)):
        flower(p, x, ground(pts, x) + 14, 12, c)
    return p


def open_meadow():
    """Draws a meadow with much space for falling stars."""
    p = scene()
    sky(p, seed=8, stars=60)
    haze(p, 440)
    cloud(p, 170, 330, 70, PEACH, 0.15, 8)
    cloud(p, 900, 400, 80, PEACH, 0.15, 8)
    far = [(LEFT, 452), (60, 478), (300, 430), (520, 470), (760, 440), (980, 482), (1194, 446)]
    distance(p, far, 9, 16)
    mid = [(LEFT, 510), (120, 542), (400, 512), (660, 544), (930, 516), (1194, 545)]
    hill(p, mid, mix(FERN, PINE, 0.5))
    leafy(p, -60, 540, 190, mix(FERN, PINE, 0.45), 12)
    leafy(p, 1090, 548, 220, mix(FERN, PINE, 0.45), 14)
    pts = reading_ground(p, 5)
    for x, c in ((60, CREAM), (92, ROSE), (960, ROSE), (1100, CREAM), (-120, ROSE)):
        flower(p, x, ground(pts, x) + 12, 12, c)
    return p


POND = smooth(
    [(150, 530), (330, 500), (560, 496), (760, 510), (900, 540), (820, 574), (560, 588), (290, 580)]
)


def pond_side():
    """Draws the bank of the pond without water. The water is a separate image."""
    p = scene()
    sky(p, seed=12)
    haze(p, 420)
    cloud(p, 200, 260, 60, PEACH, 0.15, 8)
    far = [(LEFT, 440), (60, 410), (320, 452), (560, 418), (800, 455), (1000, 415), (1194, 450)]
    distance(p, far, 19, 14)
    mid = [(LEFT, 490), (150, 470), (420, 486), (700, 474), (960, 486), (1194, 468)]
    hill(p, mid, mix(FERN, PINE, 0.45))
    leafy(p, -40, 490, 190, mix(FERN, PINE, 0.45), 22)
    leafy(p, 1060, 486, 200, mix(FERN, PINE, 0.45), 24)
    p.fill(POND, mix(PINE, NIGHT, 0.5), extra='transform="translate(0 -5)"')
    p.form(POND, mix(BARK, NIGHT, 0.42), light=mix(BARK, CREAM, 0.1), soft=14, lift=(0, 16), strength=0.7)
    for x, y, s in ((330, 556, 15), (470, 566, 10), (640, 552, 13), (742, 560, 9)):
        p.form(oval(x, y, s * 1.5, s), mix(LILAC, NIGHT, 0.4), soft=4, lift=(-2, -4))
    reading_ground(p, 7, top=600)
    for x, s in ((110, 74), (92, 56), (132, 50), (930, 70), (950, 52), (908, 44)):
        reed(p, x, 600, s)
    return p


def reed(p, x, y, size):
    p.line(
        "M%g %gQ%g %g %g %g" % (x, y, x - 4, y - size * 0.6, x + 2, y - size * 1.4), mix(FERN, MINT, 0.2), 3.4
    )
    p.line("M%g %gL%g %g" % (x + 1, y - size * 1.25, x + 3, y - size * 1.62), mix(BARK, AMBER, 0.25), 9)


def pond_water():
    p = Picture(790, 130, (140, 478))
    p.fill(POND, p.down("#8fa6e8", "#4f63b5", "#3d4c97"))
    p.inside(POND)
    p.fill(oval(560, 520, 120, 12), MOON, 0.55, blur=5)
    p.fill(oval(560, 545, 74, 8), MOON, 0.4, blur=4)
    for x, y, w in (
        (260, 540, 60),
        (400, 560, 90),
        (730, 535, 70),
        (640, 568, 60),
        (330, 518, 44),
        (800, 552, 40),
    ):
        p.line("M%g %gq%g -6 %g 0" % (x, y, w / 2, w), CREAM, 3, 0.45)
    p.pop()
    for x, y, s in ((250, 566, 26), (812, 528, 22), (700, 578, 18)):
        p.form(oval(x, y, s, s * 0.3), "#5fb592", soft=3, lift=(-1, -3))
    return p


def under_water(top=600):
    """Draws the bottom of the pond, with moonlight from above."""
    p = scene()
    p.add(
        '<rect x="%g" y="%g" width="%g" height="%g" fill="%s"/>'
        % (
            LEFT - EDGE,
            -EDGE,
            WIDE + 2 * EDGE,
            HIGH + 2 * EDGE,
            p.down("#7fa5dd", "#4d74b8", "#35579a", "#27407c"),
        )
    )
    for x, w, lean in ((100, 70, -120), (420, 110, -90), (690, 80, -70), (980, 130, -40)):
        p.fill(
            "M%g -90L%g -90L%g 640L%g 640Z" % (x, x + w, x + w * 1.9 + lean, x + lean), CREAM, 0.09, blur=14
        )
    for x, y, w in ((-60, 26, 150), (170, 40, 110), (400, 22, 170), (660, 44, 120), (900, 24, 160)):
        p.line("M%g %gq%g 12 %g 0q%g -12 %g 0" % (x, y, w / 4, w / 2, w / 4, w / 2), CREAM, 4, 0.5)
    hill(
        p,
        [(LEFT, 520), (100, 560), (380, 520), (660, 566), (940, 516), (1194, 548)],
        mix("#35579a", PINE, 0.45),
        light="#6f9ccf",
    )
    for x, y, s in (
        (-90, 560, 190),
        (-40, 566, 130),
        (40, 576, 90),
        (1000, 570, 110),
        (1070, 566, 200),
        (1130, 570, 140),
    ):
        for dx in (-14, 0, 16):
            p.line(
                "M%g %gq%g %g 0 %gq%g %g 4 %g"
                % (x + dx, y, -s * 0.16, -s * 0.2, -s * 0.45, s * 0.16, -s * 0.2, -s * (0.42 + dx * 0.004)),
                mix(FERN, MINT, 0.15 + (dx + 14) * 0.008),
                11,
            )
    reading_ground(p, 9, top=top)
    for x, s, c in ((150, 20, ROSE), (880, 24, LILAC), (-60, 26, HONEY)):
        p.form(
            smooth(
                [
                    (x - s, 606),
                    (x - s * 0.9, 606 - s * 0.9),
                    (x, 606 - s * 1.5),
                    (x + s * 0.9, 606 - s * 0.9),
                    (x + s, 606),
                ]
            ),
            c,
            soft=4,
            lift=(-2, -4),
        )
        for k in (-0.5, 0, 0.5):
            p.line("M%g 604L%g %g" % (x, x + k * s * 1.2, 606 - s * 1.2), mix(c, NIGHT, 0.35), 2, 0.6)
    return p


def library(front=False):
    """Draws the inside of Olga's tree, with lamps and many books. With `front`, the upper part is darker,
    because the name of the book appears there.
    """
    p = scene()
    p.add(
        '<rect x="%g" y="%g" width="%g" height="%g" fill="%s"/>'
        % (LEFT - EDGE, -EDGE, WIDE + 2 * EDGE, HIGH + 2 * EDGE, p.down("#4a2b3c", "#7a4740", "#8a533f"))
    )
    r = dice(40)
    for i in range(15):
        x = LEFT + i * 95 + r.uniform(-8, 8)
        p.line(
            "M%g -10Q%g 300 %g 700" % (x, x + r.uniform(-24, 24), x + r.uniform(-10, 10)),
            "#3a2030",
            r.uniform(2, 5),
            0.35,
        )
    colours = (CORAL, MINT, HONEY, LILAC, ROSE, FERN, CREAM, AMBER, "#8fb6ea")
    for y, left, right in (
        (170, LEFT, 330),
        (330, LEFT, 300),
        (490, LEFT, 280),
        (170, 700, LEFT + WIDE),
        (330, 730, LEFT + WIDE),
        (490, 750, LEFT + WIDE),
    ):
        x = left + r.uniform(4, 20)
        while x < right - 34:
            w, h = r.uniform(15, 32), r.uniform(74, 122)
            if r.random() < 0.12:
                x += r.uniform(20, 40)
                continue
            c = mix(r.choice(colours), "#5a3040", r.uniform(0.28, 0.5))
            lean = r.choice((0, 0, 0, 0, 5))
            p.push("rotate(%g %g %g)" % (lean, x, y))
            p.form(
                "M%g %gh%gv%gh%gZ" % (x, y, w, -h, -w),
                c,
                light=mix(c, CREAM, 0.3),
                soft=3,
                lift=(-3, -2),
                strength=0.7,
            )
            p.line(
                "M%g %gh%gM%g %gh%g" % (x + 3, y - h * 0.82, w - 6, x + 3, y - h * 0.2, w - 6),
                CREAM,
                2.6,
                0.35,
            )
            p.pop()
            x += w + 2 + (lean and 12)
        shelf = "M%g %gH%gV%gH%gZ" % (left - 20, y, right, y + 17, left - 20)
        p.form(shelf, "#a86a4a", light="#e0a878", dark="#4a2b3c", soft=4, lift=(0, -5))
    p.fill(oval(512, 330, 190, 240), "#ffcf8a", 0.34, blur=60)
    if front:
        p.fill(oval(512, 120, 700, 190), "#3a2030", 0.72, blur=60)
    else:
        round_window(p, r)
    floor = "M%g 596Q512 560 %g 596V1100H%gZ" % (LEFT - 300, LEFT + WIDE + 300, LEFT - 300)
    p.form(floor, "#3f2536", light="#a86a4a", dark="#2a1828", soft=16, lift=(0, -12), strength=0.7)
    p.form(
        oval(512, 604, 250, 26),
        mix(CORAL, "#3f2536", 0.45),
        light=mix(CORAL, CREAM, 0.3),
        soft=6,
        lift=(0, -5),
        strength=0.5,
    )
    p.line(oval(512, 604, 226, 21), CREAM, 3, 0.28)
    return p


def round_window(p, r):
    """Draws a round window with the night sky, between two lamps."""
    hole = oval(512, 190, 112, 116)
    p.form(oval(512, 190, 132, 136), "#a86a4a", light="#e0a878", dark="#4a2b3c", soft=6, lift=(-4, -6))
    p.fill(hole, p.down(NIGHT, DUSK, LILAC))
    p.inside(hole)
    for _ in range(22):
        p.fill(oval(r.uniform(400, 624), r.uniform(76, 300), r.choice((1, 1.5, 2.2))), CREAM, 0.85)
    p.pop()
    for x, h in ((330, 90), (694, 110)):
        lamp(p, x, h + 40, 34, h + 10)


def high_sky(seed=30):
    """Draws the sky above the forest, with clouds, stars and the tops of the trees."""
    p = scene()
    sky(p, at=1.05, seed=seed, stars=130)
    for x, y, s, o in (
        (60, 470, 110, 0.2),
        (420, 520, 130, 0.2),
        (860, 480, 120, 0.2),
        (1120, 540, 100, 0.2),
        (-110, 560, 110, 0.2),
    ):
        cloud(p, x, y, s, mix(PEACH, LILAC, 0.3), o, 9)
    r = dice(seed)
    back = [(LEFT, 606), (100, 590), (400, 604), (700, 586), (1000, 602), (1194, 590)]
    for i in range(30):
        x = LEFT + i * 48 + r.uniform(-12, 12)
        pine(p, x, 668, r.uniform(74, 128), mix(PINE, LILAC, 0.3))
    for i in range(24):
        x = LEFT + i * 60 + r.uniform(-14, 14)
        pine(p, x, 706, r.uniform(90, 136), mix(PINE, DUSK, 0.35))
    hill(
        p,
        [(x, y + 22) for x, y in back],
        DEEP,
        light=mix(DEEP, MINT, 0.3),
        soft=20,
        lift=(0, -12),
        strength=0.5,
    )
    return p


def cover_hill():
    """Draws a hill under a very large sky. It is the background of the covers."""
    p = scene()
    sky(p, seed=21, stars=120)
    haze(p, 470, 130, opacity=0.4)
    cloud(p, 80, 400, 80, PEACH, 0.17, 8)
    cloud(p, 900, 460, 90, PEACH, 0.17, 8)
    far = [(LEFT, 530), (60, 500), (300, 545), (560, 510), (800, 540), (1000, 500), (1194, 540)]
    distance(p, far, 31, 18)
    mid = [(LEFT, 600), (150, 572), (420, 600), (700, 580), (960, 604), (1194, 570)]
    hill(p, mid, mix(FERN, PINE, 0.5))
    leafy(p, 1110, 606, 200, mix(FERN, PINE, 0.45), 33)
    near = [(LEFT, 690), (20, 640), (250, 600), (500, 640), (760, 690), (1000, 700), (1194, 676)]
    meadow(p, near, mix(DEEP, FERN, 0.35), 11, 60, (14, 28), 6)
    hill(p, near, DEEP, light=mix(DEEP, MINT, 0.42), soft=22, lift=(0, -14), strength=0.6)
    leafy(p, -90, 660, 250, mix(FERN, PINE, 0.55), 35)
    for x, c in ((60, ROSE), (90, CREAM), (410, ROSE), (440, CREAM), (930, CREAM)):
        flower(p, x, ground(near, x) + 14, 12, c)
    mushroom(p, 128, 640, 44)
    return p


def shelf():
    """Draws the store front: a wooden house with a roof, two lamps and a long shelf."""
    p = scene()
    sky(p, seed=52, stars=110)
    haze(p, 450, 130, opacity=0.4)
    cloud(p, 60, 330, 80, PEACH, 0.16, 8)
    cloud(p, 980, 380, 80, PEACH, 0.16, 8)
    far = [(LEFT, 500), (80, 470), (320, 505), (560, 470), (800, 505), (1000, 470), (1194, 505)]
    distance(p, far, 55, 16)
    mid = [(LEFT, 570), (150, 545), (420, 575), (700, 552), (960, 575), (1194, 548)]
    hill(p, mid, mix(FERN, PINE, 0.5))
    leafy(p, -70, 580, 280, mix(FERN, PINE, 0.45), 57)
    leafy(p, 1110, 586, 270, mix(FERN, PINE, 0.45), 58)
    pts = reading_ground(p, 19, top=640)
    wood = mix(BARK, AMBER, 0.28)
    for x in (108, 512, 916):
        p.form(capsule(x, 280, x, 664, 15, 17), mix(wood, NIGHT, 0.25), soft=5, lift=(-4, -2))
    p.form("M62 268H962V612H62Z", mix(wood, NIGHT, 0.3), soft=12, lift=(-6, -6))
    p.fill("M84 290h856v294h-856Z", p.down("#3a2340", "#5b3347"))
    for x in (190, 404, 618, 832):
        p.fill(oval(x, 400, 100, 120), HONEY, 0.28, blur=30)
    p.form("M44 574H980V610H44Z", wood, soft=6, lift=(0, -6))
    roof = smooth(
        [
            (14, 292),
            (70, 242),
            (290, 174),
            (512, 146),
            (734, 174),
            (954, 242),
            (1010, 292),
            (760, 274),
            (512, 268),
            (264, 274),
        ],
        tension=0.45,
    )
    p.form(roof, mix(CORAL, BARK, 0.25), soft=12, lift=(-6, -10))
    p.inside(roof)
    for row in range(4):
        for i in range(-14, 15):
            x, y = 512 + i * 40 + (20 if row % 2 else 0), 174 + row * 30
            p.line("M%g %gQ%g %g %g %g" % (x - 20, y, x, y + 20, x + 20, y), mix(CORAL, NIGHT, 0.45), 3, 0.5)
    p.pop()
    for x in (30, 994):
        lamp(p, x, 356, 25, 46)
    for x, c in ((120, ROSE), (150, CREAM), (-60, ROSE)):
        flower(p, x, ground(pts, x) + 14, 13, c)
    return p


def near_ground():
    """Draws only the dark meadow. It is in front of items that scroll."""
    p = Picture(WIDE + 2 * EDGE, 200 + 2 * EDGE, (LEFT - EDGE, 576 - EDGE))
    reading_ground(p, 15)
    return p


BACKGROUNDS = {
    "cover": cover_hill,
    "home": bed_side,
    "meadow": open_meadow,
    "pond": pond_side,
    "library": library,
    "library_front": lambda: library(True),
    "treetop": high_sky,
    "shelf": shelf,
    "sea": under_water,
}
# Images that are as wide as the screen, but in front of other items.
FOREGROUNDS = {"ground": near_ground}
