#pragma once
#include "Classes/DBC/StaticDB_EquipBase.h"

// Which suits a hero's pieces form, and what these bring.
class WornSuits {
  public:
    struct Active {
        std::vector<const T_EquipBasSuitItem*> steps;  // one of each suit
        std::array<u16, 2> skills{};                   // their ids, as runes; 0: none
    };
    void add(size_t slot, const T_EquipBaseInfo& piece);  // slots from 0 on
    Active active() const;

  private:
    struct ByPoints {
        bool operator()(const T_EquipBasSuit* a, const T_EquipBasSuit* b) const { return a->Points < b->Points; }
    };
    // Slots 1 to 4 and slots 5 and 6 form separate suits.
    struct Group {
        int lowestLevel = 5;
        std::map<const T_EquipBasSuit*, int, ByPoints> worn;
    };
    std::array<Group, 2> m_groups;
};
