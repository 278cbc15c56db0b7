#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Asks before runes are melted together with their lower levels.
class HeroRuneDeTipFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroRuneDeTipFrame> m_pThis;
    HeroRuneDeTipFrame() : AlertSimpleFrame("HeroRuneDeTipFrame.xml") {}
    void Show(const std::vector<ItemInfo>& runes, Answer answer);  // ignored while the window is open

  private:
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _fillRune(D_Canvas& cell, const T_RuneCustomData& rune);

    D_ListBox_Binder<T_RuneCustomData> m_runes;
};
