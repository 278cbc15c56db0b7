#include "Classes/Net/NetCenter/EvolutionHandler.h"

#include "Classes/Logic/Hero/Player_Evolution.h"
#include "Classes/Net/Message.h"

void RequestEvolutionBPBuyVip() { send<6569, 8>(); }
void RequestEvolutionBuyGift(int gift) { send<6571, 9>(put<8, u8>(gift)); }

RESP(6564, EvolutionInfo, Player_Evolution);
