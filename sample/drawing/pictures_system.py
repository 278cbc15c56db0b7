"""Settings, updates and what else belongs to the account."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED, TEAL
from people import portrait
from pictures import WIDE, add, icons
from pictures_battles import vale


def adults(s):
    s.circle(48, 48, 40, '#ffffff', stroke=RED, stroke_width=9)
    s.text(48, 58.5, '18+', 29, fill='#2a2a2a')


def phone(s):
    s.solid('rect', '#5b6b80', 25, 8, 46, 80, 8)
    s.rect(31, 18, 34, 54, 3, '#cfe6f5')
    s.circle(48, 80, 3.4, '#f7f1e3')


icons(
    'ui/res/setting', 96, {
        'delete': i.cross, 'forum': (i.bubble, '#cfe6f5'), 'bug': i.envelope, 'support': i.bubble,
        'protocol': i.scroll, 'code': i.gift, 'facebook': (i.medal, BLUE, GOLD), 'discord': (i.medal, PURPLE, GOLD),
        'vk': (i.medal, TEAL, GOLD), 'tg': (i.medal, '#7cc4ea', GOLD), 'whatsapp': (i.medal, GREEN, GOLD),
        'cloud_up': (i.arrow, 0, BLUE), 'cloud_down': (i.arrow, 180, GREEN), 'star': (i.medal, GOLD, RED),
        'age': adults, 'people': i.people, 'device': phone, 'passport': i.book_plain
    })
add('ui/res/button', {
    'btn_green.png.pvr.ccz': lambda: f.button('#74b04c'), 'btn_gray.png.pvr.ccz': lambda: f.button('#a89f94'),
    'btn_196_77': lambda: f.button('#74b04c'), 'btn_196_77_b': lambda: f.button('#a89f94')
})
add('ui/res/update', {'required': lambda: portrait('mordan', 320), 'offered': lambda: portrait('lumen', 320)})

# While an update comes, the city wakes up.
HOURS = (('night', ((1, 0, 0.5, 0.46, 0.42), )), ('dusk', ((1, 0, 0.5, 0.46, 0.44), (15, 0, 0.26, 0.52, 0.36))),
         ('storm', ((1, 1, 0.5, 0.46, 0.48), (15, 1, 0.26, 0.52, 0.38), (2, 1, 0.74, 0.5, 0.38))),
         ('morning', ((1, 1, 0.5, 0.46, 0.5), (3, 1, 0.26, 0.52, 0.42), (8, 1, 0.76, 0.5, 0.42))),
         ('morning', ((1, 2, 0.5, 0.44, 0.58), (3, 2, 0.24, 0.5, 0.46), (8, 2, 0.78, 0.48, 0.46))))
for number, (hour, houses) in enumerate(HOURS, 1):
    WIDE['ui/res/load_bk/2/%d.jpg' % number] = (lambda h=hour, b=houses, n=number: vale(1280, 800, h, b, 60 + n), 1, 1)
