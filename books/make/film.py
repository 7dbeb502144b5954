#!/usr/bin/python3
"""The pages of "The Star That Stayed Up", a title with a video in which the reader makes a choice.

| page  | content                                  | reacts to touches                                    |
|-------|------------------------------------------|------------------------------------------------------|
| cover | the star cannot sleep                    | the star; the start button                           |
| film  | the star waits for the sun with a friend | the video pauses until the reader touches an item    |
| seek  | four friends hide                        | each friend that the reader finds earns a badge      |
| photo | the reader takes a photo in a costume    | the costumes, the camera, an email button for adults |
| night | the star is tired                        | the star answers a good-night wish of the reader     |
"""
from pictures import day
from page import *
from sound.story import EN, ES

book = Book("titles/film", "film")
GROUND = "reading ground", "ground", (512, 92)


def video_pause(name, text, items, start=False):
    """Returns the items and the text that appear while the video pauses."""
    return record(
        "Serialet Block Item", name, {"Depth": 20, "Items": [*items, *book.reading(text, start=start)]}
    )


def continue_button(text, name, image, position, sound, then, size=1.0):
    """Returns an item that continues the video. A touch on it also stops the reading of the text. The item grows,
    but does not move. Otherwise the reader would also see the same figure in the paused video.
    """

    def scale(step, factor, seconds, then, keys=None):
        keys = {"Scale Size": factor * size / PIXELS_PER_POINT, "Scale Duration": seconds, **(keys or {})}
        return action("Action Scale", name + step, {**keys, "Ease Type": 9, "Next Action In Sequence": then})

    touch = {
        "Run OnClick": 1,
        "Sound Effect": "sounds/%s.wav" % sound,
        "Simultaneous Actions": "%s is broken off;%s stops growing;" % (text, name),
    }
    return book.sprite(
        name,
        image,
        position,
        depth=20,
        size=size,
        actions=[
            scale(" is touched", 1.1, 0.3, name + " calms", touch),
            # Otherwise the item would not have its original size again when the video continues.
            action("Stop All Actions", name + " stops growing"),
            scale(" calms", 1, 0.3, then),
            scale(" grows", 1.05, 0.8, name + " shrinks", {"Start On Enter": 1}),
            scale(" shrinks", 1, 0.8, name + " grows"),
        ],
    )


book.page(
    "cover",
    [
        book.background("cover", "film_night"),
        *[
            book.sprite("title " + short, "film_" + short, (375, 588), depth=5, keys={"Language": language})
            for language, short in ((EN, "en"), (ES, "es"))
        ],
        book.sprite(
            "cover stella",
            "stella",
            (830, 430),
            depth=2,
            size=1.1,
            actions=[hop("cover stella hops", "giggle"), *sway("cover stella sways")],
        ),
        book.button(
            "start",
            "ui_play",
            (330, 400),
            keys={"Action On Button Pressed": "film begins"},
            actions=[action("Go to Next Page", "film begins")],
        ),
        *reading_menus(),
    ],
    music="lullaby",
    Enable_Controls=0,
)

book.require_file("videos/star.mp4")
film = record(
    "Video",
    "the film",
    {
        "Video File Path": "videos/star.mp4",
        "Dimension": "768;1364",
        "Anchor X": 0.5,
        "Anchor Y": 0.5,
        "Action On Finish Video": "the film is over",
    },
)
book.page(
    "film",
    [
        record(
            "Serialet Item",
            "the night",
            {
                "Depth": 10,
                # On a slow device, the film pauses up to 0.2 seconds too late. The last two times are therefore
                # 0.3 seconds before the next scene and before the first jump of the sun.
                "Time In Seconds": "0;5;10.7;20.7;",
                "Events Id": "-;friend begins;on to the dawn;sun begins;",
                "Serialet Video": record(
                    "Video Container",
                    "the screen",
                    {
                        "Position X": 512,
                        "Position Y": 384,
                        "MoveTo X": 512,
                        "MoveTo Y": 384,
                        "Time to Move": 0,
                        "Video To Load": film,
                        "Action List": [
                            action("Resume Serialet", "the film goes on"),
                            action("Video Go To Time", "on with the bird", {"Time": 11.05}),
                            action("Video Go To Time", "on to the dawn", {"Time": 17}),
                            action("Go to Next Page", "the film is over"),
                        ],
                    },
                ),
                "Items": [
                    video_pause(
                        "the beginning",
                        "asleep",
                        [
                            continue_button(
                                "asleep",
                                "film button",
                                "ui_play",
                                (512, 262),
                                sound="star1",
                                then="the film goes on",
                            )
                        ],
                        True,
                    ),
                    video_pause(
                        "the choice",
                        "friend",
                        [
                            continue_button(
                                "friend",
                                "waiting frog",
                                "frog",
                                (240, 264),
                                sound="frog",
                                then="the film goes on",
                                size=1.5,
                            ),
                            continue_button(
                                "friend",
                                "waiting bird",
                                "bird",
                                (780, 468),
                                sound="bird",
                                then="on with the bird",
                                size=1.5,
                            ),
                        ],
                    ),
                    record("Serialet Block Item", "nothing to do"),
                    video_pause(
                        "the sunrise",
                        "sun",
                        [
                            continue_button(
                                "sun",
                                "sleepy sun",
                                "sun_sleep",
                                (700, 498),
                                sound="giggle",
                                then="the film goes on",
                                size=0.9,
                            )
                        ],
                    ),
                ],
            },
        ),
        book.sprite(*GROUND),
        # The first frame of the video. It is visible until the video is loaded, because the page transition
        # cannot show a video.
        book.sprite(
            "first picture",
            "first",
            (512, 384),
            depth=-10,
            keys={"Scale X": 1364 / 896, "Scale Y": 1364 / 896},
            actions=[
                action(
                    "Fade Out",
                    "the film is there",
                    {"Duration": 0.2, "Delay To Run": 0.8, "Start On Enter": 1},
                )
            ],
        ),
    ],
    Transparent_Page=1,
)


# ---- The page "seek"

# For each friend: its sound, its hiding place, the position of the hiding place, and the distance that the
# friend moves up.
HIDDEN = {
    "frog": ("frog", "bush", 170, 250, 70),
    "mouse": ("mouse", "stone", 420, 230, 62),
    "snail": ("slurp", "toadstool", 866, 250, 0),
    "bird": ("bird", "white_cloud", 770, 530, 66),
}


def hidden_friend(i, name):
    """Returns a friend and its hiding place. After a touch on one of them, the friend comes out once. The
    reader keeps the badge of the friend.
    """
    sound, cover, x, y, up = HIDDEN[name]
    return [
        book.sprite(
            "the " + name,
            name,
            (x, y + 20),
            depth=2,
            size=1.1,
            actions=[
                hop(name + " hops", sound, height=20, with_it=name + " one more;"),
                # A jump would stop this movement, so the friend does not react to touches meanwhile.
                action(
                    "Move By",
                    name + " comes",
                    {
                        "Move By X": 0 if up else -96,
                        "Move By Y": up,
                        "Move By Duration": 0.5,
                        "Ease Type": 9,
                        "Sound Effect": "sounds/%s.wav" % sound,
                        "Simultaneous Actions": "%s is earned;friends one more;%s is coming;" % (name, name),
                        "Next Action In Sequence": name + " is there",
                    },
                ),
                action("Deactivate", name + " is coming"),
                action("Activate", name + " is there"),
            ],
        ),
        book.counter(name, 1, name + " comes", wait=0.45),
        book.sprite(
            name + " cover",
            cover,
            (x, y),
            depth=3,
            actions=[hop(name + " rustles", "pop", height=8, seconds=0.25, with_it=name + " one more;")],
        ),
        record(
            "Badge",
            name + " badge",
            {
                "Position X": 362 + 100 * i,
                "Position Y": 712,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Depth": 8,
                "Image": book.sprite(name + " pin", "pin_" + name, (0, 0), depth=1),
                "Not Earned Image": book.sprite(name + " no pin", "pin_none", (0, 0), depth=1),
                "Action List": [
                    action("Action Earn Badge", name + " is earned", {"Badge Id": name + " badge"})
                ],
            },
        ),
    ]


book.page(
    "seek",
    [
        book.background("seek", "film_day"),
        *[item for i, name in enumerate(HIDDEN) for item in hidden_friend(i, name)],
        book.sprite(
            "day stella",
            "stella_happy",
            (512, 400),
            depth=1,
            size=0.7,
            actions=[
                hop("day stella hops", "giggle"),
                *sway("day stella sways"),
                hop("everybody is here", "cheer", height=90, seconds=0.9, keys={"Run OnClick": 0}),
            ],
        ),
        book.counter("friends", len(HIDDEN), "everybody is here", wait=0.6),
        *book.reading("seek"),
    ],
    music="tiptoe",
)

# ---- The page "photo"

LEFT, BOTTOM, WIDTH, HEIGHT = 212, 150, 600, 600
PANEL = BOTTOM - 25  # the positions of the buttons are measured from a point 25 points below the photo


def photo_button(name, image, position, keys=None):
    x, y = position
    return book.button("photo " + name, image, (x - LEFT, y - PANEL), keys=keys)


book.page(
    "photo",
    [
        book.sprite("the wall", "wall", (512, 384), depth=1),
        book.sprite(
            "the costume",
            "as_sun",
            day.FACE[:2],
            depth=2,
            actions=[
                change_image(
                    "be a " + name, "images/as_%s.png" % name, keys={"Sound Effect": "sounds/pop.wav"}
                )
                for name in day.COSTUMES
            ],
        ),
        *[
            book.button(
                "costume " + name,
                "be_" + name,
                (120, 560 - 136 * i),
                keys={"Action On Button Pressed": "be a " + name},
            )
            for i, name in enumerate(day.COSTUMES)
        ],
        record(
            "Photo Item",
            "the photo",
            {
                "Anchor Point X": LEFT,
                "Anchor Point Y": BOTTOM,
                "Photo Width": WIDTH,
                "Photo Height": HEIGHT,
                "Depth": 20,
                "Photo Item Controls": record(
                    "Photo Item Controls",
                    "photo buttons",
                    {
                        "Take Picture Button": photo_button("snap", "snap", (904, 424)),
                        "Trash Button": photo_button("bin", "bin", (904, 560)),
                        "Save Picture Button": photo_button("keep", "keep", (904, 424)),
                        "Email Button": photo_button(
                            "letter", "letter", (904, 288), keys={"Parent Gate Id": "gate"}
                        ),
                    },
                ),
            },
        ),
        gate(book),
        *book.reading("photo"),
    ],
    Transparent_Page=1,
)

# ---- The page "night"


def run_in_language(name, then, keys=None):
    """Returns an action that runs another action. The program replaces "%s" in `then` by the language of the
    reader.
    """
    return record(
        "Action For Language",
        name,
        {
            "Vector Action For Language": [
                {"Class": "LangAction", "Language": language, "Action ID": then % short}
                for language, short in ((EN, "en"), (ES, "es"))
            ],
            **(keys or {}),
        },
    )


book.variables.update({"good night en": True, "good night es": True})
book.page(
    "night",
    [
        book.background("night", "film_night"),
        book.sprite(
            "tired stella",
            "stella_sleep",
            (390, 460),
            depth=2,
            size=1.1,
            actions=[
                hop("tired stella hops", "giggle", height=12),
                *sway("tired stella sways"),
                action(
                    "Do Nothing",
                    "stella answers",
                    {"Delay To Run": 0.8, "Next Action In Sequence": "stella wakes up"},
                ),
                change_image(
                    "stella wakes up",
                    "images/stella_happy.png",
                    then="stella sleeps on",
                    keys={"Simultaneous Actions": "stella says good night;"},
                ),
                change_image("stella sleeps on", "images/stella_sleep.png", delay=2.5),
                run_in_language("stella says good night", "good night %s"),
                *[
                    action(
                        "Sound Effect",
                        "good night " + short,
                        {"Sound Effect": "sounds/answer_%s.mp3" % short},
                    )
                    for short in ("en", "es")
                ],
            ],
        ),
        # The play button appears only when there is a recording. There is one recording for each language,
        # and it is kept when the app is closed.
        record(
            "Page Item",
            "what was said",
            {
                "Action List": [
                    run_in_language("good night was said", "good night %s was said", {"Start On Enter": 1}),
                    run_in_language(
                        "good night is said",
                        "good night %s is said",
                        {"Simultaneous Actions": "hear comes;stella answers;"},
                    ),
                    *[
                        action(
                            "Variable Equal To Action",
                            "good night %s was said" % short,
                            {
                                "Variable": "good night " + short,
                                "Variable Values": "said;",
                                "Variable Actions": "hear comes;",
                            },
                        )
                        for short in ("en", "es")
                    ],
                    *[
                        action(
                            "Action Set Variable",
                            "good night %s is said" % short,
                            {"Variable": "good night " + short, "Value": "said"},
                        )
                        for short in ("en", "es")
                    ],
                ]
            },
        ),
        record(
            "Recording Item",
            "good night",
            {
                "Depth": 10,
                "Mic Recording": record(
                    "Mic Recording",
                    "the microphone",
                    {
                        "Anchor X": 0,
                        "Anchor Y": 0,
                        "Position X": 620,
                        "Position Y": 400,
                        "Action On Stop": "good night is said",
                        "Recording Button": book.button("speak", "speak", (0, 0), depth=1),
                        "Stop Button": book.button("hush", "hush", (0, 0), depth=2),
                        "Play Button": book.button(
                            "hear",
                            "hear",
                            (130, 0),
                            keys={"Visible": 0, "Active": 0},
                            actions=[
                                action(
                                    "Fade In",
                                    "hear comes",
                                    {"Duration": 0.3, "Simultaneous Actions": "hear can be touched;"},
                                ),
                                action("Activate", "hear can be touched"),
                            ],
                        ),
                        "Power Graph": record(
                            "Progress Bar",
                            "how loud",
                            {
                                "Position X": -40,
                                "Position Y": 90,
                                "Width": 220,
                                "Height": 60,
                                "Number of Bars": 11,
                                "Default Color": "74;70;130",
                                "Active Color": "255;200;97",
                            },
                        ),
                    },
                ),
            },
        ),
        *book.reading("night"),
        earned_badge(book, "film", (880, 640)),
    ],
    Enable_Controls=1,
)

book.page(
    "everywhere",
    [book.button("to the shelf", "ui_home", (44, 728), keys={"Bleeding Offset X": -1}, kind="Pause Menu")],
    kind="Template Page",
)

book.write(
    {
        "Initial Story Index": 1,
        "Last Story Index": 4,
        "Last Page Index": 4,
        "Go To Vuruzuzor After Last Page": 1,
    }
)
