"""Converts Spanish words into the phonemes of the Catalan voice, with syllables and stress."""
import re

VOWELS = "aeiouáéíóúü"
STRONG = "aeoáéíóú"
PLAIN = str.maketrans("áéíóúü", "aeiouu")
CLUSTERS = {a + b for a in "pbtdkgfc" for b in "rl"} - {"tl", "dl"} | {"ch", "ll", "rr", "qu", "gu"}
# Short words without stress.
WEAK = set("el la los las un una de del al a en con se y que su sus le mi lo es ha para pero".split())


def syllables(word):
    """Returns all syllables of a word. Each syllable is a list of the consonants before its vowels, the
    vowels, and the consonants after them.
    """
    word = re.sub(r"(?<!c)h", "", word)
    word = re.sub(r"qu(?=[eiéí])", "k", word)
    word = re.sub(r"gu(?=[eiéí])", "g", word)
    word = re.sub(r"y$", "i", word)
    # A single "r" is rolled at the beginning of a word, and after "l", "n" and "s".
    word = re.sub(r"(^|[lns])r", r"\1rr", word)
    parts = re.findall("[%s]+|[^%s]+" % (VOWELS, VOWELS), word)
    nuclei, between, pending = [], [], ""
    for part in parts:
        if part[0] not in VOWELS:
            pending = part
            continue
        # Two strong vowels belong to different syllables. A weak vowel belongs to the same syllable as the
        # vowel next to it.
        groups = [part[0]]
        for v in part[1:]:
            if groups[-1][-1] in STRONG and v in STRONG:
                groups.append(v)
            else:
                groups[-1] += v
        for i, g in enumerate(groups):
            nuclei.append(g)
            between.append(pending if i == 0 else "")
        pending = ""
    result = [[between[0], nuclei[0], ""]]
    for consonants, nucleus in zip(between[1:], nuclei[1:]):
        onset = 2 if len(consonants) >= 2 and consonants[-2:] in CLUSTERS else min(1, len(consonants))
        result[-1][2] = consonants[: len(consonants) - onset]
        result.append([consonants[len(consonants) - onset :], nucleus, ""])
    result[-1][2] = pending
    return result


def phones(onset, nucleus, coda, stressed):
    table = {
        "b": "b",
        "c": "k",
        "d": "d",
        "f": "f",
        "g": "g",
        "k": "k",
        "l": "l",
        "m": "m",
        "n": "n",
        "ñ": "J",
        "p": "p",
        "r": "r",
        "s": "s",
        "t": "t",
        "v": "b",
        "y": "j",
        "z": "s",
        "x": "k s",
        "ch": "t S",
        "ll": "j",
        "rr": "rr",
    }
    out = []
    soft = nucleus[0] in "eiéí"
    for part in re.findall("ch|ll|rr|.", onset):
        out.append("s" if part == "c" and soft else table[part])
    strongest = next((i for i, v in enumerate(nucleus) if v in STRONG), len(nucleus) - 1)
    for i, v in enumerate(nucleus):
        v = v.translate(PLAIN)
        # The voice has an open "a" only as a stressed vowel, so every "a" is marked as stressed.
        out.append(v + ("1" if stressed or v == "a" else "") if i == strongest else "j" if v == "i" else "w")
    out += ["rr" if part == "r" else table[part] for part in re.findall("ch|ll|rr|.", coda)]
    return " ".join(out)


def lexicon(word):
    """Returns an entry for the lexicon of the voice: all syllables with their phonemes, and a 1 for the
    stressed syllable.
    """
    if re.search("j|g[eiéí]", word):
        raise ValueError('%s: the voice has no sound for "j"' % word)
    parts = syllables(word)
    accent = [i for i, s in enumerate(parts) if re.search("[áéíóú]", s[1])]
    stress = accent[0] if accent else max(0, len(parts) - (2 if re.search("[aeiouns]$", word) else 1))
    if word in WEAK:
        stress = -1
    return " ".join("((%s) %d)" % (phones(*s, i == stress), i == stress) for i, s in enumerate(parts))
