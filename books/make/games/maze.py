"""The reader draws a line through a maze to a cake, and collects berries on the way.

The game ends when the line has reached all berries and the cake. The reader may lift the finger meanwhile.
"""
from furniture import *
from page import *

PLACE = 18
STAR = 580, 378  # a position in the hedge, beside the path
PICTURES = "maze_path berry snail cake".split()
SOUNDS = "pop star1 star2 star3 star4 giggle".split()

MIDDLE, SIZE, WIDTH = (512, 430), (860, 500), 70
WAY = (
    (160, 610),
    (160, 380),
    (300, 380),
    (300, 610),
    (580, 610),
    (580, 495),
    (440, 495),
    (440, 262),
    (720, 262),
    (720, 440),
    (860, 440),
    (860, 300),
)
BLIND = ((160, 380), (160, 262), (300, 262)), ((580, 610), (720, 610), (720, 550)), ((860, 440), (860, 610))
BERRIES = (160, 450), (300, 500), (450, 610), (440, 370), (620, 262), (790, 440)


def BACKGROUND():
    p = scene()
    sky(p, seed=41, at=0.3, stars=40)
    hill(p, [(LEFT, 96), (160, 70), (420, 92), (700, 66), (960, 88), (1194, 70)], mix(PINE, NIGHT, 0.25))
    r = dice(42)
    for row in range(17):
        for x in range(LEFT + 20 * (row % 2), 1200, 42):
            crown(
                p,
                x + r.uniform(-6, 6),
                100 + row * 31 + r.uniform(-4, 4),
                r.uniform(26, 32),
                mix(LEAF, mix(FERN, MINT, 0.12), r.random() * 0.8),
                r,
            )
    reading_ground(p, 43, top=604)
    return p


def on_path(points):
    return "M" + "L".join("%g %g" % (x - MIDDLE[0], MIDDLE[1] - y) for x, y in points)


@figure("maze_path", *SIZE)
def maze_path(p):
    ways = [on_path(points) for points in (WAY, *BLIND)]
    for colour, width in (
        (mix(BARK, NIGHT, 0.3), WIDTH),
        (mix(PEACH, BARK, 0.3), WIDTH - 8),
        (mix(PEACH, CREAM, 0.35), WIDTH - 22),
    ):
        for way in ways:
            p.line(way, colour, width)


@figure("berry", 60, 64)
def berry(p):
    p.fill(oval(0, 20, 16, 5), NIGHT, 0.3, blur=2)
    for x, y in ((-9, -6), (9, -6), (-12, 6), (12, 6), (0, 0), (-6, 14), (6, 14)):
        p.form(oval(x, y, 8), "#8b5fc0", soft=2, lift=(-2, -3))
    p.form(
        smooth([(-12, -14), (0, -10), (12, -14), (3, -20), (0, -26), (-3, -20)]), FERN, soft=2, lift=(-1, -2)
    )


def icon(p):
    p.line("M-22 14V-14H-4V12H14V-14", mix(PEACH, CREAM, 0.5), 8)
    p.fill(oval(14, 14, 6), "#8b5fc0")


def steps():
    """Returns points on the path. The reader can begin a line at each of them. No points are close to the
    corners, so that the line cannot leave the path.
    """
    found = [WAY[0]]
    for (x1, y1), (x2, y2) in zip(WAY, WAY[1:]):
        long = math.hypot(x2 - x1, y2 - y1)
        first, last = (105 if (x1, y1) == WAY[0] else 45) / long, 1 - (
            95 if (x2, y2) == WAY[-1] else 45
        ) / long
        count = max(1, round((last - first) * long / 72) + 1)
        for i in range(count):
            t = first + (last - first) * (i / (count - 1) if count > 1 else 0.5)
            found.append((round(x1 + (x2 - x1) * t), round(y1 + (y2 - y1) * t)))
    return found + [WAY[-1]]


def dots():
    """Returns the dots that the reader connects. Each dot is connected with the next one. The dot that is
    nearest to a berry collects the berry.
    """
    places = steps()
    found = [
        record(
            "Dot",
            "maze step %d" % i,
            {
                "Position X": x,
                "Position Y": y,
                "Circle Radius": 60 if i in (0, len(places) - 1) else 44,
                "Connected Dots Ids": ["maze step %d" % k for k in (i - 1, i + 1) if 0 <= k < len(places)],
            },
        )
        for i, (x, y) in enumerate(places)
    ]
    for i, berry in enumerate(BERRIES):
        nearest = min(range(len(places)), key=lambda k: math.dist(places[k], berry))
        found[nearest]["Action On Dot Connected"] = "maze berry %d one more" % i
    found[-1]["Action On Dot Connected"] = "maze cake one more"
    return found


def items(book):
    path = book.sprite(
        "maze path",
        "maze_path",
        MIDDLE,
        depth=1,
        keys={
            "Has Mutable Texture": 1,
            "Shape": {"Class": "Calculated Shape"},
            "Edges Set": [{"Class": "Connected Shape"}],
            # The snail has no touch area, because a touch on the snail must start a line. Therefore the path
            # receives the touch, and makes the snail jump.
            "Action List": [
                action(
                    "Do Nothing",
                    "maze is touched",
                    {"Run OnClick": 1, "Simultaneous Actions": "maze snail hops;"},
                )
            ],
            "On Touch Move": record(
                "Connect Dots",
                "maze walk",
                {
                    "Dots List": dots(),
                    "Paint Color": "255;200;97;255",
                    "Wrong Paint Color": "200;150;130;255",
                    "Radius": 16,
                    "Condition To Connect": 1,
                    "Action On Finish Game Id": "maze is walked",
                },
            ),
        },
    )
    goals = ["maze berry %d" % i for i in range(len(BERRIES))] + ["maze cake"]
    # The program does not run "Action On Dot Connected" for the last dot. Therefore the end of the game
    # counts all berries and the cake again. Each of them is counted only once.
    return [
        path,
        book.counter("maze", len(goals), "maze snail sets out", wait=0.6),
        *[book.counter(goal, 1, goal + " is picked") for goal in goals],
        record(
            "Page Item",
            "maze end",
            {
                "Action List": [
                    action(
                        "Do Nothing",
                        "maze is walked",
                        {"Simultaneous Actions": "".join(goal + " one more;" for goal in goals)},
                    ),
                    action("Do Nothing", "maze cake is picked", {"Simultaneous Actions": "maze one more;"}),
                ]
            },
        ),
        *[
            book.sprite(
                "maze berry %d" % i,
                "berry",
                (x, y),
                depth=2,
                actions=[
                    action(
                        "Do Nothing",
                        "maze berry %d is touched" % i,
                        {"Run OnClick": 1, "Simultaneous Actions": "maze berry %d one more;" % i},
                    ),
                    action(
                        "Jump",
                        "maze berry %d is picked" % i,
                        {
                            "Duration": 0.4,
                            "Height": 40,
                            "Function Work as By": 1,
                            "Sound Effect": "sounds/star%d.wav" % (i % 4 + 1),
                            "Simultaneous Actions": "maze one more;",
                            "Next Action In Sequence": "maze berry %d goes" % i,
                        },
                    ),
                    # A berry that has faded out must not receive touches, because the reader may begin the
                    # next line there.
                    action(
                        "Fade Out",
                        "maze berry %d goes" % i,
                        {"Duration": 0.3, "Simultaneous Actions": "maze berry %d is gone;" % i},
                    ),
                    action("Deactivate", "maze berry %d is gone" % i),
                ],
            )
            for i, (x, y) in enumerate(BERRIES)
        ],
        book.sprite(
            "maze snail",
            "snail",
            WAY[0],
            depth=4,
            size=0.8,
            actions=[
                hop("maze snail hops", "giggle", height=14, keys={"Run OnClick": 0}),
                action(
                    "Fade Out",
                    "maze snail sets out",
                    {"Duration": 0.3, "Next Action In Sequence": "maze snail goes"},
                ),
                action(
                    "Move To",
                    "maze snail goes",
                    {
                        "Move To X": WAY[-1][0] - 80,
                        "Move To Y": WAY[-1][1] + 10,
                        "Move To Duration": 0.1,
                        "Next Action In Sequence": "maze snail is there",
                    },
                ),
                action(
                    "Fade In",
                    "maze snail is there",
                    {
                        "Duration": 0.3,
                        "Sound Effect": "sounds/pop.wav",
                        "Next Action In Sequence": "maze won",
                    },
                ),
            ],
        ),
        book.sprite("maze cake", "cake", (WAY[-1][0], WAY[-1][1] - 10), depth=3, size=0.5),
    ]
