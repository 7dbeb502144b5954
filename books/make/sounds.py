#!/usr/bin/python3
"""Generates the sound effects (WAV) and the music (OGG). Needs numpy and sox."""
import os
import subprocess

from games import all_games
from page import BOOKS_FOLDER
from sound import tones

PLACES = {
    "titles/hiccups/sounds": (list(tones.EFFECTS), ("lullaby", "tiptoe", "starlight")),
    "titles/glasses/sounds": (("pop", "leaves", "mouse", "giggle", "bounce", "gasp"), ("tiptoe",)),
    "titles/party/sounds": (
        sorted({"pop", "giggle", "cheer", *(sound for _, game in all_games() for sound in game.SOUNDS)}),
        ("lullaby", "tiptoe", "starlight"),
    ),
    "titles/film/sounds": (
        "pop giggle cheer frog bird mouse slurp star1".split(),
        ("lullaby", "starlight", "tiptoe"),
    ),
    "store/package/sounds": (("pop",), ("starlight",)),
}


# The maximum amplitude of high sounds is lower, because they seem louder than low sounds.
PEAKS = {"mouse": 0.42, "bird": 0.5}


def store(sound, path, *options, peak=0.75):
    samples = (tones.level(sound, peak) * 32767).astype("<i2").tobytes()
    subprocess.run(
        [
            "sox",
            "-R",
            "-D",
            "-G",
            "-t",
            "raw",
            "-r",
            str(tones.RATE),
            "-e",
            "signed",
            "-b",
            "16",
            "-c",
            "1",
            "-",
            *options,
            path,
        ],
        input=samples,
        check=True,
    )


def main():
    known = {**tones.EFFECTS, **tones.GAMES}
    tunes = {name: tune() for name, tune in tones.TUNES.items()}
    for place, (effects, music) in PLACES.items():
        folder = os.path.join(BOOKS_FOLDER, place)
        os.makedirs(folder, exist_ok=True)
        for name in effects:
            store(known[name], os.path.join(folder, name + ".wav"), "-r", "22050", peak=PEAKS.get(name, 0.75))
        # When the reader touches one of these words in a text, the program plays the effect instead of a
        # spoken word.
        for word in ("words_en/hic", "words_es/hip") if "hic" in effects else ():
            os.makedirs(os.path.dirname(os.path.join(folder, word)), exist_ok=True)
            store(tones.EFFECTS["hic"], os.path.join(folder, word + ".wav"), "-r", "22050")
        for name in music:
            store(tunes[name], os.path.join(folder, name + ".ogg"), "-C", "4")


if __name__ == "__main__":
    main()
