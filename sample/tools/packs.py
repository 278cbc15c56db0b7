#!/usr/bin/env python3
"""packs.py CONTENT ARCHIVE...: makes each archive, named as seen from CONTENT, from the folder of its name, and writes
xml/RoleMD5.xml and xml/ResMD5.xml, which tell of those with heroes and of those with icons."""
import hashlib
import sys
import zipfile
from pathlib import Path


def pack(archive):
    with zipfile.ZipFile(archive, 'w', zipfile.ZIP_DEFLATED) as zipped:
        for file in sorted(archive.with_suffix('').iterdir()):
            zipped.writestr(zipfile.ZipInfo(file.name), file.read_bytes(), zipfile.ZIP_DEFLATED)  # the same each time


def entry(path, archive):
    data = archive.read_bytes()
    return '    <Pack Path="%s" MD5="%s" Size="%d"/>\n' % (path, hashlib.md5(data).hexdigest(), len(data))


def main(content, *names):
    entries = {'RoleMD5': '', 'ResMD5': ''}
    for name in names:
        archive = content / name
        pack(archive)
        path = name.removeprefix('../packs/')
        is_icon = path.startswith('icon/')
        entries['ResMD5' if is_icon else 'RoleMD5'] += entry(path if is_icon else path.removesuffix('.zip'), archive)
    for list_, text in entries.items():
        (content / 'xml' / (list_ + '.xml')).write_text('<Packs>\n%s</Packs>\n' % text)


if __name__ == "__main__":
    main(Path(sys.argv[1]), *sys.argv[2:])
