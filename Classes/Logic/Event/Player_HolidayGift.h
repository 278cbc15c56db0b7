#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/HolidayGiftHandler.h"

// The holidays whose gifts wait for the user. One of them is shown at a time.
class Player_HolidayGift {
  public:
    static inline Single<Player_HolidayGift> m_pThis;
    struct Holiday {
        MSG_RESP_HOLIDAYGIFT_INFO info;
        float left;  // seconds; the first are told before the server's time is
    };
    const Holiday* GetCurHolidayGiftInfo();  // null: there is none
    int GetCurHolidayGiftTime();             // seconds
    void NextHolidayGiftInfo(int after);     // the next one in their order, or else the last; -1: the first
    void Remove(int holiday);                // its gift was taken, or it is over
    bool TakeNotice();                       // once a login: a gift opens by itself
    void Update(float seconds);
    void RespHolidayGiftInfo(const MSG_RESP_HOLIDAYGIFT_INFO* message);

  private:
    std::map<int, Holiday> m_holidays;
    int m_current = -1;
    bool m_beginsAnew = true, m_isNoticed = false;  // with the next holiday that is told
};
