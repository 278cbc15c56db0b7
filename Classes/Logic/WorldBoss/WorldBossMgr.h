#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "engine/Geometry.h"
#include "engine/Log.h"

inline constexpr NC::Event<> WorldBossTold{4501};      // how the bosses stand, or how the user does
inline constexpr NC::Event<> WorldBossSelfTold{4502};  // the latter alone
inline constexpr NC::Event<> UndeadBossCalled{4378};   // he has just come

enum WB_RewardStatus {
    WBReward_Closed,
    WBReward_Open,
    WBReward_NoRank,
    WBReward_Settling,
    WBReward_Taken,
    WBReward_Waits
};

// An event in which all players wear down the same bosses, each in his own way. It keeps what the server has told of it
// and asks again when that is old.
class WorldBossMgr {
  public:
    static inline Single<WorldBossMgr> m_pThis;
    void Clear();
    void Resume();  // after a silent line
    void Update(float seconds);

    // ---- the event
    const MSG_RESP_WORLDBOSS_INFO& GetInfo() const { return m_info; }
    const MSG_RESP_WORLDBOSS_SELF& GetSelf() const { return m_self; }
    bool IsInit() const { return m_info.userId; }
    bool IsSelfInit() const { return m_self.userId; }
    bool IsOpen() const { return m_info.isOpen == 1; }
    bool IsBeaten(WB_ActivityType activity) const { return m_info.isComplete[activity] == 1; }
    bool IsLegionOpen() const { return m_info.legionState == 1; }
    bool CheckLegion() const;                                // says when it comes, unless it has gone
    enum E_State { Event_Closed, Event_Open, Event_Waits };  // waits: for the server, who knows no time
    E_State GetActivityState() const { return m_activityState; }
    u32 GetActivityTime() const { return u32(m_activityCoolTime); }  // until it opens
    bool IsNeedRefreshInfo() const;
    void MyRequestWorldBossInfo(u8 first, u8 second);
    // Whether the user may fight now; says why he can't.
    bool CheckChallenge(WB_ActivityType activity) const;
    int GetChallengeNum(WB_ActivityType activity) const { return m_self.challengeNum[activity]; }

    // ---- how far a boss is worn down
    int GetActivityCompleteRate(WB_ActivityType activity) const { return int(m_info.completeRate[activity]); }
    std::string GetActivityCompleteRateDes(WB_ActivityType activity) const;

    // ---- what that brings
    int GetRewardRemainTime(WB_ActivityType activity) const { return int(m_rewardRemainTime[activity]); }
    WB_RewardStatus GetRewardStatus(WB_ActivityType activity) const;
    static void ShowRewardErrorMsg(WB_RewardStatus status);
    std::vector<TypeResInfoBig> GetReward(WB_ActivityType activity, int key) const;  // a rank; donations: the score
    std::vector<TypeResInfoBig> GetOwnReward(WB_ActivityType activity) const;
    void MyRequestWorldGainReward(WB_ActivityType activity);
    static std::string FormatThousandsSeparator(i64 value);  // from 10,000 on

    // ---- deeds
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
    bool m_awaitsTrick = false;  // a repeated answer doesn't count
    float m_activityCoolTime = 0, m_refreshCoolTime = 0;
    std::array<float, WB_Count> m_rewardRemainTime{};
    E_State m_activityState = Event_Closed;
    MSG_RESP_WORLDBOSS_INFO m_info{};
    MSG_RESP_WORLDBOSS_SELF m_self{};
    std::optional<WB_ActivityType> m_claimed;  // until the answer comes
    engine::Point m_undeadBossPos;
};
