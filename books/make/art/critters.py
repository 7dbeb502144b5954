"""Small animals that live in the forest and in the pond. Each drawing is centred at (0, 0)."""
from brush import *
from cast import eye


def frog(p, mood="open", mouth="smile", colour="#6fc29a"):
    for s in (-1, 1):
        p.form(
            smooth([(s * 26, 4), (s * 52, 14), (s * 56, 36), (s * 30, 40)]),
            mix(colour, NIGHT, 0.14),
            soft=4,
            lift=(-3, -4),
        )
        p.form(oval(s * 20, -30, 14), colour, soft=4, lift=(-3, -4))
    p.form(
        smooth([(0, -28), (36, -20), (44, 8), (34, 38), (0, 42), (-34, 38), (-44, 8), (-36, -20)]),
        colour,
        soft=8,
        lift=(-6, -7),
    )
    p.form(
        smooth([(0, 12), (24, 20), (22, 38), (0, 41), (-22, 38), (-24, 20)]),
        "#e2f2c2",
        dark=colour,
        soft=5,
        lift=(-3, -3),
    )
    for s in (-1, 1):
        if mood == "open":
            p.fill(oval(s * 20, -31, 9.5), "#ffffff")
        eye(p, s * 20, -31, 6.5, (0, 0), mood)
        p.fill(oval(s * 27, -4, 7, 5), CORAL, 0.5)
    if mouth == "smile":
        p.line("M-15 -6Q0 8 15 -6", COCOA, 3)
    else:
        p.line("M-12 2Q0 -8 12 2", COCOA, 3)


def bird(p, mood="open", colour="#8fb6ea"):
    p.form(smooth([(30, 4), (58, -4), (62, 8), (34, 20)]), mix(colour, NIGHT, 0.2), soft=3, lift=(-2, -3))
    p.form(
        smooth([(0, -36), (30, -24), (38, 6), (20, 34), (-14, 34), (-34, 10), (-28, -22)]),
        colour,
        soft=7,
        lift=(-5, -6),
    )
    p.form(
        smooth([(-12, 2), (10, 6), (12, 28), (-10, 33), (-24, 16)]), CREAM, dark=colour, soft=4, lift=(-2, -3)
    )
    p.form(smooth([(10, -6), (34, 0), (36, 18), (16, 18)]), mix(colour, NIGHT, 0.16), soft=4, lift=(-3, -3))
    p.form(smooth([(-30, -12), (-44, -6, 0.2), (-29, 0)]), AMBER, soft=2, lift=(-1, -2))
    eye(p, -15, -12, 6, (0, 0), mood)
    p.fill(oval(-8, 0, 6, 4), CORAL, 0.5)
    for x in (-6, 8):
        p.line("M%g 34L%g 42" % (x, x), AMBER, 3.4)


def mouse(p, mood="open", colour="#b9a7c9"):
    p.line("M26 30Q58 34 50 10Q46 -4 58 -8", ROSE, 4)
    for s in (-1, 1):
        p.form(oval(s * 25, -30, 17), colour, soft=5, lift=(-3, -4))
        p.fill(oval(s * 25, -28, 10), ROSE, 0.8)
    p.form(
        smooth([(0, -32), (28, -22), (34, 10), (26, 36), (0, 40), (-26, 36), (-34, 10), (-28, -22)]),
        colour,
        soft=7,
        lift=(-5, -6),
    )
    p.form(
        smooth([(0, 12), (18, 20), (16, 36), (0, 39), (-16, 36), (-18, 20)]),
        CREAM,
        dark=colour,
        soft=4,
        lift=(-2, -3),
    )
    for s in (-1, 1):
        eye(p, s * 12, -9, 5.5, (0, 0), mood)
        p.fill(oval(s * 20, 2, 6, 4), CORAL, 0.5)
        p.line("M%g 3L%g 0" % (s * 8, s * 24), mix(colour, NIGHT, 0.4), 1.2, 0.6)
    p.fill(oval(0, 0, 4, 3), "#d9637a")


def snail(p, mood="open", shell="#f2a65a"):
    body = "#f0d2b4"
    p.form(
        smooth(
            [(-62, 34), (-58, 8), (-50, -18), (-34, -18), (-30, 4), (10, 22), (56, 30), (60, 38), (0, 42)]
        ),
        body,
        dark="#b98a92",
        soft=5,
        lift=(-3, -4),
    )
    for x in (-52, -38):
        p.line("M%g -14L%g -34" % (x, x - 3), body, 5)
        p.fill(oval(x - 3, -36, 6), "#ffffff")
        eye(p, x - 3, -36, 4, (0, 0), mood)
    p.form(oval(8, -2, 36, 34), shell, soft=7, lift=(-5, -6))
    p.line("M8 20Q-14 16 -12 -4Q-8 -22 10 -20Q24 -16 22 0Q18 10 8 8Q0 4 4 -4", mix(shell, BARK, 0.5), 5, 0.8)
    p.line("M-56 14Q-50 19 -44 14", COCOA, 2.6)


def fish(p, mood="open", mouth="smile", colour=CORAL, r=50):
    """Draws a round fish that swims to the left. `mouth` is smile or open."""
    k = r / 50
    p.push("scale(%g)" % k)
    tail = smooth([(44, 0), (72, -34), (92, -32), (82, 0), (92, 32), (72, 34)])
    p.form(tail, mix(colour, HONEY, 0.35), soft=5, lift=(-3, -4))
    p.form(
        smooth([(-14, -38), (6, -66), (40, -52), (38, -26)]), mix(colour, HONEY, 0.35), soft=4, lift=(-3, -4)
    )
    coat = smooth([(-58, 4), (-44, -30), (0, -46), (40, -26), (56, 0), (40, 28), (0, 46), (-44, 34)])
    p.form(coat, colour, soft=9, lift=(-6, -8))
    p.inside(coat)
    p.fill(oval(-16, 44, 52, 26), mix(colour, CREAM, 0.75), 0.9, blur=4)
    for x, y in ((6, -18), (24, -6), (6, 4), (24, 14), (40, 4)):
        p.line("M%g %gq9 8 0 16" % (x, y - 8), mix(colour, NIGHT, 0.3), 2.6, 0.5)
    p.pop()
    p.form(smooth([(2, 10), (24, 22), (14, 38), (-2, 28)]), mix(colour, HONEY, 0.35), soft=3, lift=(-2, -3))
    if mood == "open":
        p.fill(oval(-28, -10, 12), "#ffffff")
    eye(p, -29, -10, 8, (-0.6, 0), mood)
    p.fill(oval(-26, 10, 9, 6), ROSE, 0.7)
    if mouth == "open":
        p.fill(smooth([(-60, 2), (-42, 6), (-40, 18), (-54, 26)]), "#7c2f3d")
    else:
        p.line("M-54 12Q-46 20 -38 14", COCOA, 3)
    p.pop()


def bat(p, mood="closed", colour="#7f6bb3"):
    """Draws a bat that hangs upside down."""
    p.push("rotate(180)")
    for s in (-1, 1):
        p.form(
            smooth(
                [
                    (s * 10, -8),
                    (s * 40, -30),
                    (s * 56, 2),
                    (s * 44, 6),
                    (s * 36, 26),
                    (s * 22, 18),
                    (s * 10, 30),
                ]
            ),
            mix(colour, NIGHT, 0.25),
            soft=4,
            lift=(3, 4),
        )
        p.form(smooth([(s * 8, -34), (s * 26, -58), (s * 28, -28)]), colour, soft=3, lift=(3, 4))
    p.form(
        smooth([(0, -42), (24, -32), (26, 2), (16, 32), (0, 36), (-16, 32), (-26, 2), (-24, -32)]),
        colour,
        soft=7,
        lift=(5, 6),
    )
    for s in (-1, 1):
        eye(p, s * 10, -18, 5, (0, 0), mood)
        p.fill(oval(s * 17, -9, 5, 4), CORAL, 0.5)
        p.line("M%g 34L%g 44" % (s * 6, s * 6), colour, 5)
    p.line("M-5 -8Q0 -3 5 -8", INK, 2.4)
    p.pop()
