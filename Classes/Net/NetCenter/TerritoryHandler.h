// The war for territory.
#pragma once

void RequestTerritoryRespawnHero(int hero, int paid);
void RequestTerritoryBuyRespawn(int count);
