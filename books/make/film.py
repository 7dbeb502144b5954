#!/usr/bin/python3
"""Shoots the film of the cinema: the Moon sleeps, is woken up, and blows at her birthday candles.

Needs rsvg-convert and ffmpeg.
"""
import math
import os
import subprocess

from PIL import Image

from pictures import HOUSE, feast, render
from furniture import *

WIDTH, HEIGHT, SPEED, SECONDS = 896, 504, 15, 12
TITLE = os.path.join(HOUSE, 'titles/party')


def night():
    p = scene()
    sky(p, seed=91, stars=80)
    return p


def hills():
    p = scene()
    distance(p, [(LEFT, 500), (120, 470), (420, 520), (700, 480), (960, 515), (1194, 490)], 92, 14)
    hill(p, [(LEFT, 600), (200, 560), (500, 590), (800, 556), (1194, 600)], DEEP, light=mix(DEEP, MINT, 0.4))
    return p


def whole(picture):
    """The middle of a scene, in the film's shape."""
    image = render(picture, 1)
    x, y = (image.width - 1364) // 2, (image.height - 768) // 2
    return image.crop((x, y, x + 1364, y + 768)).resize((WIDTH, HEIGHT), Image.LANCZOS)


def soft(t):
    t = min(1, max(0, t))
    return t * t * (3 - 2 * t)


def put(frame, image, x, y, turn=0):
    if turn:
        image = image.rotate(turn, Image.BICUBIC)
    frame.alpha_composite(image, (max(0, round(x - image.width / 2)), max(0, round(y - image.height / 2))))


def shoot():
    def face(**looks):
        p = Picture(340, 400, (-170, -215))
        moon(p, halo=False, **looks)
        return render(p, 0.85)

    def table(lit):
        p = Picture(270, 250, (-135, -145))
        feast.cake(p, lit)
        return render(p, 0.8)
    back, front = whole(night()), whole(hills())
    asleep, awake, glad = face(mood='closed', mouth='sleep'), face(mood='open', mouth='smile', look=(0.2, 1)), face(mood='happy', mouth='laugh')
    dark, bright = table(0), table(3)
    dancer = Picture(80, 80, (-40, -40))
    star(dancer, 22, mood='happy', glow=False)
    dancer = render(dancer, 0.9)
    for n in range(SECONDS * SPEED):
        t = n / SPEED
        frame = back.copy()
        rise = 470 - 260 * soft(t / 2.6)
        breath = 5 * math.sin(t * 2.4)
        if t < 3.2:
            put(frame, asleep, 448, rise + breath, 3 * math.sin(t * 1.2))
        elif t < 7.4:
            put(frame, awake, 448, rise - 26 * math.sin(math.pi * min(1, (t - 3.2) / 0.5)))
        else:
            put(frame, glad, 448, rise - 14 * abs(math.sin(t * 5)), 5 * math.sin(t * 5))
            for i in range(7):
                a = t * 1.3 + math.tau * i / 7
                put(frame, dancer, 448 + 330 * math.cos(a) * soft((t - 7.4) / 1.4), 210 + 130 * math.sin(a), 20 * math.sin(t * 4 + i))
        frame.alpha_composite(front)
        if t > 4.4:
            put(frame, bright if t > 7.3 else dark, 660 + 420 * (1 - soft((t - 4.4) / 1.8)) if t < 6.2 else 660, 390)
        yield frame.convert('RGB').tobytes()


os.makedirs(os.path.join(TITLE, 'videos'), exist_ok=True)
camera = subprocess.Popen(
    ['ffmpeg', '-v', 'error', '-y', '-f', 'rawvideo', '-pix_fmt', 'rgb24', '-s', '%dx%d' % (WIDTH, HEIGHT), '-r', str(SPEED), '-i', '-',
     '-stream_loop', '-1', '-i', os.path.join(TITLE, 'sounds/lullaby.ogg'), '-t', str(SECONDS), '-c:v', 'libx264', '-preset', 'veryslow', '-crf', '27', '-pix_fmt', 'yuv420p',
     '-g', str(SPEED), '-c:a', 'aac', '-b:a', '64k', '-af', 'afade=t=out:st=%g:d=0.8' % (SECONDS - 0.8), '-movflags', '+faststart', os.path.join(TITLE, 'videos/moon.mp4')], stdin=subprocess.PIPE)
for shot in shoot():
    camera.stdin.write(shot)
camera.stdin.close()
if camera.wait():
    raise SystemExit('The film could not be written.')
