#pragma once
#include "Classes/DBC/StaticDB_TDInstance.h"

union MSG_REQUEST_GCS_LINE_UP;

// Which heroes stand where on the field of the newer tower defence; whoever is placed is seen there. Levels and
// challenges have one line-up each, and the device remembers them.
class TowerLineup {
  public:
    static constexpr int Full = 6;

    void Load(T_TDInstace::E_Type kind, int map);
    void Save(T_TDInstace::E_Type kind, int map) const;
    void Clear();

    void Place(int hero, int cell);  // whoever stood there goes
    void Remove(int cell);
    void Swap(int cell, int other);  // one of them may be free

    int GetHero(int cell) const;  // 0: it is free
    int GetCell(int hero) const;  // 0: he isn't placed
    bool Has(int hero) const { return GetCell(hero); }
    int Count() const { return int(m_heroes.size()); }
    void Fill(MSG_REQUEST_GCS_LINE_UP& lineUp, int map) const;

  private:
    bool _loadJourney(int map);
    std::map<i32, i32> m_heroes;  // by cell
};
