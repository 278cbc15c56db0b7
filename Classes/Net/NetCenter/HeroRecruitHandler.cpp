#include "Classes/Net/NetCenter/HeroRecruitHandler.h"

#include "Classes/Logic/Player.h"
#include "Classes/Net/Message.h"

void RequestHeroACInfo() { send<6094, 8>(); }
void RequestHeroACGet(int draw) { send<6096, 9>(put<8, u8>(draw)); }
void RequestHeroExtraAtion() { send<6209, 8>(); }
void RequestHeroExtraAtionGet(int draw) { send<6211, 9>(put<8, u8>(draw)); }
void RequestHeroExtraAtionClaim(int box) { send<6213, 9>(put<8, u8>(box)); }

void RequestHeroInfiniteInfo() { send<6168, 8>(); }
void RequestHeroInfiniteChoose(int pool, E_InfiniteOperation operation) {
    send<6170, 10>(put<8, u8>(pool), put<9, u8>(operation));
}
void RequestHeroInfiniteGemgifBuy(int pool) { send<6179, 9>(put<8, u8>(pool)); }
void RequestHeroInfiniteGetReward(int pool, int draw, int asCards) {
    send<6172, 11>(put<8, u8>(pool), put<9, u8>(draw), put<10, u8>(asCards));
}

std::vector<TypeResInfoBig> ExtractionBox::all() const {
    std::vector<TypeResInfoBig> all;
    for (size_t i = 0; i < std::min<size_t>(count, rewards.size()); ++i)
        all.push_back({rewards[i].kind, rewards[i].id, rewards[i].amount});
    return all;
}

// ---- answers

RESP(1503, CreateHero, Player);
RESP(1539, CreateHeroEx, Player);
RESP(1511, HeroClipExchange, Player);
RESP(1541, HeroClipExchangeEx, Player);
RESP(1549, HeroClipBatchExchange, Player);
RESP(1552, HeroManualInfo, Player);
RESP(1553, UpdateHeroManual, Player);
RESP(1555, HeroManualExchange, Player);

RESP(6095, HeroACInfo, Player);
RESP(6219, HeroAcProbability, Player);
RESP(6097, HeroACGet, Player);
RESP(6197, HeroACBuy, Player);
RESP(6109, HeroLotteryInfo, Player);
RESP(6110, HeroLotteryGet, Player);
RESP(6210, HeroExtraAtion, Player);
RESP(6218, HeroExtraAtionProbability, Player);
RESP(6212, HeroExtraAtionGet, Player);
RESP(6214, HeroExtraAtionClaim, Player);

RESP(6169, HeroInfiniteInfo, Player);
RESP(6171, HeroInfiniteChoose, Player);
RESP(6173, HeroInfiniteGetReward, Player);
RESP(6180, HeroInfiniteGemgifBuy, Player);
RESP_TO(6175, RespRespHeroInfiniteText, Player, Server_RespHeroInfiniteText);
