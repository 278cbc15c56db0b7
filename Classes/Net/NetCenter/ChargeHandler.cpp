/*
 * Sends one ten-byte request, with the value ahead of the award.
 */
#include "Classes/Net/NetCenter/ChargeHandler.h"

#include "Classes/Net/Message.h"

void RequesGainCashAward(u8 award, i8 value) { sendNow<1905, 10>(put<8, u8>(value), put<9, u8>(award)); }
