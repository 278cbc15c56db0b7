#pragma once
#include "Classes/Logic/Player/My.h"

struct HeldPrivilege;
union MSG_RESP_PRIVILEGE_INFO;
union MSG_RESP_UPDATE_PRIVILEGE;

// The privileges that the player holds for a time.
class Player_Privilege {
  public:
    bool ChkPrivilegeIsOpen();  // true if the game offers privileges
    bool ChkPrivilegeOpen(u16 id);
    std::optional<HeldPrivilege> GetPrivilegeInfo(u16 id);
    int GetPrivilegeTimeByID(u16 id);  // seconds left
    int GetPrivilegeOpenCount();       // privileges that run now
    void _clearPrivileges();

    void Server_RespPrivilegeInfo(const MSG_RESP_PRIVILEGE_INFO* message);
    void Server_RespUpdatePrivilegeItem(const MSG_RESP_UPDATE_PRIVILEGE* message);
    void Server_RespOpenPrivilegeStatus(bool open);
    void Server_RequestBuyPrivilegeItem(int id, int withItem);
};
