"""A wall with the Moon painted on it, and a hole for a face. Whoever looks out of it is photographed."""
import scenes
from feast import party_hat
from furniture import *
from page import *

PLACE = 25
BACKGROUND = None  # the camera shows through the page
PICTURES = ['booth', *(name + end for name in 'snap bin keep letter'.split() for end in ('', '_down'))]
SOUNDS = 'star1 star3'.split()
FACE = 512, 424, 142, 168  # the middle of the hole, and how far it reaches
PHOTO = 202, 150, 620, 618  # left, bottom, width, height


def booth():
    p = scene()
    x, y, rx, ry = FACE[0], 768 - FACE[1], FACE[2], FACE[3]
    hole = oval(x, y, rx, ry)
    p.fill('M%g %gh%gv%gh%gZ' % (LEFT - EDGE, -EDGE, WIDE + 2 * EDGE, HIGH + 2 * EDGE, -WIDE - 2 * EDGE) + hole, p.down(NIGHT, mix(DUSK, LILAC, 0.4)), extra='fill-rule="evenodd"')
    for i in range(16):
        a = math.tau * i / 16
        r = 296 if i % 2 else 272
        p.line('M%g %gL%g %g' % (x + 248 * math.cos(a), y + 248 * math.sin(a), x + r * math.cos(a), y + r * math.sin(a)), MOON, 9, 0.8)
    p.fill(oval(x, y, 230) + hole, p.round(mix(MOON, CREAM, 0.5), MOON, mix(MOON, AMBER, 0.45)), extra='fill-rule="evenodd"')
    for side in (-1, 1):
        p.fill(oval(x + side * 186, y + 60, 24, 18), CORAL, 0.45)
    p.line(hole, mix(MOON, BARK, 0.4), 8)
    party_hat(p, x + 66, y - 214, 1.9, 16)
    for i, (sx, sy, r) in enumerate(((60, 150, 30), (170, 420, 22), (120, 620, 34), (880, 90, 24), (1080, 250, 32), (1040, 560, 26), (260, 90, 20))):
        p.push('translate(%g %g)' % (sx, sy))
        star(p, r, mood='happy', glow=False, turn=i * 11)
        p.pop()
    return p


scenes.FOREGROUNDS['booth'] = booth


def camera(p, size=1.0):
    p.push('scale(%g)' % size)
    p.fill('M-26 -14H-12L-7 -22H7L12 -14H26V20H-26Z', CREAM, extra='stroke="%s" stroke-width="4" stroke-linejoin="round"' % CREAM)
    p.fill(oval(0, 3, 13), CORAL)
    p.fill(oval(0, 3, 7), CREAM)
    p.pop()


def signs(p, name):
    if name == 'snap':
        camera(p)
    elif name == 'bin':
        p.line('M-16 -16L16 16M16 -16L-16 16', CREAM, 8)
    elif name == 'keep':
        p.line('M0 -22V8M-13 -4L0 10L13 -4M-20 20H20', CREAM, 7)
    else:
        p.fill('M-24 -16H24V18H-24Z', CREAM)
        p.line('M-22 -13L0 5L22 -13', FERN, 5)


for name, colour in (('snap', CORAL), ('bin', mix(DUSK, LILAC, 0.5)), ('keep', FERN), ('letter', FERN)):
    for pressed in (False, True):
        @figure(name + ('_down' if pressed else ''), 108, 112, name, colour, pressed)
        def round_sign(p, name, colour, pressed):
            pebble(p, 46, colour, pressed)
            signs(p, name)
            p.pop()


def icon(p):
    camera(p, 0.7)


def items(book):
    left, bottom, width, height = PHOTO
    panel = bottom - 25  # the buttons count from below the photo

    def button(name, image, x, y, keys=None):
        return book.button('photo ' + name, image, x - left, y - panel, keys)
    return [book.sprite('the booth', 'booth', 512, 384, 1), later('the photo is kept', 2.5, 'booth won'), record('Photo Item', 'the photo', {
        'Anchor X': 0, 'Anchor Y': 0, 'Anchor Point X': left, 'Anchor Point Y': bottom, 'Photo Width': width, 'Photo Height': height, 'Depth': 20,
        'Photo Item Controls': record('Photo Item Controls', 'photo buttons', {
            'Anchor X': 0, 'Anchor Y': 0,
            'Take Picture Button': button('snap', 'snap', 910, 424), 'Trash Button': button('bin', 'bin', 910, 560),
            'Save Picture Button': button('keep', 'keep', 910, 424, {'Action On Button Pressed': 'the photo is kept'}), 'Email Button': button('letter', 'letter', 910, 288)})})]
