#pragma once
#include "Classes/Net/NetCenter/WishTreeHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Hangs wishes on the wish tree's ribbons: each ribbon takes a wish of its own group.
class WishTreeRewardFrame : public FormBase {
  public:
    static inline Single<WishTreeRewardFrame> m_pThis;
    WishTreeRewardFrame() : FormBase("WishTreeReward.xml", Frame_Centred | Frame_Mutex) { m_closesAnimated = false; }
    void DoWishTreeSelect();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fill(D_Canvas& cell, const WishTreeWish& wish);
    void _mark(D_Canvas& cell, const WishTreeWish& wish);
    bool _choose(const WishTreeWish& wish);
    void _takeOff(int ribbon);
    void _explain(int ribbon);
    void _showRibbons();
    void _confirm();

    std::vector<WishTreeWish> m_ribbons;
    D_ListBox_Binder<WishTreeWish> m_wishes;  // all wishes that can hang on the chosen ribbon
};
