#!/usr/bin/env python3
"""join.py PART... OUT: one data file from several: the parts' rows under one root, which has the attributes of all.
Where they stand in a plain <Group>, they join the first one's.
A row with Like="11" has whatever it doesn't say itself from the row of that Id."""
import sys
import xml.etree.ElementTree as xml

from xmlfile import read

*parts, out = sys.argv[1:]
roots = [read(part).getroot() for part in sorted(parts, key=len)]
whole = roots[0]
for root in roots[1:]:
    whole.attrib.update(root.attrib)
    for row in root:
        if row.tag == "Group" and not row.attrib:
            whole[0].extend(row)
        else:
            whole.append(row)
rows = {row.get("Id"): row.attrib for row in whole}
for row in whole:
    if like := row.attrib.pop("Like", None):
        if like not in rows:
            sys.exit(f'{out}: no row has the Id of Like="{like}"')
        row.attrib = rows[like] | row.attrib
xml.ElementTree(whole).write(out, "utf-8")
