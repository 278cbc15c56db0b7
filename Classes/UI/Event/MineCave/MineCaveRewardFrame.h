/*
 * Describes a form with three bound lists and tabs to choose between them; two of the lists share
 * the Heap row.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rewards of the mine cave: in boxes, in the rock, and for many digs.
class MineCaveRewardFrame : public FormBase {
  public:
    static inline Single<MineCaveRewardFrame> m_pThis;
    MineCaveRewardFrame() : FormBase("MineCaveReward.xml", Frame_Centred) {}
    using FormBase::Show;
    // `tab` is compared with the tags in #Tabs, not with their order.
    void Show(int tab, bool animated);

  private:
    struct Heap {
        std::string picture, title;
        std::vector<TypeResInfoBig> rewards;
        // Compares the rewards too, so TypeResInfoBig needs an == of its own.
        bool operator==(const Heap&) const = default;
    };
    void _initUI() override;
    void _doClose() override;
    void _onClickTab(D_Control* tab);
    void _fillHeap(D_Canvas& cell, const Heap& heap);
    void _fillItem(D_Canvas& cell, const TypeResInfoBig& item);

    D_ListBox_Binder<Heap> m_boxes, m_goals;
    D_ListBox_Binder<TypeResInfoBig> m_items;
};
