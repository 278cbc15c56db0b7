#pragma once

// The places for heroes that can be had beside those of the altar.
int HeroPlacesLeft();
void AddHeroPlaces();  // by an item that the user has, or for credit
