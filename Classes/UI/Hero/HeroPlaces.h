#pragma once

// Places for heroes that the player can still add to those of the Hall of Names.
int HeroPlacesLeft();
void AddHeroPlaces();  // offers more, for an item that the player has, or for starlight
