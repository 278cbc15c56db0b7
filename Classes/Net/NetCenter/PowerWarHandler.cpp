/*
 * Sends the requests of the camps' war and routes its answers. The season, the battles and their
 * results go to Player_PowerWar, while a castle's defenders and the ranking go straight to the
 * frames that show them.
 */
#include "Classes/Net/NetCenter/PowerWarHandler.h"

#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/PowerWar/PW_RankFrame.h"
#include "Classes/UI/PowerWar/PW_SelFrame.h"

void RequestPWInfo() { sendQuestion<4450, 64>(); }
void RequestPWApply(u8 camp) { send(MSG_REQUEST_PWAPPLY{.camp = camp}); }
void RequestPWEnterCastle(u8 castle, u8 page) {
    sendQuestion(MSG_REQUEST_PWENTERCASTLE{.castle = castle, .page = page});
}
void RequestPWRank() { sendQuestion<4456, 16>(); }
void RequestPWBattle(i64 user, bool revives) { send(MSG_REQUEST_PWBATTLE{.user = user, .revives = revives}); }

RESP(4451, PWInfo, Player_PowerWar);
HANDLER(4455, RespPWEnterCastle, MSG_RESP_POWERWAR_ENTER_CASTLE) { PW_SelFrame::m_pThis->Server_RespPWEnterCastle(*m); }
HANDLER(4457, RespPWRank, MSG_RESP_POWERWAR_RANK) { PW_RankFrame::m_pThis->Server_RespPWRank(*m); }
RESP(4460, PWBattle, Player_PowerWar);
RESP(4462, PWBattleResult, Player_PowerWar);

// After choosing a side, the player chats with that side. After a refusal, he can choose again.
HANDLER(4453, RespPWApply) {
    // This answer is read as raw bytes. Zero in byte 21 clears the chat; another value asks for
    // the season again, and that answer, 4451, goes to Player_PowerWar.
    constexpr size_t Result = 21;
    m[Result] ? RequestPWInfo() : ChatFrame::m_pThis->ClearPW();
}
