/*
 * Sends purchases in the alliance's shop and the question about its level, and routes the answers
 * to Player_Consortia.
 */
#include "Classes/Net/NetCenter/AllianceShopHandler.h"

#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Net/Message.h"

// The answer is named because 3531, the next number, is the list of purchases.
void RequestGuildShopBuy(int alliance, int goods, int count) {
    send(MSG_REQUEST_GUILDSHOPBUY{.alliance = alliance, .goods = u16(goods), .count = u16(count)}, answeredBy<3532>);
}
void ReqAllianceShopLv(int alliance) { sendQuestion(MSG_REQUEST_ALLIANCESHOPLEVEL{.alliance = alliance}); }

RESP(3531, GuildShopDB, Player_Consortia);
RESP(3532, GuildShopBuy, Player_Consortia);
RESP(3563, AllianceMallLv, Player_Consortia);
