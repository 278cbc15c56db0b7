/*
 * Asks for draws and rewards of the timed pools and routes the answers to four player objects:
 * recruiting, chips, timed pools and the infinite draw. The senders keep no state; what a draw
 * brought is known once its answer reaches the player object. The answers numbered 15xx have no
 * sender here.
 */
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"

#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Net/Message.h"

void RequestHeroACInfo() { sendQuestion<6094, 8>(); }
// Two answers are named because the lottery's draw comes back as 6110, the others as 6097. Draw
// kinds fit a byte: ten heroes as cards is 10 + 1 = 11.
void RequestHeroACGet(int draw) { send(MSG_REQUEST_HEROACGET{.draw = u8(draw)}, answeredBy<6097, 6110>); }
void RequestHeroExtraAtion() { sendQuestion<6209, 8>(); }
void RequestHeroExtraAtionGet(int draw) { send(MSG_REQUEST_HEROEXTRAATIONGET{.draw = u8(draw)}); }
void RequestHeroExtraAtionClaim(int box) { send(MSG_REQUEST_HEROEXTRAATIONCLAIM{.box = u8(box)}); }

void RequestHeroInfiniteInfo() { sendQuestion<6168, 8>(); }
void RequestHeroInfiniteChoose(int pool, E_InfiniteOperation operation) {
    send(MSG_REQUEST_HEROINFINITECHOOSE{.pool = u8(pool), .operation = u8(operation)});
}
void RequestHeroInfiniteGemgifBuy(int pool) { send(MSG_REQUEST_HEROINFINITEGEMGIFBUY{.pool = u8(pool)}); }
void RequestHeroInfiniteGetReward(int pool, int draw, int asCards) {
    send(MSG_REQUEST_HEROINFINITEGETREWARD{.pool = u8(pool), .draw = u8(draw), .asCards = u8(asCards)});
}

// Copies the rewards in use, reordering each from the wire's amount, id, kind to kind, id, amount.
// A count of 0 gives an empty list.
std::vector<TypeResInfoBig> ExtractionBox::all() const {
    std::vector<TypeResInfoBig> all;
    // The count comes from the message, so it is capped at the array's 10 places: a count of 12
    // still reads 10.
    for (size_t i = 0; i < std::min<size_t>(count, rewards.size()); ++i)
        all.push_back({rewards[i].kind, rewards[i].id, rewards[i].amount});
    return all;
}

// ---- answers

RESP(1503, CreateHero, Player_HeroRecruit);
RESP(1539, CreateHeroEx, Player_HeroRecruit);
RESP(1511, HeroClipExchange, Player_HeroChips);
RESP(1541, HeroClipExchangeEx, Player_HeroChips);
RESP(1549, HeroClipBatchExchange, Player_HeroChips);
RESP(1552, HeroManualInfo, Player_HeroChips);
RESP(1553, UpdateHeroManual, Player_HeroChips);
RESP(1555, HeroManualExchange, Player_HeroChips);

RESP(6095, HeroACInfo, Player_HeroPools);
// Shares its record type with 6218 below; the message number tells which pool the chances belong
// to.
RESP(6219, HeroAcProbability, Player_HeroPools);
RESP(6097, HeroACGet, Player_HeroPools);
RESP(6197, HeroACBuy, Player_HeroPools);
RESP(6109, HeroLotteryInfo, Player_HeroPools);
RESP(6110, HeroLotteryGet, Player_HeroPools);
RESP(6210, HeroExtraAtion, Player_HeroPools);
RESP(6218, HeroExtraAtionProbability, Player_HeroPools);
RESP(6212, HeroExtraAtionGet, Player_HeroPools);
RESP(6214, HeroExtraAtionClaim, Player_HeroPools);

RESP(6169, HeroInfiniteInfo, Player_HeroInfinite);
RESP(6171, HeroInfiniteChoose, Player_HeroInfinite);
RESP(6173, HeroInfiniteGetReward, Player_HeroInfinite);
RESP(6180, HeroInfiniteGemgifBuy, Player_HeroInfinite);
RESP_TO(6175, RespRespHeroInfiniteText, Player_HeroInfinite, Server_RespHeroInfiniteText);
