#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "engine/Geometry.h"

inline constexpr NC::Event<> WorldBossTold{4501};      // the state of the bosses, or the player's own
inline constexpr NC::Event<> WorldBossSelfTold{4502};  // only the player's own state
inline constexpr NC::Event<> UndeadBossCalled{4378};   // the boss has just come

enum WB_RewardStatus {
    WBReward_Closed,
    WBReward_Open,
    WBReward_NoRank,
    WBReward_Settling,
    WBReward_Taken,
    WBReward_Waits
};

// World Boss: all players wear down the same bosses, each in their own way. Keeps what the server has told of the
// event, and asks again when that is old.
class WorldBossMgr {
  public:
    static inline Single<WorldBossMgr> m_pThis;
    void Clear();
    void Resume();  // after a silent connection
    void Update(float seconds);

    // ---- the event
    const MSG_RESP_WORLDBOSS_INFO& GetInfo() const { return m_info; }
    const MSG_RESP_WORLDBOSS_SELF& GetSelf() const { return m_self; }
    bool IsInit() const { return m_info.userId; }
    bool IsSelfInit() const { return m_self.userId; }
    bool IsOpen() const { return m_info.isOpen == 1; }
    bool IsBeaten(WB_ActivityType activity) const { return m_info.isComplete[activity] == 1; }
    bool IsLegionOpen() const { return m_info.legionState == 1; }
    bool CheckLegion() const;  // false: the player was told when the legion comes, unless it is over
    enum E_State { Event_Closed, Event_Open, Event_Waits };  // Event_Waits: the server hasn't told a time yet
    E_State GetActivityState() const { return m_activityState; }
    u32 GetActivityTime() const { return u32(m_activityCoolTime); }  // seconds until the event opens
    bool IsNeedRefreshInfo() const;
    void MyRequestWorldBossInfo(u8 first, u8 second);
    // True if the player may fight now; otherwise the player is told why not.
    bool CheckChallenge(WB_ActivityType activity) const;
    int GetChallengeNum(WB_ActivityType activity) const { return m_self.challengeNum[activity]; }

    // ---- the damage to a boss, in percent
    int GetActivityCompleteRate(WB_ActivityType activity) const { return int(m_info.completeRate[activity]); }
    std::string GetActivityCompleteRateDes(WB_ActivityType activity) const;

    // ---- rewards
    int GetRewardRemainTime(WB_ActivityType activity) const { return int(m_rewardRemainTime[activity]); }
    WB_RewardStatus GetRewardStatus(WB_ActivityType activity) const;
    static void ShowRewardErrorMsg(WB_RewardStatus status);
    // key: a rank; for donations the score.
    std::vector<TypeResInfoBig> GetReward(WB_ActivityType activity, int key) const;
    std::vector<TypeResInfoBig> GetOwnReward(WB_ActivityType activity) const;
    void MyRequestWorldGainReward(WB_ActivityType activity);
    static std::string FormatThousandsSeparator(i64 value);  // separates thousands from 10,000 on

    // ---- what the player does
    void AttackWorldBossMonster();
    void MyRequestChallengeTrick();
    void MyRequestWorldBossLegionAttackHP(i64 damage) { RequestWorldBossLegionAttackHP(damage, 0); }
    engine::Point GetUndeadBossPos() const { return m_undeadBossPos; }  // a cell

    void Server_RespWorldBossInfo(const MSG_RESP_WORLDBOSS_INFO* message);
    void Server_RespWorldBossSelf(const MSG_RESP_WORLDBOSS_SELF* message);
    void Server_RespChallengeTrick(const MSG_RESP_WORLDBOSS_CHALLENGETRICK* message);
    void Server_RespGetTrickEvent(const MSG_RESP_WORLDBOSS_GETTRICKEVENT* message);
    void Server_RespDealTrickEvent(const MSG_RESP_WORLDBOSS_DEALTRICKEVENT* message);
    void Server_RespDonateRes(const MSG_RESP_WORLDBOSS_DONATERES* message);
    void Server_RespWorldBossLegionStart(const MSG_RESP_WORLDBOSS_LEGIONSTART* message);
    void Server_RespWorldBossLegionAttackResult(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message);
    void Server_RespWorldBossRank(const MSG_RESP_WORLDBOSS_RANKINFO* message);
    void Server_RespWorldGainReward(const MSG_RESP_WORLDBOSS_GAINREWARD* message);
    void Server_RespWorldBossChallengenum(const MSG_RESP_WORLDBOSS_CHALLENGENUM* message);
    void Server_RespWorldBossUnDeadBattle(const MSG_RESP_WORLDBOSS_UNDEAD_BATTLE_BOSS* message);

  private:
    void _askAgain();
    void _updateActivityCoolTime(float seconds);
    void _updateRewardRemainTime(float seconds);
    void _updateRefreshCoolTime(float seconds);
    void _decreaseChallengeNum(WB_ActivityType activity);
    void _handleError(int error, WB_ActivityType activity);
    std::vector<TypeResInfoBig> _getDonateReward(int score) const;

    bool m_infoPending = false, m_trickPending = false;
    bool m_awaitsTrick = false;  // only the first answer counts
    float m_activityCoolTime = 0, m_refreshCoolTime = 0;
    std::array<float, WB_Count> m_rewardRemainTime{};
    E_State m_activityState = Event_Closed;
    MSG_RESP_WORLDBOSS_INFO m_info{};
    MSG_RESP_WORLDBOSS_SELF m_self{};
    std::vector<WB_ActivityType> m_claimed;  // claimed rewards whose answers are still to come, in this order
    engine::Point m_undeadBossPos;
};
