/*
 * Both ways to open this screen ignore their flag and only pass their own name to UnbuiltScreen.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Forges runes, and takes them apart.
class HeroRuneSmithingFrame : public BaseFrame {
  public:
    static inline Single<HeroRuneSmithingFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("HeroRuneSmithingFrame::Show"); }
    void ShowDecompose(bool) { UnbuiltScreen("HeroRuneSmithingFrame::ShowDecompose"); }
};
