#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_BuffInfo;

// The blessings of the alliance: members buy them for a while, and the leader raises them for all.
class ConsortiaResearchFrame : public FormBase {
  public:
    static inline Single<ConsortiaResearchFrame> m_pThis;
    ConsortiaResearchFrame() : FormBase("ConsortiaResearch.xml", Frame_Centred) {}
    void Refresh() { _showPage(m_page); }
    void Update(float seconds);
    void RespDomainBuffUpgrade(int buff);

  private:
    enum E_Page { Page_All, Page_Buff };
    enum E_Status { Buff_ForSale, Buff_Owned, Buff_TooDear, Buff_Locked, Buff_NoPlace };
    void _initUI() override;
    void _initData() override;
    void _showPage(E_Page page);
    E_Status _statusOf(const T_BuffInfo& buff) const;
    void _fillOwned(D_Canvas& cell, int buff);
    void _fillBuff(D_Canvas& cell, const T_BuffInfo* buff);
    void _buy(const T_BuffInfo* buff);
    void _showBuff();
    void _raise();

    E_Page m_page = Page_All;
    int m_selected = 0;
    D_ListBox_Binder<int> m_owned;  // two places; 0: a free place
    D_ListBox_Binder<const T_BuffInfo*> m_buffs;
};
