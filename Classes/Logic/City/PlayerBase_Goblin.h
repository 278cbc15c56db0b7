/*
 * Holds the goblins of one player, filled from the server's event message and searched by slot,
 * building or state. The map owns them, so a pointer from a getter is good only until that goblin
 * is removed. The states are negative building numbers, which lets the lookup by building answer
 * questions about states too.
 */
#pragma once
#include "engine/Std.h"

class Building;
class Goblin;
union MSG_RESP_GOBLIN_EVENT_INFO;

// The goblins who have come to a player's city, each in a slot of its own.
class PlayerBase_Goblin {
  public:
    void Server_RespGoblinEventInfo(MSG_RESP_GOBLIN_EVENT_INFO* message);
    const std::map<u32, std::unique_ptr<Goblin>>& GetGoblins() const { return m_goblins; }
    Goblin* GetGoblin(u32 slot) const;
    Goblin* GetGoblinFromBuilding(int building) const;
    Goblin* GetGoblinFromIndex(int slot) const;
    void RemoveGoblinFromBuilding(int building);
    void RemoveGoblinFromIndex(int slot);
    void DelGoblinBuilding(Building* building);
    int GetGoblinBuildingQueueNum() const;
    u8 GetGoblinBuildingQueueMax() const;
    int GetNewGobinNum() const;
    int GetUsableGoblinWithEventNum() const { return GetNewGobinNum(); }
    Goblin* GetUsableGoblinWithEventForNode() const;
    // -1 is Goblin::Offering, and -2 in the next method is Goblin::Mining.
    bool OwnGobinEventNum() const { return GetGoblinFromBuilding(-1); }
    bool OwnMiningGobinNum() const { return GetGoblinFromBuilding(-2); }
    bool OwnReceiveGobinNum() const;
    std::string GetGoblinRewardResIcon() const;
    void refreshNpcDailyData();

  protected:
    // Goblin is only declared here, so code that erases entries or destroys the map needs
    // Goblin.h.
    std::map<u32, std::unique_ptr<Goblin>> m_goblins;

  private:
    // The body is in the .cpp file, so only code there can use it.
    template <class Test>
    Goblin* _findGoblin(Test test) const;
};
