"""The short sounds of the interface and the city."""
from synth import Mix, bell, drum, flute, harp, music_box, noise, pizzicato, ringing, shaped

KNOCK = ((1, 0.6, 0.018), (2.4, 0.3, 0.01), (4.1, 0.15, 0.006))


def wood(frequency, loudness=1.0):
    return shaped(ringing(frequency, 0.12, [(m, v * loudness, f) for m, v, f in KNOCK]), 0.0008, 0.02)


def together(seconds, *sounds):
    """Each is a start, a sound and its loudness."""
    mix = Mix(seconds)
    for start, sound, loudness in sounds:
        mix.add(sound, start, loudness)
    return mix


def rising(play, names, step, loudness=0.6):
    return together(
        len(names.split()) * step + 1, *((i * step, play(name, 1), loudness) for i, name in enumerate(names.split())))


def click():
    return together(0.14, (0, wood(900), 0.8), (0.012, wood(1500), 0.3))


def agreed():
    return rising(music_box, 'D5 G5', 0.08)


def fits():
    return together(0.14, (0, wood(520), 0.8))


def does_not_fit():
    return together(0.2, (0, wood(210), 0.9), (0.05, wood(180), 0.6))


def settles():
    return together(0.6, (0, drum('C2', 1), 0.7), (0, noise(0.4, 0.09, 0.8), 1.6))


def steps():
    return together(0.5, (0, noise(0.2, 0.04, 0.6), 0.9), (0.12, noise(0.2, 0.05, 0.7), 0.9))


def wheel():
    """It ticks by for two seconds, and comes to rest in the next three."""
    ticks, now, pause = [], 0, 0.07
    while now < 5:
        ticks.append((now, wood(1100), 0.7))
        now += pause
        pause *= 1.09 if now > 2 else 1
    return together(5.2, *ticks)


def built():
    hammer = [(i * 0.13, wood(340 + 40 * (i % 2)), 0.9) for i in range(3)]
    chime = [(0.42 + i * 0.09, music_box(name, 1), 0.5) for i, name in enumerate(('G4', 'B4', 'D5', 'G5'))]
    return together(2.0, *hammer, *chime)


def coins():
    return together(
        1.0, *((start, bell(name, 1), 0.3) for start, name in ((0, 'B6'), (0.05, 'E7'), (0.1, 'D7'), (0.17, 'F#7'))))


def crystal():
    return together(1.4, *((start, bell(name, 1), 0.35) for start, name in ((0, 'E6'), (0.07, 'B6'), (0.15, 'G6'))))


def reward():
    return rising(bell, 'G5 B5 D6 G6', 0.07, 0.4)


def promoted():
    return rising(music_box, 'D5 F#5 A5 D6 F#6', 0.09)


def used():
    return together(1.0, (0, noise(0.25, 0.1, 0.85), 1.2), (0.08, harp('D5', 1), 0.7))


def message():
    return together(0.5, (0, pizzicato('E5', 1), 0.8), (0.07, pizzicato('B5', 1), 0.7))


# ---- what a building answers when it is touched


def door():
    return together(0.3, (0, wood(260), 0.8), (0.11, wood(300), 0.6))


def hall_bell():
    return together(1.8, (0, bell('G5', 1), 0.5), (0.02, bell('D5', 1), 0.3))


def purse():
    return together(0.6, *((0.05 * n, bell(name, 1), 0.2) for n, name in enumerate(('E7', 'B6', 'F#7'))))


def water():
    drops = (0, 620), (0.13, 880), (0.21, 740)
    return together(0.5, *((start, shaped(ringing(pitch, 0.12, ((1, 0.5, 0.025), (1.48, 0.2, 0.012))), 0.006, 0.03), 0.8)
                           for start, pitch in drops))


def anvil():
    return together(0.9, *((start, shaped(ringing(1250, 0.6, ((1, 0.3, 0.12), (2.76, 0.25, 0.07), (5.2, 0.1, 0.03))), 0.001, 0.1), loud)
                           for start, loud in ((0, 0.9), (0.2, 0.5))))


def roll_of_drums():
    return together(0.8, *((0.07 * n, drum('G3', 1), 0.25 + 0.05 * n) for n in range(6)))


def leaves():
    return together(0.4, (0, noise(0.2, 0.06, 0.3), 0.6), (0.12, noise(0.22, 0.07, 0.4), 0.5))


def spell_hums():
    return together(1.2, (0, flute('D5', 0.5), 0.4), (0.1, flute('A5', 0.5), 0.3), (0.2, bell('D6', 1), 0.15))


BUILDINGS = {2101: door, 2102: hall_bell, 2103: purse, 2104: water, 2105: anvil, 2106: roll_of_drums, 2107: leaves, 2108: spell_hums}
QUIET = dict.fromkeys(BUILDINGS.values(), 0.3) | {click: 0.3, fits: 0.25, does_not_fit: 0.3, steps: 0.3, wheel: 0.3}
