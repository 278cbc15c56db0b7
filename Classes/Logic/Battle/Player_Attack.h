#pragma once
#include "Classes/Logic/Player/My.h"

class PlayerBase;
union MSG_RESP_BATTLEPLAYER;
union MSG_RESP_ECTYPE_CLEAN;
union MSG_RESP_FINISHBATTLE;

// Where the player was before an attack or a visit.
enum E_ChoosePlayerEntrance : int {
    Entrance_None = 0,
    Entrance_Mail = 1,
    Entrance_Ranking = 2,
    Entrance_Alliance = 4,
    Entrance_CityDefence = 5,
    Entrance_HeroTrial = 7,
    Entrance_League = 8,
    Entrance_AllianceBattle = 11,
    Entrance_Friends = 14,
    Entrance_TopRace = 16,
    Entrance_Card = 18,
};

// What kind of battle is being started: g_BattleType.
enum E_BattleType : int {
    Battle_Search = 1,  // of an opponent that the server chooses
    Battle_Player = 2,
    Battle_Dungen = 3,
    Battle_AllianceBoss = 4,
    Battle_League = 5,
    Battle_SandTableMonster = 8,
    Battle_SandTablePlayer = 9,
    Battle_SandTableBoss = 10,
    Battle_AllianceMember = 12,
    Battle_CampDungeon = 18,
    Battle_Friend = 19,
    Battle_CampBoss = 20,
    Battle_TopRace = 21,
    Battle_TowerDefence = 23,
    Battle_RedChallenge = 24,
    Battle_CampDungeonPlus = 25,
    Battle_HolyFire = 26,
    Battle_HolyFire2 = 27,
    Battle_Cards = 28,
    Battle_Season = 29,
    Battle_PowerWar = 30,
};
extern int g_BattleType;

// The request for a battle that waits for its answer. Another request is refused meanwhile.
enum E_PendingBattle : u32 {
    Pending_None = 0,
    Pending_Player = 1,
    Pending_Dungen = 2,
    Pending_AllianceBoss = 3,
    Pending_League = 4,
    Pending_SandTableMonster = 6,
    Pending_SandTableBoss = 7,
    Pending_AllianceBattle = 9,
    Pending_CampDungeon = 14,
    Pending_CampBoss = 16,
    Pending_DefensiveBattle = 17,
    Pending_TopRace = 18,
    Pending_TowerDefence = 20,
    Pending_RedChallenge = 21,
    Pending_Clean = 22,
    Pending_CampDungeonPlus = 23,
    Pending_HolyFire = 24,
    Pending_HolyFire2 = 25,
    Pending_Cards = 26,
    Pending_Season = 27,
};

// Attacks and visits, from their start to their rewards. Player_Battle holds who fights.
class Player_Attack {
  public:
    // ---- launches
    void AttackPlayer(i64 target, E_ChoosePlayerEntrance entrance, bool first);  // target -1: any opponent
    void AttackDungen(int dungen, bool flag);
    void VisitPlayer(i64 target, E_ChoosePlayerEntrance entrance);
    u32 GetFindBattleMoney();  // the price of a search

    // ---- from the first troops to the end
    void Beginbattle();
    bool IsBattleBegun() const;
    void FinishAttack(u8 result);  // the damage in percent; bit 7: won
    const MSG_RESP_FINISHBATTLE* GetFinishedBattle() const;
    struct WinFlag {
        u8 percent, stars;
    };
    static WinFlag GetWinFlag(u8 result);

    // ---- sweeps of stages that were already won
    void MyRequestEctypeClean(u16 dungen, u32 count);

    // ---- answers
    void Server_RespBattlePlayer(MSG_RESP_BATTLEPLAYER* message);
    void Server_RespFinishBattle(MSG_RESP_FINISHBATTLE* message);
    void Server_RespEctypeClean(MSG_RESP_ECTYPE_CLEAN* message);

    E_PendingBattle GetAttackMode() const;
    void SetAttackMode(int kind);
    void _resetAttack();
    // The first step of every launch.
    void _prepareAttack(PlayerBase* opponent);
};
