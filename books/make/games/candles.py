"""Fireflies crawl around a cake. Each firefly that the reader catches lights a candle. After one minute, the
reader can try again.
"""
from furniture import *
from feast import cake
from page import *

PLACE = 5
STAR = 800, 430
BACKGROUND = "meadow"
PICTURES = "birthday_cake flame glowworm caught ui_again".split()
SOUNDS = "star1 star2 pop".split()
FLAMES = (-78, -66), (-30, -102), (0, -102), (30, -102), (78, -66)
CAKE = 512, 296
SIZE = 1.25


@figure("birthday_cake", 250, 220)
def birthday_cake(p):
    cake(p, lit=0)
    for x in (-78, 78):
        p.form(capsule(x, -52, x, -24, 5, 5), MINT if x < 0 else LILAC, soft=2, lift=(-2, 0))


@figure("flame", 70, 70)
def flame(p):
    p.glow(0, 0, 35, HONEY, 0.9)
    p.fill(smooth([(0, -14, 0.2), (7, 2), (0, 10), (-7, 2)]), "#fff1b0")


@figure("glowworm", 150, 150)
def glowworm(p):
    """Draws a firefly, seen from above."""
    p.glow(0, 18, 56, "#f6ff9e", 0.9)
    for s in (-1, 1):
        p.form(
            smooth([(s * 6, -12), (s * 44, -22), (s * 52, 8), (s * 14, 22)]),
            mix(MINT, CREAM, 0.5),
            soft=4,
            lift=(-2, -3),
        )
    p.form(oval(0, 18, 20, 30), "#fdffd6", dark=HONEY, soft=6, lift=(-3, -4))
    p.form(oval(0, -24, 23), mix(BARK, AMBER, 0.3), soft=5, lift=(-3, -4))
    for s in (-1, 1):
        p.line("M%g -44Q%g -56 %g -60" % (s * 8, s * 10, s * 18), mix(BARK, AMBER, 0.3), 4)
        p.fill(oval(s * 9, -28, 7), "#ffffff")
        eye(p, s * 9, -28, 5)
    p.line("M-6 -14Q0 -9 6 -14", COCOA, 3)


@figure("caught", 150, 150)
def caught(p):
    p.glow(0, 0, 75, HONEY, 1)
    for i in range(8):
        a = math.tau * i / 8
        sparkle(p, math.cos(a) * 52, math.sin(a) * 52, 16)


def icon(p):
    p.push("scale(0.44)")
    glowworm(p)
    p.pop()


def items(book):
    # The game is scaled to 70 % of the page. This also makes the fireflies slower, so that children can catch
    # them.
    field = 0.7
    worm = {
        **book.sprite(
            "glowworm",
            "glowworm",
            (0, 0),
            depth=0,
            size=1 / field,
            actions=[
                action(
                    "Destroy Sprite",
                    "glowworm is caught",
                    {
                        "Run OnClick": 1,
                        "Destroy Sprite Delay": 0.35,
                        "Sound Effect": "sounds/star2.wav",
                        "Simultaneous Actions": "candles one more",
                    },
                )
            ],
        ),
        "Class": "Sprite Bad Bug",
        "Destroy Image": book.image_path("caught"),
        "Shape": {"Class": "Bounding Box"},
    }
    count = book.counter("candles", len(FLAMES), "candles won")
    flames = []
    for i, (x, y) in enumerate(FLAMES):
        name = "flame %d" % (i + 1)
        count["Action List"][i + 1]["Simultaneous Actions"] = name + " burns"
        flames.append(
            book.sprite(
                name,
                "flame",
                (CAKE[0] + x * SIZE, CAKE[1] - y * SIZE),
                depth=2,
                keys={"Visible": 0},
                size=SIZE,
                actions=[action("Fade In", name + " burns", {"Duration": 0.4})],
            )
        )
    # When all candles burn, the remaining fireflies and the clock disappear.
    count["Action List"][-1]["Simultaneous Actions"] += ";fireflies go home;clock goes"
    x, y = CAKE
    return [
        book.sprite("birthday cake", "birthday_cake", (x, y), depth=1, size=SIZE),
        *flames,
        count,
        record(
            "Bug Killing Game",
            "fireflies",
            {
                "Position X": 154,
                "Position Y": 125,
                "Width": 1024,
                "Heigth": 768,
                "Scale X": field,
                "Scale Y": field,
                "Depth": 3,
                "Time Text Id": 60,
                "Sprite Bad Bug": worm,
                "Action List": [action("Set Not Visible", "fireflies go home", {"Delay To Run": 0.4})],
            },
        ),
        record(
            "Text",
            "60",
            {
                "Text": "01:00",
                "Font For Text": "story font",
                "Position X": 512,
                "Position Y": 728,
                "Width": 200,
                "Height": 50,
                "Center Text": 1,
                "Depth": 5,
                "Action List": [action("Fade Out", "clock goes", {"Duration": 0.4})],
            },
        ),
        book.sprite(
            "try again",
            "ui_again",
            (512, 430),
            depth=40,
            keys={"Visible": 0, "Active": 0},
            size=1.6,
            actions=[
                action(
                    "Fade In",
                    "ActionShowTimeOut",
                    {
                        "Duration": 0.4,
                        "Sound Effect": "sounds/pop.wav",
                        "Simultaneous Actions": "try again can be touched",
                    },
                ),
                action("Activate", "try again can be touched"),
                action("Refresh Page", "fireflies again", {"Run OnClick": 1}),
            ],
        ),
    ]
