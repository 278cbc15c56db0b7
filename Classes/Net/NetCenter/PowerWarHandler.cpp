#include "Classes/Net/NetCenter/PowerWarHandler.h"

#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Chat/ChatFrame.h"

void RequestPWInfo() { send<4450, 64>(); }
void RequestPWApply(u8 camp) { send<4452, 72>(put<68, u8>(camp)); }
void RequestPWBattle(i64 user, bool revives) { send<4459, 28>(put<16, i64>(user), put<24, u8>(revives)); }

RESP(4451, PWInfo, Player_PowerWar);
RESP(4460, PWBattle, Player_PowerWar);
RESP(4462, PWBattleResult, Player_PowerWar);

// Whoever has chosen a side talks with that one.
HANDLER(4453, RespPWApply) {
    constexpr size_t Result = 21;
    if (!m[Result]) ChatFrame::m_pThis->ClearPW();
}
