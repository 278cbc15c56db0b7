"""The camps' protectors: beasts in the colours of their camps, on banners and, once a season, as bosses."""
from creatures import Creature, creature
from figures import FIGURES
from icons import BLUE, GOLD, GREEN, PURPLE, RED
from kit import light


def protector(color, **body):
    return Creature(color, light(color, 0.65), **body)


PROTECTORS = {  # by their camps
    1: ('scarfed', protector(BLUE, ears='round', tail='thick', long=0.6, marks='scarf')),
    2: ('horned', protector(RED, ears='', horns='curled', tail='short', body='wool', marks='face')),
    3: ('candled', protector(GREEN, ears='side', horns='antlers', tail='short', long=1.5, marks='candles')),
    4: ('winged', protector(PURPLE, ears='tuft', tail='', wings='folded', body='bird', beak='#e0a63c')),
    5: ('maned', protector(GOLD, ears='round', tail='long', marks='mane'))
}
for number, (name, one) in PROTECTORS.items():
    FIGURES[name] = 10570 + number, creature(one), 2, 62, 110, 90, 136
