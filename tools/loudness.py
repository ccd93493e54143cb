#!/usr/bin/python3
"""Measures the sound of the app, in LU (a unit of loudness is a decibel).

    SOUNDS=sounds ./test T1L2 T601L1 PkMatch     plays games and a battle, and writes what is heard to sounds/T1L2.wav, ...
    tools/loudness.py sounds/*.wav               compares it, and all clips of build/content, with our goals
"""
import subprocess
import sys
from pathlib import Path

import numpy as np

sys.path.append(str(Path(__file__).parent / "pack"))
import say

RATE = 32000
WINDOW, STEP = int(0.4 * RATE), int(0.1 * RATE)
SOUNDS = Path("build/content/builtin/sound")
SILENT = -60


# ---- loudness as ITU-R BS.1770 defines it ----


def weights(rate, length):
    """By how much the ear weighs each frequency of a spectrum: the standard's two filters, at any rate."""
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(length))

    def response(hertz, sharpness, gain):
        k, v = np.tan(np.pi * hertz / rate), 10 ** (gain / 20)
        low = 1 + k / sharpness + k * k
        poles = 1 + 2 * (k * k - 1) / low * z + (1 - k / sharpness + k * k) / low * z * z
        if gain == 0:
            return (1 - 2 * z + z * z) / poles
        b = v**0.4996667741545416
        zeros = (v + b * k / sharpness + k * k) + 2 * (k * k - v) * z + (v - b * k / sharpness + k * k) * z * z
        return zeros / low / poles

    return abs(response(1681.974450955533, 0.7071752369554196, 3.999843853973347) * response(38.13547, 0.5003271, 0)) ** 2


def loudness(sound, rate=RATE):
    """For each tenth of a second, over 0.4 s; all sides of the sound together."""
    window, step = int(0.4 * rate), int(0.1 * rate)
    if len(sound) < window:
        sound = np.pad(sound, ((0, window - len(sound)), (0, 0)))
    ear, taper = weights(rate, window), np.hanning(window)[:, None]
    levels = []
    for start in range(0, len(sound) - window + 1, step):
        spectrum = np.fft.rfft(sound[start : start + window] * taper, axis=0)
        levels.append(2 * (abs(spectrum) ** 2 * ear[:, None]).sum() / window / (taper**2).sum())
    return -0.691 + 10 * np.log10(np.array(levels) + 1e-12)


def mean(levels):
    return 10 * np.log10((10 ** (levels / 10)).mean()) if len(levels) else np.nan


def spread(levels):
    middle = np.median(levels)
    return f"{min(levels):.1f} to {max(levels):.1f}, {np.mean(abs(levels - middle) <= 1):.0%} within 1 of the middle"


# ---- a recording: music, effects, voices, and what comes out, each with two sides ----


def highest(sound):
    """The peak between the samples, too, in decibels."""
    pieces = [np.fft.irfft(np.fft.rfft(sound[at : at + RATE], axis=0), 4 * len(sound[at : at + RATE]), axis=0) * 4
              for at in range(0, len(sound), RATE)]
    return 20 * np.log10(max(abs(piece).max() for piece in pieces) + 1e-9)


def measure(file):
    sound = np.memmap(file, "<f4", offset=44).reshape(-1, 8)
    music, effects, voice = (loudness(sound[:, 2 * i : 2 * i + 2]) for i in range(3))
    speaks, plays = voice > -40, music > SILENT
    hit = speaks & (effects > SILENT)
    return {
        "voice over music": mean(voice[speaks & plays]) - mean(music[speaks & plays]),
        "music steps back by": mean(music[plays & ~speaks]) - mean(music[plays & speaks]),
        "voice over effects": mean(voice[hit]) - mean(effects[hit]),
        "highest peak": highest(sound[:, 6:]),
    }


# ---- clips ----


def clip(file):
    pcm = subprocess.check_output(["sox", "-V1", file, *f"-t f32 -r {RATE} -c 1 -".split()])
    return np.frombuffer(pcm, "<f4")[:, None]


def loudest(file):
    return loudness(clip(file)).max()


def seam(file):
    """How far a loop jumps where it begins anew; 1 is full scale."""
    sound = clip(file)[:, 0]
    return abs(sound[0] - sound[-1])


def last_tones(words):
    """The pitch in hertz at which a question's last syllable is sung, after its beginning and at its end."""
    recordings = {each for syllable in say.re.findall("[a-z]+", words) for each in say.recordings()[syllable]}
    say.SOUNDS.update({each: say.Sound(each) for each in recordings})
    notes = say.notes_of(words, True)
    first, last = notes[-1].start, notes[-1].end
    return say.SPEED * say.melody(notes, last)[[first + (last - first) // 3, last - 1]]


def main(files):
    for file in files:
        print(f"{Path(file).stem:<10}", *(f"{name} {value:5.1f}  " for name, value in measure(file).items()))
    print("goals     ", "voice over music 12, over effects 0; a peak of -1")
    voices = sorted(Path("build/cache/voices").glob("*.ogg"), key=lambda file: file.stat().st_mtime)[-400:]
    print("the 400 newest sentences:", spread(np.array([loudest(file) for file in voices])))
    pieces = sorted(file for file in SOUNDS.glob("BGM*.ogg") if file.stem != "BGMNull")
    print("pieces of music:", spread(np.array([mean(loudness(clip(file))) for file in pieces])))
    loops = [SOUNDS / f"Effect{name}.ogg" for name in "Meadow Forest Pond Fire Engine Rotor".split()]
    print("seams of loops:", *(f"{file.stem} {seam(file):.3f}" for file in loops))
    print("a question ends with", *last_tones("zhun3bei4 hao3le5 ma5").round(), "Hz")


if __name__ == "__main__":
    main(sys.argv[1:]) if len(sys.argv) > 1 else sys.exit(__doc__)
