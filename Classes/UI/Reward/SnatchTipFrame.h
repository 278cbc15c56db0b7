#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

// A gift that somebody left in a chat, still closed. A tap opens it.
class SnatchTipFrame : public BaseFrame2 {
  public:
    static inline Single<SnatchTipFrame> m_pThis;
    SnatchTipFrame() : BaseFrame2("SnatchTip.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame2::Show;
    void Show(std::function<void()> opened);
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;

  private:
    void _initUI() override;
    void _open();
    void _openGiftAction(int action);
    std::function<void()> m_opened;
};
