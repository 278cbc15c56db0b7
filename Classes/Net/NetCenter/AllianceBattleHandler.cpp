/*
 * Sends the requests of the alliances' battle and routes nearly all answers to
 * Player_ConsortiaBattle. Everything but the attack is a question, which may be sent again when
 * its answer is lost.
 */
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"

void RequestConsortiaBattleTime() { sendQuestion(Mine<3100, 16>{}); }
void RequestConsortiaBattleInfo() { sendQuestion(Mine<3102, 16>{}); }
void RequestConsortiaBattleRank(u32 alliance, u8 page) {
    sendQuestion(MSG_REQUEST_CONSORTIABATTLERANK{.alliance = alliance, .page = page});
}
void RequestConsortiaBattleMember(u32 alliance) {
    sendQuestion(MSG_REQUEST_CONSORTIABATTLEMEMBER{.alliance = alliance});
}
// A plain request, not a question: sent twice, it could attack twice.
void RequestConsortiaBattle(i64 member, bool revives) {
    send(MSG_REQUEST_CONSORTIABATTLE{.member = member, .revives = revives});
}
void RequestConsortiaBattleInfoInactive() { sendQuestion(Mine<3115, 16>{}); }
void RequestConsortiaBattleRankInactive(u32 alliance, u8 page) {
    sendQuestion(MSG_REQUEST_CONSORTIABATTLERANKINACTIVE{.alliance = alliance, .page = page});
}
// The only question here without the player's id: its 8 bytes hold just the head and the sequence
// id.
void RequestConsortiaBattleReport() { sendQuestion<3119, 8>(); }

RESP(3101, ConsortiaBattleTime, Player_ConsortiaBattle);
RESP(3103, ConsortiaBattleInfo, Player_ConsortiaBattle);
RESP(3105, ConsortiaBattleRank, Player_ConsortiaBattle);
RESP(3107, ConsortiaBattleMember, Player_ConsortiaBattle);
// Names the same message as the route below, so the two numbers have to change together.
static const BattleAnswers s_allianceBattle({Pending_AllianceBattle}, {3109});
RESP(3109, ConsortiaBattle, Player_ConsortiaBattle);
RESP(3110, ConsortiaBattleResult, Player_ConsortiaBattle);
// The result is dealt with on the spot; nothing of this message reaches Player_ConsortiaBattle.
HANDLER(3113, RespConsortiaBattleReward, MSG_RESP_CONSORTIA_BATTLE_REWARD) {
    Refuse(m->result == 1, Phrase::CantBeDone);
}
RESP(3116, ConsortiaBattleInfoInactive, Player_ConsortiaBattle);
// Same record as 3105; only the separate method tells the receiver that it's the last season's.
RESP(3118, ConsortiaBattleRankInactive, Player_ConsortiaBattle);
RESP(3120, ConsortiaBattleReport, Player_ConsortiaBattle);
