"""An image of a cake in six pieces. The reader swaps two pieces at a time."""
from furniture import *
from feast import cake
from page import *

PLACE = 21
STAR = 870, 430
BACKGROUND = "party"
TILE, MIDDLE = 160, (512, 420)
PICTURES = ["cake%d" % i for i in range(6)] + ["paw"]
SOUNDS = "bounce pop leaves".split()


def table(p):
    p.add(
        '<rect x="-250" y="-170" width="500" height="340" fill="%s"/>'
        % p.down(mix(DUSK, ROSE, 0.35), (mix(LILAC, PEACH, 0.5), 0.7), PEACH)
    )
    p.line("M-166 -40Q-182 10 -160 60", CREAM, 3, 0.8)
    p.form(smooth([(-166, -142), (-126, -100), (-166, -40), (-206, -100)]), CORAL, soft=8, lift=(-7, -8))
    p.glow(166, -84, 90, MOON, 0.7)
    p.push("translate(166 -84) scale(0.36)")
    moon(p, mood="happy", mouth="laugh", cap=False, halo=False)
    p.pop()
    p.form("M-260 104h520v90h-520Z", CREAM, dark="#d9a98c", soft=8, lift=(-2, -5))
    for i in range(-4, 5):
        p.fill(oval(i * 60, 138, 10), CORAL, 0.55)
    p.push("translate(0 34) scale(1.24)")
    cake(p)
    p.pop()


in_tiles("cake", 3, 2, TILE, table)


@figure("paw", 60, 80)
def paw(p):
    """Draws a paw that shows the reader which pieces to touch."""
    hand = smooth(
        [
            (-12, -36),
            (-3, -30),
            (0, -4),
            (12, -8),
            (22, 0),
            (26, 22),
            (16, 40),
            (-8, 40),
            (-26, 16),
            (-26, 2),
            (-18, 4),
            (-12, 10),
            (-20, -30),
        ],
        tension=0.55,
    )
    p.fill(hand, NIGHT, 0.4, blur=3, extra='transform="translate(2 4)"')
    p.form(hand, PAW, dark="#a8695a", soft=4, lift=(-3, -4))
    for x in (7, 16):
        p.line("M%g 2q2 5 1 10" % x, "#a8695a", 2, 0.7)


def icon(p):
    for x, c in ((-12, CORAL), (12, HONEY)):
        p.form("M%g -8h18v18h-18Z" % (x - 9), c, soft=2, lift=(-1, -1))
    p.line("M-14 -14Q0 -26 14 -14M9 -20L15 -13L7 -11M14 17Q0 28 -14 17M-9 23L-15 16L-7 14", CREAM, 3)


def items(book):
    left, low = MIDDLE[0] - TILE, MIDDLE[1] - TILE // 2
    return [
        record(
            "Swap Puzzle",
            "cake",
            {
                "Depth": 1,
                "Highlight Color": "255;200;97;255",
                "Show Help": 1,
                "Help Indicator": book.image_path("paw"),
                "Broken Glass Sound Effect": "sounds/leaves.wav",
                "Piece Swap Sound Effect": "sounds/bounce.wav",
                "Puzzle Finished Sound Effect": "sounds/pop.wav",
                "Puzzle Finished Action ID": "swap won",
                "Pieces": [
                    book.sprite(
                        "cake %d" % i,
                        "cake%d" % i,
                        (left + i % 3 * TILE, low + i // 3 * TILE),
                        keys={"Class": "Swap Puzzle Piece"},
                    )
                    for i in range(6)
                ],
            },
        )
    ]
