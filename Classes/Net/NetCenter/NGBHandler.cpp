/*
 * Sends the requests of the season battle between alliances and routes the answers. Player_NGB
 * receives them all except the teams of an attack, which go to DungePlayer for the battle to be
 * shown. Entering a city is the one request that is held back while another answer is pending.
 */
#include "Classes/Net/NetCenter/NGBHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Net/Message.h"

void RequestNGBInfo() { sendQuestion<4400, 100>(); }
void RequestNGBDefenseInfo(MSG_REQUEST_NGB_UPDATE_LINE_UP& request) { send(request, answeredBy<4434>); }
void RequestMemberInfo() { sendQuestion<4405, 24>(); }
void RequestPlaceInfo(MSG_REQUEST_NGB_MEMBER_PLACE& request) { send(request, unanswered); }
void RequestNGBReport(int page, int day) {
    sendQuestion(MSG_REQUEST_NGBREPORT{.page = u8(page), .day = u8(day)}, freely<4409>);
}
void RequestReportDetail(i64 user, int day) { sendQuestion(MSG_REQUEST_REPORTDETAIL{.user = user, .day = u8(day)}); }
void RequestNGBBuyCount(int count) { send(MSG_REQUEST_NGBBUYCOUNT{.count = u8(count)}); }
void RequestNGBBattleField() { sendQuestion<4414, 23>(); }
void RequestNGBLinrUp(int building, i64 defender) {
    send(MSG_REQUEST_NGBLINRUP{.defender = defender, .building = u16(building)});
}
// Two messages count as answers: 4422 brings the outcome to Player_NGB, and 4423 brings the teams
// to DungePlayer in parts of up to 10 heroes.
void RequestNGBAttack(MSG_REQUEST_NGB_ATTACK_BUILDING& request) { send(request, answeredBy<4422, 4423>); }
void RequestNGBFocus(int building, bool isFocus) {
    send(MSG_REQUEST_NGBFOCUS{.building = u16(building), .isFocus = isFocus}, unanswered);
}
void RequestNGBAttExchange() { send(Mine<4429, 20>{}); }
void RequestNGBBattleLineInfo(i64 user) { sendQuestion(MSG_REQUEST_NGBBATTLELINEINFO{.user = user}); }

void RequestNGBEnterCity(int alliance, int city) {
    // Any mode other than 0 means that an answer is still awaited. The mode is set before sending,
    // so a second tap returns here, and until it is back at 0 no city is requested.
    if (my<Player_Attack>()->GetAttackMode()) return;
    my<Player_Attack>()->SetAttackMode(Pending_City);
    send(MSG_REQUEST_NGBENTERCITY{.alliance = alliance, .city = u8(city)});
}

RESP(4401, NGBInfo, Player_NGB);
RESP(4406, MemberInfo, Player_NGB);
RESP(4409, NGBReport, Player_NGB);
RESP(4411, ReportDetail, Player_NGB);
RESP(4413, NGBBuyCount, Player_NGB);
RESP(4415, NGBBattleField, Player_NGB);
RESP(4417, NGBEnterCity, Player_NGB);
RESP(4419, NGBLinrUp, Player_NGB);
RESP(4430, NGBAttExchange, Player_NGB);
RESP(4433, NGBBattleLineInfo, Player_NGB);
RESP(4434, NGBUpdateLineInfo, Player_NGB);
RESP_TO(4422, RespNGBBuildInfo, Player_NGB, Server_RespNGBBuildInfo);
HANDLER(4423, RespNGBBattleInfo, MSG_RESP_NGB_BATTLE_INFO) { GetDungePlayer()->SetBattleTeam(m); }
