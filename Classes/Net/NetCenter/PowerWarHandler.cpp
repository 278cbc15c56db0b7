#include "Classes/Net/NetCenter/PowerWarHandler.h"

#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/PowerWar/PW_RankFrame.h"
#include "Classes/UI/PowerWar/PW_SelFrame.h"

void RequestPWInfo() { sendQuestion<4450, 64>(); }
void RequestPWApply(u8 camp) { send<4452, 72>(put<68, u8>(camp)); }
void RequestPWEnterCastle(u8 castle, u8 page) { sendQuestion<4454, 20>(put<16, u8>(castle), put<17, u8>(page)); }
void RequestPWRank() { sendQuestion<4456, 16>(); }
void RequestPWBattle(i64 user, bool revives) { send<4459, 28>(put<16, i64>(user), put<24, u8>(revives)); }

RESP(4451, PWInfo, Player_PowerWar);
HANDLER(4455, RespPWEnterCastle, MSG_RESP_POWERWAR_ENTER_CASTLE) { PW_SelFrame::m_pThis->Server_RespPWEnterCastle(*m); }
HANDLER(4457, RespPWRank, MSG_RESP_POWERWAR_RANK) { PW_RankFrame::m_pThis->Server_RespPWRank(*m); }
RESP(4460, PWBattle, Player_PowerWar);
RESP(4462, PWBattleResult, Player_PowerWar);

// After choosing a side, the player chats with that side. After a refusal, he can choose again.
HANDLER(4453, RespPWApply) {
    constexpr size_t Result = 21;
    m[Result] ? RequestPWInfo() : ChatFrame::m_pThis->ClearPW();
}
