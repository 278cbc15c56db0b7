// What features tell a player of himself when he comes in, each its own fields of one long message.
//   ROLE(recruits) { role.recruitFreeTime = secondsUntilFree(client); }
#pragma once
#include "Classes/Net/NetCenter/RoleHandler.h"
#include "sample/server/Server.h"

namespace sample {
using RoleTeller = void (*)(Client& client, MSG_DBSERVER_ROLEINFO& role);
std::map<std::string, RoleTeller>& roleTellers();  // by name
bool isInOpening(const Json::Value& player);       // true while the guide leads him through his first steps
}  // namespace sample

#define ROLE(Name)                                                                                  \
    static void role_##Name(sample::Client& client, MSG_DBSERVER_ROLEINFO& role);                   \
    static const bool tellsRole_##Name = sample::enlist(sample::roleTellers(), #Name, role_##Name); \
    static void role_##Name(sample::Client& client, MSG_DBSERVER_ROLEINFO& role)
