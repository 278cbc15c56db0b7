/*
 * Shows the relic pools named by the Monopoly configuration on the single page of a window
 * inherited from RelicPoolsFrame.
 */
#pragma once
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/UI/Relics/PageTabs.h"
#include "Classes/UI/Relics/RelicPoolsFrame.h"
#include "uitoolkit/D_ScrollViewEx.h"

// The relics that dumplings draw.
class MonopolyRewardInfoFrame : public RelicPoolsFrame {
  public:
    static inline Single<MonopolyRewardInfoFrame> m_pThis;
    MonopolyRewardInfoFrame() : RelicPoolsFrame("MonopolyRewardInfo.xml") {}

  private:
    void _initData() override {
        auto* list = Get<D_ScrollViewEx>("#InfoList1");
        list->setVisible(true);
        // The pools are built only while the list is empty, so opening the window again doesn't
        // add them twice.
        if (!_isFilled(*list)) _showPools(*list, StaticDB::GetMonopolyConfig().HolySpirit);
        D_Control* tab = GetControl(PageTabs[0]);
        if (!tab) return;
        MarkPageTab(*this, tab->getTag(), PoolTabs);
        tab->SetTouchEnable(false);  // there is no other page
    }
};
