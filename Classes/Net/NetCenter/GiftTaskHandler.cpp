/*
 * Sends the player's gift requests and hands the answers on by message number. The two requests
 * for information go out as questions, while claims, purchases and video rewards go out as plain
 * sends. Answers go to Player_GiftTask, apart from the hero gifts of 1949, which are put on the
 * screen right here.
 */
#include "Classes/Net/NetCenter/GiftTaskHandler.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

std::vector<TypeResInfoBig> MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP::_from(size_t first, size_t count) const {
    std::vector<TypeResInfoBig> all;
    // The end is held to the array's 15 places, whatever count the server sent: first 10 with
    // count 7 ends at 15, not 17, and gives rewards 10 to 14. A count of 0 gives an empty list.
    for (size_t i = first; i < std::min(first + count, rewards.size()); ++i) {
        const GiftReward reward = rewards[i];
        all.push_back({reward.kind, reward.id, reward.amount});
    }
    return all;
}

void RequestGiftTaskInfo() { sendQuestion(MSG_REQUEST_GIFTTASKINFO{.edition = g_GameID}, answeredBy<1932>); }
// The cast keeps the low 16 bits, so a task has to lie between 0 and 65535.
void RequestGainGiftTaskReward(int task) { send(MSG_REQUEST_GAINGIFTTASKREWARD{.task = u16(task)}); }
void RequestBuyGift(int gift) { send(MSG_REQUEST_BUYGIFT{.gift = u16(gift)}); }
void RequestGiftAdsListInfo() { sendQuestion(MSG_REQUEST_GIFTADSLISTINFO{.edition = g_GameID}); }
void RequestGiftAdsItem(int index) { send(MSG_REQUEST_GIFTADSITEM{.index = u8(index)}); }

RESP(1928, GiftTaskStatus, Player_GiftTask);
RESP(1930, GiftTaskComment, Player_GiftTask);
RESP(1931, GiftTaskSubComment, Player_GiftTask);
RESP(1932, GiftTaskInfo, Player_GiftTask);
RESP(1933, UpdateGiftTaskInfo, Player_GiftTask);
RESP(1935, BuyGift, Player_GiftTask);
RESP(1937, GainGiftTaskReward, Player_GiftTask);
RESP(1944, GiftTaskDetailComment, Player_GiftTask);
RESP(1957, GiftTaskExtendUrlInfo, Player_GiftTask);
RESP_TO(1962, RespSubscriptionTextList, Player_GiftTask, Server_SubscriptionTextListInfo);
RESP(1969, NpStatus, Player_GiftTask);
RESP(1977, GiftTaskMainText, Player_GiftTask);
RESP_TO(1986, RespGiftAdsLiftInfoCliam, Player_GiftTask, Server_RespGiftAdsListInfo);
RESP_TO(1989, RespGiftAdsItemReward, Player_GiftTask, Server_RespGiftAdsItem);

HANDLER(1949, RespGiftTaskHeroManualReward, MSG_RESP_GIFTTASK_HEROES) {
    constexpr int Got = 34749;
    // A gift whose hero isn't in the static data is passed over silently; the others still get a
    // message each.
    for (const HeroGift gift : m->gifts())
        if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(gift.hero))
            MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Got), {GetTextInfo(hero->NameID), int(gift.count)}));
}
