#include "Classes/Net/NetCenter/SandTableHandler.h"

#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Net/Message.h"

void RequestSandTableSpNumByAds() { send<2167, 9>(put<8, u8>(1)); }
void RequestSandTableBattle(int monster) { send<2120, 9>(put<8, u8>(monster)); }
void RequestSandTablePlayer(i64 target, int field) { send<2107, 28>(me(), put<16, i64>(target), put<24, u8>(field)); }
void RequestSTBossAttack(u8 kind, i64 boss, const std::vector<int>& heroes) {
    send<2150, 46>(put<16, i64>(boss), put<24, u8>(kind), list<26, u16, 10>(heroes).counted<25, u8>());
}
void RequestSandTableBossHp(int left) { send<2145, 12>(put<8, i32>(left)); }

void RequestAddSpNum() { send<2114, 8>(); }
void RequestSandTableBattleSnatch() { send<2123, 8>(); }
void RequestSandTableLvlQuickUp() { send<2171, 8>(); }

RESP_TO(2108, RespSandTablePlayer, Player_ModeBattles, Server_RespSandTablePlayer);
RESP(2121, SandTableBattle, Player_ModeBattles);
RESP(2124, SandTableBattleSnatch, Player_ModeBattles);
RESP(2144, SandTableBoss, Player_ModeBattles);
RESP(2168, SandTableBossNew, Player_ModeBattles);

HANDLER(2152, RespBossFriendLineUp, MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO) {
    GetPuzzlePlayer()->Server_RespBossFriendLineUp(m);
}
HANDLER(2158, RespBossFriendLineUpEx, MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX) {
    GetPuzzlePlayer()->Server_RespBossFriendLineUpEx(m);
}

HANDLER(2122, RespSandTableBattleResult, MSG_RESP_SAND_TABLE_BATTLE_RESULT) {
    constexpr u8 OfField = 2;
    my<Player_ModeBattles>()->Server_RespSandTableBattleResult(m);
    if (m->isFinal == 1 && m->kind == OfField) GetPuzzlePlayer()->Server_RespSandTableBattleResult(m);
}
