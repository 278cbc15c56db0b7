// Links the game with modes that heroes fight alone, on scenes of their own: a hero who joins gets a place on the scene
// and in the battle.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Tools/Single.h"
#include "battle/IBaseProcessor.h"

class CBaseSoldier;
class Hero;
struct GVGHero;
struct MsgGeneralData;
union MSG_RESP_FLAME_DEFEND;

class SceneBattleBridge {
  public:
    static inline Single<SceneBattleBridge> m_This;
    static SceneBattleBridge* Instance() { return m_This; }

    CBaseSoldier* PushSandTableDefendHero(Hero* hero) { return _push(_sandTable(), hero, Camp_Defender); }
    CBaseSoldier* PushSandTableAttackHero(Hero* hero) { return _push(_sandTable(), hero, Camp_Attacker); }
    CBaseSoldier* PushSandTableBossAttackHero(Hero* hero, bool isOpposite);
    CBaseSoldier* PushSandTableBoss(Hero* hero) { return _push(Map_Boss, hero, Camp_Defender); }
    CBaseSoldier* PushSandTableBossAttendants(Hero* hero) { return _push(Map_Boss, hero, Camp_Defender); }
    CBaseSoldier* PushBest3DefendHero(Hero* hero) { return _push(Map_Best3, hero, Camp_Defender); }
    CBaseSoldier* PushBest3AttackHero(Hero* hero) { return _push(Map_Best3, hero, Camp_Attacker); }
    CBaseSoldier* PushPvpDefendHero(Hero* hero) { return _push(Map_Season, hero, Camp_Defender); }
    CBaseSoldier* PushPvpAttackHero(Hero* hero) { return _push(Map_Season, hero, Camp_Attacker); }
    CBaseSoldier* PushNGBDefendHero(Hero* hero) { return _push(Map_Season, hero, Camp_Defender); }
    CBaseSoldier* PushNGBAttackHero(Hero* hero) { return _push(Map_Season, hero, Camp_Attacker); }
    CBaseSoldier* PushIRDefendHero(Hero* hero, const MsgGeneralData* general);  // with the general's hit points
    CBaseSoldier* PushIRAttackHero(Hero* hero) { return _push(Map_Duel, hero, Camp_Attacker); }
    CBaseSoldier* PushPTerritoryDefendHero(Hero* hero, int place);
    CBaseSoldier* PushPTerritoryAttackHero(Hero* hero, int place);
    CBaseSoldier* PushTerritoryHero(Hero* hero, int camp);  // heroes of other camps are only shown
    CBaseSoldier* PushGVGDefendHero(Hero* hero, const GVGHero* record, i64 owner);
    CBaseSoldier* PushGVGAttackHero(Hero* hero, const GVGHero* record, i64 owner);
    void PushFlameGrabHero(const MSG_RESP_FLAME_DEFEND& duel);  // puts the opponent's hero on the field
    void PushFlameSelfHero(const MSG_RESP_FLAME_DEFEND& duel);  // puts the player's hero on the field

  private:
    enum E_Map : int { Map_Duel = 8, Map_SandTable = 11, Map_Boss = 14, Map_Best3 = 15, Map_Season = 48 };
    static int _sandTable();
    static CBaseSoldier* _push(int map, Hero* hero, E_Game_Camp_State camp);
    static CBaseSoldier* _pushGVG(Hero* hero, const GVGHero& record, i64 owner, E_Game_Camp_State camp);
};
