"""Other looks of buildings: the same drawings in other colours. Light stays light."""
import colorsys
import re

SKINNED = 1, 2, 3, 22  # the buildings that have other looks


def hls(color):
    return colorsys.rgb_to_hls(*(int(color[i:i + 2], 16) / 255 for i in (1, 3, 5)))


def hexed(hue, lightness, saturation):
    return '#%02x%02x%02x' % tuple(round(part * 255) for part in colorsys.hls_to_rgb(hue % 1, min(lightness, 1), min(saturation, 1)))


def shines(hue, lightness, saturation):
    return saturation > 0.75 and lightness > 0.6 and 0.08 < hue < 0.18


def frost(color):
    """Roofs of ice and walls of snow."""
    hue, lightness, saturation = hls(color)
    if shines(hue, lightness, saturation):
        return color
    return hexed(0.56 + (hue - 0.5) * 0.06, lightness * 0.78 + 0.2, saturation * 0.6 + 0.05)


def ember(color):
    """Dark stone in which a fire has never gone out."""
    hue, lightness, saturation = hls(color)
    if shines(hue, lightness, saturation):
        return color
    return hexed(0.02 + (hue - 0.5) * 0.05, lightness * 0.72, saturation * 0.55 + 0.18)


SERIES = {2: frost, 3: ember}  # by their marks in the table of looks


def dyed(picture, series):
    picture.dye = lambda svg: re.sub(r'#[0-9a-fA-F]{6}\b', lambda found: SERIES[series](found[0]), svg)
    return picture
