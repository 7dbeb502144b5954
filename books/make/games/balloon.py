"""The reader colours the parts of a balloon with crayons. Pip is happy when all parts have a colour, but the
game has no end.

The balloon keeps its colours when the app is closed.
"""
from furniture import *
from page import *

PLACE = 12
BACKGROUND = "meadow"
SKY = "#8fb6ea"
CRAYONS = dict(coral=CORAL, honey=HONEY, green="#6fc29a", blue=SKY, lilac="#a58be0", rose="#f7a3bd")
SOUNDS = "pop bounce cheer".split()
X, Y = 585, 425  # the position of the balloon's centre
TRAY = 85  # the x coordinate of the selected crayon


# ---- The crayons and their tray


def crayon(p, colour):
    p.form("M-86 -19H40V19H-86Z", colour, soft=5, lift=(0, -5))
    p.fill("M-70 -19h12v38h-12ZM22 -19h7v38h-7Z", mix(colour, NIGHT, 0.35), 0.7)
    p.form(
        smooth([(40, -17, 0.1), (72, -7), (82, 0), (72, 7), (40, 17, 0.1)]),
        mix(colour, CREAM, 0.25),
        soft=4,
        lift=(0, -4),
    )


each(180, 52, crayon, **{"crayon_" + name: dict(colour=colour) for name, colour in CRAYONS.items()})


@figure("crayon_tray", 130, 500)
def crayon_tray(p):
    """Draws the tray of the crayons. On narrow screens only its right edge is visible."""
    p.form(rounded(112, 480, 26), mix(DUSK, LILAC, 0.45), soft=8, lift=(-5, -7))
    for i in range(7):
        sparkle(p, 18 if i % 2 else -18, -186 + i * 62, 12, 0.3, MOON)
    p.line(rounded(86, 454, 16), MOON, 3, 0.5)


def numbers(colour):
    return ";".join(str(int(colour[c : c + 2], 16)) for c in (1, 3, 5)) + ";255"


def crayons(book, game, colours):
    """Returns the pencils of a game whose position is (TRAY, 0). The first pencil is selected."""
    return [
        book.sprite(
            "%s %s" % (game, name),
            "crayon_" + name,
            (0 if i == 0 else -40, 590 - 76 * i),
            depth=2,
            keys={"Class": "Pencil", "Color": numbers(colour)},
        )
        for i, (name, colour) in enumerate(colours.items())
    ]


def tray(book, game):
    return book.sprite(game + " tray", "crayon_tray", (-18, 400), depth=3)


# ---- The balloon


def envelope(side):
    """Returns a vertical line from the top to the bottom of the balloon. With `side` = -1 it is the left
    edge, and with 1 the right edge.
    """
    return [
        (side * x, y, soft)
        for x, y, soft in (
            (6, -232, 0),
            (64, -222, 1),
            (122, -190, 1),
            (164, -140, 1),
            (182, -80, 1),
            (176, -18, 1),
            (148, 40, 1),
            (104, 88, 1),
            (62, 122, 0),
        )
    ]


SEAMS = (-1, -0.62, -0.21, 0.21, 0.62, 1)
PARTS = {
    "gore_%d" % (i + 1): envelope(a) + envelope(b)[::-1] for i, (a, b) in enumerate(zip(SEAMS, SEAMS[1:]))
}
PARTS["mouth"] = [(-66, 116, 0), (0, 126, 1), (66, 116, 0), (50, 144, 0), (0, 152, 1), (-50, 144, 0)]
PARTS["basket"] = [(-60, 204, 0), (0, 210, 1), (60, 204, 0), (52, 254, 0.3), (0, 262, 1), (-52, 254, 0.3)]
PARTS["patch"] = [
    (
        (62 if i % 2 == 0 else 34) * math.sin(math.tau * i / 10),
        -62 - (62 if i % 2 == 0 else 34) * math.cos(math.tau * i / 10),
        0.2,
    )
    for i in range(10)
]


def frame(points, room=8):
    """Returns the left edge, the upper edge, the width and the height of a part."""
    xs, ys, _ = zip(*points)
    return min(xs) - room, min(ys) - room, max(xs) - min(xs) + 2 * room, max(ys) - min(ys) + 2 * room


def part_of_balloon(name, points):
    """Registers the image of a part. The image is white with pale shadows, because the program tints it."""
    left, top, w, h = frame(points)

    def paint():
        p = Picture(w, h, (left, top))
        path = smooth(points)
        p.form(path, "#ffffff", light="#ffffff", dark="#a9a3c9", soft=9, lift=(-5, -6), strength=0.6)
        if name == "basket":
            for y in (220, 236):
                p.line("M-56 %gQ0 %g 56 %g" % (y, y + 8, y), "#a9a3c9", 3, 0.7)
        p.line(path, INK, 4.5)
        return p

    FIGURES["balloon_" + name] = paint


for name, points in PARTS.items():
    part_of_balloon(name, points)


@figure("balloon_ropes", 130, 90)
def ropes(p):
    for s in (-1, 1):
        p.line("M%g -40L%g 40M%g -36L%g 40" % (s * 46, s * 56, s * 16, s * 20), mix(BARK, CREAM, 0.3), 4)


PICTURES = (
    ["balloon_" + name for name in PARTS]
    + ["crayon_" + name for name in CRAYONS]
    + ["balloon_ropes", "crayon_tray", "pip_laugh"]
)


def icon(p):
    p.push("translate(0 -1) scale(0.115)")
    for i, colour in enumerate((CORAL, HONEY, CREAM, HONEY, CORAL)):
        p.fill(smooth(PARTS["gore_%d" % (i + 1)]), colour)
    p.line("M-50 130L-40 190M50 130L40 190", CREAM, 12)
    p.fill("M-58 190H58L50 250H-50Z", AMBER)
    p.pop()


def choice(name, variable, then, keys=None):
    """Returns an action that starts another action. The variable contains the name of the crayon, and `then`
    the id of the other action.
    """
    return [
        action(
            "Variable Equal To Action",
            name,
            {
                "Variable": variable,
                "Variable Values": "".join(colour + ";" for colour in CRAYONS),
                "Variable Actions": "".join(then % colour + ";" for colour in CRAYONS),
                **(keys or {}),
            },
        )
    ]


def part(book, name):
    left, top, w, h = frame(PARTS[name])
    call = "balloon " + name
    book.variables[call] = True
    # The part reacts to touches only inside its outline.
    edges = "".join(
        "%d;%d;" % ((x - left) * PIXELS_PER_POINT, (top + h - y) * PIXELS_PER_POINT)
        for x, y, _ in PARTS[name]
    )
    return book.sprite(
        call,
        "balloon_" + name,
        (X - TRAY + left + w / 2, Y - top - h / 2),
        depth=2 if name == "patch" else 1,
        keys={
            "Class": "Color Area",
            "Shape": {"Class": "Calculated Shape"},
            "Edges Set": [{"Class": "Connected Shape", "Edges": edges, "Version": "2.0"}],
        },
        actions=[
            action(
                "Do Nothing",
                call + " is coloured",
                {
                    "Run OnClick": 1,
                    "Simultaneous Actions": "balloon one more;%s is kept;" % call,
                    "Next Action For Next Touch": call + " changes",
                },
            ),
            action(
                "Do Nothing",
                call + " changes",
                {"Simultaneous Actions": call + " is kept;", "Next Action For Next Touch": call + " changes"},
            ),
            *choice(call + " is kept", "balloon crayon", call + " is now %s"),
            *choice(call + " was kept", call, call + " was %s", {"Start On Enter": 1}),
            *[
                action(
                    "Action Set Variable",
                    "%s is now %s" % (call, colour),
                    {"Variable": call, "Value": colour, "Next Action For Next Touch": call + " changes"},
                )
                for colour in CRAYONS
            ],
            *[
                action(
                    "Tint",
                    "%s was %s" % (call, colour),
                    {
                        "Duration": 0.3,
                        "Color": numbers(CRAYONS[colour]),
                        "Simultaneous Actions": call + " was coloured;",
                    },
                )
                for colour in CRAYONS
            ],
            # Until the game is won, the parts that were coloured on an earlier visit count too.
            action(
                "Variable Equal To Action",
                call + " was coloured",
                {"Variable": "won balloon", "Variable Values": [""], "Variable Actions": call + " counts;"},
            ),
            action(
                "Do Nothing",
                call + " counts",
                {
                    "Simultaneous Actions": "balloon one more;",
                    "Next Action For Next Touch": call + " changes",
                },
            ),
        ],
    )


def items(book):
    book.variables["balloon crayon"] = False
    pencils = crayons(book, "balloon", CRAYONS)
    for pencil, colour in zip(pencils, CRAYONS):
        pencil["Action List"] = [
            action(
                "Action Set Variable",
                colour + " is chosen",
                {
                    "Variable": "balloon crayon",
                    "Value": colour,
                    "Run OnClick": 1,
                    "Start On Enter": int(pencil is pencils[0]),
                },
            )
        ]
    return [
        book.sprite(
            "balloon pip",
            "pip_laugh",
            (X, Y - 190),
            depth=1,
            size=0.42,
            actions=[
                hop("balloon pip hops", "giggle", height=10),
                hop(
                    "balloon is ready",
                    "cheer",
                    height=12,
                    seconds=0.5,
                    with_it="balloon is remembered;",
                    keys={"Run OnClick": 0},
                ),
            ],
        ),
        book.sprite("balloon ropes", "balloon_ropes", (X, Y - 170), depth=0),
        record(
            "Color By Area Controler",
            "balloon colours",
            {
                "Position X": TRAY,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 2,
                "On Paint Sound": "sounds/bounce.wav",
                "On Change Pencil Sound": "sounds/pop.wav",
                "Color Area": [part(book, name) for name in PARTS],
                "Pencil": pencils,
            },
        ),
        tray(book, "balloon"),
        book.counter("balloon", len(PARTS), "balloon is ready"),
    ]
