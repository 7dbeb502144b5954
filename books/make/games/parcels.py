"""A memory game with presents. Each thing is in two of the presents."""
from feast import *
from page import *

PLACE = 9
STAR = 895, 290
BACKGROUND = "party"
INSIDE = {
    "cake": (cake, 0.5, 4),
    "mouse": (mouse, 1.05, 0),
    "snail": (snail, 0.86, 0),
    "star": (lambda p: star(p, 50, mood="happy", glow=False), 1, 2),
}
PICTURES = ["parcel", "moon_cake"] + ["parcel_" + name for name in INSIDE]
SOUNDS = "pop star4 giggle".split()
PAPER = smooth(
    [(-66, -76), (0, -78), (66, -76), (69, 0), (66, 76), (0, 78), (-66, 76), (-69, 0)], tension=0.35
)


@figure("parcel", 156, 176)
def parcel(p):
    """Draws a wrapped present."""
    p.fill(PAPER, NIGHT, 0.35, blur=3, extra='transform="translate(0 5)"')
    p.form(PAPER, CORAL, soft=7, lift=(-4, -5))
    p.inside(PAPER)
    for i in range(4):
        for k in range(5):
            p.fill(oval(-54 + i * 36 + k % 2 * 18, -64 + k * 32, 5), CREAM, 0.55)
    p.line("M0 -90V90M-80 6H80", mix(HONEY, AMBER, 0.4), 20)
    p.line("M0 -90V90M-80 6H80", HONEY, 15)
    p.pop()
    for s in (-1, 1):
        p.form(
            smooth([(0, 4), (s * 20, -24), (s * 44, -26), (s * 46, 0), (s * 26, 12)]),
            HONEY,
            soft=4,
            lift=(-2, -4),
        )
        p.form(
            smooth([(0, 6), (s * 14, 20), (s * 32, 40), (s * 16, 42), (s * 4, 24)]),
            HONEY,
            soft=4,
            lift=(-2, -4),
        )
    p.form(oval(0, 5, 11), mix(HONEY, CREAM, 0.3), soft=3, lift=(-2, -3))


def opened(p, inside):
    p.fill(PAPER, NIGHT, 0.35, blur=3, extra='transform="translate(0 5)"')
    p.form(PAPER, CREAM, dark="#d9a98c", soft=7, lift=(-3, -5), strength=0.6)
    p.fill(oval(0, 0, 58, 62), mix(MINT, CREAM, 0.45), 0.8)
    draw, size, lower = INSIDE[inside]
    p.push("translate(0 %g) scale(%g)" % (lower, size))
    draw(p)
    p.pop()


each(156, 176, opened, **{"parcel_" + name: dict(inside=name) for name in INSIDE})


def icon(p):
    p.push("scale(0.32)")
    parcel(p)
    p.pop()


def items(book):
    def side(image):
        return {"Class": "Sprite 3D", "Image Path": book.image_path(image)}

    # The position of a card is the position of its lower left corner.
    places = "".join("%g;%g;" % (38.2 + 184 * column, y) for y in (475.2, 265.2) for column in range(4))
    return [
        book.sprite(
            "parcels moon",
            "moon_cake",
            (895, 530),
            depth=1,
            size=0.62,
            actions=[hop("parcels moon hops", "giggle", height=14)],
        ),
        record(
            "Memory Game",
            "parcels game",
            {
                "Depth": 2,
                "Cards Positions": places,
                "On Click Action Id": "parcel rustles",
                "On Opened Sucess Action Id": "parcels match",
                "On Finished Game Action Id": "parcels won",
                "Memory Cards Container": [
                    record(
                        "Memory Card",
                        "parcel with a " + name,
                        {
                            "Scale X": 1.1 / PIXELS_PER_POINT,
                            "Scale Y": 1.1 / PIXELS_PER_POINT,
                            "Sprite Front": side("parcel"),
                            "Sprite Behind": side("parcel_" + name),
                        },
                    )
                    for name in INSIDE
                ],
            },
        ),
        record(
            "Page Item",
            "parcels heard",
            {
                "Action List": [
                    action("Do Nothing", name, {"Sound Effect": "sounds/%s.wav" % sound})
                    for name, sound in (("parcel rustles", "pop"), ("parcels match", "star4"))
                ]
            },
        ),
    ]
