"""People who do not play like machines: each has a place against the beat and a looseness."""
import zlib

import numpy as np
from scipy import signal

from score import BRUSH, CHORDS, FOOT, RIM, key, read


class Band:
    """Everybody's notes: (second, seconds, key, loudness 0 to 1), by instrument."""

    def __init__(self, name, tempo):
        self.rng = np.random.default_rng(zlib.crc32(name.encode()))
        self.eighth = 30.0 / tempo
        self.notes = {}
        self.drift = self.rng.standard_normal(4096)
        self.drift = signal.lfilter([0.35], [1, -0.65], self.drift)     # the band leans forward and back together

    def play(self, who, start, length, pitch, loud, late=0.0, loose=0.006):
        """One note; `late` is where this player likes to sit, `loose` how exactly."""
        when = start * self.eighth + late + 0.0035 * self.drift[int(start) % 4096] + self.rng.normal(0, loose)
        loud = np.clip(loud * (1 + self.rng.normal(0, 0.055)), 0.05, 1)
        self.notes.setdefault(who, []).append((max(0, when), length * self.eighth, pitch, loud))

    def sing(self, who, text, start, loud, late=0.012, grace=0.0):
        """A melody.  It breathes: louder uphill and on long notes, softer at the end of a phrase.  `grace` is
        the share of long notes that are slid into from a semitone below."""
        notes = read(text, start)
        pitches = np.array([key(n) for _, _, n in notes])
        for k, (s, length, name) in enumerate(notes):
            height = (key(name) - pitches.mean()) / 24
            accent = 0.05 * (length >= 3) + 0.04 * (s % 8 == 0) - 0.06 * (length == 1)
            last = k + 1 == len(notes) or notes[k + 1][0] > s + length
            shape = loud * (1 + 0.5 * height + accent - 0.08 * last)
            if grace and length >= 3 and self.rng.random() < grace:
                self.play(who, s - 0.16, 0.2, key(name) - 1, shape * 0.62, late, 0.002)
            self.play(who, s, length * (0.9 if last else 0.97), key(name), shape, late, 0.007)

    def comp(self, chords, start, bars, loud, busy=1.0):
        """The bossa guitar: short chords against the beat.  The last one of two bars already brings the next chord
        and is held over the bar line, so only the first bar of a part has a chord on its one."""
        changes = read(chords, start)
        end = start + 8 * bars
        for two in range(int(start), int(end), 16):
            for slot, length in ((0, 2.2), (3, 1.6), (6, 2.6), (10, 1.8), (13, 1.3), (15, 3.2)):
                s = two + slot
                if s >= end or (slot == 0 and two > start) or (slot in (3, 13) and self.rng.random() > busy):
                    continue
                heard = s + 1 if slot == 15 else s
                now = [name for first, _, name in changes if first <= heard][-1]
                strings = CHORDS[now][2].split()
                accent = 1.08 if slot in (3, 10) else 0.95
                for n, name in enumerate(strings):
                    self.play("guitar", s + n * 0.035, length, key(name), loud * accent * (0.92 + 0.04 * n), 0.004,
                              0.0025)

    def hold(self, chords, start, loud):
        """The electric piano lies underneath."""
        for s, length, name in read(chords, start):
            for n, note in enumerate(CHORDS[name][2].split()):
                self.play("rhodes", s + 0.05 * n, length * 0.96, key(note), loud, 0.01, 0.004)

    def walk(self, chords, start, loud):
        """Root and fifth in the long-short step of the style, now and then a note that leads over."""
        changes = read(chords, start)
        for k, (s, length, name) in enumerate(changes):
            root, fifth = (key(n) for n in CHORDS[name][:2])
            following = key(CHORDS[changes[(k + 1) % len(changes)][2]][0])
            self.play("bass", s, 2.8, root, loud, -0.003, 0.004)
            self.play("bass", s + 3, 0.9, fifth if length < 8 or self.rng.random() < 0.7 else root, loud * 0.72, 0,
                      0.004)
            if length >= 8:
                leads = following != root and self.rng.random() < 0.4
                self.play("bass", s + 4, 2.7, fifth, loud * 0.9, -0.002, 0.004)
                self.play("bass", s + 7, 0.9, following + self.rng.choice((-1, 1)) if leads else fifth, loud * 0.7, 0,
                          0.004)

    def brushes(self, start, bars, loud, rim=0.0):
        """Brushes on the skin on two and four, a soft foot, the shaker in eighths, and the rim with its own figure."""
        for bar in range(bars):
            s = start + 8 * bar
            for k in range(8):
                self.play("shaker", s + k, 1, 0, loud * (0.62, 0.4, 0.75, 0.45)[k % 4], 0.002, 0.004)
            for k, drum, strong in ((0, FOOT, 0.5), (3, FOOT, 0.3), (4, FOOT, 0.45),
                                    (2, BRUSH, 0.5), (6, BRUSH, 0.58), (5, BRUSH, 0.2), (7, BRUSH, 0.24)):
                if strong > 0.25 or self.rng.random() < 0.6:
                    self.play("drums", s + k, 1, drum, loud * strong, 0.003, 0.005)
            for k in (0, 2, 4, 6):
                self.play("swirl", s + k, 2.1, 0, loud * (0.7, 0.45)[k // 2 % 2], -0.02, 0.008)
            if bar == 7:                                        # a little roll leads over
                for k, strong in ((4.5, 0.3), (5, 0.4), (5.5, 0.36), (6.5, 0.44), (7, 0.55), (7.5, 0.5)):
                    self.play("drums", s + k, 0.5, BRUSH, loud * strong, 0.002, 0.004)
            for k in ((0, 3, 6), (2, 5))[bar % 2] if rim else ():
                self.play("rim", s + k, 1, RIM, rim, 0.002, 0.004)
