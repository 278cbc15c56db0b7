#pragma once
#include "Classes/Logic/Game/StateView.h"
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

// The screen over battles without the player's part in them: those of the Sand Table, the board game and the infinity
// realm, and videos of the War of Alliances. Both sides come in group by group.
class SandTableMonsterBattleFrame : public BattleCourseFrame {
  public:
    static inline Single<SandTableMonsterBattleFrame> m_pThis;
    SandTableMonsterBattleFrame()
        : BattleCourseFrame("SandTableMonsterBattle.xml", 0, {.style = BattleScreen::FullSeconds}) {}
    // for the rows of StateViews: the screens from which these battles begin
    static inline const std::vector<ScreenNames> Entrances{
        {"-STMainFrame"},  // a window over it may still be shrinking
        MainScreens,
        {"SandTableMonsterFrame+", "ST_BossFrame+", "-STAlertFrame", "-STMainInfoFrame"}};
    void Close(bool animated) override;
    void ChangeStatus(E_SandTableMonsterBattleStatus status);
    E_SandTableMonsterBattleStatus GetStatus() const { return m_status; }
    void BeginAtOnce();  // skips the introduction when nobody watches

    // ---- the end
    void FinishGVGBattle();
    void FinishIRBattle();
    // after a defeat was turned into a victory for starlight
    void ShowBattleSnatchReport(const MSG_RESP_SAND_TABLE_BATTLE_RESULT& result);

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
    int m_sent = 0;  // number of groups that have come in
    engine::Ptr<INode> m_caster;
    std::map<INode*, engine::Weak<INode>> m_struck;  // fallen fighters, by the lightning that strikes them
};
