/*
 * Show with a number ignores it and only passes its name to Unbuilt.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What the dice buy.
class PandoraStoreFrame : public BaseFrame {
  public:
    static inline Single<PandoraStoreFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int) { Unbuilt("PandoraStoreFrame::Show"); }
};
