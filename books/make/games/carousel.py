"""The reader turns a merry-go-round with a finger, and can turn its music off. The game is won after three
fast pushes.
"""
import struct

from critters import *
from feast import *
from page import *

PLACE = 24
STAR = 170, 440
BACKGROUND = "meadow"
FRAMES = 16
RIDERS = dict(frog=frog, mouse=mouse, bird=bird, snail=snail)
PICTURES = [
    "carousel_%d" % i for i in range(FRAMES)
] + "carousel_roof carousel_box music_on music_on_down moon_cake".split()
SOUNDS = "star1 giggle".split()
ATTRIBUTES = dict(music="lullaby", Music_Volume=0.8)
WIDTH, HEIGHT = 430, 210  # the size of the part that turns


def turning(p, frame):
    """Draws the animals in one frame of the animation. Animals behind the pole are smaller, and are drawn
    first.
    """
    p.form(oval(0, 66, 196, 34), mix(CORAL, NIGHT, 0.15), soft=5, lift=(-2, -5))
    p.form(oval(0, 60, 184, 29), mix(ROSE, CREAM, 0.35), soft=6, lift=(-3, -4))
    turn = math.tau * (frame + 2.4) / FRAMES
    for i in range(12):
        a = turn + math.tau * i / 12
        p.fill(oval(170 * math.cos(a), 60 + 25 * math.sin(a), 6, 3.5), HONEY)
    places = sorted(
        ((turn + math.tau * i / len(RIDERS), draw) for i, draw in enumerate(RIDERS.values())),
        key=lambda place: math.sin(place[0]),
    )
    pole = False
    for a, draw in places:
        if math.sin(a) > 0 and not pole:
            pole = True
            p.form("M-15 -105H15V60H-15Z", HONEY, soft=5, lift=(-4, 0))
            for y in range(-100, 60, 26):
                p.line("M-13 %gL13 %g" % (y + 12, y), CORAL, 5)
        x, y, size = 138 * math.cos(a), 58 + 17 * math.sin(a), 0.72 + 0.14 * math.sin(a)
        p.line("M%g -105V%g" % (x, y), mix(AMBER, CREAM, 0.4), 5)
        p.push("translate(%g %g) scale(%g)" % (x, y - 42 * size - 14 - 8 * math.sin(2 * a), size))
        draw(p)
        p.pop()


each(WIDTH, HEIGHT, turning, **{"carousel_%d" % i: dict(frame=i) for i in range(FRAMES)})


@figure("carousel_roof", 470, 190)
def roof(p):
    edge = smooth(
        [(0, -70, 0), (90, 0, 0.6), (206, 44, 0), (0, 62), (-206, 44, 0), (-90, 0, 0.6)], tension=0.6
    )
    p.form(edge, CREAM, dark="#d9a98c", soft=8, lift=(-5, -6))
    p.inside(edge)
    for i in range(-3, 4, 2):
        p.fill("M0 -74L%g 80H%gZ" % (i * 62 - 30, i * 62 + 32), CORAL)
    p.pop()
    for i in range(9):
        x = -184 + i * 46
        p.form(
            oval(x, 54 + 10 * (1 - (x / 184) ** 2), 24, 17),
            (HONEY, FERN, LILAC)[i % 3],
            soft=4,
            lift=(-2, -4),
        )
    p.push("translate(0 -72)")
    star(p, 15, mood="happy", mouth=False, glow=False)
    p.pop()


@figure("carousel_box", 470, 130)
def box_below(p):
    """Draws the lower part of the merry-go-round, with space for the music button."""
    p.form(
        "M-196 -54H196L216 46Q216 56 204 56H-204Q-216 56 -216 46Z",
        mix(FERN, PINE, 0.25),
        soft=8,
        lift=(-4, -6),
    )
    p.line("M-186 -42H186", HONEY, 4, 0.8)
    for i in range(-3, 4):
        if i:
            p.fill(oval(52 * i, 8, 9 if i % 2 else 6), (HONEY, CORAL, CREAM)[i % 3], 0.9)


def note(p):
    p.line("M-6 14V-16L12 -21V8", CREAM, 5)
    p.fill(oval(-12, 15, 8, 6), CREAM)
    p.fill(oval(6, 9, 8, 6), CREAM)


for silent in (False, True):

    @figure("music_on" + ("_down" if silent else ""), 62, 66, silent)
    def music_on(p, silent):
        """Draws the music button. The pressed button shows that the music is off."""
        pebble(p, 23, mix(DUSK, LILAC, 0.5) if silent else CORAL, silent)
        p.push("translate(2 1) scale(0.8)")
        note(p)
        p.pop()
        if silent:
            p.line("M-14 -13L14 13", CREAM, 5)
        p.pop()


def icon(p):
    p.form(smooth([(0, -26, 0), (28, -4, 0), (-28, -4, 0)], tension=0.3), CORAL, soft=3, lift=(-2, -2))
    p.fill("M0 -26L9 -4H-9Z", CREAM)
    for x in (-18, 0, 18):
        p.line("M%g -2V18" % x, HONEY, 4)
        p.fill(oval(x, 9, 6), (MINT, ROSE, "#8fb6ea")[x // 18 + 1])
    p.form(oval(0, 21, 27, 6), LILAC, soft=2, lift=(-1, -2))


def strip(book):
    """Creates the file with the list of the animation frames. Each frame has the size of its image."""
    path = "shapes/carousel.squares"
    with open(os.path.join(book.folder, path), "wb") as file:
        for i in range(FRAMES):
            file.write(
                struct.pack(
                    "<128s4f3i",
                    b"carousel_%d.png" % i,
                    0,
                    0,
                    WIDTH * PIXELS_PER_POINT,
                    HEIGHT * PIXELS_PER_POINT,
                    i,
                    0,
                    1,
                )
            )
    return {"File PMSquare": path, "Scale To Load": 1}


def items(book):
    pictures = strip(book)
    return [
        book.sprite(
            "carousel moon",
            "moon_cake",
            (858, 520),
            depth=0,
            size=0.8,
            actions=[
                hop("carousel moon laughs", "giggle", height=14),
                hop(
                    "carousel flies round",
                    "star1",
                    height=40,
                    seconds=0.6,
                    with_it="carousel one more;",
                    keys={"Run OnClick": 0},
                ),
            ],
        ),
        record(
            "Animate By Translation Container",
            "carousel stage",
            {
                "Position X": 512 - WIDTH // 2,
                "Position Y": 272,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 2,
                "Bounding Box Width": WIDTH,
                "Bounding Box Height": HEIGHT,
                "Shape": {"Class": "Bounding Box"},
                "Shape Width": 420,
                "Current Animate Index": 0,
                "Animate Itens": [
                    record(
                        "Animate By Translation",
                        "carousel riders",
                        {
                            **pictures,
                            "Position X": 0,
                            "Position Y": 0,
                            "Anchor X": 0,
                            "Anchor Y": 0,
                            "Use Animate With SpriteSheets": 0,
                            "Sprite Folder Path": "images/",
                            "Direction Vector": "-1;0",
                            "Enable Inertia": 1,
                            "Velocity Threshold": 9,
                            "Delta Time To Execute Action": 0.4,
                            "Action When High Speed": "carousel flies round",
                            "Animate Sprite": record(
                                "Sprite PMSquare",
                                "carousel picture",
                                {
                                    **pictures,
                                    "Use SpriteSheets": 0,
                                    "Sprite Folder": "images/",
                                    "Scale X": 1 / PIXELS_PER_POINT,
                                    "Scale Y": 1 / PIXELS_PER_POINT,
                                },
                            ),
                        },
                    )
                ],
            },
        ),
        book.sprite("carousel roof", "carousel_roof", (512, 510), depth=3),
        book.sprite("carousel box", "carousel_box", (512, 242), depth=3),
        # This button fades only the music of this page. The music of the next page is not muted.
        book.sprite(
            "carousel note",
            "music_on",
            (512, 234),
            depth=4,
            actions=[
                change_image(
                    "carousel is quiet",
                    "images/music_on_down.png",
                    keys={
                        "Run OnClick": 1,
                        "Simultaneous Actions": "carousel music goes;carousel note is disabled;",
                        "Next Action For Next Touch": "carousel plays",
                    },
                ),
                change_image(
                    "carousel plays",
                    "images/music_on.png",
                    keys={
                        "Simultaneous Actions": "carousel music comes;carousel note is disabled;",
                        "Next Action For Next Touch": "carousel is quiet",
                    },
                ),
                # Disable the button for 0.3 seconds. Otherwise the second tap of a double tap would reverse the
                # first one.
                action(
                    "Deactivate",
                    "carousel note is disabled",
                    {"Simultaneous Actions": "carousel note is enabled"},
                ),
                action("Activate", "carousel note is enabled", {"Delay To Run": 0.3}),
                action("Fade To Background Music", "carousel music goes", {"Duration": 0.3, "Fade To": 0}),
                action("Fade To Background Music", "carousel music comes", {"Duration": 0.3, "Fade To": 0.8}),
            ],
        ),
        book.counter("carousel", 3, "carousel won", wait=0.8),
    ]
