"""The reader opens a desk with buttons, lights three rockets, and changes the volume of the music."""
from games.carousel import note
from feast import *
from page import *

PLACE = 26
STAR = 915, 262
BACKGROUND = "meadow"
COLOURS = dict(coral=CORAL, mint=MINT, honey=HONEY)
SOUNDS = "giggle star1 star3 star5 fall lever_down pop".split()
SKY = dict(coral=(640, 610), mint=(930, 590), honey=(600, 360))  # the positions at which the rockets explode


def rocket(p, colour):
    p.line("M0 30V74", mix(BARK, CREAM, 0.3), 6)
    for s in (-1, 1):
        p.form(
            smooth([(s * 14, 12, 0), (s * 32, 34, 0.3), (s * 14, 36, 0)]),
            mix(colour, NIGHT, 0.25),
            soft=3,
            lift=(-2, -2),
        )
    p.form(
        smooth([(0, -68, 0.3), (20, -30), (20, 36, 0), (-20, 36, 0), (-20, -30)]),
        colour,
        soft=6,
        lift=(-5, -4),
    )
    p.fill("M-20 4H20V16H-20Z", CREAM, 0.85)
    p.form(oval(0, -18, 10), CREAM, dark="#c79a8b", soft=3, lift=(-2, -2))


def burst(p, colour):
    p.glow(0, 0, 130, colour, 0.55)
    for ring, count, reach in ((0, 16, 118), (1, 12, 78), (2, 8, 42)):
        for i in range(count):
            a = math.tau * (i + ring * 0.5) / count
            x, y = math.cos(a), math.sin(a)
            p.line(
                "M%g %gL%g %g" % (x * reach * 0.66, y * reach * 0.66, x * reach * 0.9, y * reach * 0.9),
                mix(colour, CREAM, ring * 0.3),
                6 - ring,
            )
            p.fill(oval(x * reach, y * reach, 6 - ring), CREAM)


each(90, 160, rocket, **{"rocket_" + name: dict(colour=colour) for name, colour in COLOURS.items()})
each(270, 270, burst, **{"burst_" + name: dict(colour=colour) for name, colour in COLOURS.items()})


def dial(p, x, y, needle):
    p.form(oval(x, y, 40), CREAM, dark="#c79a8b", soft=5, lift=(-3, -4))
    for i in range(7):
        a = math.radians(180 + 30 * i)
        p.line(
            "M%g %gL%g %g"
            % (x + 28 * math.cos(a), y + 28 * math.sin(a), x + 33 * math.cos(a), y + 33 * math.sin(a)),
            CORAL if i > 4 else DUSK,
            4,
        )
    a = math.radians(180 + needle)
    p.line("M%g %gL%g %g" % (x, y, x + 24 * math.cos(a), y + 24 * math.sin(a)), COCOA, 5)
    p.fill(oval(x, y, 6), COCOA)


@figure("fireworks_desk", 400, 440)
def desk(p):
    """Draws the desk. On wide screens more dials and lamps are visible."""
    box = "M-240 -206H160Q186 -206 186 -180V180Q186 206 160 206H-240Z"
    p.form(box, mix(DUSK, LILAC, 0.45), soft=8, lift=(-5, -7))
    p.line("M-240 -192H158Q172 -192 172 -178V178Q172 192 158 192H-240", MOON, 3, 0.5)
    p.line("M46 0H154", MOON, 3, 0.3)
    dial(p, -70, -130, 50)
    dial(p, -70, 130, 130)
    for i, colour in enumerate((CORAL, HONEY, MINT)):
        for y in (-26, 26):
            lit = (i + (y > 0)) % 2
            if lit:
                p.glow(-110 + 40 * i, y, 30, colour, 0.7)
            p.form(
                oval(-110 + 40 * i, y, 12), colour if lit else mix(colour, NIGHT, 0.5), soft=3, lift=(-2, -3)
            )


def small_rocket(p):
    p.push("rotate(30) scale(0.36)")
    rocket(p, HONEY)
    p.pop()


def lever(p):
    p.line("M0 14L10 -12", CREAM, 6)
    p.fill(oval(11, -14, 8), HONEY)
    p.line("M-14 15H14", CREAM, 6)


# The position of a window depends on its button. These images are not scaled, because the window would be
# scaled too.
for name, sign in dict(rockets=small_rocket, music=note, lever=lever).items():
    for pressed in (False, True):

        @figure(
            "desk_%s%s" % (name, "_down" if pressed else ""),
            84 / PIXELS_PER_POINT,
            90 / PIXELS_PER_POINT,
            sign,
            pressed,
        )
        def desk_button(p, sign, pressed):
            p.push("scale(%g)" % (1 / PIXELS_PER_POINT))
            pebble(p, 36, CORAL if sign is lever else FERN, pressed)
            sign(p)
            p.pop()
            p.pop()


@figure("desk_knob", 64, 68)
def knob(p):
    p.fill(oval(0, 5, 26), NIGHT, 0.4, blur=3)
    p.form(oval(0, 0, 26), HONEY, soft=6, lift=(-4, -5))
    p.line("M-7 -9V9M0 -9V9M7 -9V9", mix(AMBER, BARK, 0.4), 3)


def track(p):
    """Draws the panel with the track of the volume knob."""
    gate_panel(p, "", 180, 90)
    p.line("M-110 0H64", NIGHT, 16)
    p.fill("M-110 -3L64 -10V10L-110 3Z", MOON, 0.55)


figure("desk_panel", 400, 230)(lambda p: gate_panel(p, "", 180, 100))
figure("desk_track", 400, 210)(track)

PICTURES = (
    [kind + name for name in COLOURS for kind in ("rocket_", "burst_")]
    + ["desk_%s%s" % (name, end) for name in ("rockets", "music", "lever") for end in ("", "_down")]
    + """
        fireworks_desk desk_panel desk_track moon_cake desk_knob music_on music_on_down ui_close ui_close_down
    """.split()
)


def icon(p):
    p.push("scale(0.24)")
    burst(p, HONEY)
    p.pop()


def rocket_item(book, i, name):
    """Returns a rocket that flies from the grass to its position in the sky, and explodes there."""
    call, (x, y) = name + " rocket", SKY[name]
    return [
        book.sprite(
            call,
            "rocket_" + name,
            (500 + 150 * i, 236),
            depth=2,
            actions=[
                # If the reader touches the rocket, the lever on the desk jumps, because the lever lights the
                # rockets.
                hop(call + " waits", "giggle", height=12, with_it="desk lever hops;"),
                action("Deactivate", call + " is lit"),
                action(
                    "Move To",
                    call + " flies",
                    {
                        "Move To X": x,
                        "Move To Y": y,
                        "Move To Duration": 0.9,
                        "Ease Type": 1,
                        "Sound Effect": "sounds/fall.wav",
                        "Simultaneous Actions": call + " is lit;",
                        "Next Action In Sequence": call + " bursts",
                    },
                ),
                action(
                    "Set Not Visible",
                    call + " bursts",
                    {"Simultaneous Actions": name + " shines;fireworks moon laughs;fireworks one more;"},
                ),
            ],
        ),
        book.sprite(
            name + " fire",
            "burst_" + name,
            (x, y),
            depth=1,
            keys={"Visible": 0},
            size=1.1,
            actions=[
                action(
                    "Fade In",
                    name + " shines",
                    {"Duration": 0.3, "Sound Effect": "sounds/star%d.wav" % (2 * i + 1)},
                )
            ],
        ),
        book.counter(call, 1, call + " flies"),
    ]


def volume(book, name, position, way, **keys):
    """Returns a knob that changes the volume of the music. The music is loudest at the right end."""
    x, y = position
    return book.sprite(
        name,
        "desk_knob",
        position,
        depth=5,
        keys={
            "Class": "Volume Button",
            "Low X Limit": x,
            "High X Limit": x + way,
            "Low Y Limit": y,
            "High Y Limit": y,
            "Initial Volume Slider": 0.6,
            "Shape": {"Class": "Bounding Box"},
            **keys,
        },
    )


def window(book, name, y, picture, width, height, keys):
    """Returns a button of the desk, and the window that it opens."""
    call = "desk " + name
    back = {"Window Sprite": book.sprite(call + " panel", picture, (0, 0))} if picture else {}
    return book.button(
        call,
        "desk_" + name,
        (84, y),
        keys={
            "Scale X": 1,
            "Scale Y": 1,
            "Window": record(
                "Popup Window",
                call + " window",
                {
                    "Position X": 110 + width / 2,
                    "Position Y": 45,
                    "Depth": 3,
                    "Close Button": book.button(
                        call + " close",
                        "ui_close",
                        (width / 2 - 8, height / 2 - 8),
                        kind="Close Popup Button",
                        depth=6,
                    ),
                    **back,
                    **keys,
                },
            ),
        },
        kind="Window Buttons",
        sound="pop",
    )


def items(book):
    return [
        book.sprite(
            "fireworks moon",
            "moon_cake",
            (800, 430),
            depth=2,
            size=0.72,
            actions=[hop("fireworks moon laughs", "giggle", height=16)],
        ),
        *[item for i, name in enumerate(COLOURS) for item in rocket_item(book, i, name)],
        record(
            "Cover Tool Bar",
            "fireworks controls",
            {
                "Position X": 0,
                "Position Y": 0,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 12,
                "Button Show Hide": book.button(
                    "desk lever",
                    "desk_lever",
                    (60, 218),
                    keys={"Scale X": 1, "Scale Y": 1},
                    actions=[hop("desk lever hops", None, height=30, seconds=0.5, keys={"Run OnClick": 0})],
                    kind="Base Button",
                    sound="lever_down",
                ),
                "Window Tool Bar": record(
                    "Window Tool Bar",
                    "fireworks desk",
                    {
                        "Position X": -350,
                        "Position Y": 270,
                        "Open Position X": 0,
                        "Open Position Y": 270,
                        "Anchor X": 0,
                        "Anchor Y": 0,
                        "Items": [book.sprite("desk board", "fireworks_desk", (-40, 200), depth=-1)],
                        "Window Buttons": [
                            window(
                                book,
                                "rockets",
                                y=290,
                                picture="desk_panel",
                                width=360,
                                height=200,
                                keys={
                                    "Items": [
                                        book.sprite(
                                            "light " + name,
                                            "rocket_" + name,
                                            (100 * i - 100, 0),
                                            depth=2,
                                            actions=[
                                                hop(
                                                    "light %s now" % name,
                                                    "pop",
                                                    height=14,
                                                    with_it=name + " rocket one more;",
                                                )
                                            ],
                                        )
                                        for i, name in enumerate(COLOURS)
                                    ]
                                },
                            ),
                            window(
                                book,
                                "music",
                                y=110,
                                picture="desk_track",
                                width=360,
                                height=180,
                                keys={
                                    "Volume Slider": volume(book, "desk knob", (-104, 0), way=162),
                                    "Mute Button": book.button(
                                        "desk mute", "music_on", (116, 0), kind="Mute Button"
                                    ),
                                },
                            ),
                        ],
                    },
                ),
            },
        ),
        book.counter("fireworks", len(COLOURS), "fireworks won", wait=0.8),
    ]
