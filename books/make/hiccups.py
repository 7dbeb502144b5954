#!/usr/bin/python3
"""The pages of "The Moon Has Hiccups". The title has ten pages, and its book file has format 4.

| page  | content                                      | reacts to touches                                             |
|-------|----------------------------------------------|---------------------------------------------------------------|
| cover | Pip looks at the Moon                        | the Moon, Pip; menus for language and narration; start button |
| bed   | a noise wakes Pip                            | the Moon, Pip, the fireflies, the door                        |
| stars | with each hiccup, a star falls from the sky  | the Moon drops a star; the reader can throw the stars         |
| cures | Pip tries three cures, each in its own block | the Moon, Pip, the frog                                       |
| olga  | Olga has a big book                          | Olga, Pip; the book opens                                     |
| climb | Pip climbs the tallest tree                  | Pip climbs; the reader can scroll the tree; the animals       |
| top   | Pip says a very quiet "boo"                  | Pip, the Moon, the clouds                                     |
| laugh | the Moon laughs, and the hiccups are gone    | the Moon, Pip                                                 |
| home  | the stars return to the sky                  | each star flies to the sky and plays a note                   |
| night | everybody sleeps, and Pip has hiccups        | Pip, the Moon; a link for adults behind a parental gate       |
"""
from page import *
from sound.story import EN, ES

book = Book("titles/hiccups", "hiccups")
GROUND = 176  # the upper edge of the dark meadow


def glow(page, x, y, size):
    """Returns a light around the Moon that becomes darker and brighter again."""
    name = page + " glow"
    return book.sprite(
        name,
        "halo",
        x,
        y,
        -2,
        size=size * 2.6,
        actions=[
            action(
                "Fade To",
                name + " dims",
                {
                    "Opacity": 150,
                    "Duration": 2.6,
                    "Start On Enter": 1,
                    "Next Action In Sequence": name + " shines",
                },
            ),
            action(
                "Fade To",
                name + " shines",
                {"Opacity": 255, "Duration": 2.6, "Next Action In Sequence": name + " dims"},
            ),
        ],
    )


def hiccup(name, face="moon", also="", keys=None):
    """Returns the actions of a hiccup: the item jumps, and the face changes for 0.35 seconds."""
    return [
        hop(name, "hic", 24, 0.4, name + " is over", name + " face;" + also, keys),
        change(name + " face", "images/moon_hic.png"),
        change(name + " is over", "images/%s.png" % face, 0.35),
    ]


def moon(page, x, y, face="moon", size=1, also="", keys=None):
    """Returns the Moon and the light around it. The action "PAGE hic" starts a hiccup. A touch starts a
    hiccup too.
    """
    return [
        glow(page, x, y, size),
        book.sprite(page + " moon", face, x, y, 1, keys, size, hiccup(page + " hic", face, also)),
    ]


def friend(name, image, x, y, answer, sound, depth=3, size=1, back=None, keys=None):
    """Returns a character that reacts to a touch: it jumps, plays a sound, and shows another face for 0.9
    seconds.
    """
    return book.sprite(
        name,
        image,
        x,
        y,
        depth,
        keys,
        size,
        [
            hop(name + " hops", sound, 22, 0.36, name + " calms", name + " answers"),
            change(name + " answers", book.path(answer)),
            change(name + " calms", book.path(back or image), 0.9),
        ],
    )


def fireflies(page, *places):
    return [
        book.sprite(
            "%s firefly %d" % (page, i),
            "firefly",
            x,
            y,
            4,
            actions=sway("%s firefly %d flies" % (page, i), 30 - 14 * i, 18 + 5 * i, 1.9 + i * 0.3)
            + [
                action(
                    "Action Bezier",
                    "%s firefly %d flees" % (page, i),
                    {
                        "Duration": 1.4,
                        "Function Work as By": 1,
                        "Point1 X": 90,
                        "Point1 Y": 120,
                        "Point2 X": -110,
                        "Point2 Y": 130,
                        "Run OnClick": 1,
                        "Ease Type": 9,
                        "Sound Effect": "sounds/pop.wav",
                    },
                )
            ],
        )
        for i, (x, y) in enumerate(places)
    ]


def door(page):
    """Returns the door of Pip's house. After a touch, the door opens for 1.4 seconds, and a mouse looks
    out.
    """
    name = page + " door"
    return book.sprite(
        name,
        "door",
        160,
        217,
        -1,
        actions=[
            change(
                name + " opens",
                "images/door_open.png",
                then=name + " closes",
                keys={"Run OnClick": 1, "Sound Effect": "sounds/mouse.wav"},
            ),
            change(name + " closes", "images/door.png", 1.4),
        ],
    )


# ---- The page "cover"

book.page(
    "cover",
    [
        book.background("cover", "cover"),
        *moon("cover", 800, 480, size=1.15),
        *[
            book.sprite("title " + short, "title_" + short, 318, 600, 5, {"Language": language}, 1)
            for language, short in ((EN, "en"), (ES, "es"))
        ],
        friend("cover pip", "pip_wonder", 240, 270, "pip_laugh", "giggle"),
        book.button(
            "start",
            "ui_play",
            560,
            250,
            {"Action On Button Pressed": "story begins"},
            [action("Go to Next Page", "story begins")],
        ),
        *ways_to_read(),
        *fireflies("cover", (430, 330), (700, 210), (90, 400)),
    ],
    music="lullaby",
    Enable_Controls=0,
)

# ---- The page "bed"

book.page(
    "bed",
    [
        book.background("bed", "home"),
        *moon("bed", 800, 560, also="pip wakes;"),
        door("bed"),
        book.sprite(
            "bed pip",
            "bed_sleep",
            560,
            GROUND + 96,
            3,
            actions=[
                hop("bed pip stirs", "mouse", 10, 0.3, with_it="pip wakes"),
                change("pip wakes", "images/bed_awake.png", then="pip sleeps on"),
                change("pip sleeps on", "images/bed_sleep.png", 2.5),
            ],
        ),
        *book.reading("bed", then="bed hic"),
        *fireflies("bed", (420, 330), (900, 300), (690, 420)),
    ],
    music="lullaby",
)

# ---- The page "stars"

STARS = ((150, 640), (300, 560), (724, 560), (874, 640), (512, 350))


def loose_star(i, x, y):
    """Returns a star that stays in the sky until a hiccup makes it fall. Then the reader can throw it."""
    name = "star %d" % (i + 1)
    return book.sprite(
        name,
        "star%d" % (i + 1),
        x,
        y,
        2,
        {
            "Shape": {"Class": "Shape From Cache", "Shape Name": "star"},
            "Behavior": {"Class": "Physics Body", "Is Physics On": 0},
        },
        touch={"Class": "Flick", "Impulse Scale": 0.35},
        actions=[
            action(
                "Apply Impulse",
                name + " falls",
                {
                    "Impulse X": (-1) ** i * 9,
                    "Impulse Y": 14,
                    "Angular Impulse": (-1) ** i * 2,
                    "Sound Effect": "sounds/fall.wav",
                },
            ),
            action(
                "Fade To",
                name + " twinkles",
                {
                    "Opacity": 60,
                    "Duration": 0.12,
                    "Run OnClick": 1,
                    "Sound Effect": "sounds/star%d.wav" % (i + 1),
                    "Next Action In Sequence": name + " shines",
                },
            ),
            action("Fade To", name + " shines", {"Opacity": 255, "Duration": 0.25}),
        ],
    )


def star_hiccups():
    """Returns the actions of the Moon. Each touch makes another star fall. The first star falls when the text
    has been read.
    """
    found = []
    for i in range(5):
        name = "stars hic" + (" %d" % (i + 1) if i else "")
        one = hiccup(name, also="star %d falls;" % (i + 1))
        if i != 1:
            del one[0]["Run OnClick"]
        one[0]["Next Action For Next Touch"] = "stars hic" + (" %d" % (i + 2) if i < 4 else "")
        found += one
    return found


book.page(
    "stars",
    [
        book.background("stars", "meadow"),
        glow("stars", 512, 556, 1),
        book.sprite("stars moon", "moon", 512, 556, 1, actions=star_hiccups()),
        *[loose_star(i, x, y) for i, (x, y) in enumerate(STARS)],
        friend("stars pip", "pip_wonder", 190, GROUND + 104, "pip_call", "gasp", 1),
        *book.reading("stars", then="stars hic"),
    ],
    music="tiptoe",
    World_For_Physics={
        "Class": "World For Physics",
        "Gravity Y": -10,
        "Use Accelerometer": 0,
        "Wall Left": 1,
        "Wall Right": 1,
        "Wall Top": 1,
        "Shape File Paths": "shapes/star.plist;",
        "Walls": [
            record(
                "Wall",
                "meadow floor",
                {"From X": -170, "From Y": GROUND - 6, "To X": 1194, "To Y": GROUND - 6},
            )
        ],
    },
)

# ---- The page "cures": each cure is a block, and the page buttons show the next or previous block


def cure(name, moon_items, pip_image, more=()):
    return record(
        "Block Item",
        name,
        {
            "Action On Enter Block": name + " begins",
            "Items": [
                *moon_items,
                friend(name + " pip", pip_image, 230, GROUND + 104, "pip_laugh", "giggle"),
                *more,
                *book.reading(name, then=name + " ends", start=False),
            ],
        },
    )


def ending(name, *steps):
    """Returns an invisible item with the actions that run when the text of a block has been read."""
    return book.sprite(name + " stage", "firefly", 980, 700, 0, {"Visible": 0}, actions=steps)


book.page(
    "cures",
    [
        book.background("cures", "pond"),
        friend("frog", "frog", 880, GROUND + 30, "frog_cross", "frog", 6),
        record(
            "Page Item Block",
            "cures in turn",
            {
                "Items": [
                    cure(
                        "hold",
                        moon("hold", 640, 520, "moon_puffed"),
                        "pip_call",
                        [
                            book.sprite("hold water", "water", 530, 225, 0),
                            ending(
                                "hold",
                                action("Do Nothing", "hold ends", {"Next Action In Sequence": "hold hic"}),
                            ),
                        ],
                    ),
                    cure(
                        "drink",
                        moon("drink", 640, 500, "moon_sip"),
                        "pip_wonder",
                        [
                            book.sprite(
                                "drink water",
                                "water",
                                530,
                                225,
                                0,
                                actions=[
                                    action(
                                        "Move By",
                                        "drink ends",
                                        {
                                            "Move By Y": -30,
                                            "Move By Duration": 1.5,
                                            "Sound Effect": "sounds/slurp.wav",
                                            "Simultaneous Actions": "pond is empty",
                                            "Next Action In Sequence": "drink hic",
                                        },
                                    ),
                                    action("Fade Out", "pond is empty", {"Duration": 1.5}),
                                ],
                            )
                        ],
                    ),
                    cure(
                        "head",
                        moon("head", 640, 500, "moon", keys={"Rotation": 180}),
                        "pip",
                        [
                            ending(
                                "head",
                                action("Do Nothing", "head ends", {"Next Action In Sequence": "head hic"}),
                            )
                        ],
                    ),
                ]
            },
        ),
    ],
    music="tiptoe",
)

# ---- The page "olga": her book is a popup with two windows


def torn_page(name, picture, to, arrow):
    """Returns a window with one page of Olga's book. A button leads to the other page."""
    return record(
        "PM Popup Window",
        name,
        {
            "Anchor X": 0,
            "Anchor Y": 0,
            "Position X": -330,
            "Position Y": -230,
            "Bounding Box Width": 660,
            "Bounding Box Height": 460,
            "Shape": {"Class": "Bounding Box"},
            "Items": [
                book.sprite(
                    "%s %s" % (name, short), "%s_%s" % (picture, short), 330, 230, 0, {"Language": language}
                )
                for language, short in ((EN, "en"), (ES, "es"))
            ],
            "PM Cancel Button": book.button(name + " close", "ui_close", 640, 440, kind="Base Button"),
            "Popup Navigation": [
                record(
                    "Popup Navigation",
                    name + " turn",
                    {
                        "Index": to,
                        "Image Released": "images/ui_leaf_%s.png" % arrow,
                        "Image Pressed": "images/ui_leaf_%s_down.png" % arrow,
                        "Position X": 590,
                        "Position Y": 60,
                        "Depth": 20,
                    },
                )
            ],
        },
    )


book.page(
    "olga",
    [
        book.background("olga", "library"),
        friend("olga herself", "olga", 400, GROUND + 138, "olga_aha", "leaves", 1),
        friend("olga pip", "pip_wonder_left", 740, GROUND + 92, "pip_laugh", "giggle", 1),
        record(
            "Single Popup Delegate",
            "cure book",
            {
                "Image Released": "images/open_book.png",
                "Position X": 400,
                "Position Y": GROUND + 24,
                "Depth": 30,
                "Move To X": 237,
                "Move To Y": 285,
                "PM Modal Layer": shade("cure book shade"),
                "PM Popup": record(
                    "PM Popup",
                    "cure pages",
                    {
                        "Depth": 5,
                        "Scale Window": 0.001,
                        "PM Popup Window": [
                            torn_page("cold feet", "paper_feet", 1, "next"),
                            torn_page("hiccups", "paper_hiccups", 0, "back"),
                        ],
                    },
                ),
            },
        ),
        *book.reading("olga"),
    ],
    music="tiptoe",
)

# ---- The page "climb": the tree scrolls behind Pip

# The x coordinate of the tree's centre and the y coordinate of its top, in the scroll container.
MIDDLE, TREETOP = 682, 748


def in_tree(name, image, x, y, sound, answer=None, size=0.9):
    """Returns an animal in the tree. Its position is measured from the top of the tree."""
    return friend(name, image, MIDDLE + x, TREETOP - y, answer or image, sound, 2, size)


book.page(
    "climb",
    [
        book.background("climb", "treetop"),
        record(
            "PM Scroll Container",
            "tree",
            {
                "Position X": -170,
                "Position Y": 0,
                "Anchor X": 0,
                "Anchor Y": 0,
                "View Width": 1364,
                "View Height": 768,
                "Shape": {"Class": "Bounding Box"},
                "On Touch Move": {
                    "Class": "PMScroll",
                    "Vertical Scroll": {
                        "Class": "PM Vertical Scroll",
                        "ScrollType": "TRANSLATION",
                        "Container Size": 1890,
                    },
                },
                "Items": [
                    *[
                        book.sprite(
                            "tree part %d" % (i + 1), "tree%d" % (i + 1), MIDDLE, TREETOP - 315 - 630 * i
                        )
                        for i in range(3)
                    ],
                    in_tree("tree bird", "bird", 240, 440, "bird", "bird_sleep"),
                    in_tree("tree mouse", "mouse_sleep", -14, 652, "mouse", "mouse"),
                    in_tree("tree snail", "snail", -250, 742, "pop", "snail_sleep"),
                    in_tree("tree bat", "bat", 200, 950, "mouse", "bat_awake"),
                    in_tree("tree frog", "frog", 10, 1022, "frog", "frog_cross"),
                    in_tree("tree owlet", "mouse", -8, 1392, "mouse", "mouse_sleep"),
                    in_tree("low snail", "snail_sleep", -240, 1545, "pop", "snail"),
                ],
                "Action List": [
                    action(
                        "Translate Scroll",
                        "look down",
                        {
                            "Direction": 4,
                            "Delay To Run": 0.8,
                            "Start On Enter": 1,
                            "Sound Effect": "sounds/leaves.wav",
                            "Next Action In Sequence": "look further down",
                        },
                    ),
                    action("Translate Scroll", "look further down", {"Direction": 4, "Delay To Run": 0.6}),
                    action("Translate Scroll", "up and up", {"Direction": 3}),
                ],
            },
        ),
        book.sprite(
            "climb pip",
            "pip_call",
            512,
            290,
            6,
            {"Visible": 0, "Active": 0},
            actions=[
                action(
                    "Fade In",
                    "pip is there",
                    {
                        "Duration": 0.5,
                        "Delay To Run": 2.6,
                        "Start On Enter": 1,
                        "Next Action In Sequence": "pip looks up",
                    },
                ),
                action("Activate", "pip looks up"),
                hop("climb pip hops", "bounce", 40, 0.45, with_it="up and up;"),
            ],
        ),
        book.sprite("climb ground", "ground", 512, 92, 8),
        *book.reading("climb"),
    ],
    music="tiptoe",
    turn="SLIDE",
)

# ---- The page "top"


def soft_cloud(name, x, y, size):
    """Returns a cloud that swings back after the reader has pulled it."""
    return book.sprite(
        name,
        "cloud",
        x,
        y,
        0,
        size=size,
        touch={
            "Class": "Spring Effect",
            "Frequency": 3,
            "Damping": 0.4,
            "Shake Radius On Touch": 14,
            "Sound Effect": "sounds/leaves.wav",
        },
    )


book.page(
    "top",
    [
        book.background("top", "treetop"),
        soft_cloud("cloud left", 120, 560, 0.8),
        soft_cloud("cloud right", 960, 330, 0.9),
        *moon("top", 740, 500, "moon_listen", 1.45),
        book.sprite("top branch", "branch", 170, 236, 2, size=1.1),
        book.sprite(
            "top pip",
            "pip_breath",
            190,
            364,
            3,
            actions=[
                hop("top boo", "boo", 12, 0.3, "top pip breathes", "top pip says boo"),
                change("top pip says boo", "images/pip_boo.png"),
                change("top pip breathes", "images/pip_breath.png", 1.2),
            ],
        ),
        *book.reading("breath", then="top boo"),
    ],
    music="starlight",
    turn="SLIDE",
)

# ---- The page "laugh"


def rocking(name, angle, seconds):
    """Returns actions that rotate an item to the left and right without end."""

    def lean(part, to, other, first=False):
        return action(
            "Rotate",
            name + part,
            {
                "Angle": to,
                "Duration": seconds,
                "Ease Type": 9,
                "Next Action In Sequence": name + other,
                **({"Start On Enter": 1} if first else {}),
            },
        )

    return [lean(" left", -angle, " right", True), lean(" right", angle, " left")]


book.page(
    "laugh",
    [
        book.background("laugh", "treetop"),
        glow("laugh", 600, 480, 1.5),
        soft_cloud("laugh cloud", 930, 620, 0.7),
        book.sprite(
            "laugh moon",
            "moon_laugh",
            600,
            480,
            1,
            size=1.5,
            actions=rocking("laugh moon rolls", 9, 0.55) + [hop("laugh again", "giggle", 34, 0.5)],
        ),
        book.sprite("laugh branch", "branch", 170, 236, 2, size=1.1),
        friend("laugh pip", "pip_laugh", 190, 364, "pip_shy", "giggle"),
        *book.reading("laugh", then="laugh again"),
    ],
    music="starlight",
)

# ---- The page "home"

FALLEN = (
    (330, 216, 130, 610),
    (470, 200, 290, 530),
    (610, 214, 440, 650),
    (760, 202, 800, 424),
    (900, 218, 630, 540),
)


def tired_star(i, x, y, to_x, to_y):
    """Returns a star that flies back to the sky after the first touch. After each further touch it jumps."""
    name = "tired star %d" % (i + 1)
    return book.sprite(
        name,
        "star%d" % (i + 1),
        x,
        y,
        3,
        {"Has To Be Touched To Finish Page Interactivity": 1},
        actions=[
            action(
                "Action Bezier",
                name + " flies home",
                {
                    "Duration": 1.6,
                    "Point1 X": x + (-1) ** i * 160,
                    "Point1 Y": y + 160,
                    "Point2 X": to_x,
                    "Point2 Y": to_y - 160,
                    "End Point X": to_x,
                    "End Point Y": to_y,
                    "Ease Type": 9,
                    "Run OnClick": 1,
                    "Sound Effect": "sounds/star%d.wav" % (i + 1),
                    "Simultaneous Actions": "stars one more;",
                    "Next Action For Next Touch": name + " twinkles",
                },
            ),
            hop(
                name + " twinkles",
                "star%d" % (i + 1),
                16,
                0.4,
                keys={"Run OnClick": 0, "Next Action For Next Touch": name + " twinkles"},
            ),
        ],
    )


book.page(
    "home",
    [
        book.background("home", "meadow"),
        glow("home", 840, 590, 0.8),
        book.sprite(
            "home moon",
            "moon",
            840,
            590,
            1,
            size=0.8,
            actions=[
                hop("home moon smiles", "giggle", 18, 0.4),
                hop("everybody is home", None, 36, 0.7, with_it="home pip hops;", keys={"Run OnClick": 0}),
            ],
        ),
        friend("home pip", "pip", 170, GROUND + 104, "pip_laugh", "giggle", 2),
        *[tired_star(i, *places) for i, places in enumerate(FALLEN)],
        *book.reading("home"),
        book.tally("stars", len(FALLEN), "everybody is home", 1.6),
    ],
    music="starlight",
    Blink_If_All_Items_Touched=1,
)

# ---- The page "night"

book.page(
    "night",
    [
        book.background("night", "home"),
        glow("night", 800, 560, 1),
        door("night"),
        book.sprite(
            "night moon",
            "moon_sleep",
            800,
            560,
            1,
            actions=[hop("night moon dreams", "giggle", 14, 0.6), *sway("night moon breathes", 0, 6, 2.6)],
        ),
        book.sprite(
            "night pip",
            "bed_sleep",
            560,
            GROUND + 96,
            3,
            actions=[
                hop("night hic", "hic_small", 22, 0.36, "night pip sleeps", "night pip starts"),
                change("night pip starts", "images/bed_hic.png"),
                change("night pip sleeps", "images/bed_sleep.png", 1.4),
            ],
        ),
        *book.reading("night", then="night hic"),
        *fireflies("night", (420, 330), (930, 300)),
        *[
            record(
                "Url Button",
                "grown-ups " + short,
                {
                    "Language": language,
                    "Image Released": "ui_grown_%s.png" % short,
                    "Image Pressed": "ui_grown_%s_on.png" % short,
                    "Position X": 176,
                    "Position Y": 730,
                    "Bleeding Offset X": -1,
                    "Depth": 20,
                    "Scale X": 0.8 / SHARP,
                    "Scale Y": 0.8 / SHARP,
                    "Url": "https://example.org/sleep-well",
                    "Parent Gate Id": "gate",
                },
            )
            for language, short in ((EN, "en"), (ES, "es"))
        ],
        gate(book),
        earned(book, "hiccups", 930, 440),
    ],
    music="lullaby",
)

# ---- The items on all pages

book.page(
    "everywhere",
    [book.button("to the shelf", "ui_home", 44, 728, {"Bleeding Offset X": -1}, kind="Pause Menu")],
    kind="Template Page",
)

os.makedirs(os.path.join(book.folder, "shapes"), exist_ok=True)
corners = [
    "{%.2f,%.2f}" % (30 * x, 30 * y)
    for x, y in ((1, 0), (0.7, 0.7), (0, 1), (-0.7, 0.7), (-1, 0), (-0.7, -0.7), (0, -1), (0.7, -0.7))
]
with open(os.path.join(book.folder, "shapes/star.plist"), "wb") as file:
    plistlib.dump(
        {
            "metadata": {"format": 1, "ptm_ratio": 32},
            "bodies": {
                "star": {
                    "anchorpoint": "{0.5,0.5}",
                    "fixtures": [
                        {
                            "density": 2,
                            "friction": 0.4,
                            "restitution": 0.55,
                            "filter_categoryBits": 1,
                            "filter_groupIndex": 0,
                            "filter_maskBits": 65535,
                            "isSensor": False,
                            "id": "",
                            "fixture_type": "POLYGON",
                            "polygons": [corners],
                        }
                    ],
                }
            },
        },
        file,
    )

book.write(
    {
        "Initial Story Index": 1,
        "Last Story Index": 9,
        "Last Page Index": 9,
        "Go To Vuruzuzor After Last Page": 1,
    }
)
