#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/FundHandler.h"

// Funds for heroes: each task pays once it is done, and once more to a player who has bought the fund's gift.
class Player_HeroFund {
  public:
    static inline Single<Player_HeroFund> m_pThis;
    struct HeroFund {
        u32 price = 0;  // the price of the fund's gift
        u16 hero = 0;   // the hero's mark
        bool hasGift = false;
        std::vector<HeroFundTask> tasks;
    };
    const std::map<int, HeroFund>& GetFunds() const { return m_funds; }
    const HeroFund* GetHeroFundInfo(int fund) const;
    static u8 GetDue(const HeroFund& fund, const HeroFundTask& task);  // rewards that can be claimed, as E_FundReward
    float GetHeroFundTime() const;                                     // seconds
    void SetHeroFundTime(u32 seconds);
    bool IsRecevieFundReward(int fund) const;  // true: a reward can be claimed
    bool HasNews() const { return m_hasNews; }
    void Clear() { *this = {}; }

    void Server_RespHeroFundInfo(const MSG_RESP_HEROFUNDINFO* message);
    void Server_RespHeroFundUpdate(const MSG_RESP_HEROFUND_GAIN* message);
    void Server_RespHeroFundGIFTBuy(const MSG_RESP_HEROFUND_GIFTBUY* message);
    void Server_RespFundRedTip(const MSG_RESP_HEROFUND_TIPFLAG* message);

  private:
    std::map<int, HeroFund> m_funds;
    i64 m_end = 0;  // in server time
    bool m_hasNews = false;
};
