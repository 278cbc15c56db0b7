#!/usr/bin/env python3
"""mirror.py LAYOUTS TARGET: writes a folder's layouts as the right-to-left language has them to TARGET/arab, and as
they are to TARGET/left. What stood at a distance from the left stands at the same distance from the right, texts are
aligned to the other side, and arrows point there. What lies in a canvas with Mirror="0" stays as it is: the parts of one
picture, numbers that are added, or what the game places from the left itself. What has OnMap="1" even keeps its place:
it speaks of that side of the map, or belongs to what the game fills from the left. With Mirror="1" beside it, what
lies in it is mirrored there. A picture with Mirror="1" is turned itself. A list that scrolls sideways begins at the
right, unless it stands aside, where lists stay in their places, or has Turns="0"; with Turns="1" it does so there, too.
What stays beside such a list can be given another place with MirrorX. A bar fills from the right, unless it has
Turns="0", as where the game places marks along it from the left."""
import pathlib
import re
import shutil
import sys

from xmlfile import read

OTHER_SIDE = {"X": "Right", "Right": "X", "R_X": "R_Right", "R_Right": "R_X"}
ALIGNMENT = {"0": "2", "2": "0"}
CUT_OUT = {"1": "2", "2": "1"}  # the side of the display at which it keeps clear of the cut-out
ARROW = re.compile(r"/(arrow|arrow_right|cell_arrow|back|before|last|next|march|picker/first|brings)\.png$")
TURNED_ARROW = re.compile(r"/kq_zjm_(shang|xia)\.png$")  # it points up or down, and to a side by its Rotation
BARS = ("Progress", "ProgressEx")
IN_CELLS = set()
ASIDE = 60  # the measure of TurnList, too
NARROWEST = 500  # a page is as wide as its place, which isn't known here


def width(control, parent):
    if "W" in control.attrib:
        return int(control.get("W"))
    if control.get("Fixed") == "3":
        return parent - float(control.get("OR_W", 0))
    return parent * float(control.get("R_W", 0))


def root_width(source, layout):
    base = layout.get("Inherit")
    if base and "W" not in layout.attrib:
        return root_width(source, read(source.parent / base).getroot())
    return width(layout, NARROWEST)


def sides(control, parent):
    """How much room there is on both sides of it."""
    free = float(control.get("OR_W", 0)) if control.get("Fixed") == "3" else parent - width(control, parent)
    edge = free / 2 if int(control.get("Center", 0)) % 2 else int(control.get("X", control.get("Right", 0)))
    return edge, free - edge


def stands_aside(control, parent):
    """The game leaves lists in their places, so what stands beside one has to stay there as well."""
    one, other = sides(control, parent)
    return control.tag == "ListBox" and min(one, other) >= 0 and abs(one - other) > ASIDE


def begins_at_right(control, parent):
    if control.tag != "ListBox" or control.get("ScrollViewDir") != "0" or control.get("Turns") == "0":
        return False
    one, other = sides(control, parent)
    return abs(one - other) <= ASIDE or control.get("Turns") == "1"


def keeps_places(parent, room):
    """Also when the list stands in a canvas that covers the parent."""
    return any(stands_aside(control, room) or (control.get("R_W") == "1" and keeps_places(control, room))
               for control in parent if control.tag != "Custom")


def are_one_number(have, need):
    """"3/5" in two labels, one up to the other, is read from the left everywhere. In a score each side's points stand
    on its side: there the layout has the second label first."""
    if any("X" not in label.attrib or "W" not in label.attrib for label in (have, need)):
        return False
    gap = int(need.get("X")) - int(have.get("X")) - int(have.get("W"))
    return have.get("TextAlignment") == "2" and need.get("TextAlignment") == "0" and 0 <= gap <= 4


def mirror_number(have, need):
    edge, step = int(have.get("X")), int(need.get("X")) - int(have.get("X"))
    have.set("Right", str(edge + step + int(need.get("W")) - int(have.get("W"))))
    need.set("Right", str(edge))
    del have.attrib["X"], need.attrib["X"]


def mirror_place(control):
    if control.get("Ipx") == "3":  # between the cut-outs of both sides, which are counted from the left
        return control.set("X", str(int(control.get("OR_W")) - int(control.get("X"))))
    if "Ipx" in control.attrib:
        control.set("Ipx", CUT_OUT[control.get("Ipx")])
    sides = {OTHER_SIDE[name]: control.attrib.pop(name) for name in OTHER_SIDE if name in control.attrib}
    if not sides and int(control.get("Center", 0)) % 2 == 0:
        sides = {"Right": "0"}
    # What is scaled grows to the right. The cells of lists are copies, which aren't.
    growth = 0 if id(control) in IN_CELLS else round(int(control.get("W", 0)) * (float(control.get("SC", 1)) - 1))
    for name, sign in (("Right", 1), ("X", -1)):
        if growth and name in sides:
            sides[name] = str(int(sides[name]) + sign * growth)
    control.attrib.update(sides)
    if "RectTouch" in control.attrib and "W" in control.attrib:  # reaches as far on the other side
        x, y, wide, high = map(int, control.get("RectTouch").split(","))
        control.set("RectTouch", "%d,%d,%d,%d" % (int(control.get("W")) - x - wide, y, wide, high))


def mirror_look(control):
    if "TextAlignment" in control.attrib and "ATextAlignment" not in control.attrib:
        control.set("TextAlignment", ALIGNMENT.get(control.get("TextAlignment"), "1"))
    is_arrow = ARROW.search(control.get("Image", "")) or control.get("Text") in ("<", ">")
    is_turned = is_arrow or (control.tag in BARS and control.get("Turns") != "0") or control.get("Mirror") == "1"
    if is_turned and "Rotation" not in control.attrib:
        control.set("RotationY", str(180 - int(control.get("RotationY", 0))))
    if TURNED_ARROW.search(control.get("Image", "")) and "Rotation" in control.attrib:
        control.set("Rotation", str(-int(control.get("Rotation"))))


def reach(parent):
    """How wide it is at least, where its width isn't known here."""
    return max((int(control.get("X")) + int(control.get("W")) for control in parent
                if "X" in control.attrib and "W" in control.attrib), default=0)


def is_beside_title(control, parent):
    """The button that closes the window changes its side, so what is in line with it does as well."""
    if int(control.get("Top", 99)) > 30:
        return False
    edge = int(control.get("X", control.get("Right", 99)))
    return (control.get("Touch") == "1" and edge <= 80) or (parent.tag == "Layout" and int(control.get("H", 99)) <= 64)


def mirror(parent, room, beside_list=False):
    room = max(room, reach(parent)) if parent.get("R_W") == "1" else room
    stays = beside_list or keeps_places(parent, room)
    numbers = [] if stays else [pair for pair in zip(parent, parent[1:]) if are_one_number(*pair)]
    for have, need in numbers:
        mirror_number(have, need)
    done = {id(label) for pair in numbers for label in pair}
    for control in parent:
        if begins_at_right(control, room):
            control.set("HFillOrder", "1")
        if control.get("OnMap") and control.get("Mirror") == "1":
            mirror(control, width(control, room))  # it stands at its side, and is read like the others
        if control.get("OnMap") or 0 < room * 100 < width(control, room):
            continue  # or a pattern, whose copies the game places itself
        if control.get("Mirror") != "0":
            mirror(control, width(control, room), stays and control.get("R_W") == "1")
        if (not stays or is_beside_title(control, parent)) and control.tag != "Template" and id(control) not in done:
            mirror_place(control)
            mirror_look(control)
        if "MirrorX" in control.attrib:
            control.attrib.pop("Right", None)
            control.set("X", control.attrib.pop("MirrorX"))
            if "Ipx" in control.attrib:
                control.set("Ipx", "1")


def write_mirrored(source, target):
    layout = read(source)
    IN_CELLS.clear()
    IN_CELLS.update(id(control) for template in layout.iter("Template") for control in template.iter())
    try:
        mirror(layout.getroot(), root_width(source, layout.getroot()))
    except ValueError as fault:  # a number that isn't one
        sys.exit(f"{source}: {fault}")
    layout.write(target, encoding="utf-8")


def main(layouts, target):
    for source in pathlib.Path(layouts).glob("*.xml"):
        write_mirrored(source, pathlib.Path(target, "arab", source.name))
        shutil.copyfile(source, pathlib.Path(target, "left", source.name))


main(*sys.argv[1:])
