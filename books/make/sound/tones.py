"""Generates the instruments, the sound effects and the music. Each sound is an array of samples between -1
and 1.
"""
import numpy as np

RATE = 44100


def seconds(n):
    return np.arange(int(n * RATE)) / RATE


def fade(sound, begin=0.004, end=0.02):
    sound = sound.copy()
    a, b = int(begin * RATE), int(end * RATE)
    if a:
        sound[:a] *= np.linspace(0, 1, a)
    if b:
        sound[-b:] *= np.linspace(1, 0, b)
    return sound


def hertz(note):
    """Returns the frequency of a note. The note 69 has 440 Hz."""
    return 440 * 2 ** ((note - 69) / 12)


def glide(start, end, t, bend=1.0):
    """Returns the phase of a tone whose frequency changes from `start` to `end`."""
    f = start * (end / start) ** ((t / t[-1]) ** bend)
    return 2 * np.pi * np.cumsum(f) / RATE


def music_box(note, length=1.6, touch=0.5):
    t = seconds(length)
    f = hertz(note)
    tone = sum(
        a * np.sin(2 * np.pi * f * k * t) * np.exp(-t * d)
        for k, a, d in ((1, 1, 2.6), (2.005, 0.28, 4.5), (4.07, 0.16, 9), (6.3, 0.06, 16))
    )
    return fade(touch * tone / 1.4, 0.002, 0.05)


def marimba(note, length=0.7, touch=0.5):
    t = seconds(length)
    f = hertz(note)
    tone = np.sin(2 * np.pi * f * t) * np.exp(-t * 6.5) + 0.22 * np.sin(2 * np.pi * f * 3.93 * t) * np.exp(
        -t * 22
    )
    return fade(touch * tone, 0.003, 0.05)


def breath(note, length, touch=0.2):
    """An instrument with a soft, long tone."""
    t = seconds(length)
    f = hertz(note)
    tone = sum(
        a * np.sin(2 * np.pi * f * k * t + 0.3 * np.sin(2 * np.pi * 0.35 * t + k))
        for k, a in ((0.997, 1), (1.003, 1), (2.0, 0.25), (3.0, 0.06))
    )
    up = np.clip(t / (length * 0.35), 0, 1) * np.clip((length - t) / (length * 0.45), 0, 1)
    return touch * tone / 2 * np.sin(up * np.pi / 2) ** 2


def pluck(note, length=1.1, touch=0.4):
    """A plucked string for the bass."""
    t = seconds(length)
    f = hertz(note)
    tone = sum(np.sin(2 * np.pi * f * k * t) * np.exp(-t * (2.2 + 2.4 * k)) / k**1.5 for k in range(1, 7))
    return fade(touch * tone / 1.6, 0.006, 0.08)


def room(sound, amount=0.2, length=1.2, seed=3):
    """Adds the echo of a small room. The result is longer than the sound."""
    noise = np.random.default_rng(seed).standard_normal(int(length * RATE)) * np.exp(
        -seconds(length) * 5.5 / length
    )
    noise = np.convolve(noise, np.ones(12) / 12, "same")
    noise /= np.sqrt(np.sum(noise**2))
    n = len(sound) + len(noise) - 1
    size = 1 << (n - 1).bit_length()
    wet = np.fft.irfft(np.fft.rfft(sound, size) * np.fft.rfft(noise, size), size)[:n]
    wet[: len(sound)] += sound / amount
    return wet * amount


def level(sound, peak=0.7):
    return sound * (peak / np.max(np.abs(sound)))


def voice(pitches, length, formants=((700, 90), (1150, 110), (2700, 200)), buzz=0.9, seed=1):
    """Imitates a voice. `pitches` are the frequencies, and `formants` decide which vowel the voice sings."""
    t = seconds(length)
    f = np.interp(np.linspace(0, 1, len(t)), np.linspace(0, 1, len(pitches)), pitches)
    phase = 2 * np.pi * np.cumsum(f) / RATE
    source = sum(np.sin(k * phase) * (f * k < 9000) / k**buzz for k in range(1, 26))
    source += np.random.default_rng(seed).standard_normal(len(t)) * 0.12
    spectrum = np.fft.rfft(source)
    hz = np.fft.rfftfreq(len(source), 1 / RATE)
    shape = sum(1 / (1 + ((hz - c) / w) ** 2) / (1 + i * 0.8) for i, (c, w) in enumerate(formants)) + 0.02
    return np.fft.irfft(spectrum * shape, len(source))


A, O, U, I = (
    ((820, 130), (1300, 150), (2900, 250)),
    ((520, 90), (950, 110), (2700, 200)),
    ((360, 70), (800, 90), (2500, 200)),
    ((330, 70), (2500, 200), (3300, 250)),
)


# ---- Sound effects


def hic(pitch=380):
    """The hiccup of the Moon."""
    air = np.random.default_rng(2).standard_normal(int(0.035 * RATE)) * 0.1
    jump = voice([pitch, pitch * 1.25, pitch * 2.1], 0.13, A)
    t = seconds(0.13)
    jump = jump / np.max(np.abs(jump)) * np.minimum(1, t / 0.012) * np.minimum(1, (0.13 - t) / 0.006)
    drop = np.sin(glide(pitch * 1.5, pitch * 0.8, seconds(0.07))) * np.linspace(0.25, 0, int(0.07 * RATE))
    return room(np.concatenate([fade(air, 0.02, 0.002), jump, np.zeros(int(0.012 * RATE)), drop]), 0.16, 0.5)


def giggle(pitch=430, count=6):
    parts = []
    for i in range(count):
        p = pitch * (1.12 - 0.05 * i + 0.05 * (i % 2))
        ha = voice([p * 1.12, p, p * 0.93], 0.11, A if i % 3 else I, seed=i)
        t = seconds(0.11)
        parts += [
            ha / np.max(np.abs(ha)) * np.sin(np.pi * np.clip(t / 0.11, 0, 1)) ** 0.7 * (1 - 0.07 * i),
            np.zeros(int(0.05 * RATE)),
        ]
    return room(np.concatenate(parts), 0.16, 0.6)


def tiny_boo():
    t = seconds(0.34)
    boo = voice([520, 600, 560, 480], 0.34, U)
    return room(
        boo / np.max(np.abs(boo)) * np.minimum(1, t / 0.03) * np.clip((0.34 - t) / 0.15, 0, 1) * 0.8,
        0.16,
        0.6,
    )


def falling_star():
    out = np.zeros(int(1.5 * RATE))
    for i, note in enumerate((96, 93, 91, 88, 84, 81)):
        ring = music_box(note, 0.8, 0.4)
        at = int(i * 0.07 * RATE)
        out[at : at + len(ring)] += ring[: len(out) - at]
    return room(out, 0.2, 0.9)


def rising_star(step):
    """The sound of a star that flies home. The five stars together play a melody."""
    out = np.zeros(int(1.8 * RATE))
    for i, plus in enumerate((0, 7, 12)):
        ring = music_box((72, 74, 76, 79, 81)[step] + plus, 1.2, 0.5 - 0.12 * i)
        at = int(i * 0.09 * RATE)
        out[at : at + len(ring)] += ring
    return room(out, 0.2, 0.9)


def bounce():
    t = seconds(0.3)
    return fade(np.sin(glide(220, 420, t, 0.6)) * np.exp(-t * 11))


def pop():
    t = seconds(0.12)
    return fade(np.sin(glide(420, 900, t, 0.5)) * np.exp(-t * 34), 0.002, 0.01)


def croak():
    t = seconds(0.32)
    c = voice([150, 190, 140], 0.32, O) * (0.55 + 0.45 * np.sign(np.sin(2 * np.pi * 38 * t)))
    return fade(np.convolve(c, np.ones(20) / 20, "same"), 0.01, 0.05)


def chirp():
    out = []
    for a, b in ((2300, 3300), (2600, 3700), (3100, 2500)):
        t = seconds(0.075)
        out += [np.sin(glide(a, b, t)) * np.sin(np.pi * t / 0.075), np.zeros(int(0.035 * RATE))]
    return room(np.concatenate(out), 0.16, 0.4)


def squeak():
    t = seconds(0.15)
    return fade(
        (np.sin(glide(1300, 2100, t, 0.5)) + 0.3 * np.sin(2 * glide(1300, 2100, t, 0.5)))
        * np.sin(np.pi * t / 0.15)
    )


def slurp():
    """The Moon drinks the pond."""
    rng = np.random.default_rng(5)
    out = np.zeros(int(1.5 * RATE))
    at = 0.0
    while at < 1.3:
        t = seconds(rng.uniform(0.03, 0.06))
        f = 260 + 420 * at + rng.uniform(-60, 60)
        drop = np.sin(glide(f, f * 1.7, t)) * np.sin(np.pi * t / t[-1]) * 0.8
        i = int(at * RATE)
        out[i : i + len(drop)] += drop
        at += rng.uniform(0.03, 0.06)
    return room(out, 0.14, 0.4)


def leaves():
    n = np.random.default_rng(8).standard_normal(int(0.5 * RATE))
    n = n - np.convolve(n, np.ones(9) / 9, "same")
    t = seconds(0.5)
    return fade(n * (np.exp(-(((t - 0.13) / 0.06) ** 2)) + 0.7 * np.exp(-(((t - 0.3) / 0.07) ** 2))))


def gasp():
    t = seconds(0.7)
    n = np.random.default_rng(4).standard_normal(len(t))
    spectrum, hz = np.fft.rfft(n), np.fft.rfftfreq(len(n), 1 / RATE)
    return fade(
        np.fft.irfft(spectrum * (1 / (1 + ((hz - 1500) / 500) ** 2)), len(n))
        * (t / 0.7) ** 1.6
        * np.clip((0.7 - t) / 0.04, 0, 1)
    )


EFFECTS = dict(
    hic=hic(),
    hic_small=hic(560),
    giggle=giggle(),
    boo=tiny_boo(),
    fall=falling_star(),
    bounce=bounce(),
    pop=pop(),
    frog=croak(),
    bird=chirp(),
    mouse=squeak(),
    slurp=slurp(),
    leaves=leaves(),
    gasp=gasp(),
    **{"star%d" % (i + 1): rising_star(i) for i in range(5)}
)


# ---- Sound effects of the games


def cheer():
    """The sound after a won game: a few quick notes and a chord."""
    out = np.zeros(int(2.4 * RATE))
    for at, note, touch in (
        (0, 72, 0.4),
        (0.1, 76, 0.4),
        (0.2, 79, 0.4),
        (0.32, 84, 0.5),
        (0.32, 76, 0.3),
        (0.32, 88, 0.24),
    ):
        ring = music_box(note, 1.9, touch)
        i = int(at * RATE)
        out[i : i + len(ring)] += ring[: len(out) - i]
    return room(out, 0.22, 1.1)


def frog_note(note):
    """A note that is sung by a frog."""
    t = seconds(0.55)
    f = hertz(note)
    sung = voice([f * 0.94, f, f, f * 0.99], 0.55, O, 1.1) * (0.8 + 0.2 * np.sin(2 * np.pi * 26 * t))
    return room(
        sung / np.max(np.abs(sung)) * np.minimum(1, t / 0.03) * np.clip((0.55 - t) / 0.2, 0, 1) * 0.8,
        0.16,
        0.6,
    )


def munch():
    """The sound of two bites."""
    out = []
    for i, f in enumerate((1500, 1200)):
        t = seconds(0.09)
        crisp = np.random.default_rng(20 + i).standard_normal(len(t))
        out += [
            (np.convolve(crisp, np.ones(5) / 5, "same") * 0.8 + 0.3 * np.sin(glide(f / 4, f / 7, t)))
            * np.exp(-t * 36),
            np.zeros(int(0.07 * RATE)),
        ]
    return room(np.concatenate(out), 0.12, 0.3)


def splash():
    """The sound of an apple that falls into the pond."""
    t = seconds(0.5)
    n = np.random.default_rng(11).standard_normal(len(t))
    spray = np.convolve(n, np.ones(6) / 6, "same") * np.exp(-t * 13)
    drop = np.zeros(len(t))
    for at, f in ((0.05, 320), (0.14, 460), (0.22, 610)):
        d = seconds(0.09)
        i = int(at * RATE)
        drop[i : i + len(d)] += np.sin(glide(f, f * 1.8, d)) * np.sin(np.pi * d / 0.09)
    return room(fade(0.7 * spray + 0.8 * drop), 0.18, 0.5)


def tumble():
    """The sound of an apple that falls through a hollow tree trunk."""
    out = np.zeros(int(0.8 * RATE))
    for i, note in enumerate((72, 69, 65, 62, 57)):
        knock = marimba(note, 0.3, 0.5)
        at = int(i * 0.09 * RATE)
        out[at : at + len(knock)] += knock
    return room(out, 0.25, 0.7)


def clack(up):
    """The sound of a wooden lever."""
    a, b = marimba(64 if up else 52, 0.25, 0.8), marimba(71 if up else 45, 0.4, 0.7)
    out = np.zeros(int(0.5 * RATE))
    out[: len(a)] += a
    i = int(0.07 * RATE)
    out[i : i + len(b)] += b
    return out


GAMES = dict(
    cheer=cheer(),
    munch=munch(),
    splash=splash(),
    tumble=tumble(),
    lever_up=clack(True),
    lever_down=clack(False),
    **{"sing%d" % (i + 1): frog_note(note) for i, note in enumerate((57, 61, 64, 69))},
    **{"ring%d" % (i + 1): room(music_box(note), 0.2, 0.9) for i, note in enumerate((72, 74, 76, 77, 79, 81))}
)


# ---- Music


def play(beats, tempo, voices):
    """Converts notes into a sound that can be repeated without a gap. The echo at the end is added to the
    beginning.
    """
    beat = 60 / tempo
    length = int(beats * beat * RATE)
    out = np.zeros(length * 3)
    for instrument, notes in voices:
        for at, note, size, touch in notes:
            sound = instrument(note, size * beat, touch)
            i = int(at * beat * RATE)
            out[i : i + len(sound)] += sound
    dry = out.copy()
    wet = room(dry, 0.25, 1.8)[: len(out)]
    return wet[:length] + wet[length : 2 * length] + wet[2 * length : 3 * length]


def melody(text, start=0, octave=0, size=3.2, touch=0.42):
    """Returns the notes of a melody. The text contains a note number for each note, or "-" for a pause,
    followed by ":" and the length in beats.
    """
    notes, at = [], start
    for word in text.split():
        key, _, beats = word.partition(":")
        if key != "-":
            notes.append((at, int(key) + octave, size, touch))
        at += float(beats or 1)
    return notes


def lullaby():
    """A quiet lullaby in F major, with three beats in each bar."""
    tune = (
        "72:2 77:1 76:2 74:1 72:2 69:1 70:3 70:2 74:1 72:2 70:1 69:2 67:1 65:3 "
        "72:2 77:1 79:2 77:1 76:2 74:1 72:3 70:1 72:1 74:1 72:2 67:1 69:3 65:3"
    )
    f, c, b_flat, g = (53, 60, 65, 69), (48, 58, 64, 67), (46, 62, 65, 70), (43, 62, 67, 70)
    chords = (f, c, f, b_flat, g, c, f, f, f, c, (45, 60, 64, 69), f, b_flat, c, (50, 57, 65, 69), f)
    pads, bass, harp = [], [], []
    for bar, chord in enumerate(chords):
        pads += [(bar * 3, n, 3.7, 0.05) for n in chord[1:]]
        bass.append((bar * 3, chord[0], 3, 0.26))
        harp += [(bar * 3 + 1, chord[1], 2, 0.12), (bar * 3 + 2, chord[2], 2, 0.1)]
    return play(48, 92, ((music_box, melody(tune)), (breath, pads), (pluck, bass), (pluck, harp)))


def tiptoe():
    """Music for walking through the dark, in D minor."""
    tune = (
        "74:.5 -:.5 77:.5 -:.5 76:.5 74:.5 73:.5 -:.5 74:.5 -:.5 69:.5 -:.5 70:.5 -:1.5 "
        "74:.5 -:.5 77:.5 -:.5 79:.5 77:.5 76:.5 -:.5 77:.5 -:.5 81:.5 -:.5 79:.5 -:1.5 "
        "82:.5 -:.5 79:.5 -:.5 81:.5 79:.5 77:.5 -:.5 76:.5 -:.5 77:.5 -:.5 74:.5 -:1.5 "
        "70:.5 72:.5 74:.5 -:.5 73:.5 -:.5 69:.5 -:.5 74:.5 -:.5 69:.5 -:.5 62:.5 -:1.5"
    )
    d, b_flat, f, g = (50, 62, 65, 69), (46, 62, 65, 70), (41, 60, 65, 69), (43, 62, 67, 70)
    bass, pads = [], []
    for bar, (root, *chord) in enumerate((d, b_flat, d, f, g, d, b_flat, d)):
        bass += [
            (bar * 4, root, 1.2, 0.34),
            (bar * 4 + 1, root + 7, 0.8, 0.18),
            (bar * 4 + 2, root, 1.2, 0.3),
            (bar * 4 + 3, root + 7, 0.8, 0.18),
        ]
        pads += [(bar * 4, n, 4.6, 0.035) for n in chord]
    return play(
        32,
        104,
        (
            (marimba, melody(tune, size=1.4, touch=0.4)),
            (pluck, bass),
            (breath, pads),
            (music_box, [(15, 86, 2, 0.14), (15.5, 89, 2, 0.12), (31, 86, 2, 0.14), (31.5, 93, 2, 0.1)]),
        ),
    )


def starlight():
    """Calm music in F major for the starry sky."""
    chords = (
        (53, 60, 69, 72),
        (46, 65, 70, 74),
        (50, 57, 69, 77),
        (48, 60, 67, 76),
        (53, 60, 69, 72),
        (46, 65, 70, 77),
        (48, 60, 70, 76),
        (53, 60, 69, 72),
    )
    pads, bells, bass = [], [], []
    for bar, chord in enumerate(chords):
        pads += [(bar * 4, n, 5.2, 0.055) for n in chord[1:]]
        bass.append((bar * 4, chord[0], 4, 0.2))
        for i, k in enumerate((1, 2, 3, 2, 3, 1, 2, 3)):
            bells.append((bar * 4 + i * 0.5, chord[k] + 12, 3, 0.2 if i % 4 == 0 else 0.11))
    return play(
        32,
        84,
        (
            (music_box, bells),
            (breath, pads),
            (pluck, bass),
            (music_box, melody("84:4 86:4 89:3 88:1 84:4 81:4 82:3 81:1 79:4 77:4", size=4, touch=0.26)),
        ),
    )


TUNES = dict(lullaby=lullaby, tiptoe=tiptoe, starlight=starlight)
