#!/usr/bin/python3
"""Generates the video of "The Star That Stayed Up". The numbers are the times in seconds at which the scenes
begin:

    0  all stars except one are asleep      11  the star dances with the bird
    5  the star dances with the frog        17  dawn, and then the day

The video pauses while the reader chooses the frog or the bird. Both scenes lead to the scene at 17 seconds.

Needs rsvg-convert and ffmpeg.
"""
import math
import os
import subprocess

from PIL import Image

from pictures import BOOKS_FOLDER, day, furniture, render

WIDTH, HEIGHT, SPEED, SECONDS = 896, 504, 15, 33
PIXELS_PER_POINT = WIDTH / 1364  # the number of pixels for each point of the page
TITLE = os.path.join(BOOKS_FOLDER, "titles/film")
NAP = ((-90, 120, -14), (60, 250, 10), (210, 90, 6), (760, 130, -10), (1040, 300, 14), (1090, 110, -6))


def render_visible_part(picture):
    """Returns the part of an image that is visible on the widest screen."""
    image = render(picture, PIXELS_PER_POINT)
    x, y = (image.width - WIDTH) // 2, (image.height - HEIGHT) // 2
    return image.crop((x, y, x + WIDTH, y + HEIGHT))


def ease(t):
    t = min(1, max(0, t))
    return t * t * (3 - 2 * t)


def between(t, start, end):
    return ease((t - start) / (end - start))


def draw_image(frame, image, x, y, turn=0, size=1):
    """Draws an image into a frame. The position is measured from the upper left corner of the page."""
    if size != 1:
        image = image.resize(
            (max(1, round(image.width * size)), max(1, round(image.height * size))), Image.BICUBIC
        )
    if turn:
        image = image.rotate(turn, Image.BICUBIC, expand=True)
    x, y = round((x + 170) * PIXELS_PER_POINT - image.width / 2), round(
        y * PIXELS_PER_POINT - image.height / 2
    )
    if -image.width < x < WIDTH and -image.height < y < HEIGHT:
        frame.alpha_composite(
            image.crop((max(0, -x), max(0, -y), image.width, image.height)), (max(0, x), max(0, y))
        )


def jump_height(t, speed=1.0):
    """Returns the height of a character that jumps again and again."""
    return 70 * abs(math.sin(t * math.pi * speed))


def shoot():
    air, land = ([render_visible_part(paint(hour)) for hour in day.HOURS] for paint in (day.air, day.hills))

    def actor(name, size=1.0):
        return render(furniture.FIGURES[name](), PIXELS_PER_POINT * size)

    stella = {mood: actor("stella" + mood, 0.72) for mood in ("", "_happy", "_sleep")}
    sleeper, moon, frog, bird, pip = (
        actor("star1", 0.8),
        actor("moon_sleep", 0.6),
        actor("frog", 1.5),
        actor("bird", 1.5),
        actor("pip_laugh", 0.95),
    )
    sun = {mood: actor("sun" + mood) for mood in ("", "_laugh", "_sleep")}
    for n in range(SECONDS * SPEED):
        t = n / SPEED
        # In both scenes with the animals, the sky becomes brighter by the same amount.
        light = (
            0.35 * between(t, 5, 11)
            if t < 11
            else 0.35 * between(t, 11, 17) + 0.65 * between(t, 17, 21) + between(t, 21, 25)
        )
        hour = min(1, int(light))
        frame = Image.blend(air[hour], air[hour + 1], light - hour)
        gone = between(t, 17, 20)
        for i, (x, y, turn) in enumerate(NAP):
            draw_image(frame, sleeper, x, y - 400 * gone + 6 * math.sin(t * 1.5 + i), turn)
        draw_image(frame, moon, 880, 190 + 700 * gone + 5 * math.sin(t * 1.1))
        if t >= 17:
            mood = "_sleep" if t < 21.3 else "" if t < 23 else "_laugh"
            draw_image(
                frame,
                sun[mood],
                700,
                640
                - 370 * between(t, 17, 20.5)
                - (30 * abs(math.sin((t - 21) * 5)) if 21 < t < 23 else 0)
                - 60 * between(t, 23, 26),
                size=0.9 + 0.1 * between(t, 21, 23),
            )
        frame.alpha_composite(Image.blend(land[hour], land[hour + 1], light - hour))
        if t < 5:
            draw_image(frame, stella[""], 512, 330 - jump_height(t, 0.8), 8 * math.sin(t * 3))
        elif t < 11:
            # The star comes down to the frog, and both jump over the hills.
            s = t - 5
            way = 560 * between(s, 1.4, 5.6)
            draw_image(frame, frog, 240 + way, 505 - (jump_height(s, 1.25) if s > 1.2 else 0))
            draw_image(
                frame,
                stella["_happy"],
                512 - 110 * between(s, 0, 1.2) + way * 0.9,
                330 + 130 * between(s, 0, 1.2) - (jump_height(s + 0.4, 1.25) if s > 1.2 else 0),
                10 * math.sin(s * 4),
            )
        elif t < 17:
            # The star flies in circles with the bird.
            s = t - 11
            a = math.tau * 2 * between(s, 0.6, 5.6)
            draw_image(
                frame,
                bird,
                780 - 200 * between(s, 0, 0.6) + 280 * math.sin(a),
                300 - 170 * math.sin(a) * math.cos(a),
                14 * math.cos(a),
            )
            draw_image(
                frame,
                stella["_happy"],
                512 + 280 * math.sin(a - 0.55 * between(s, 0, 1.2)),
                330 - 170 * math.sin(a - 0.55) * math.cos(a - 0.55) * between(s, 0, 1.2),
                12 * math.sin(a),
            )
        else:
            tired = between(t, 27.5, 29)
            high = jump_height(t, 1.2) * (0 if t < 23 else 1 - tired)
            if t > 23:
                draw_image(
                    frame, pip, 250, 760 - 250 * between(t, 23, 24) - jump_height(t, 1) * 0.4 * (1 - tired)
                )
                draw_image(
                    frame,
                    bird,
                    -260 + 1600 * between(t, 23, 29),
                    150 + 40 * math.sin(t * 3),
                    6 * math.sin(t * 3),
                )
                draw_image(
                    frame,
                    frog,
                    900,
                    770 - 240 * between(t, 24, 25) - jump_height(t + 0.3, 1.2) * 0.5 * (1 - tired),
                )
            mood = "_sleep" if tired > 0.5 else "" if t < 23 else "_happy"
            draw_image(
                frame,
                stella[mood],
                440,
                380 + 90 * between(t, 17, 18) - high + 40 * tired,
                8 * math.sin(t * 3) * (1 - tired) + 12 * tired,
            )
        yield frame.convert("RGB").tobytes()


def main():
    os.makedirs(os.path.join(TITLE, "videos"), exist_ok=True)
    camera = subprocess.Popen(
        [
            "ffmpeg",
            "-v",
            "error",
            "-y",
            "-f",
            "rawvideo",
            "-pix_fmt",
            "rgb24",
            "-s",
            "%dx%d" % (WIDTH, HEIGHT),
            "-r",
            str(SPEED),
            "-i",
            "-",
            "-stream_loop",
            "-1",
            "-i",
            os.path.join(TITLE, "sounds/lullaby.ogg"),
            "-t",
            str(SECONDS),
            "-c:v",
            "libx264",
            "-preset",
            "slow",
            "-crf",
            "28",
            "-pix_fmt",
            "yuv420p",
            "-g",
            str(SPEED),
            "-c:a",
            "aac",
            "-b:a",
            "64k",
            "-af",
            "volume=0.6,afade=t=out:st=%g:d=0.8" % (SECONDS - 0.8),
            "-movflags",
            "+faststart",
            os.path.join(TITLE, "videos/star.mp4"),
        ],
        stdin=subprocess.PIPE,
    )
    for shot in shoot():
        camera.stdin.write(shot)
    camera.stdin.close()
    if camera.wait():
        raise SystemExit("The film could not be written.")
    # The page shows the first frame as an image until the video has been loaded.
    subprocess.run(
        [
            "ffmpeg",
            "-v",
            "error",
            "-y",
            "-i",
            os.path.join(TITLE, "videos/star.mp4"),
            "-frames:v",
            "1",
            "-q:v",
            "4",
            os.path.join(TITLE, "images/first.jpg"),
        ],
        check=True,
    )


if __name__ == "__main__":
    main()
