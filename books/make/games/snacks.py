"""Four guests are hungry. The reader touches a guest and then the right snack, and the snack flies to the
guest.
"""
from furniture import *
from page import *

PLACE = 10
STAR = 512, 625


def BACKGROUND():
    """Draws a meadow with a blanket. The guests sit behind the blanket, and the snacks are on it."""
    p = scene()
    sky(p, seed=91, at=0.5, stars=70)
    distance(
        p, [(LEFT, 300), (90, 286), (330, 304), (560, 280), (800, 300), (1000, 284), (1194, 302)], 92, 14
    )
    grass = [(LEFT, 356), (150, 340), (420, 352), (700, 338), (960, 354), (1194, 340)]
    colour = mix(mix(FERN, MINT, 0.1), DEEP, 0.35)
    hill(p, grass, colour, light=mix(colour, MINT, 0.5))
    for x, size, seed in ((-90, 190, 93), (1110, 200, 94)):
        leafy(p, x, 420, size, mix(FERN, PINE, 0.45), seed)
    blanket = smooth(
        [(96, 404, 0.2), (512, 396), (928, 404, 0.2), (1004, 590, 0.2), (512, 602), (20, 590, 0.2)],
        tension=0.4,
    )
    p.fill(blanket, NIGHT, 0.4, blur=6, extra='transform="translate(0 8)"')
    p.form(blanket, ROSE, soft=8, lift=(-3, -5), strength=0.5)
    p.inside(blanket)
    for i in range(11):
        p.line("M%g 380L%g 620" % (96 + i * 83.2, 14 + i * 99.6), CREAM, 22, 0.32)
    for y, w in ((424, 14), (466, 17), (514, 20), (568, 24)):
        p.line("M0 %gH1024" % y, CREAM, w, 0.32)
    p.pop()
    r = dice(95)
    for _ in range(16):
        flower(
            p,
            r.choice((r.uniform(LEFT, 0), r.uniform(1024, 1194))),
            r.uniform(430, 590),
            r.uniform(9, 13),
            r.choice((ROSE, CREAM, HONEY)),
        )
    reading_ground(p, 96, top=612)
    return p


def cheese(p):
    p.form(
        smooth([(-46, 22, 0.2), (-46, -2, 0.2), (30, -34, 0.3), (50, -4, 0.2), (50, 22, 0.2)], tension=0.4),
        HONEY,
        soft=6,
        lift=(-4, -5),
    )
    p.line("M-44 -1H48", mix(HONEY, AMBER, 0.6), 3)
    for x, y, r in ((-20, 11, 7), (12, 9, 6), (32, 15, 4), (20, -16, 5)):
        p.form(oval(x, y, r), mix(HONEY, AMBER, 0.7), soft=2, lift=(1, 2))


def lettuce(p):
    for turn, colour in (
        (-38, mix(FERN, MINT, 0.45)),
        (38, mix(FERN, MINT, 0.35)),
        (0, mix(MINT, HONEY, 0.25)),
    ):
        p.push("rotate(%g 0 30)" % turn)
        p.form(
            smooth([(0, 34), (-22, 14), (-30, -14), (-14, -24), (0, -42), (14, -24), (30, -14), (22, 14)]),
            colour,
            soft=5,
            lift=(-3, -4),
        )
        p.line("M0 30V-24M0 10L-14 -4M0 4L14 -10", CREAM, 3, 0.6)
        p.pop()


def cherries(p):
    p.line("M-20 10Q-14 -24 10 -40Q16 -16 24 14", mix(FERN, MINT, 0.3), 5)
    p.form(smooth([(10, -40), (30, -52), (50, -42), (32, -30)]), mix(FERN, MINT, 0.4), soft=3, lift=(-2, -3))
    for x, y in ((-21, 18), (24, 22)):
        p.form(oval(x, y, 21), CORAL, soft=5, lift=(-4, -5))
        p.fill(oval(x - 7, y - 8, 5, 4), "#ffffff", 0.7)


def apple(p):
    p.form(
        smooth([(0, -22), (24, -30), (42, -6), (30, 30), (0, 34), (-30, 30), (-42, -6), (-24, -30)]),
        mix(CORAL, HONEY, 0.25),
        soft=7,
        lift=(-5, -6),
    )
    p.line("M0 -22Q0 -38 8 -44", BARK, 5)
    p.form(smooth([(6, -34), (24, -48), (38, -38), (22, -28)]), mix(FERN, MINT, 0.4), soft=3, lift=(-2, -3))


def hedgehog(p, mood="open"):
    p.push("scale(0.52)")
    pip(p, mood=mood, mouth="open" if mood == "happy" else "smile")
    p.pop()


GUESTS = {
    "mouse": (mouse, cheese),
    "snail": (snail, lettuce),
    "bird": (bird, cherries),
    "hedgehog": (hedgehog, apple),
}
PICTURES = ["plate", "snack_glow"] + [
    kind + name for name in GUESTS for kind in ("guest_", "glad_", "snack_")
]
SOUNDS = "pop munch mouse".split()


@figure("snack_glow", 230, 230)
def snack_glow(p):
    """Draws the light around a selected guest or snack."""
    for reach in (112, 96, 84):
        p.glow(0, 0, reach, MOON, 1)


def guest(p, draw, mood):
    p.fill(oval(0, 46, 50, 9), NIGHT, 0.4, blur=4)
    draw(p, mood=mood)


def snack(p, draw):
    p.push("translate(0 2)")
    draw(p)
    p.pop()


for name, (who, what) in GUESTS.items():
    each(
        150,
        146,
        guest,
        **{"guest_" + name: dict(draw=who, mood="open"), "glad_" + name: dict(draw=who, mood="happy")}
    )
    figure("snack_" + name, 116, 116, what)(snack)


@figure("plate", 160, 60)
def plate(p):
    p.fill(oval(0, 8, 74, 18), NIGHT, 0.4, blur=3)
    p.form(oval(0, 0, 74, 20), CREAM, dark="#c79a8b", soft=4, lift=(-2, -4))
    p.fill(oval(0, -1, 50, 11), mix(CREAM, ROSE, 0.4))


def icon(p):
    p.push("translate(0 2) scale(0.52)")
    cheese(p)
    p.pop()


def highlight(book, name, position, size):
    return book.sprite(
        name + " light",
        "snack_glow",
        position,
        depth=2,
        keys={"Visible": 0},
        size=size,
        actions=[
            action("Fade In", name + " glows", {"Duration": 0.15}),
            action("Fade Out", name + " glows no more", {"Duration": 0.15}),
        ],
    )


def chosen_by(name):
    """Returns the actions of a selected item. The game makes selected items darker. These actions make the
    item bright again, and show a light around it.
    """
    return [
        action(
            "Do Nothing", name + " is chosen", {"Run OnClick": 1, "Simultaneous Actions": name + " glows;"}
        ),
        action("Tint", name + " stays bright", {"Duration": 0.4, "Color": "255;255;255;255"}),
    ]


def pair(book, name, x, snack_x):
    """Returns a guest and the right snack. If the reader selects both, the snack flies to the guest and
    disappears.
    """
    eats = name + " eats"
    return record(
        "Match Pair",
        name + " and snack",
        {
            "On Match Success Action Id": name + " snack flies",
            "On Click Action Id": name + " touched",
            "Action List": [
                action(
                    "Do Nothing",
                    name + " touched",
                    {
                        "Sound Effect": "sounds/pop.wav",
                        "Simultaneous Actions": "%s stays bright;%s snack stays bright;" % (name, name),
                    },
                )
            ],
            "Sprite 1": book.sprite(
                name,
                "guest_" + name,
                (x, 420),
                depth=2,
                size=1.5,
                actions=[
                    change_image(
                        eats,
                        book.image_path("glad_" + name),
                        keys={
                            "Sound Effect": "sounds/munch.wav",
                            "Simultaneous Actions": eats + " and hops;",
                        },
                    ),
                    hop(eats + " and hops", None, height=20, keys={"Run OnClick": 0}),
                    *chosen_by(name),
                    *shake(name, "says no"),
                ],
            ),
            "Sprite 2": book.sprite(
                name + " snack",
                "snack_" + name,
                (snack_x, 262),
                depth=4,
                size=1.2,
                actions=[
                    action(
                        "Move To",
                        name + " snack flies",
                        {
                            "Move To X": x,
                            "Move To Y": 400,
                            "Move To Duration": 0.45,
                            "Ease Type": 2,
                            "Simultaneous Actions": "nobody is chosen;",
                            "Next Action In Sequence": name + " snack eaten",
                        },
                    ),
                    action(
                        "Set Not Visible",
                        name + " snack eaten",
                        {"Simultaneous Actions": "%s;%s snack is gone;" % (eats, name)},
                    ),
                    action("Deactivate", name + " snack is gone"),
                    *chosen_by(name + " snack"),
                ],
            ),
        },
    )


def items(book):
    places = 170, 398, 626, 854
    order = 2, 0, 3, 1
    return [
        *[
            book.sprite("plate %d" % (i + 1), "plate", (x, 220), depth=1, size=1.1)
            for i, x in enumerate(places)
        ],
        *[highlight(book, name, (places[i], 420), size=1.25) for i, name in enumerate(GUESTS)],
        *[
            highlight(book, name + " snack", (places[order[i]], 262), size=0.95)
            for i, name in enumerate(GUESTS)
        ],
        record(
            "Match Pairs Game",
            "snacks game",
            {
                "Depth": 3,
                "On Opened Fail Action Id": "no thank you",
                "On Finished Game Action Id": "snacks all gone",
                "Pairs Container": [
                    pair(book, name, places[i], places[order[i]]) for i, name in enumerate(GUESTS)
                ],
            },
        ),
        record(
            "Page Item",
            "snacks heard",
            {
                "Action List": [
                    action(
                        "Do Nothing",
                        "no thank you",
                        {
                            "Sound Effect": "sounds/mouse.wav",
                            "Simultaneous Actions": "nobody is chosen;"
                            + "".join(name + " says no;" for name in GUESTS),
                        },
                    ),
                    action(
                        "Do Nothing",
                        "nobody is chosen",
                        {
                            "Simultaneous Actions": "".join(
                                "%s glows no more;%s snack glows no more;" % (name, name) for name in GUESTS
                            )
                        },
                    ),
                ]
            },
        ),
        timer("snacks all gone", 1.4, "snacks won"),
    ]
