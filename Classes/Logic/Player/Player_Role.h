#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/RoleHandler.h"

// What the server told of the player's account at the login.
class Player_Role {
  public:
    static MSG_DBSERVER_ROLEINFO& GetRole() { return s_role; }
    static BanRecord& GetBanRecord() { return s_ban; }

  private:
    static inline MSG_DBSERVER_ROLEINFO s_role{};
    static inline BanRecord s_ban{};
};
