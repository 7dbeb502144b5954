"""A present with four switches that look like stars. The stars above the present show the right code."""
from furniture import *
from page import *

PLACE = 22
STAR = 880, 430
BACKGROUND = "home"
MIDDLE, SIZE = (560, 372), (400, 420)
CODE = 1, 0, 1, 1
PICTURES = "present present_open lock_on lock_off".split()
SOUNDS = "pop bounce star5".split()


def lit(p, x, y, r, on):
    p.push("translate(%g %g)" % (x, y), 1 if on else 0.4)
    star(p, r, mood="happy" if on else "closed", tint=HONEY if on else LILAC, glow=on)
    p.pop()


def present(p, opened):
    """Draws the present. While it is closed, the code is visible above it. The switches are separate
    items.
    """
    if opened:
        p.glow(0, -30, 200, MOON, 0.9)
        for x, y, r, c in ((-84, -84, 36, CORAL), (82, -104, 40, "#8fb6ea"), (0, -146, 44, HONEY)):
            p.line("M%g %gQ%g %g 0 20" % (x, y + r, x * 0.6, y + 80), CREAM, 2.5, 0.8)
            p.form(oval(x, y, r * 0.9, r), c, soft=6, lift=(-6, -7))
    p.fill(oval(0, 180, 176, 16), NIGHT, 0.45, blur=6)
    p.form("M-150 10h300v170h-300Z", CORAL, soft=10, lift=(-7, -4))
    p.form("M-24 10h48v170h-48Z", CREAM, dark="#d9a98c", soft=4, lift=(-3, 0))
    p.form("M-166 62h332v70h-332Z", mix(DUSK, NIGHT, 0.3), soft=5, lift=(-3, -5))
    if not opened:
        p.form("M-166 -22h332v42h-332Z", mix(CORAL, CREAM, 0.16), soft=6, lift=(-4, -5))
        p.form("M-24 -22h48v42h-48Z", CREAM, dark="#d9a98c", soft=4, lift=(-3, -2))
        for s in (-1, 1):
            p.form(
                smooth([(0, -24), (s * 30, -62), (s * 78, -66), (s * 74, -32), (s * 36, -22)]),
                CREAM,
                dark="#d9a98c",
                soft=5,
                lift=(-4, -5),
            )
        p.form(oval(0, -32, 15, 13), CREAM, dark="#d9a98c", soft=3, lift=(-2, -3))
        p.form(capsule(-112, -158, 112, -158, 38, 38), CREAM, dark="#d9a98c", soft=5, lift=(-3, -5))
        for i, on in enumerate(CODE):
            lit(p, -105 + 70 * i, -156, 18, on)


each(*SIZE, present, present=dict(opened=False), present_open=dict(opened=True))
each(80, 80, lambda p, on: lit(p, 0, 0, 25, on), lock_on=dict(on=True), lock_off=dict(on=False))


def icon(p):
    p.form("M-20 -4h40v24h-40Z", CORAL, soft=3, lift=(-2, -2))
    p.fill("M-4 -4h8v24h-8Z", CREAM)
    p.line("M0 -6Q-16 -22 -14 -8ZM0 -6Q16 -22 14 -8Z", CREAM, 4)


def items(book):
    # The positions of the switches are in pixels of the present's image.
    lock = [
        record(
            "On Off Item",
            "lock %d" % i,
            {
                "On Image": book.image_path("lock_on"),
                "Off Image": book.image_path("lock_off"),
                "Position X": round((SIZE[0] / 2 - 114 + 76 * i) * PIXELS_PER_POINT),
                "Position Y": round((SIZE[1] / 2 - 97) * PIXELS_PER_POINT),
                "Start On": 0,
                "Right Code": on,
                "Action When On": "lock clicks",
                "Action When Off": "lock clicks",
            },
        )
        for i, on in enumerate(CODE)
    ]
    return [
        book.sprite(
            "the present",
            "present",
            MIDDLE,
            depth=2,
            keys={
                "Class": "Coding Puzzle",
                "OnOff Items": lock,
                "Action Code Is Right Id": "present is unlocked",
                "Action Code Is Wrong Id": "present wobbles",
            },
            actions=[
                # Without this action, each further touch would open the present again.
                action("Deactivate", "present is unlocked", {"Simultaneous Actions": "present opens"}),
                change_image(
                    "present opens",
                    "images/present_open.png",
                    keys={"Sound Effect": "sounds/star5.wav", "Next Action In Sequence": "present won"},
                ),
                hop("present wobbles", "bounce", height=16, keys={"Run OnClick": 0}),
                action("Sound Effect", "lock clicks", {"Sound Effect": "sounds/pop.wav"}),
            ],
        )
    ]
