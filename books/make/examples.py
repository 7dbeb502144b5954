#!/usr/bin/python3
"""Generates the images of the example pages. The pages in examples/package/pages are written by hand.

    examples.py [NAME...]

generates all images, or only the images whose names begin with one of the given names.

The name "contents" stands for the thumbnails of all pages. The script makes them with the program, so build
the program first with ./run.
"""
import base64
import glob
import io
import os
import re
import shutil
import subprocess
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor

from PIL import Image

import pictures
from furniture import *
from games import gifts
from games.hide import darkness_around_light
from games.maze import on_path
from pictures import day
from sound.story import EN, ES

PACKAGE = os.path.join(pictures.BOOKS_FOLDER, "examples", "package")
PROGRAM = os.path.abspath(os.path.join(pictures.BOOKS_FOLDER, "..", "build", "pagemoor"))


# ---- Images that only the example pages use


@figure("bubble", 120, 120)
def bubble(p):
    p.fill(oval(0, 0, 52), p.round(("#ffffff", 0.5, 0), ("#cfe6ff", 0.86, 0.35), ("#ffffff", 1, 0.8)))
    p.line("M-34 -14Q-28 -34 -8 -38", "#ffffff", 7, 0.9)


KITE = (0, -170), (120, -40), (0, 170), (-120, -40)


@figure("big_kite", 280, 380)
def kite(p):
    body = "M%g %gL%g %gL%g %gL%g %gZ" % tuple(n for point in KITE for n in point)
    p.form(body, CORAL, soft=10, lift=(-6, -8))
    p.inside(body)
    p.fill("M0 -170L120 -40H0ZM0 170L-120 -40H0Z", HONEY, 0.9)
    p.pop()
    for x in (-34, 34):
        eye(p, x, -40, 13, (0, 0), "open")
    p.line("M-18 -8Q0 10 18 -8", INK, 5)


@figure("path", 860, 420)
def path(p):
    way = on_path(((160, 560), (160, 320), (512, 320), (512, 560), (864, 560), (864, 320)))
    for colour, width in (
        (mix(BARK, NIGHT, 0.3), 84),
        (mix(PEACH, BARK, 0.3), 76),
        (mix(PEACH, CREAM, 0.35), 62),
    ):
        p.line(way, colour, width)


# A house that the reader colours. Each part is white and has a dark outline.
for name, (width, height, outline) in dict(
    roof=(380, 170, "M-180 70L0 -75L180 70Z"),
    wall=(300, 220, "M-140 -100H140V100H-140Z"),
    door=(90, 150, "M-35 65V-30Q-35 -65 0 -65Q35 -65 35 -30V65Z"),
    sun=(170, 170, oval(0, 0, 75)),
).items():

    @figure("white_" + name, width, height, outline)
    def white(p, outline):
        p.fill(outline, "#ffffff")
        p.line(outline, INK, 8)


figure("button", 162, 64, "", 150, mix(DUSK, LILAC, 0.35))(pill)
for end, colour in (("", mix(DUSK, LILAC, 0.35)), ("_on", FERN)):
    figure("ui_french" + end, 162, 64, "Fran&#231;ais", 150, colour)(pill)
    for name, sign in dict(aloud=ear, alone=little_book, our_voice=day.mouth).items():

        @figure(name + end, 108, 112, colour, sign)
        def way_to_read(p, colour, sign):
            pebble(p, 46, colour, False)
            p.push("scale(%g)" % (1 if sign is day.mouth else 1.5))
            sign(p)
            p.pop()
            p.pop()


figure("slate", 620, 400, "")(gate_panel)


def basket(p, label):
    """Draws a basket. `label` draws the sign on its front."""
    wicker = mix(BARK, AMBER, 0.5)
    sides = "M-140 -60H140L112 80H-112Z"
    p.form(sides, wicker, soft=10, lift=(-5, -6))
    p.inside(sides)
    for y in range(-36, 80, 24):
        p.line("M-140 %gH140" % y, mix(wicker, COCOA, 0.5), 4, 0.6)
    p.pop()
    p.form(capsule(-142, -62, 142, -62, 13, 13), mix(wicker, CREAM, 0.25), soft=5, lift=(-2, -4))
    p.form(oval(0, 14, 46), CREAM, soft=6, lift=(-3, -4))
    p.push("translate(0 14) scale(0.62)")
    label(p)
    p.pop()


each(320, 180, basket, basket_food=dict(label=gifts.orange), basket_toys=dict(label=gifts.ball))


@figure("speech", 108, 112)
def speech(p):
    pebble(p, 46, CORAL, False)
    p.fill(
        "M-28 -20H28V12H4L-10 26V12H-28Z",
        CREAM,
        extra='stroke="%s" stroke-width="6" stroke-linejoin="round"' % CREAM,
    )
    p.line("M-16 -10H16M-16 2H8", CORAL, 5)
    p.pop()


@figure("spark", 48, 48)
def little_light(p):
    p.glow(0, 0, 24, "#ffffff", 1)


@figure("shade", 1364, 768)
def whole_shade(p):
    p.fill("M-800 -500H800V500H-800Z", NIGHT, 0.6)


@figure("darkness", 2740, 1680)
def darkness(p):
    """Draws a dark image with a light. The centre of the light is 75 points above the centre of the image."""
    darkness_around_light(p, -75, 140, 0.9)


# A page uses the file name of an image, and the figure with the same name is drawn. This table contains the
# images whose figure has another name, or another size.
FIGURES = {
    "little_moon": ("moon", 0.45),
    "frog": ("frog", 1.15),
    "mouse": "guest_mouse",
    "snail": "guest_snail",
    "bird": "guest_bird",
    "star": "star_awake",
    "play": "ui_play",
    "cheese": "snack_mouse",
    "leaf": "snack_snail",
    "cherries": "snack_bird",
    "ball": "gift_ball",
    "cookie": "gift_cookie",
    "orange": "gift_orange",
    "sock": "gift_sock",
    "letter": "gift_letter",
    "light_on": "lock_on",
    "light_off": "lock_off",
    "frog_green": ("singer1", 1.2),
    "frog_green_sings": ("singer1_sings", 1.2),
    "frog_red": ("singer2", 1.2),
    "frog_red_sings": ("singer2_sings", 1.2),
    "frog_blue": ("singer4", 1.2),
    "frog_blue_sings": ("singer4_sings", 1.2),
    "found": "twins_found",
    "dark": "darkness",
    "big_cake": "bakery_cake",
    "sweet_berry": "bakery_berry",
    "sweet_heart": "bakery_heart",
    "sweet_star": "bakery_little_star",
    "sweet_flower": "bakery_flower",
    "paper": "card_paper",
    "canvas": "card_canvas",
    "sponge": "card_sponge",
    "pencil_red": "crayon_coral",
    "pencil_yellow": "crayon_honey",
    "pencil_green": "crayon_green",
    "pencil_blue": "crayon_blue",
    "firefly": ("glowworm", 0.7),
    "fish": ("carlo_hungry", 0.7),
    "little_cookie": "cookie",
    "drum": "gift_drum",
    "little_ball": ("gift_ball", 0.5),
    "shelf": ("blanket", 0.45),
    "knob": "desk_knob",
    "music": "music_on",
    "no_music": "music_on_down",
    "close": "ui_close",
    "home": "ui_home",
    "big_apple": ("snack_hedgehog", 1.6),
    "mail": "letter",
    **{name + end: "ui_" + name + end for name in ("english", "spanish", "french") for end in ("", "_on")},
}
BACKGROUNDS = {"sea.jpg": ("sea", 1), "large.jpg": ("home", 2)}
# Files that are copied from other books. Each book contains all of its files, so that a book author can copy
# its folder.
SHARED = {
    "example/package": """
        back.png next.png night.jpg gift.png gift_cake.png gift_star.png cheer.wav giggle.wav pop.wav
        lullaby.ogg
    """,
    "titles/party/sounds": """
        bird.wav bounce.wav frog.wav mouse.wav munch.wav ring1.wav ring2.wav ring3.wav sing1.wav sing2.wav
        sing3.wav
    """,
    "titles/film/sounds": "asleep_en.mp3 asleep_es.mp3",
    "titles/film/videos": "star.mp4",
}
# Sounds for the single words of the text on the page "read".
WORDS = {
    "words": (EN, "all the stars are asleep but one star is wide awake"),
    "palabras": (ES, "todas las estrellas duermen pero una está muy despierta"),
}
SHEET = ["carousel_roof"] + ["carousel_%d" % i for i in range(16)]


def paint(name):
    path, (stem, end) = os.path.join(PACKAGE, name), name.split(".")
    if end == "jpg":
        place, sharp = BACKGROUNDS[name]
        image, cut = pictures.render(pictures.scenes.BACKGROUNDS[place](), sharp).convert("RGB"), round(
            pictures.EDGE * sharp
        )
        return image.crop((cut, cut, image.width - cut, image.height - cut)).save(
            path, quality=86, optimize=True
        )
    if stem == "wall":
        image, cut = pictures.render(pictures.scenes.FOREGROUNDS[stem](), 1), pictures.EDGE
        return pictures.save_png(image.crop((cut, cut, image.width - cut, image.height - cut)), path)
    figure = FIGURES.get(stem, stem)
    figure, sharp = figure if isinstance(figure, tuple) else (figure, 1)
    pictures.save_png(pictures.render(pictures.furniture.FIGURES[figure](), sharp), path)


def copy_shared_files():
    for folder, names in SHARED.items():
        for name in names.split():
            shutil.copy(os.path.join(pictures.BOOKS_FOLDER, folder, name), PACKAGE)
    for folder, (language, text) in WORDS.items():
        os.makedirs(os.path.join(PACKAGE, folder), exist_ok=True)
        for word in text.split():
            shutil.copy(
                os.path.join(
                    pictures.BOOKS_FOLDER,
                    "titles/film/sounds/words_" + language[:2].lower(),
                    word + ".mp3",
                ),
                os.path.join(PACKAGE, folder, word + ".mp3"),
            )


def take_screenshots(pages):
    """Returns a screenshot of each page, one second after the page has opened."""
    book = open(os.path.join(PACKAGE, "book.plist")).read()
    with tempfile.TemporaryDirectory() as folder:
        shutil.copytree(os.path.join(PACKAGE, ".."), os.path.join(folder, "data"))
        with open(os.path.join(folder, "script"), "w") as script:
            script.write("frames 60\npicture page.png\n")
        for page in pages:
            # A book file that contains only this page.
            alone = re.sub(r".*(>pages/(?!%s\.)|>Last Page Index<|>Template Pages<).*\n" % page, "", book)
            with open(os.path.join(folder, "data/package/book.plist"), "w") as file:
                file.write(alone)
            subprocess.run(
                [PROGRAM, "--script", "script", "--pictures", ".", "data"],
                cwd=folder,
                check=True,
                stderr=subprocess.DEVNULL,
                env={**os.environ, "SDL_VIDEODRIVER": "offscreen", "SDL_AUDIODRIVER": "dummy"},
            )
            yield page, Image.open(os.path.join(folder, "page.png")).convert("RGB")


def contents():
    """Creates the table of contents: a thumbnail of each page with the name of the page."""
    pages = re.findall(r'"?>to_(\w+)\.png<', open(os.path.join(PACKAGE, "pages/contents.plist")).read())
    cards = {}
    for name, page in take_screenshots(pages):
        raw = io.BytesIO()
        page.crop(((page.width - 1024) // 2, 40, (page.width + 1024) // 2, 720)).resize(
            (256, 170), Image.LANCZOS
        ).save(raw, "PNG")
        card = Picture(124, 100, (-62, -42))
        frame = rounded(116, 77, 8)
        card.inside(frame)
        card.add(
            '<image x="-58" y="-38.5" width="116" height="77" href="data:image/png;base64,%s"/>'
            % base64.b64encode(raw.getvalue()).decode()
        )
        card.pop()
        card.line(frame, CREAM, 3)
        text(card, name, 0, 53, 15)
        cards["to_" + name] = pictures.render(card, 1)
    pictures.pack(cards, os.path.join(PACKAGE, "contents"))
    for _, page in take_screenshots(["contents"]):
        pictures.save_png(page, os.path.join(pictures.BOOKS_FOLDER, "examples.png"))


def main(wanted):
    copy_shared_files()
    if not wanted or "sheet" in wanted:
        pictures.sheet(SHEET, os.path.join(PACKAGE, "sheet"), 1)
    files = [
        os.path.join(PACKAGE, "book.plist"),
        *glob.glob(os.path.join(PACKAGE, "s*.plist")),
        *glob.glob(os.path.join(PACKAGE, "pages", "*.plist")),
    ]
    names = {
        name
        for file in files
        for name in re.findall(r">(\w+\.(?:png|jpg))<", open(file).read())
        if name[:-4] not in [*SHEET, "sheet", "contents"] and not name.startswith("to_")
    }
    names -= set(" ".join(SHARED.values()).split())
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        list(
            pool.map(
                paint, sorted(name for name in names if not wanted or any(name.startswith(w) for w in wanted))
            )
        )
    if not wanted or "contents" in wanted:
        contents()


if __name__ == "__main__":
    main(sys.argv[1:])
