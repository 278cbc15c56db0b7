#pragma once
#include "Classes/Logic/Tools/Single.h"

struct AchievementTask;
union MSG_RESP_GAINTARGETTASKAWARD;
union MSG_RESP_TARGETTASKINFO;
union MSG_RESP_UPDATETARGETTASK;

// First week: each of a new player's first seven days opens tasks, and finished tasks fill the boxes.
class Player_SevenDay {
  public:
    static inline Single<Player_SevenDay> m_pThis;
    bool HasSevenDayEvent();
    bool HasBox();            // true: a box can be opened
    int GetSevenDay();        // the present day, from 1
    float GetSevenDayTime();  // seconds until the next day
    int GetSevenDayFinished();
    bool IsSevenDayBoxTaken(int box);
    const AchievementTask* GetSevenDayTask(int id);  // null: the server hasn't told the task
    void MyRequestGainTargetTaskAward(int kind, int id);

    void Server_RespTargetTaskInfo(MSG_RESP_TARGETTASKINFO* message);
    void Server_RespUpdateTargetTask(MSG_RESP_UPDATETARGETTASK* message);
    void Server_RespGainTargetTaskAward(MSG_RESP_GAINTARGETTASKAWARD* message);
    void Update(float seconds);
    void Clear();
};
