#!/usr/bin/python3
"""Generates the catalogue of the sample store: its responses, prices, covers, labels and packages.

Each package is a folder with links to the files of its title. The store packs this folder when a reader
downloads the title.
"""
import json
import os
import shutil

from pictures import BOOKS_FOLDER, furniture, render, save_png
from sound.story import EN, ES

STORE = os.path.join(BOOKS_FOLDER, "store")
CATALOGUE = os.path.join(STORE, "catalogue")
BUCKET = os.path.join(CATALOGUE, "bucket")
VERSION = "1"

# The titles in the order of the store: the price, whether the title is available, and its name, subtitle and
# description in both languages. A title with a price can only be downloaded after it was bought.
TITLES = {
    "hiccups": (
        0,
        True,
        {
            EN: (
                "The Moon Has Hiccups",
                "A bedtime story",
                "Hic! With every hiccup a star falls out of the sky. Pip the hedgehog climbs the tallest tree to help the Moon.",
            ),
            ES: (
                "La luna tiene hipo",
                "Un cuento para irse a dormir",
                "¡Hip! Con cada hipo cae una estrella del cielo. El erizo Pip sube al árbol más alto para ayudar a la luna.",
            ),
        },
    ),
    "glasses": (
        1.99,
        True,
        {
            EN: (
                "Olga and the Glasses",
                "A story for sharp eyes",
                "Olga the owl cannot find her glasses. But you know where they are!",
            ),
            ES: (
                "Olga y los lentes",
                "Un cuento para ojos atentos",
                "La lechuza Olga no encuentra sus lentes. ¡Pero tú sabes dónde están!",
            ),
        },
    ),
    "party": (
        0,
        True,
        {
            EN: (
                "The Moon’s Birthday",
                "A map full of games",
                "It is the Moon’s birthday tonight, and everybody is helping. There is a game at every stop on the way to her.",
            ),
            ES: (
                "El cumpleaños de la luna",
                "Un mapa lleno de juegos",
                "Esta noche es el cumpleaños de la luna y todos ayudan. En cada parada del camino espera un juego.",
            ),
        },
    ),
    "film": (
        0,
        True,
        {
            EN: (
                "The Star That Stayed Up",
                "A little film",
                "All the stars are asleep but one. She wants to see what the day looks like.",
            ),
            ES: (
                "La estrella despierta",
                "Una película pequeña",
                "Todas las estrellas duermen menos una. Quiere ver cómo es el día.",
            ),
        },
    ),
    "snow": (
        1.99,
        False,
        {
            EN: (
                "Pip and the First Snow",
                "A story for cold days",
                "Something white and cold lands on Pip’s nose. What is it, and what can you build with it?",
            ),
            ES: (
                "Pip y la primera nieve",
                "Un cuento para días fríos",
                "Algo blanco y muy frío cae en la nariz de Pip. ¿Qué es, y qué se puede hacer con eso?",
            ),
        },
    ),
}


def write(path, value):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w", encoding="utf-8") as file:
        json.dump(value, file, indent=1, ensure_ascii=False)
        file.write("\n")


def product(index, name, price, available):
    return {
        "productId": "p-" + name,
        "inAppId": name + ".full",
        "liteProductId": name + "-lite",
        "productIndex": str(index),
        "price": str(price),
        "bundleName": name,
        "storeUrl": "",
        "standaloneId": "",
        "minVersion": "1.0",
        "resourcesVersion": VERSION,
        "available": available,
        "visible": True,
        "isInAppPurchase": True,
    }


def paint(figure, folder, file):
    """Saves the image of a figure for tablets and phones. Both use the same file."""
    os.makedirs(os.path.join(folder, "ipad"), exist_ok=True)
    save_png(render(furniture.FIGURES[figure]()), os.path.join(folder, "ipad", file))
    if not os.path.lexists(os.path.join(folder, "iphone")):
        os.symlink("ipad", os.path.join(folder, "iphone"))


def stills(name):
    """Generates the preview images of a title. They are the same in all languages."""
    folder = os.path.join(BUCKET, name, "Resources/Screenshots")
    start = "still_%s_" % name
    for figure in sorted(figure for figure in furniture.FIGURES if figure.startswith(start)):
        os.makedirs(os.path.join(folder, EN), exist_ok=True)
        save_png(render(furniture.FIGURES[figure]()), os.path.join(folder, EN, figure[len(start) :] + ".png"))
    if os.path.exists(folder):
        os.symlink(EN, os.path.join(folder, ES))


def pack(name):
    """Creates the packages of a title: one for the sounds, and one for all other files. A title that is not
    available yet has no packages.
    """
    title = os.path.join(BOOKS_FOLDER, "titles", name)
    for part in sorted(os.listdir(title)) if os.path.exists(title) else ():
        package = "sounds" if part == "sounds" else "main"
        assets = os.path.join(
            BUCKET, name, "Resources", VERSION, "obb/full/%s.%s.%s.obb/assets" % (package, VERSION, name)
        )
        os.makedirs(assets, exist_ok=True)
        os.symlink(os.path.relpath(os.path.join(title, part), assets), os.path.join(assets, part))


shutil.rmtree(CATALOGUE, ignore_errors=True)
write(
    os.path.join(CATALOGUE, "products/default.json"),
    {
        "success": True,
        "message": "",
        "content": {
            "list": [
                product(i, name, price, available)
                for i, (name, (price, available, _)) in enumerate(TITLES.items())
            ]
        },
    },
)
write(os.path.join(STORE, "prices.json"), {name + ".full": price for name, (price, *_) in TITLES.items()})
for name, (*_, texts) in TITLES.items():
    for language, (title, subhead, description) in texts.items():
        write(
            os.path.join(CATALOGUE, "details/p-%s_%s.json" % (name, language)),
            {
                "success": True,
                "content": {
                    "productId": "p-" + name,
                    "title": title,
                    "subhead": subhead,
                    "description": description,
                    "language": language,
                },
            },
        )
    paint("cover_" + name, os.path.join(BUCKET, name, "Resources", VERSION), "Icon.png")
    stills(name)
    pack(name)
for language in (EN, ES):
    for kind in "play", "soon", "buy":
        paint(
            "stripe_%s_%s" % (kind, language[:2].lower()),
            os.path.join(BUCKET, "Stripes", language),
            kind + ".png",
        )
