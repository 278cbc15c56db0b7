"""The places around the city."""
from pictures import add
from places import PICTURES

add('animation/places', {name + '.png.pvr.ccz': draw for name, draw in PICTURES.items()})
