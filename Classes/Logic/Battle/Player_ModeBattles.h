#pragma once
#include "Classes/Logic/Player/My.h"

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

// The strength of the player, and of the heroes that could be sent.
struct AttackerPower {
    u32 user, heroes;
    i32 levels;  // the sum of the heroes' levels
};

// Launches the battles of single game modes: each begins with the line-up that the player has saved for the mode, after
// the server's answer. Player_Attack launches attacks on cities and the Campaign.
class Player_ModeBattles {
  public:
    // No server has told yet what these three are about: a battle that is run again, and measured frames.
    AttackerPower GetRerunPower() { return {}; }
    // The nobility of one side in the report that is shown.
    u8 GetReportNobility(int) { return 0; }
    void Server_RespBattleFpsData(const char*) {}
    void AttackHolyFire(i64 target);
    void AttackCampDungeon(int dungeon);
    void AttackCampDungeonPlus(int dungeon);  // the Forbidden Stairs
    void AttackCampBoss();
    void AttackDefensiveBattle(u16 battle);
    void AttackLeague(bool usesAttempt);
    void AttackTDBattle(int level);
    void AttackRedChallenge();
    void EnterConsortiaBoss();
    void AttackConsortiaBattle(i64 target, bool flag);     // target: a member of an opposing alliance
    void AttackSandTableMonster(int lineUp);               // the monsters in front of the player's hero
    void AttackSandTablePlayer(i64 target, int isPlayer);  // the holder of a field, or a player
    void AttackSandTableBoss(u8 isPaid, i64 friendId, const std::vector<int>& skills);

    enum E_LeagueRefusal : u8 { League_NoRoom = 1, League_SameHero = 2 };
    u8 LeagueCheckSendHero(int hero);                     // bits of E_LeagueRefusal; 0: the hero may be sent
    enum E_Defence { Defence_Monsters, Defence_Heroes };  // who attacks the city
    void CreateDefensiveBattle(E_Defence kind);
    u16 GetDefensiveBattle() const;  // the battle that was started last
    void NextDefensiveBattle();      // moves on to the battle after it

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
