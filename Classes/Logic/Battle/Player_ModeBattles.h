#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

union MSG_RESP_CAMP_BOSS_BATTLE;
union MSG_RESP_FLAME_PLUNDER_BATTLE;
union MSG_RESP_GUILD_BOSS_BATTLE;
union MSG_RESP_INSTANCE_CLEAN;
union MSG_RESP_LEAGUEPLAYER;
union MSG_RESP_RED_CHALLENGE_BATTLE;
union MSG_RESP_SANDTABLEPLAYER;
union MSG_RESP_SAND_TABLE_BATTLE;
union MSG_RESP_SAND_TABLE_BATTLE_RESULT;
union MSG_RESP_SAND_TABLE_BATTLE_SNATCH;
union MSG_RESP_SAND_TABLE_BOSS;
union MSG_RESP_SAND_TABLE_BOSS_NEW;
union MSG_RESP_TD_BATTLE;

// How strong the user and the heroes were that he could place.
struct AttackerPower {
    u32 user, heroes;
    i32 levels;  // of the heroes, summed up
};

// The battles of single game modes: each is launched with the line-up that the user has saved for it, and begins with
// its answer. Cities and the campaign are Player_Attack's.
class Player_ModeBattles {
  public:
    AttackerPower GetRerunPower() { return Unbuilt("Player::GetRerunPower"); }  // of a battle that is run again
    u8 GetReportNobility(int) { return Unbuilt("Player::GetReportNobility"); }  // of a camp in the shown report
    void Server_RespBattleFpsData(const char*) { Unbuilt("Player::Server_RespBattleFpsData"); }
    void AttackHolyFire(i64 target);
    void AttackCampDungeon(int dungeon);
    void AttackCampDungeonPlus(int dungeon);  // the harder ones
    void AttackCampBoss();
    void AttackDefensiveBattle(u16 battle);
    void AttackLeague(bool usesAttempt);
    void AttackTDBattle(int level);
    void AttackRedChallenge();
    void EnterConsortiaBoss();
    void AttackConsortiaBattle(i64 target, bool flag);  // a member of the alliance's opponents
    void AttackSandTableMonster(int lineUp);                   // those that the hero stands before
    void AttackSandTablePlayer(i64 target, int isPlayer);      // who holds a field, or a player
    void AttackSandTableBoss(u8 isPaid, i64 friendId, const std::vector<int>& skills);

    enum E_LeagueRefusal : u8 { League_NoRoom = 1, League_SameHero = 2 };
    u8 LeagueCheckSendHero(int hero);                     // their bits
    enum E_Defence { Defence_Monsters, Defence_Heroes };  // who comes for the city
    void CreateDefensiveBattle(E_Defence kind);
    u16 GetDefensiveBattle() const;  // the one that was started last
    void NextDefensiveBattle();      // follows it at once

    void Server_RespFlamePlunderBattle(MSG_RESP_FLAME_PLUNDER_BATTLE* message);
    void Server_RespCampBossBattle(MSG_RESP_CAMP_BOSS_BATTLE* message);
    void Server_RespEnterConsortiaBoss(MSG_RESP_GUILD_BOSS_BATTLE* message);
    void Server_RespLeaguePlayer(MSG_RESP_LEAGUEPLAYER* message);
    void Server_RespTDBattle(MSG_RESP_TD_BATTLE* message);
    void Server_RespRedChallengeBattle(MSG_RESP_RED_CHALLENGE_BATTLE* message);
    void Server_RespInstanceClean(MSG_RESP_INSTANCE_CLEAN* message);
    void Server_RespSandTablePlayer(MSG_RESP_SANDTABLEPLAYER* message);
    void Server_RespSandTableBattle(MSG_RESP_SAND_TABLE_BATTLE* message);
    void Server_RespSandTableBoss(MSG_RESP_SAND_TABLE_BOSS* message);
    void Server_RespSandTableBossNew(MSG_RESP_SAND_TABLE_BOSS_NEW* message);
    void Server_RespSandTableBattleResult(MSG_RESP_SAND_TABLE_BATTLE_RESULT* message);
    void Server_RespSandTableBattleSnatch(MSG_RESP_SAND_TABLE_BATTLE_SNATCH* message);
};
