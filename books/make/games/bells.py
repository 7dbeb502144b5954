"""Flowers that sound like bells. The flower with the next note of the song lights up."""
from furniture import *
from page import *

PLACE = 8
STAR = 512, 590
BACKGROUND = "meadow"
FLOWERS = ("#a99be8", "#8fb6ea", MINT, HONEY, AMBER, ROSE)
PICTURES = ["bell%d%s" % (i + 1, end) for i in range(6) for end in ("", "_lit")]
SOUNDS = ["ring%d" % (i + 1) for i in range(6)]
ATTRIBUTES = {"music": None}
SIZE = 1.15
SONG = 0, 0, 4, 4, 5, 5, 4  # the beginning of a well-known song


def bloom(p, colour, lit):
    if lit:
        p.glow(0, 6, 84, MOON, 0.95)
    body = smooth(
        [
            (0, -58),
            (30, -46),
            (38, -6),
            (56, 34, 0.3),
            (28, 28),
            (0, 42, 0.4),
            (-28, 28),
            (-56, 34, 0.3),
            (-38, -6),
            (-30, -46),
        ]
    )
    p.fill(oval(0, 36, 9, 11), HONEY)
    p.form(body, mix(colour, CREAM, 0.4) if lit else mix(colour, DUSK, 0.25), soft=7, lift=(-5, -6))
    for s in (-1, 1):
        eye(p, s * 14, -8, 6, (0, 0), "happy" if lit else "closed")
        p.fill(oval(s * 24, 4, 7, 4), CORAL, 0.5)
    if lit:
        p.fill(oval(0, 9, 6, 7), "#7c2f3d")
    else:
        p.line("M-6 8Q0 12 6 8", COCOA, 2.6)


def bell(p, colour, size, lit):
    """Draws a flower on its stem. Flowers with higher notes are smaller."""
    p.line("M8 150Q30 20 6 -62Q-4 -96 -26 -84", mix(FERN, MINT, 0.35), 8)
    p.form(
        smooth([(20, 96), (58, 62), (74, 66), (50, 104), (18, 122)]),
        mix(FERN, MINT, 0.25),
        soft=4,
        lift=(-3, -4),
    )
    p.push("translate(-26 -26) scale(%g)" % size)
    bloom(p, colour, lit)
    p.pop()


for i, colour in enumerate(FLOWERS):
    each(
        270,
        320,
        bell,
        **{
            "bell%d%s" % (i + 1, end): dict(colour=colour, size=1.25 - 0.07 * i, lit=bool(end))
            for end in ("", "_lit")
        }
    )


def icon(p):
    p.push("translate(0 2) scale(0.44)")
    bloom(p, HONEY, False)
    p.pop()


def items(book):
    places = [(158 + 148 * i, 330 + (i % 2) * 14) for i in range(6)]
    keys = [
        record(
            "Piano Key",
            "bell %d" % (i + 1),
            {
                "Image Path": book.image_path("bell%d_lit" % (i + 1)),
                "Position X": x,
                "Position Y": y,
                "Scale X": SIZE / PIXELS_PER_POINT,
                "Scale Y": SIZE / PIXELS_PER_POINT,
                "Visible": 0,
                **book.touch_area("bell%d" % (i + 1)),
                "Note Index": i,
                "Action List": [
                    action(
                        "Do Nothing",
                        "bell %d rings" % (i + 1),
                        {"Run OnClick": 1, "Sound Effect": "sounds/ring%d.wav" % (i + 1)},
                    )
                ],
            },
        )
        for i, (x, y) in enumerate(places)
    ]
    return [
        *[
            book.sprite("flower %d" % (i + 1), "bell%d" % (i + 1), (x, y), depth=1, size=SIZE)
            for i, (x, y) in enumerate(places)
        ],
        record(
            "Piano",
            "bells game",
            {
                "Depth": 2,
                "Items": keys,
                "Light Up Duration": 0.25,
                "Light Out Duration": 0.2,
                "On Finish Song": "bells sing",
                "Piano Song": {
                    "Class": "Piano Song",
                    "Notes Sequence": "".join("%d;" % n for n in SONG),
                    "Notes Time Intervals": "1.2;" + "0.5;" * (len(SONG) - 1),
                },
            },
        ),
        # The program plays the whole song again before the star appears. The win is saved before the song,
        # because the reader may leave the page during the song.
        timer("bells sing", 5.2, "bells won", with_it="bells is remembered;"),
    ]
