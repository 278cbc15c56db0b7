#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/Record.h"

// Heroes of these marks count double with others.
union MSG_RESP_TEAM_HEROMARK_INFO {
    RECORD(28);
    AT(16, std::array<u16, 3> dungeon, defence);
};

enum E_CoopMode : u8 { Coop_Dungeon, Coop_Defence };
inline constexpr u16 CoopPasses[2][2] = {{67, 2258},
                                         {87, 2259}};  // items that bring another entry: a usual, an elite one

inline constexpr NC::Event<> CoopEntriesChanged{4712};  // or the wait for the next one, once a second

// What the user may do with others today.
class Player_Coop {
  public:
    static inline Single<Player_Coop> m_pThis;
    void Clear() { *this = {}; }

    // ---- entries: the usual ones come back one by one, the elite ones with the next day
    void SetEntries(E_CoopMode mode, bool elite, int count);
    void SetWait(E_CoopMode mode, u32 seconds);
    int GetEntries(E_CoopMode mode, bool elite) const { return m_modes[mode].entries[elite]; }
    u32 GetWait(E_CoopMode mode) const { return u32(m_modes[mode].wait); }  // seconds, until the next usual one
    bool HasEntries(E_CoopMode mode) const { return GetEntries(mode, false) > 0 || GetEntries(mode, true) > 0; }

    void SetClaimed(E_CoopMode mode, u32 firstRewards) { m_modes[mode].claimed = firstRewards; }
    u32 GetClaimed(E_CoopMode mode) const { return m_modes[mode].claimed; }

    void Update(float seconds);
    const std::array<u16, 3>& GetHeroMarks(E_CoopMode mode) const { return m_marks[mode]; }
    static int GetDifferentMarkIdHeroNum();  // of heroes that may fight
    void Server_RespTeamHeroMarkInfo(const MSG_RESP_TEAM_HEROMARK_INFO* message);

  private:
    struct Mode {
        std::array<int, 2> entries{};
        float wait = 0;
        u32 claimed = 0;  // a bit for each stage
    };
    std::array<Mode, 2> m_modes;
    std::array<std::array<u16, 3>, 2> m_marks{};
};
