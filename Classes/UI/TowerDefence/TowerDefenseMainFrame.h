#pragma once
#include "Classes/Logic/TowerDefence/TowerLineup.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/TowerDefence/TowerBattlePanel.h"
#include "Classes/UI/TowerDefence/TowerGuide.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The newer tower defence, over its field: its levels and the way to everything else of the mode, then the formation of
// six heroes, then the battle.
class TowerDefenseMainFrame : public BaseFrame {
  public:
    static inline Single<TowerDefenseMainFrame> m_pThis;
    TowerDefenseMainFrame() : BaseFrame("TowerDefenseMainFrame.xml") {}
    void Close(bool animated) override;
    bool KeyBackClick() override;  // as the cross of its page
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void RefreshDataInfo();  // by the server's answers

    // ---- the formation
    void OpenFormation(int instance);
    void ContinueBattle();  // with those who stand there
    bool IsArryType() const { return m_page == Page_Formation; }
    void SendHero(int cell);  // a site that was touched
    TowerLineup lineup;

    // ---- the battle
    void StarBattle(const MSG_RESP_GCS_BATTLE_DATA& data);
    void LeaveBattle(bool goesOn = false);  // its report was read; on: to the next stage of the journey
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
    void _listLevels();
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

    // ---- the formation
    void _initFormation();
    void _hearOfJourney();
    void _listHeroes();
    void _fillHero(D_Canvas& cell, i32 hero);
    bool _clickHero(D_Canvas& cell, i32 hero);

    E_Page m_page = Page_Main;
    const T_TDInstace* m_instance = nullptr;
    const T_TDInstace* m_asked = nullptr;  // whose battle is to come
    int m_map = 0;
    int m_newest = 0;  // level, when they were listed
    TowerGuide m_guide;
    D_ListBox_Binder<u32> m_levels;

    float m_strengthSeconds = 0, m_idleSeconds = 0;
    struct {
        float seconds = 0;
        u16 wave = 0;
        int sent = 0;
    } m_idle;  // the monsters that come by

    D_ListBox_Binder<i32> m_heroes;  // 0: an empty place
    int m_touched = 0;               // the site that was touched first
};
