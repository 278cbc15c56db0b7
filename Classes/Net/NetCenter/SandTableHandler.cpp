/*
 * Sends the requests for the sand table's map, chests, shop and battles, and routes the battle
 * answers to the objects that take them. Moves, videos and bought energy wait for 2113, the
 * message that tells where the player stands. The messages that open a battle are listed in
 * s_sandBattle together with the pending kinds of attack; they go to Player_ModeBattles or
 * DungePlayer. A friend's line-up goes to PuzzlePlayer instead.
 */
#include "Classes/Net/NetCenter/SandTableHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"

// ---- the map

void RequestSandTableInfo(u16 bossVersion) {
    sendQuestion(MSG_REQUEST_SANDTABLEINFO{.bossVersion = bossVersion}, answeredBy<2113>);
}
void RequestMovePlotPoint(int plot, u32 steps) {
    send(MSG_REQUEST_MOVEPLOTPOINT{.plot = plot, .steps = steps}, answeredBy<2113>);
}
void RequestSandTablePvpField(u8 again) { send(MSG_REQUEST_SANDTABLEPVPFIELD{.again = again}); }
void RequestCollectPvpField(i64 field) { send(MSG_REQUEST_COLLECTPVPFIELD{.field = field}); }
void RequestUpdatePvpField(i64 field, int plot) { send(MSG_REQUEST_UPDATEPVPFIELD{.field = field, .plot = plot}); }
void RequestSandTableOwnerInfo(int plot) {
    sendQuestion(MSG_REQUEST_SANDTABLEOWNERINFO{.plot = u8(plot)}, answeredBy<2106>);
}
void RequestGainSandTableBuildRes(int plot) { send(MSG_REQUEST_GAINSANDTABLEBUILDRES{.plot = plot}, answeredBy<2128>); }
void RequestUpgradeSandTableBuilding(int plot) { send(MSG_REQUEST_UPGRADESANDTABLEBUILDING{.plot = plot}); }
// Either the current events, 2131, or the buildings, 2116, can answer this.
void RequestGetSandTableEvent() { send<2125, 8>(answeredBy<2131, 2116>); }
// The answer is either the state of the event on a plot, 2139, or the shop, 2140.
void RequestAdvancedEventTrigger(E_SandTableTrigger kind, int plot) {
    send(MSG_REQUEST_ADVANCEDEVENTTRIGGER{.kind = u8(kind), .plot = i16(plot)}, answeredBy<2139, 2140>);
}
void RequestChestOpen(int slot) { send(MSG_REQUEST_CHESTOPEN{.slot = u8(slot)}); }
void RequestRandomShopBuyItem(int goods) { send(MSG_REQUEST_RANDOMSHOPBUYITEM{.goods = goods}, answeredBy<2140>); }
// Each call reports one video.
void RequestSandTableSpNumByAds() { send(MSG_REQUEST_SANDTABLESPNUMBYADS{.videos = 1}, answeredBy<2113>); }

// ---- battles

void RequestSandTableBattle(int lineUp) { send(MSG_REQUEST_SANDTABLEBATTLE{.lineUp = u8(lineUp)}); }
void RequestSandTablePlayer(i64 target, int isPlayer) {
    send(MSG_REQUEST_SANDTABLEPLAYER{.target = target, .isPlayer = u8(isPlayer)});
}
// The skills are sent as 16-bit numbers, with room for ten. The boss battle comes back in one of
// two forms: 2144, which has companion messages, or 2168, which carries boss, attendants and
// heroes by itself.
void RequestSTBossAttack(u8 isPaid, i64 friendId, const std::vector<int>& skills) {
    MSG_REQUEST_STBOSSATTACK request{.friendId = friendId, .isPaid = isPaid};
    request.skills(skills);
    send(request, answeredBy<2144, 2168>);
}
void RequestSandTableBossHp(int left) { send(MSG_REQUEST_SANDTABLEBOSSHP{.left = left}, unanswered); }
void RequestBossInviteFriend() { sendQuestion<2148, 512>(); }
void RequestBossFriendLineUp(i64 friendId) { sendQuestion(MSG_REQUEST_BOSSFRIENDLINEUP{.friendId = friendId}); }
void RequestUnearthlyOpenBox(int kind, u16 box) { sendOperation<3671, 2169>(u32(kind), box); }

void RequestAddSpNum() { send<2114, 8>(answeredBy<2113>); }
void RequestSandTableBattleSnatch() { send<2123, 8>(); }
void RequestSandTableLvlQuickUp() { send<2171, 8>(); }

// ---- answers

static const BattleAnswers s_sandBattle({Pending_Player, Pending_SandTableMonster, Pending_SandTableBoss},
                                        {2108, 2121, 2132, 2144, 2156, 2157, 2168, 2173});
// The parts of one battle needn't go to the same object: 2144 goes to Player_ModeBattles, its
// companions 2156 and 2173 to DungePlayer. Both parts of a field battle, 2132 and 2157, go to
// DungePlayer.
RESP_TO(2108, RespSandTablePlayer, Player_ModeBattles, Server_RespSandTablePlayer);
RESP(2121, SandTableBattle, Player_ModeBattles);
RESP(2122, SandTableBattleResult, Player_ModeBattles);
RESP(2124, SandTableBattleSnatch, Player_ModeBattles);
RESP(2132, SandTablePvp, DungePlayer);
RESP(2144, SandTableBoss, Player_ModeBattles);
RESP(2156, SandTableBossEX, DungePlayer);
RESP_TO(2157, RespSandTablePvpEx, DungePlayer, Server_RespSandTablePvpEX);
RESP(2168, SandTableBossNew, Player_ModeBattles);
RESP(2173, SandTableBossFrd, DungePlayer);

// The line-up is handed on part by part: this one has the heroes and pets, 2158 the fates, skins
// and protectors that belong to the heroes.
HANDLER(2152, RespBossFriendLineUp, MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO) {
    GetPuzzlePlayer()->Server_RespBossFriendLineUp(m);
}
HANDLER(2158, RespBossFriendLineUpEx, MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX) {
    GetPuzzlePlayer()->Server_RespBossFriendLineUpEx(m);
}
