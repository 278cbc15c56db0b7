// What BattleFrame, and the report that follows it, show in a game state. A mode that is fought there enters its row
// beside the others:
//   static const BattleParts s_parts({{State_AllianceBoss, {.isAgainstBoss = true, .hasSoldiers = false}}});
#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "engine/Std.h"

// What the player fights another city for. Until he begins, he can ask for another opponent.
enum E_Contest : u8 { Contest_None, Contest_Plunder, Contest_League, Contest_Rating };

enum E_ReportTitle : u8 { Title_None, Title_Defence, Title_Stage, Title_Boss, Title_Attack };

struct BattlePart {
    E_Contest contest = Contest_None;
    bool beginsAtOnce = false;                    // the player can't send anybody
    bool isAgainstBoss = false;                   // with spells of its own, and nothing to rob
    std::map<u16, u8> (*bossSpells)() = nullptr;  // with their levels; null: those that the alliance lends
    void (*useBossSpell)(int spell) = nullptr;
    bool showsBosses = false;  // their hit points
    bool hasLoot = false;
    bool hasSoldiers = true;
    bool hasSpells = true;
    bool hasSpeed = false;
    bool earnsSpeed = false;  // the level of the city centre allows each higher one
    bool countsDamage = true;
    bool limitsHeroes = false;    // Player_League says who may fight
    bool isAlwaysJudged = false;  // the server's result leads home even if nobody was sent

    // ---- the report
    E_ReportTitle title = Title_None;
    bool hasRewards = true;
    bool hasDetails = false;
    bool canGrow = false;            // who has lost is told how to become stronger
    void (*goHome)() = nullptr;      // null: the usual way
    const char* entrance = nullptr;  // shown again after goHome
};

class BattleParts {
  public:
    BattleParts(std::initializer_list<std::pair<E_Game_State, BattlePart>> parts);
    static const BattlePart& Of(E_Game_State state);
};
