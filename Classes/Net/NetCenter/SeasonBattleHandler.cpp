/*
 * Takes the opening and the result of season battles, and battle reports. Each handler first sets
 * the attack mode back to Pending_None and then deals with the message: battles and reports go to
 * DungePlayer, results to Best3BattleFrame.
 */
#include "Classes/Net/NetCenter/SeasonBattleHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"

static const BattleAnswers s_seasonBattle({Pending_Season}, {4381, 4384});

HANDLER(4384, RespSeasonBattle, MSG_RESP_SEASON_BATTLE_INFO) {
    constexpr int Refused = 3, NoBattle = 174097;
    my<Player_Attack>()->SetAttackMode(Pending_None);
    Refuse(m->result == Refused, NoBattle);
    GetDungePlayer()->Server_RespSeasonBattle(m);
}

HANDLER(4385, RespSeasonBattleResult, MSG_RESP_SEASON_BATTLE_RESULT) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    Best3BattleFrame::m_pThis->ShowSeasonBattleResult(m);
}

HANDLER(4381, RespPvpBattleReport, MSG_RESP_PVP_BATTLE_REPORT) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    constexpr int Gone = 949307;
    // Any result but 0 counts as a refusal, and the report isn't handed on then.
    if (!Refuse(m->result, Gone)) GetDungePlayer()->Server_RespPvpBattleReport(m);
}
