"""A few instruments. A sound is an array of samples between -1 and 1, RATE of them a second."""
import math
import random
from array import array
from functools import lru_cache

RATE = 32000
SEMITONES = {'C': 0, 'D': 2, 'E': 4, 'F': 5, 'G': 7, 'A': 9, 'B': 11}


def pitch(name):
    """'F#4' in hertz."""
    steps = SEMITONES[name[0]] + name.count('#') - name.count('b') + 12 * (int(name[-1]) - 4)
    return 440 * 2**((steps - 9) / 12)


def ringing(frequency, seconds, partials):
    """Partials (multiple, loudness, seconds until they have faded to a third), each a wave that dies away."""
    length = int(seconds * RATE)
    sound = array('f', bytes(4 * length))
    for multiple, loudness, fade in partials:
        turn = 2 * math.pi * frequency * multiple / RATE
        if turn > 2.6:
            continue  # too high to be heard
        shrink = math.exp(-1 / (fade * RATE))
        a, b = 2 * shrink * math.cos(turn), -shrink * shrink
        before, now = -loudness * math.sin(turn) / shrink, 0.0
        for i in range(length):
            sound[i] += now
            before, now = now, a * now + b * before
    return sound


def shaped(sound, attack, release):
    """Without a click at either end."""
    rise, fall = int(attack * RATE), int(release * RATE)
    for i in range(min(rise, len(sound))):
        sound[i] *= i / rise
    for i in range(min(fall, len(sound))):
        sound[-1 - i] *= i / fall
    return sound


@lru_cache(None)
def music_box(note, seconds):
    return shaped(ringing(pitch(note), 1.9, ((1, 0.5, 0.55), (2, 0.16, 0.3), (3.01, 0.13, 0.14), (5.4, 0.05, 0.05))),
                  0.002, 0.3)


@lru_cache(None)
def bell(note, seconds):
    return shaped(ringing(pitch(note), 2.2, ((1, 0.35, 0.8), (2.76, 0.2, 0.4), (5.4, 0.12, 0.2), (8.9, 0.05, 0.08))),
                  0.001, 0.3)


@lru_cache(None)
def harp(note, seconds):
    """A plucked string: noise that runs round a loop and softens each time, then brought into tune."""
    random.seed(note)
    length = max(2, round(RATE / pitch(note)))
    loop = [random.uniform(-0.5, 0.5) for _ in range(length)]
    loop = [(loop[i] + loop[i - 1] + loop[i - 2]) / 3 for i in range(length)]
    sound, place = array('f'), 0
    for _ in range(int(1.7 * RATE)):
        sound.append(loop[place])
        follower = place + 1 if place + 1 < length else 0
        loop[place] = 0.4985 * (loop[place] + loop[follower])
        place = follower
    stretch = (length - 0.5) * pitch(note) / RATE
    tuned, end = array('f'), len(sound) - 2
    for i in range(int(end / stretch)):
        at = i * stretch
        low = int(at)
        tuned.append(sound[low] + (sound[low + 1] - sound[low]) * (at - low))
    return shaped(tuned, 0.002, 0.5)


@lru_cache(None)
def bass(note, seconds):
    return shaped(ringing(pitch(note), 1.4, ((1, 0.6, 0.5), (2, 0.22, 0.25), (3, 0.08, 0.1))), 0.008, 0.3)


def held(note, seconds, harmonics, attack, vibrato=0.0):
    step = 2 * math.pi * pitch(note) / RATE
    length = int(seconds * RATE)
    table = [sum(loudness * math.sin(2 * math.pi * k * i / 1024) for k, loudness in harmonics) for i in range(1024)]
    place, scale, sound = 0.0, 1024 / (2 * math.pi), array('f')
    wobble = 2 * math.pi * 5.2 / RATE
    for i in range(length):
        place += step * (1 + vibrato * math.sin(wobble * i) if vibrato else 1)
        sound.append(table[int(place * scale) & 1023])
    return shaped(sound, attack, min(0.35, seconds / 2))


@lru_cache(None)
def flute(note, seconds):
    return held(note, seconds + 0.12, ((1, 0.34), (2, 0.07), (3, 0.035)), 0.07, 0.0035)


@lru_cache(None)
def strings(note, seconds):
    return held(note, seconds + 0.3, ((1, 0.16), (2, 0.09), (3, 0.06), (4, 0.03), (5, 0.02)), min(0.5, seconds / 3),
                0.002)


@lru_cache(None)
def horn(note, seconds):
    return held(note, seconds + 0.05, ((1, 0.22), (2, 0.17), (3, 0.12), (4, 0.07), (5, 0.04)), 0.03, 0.001)


@lru_cache(None)
def pizzicato(note, seconds):
    return shaped(ringing(pitch(note), 0.5, ((1, 0.5, 0.09), (2, 0.25, 0.06), (3, 0.12, 0.04), (4, 0.06, 0.03))), 0.002,
                  0.1)


@lru_cache(None)
def drum(note, seconds):
    """A skin whose pitch drops, with a stroke of noise."""
    random.seed(7)
    start, sound, phase = pitch(note), array('f'), 0.0
    for i in range(int(0.45 * RATE)):
        t = i / RATE
        phase += 2 * math.pi * start * (1 + 1.2 * math.exp(-t * 40)) / RATE
        sound.append(0.8 * math.exp(-t * 9) * math.sin(phase) + 0.25 * math.exp(-t * 90) * random.uniform(-1, 1))
    return shaped(sound, 0.001, 0.05)


def noise(seconds, fade, soft):
    """Wind, dust and steps; soft is the part of each sample that the next one keeps."""
    random.seed(3)
    sound, last = array('f'), 0.0
    for i in range(int(seconds * RATE)):
        last = soft * last + (1 - soft) * random.uniform(-1, 1)
        sound.append(last * math.exp(-i / (fade * RATE)))
    return shaped(sound, 0.004, 0.05)


# ---- putting sounds together


class Mix:

    def __init__(self, seconds):
        self.samples = array('f', bytes(4 * int(seconds * RATE)))

    def add(self, sound, seconds, loudness=1.0, around=False):
        """around: what reaches past the end goes on at the beginning, so that a piece can be played in a ring."""
        samples, length = self.samples, len(self.samples)
        place = int(seconds * RATE)
        for value in sound:
            if place >= length:
                if not around:
                    return
                place = 0
            samples[place] += value * loudness
            place += 1

    def echo(self, seconds, loudness, around=False):
        shift, samples = int(seconds * RATE), self.samples
        for _ in range(2 if around else 1):  # twice, so that the end is heard in the beginning
            for i in range(0 if around else shift, len(samples)):
                samples[i] = samples[i] * (1 - loudness * 0.4) + samples[i - shift] * loudness * 0.5

    def faster(self, speed):
        """And so much higher."""
        old = self.samples
        self.samples = array('f')
        for i in range(int((len(old) - 1) / speed)):
            low = int(i * speed)
            self.samples.append(old[low] + (old[low + 1] - old[low]) * (i * speed - low))
        return self

    def pcm(self, loudest):
        peak = max(map(abs, self.samples)) or 1
        return array('h', (int(32767 * loudest * value / peak) for value in self.samples)).tobytes()
