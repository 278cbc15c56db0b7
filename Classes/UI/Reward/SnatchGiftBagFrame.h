#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

union MSG_RESP_SNATCH_GIFT_BAG_INFO;

// A gift that was left in a chat, opened: the players who took a part, and how much each got.
class SnatchGiftBagFrame : public BaseFrame2 {
  public:
    static inline Single<SnatchGiftBagFrame> m_pThis;
    SnatchGiftBagFrame() : BaseFrame2("SnatchGiftBagFrame.xml", Frame_Centred | Frame_Form) {}
    using BaseFrame2::Show;
    void Show(const MSG_RESP_SNATCH_GIFT_BAG_INFO& gift);

  private:
    void _initUI() override;
};
