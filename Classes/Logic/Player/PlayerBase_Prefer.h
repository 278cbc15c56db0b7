/*
 * Keeps the player's named groups of heroes and which of them is selected. The selection is a
 * plain index that SetPreferSelect stores unchecked; GetPreferDataByIndex checks it at each use,
 * so it can be set before the lists are filled.
 */
#pragma once
#include "engine/Std.h"

class Hero;

// A list in which the player groups heroes.
struct PreferData {
    std::string name;
    bool changed = false;
    // Not owned here; one hero may stand in several lists.
    std::vector<Hero*> heroes;
};

class PlayerBase_Prefer {
  public:
    // Gives the vector itself. Adding a list may move the others and invalidate PreferData
    // pointers.
    std::vector<PreferData>& GetPreferList() { return m_preferLists; }
    void SetPreferSelect(int index) { m_preferSelected = index; }
    int GetPreferSelect() const { return m_preferSelected; }
    PreferData* GetPreferSelectData() { return GetPreferDataByIndex(m_preferSelected); }
    PreferData* GetPreferDataByIndex(int index);
    bool AddPreferenceHero(int id);
    bool RemovePreferenceHero(int id);
    std::vector<Hero*>* GetPreferenceHero();
    int GetPreferHeroSize() { return GetPreferHeroSizeByIndex(m_preferSelected); }
    int GetPreferHeroSizeByIndex(int index);
    std::string GetPreferNameByIndex(int index);
    void SetPreferNameByIndex(int index, std::string name);
    void RemovePreferHero(int index);
    bool GetPreferIsChange();

  protected:
    void _clearPreferLists() { m_preferLists.clear(); }
    void _emptyPreferLists();  // empties the lists, but keeps them
    void _forgetPreferred(Hero* hero);

  private:
    std::vector<PreferData> m_preferLists;
    int m_preferSelected = 0;
};
