#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Single.h"

struct WIRE BattleNotice {
    char name[32];
    i32 power;
    i32 secondsAgo;
    i64 user;
    HeadInfo head;
    u8 filler[4];

    bool operator==(const BattleNotice&) const = default;
    std::string Name() const { return PlainText({name, strnlen(name, sizeof name)}); }
};

union MSG_RESP_BATTLEEMAILNOTICE {
    RECORD(568, 1114);
    AT(4, i32 count);
    LIST(8, BattleNotice, 10, notices, count);
};

// Opponents who have attacked the player lately, until the player has been told.
class Player_BattleNotice {
  public:
    static inline Single<Player_BattleNotice> m_pThis;
    const std::vector<BattleNotice>& Get() const { return m_notices; }
    void Clear() { m_notices.clear(); }
    void Server_RespBattleEmailNotice(const MSG_RESP_BATTLEEMAILNOTICE* message);

  private:
    std::vector<BattleNotice> m_notices;
};
