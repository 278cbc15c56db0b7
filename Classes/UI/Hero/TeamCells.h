#pragma once
#include "engine/Std.h"

class D_Control;

// The cells of a team that the player edits by touches. The chosen one sinks, and stays a little lower; one where he
// has done something shines.
class TeamCells {
  public:
    static constexpr u16 Placed = 1048;  // the sound of a hero who takes a place

    // A picked hero (0: none) goes to the touched place. Otherwise the heroes of the chosen place (-1: none) and of
    // this one change places. refresh: shows the team, which mostly has changed
    template <class Team>
    void Touch(D_Control* cell, Team& team, int& chosen, int place, int picked,
               const std::function<void(bool hasChanged)>& refresh) {
        const int before = std::exchange(chosen, place);
        const bool hadHero = !picked && before >= 0 && team[size_t(before)];
        if (picked) team[size_t(place)] = typename Team::value_type(picked);
        if (hadHero) {
            std::swap(team[size_t(before)], team[size_t(place)]);
            chosen = -1;
        }
        refresh(picked || (hadHero && before != place));
        if (hadHero || before != place) _move(cell, hadHero);
        if (picked || before >= 0) _shine(cell);
    }
    void Refresh(bool isAnyChosen);  // whenever the team is shown anew
    void Clear() { Refresh(false); }

  private:
    void _move(D_Control* cell, bool comesBack);
    void _shine(D_Control* cell);
    D_Control *m_moved = nullptr, *m_shining = nullptr;
    float m_height = 0;  // the moved cell's own
};
