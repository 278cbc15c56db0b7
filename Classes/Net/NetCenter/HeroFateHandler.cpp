#include "Classes/Net/NetCenter/HeroFateHandler.h"

#include "Classes/Net/Message.h"

void RequestHeroFateInfo() { send<3620, 8>(); }
void RequestHeroFateUpgrade(u16 hero, u8 upgrade, u8 byItems, u8 byCards, u8 paid) {
    send<3623, 16>(put<8, u16>(hero), put<10, std::array<u8, 4>>(std::array{upgrade, byItems, byCards, paid}));
}
void RequestHeroFateMapReward(u8 map) { send(MSG_REQUEST_HEROFATEMAPREWARD{.map = map}); }

RESP(3621, HeroFateInfo, Player_HeroFate);
RESP(3624, HeroFateUpgrade, Player_HeroFate);
RESP(3625, HeroFateUpdate, Player_HeroFate);
RESP(3627, HeroFateMapReward, Player_HeroFate);
