// What Funds for heroes pay for deeds, and what holidays give away.
#include "Classes/Net/NetCenter/FundHandler.h"
#include "Classes/Net/NetCenter/HolidayGiftHandler.h"
#include "sample/server/Table.h"
#include "tests/economy/Habits.h"

using sample::Filled;
using sample::Message;

// Asks both funds at each visit, since |= does not stop at the first success.
HABIT(heroFunds) {
    bool hasClaimed = false;
    for (u8 fund : {1, 2}) hasClaimed |= asks(client, Filled<MSG_REQUEST_FUNDGAIN>({.claims = true, .fund = u8(fund)}));
    return hasClaimed;
}

// Asks for the gift of each holiday in the table and leaves it to the server to decide which one
// may be taken now.
HABIT(holidays) {
    bool hasTaken = false;
    for (sample::Row row : sample::table("Holidays"))
        hasTaken |= asks(client, Filled<MSG_REQUEST_HOLIDAYGIFTGET>({.holiday = u8(sample::number(row, "Id"))}));
    return hasTaken;
}
