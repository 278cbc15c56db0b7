/*
 * Show passes its name to Unbuilt and ignores its flag; the other overloads come from BaseFrame.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Changes dice.
class PandoraChangeFrame : public BaseFrame {
  public:
    static inline Single<PandoraChangeFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { Unbuilt("PandoraChangeFrame::Show"); }
};
