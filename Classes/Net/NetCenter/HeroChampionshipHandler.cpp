/*
 * Sends the championship requests and routes their answers to the objects that keep the state.
 * Info, battles and rank pages go to Player_HeroChampionship, while a battle report goes to the
 * battle watch player. The answers about bought attempts and the reward are first checked for a
 * nonzero code, and such an answer leaves the player's state alone.
 */
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"

void RequestHeroChampionshipInfo() { sendQuestion(Mine<3650, 16>{}); }
void RequestHeroChampionshipBattle(bool attacks, const std::vector<ChampionshipPlace>& team) {
    MSG_REQUEST_HEROCHAMPIONSHIPBATTLE request{.attacks = attacks};
    request.team(team);
    send(request);
}
// The number travels as one byte, so it must stay within 0 to 255: 257 would be sent as 1.
void RequestHeroChampionshipBuyNum(int attempts) { send(MSG_REQUEST_HEROCHAMPIONSHIPBUYNUM{.attempts = u8(attempts)}); }
void RequestHeroChampionshipReward() { send(Mine<3656, 20>{}); }
void RequestHeroChampionshipUserRankInfo(int tab, int page) {
    sendQuestion(MSG_REQUEST_HEROCHAMPIONSHIPUSERRANKINFO{.tab = u32(tab), .page = u32(page)}, freely<3663>);
}

RESP(3651, HeroChampionshipInfo, Player_HeroChampionship);
RESP(3653, HeroChampionshipBattle, Player_HeroChampionship);
RESP(3663, ChampionshipUserRank, Player_HeroChampionship);

HANDLER(3661, RespHeroChampionshipBattleReport, MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT) {
    GetBattleWatchPlayer()->Server_RespHeroChampionshipBattleReport(m);
}

HANDLER(3655, RespHeroChampionshipBuyNum, MSG_RESP_HERO_CHAMPIONSHIP_BUY_NUM) {
    constexpr int NoMoreToday = 117046;
    ToastFor(m->refusal, {{2, Phrase::TooLittleCredit}, {3, NoMoreToday}});
    if (!m->refusal) Player_HeroChampionship::m_pThis->Server_RespHeroChampionshipBuyNum(m);
}

HANDLER(3657, RespHeroChampionshipReward) {
    // This handler reads raw bytes: a nonzero byte 16 ends it, with neither a state change nor a
    // message.
    if (m[16]) return;
    Player_HeroChampionship::m_pThis->Server_RespHeroChampionshipReward();
    ShowMsg(Phrase::EnjoyIt);
}
