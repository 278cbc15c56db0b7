#pragma once
#include "Classes/Net/NetCenter/HolidayGiftHandler.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Common/FormBase.h"

// A holiday's gift. Once it is claimed, the next holiday's follows; if it is closed, the next waits behind its button.
class HolidayGiftFrame : public FormBase {
  public:
    static inline Single<HolidayGiftFrame> m_pThis;
    HolidayGiftFrame() : FormBase("HolidayGift.xml", Frame_Centred | Frame_Still) {}
    using FormBase::Show;
    void Show() override;
    void RespHolidayGiftGet(const MSG_RESP_HOLIDAYGIFT_GET* message);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _update(float);
    void _playEnd(int);
    void _goOn();  // to the next gift, if there is any
    void _land();  // puts the window back to where it was before it flew away

    int m_holiday = -1;  // whose gift is shown
    // Until the server has answered and the rewards have flown: a second tap would be refused as too late.
    PendingAnswer m_isClaiming;
    std::vector<int> m_flights;            // effects that carry the last rewards to the letters
    std::optional<engine::Point> m_place;  // while the window flies away: where it was
};
