#pragma once
#include "Classes/Logic/Player/My.h"

class Hero;
struct MSG_RESP_HEROINFO_TEMPEX;
union MSG_RESP_ADDHEROGRID;
union MSG_RESP_EXTENDHEROINFOEX;
union MSG_RESP_GAINVIPAWARD;
union MSG_RESP_HEROINFOEX;
union MSG_RESP_HERO_AUTORELIVE;
union MSG_RESP_RELIVEHERO;
union MSG_RESP_TAKEHERO;

constexpr u16 UnknownHero = 441;  // replaces heroes that the static data lack

enum HeroPost : int { HeroPost_Base, HeroPost_Totem };

// The player's heroes: the roster and its capacity, death and revival.
class Player_Hero {
  public:
    // ---- roster
    void Server_RespHeroInfo(MSG_RESP_HEROINFOEX* message);
    void Server_RespExtendHeroinfo(MSG_RESP_EXTENDHEROINFOEX* message);
    void SetHeroListData(const MSG_RESP_HEROINFO_TEMPEX& record);
    void Server_RespTakeHero(MSG_RESP_TAKEHERO* message);
    void Server_RefreshGainVipAward(MSG_RESP_GAINVIPAWARD* message);
    bool HasHeroByMark(int mark);
    Hero* GetFirstHero();  // the first in display order
    bool IsCanFightHero(Hero* hero, HeroPost post, int replacedMark);

    // ---- capacity: what the Hall of Names gives, and bought places
    u32 GetHeroGridCount();
    u32 GetEmptyHeroGridNum();
    int GetMaxHeroGridNum();
    void SetMaxHeroNum(int places);
    void ModifyMaxHeroNum(int delta);
    int GetUnlockedHeroGridNum();
    void SetUnlockedHeroGridNum(int places);
    void ModifyUnlockedHeroGridNum(int delta);
    void Server_RespAddHeroGrid(MSG_RESP_ADDHEROGRID* message);

    // ---- death and revival
    void _heroUpdate(float seconds);
    void _doDeadHero(int id);
    void _recordBattleLostHero(u16 id);
    void DeadBattleRecordLostHero();
    void ReviveBattleRecordLostHero() {}
    u32 GetHeroDeathNum();
    void Server_RespReviveHero(MSG_RESP_RELIVEHERO* message);
    void Server_RespHeroAutoRevive(MSG_RESP_HERO_AUTORELIVE* message);

    void _resetHeroes();
};
