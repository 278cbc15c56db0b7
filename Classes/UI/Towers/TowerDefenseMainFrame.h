#pragma once
#include "Classes/Logic/Towers/TowerLineup.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Towers/TowerBattlePanel.h"
#include "Classes/UI/Towers/TowerGuide.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Towers of the pass, the newer tower defence. The screen over its field shows the levels and the buttons to all else,
// then the line-up of six heroes, then the battle.
class TowerDefenseMainFrame : public BaseFrame {
  public:
    static inline Single<TowerDefenseMainFrame> m_pThis;
    TowerDefenseMainFrame() : BaseFrame("TowerDefenseMainFrame.xml") {}
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void RefreshDataInfo();  // after answers of the server

    // ---- the line-up
    void OpenFormation(int instance);
    void ContinueBattle();  // keeps the heroes at their places
    bool IsArryType() const { return m_page == Page_Formation; }
    void SendHero(int cell);  // cell: the site that was touched
    TowerLineup lineup;

    // ---- the battle
    void StarBattle(const MSG_RESP_GCS_BATTLE_DATA& data);
    void LeaveBattle(bool goesOn = false);  // after the report; goesOn: continues with the journey's next stage
    TowerBattlePanel battle{*this};

  private:
    enum E_Page { Page_Main, Page_Formation, Page_Battle };

    void _initUI() override;
    void _initData() override;
    void _showPage(E_Page page);
    void _showMap(int map, bool isNew);
    void _update(float seconds);  // each frame
    void _leave();
    void _showPassNews();

    // ---- the main page
    void _listLevels();  // and chooses the newest one
    void _fillLevel(D_Canvas& cell, u32 group, int index);
    bool _clickLevel(D_Canvas& cell, u32 group, int index);
    void _fight();
    void _openChallenges();
    void _openJourney();
    bool _isOpen(int entry, int text);
    void _showStrength();
    void _buyStrength();
    void _tick(float seconds);
    void _showPatrol();
    void _patrol(float seconds);
    void _guide();

    // ---- the line-up
    void _initFormation();
    void _hearOfJourney();
    void _listHeroes();
    void _fillHero(D_Canvas& cell, i32 hero);
    bool _clickHero(D_Canvas& cell, i32 hero);

    E_Page m_page = Page_Main;
    const T_TDInstace* m_instance = nullptr;
    const T_TDInstace* m_asked = nullptr;  // the level whose battle was requested
    int m_map = 0;
    int m_newest = 0;  // the highest level when the list was filled
    TowerGuide m_guide;
    D_ListBox_Binder<u32> m_levels;

    float m_strengthSeconds = 0, m_idleSeconds = 0;
    struct {
        float seconds = 0;
        u16 wave = 0;
        int sent = 0;
    } m_idle;  // monsters that walk by while there is no battle

    D_ListBox_Binder<i32> m_heroes;  // 0: an empty place
    int m_touched = 0;               // the site that was touched first
};
