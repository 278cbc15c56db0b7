#pragma once
#include "Classes/Net/NetCenter/FestivalHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/CountEditor.h"

// Chooses how often to take an offer of a festival at once.
class FestExchangePopFrame : public BaseFrame {
  public:
    static inline Single<FestExchangePopFrame> m_pThis;
    FestExchangePopFrame() : BaseFrame("FestExchangePopNew.xml", Frame_Centred | Frame_Mutex) {}
    void Show(BaseFrame* caller, u16 offer);
    void Close(bool animated) override;

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    i64 _most() const;  // how often the player can pay for the offer, has room for it, and is allowed to take it

    u16 m_offer = 0;
    CountEditor m_count;
};
