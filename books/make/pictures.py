#!/usr/bin/python3
"""Generates the image files of all sample titles and of the store, and saves them in the folders of the
books.

    pictures.py [NAME...]

generates all images, or only the images whose names begin with one of the given names.

Needs rsvg-convert, pngquant and optipng.
"""
import io
import os
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor

from PIL import Image

from games import all_games  # this import also makes the modules in `art/` available
import day
import feast
import furniture
import scenes
import shop  # noqa: F401 (this import registers the covers and badges)
from land import EDGE
from page import BOOKS_FOLDER, PIXELS_PER_POINT

# Images that the program shows without scaling: the page buttons, and the buttons that open a popup.
PLAIN = """
    ui_next ui_next_down ui_back ui_back_down open_book ui_leaf_next ui_leaf_next_down ui_leaf_back
    ui_leaf_back_down
""".split()
UI = "home home_down close close_down".split()
# The buttons on the cover of each title: the language and the narration.
READING = [
    "ui_%s%s" % (name, end)
    for name in "english spanish listen_en listen_es alone_en alone_es".split()
    for end in ("", "_on")
]
BOOKS = {
    "titles/hiccups": dict(
        backgrounds="cover home meadow pond library treetop".split(),
        pictures="""
            moon moon_hic moon_puffed moon_laugh moon_sleep moon_listen moon_sip halo bed_sleep bed_awake
            bed_hic olga olga_aha branch cloud door door_open water ground shade title_en title_es
            paper_feet_en paper_feet_es paper_hiccups_en paper_hiccups_es gate_en gate_es field pip pip_wonder
            pip_wonder_left pip_call pip_breath pip_boo pip_laugh pip_shy
        """.split()
        + PLAIN,
        tall=True,
        sheet=["star%d" % i for i in range(1, 6)]
        + """
            frog frog_cross bird bird_sleep mouse mouse_sleep snail snail_sleep bat bat_awake firefly
            badge_hiccups
        """.split()
        + [
            "ui_" + n
            for n in UI + "play play_down again again_down grown_en grown_en_on grown_es grown_es_on".split()
        ]
        + READING,
    ),
    "titles/glasses": dict(
        backgrounds=["library", "library_front"],
        pictures="""
            glasses_en glasses_es olga olga_search olga_search_up olga_happy pip_call pip_laugh pip open_book
            teapot
        """.split()
        + PLAIN[:4],
        sheet="""
            ui_home ui_home_down ui_play ui_play_down snail snail_sleep mouse mouse_sleep badge_glasses
        """.split()
        + READING,
    ),
    "titles/film": dict(
        backgrounds="film_dawn film_day film_night".split(),
        pictures=[
            *PLAIN[:4],
            *"""
                film_en film_es wall ground stella stella_happy stella_sleep sun sun_laugh sun_sleep bush
                toadstool stone white_cloud gate_en gate_es field shade
            """.split(),
            *("as_" + name for name in day.COSTUMES),
        ],
        sheet="ui_home ui_home_down ui_close ui_close_down ui_play ui_play_down pin_none badge_film".split()
        + READING
        + [name + end for name in day.SIGNS for end in ("", "_down")]
        + [start + name for name in day.FRIENDS for start in ("", "pin_")],
    ),
    "store/package": dict(
        backgrounds=["shelf"],
        pictures="""
            shelf_en shelf_es pip_shy pip_laugh soon_en soon_es sold_en sold_es parents_en parents_es gate_en
            gate_es field shade tip_evenings_en tip_evenings_es tip_songs_en tip_songs_es
        """.split(),
        sheet="firefly tip_evenings tip_songs".split()
        + ["badge_" + name + off for name in "hiccups glasses party film".split() for off in ("", "_off")]
        + [
            "ui_" + n
            for n in """
                english english_on spanish spanish_on grown_en grown_en_on grown_es grown_es_on close
                close_down buy_en buy_en_down buy_es buy_es_down restore_en restore_en_down restore_es
                restore_es_down
            """.split()
        ],
    ),
}


# Each game of "The Moon's Birthday" registers its own images.
GAMES = all_games()
for name, game in GAMES:
    if callable(game.BACKGROUND):
        scenes.BACKGROUNDS[name] = game.BACKGROUND
    for pressed in (False, True):
        furniture.figure("stop_%s%s" % (name, "_down" if pressed else ""), 88, 92)(
            feast.stop_on_map(game, pressed)
        )
BOOKS["titles/party"] = dict(
    backgrounds=sorted(
        {"party", "map", *(name if callable(game.BACKGROUND) else game.BACKGROUND for name, game in GAMES)}
    ),
    pictures=sorted(
        {
            *PLAIN[:4],
            *"party_en party_es moon_cake pip_party won".split(),
            *(picture for _, game in GAMES for picture in game.PICTURES),
        }
    ),
    sheet="""
        ui_home ui_home_down ui_play ui_play_down ui_map ui_map_down medal badge_party badge_party_off
    """.split()
    + READING
    + ["stop_%s%s" % (name, end) for name, _ in GAMES for end in ("", "_down")],
)


def render(picture, sharp=PIXELS_PER_POINT):
    done = subprocess.run(
        ["rsvg-convert", "-z", str(sharp)], input=picture.svg().encode(), stdout=subprocess.PIPE, check=True
    )
    return Image.open(io.BytesIO(done.stdout)).convert("RGBA")


def save_png(image, path):
    """Saves an image with a reduced number of colours, which makes the file two thirds smaller. "halo.png"
    keeps all colours, because the difference would be visible when the image is enlarged.
    """
    if path.endswith("halo.png"):
        return image.save(path, optimize=True)
    raw = io.BytesIO()
    image.save(raw, "PNG")
    done = subprocess.run(
        ["pngquant", "--quality", "70-96", "--speed", "1", "-"],
        input=raw.getvalue(),
        stdout=subprocess.PIPE,
        check=True,
    )
    with open(path, "wb") as file:
        file.write(done.stdout)
    subprocess.run(["optipng", "-quiet", "-o2", path], check=True)


def background(name, folder):
    image = render(scenes.BACKGROUNDS[name]()).convert("RGB")
    cut = round(EDGE * PIXELS_PER_POINT)
    image.crop((cut, cut, image.width - cut, image.height - cut)).save(
        os.path.join(folder, name + ".jpg"), quality=88, optimize=True
    )


def picture(name, folder):
    if name in scenes.FOREGROUNDS:
        image, cut = render(scenes.FOREGROUNDS[name]()), round(EDGE * PIXELS_PER_POINT)
        return save_png(
            image.crop((cut, cut, image.width - cut, image.height - cut)), os.path.join(folder, name + ".png")
        )
    save_png(
        render(furniture.FIGURES[name](), 1 if name in PLAIN else PIXELS_PER_POINT),
        os.path.join(folder, name + ".png"),
    )


def tall(folder):
    tree = render(furniture.tall_tree())
    part = tree.height // 3
    for i in range(3):
        save_png(
            tree.crop((0, i * part, tree.width, (i + 1) * part)), os.path.join(folder, "tree%d.png" % (i + 1))
        )


def sheet(names, path, sharp=PIXELS_PER_POINT):
    pack({name: render(furniture.FIGURES[name](), sharp) for name in names}, path)


def pack(images, path):
    """Arranges the images in a sprite sheet, and saves the positions of the images next to it."""
    width, x, y, row, places = 1024, 1, 1, 0, {}
    for name in sorted(images, key=lambda n: (-images[n].height, n)):
        image = images[name]
        if x + image.width + 1 > width:
            x, y, row = 1, y + row + 2, 0
        places[name] = (x, y)
        x, row = x + image.width + 2, max(row, image.height)
    whole = Image.new("RGBA", (width, y + row + 1))
    frames = ""
    for name in sorted(places):
        (x, y), (w, h) = places[name], images[name].size
        whole.paste(images[name], (x, y))
        frames += (
            "<key>%s.png</key><dict><key>frame</key><string>{{%d,%d},{%d,%d}}</string>"
            "<key>offset</key><string>{0,0}</string>"
            "<key>rotated</key><false/><key>sourceColorRect</key><string>{{0,0},{%d,%d}}</string>"
            "<key>sourceSize</key><string>{%d,%d}</string></dict>\n" % (name, x, y, w, h, w, h, w, h)
        )
    save_png(whole, path + ".png")
    file = os.path.basename(path) + ".png"
    with open(path + ".plist", "w") as out:
        out.write(
            '<?xml version="1.0" encoding="UTF-8"?>\n'
            '<plist version="1.0"><dict><key>frames</key><dict>\n%s</dict>'
            "<key>metadata</key><dict><key>format</key><integer>2</integer>"
            "<key>realTextureFileName</key><string>%s</string><key>size</key><string>{%d,%d}</string>"
            "<key>smartupdate</key><string></string><key>textureFileName</key><string>%s</string>"
            "</dict></dict></plist>\n" % (frames, file, whole.width, whole.height, file)
        )


def main(wanted):
    def asked(name):
        return not wanted or any(name.startswith(w) for w in wanted)

    with ThreadPoolExecutor(os.cpu_count()) as pool:
        jobs = []
        for place, parts in BOOKS.items():
            folder = os.path.join(BOOKS_FOLDER, place, "images")
            os.makedirs(folder, exist_ok=True)
            jobs += [pool.submit(background, n, folder) for n in parts["backgrounds"] if asked(n)]
            jobs += [pool.submit(picture, n, folder) for n in parts["pictures"] if asked(n)]
            if parts.get("tall") and asked("tree"):
                jobs.append(pool.submit(tall, folder))
            if parts.get("sheet") and asked("sheet"):
                jobs.append(pool.submit(sheet, parts["sheet"], os.path.join(folder, "sheet")))
        for job in jobs:
            job.result()


if __name__ == "__main__":
    main(sys.argv[1:])
