/*
 * Requests a holiday's gift; gift details go to Player_HolidayGift, while the result of taking one
 * goes straight to HolidayGiftFrame.
 */
#include "Classes/Net/NetCenter/HolidayGiftHandler.h"

#include "Classes/Logic/Event/HolidayGift/Player_HolidayGift.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Event/HolidayGift/HolidayGiftFrame.h"

void RequestHolidayGiftGet(int holiday) { send(MSG_REQUEST_HOLIDAYGIFTGET{.holiday = u8(holiday)}); }

RESP_TO(6106, RespHolidayGiftInfo, Player_HolidayGift, RespHolidayGiftInfo);
RESP_TO(6108, RespHolidayGiftGet, HolidayGiftFrame, RespHolidayGiftGet);
