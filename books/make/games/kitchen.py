"""The reader lays the table. The things are in two drawers, and on a shelf that the reader pulls down with a
tassel.
"""
from feast import *
from page import *

PLACE = 25
STAR = 340, 490
BACKGROUND = "library"
SOUNDS = "pop bounce lever_up lever_down".split()


# ---- The things for the table. The lower edge of each thing is at y = 42


def cup(p):
    p.line("M24 -6Q50 -8 46 12Q42 28 20 26", MINT, 8)
    p.form(
        smooth([(-34, -18, 0), (34, -18, 0), (28, 26, 0.7), (12, 42, 0.4), (-12, 42, 0.4), (-28, 26, 0.7)]),
        MINT,
        soft=6,
        lift=(-5, -4),
    )
    p.fill(oval(0, -18, 34, 8), mix(COCOA, AMBER, 0.3))
    p.fill(star_at(0, 12, 11), CREAM)
    for x in (-10, 8):
        p.line("M%g -30q-7 -8 0 -15q6 -7 0 -14" % x, CREAM, 4, 0.6)


def star_at(x, y, r):
    return smooth(
        [
            (
                x + (r if i % 2 == 0 else r * 0.5) * math.sin(math.tau * i / 10),
                y - (r if i % 2 == 0 else r * 0.5) * math.cos(math.tau * i / 10),
                0.3,
            )
            for i in range(10)
        ]
    )


def plate(p):
    p.form(oval(0, 28, 48, 14), CREAM, dark="#c79a8b", soft=4, lift=(-2, -4))
    p.fill(oval(0, 25, 32, 7), mix(ROSE, CREAM, 0.5))
    for x, y, c in ((-14, 14, AMBER), (14, 14, AMBER), (0, -2, HONEY)):
        p.form(oval(x, y, 16, 12), mix(c, CREAM, 0.2), soft=4, lift=(-3, -4))
        p.fill(oval(x - 3, y - 3, 3), COCOA)
        p.fill(oval(x + 6, y + 1, 2.5), COCOA)


def light(p):
    p.glow(0, -42, 40, HONEY, 0.7)
    p.form(oval(0, 34, 32, 9), AMBER, soft=3, lift=(-2, -3))
    p.form(capsule(0, -14, 0, 26, 11, 11), CREAM, dark="#c79a8b", soft=4, lift=(-4, 0))
    p.line("M-10 10L10 0M-10 26L10 16", CORAL, 5)
    p.fill(smooth([(0, -58, 0.2), (10, -38), (0, -26), (-10, -38)]), "#fff1b0")


def flowers(p):
    for x, y, c in ((-20, -30, ROSE), (0, -44, CREAM), (21, -28, HONEY)):
        p.line("M%g %gQ%g 0 0 14" % (x, y, x * 0.5), mix(FERN, MINT, 0.4), 4)
        for i in range(5):
            p.form(
                oval(x + 8 * math.cos(math.tau * i / 5), y + 8 * math.sin(math.tau * i / 5), 7),
                c,
                soft=2,
                lift=(-1, -2),
            )
        p.fill(oval(x, y, 5), AMBER)
    p.form(
        smooth([(-14, 2, 0), (14, 2, 0), (26, 26), (14, 42, 0.3), (-14, 42, 0.3), (-26, 26)]),
        LILAC,
        soft=6,
        lift=(-4, -4),
    )


def jar(p, colour, lid):
    p.form(
        smooth([(-24, -18), (24, -18), (34, 0), (32, 34), (20, 42), (-20, 42), (-32, 34), (-34, 0)]),
        colour,
        light=CREAM,
        soft=7,
        lift=(-6, -5),
    )
    p.form(capsule(-22, -24, 22, -24, 9, 9), lid, soft=3, lift=(-1, -3))
    p.form(oval(0, 12, 20, 15), CREAM, dark="#d9a98c", soft=3, lift=(-1, -2))


def honey(p):
    jar(p, AMBER, CREAM)
    p.fill(oval(0, 12, 9, 7), HONEY)
    p.line("M-3 6V18M3 6V18", COCOA, 3)


def berries(p):
    jar(p, CORAL, FERN)
    for x, y in ((-6, 15), (6, 15), (0, 7)):
        p.fill(oval(x, y, 5), CORAL)


THINGS = dict(cup=cup, cookies=plate, light=light, flowers=flowers, honey=honey, berries=berries)
for name, draw in THINGS.items():
    figure("lay_" + name, 120, 130)(draw)
PICTURES = (
    ["lay_" + name for name in THINGS]
    + """
        kitchen_table kitchen_chest kitchen_drawer kitchen_knob kitchen_knob_down kitchen_shelf kitchen_tassel
        kitchen_tassel_down kitchen_stool pip_party
    """.split()
)


# ---- The furniture


@figure("kitchen_table", 560, 210)
def table(p):
    wood = mix(BARK, AMBER, 0.3)
    for x in (-210, 210):
        p.form("M%g -20h26l-5 116h-16Z" % (x - 13), wood, soft=4, lift=(-3, 0))
    cloth = smooth(
        [
            (-240, -68, 0),
            (240, -68, 0),
            (262, 6, 0.3),
            (200, 26),
            (130, 8),
            (66, 28),
            (0, 10),
            (-66, 28),
            (-130, 8),
            (-200, 26),
            (-262, 6, 0.3),
        ],
        tension=0.6,
    )
    p.form(cloth, CREAM, dark="#c79a8b", soft=9, lift=(-4, -6))
    p.inside(cloth)
    for i in range(-6, 7):
        p.line("M%g -70L%g 40" % (i * 38, i * 43), CORAL, 9, 0.45)
    for y in (-48, -20, 6):
        p.line("M-280 %gH280" % y, CORAL, 8, 0.4)
    p.pop()


@figure("kitchen_stool", 120, 90)
def stool(p):
    wood = mix(BARK, AMBER, 0.42)
    for s in (-1, 1):
        p.form("M%g -24h%gl%g 62h%gZ" % (s * 22, s * 14, s * 6, -s * 12), wood, soft=3, lift=(-2, 0))
    p.form(oval(0, -26, 50, 13), mix(wood, CREAM, 0.15), soft=4, lift=(-1, -4))


@figure("kitchen_chest", 270, 370)
def chest(p):
    wood = mix(BARK, AMBER, 0.42)
    for x in (-92, 92):
        p.form(oval(x, 160, 18, 16), mix(wood, NIGHT, 0.2), soft=4, lift=(-2, -3))
    p.form("M-116 -150H116V158H-116Z", wood, soft=9, lift=(-6, -5))
    p.form(capsule(-118, -156, 118, -156, 13, 13), mix(wood, CREAM, 0.15), soft=4, lift=(-1, -4))
    for y in (-74, 58):
        p.form("M-94 %gh188v108h-188Z" % (y - 54), mix(wood, CORAL, 0.25), soft=6, lift=(-3, -4))
        for x, s in ((-50, 15), (0, 24), (50, 15)):
            p.fill(star_at(x, y, s), HONEY, 0.75)


@figure("kitchen_drawer", 260, 110)
def drawer(p):
    """Draws a drawer, seen from the side. The things in the drawer are partly visible."""
    wood = mix(BARK, AMBER, 0.55)
    p.form("M-124 -8H118V46H-124Z", wood, soft=6, lift=(-3, -5))
    p.form("M104 -30H124V50H104Z", mix(wood, CORAL, 0.35), soft=3, lift=(-2, -3))
    p.line("M-110 8H90M-110 28H90", mix(wood, COCOA, 0.5), 3, 0.4)


@figure("kitchen_shelf", 360, 300)
def hanging_shelf(p):
    for x in (-140, 140):
        p.line("M%g -150V120" % x, mix(BARK, CREAM, 0.5), 6)
        p.form(oval(x, 116, 10), HONEY, soft=3, lift=(-2, -2))
    p.form(capsule(-156, 130, 156, 130, 13, 13), mix(BARK, AMBER, 0.5), soft=4, lift=(-1, -5))


each(
    56,
    60,
    lambda p, dip: (
        p.fill(oval(0, 3 + dip, 20), NIGHT, 0.4, blur=2),
        p.form(oval(0, dip, 20), HONEY, soft=5, lift=(-3, -4)),
        p.fill(oval(-5, dip - 6, 5, 4), "#ffffff", 0.7),
    ),
    kitchen_knob=dict(dip=0),
    kitchen_knob_down=dict(dip=3),
)


def tassel(p, drop):
    p.line("M0 -60V%g" % (drop - 14), mix(BARK, CREAM, 0.5), 5)
    p.form(
        smooth([(-10, drop - 8), (10, drop - 8), (24, drop + 42, 0), (-24, drop + 42, 0)]),
        CORAL,
        soft=5,
        lift=(-4, -3),
    )
    for x in (-12, 0, 12):
        p.line("M%g %gL%g %g" % (x * 0.5, drop + 6, x, drop + 38), ROSE, 3)
    p.form(oval(0, drop - 10, 14), HONEY, soft=4, lift=(-3, -3))


each(70, 116, tassel, kitchen_tassel=dict(drop=0), kitchen_tassel_down=dict(drop=8))


def icon(p):
    p.push("translate(-2 2) scale(0.58)")
    cup(p)
    p.pop()


# ---- The positions

PLACES = {
    name: 452 + 82 * i for i, name in enumerate(("flowers", "cup", "honey", "cookies", "berries", "light"))
}
TOP = 346  # the height at which the things stand on the table
OUT = 204  # how far a drawer opens
SHELF = 635, 500


def stored_thing(book, name, position, corner):
    """Returns a thing in a drawer or on the shelf. After a touch it flies to the table. `corner` is the lower
    left corner of the open drawer or shelf.
    """
    call = "take " + name
    return book.sprite(
        call,
        "lay_" + name,
        position,
        depth=1,
        actions=[
            action(
                "Move To",
                call + " flies",
                {
                    "Move To X": PLACES[name] - corner[0],
                    "Move To Y": TOP - corner[1],
                    "Move To Duration": 0.5,
                    "Ease Type": 2,
                    "Run OnClick": 1,
                    "Sound Effect": "sounds/pop.wav",
                    "Simultaneous Actions": call + " once;",
                    "Next Action In Sequence": "lay %s is done" % name,
                },
            ),
            action("Deactivate", call + " once"),
            action("Set Not Visible", call + " is there"),
        ],
    )


def thing_on_table(book, name):
    """Returns a thing on the table. It appears when the reader takes the thing from the drawer. It is counted
    only once, even if the reader takes it again.
    """
    call = "lay " + name
    return [
        book.sprite(
            name + " on the table",
            "lay_" + name,
            (PLACES[name], TOP),
            depth=3,
            keys={"Visible": 0, "Active": 0},
            actions=[
                # This thing appears before the thing from the drawer is hidden. Otherwise both would be invisible
                # for a moment.
                action(
                    "Fade In",
                    call + " is done",
                    {
                        "Simultaneous Actions": "take %s is there;%s one more;" % (name, call),
                        "Next Action In Sequence": call + " stands",
                    },
                ),
                action("Activate", call + " stands"),
                hop(call + " hops", "bounce", height=14),
            ],
        ),
        book.counter(call, 1, "kitchen one more"),
    ]


def drawer_item(book, number, y, things):
    name = "drawer %d" % number
    return record(
        "Slide Windows",
        name,
        {
            "Position X": -84,
            "Position Y": y,
            "MoveTo X": OUT - 84,
            "MoveTo Y": y,
            "Anchor X": 0,
            "Anchor Y": 0,
            "Time to Move": 0.5,
            "Depth": 2,
            "Action Before Open": name + " opens",
            "Action Before Close": name + " shuts",
            "Action List": [
                action("Sound Effect", name + " " + does, {"Sound Effect": "sounds/%s.wav" % sound})
                for does, sound in (("opens", "lever_down"), ("shuts", "lever_up"))
            ],
            # The closed drawer is behind the chest. Only its knob is visible.
            "Window Sprite": book.sprite(
                name + " box", "kitchen_drawer", (126, 30), depth=2, keys={"Scale X": 0.92 / PIXELS_PER_POINT}
            ),
            "Slide Button": book.button(name + " knob", "kitchen_knob", (262, 24), kind="Slide Button"),
            "Items": [
                stored_thing(book, thing, (64 + 88 * i, 66), corner=(OUT - 84, y))
                for i, thing in enumerate(things)
            ],
        },
    )


def items(book):
    x, y = SHELF
    return [
        book.sprite("kitchen stool", "kitchen_stool", (932, 202), depth=0),
        book.sprite(
            "kitchen pip",
            "pip_party",
            (925, 330),
            depth=0,
            size=0.8,
            actions=[hop("kitchen pip hops", "bounce")],
        ),
        book.sprite("kitchen table", "kitchen_table", (658, 250), depth=1),
        record(
            "Slide Window Container",
            "kitchen drawers",
            {
                "Position X": 0,
                "Position Y": 0,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 4,
                "Slide Windows": [
                    drawer_item(book, 1, 376, ("cup", "cookies")),
                    drawer_item(book, 2, 244, ("light", "flowers")),
                ],
            },
        ),
        book.sprite("kitchen chest", "kitchen_chest", (42, 340), depth=5),
        record(
            "Sliding Tool Bar",
            "kitchen shelf",
            {
                "Position X": x,
                "Position Y": 768 + 14,
                "Open Position X": x,
                "Open Position Y": y,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 6,
                "Items": [
                    book.sprite("kitchen board", "kitchen_shelf", (0, 130), depth=0),
                    stored_thing(book, "honey", (-70, 54), corner=SHELF),
                    stored_thing(book, "berries", (70, 54), corner=SHELF),
                ],
                "Button Show Hide": book.button(
                    "kitchen tassel",
                    "kitchen_tassel",
                    (0, -48),
                    kind="Base Button",
                    depth=2,
                    sound="lever_down",
                ),
            },
        ),
        *[item for name in THINGS for item in thing_on_table(book, name)],
        book.counter("kitchen", len(THINGS), "kitchen won", wait=0.5),
    ]
