"""The images of "The Star That Stayed Up": the same hills by night, at dawn and by day, and the items on
them.
"""
from furniture import *

MEADOW, GRASS = "#7cc38f", "#4f9d84"
# For each time of day: the four colours of the sky from top to bottom, the colours of the far and the near
# hill, and the number of stars.
HOURS = {
    "night": ((NIGHT, DUSK, LILAC, mix(LILAC, PEACH, 0.5)), mix(DEEP, FERN, 0.35), DEEP, 70),
    "dawn": ((DUSK, mix(LILAC, ROSE, 0.4), PEACH, HONEY), mix(FERN, PEACH, 0.25), mix(FERN, DEEP, 0.45), 12),
    "day": (("#5fa8e0", "#8cc9ec", "#c4e6f2", "#e9f6e4"), MEADOW, GRASS, 0),
}
FAR = [(LEFT, 500), (60, 470), (330, 520), (600, 478), (860, 524), (1060, 490), (1194, 510)]
NEAR = [(LEFT, 600), (200, 566), (500, 598), (800, 562), (1194, 604)]


def air(hour):
    p = scene()
    sky(p, *HOURS[hour][0], seed=91, stars=HOURS[hour][3])
    if hour != "night":
        for x, y, size in ((70, 150, 60), (420, 90, 44), (900, 210, 66)):
            cloud(p, x, y, size, "#ffffff" if hour == "day" else CREAM, 0.75 if hour == "day" else 0.3, 3)
    return p


def land(p, hour):
    _, far, near, _ = HOURS[hour]
    hill(p, FAR, far, light=mix(far, CREAM, 0.3))
    for x, size, seed in ((-70, 190, 12), (250, 90, 13), (1100, 210, 14)):
        leafy(p, x, ground(FAR, x) + 30, size, mix(near, far, 0.4), seed)
    meadow(p, NEAR, mix(near, far, 0.3), 7)
    hill(p, NEAR, near, light=mix(near, CREAM, 0.25))
    for x, colour in (
        (-120, ROSE),
        (40, CREAM),
        (74, CORAL),
        (330, CREAM),
        (610, ROSE),
        (944, CREAM),
        (975, HONEY),
        (1130, ROSE),
    ):
        flower(p, x, ground(NEAR, x) + 16, 15, colour)
    return p


def hills(hour):
    return land(scene(), hour)


def at(hour):
    """Returns a function that draws a background. Its lower part is always dark, because the text appears
    there.
    """

    def paint():
        p = land(air(hour), hour)
        reading_ground(p, 5)
        return p

    return paint


BACKGROUNDS.update(film_dawn=at("dawn"), film_day=at("day"), film_night=at("night"))


def sun(p, r=110, mood="happy", mouth="smile"):
    p.glow(0, 0, r * 2, HONEY, 0.5)
    for i in range(14):
        a = math.tau * i / 14
        far = r * (1.42 if i % 2 else 1.3)
        p.line(
            "M%g %gL%g %g"
            % (math.cos(a) * r * 1.14, math.sin(a) * r * 1.14, math.cos(a) * far, math.sin(a) * far),
            HONEY,
            r * 0.11,
        )
    moon(p, mood, mouth, tint="#ffd45e", cap=False, r=r, halo=False)


each(450, 450, sun, sun=dict(), sun_laugh=dict(mouth="laugh"), sun_sleep=dict(mood="closed", mouth="sleep"))
each(
    410,
    410,
    lambda p, **o: star(p, 100, **o),
    stella=dict(mood="open", turn=-6),
    stella_happy=dict(mood="happy", turn=8),
    stella_sleep=dict(mood="closed", turn=-10),
)

each(
    690,
    270,
    lettering,
    film_en=dict(lines=(("The Star", -90, -38, 92, MOON), ("That Stayed Up", 10, 62, 84, CREAM))),
    film_es=dict(lines=(("La estrella", -60, -38, 92, MOON), ("despierta", 40, 66, 106, CREAM))),
)


# ---- The page with the photo: a wall with a window, and costumes

# The centre of the window, and the horizontal and vertical radius of the hole for the face.
FACE = 512, 424, 132, 150


def wall():
    p = scene()
    x, y = FACE[0], 768 - FACE[1]
    hole = oval(x, y, 170, 176)
    p.fill(
        "M%g %gh%gv%gh%gZ" % (LEFT - EDGE, -EDGE, WIDE + 2 * EDGE, HIGH + 2 * EDGE, -WIDE - 2 * EDGE) + hole,
        p.down("#5fa8e0", "#a9d8f0", MEADOW),
        extra='fill-rule="evenodd"',
    )
    p.line(hole, CREAM, 10, 0.8)
    for cx, cy, size in ((20, 170, 54), (1010, 130, 50), (-90, 380, 40), (1120, 400, 44)):
        cloud(p, cx, cy, size, "#ffffff", 0.8)
    reading_ground(p, 5)
    return p


FOREGROUNDS["wall"] = wall


def around(p, outline, colour):
    """Draws a costume: a shape with a hole for the face."""
    hole = oval(0, 0, FACE[2], FACE[3])
    p.fill(
        outline + hole,
        p.round(mix(colour, CREAM, 0.5), colour, mix(colour, AMBER, 0.35)),
        extra='fill-rule="evenodd"',
    )
    p.line(hole, mix(colour, BARK, 0.4), 7)


def as_sun(p):
    for i in range(16):
        a = math.tau * i / 16
        p.line(
            "M%g %gL%g %g"
            % (
                212 * math.cos(a),
                212 * math.sin(a),
                (262 if i % 2 else 244) * math.cos(a),
                (262 if i % 2 else 244) * math.sin(a),
            ),
            HONEY,
            20,
        )
    around(p, oval(0, 0, 202), "#ffd45e")


def as_star(p):
    corners = [
        (
            (264 if i % 2 == 0 else 190) * math.cos(math.radians(i * 36 - 90)),
            (264 if i % 2 == 0 else 190) * math.sin(math.radians(i * 36 - 90)),
        )
        for i in range(10)
    ]
    around(p, smooth(corners, tension=0.62), HONEY)


def as_flower(p):
    for start, reach, colour in ((18, 266, mix(ROSE, CORAL, 0.35)), (0, 256, mix(ROSE, CREAM, 0.25))):
        for i in range(10):
            p.push("rotate(%g)" % (start + 36 * i))
            p.form(oval(0, 50 - reach, 46, 50), colour, soft=10, lift=(0, -7))
            p.pop()
    around(p, oval(0, 0, 188), MOON)


COSTUMES = {"sun": as_sun, "star": as_star, "flower": as_flower}
for name, paint in COSTUMES.items():
    figure("as_" + name, 560, 560)(paint)


def camera(p):
    p.fill(
        "M-26 -14H-12L-7 -22H7L12 -14H26V20H-26Z",
        CREAM,
        extra='stroke="%s" stroke-width="4" stroke-linejoin="round"' % CREAM,
    )
    p.fill(oval(0, 3, 13), CORAL)
    p.fill(oval(0, 3, 7), CREAM)


def letter(p):
    p.fill("M-24 -16H24V18H-24Z", CREAM)
    p.line("M-22 -13L0 5L22 -13", FERN, 5)


def mouth(p):
    p.fill(capsule(0, -14, 0, 4, 10, 10), CREAM)
    p.line("M-17 -2Q-17 17 0 17Q17 17 17 -2M0 17V27M-10 27H10", CREAM, 5)


def costume_sign(paint):
    def small(p):
        p.push("scale(0.13)")
        paint(p)
        p.fill(oval(0, 0, FACE[2], FACE[3]), CREAM)
        p.pop()

    return small


SIGNS = {
    "snap": (CORAL, camera),
    "bin": (mix(DUSK, LILAC, 0.5), lambda p: p.line("M-16 -16L16 16M16 -16L-16 16", CREAM, 8)),
    "keep": (FERN, lambda p: p.line("M0 -22V8M-13 -4L0 10L13 -4M-20 20H20", CREAM, 7)),
    "letter": (FERN, letter),
    "speak": (CORAL, mouth),
    "hush": (CORAL, lambda p: p.fill("M-14 -14H14V14H-14Z", CREAM)),
    "hear": (FERN, lambda p: ICONS["play"](p, 46)),
    **{"be_" + name: (mix(DUSK, LILAC, 0.5), costume_sign(paint)) for name, paint in COSTUMES.items()},
}
for name, (colour, sign) in SIGNS.items():
    for pressed in (False, True):

        @figure(name + ("_down" if pressed else ""), 108, 112, colour, sign, pressed)
        def round_sign(p, colour, sign, pressed):
            pebble(p, 46, colour, pressed)
            sign(p)
            p.pop()


# ---- The friends, their hiding places and their badges


@figure("bush", 250, 170)
def bush(p):
    r = dice(5)
    for x, y, size in ((-70, 20, 44), (70, 22, 46), (0, -6, 56), (-34, 36, 40), (36, 36, 42)):
        crown(p, x, y, size, mix(FERN, PINE, 0.2), r)


@figure("toadstool", 150, 170)
def toadstool(p):
    mushroom(p, 0, 76, 118)


@figure("stone", 190, 130)
def stone(p):
    p.form(
        smooth([(-80, 50), (-72, -8), (-30, -46), (28, -40), (74, -4), (82, 50), (0, 58)]),
        "#9aa3c7",
        soft=12,
        lift=(-7, -9),
    )


@figure("white_cloud", 290, 150)
def white_cloud(p):
    cloud_form(p, 64)


def pin(p, friend, found):
    """Draws the badge of a friend. If the friend was not found yet, draws only an empty circle."""
    p.fill(oval(0, 0, 38), MOON if found else NIGHT, 1 if found else 0.28)
    p.line(oval(0, 0, 38), CORAL if found else CREAM, 6, 1 if found else 0.6)
    if found:
        p.push("scale(0.5)")
        friend(p)
        p.pop()


FRIENDS = {"frog": frog, "mouse": mouse, "snail": snail, "bird": bird}
for name, friend in FRIENDS.items():
    figure("pin_" + name, 96, 96, friend, True)(pin)
figure("pin_none", 96, 96, None, False)(pin)
