/*
 * A window whose close handler does nothing but pass its own name to Unbuilt.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Declaring the name is enough, as only a pointer is used.
class D_Control;

// The fishing game.
class MiniGameFishingFrame : public BaseFrame {
  public:
    static inline Single<MiniGameFishingFrame> m_pThis;
    void OnClickButtonClose(D_Control*) { Unbuilt("MiniGameFishingFrame::OnClickButtonClose"); }
};
