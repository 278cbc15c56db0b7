"""What stands for a holiday: small on the main screen, large over its gift."""
import icons as i
from pictures import add, icons
from pictures_offers import scene

for number, (draw, color) in enumerate(((i.lamp, '#5a4a9a'), (i.basket, '#c2863f')), 1):
    icons('ui/res/HolidayGift', 64, {'icon_%d' % number: draw})
    add('ui/res/HolidayGift', {'%d' % number: lambda draw=draw, color=color: scene(draw, color)})
