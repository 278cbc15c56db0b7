#include "Classes/Net/NetCenter/ProtectorHandler.h"

#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Net/Message.h"

void RequestProtectorActivate() { send<4202, 9>(); }
void RequestProtectorUpgrade(u16 camp, u8 paid) { send<4204, 11>(put<8, u16>(camp), put<10, u8>(paid)); }
void RequestCampStarActivate(u16 camp, u8 star, u8 paid) {
    send<4212, 12>(put<8, u8>(camp), put<9, u8>(star), put<10, u8>(paid));
}
void RequestProtectorLineup(E_Game_State battle, const std::vector<int>& heroes) {
    send<4207, 76>(put<8, u32>(battle), list<12, u32, 16>(heroes), unanswered);
}

RESP(4201, ProtectorsInfo, Player_HeroCamps);
RESP(4203, ProtectorActivate, Player_HeroCamps);
RESP(4205, ProtectorUpgrade, Player_HeroCamps);
RESP(4213, CampStarActivate, Player_HeroCamps);
