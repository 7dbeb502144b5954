"""Two pictures of the party with five differences. The reader can touch a difference in either picture."""
from feast import *
from page import *

PLACE = 15
STAR = 512, 690
BACKGROUND = "party"
PICTURES = "twins twins_found twins_puff".split()
SOUNDS = "pop star1 star2 star3 star4 star5".split()
WIDE_PICTURE, HIGH_PICTURE, APART = 440, 430, 470
# The positions of the differences in the left picture, measured from its centre. Positive y values are below
# the centre.
SPOTS = dict(hat=(-90, -52), candle=(118, -8), star=(-160, -164), flag=(34, -176), mushroom=(-30, 164))


def party(p, other):
    """Draws one of the two pictures. With `other` = True it contains the differences."""
    w, h = WIDE_PICTURE / 2, HIGH_PICTURE / 2
    frame = "M%g %gH%gV%gH%gZ" % (-w, -h, w, h, -w)
    p.fill(frame, p.down((NIGHT, 0), (DUSK, 0.35), (LILAC, 0.7)))
    p.inside(frame)
    r = dice(51)
    for _ in range(24):
        p.fill(oval(r.uniform(-w, w), r.uniform(-h, 0), r.choice((1, 1.6, 2.4))), CREAM, 0.8)
    p.line("M%g -200Q-70 -150 40 -196T%g -190" % (-w, w), mix(BARK, CREAM, 0.3), 3)
    for i, (x, y) in enumerate(
        ((-180, -184), (-110, -174), (-40, -182), (34, -194), (100, -202), (170, -198))
    ):
        colour = (CORAL, HONEY, MINT, ROSE, LILAC, HONEY)[i]
        p.form("M%g %gh30l-15 34Z" % (x - 15, y), MINT if other and i == 3 else colour, soft=3, lift=(-2, -2))
    if not other:
        p.push("translate(%g %g)" % SPOTS["star"])
        star(p, 20, glow=False, mood="happy")
        p.pop()
    p.form(
        smooth([(-300, 90), (-100, 60), (60, 78), (300, 56), (320, 400), (-320, 400)]),
        FERN,
        light=MINT,
        soft=10,
        lift=(0, -10),
    )
    p.push("translate(-96 58) scale(0.86)")
    pip(p, mood="happy", mouth="open", arms=("up", "up"))
    p.pop()
    party_hat(p, -92, -20, 0.9, 6, HONEY if other else CORAL, CORAL if other else CREAM)
    p.push("translate(92 80) scale(0.86)")
    cake(p, 2 if other else 3)
    p.pop()
    mushroom(p, SPOTS["mushroom"][0], SPOTS["mushroom"][1] + 26, 46, LILAC if other else CORAL)
    flower(p, 180, 190, 15, ROSE)
    flower(p, -186, 180, 15, CREAM)
    p.pop()
    p.line(frame, AMBER, 12)
    p.line(frame, HONEY, 6)


@figure("twins", APART + WIDE_PICTURE + 20, HIGH_PICTURE + 20)
def twins(p):
    for side in (-1, 1):
        p.push("translate(%g 0)" % (side * APART / 2))
        party(p, side == 1)
        p.pop()


@figure("twins_found", 120, 120)
def ring(p):
    p.line(oval(0, 0, 48), mix(CORAL, NIGHT, 0.4), 13, 0.5)
    p.line(oval(0, 0, 48), MOON, 9)
    for i in range(5):
        sparkle(p, 48 * math.cos(i * 1.26), 48 * math.sin(i * 1.26), 12)


@figure("twins_puff", 90, 90)
def puff(p):
    """Draws a small cloud of dust. It appears when the reader touches a place without a difference."""
    for i in range(7):
        a = math.tau * i / 7
        p.fill(oval(24 * math.cos(a), 24 * math.sin(a), 11), CREAM, 0.55, blur=2)


def icon(p):
    for s in (-1, 1):
        p.form("M%g -15h20v30h-20Z" % (s * 12 - 10), (HONEY, MINT)[s > 0], soft=3, lift=(-1, -2))
        p.fill(oval(s * 12, 0, 6), CORAL if s > 0 else NIGHT)


def items(book):
    spots = "".join(
        "%d;%d;" % ((x - APART / 2) * PIXELS_PER_POINT, -y * PIXELS_PER_POINT) for x, y in SPOTS.values()
    )
    notes = [
        action("Sound Effect", "twins %d" % i, {"Sound Effect": "sounds/star%d.wav" % (i + 1)})
        for i in range(5)
    ] + [action("Sound Effect", "twins puff", {"Sound Effect": "sounds/pop.wav"})]
    return [
        book.sprite(
            "twin pictures",
            "twins",
            (512, 420),
            depth=2,
            keys={
                "Class": "Seven Differences Game",
                "Difference Spots": spots,
                "Difference X Offset": APART,
                "Hit Radius": 48,
                "Right Mark": book.image_path("twins_found"),
                "Wrong Mark": book.image_path("twins_puff"),
                "Marker Action ID": "twins ",
                "Wrong Hit Action ID": "twins puff",
                "Sequential Marker": 0,
                "Winning Action ID": "twins won",
                "Action List": notes,
            },
        )
    ]
