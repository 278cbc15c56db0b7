#pragma once
#include "Classes/Logic/Tools/Single.h"

struct AchievementTask;
union MSG_RESP_GAINTARGETTASKAWARD;
union MSG_RESP_TARGETTASKINFO;
union MSG_RESP_UPDATETARGETTASK;

// The event of the user's first seven days: each opens tasks, and all that are done fill the boxes.
class Player_SevenDay {
  public:
    static inline Single<Player_SevenDay> m_pThis;
    bool HasSevenDayEvent();
    bool HasReward();         // to be claimed
    bool HasBox();            // likewise
    int GetSevenDay();        // that it is now, from 1
    float GetSevenDayTime();  // seconds until the next one
    int GetSevenDayFinished();
    bool IsSevenDayBoxTaken(int box);
    const AchievementTask* GetSevenDayTask(int id);  // null: the server hasn't told it
    void MyRequestGainTargetTaskAward(int kind, int id);

    void Server_RespTargetTaskInfo(MSG_RESP_TARGETTASKINFO* message);
    void Server_RespUpdateTargetTask(MSG_RESP_UPDATETARGETTASK* message);
    void Server_RespGainTargetTaskAward(MSG_RESP_GAINTARGETTASKAWARD* message);
    void Update(float seconds);
    void Clear();
};
