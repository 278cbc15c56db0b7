#pragma once
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "battle/SceneArenaProcessor.h"

// Between the game and arena battles: it brings both line-ups in, tells the server who attacks from where, and the
// arena's screen who has won.
class SceneArenaInterface : public SceneBattleInterface {
  public:
    static inline Single<SceneArenaInterface> m_This;
    static SceneArenaInterface* Instance() { return m_This; }
    SceneArenaInterface() { arena()->listener = this; }

    struct Fighter {
        Hero* hero;
        u8 site;       // his road
        Kq_Point_ at;  // where an attacker begins; defenders are placed by the battle
    };
    struct Side {
        i64 owner;
        i32 power;
        std::vector<Fighter> fighters{};
    };
    void StartBattle(E_Game_State state, const Side& attackers, const Side& defenders);
    void EndBattle(SceneBattleProcessor& ended) override;
    void BreakOff();  // without a winner

    bool IsBattleVideo() override;
    bool IsBattleVideoEnd() override;

  protected:
    SceneBattleProcessor* battle() const override { return arena(); }

  private:
    static SceneArenaProcessor* arena() { return SceneArenaProcessor::Instance(); }
    void _enter(E_Game_Camp_State camp, const Side& side);
    void _build(E_Game_Camp_State camp, i32 power);
};
