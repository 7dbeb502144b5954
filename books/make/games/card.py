"""The reader draws a picture for the Moon. There are crayons in three sizes, an eraser, and a sponge that
removes everything.

The game has no end. The book keeps the picture, and the reader can continue it later.
"""
from furniture import *
from games.balloon import CRAYONS, TRAY, crayon, crayons, tray
from page import *

PLACE = 13
BACKGROUND = "meadow"
SOUNDS = "pop cheer giggle leaves".split()
X, Y, WIDE_PAPER, HIGH_PAPER = 545, 430, 600, 440
SIZES = dict(small=0.6, middle=1.2, large=2.4)
# The size of the saved picture. Its width is odd, because the page is shifted by half a point on the screen.
KEPT = 599, 440
BESIDE = 169.5  # the distance between the left edge of the widest screen and the page
SMALL = 0.185  # the scale of the picture on the map


@figure("card_paper", WIDE_PAPER, HIGH_PAPER)
def paper(p):
    p.fill("M-400 -400H400V400H-400Z", "#ffffff")


figure("card_canvas", WIDE_PAPER, HIGH_PAPER)(lambda p: None)


@figure("card_small", 124, 96)
def small(p):
    """Draws the frame of the small picture on the map."""
    p.fill("M-56 -42H56V42H-56Z", NIGHT, 0.4, blur=3, extra='transform="translate(0 3)"')
    p.fill("M-56 -42H56V42H-56Z", "#ffffff")
    p.line("M-56 -42H56V42H-56Z", HONEY, 4)


@figure("card_lines", WIDE_PAPER + 40, HIGH_PAPER + 40)
def lines(p):
    """Draws the printed lines and the frame of the paper. They are in front of the crayon lines."""
    w, h = WIDE_PAPER / 2, HIGH_PAPER / 2
    p.line("M%g %gH%gV%gH%gZ" % (-w, -h, w, h, -w), AMBER, 14)
    p.line("M%g %gH%gV%gH%gZ" % (-w, -h, w, h, -w), HONEY, 8)
    for x in (-w, w):
        for y in (-h, h):
            p.form(oval(x, y, 15), CORAL, soft=4, lift=(-2, -3))
    ink = mix(INK, LILAC, 0.25)
    # A cake with three candles, and the Moon.
    p.line(
        "M-210 150V70Q-210 56 -196 56H56Q70 56 70 70V150Z"
        "M-170 56V-8Q-170 -22 -156 -22H16Q30 -22 30 -8V56M-236 150H96",
        ink,
        5,
    )
    p.line("M-210 92" + "".join("q20 %g 40 0" % (30 if i % 2 else -16) for i in range(7)), ink, 4)
    for x in (-130, -70, -10):
        p.line("M%g -22v-52h16v52M%g -84q-14 -14 0 -34q14 20 0 34" % (x - 8, x), ink, 4)
    p.line(oval(170, -80, 84), ink, 5)
    p.line("M132 -92q12 -16 24 0M184 -92q12 -16 24 0M142 -62q28 40 56 0", ink, 5)
    p.line(
        smooth(
            [
                (-240, -150),
                (-228, -128),
                (-204, -126),
                (-222, -110),
                (-216, -86),
                (-240, -98),
                (-264, -86),
                (-258, -110),
                (-276, -126),
                (-252, -128),
            ],
            tension=0.2,
        ),
        ink,
        4,
    )


for size, factor in SIZES.items():
    for pressed in (False, True):

        @figure("card_size_%s%s" % (size, "_down" if pressed else ""), 80, 84, factor, pressed)
        def size_button(p, factor, pressed):
            pebble(p, 32, mix(DUSK, LILAC, 0.6), pressed)
            p.fill(oval(0, 0, 5 + 6.5 * factor), CREAM)
            p.pop()


@figure("crayon_rubber", 180, 52)
def rubber(p):
    p.form(capsule(-70, 0, 66, 0, 18, 18), ROSE, soft=5, lift=(0, -5))
    p.inside(capsule(-70, 0, 66, 0, 18, 18))
    p.fill("M24 -30h70v60h-70Z", "#ffffff", 0.9)
    p.pop()


@figure("card_sponge", 110, 90)
def sponge(p):
    body = smooth(
        [(-46, -30), (0, -36), (46, -30), (50, 0), (46, 32), (0, 38), (-46, 32), (-50, 0)], tension=0.6
    )
    p.form(body, HONEY, soft=7, lift=(-4, -6))
    for x, y, r in ((-28, -14, 6), (4, -20, 4), (28, -8, 7), (-12, 6, 5), (-32, 18, 4), (16, 20, 6)):
        p.fill(oval(x, y, r, r * 0.8), AMBER, 0.7)
    for s in (-1, 1):
        eye(p, s * 13, 0, 5, mood="happy", iris=COCOA)


PICTURES = (
    "card_paper card_canvas card_small card_lines card_sponge crayon_rubber crayon_tray pip_laugh".split()
    + ["crayon_" + name for name in CRAYONS]
    + ["card_size_%s%s" % (size, end) for size in SIZES for end in ("", "_down")]
)


def icon(p):
    p.fill("M-20 -16H20V16H-20Z", "#ffffff")
    p.line("M-13 6Q-6 -14 0 0T13 -6", CORAL, 4.5)
    p.push("translate(17 -17) rotate(140) scale(0.22)")
    crayon(p, CORAL)
    p.pop()


def saved_picture(name, position, size=1.0, depth=0):
    """Returns an item that shows the saved picture, if there is one."""
    x, y = position
    return record(
        "Show Last Printscreen",
        name,
        {
            "Position X": x,
            "Position Y": y,
            "Width": KEPT[0] * size,
            "Height": KEPT[1] * size,
            "Depth": depth,
            "Sprite Template": record("Sprite", name + " itself", {"Anchor X": 0, "Anchor Y": 0}),
            "Action List": [
                action(
                    "Variable Equal To Action",
                    name + " is looked for",
                    {
                        "Variable": "card",
                        "Variable Values": "kept;",
                        "Variable Actions": name + " comes;",
                        "Start On Enter": 1,
                    },
                ),
                action("Action Refresh Last Printscreen", name + " comes"),
            ],
        },
    )


def save_picture(name, keys):
    """Returns an action that saves the picture without the printed lines. The page always draws these lines
    again.
    """
    return action(
        "Save Screenshot",
        name,
        {
            "X": round(X - KEPT[0] / 2 + BESIDE),
            "Y": round(Y - KEPT[1] / 2),
            "Width": KEPT[0],
            "Height": KEPT[1],
            **keys,
        },
    )


def saved_card_on_map(book, position):
    """Returns the items that show the saved picture on the map."""
    return [
        book.sprite(
            "moon holds card",
            "card_small",
            position,
            depth=3,
            keys={"Visible": 0},
            actions=[
                action(
                    "Variable Equal To Action",
                    "card is on the map",
                    {
                        "Variable": "card",
                        "Variable Values": "kept;",
                        "Variable Actions": "card is shown;",
                        "Start On Enter": 1,
                    },
                ),
                action(
                    "Fade In",
                    "card is shown",
                    {"Duration": 0.1, "Simultaneous Actions": "card has its lines;"},
                ),
            ],
        ),
        saved_picture("card on the map", position, size=SMALL, depth=4),
        book.sprite(
            "lines on the map",
            "card_lines",
            position,
            depth=5,
            keys={"Visible": 0},
            size=SMALL,
            actions=[action("Fade In", "card has its lines", {"Duration": 0.1})],
        ),
    ]


def items(book):
    book.variables["card"] = True
    colours = dict(list(CRAYONS.items())[:5], rubber="#ffffff")
    left, right, low = X - WIDE_PAPER / 2, X + WIDE_PAPER / 2, Y - HIGH_PAPER / 2
    brush = record(
        "Color By Line Paint",
        "card crayon",
        {
            "Radius": 13,
            "Erase Radius": 24,
            "Pixels to Trigger Action": 60000,
            "Action On Color": "card is ready",
        },
    )
    # The sponge is below the paper, so that it is not visible in the saved picture.
    sponge = book.sprite(
        "card sponge",
        "card_sponge",
        (left - TRAY, low - 34),
        depth=5,
        keys={
            "Class": "Eraser",
            "Low X Limit": left - TRAY,
            "High X Limit": right - TRAY,
            "Low Y Limit": low - 34,
            "High Y Limit": low - 34,
            "Hide On Print Screen": 1,
        },
        actions=[save_picture("card is wiped", {"Run OnClick": 1, "Sound Effect": "sounds/leaves.wav"})],
    )
    return [
        book.sprite("card paper", "card_paper", (X, Y), depth=0),
        saved_picture("card so far", (X, Y)),
        record(
            "Color By Line",
            "card colours",
            {
                "Position X": TRAY,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 1,
                "On Change Pencil Sound": "sounds/pop.wav",
                "Color Region": book.sprite(
                    "card canvas",
                    "card_canvas",
                    (X - TRAY, Y),
                    depth=0,
                    keys={
                        "Class": "Color Region",
                        "On Touch Move": brush,
                        "Shape": {"Class": "Bounding Box"},
                        "Action List": [
                            action(
                                "Action Set Variable",
                                "card is the moons",
                                {
                                    "Variable": "card",
                                    "Value": "kept",
                                    "Run OnClick": 1,
                                    "Simultaneous Actions": "card is kept;",
                                    "Next Action For Next Touch": "card is kept",
                                },
                            ),
                            save_picture("card is kept", {"Next Action For Next Touch": "card is kept"}),
                        ],
                    },
                ),
                "Items": [
                    book.sprite(
                        "card lines", "card_lines", (X - TRAY, Y), depth=1, keys={"Hide On Print Screen": 1}
                    )
                ],
                "Pencil": crayons(book, "card", colours),
                "Eraser": sponge,
                "Change Radius Button": [
                    book.button(
                        "card " + size,
                        "card_size_" + size,
                        (940 - TRAY, 620 - 86 * i),
                        keys={"Multiplication Factor": factor},
                        kind="Change Radius Button",
                        depth=4,
                        sound="pop",
                    )
                    for i, (size, factor) in enumerate(SIZES.items())
                ],
            },
        ),
        tray(book, "card"),
        book.sprite(
            "card pip",
            "pip_laugh",
            (940, 280),
            depth=3,
            size=0.62,
            actions=[
                hop("card pip hops", "giggle", height=18),
                hop(
                    "card is ready",
                    "cheer",
                    height=40,
                    seconds=0.9,
                    with_it="card is remembered;",
                    keys={"Run OnClick": 0},
                ),
            ],
        ),
    ]
