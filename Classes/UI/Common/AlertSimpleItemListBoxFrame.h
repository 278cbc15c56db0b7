#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A reward of a draw, with its weight among the other rewards.
struct TypeResInfoBig_P : TypeResInfoBig {
    i32 weight = 0;
};

// The possible rewards of a draw, with the chance of each.
class AlertSimpleItemListBoxFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<AlertSimpleItemListBoxFrame> m_pThis;
    AlertSimpleItemListBoxFrame() : AlertSimpleEmptyFrame("AlertSimpleItemListBoxFrame.xml") {}

    using Rewards = std::vector<const TypeResInfoBig_P*>;
    using Fill = std::function<void(D_Canvas& cell, const TypeResInfoBig_P& reward, int index)>;
    // `rewards` gets the previous rewards back, unless the dialog owned them.
    void BindItemDatas(Rewards& rewards, bool owns, Fill fill = {});

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& cell, const TypeResInfoBig_P* reward, int index);
    D_ListBox_Binder<const TypeResInfoBig_P*> m_list;
    Fill m_fill;
    double m_total = 0;
    bool m_owns = false;
};
