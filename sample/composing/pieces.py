"""The music. Bars are parted by |; a note is its name, with the beats it lasts after a colon; - is silence."""
import synth
from synth import Mix

MELODY = '''D5:2 B4 | E5:2 G5 | E5 D5 C5 | D5:3 | B4 D5 G5 | F#5:2 D5 | E5 G5 E5 | D5:3 |
    D5:2 B4 | E5:2 G5 | A5 G5 E5 | F#5:2 D5 | G5:2 E5 | E5 D5 C5 | A4 C5 F#4 | G4:3 |
    C5 E5 G5 | D5:2 B4 | C5 E5 A5 | G5:2 E5 | G5 E5 C5 | B4 D5 G5 | A5:1.5 G5:0.5 F#5 | D5:3 |
    D5:2 B4 | E5:2 G5 | C6 B5 G5 | A5:2 F#5 | G5 E5 C5 | B4 A4 F#4 | G4:3 | -:3'''
CHORDS = 'G Em C D G Bm C D G Em C D Em C D G C G Am Em C G D D G Em C D C D G G'.split()
TONES = {
    'G': 'G2 D3 G3 B3 D4', 'Em': 'E2 B2 E3 G3 B3', 'C': 'C3 G3 C4 E4 G4', 'D': 'D3 A3 D4 F#4 A4',
    'Bm': 'B2 F#3 B3 D4 F#4', 'Am': 'A2 E3 A3 C4 E4', 'B': 'B2 F#3 B3 D#4 F#4'
}


def notes(text, beat):
    """Start, length and name of each, in seconds."""
    time = 0.0
    for word in text.replace('|', ' ').split():
        name, _, beats = word.partition(':')
        length = float(beats or 1) * beat
        if name != '-':
            yield time, length, name
        time += length


def evening_in_the_vale(bars=32, beat=0.58, voices=True):
    """A slow waltz for a music box, a harp and a flute; it goes round."""
    mix = Mix(bars * 3 * beat)
    for bar, chord in enumerate(CHORDS[:bars]):
        tones = TONES[chord].split()
        start = bar * 3 * beat
        mix.add(synth.bass(tones[0], 1), start, 0.55, True)
        for step, tone in enumerate((1, 2, 3, 4, 3, 2) if bar % 2 == 0 else (1, 3, 4, 2, 4, 3)):
            mix.add(synth.harp(tones[tone], 1), start + step * beat / 2, 0.5 if step else 0.6, True)
        for tone in tones[2:]:
            mix.add(synth.strings(tone, 3 * beat), start, 0.2, True)
    part = 8 * 3 * beat
    for time, length, name in notes(MELODY, beat) if voices else ():
        if time >= bars * 3 * beat:
            break
        section = int(time / part)
        if section != 2:
            mix.add(synth.music_box(name, 1), time, 0.8, True)
        if section in (1, 2):
            mix.add(synth.flute(name, length), time, 0.55 if section == 2 else 0.35, True)
        if section == 3 and length > beat:
            mix.add(synth.bell(name[:-1] + str(int(name[-1]) + 1), 1), time, 0.12, True)
    mix.echo(0.31, 0.3, True)
    return mix


def the_road_home():
    """The same, far away: while the game loads."""
    return evening_in_the_vale(8, 0.66, False)


def over_the_hedge():
    """For battles: plucked strings that hurry, drums, and horns above."""
    beat, bars = 0.23, 16
    chords = 'Em Em C D Em Em C B Am Em C D Am Em B Em'.split()
    lead = '''- - - - - - - - | E4:3 G4 B4:4 | A4:3 G4 E4:4 | F#4:3 A4 D5:4 | B4:8 | E4:3 G4 B4:4 | C5:3 B4 G4:4 | F#4:4 D#4:4 |
        A4:3 C5 E5:4 | D5:3 B4 G4:4 | E5:3 D5 C5:4 | A4:4 F#4:4 | C5:3 B4 A4:4 | B4:3 G4 E4:4 | F#4:4 D#4:4 | E4:8'''
    mix = Mix(bars * 8 * beat)
    for bar, chord in enumerate(chords):
        tones, start = TONES[chord].split(), bar * 8 * beat
        for step, tone in enumerate((2, 3, 4, 3, 2, 4, 3, 4)):
            mix.add(synth.pizzicato(tones[tone], 1), start + step * beat, 0.5 if step % 4 else 0.75, True)
        for step in (0, 3, 4, 6):
            mix.add(synth.bass(tones[0], 1), start + step * beat, 0.5, True)
        for step, note, loudness in ((0, 'E2', 0.9), (3, 'A2', 0.45), (4, 'E2', 0.7), (6, 'A2', 0.5),
                                     (7, 'C3', 0.4 * (bar % 4 == 3))):
            mix.add(synth.drum(note, 1), start + step * beat, loudness * 0.8, True)
        for tone in tones[2:]:
            mix.add(synth.strings(tone, 8 * beat), start, 0.25, True)
    for time, length, name in notes(lead, beat):
        mix.add(synth.horn(name, length), time, 0.5, True)
    mix.echo(0.19, 0.22, True)
    return mix


def fanfare(lead, chords, beat, voice):
    mix = Mix(9 * beat + 1.5)
    for time, length, name in notes(lead, beat):
        mix.add(voice(name, length), time, 0.7), mix.add(synth.bell(name, 1), time, 0.15)
    for i, chord in enumerate(chords):
        for tone in TONES[chord].split():
            mix.add(synth.strings(tone, 3 * beat), i * 3 * beat, 0.4)
    mix.echo(0.24, 0.3)
    return mix


def won():
    return fanfare('G4:0.5 B4:0.5 D5:1 G5:1 F#5:0.5 G5:0.5 A5:1 B5:4', ('G', 'D', 'G'), 0.32, synth.horn)


def lost():
    return fanfare('E5:1 D5:1 B4:1 C5:1 A4:1 F#4:1 E4:3', ('Em', 'Am', 'Em'), 0.42, synth.flute)
