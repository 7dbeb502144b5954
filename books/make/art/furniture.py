"""The images of buttons, panels and book titles."""
from figures import *

READING = "Andika"
LETTERS = "Quicksand"


def text(p, words, x, y, size, colour=CREAM, font=READING, outline=None, width=None):
    if outline:
        p.add(
            '<text x="%g" y="%g" font-family="%s" font-weight="700" font-size="%g" '
            'text-anchor="middle" fill="none" stroke="%s" stroke-width="%g" stroke-linejoin="round">%s</text>'
            % (x, y, font, size, outline, width or size * 0.2, words)
        )
    p.add(
        '<text x="%g" y="%g" font-family="%s" font-weight="700" font-size="%g" '
        'text-anchor="middle" fill="%s">%s</text>' % (x, y, font, size, colour, words)
    )


def pebble(p, r, colour, pressed):
    """Draws the background of a round button. The pressed button is darker and slightly lower. The caller
    must call `pop` at the end.
    """
    drop = 3 if pressed else 0
    p.fill(oval(0, r * 0.1 + 3, r, r), NIGHT, 0.35, blur=3)
    p.fill(oval(0, 4, r), mix(colour, NIGHT, 0.45))
    p.form(
        oval(0, drop, r),
        mix(colour, NIGHT, 0.14) if pressed else colour,
        soft=r * 0.2,
        lift=(-r * 0.08, -r * 0.12),
        strength=0.7,
    )
    p.push("translate(0 %g)" % drop)


ICONS = {
    "next": lambda p, r: p.line(
        "M%g %gL%g 0L%g %g" % (-r * 0.16, -r * 0.36, r * 0.24, -r * 0.16, r * 0.36), CREAM, r * 0.2
    ),
    "back": lambda p, r: p.line(
        "M%g %gL%g 0L%g %g" % (r * 0.16, -r * 0.36, -r * 0.24, r * 0.16, r * 0.36), CREAM, r * 0.2
    ),
    "close": lambda p, r: p.line(
        "M%g %gL%g %gM%g %gL%g %g"
        % (-r * 0.28, -r * 0.28, r * 0.28, r * 0.28, r * 0.28, -r * 0.28, -r * 0.28, r * 0.28),
        CREAM,
        r * 0.18,
    ),
    "play": lambda p, r: p.fill(
        "M%g %gL%g 0L%g %gZ" % (-r * 0.24, -r * 0.4, r * 0.44, -r * 0.24, r * 0.4),
        CREAM,
        extra='stroke="%s" stroke-width="%g" stroke-linejoin="round"' % (CREAM, r * 0.16),
    ),
    "home": lambda p, r: (
        p.line("M%g %gL0 %gL%g %g" % (-r * 0.46, r * 0.02, -r * 0.42, r * 0.46, r * 0.02), CREAM, r * 0.15),
        p.fill("M%g %gV%gH%gV%gL0 %gZ" % (-r * 0.3, r * 0.0, r * 0.4, r * 0.3, r * 0.0, -r * 0.28), CREAM),
        p.fill("M%g %gV%gH%gV%gZ" % (-r * 0.09, r * 0.4, r * 0.12, r * 0.09, r * 0.4), CORAL),
    ),
    "again": lambda p, r: (
        p.line(
            "M%g %gA%g %g 0 1 1 %g %g" % (r * 0.32, -r * 0.2, r * 0.38, r * 0.38, -r * 0.02, -r * 0.38),
            CREAM,
            r * 0.16,
        ),
        p.fill("M%g %gL%g %gL%g %gZ" % (-r * 0.1, -r * 0.6, r * 0.24, -r * 0.38, -r * 0.1, -r * 0.16), CREAM),
    ),
}

# The story contains a book with its own buttons. They have another colour than the page buttons.
for name, r, colour in (
    ("next", 38, CORAL),
    ("back", 38, CORAL),
    ("leaf_next", 34, FERN),
    ("leaf_back", 34, FERN),
    ("close", 26, CORAL),
    ("play", 62, CORAL),
    ("home", 28, FERN),
    ("again", 38, FERN),
):
    for pressed in (False, True):

        @figure(
            "ui_%s%s" % (name, "_down" if pressed else ""),
            r * 2 + 16,
            r * 2 + 20,
            name.split("_")[-1],
            r,
            colour,
            pressed,
        )
        def round_button(p, icon, r, colour, pressed):
            pebble(p, r, colour, pressed)
            ICONS[icon](p, r)
            p.pop()


def pill(p, words, width, colour, pressed=False, size=25, icon=None):
    h = 50
    path = capsule(-width / 2 + h / 2, 0, width / 2 - h / 2, 0, h / 2, h / 2)
    p.fill(path, NIGHT, 0.35, blur=3, extra='transform="translate(0 5)"')
    p.fill(path, mix(colour, NIGHT, 0.45), extra='transform="translate(0 4)"')
    p.push("translate(0 %g)" % (3 if pressed else 0))
    p.form(path, mix(colour, NIGHT, 0.14) if pressed else colour, soft=8, lift=(-3, -5), strength=0.6)
    if icon:
        p.push("translate(%g 0)" % (-width / 2 + 34))
        icon(p)
        p.pop()
    text(p, words, 22 if icon else 0, size * 0.35, size)
    p.pop()


def ear(p):
    """Draws a loudspeaker. It is the sign for "Read to me"."""
    p.fill(
        "M-11 -5h7l9 -8v26l-9 -8h-7Z",
        CREAM,
        extra='stroke="%s" stroke-width="3" stroke-linejoin="round"' % CREAM,
    )
    p.line("M11 -6Q15 0 11 6M16 -11Q24 0 16 11", CREAM, 3)


def little_book(p):
    p.fill("M-14 -9Q-6 -13 0 -8Q6 -13 14 -9V9Q6 5 0 10Q-6 5 -14 9Z", CREAM)
    p.line("M0 -8V9", CORAL, 2)


for name, words, width, icon in (
    ("english", "English", 150, None),
    ("spanish", "Espa&#241;ol", 150, None),
    ("listen_en", "Read to me", 236, ear),
    ("listen_es", "L&#233;eme", 236, ear),
    ("alone_en", "I can read", 236, little_book),
    ("alone_es", "Yo leo", 236, little_book),
    ("grown_en", "For grown-ups", 226, None),
    ("grown_es", "Para adultos", 226, None),
):
    # The first image shows an option that is not selected. The second image is green, and shows the selected
    # option.
    figure("ui_" + name, width + 12, 64, words, width, mix(DUSK, LILAC, 0.35), icon=icon)(pill)
    figure("ui_%s_on" % name, width + 12, 64, words, width, FERN, icon=icon)(pill)


def sheet_of_paper(p, w, h, border=CORAL):
    """Draws a sheet of paper from an old book."""
    r = dice(int(w + h))
    edge = []
    for x0, y0, x1, y1 in ((-w, -h, w, -h), (w, -h, w, h), (w, h, -w, h), (-w, h, -w, -h)):
        n = 9
        edge += [
            (
                (x0 + (x1 - x0) * i / n) / 2 + r.uniform(-2.5, 2.5),
                (y0 + (y1 - y0) * i / n) / 2 + r.uniform(-2.5, 2.5),
            )
            for i in range(n)
        ]
    path = smooth(edge)
    p.fill(path, NIGHT, 0.45, blur=9, extra='transform="translate(0 10)"')
    p.form(path, CREAM, light="#ffffff", dark="#d9a98c", soft=22, lift=(-4, -8), strength=0.55)
    k = 22
    p.line("M%g %gH%gV%gH%gZ" % (-w / 2 + k, -h / 2 + k, w / 2 - k, h / 2 - k, -w / 2 + k), border, 3, 0.55)
    for sx in (-1, 1):
        for sy in (-1, 1):
            sparkle(p, sx * (w / 2 - k), sy * (h / 2 - k), 13, 1, border)


def heading(p, words):
    text(p, words, 0, -134, 34, mix(COCOA, BARK, 0.3))
    p.line("M-120 -108Q0 -98 120 -108", CORAL, 4, 0.6)


def cure_for_feet(p, title):
    """Draws a page of Olga's book with two socks."""
    sheet_of_paper(p, 660, 460, FERN)
    heading(p, title)
    for x, c, turn in ((-84, CORAL, -10), (54, FERN, 8)):
        p.push("translate(%g 62) rotate(%g) scale(1.6)" % (x, turn))
        sock = smooth(
            [(-20, -56), (20, -56), (20, 4), (52, 24), (58, 46), (36, 56), (-2, 50), (-24, 30), (-22, 0)],
            tension=0.6,
        )
        p.form(sock, c, soft=6, lift=(-4, -5))
        p.inside(sock)
        for y in (-30, -12, 6):
            p.line("M-40 %gH70" % y, CREAM, 6, 0.8)
        p.pop()
        p.form(capsule(-20, -58, 20, -58, 8, 8), CREAM, dark="#c79a8b", soft=3, lift=(-1, -2))
        p.pop()


each(
    700,
    500,
    cure_for_feet,
    paper_feet_en=dict(title="For cold feet"),
    paper_feet_es=dict(title="Para pies fr&#237;os"),
)


def cure_for_hiccups(p, title, shout):
    """Draws a page of Olga's book with a loud "BOO!"."""
    sheet_of_paper(p, 660, 460, CORAL)
    heading(p, title)
    burst = []
    for i in range(28):
        a, q = math.tau * i / 28, (1.0 if i % 2 else 0.78)
        burst.append((math.cos(a) * 206 * q, 70 + math.sin(a) * 104 * q, 0.2))
    p.form(smooth(burst), CORAL, soft=8, lift=(-5, -7))
    p.push("translate(0 92) rotate(-5)")
    text(p, shout, 0, 4, 84, CREAM, LETTERS, outline=mix(CORAL, NIGHT, 0.6), width=15)
    p.pop()


each(
    700,
    500,
    cure_for_hiccups,
    paper_hiccups_en=dict(title="For hiccups", shout="BOO!"),
    paper_hiccups_es=dict(title="Para el hipo", shout="&#161;BU!"),
)


def gate_panel(p, title, w=290, h=180, x=0):
    """Draws a dark panel. Its width is 2 * w and its height 2 * h. The heading is at the position x."""
    path = smooth(
        [
            (-w, -h),
            (-w / 2, -h - 10),
            (0, -h - 6),
            (w / 2, -h - 10),
            (w, -h),
            (w + 6, 0),
            (w, h),
            (0, h + 8),
            (-w, h),
            (-w - 6, 0),
        ],
        tension=0.45,
    )
    p.fill(path, NIGHT, 0.5, blur=9, extra='transform="translate(0 8)"')
    p.form(path, mix(BARK, AMBER, 0.25), soft=10, lift=(-5, -7))
    inner = "M%g %gH%gV%gH%gZ" % (28 - w, 28 - h, w - 28, h - 28, 28 - w)
    p.line(inner, mix(DEEP, NIGHT, 0.3), 12)
    p.fill(inner, DEEP)
    p.fill(oval(-90, -70, 170, 60), MINT, 0.07, blur=20)
    text(p, title, x, 82 - h, 26, MINT)


each(620, 400, gate_panel, gate_en=dict(title="Ask a grown-up"), gate_es=dict(title="Pregunta a un adulto"))
# On these panels the cover of a title is on the left. The heading is above the description of the title.
each(
    840,
    540,
    gate_panel,
    soon_en=dict(title="Coming soon", w=390, h=245, x=101),
    soon_es=dict(title="Muy pronto", w=390, h=245, x=101),
    sold_en=dict(title="For grown-ups", w=390, h=245, x=101),
    sold_es=dict(title="Para adultos", w=390, h=245, x=101),
    parents_en=dict(title="For grown-ups", w=290, h=245),
    parents_es=dict(title="Para adultos", w=290, h=245),
)


@figure("field", 210, 74)
def answer_field(p):
    p.form(
        capsule(-70, 0, 70, 0, 30, 30),
        "#ffffff",
        light="#ffffff",
        dark="#d9c0c8",
        soft=6,
        lift=(2, 5),
        strength=0.6,
    )
    p.line(capsule(-70, 0, 70, 0, 31, 31), FERN, 3, 0.7)


def lettering(p, lines, tilt=-3):
    """Draws the name of a book in large rounded letters."""
    p.push("rotate(%g)" % tilt)
    for words, x, y, size, colour in lines:
        text(
            p,
            words,
            x,
            y + 6,
            size,
            mix(CORAL, NIGHT, 0.62),
            LETTERS,
            outline=mix(NIGHT, INK, 0.4),
            width=size * 0.24,
        )
    for words, x, y, size, colour in lines:
        text(p, words, x, y, size, colour, LETTERS, outline=mix(CORAL, NIGHT, 0.35), width=size * 0.13)
    for words, x, y, size, colour in lines:
        paint = p.down((mix(colour, "#ffffff", 0.5), 0.2), (colour, 0.9))
        p.add(
            '<text x="%g" y="%g" font-family="%s" font-weight="700" font-size="%g" '
            'text-anchor="middle" fill="%s">%s</text>' % (x, y, LETTERS, size, paint, words)
        )
    p.pop()


each(
    690,
    270,
    lettering,
    title_en=dict(lines=(("The Moon", -60, -38, 74, MOON), ("Has Hiccups", 20, 62, 98, CREAM))),
    title_es=dict(lines=(("La luna", -90, -38, 84, MOON), ("tiene hipo", 20, 66, 104, CREAM))),
)
each(
    620,
    240,
    lettering,
    glasses_en=dict(lines=(("Olga", -140, -32, 84, MOON), ("and the Glasses", 10, 58, 76, CREAM))),
    glasses_es=dict(lines=(("Olga", -140, -32, 84, MOON), ("y los lentes", 10, 60, 84, CREAM))),
)


@figure("teapot", 210, 170)
def teapot(p):
    p.line("M62 -18Q104 -30 96 16Q90 40 56 40", mix(CORAL, NIGHT, 0.1), 13)
    p.form(
        smooth([(-58, 14), (-84, -10), (-92, -40), (-78, -44), (-64, -20), (-48, -6), (-50, 34)]),
        CORAL,
        soft=5,
        lift=(-3, -4),
    )
    p.form(
        smooth([(0, -46), (50, -34), (70, 10), (50, 56), (0, 66), (-50, 56), (-70, 10), (-50, -34)]),
        CORAL,
        soft=10,
        lift=(-7, -8),
    )
    for x, y in ((-30, 10), (0, 26), (30, 10), (-14, -14), (16, -14)):
        p.fill(oval(x, y, 7), CREAM, 0.85)
    p.form(
        smooth([(-36, -40), (0, -58), (36, -40), (0, -32)]), mix(CORAL, CREAM, 0.25), soft=4, lift=(-2, -3)
    )
    p.form(oval(0, -64, 10), HONEY, soft=3, lift=(-2, -3))


def bound(p, sky_colours, names, people):
    """Draws the cover of a title in the store, with its name in both languages. `people` draws the characters
    on the cover.
    """
    w, h, r = 248, 330, 14
    body = "M%g %gH%gQ%g %g %g %gV%gQ%g %g %g %gH%gZ" % (
        -w / 2,
        -h / 2,
        w / 2 - r,
        w / 2,
        -h / 2,
        w / 2,
        -h / 2 + r,
        h / 2 - r,
        w / 2,
        h / 2,
        w / 2 - r,
        h / 2,
        -w / 2,
    )
    p.fill(body, NIGHT, 0.5, blur=7, extra='transform="translate(5 8)"')
    p.fill(body, CREAM, extra='transform="translate(6 4)"')
    p.form(body, sky_colours[0], soft=8, lift=(-4, -5), strength=0.6)
    p.inside(body)
    p.add('<path d="%s" fill="%s"/>' % (body, p.down(*sky_colours)))
    p.push("translate(4 44) scale(0.82)")
    people(p)
    p.pop()
    p.fill("M%g %gh20v%gh-20Z" % (-w / 2, -h / 2, h), NIGHT, 0.28)
    p.fill("M%g %gh4v%gh-4Z" % (-w / 2 + 20, -h / 2, h), CREAM, 0.22)
    p.pop()
    y = -160
    for lines, size, colour in zip(names, (34, 25), (MOON, CREAM)):
        lines = lines.split("/")
        size = min(size, 400 / max(map(len, lines)))
        for words in lines:
            y += size
            text(
                p,
                words,
                12,
                y,
                size,
                colour,
                LETTERS,
                outline=mix(sky_colours[0], INK, 0.45),
                width=size * 0.26,
            )


def hiccups_inside(p):
    r = dice(6)
    for _ in range(26):
        p.fill(oval(r.uniform(-120, 120), r.uniform(-160, 90), r.choice((1, 1.6, 2.4))), CREAM, 0.8)
    p.push("translate(36 -34) scale(0.54)")
    moon(p, "squeezed", "hic")
    p.pop()
    p.form(
        smooth([(-180, 88), (-60, 66), (60, 80), (180, 62), (200, 260), (-200, 260)]),
        DEEP,
        light=mix(DEEP, MINT, 0.5),
        soft=8,
        lift=(0, -8),
    )
    p.push("translate(-52 36) scale(0.44)")
    pip(p, "open", (0.8, -1), "small", ("down", "up"))
    p.pop()


def glasses_inside(p):
    p.fill(oval(10, 60, 120, 120), HONEY, 0.35, blur=26)
    p.push("translate(12 74) scale(0.78)")
    olga(p, "wide", (-1, 0.8), "head", "down")
    p.pop()


each(
    720,
    130,
    lettering,
    shelf_en=dict(lines=(("Good Night Books", 0, 22, 68, MOON),), tilt=-2),
    shelf_es=dict(lines=(("Cuentos de luna", 0, 22, 72, MOON),), tilt=-2),
)


figure(
    "cover_hiccups",
    290,
    360,
    (NIGHT, DUSK, LILAC),
    ("The Moon/Has Hiccups", "La luna tiene hipo"),
    hiccups_inside,
)(bound)
figure(
    "cover_glasses",
    290,
    360,
    ("#7a3f4a", "#a8604a", "#d99a5b"),
    ("Olga and/the Glasses", "Olga y los lentes"),
    glasses_inside,
)(bound)


def arrow(p):
    p.fill("M-7 -11L12 0L-7 11Z", CREAM, extra='stroke="%s" stroke-width="5" stroke-linejoin="round"' % CREAM)


def young_moon(p):
    p.fill("M4 -14A14 14 0 1 0 14 6A12 12 0 0 1 4 -14Z", MOON)


def coin(p):
    p.form(oval(0, 0, 13), HONEY, soft=3, lift=(-2, -3))


def down(p):
    p.line("M0 -13V8M-9 0L0 9L9 0", CREAM, 6)


def star_inside(p):
    """Draws the picture on the cover of "The Star That Stayed Up": a star between two curtains."""
    p.fill(oval(6, 20, 130, 110), HONEY, 0.3, blur=26)
    p.push("translate(8 14)")
    star(p, 84, "open", glow=False, turn=-8)
    p.pop()
    for side in (-1, 1):
        p.form(
            smooth(
                [(side * 140, -290), (side * 70, -280), (side * 84, 20), (side * 112, 130), (side * 140, 190)]
            ),
            CORAL,
            soft=10,
            lift=(-5, -6),
        )
    p.form(
        smooth([(-180, 128), (-60, 112), (60, 120), (180, 108), (200, 260), (-200, 260)]),
        DEEP,
        light=mix(DEEP, MINT, 0.5),
        soft=8,
        lift=(0, -8),
    )


figure(
    "cover_film",
    290,
    360,
    (NIGHT, mix(DUSK, CORAL, 0.35), PEACH),
    ("The Star That/Stayed Up", "La estrella/despierta"),
    star_inside,
)(bound)

# The labels on the covers in the store. They show what happens when the reader touches the cover.
for name, words, colour, icon in (
    ("play_en", "Read", FERN, arrow),
    ("play_es", "Leer", FERN, arrow),
    ("soon_en", "Soon", mix(DUSK, LILAC, 0.35), young_moon),
    ("soon_es", "Pronto", mix(DUSK, LILAC, 0.35), young_moon),
    ("buy_en", "Buy", CORAL, coin),
    ("buy_es", "Comprar", CORAL, coin),
):
    width = 96 + 13 * len(words)
    figure("stripe_" + name, width + 12, 64, words, width, colour, icon=icon)(pill)

# The buttons for adults in the store.
for name, words, colour, icon in (
    ("buy_en", "Buy", CORAL, coin),
    ("buy_es", "Comprar", CORAL, coin),
    ("restore_en", "Restore", FERN, down),
    ("restore_es", "Restaurar", FERN, down),
):
    width = 100 + 14 * len(words)
    for pressed in (False, True):
        figure(
            "ui_%s%s" % (name, "_down" if pressed else ""),
            width + 12,
            64,
            words,
            width,
            colour,
            pressed,
            icon=icon,
        )(pill)
