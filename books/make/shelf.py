#!/usr/bin/python3
"""The store front: one page with the two books as buttons. Each opens the title that its action is named after."""
from page import *
from sound.story import EN, ES

book = Book('store/package', 'shelf')
SHORT = ((EN, 'en'), (ES, 'es'))


def title(name, x):
    """A book that opens when pressed; its cover speaks the reader's language."""
    return [record('Simple Button', '%s %s' % (name, short), {
        'Language': language, 'Image Released': 'images/book_%s_%s.png' % (name, short), 'Position X': x, 'Position Y': 324, 'Scale X': 1 / SHARP, 'Scale Y': 1 / SHARP, 'Depth': 5,
        'Action On Button Pressed': 'open ' + name,
        'Action List': [{'Class': 'Action Open Book', 'Id': 'open ' + name, 'Name': name, 'Sound Effect': 'sounds/pop.wav'}]}) for language, short in SHORT]


languages = record('Menu Language', 'languages', {'Menu Options Type': 2, 'Depth': 20, 'Options': [
    record('Menu Option Item', 'in ' + name, {'Method': language, 'Image Released': 'ui_%s.png' % name, 'Image Selected': 'ui_%s_on.png' % name, 'Position X': x, 'Position Y': 20,
                                              'Scale X': 1 / SHARP, 'Scale Y': 1 / SHARP}) for language, name, x in ((EN, 'english', 346), (ES, 'spanish', 516))]})

book.page('shelf', [
    book.background('shelf', 'shelf'), *title('hiccups', 357), *title('glasses', 667),
    *[book.sprite('shelf ' + short, 'shelf_' + short, 512, 706, 6, {'Language': language}) for language, short in SHORT],
    book.sprite('reader', 'pip_shy', 932, 160, 6, size=0.74, actions=[
        hop('reader hops', 'pop', 20, 0.36, 'reader reads on', 'reader laughs'), change('reader laughs', 'images/pip_laugh.png'), change('reader reads on', 'images/pip_shy.png', 1)]),
    *[book.sprite('shelf firefly %d' % i, 'firefly', x, y, 7, actions=sway('shelf firefly %d flies' % i, 34 - 16 * i, 22, 2 + i * 0.4)) for i, (x, y) in enumerate(((80, 330), (960, 420), (512, 100)))],
    languages,
], music='starlight', Enable_Controls=0)

book.write({'Last Page Index': 0, 'Book Transition Page File': 'images/shelf.jpg'})
