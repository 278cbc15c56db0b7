#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/Record.h"

// Heroes of these marks count double with others.
union MSG_RESP_TEAM_HEROMARK_INFO {
    RECORD(28);
    AT(16, std::array<u16, 3> dungeon, defence);
};

// What the user may do with others today.
class Player_Coop {
  public:
    static inline Single<Player_Coop> m_pThis;
    void Clear() { *this = {}; }
    void SetTeamDungeonEnterNum(int count, bool extra);
    int GetTeamDungeonEnterNum(bool extra) const { return m_entries[extra]; }
    bool HasTeamDungeonEntries() const { return m_entries[false] > 0 || m_entries[true] > 0; }

    const MSG_RESP_TEAM_HEROMARK_INFO& GetHeroMarks() const { return m_marks; }
    static int GetDifferentMarkIdHeroNum();  // of heroes that may fight
    void Server_RespTeamHeroMarkInfo(const MSG_RESP_TEAM_HEROMARK_INFO* message);

  private:
    std::array<int, 2> m_entries{};  // the usual ones, and extra ones
    MSG_RESP_TEAM_HEROMARK_INFO m_marks{};
};
