#include "Classes/Net/NetCenter/AllianceBattleHandler.h"

#include "Classes/Net/Message.h"

void RequestConsortiaBattle(i64 member, bool flag) { send<3108, 25>(me(), put<16, i64>(member), put<24, u8>(flag)); }
