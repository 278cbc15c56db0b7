#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class Building;
class Goblin;
struct T_GoblinEvent;
union MSG_RESP_GOBLIN_EVENT_INFO;
union MSG_RESP_GOBLIN_EVENT_TRIGGER;
union MSG_RESP_GOBLIN_EVENT_UPDATA;
union MSG_RESP_GOBLIN_RECEIVE;

// Goblins come by with offers: they work for a while and bring something, or put up a hut that yields something.
class Player_Npc {
  public:
    static inline Single<Player_Npc> m_pThis;
    void Clear() { m_infoTime = 0, m_builder = -1; }
    void Update(float seconds);
    void RefreshDailyData();

    // ---- rewards
    static std::string GetGoblinRewardRes(u16 event);  // its picture
    static const char* GetGoblinBuildRewardResIcon(u8 type);
    static u16 GetGoblinRewardRestype(u8 type);                                           // of the player's resources
    static T_GoblinEvent GetMyGoblinEventReceive(const T_GoblinEvent& event, int times);  // raised by the user's rank
    static bool CheckRewardFits(const Goblin& goblin, int times);                         // otherwise says so

    // ---- huts
    void SetBuilder(const Goblin& goblin);
    bool BuildHut(int x, int y, bool paid);  // for the goblin at hand; false: there is none
    void ForgetBuilder() { m_builder = -1; }
    bool CheckCreateBuilding();  // whether one more may be put up; otherwise says why not
    Goblin* GetBuildingCompleteGoblin();
    void ShowGoblinReceive();
    void GainResBuilding(int building, u8 times);

    void Server_RespGoblinEventInfo(MSG_RESP_GOBLIN_EVENT_INFO* message);
    void Server_ResUpdateGoblinEvent(MSG_RESP_GOBLIN_EVENT_UPDATA* message);
    void Server_RespGoblinEventTrigger(MSG_RESP_GOBLIN_EVENT_TRIGGER* message);
    void Server_RespGoblinReceive(MSG_RESP_GOBLIN_RECEIVE* message);
    void Server_RespDelBuilding(Building* building);

  private:
    float m_infoTime = 0;  // until the server is asked for news
    int m_builder = -1;    // whose hut is being placed
};
