#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/PageHost.h"
#include "Classes/UI/Common/TabColumn.h"

enum PandoraStore_Tab : int {  // the numbers are the ids of the tabs' texts
    PandoraStore_Diamonds = 194520,
    PandoraStore_Exchange = 194521,
    PandoraStore_Week = 194522,
};

// The store beside the Well of Fates, with a page for each of its currencies.
class PandoraStoreFrame : public BaseFrame {
  public:
    static inline Single<PandoraStoreFrame> m_pThis;
    PandoraStoreFrame() : BaseFrame("PandoraStoreFrame.xml", Frame_Centred) {}
    using BaseFrame::Show;
    virtual void Show(PandoraStore_Tab tab);
    void Refresh();             // after a purchase
    void ResetReputaionShop();  // at the beginning of a new week

    // ---- for guides
    D_Canvas* GetGuideCanvas(int index) const { return m_tabs.GetRow(PandoraStore_Diamonds + index); }
    void GuideShow(PandoraStore_Tab tab);
    void GuideTabHinght() { m_tabs.Mark(PandoraStore_Exchange); }

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    TabColumn m_tabs;
    PageHost m_page;
    PandoraStore_Tab m_tab = PandoraStore_Diamonds;
};
