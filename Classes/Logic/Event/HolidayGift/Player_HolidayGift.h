#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/HolidayGiftHandler.h"

// Holidays with a gift for the player. One of them is shown at a time.
class Player_HolidayGift {
  public:
    static inline Single<Player_HolidayGift> m_pThis;
    struct Holiday {
        MSG_RESP_HOLIDAYGIFT_INFO info;
        float left;  // seconds; the first holidays are told before the server's time is known
    };
    const Holiday* GetCurHolidayGiftInfo();  // null: no holiday is on
    int GetCurHolidayGiftTime();             // seconds
    void NextHolidayGiftInfo(int after);     // shows the next holiday after this one, or else the last; -1: the first
    void Remove(int holiday);                // the gift was taken, or the holiday is over
    bool TakeNotice();                       // true once a login: then the gift opens by itself
    void Update(float seconds);
    void RespHolidayGiftInfo(const MSG_RESP_HOLIDAYGIFT_INFO* message);

  private:
    std::map<int, Holiday> m_holidays;
    int m_current = -1;
    bool m_beginsAnew = true, m_isNoticed = false;  // m_beginsAnew: the next holiday that is told replaces the old list
};
