#pragma once
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "battle/TowerDefenceProcessor.h"

// Between the game and the classic tower defence: brings the user's heroes to their sites, and reports what he does.
class TowerDefenceInterface : public SceneBattleInterface {
  public:
    static inline Single<TowerDefenceInterface> m_This;
    static TowerDefenceInterface* Instance() { return s_other ? s_other : m_This.get(); }
    static inline TowerDefenceInterface* s_other = nullptr;  // in place of the usual one
    TowerDefenceInterface() { towers()->listener = this; }

    void TowerDefenceBattle(int stage);  // prepares it
    void PushProtector(i64 owner, const std::vector<Hero*>& heroes);
    void StartBattle();
    bool PushPlayerHero(INode* node, Hero* hero, u16 site);  // where the node stands; false: he can't guard it
    using SceneBattleInterface::EndBattle;
    void EndBattle();  // before it has ended by itself

    bool FinishAttack() override;

  protected:
    SceneBattleProcessor* battle() const override { return towers(); }

  private:
    static TowerDefenceProcessor* towers() { return TowerDefenceProcessor::Instance(); }
};
