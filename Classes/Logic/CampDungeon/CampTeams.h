#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "localdata/LocalRecords.h"

enum E_UserLocalDataType : i32;

// The three line-ups that the device keeps for a tower of the Stairs; the chosen line-up climbs.
class CampTeams {
  public:
    explicit CampTeams(E_CampTower tower) : m_tower(tower) {}
    int Index() const;
    void Choose(int index) const;
    const std::vector<i32>& Current() const;  // ids of heroes
    void Save(std::vector<i32> heroes) const;
    void Flush() const;

  private:
    BossHeroTeams& _teams() const;
    E_CampTower m_tower;
};
