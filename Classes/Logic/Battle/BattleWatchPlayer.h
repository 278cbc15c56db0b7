#pragma once
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "battle/IBaseProcessor.h"

// A hero in the record of a fight for a territory.
struct WIRE TerritoryHero {
    u32 petSkillExp;
    u16 pet, petLevel;  // pet: its kind; 0: the hero has none
    u8 id, filler9;
    u16 baseId;
    u8 level, skillLevel;
    u16 talent;
    std::array<u16, 4> runes;
    u8 inscriptionLevel, position, fateLevel, protectorLevel;
    u16 topLevel;
    u8 campStarLevel, superPetGrade;
    SUPER_PET_ATTR_INFO superPetAttributes;
    EctypeSoulArms soulArms;
    u16 filler62;
};
static_assert(sizeof(TerritoryHero) == 64);

struct WIRE TerritoryPlus {  // what a hero keeps from the last fight
    u8 hero, filler1;
    u16 energy;
    i32 hp;
};

union TerritoryBattleVideoEx {
    RECORD(908);
    AT(0, u32 attacker, defender);  // alliances; 0: nobody's land
    AT(8, u16 id);
    AT(12, u32 seed);
    TEXT(16, 32, attackerName);
    TEXT(48, 32, defenderName);
    // plusSide 1: the attackers' side; npcLineup: the line-up that defends
    AT(80, u8 plusSide, npcLineup, attackersLeft, defendersLeft);
    AT(84, u8 attackerCount, defenderCount, plusCount, attackerPower, defenderPower, buff);
    LIST(92, TerritoryHero, 6, attackers, attackerCount);
    LIST(476, TerritoryHero, 6, defenders, defenderCount);
    LIST(860, TerritoryPlus, 6, plus, plusCount);
};

// What looks add to the heroes of both sides.
struct WIRE TerritorySkins {
    struct WIRE Hero {
        HeroBonus add;
        u32 filler28;
    };
    u64 filler0;
    std::array<Hero, 6> attackers, defenders;
};

// A battle that the player only watches: both sides fight by themselves, as the server has decided.
class BattleWatchPlayer : public PlayerBase {
  public:
    BattleWatchPlayer() : PlayerBase(Player_WatchedBattle) {}
    void ResetAll() override;
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Update(float seconds);

    const std::vector<Hero*>& GetAttackHeroes() const { return m_heroes[Camp_Attacker]; }
    const std::vector<Hero*>& GetDefendHeroes() const { return m_heroes[Camp_Defender]; }

    // ---- the championship
    void StartChampionshipBattle(const T_ChampionshipBattleMatching& match);  // can only be started from the home city
    void DoChampionshipHeroEnter(int camp);
    const T_ChampionshipBattleMatching& GetMatch() const { return m_match; }
    bool IsLeftAttack() const { return m_match.left.user == ::GetUserId(); }  // true if the player attacks
    void Server_RespHeroChampionshipBattleReport(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT* message);
    // The report of the last match; it may come before the battle is loaded, and after the battle's end.
    const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT* GetReport() const { return m_report ? &*m_report : nullptr; }
    void ForgetReport() { m_report = {}; }

    // ---- fights for territories, shown one after the other
    void StartTerritoryWatch(const TerritoryBattleVideoEx& video, const TerritorySkins* skins, bool isFirst);
    void DoTerritoryHeroEnter(int camp);
    int GetPower(int camp) const { return m_powers[size_t(camp)]; }

  private:
    void _addFighters(const ChampionshipSide& side, int camp);
    void _addTerritorySide(const std::vector<TerritoryHero>& heroes, const std::array<TerritorySkins::Hero, 6>* skins,
                           int camp);
    void _dismiss();

    std::array<std::vector<Hero*>, 2> m_heroes;  // by camp
    std::vector<Hero*> m_pets;
    T_ChampionshipBattleMatching m_match;
    TerritoryBattleVideoEx m_video{};
    std::array<int, 2> m_powers{};  // by camp
    std::optional<MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT> m_report;
};

BattleWatchPlayer* GetBattleWatchPlayer();
