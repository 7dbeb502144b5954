#!/usr/bin/python3
"""Generates the images, sounds and narration of `books/example`. The book file example/package/book.plist is
written by hand.
"""
import os
import tempfile

import pictures
import sounds
import voice
from sound.story import EN, ES

PACKAGE = os.path.join(pictures.BOOKS_FOLDER, "example", "package")
TEXTS = {
    "moon_en": (EN, "Look, the Moon is up! Tickle her."),
    "moon_es": (ES, "¡Mira, ya salió la luna! Hazle cosquillas."),
}


def paint():
    # One pixel is one point, so the book does not need to scale its images.
    wide = pictures.render(pictures.scenes.BACKGROUNDS["meadow"](), 1).convert("RGB")
    wide.crop((pictures.EDGE, pictures.EDGE, wide.width - pictures.EDGE, wide.height - pictures.EDGE)).save(
        os.path.join(PACKAGE, "night.jpg"), quality=90, optimize=True
    )
    for name, figure in {
        "moon": "moon",
        "moon_laughs": "moon_laugh",
        "gift": "parcel",
        "gift_star": "parcel_star",
        "gift_cake": "parcel_cake",
        "next": "ui_next",
        "back": "ui_back",
    }.items():
        pictures.save_png(
            pictures.render(pictures.furniture.FIGURES[figure](), 1), os.path.join(PACKAGE, name + ".png")
        )


def play():
    for name in "giggle pop star4 cheer".split():
        sounds.store(
            {**sounds.tones.EFFECTS, **sounds.tones.GAMES}[name],
            os.path.join(PACKAGE, name.replace("star4", "pair") + ".wav"),
            "-r",
            "22050",
        )
    sounds.store(sounds.tones.lullaby(), os.path.join(PACKAGE, "lullaby.ogg"), "-C", "4")


def speak():
    """Generates the narration. Prints the times of the words for "Words Time Length"."""
    with tempfile.TemporaryDirectory() as folder:
        for name, (language, text) in TEXTS.items():
            starts = voice.speak(language, [(name, text.split())], folder)[name]
            begin = max(0.0, starts[0] - 0.2)
            voice.save_speech(
                os.path.join(folder, name + ".wav"),
                os.path.join(PACKAGE, name + ".mp3"),
                voice.WARM + voice.ROOM,
                begin=begin,
            )
            print(name, "".join("%g;" % round(start - begin, 2) for start in starts))


if __name__ == "__main__":
    paint()
    play()
    speak()
