"""The reader gives round things to the Moon. All other things only giggle."""
from feast import *
from page import *

PLACE = 11
STAR = 580, 480
BACKGROUND = "treetop"


def ball(p):
    p.form(oval(0, 0, 52), CREAM, soft=9, lift=(-6, -7))
    p.inside(oval(0, 0, 52))
    for turn, colour in ((0, CORAL), (120, MINT), (240, HONEY)):
        p.fill(
            "M0 0L%g %gA80 80 0 0 1 %g %gZ"
            % (
                80 * math.cos(math.radians(turn)),
                80 * math.sin(math.radians(turn)),
                80 * math.cos(math.radians(turn + 60)),
                80 * math.sin(math.radians(turn + 60)),
            ),
            colour,
            0.9,
        )
    p.pop()
    p.fill(oval(-18, -22, 12, 9, -30), "#ffffff", 0.6)


def cookie(p):
    p.form(oval(0, 0, 52), mix(AMBER, CREAM, 0.3), soft=8, lift=(-5, -6))
    for x, y in ((-24, -18), (8, -28), (28, -4), (-6, 2), (-30, 16), (14, 26)):
        p.form(oval(x, y, 8, 7), COCOA, soft=2, lift=(-1, -2))


def orange(p):
    p.form(oval(0, 4, 50), AMBER, soft=9, lift=(-6, -7))
    for x, y in ((-20, -10), (4, -18), (22, 6), (-8, 18), (-30, 14), (14, 32)):
        p.fill(oval(x, y, 2.4), mix(AMBER, BARK, 0.4), 0.6)
    p.form(smooth([(0, -44), (22, -62), (44, -52), (22, -40)]), mix(FERN, MINT, 0.4), soft=3, lift=(-2, -3))


def drum(p):
    p.form(oval(0, 0, 54), CORAL, soft=7, lift=(-4, -5))
    p.form(oval(0, 0, 42), CREAM, dark="#d9a98c", soft=6, lift=(-3, -4))
    for i in range(8):
        p.fill(oval(48 * math.cos(math.tau * i / 8), 48 * math.sin(math.tau * i / 8), 4), HONEY)
    p.fill(star_path(20), HONEY)


def star_path(r):
    return smooth(
        [
            (
                (r if i % 2 == 0 else r * 0.5) * math.cos(math.radians(i * 36 - 90)),
                (r if i % 2 == 0 else r * 0.5) * math.sin(math.radians(i * 36 - 90)),
                0.3,
            )
            for i in range(10)
        ]
    )


def sock(p):
    path = smooth(
        [(-26, -56), (18, -56), (18, 4), (50, 22), (52, 46), (20, 54), (-14, 46), (-28, 22)], tension=0.6
    )
    p.form(path, FERN, light=MINT, soft=6, lift=(-4, -5))
    p.inside(path)
    for y in (-34, -14, 6):
        p.line("M-40 %gH60" % y, CREAM, 7, 0.85)
    p.pop()


def kite(p):
    p.line("M0 44Q22 52 10 64", CREAM, 3)
    p.form("M0 -62L40 -10L0 46L-40 -10Z", LILAC, soft=6, lift=(-4, -5))
    p.line("M0 -58V42M-36 -10H36", CREAM, 4, 0.7)


def letter(p):
    p.form("M-56 -36H56V36H-56Z", ROSE, soft=6, lift=(-4, -5))
    p.line("M-52 -32L0 8L52 -32", CREAM, 5)
    p.form(oval(0, 6, 11), CORAL, soft=3, lift=(-2, -2))


ROUND = dict(ball=ball, cookie=cookie, orange=orange, drum=drum)
OTHERS = dict(sock=sock, kite=kite, letter=letter)
PICTURES = ["moon_cake", "gift_count"] + ["gift_" + name for name in (*ROUND, *OTHERS)]
SOUNDS = "star1 giggle".split()
MOON_AT = 820, 470


def in_the_sky(p, draw):
    p.glow(0, 0, 78, LILAC, 0.55)
    draw(p)


for name, draw in (ROUND | OTHERS).items():
    figure("gift_" + name, 160, 160, draw)(in_the_sky)


@figure("gift_count", 96, 96)
def gift_count(p):
    """Draws the circle in which the number of gifts appears."""
    p.fill(oval(0, 4, 42), NIGHT, 0.4, blur=3)
    p.form(oval(0, 0, 42), FERN, soft=6, lift=(-4, -5))
    p.line(oval(0, 0, 36), CREAM, 2.5, 0.6)


def icon(p):
    p.push("scale(0.44)")
    ball(p)
    p.pop()


def answer(book, name, actions):
    return {
        **book.sprite(name, "gift_" + name, (0, 0), depth=3, size=1.05, actions=actions),
        "Class": "Right Wrong Sprite",
    }


def flying_gift(book, name):
    """Returns a gift that flies to the Moon after a touch. It is counted once."""
    x, y = MOON_AT
    return answer(
        book,
        name,
        [
            action(
                "Move To",
                name + " flies",
                {
                    "Move To X": x,
                    "Move To Y": y,
                    "Move To Duration": 0.6,
                    "Ease Type": 2,
                    "Run OnClick": 1,
                    "Sound Effect": "sounds/star1.wav",
                    "Simultaneous Actions": name + " is given;",
                    "Next Action In Sequence": name + " is there",
                },
            ),
            action("Deactivate", name + " is given"),
            action(
                "Set Not Visible",
                name + " is there",
                {"Simultaneous Actions": "gifts one more;gifts moon is glad;"},
            ),
        ],
    )


def items(book):
    places = "".join("%d;%d;" % (x, y) for y in (610, 440, 270) for x in (170, 380))
    x, y = MOON_AT
    return [
        book.sprite(
            "gifts moon",
            "moon_cake",
            (x, y),
            depth=1,
            actions=[hop("gifts moon is glad", "giggle", height=16)],
        ),
        book.sprite("gifts counted", "gift_count", (x + 118, y - 128), depth=4),
        record(
            "PMScore",
            "gifts score",
            {
                "Position X": x + 124,
                "Position Y": y - 125,
                "Width": 90,
                "Scale X": 1.4,
                "Scale Y": 1.4,
                "Center Text": 1,
                "Font For Text": "story font",
                "Depth": 5,
                "Actions By Score": [
                    {"Class": "Action By Score", "Score": len(ROUND) - 1},
                    {"Class": "Action By Score", "Score": len(ROUND), "Action": "gifts won"},
                ],
                "Action List": [action("Update Score", "gifts one more")],
            },
        ),
        record(
            "RightWrong Container",
            "gifts game",
            {
                "Depth": 3,
                "Number of Right Positions": len(ROUND),
                "Number of Wrong Positions": 2,
                "Positions": places,
                "Right Sprites": [flying_gift(book, name) for name in ROUND],
                "Wrong Sprites": [
                    answer(book, name, [hop(name + " giggles", "giggle", height=18)]) for name in OTHERS
                ],
            },
        ),
    ]
