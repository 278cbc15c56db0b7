#pragma once
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/Logic/Game/GameState.h"

// Most battles last so long; an arena's ends then as it stands.
constexpr int FightFrames = 5400;

// The rule by which a battle ends before its time is over.
enum E_EndRule : u8 {
    End_ByTime,  // only its time, or the mode
    End_Buildings,
    End_Defence,  // all buildings and defenders are gone
    End_OneSide,  // no attacker is left, or no defender
    End_Defenders,
    End_DefenceOrAttackers,
    End_TeamDefend,  // this and the next two also end once all waves have come and no attacker is left
    End_WorldBoss,
    End_GuildDefend,
    End_FirstHero
};

// The side whose strength weakens the other side's blows.
enum E_Strength : u8 { Strength_Both, Strength_Defenders, Strength_None };

// The defending bosses whose revivals count.
enum E_Revivals : u8 { Revivals_None, Revivals_Leader, Revivals_First };

enum E_Opponent : u8 { Opponent_City, Opponent_Dungeon, Opponent_Watched };

// The kind of video that is kept of a battle, as its file's head tells it.
enum E_Recording : i8 { Recording_None = -1, Recording_Arena = 0, Recording_City = 1, Recording_HolyFire = 3 };

// Who hears that a hero fell.
enum E_FallenHero : u8 {
    Fallen_AtPost,  // the server, with the hero's post in his city, and the mode's screen
    Fallen_InTeam,  // the server and the mode's screen
    Fallen_Shown    // only the mode's screen, of both sides
};

class Hero;

// The rules of a game state's battles. A mode enters its row beside its screens:
//   static const BattleMode s_defence(State_GuildDefend, {.end = End_GuildDefend, .seconds = 180, .isDefence = true});
struct BattleRules {
    E_EndRule end = End_ByTime;
    u16 seconds = 0;  // 0: the mode sets no limit; an arena's battle ends after FightFrames
    E_Strength strength = Strength_Both;
    u8 mostBuffs = 0;         // timed buffs of one mark that pile up on an object; 0: any number
    bool isCampaign = false;  // a stage of the campaign
    bool isDefence = false;   // the player defends, and monsters attack
    bool hasStars = false;    // stars for the share of buildings that fell
    bool isFilmed = true;     // the video begins with the places of all objects
    E_Recording recording = Recording_None;
    bool countsLosses = true;    // the result counts who falls
    bool isRaid = false;         // monsters raid the player's own city
    bool isLeague = false;       // his rank makes the attackers' heroes stronger, and the fallen are marked
    bool isShared = false;       // two players and the server fight it in step
    bool isTowers = false;       // a tower defence: IsBattle doesn't count it, because its processor is another
    bool heroesFortify = false;  // the defending heroes make the buildings stronger
    u8 fortified = 0;            // how often the bonus of a building's level counts
    u16 heroHp = 100;            // percent, of all heroes
    u16 attackerHp = 100;        // percent, of the attacking heroes alone
    E_Revivals revivals = Revivals_None;

    class IBaseProcessor* (*processor)() = nullptr;                    // runs the battle; null: SceneBattleProcessor
    const T_Positon* (*placeOf)(u8 id) = StaticDB::GetBest3BattlePos;  // in duels: the places of line-ups

    // ---- for the game around it
    E_Opponent opponent = Opponent_City;
    bool asksForEnd = false;         // the mode's screen asks for the end, whatever is left of the player's army
    bool endsOnServer = false;       // which gets the last operations, and tells how the battle ends
    bool keepsSpeed = false;         // the battle begins at the speed that the player chose last
    bool sparesHeroes = false;       // heroes who fall here aren't lost
    bool (*sparesNow)() = nullptr;   // true: nor are they in this battle
    bool onlyTellsLosses = false;    // the server hears at any time who fell, and the player's army stays as it is
    void (*finish)() = nullptr;      // called when the battle is decided; null: the server is asked for the result
    bool (*isFighting)() = nullptr;  // while true, heroes and soldiers who fall are lost; null: BattleFrame knows
    void (*report)() = nullptr;      // tells the server the result of a battle without buildings to rob
    bool hasLesson = false;          // the guide's first battle of this kind has opponent number 0
    bool isPushed = false;           // the game state from which the battle was entered comes back afterwards
    const char* entrance = nullptr;  // the screen that comes back afterwards
    bool checksHeroes = true;        // only heroes whom the server has named can join
    bool isForAlliance = false;      // those who fall leave the player's city when the battle is over
    bool waitsForSpells = true;      // the player's last spell may win a battle without his army
    u8 nobilityAttack = 0;           // the kind of the nobility's bonus for the player's heroes; 0: none
    u8 nobilityHp = 0;
    int (*heroUp)(const Hero* hero) = nullptr;  // the percentage in place of his own 100; 0 or null: as he is
    u32 (*repress)(u32 own) = nullptr;          // what the mode makes of his bonuses against weaker races
    E_FallenHero fallenHero = Fallen_AtPost;
    void (*heroFell)(int hero) = nullptr;  // tells the mode's screen; null: BattleFrame
    void (*checkArmy)() = nullptr;         // called when somebody fell; null: the battle ends without an army
    bool (*sparesArmy)() = nullptr;        // true: soldiers, heroes and spells aren't lost
};

template <class Processor>  // for `processor`
IBaseProcessor* ProcessorOf() {
    return Processor::Instance();
}

class BattleMode {
  public:
    BattleMode(E_Game_State state, const BattleRules& rules);
    static const BattleRules& Of(E_Game_State state);
    static bool IsBattle(E_Game_State state);
};
