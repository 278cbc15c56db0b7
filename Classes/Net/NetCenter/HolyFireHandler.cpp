/*
 * Sends the requests of the Holy Fire and routes its answers, mostly to Player_HolyFire. Battles
 * leave that path: their defenders can go to the DungePlayer, and the start of a battle goes to
 * Player_ModeBattles.
 */
#include "Classes/Net/NetCenter/HolyFireHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"

// The answer is named since it isn't the next number: 2423 is answered by 2425.
void RequsetFlameInfoNew(int kind, int difficulty, int hero) {
    send(MSG_REQUEST_FLAMEINFONEW{.kind = u8(kind), .difficulty = u8(difficulty), .hero = u16(hero)}, answeredBy<2425>);
}
void RequestFlameGuildMemberInfo(int alliance) { sendQuestion(MSG_REQUEST_FLAMEGUILDMEMBERINFO{.alliance = alliance}); }
void RequestFlamePlunderBattle(MSG_REQUEST_FLAME_PLUNDER_BATTLE& request) { send(request); }
// The hero stays a signed i32 here, so the -1 that removes a posted hero arrives intact.
void RequestFlameSetHeroBase(int building, int hero) {
    send(MSG_REQUEST_FLAMESETHEROBASE{.building = building, .hero = hero});
}
void RequestBattleBuildInfo(i64 owner, E_FlameLayout kind) {
    send(MSG_REQUEST_BATTLEBUILDINFO{.owner = owner, .kind = u8(kind)}, answeredBy<2438>);
}
// Player_GVG must exist for every list, even the Holy Fire's, because the war's type is always
// read from it.
void RequestGVGBattleReport(int list) {
    sendQuestion(MSG_REQUEST_GVGBATTLEREPORT{.list = u8(list), .war = u8(Player_GVG::m_pThis->GetGVGType())},
                 answeredBy<4332, 4333, 2440>);
}

RESP(2425, FlameInfoNew, Player_HolyFire);
RESP(2426, FlameAssistHeroInfo, Player_HolyFire);
// Purpose 101 marks defenders for a battle that begins; any other purpose is for Player_HolyFire.
HANDLER(2427, RespFlameHeroInfo, MSG_RESP_FLAME_HERO_INFO) {
    if (m->purpose == m->Battle)
        GetDungePlayer()->Server_RespFlameHeroInfo(m);
    else
        Player_HolyFire::m_pThis->Server_RespFlameHeroInfo(m);
}
RESP(2429, FlameGuildInfo, Player_HolyFire);
RESP(2431, FlameGuildMemberInfo, Player_HolyFire);
static const BattleAnswers s_fireBattle({Pending_HolyFire, Pending_HolyFire2}, {2433});
RESP(2433, FlamePlunderBattle, Player_ModeBattles);
RESP(2435, FlameSetHeroBase, Player_HolyFire);
RESP(2437, FlameDataSync, Player_HolyFire);
RESP(2438, BattleBuildInfo, Player_HolyFire);
RESP(2440, FlameReport, Player_HolyFire);
