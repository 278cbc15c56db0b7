#pragma once
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/UI/Battle/BattleCourseFrame.h"
#include "map/INode.h"

enum E_SandTableMonsterBattleStatus : int {
    SandBattle_None = -1,
    SandBattle_WaitHero,
    SandBattle_Prepare,
    SandBattle_Fight,
    SandBattle_End,
};

// What stands over battles in which nobody does anything once they have begun: the sand table's, the board game's, the
// infinity realm's, and those of the guild war that are seen again. Both sides come in, group by group.
class SandTableMonsterBattleFrame : public BattleCourseFrame {
  public:
    static inline Single<SandTableMonsterBattleFrame> m_pThis;
    SandTableMonsterBattleFrame() : BattleCourseFrame("SandTableMonsterBattle.xml", 0, {.showsWholeSeconds = true}) {}
    void Close(bool animated) override;
    void ChangeStatus(E_SandTableMonsterBattleStatus status);
    E_SandTableMonsterBattleStatus GetStatus() const { return m_status; }
    void SetCanSpeed(bool can);
    void SetOpeningSpell(int magic) { m_openingSpell = magic; }  // by the mode; cast as the next battle begins
    void BeginAtOnce();                                          // where nobody looks on

    // ---- the end
    void FinishGVGBattle();
    void FinishIRBattle();
    void ShowBattleSnatchReport(const MSG_RESP_SAND_TABLE_BATTLE_RESULT& result);  // a defeat was turned for credit

  private:
    void _initData() override;
    void _timeOver() override;
    void _end() override;
    void _sendHeroes();
    static void _enter(int group);
    void _begin();
    void _cast();
    int _lightHit();
    bool _onLightHitEnd(INode* strike);

    E_SandTableMonsterBattleStatus m_status = SandBattle_None;
    bool m_canSpeed = false;
    int m_sent = 0;  // groups
    int m_openingSpell = 0;
    engine::Ptr<INode> m_caster;
    std::map<INode*, engine::Weak<INode>> m_struck;  // by what strikes them
};
