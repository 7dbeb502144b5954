"""The reader lights six lamps."""
from furniture import *
from page import *

PLACE = 1
STAR = 512, 290
BACKGROUND = "meadow"
PICTURES = "lamp lamp_lit lamp_rope".split()
SOUNDS = "star1 star2 star3 star4 star5".split()
LAMPS = ((130, 560), (280, 500), (430, 470), (594, 470), (744, 500), (894, 560))  # the positions of the lamps
SIZE = 1.1
ROPE = 512, 654  # the position of the rope's centre


def hanging(p, glass, light):
    p.line("M0 -70V-34", mix(BARK, NIGHT, 0.2), 5)
    if light:
        p.glow(0, 4, 66, HONEY, 0.7)
    p.form(oval(0, 4, 30, 36), glass, soft=6, lift=(-4, -5))
    for y, w in ((-34, 20), (38, 24)):
        p.form(capsule(-w, y, w, y, 7, 7), mix(BARK, AMBER, 0.3), soft=3, lift=(-1, -2))
    p.line("M-11 -2q4 4 8 0M3 -2q4 4 8 0" if not light else "M-11 0q4 -6 8 0M3 0q4 -6 8 0", INK, 3)
    p.line("M-6 14q6 %g 12 0" % (8 if light else 2), INK, 3)


each(
    140,
    160,
    hanging,
    lamp=dict(glass=mix(DUSK, LILAC, 0.5), light=False),
    lamp_lit=dict(glass=MOON, light=True),
)


@figure("lamp_rope", 1364, 300)
def rope(p):
    """Draws the rope on which the lamps hang. Both ends are outside the screen."""
    points = [(-170, 800), *((x, y + 70 * SIZE) for x, y in LAMPS), (1194, 800)]
    path = smooth([(x - ROPE[0], ROPE[1] - y) for x, y in points], closed=False)
    p.line(path, mix(BARK, NIGHT, 0.2), 5)


def icon(p):
    p.push("scale(0.42)")
    hanging(p, MOON, True)
    p.pop()


def lamp_item(book, i, x, y):
    """Returns a lamp that the first touch lights. Each touch makes it swing and play a note."""
    name = "lamp %d" % (i + 1)
    return book.sprite(
        name,
        "lamp",
        (x, y),
        depth=2,
        size=SIZE,
        actions=[
            change_image(
                name + " wakes",
                "images/lamp_lit.png",
                keys={
                    "Run OnClick": 1,
                    "Simultaneous Actions": name + " swings;lamps one more;",
                    "Next Action For Next Touch": name + " swings",
                },
            ),
            action(
                "Action Spring Effect",
                name + " swings",
                {
                    "Shake Radius On Touch": 10,
                    "Lock Y": 1,
                    "Sound Effect": "sounds/star%d.wav" % (i % 5 + 1),
                    "Next Action For Next Touch": name + " swings",
                },
            ),
        ],
    )


def items(book):
    return [
        book.sprite("lamp rope", "lamp_rope", ROPE, depth=1),
        *[lamp_item(book, i, x, y) for i, (x, y) in enumerate(LAMPS)],
        book.counter("lamps", len(LAMPS), "lamps won"),
    ]
