/*
 * Holidays arrive one message at a time, and the last message completes the list and picks the
 * first holiday to show. A regular tick counts them all down, and the getters move on to another
 * holiday once the shown one has run out. At login the whole state starts afresh.
 */
#include "Classes/Logic/Event/HolidayGift/Player_HolidayGift.h"

#include "Classes/DBC/Find.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/UI/Main/MainScreenEvents.h"

static const AtLogin s_clear([] { *Player_HolidayGift::m_pThis = {}; });
static const EachSecond s_count([](float seconds) { Player_HolidayGift::m_pThis->Update(seconds); });

void Player_HolidayGift::Update(float seconds) {
    if (m_holidays.empty()) return;
    // A holiday stops at 0 but stays in the list until Remove or a new list drops it.
    for (auto& [id, holiday] : m_holidays) holiday.left = std::max(holiday.left - seconds, 0.f);
    NC::Notify(HolidayGiftChanged);
}

void Player_HolidayGift::RespHolidayGiftInfo(const MSG_RESP_HOLIDAYGIFT_INFO* message) {
    constexpr u32 TooShort = 5;  // seconds; shorter holidays can't be claimed in time
    if (std::exchange(m_beginsAnew, false)) {
        m_holidays.clear();
        m_current = -1;
    }
    if (message->seconds > TooShort)
        m_holidays.insert_or_assign(message->holiday, Holiday{*message, float(message->seconds - TooShort)});
    if (message->isLast != 1) return;
    m_beginsAnew = true;
    NextHolidayGiftInfo(-1);
    NC::Notify(HolidayGiftChanged);
}

void Player_HolidayGift::NextHolidayGiftInfo(int after) {
    m_current = -1;
    // The ids come in ascending order, and each replaces the one before until an id beyond the
    // given one is reached. With 3, 5 and 9, a search after 5 gives 9, and a search after 9 ends
    // at 9 too.
    for (const auto& [id, holiday] : m_holidays)
        if (holiday.left >= 1 && m_current <= after) m_current = id;
}

const Player_HolidayGift::Holiday* Player_HolidayGift::GetCurHolidayGiftInfo() {
    const Holiday* current = Find(m_holidays, m_current);
    if (current && current->left >= 1) return current;
    if (!m_holidays.empty()) NextHolidayGiftInfo(m_current);
    return Find(m_holidays, m_current);
}

int Player_HolidayGift::GetCurHolidayGiftTime() {
    const Holiday* current = GetCurHolidayGiftInfo();
    return current ? int(current->left) : 0;
}

void Player_HolidayGift::Remove(int holiday) {
    m_holidays.erase(holiday);
    NextHolidayGiftInfo(holiday);
    NC::Notify(HolidayGiftChanged);
}

bool Player_HolidayGift::TakeNotice() { return GetCurHolidayGiftInfo() && !std::exchange(m_isNoticed, true); }
