/*
 * Stages the holiday gift window by building the server's message by hand, with texts from the
 * game's own tables.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/HolidayGift/Player_HolidayGift.h"
#include "Classes/UI/Event/HolidayGift/HolidayGiftFrame.h"
#include "desktop/studio/Shots.h"

static const Shot s_gift("HolidayGiftFrame", [] {
    constexpr int Title = 924872, Text = 924873;
    MSG_RESP_HOLIDAYGIFT_INFO info{};
    info.seconds = 3000;
    info.holiday = info.icon = info.picture = info.isLast = 1;
    info.rewardCount = 2;
    // copy adds no ending zero, so each text stops short of the next field: 12 + 127 is 139, and
    // the second begins at 140.
    std::string(GetTextInfo(Title)).copy(reinterpret_cast<char*>(info.bytes) + 12, 127);
    std::string(GetTextInfo(Text)).copy(reinterpret_cast<char*>(info.bytes) + 140, 511);
    const LargeReward rewards[] = {{3, 112, 5, 0}, {20, 0, 10, 0}};
    std::memcpy(info.bytes + 652, rewards, sizeof rewards);
    Player_HolidayGift::m_pThis->RespHolidayGiftInfo(&info);
    HolidayGiftFrame::m_pThis->Show();
    shots::play(1);
});
