#pragma once
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "battle/TowerDefenceProcessor.h"

// Links the game with the Ramparts, the older tower defence: brings the player's heroes to their sites, and reports
// what the player does.
class TowerDefenceInterface : public SceneBattleInterface {
  public:
    static inline Single<TowerDefenceInterface> m_This;
    static TowerDefenceInterface* Instance() { return s_other ? s_other : m_This.get(); }
    static inline TowerDefenceInterface* s_other = nullptr;  // replaces the usual instance
    TowerDefenceInterface() { towers()->listener = this; }

    void TowerDefenceBattle(int stage);  // prepares the battle
    void PushProtector(i64 owner, const std::vector<Hero*>& heroes);
    void StartBattle();
    // Puts the hero where the node stands; false: the hero can't guard this site.
    bool PushPlayerHero(INode* node, Hero* hero, u16 site);
    using SceneBattleInterface::EndBattle;
    void EndBattle();  // when the player leaves before the battle has ended by itself

    void FinishAttack() override;

  protected:
    SceneBattleProcessor* battle() const override { return towers(); }

  private:
    static TowerDefenceProcessor* towers() { return TowerDefenceProcessor::Instance(); }
};
