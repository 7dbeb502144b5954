"""A sliding puzzle with nine tiles. Its image shows Olga in her window."""
from furniture import *
from page import *

PLACE = 20
STAR = 840, 430
BACKGROUND = "library_front"  # this background has no window, because the puzzle is a window
TILE, MIDDLE = 130, (512, 436)
PICTURES = ["window%d" % i for i in range(9)] + ["window_frame", "window_whole"]
SOUNDS = "bounce pop leaves".split()


def view(p):
    """Draws Olga in the evening."""
    p.add(
        '<rect x="-210" y="-210" width="420" height="420" fill="%s"/>'
        % p.down(NIGHT, DUSK, (LILAC, 0.75), PEACH)
    )
    for x, y, s in (
        (-150, -150, 9),
        (-60, -172, 6),
        (70, -160, 7),
        (160, -96, 10),
        (-172, -40, 6),
        (150, 20, 5),
    ):
        sparkle(p, x, y, s)
    p.glow(130, -130, 90, MOON, 0.6)
    p.fill(oval(130, -130, 32), MOON)
    p.push("translate(-6 44) scale(1.14)")
    olga(p, wings="book")
    p.pop()
    for x, c in ((-160, CORAL), (160, ROSE)):
        p.push("translate(%g 186) scale(3)" % x)
        flower(p, 0, 6, 14, c)
        p.pop()


in_tiles("window", 3, 3, TILE, view)


def frame(p):
    for half, colour in ((TILE * 1.5 + 22, mix(BARK, AMBER, 0.3)), (TILE * 1.5 + 3, mix(NIGHT, BARK, 0.25))):
        p.form(
            "M%g %gh%gv%gh%gZ" % (-half, -half, 2 * half, 2 * half, -2 * half), colour, soft=6, lift=(-4, -5)
        )


figure("window_frame", 3 * TILE + 60, 3 * TILE + 60)(frame)


@figure("window_whole", 3 * TILE, 3 * TILE)
def whole(p):
    view(p)


def icon(p):
    for i in range(8):
        p.form(
            "M%g %gh14v14h-14Z" % (-23 + i % 3 * 16, -23 + i // 3 * 16),
            (HONEY, CORAL, MINT, ROSE)[i % 4],
            soft=2,
            lift=(-1, -1),
        )


def items(book):
    left, low = MIDDLE[0] - TILE, MIDDLE[1] - TILE
    tiles = [
        book.sprite(
            "window %d" % i,
            "window%d" % i,
            (left + i % 3 * TILE, low + i // 3 * TILE),
            keys={"Class": "Slide Pieces"},
        )
        for i in range(9)
    ]
    return [
        book.sprite("window frame", "window_frame", MIDDLE, depth=0),
        record(
            "Slide Puzzle",
            "window",
            {
                "Depth": 1,
                "Pieces": tiles,
                "Broken Glass Sound Effect": "sounds/leaves.wav",
                "Piece Placed Sound Effect": "sounds/bounce.wav",
                "Puzzle Done Sound Effect": "sounds/pop.wav",
                "Puzzle Finished ID": "window is whole",
                # Without this action, the reader could still move the tiles that the complete image covers.
                "Action List": [action("Deactivate", "window tiles stay in place")],
            },
        ),
        book.sprite(
            "whole window",
            "window_whole",
            MIDDLE,
            depth=2,
            keys={"Visible": 0, "Active": 0},
            actions=[
                action(
                    "Fade In",
                    "window is whole",
                    {
                        "Duration": 0.6,
                        "Simultaneous Actions": "window tiles stay in place",
                        "Next Action In Sequence": "slide won",
                    },
                )
            ],
        ),
    ]
