#!/usr/bin/env python3
"""join.py PART... OUT: one data file from several: the parts' rows under one root, which has the attributes of all.
Where they stand in a plain <Group>, they join the first one's.
A row with Like="11" has whatever it doesn't say itself from the row of that Id."""
import sys
import xml.etree.ElementTree as xml

from xmlfile import read

*parts, out = sys.argv[1:]
parts.sort(key=len)
roots = [read(part).getroot() for part in parts]
owners = {}
for part, root in zip(parts, roots):
    for row in (row for each in root for row in (each if each.tag == "Group" else [each]) if row.get("Id")):
        if (row.tag, row.get("Id")) in owners:
            sys.exit(f'{part}: Id="{row.get("Id")}" is taken by {owners[row.tag, row.get("Id")]}')
        owners[row.tag, row.get("Id")] = part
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
