"""What pets say, and the eggs that they come from."""
import math
import random
from array import array

from synth import RATE, bell, drum, harp, music_box, noise, shaped
from touches import rising, together, wood


class Voice:
    """Calls that each glide from one pitch to another; rough ones growl."""
    loudest = 0.25

    def __init__(self, name, calls, start, end, seconds, rough=0.0, bright=0.3):
        self.__name__ = name
        self.calls, self.start, self.end, self.seconds, self.rough, self.bright = calls, start, end, seconds, rough, bright

    def call(self):
        random.seed(self.__name__)
        sound, phase, last = array('f'), 0.0, 0.0
        for n in range(int(self.seconds * RATE)):
            t = n / self.seconds / RATE
            phase += math.tau * (self.start + (self.end - self.start) * t**0.7) * (1 + 0.02 * math.sin(t * 40)) / RATE
            last = 0.6 * last + 0.4 * random.uniform(-1, 1)
            tone = math.sin(phase) + self.bright * math.sin(2 * phase) + self.bright**2 * math.sin(3 * phase)
            sound.append(0.6 * math.sin(math.pi * min(1, t * 1.05)) * (tone * (1 - self.rough) + 2 * last * self.rough))
        return shaped(sound, 0.01, 0.03)

    def __call__(self):
        step = self.seconds * 1.25
        return together(self.calls * step + 0.3, *((n * step, self.call(), 0.9) for n in range(self.calls)))


VOICES = [
    Voice('pet_ram', 1, 330, 250, 0.55, 0.25, 0.7), Voice('pet_moth', 5, 900, 1200, 0.05, 0.5), Voice('pet_otter', 3, 700, 1150, 0.11), Voice('pet_owl', 2, 390, 340, 0.34, 0.05, 0.1),
    Voice('pet_badger', 3, 170, 120, 0.14, 0.5, 0.7), Voice('pet_fox', 2, 760, 480, 0.16, 0.2, 0.6), Voice('pet_tort', 1, 210, 160, 0.5, 0.45), Voice('pet_hare', 4, 1300, 1600, 0.06),
    Voice('pet_stag', 1, 150, 260, 0.9, 0.2, 0.8), Voice('pet_gryph', 1, 1500, 700, 0.6, 0.25, 0.7), Voice('pet_drake', 1, 190, 70, 0.9, 0.6, 0.8), Voice('pet_lynx', 1, 420, 210, 0.6, 0.35, 0.7)
]


def egg_rocks():
    return together(1.6, *((start, wood(pitch), 0.7) for start, pitch in ((0.1, 700), (0.32, 820), (0.5, 700), (0.95, 980))), (1.1, harp('G5', 1), 0.4))


def out_of_the_egg():
    return together(0.9, (0, wood(1200), 0.5), (0.04, music_box('E6', 1), 0.5), (0.1, music_box('B6', 1), 0.35))


def drum_turns():
    return together(2.4, *((0.13 * n, wood(300 + 37 * (n * 5 % 7)), 0.5) for n in range(9)), (1.3, drum('G3', 1), 0.5), (1.5, bell('D6', 1), 0.4))


def great_one_comes():
    return together(1.6, (0, noise(0.6, 0.25, 0.5), 0.5), (0.15, rising(bell, 'G5 D6 G6', 0.08, 0.4).samples, 0.8))


TOUCHES = {1041: egg_rocks, 1042: out_of_the_egg, 1051: drum_turns, 1066: great_one_comes} | dict(enumerate(VOICES, 3001))
