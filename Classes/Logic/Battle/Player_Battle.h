#pragma once
#include "Classes/Logic/Player/My.h"

class Hero;

struct T_BattleSoldierInfo {
    u16 soldier;
    u8 level;
    int count;  // that can still be sent
};

struct T_BattleMagicInfo {
    u16 magic;
    u8 level;
};

// Whom and what the user can send into his battle, and what it has cost him so far.
class Player_Battle {
  public:
    enum E_Loss : int { Loss_Soldier, Loss_Hero, Loss_Building };
    enum E_Army { Army_All, Army_Heroes };
    void _initBattleSoldiers(E_Army army);
    void ClearBattleObj();
    bool CheckBattle();  // prepares his army; false: there is none

    std::map<u16, T_BattleSoldierInfo>& GetBattleSoldiers();
    std::map<u16, T_BattleMagicInfo>& GetBattleMagics();
    std::vector<Hero*>& GetBattleHeroes();  // those that he hasn't lost, the first one to send first
    std::vector<int>& GetLaidHeroes();      // ids, in the order in which he sent them
    u8 GetBattleSoldierLevel(int soldier);
    void BattleLayHero(int hero);
    static bool AreTroopsSpared();  // those that fall in the present battle live on

    void UsingMagic(int magic);       // it can't be cast again
    void SetCastingMagic(int magic);  // 0: none
    int GetCastingMagic() const;

    void CheckFinishAttack();  // once there is nobody left to send
    bool _checkBattleEnd(bool withMagic);

    // ---- battles that are shown again, by frames
    struct T_FPSItem {
        i32 unit, x, y, type;  // of type: the kind of object in its low 4 bits
    };
    struct T_FPSInfo {
        i32 frame;
        std::vector<T_FPSItem> items;
    };
    const T_FPSInfo* GetBattleFPSInfo(int frame);
    bool BattleByFPS(int frame);  // false: it is over
    void InitBattleFPSInfo(const char* name);
    void Server_RespBattleNoMatchHead(const char* message);

  protected:
    void _loseHero(int id);
    void _loseSoldier(int soldier, int barracks);
};
