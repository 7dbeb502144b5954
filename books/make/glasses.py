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


def looks(name, image, x, y, answer, sound, depth=1, size=1):
    """Returns a character that reacts to a touch: it jumps, and shows another face for 1.2 seconds."""
    return book.sprite(
        name,
        image,
        x,
        y,
        depth,
        None,
        size,
        [
            hop(name + " hops", sound, 20, 0.36, name + " rests", name + " answers"),
            change(name + " answers", book.path(answer)),
            change(name + " rests", book.path(image), 1.2),
        ],
    )


def home_button(page):
    return book.button(page + " home", "ui_home", 44, 728, {"Bleeding Offset X": -1}, kind="Pause Menu")


book.page(
    "cover",
    [
        book.background("cover", "library_front"),
        home_button("cover"),
        *[
            book.sprite("title " + short, "glasses_" + short, 512, 650, 5, {"Language": language})
            for language, short in ((EN, "en"), (ES, "es"))
        ],
        looks("cover olga", "olga_search", 512, FLOOR + 146, "olga_search_up", "leaves", 1, 1.15),
        book.button(
            "start",
            "ui_play",
            770,
            240,
            {"Action On Button Pressed": "story begins"},
            [action("Go to Next Page", "story begins")],
        ),
        *ways_to_read(),
    ],
    music="tiptoe",
    Enable_Controls=0,
)

book.page(
    "lost",
    [
        book.background("lost", "library"),
        home_button("lost"),
        looks("lost olga", "olga_search", 512, FLOOR + 146, "olga_search_up", "leaves", 1, 1.15),
        *book.reading("lost", start=None),
    ],
    music="tiptoe",
)

book.page(
    "search",
    [
        book.background("search", "library"),
        home_button("search"),
        looks("search olga", "olga_search_up", 512, FLOOR + 146, "olga_search", "leaves", 1, 1.1),
        book.sprite("teapot", "teapot", 240, FLOOR + 60, 2, actions=[hop("teapot hops", "bounce", 34, 0.4)]),
        looks("snail", "snail", 800, FLOOR + 40, "snail_sleep", "mouse", 2, 1.3),
        *book.reading("search", start=None),
    ],
    music="tiptoe",
)

book.page(
    "found",
    [
        book.background("found", "library"),
        home_button("found"),
        looks("found olga", "olga_search", 400, FLOOR + 140, "olga_search_up", "gasp"),
        looks("found pip", "pip_call", 700, FLOOR + 100, "pip_laugh", "giggle"),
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
            400,
            FLOOR + 36,
            0,
            size=SHARP,
            actions=[hop("lost book hops", "giggle", 26, with_it="again olga hops;")],
        ),
        looks("again olga", "olga", 400, FLOOR + 200, "olga_happy", "leaves"),
        looks("again pip", "pip", 700, FLOOR + 100, "pip_laugh", "giggle"),
        *book.reading("again", start=None),
        earned(book, "glasses", 512, 566),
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
