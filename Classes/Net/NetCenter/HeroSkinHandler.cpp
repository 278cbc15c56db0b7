/*
 * Sends requests to upgrade, exchange and wear looks, and passes the answers to Player_HeroSkin.
 * The exception is the upgrade info, which may describe another player.
 */
#include "Classes/Net/NetCenter/HeroSkinHandler.h"

#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Message.h"

void RequestHeroSkinUpgrade(int skin) { send(MSG_REQUEST_HEROSKINUPGRADE{.skin = u16(skin)}); }
// The count travels as one byte, so it must stay within 255: 256 would arrive as 0.
void RequestHeroSkinExchange(int skin, int count) {
    send(MSG_REQUEST_HEROSKINEXCHANGE{.skin = u16(skin), .count = u8(count)});
}
void RequestUseHeroSkin(int skinOrItem, UseSkinMode mode, int mark) {
    send(MSG_REQUEST_USEHEROSKIN{.mode = u8(mode), .skinOrItem = u16(skinOrItem), .mark = u16(mark)});
}

RESP(3351, HeroSkinInfo, Player_HeroSkin);
RESP(3353, HeroSkinExchange, Player_HeroSkin);
RESP(3355, UseHeroSkin, Player_HeroSkin);
RESP(3356, UpdateHeroSkin, Player_HeroSkin);
RESP(3357, UpdateHeroIdViaSkin, Player_HeroSkin);
RESP_TO(2165, RespHeroSkinUpdateUpgrade, Player_HeroSkin, Server_RespHeroSkinUpdateUpgrade);
// The same message serves two views. Comparing the owner keeps another player's look levels out of
// the user's own data.
HANDLER(2166, RespHeroSkinUpgradeInfo, MSG_RESP_NEW_HEROSKINUP_INFO) {
    if (m->owner == GetUserId())
        Player_HeroSkin::m_pThis->Server_RespHeroSkinUpgradeInfo(m);
    else
        GetChoosePlayer()->Server_RespHeroSkinUpgradeInfo(m);
}
