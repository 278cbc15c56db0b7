#pragma once
#include "Classes/DBC/ResInfo.h"

// The runes that the player has chosen to melt, in five places. With `SetWhole`, a place stands for all the player's
// runes of that kind, down from that level.
class RuneMelting {
  public:
    static constexpr size_t Places = 5;
    struct Place {
        u16 rune = 0;  // 0: the place is empty
        int count = 0;
        int turn = 0;  // the purse takes what was chosen first
    };
    void Clear();
    void SetWhole(bool whole);  // melts lower levels along
    bool IsWhole() const { return m_whole; }
    bool Add(u16 rune, bool many);  // false: the purse is full
    void Remove(size_t place, bool many);

    const std::array<Place, Places>& GetPlaces() const { return m_places; }
    int GetChosen(u16 rune) const;  // number of these runes to be melted
    i64 GetGain() const { return m_gain; }
    std::vector<ItemInfo> GetRunes() const;
    static i64 GetValue(u16 rune);

  private:
    void _count();
    void _take(u16 rune, int count);
    i64 _room() const;

    bool m_whole = false;
    int m_turn = 0;
    std::array<Place, Places> m_places;
    std::map<u16, int> m_chosen;
    i64 m_gain = 0;
};
