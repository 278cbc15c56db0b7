#pragma once
#include "Classes/Logic/Player/My.h"

class Hero;

struct T_BattleSoldierInfo {
    u16 soldier;
    u8 level;
    int count;  // how many can still be sent
};

struct T_BattleMagicInfo {
    u16 magic;
    u8 level;
};

// The heroes, soldiers and spells that the player can send into the present battle, and what the battle has cost so
// far.
class Player_Battle {
  public:
    enum E_Loss : int { Loss_Soldier, Loss_Hero, Loss_Building };
    enum E_Army { Army_All, Army_Heroes };
    void _initBattleSoldiers(E_Army army);
    void ClearBattleObj();
    bool CheckBattle();  // prepares the army; false: there is none

    std::map<u16, T_BattleSoldierInfo>& GetBattleSoldiers();
    std::map<u16, T_BattleMagicInfo>& GetBattleMagics();
    std::vector<Hero*>& GetBattleHeroes();  // heroes who aren't lost, the next one to send first
    std::vector<int>& GetLaidHeroes();      // ids, in the order in which the heroes were sent
    u8 GetBattleSoldierLevel(int soldier);
    void BattleLayHero(int hero);
    static bool IsLesson();         // the guide has lent all troops, whose numbers the player's own may have, too
    static bool AreTroopsSpared();  // true: troops that fall in the present battle survive it
    static bool AreSpellsSpared();  // true: those that are cast in it can be cast again
    static bool AreSpellsLent();    // true: the mode has spells for everybody; the player's own stay at home

    void UsingMagic(int magic);       // the spell was cast, and can't be cast again
    void SetCastingMagic(int magic);  // the spell whose cast effect still plays; 0: none

    void CheckFinishAttack();  // ends the attack once nobody is left to send
    bool _checkBattleEnd(bool withMagic);

    // ---- replays of battles, frame by frame
    struct T_FPSItem {
        i32 unit, x, y, type;  // type: the kind of object in its low 4 bits
    };
    struct T_FPSInfo {
        i32 frame;
        std::vector<T_FPSItem> items;
    };
    const T_FPSInfo* GetBattleFPSInfo(int frame);
    bool BattleByFPS(int frame);  // false: the replay is over
    void InitBattleFPSInfo(const char* name);
    void Server_RespBattleNoMatchHead(const char* message);

  protected:
    void _loseHero(int id);
    void _loseSoldier(int soldier, int barracks);
};
