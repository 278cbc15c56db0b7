#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"

#include "Classes/Net/Message.h"

void RequestHeroChampionshipInfo() { send<3650, 16>(me()); }
