/*
 * Keeps a column of tabs and one host for the page behind the chosen tab. The callback given to
 * m_tabs.Bind is where the two meet: it records the tab in m_tab and has m_page show the page that
 * pageOf finds. Callers only move or refresh the column, and _initData offers it the tabs together
 * with the stored m_tab.
 */
#include "Classes/UI/Event/FateDice/PandoraStoreFrame.h"

#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame_Tab1.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame_Tab2.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame_Tab3.h"

static BaseSubFrame* pageOf(int tab) {
    switch (tab) {
        case PandoraStore_Diamonds:
            return PandoraStoreFrame_Tab1::m_pThis;
        case PandoraStore_Exchange:
            return PandoraStoreFrame_Tab2::m_pThis;
        case PandoraStore_Week:
            return PandoraStoreFrame_Tab3::m_pThis;
    }
    return nullptr;
}

void PandoraStoreFrame::Show(PandoraStore_Tab tab) {
    // The tab is stored first, because _initData reads m_tab when it offers the tabs.
    m_tab = tab;
    m_page.Close();
    IsShow() ? _fillAnew() : Show();
}

void PandoraStoreFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(false); });
    const auto open = [this](int tab, bool again) {
        m_tab = PandoraStore_Tab(tab);
        m_page.Show(this, "CanvasSubFrame", pageOf(tab), again);
    };
    m_tabs.Bind(*this, open, [](D_Canvas& tab, int, bool) { tab.HideLeftovers({"CanvasRedTip"}); });
}

void PandoraStoreFrame::_setText() { WriteTexts(*this, {{"LabelTitle", 972693}}); }

void PandoraStoreFrame::_initData() {
    m_tabs.Offer({PandoraStore_Diamonds, PandoraStore_Exchange, PandoraStore_Week}, m_tab);
}

void PandoraStoreFrame::Refresh() {
    if (IsShow()) m_tabs.Refresh();
}

void PandoraStoreFrame::ResetReputaionShop() {
    // Passing true keeps the chosen goods; the other pages are left alone.
    if (IsShow() && m_tab == PandoraStore_Week) PandoraStoreFrame_Tab3::m_pThis->Refresh(true);
}

void PandoraStoreFrame::GuideShow(PandoraStore_Tab tab) {
    if (IsShow()) m_tabs.Open(tab);
}
