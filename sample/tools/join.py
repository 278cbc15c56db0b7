#!/usr/bin/env python3
"""join.py PART... OUT: one data file from several: the parts' rows under one root, which has the attributes of all."""
import sys
import xml.etree.ElementTree as xml

*parts, out = sys.argv[1:]
roots = [xml.parse(part).getroot() for part in sorted(parts, key=len)]
whole = roots[0]
for root in roots[1:]:
    whole.attrib.update(root.attrib)
    whole.extend(root)
xml.ElementTree(whole).write(out, "utf-8")
