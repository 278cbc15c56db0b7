// Details of the alliances in a ranking, for the alliance's screen that opens from there. They come in two messages.
#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"

class ConsortiaRanks {
  public:
    void Keep(const MSG_RESP_RANKCONSORTIA& page);
    void Keep(const MSG_RESP_RANKCONSORTIA_EX& battles);
    const MSG_RESP_RANKCONSORTIA_TEMP* Find(int alliance) const;  // null until both messages have come
    const ConsortiaLastBattleInfo& GetLastBattle(int alliance) const { return m_lastBattles.at(alliance); }

  private:
    std::map<i32, MSG_RESP_RANKCONSORTIA_TEMP> m_alliances;
    std::map<i32, ConsortiaLastBattleInfo> m_lastBattles;
};
