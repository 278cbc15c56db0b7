/*
 * Turns the group's spending into levels on two ladders. Index 0 or 1 picks the ladder in each
 * array, 0 for credit and 1 for diamonds, and steps holds what one level costs. The Server_
 * methods store what arrives, and levels, rests and waiting gifts are calculated anew on each
 * call.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"
#include "Classes/UI/Common/AlertSimpleItemListBoxFrame.h"

// Three of a purse: the group of three players who climb two ladders with what they spend.
class Player_GroupConsumption {
  public:
    static inline Single<Player_GroupConsumption> m_pThis;
    using Chances = std::vector<TypeResInfoBig_P>;
    const MSG_RESP_AC_TAG_TEAM_BUY_INFO& GetInfo() const { return m_info; }
    const std::vector<MsgACTeamBuyReward>& GetRewards() const { return m_rewards; }
    const Chances& GetGifts(size_t ladder) const { return m_gifts[ladder]; }
    // Only full steps count: 250 spent with steps of 100 gives level 2. Steps of 0 give level 0
    // instead of a division by zero.
    int GetLevel(size_t ladder) const {
        return m_info.steps[ladder] ? int(m_info.spent[ladder] / m_info.steps[ladder]) : 0;
    }
    // What is already spent towards the next level: 50 in the same example.
    u32 GetRest(size_t ladder) const {
        return m_info.steps[ladder] ? m_info.spent[ladder] % m_info.steps[ladder] : m_info.spent[ladder];
    }
    int GetWaitingGifts(size_t ladder) const;
    bool IsClaimed(size_t ladder, u32 level) const;
    bool IsLeader() const;

    void Server_RespGroupConsumptionInfo(const MSG_RESP_AC_TAG_TEAM_BUY_INFO* message);
    void Server_RespGroupConsumptionOperate(const MSG_RESP_AC_TEAM_BUY_OPERATE* message);
    void Server_RespGroupConsumptionReward(const MSG_RESP_AC_TEAM_BUY_REWARD* message);
    void Server_RespGroupConsumptionGroupSync(const MSG_RESP_AC_TEAM_BUY_GROUP_SYNC* message);
    void Server_RespGroupConsumptionLeftReward(const MSG_RESP_AC_TAG_TEAM_BUY_LEFT_REWARD* message);
    void Server_RespGroupConsumptionRightReward(const MSG_RESP_AC_TAG_TEAM_BUY_RIGHT_REWARD* message);

  private:
    MSG_RESP_AC_TAG_TEAM_BUY_INFO m_info{};
    std::vector<MsgACTeamBuyReward> m_rewards;
    std::array<Chances, 2> m_gifts;
};
