#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/FundHandler.h"
#include "engine/Log.h"

// The funds for heroes: each of their tasks pays once it is done, and once more to whoever bought the fund's gift.
class Player_HeroFund {
  public:
    static inline Single<Player_HeroFund> m_pThis;
    float GetHeroFundTime() { return Unbuilt("Player::GetHeroFundTime"); }
    struct HeroFund {
        bool hasGift = false;
        std::vector<HeroFundTask> tasks;
    };
    const HeroFund* GetHeroFundInfo(int fund) const;
    bool IsRecevieFundReward(int fund) const;  // something waits to be taken
    bool HasNews() const { return m_hasNews; }
    void Clear() { *this = {}; }

    void Server_RespHeroFundInfo(const MSG_RESP_HEROFUNDINFO* message);
    void Server_RespHeroFundUpdate(const MSG_RESP_HEROFUND_GAIN* message);
    void Server_RespHeroFundGIFTBuy(const MSG_RESP_HEROFUND_GIFTBUY* message);
    void Server_RespFundRedTip(const MSG_RESP_HEROFUND_TIPFLAG* message);

  private:
    std::map<int, HeroFund> m_funds;
    bool m_hasNews = false;
};
