#pragma once
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/TerritoryHandler.h"
#include "battle/IBaseProcessor.h"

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
