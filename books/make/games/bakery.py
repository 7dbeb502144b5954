"""The reader decorates a cake with stickers. The Moon laughs after six stickers, but the game has no end.

When the reader opens the page again, the cake is empty, because the Moon has eaten the old one.
"""
from feast import *
from page import *

PLACE = 16
BACKGROUND = "party"
SOUNDS = "pop bounce cheer giggle".split()


def berry(p):
    p.form(
        smooth([(0, -16), (26, -22), (34, 4), (0, 38), (-34, 4), (-26, -22)]), CORAL, soft=6, lift=(-5, -6)
    )
    for x, y in ((-14, -4), (4, -6), (18, 0), (-6, 10), (8, 14)):
        p.fill(oval(x, y, 2.4, 3.4), HONEY)
    for turn in (-50, 0, 50):
        p.push("translate(0 -18) rotate(%g)" % turn)
        p.form(oval(0, -8, 6, 12), "#6fc29a", soft=2, lift=(-1, -2))
        p.pop()


def candle(p):
    p.glow(0, -32, 30, HONEY, 0.8)
    p.form(capsule(0, -8, 0, 36, 8, 8), MINT, soft=3, lift=(-2, 0))
    for y in (0, 14, 28):
        p.line("M-7 %gL7 %g" % (y + 4, y - 4), CREAM, 4)
    p.fill(smooth([(0, -46, 0.2), (9, -28), (0, -19), (-9, -28)]), "#fff1b0")


def heart(p):
    p.form(
        smooth([(0, -12, 0.1), (20, -30), (38, -8), (0, 34, 0.1), (-38, -8), (-20, -30)]),
        "#a58be0",
        soft=6,
        lift=(-5, -6),
    )


def sugar_flower(p):
    for i in range(6):
        a = math.tau * i / 6
        p.form(oval(20 * math.cos(a), 20 * math.sin(a), 15), LILAC, light=CREAM, soft=4, lift=(-2, -3))
    p.form(oval(0, 0, 13), HONEY, soft=3, lift=(-2, -3))


def cream(p):
    for y, w in ((22, 36), (4, 27), (-12, 17)):
        p.form(capsule(-w + 12, y, w - 12, y, 12, 12), CREAM, dark="#d9a98c", soft=4, lift=(-2, -4))
    p.form(oval(0, -28, 10), CORAL, soft=3, lift=(-2, -3))


def biscuit(p):
    p.form(oval(0, 0, 34), AMBER, soft=6, lift=(-5, -6))
    for x, y in ((-14, -12), (10, -16), (18, 6), (-4, 4), (-18, 14), (6, 20)):
        p.form(oval(x, y, 5), COCOA, soft=2, lift=(-1, -1))


def young_moon(p):
    p.form("M4 -36A36 36 0 1 0 34 20A30 30 0 0 1 4 -36Z", MOON, soft=5, lift=(-4, -5))
    eye(p, -14, -2, 4, mood="happy", iris=COCOA)


def little_star(p):
    star(p, 32, "happy", glow=False)


GOOD_THINGS = dict(
    berry=berry,
    candle=candle,
    heart=heart,
    flower=sugar_flower,
    cream=cream,
    biscuit=biscuit,
    little_star=little_star,
    young_moon=young_moon,
)
for name, draw in GOOD_THINGS.items():
    figure("bakery_" + name, 92, 100)(draw)


@figure("bakery_cake", 600, 480)
def plain_cake(p):
    p.fill(oval(0, 196, 270, 30), NIGHT, 0.35, blur=8)
    p.form(oval(0, 186, 280, 34), mix(LILAC, CREAM, 0.5), soft=6, lift=(-3, -6))
    for y, w, h, c in ((110, 226, 140, ROSE), (-14, 160, 110, mix(ROSE, CREAM, 0.45)), (-116, 96, 94, ROSE)):
        p.form(
            "M%g %gV%gQ0 %g %g %gV%gZ" % (-w, y - h / 2, y + h / 2, y + h / 2 + 34, w, y + h / 2, y - h / 2),
            c,
            soft=14,
            lift=(-9, -5),
        )
        drops = 10
        edge = (
            [(-w, y - h / 2 - 8)]
            + [(-w + 2 * w * i / drops, y - h / 2 + (34 if i % 2 else 12)) for i in range(drops + 1)]
            + [(w, y - h / 2 - 8)]
        )
        p.form(smooth(edge + [(0, y - h / 2 - 24)]), CREAM, dark="#d9a98c", soft=6, lift=(-2, -5))


@figure("bakery_tray", 240, 500)
def shelf_of_good_things(p):
    p.form(rounded(220, 480, 28), mix(DUSK, LILAC, 0.45), soft=8, lift=(-5, -7))
    p.line(rounded(204, 464, 20), MOON, 3, 0.5)


@figure("bakery_moon", 330, 400)
def full_moon(p):
    """Draws the Moon with cream around her mouth."""
    moon_party(p)
    p.form(
        smooth(
            [
                (-42, 50),
                (-50, 62),
                (-40, 90),
                (-14, 104),
                (6, 98),
                (30, 104),
                (46, 80),
                (48, 60),
                (42, 50),
                (32, 80),
                (0, 92),
                (-32, 80),
            ]
        ),
        "#fffaf0",
        dark="#e3c9b4",
        soft=3,
        lift=(-1, -2),
    )
    for x, y, r, colour in (
        (-44, 78, 6, ROSE),
        (-18, 98, 5, CORAL),
        (26, 98, 6, ROSE),
        (-62, 96, 4, ROSE),
        (56, 92, 5, CORAL),
    ):
        p.form(oval(x, y, r, r * 0.85), colour, soft=2, lift=(-1, -1))


PICTURES = [
    "bakery_" + name for name in GOOD_THINGS
] + "bakery_cake bakery_tray bakery_moon moon_cake".split()


def icon(p):
    p.push("translate(0 6) scale(0.21)")
    cake(p)
    p.pop()


def items(book):
    def good_thing(name):
        """Returns a sticker. When the reader puts the sticker on the cake, it jumps, and is counted at the end
        of this jump. A sticker next to the cake disappears before the jump has ended. A sticker on the tray
        also jumps after a tap, but it is too far from the cake to be counted.
        """
        call = "bakery " + name
        return book.sprite(
            call,
            "bakery_" + name,
            (0, 0),
            depth=4,
            keys={"Class": "Stickers", "Distance": 114, "Use UDID": 1},
            actions=[
                # The circle around the "Reference Point" contains the right area, but not the tray.
                action(
                    "Trigger With Position",
                    call + " is touched",
                    {
                        "Run OnClick": 1,
                        "Reference Point": "590;420",
                        "Distance Threshold": 370,
                        "Action When Distance Lower": call + " is put",
                        "Action When Distance Higher": call + " hops",
                    },
                ),
                hop(
                    call + " is put",
                    None,
                    height=14,
                    seconds=0.3,
                    then="bakery one more",
                    keys={"Run OnClick": 0, "Next Action For Next Touch": call + " hops"},
                ),
                hop(
                    call + " hops",
                    None,
                    height=14,
                    seconds=0.3,
                    keys={"Run OnClick": 0, "Next Action For Next Touch": call + " hops"},
                ),
            ],
        )

    return [
        book.sprite(
            "bakery moon",
            "moon_cake",
            (925, 600),
            depth=0,
            size=0.62,
            actions=[
                action(
                    "Variable Equal To Action",
                    "cake was eaten",
                    {
                        "Variable": "won bakery",
                        "Variable Values": "yes;",
                        "Variable Actions": "bakery moon is full;",
                        "Start On Enter": 1,
                    },
                ),
                change_image("bakery moon is full", book.image_path("bakery_moon")),
                hop("bakery moon hops", "giggle", height=16),
                hop(
                    "bakery is ready",
                    "cheer",
                    height=40,
                    seconds=0.9,
                    with_it="bakery is remembered;",
                    keys={"Run OnClick": 0},
                ),
            ],
        ),
        book.sprite("bakery cake", "bakery_cake", (590, 400), depth=1),
        book.sprite("bakery tray", "bakery_tray", (112, 400), depth=2),
        record(
            "Stickers Container",
            "bakery things",
            {
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 4,
                "Stickers": [good_thing(name) for name in GOOD_THINGS],
                "Initial Position X": 62,
                "Initial Position Y": 572,
                "Horizontal Spacing": 98,
                "Columns Number": 2,
                "Scroll Stickers": 0,
                "Right Area X": 310,
                "Right Area Y": 190,
                "Right Area Width": 560,
                "Right Area Height": 460,
                "Create Sound Effect": "sounds/pop.wav",
                "Touch Ended Sound Effect": "sounds/bounce.wav",
            },
        ),
        book.counter("bakery", 6, "bakery is ready"),
    ]
