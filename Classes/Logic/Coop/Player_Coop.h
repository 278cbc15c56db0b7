#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/TeamRoomHandler.h"

enum E_CoopMode : u8 { Coop_Dungeon, Coop_Defence };
// Items that bring another entry: first a usual one, then an elite one
inline constexpr u16 CoopPasses[2][2] = {{67, 2258}, {87, 2259}};

inline constexpr NC::Event<> CoopEntriesChanged{4712};  // the entries, or once a second the wait for the next entry

// Team Dungeon and Night Watch: how often the player may still enter them, and the rewards claimed there.
class Player_Coop {
  public:
    static inline Single<Player_Coop> m_pThis;
    void Clear() { *this = {}; }

    // ---- entries: usual ones come back one by one, elite ones on the next day
    void SetEntries(E_CoopMode mode, bool elite, int count);
    void SetWait(E_CoopMode mode, u32 seconds);
    int GetEntries(E_CoopMode mode, bool elite) const { return m_modes[mode].entries[elite]; }
    u32 GetWait(E_CoopMode mode) const { return u32(m_modes[mode].wait); }  // seconds until the next usual entry
    bool HasEntries(E_CoopMode mode) const { return GetEntries(mode, false) > 0 || GetEntries(mode, true) > 0; }

    void SetClaimed(E_CoopMode mode, u32 firstRewards) { m_modes[mode].claimed = firstRewards; }
    u32 GetClaimed(E_CoopMode mode) const { return m_modes[mode].claimed; }

    void Update(float seconds);
    const std::array<u16, 3>& GetHeroMarks(E_CoopMode mode) const { return m_marks[mode]; }
    static int GetDifferentMarkIdHeroNum();  // how many different heroes may fight; other forms of a hero don't count
    void Server_RespTeamHeroMarkInfo(const MSG_RESP_TEAM_HEROMARK_INFO* message);

  private:
    struct Mode {
        std::array<int, 2> entries{};
        float wait = 0;
        u32 claimed = 0;  // a bit for each claimed stage
    };
    std::array<Mode, 2> m_modes;
    std::array<std::array<u16, 3>, 2> m_marks{};
};
