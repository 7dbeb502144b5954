"""Presents float above a meadow. They fall when the reader pulls a lever."""
from furniture import *
from page import *

PLACE = 3
STAR = 545, 530
BACKGROUND = "meadow"
PICTURES = "present1 present2 present3 blanket lever lever_post pip_party".split()
SOUNDS = "lever_up lever_down bounce giggle".split()
UP, DOWN = 470, 330  # the y coordinates of the lever


def present(p, paper, ribbon, w, h):
    p.push("translate(0 7)")
    path = "M%g %gh%gv%gh%gZ" % (-w / 2, -h / 2 + 8, w, h - 8, -w)
    p.form(path, paper, soft=6, lift=(-4, -4))
    p.inside(path)
    for i in range(5):
        p.fill(oval(-w * 0.42 + i * w * 0.21, h * (0.1 if i % 2 else 0.3), 5), CREAM, 0.7)
    p.fill("M-8 %gh16v%gh-16Z" % (-h / 2, h), ribbon)
    p.pop()
    p.form(
        "M%g %gh%gv16h%gZ" % (-w / 2 - 4, -h / 2 + 8, w + 8, -w - 8),
        mix(paper, CREAM, 0.2),
        soft=3,
        lift=(-2, -3),
    )
    for s in (-1, 1):
        p.form(
            smooth([(0, -h / 2 + 8), (s * 10, -h / 2 - 12), (s * 28, -h / 2 - 12), (s * 24, -h / 2 + 4)]),
            ribbon,
            soft=3,
            lift=(-2, -3),
        )
    p.pop()


for i, look in enumerate(((CORAL, HONEY, 84, 76), (FERN, ROSE, 100, 66), (LILAC, MINT, 70, 86))):
    figure("present%d" % (i + 1), look[2] + 10, look[3] + 14, *look)(present)


@figure("blanket", 690, 44)
def blanket(p):
    p.push("translate(0 -5)")
    path = smooth([(-340, 0), (-200, -16), (0, -12), (200, -16), (340, 0), (330, 18), (0, 26), (-330, 18)])
    p.form(path, ROSE, soft=6, lift=(-2, -5))
    p.inside(path)
    for x in range(-320, 340, 64):
        p.line("M%g -30L%g 34" % (x, x - 26), CREAM, 14, 0.55)
    p.pop()
    p.pop()


@figure("lever_post", 110, 250)
def post(p):
    """Draws the post of the lever, with an arrow at each end."""
    p.form(capsule(0, -92, 0, 92, 34, 34), mix(BARK, AMBER, 0.25), soft=8, lift=(-5, -4))
    p.line("M0 -72V72", mix(BARK, NIGHT, 0.6), 16)
    p.line("M-12 -100L0 -112L12 -100", CREAM, 6)
    p.line("M-12 100L0 112L12 100", HONEY, 6)


@figure("lever", 110, 84)
def lever(p):
    p.glow(0, 0, 54, HONEY, 0.5)
    p.form(capsule(-38, 0, 38, 0, 14, 14), mix(BARK, CREAM, 0.4), soft=4, lift=(-3, -4))
    p.form(oval(0, 0, 26), CORAL, soft=6, lift=(-4, -5))
    for s in (-1, 1):
        eye(p, s * 9, -4, 4)
    p.line("M-6 7Q0 13 6 7", COCOA, 3)


def icon(p):
    p.push("scale(0.52)")
    present(p, CORAL, HONEY, 84, 76)
    p.pop()


def present_item(book, i, x, y):
    """Returns a present. If the reader touches the present, the lever jumps, because the lever makes the
    presents fall.
    """
    name = "present %d" % (i + 1)
    return book.sprite(
        name,
        "present%d" % (i % 3 + 1),
        (x, y),
        depth=3,
        keys={
            "Shape": {"Class": "Bounding Box"},
            **body(On_Collides_Action_Ids="presents one more;"),
            "Action List": [
                action(
                    "Do Nothing",
                    name + " is touched",
                    {
                        "Run OnClick": 1,
                        "Sound Effect": "sounds/bounce.wav",
                        "Simultaneous Actions": "lever post hops;",
                    },
                )
            ],
        },
    )


def items(book):
    handle = book.sprite(
        "lever",
        "lever",
        (100, UP),
        depth=5,
        keys={
            "Class": "Gravity Lever",
            "No Gravity Lever Position": "100;%d" % UP,
            "With Gravity Lever Position": "100;%d" % DOWN,
            "Sound Turn On": "sounds/lever_down.wav",
            "Sound Turn Off": "sounds/lever_up.wav",
        },
        size=1.1,
        touch={"Class": "Drag", "Do not drag X axis": 1, "Low Y Limit": DOWN, "High Y Limit": UP},
    )
    places = ((320, 530), (390, 650), (545, 530), (615, 650), (770, 530))
    return [
        book.sprite(
            "lever post",
            "lever_post",
            (100, (UP + DOWN) / 2),
            depth=1,
            size=1.1,
            actions=[hop("lever post hops", None, height=12, keys={"Run OnClick": 0})],
        ),
        record(
            "Gravity Controler",
            "presents in the air",
            {
                "Depth": 3,
                "Items": [present_item(book, i, x, y) for i, (x, y) in enumerate(places)],
                "Gravity Lever Member": handle,
            },
        ),
        book.sprite(
            "blanket",
            "blanket",
            (540, 212),
            depth=2,
            keys={"Shape": {"Class": "Bounding Box"}, **body(Body_Type="static")},
        ),
        book.sprite(
            "pip waits", "pip_party", (930, 290), depth=1, size=0.8, actions=[hop("pip hops", "giggle")]
        ),
        book.counter("presents", 1, "presents won", wait=2.5),
    ]


def world(book):
    return {
        "Class": "World For Physics",
        "Use Accelerometer": 0,
        "Gravity Y": -14,
        "Walls": walls((200, 2000), (200, 200), (880, 200), (880, 2000)),
    }
