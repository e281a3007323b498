"""The menu theme."""
from desk import mix
from players import Band
from score import (ANSWERS_B, CYMBAL, SOLO_A, THIRDS_A, TO_BRIDGE, TO_REPEAT, TO_REST, TUNE_A, TUNE_B, TUNE_B2,
                   VAMP, WAY_A, WAY_B)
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


# How each is made, its loudness in LUFS, and what to multiply by in the game.
PIECES = {"menu-theme": (menu, -18.0, 0.44)}
