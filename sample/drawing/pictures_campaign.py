"""Where the stages of the campaign's chapters stand on their maps, and the paths between them."""
import math

from catalogue import FILES, paths, xml

PER_CHAPTER, STEP = 6, 44
CHAPTERS = {1: 1, 2: 7, 3: 13, 4: 19, 11: 101, 12: 107, 21: 201, 31: 301}  # with their first stages


# High enough for the stars below a tower to stand clear of the panel, also in a window of 4:3, which presses the map.
def place(stage, chapter):
    return 230 + 340 * stage, round(355 + 40 * math.sin(1.7 * stage + chapter))


for chapter, first in CHAPTERS.items():
    places = [place(n, chapter) for n in range(PER_CHAPTER)]
    FILES['ui/ui_1024_768/dungen_%d.xml' % chapter] = xml(
        'Map', xml('Towers', *(xml('Tower', ID=first + n, X=x, Y=y) for n, (x, y) in enumerate(places))),
        xml('Paths', *paths(places, first, STEP, -70)))
