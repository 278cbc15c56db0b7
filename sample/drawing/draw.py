"""draw.py --names: the files this makes. draw.py FOLDER CUTTER: makes them there, drawing anew only what changed."""
import os
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import acts
import roles  # has no pictures of its own, only data
from catalogue import files
from kit import Picture
from pictures import PICTURES, SHEETS, WIDE
from render import render

PLIST = (
    '<?xml version="1.0" encoding="UTF-8"?>\n<plist version="1.0"><dict>\n<key>frames</key><dict>\n%s</dict>\n'
    '<key>metadata</key><dict><key>format</key><integer>2</integer><key>textureFileName</key><string>%s</string></dict>\n</dict></plist>\n'
)
FRAME = ('<key>%s</key><dict><key>frame</key><string>{{%d,%d},{%d,%d}}</string><key>offset</key><string>{0,0}</string>'
         '<key>rotated</key><false/><key>sourceSize</key><string>{%d,%d}</string></dict>\n')
AT_ONCE = 16  # pictures a process that counts their colours
ONE_THREAD = os.environ | {'OMP_NUM_THREADS': '1'}  # each picture has its own already


def ending(sheet):
    """Battles load the picture of what remains of buildings by the name that it has on phones."""
    return '.pvr.ccz' if sheet == 'animation/remainder/remainder' else '.png'


def pack(frames, name):
    """Rows of pictures, the tallest first; returns the whole sheet and its property list."""
    pictures = sorted(((name, draw()) for name, draw in frames.items()), key=lambda frame: -frame[1].height)
    limit = max(512, max(picture.width for _, picture in pictures) + 4)
    x = y = row = width = 0
    places = []
    for frame, picture in pictures:
        if x + picture.width + 2 > limit:
            x, y, row = 0, y + row + 2, 0
        places.append((frame, picture, x, y))
        x, row, width = x + picture.width + 2, max(row, picture.height), max(width, x + picture.width + 2)
    sheet = Picture(width, y + row)
    for number, (_, picture, x, y) in enumerate(places):
        text = picture.svg().replace('id="d', 'id="s%dd' % number).replace('url(#d', 'url(#s%dd' % number)
        sheet.parts.append(text.replace('<svg ', '<svg x="%d" y="%d" ' % (x, y), 1))
    list_ = ''.join(FRAME % (frame, x, y, p.width, p.height, p.width, p.height) for frame, p, x, y in places)
    return sheet, PLIST % (list_, Path(name).name + '.png')


def changed(folder, names, picture):
    """What was drawn last time stands beside the content; the same drawing need not be drawn again."""
    last = folder.parent / 'drawings' / (names[0].removeprefix('../') + '.svg')
    text = picture.svg()
    if last.exists() and last.read_text() == text and all((folder / name).exists() for name in names):
        for name in names:
            (folder / name).touch()
        return None
    for path in (last, *(folder / name for name in names)):
        path.parent.mkdir(parents=True, exist_ok=True)
    last.write_text('')
    return last, text


def write(file, data):
    data = data if isinstance(data, bytes) else data.encode()
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_bytes(data)


def draw(folder, pictures):
    """Some 250 colours are enough for one picture, and a third of the bytes."""
    new = {}
    for name, picture in pictures:
        if drawing := changed(folder, [name], picture):
            whole = drawing[0].with_suffix('.png')
            render(drawing[1], picture.width, picture.height, whole)
            new[whole] = folder / name, *drawing
    if new:
        subprocess.run(['pngquant', '--quality', '70-98', '--speed', '3', '--force', '--ext', '.few', *new], env=ONE_THREAD)
    for whole, (file, last, text) in new.items():
        few = whole.with_suffix('.few')  # there is none if it would look worse
        (few if few.exists() else whole).replace(file)
        whole.unlink(missing_ok=True)
        last.write_text(text)


def draw_wide(folder, pattern, picture, columns, rows, cutter):
    if new := changed(folder, pieces(pattern, columns, rows), picture):
        whole = new[0].with_suffix('.png')
        render(new[1], picture.width, picture.height, whole)
        subprocess.run([cutter, whole, str(columns), str(rows), folder / pattern], check=True)
        whole.unlink()
        new[0].write_text(new[1])


def pieces(pattern, columns, rows):
    if '%' not in pattern:
        return [pattern]
    return [pattern % (row, column) for row in range(rows) for column in range(columns)]


def main():
    if sys.argv[1:] == ['--names']:
        names = [*files(), *PICTURES] + [name + end for name in SHEETS for end in (ending(name), '.plist')]
        for pattern, (_, columns, rows) in WIDE.items():
            names += pieces(pattern, columns, rows)
        return print(';'.join(names), end='')
    folder, cutter = Path(sys.argv[1]), sys.argv[2]
    for name, text in files().items():
        write(folder / name, text)
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        work = [
            pool.submit(draw_wide, folder, pattern, make(), columns, rows, cutter)
            for pattern, (make, columns, rows) in WIDE.items()
        ]
        pictures = list(PICTURES.items())
        for first in range(0, len(pictures), AT_ONCE):
            some = [(name, make()) for name, make in pictures[first:first + AT_ONCE]]
            work.append(pool.submit(draw, folder, some))
        for name, frames in SHEETS.items():
            sheet, plist = pack(frames, name)
            work.append(pool.submit(draw, folder, [(name + ending(name), sheet)]))
            write(folder / (name + '.plist'), plist)
        for one in work:
            one.result()


if __name__ == "__main__":
    main()
