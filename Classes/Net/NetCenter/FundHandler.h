// Funds. The hero fund pays day by day; the growth funds pay at each stage that the player reaches.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

struct WIRE Fund {
    u8 id, isBought;
    u16 reached, claimed, claimedPaid;  // all three: stages
    u32 filler;
};

union MSG_RESP_FUND_INFO {
    RECORD(256, 4233);
    AT(4, i32 count);
    LIST(16, Fund, 20, funds, count);
};

union MSG_RESP_FUND_SYNC {
    RECORD(16, 4235);
    AT(4, Fund fund);
};

union MSG_RESP_FUND_REWARD {
    RECORD(6, 4234);
    AT(4, u8 result, isPurchase);
};

// ---- the hero fund

enum E_FundReward : u8 { FundReward_First = 1, FundReward_Second = 2 };  // Second: only with the gift

struct WIRE HeroFundTask {
    u16 progress;
    u8 id, taken;                        // taken: E_FundReward
    std::array<LargeReward, 4> rewards;  // the free reward, then those of the gift
    u8 giftCount, filler[3];
};

union MSG_RESP_HEROFUNDINFO {
    RECORD(820, 1993);
    AT(4, u8 opens, result);
    AT(8, u32 price; u16 hero; u8 fund, hasGift);  // hero: the mark of the hero who is shown
    LIST(16, HeroFundTask, 20, tasks, count);
    AT(816, u8 count);
};

union MSG_RESP_HEROFUND_GAIN {
    struct State {
        u16 progress;
        u8 id, taken;
    };
    RECORD(1024, 1994);
    AT(4, u8 result, rewardCount);
    AT(10, u8 fund, hasGift);
    LIST(12, State, 20, states, count);
    AT(92, u8 count);
    LIST(96, LargeReward, 116, rewards, rewardCount);
};

union MSG_RESP_HEROFUND_GIFTBUY {
    RECORD(6, 1995);
    AT(4, u8 result, fund);
};

union MSG_RESP_HEROFUND_TIPFLAG {
    RECORD(5, 1997);
    AT(4, u8 hasNews);
};

void RequestFundInfo();
void RequestFundGain(int fund);
void RequestFundStage(int fund, int stage);

union MSG_REQUEST_FUNDGAIN {
    RECORD(13, 1992);
    AT(8, u32 claims; u8 fund);  // claims 0: asks for all funds
};
