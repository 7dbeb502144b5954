"""The games of "The Moon's Birthday". Each file contains the images and the page of one game.

To add a game, create a new file. `lamps.py` is the shortest example. The file must define the following
names, except those marked as optional:

    PLACE        the number of the game on the map, counted from Pip's house. Each game has its own number
    STAR         the position of the star that appears when the game is won. It should not cover the result
                 of the game (optional)
    BACKGROUND   the name of a background in `scenes.py`, or a function that draws a background
    PICTURES     the names of all images of the game. Images that no other title uses are drawn in the
                 same file
    SOUNDS       the names of the sound effects in `tones.py`
    ATTRIBUTES   attributes of the page, such as its music (optional)
    world(book)  the physics world of the page: walls, gravity and water (optional)
    icon(p)      a function that draws the sign of the game on the map, inside a circle with a radius of
                 30 points
    items(book)  the items of the page, without the background, the text, the star and the button to the map

`story.py` must contain a text with the name of the game. If it also contains a text with the name of the game
and "_again", readers who have already won the game see the second text. The game is won when the action "NAME
won" runs.
"""
import importlib
import os
import pkgutil
import sys

sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "art"))


def all_games():
    """Returns the name and the module of each game, in the order of the map."""
    games = [
        (part.name, importlib.import_module("games." + part.name)) for part in pkgutil.iter_modules(__path__)
    ]
    games.sort(key=lambda game: game[1].PLACE)
    places = [game.PLACE for _, game in games]
    if len(set(places)) < len(places):
        raise SystemExit("Two games have the same PLACE on the map: %s" % places)
    return games
