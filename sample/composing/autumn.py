"""The music of the city in its autumn look."""
import synth
from pieces import TONES, notes
from synth import Mix

CHORDS = 'Em C G D Em C Am B C G Am Em C Am B Em'.split()
TUNE = '''B4:1.5 E5:0.5 G5:2 | E5 D5 C5 E5 | D5:1.5 B4:0.5 G4:2 | A4 B4 A4 F#4 | G4:1.5 B4:0.5 E5:2 | G5 F#5 E5 C5 | E5 C5 A4 C5 | B4:3 -:1 |
    G5:1.5 E5:0.5 C5:2 | D5:1.5 B4:0.5 G4:2 | C5 B4 A4 C5 | B4 G4 E4:2 | E5:1.5 G5:0.5 C5:2 | C5 E5 A4 C5 | B4 A4 G4 F#4 | E4:4'''


def leaves_come_down():
    """A slow round: first a flute over the harp, then bells that fall through it like leaves."""
    beat = 0.52
    length = len(CHORDS) * 4 * beat
    mix = Mix(2 * length)
    for bar, chord in enumerate(2 * CHORDS):
        tones, start = TONES[chord].split(), bar * 4 * beat
        mix.add(synth.bass(tones[0], 1), start, 0.5, True)
        for step, tone in enumerate((4, 3, 2, 1, 3, 2, 1, 2)):
            mix.add(synth.harp(tones[tone], 1), start + step * beat / 2, 0.45 if step % 4 else 0.6, True)
        for tone in tones[2:]:
            mix.add(synth.strings(tone, 4 * beat), start, 0.18, True)
    for time, held, name in notes(TUNE, beat):
        mix.add(synth.flute(name, held), time, 0.55, True)
        mix.add(synth.music_box(name, 1), length + time, 0.65, True)
        if held > beat:
            mix.add(synth.bell(name[:-1] + str(int(name[-1]) + 1), 1), length + time + beat / 2, 0.12, True)
    mix.echo(0.26, 0.3, True)
    return mix


MUSIC = {34: leaves_come_down}
