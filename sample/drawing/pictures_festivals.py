"""Festivals: the lamps that battles bring, and a sign for each kind of festival."""
import icons as i
from icons import GOLD, STEEL
from pictures import icons

icons('icon/bag', 88, {'festivallamp': (i.on_disc_with, GOLD, i.lamp)})
icons('ui/res/festival', 128, {'0': i.basket, '1': i.lamp, '2': i.people, '3': i.banner})
icons('ui/res', 36, {'arrow_right': (i.arrow, 90), 'arrow_right_r': (i.arrow, 90, STEEL)})
