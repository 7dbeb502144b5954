"""A jigsaw puzzle with six pieces. Its image shows the party."""
from furniture import *
from feast import cake, moon_party, party_hat, pip_party
from page import *

PLACE = 19
STAR = 890, 430
BACKGROUND = "meadow"
COLUMNS, ROWS, SIDE, KNOB = 3, 2, 170, 25
MIDDLE = 512, 420
PICTURES = ["photo%d" % i for i in range(COLUMNS * ROWS)] + ["photo_frame"]
SOUNDS = "pop bounce leaves star4".split()


def photo(p):
    p.add(
        '<rect x="-300" y="-220" width="600" height="440" fill="%s"/>'
        % p.down(NIGHT, DUSK, (LILAC, 0.7), PEACH)
    )
    r = dice(4)
    for _ in range(30):
        sparkle(p, r.uniform(-250, 250), r.uniform(-168, 10), r.uniform(3, 7), 0.8)
    p.line("M-280 -170Q-100 -96 60 -176", mix(BARK, CREAM, 0.4), 3)
    for i in range(7):
        t = (i + 0.6) / 7.4
        x, y = (
            -280 * (1 - t) ** 2 - 200 * t * (1 - t) + 60 * t * t,
            -170 * (1 - t) ** 2 - 192 * t * (1 - t) - 176 * t * t,
        )
        p.form("M%g %gh30l-15 34Z" % (x - 15, y), (CORAL, HONEY, MINT, ROSE)[i % 4], soft=3, lift=(-2, -2))
    p.line("M0 -40Q-10 0 4 40", CREAM, 2.5, 0.8)
    p.form(oval(0, -78, 32, 38), "#8fb6ea", soft=6, lift=(-6, -7))
    p.push("translate(-200 -64) scale(0.8)")
    bird(p, mood="happy")
    p.pop()
    p.form(
        smooth([(-320, 100), (-120, 74), (100, 92), (320, 70), (340, 260), (-340, 260)]),
        FERN,
        soft=10,
        lift=(0, -8),
    )
    for x, y, scale, draw in (
        (150, -40, 0.62, moon_party),
        (-150, 66, 0.72, pip_party),
        (14, 104, 0.66, cake),
    ):
        p.push("translate(%g %g) scale(%g)" % (x, y, scale))
        draw(p)
        p.pop()
    p.push("translate(176 116) scale(0.8)")
    frog(p, mood="happy")
    party_hat(p, 0, -52, 0.42, -6, HONEY, CORAL)
    p.pop()


def side(x1, y1, x2, y2, knob):
    """Returns a line with a round knob in its middle. With `knob` = 1 the knob is on the left side of the
    line, with -1 on the right side. With 0 there is no knob.
    """
    if not knob:
        return "L%g %g" % (x2, y2)
    n = math.hypot(x2 - x1, y2 - y1)
    dx, dy = (x2 - x1) / n, (y2 - y1) / n
    neck = KNOB * 0.6
    mx, my = (x1 + x2) / 2, (y1 + y2) / 2
    return "L%g %gA%g %g 0 1 %d %g %gL%g %g" % (
        mx - dx * neck,
        my - dy * neck,
        KNOB * 0.8,
        KNOB * 0.8,
        knob > 0,
        mx + dx * neck,
        my + dy * neck,
        x2,
        y2,
    )


def knob(column, row, across):
    """Returns the direction of the knob between two pieces: 1 for right or down, -1 for left or up, 0 at the
    edge of the image.
    """
    last = column >= COLUMNS - 1 if across else row >= ROWS - 1
    return 0 if last or column < 0 or row < 0 else 1 if (column + row) % 2 else -1


def piece(p, column, row):
    """Draws a piece. The first row is at the top."""
    h = SIDE / 2
    edge = (
        "M%g %g" % (-h, -h)
        + side(-h, -h, h, -h, -knob(column, row - 1, False))
        + side(h, -h, h, h, knob(column, row, True))
        + side(h, h, -h, h, knob(column, row, False))
        + side(-h, h, -h, -h, -knob(column - 1, row, True))
        + "Z"
    )
    p.fill(edge, NIGHT, 0.4, blur=4, extra='transform="translate(2 5)"')
    p.inside(edge)
    p.push("translate(%g %g)" % (((COLUMNS - 1) / 2 - column) * SIDE, ((ROWS - 1) / 2 - row) * SIDE))
    photo(p)
    p.pop()
    p.pop()
    p.line(edge, CREAM, 2.4, 0.7)


for i in range(COLUMNS * ROWS):
    figure("photo%d" % i, SIDE + 4 * KNOB, SIDE + 4 * KNOB, column=i % COLUMNS, row=i // COLUMNS)(piece)


@figure("photo_frame", COLUMNS * SIDE + 60, ROWS * SIDE + 60)
def photo_frame(p):
    w, h = COLUMNS * SIDE, ROWS * SIDE
    p.fill(
        "M%g %gh%gv%gh%gZ" % (-w / 2 - 18, -h / 2 - 18, w + 36, h + 36, -w - 36),
        NIGHT,
        0.5,
        blur=6,
        extra='transform="translate(0 6)"',
    )
    p.form(
        "M%g %gh%gv%gh%gZ" % (-w / 2 - 18, -h / 2 - 18, w + 36, h + 36, -w - 36),
        mix(BARK, AMBER, 0.35),
        soft=6,
        lift=(-4, -5),
    )
    p.add(
        '<rect x="%g" y="%g" width="%g" height="%g" fill="%s"/>'
        % (-w / 2, -h / 2, w, h, mix(CREAM, LILAC, 0.35))
    )
    # A pale image behind the pieces shows the reader where they belong.
    p.inside("M%g %gh%gv%gh%gZ" % (-w / 2, -h / 2, w, h, -w))
    p.push(opacity=0.28)
    photo(p)
    p.pop()
    p.pop()


def icon(p):
    p.push("translate(2 2) scale(0.24)")
    edge = (
        "M-70 -70"
        + side(-70, -70, 70, -70, 1)
        + side(70, -70, 70, 70, 1)
        + side(70, 70, -70, 70, -1)
        + side(-70, 70, -70, -70, 0)
        + "Z"
    )
    p.form(edge, CORAL, soft=10, lift=(-7, -8))
    p.pop()


def items(book):
    left, top = MIDDLE[0] - (COLUMNS - 1) * SIDE / 2, MIDDLE[1] + (ROWS - 1) * SIDE / 2
    pieces = [
        book.sprite(
            "photo %d" % i,
            "photo%d" % i,
            (left + i % COLUMNS * SIDE, top - i // COLUMNS * SIDE),
            keys={
                "Class": "Pieces",
                "Right Place Radious": 70,
                "Sound When Click": "sounds/pop.wav",
                **book.touch_area("photo%d" % i),
            },
        )
        for i in range(COLUMNS * ROWS)
    ]
    return [
        book.sprite("photo frame", "photo_frame", MIDDLE, depth=0),
        record(
            "Puzzle",
            "photo",
            {
                "Depth": 1,
                "Pieces": pieces,
                "Initial Puzzle": 1,
                "Assemble Scale": 1 / PIXELS_PER_POINT,
                "Disassemble Scale": 0.72 / PIXELS_PER_POINT,
                "Assemble Time": 0.2,
                "Avaliable Position": "".join("%d;%d;" % (x, y) for x in (104, 920) for y in (610, 440, 270)),
                "Broken Glass Sound Effect": "sounds/leaves.wav",
                "Piece Placed Sound Effect": "sounds/bounce.wav",
                "Puzzle Done Sound Effect": "sounds/star4.wav",
                "Puzzle Finished ID": "jigsaw won",
            },
        ),
    ]
