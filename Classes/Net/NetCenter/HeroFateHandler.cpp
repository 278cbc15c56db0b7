/*
 * Sends the three fate requests, the one for info as a bare 8-byte record without fields of its
 * own, and passes the four kinds of answer on to Player_HeroFate.
 */
#include "Classes/Net/NetCenter/HeroFateHandler.h"

#include "Classes/Net/Message.h"

void RequestHeroFateInfo() { send<3620, 8>(); }
void RequestHeroFateUpgrade(u16 hero, u8 upgrade, u8 byItems, u8 byCards, u8 paid) {
    send(MSG_REQUEST_HEROFATEUPGRADE{
        .hero = hero, .upgrade = upgrade, .byItems = byItems, .byCards = byCards, .paid = paid});
}
void RequestHeroFateMapReward(u8 map) { send(MSG_REQUEST_HEROFATEMAPREWARD{.map = map}); }

RESP(3621, HeroFateInfo, Player_HeroFate);
RESP(3624, HeroFateUpgrade, Player_HeroFate);
RESP(3625, HeroFateUpdate, Player_HeroFate);
RESP(3627, HeroFateMapReward, Player_HeroFate);
