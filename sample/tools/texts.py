#!/usr/bin/env python3
"""texts.py FOLDER TABLES FILE...: writes FOLDER/Text_EN.xml and Text_ARB.xml from files that read
901001 Lantern Hall
    ARB the same in Arabic; where this line is missing, the English text is shown
A line break in a text is written \\n. Skills get the facts of their levels besides (facts.py)."""
import pathlib
import sys
from xml.sax.saxutils import quoteattr

import facts

LANGUAGES = ("EN", "ARB")
PLACES = {}  # the line of each text, by its file and number


def place(file, key):
    return f"{file.name}:{PLACES[file, key]}"


def read(file):
    """The texts of one file: {id: {language: text}}"""
    texts = {}
    for number, line in enumerate(file.read_text("utf-8").splitlines(), 1):
        if not line.strip():
            continue
        key, _, text = line.lstrip().partition(" ")  # some end with a space, before a number
        text = text.replace("\\n", "\n")
        if line[0] != " " and key.isdigit():
            if key in texts:
                sys.exit(f"{file}:{number}: {key} is taken by {place(file, key)}")
            entry = texts[key] = {"EN": text}
            PLACES[file, key] = number
        elif line[0] == " " and texts and key in LANGUAGES and key not in entry:
            entry[key] = text
        else:
            sys.exit(f"{file}:{number}: neither a new text, '901001 Lantern Hall', nor its translation, '    ARB ...'")
    return texts


def main(folder, tables, *names):
    files = [pathlib.Path(name) for name in names]
    features = {file: read(file) for file in files}
    owners = {}
    for file, texts in features.items():
        for key, entry in texts.items():
            other = owners.setdefault(key, file)
            if features[other][key] != entry:
                sys.exit(f"{file}:{PLACES[file, key]}: {key} is taken by {place(other, key)}, which reads otherwise")
    stories = {key: entry for texts in features.values() for key, entry in texts.items()}
    features[pathlib.Path("facts")] = facts.texts_of(pathlib.Path(tables), stories)
    for language in LANGUAGES:
        with open(f"{folder}/Text_{language}.xml", "w", encoding="utf-8") as out:
            out.write("<Texts>\n")
            for file, texts in features.items():
                out.write(f'    <Group Name="{file.stem}">\n')
                for key, entry in texts.items():
                    text = quoteattr(entry.get(language, entry["EN"]), {"\n": "&#10;"})
                    out.write(f'        <Text Id="{key}" Txt={text}/>\n')
                out.write("    </Group>\n")
            out.write("</Texts>\n")


main(*sys.argv[1:])
