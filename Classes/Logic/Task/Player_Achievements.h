#pragma once
#include "Classes/Logic/Tools/Single.h"

struct AchievementTask;
struct MSG_RESP_ACTIVETASKCOMMENT_TEMP;
union MSG_RESP_ACHIEVEMENTINFO;
union MSG_RESP_ACTIVETASKCOMMENT;
union MSG_RESP_ACTIVETASKINFO;
union MSG_RESP_DELETEACHIEVEMENT;
union MSG_RESP_UPDATEACHIEVEMENT;
union MSG_RESP_UPDATEACTIVETASK;

// The player's progress in achievements and daily tasks.
class Player_Achievements {
  public:
    static inline Single<Player_Achievements> m_pThis;
    const AchievementTask* GetAchievementTask(int id);  // null: the player has no such achievement
    int GetAchievementsGainNum();                // rewards that can be claimed, without those of hidden achievements
    u32 GetAcBoxGainStatus();                    // a bit for each opened chest
    void GainAchievementAward(int id, int box);  // box 0: the achievement's own reward

    const AchievementTask* GetActiveTask(int id);
    const AchievementTask* GetActiveTaskByMarkId(int kind);  // the first task of this kind
    const MSG_RESP_ACTIVETASKCOMMENT_TEMP* GetActiveTaskCommentInfo(int id);
    const std::map<int, MSG_RESP_ACTIVETASKCOMMENT_TEMP>& GetActiveTaskComments();  // by task
    int GetRewardUncClaimedNum();  // rewards of daily tasks, gifts and hidden achievements that can be claimed

    void Server_RespAchievementInfo(MSG_RESP_ACHIEVEMENTINFO* message);
    void Server_RespUpdateAchievementInfo(MSG_RESP_UPDATEACHIEVEMENT* message);
    void Server_RespDeleteAchievement(MSG_RESP_DELETEACHIEVEMENT* message);
    void Server_RespActiveTaskInfo(MSG_RESP_ACTIVETASKINFO* message);
    void Server_RespUpdateActiveTask(MSG_RESP_UPDATEACTIVETASK* message);
    void Server_RespActiveTaskComment(MSG_RESP_ACTIVETASKCOMMENT* message);
    void Clear();
};
