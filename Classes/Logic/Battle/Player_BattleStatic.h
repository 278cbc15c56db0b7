#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "battle/BattleTotal.h"

// What a hero did in a battle.
struct HeroInBattle {
    u16 hero = 0;  // 0: no hero
    MSG_REQUEST_BATTLE_STATIC::Entry did{};
};

// The statistics of the player's last battle, as the server returns them.
union MSG_RESP_BATTLE_STATIC {
    RECORD(683, 1085);
    AT(24, MSG_REQUEST_BATTLE_STATIC::Side own; MSG_REQUEST_BATTLE_STATIC::Side others;
       MSG_REQUEST_BATTLE_STATIC::BaseIds ownIds; MSG_REQUEST_BATTLE_STATIC::BaseIds otherIds; u8 ownCount;
       u8 otherCount);
};

class Player_BattleStatic {
  public:
    static inline Single<Player_BattleStatic> m_pThis;
    const std::vector<HeroInBattle>& GetOwn() const { return m_own; }
    const std::vector<HeroInBattle>& GetOthers() const { return m_others; }
    void Server_RespBattleStatic(const MSG_RESP_BATTLE_STATIC* message);
    void Clear();

  private:
    std::vector<HeroInBattle> m_own, m_others;
};
