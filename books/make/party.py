#!/usr/bin/python3
"""The pages of "The Moon's Birthday": a cover, a map, and one page for each game.

The reader gets the badge after the first game. When all games are won, fireworks appear on the map. The
folder games/ contains the games.
"""
from games import all_games, card, fireworks
from feast import STOPS
from page import *
from sound.story import EN, ES, PARTY

book = Book("titles/party", "party")
GAMES = all_games()
MAP = 1


def game_button(number, name, game):
    """Returns the button of a game on the map, and a star that appears on the button when the game was
    won.
    """
    x, y = STOPS[game.PLACE - 1]
    book.variables["won " + name] = True
    return [
        book.button(
            "to " + name,
            "stop_" + name,
            (x, y),
            keys={"Action On Button Pressed": "visit " + name},
            actions=[
                action(
                    "Go to Page", "visit " + name, {"Index Page": number, "Sound Effect": "sounds/pop.wav"}
                )
            ],
            depth=5,
        ),
        book.sprite(
            name + " medal",
            "medal",
            (x + 30, y + 30),
            depth=6,
            keys={"Visible": 0},
            actions=[
                action(
                    "Variable Equal To Action",
                    name + " was won",
                    {
                        "Variable": "won " + name,
                        "Variable Values": "yes;",
                        "Variable Actions": name + " shines;",
                        "Start On Enter": 1,
                    },
                ),
                action(
                    "Fade In", name + " shines", {"Duration": 0.4, "Simultaneous Actions": "stars one more;"}
                ),
            ],
        ),
    ]


def celebration():
    """Returns the fireworks that appear on the map when all games are won."""
    fires = [name + " over the map" for name in fireworks.COLOURS]
    return [
        book.counter("stars", len(GAMES), fires[0], wait=0.8),
        *[
            book.sprite(
                "sky with " + fire,
                "burst_" + name,
                (x, y),
                depth=2,
                keys={"Visible": 0},
                size=0.62,
                actions=[
                    action(
                        "Fade In",
                        fire,
                        {
                            "Duration": 0.5,
                            "Sound Effect": "sounds/%s.wav" % sound,
                            "Next Action In Sequence": then,
                        },
                    )
                ],
            )
            for name, fire, then, sound, (x, y) in zip(
                fireworks.COLOURS,
                fires,
                fires[1:] + [""],
                ("star1", "star3", "cheer"),
                ((280, 676), (440, 664), (600, 684)),
            )
        ],
    ]


def winning_star(name, game):
    """Returns the star that appears when a game is won. A touch on the star leads back to the map. The star
    appears 1.2 seconds after the end of the game.
    """
    return book.sprite(
        name + " star",
        "won",
        getattr(game, "STAR", (512, 430)),
        depth=50,
        keys={"Visible": 0, "Active": 0},
        size=0.55,
        actions=[
            action(
                "Do Nothing",
                name + " won",
                {
                    "Delay To Run": 1.2,
                    "Simultaneous Actions": name + " is remembered;",
                    "Next Action In Sequence": name + " star comes",
                },
            ),
            action(
                "Fade In",
                name + " star comes",
                {
                    "Duration": 0.25,
                    "Sound Effect": "sounds/cheer.wav",
                    "Simultaneous Actions": "%s star jumps;%s star can be taken;" % (name, name),
                },
            ),
            action("Jump", name + " star jumps", {"Duration": 0.9, "Height": 60, "Function Work as By": 1}),
            action("Activate", name + " star can be taken"),
            action(
                "Action Set Variable",
                name + " is remembered",
                {
                    "Variable": "won " + name,
                    "Value": "yes",
                    "Simultaneous Actions": name + " earns the badge",
                },
            ),
            action("Action Earn Badge", name + " earns the badge", {"Badge Id": "party badge"}),
            action(
                "Go to Page",
                name + " is over",
                {"Index Page": MAP, "Run OnClick": 1, "Sound Effect": "sounds/pop.wav"},
            ),
        ],
    )


def back_to_map(name):
    return book.button(
        name + " to the map",
        "ui_map",
        (980, 728),
        keys={"Bleeding Offset X": 1, "Action On Button Pressed": name + " ends"},
        actions=[action("Go to Page", name + " ends", {"Index Page": MAP})],
    )


def game_texts(name):
    """Returns the text of a game. If there is a second text NAME_again, readers who have already won the game
    see and hear the second text.
    """
    again = name + "_again"
    if again not in PARTY:
        return book.reading(name)
    return [
        *[
            record(
                "Page Item Container",
                text + " text",
                {
                    "Visible": 0,
                    "Active": 0,
                    "Depth": 10,
                    "Anchor X": 0,
                    "Anchor Y": 0,
                    "Items": book.reading(text, start=False),
                    "Action List": [
                        action(
                            "Fade In",
                            text + " is told",
                            {
                                "Duration": 0.2,
                                "Simultaneous Actions": "%s begins;%s can be touched;" % (text, text),
                            },
                        ),
                        action("Activate", text + " can be touched"),
                    ],
                },
            )
            for text in (name, again)
        ],
        record(
            "Page Item",
            name + " knows who comes",
            {
                "Action List": [
                    action(
                        "Variable Equal To Action",
                        name + " is told or told again",
                        {
                            "Variable": "won " + name,
                            "Variable Values": ["", "yes"],
                            "Variable Actions": "%s is told;%s is told;" % (name, again),
                            "Start On Enter": 1,
                        },
                    )
                ]
            },
        ),
    ]


# The text on the map is read aloud when the reader comes from the cover, but not after each game.
book.variables["party told"] = False
book.page(
    "cover",
    [
        book.background("cover", "party"),
        *[
            book.sprite("title " + short, "party_" + short, (400, 610), depth=5, keys={"Language": language})
            for language, short in ((EN, "en"), (ES, "es"))
        ],
        book.sprite(
            "cover moon",
            "moon_cake",
            (800, 470),
            depth=1,
            size=1.2,
            actions=[hop("cover moon hops", "giggle")],
        ),
        book.sprite("cover pip", "pip_party", (250, 280), depth=3, actions=[hop("cover pip hops", "giggle")]),
        book.button(
            "start",
            "ui_play",
            (540, 240),
            keys={"Action On Button Pressed": "party begins"},
            actions=[action("Go to Next Page", "party begins")],
        ),
        record(
            "Page Item",
            "party news",
            {
                "Action List": [
                    action(
                        "Action Set Variable",
                        "party is news",
                        {"Variable": "party told", "Value": "no", "Start On Enter": 1},
                    )
                ]
            },
        ),
        *reading_menus(),
    ],
    music="lullaby",
    Enable_Controls=0,
)

book.page(
    "map",
    [
        book.background("map", "map"),
        book.sprite(
            "map moon",
            "moon_cake",
            (905, 655),
            depth=1,
            size=0.6,
            actions=[hop("map moon hops", "giggle", height=8)],
        ),
        *[
            item
            for number, (name, game) in enumerate(GAMES)
            for item in game_button(MAP + 1 + number, name, game)
        ],
        badge(
            book,
            "party",
            (120, 690),
            keys={"Not Earned Image": book.sprite("badge to come", "badge_party_off", (0, 0), size=1.4)},
            size=1.4,
        ),
        *card.saved_card_on_map(book, (760, 690)),
        *celebration(),
        # The reader can mute the sound on the page with the fireworks. With this button, the reader can turn
        # the sound on again.
        record(
            "Volume Control",
            "volume",
            {
                "Position X": 0,
                "Position Y": 0,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Bleeding Offset X": -1,
                "Depth": 4,
                "Mute Button": book.button("music", "music_on", (44, 664), kind="Mute Button"),
            },
        ),
        *[{**text, "Word Wait Per Time": 6} for text in book.reading("party", y=70, start=False)],
        record(
            "Page Item",
            "party was told",
            {
                "Action List": [
                    action(
                        "Variable Equal To Action",
                        "party is new",
                        {
                            "Variable": "party told",
                            "Variable Values": "no;",
                            "Variable Actions": "party begins;",
                            "Start On Enter": 1,
                            "Next Action In Sequence": "party is known",
                        },
                    ),
                    action(
                        "Action Set Variable", "party is known", {"Variable": "party told", "Value": "yes"}
                    ),
                ]
            },
        ),
    ],
    music="starlight",
    Enable_Controls=0,
)

for name, game in GAMES:
    attributes = dict(getattr(game, "ATTRIBUTES", {}))
    if hasattr(game, "world"):
        attributes["World_For_Physics"] = game.world(book)
    place = name if callable(game.BACKGROUND) else game.BACKGROUND
    book.page(
        name,
        [
            book.background(name, place),
            *game.items(book),
            *game_texts(name),
            winning_star(name, game),
            back_to_map(name),
        ],
        **{"music": "tiptoe", **attributes}
    )

book.page(
    "everywhere",
    [book.button("to the shelf", "ui_home", (44, 728), keys={"Bleeding Offset X": -1}, kind="Pause Menu")],
    kind="Template Page",
)

last = MAP + len(GAMES)
book.write(
    {
        "Initial Story Index": 1,
        "Last Story Index": last,
        "Last Page Index": last,
        "Go To Vuruzuzor After Last Page": 1,
    }
)
