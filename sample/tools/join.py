#!/usr/bin/env python3
"""join.py PART... OUT: one data file from several: the parts' rows under one root, which has the attributes of all.
A row with Like="11" has whatever it doesn't say itself from the row of that Id."""
import sys
import xml.etree.ElementTree as xml

*parts, out = sys.argv[1:]
roots = [xml.parse(part).getroot() for part in sorted(parts, key=len)]
whole = roots[0]
for root in roots[1:]:
    whole.attrib.update(root.attrib)
    whole.extend(root)
rows = {row.get("Id"): row.attrib for row in whole}
for row in whole:
    if like := row.attrib.pop("Like", None):
        row.attrib = rows[like] | row.attrib
xml.ElementTree(whole).write(out, "utf-8")
