"""What is heard of the opening story's four pictures."""
from fights import swish
from synth import bell, drum, flute, harp, noise
from touches import together, wood


def lanterns_burn():
    """An evening: a breeze, and lanterns that knock against their hooks."""
    return together(3.9, (0, swish(3.6, 0.93), 2), *((at, bell(name, 1), 0.16) for at, name in ((0.7, 'D6'), (1.9, 'A5'), (2.1, 'D6'))))


def lanterns_go_out():
    """Three gusts, and after each it is darker."""
    gusts = [part for at, name in ((0.3, 'A4'), (1.5, 'F4'), (2.7, 'D4')) for part in ((at, swish(0.9, 0.85), 2.4), (at + 0.4, harp(name, 1), 0.5))]
    return together(4.9, *gusts)


def towers_rise():
    """Hammers on the hills, under a thunderstorm."""
    hammers = [(0.9 + 0.62 * n, wood(240 + 50 * (n % 2)), 0.5) for n in range(7)]
    return together(5.8, (0, noise(3, 0.9, 0.95), 7), (0.05, drum('A1', 1), 0.8), (3.4, noise(2.2, 0.7, 0.95), 5), *hammers)


def morning_comes():
    """A bird, and the bell of the last lantern."""
    bird = [(at + 0.13 * n, flute(name, 0.08), 0.35) for at in (0.3, 1.7, 4.2) for n, name in enumerate(('E6', 'G6', 'D6'))]
    return together(6.5, *bird, *((at, bell('G5', 1), 0.5) for at in (1.0, 3.1, 5.0)))


SOUNDS = {1062: lanterns_burn, 1063: lanterns_go_out, 1064: towers_rise, 1065: morning_comes}
