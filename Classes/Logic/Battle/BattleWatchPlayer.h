#pragma once
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "battle/IBaseProcessor.h"

// A battle that the user only watches: both sides fight by themselves, as the server has decided.
class BattleWatchPlayer : public PlayerBase {
  public:
    BattleWatchPlayer() : PlayerBase(Player_WatchedBattle) {}
    void ResetAll() override;
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Update(float seconds);

    const std::vector<Hero*>& GetAttackHeroes() const { return m_heroes[Camp_Attacker]; }
    const std::vector<Hero*>& GetDefendHeroes() const { return m_heroes[Camp_Defender]; }

    // ---- the championship
    void StartChampionshipBattle(const T_ChampionshipBattleMatching& match);  // from the city alone
    void DoChampionshipHeroEnter(int camp);
    const T_ChampionshipBattleMatching& GetMatch() const { return m_match; }
    bool IsLeftAttack() const { return m_match.left.user == ::GetUserId(); }  // the user attacks
    void Server_RespHeroChampionshipBattleReport(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT* message);
    // Of the last match; it may come before the battle is there, and after its end.
    const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT* GetReport() const { return m_report ? &*m_report : nullptr; }
    void ForgetReport() { m_report = {}; }

  private:
    void _addFighters(const ChampionshipSide& side, int camp);

    std::array<std::vector<Hero*>, 2> m_heroes;  // by camp
    std::vector<Hero*> m_pets;
    T_ChampionshipBattleMatching m_match;
    std::optional<MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT> m_report;
};

BattleWatchPlayer* GetBattleWatchPlayer();
