#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// A shade over the whole display. A tap on it closes the chat's emojis.
class ShadeFrame : public BaseFrame {
  public:
    static inline Single<ShadeFrame> m_pThis;
    ShadeFrame() : BaseFrame("shade.xml") {}
    void Show() override;

  private:
    void _initUI() override;
};
