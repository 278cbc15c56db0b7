#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

enum E_SignUp : int { Sign_Today = 0, Sign_Missed = 1, Sign_Video = 2, Sign_Bonus = 3 };

struct SignItemInfo {
    u16 count;
    std::array<ItemInfo, 5> items;

    std::vector<ItemInfo> List() const {
        return {items.begin(), items.begin() + std::min<size_t>(count, items.size())};
    }
    std::vector<TypeResInfoBig> Rewards() const {
        std::vector<TypeResInfoBig> rewards;
        for (const ItemInfo& item : List()) rewards.push_back({GoodsKind::Item, item.id, item.count});
        return rewards;
    }
};
static_assert(sizeof(SignItemInfo) == 22);

// Diary of Stars: seven days to sign in on. Each has a reward, and a bonus for players who bought it; many days bring
// one more.
union MSG_RESP_SIGN_INFO {
    static constexpr int Days = 7;
    RECORD(392, 1651);
    AT(12, u32 seconds);  // until the next day begins
    AT(16, u64 filled);
    AT(24, u8 today, signedDays, neededDays, gotTotal, signedLate, isPlain);  // isPlain: without the bonus
    AT(32, std::array<u8, Days> isSigned, gotBonus);
    ROWS(46, SignItemInfo, Days, rewards, Days);
    ROWS(200, SignItemInfo, Days, bonuses, Days);
    ROWS(354, SignItemInfo, 1, total, 1);
    AT(376, u8 hasBought);
    AT(384, u32 price);  // of the bonus, in diamonds
};

union MSG_RESP_SIGN_INFO_UPDATE {
    RECORD(40, 1652);
    AT(4, u8 today, signedDays, gotTotal, signedLate);
    AT(8, std::array<u8, MSG_RESP_SIGN_INFO::Days> isSigned, gotBonus);
    AT(24, u8 hasBought);  // like the end of the whole record
    AT(32, u32 price);
};

union MSG_RESP_SIGN_UP {
    RECORD(8, 1654);
    AT(4, u8 result);
    AT(6, u8 kind, videos);
};

union MSG_RESP_SIGN_REWARD {
    RECORD(5, 1656);
    AT(4, u8 result);
};

void RequestSignInfo();
void RequestSignUp(int day, E_SignUp kind);
void RequestSignReward(u8 reward);  // reward 0: the one for many signed days

union MSG_REQUEST_SIGNUP {
    RECORD(24, 1653);
    AT(8, u64 me; u8 filler16[4], day, kind);
};

union MSG_REQUEST_SIGNREWARD {
    RECORD(24, 1655);
    AT(8, u64 me; u8 filler16[4], reward);
};
