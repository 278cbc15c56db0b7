#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/Record.h"

struct WIRE ChallengeDugenInfo {
    i32 id, status;
    std::array<u16, 2> buffs;  // spells that help in the dungeon; 0: none

    bool IsDone() const { return status == 1; }
};

union MSG_RESP_CHALLENGE_INFO {
    RECORD(1024, 1827);
    AT(4, i32 count);
    LIST(16, ChallengeDugenInfo, 84, dungens, count);
};

// Dungeons beside the Campaign that are open to the player now.
class Player_ChallengeDungen {
  public:
    static inline Single<Player_ChallengeDungen> m_pThis;
    const std::vector<ChallengeDugenInfo>& Get() const { return m_dungens; }
    const ChallengeDugenInfo* Find(i32 id) const;  // null: the dungeon isn't open to the player
    bool IsOpen() const;                           // depends on the stages that the player has won
    void Clear() { m_dungens.clear(); }
    void Server_RespChallengeDugenInfo(const MSG_RESP_CHALLENGE_INFO* message);

  private:
    std::vector<ChallengeDugenInfo> m_dungens;
};
