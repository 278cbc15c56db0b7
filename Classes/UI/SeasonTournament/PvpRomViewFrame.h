/*
 * A list of group numbers that answers through the callback given to Show, so the caller decides
 * what a chosen group opens.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The sixteen groups of a division in the season tournament.
class PvpRomViewFrame : public BaseFrame {
  public:
    static inline Single<PvpRomViewFrame> m_pThis;
    PvpRomViewFrame() : BaseFrame("PvpRomView.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(std::function<void(int group)> choose);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fill(D_Canvas& cell, int group);
    void _choose(int group);

    D_ListBox_Binder<int> m_groups;
    // Stays set after closing, until the next Show replaces it. If empty, a choice just closes the
    // frame.
    std::function<void(int)> m_choose;
};
