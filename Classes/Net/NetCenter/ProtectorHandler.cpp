#include "Classes/Net/NetCenter/ProtectorHandler.h"

#include "Classes/Net/Message.h"

void RequestProtectorLineup(E_Game_State battle, const std::vector<int>& heroes) {
    send<4207, 76>(put<8, u32>(battle), list<12, u32, 16>(heroes));
}
