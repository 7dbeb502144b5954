#!/usr/bin/python3
"""Generates the camera image and the microphone sound of the simulated device, for the sample store and the
examples.

The image shows Pip, and the sound says good night. To use your own image, replace the file camera/front.jpg.
A real microphone replaces the sound. Needs rsvg-convert and sox.
"""
import os
import subprocess

from pictures import BOOKS_FOLDER, render, scenes
from cast import pip
from brush import Picture

place = render(scenes.BACKGROUNDS["meadow"](), 1.25)
middle = place.width // 2, place.height // 2
sight = place.crop((middle[0] - 640, middle[1] - 480, middle[0] + 640, middle[1] + 480))
friend = Picture(264, 264, (-132, -132))
pip(friend, mood="happy", mouth="open", arms=("up", "down"))
friend = render(friend, 3)
sight.alpha_composite(friend, (640 - friend.width // 2, 90))
for book in "store", "examples":
    folder = os.path.join(BOOKS_FOLDER, book)
    os.makedirs(os.path.join(folder, "camera"), exist_ok=True)
    sight.convert("RGB").save(os.path.join(folder, "camera/front.jpg"), quality=82, optimize=True)
    subprocess.run(
        [
            "sox",
            "-R",
            os.path.join(BOOKS_FOLDER, "titles/hiccups/sounds/night_en.mp3"),
            "-b",
            "8",
            "-r",
            "11025",
            "-c",
            "1",
            os.path.join(folder, "microphone.wav"),
            "trim",
            "0",
            "4",
        ],
        check=True,
    )
