#pragma once
#include "Classes/DBC/StaticDB_TDInstance.h"

union MSG_REQUEST_GCS_LINE_UP;

// The heroes on the field of the Towers of the pass; whoever is placed is shown there. Levels and challenges have one
// line-up each, which the device remembers.
class TowerLineup {
  public:
    static constexpr int Full = 6;

    void Load(T_TDInstace::E_Type kind, int map);
    void Save(T_TDInstace::E_Type kind, int map) const;
    void Clear();

    void Place(int hero, int cell);  // replaces the hero who stood there
    void Remove(int cell);
    void Swap(int cell, int other);  // one of the two cells may be empty

    int GetHero(int cell) const;  // 0: the cell is empty
    int GetCell(int hero) const;  // 0: the hero isn't placed
    bool Has(int hero) const { return GetCell(hero); }
    int Count() const { return int(m_heroes.size()); }
    void Fill(MSG_REQUEST_GCS_LINE_UP& lineUp, int map) const;

  private:
    void _loadJourney(int map);
    std::map<i32, i32> m_heroes;  // by cell
};
