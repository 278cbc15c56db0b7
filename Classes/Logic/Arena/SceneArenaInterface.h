#pragma once
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "battle/SceneArenaProcessor.h"

// Links the game with arena battles: brings both line-ups in, tells the server who attacks from where, and tells the
// arena's screen who has won.
class SceneArenaInterface : public SceneBattleInterface {
  public:
    static inline Single<SceneArenaInterface> m_This;
    static SceneArenaInterface* Instance() { return m_This; }
    SceneArenaInterface() { arena()->listener = this; }

    struct Fighter {
        Hero* hero;
        u8 site;       // the fighter's road
        Kq_Point_ at;  // where an attacker begins; the battle places defenders
    };
    struct Side {
        i64 owner;
        i32 power;
        std::vector<Fighter> fighters{};
    };
    void StartBattle(E_Game_State state, const Side& attackers, const Side& defenders);
    void EndBattle(SceneBattleProcessor& ended) override;
    void BreakOff();  // ends the battle without a winner

    bool IsBattleVideo() override;
    bool IsBattleVideoEnd() override;

  protected:
    SceneBattleProcessor* battle() const override { return arena(); }

  private:
    static SceneArenaProcessor* arena() { return SceneArenaProcessor::Instance(); }
    void _enter(E_Game_Camp_State camp, const Side& side);
    void _build(E_Game_Camp_State camp, i32 power);
};
