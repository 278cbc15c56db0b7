#pragma once
#include "battle/SceneBattleProcessor.h"

// A number made from everything in a battle. The same battle has the same digest on every machine.
u64 digestOf(SceneBattleProcessor& battle);

// A battle without a display, on a field of 44 x 44 cells. It has static data of its own, in tests/battle/content, so
// that the game's data may change.
class Battlefield {
  public:
    enum E_Building : u8 {
        TownHall = 1,
        Barrack = 3,
        GoldStore = 6,
        CrystalStore = 7,
        HeroPost = 10,
        ArrowTower = 31,
        Mortar = 32,
        Chaser = 33,
        Wall = 34,
        Whirl = 35,
        Bomb = 41,
        SpellTrap = 42
    };
    enum E_Soldier : u8 { Footman = 1, Archer = 2, Glider = 3, Sapper = 4 };
    enum E_Hero : u16 {
        Healer = 11,
        Fighter = 21,
        Marksman = 31,
        Sorcerer = 41,
        Summoner = 51,
        Boss = 900,
        Pet = 40001
    };
    enum E_Magic : u16 { Thunder = 1001, Cure = 1002 };

    explicit Battlefield(u32 seed = 1);

    // ---- before the start. Objects are null when they were refused.
    CBaseBuilding* build(E_Building kind, int x, int y, int stock = 0);
    CBaseSoldier* garrison(const CBaseBuilding* barrack, E_Soldier kind);
    CBaseSoldier* defend(E_Hero kind, int x, int y, const CBaseBuilding* post = nullptr);
    void start(E_Game_State state = State_AttackCity);

    // ---- afterwards
    CBaseSoldier* attack(E_Hero kind, int x, int y, E_Hero pet = {});
    CBaseSoldier* attack(E_Soldier kind, int x, int y);
    bool cast(E_Magic kind, int x, int y);
    void run(int frames);
    bool runToEnd(int mostFrames = 10000);

    u64 digest() const { return digestOf(battle); }

    SceneBattleProcessor& battle;

  private:
    Kq_Hero_Data data(E_Hero kind);
    Kq_Point_ middleOf(int x, int y) const { return battle.region.stage.GetMapPositionByCell(x, y, true); }

    u16 m_lastBuilding = 0, m_lastHero = 0;
};
