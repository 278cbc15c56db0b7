#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/PageHost.h"
#include "Classes/UI/Common/TabColumn.h"

enum ManualTab : int {  // the values are the ids of the tabs' names
    Manual_Heroes = 2005,
    Manual_HeroSkins = 119001,
    Manual_TalentRunes = 2014,
    Manual_PetTalents = 113132,
    Manual_Relics = 175101,
    Manual_SoulArms = 117745,
    Manual_BuildSkins = 9602,
    Manual_Chips = 34660,
    Manual_ChipHeroes = 34760,
};

// The codex: lists of all heroes, looks, talents, relics and soul arms. Each page is a HostPage of a ManualTab; heroes
// for chips have a form of their own.
class ManualFrane : public BaseFrame {
  public:
    static inline Single<ManualFrane> m_pThis;
    ManualFrane() : BaseFrame("ManualFrame.xml", Frame_Centred) {}
    using BaseFrame::Show;
    void Show(int tab, int focus, bool limited, int subTab);
    void ShowClipExchange(int tab, int focus);

    // The entry that the first page chooses; -1: none
    int GetFocus() const { return m_focus; }
    int GetSubTab() const { return m_subTab; }

  private:
    void _initUI() override;
    void _initData() override;
    void _open(int tab, int focus, int subTab);
    void _showPage(int tab, bool again);
    void _updateStorageMode();

    TabColumn m_tabs;
    PageHost m_page;
    int m_tab = Manual_Heroes, m_focus = -1, m_subTab = -1;
    bool m_limited = false;
};
