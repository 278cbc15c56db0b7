#pragma once
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_CampBossFrameTab : int { CampBossTab_Info, CampBossTab_Podium };

// The boss of the camps' season: the heroes who do best against him, and the best players.
class CampBossFrame : public FormBase {
  public:
    static inline Single<CampBossFrame> m_pThis;
    CampBossFrame() : FormBase("CampBossNewFrame.xml", Frame_Centred | Frame_Still | Frame_Refreshes) {
        _setTrait(Frame_Form, false);
    }
    void ShowFrame() override;
    void Refresh();
    void Update();  // each second

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _changeTab(E_CampBossFrameTab tab);
    void _updateBoss();
    void _updateBonuses();
    void _updateButtons();
    void _updatePodium();
    void _fillFavoured(D_Canvas& cell, u16 mark);
    void _explain(bool shown);  // shows or hides the boss's description
    void _setTeam();
    void _takeBuff();
    void _challenge();

    E_CampBossFrameTab m_tab = CampBossTab_Info;
    D_ListBox_Binder<u16> m_favoured;  // marks of heroes who do best against the boss
};
