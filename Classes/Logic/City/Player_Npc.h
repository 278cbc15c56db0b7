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

// Goblins come by with offers: they work for a while and bring a reward, or put up a tent that yields one.
class Player_Npc {
  public:
    static inline Single<Player_Npc> m_pThis;
    void Clear() { m_infoTime = 0, m_builder = -1; }
    void Update(float seconds);
    void RefreshDailyData();

    // ---- rewards
    static std::string GetGoblinRewardRes(u16 event);  // picture of the reward
    static const char* GetGoblinBuildRewardResIcon(u8 type);
    static u16 GetGoblinRewardRestype(u8 type);  // the player's resource type
    // The event with its reward raised by the player's nobility.
    static T_GoblinEvent GetMyGoblinEventReceive(const T_GoblinEvent& event, int times);
    static bool CheckRewardFits(const Goblin& goblin, int times);  // false: the player was told what doesn't fit

    // ---- tents
    void SetBuilder(const Goblin& goblin);
    bool BuildHut(int x, int y, bool paid);  // for the goblin who offers it; false: there is none
    void ForgetBuilder() { m_builder = -1; }
    bool CheckCreateBuilding();  // true if one more tent may be put up; otherwise the player is told why not
    Goblin* GetBuildingCompleteGoblin();
    void ShowGoblinReceive();
    void GainResBuilding(int building, u8 times);

    void Server_RespGoblinEventInfo(MSG_RESP_GOBLIN_EVENT_INFO* message);
    void Server_ResUpdateGoblinEvent(MSG_RESP_GOBLIN_EVENT_UPDATA* message);
    void Server_RespGoblinEventTrigger(MSG_RESP_GOBLIN_EVENT_TRIGGER* message);
    void Server_RespGoblinReceive(MSG_RESP_GOBLIN_RECEIVE* message);
    void Server_RespDelBuilding(Building* building);

  private:
    float m_infoTime = 0;  // seconds until the server is asked for news
    int m_builder = -1;    // the goblin whose tent is being placed; -1: none
};
