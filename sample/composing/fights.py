"""What battles sound like. Fifty units may strike within a second, so all of it is short and soft."""
from paws import Voice
from synth import bell, drum, flute, harp, music_box, noise, pizzicato, ringing, shaped
from touches import rising, together, wood


class Take:
    """One of several ways to play a sound, so that many blows don't sound like a machine."""

    def __init__(self, play, number, loudest):
        self.__name__ = '%s_%d' % (play.__name__, number + 1)
        self.play, self.speed, self.loudest = play, (1, 0.88, 1.13)[number], loudest

    def __call__(self):
        return self.play().faster(self.speed)


def takes(play, loudest):
    return [Take(play, number, loudest) for number in range(3)]


def swish(seconds, soft):
    return shaped(noise(seconds, seconds, soft), seconds * 0.4, seconds * 0.5)


def metal(frequency):
    return shaped(ringing(frequency, 0.16, ((1, 0.3, 0.03), (2.76, 0.2, 0.02), (4.1, 0.1, 0.01))), 0.001, 0.05)


# ---- blows and shots, as the unit strikes


def blade():
    return together(0.24, (0, swish(0.12, 0.5), 0.9), (0.07, metal(1450), 0.8))


def ram():
    return together(0.3, (0, drum('D2', 1), 0.8), (0.01, wood(170), 0.8))


def sling():
    return together(0.26, (0, swish(0.16, 0.75), 1.6), (0.12, pizzicato('A3', 1), 0.5))


def bow():
    return together(0.22, (0, pizzicato('D4', 1), 0.6), (0.02, swish(0.14, 0.4), 0.5))


def spark():
    return together(0.3, (0, shaped(ringing(1180, 0.28, ((1, 0.4, 0.06), (1.5, 0.25, 0.05), (2.01, 0.15, 0.03))), 0.004, 0.1), 1))


def flame():
    return together(0.34, (0, swish(0.3, 0.86), 2.5), (0.04, swish(0.1, 0.5), 0.3))


def mortar():
    return together(0.45, (0, drum('A1', 1), 1), (0, noise(0.3, 0.06, 0.85), 1.5))


# ---- what is hit, and what falls


def straw():
    return together(0.14, (0, noise(0.1, 0.025, 0.8), 1.5), (0, wood(140), 0.5))


def splinters():
    return together(0.2, (0, wood(330), 0.6), (0.03, wood(470), 0.4), (0.055, wood(390), 0.3))


def goes_out():
    return together(0.5, (0, swish(0.35, 0.8), 1.4), (0.05, harp('A4', 1), 0.4), (0.12, harp('E4', 1), 0.35))


def collapse():
    beams = [(0.06 + 0.07 * n, wood(150 + 40 * (n * 3 % 5)), 0.7 - 0.06 * n) for n in range(9)]
    return together(1.3, (0, drum('C2', 1), 0.9), (0, noise(1.2, 0.3, 0.86), 3), *beams)


def hedge_breaks():
    return together(0.5, (0, noise(0.4, 0.12, 0.4), 0.8), *((0.045 * n, wood(520 + 90 * (n * 2 % 5)), 0.5) for n in range(7)))


# ---- skills


def friend_helps():
    return rising(harp, 'G4 B4 D5', 0.05, 0.5)


def great_blow():
    return together(0.6, (0, swish(0.16, 0.5), 0.8), (0.09, drum('C2', 1), 0.9), (0.09, metal(900), 0.9))


def bursts():
    return together(0.8, (0, drum('A1', 1), 0.9), (0, noise(0.7, 0.18, 0.75), 2))


def spores_puff():
    return together(0.7, (0, swish(0.4, 0.88), 2), *((0.09 * n, wood(600 + 170 * (n * 2 % 4)), 0.25) for n in range(6)))


# ---- spells


def fireflies():
    return together(1.6, *((0.09 * n, bell(name, 1), 0.2) for n, name in enumerate('D6 A6 F#6 B6 E6 A6 D7 B6'.split())))


def light_wanders():
    return together(1.5, *((0.2 * n, flute(name, 0.3), 0.6) for n, name in enumerate(('G5', 'B5', 'A5', 'D6'))))


def all_yawn():
    return together(2.4, *((0.28 * n, music_box(name, 1), 0.5) for n, name in enumerate(('G5', 'E5', 'C5', 'A4', 'G4'))))


def wind_rises():
    return together(1.8, (0, swish(1.7, 0.8), 2), (0.3, swish(1.2, 0.92), 3))


def blessing():
    return together(2.2, *((0.06 * n, harp(name, 1), 0.5) for n, name in enumerate(('G3', 'D4', 'G4', 'B4'))), (0.3, bell('D6', 1), 0.25))


# ---- soldiers who are ready, in the order of their table

READY = [
    Voice('soldier_scout', 2, 420, 560, 0.11, 0.1, 0.5), Voice('soldier_pike', 2, 210, 170, 0.16, 0.2, 0.7),
    Voice('soldier_slinger', 3, 330, 470, 0.09, 0.15, 0.6), Voice('soldier_ram', 1, 240, 180, 0.5, 0.35, 0.7),
    Voice('soldier_moth', 4, 850, 1100, 0.06, 0.4), Voice('soldier_witch', 3, 640, 430, 0.12, 0.1, 0.4)
]

# The numbers that drawing/sounding.py and the tables name. Blows share the least loudness, as most of them meet.
SOUNDS = {
    2001: takes(blade, 0.11), 2002: takes(ram, 0.15), 2003: takes(sling, 0.12), 2004: takes(bow, 0.11), 2005: takes(spark, 0.08),
    2006: takes(flame, 0.12), 2007: takes(mortar, 0.2), 2011: takes(straw, 0.1), 2012: takes(splinters, 0.1),
    2021: takes(goes_out, 0.13), 2022: takes(collapse, 0.28), 2023: takes(hedge_breaks, 0.15), 2031: friend_helps, 2032: great_blow,
    2033: bursts, 2034: spores_puff, 2041: fireflies, 2042: light_wanders, 2043: all_yawn, 2044: wind_rises, 2045: blessing
} | dict(enumerate(READY, 3101))  # yapf: disable
QUIET = {friend_helps: 0.16, great_blow: 0.22, bursts: 0.22, spores_puff: 0.16} | dict.fromkeys((fireflies, light_wanders, all_yawn, wind_rises, blessing), 0.25)
