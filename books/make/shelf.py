#!/usr/bin/python3
"""The store front: one page with the titles of the catalogue.

- If the reader touches a title, the store downloads it. The next touch opens it. A label on the cover shows
  whether the title must be bought, or is not available yet.
- If the reader holds a title, a button appears. With this button, an adult can remove the title.
- If the reader touches a title with a price, an adult can buy it.
- The button "For grown-ups" opens a parental gate. Behind the gate are a button that restores old purchases,
  and two links.
- The roof shows the badges that the reader has earned in the titles.
"""
from page import *
from sound.story import EN, ES

book = Book("store/package", "shelf")
SHORT = ((EN, "en"), (ES, "es"))
book.faces.update(
    {"small font": ("Small", 22, "255;243;214"), "title font": ("fnt_title", 28, "255;231;163")}
)
# The size of a cover, and the step to the next cover. The fifth cover is partly visible, to show that the
# shelf scrolls.
WIDTH, HEIGHT, STEP = 200, 248, 190
SHELF = (84, 186)


def text_in_both_languages(name, position, width, texts, keys=None):
    """Returns a text in both languages. `y` is the position of its last line."""
    x, y = position
    return [
        record(
            "Text",
            "%s %s" % (name, short),
            {
                "Language": language,
                "Text": text,
                "Position X": x,
                "Position Y": y,
                "Width": width,
                "Height": 40,
                "Font For Text": "story font",
                "Line Height Factor": 0.86,
                "Depth": 3,
                **(keys or {}),
            },
        )
        for (language, short), text in zip(SHORT, texts)
    ]


title = record(
    "Vuruzuzor Scroll Item Template",
    "title",
    {
        "Item Width": WIDTH,
        "Item Height": HEIGHT,
        # The row ends at its last title only if the positions are those of the left edges.
        "Anchor X": 0,
        "Anchor Y": 0.5,
        "Shape": {"Class": "Bounding Box"},
        "Controller Id": "about a title",
        "Item Sprite": record(
            "Sprite", "cover", {"Position X": WIDTH / 2, "Position Y": HEIGHT / 2, "Depth": 1}
        ),
        "Stripe": record(
            "Sprite", "ribbon", {"Position X": WIDTH / 2, "Position Y": 20, "Scale X": 0.54, "Scale Y": 0.54}
        ),
        "Progress Bar": record(
            "Progress Bar",
            "how far",
            {
                "Position X": 30,
                "Position Y": 24,
                "Depth": 3,
                "Width": 140,
                "Height": 12,
                "Number of Bars": 20,
                "Bars Padding": 0,
                "Max Value": 1,
                "Default Color": "61;52;104",
                "Active Color": "255;200;97",
            },
        ),
        "Progress Percentage": record(
            "Text",
            "per cent",
            {
                "Position X": 100,
                "Position Y": 112,
                "Anchor X": 0.5,
                "Anchor Y": 0,
                "Depth": 3,
                "Width": 180,
                "Height": 40,
                "Center Text": 1,
                "Font For Text": "story font",
            },
        ),
        "Uninstall Button": book.button("remove", "ui_close", (380, 490), keys={"Parent Gate Id": "gate"}),
    },
)


def notice(name, texts):
    """Returns a text that appears instead of the titles."""
    return record(
        "Page Item Container",
        name,
        {
            "Depth": 5,
            "Anchor X": 0,
            "Anchor Y": 0,
            "Items": text_in_both_languages(
                name + " says",
                (512, 330),
                width=700,
                texts=texts,
                keys={"Anchor X": 0.5, "Anchor Y": 0, "Center Text": 1},
            ),
        },
    )


# The badges that readers earn on the last pages of the titles. They are not next to the covers, because the
# store can change the order of the titles.
badges = [
    badge(
        book,
        name,
        (362 + 100 * i, 550),
        keys={"Not Earned Image": book.sprite(name + " to come", "badge_%s_off" % name, (0, 0))},
    )
    for i, name in enumerate(("hiccups", "glasses", "party", "film"))
]


grid = record(
    "Vuruzuzor",
    "titles",
    {
        "Max Number of Columns": 100,
        "Column Offset": STEP,
        "Initial Position X": 7,
        "Initial Position Y": 126,
        "Depth": 4,
        "Vuruzuzor Scroll Item Template": title,
        "Connection Error Text Id": "no titles",
        "Loading Text": notice("titles come", ("Loading the books...", "Cargando los libros...")),
        "Apps Container": record(
            "PM Scroll Container",
            "long shelf",
            {
                "Position X": SHELF[0],
                "Position Y": SHELF[1],
                "Anchor X": 0,
                "Anchor Y": 0,
                "View Width": 856,
                "View Height": 330,
                "Shape": {"Class": "Bounding Box"},
                "On Touch Move": {
                    "Class": "PMScroll",
                    "Horizontal Scroll": {
                        "Class": "PM Horizontal Scroll",
                        "ScrollType": "TRANSLATION",
                        "Container Size": 856,
                    },
                },
            },
        ),
    },
)

# This text appears if the catalogue cannot be downloaded.
no_titles = notice(
    "no titles",
    (
        "The books cannot be downloaded now. They will appear when the store can be reached and there is space for them.",
        "Los libros no se pueden descargar ahora. Aparecerán cuando la tienda responda y haya espacio para ellos.",
    ),
)


# Returns the items that show the cover, price, description and preview images of a title.
def title_details(name):
    return [
        record(
            "BS Product Details",
            name + " details",
            {
                "Icon Width": 168,
                "Icon Height": 208,
                "Icon Sprite": record("Sprite", name + " cover", {"Position X": 128, "Position Y": 262}),
                "Price Text": record(
                    "Text",
                    name + " price",
                    {
                        "Position X": 128,
                        "Position Y": 106,
                        "Anchor X": 0.5,
                        "Anchor Y": 0,
                        "Width": 160,
                        "Height": 40,
                        "Center Text": 1,
                        "Font For Text": "story font",
                    },
                ),
            },
        ),
        record(
            "BS Product Description",
            name + " description",
            {
                "Text Id": name + " text",
                "Text Container": record(
                    "PM Scroll Container",
                    name + " page",
                    {
                        "Position X": 238,
                        "Position Y": 188,
                        "Anchor X": 0,
                        "Anchor Y": 0,
                        "View Width": 506,
                        "View Height": 208,
                        "Shape": {"Class": "Bounding Box"},
                        "On Touch Move": {
                            "Class": "PMScroll",
                            "Vertical Scroll": {
                                "Class": "PM Vertical Scroll",
                                "ScrollType": "TRANSLATION",
                                "Container Size": 208,
                            },
                        },
                        "Items": [
                            record(
                                "Text",
                                name + " text",
                                {
                                    "Text": "",
                                    "Position X": 0,
                                    "Position Y": 0,
                                    "Anchor X": 0,
                                    "Anchor Y": 0,
                                    "Width": 500,
                                    "Height": 40,
                                    "Font For Text": "small font",
                                    "Center Text": 1,
                                    "Line Height Factor": 0.8,
                                    "Paragraph Height Factor": 0.3,
                                },
                            )
                        ],
                    },
                ),
            },
        ),
        record(
            "BS Screenshot Scroll",
            name + " pictures",
            {
                "Screenshot Sprite": record("Sprite", name + " picture", {"Anchor X": 0, "Anchor Y": 0}),
                "Screenshot Scroll": record(
                    "Item Scroll Container",
                    name + " strip",
                    {
                        "Position X": 238,
                        "Position Y": 52,
                        "Anchor X": 0,
                        "Anchor Y": 0,
                        "Scroll Width": 506,
                        "Scroll Height": 133,
                        "Item Width": 210,
                        "Item Height": 133,
                        "Item Offset": 12,
                        "Shape": {"Class": "Bounding Box"},
                        "On Touch Move": {"Class": "Scroll"},
                    },
                ),
            },
        ),
    ]


buying = [
    book.button(
        "buy " + short,
        "ui_buy_" + short,
        (128, 66),
        keys={
            "Language": language,
            "Scale X": 0.8 / PIXELS_PER_POINT,
            "Scale Y": 0.8 / PIXELS_PER_POINT,
            "Parent Gate Id": "gate",
            "Action On Button Pressed": "buy now " + short,
        },
        actions=[action("Action Purchase", "buy now " + short)],
        kind="Purchase Button",
        depth=5,
    )
    for language, short in SHORT
]

about = record(
    "Vuruzuzor Popup Controller",
    "about a title",
    {
        "Position X": 512,
        "Position Y": 400,
        "PM Modal Layer": modal_layer("about shade"),
        "PM Popup": record(
            "Vuruzuzor Popup Template",
            "about popup",
            {
                "Depth": 5,
                "Scale Window": 0.001,
                "PM Popup Window": [
                    popup_window(
                        book,
                        "about",
                        "sold",
                        [*title_details("sold"), *buying],
                        kind="Vuruzuzor Popup Window",
                        width=780,
                        height=490,
                    ),
                    popup_window(
                        book,
                        "not yet",
                        "soon",
                        title_details("told"),
                        kind="Vuruzuzor Popup Window",
                        width=780,
                        height=490,
                    ),
                ],
            },
        ),
    },
)


def restore(y):
    """Returns a button that restores old purchases, and a text that shows the result."""
    items = text_in_both_languages(
        "restore says",
        (290, y + 40),
        width=500,
        texts=("Books bought before", "Libros ya comprados"),
        keys={"Anchor X": 0.5, "Anchor Y": 0, "Center Text": 1},
    )
    title_details = (
        (
            "All books that you have bought \\n are on the shelf.",
            "No books were restored. \\n You can try again later.",
        ),
        (
            "Todo lo que ya compraste \\n está en la estantería.",
            "No se restauró ningún libro. \\n Intenta otra vez más tarde.",
        ),
    )
    for item, (language, short), (back, nothing) in zip(list(items), SHORT, title_details):
        item["Action List"] = [
            action("Update Text", "books are back " + short, {"New Text": back}),
            action("Update Text", "no book is back " + short, {"New Text": nothing}),
        ]
        items.append(
            book.button(
                "restore " + short,
                "ui_restore_" + short,
                (290, y),
                keys={
                    "Language": language,
                    "Scale X": 0.8 / PIXELS_PER_POINT,
                    "Scale Y": 0.8 / PIXELS_PER_POINT,
                    "Action On Button Pressed": "restore now " + short,
                },
                actions=[
                    action(
                        "Action Restore Purchased",
                        "restore now " + short,
                        {
                            "On Success Actions": "books are back %s;" % short,
                            "On Failure Actions": "no book is back %s;" % short,
                        },
                    )
                ],
                kind="Restore Button",
                depth=5,
            )
        )
    return items


def tips(language, short):
    """Returns two links. One of them is large, and the links change places every 5 seconds."""

    def picture(kind, name, image, depth, size=1):
        return {
            **book.sprite(
                "%s %s" % (name, short),
                image,
                (0, 0),
                depth=depth,
                keys={"Anchor X": 0, "Anchor Y": 0, "Shape": {"Class": "Bounding Box"}},
                size=size,
            ),
            "Class": kind,
        }

    return record(
        "Banner Container",
        "tips " + short,
        {
            "Language": language,
            "Position X": 44,
            "Position Y": 104,
            "Anchor X": 0,
            "Anchor Y": 0,
            "Depth": 3,
            "Container Type": "Vertical",
            "Rows Number": 2,
            "Visible Banners": 100,
            "Upper Limit Visible": 2000,
            "Delta Time To Move": 5,
            "Banners": [
                record(
                    "Banners",
                    "tip %s %s" % (name, short),
                    {
                        "URL": "https://example.org/%s/%s" % (name, short),
                        "Banner Position X": 112,
                        "Banner Position Y": -52,
                        "Anchor X": 0,
                        "Anchor Y": 0,
                        "Items": [
                            picture("Banner Thumbnail", name + " small", "tip_" + name, depth=1),
                            picture(
                                "Large Banner",
                                name + " large",
                                "tip_%s_%s" % (name, short),
                                depth=2,
                                size=0.88,
                            ),
                        ],
                    },
                )
                for name in ("evenings", "songs")
            ],
        },
    )


parents = [
    record(
        "Single Popup Delegate",
        "parents",
        {
            "Position X": 512,
            "Position Y": 430,
            "Depth": 55,
            "Active": 0,
            "Move To X": 0,
            "Move To Y": -46,
            "PM Modal Layer": modal_layer("parents shade"),
            "Action List": [
                action("Open Popup", "parents come"),
                action("Close PMPopup", "parents are done"),
            ],
            "PM Popup": record(
                "PM Popup",
                "parents popup",
                {
                    "Depth": 5,
                    "Scale Window": 0.001,
                    "PM Popup Window": [
                        popup_window(
                            book,
                            "parents",
                            "parents",
                            [*restore(222), *[tips(*both) for both in SHORT]],
                            height=490,
                        )
                    ],
                },
            ),
        },
    ),
    *[
        record(
            "Simple Button",
            "for grown-ups " + short,
            {
                "Language": language,
                "Image Released": "ui_grown_%s.png" % short,
                "Image Pressed": "ui_grown_%s_on.png" % short,
                "Position X": 824,
                "Position Y": 24,
                "Bleeding Offset X": 1,
                "Depth": 30,
                "Anchor X": 0,
                "Anchor Y": 0,
                "Scale X": 0.8 / PIXELS_PER_POINT,
                "Scale Y": 0.8 / PIXELS_PER_POINT,
                "Parent Gate Id": "gate",
                "Action On Button Pressed": "parents come",
            },
        )
        for language, short in SHORT
    ],
]

languages = record(
    "Menu Language",
    "languages",
    {
        "Menu Options Type": 2,
        "Depth": 20,
        "Options": [
            record(
                "Menu Option Item",
                "in " + name,
                {
                    "Method": language,
                    "Image Released": "ui_%s.png" % name,
                    "Image Selected": "ui_%s_on.png" % name,
                    "Position X": x,
                    "Position Y": 20,
                    "Scale X": 1 / PIXELS_PER_POINT,
                    "Scale Y": 1 / PIXELS_PER_POINT,
                },
            )
            for language, name, x in ((EN, "english", 346), (ES, "spanish", 516))
        ],
    },
)

book.page(
    "shelf",
    [
        book.background("shelf", "shelf"),
        no_titles,
        *badges,
        grid,
        about,
        *parents,
        *[
            book.sprite("shelf " + short, "shelf_" + short, (512, 704), depth=6, keys={"Language": language})
            for language, short in SHORT
        ],
        book.sprite(
            "reader",
            "pip_shy",
            (92, 104),
            depth=6,
            size=0.66,
            actions=[
                hop(
                    "reader hops",
                    "pop",
                    height=20,
                    seconds=0.36,
                    then="reader reads on",
                    with_it="reader laughs",
                ),
                change_image("reader laughs", "images/pip_laugh.png"),
                change_image("reader reads on", "images/pip_shy.png", delay=1),
            ],
        ),
        *[
            book.sprite(
                "shelf firefly %d" % i,
                "firefly",
                (x, y),
                depth=7,
                actions=sway("shelf firefly %d flies" % i, x=34 - 16 * i, y=22, seconds=2 + i * 0.4),
            )
            for i, (x, y) in enumerate(((-60, 330), (1060, 420), (700, 110)))
        ],
        languages,
        {**gate(book), "Depth": 20000},  # in front of the popup with the details of a title
    ],
    music="starlight",
    Enable_Controls=0,
)

book.write({"Last Page Index": 0})
