#include "Classes/Net/NetCenter/SandTableHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"

// ---- the map

void RequestSandTableInfo(u16 bossVersion) {
    sendQuestion<2153, 24>(me(), put<16, u16>(bossVersion), answeredBy<2113>);
}
void RequestMovePlotPoint(int plot, u32 steps) {
    send<2127, 16>(put<8, i32>(plot), put<12, u32>(steps), answeredBy<2113>);
}
void RequestSandTablePvpField(u8 again) { send<2101, 216>(put<8, u8>(again), me<16>()); }
void RequestCollectPvpField(i64 field) { send<2103, 28>(me(), put<16, i64>(field)); }
void RequestUpdatePvpField(i64 field, int plot) { send<2154, 36>(me(), put<16, i64>(field), put<24, i32>(plot)); }
void RequestSandTableOwnerInfo(int plot) { sendQuestion<2134, 17>(me(), put<16, u8>(plot), answeredBy<2106>); }
void RequestGainSandTableBuildRes(int plot) { send<2119, 12>(put<8, i32>(plot), answeredBy<2128>); }
void RequestUpgradeSandTableBuilding(int plot) { send<2129, 12>(put<8, i32>(plot)); }
void RequestGetSandTableEvent() { send<2125, 8>(answeredBy<2131, 2116>); }
void RequestAdvancedEventTrigger(E_SandTableTrigger kind, int plot) {
    send<2136, 12>(put<8, u8>(kind), put<10, u16>(plot), answeredBy<2139, 2140>);
}
void RequestChestOpen(int slot) { send<2141, 9>(put<8, u8>(slot)); }
void RequestRandomShopBuyItem(int goods) { send<2143, 12>(put<8, i32>(goods), answeredBy<2140>); }
void RequestSandTableSpNumByAds() { send<2167, 9>(put<8, u8>(1), answeredBy<2113>); }

// ---- battles

void RequestSandTableBattle(int lineUp) { send<2120, 9>(put<8, u8>(lineUp)); }
void RequestSandTablePlayer(i64 target, int isPlayer) {
    send<2107, 28>(me(), put<16, i64>(target), put<24, u8>(isPlayer));
}
void RequestSTBossAttack(u8 isPaid, i64 friendId, const std::vector<int>& skills) {
    send<2150, 46>(put<16, i64>(friendId), put<24, u8>(isPaid), list<26, u16, 10>(skills).counted<25, u8>(),
                   answeredBy<2144, 2168>);
}
void RequestSandTableBossHp(int left) { send<2145, 12>(put<8, i32>(left), unanswered); }
void RequestBossInviteFriend() { sendQuestion<2148, 512>(); }
void RequestBossFriendLineUp(i64 friendId) { sendQuestion<2151, 32>(put<24, i64>(friendId)); }
void RequestUnearthlyOpenBox(int kind, u16 box) { sendOperation<3671, 2169>(u32(kind), box); }

void RequestAddSpNum() { send<2114, 8>(answeredBy<2113>); }
void RequestSandTableBattleSnatch() { send<2123, 8>(); }
void RequestSandTableLvlQuickUp() { send<2171, 8>(); }

// ---- answers

static const BattleAnswers s_sandBattle({Pending_Player, Pending_SandTableMonster, Pending_SandTableBoss},
                                        {2108, 2121, 2132, 2144, 2156, 2157, 2168, 2173});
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

HANDLER(2152, RespBossFriendLineUp, MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO) {
    GetPuzzlePlayer()->Server_RespBossFriendLineUp(m);
}
HANDLER(2158, RespBossFriendLineUpEx, MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX) {
    GetPuzzlePlayer()->Server_RespBossFriendLineUpEx(m);
}
