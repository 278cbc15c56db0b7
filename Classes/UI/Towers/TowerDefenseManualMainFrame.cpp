/*
 * Shows one of two sub-frames at a time inside #SubNode, chosen by the tag of the clicked tab, and
 * starts with the first tab.
 */
#include "Classes/UI/Towers/TowerDefenseManualMainFrame.h"

#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Towers/TowerDefenseHeroListSubFrame.h"
#include "Classes/UI/Towers/TowerDefenseSkillistSubFrame.h"

void TowerDefenseManualMainFrame::_initUI() {
    Click("#TopCanvas.BtnClose", [this] { Close(false); });
    _bindTabClick("#BtnList", &TowerDefenseManualMainFrame::_showPage);
}

void TowerDefenseManualMainFrame::_initData() {
    auto* tabs = Get<D_Canvas>("#BtnList");
    _doActionAsTabUI(tabs, TabAt(tabs, 0), true, {});
    _showPage(TabAt(tabs, 0));
}

void TowerDefenseManualMainFrame::_showPage(D_Control* tab) {
    constexpr int Heroes = 1;
    // The former page closes before m_page, the only record of it, is overwritten. Any tag other
    // than 1 leads to the skills.
    if (m_page) m_page->Close(false);
    m_page = tab->getTag() == Heroes ? static_cast<BaseSubFrame*>(TowerDefenseHeroListSubFrame::m_pThis)
                                     : TowerDefenseSkillistSubFrame::m_pThis;
    m_page->ShowTo(this, "#SubNode");
}
