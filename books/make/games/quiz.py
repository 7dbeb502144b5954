"""Olga asks three questions. The answers are the faces of animals and of the Moon."""
from furniture import *
from page import *

PLACE = 23
STAR = 610, 430
BACKGROUND = "library"
QUESTIONS = {
    "quiz_hiccups": "moon frog bird",
    "quiz_head": "snail bat mouse",
    "quiz_house": "frog mouse snail",
}
RIGHT = {"quiz_hiccups": "moon", "quiz_head": "bat", "quiz_house": "snail"}
FACES = "bat bird frog moon mouse snail".split()
PICTURES = ["face_" + face + end for face in FACES for end in ("", "_yes", "_no")] + ["olga", "words_bubble"]
SOUNDS = "giggle mouse star3".split()


def face(p, who, look=""):
    """Draws a face. `look` is "" before the answer, "_yes" for a right answer and "_no" for a wrong
    answer.
    """
    if look == "_yes":
        p.glow(0, 0, 104, MOON, 0.9)
    p.fill(oval(0, 8, 76), NIGHT, 0.4, blur=4)
    p.form(
        oval(0, 0, 76),
        {"": mix(LILAC, CREAM, 0.5), "_yes": MINT, "_no": mix(LILAC, DUSK, 0.5)}[look],
        soft=8,
        lift=(-5, -7),
    )
    mood = {"": "open", "_yes": "happy", "_no": "closed"}[look]
    p.push("translate(0 2) scale(%g)" % (0.46 if who == "moon" else 1.05))
    if who == "moon":
        moon(p, mood=mood, mouth="laugh" if look == "_yes" else "smile", cap=False, halo=False)
    else:
        dict(bat=bat, bird=bird, frog=frog, mouse=mouse, snail=snail)[who](p, mood=mood)
    p.pop()


for who in FACES:
    for end in ("", "_yes", "_no"):
        figure("face_" + who + end, 210, 210, who=who, look=end)(face)


@figure("words_bubble", 640, 170)
def words_bubble(p):
    path = smooth(
        [
            (-296, -40),
            (-250, -62),
            (0, -68),
            (250, -62),
            (296, -40),
            (300, 0),
            (290, 36),
            (240, 54),
            (0, 58),
            (-210, 54),
            (-290, 80, 0),
            (-262, 46),
            (-298, 10),
        ],
        tension=0.5,
    )
    p.fill(path, INK, 0.5, blur=5, extra='transform="translate(0 5)"')
    p.form(path, mix(DUSK, NIGHT, 0.5), soft=8, lift=(-4, -6))


def icon(p):
    p.line("M-11 -10Q-11 -22 1 -22Q14 -22 14 -10Q14 -2 1 4V9", CREAM, 7)
    p.fill(oval(1, 20, 4.5), CREAM)


def question(book, name, language, text):
    """Returns a question, which is read aloud when it appears."""
    faces = QUESTIONS[name].split()
    short = " " + language[:2].lower()
    return record(
        "Quiz Question",
        name + short,
        {
            "Question": {**text, "Center Text": 0, "Position X": 608, "Position Y": 585, "Width": 470},
            "Right Answer Index": faces.index(RIGHT[name]),
            "Action On Right Marked Id": "olga is glad" + short,
            "Answers": [
                book.button(
                    "%s %s%s" % (name, who, short),
                    "face_" + who,
                    (420 + 190 * i, 380),
                    keys={
                        "Image Pressed": book.image_path("face_" + who),
                        "Correct Answer Image Path": book.image_path("face_%s_yes" % who),
                        "Wrong Answer Image Path": book.image_path("face_%s_no" % who),
                    },
                    kind="Answer",
                )
                for i, who in enumerate(faces)
            ],
        },
    )


def items(book):
    items_by_language = []
    for i, language in enumerate((story.EN, story.ES)):
        short = " " + language[:2].lower()
        items_by_language += [
            book.sprite(
                "bubble" + short,
                "words_bubble",
                (610, 580),
                depth=1,
                keys={"Language": language, "Visible": 0, "Active": 0},
                actions=[
                    action(
                        "Fade In",
                        "olga asks" + short,
                        {"Duration": 0.2, "Simultaneous Actions": "quiz is broken off;"},
                    ),
                    action(
                        "Fade Out",
                        "olga is done" + short,
                        {"Duration": 0.2, "Next Action In Sequence": "quiz won"},
                    ),
                ],
            ),
            book.sprite(
                "olga" + short,
                "olga",
                (170, 308),
                depth=1,
                keys={"Language": language},
                actions=[hop("olga is glad" + short, "giggle", height=22)],
            ),
            record(
                "Quiz",
                "quiz" + short,
                {
                    "Language": language,
                    "Depth": 2,
                    "Next Question Only When Correct Answer Marked": 1,
                    "Sound On Right Answer": "sounds/star3.wav",
                    "Sound On Wrong Answer": "sounds/mouse.wav",
                    "Action On Start Quiz": "olga asks" + short,
                    "Action On Finish Greater Than Min Id": "olga is done" + short,
                    # The start button is not at the position of an answer. Otherwise a double tap would start
                    # the quiz and select an answer.
                    "Start Quiz Button": book.button(
                        "ask me" + short, "ui_play", (512, 578), kind="Start Quiz Button"
                    ),
                    "Quiz Question Container": [
                        question(book, name, language, book.reading(name)[i]) for name in QUESTIONS
                    ],
                },
            ),
        ]
    return items_by_language
