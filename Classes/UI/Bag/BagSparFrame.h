#pragma once
#include "Classes/UI/Bag/FilterMenu.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The runes that no hero wears: both kinds, filtered by level, the player's favourites first.
class BagSparFrame : public BaseSubFrame {
  public:
    static inline Single<BagSparFrame> m_pThis;
    BagSparFrame() : BaseSubFrame("BagSparFrame.xml") {}
    using BaseSubFrame::Refresh;
    void Refresh(bool) override;
    void RefreshView();  // the player's runes have changed
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _showTab(int kind);
    void _showRunes(bool selectFirst);
    void _fillRune(D_Canvas& cell, u16 rune);
    bool _chooseRune(u16 rune);
    bool _chooseLevel(int level);
    void _showInfo();
    void _toggleFavorite();
    void _sell();
    void _smith();

    D_ListBox_Binder<u16> m_runes;
    FilterMenu m_levels;  // 0: all levels
    int m_tabType = 0;    // the kind of runes
    u16 m_curRuneId = 0;
    bool m_bRefreshPending = false;  // the runes changed while the smithy covered the page
};
