#include "Classes/Net/NetCenter/TerritoryHandler.h"

#include "Classes/Net/Message.h"

void RequestTerritoryRespawnHero(int hero, int paid) { send<3243, 20>(me(), put<16, u8>(hero), put<17, u8>(paid)); }
void RequestTerritoryBuyRespawn(int count) { send<3245, 20>(me(), put<16, u8>(count)); }
