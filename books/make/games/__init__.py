"""The games of the Moon's birthday: a file each, with its pictures, its place on the map and its page.

A new game is a new file; `lamps.py` is the shortest. It holds

    PLACE        its place on the path, counted from Pip's house; no two share one
    STAR         where the star for whoever won it stands: beside what was done, not over it. Games without an end have none
    BACKGROUND   a place of scenes.py, or a function of its own that paints one
    PICTURES     the names of its pictures; those that no other book has are painted here
    SOUNDS       the names of its effects in tones.py
    ATTRIBUTES   what its page says of music and the like; may be left out
    world(book)  the walls, the gravity and the water, when things move by themselves; may be left out
    icon(p)      what stands for it on the map, within a circle of 30 points
    items(book)  what lies on the page, besides the background, the way home and the cheers

and its text in story.py under its own name; one with "_again" after it is for whoever has won. The page cheers when something runs the action "NAME won".
"""
import importlib
import os
import pkgutil
import sys

sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'art'))


def all_games():
    """Name and module of every game, along the path."""
    found = [(part.name, importlib.import_module('games.' + part.name)) for part in pkgutil.iter_modules(__path__)]
    found.sort(key=lambda game: game[1].PLACE)
    places = [game.PLACE for _, game in found]
    if len(set(places)) < len(places):
        raise SystemExit('games: two share a place: %s' % places)
    return found
