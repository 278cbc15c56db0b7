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

// How far the user is with his achievements, and with the tasks of the day.
class Player_Achievements {
  public:
    static inline Single<Player_Achievements> m_pThis;
    const AchievementTask* GetAchievementTask(int id);  // null: he has none of it
    int GetAchievementsGainNum();                       // to claim, without the hidden ones
    u32 GetAcBoxGainStatus();                           // a bit for each chest that was opened
    void GainAchievementAward(int id, int box);         // box 0: the achievement's own reward

    const AchievementTask* GetActiveTask(int id);
    const AchievementTask* GetActiveTaskByMarkId(int kind);  // the first of that kind
    const MSG_RESP_ACTIVETASKCOMMENT_TEMP* GetActiveTaskCommentInfo(int id);
    const std::map<int, MSG_RESP_ACTIVETASKCOMMENT_TEMP>& GetActiveTaskComments();  // by task
    int GetRewardUncClaimedNum();  // daily tasks, gifts and hidden achievements to claim

    void Server_RespAchievementInfo(MSG_RESP_ACHIEVEMENTINFO* message);
    void Server_RespUpdateAchievementInfo(MSG_RESP_UPDATEACHIEVEMENT* message);
    void Server_RespDeleteAchievement(MSG_RESP_DELETEACHIEVEMENT* message);
    void Server_RespActiveTaskInfo(MSG_RESP_ACTIVETASKINFO* message);
    void Server_RespUpdateActiveTask(MSG_RESP_UPDATEACTIVETASK* message);
    void Server_RespActiveTaskComment(MSG_RESP_ACTIVETASKCOMMENT* message);
    void Clear();
};
