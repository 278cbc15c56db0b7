#include "Classes/Net/NetCenter/CelebrityHandler.h"

#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Net/Message.h"

void RequestCelebrityInfo() { sendQuestion<1772, 16>(me()); }
void RequestWorshipCelebrity(i64 user, TYPE_CELEBRITY type) {
    send<1774, 25>(me(), put<16, i64>(user), put<24, u8>(type));
}
void RequestSetCelebrityHero(TYPE_CELEBRITY type, const std::vector<u16>& heroes) {
    send<1776, 30>(me(), put<17, u8>(type), list<18, u16, 6>(heroes).counted<16, u8>());
}

RESP(613, CelebrityGmBulletin, Player_Rank);
RESP(1773, CelebrityInfo, Player_Rank);
RESP(1775, WorshipCelebrity, Player_Rank);
RESP(1777, SetCelebrityHero, Player_Rank);
