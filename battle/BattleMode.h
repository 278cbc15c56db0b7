#pragma once
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/Logic/Game/GameState.h"

// What decides a battle, before its time is over.
enum E_EndRule : u8 {
    End_ByTime,  // or by the mode
    End_Buildings,
    End_Defence,  // buildings and defenders
    End_OneSide,  // either
    End_Defenders,
    End_DefenceOrAttackers,
    End_TeamDefend,  // these three: or the attackers, once all their waves have come
    End_WorldBoss,
    End_GuildDefend,
    End_FirstHero
};

// Whose strength makes the other side weaker.
enum E_Strength : u8 { Strength_Both, Strength_Defenders, Strength_None };

enum E_Opponent : u8 { Opponent_City, Opponent_Dungeon, Opponent_Watched };

// What a game state means for the battles that are fought in it. A mode enters its row beside its screens:
//   static const BattleMode s_defence(State_GuildDefend, {.end = End_GuildDefend, .seconds = 180, .isDefence = true});
struct BattleRules {
    E_EndRule end = End_ByTime;
    u16 seconds = 0;  // 0: no limit of its own
    E_Strength strength = Strength_Both;
    bool isDefence = false;   // the user defends, and monsters attack
    bool hasStars = false;    // for the share of buildings that fell
    bool isRecorded = false;  // its video is kept
    bool isFilmed = true;     // a video shows where everybody stood at first

    const T_Positon* (*placeOf)(u8 id) = StaticDB::GetBest3BattlePos;  // where line-ups stand, if it is a duel

    // ---- for the game around it
    E_Opponent opponent = Opponent_City;
    bool keepsSpeed = false;         // the one that the user has chosen before
    bool sparesHeroes = false;       // who falls lives on after it
    void (*finish)() = nullptr;      // it is decided; null: the server is asked for the result
    bool (*isFighting)() = nullptr;  // whoever falls now is lost; null: BattleFrame knows
    void (*report)() = nullptr;      // to the server, of what has no buildings to rob
    bool hasLesson = false;          // the guide's first battle of the kind: its opponent is number 0
    bool isPushed = false;           // the state from which it was entered comes back afterwards
    const char* entrance = nullptr;  // the screen that comes back afterwards
};

class BattleMode {
  public:
    BattleMode(E_Game_State state, const BattleRules& rules);
    static const BattleRules& Of(E_Game_State state);
    static bool IsBattle(E_Game_State state);  // is there such a row?
};
