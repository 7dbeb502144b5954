#!/usr/bin/python3
"""Generates the narration of all titles: one file for each text, one file for each word, and the time at
which each word begins.

    voice.py [TEXT...]    generates all texts, or only the texts with the given names

Needs festival with the voices festvox-us-slt-hts and festvox-ca-ona-hts, sox, lame and numpy.
"""
import json
import math
import os
import re
import subprocess
import sys
import tempfile
import wave

import numpy

from sound import spanish, story

HERE = os.path.dirname(os.path.abspath(__file__))
TITLES = os.path.join(HERE, "..", "titles")
TIMES = os.path.join(HERE, "sound", "times.json")
# Sound effects that make the voice sound warm: more low frequencies, less hiss, and a small room.
WARM = "highpass 70 bass +3 180 treble -2 5500 equalizer 2800 1q +1.5".split()
ROOM = "reverb 18 60 35 100 0 -3".split()
SMALL = "pitch 420".split()  # a higher voice for the star
LOUD = -16.5
SETTINGS = {
    story.EN: ("voice_cmu_us_slt_arctic_hts", (("-r", 0.82), ("-fm", 0.6))),
    story.ES: ("voice_upc_ca_ona_hts", (("-r", 0.84), ("-fm", 0.0))),
}
# Makes the English voice pause after every sentence, and corrects how it pronounces three words.
ENGLISH_RULES = """
(set! phr_break_params
      (cons (list 'phrase_type_tree (list '(name in ("." "!" "?" ";")) '((BB)) english_phrase_type_tree))
            phr_break_params))
(lex.add.entry '("a" nil (((ax) 0))))
(lex.add.entry '("fina" nil (((f iy) 1) ((n ax) 0))))
(lex.add.entry '("presents" nil (((p r eh) 1) ((z ax n t s) 0))))
"""


def invented_word(number):
    """Returns an invented word. The voice pronounces it as the lexicon entry says, and applies no other
    rules.
    """
    word = "za"
    for _ in range(3):
        number, digit = divmod(number, 20)
        word += "bdfglmnprt"[digit % 10] + "ao"[digit // 10]
    return word


def script(language, jobs, folder):
    """Returns the script for festival. Each job consists of a name and a list of words with their punctuation
    marks.
    """
    voice, parameters = SETTINGS[language]
    lines = [
        "(%s)" % voice,
        "(set! hts_engine_params (append hts_engine_params (list %s)))"
        % " ".join('(list "%s" %g)' % p for p in parameters),
        ENGLISH_RULES if language == story.EN else "",
    ]
    numbers = {}
    for name, words in jobs:
        said = []
        for word, following in zip(words, [*words[1:], ""]):
            if language == story.ES:
                bare = story.plain(word)
                if bare not in numbers:
                    numbers[bare] = invented_word(len(numbers))
                    lines.append('(lex.add.entry \'("%s" nil (%s)))' % (numbers[bare], spanish.lexicon(bare)))
                end = re.search(r"[.,!?]*$", word).group() or ("," if following.startswith("—") else "")
                said.append(numbers[bare] + ("." if "." in end or "!" in end or "?" in end else end[:1]))
            else:
                # The voice takes "Pip." for an abbreviation, and pauses three times at "...". It pauses once
                # at ";".
                word = word.replace("...", ";").replace("Pip.", "Pip;")
                said.append(re.sub("[“”]", "", word).replace("’", "'"))
        lines.append('(set! u (utt.synth (Utterance Text "%s")))' % " ".join(said))
        lines.append('(utt.save.wave u "%s/%s.wav" \'riff)' % (folder, name))
        lines.append('(format t "%s")' % name)
        lines.append(
            "(mapcar (lambda (w) (if (not (item.parent w))"
            ' (format t " %f" (item.feat w "R:Token.daughter1.word_start"))))'
            " (utt.relation.items u 'Token))"
        )
        lines.append('(format t "\\n")')
    return "\n".join(lines)


def speak(language, jobs, folder):
    """Generates the sound files of the jobs. Returns the times at which the words begin."""
    path = os.path.join(folder, "say.scm")
    with open(path, "w", encoding="latin-1") as file:
        file.write(script(language, jobs, folder))
    out = subprocess.run(["festival", "-b", path], stdout=subprocess.PIPE, check=True, text=True).stdout
    starts = {}
    for line in out.splitlines():
        name, *numbers = line.split()
        starts[name] = [float(n) for n in numbers]
    return starts


def loudness(path):
    """Returns the average volume of the voice in decibels, without the pauses."""
    with wave.open(path) as file:
        sound = numpy.frombuffer(file.readframes(file.getnframes()), "<i2") / 32768
    part = file.getframerate() // 20
    level = numpy.sqrt((sound[: len(sound) // part * part].reshape(-1, part) ** 2).mean(1))
    return 20 * math.log10(numpy.sqrt((level[level > level.max() / 10] ** 2).mean()))


def save_speech(source, target, effects, pad=0.3, begin=0.0, loud=LOUD):
    """Creates the final sound file. All files get the same volume."""
    with tempfile.NamedTemporaryFile(suffix=".wav") as ready:
        subprocess.run(
            [
                "sox",
                "-R",
                "-D",
                "-G",
                source,
                "-r",
                "32000",
                "-c",
                "1",
                ready.name,
                "trim",
                "%g" % begin,
                *effects,
                "gain",
                "-n",
                "-2",
                "pad",
                "0",
                str(pad),
            ],
            check=True,
        )
        # The peaks are at -2 dB, so the volume can be increased by at most 1 dB. Otherwise the sound would be
        # distorted.
        louder = min(1, loud - loudness(ready.name))
        subprocess.run(
            [
                "lame",
                "--quiet",
                "-m",
                "m",
                "-b",
                "56",
                "-q",
                "2",
                "--scale",
                "%.3f" % 10 ** (louder / 20),
                ready.name,
                target,
            ],
            check=True,
        )


def speak_single_words(language, texts, place, folder, only_new):
    """Generates a sound file for each word that the reader can touch. Deletes the files of words that no text
    contains any more.
    """
    words = {
        word
        for text in texts.values()
        for word in map(story.plain, story.narrated_words(text[language]))
        if word not in story.EFFECT_WORDS
    }
    there = {name[:-4] for name in os.listdir(place) if name.endswith(".mp3")}
    for word in there - words:
        os.remove(os.path.join(place, word + ".mp3"))
    files = {"w%d" % i: word for i, word in enumerate(sorted(words - there if only_new else words))}
    if not files:
        return
    speak(language, [(key, [word + "."]) for key, word in files.items()], folder)
    for key, word in files.items():
        save_speech(
            os.path.join(folder, key + ".wav"),
            os.path.join(place, word + ".mp3"),
            WARM + "silence 1 0.02 0.3% reverse silence 1 0.02 0.3% reverse".split(),
            0.05,
        )


def main(wanted):
    times = json.load(open(TIMES)) if os.path.exists(TIMES) else {}
    with tempfile.TemporaryDirectory() as folder:
        for book, texts in story.BOOKS.items():
            place = os.path.join(TITLES, book, "sounds")
            for language in (story.EN, story.ES):
                short = language[:2].lower()
                os.makedirs(os.path.join(place, "words_" + short), exist_ok=True)
                jobs, last = [], {}
                for name, text in texts.items():
                    if wanted and name not in wanted:
                        continue
                    words = story.narrated_words(text[language])
                    last[name] = len(words) > 1 and story.plain(words[-1]) in story.EFFECT_WORDS
                    jobs.append((name, words[:-1] if last[name] else words))
                if not jobs:
                    continue
                starts = speak(language, jobs, folder)
                for name, words in jobs:
                    raw = os.path.join(folder, name + ".wav")
                    if len(starts[name]) != len(words):
                        raise SystemExit(
                            "%s, %s: the text has %d words, but the voice returned %d times"
                            % (name, language, len(words), len(starts[name]))
                        )
                    if last[name]:
                        length = float(
                            subprocess.run(
                                ["soxi", "-D", raw], stdout=subprocess.PIPE, check=True, text=True
                            ).stdout
                        )
                        starts[name].append(length + 0.25)
                    # Cut off the silence at the beginning, so that the first word begins after 0.2 seconds.
                    begin = max(0.0, starts[name][0] - 0.2)
                    # The voice of the star is louder, because the program plays it as a sound effect, and
                    # effects are quieter than narrations.
                    own = name in story.STAR_SAYS
                    save_speech(
                        raw,
                        os.path.join(place, "%s_%s.mp3" % (name, short)),
                        (SMALL if own else []) + WARM + ROOM,
                        begin=begin,
                        loud=LOUD + 5 * own,
                    )
                    times["%s/%s/%s" % (book, name, language)] = [round(t - begin, 2) for t in starts[name]]
                speak_single_words(
                    language, texts, os.path.join(place, "words_" + short), folder, bool(wanted)
                )
    with open(TIMES, "w") as file:
        json.dump(times, file, indent=0, sort_keys=True)


if __name__ == "__main__":
    main(sys.argv[1:])
