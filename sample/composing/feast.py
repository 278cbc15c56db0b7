"""Music and sounds of the altar, where heroes are called."""
import synth
from synth import Mix, bell, drum, harp, music_box, noise
from touches import rising, together

TONES = {'G': 'G2 D3 G3 B3 D4 G4', 'Em': 'E2 B2 E3 G3 B3 E4', 'C': 'C3 G3 C4 E4 G4 C5', 'D': 'D3 A3 D4 F#4 A4 D5', 'Am': 'A2 E3 A3 C4 E4 A4'}
ROUND = 'G D Em C G D C D Em C Am D G C D G'.split()
SONG = '''B4:1.5 D5:0.5 G5:2 | A5:1.5 F#5:0.5 D5:2 | E5 G5 B5 G5 | E5:2 C5:2 | B4:1.5 D5:0.5 G5:2 | A5 B5 A5 F#5 | E5 G5 C6 B5 | A5:4 |
    B5:1.5 G5:0.5 E5:2 | G5:1.5 E5:0.5 C5:2 | A4 C5 E5 A5 | F#5:2 D5:2 | G5 B5 D6 B5 | C6:1.5 B5:0.5 G5 E5 | D5 F#5 A5 C6 | B5:4'''


def lanterns_rise():
    """A round dance under the lanterns."""
    beat = 0.42
    mix = Mix(len(ROUND) * 4 * beat)
    for bar, chord in enumerate(ROUND):
        tones, start = TONES[chord].split(), bar * 4 * beat
        mix.add(synth.bass(tones[0], 1), start, 0.55, True)
        mix.add(synth.bass(tones[1], 1), start + 2 * beat, 0.4, True)
        for step, tone in enumerate((2, 3, 4, 5, 4, 3, 4, 3)):
            mix.add(harp(tones[tone], 1), start + step * beat / 2, 0.55 if step % 4 == 0 else 0.4, True)
        for step, loudness in ((0, 0.5), (1.5, 0.25), (2, 0.35), (3, 0.25)):
            mix.add(drum('C3', 1), start + step * beat, loudness, True)
        for tone in tones[2:5]:
            mix.add(synth.strings(tone, 4 * beat), start, 0.18, True)
    time = 0.0
    for word in SONG.replace('|', ' ').split():
        name, _, beats = word.partition(':')
        length = float(beats or 1) * beat
        mix.add(music_box(name, 1), time, 0.75, True)
        mix.add(synth.flute(name, length), time, 0.35, True)
        time += length
    mix.echo(0.28, 0.28, True)
    return mix


def sky_is_asked():
    return together(3.2, (0, noise(1.6, 0.5, 0.5), 0.7), *((0.25 + 0.11 * n, harp(name, 1), 0.6) for n, name in enumerate('G3 B3 D4 G4 B4 D5 G5 B5'.split())))


def sky_is_asked_quickly():
    return together(1.4, *((0.05 * n, harp(name, 1), 0.6) for n, name in enumerate('G4 B4 D5 G5'.split())))


def one_lantern():
    return together(1.8, (0, noise(0.5, 0.2, 0.4), 0.5), (0.5, bell('D6', 1), 0.4), (0.6, music_box('G5', 1), 0.6))


def three_lanterns():
    return together(2.2, *((0.3 + 0.16 * n, bell(name, 1), 0.4) for n, name in enumerate(('G5', 'B5', 'D6'))))


def ten_lanterns():
    return together(2.6, *((0.2 + 0.08 * n, bell(name, 1), 0.34) for n, name in enumerate('G5 A5 B5 D6 E6 G6 E6 D6 B6 D7'.split())))


def great_light():
    return together(2.2, (0, drum('C2', 1), 0.6), *((0.05 * n, bell(name, 1), 0.35) for n, name in enumerate('D6 G6 B6 D7'.split())))


def hero_enters():
    return together(3.0, (0, drum('C2', 1), 0.7), *((0.1 * n, synth.horn(name, 0.9), 0.5) for n, name in enumerate(('G4', 'B4', 'D5', 'G5'))), (0.5, bell('G6', 1), 0.4))


def all_stand_there():
    return rising(bell, 'D6 G6', 0.1, 0.4)


def into_the_bag():
    return together(1.2, *((0.06 * n, music_box(name, 1), 0.5) for n, name in enumerate('G5 E5 D5 B4'.split())))


def chosen():
    return rising(music_box, 'B5 D6', 0.07)


MUSIC = {33: lanterns_rise}
TOUCHES = {
    1068: ten_lanterns, 1069: great_light, 1070: all_stand_there, 1071: hero_enters, 1072: sky_is_asked, 1073: sky_is_asked_quickly,
    1074: into_the_bag, 1075: chosen, 1076: one_lantern, 1077: three_lanterns
}
