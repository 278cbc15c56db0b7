#pragma once

// Places for heroes that the player can still add to those of the Hall of Names.
int HeroPlacesLeft();
void AddHeroPlaces();  // takes an item that the player has, or starlight
