"""The notes of the theme, a light bossa in G."""
from signals import NOTES

# "D5 3" is a D for three eighths, "- 2" a rest; a bar has eight.

TUNE_A = """D5 3  B4 2  D5 2  E5 5        D5 2  B4 2      C5 3  A4 2  C5 2  D5 5        C5 2  A4 2
            F#5 3 D5 2  F#5 2 G5 3  F5 2  E5 2  D5 2      C5 2  E5 2  Eb5 3 """
TO_REPEAT = "D5 6  B4 1  C5 1  C#5 1"
TO_REST = "B4 7  - 2"
TO_BRIDGE = "D5 1  G5 6  - 2"

THIRDS_A = """B4 3  G4 2  B4 2  C5 1  B4 4  B4 2  G4 2      A4 3  F#4 2 A4 2  B4 5        A4 2  F#4 2
              D5 3  B4 2  D5 2  E5 3  D5 2  B4 2  B4 2      A4 2  C5 2  C5 3 """

TUNE_B = """F5 6  G5 2    A5 3  G5 1  F5 2  D5 2    Eb5 6 F5 2    G5 3  F5 1  Eb5 2 C5 2
            D5 6  F5 2    G5 3  F5 1  D5 2  Bb4 2   C5 3  E5 3  G5 2      F#5 5  Eb5 3"""

ANSWERS_B = """- 4  D5 1 C5 1 A4 2     - 8     - 4  Bb4 1 D5 1 G4 2    - 8
               - 4  A4 1 C5 1 D5 2     - 8     - 8              - 4  A4 1 C5 1 F#4 2"""

SOLO_A = """- 1   D5 1  G5 1  F#5 1 D5 2  B4 1  D5 1        E5 2  G5 1  F#5 2 D5 1  B4 1  A4 1
            - 1   C5 1  E5 1  G5 1  B5 2  A5 1  G5 1        F#5 2 E5 1  C5 1  B4 2  - 2
            D5 1  F#5 1 A5 3  F#5 1 A5 1  B5 1              G#5 2 F5 1  E5 1  D5 1  F5 1  E5 1  D5 1
            C5 1  E5 1  G5 2  Eb5 1 G5 1  A5 2              B5 3  A5 1  G5 2  - 2"""

TUNE_B2 = """F5 5  Eb5 1 F5 1 G5 1    A5 3  G5 1  F5 1 D5 3    Eb5 5 D5 1 Eb5 1 F5 1   G5 3  F5 1  Eb5 1 C5 3
             D5 5  C5 1  D5 1 F5 1    G5 3  A5 1  G5 1 D5 1 Bb4 2  C5 2 E5 2 G5 2 B5 2   A5 3  F#5 2 Eb5 3"""

# A chord: its bass, the fifth (or what stands for it) and what the guitar and the electric piano hold.
CHORDS = {
    "Gmaj9": ("G2", "D3", "B3 D4 F#4 A4"), "G69": ("G2", "D3", "B3 E4 A4 D5"), "Em9": ("E2", "B2", "G3 B3 D4 F#4"),
    "Am9": ("A2", "E2", "G3 B3 C4 E4"), "D13": ("D2", "A2", "C4 E4 F#4 B4"), "D9s": ("D2", "A2", "C4 E4 G4 A4"),
    "Bm7": ("B2", "F#2", "A3 D4 E4 F#4"), "E7b9": ("E2", "B2", "G#3 D4 F4 B4"), "Cm6": ("C3", "G2", "A3 C4 Eb4 G4"),
    "Bbmaj9": ("Bb2", "F2", "A3 C4 D4 F4"), "Gm9": ("G2", "D3", "Bb3 D4 F4 A4"), "Cm9": ("C3", "G2", "Bb3 D4 Eb4 G4"),
    "F13": ("F2", "C3", "A3 D4 Eb4 G4"), "Ebmaj9": ("Eb2", "Bb2", "G3 Bb3 D4 F4"),
    "D7b9": ("D2", "A2", "C4 Eb4 F#4 A4"),
}
VAMP = "Gmaj9 8  Am9 4  D13 4  Gmaj9 8  Am9 4  D9s 4"
WAY_A = "Gmaj9 8  Em9 8  Am9 8  D13 8  Bm7 8  E7b9 8  Am9 4  Cm6 4 "
WAY_B = "Bbmaj9 8  Gm9 8  Cm9 8  F13 8  Bbmaj9 8  Ebmaj9 8  Am9 8  D7b9 8"


FOOT, RIM, BRUSH, CYMBAL = 36, 37, 38, 49


def key(name):
    return NOTES[name[:-1]] + 12 * int(name[-1]) + 12


def read(text, start=0.0):
    """"D5 3  - 2" -> [(start in eighths, length, "D5")]"""
    out, words = [], text.split()
    for name, length in zip(words[::2], words[1::2]):
        if name != "-":
            out.append((start, float(length), name))
        start += float(length)
    return out
