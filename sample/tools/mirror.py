#!/usr/bin/env python3
"""mirror.py LAYOUT MIRRORED: writes a layout as the right-to-left language has it. What stood at a distance from the
left stands at the same distance from the right, and texts are aligned to the other side."""
import sys
import xml.etree.ElementTree as xml

OTHER_SIDE = {"X": "Right", "Right": "X", "R_X": "R_Right", "R_Right": "R_X"}
ALIGNMENT = {"0": "2", "2": "0"}


def mirror(control):
    sides = {OTHER_SIDE[name]: control.attrib.pop(name) for name in OTHER_SIDE if name in control.attrib}
    if not sides and int(control.get("Center", 0)) % 2 == 0:
        sides = {"Right": "0"}
    control.attrib.update(sides)
    if "TextAlignment" in control.attrib and "ATextAlignment" not in control.attrib:
        control.set("TextAlignment", ALIGNMENT.get(control.get("TextAlignment"), "1"))


def main(source, target):
    layout = xml.parse(source)
    for parent in layout.iter():
        for control in parent:
            if control.tag != "Template":
                mirror(control)
    layout.write(target, encoding="utf-8")


main(*sys.argv[1:])
