"""The texts of the titles in English and Spanish. "\\n" begins a new line. The last word of a text can be a
sound effect instead of a spoken word.

The Spanish voice cannot pronounce "j", "ge" and "gi", so the Spanish texts must not contain them.
"""

EN, ES = "EN-US", "ES-MX"

HICCUPS = {
    "bed": {
        EN: "Pip the hedgehog was almost asleep. \\n Then came a noise. Hic!",
        ES: "Pip el erizo estaba casi dormido. \\n De pronto se oyó un ruido. ¡Hip!",
    },
    "stars": {
        EN: "It was the Moon. The Moon had hiccups! \\n With every hic, a star fell out of the sky.",
        ES: "Era la luna. ¡La luna tenía hipo! \\n Con cada hip, una estrella se caía del cielo.",
    },
    "hold": {
        EN: "“Hold your breath!” said Pip. \\n The Moon held on, and on, and on. Hic!",
        ES: "—¡Aguanta el aire! —gritó Pip. \\n La luna aguantó, y aguantó, y aguantó. ¡Hip!",
    },
    "drink": {
        EN: "“Drink some water!” said Pip. \\n The Moon drank the whole pond. Hic!",
        ES: "—¡Bebe un poco de agua! —gritó Pip. \\n La luna se bebió todo el estanque. ¡Hip!",
    },
    "head": {
        EN: "“Stand on your head!” said Pip. \\n But the Moon is round. Nobody could tell. \\n Hic!",
        ES: "—¡Ponte de cabeza! —gritó Pip. \\n Pero la luna es redonda. Nadie notó nada. \\n ¡Hip!",
    },
    "olga": {
        EN: "So Pip asked Olga the owl. \\n Olga had a big book with a cure for everything.",
        ES: "Así que Pip le preguntó a Olga la lechuza. \\n Olga tenía un gran libro con remedios para todo.",
    },
    "climb": {
        EN: "“The Moon needs a good fright,” said Olga. \\n So Pip climbed the tallest tree. \\n Up, up, up!",
        ES: "—La luna necesita un buen susto —explicó Olga. \\n Pip subió al árbol más alto. \\n ¡Arriba, arriba, arriba!",
    },
    "breath": {
        EN: "At the top, Pip took a very deep breath. \\n And then he said... boo.",
        ES: "En la punta, Pip tomó mucho, mucho aire. \\n Y entonces hizo... bu.",
    },
    "laugh": {
        EN: "It was the smallest boo in the world. \\n The Moon laughed and laughed. \\n And the hiccups were gone!",
        ES: "Fue el bu más pequeño del mundo. \\n La luna se rio y se rio. \\n ¡Y el hipo se fue!",
    },
    "home": {
        EN: "Now the stars had to go home. \\n Touch them, and help them back up.",
        ES: "Las estrellas tenían que volver a casa. \\n Tócalas y ayúdalas a subir.",
    },
    "night": {
        EN: "Good night, Moon. Good night, stars. \\n Good night, Pip... Hic!",
        ES: "Buenas noches, luna. Buenas noches, estrellas. \\n Buenas noches, Pip... ¡Hip!",
    },
}

GLASSES = {
    "lost": {EN: "Olga the owl could not find her glasses.", ES: "Olga la lechuza no encontraba sus lentes."},
    "search": {
        EN: "She looked in the teapot. She looked in the snail. \\n “Hey!” said the snail.",
        ES: "Miró en la tetera. Miró en el caracol. \\n —¡Oye! —protestó el caracol.",
    },
    "found": {
        EN: "“Olga,” said Pip, “they are on your head.”",
        ES: "—Olga —le susurró Pip—, los traes en la cabeza.",
    },
    "again": {
        EN: "“So they are!” said Olga. \\n “Now, who has seen my book?”",
        ES: "—¡Es verdad! —gritó Olga—. \\n Y ahora, ¿quién ha visto mi libro?",
    },
}

# The texts of the games. The name of a text is the name of the game's file.
PARTY = {
    "party": {
        EN: "It is the Moon’s birthday tonight! \\n Everybody is helping. Will you help too?",
        ES: "¡Esta noche es el cumpleaños de la luna! \\n Todos ayudan. ¿Nos ayudas tú también?",
    },
    "lamps": {
        EN: "It is so dark in the woods. \\n Wake up the lamps!",
        ES: "El bosque está muy oscuro. \\n ¡Despierta a los faroles!",
    },
    "apples": {
        EN: "The frogs are hungry. \\n Touch the apples, and see where they go!",
        ES: "Las ranas tienen hambre. \\n ¡Toca las manzanas y mira adónde van!",
    },
    "presents": {
        EN: "The presents are floating in the air! \\n Pull the lever, and down they come.",
        ES: "¡Los regalos flotan en el aire! \\n Mueve la palanca y caerán.",
    },
    "pearl": {
        EN: "Fina is bringing the Moon a pearl. \\n Big Carlo only wants to tickle her!",
        ES: "Fina le lleva una perla a la luna. \\n ¡Carlo el grandote solo quiere hacerle cosquillas!",
    },
    "candles": {
        EN: "The candles on the cake are not lit. \\n Catch the fireflies!",
        ES: "Las velas del pastel están apagadas. \\n ¡Atrapa las luciérnagas!",
    },
    "supper": {
        EN: "There are cookies for Carlo, too. \\n Help him eat them all!",
        ES: "También hay galletas para Carlo. \\n ¡Ayúdale a comérselas todas!",
    },
    "balloon": {
        EN: "The balloon has no colors yet. \\n Will you paint it for the Moon?",
        ES: "El globo no tiene colores. \\n ¿Lo pintas para la luna?",
    },
    "balloon_again": {
        EN: "What a beautiful balloon! \\n Would you like other colors?",
        ES: "¡Qué bonito globo! \\n ¿Quieres otros colores?",
    },
    "card": {
        EN: "The Moon loves pictures. \\n Make one for her!",
        ES: "A la luna le encantan los cuadros. \\n ¡Pinta uno para ella!",
    },
    "hide": {
        EN: "The friends are hiding in the dark. \\n Find them with the light!",
        ES: "Los amigos se esconden en la oscuridad. \\n ¡Búscalos con la luz!",
    },
    "twins": {
        EN: "Two pictures, but not quite the same! \\n Touch what is different.",
        ES: "¡Son dos cuadros casi iguales! \\n Toca lo que es distinto.",
    },
    "bakery": {
        EN: "The birthday cake looks so plain. \\n Put something nice on it!",
        ES: "El pastel no tiene nada encima. \\n ¡Ponle cosas ricas!",
    },
    "bakery_again": {
        EN: "The Moon ate the whole cake! \\n Will you make her another one?",
        ES: "¡La luna se comió todo el pastel! \\n ¿Le haces otro?",
    },
    "frogs": {
        EN: "The frogs have a song for the Moon. \\n Listen, and play it too!",
        ES: "Las ranas tienen una canción para la luna. \\n ¡Escucha, y tócala tú también!",
    },
    "bells": {
        EN: "These flowers can ring! \\n Touch the one that lights up.",
        ES: "¡Estas flores suenan! \\n Toca la que se enciende.",
    },
    "parcels": {
        EN: "So many presents! \\n Find two that are the same.",
        ES: "¡Cuántos regalos! \\n Busca dos que sean iguales.",
    },
    "snacks": {
        EN: "The guests are hungry. Who likes what? \\n Touch a guest, and then a snack.",
        ES: "Todos tienen hambre. ¿Quién come qué? \\n Toca a un invitado, y luego su comida.",
    },
    "gifts": {
        EN: "The Moon is round, and loves round things. \\n Which ones will you give her?",
        ES: "La luna es redonda, y le gusta lo redondo. \\n ¿Qué le vas a regalar?",
    },
    "constellation": {
        EN: "The stars have a present for the Moon. \\n Draw from star to star. What is it?",
        ES: "Las estrellas tienen un regalo para la luna. \\n Únelas con el dedo. ¿Qué será?",
    },
    "maze": {
        EN: "The snail is bringing berries to the party. \\n Show him the way with your finger!",
        ES: "El caracol lleva moras a la fiesta. \\n ¡Muéstrale el camino con el dedo!",
    },
    "jigsaw": {
        EN: "Whoosh! The wind took the picture apart. \\n Can you put it together?",
        ES: "¡Fiu! El viento rompió la foto. \\n ¿Puedes armarla otra vez?",
    },
    "slide": {
        EN: "Touch Olga’s window. Oops! \\n Push the pieces into the gap.",
        ES: "Toca la ventana de Olga. ¡Ups! \\n Mueve los cuadros hacia el hueco.",
    },
    "swap": {
        EN: "Touch the cake. Oops! \\n Touch two pieces, and they change places.",
        ES: "Toca el pastel. ¡Ups! \\n Si tocas dos pedazos, cambian de lugar.",
    },
    "present": {
        EN: "Make the stars shine like the ones above. \\n Then knock on the present!",
        ES: "Enciende las estrellas como las de arriba. \\n ¡Y luego toca el regalo!",
    },
    "carousel": {
        EN: "The merry-go-round stands still. \\n Push it with your finger!",
        ES: "El carrusel no se mueve. \\n ¡Dale vueltas con el dedo!",
    },
    "kitchen": {
        EN: "The table is still empty. Set it! \\n Open the drawers, and pull down the shelf.",
        ES: "La mesa está vacía. ¡Ayuda a ponerla! \\n Abre el mueble y desliza la repisa.",
    },
    "fireworks": {
        EN: "Now a surprise for the Moon! \\n Pull out the panel, and light the rockets.",
        ES: "¡Una sorpresa para la luna! \\n Saca el tablero y enciende los cohetes.",
    },
    "quiz": {
        EN: "Olga likes to ask questions. \\n Do you know the answers?",
        ES: "A Olga le gusta preguntar. \\n ¿Sabes las respuestas?",
    },
    "quiz_hiccups": {EN: "Who had the hiccups?", ES: "¿Quién tenía hipo?"},
    "quiz_head": {EN: "Who sleeps upside down?", ES: "¿Quién duerme de cabeza?"},
    "quiz_house": {EN: "Who is always at home?", ES: "¿Quién está siempre en casa?"},
}

FILM = {
    "asleep": {
        EN: "All the stars are asleep. \\n But one star is wide awake!",
        ES: "Todas las estrellas duermen. \\n ¡Pero una está muy despierta!",
    },
    "friend": {
        EN: "Who will stay up with her? \\n Touch the frog, or the bird.",
        ES: "¿Quién se queda con ella? \\n Toca la rana, o el ave azul.",
    },
    "sun": {
        EN: "Here is the sun. But it is still asleep! \\n Tickle it.",
        ES: "Aquí está el sol. ¡Pero todavía duerme! \\n Hazle cosquillas.",
    },
    "seek": {
        EN: "So this is what the day looks like! \\n Four friends are hiding. Can you find them?",
        ES: "¡Así es el día! \\n Hay cuatro amigos escondidos. ¿Los ves?",
    },
    "photo": {
        EN: "What would you like to be? \\n Look out of the window, and smile!",
        ES: "¿Qué te gustaría ser? \\n ¡Asómate a la ventana y sonríe!",
    },
    "night": {
        EN: "Now the star is tired. \\n Tell her good night. She will hear it in her dreams.",
        ES: "Ahora la estrella tiene sueño. \\n Dile buenas noches, y te oirá en sueños.",
    },
    "answer": {EN: "Good night!", ES: "¡Buenas noches!"},
}

BOOKS = {"hiccups": HICCUPS, "glasses": GLASSES, "party": PARTY, "film": FILM}

# Texts that the star speaks. They get a higher voice.
STAR_SAYS = ["answer"]

# Words that are played as a sound effect instead of spoken words.
EFFECT_WORDS = "hic", "hip"


def narrated_words(text):
    """Returns the words of a text as the program counts them. A line break is not a word."""
    return [w for w in text.split(" ") if w and not w.startswith("\\")]


def plain(word):
    """Returns a word in lower case and without punctuation marks. This is the name of its sound file."""
    return "".join(c for c in word if c not in ",.!?¡¿:;“”—").replace("’", "'").lower()
