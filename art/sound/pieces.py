"""The menu theme, the cue before a match, a win and a loss. All four begin with the same figure."""
from desk import mix
from players import Band
from score import (ANSWERS_B, BRUSH, CHORDS, CYMBAL, FOOT, SOLO_A, THIRDS_A, TO_BRIDGE, TO_REPEAT, TO_REST, TUNE_A,
                   TUNE_B, TUNE_B2, VAMP, WAY_A, WAY_B, key)
from signals import RATE, at, whole_blocks

TEMPO = 116
TURN_LEAD = 4.0     # the theme jumps back to this second, when the last chord has died away


def menu():
    """Vamp, A A B A, then the vibraphone's own way through A, the bridge again and A with everybody: 60 bars."""
    turn, lead = whole_blocks(60 * 240 / TEMPO), at(TURN_LEAD)
    b = Band("menu", 60 * 240 * RATE / turn)

    def part_a(bar, home, drums, rim):
        b.comp(WAY_A + home, 8 * bar, 8, 0.46 + 0.1 * drums)
        b.walk(WAY_A + home, 8 * bar, 0.6)
        b.brushes(8 * bar, 8, drums, rim)

    def part_b(bar, tune, who, answers, loud):
        b.comp(WAY_B, 8 * bar, 8, 0.46, busy=0.6)
        b.walk(WAY_B, 8 * bar, 0.62)
        b.hold(WAY_B, 8 * bar, 0.58)
        b.brushes(8 * bar, 8, 0.6, 0.34)
        b.play("drums", 8 * bar, 8, CYMBAL, 0.16)               # a breath of cymbal opens the door
        b.sing(who, tune, 8 * bar, loud, grace=0.3 if who == "lead" else 0)
        b.sing(answers, ANSWERS_B, 8 * bar, loud * 0.72)

    b.comp(VAMP, 0, 4, 0.50)
    b.walk(VAMP, 0, 0.55)
    b.brushes(16, 2, 0.5)
    b.sing("vibes", "- 12  E5 1 G5 1 B5 2  - 12  A5 1 E5 1 - 2", 0, 0.55)
    b.sing("lead", "B4 1  C5 1  C#5 1", 29, 0.55)

    part_a(4, "Gmaj9 4  D13 4", 0.5, 0)
    b.sing("lead", TUNE_A + TO_REPEAT, 8 * 4, 0.62, grace=0.35)

    part_a(12, "G69 8", 0.58, 0.32)
    b.sing("lead", TUNE_A + TO_BRIDGE, 8 * 12, 0.68, grace=0.35)
    b.sing("vibes", "- 56  B4 4  A4 4", 8 * 12, 0.4)
    b.hold("Gmaj9 8  Em9 8  Am9 8  D13 8", 8 * 12, 0.48)

    part_b(20, TUNE_B, "vibes", "lead", 0.62)

    part_a(28, "G69 8", 0.56, 0.32)
    b.sing("lead", TUNE_A + TO_REST, 8 * 28, 0.66, grace=0.35)
    b.sing("vibes", "- 9  B4 1 F#5 1 G5 1  - 13  C5 1 E5 1 F#5 1", 8 * 28, 0.40)

    part_a(36, "Gmaj9 8", 0.56, 0.34)
    b.sing("vibes", SOLO_A, 8 * 36, 0.62, late=0.018)
    b.hold(WAY_A + "Gmaj9 8", 8 * 36, 0.5)

    part_b(44, TUNE_B2, "lead", "vibes", 0.70)

    part_a(52, "Gmaj9 4  D9s 4", 0.62, 0.36)
    b.sing("lead", TUNE_A + "D5 7  - 2", 8 * 52, 0.72, grace=0.35)
    b.sing("vibes", THIRDS_A + "B4 7  - 2", 8 * 52, 0.5, late=0.015)
    b.hold(WAY_A + "Gmaj9 4  D9s 4", 8 * 52, 0.5)

    return mix(b, (turn + lead + 4096) / RATE, turn), [lead, lead + turn]


def match_cue():
    """Eight seconds: hand claps and bass gather, the band lands on the home chord."""
    b = Band("match", 120)
    for bar, (chord, then, loud) in enumerate((("Em9", "Em9", 0.45), ("Cmaj9", "Cmaj9", 0.55), ("Am9", "D13", 0.66))):
        s = 8 * bar
        for k, part in ((0, 0), (3, 0), (4, 1 if chord == then else 0), (6, 1), (7, 0)):
            b.play("bass", s + k, 1.0 if k else 2.4, key(CHORDS[chord if k < 4 else then][part]), loud + 0.12)
        for k in (0, 3, 6):
            for n, name in enumerate(CHORDS[chord if k < 4 else then][2].split()):
                b.play("guitar", s + k + 0.03 * n, 1.2, key(name), loud + 0.1, loose=0.002)
        for k in (2, 3, 5, 6, 7) if bar else (2, 6):
            b.play("claps", s + k, 1, 0, (loud + 0.15) * (1 if k in (2, 6) else 0.6), loose=0.004)
        for k in range(8):
            b.play("shaker", s + k, 1, 0, loud * (0.9, 0.5)[k % 2])
            b.play("drums", s + k, 1, BRUSH, (0.15 + 0.05 * k) * (0.6 + 0.25 * bar))
    b.sing("lead", "- 3 B4 2 D5 2 E5 5 D5 2 B4 2   C5 2 E5 2 F#5 2 A5 2   G5 10", 0, 0.68)
    b.sing("vibes", "- 16 A4 2 C5 2 D5 2 F#5 2  D5 10", 0, 0.5)
    for n, name in enumerate("G3 B3 D4 A4 D5".split()):
        b.play("guitar", 24 + 0.05 * n, 10, key(name), 0.74, loose=0.002)
    b.hold("G69 10", 24, 0.5)
    b.play("bass", 24, 10, key("G2"), 0.8)
    b.play("drums", 24, 2, FOOT, 0.75)
    b.play("claps", 24, 1, 0, 0.85)
    return mix(b, 8.4), None


def win():
    """The head of the theme runs up the stairs and arrives."""
    b = Band("win", 138)
    b.sing("lead", "D5 1 B4 1 D5 1 E5 2 F#5 1 A5 2 G5 14", 0, 0.8, late=0)
    b.sing("vibes", "B4 1 G4 1 B4 1 C5 2 D5 1 F#5 2 B5 14", 0, 0.66, late=0)
    for s, length, chord, loud in ((0, 2.6, "Gmaj9", 0.6), (3, 2.4, "Cmaj9", 0.66), (6, 1.8, "D13", 0.7),
                                   (8, 14, "G69", 0.78)):
        for n, name in enumerate(CHORDS[chord][2].split()):
            b.play("guitar", s + 0.04 * n, length, key(name), loud, loose=0.002)
            b.play("rhodes", s, length, key(name), loud * 0.8, loose=0.003)
        b.play("bass", s, length, key(CHORDS[chord][0]), loud + 0.08)
        b.play("claps", s, 1, 0, loud)
        b.play("drums", s, 1, FOOT, loud)
    for k in range(8):
        b.play("shaker", k, 1, 0, 0.5 + 0.04 * k)
    for k, name in enumerate("D5 G5 A5 D6 G6".split()):
        b.play("vibes", 9 + 0.75 * k, 4, key(name), 0.44 - 0.04 * k)
    return mix(b, 4.6), None


def loss():
    """The same head, slower, through the minor chord, and a friendly end: tomorrow is another day."""
    b = Band("loss", 88)
    b.sing("lead", "D5 1.5 B4 1 D5 1 Eb5 2.5 D5 1 B4 8", 0, 0.58, late=0)
    for s, length, chord in ((0, 3.3, "Em9"), (3.5, 3.3, "Cm6"), (7, 8, "Gmaj9")):
        for n, name in enumerate(CHORDS[chord][2].split()):
            b.play("guitar", s + 0.09 * n, length, key(name), 0.42, loose=0.003)
            b.play("rhodes", s, length, key(name), 0.4, loose=0.003)
        b.play("bass", s, length, key(CHORDS[chord][0]), 0.5)
    b.sing("vibes", "- 8 D5 0.7 F#5 0.7 A5 6", 0, 0.34)
    return mix(b, 4.9), None


# How each is made, its loudness in LUFS, and what to multiply by in the game.
PIECES = {"menu-theme": (menu, -18.0, 0.5), "match-cue": (match_cue, -16.0, 0.7),
          "win": (win, -15.5, 0.75), "loss": (loss, -19.0, 0.7)}
