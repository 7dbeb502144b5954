#!/usr/bin/python3
"""The pages of "Olga and the Glasses", a very short title. Its book file has format 2, in which every text is
read aloud automatically.

| page   | content                             | reacts to touches                                    |
|--------|-------------------------------------|------------------------------------------------------|
| cover  | Olga searches for something         | Olga; menus for language and narration; start button |
| lost   | Olga cannot find her glasses        | Olga                                                 |
| search | the glasses are not in the teapot   | the teapot, the snail                                |
| found  | Pip sees the glasses on Olga's head | Pip, Olga                                            |
| again  | Olga has lost her book              | Olga, Pip, the book                                  |
"""
from page import *
from sound.story import EN, ES

book = Book("titles/glasses", "glasses")
FLOOR = 168


def home_button(page):
    return book.button(
        page + " home", "ui_home", (44, 728), keys={"Bleeding Offset X": -1}, kind="Pause Menu"
    )


book.page(
    "cover",
    [
        book.background("cover", "library_front"),
        home_button("cover"),
        *[
            book.sprite(
                "title " + short, "glasses_" + short, (512, 650), depth=5, keys={"Language": language}
            )
            for language, short in ((EN, "en"), (ES, "es"))
        ],
        book.character(
            "cover olga",
            "olga_search",
            (512, FLOOR + 146),
            answer="olga_search_up",
            sound="leaves",
            depth=1,
            size=1.15,
        ),
        book.button(
            "start",
            "ui_play",
            (770, 240),
            keys={"Action On Button Pressed": "story begins"},
            actions=[action("Go to Next Page", "story begins")],
        ),
        *reading_menus(),
    ],
    music="tiptoe",
    Enable_Controls=0,
)

book.page(
    "lost",
    [
        book.background("lost", "library"),
        home_button("lost"),
        book.character(
            "lost olga",
            "olga_search",
            (512, FLOOR + 146),
            answer="olga_search_up",
            sound="leaves",
            depth=1,
            size=1.15,
        ),
        *book.reading("lost", start=None),
    ],
    music="tiptoe",
)

book.page(
    "search",
    [
        book.background("search", "library"),
        home_button("search"),
        book.character(
            "search olga",
            "olga_search_up",
            (512, FLOOR + 146),
            answer="olga_search",
            sound="leaves",
            depth=1,
            size=1.1,
        ),
        book.sprite(
            "teapot",
            "teapot",
            (240, FLOOR + 60),
            depth=2,
            actions=[hop("teapot hops", "bounce", height=34, seconds=0.4)],
        ),
        book.character(
            "snail", "snail", (800, FLOOR + 40), answer="snail_sleep", sound="mouse", depth=2, size=1.3
        ),
        *book.reading("search", start=None),
    ],
    music="tiptoe",
)

book.page(
    "found",
    [
        book.background("found", "library"),
        home_button("found"),
        book.character(
            "found olga", "olga_search", (400, FLOOR + 140), answer="olga_search_up", sound="gasp", depth=1
        ),
        book.character(
            "found pip", "pip_call", (700, FLOOR + 100), answer="pip_laugh", sound="giggle", depth=1
        ),
        *book.reading("found", start=None),
    ],
    music="tiptoe",
)

book.page(
    "again",
    [
        book.background("again", "library"),
        home_button("again"),
        # The book is below Olga. When the book jumps, Olga jumps too.
        book.sprite(
            "lost book",
            "open_book",
            (400, FLOOR + 36),
            depth=0,
            size=PIXELS_PER_POINT,
            actions=[hop("lost book hops", "giggle", height=26, with_it="again olga hops;")],
        ),
        book.character(
            "again olga", "olga", (400, FLOOR + 200), answer="olga_happy", sound="leaves", depth=1
        ),
        book.character("again pip", "pip", (700, FLOOR + 100), answer="pip_laugh", sound="giggle", depth=1),
        *book.reading("again", start=None),
        earned_badge(book, "glasses", (512, 566)),
    ],
    music="tiptoe",
)

book.write_in_one(
    {
        "Initial Story Index": 1,
        "Last Story Index": 4,
        "Last Page Index": 4,
        "Go To Vuruzuzor After Last Page": 1,
    }
)
