#pragma once
#include "engine/Std.h"

union MSG_RESP_PRIVILEGE_INFO;

// The privileges that the user holds for a time.
class Player_Privilege {
  public:
    bool ChkPrivilegeIsOpen();  // there are privileges at all
    bool ChkPrivilegeOpen(u16 id);
    void SetPrivilegesOpen(bool open);
    MSG_RESP_PRIVILEGE_INFO& GetPrivilegeInfo();  // as the server sent it last
    void _clearPrivileges();
};
