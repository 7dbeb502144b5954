"""Five friends hide behind bushes in a dark forest. Their positions are different each time.

The reader moves a light with a finger. When the light finds a friend, the friend also appears at the top of
the page.
"""
from furniture import *
from page import *

PLACE = 14
STAR = 512, 430
FRIENDS = dict(frog="frog", bird="bird", mouse="mouse", snail="giggle", bat_awake="bounce")
PICTURES = list(FRIENDS) + ["hide_dark"]
SOUNDS = list(FRIENDS.values())
# The positions at which a friend can hide.
BUSHES = ((70, 470), (250, 330), (420, 480), (560, 300), (700, 440), (860, 300), (950, 500))
SIDE = 170  # how far the light can move beyond the left and right edge of the page
LIGHT, ABOVE = 125, 60  # the radius of the light, and its distance from the finger


def wood():
    """Draws three rows of bushes, one behind the other."""
    p = scene()
    sky(p, seed=31, at=0.5, stars=70)
    haze(p, 260)
    distance(
        p, [(LEFT, 250), (90, 230), (330, 256), (560, 228), (800, 250), (1000, 232), (1194, 250)], 33, 18
    )
    for row, (top, low, high) in enumerate(((290, 430, 999), (400, 380, 430), (520, 0, 380))):
        pts = [(x, top + 14 * math.sin(x / 120 + row * 2)) for x in range(LEFT, 1195, 90)]
        colour = mix(FERN, PINE, 0.2 + 0.25 * row)
        meadow(p, pts, mix(colour, MINT, 0.2), 34 + row, 40, (10, 22), 5)
        hill(p, pts, colour, light=mix(colour, MINT, 0.4))
        r = dice(36 + row)
        for x, y in BUSHES:
            if low <= y < high:
                for dx, dy, q in ((-52, 42, 38), (52, 44, 36), (-20, 54, 36), (24, 56, 38)):
                    crown(p, x + dx, 768 - y + dy, q, mix(LEAF, NIGHT, 0.1 * row), r)
    for x, c in ((150, ROSE), (330, CREAM), (640, ROSE), (780, HONEY), (1060, CREAM), (-90, HONEY)):
        mushroom(p, x, 596, 30, CORAL) if c == HONEY else flower(p, x, 590, 12, c)
    reading_ground(p, 39, top=612)
    return p


BACKGROUND = wood


def darkness_around_light(p, y, radius, opacity):
    """Covers the image with darkness, except for a round light. The centre of the light is at (0, `y`)."""
    night, whole = mix(NIGHT, INK, 0.5), 2000  # a circle with the radius `whole` covers every image
    # The light and the darkness are one shape. Between two shapes, a thin ring would be visible.
    shades = (HONEY, 0, 0.12), (night, 0.7, 0.06), (night, 0.86, 0.45), (night, 1, opacity)
    p.fill(oval(0, y, whole), p.round(*shades, r=0.5 * radius / whole))


@figure("hide_dark", 910, 513)
def dark(p):
    """Draws the darkness. The game enlarges the image three times, so that it covers the screen at every
    position of the light.
    """
    darkness_around_light(p, -ABOVE / 3, LIGHT / 3 * 1.25, 0.86)


def icon(p):
    p.fill(oval(0, 0, 26), mix(NIGHT, INK, 0.4))
    p.glow(0, 0, 26, HONEY, 0.9)
    p.push("translate(0 3) scale(0.4)")
    frog(p)
    p.pop()


def friend(book, name, sound):
    call = "hidden " + name
    return book.sprite(
        call,
        name,
        (0, 0),
        depth=1,
        keys={"Class": "Inner Targets", "Action When Target Is Found": call + " laughs"},
        size=1.15,
        actions=[
            hop(
                call + " laughs",
                sound,
                height=20,
                keys={"Run OnClick": 0, "Simultaneous Actions": name + " comes;"},
            )
        ],
    )


def guest(book, i, name, sound):
    """Returns a friend that appears at the top of the page when it was found."""
    return book.sprite(
        "found " + name,
        name,
        (272 + 120 * i, 700),
        depth=8,
        keys={"Visible": 0, "Active": 0},
        size=0.85,
        actions=[
            action(
                "Fade In",
                name + " comes",
                {"Duration": 0.5, "Delay To Run": 1.2, "Next Action In Sequence": name + " is here"},
            ),
            action("Activate", name + " is here"),
            hop("found %s hops" % name, sound, height=14),
        ],
    )


def items(book):
    lens = book.sprite(
        "hide light",
        "hide_dark",
        (512 + SIDE, 520),
        depth=5,
        keys={"Class": "Finding Region Game", "Flashlight Radius": ABOVE},
        size=3,
        actions=[
            action("Fade Out", "wood is bright", {"Duration": 0.8, "Simultaneous Actions": "hide won;"})
        ],
    )
    return [
        record(
            "Finding Game",
            "hide and seek",
            {
                "Position X": -SIDE,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 4,
                "Low X Limit": 0,
                "High X Limit": 1024 + 2 * SIDE,
                "Low Y Limit": 100,
                "High Y Limit": 700,
                "Region": lens,
                "Tolerance Radius": 95,
                "Delta Time To Find Target": 0.4,
                "Inner Positions": "".join("%d;%d;" % (x + SIDE, y) for x, y in BUSHES),
                "Inner Targets": [friend(book, *who) for who in FRIENDS.items()],
                "Action When Game Is Finished": "wood is bright",
            },
        ),
        *[guest(book, i, *who) for i, who in enumerate(FRIENDS.items())],
    ]
