/*
 * Keeps the holidays that the server tells of and picks the one whose gift is shown. Messages fill
 * m_holidays until one has isLast, and the message after that starts a new list. Asking for the
 * current holiday may move m_current on, when its time is up.
 */
#include "Classes/Logic/Event/Player_HolidayGift.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/UI/Main/MainScreenEvents.h"

static const AtLogin s_clear([] { *Player_HolidayGift::m_pThis = {}; });
static const EachSecond s_count([](float) {
    if (Player_HolidayGift::m_pThis->GetCurHolidayGiftInfo()) NC::Notify(HolidayGiftChanged);
});

void Player_HolidayGift::RespHolidayGiftInfo(const MSG_RESP_HOLIDAYGIFT_INFO* message) {
    constexpr u32 TooShort = 5;  // to be taken before it is over
    if (std::exchange(m_beginsAnew, false)) {
        m_holidays.clear();
        m_current = -1;
    }
    // Five seconds are taken off: 3600 told become 3595. A holiday with 5 or fewer isn't stored,
    // which also keeps the unsigned difference from wrapping.
    if (message->seconds > TooShort)
        m_holidays.insert_or_assign(message->holiday, Holiday{*message, ServerNow() + message->seconds - TooShort});
    if (message->isLast != 1) return;
    m_beginsAnew = true;
    NextHolidayGiftInfo(-1);
    NC::Notify(HolidayGiftChanged);
}

void Player_HolidayGift::NextHolidayGiftInfo(int after) {
    m_current = -1;
    // Walks the ids upwards until m_current is beyond after. With 3, 5 and 8 running, after 5
    // gives 8, after 8 ends on 8 as the last, and after -1 gives 3.
    for (const auto& [id, holiday] : m_holidays)
        if (TimeLeft(holiday.end) && m_current <= after) m_current = id;
}

const Player_HolidayGift::Holiday* Player_HolidayGift::GetCurHolidayGiftInfo() {
    const Holiday* current = Find(m_holidays, m_current);
    if (current && TimeLeft(current->end)) return current;
    if (!m_holidays.empty()) NextHolidayGiftInfo(m_current);
    return Find(m_holidays, m_current);
}

int Player_HolidayGift::GetCurHolidayGiftTime() {
    const Holiday* current = GetCurHolidayGiftInfo();
    return current ? int(TimeLeft(current->end)) : 0;
}

void Player_HolidayGift::Remove(int holiday) {
    m_holidays.erase(holiday);
    NextHolidayGiftInfo(holiday);
    NC::Notify(HolidayGiftChanged);
}

// The notice is used up only when there is a holiday to show.
bool Player_HolidayGift::TakeNotice() { return GetCurHolidayGiftInfo() && !std::exchange(m_isNoticed, true); }
