"""A film about the Moon, in a cinema in the wood. It stops three times, and a finger helps it on."""
import scenes
from furniture import *
from page import *

PLACE = 24
BACKGROUND = None  # the film shows through the page
PICTURES = 'cinema candle pip_call'.split()
SOUNDS = 'star1 star3 giggle'.split()
ATTRIBUTES = {'music': None, 'Transparent_Page': 1}
SCREEN = 512, 424, 776, 436  # its middle and size


def cinema():
    """A wall with a hole for the film, curtains, and the heads of whoever sits in front."""
    p = scene()
    x, y, w, h = SCREEN[0], 768 - SCREEN[1], SCREEN[2] - 8, SCREEN[3] - 8
    hole = 'M%g %gh%gv%gh%gZ' % (x - w / 2, y - h / 2, w, h, -w)
    p.fill('M%g %gh%gv%gh%gZ' % (LEFT - EDGE, -EDGE, WIDE + 2 * EDGE, HIGH + 2 * EDGE, -WIDE - 2 * EDGE) + hole, p.down(mix(DEEP, NIGHT, 0.4), DEEP), extra='fill-rule="evenodd"')
    p.line(hole, mix(BARK, HONEY, 0.35), 18)
    p.line(hole, mix(BARK, CREAM, 0.5), 5, 0.7)
    for side in (-1, 1):
        for i in range(9):
            fold = x + side * (w / 2 + 24 + i * 44)
            p.form(smooth([(fold - 26, 40), (fold + 26, 40), (fold + 30, 640), (fold - 30, 640)], tension=0.3), mix(CORAL, COCOA, 0.2 + 0.16 * (i % 2)), soft=10, lift=(-5, 0))
    for i in range(-1, 15):
        p.form(oval(LEFT + 48 + i * 98, 34, 66, 86), mix(CORAL, COCOA, 0.12 + 0.1 * (i % 2)), soft=10, lift=(-4, -8))
    for i in range(-1, 14):
        p.form(oval(LEFT + 97 + i * 98, 108, 10), HONEY, soft=3, lift=(-2, -2))
    p.form('M%g 604h%gv400h%gZ' % (LEFT - EDGE, WIDE + 2 * EDGE, -WIDE - 2 * EDGE), mix(DEEP, NIGHT, 0.55), soft=14, lift=(0, -8))
    for i, (head, size) in enumerate(((196, 1), (300, 0.8), (716, 0.9), (828, 1.1))):
        p.push('translate(%g 606) scale(%g)' % (head, size))
        quills(p, 0, 0, 40, 38, 17, 20, mix(NIGHT, BARK, 0.22), 5 + i, width=1.2)
        p.fill(oval(0, 6, 46, 44), mix(NIGHT, BARK, 0.2))
        p.pop()
    return p


scenes.FOREGROUNDS['cinema'] = cinema


@figure('candle', 120, 190)
def candle(p):
    p.glow(0, -50, 56, HONEY, 0.8)
    p.form(capsule(0, -14, 0, 74, 15, 15), MINT, soft=4, lift=(-3, -3))
    p.fill(smooth([(0, -72, 0.2), (13, -44), (0, -28), (-13, -44)]), '#fff1b0')


def icon(p):
    p.fill('M-20 -14H20V12H-20Z', mix(NIGHT, INK, 0.4))
    for i in range(4):
        p.fill('M%g -12h5v4h-5ZM%g 6h5v4h-5Z' % ((-17 + i * 10,) * 2), CREAM)
    p.push('translate(0 -1) scale(0.055)')
    moon(p, mood='happy', mouth='laugh', cap=False, halo=False)
    p.pop()


def stop(book, name, image, x, y, sound, size=1):
    """Whoever touches it lets the film go on."""
    return record('Serialet Block Item', name + ' stop', {'Depth': 20, 'Items': [book.sprite(name, image, x, y, 20, None, size, [
        hop(name + ' hops', sound, 24, 0.4, 'the film goes on'), *sway(name + ' sways', 0, 8, 0.8)])]})


def items(book):
    x, y, w, h = SCREEN
    book.need('videos/moon.mp4')
    film = record('Video', 'the film', {'Video File Path': 'videos/moon.mp4', 'Dimension': '%d;%d' % (h, w), 'Anchor X': 0.5, 'Anchor Y': 0.5, 'Action On Finish Video': 'cinema won'})
    return [book.sprite('the cinema', 'cinema', 512, 384, 1), record('Serialet Item', 'the moon at the cinema', {
        'Time In Seconds': '0;3;7;', 'Depth': 10,
        'Serialet Video': record('Video Container', 'the screen', {
            'Position X': x, 'Position Y': y, 'MoveTo X': x, 'MoveTo Y': y, 'Time to Move': 0, 'Video To Load': film, 'Action List': [action('Resume Serialet', 'the film goes on')]}),
        'Items': [stop(book, 'film button', 'ui_play', x, y, 'star1', 1.4), stop(book, 'waker', 'pip_call', 300, 330, 'giggle'), stop(book, 'light', 'candle', 820, 330, 'star3')]})]
