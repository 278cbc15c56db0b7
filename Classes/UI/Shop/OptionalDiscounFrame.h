/*
 * A single shared frame whose two methods each pass their own name to Unbuilt and do nothing else.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Discounts of the user's choice.
class OptionalDiscounFrame : public BaseFrame {
  public:
    static inline Single<OptionalDiscounFrame> m_pThis;
    void Update(float) { Unbuilt("OptionalDiscounFrame::Update"); }
    void ReflashDiscounInfo() { Unbuilt("OptionalDiscounFrame::ReflashDiscounInfo"); }
};
