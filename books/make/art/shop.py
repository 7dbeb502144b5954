"""The images of the store: preview images of the titles, badges, and cards for adults."""
from feast import cake
from furniture import *


def still(p, paint):
    """Draws a preview image with rounded corners."""
    frame = rounded(300, 190, 16)
    p.inside(frame)
    paint(p, frame)
    p.pop()


def far_hill(p, height, colour):
    p.form(
        smooth(
            [
                (-260, height),
                (-110, height - 16),
                (20, height + 6),
                (150, height - 14),
                (260, height),
                (280, 300),
                (-280, 300),
            ]
        ),
        colour,
        light=mix(colour, CREAM, 0.25),
        soft=8,
        lift=(0, -8),
        strength=0.5,
    )


def all_asleep(p, frame):
    """Draws sleeping stars, and one star that is awake."""
    p.fill(frame, p.down(NIGHT, DUSK, LILAC))
    r = dice(9)
    for _ in range(30):
        p.fill(oval(r.uniform(-148, 148), r.uniform(-92, 40), r.choice((1, 1.4, 2))), CREAM, 0.8)
    for x, y, size, turn in ((-108, -44, 17, -14), (-62, 8, 13, 10), (96, -52, 15, 12), (116, 14, 18, -8)):
        p.push("translate(%g %g)" % (x, y))
        star(p, size, "closed", turn=turn)
        p.pop()
    p.push("translate(14 -22)")
    star(p, 36, "open", turn=6)
    p.pop()
    far_hill(p, 74, DEEP)


def first_light(p, frame):
    """Draws the sunrise. The star looks at the sun."""
    p.fill(frame, p.down(DUSK, mix(LILAC, ROSE, 0.5), PEACH, HONEY))
    p.glow(66, 66, 150, CREAM, 0.9)
    p.form(oval(66, 66, 44), HONEY, light=CREAM, soft=8, lift=(-4, -6))
    far_hill(p, 62, FERN)
    p.push("translate(-78 26)")
    star(p, 32, "open", turn=-10)
    p.pop()


def broad_day(p, frame):
    """Draws the star and a bird by day."""
    p.fill(frame, p.down("#6fb4e8", "#a9d8f0", "#e6f4e2"))
    p.glow(-104, -52, 110, CREAM, 0.9)
    p.form(oval(-104, -52, 28), HONEY, light=CREAM, soft=6, lift=(-3, -4))
    for x, y, size in ((40, -58, 22), (112, -26, 17), (-30, -20, 14)):
        cloud(p, x, y, size, "#ffffff", 0.85)
    far_hill(p, 56, "#7cc38f")
    p.push("translate(62 34) scale(0.62)")
    bird(p)
    p.pop()
    p.push("translate(-34 30)")
    star(p, 33, "happy", turn=8)
    p.pop()


each(
    300,
    190,
    still,
    still_film_1=dict(paint=all_asleep),
    still_film_2=dict(paint=first_light),
    still_film_3=dict(paint=broad_day),
)


# ---- "Pip and the First Snow", which is not available yet


def snowfall(p, seed, low=96, count=34):
    r = dice(seed)
    for _ in range(count):
        p.fill(
            oval(r.uniform(-150, 150), r.uniform(-180, low), r.uniform(1.6, 4.2)),
            "#ffffff",
            r.uniform(0.6, 0.95),
        )


def someone(p, x, y, size, who, **face):
    p.push("translate(%g %g) scale(%g)" % (x, y, size))
    who(p, **face)
    p.pop()


def first_flake(p, frame):
    """Draws Pip, who sees snow for the first time."""
    p.fill(frame, p.down(NIGHT, DUSK, mix(LILAC, CREAM, 0.3)))
    far_hill(p, 62, mix(DUSK, CREAM, 0.6))
    someone(p, -30, 26, 0.56, pip, mood="wide", look=(0.6, -1), mouth="small", arms=("up", "up"))
    snowfall(p, 3)


def snow_moon(p, frame):
    """Draws Pip next to a snowman that looks like the Moon."""
    p.fill(frame, p.down(DUSK, LILAC, PEACH))
    far_hill(p, 66, mix(LILAC, CREAM, 0.75))
    for y, r in ((52, 40), (2, 28)):
        p.form(oval(46, y, r), "#f4f1ff", dark=LILAC, soft=8, lift=(-5, -6))
    for x in (37, 55):
        p.fill(oval(x, -3, 3.4), INK)
    p.line("M38 8Q46 16 54 8", INK, 3)
    someone(p, -66, 40, 0.48, pip, mood="happy", mouth="open", arms=("out", "out"))
    snowfall(p, 5, count=24)


def warm_inside(p, frame):
    """Draws Olga and Pip in a warm room."""
    p.fill(frame, p.down(mix(BARK, NIGHT, 0.45), mix(BARK, AMBER, 0.35)))
    p.glow(0, 60, 150, HONEY, 0.7)
    someone(p, -62, 10, 0.5, olga, mood="happy")
    someone(p, 62, 32, 0.5, pip, mood="closed", mouth="smile", arms=("belly", "belly"))


each(
    300,
    190,
    still,
    still_snow_1=dict(paint=first_flake),
    still_snow_2=dict(paint=snow_moon),
    still_snow_3=dict(paint=warm_inside),
)


# ---- "Olga and the Glasses", which has a price


def at_olgas(p, frame):
    """Draws a wall with bookshelves."""
    wood = mix(BARK, AMBER, 0.35)
    p.fill(frame, p.down(mix(BARK, NIGHT, 0.45), wood))
    r = dice(12)
    for y in (-40, 22):
        x = -150
        while x < 150:
            thick, tall = r.uniform(9, 15), r.uniform(28, 44)
            p.fill(
                "M%g %gh%gv%gh%gZ" % (x, y - tall, thick, tall, -thick),
                mix(r.choice((CORAL, FERN, LILAC, AMBER, CREAM)), BARK, 0.5),
            )
            x += thick + r.choice((1, 1, 1, 12))
        p.line("M-150 %gH150" % (y + 3), wood, 6)
    p.glow(0, 20, 150, HONEY, 0.4)
    p.fill("M-150 70H150V95H-150Z", mix(BARK, NIGHT, 0.5))


def not_in_the_teapot(p, frame):
    at_olgas(p, frame)
    someone(p, 0, 12, 0.54, olga, mood="wide", look=(-1, 0.8), glasses="head")
    someone(p, -98, 58, 0.46, teapot)
    someone(p, 96, 62, 0.62, snail)


def on_her_head(p, frame):
    at_olgas(p, frame)
    someone(p, -58, 12, 0.54, olga, mood="wide", look=(1, -1), glasses="head", wings="up")
    someone(p, 66, 36, 0.48, pip, mood="happy", mouth="open", arms=("out", "up"))


def where_is_the_book(p, frame):
    at_olgas(p, frame)
    someone(p, -52, 66, 0.5, open_book)
    someone(p, -52, -8, 0.5, olga)
    someone(p, 66, 36, 0.48, pip, mouth="smile")


each(
    300,
    190,
    still,
    still_glasses_1=dict(paint=not_in_the_teapot),
    still_glasses_2=dict(paint=on_her_head),
    still_glasses_3=dict(paint=where_is_the_book),
)


def snow_inside(p):
    far_hill(p, 92, mix(LILAC, CREAM, 0.7))
    someone(p, 0, 44, 0.92, pip, mood="happy", look=(0, -1), mouth="open", arms=("up", "up"))
    snowfall(p, 8, 150, 46)


figure(
    "cover_snow",
    290,
    360,
    (DUSK, LILAC, mix(LILAC, CREAM, 0.55)),
    ("Pip and the/First Snow", "Pip y la/primera nieve"),
    snow_inside,
)(bound)


# ---- Badges


def sleepy_moon(p):
    p.push("scale(0.15)")
    moon(p, "closed", "sleep", halo=False)
    p.pop()


def round_glasses(p):
    for x in (-8.5, 8.5):
        p.fill(oval(x, 0, 7), CREAM, 0.55)
        p.line(oval(x, 0, 7), FERN, 2.6)
    p.line("M-2 -1Q0 -4 2 -1", FERN, 2.6)


def rosette(p, sign, earned):
    """Draws a badge with two ribbons. If the badge was not earned yet, draws only a dashed circle with a pale
    sign.
    """
    if not earned:
        p.fill(oval(0, 0, 21), NIGHT, 0.4)
        p.push(opacity=0.45)
        sign(p)
        p.pop()
        p.add(
            '<path d="%s" fill="none" stroke="%s" stroke-width="2.4" stroke-dasharray="5 5" '
            'stroke-linecap="round" opacity="0.55"/>' % (oval(0, 0, 20), CREAM)
        )
        return
    p.glow(0, 0, 40, HONEY, 0.6)
    for side in (-1, 1):
        p.form(
            "M%g 12L%g 38L%g 33L%g 36L%g 10Z" % (side * 2, side * 9, side * 13, side * 19, side * 14),
            CORAL,
            soft=2,
            lift=(-1, -2),
        )
    petals = [
        (q * math.cos(i * math.pi / 12), q * math.sin(i * math.pi / 12)) for i, q in enumerate((25, 21) * 12)
    ]
    p.form(smooth(petals, tension=0.5), HONEY, light=CREAM, dark=AMBER, soft=3, lift=(-2, -3))
    p.fill(oval(0, 0, 17), mix(DUSK, NIGHT, 0.3))
    sign(p)


def small_cake(p):
    p.push("translate(1 3) scale(0.13)")
    cake(p)
    p.pop()


def wide_awake(p):
    star(p, 12, "open", glow=False)


for name, sign in (
    ("hiccups", sleepy_moon),
    ("glasses", round_glasses),
    ("party", small_cake),
    ("film", wide_awake),
):
    each(
        84,
        84,
        rosette,
        **{
            "badge_" + name: dict(sign=sign, earned=True),
            "badge_%s_off" % name: dict(sign=sign, earned=False),
        }
    )


# ---- Cards for adults


def card(p, width, height, colours, paint, lines=()):
    path = rounded(width, height, 14)
    p.form(path, colours[0], soft=6, lift=(-3, -4), strength=0.5)
    p.inside(path)
    p.fill(path, p.down(*colours), 0.9)
    paint(p)
    p.pop()
    for i, line in enumerate(lines):
        text(p, line, 58, 34 * i - 7, 21 if i else 27, CREAM if i else MOON)


def lamp_light(p):
    p.glow(-150, 0, 90, HONEY, 0.7)
    lamp(p, -150, -10, 24, 40)


def two_notes(p):
    p.push("translate(-150 4)")
    for x in (-16, 16):
        p.form(oval(x - 6, 20, 9, 7, -20), MINT, soft=2, lift=(-1, -2))
        p.line("M%g 18V-22" % (x + 2), MINT, 4)
    p.line("M-14 -22L18 -28", MINT, 7)
    p.pop()


def alone(paint):
    """Returns a function that draws only the sign of a card, for a smaller card."""

    def small(p):
        p.push("translate(96 0) scale(0.64)")
        paint(p)
        p.pop()

    return small


for name, colours, paint, words in (
    (
        "evenings",
        (mix(DUSK, CORAL, 0.25), NIGHT),
        lamp_light,
        (("Calm evenings", "Seven small habits"), ("Noches tranquilas", "Siete costumbres")),
    ),
    (
        "songs",
        (FERN, DEEP),
        two_notes,
        (("Sing along", "The songs of the books"), ("A cantar", "Las canciones de los libros")),
    ),
):
    figure("tip_" + name, 104, 62, 96, 54, colours, alone(paint))(card)
    for short, lines in zip(("en", "es"), words):
        figure("tip_%s_%s" % (name, short), 428, 124, 420, 116, colours, paint, lines)(card)
