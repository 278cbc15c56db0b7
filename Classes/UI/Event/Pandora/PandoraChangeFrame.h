/*
 * Passes Show(bool) on to UnbuiltScreen, while the using line keeps BaseFrame's own Show overloads
 * reachable.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Changes dice.
class PandoraChangeFrame : public BaseFrame {
  public:
    static inline Single<PandoraChangeFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("PandoraChangeFrame::Show"); }
};
