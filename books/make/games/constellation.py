"""The reader connects sleeping stars with lines. The stars wake up, and the lines form a fish."""
from furniture import *
from page import *

PLACE = 17
STAR = 900, 560
PICTURES = "sky_canvas star_asleep star_awake sky_fish".split()
SOUNDS = "star1 star2 star3 star4 star5".split()

MIDDLE = 512, 440
STARS = (300, 430), (452, 566), (620, 500), (760, 596), (724, 440), (764, 290), (620, 372), (452, 300)


def BACKGROUND():
    """Draws the night sky with pale dots between the stars. The dots show which stars the reader should
    connect.
    """
    p = scene()
    sky(p, seed=31, at=0.86, stars=130)
    distance(p, [(LEFT, 560), (90, 540), (330, 566), (560, 538), (800, 558), (1000, 542), (1194, 560)], 14)
    reading_ground(p, 31)
    for (x1, y1), (x2, y2) in zip(STARS, STARS[1:] + STARS[:1]):
        steps = int(math.hypot(x2 - x1, y2 - y1) / 16)
        for i in range(3, steps - 2):
            p.fill(oval(x1 + (x2 - x1) * i / steps, 768 - y1 - (y2 - y1) * i / steps, 2.2), CREAM, 0.5)
    return p


def seen(x, y):
    """Converts a position on the page into a position in an image with the centre MIDDLE."""
    return x - MIDDLE[0], MIDDLE[1] - y


figure("sky_canvas", 620, 460)(lambda p: None)
each(
    110,
    110,
    star,
    star_asleep=dict(r=24, mood="closed", glow=False, tint="#d9c08a"),
    star_awake=dict(r=27, mood="happy"),
)


@figure("sky_fish", 620, 460)
def sky_fish(p):
    nose, back, top, tip, dent, low, under, belly = (seen(*s) for s in STARS)
    body = smooth(
        [(nose[0], nose[1], 0.5), back, top, (tip[0], tip[1], 0), dent, (low[0], low[1], 0), under, belly],
        tension=0.36,
    )
    p.fill(body, HONEY, 0.35, blur=16)
    p.form(body, "#8fb6ea", soft=14, lift=(-8, -10))
    p.inside(body)
    for row in range(4):
        for i in range(5):
            x, y = -70 + row * 46, -84 + i * 42 + 20 * (row % 2)
            p.line("M%g %gQ%g %g %g %g" % (x, y - 20, x + 26, y, x, y + 20), CREAM, 4, 0.45)
    p.pop()
    p.form(smooth([(-20, 30), (40, 40), (30, 84), (-6, 66)]), "#b9d3f5", soft=5, lift=(-3, -4))
    eye(p, -126, -16, 15, (0.4, -0.4), "open")
    p.fill(oval(-112, 22, 16, 10), CORAL, 0.5, blur=3)
    p.line("M-182 30Q-160 44 -138 36", COCOA, 5)


def icon(p):
    points = (-22, 4), (-4, -14), (20, 12)
    p.line("M%g %gL%g %gL%g %g" % tuple(n for point in points for n in point), CREAM, 3, 0.8)
    for x, y in points:
        p.push("translate(%g %g)" % (x, y))
        star(p, 9, mouth=False, glow=False)
        p.pop()


def items(book):
    count = len(STARS)
    dots = [
        record(
            "Dot",
            "dot %d" % i,
            {
                "Position X": x,
                "Position Y": y,
                "Circle Radius": 44,
                "Connected Dots Ids": ["dot %d" % ((i + 1) % count), "dot %d" % ((i - 1) % count)],
                "Action On Dot Connected": "star %d wakes" % i,
            },
        )
        for i, (x, y) in enumerate(STARS)
    ]
    canvas = book.sprite(
        "sky canvas",
        "sky_canvas",
        MIDDLE,
        depth=1,
        keys={
            "Has Mutable Texture": 1,
            "Shape": {"Class": "Bounding Box"},
            # The stars have no touch area, because a touch on a star must start a line. Therefore the sky
            # receives the touches, and makes the stars jump.
            "Action List": [
                action(
                    "Do Nothing",
                    "sky is touched",
                    {
                        "Run OnClick": 1,
                        "Sound Effect": "sounds/pop.wav",
                        "Simultaneous Actions": "".join("star %d stirs;" % i for i in range(count)),
                    },
                )
            ],
            "On Touch Move": record(
                "Connect Dots",
                "draw",
                {
                    "Dots List": dots,
                    "Paint Color": "255;231;163;255",
                    "Wrong Paint Color": "125;116;189;255",
                    "Radius": 7,
                    "Condition To Connect": 2,
                    "Action On Finish Game Id": "fish appears",
                },
            ),
        },
    )
    # The program does not run "Action On Dot Connected" for the last star. Therefore the fish makes all stars
    # shine.
    fish = book.sprite(
        "sky fish",
        "sky_fish",
        MIDDLE,
        depth=2,
        keys={"Visible": 0, "Active": 0},
        actions=[
            action(
                "Fade In",
                "fish appears",
                {
                    "Duration": 1.2,
                    "Sound Effect": "sounds/star5.wav",
                    "Next Action In Sequence": "constellation won",
                    "Simultaneous Actions": "".join("star %d shines;" % i for i in range(count)),
                },
            )
        ],
    )
    return [
        canvas,
        fish,
        *[
            book.sprite(
                "star %d" % i,
                "star_asleep",
                (x, y),
                depth=3,
                actions=[
                    hop("star %d stirs" % i, None, height=8, seconds=0.3, keys={"Run OnClick": 0}),
                    hop(
                        "star %d wakes" % i,
                        "star%d" % (i % 5 + 1),
                        height=14,
                        with_it="star %d shines;" % i,
                        keys={"Run OnClick": 0},
                    ),
                    change_image("star %d shines" % i, "images/star_awake.png"),
                ],
            )
            for i, (x, y) in enumerate(STARS)
        ],
    ]
