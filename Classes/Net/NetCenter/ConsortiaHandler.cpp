#include "Classes/Net/NetCenter/ConsortiaHandler.h"

#include "Classes/Logic/Player.h"
#include "Classes/Net/Message.h"

void RequestJoinConsortia(int alliance, int mode) { send<2228, 32>(put<16, u32>(alliance), put<24, u8>(mode)); }
void RequestConsortiaMySelf() { send<2206, 16>(me()); }
void RequestEditConsortiaName(const std::string& name) { send<2307, 48>(text<16, 32>(name)); }
void RequestConsortiaPresent(int kind, int amount) { send<2212, 24>(put<16, u32>(kind), put<20, u32>(amount)); }
void RequestConsortiaDelMember(i64 member) { send<2214, 24>(put<16, i64>(member)); }
void RequestConsortiaGiven(i64 member) { send<2221, 24>(put<16, i64>(member)); }

HANDLER(2207, RespConsortiaMyself, MSG_RESP_CONSORTIAMYSELF) { GetMainPlayer()->SetConsortiaMySelf(m); }
