"""Reads XML files. Whoever has made a mistake in one is told its place."""
import sys
import xml.etree.ElementTree as xml


def read(path):
    try:
        return xml.parse(path)
    except xml.ParseError as fault:
        sys.exit(f"{path}:{fault.position[0]}: {str(fault).split(':')[0]}")
    except OSError as fault:
        sys.exit(f"{path}: {fault.strerror}")
