"""The Moon listens to a birthday wish, and hears it as often as she likes."""
from furniture import *
from page import *

PLACE = 26
BACKGROUND = 'meadow'
PICTURES = ['moon_listen', *(name + end for name in 'speak hush hear'.split() for end in ('', '_down'))]
SOUNDS = ['giggle']
ATTRIBUTES = {'music': None}


def mouth(p):
    p.fill(capsule(0, -14, 0, 4, 10, 10), CREAM)
    p.line('M-17 -2Q-17 17 0 17Q17 17 17 -2M0 17V27M-10 27H10', CREAM, 5)


SIGNS = {'speak': (CORAL, mouth), 'hush': (CORAL, lambda p: p.fill('M-14 -14H14V14H-14Z', CREAM)), 'hear': (FERN, lambda p: ICONS['play'](p, 46))}
for name, (colour, sign) in SIGNS.items():
    for pressed in (False, True):
        @figure(name + ('_down' if pressed else ''), 108, 112, colour, sign, pressed)
        def round_sign(p, colour, sign, pressed):
            pebble(p, 46, colour, pressed)
            sign(p)
            p.pop()


def icon(p):
    p.push('scale(0.8)')
    mouth(p)
    p.pop()


def items(book):
    return [
        book.sprite('the listener', 'moon_listen', 300, 480, 2, None, 1.2, [hop('the listener hops', 'giggle'), *sway('the listener sways')]),
        later('the wish is heard', 3, 'wish won'),
        record('Recording Item', 'the wish', {'Anchor X': 0, 'Anchor Y': 0, 'Depth': 10, 'Mic Recording': record('Mic Recording', 'the microphone', {
            'Anchor X': 0, 'Anchor Y': 0, 'Position X': 560, 'Position Y': 360,
            'Recording Button': book.button('speak', 'speak', 0, 0, depth=1), 'Stop Button': book.button('hush', 'hush', 0, 0, depth=2),
            'Play Button': book.button('hear', 'hear', 130, 0, {'Action On Button Pressed': 'the wish is heard'}),
            'Power Graph': record('Progress Bar', 'how loud', {'Position X': -40, 'Position Y': 90, 'Anchor X': 0, 'Anchor Y': 0, 'Width': 220, 'Height': 60, 'Number of Bars': 11,
                                                              'Default Color': '74;70;130', 'Active Color': '255;200;97'})})})]
