#!/usr/bin/python3
"""say.py: makes one spoken clip for each line "OUT.ogg<tab>ni2hao3!" of its input. pinyin.py writes such readings.

It joins the syllables that Edward Der-Hua Liu recorded (see assets/LICENCES.md). Each is cut into single periods of the
voice, and these are laid out anew along the melody of the phrase: so any recording serves for any tone and length.
"""
import copy
import os
import re
import subprocess
import sys
from dataclasses import dataclass
from functools import cache
from multiprocessing import Pool
from pathlib import Path

os.environ["OPENBLAS_NUM_THREADS"] = "1"  # there is a process for each core
import numpy as np
from numpy.lib.stride_tricks import sliding_window_view as windows

RECORDINGS = Path("/usr/share/gcin-voice/ogg")
SYLLABLES = Path(__file__).parent / "../../assets/sound/syllables.txt"

RATE = 22050
STEP = RATE // 200  # pitch is followed in steps of 5 ms
SPEED = 0.95  # the finished clip is slowed like a tape: the deeper vowels are understood better
LOUD = 0.115  # the mean level of all that is spoken, of 1
KNEE, TOP = 0.5, 0.75  # what is above the one is pressed below the other, which leaves room for music


def samples(seconds):
    return int(RATE * seconds)


# ---- pace and melody ----

VOWEL = samples(0.185)
SUNG = samples(0.05)  # more for a syllable that is voiced from its start: ma, li, wu
CLOSURE = samples(0.04)  # the silence before b, t, zh and their like
PAUSE = samples(0.07)  # for breath, in the middle of a long phrase
LONGEST_NOISE = samples(0.16)
BLEND = samples(0.02)  # by which neighbours overlap
FADE = samples(0.06)  # at the end of a phrase
MARGIN = 3 * BLEND
COMMA = samples(0.25)
FULL_STOP = samples(0.4)
LIGHT_LENGTH, LIGHT_VOLUME = 0.78, 0.85  # of a syllable without a tone
WORD, BREATH, END = " ", " / ", "end"  # what may follow a syllable; inside a word, nothing does
LENGTHS = {"": 0.95, WORD: 1.05, BREATH: 1.15, END: 1.35}
HASTE = 0.9  # below 1, a syllable gets to its vowel sooner than it did when said alone
MURMUR, SWELL = 0.7, 1.3  # the volume of m, n, l and r, and that of a syllable's end

NEUTRAL = 5
LOW, HIGH = 95, 190  # hertz at the levels 1 and 5
# The levels that a tone passes: inside a phrase, at its end, and the neutral tone by the tone before it.
INSIDE = {1: [4.8, 4.8], 2: [3, 2.6, 3.3, 4.6], 3: [2.4, 1.2, 1], 4: [5.3, 4.6, 2.3]}
AT_END = INSIDE | {3: [2.5, 1.4, 1, 1.6], 4: [5.3, 4.9, 3, 1]}
AFTER = {1: [3.6, 2.2], 2: [4, 2.6], 3: [2.4, 3.4], 4: [1.9, 1.2], NEUTRAL: [2.6, 1.8]}
SINKING, ASKING = 0.5, 0.4  # levels by which a phrase sinks, and by which a question's last two syllables are higher
RISING = 1.2  # levels by which a question's last syllable rises towards its end

# ---- finding a recording: they are named in zhuyin, which spells out what pinyin shortens ----

SPELLINGS = [
    ("^ng?$", "en"), ("^lo$", "luo"), ("^yu|(?<=[jqx])u", "v"), ("^yi?", "i"), ("^wu?", "u"), ("iu$", "iou"),
    ("ui$", "uei"), ("iong", "veng"), ("ong", "ueng"), ("([iuv])n", r"\1en"), ("ue$", "ve"), ("([iv])e$", r"\1ê"),
    ("^([zcs]h?|r)i$", r"\1"),
]
ZHUYIN = dict(zip("zh ch sh b p m f d t n l g k h j q x r z c s i u v a o e ê ai ei ao ou an en ang eng er".split(),
                  "ㄓㄔㄕㄅㄆㄇㄈㄉㄊㄋㄌㄍㄎㄏㄐㄑㄒㄖㄗㄘㄙㄧㄨㄩㄚㄛㄜㄝㄞㄟㄠㄡㄢㄣㄤㄥㄦ"))
TONE_IN_NAME = {"1": "", "2": "2", "3": "3", "4": "4", "5": "1"}


def parts(syllable):
    """Initial, glide and rhyme; each may be empty."""
    for short, full in SPELLINGS:
        syllable = re.sub(short, full, syllable)
    return re.fullmatch("([zcs]h|[bpmfdtnlgkhjqxrzcs]|)([iuv]?)(.*)", syllable).groups()


@cache
def recordings():
    """For each syllable, the recording of its beginning and that of its voice."""
    rows = [line.split() for line in SYLLABLES.read_text().splitlines() if line and not line.startswith("#")]
    return {syllable: (beginning, voice) for syllable, beginning, voice in rows}


def wave_of(recording):
    syllable, tone = recording[:-1], recording[-1]
    name = "".join(ZHUYIN.get(part, part) for part in parts(syllable)) + TONE_IN_NAME[tone]
    effects = f"vol 0.3 highpass 70 rate {RATE} pad 0.05 0.08".split()
    file = RECORDINGS / name / "3.ogg"  # the folder's other file is another speaker's
    return np.frombuffer(subprocess.check_output(["sox", file, "-t", "f32", "-", *effects]), "f4")


# ---- cutting a recording into periods ----

hanning = cache(np.hanning)


def smooth(values, width):
    return np.convolve(values, hanning(width) / hanning(width).sum(), "same")


def loudness(wave):
    return np.sqrt(smooth(wave * wave, RATE // 50) + 1e-12)


def pitch(wave, times):
    """The period at each of the times, by the steadiest path through the autocorrelations, and how well it fits."""
    periods = np.arange(RATE // 240, RATE // 80)
    window = hanning(700)

    def correlation(frames):
        sums = np.fft.irfft(abs(np.fft.rfft(frames, 1024)) ** 2)
        return sums[..., periods] / sums[..., :1]

    fits = correlation(windows(wave, len(window))[times - len(window) // 2] * window) / correlation(window)
    jumps = 3 * abs(np.log(periods[:, None] / periods))
    score = np.zeros(len(periods))
    origins = []
    for fit in fits:
        ways = score - jumps
        origins.append(ways.argmax(1))
        score = ways.max(1) + fit - 0.1 * np.log(periods)  # twice the period would fit just as well
    path = [score.argmax()]
    for origin in origins[:0:-1]:
        path.insert(0, origin[path[0]])
    return periods[path], fits[np.arange(len(path)), path]


def period_marks(wave, clearest, onset, end, period_at):
    """From the peak of the clearest period, both ways: each next mark is where the wave repeats best."""
    first = clearest - period_at(clearest) // 2
    first += np.argmax(smooth(wave * wave, 31)[first : first + period_at(first)])
    marks = {first}
    for way in (1, -1):
        mark = first
        while min(onset, first) <= mark <= end:
            marks.add(mark)
            size = period_at(mark)
            near = mark + way * size + np.arange(-size // 10, size // 10 + 1)
            pieces = windows(wave, size)
            mark = near[np.argmax(pieces[near - size // 2] @ pieces[mark - size // 2])]
    return np.array(sorted(marks))


def levelled(wave, level, onset, end):
    """A syllable said alone dies away; inside a phrase it holds. The noise before its voice stays as it is."""
    mean = wave[onset:end].std()
    gain = (mean / np.maximum(level, mean / 10)) ** 0.8
    gain[:onset] = np.interp(np.arange(onset), [onset - 400, onset], [1, gain[onset]])
    return wave * gain / mean


def shortened(noise):
    """A hiss that is too long loses its middle."""
    if len(noise) <= LONGEST_NOISE:
        return noise
    kept = LONGEST_NOISE + 200
    share = np.interp(np.arange(LONGEST_NOISE), [LONGEST_NOISE - kept // 2, kept // 2], [0, 1])
    return noise[:LONGEST_NOISE] * (1 - share) + noise[-LONGEST_NOISE:] * share


class Sound:
    """A recorded syllable, trimmed and levelled: its unvoiced `noise`, then `marks` at each period of its voice."""

    def __init__(self, recording):
        syllable = recording[:-1]
        initial = parts(syllable)[0]
        self.murmurs = initial in ("m", "n", "l", "r")
        self.sung = self.murmurs or not initial
        self.stop = not self.sung and initial not in ("f", "h", "s", "sh", "x")

        wave = wave_of(recording)
        level = loudness(wave)
        louder_than = lambda share: np.flatnonzero(level > level.max() * share)
        start = louder_than(0.05 if self.sung else 0.015)[0]
        times = np.arange(start, louder_than(0.06)[-1], STEP)

        voice = smooth(wave, 25)
        periods, fits = pitch(voice, times)
        period_at = lambda time: int(np.interp(time, times, periods))
        strength = loudness(voice)[times]
        onset = start if self.sung else times[np.argmax((fits > 0.6) & (strength > 0.3 * strength.max()))]
        end = louder_than(0.2 if syllable.endswith(("n", "ng")) else 0.15)[-1]

        self.marks = period_marks(wave, times[np.argmax(strength * fits)], onset, end, period_at)
        self.periods = np.array([period_at(mark) for mark in self.marks])
        self.wave = levelled(wave, level, self.marks[0], louder_than(0.2)[-1])
        self.noise = shortened(self.wave[self.marks[0] if self.sung else start : self.marks[0]])

    def period(self, progress, size):
        """The period found at `progress` (0 to 1) of the voice, cut to fit between others `size` apart."""
        first, last = self.marks[0], self.marks[-1]
        index = abs(self.marks - (first + (last - first) * progress**HASTE)).argmin()
        mark, own = self.marks[index], self.periods[index]
        half = min(own, int(size))
        return self.wave[mark - half : mark + half] * hanning(2 * half) * (size / own) ** 0.5


SOUNDS = {}  # by recording


def sound_of(syllable):
    beginning, voice = (SOUNDS[recording] for recording in recordings()[syllable])
    if beginning is voice:
        return voice
    joined = copy.copy(voice)
    joined.noise, joined.stop, joined.sung, joined.murmurs = beginning.noise, beginning.stop, False, False
    return joined


# ---- laying periods out along a phrase ----


@dataclass
class Note:
    """A syllable in its place: the voice lasts from `start` to `end`, the noise comes before."""

    sound: Sound
    start: int
    end: int
    levels: np.ndarray
    volume: float
    fade: int


def notes_of(words, is_question):
    syllables, tones, gaps = zip(*re.findall(r"([a-z]+)(\d)([ /]*)", words))
    tones = [int(tone) for tone in tones]
    notes = []
    now = MARGIN
    for i, (sound, tone, gap) in enumerate(zip(map(sound_of, syllables), tones, [*gaps[:-1], END])):
        length = (VOWEL + sound.sung * SUNG) * LENGTHS[gap]
        if tone == NEUTRAL:
            levels, volume = AFTER[tones[i - 1] if i else NEUTRAL], LIGHT_VOLUME
            length *= LIGHT_LENGTH
        else:
            levels, volume = (AT_END if gap == END else INSIDE)[tone], 1
        lift = ASKING * (is_question and i >= len(tones) - 2) - SINKING * i / max(len(tones) - 1, 4)
        if is_question and gap == END:
            levels = np.add(levels, np.linspace(0, RISING, len(levels)))
        start = now + sound.stop * CLOSURE + len(sound.noise)
        end = start + int(length)
        notes.append(Note(sound, start, end, np.add(levels, lift), volume, FADE if gap in (BREATH, END) else BLEND))
        now = end + (PAUSE if gap == BREATH else 0)
    return notes


def melody(notes, length):
    """The pitch in hertz at each sample."""
    times = []
    for note in notes:
        shares = np.linspace(0.25 if note.sound.sung else 0.1, 0.95, len(note.levels))
        times.extend(note.start + (note.end - note.start) * shares)
    steps = np.arange(0, length + 9 * STEP, STEP)
    levels = smooth(np.interp(steps, times, np.concatenate([note.levels for note in notes])), 9)
    return np.interp(np.arange(length), steps, LOW * (HIGH / LOW) ** ((levels - 1) / 4))


def volumes(note, pulses):
    since = pulses - note.start
    rise = (since + BLEND) / (2 * BLEND) if note.sound.sung else 1
    fall = (note.end + BLEND - pulses) / (BLEND + note.fade)
    murmur = np.interp(since, [samples(0.03), samples(0.09)], [MURMUR, 1]) if note.sound.murmurs else 1
    swell = np.interp(since / (note.end - note.start), [0.5, 1], [1, SWELL])
    return note.volume * np.minimum(1, np.minimum(rise, fall)) * murmur * swell


def sing(note, pulses, hertz, wave):
    noise = note.sound.noise
    wave[note.start - len(noise) : note.start] += note.volume * noise * np.minimum(1, np.arange(len(noise)) / 40)
    pulses = pulses[(pulses >= note.start - note.sound.sung * BLEND) & (pulses < note.end + BLEND)]
    progresses = np.clip((pulses - note.start) / (note.end - note.start), 0, 1)
    for pulse, progress, volume in zip(pulses, progresses, volumes(note, pulses)):
        piece = note.sound.period(progress, RATE / hertz[pulse])
        wave[pulse - len(piece) // 2 : pulse + len(piece) // 2] += volume * piece


def phrase(words, is_question):
    notes = notes_of(words, is_question)
    wave = np.zeros(notes[-1].end + MARGIN)
    hertz = melody(notes, len(wave))
    pulses = np.flatnonzero(np.diff(np.floor(np.cumsum(hertz / RATE))))
    for note in notes:
        sing(note, pulses, hertz, wave)
    return wave


def sentence(reading):
    waves = []
    for words, mark in re.findall(r"([a-z][^,.!?]*)(.?)", reading):
        waves.append(phrase(words, mark == "?"))
        waves.append(np.zeros(COMMA if mark == "," else FULL_STOP))
    return np.concatenate(waves[:-1])


def made_loud(wave):
    """All sentences are equally loud, however high a single period rises."""
    level = loudness(wave)
    wave = wave * LOUD / np.sqrt((level[level > level.max() / 5] ** 2).mean())
    rest = TOP - KNEE
    return np.where(abs(wave) < KNEE, wave, np.sign(wave) * (KNEE + rest * np.tanh((abs(wave) - KNEE) / rest)))


def speak(file, reading):
    file = Path(file)
    wave = sentence(reading)
    file.parent.mkdir(parents=True, exist_ok=True)
    beside = file.with_suffix(f".new{os.getpid()}")  # two packers may speak the same sentence
    options = f"-Q -q 3 --serial 1 --raw -C 1 -R {round(RATE * SPEED)}".split()
    pcm = (made_loud(wave) * 32767).astype("<i2").tobytes()
    # When a clip's last block is a single sample, its resampler warns of a truncated file. Only a failure is told.
    done = subprocess.run(["oggenc", *options, "-o", beside, "-"], input=pcm, stderr=subprocess.PIPE)
    if done.returncode != 0:
        raise RuntimeError(done.stderr.decode())
    beside.rename(file)


def main():
    jobs = [line.rstrip("\n").split("\t") for line in sys.stdin]
    syllables = {syllable for _, reading in jobs for syllable in re.findall("[a-z]+", reading)}
    needed = sorted({recording for syllable in syllables for recording in recordings()[syllable]})
    with Pool() as pool:
        SOUNDS.update(zip(needed, pool.map(Sound, needed)))
    with Pool() as pool:  # new processes, which know the sounds
        pool.starmap(speak, jobs)


if __name__ == "__main__":
    main()
