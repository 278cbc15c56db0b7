/*
 * A dialog that hands its rewards to a list, which draws them through _fill.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Lists rewards.
class AlertSimpleItemLsitFrame : public AlertSimpleFrame {
  public:
    static inline Single<AlertSimpleItemLsitFrame> m_pThis;
    AlertSimpleItemLsitFrame() : AlertSimpleFrame("AlertSimpleItemChooseFrame.xml") {}
    void SetItems(std::vector<TypeResInfoBig>& rewards) { m_list.BindItemDatas(rewards); }  // gets the last ones back

  private:
    // Binds the list to its control and to _fill, which needs the layout to be loaded.
    void _initUI() override;
    void _fill(D_Canvas& cell, const TypeResInfoBig& reward);
    D_ListBox_Binder<TypeResInfoBig> m_list;
};
