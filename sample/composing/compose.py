"""compose.py --names: the files this makes. compose.py FOLDER: makes them there."""
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import autumn
import feast
import fights
import opening
import paws
import pieces
import touches
from synth import RATE

MUSIC = {
    1: pieces.evening_in_the_vale, 99: pieces.evening_in_the_vale, 149: pieces.the_road_home,
    148: pieces.over_the_hedge, 801: pieces.won, 802: pieces.lost, 1060: pieces.won, 1061: pieces.lost
} | feast.MUSIC | autumn.MUSIC
TOUCHES = {
    158: touches.click, 159: touches.agreed, 172: touches.fits, 175: touches.does_not_fit, 7: touches.settles,
    4: touches.steps, 160: touches.built, 151: touches.built, 166: touches.coins, 167: touches.crystal,
    6: touches.agreed, 8: touches.reward, 11: touches.promoted, 901: touches.promoted, 903: touches.used, 1044: touches.agreed, 1050: touches.message,
    150: touches.promoted, 161: touches.fits, 449: touches.fits, 526: touches.settles, 1001: touches.used,
    1043: touches.agreed, 1045: touches.steps, 1046: touches.coins, 1048: touches.settles, 1049: touches.agreed,
    1052: touches.agreed, 1053: touches.steps, 1054: touches.built, 1055: touches.steps, 1058: touches.fits,
    1059: touches.wheel, 1057: touches.click, 1056: touches.reward, 168: touches.fits, 171: touches.fits
} | feast.TOUCHES | paws.TOUCHES | fights.SOUNDS | opening.SOUNDS | touches.BUILDINGS
SOUNDS = {number: makers if isinstance(makers, list) else [makers] for number, makers in (MUSIC | TOUCHES).items()}

QUIET = touches.QUIET | fights.QUIET


def file(maker):
    return 'sound/%s.ogg' % maker.__name__


def table():
    rows = ''.join('        <Sound ID="%d" Path="%s"/>\n' % (number, ';'.join(map(file, makers)))
                   for number, makers in SOUNDS.items())
    return '<Sounds>\n    <Group>\n%s    </Group>\n</Sounds>\n' % rows


def loudness(maker):
    return 0.55 if maker in MUSIC.values() else getattr(maker, 'loudest', QUIET.get(maker, 0.5))


def write(folder, maker):
    raw = ['--raw', '--raw-bits', '16', '--raw-chan', '1', '--raw-rate', str(RATE)]
    subprocess.run(['oggenc', '--quiet', *raw, '-q', '2', '-o',
                    Path(folder) / file(maker), '-'], input=maker().pcm(loudness(maker)), check=True)


def main():
    makers = sorted(set(sum(SOUNDS.values(), [])), key=lambda maker: maker.__name__)
    if sys.argv[1:] == ['--names']:
        return print(';'.join(['sound/sound.xml', *map(file, makers)]), end='')
    folder = Path(sys.argv[1])
    (folder / 'sound').mkdir(parents=True, exist_ok=True)
    with ProcessPoolExecutor() as pool:
        list(pool.map(write, [folder] * len(makers), makers))
    (folder / 'sound/sound.xml').write_text(table())


if __name__ == '__main__':
    main()
